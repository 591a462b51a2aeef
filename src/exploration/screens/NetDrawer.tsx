import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID } from '../../core/constants';
import { guideClick } from '../../core/eventMgr';
import { notice } from '../../core/managers';
import { isNet, isTaken, tiersOf } from '../../core/store/catchSlots';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, grey, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import type { LabelKey } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Paragraph } from '../../widgets/message';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { Beside } from '../../widgets/sideBySide';
import { LEAST_HEIGHT } from '../../widgets/tallColumn';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';

const TRAY_HEIGHT = 700;
/** Of a tile that isn't chosen, and of one that is */
const btnToggleFrame = ['UI/slot', 'UI/gateChosen'];
const { CATCH_HERO_COST: NETS } = CURRENCY_ID;

/** Lies over the places for nets. In it the player chooses what a net is to catch. */
export class NetDrawer extends Component {
  tray!: Node;
  heroTiles: Sprite[] = [];
  heroMarks: Sprite[] = [];
  talentTiles: Sprite[] = [];
  talentMarks: Sprite[] = [];
  anyLabels: Label[] = [];
  cost!: Label;
  netCounts: Label[] = [];
  sureBtn!: Node;
  cancelBtn!: Node;
  rules!: Node;

  /** The player sets a net in a place, or takes back the one that is there. */
  onSet = (_place: number, _kind: number): void => {};
  onTakeBack = (_place: number): void => {};

  private chooseIndex = 0;
  private chooseHeroLevel = 1;
  private chooseTalentLevel = 1;

  private get slot() {
    return dataMgr.getIdleData().catchHeroes![this.chooseIndex];
  }

  openCatchPanel(place: number): void {
    this.chooseIndex = place;
    this.node.active = true;
    this.rules.active = false;
    stopTweens(this.tray);
    this.tray.y = -TRAY_HEIGHT;
    tween(this.tray).to(0.2, { y: 0 }, 'quadOut').start();
    const { slot } = this;
    [this.chooseHeroLevel, this.chooseTalentLevel] = isNet(slot) ? tiersOf(slot.type) : [1, 1];
    this.refresh();
    guideClick();
  }

  closeCatch(): void {
    this.node.active = false;
  }

  chooseHeroToggle(_button: Node, data: string): void {
    this.chooseHeroLevel = Number(data) + 1;
    this.setToggleHeroTip();
    this.refreshZhu();
  }

  chooseTalentToggle(_button: Node, data: string): void {
    this.chooseTalentLevel = Number(data) + 1;
    this.setToggleTalentTip();
    this.refreshZhu();
  }

  /** As the server and the table of prices know it */
  private get kind(): number {
    return 10 * this.chooseHeroLevel + this.chooseTalentLevel;
  }

  private get price(): number {
    return cfgMgr.getData('IdleSetting').CatchHero.Settings.catchAim[this.kind]?.cost ?? 0;
  }

  refresh(): void {
    this.setToggleHeroTip();
    this.setToggleTalentTip();
    this.refreshZhu();
    this.refreshSureBtn();
  }

  private setToggleHeroTip(): void {
    showTier(this.heroTiles, this.heroMarks, this.anyLabels[0]!, this.chooseHeroLevel);
  }

  private setToggleTalentTip(): void {
    showTier(this.talentTiles, this.talentMarks, this.anyLabels[1]!, this.chooseTalentLevel);
  }

  /** The price, and the nets that the player has */
  refreshZhu(): void {
    const held = dataMgr.getPropNumById(NETS);
    this.cost.text = `${this.price}`;
    this.cost.node.color = this.price > held ? '#FF9A7A' : colors.gold;
    for (const label of this.netCounts) label.text = `${held}`;
  }

  /** A net can be set in an empty place, and taken back from one that has it. */
  refreshSureBtn(): void {
    this.sureBtn.active = !isTaken(this.slot);
    this.cancelBtn.active = isNet(this.slot);
  }

  addCatchSet(): void {
    if (isTaken(this.slot)) notice('已布置蛛网');
    else if (this.price > dataMgr.getPropNumById(NETS)) notice('蛛网不足');
    else this.onSet(this.chooseIndex, this.kind);
  }

  canCelCatch(): void {
    if (isNet(this.slot)) this.onTakeBack(this.chooseIndex);
    else notice('无布置蛛网,无法取消');
  }

  openRule(): void {
    this.rules.active = true;
  }

  closeRule(): void {
    this.rules.active = false;
  }
}

/** Makes the marks SR, SSR and UR equally light where they are grey: else all but the yellow one would look locked. */
const greyOpacity = [255, 130, 255];

/** Only the chosen tile has colour. */
function showTier(tiles: Sprite[], marks: Sprite[], any: Label, tier: number): void {
  tiles.forEach((tile, i) => {
    tile.frame = btnToggleFrame[i + 1 === tier ? 1 : 0]!;
  });
  marks.forEach((mark, i) => {
    mark.effect = i + 2 === tier ? null : grey;
    mark.node.opacity = i + 2 === tier ? 255 : greyOpacity[i]!;
  });
  any.node.color = tier === 1 ? colors.cream : '#A89A8A';
}

interface TilesProps {
  /** The fields `<of>Tiles` and `<of>Marks` get them */
  of: 'hero' | 'talent';
  title: LabelKey;
  qualities: string[];
  onClick: string;
  top: number;
}

const Tiles = ({ of, title, qualities, onClick, top }: TilesProps) => (
  <node width={690} height={150} pin={{ top, centerX: 0 }}>
    <label with={localized(title)} {...onWood.text} color={colors.gold} pin={{ top: 0, left: 4 }} />
    <row gap={12} pin={{ top: 42, left: 0 }}>
      {['', ...qualities].map((quality, i) => (
        <sprite
          bind={`${of}Tiles`}
          frame={btnToggleFrame[0]}
          width={qualities.length === 2 ? 222 : 163}
          height={96}
          onClick={onClick}
          data={`${i}`}
          with={ClickSound}
        >
          {quality ? (
            <sprite bind={`${of}Marks`} frame={`UI/quality${quality}`} scale={1.5} />
          ) : (
            <label bind="anyLabels" with={localized('panel_offLineReward.btnHero')} size={30} bold />
          )}
        </sprite>
      ))}
    </row>
  </node>
);

const Rules = () => (
  <node bind="rules" pin="fill" active={false}>
    <Shade onClick="closeRule" />
    <Beside tall={LEAST_HEIGHT}>
      <Parchment title={localized('panel_offLineReward.tip')} width={640} height={590} onClose="closeRule">
        <Paragraph
          with={localized('panel_offLineReward.rules')}
          width={560}
          height={440}
          pin={{ top: 120, centerX: 0 }}
        />
      </Parchment>
    </Beside>
  </node>
);

prefab(
  NetDrawer,
  <node pin="fill" active={false}>
    <Shade onClick="closeCatch" />
    <Beside tall={LEAST_HEIGHT}>
      <node pin="fill">
        <node bind="tray" pin={{ left: 0, right: 0 }} height={1624}>
          <sprite frame="UI/tray" height={TRAY_HEIGHT} pin={{ bottom: 0, centerX: 0 }} block>
            <label
              with={localized('panel_offLineReward.CatchName')}
              size={36}
              bold
              color={colors.cream}
              width={360}
              height={48}
              overflow="shrink"
              pin={{ top: 30, centerX: 0 }}
            />
            <row gap={8} pin={{ top: 32, right: 34 }}>
              <sprite frame={`prop/${NETS}`} width={42} height={42} />
              <label bind="netCounts" {...onWood.name} />
            </row>
            <WoodButton
              text={localized('panel_offLineReward.tip')}
              width={160}
              height={60}
              size={25}
              onClick="openRule"
              pin={{ top: 24, left: 28 }}
            />
            <Tiles
              of="hero"
              title="panel_offLineReward.heroRate"
              qualities={['SR', 'SSR']}
              onClick="chooseHeroToggle"
              top={104}
            />
            <Tiles
              of="talent"
              title="panel_offLineReward.talentRate"
              qualities={['SR', 'SSR', 'UR']}
              onClick="chooseTalentToggle"
              top={268}
            />
            <row gap={12} pin={{ top: 440, centerX: 0 }}>
              <label with={localized('panel_offLineReward.des')} {...onWood.text} />
              <sprite frame={`prop/${NETS}`} width={46} height={46} />
              <label bind="cost" size={34} bold />
              <label text="/" size={30} color={colors.cream} />
              <label bind="netCounts" size={30} color={colors.cream} />
            </row>
            <TextButton
              bindNode="sureBtn"
              text={localized('panel_offLineReward.sure')}
              size={38}
              width={380}
              height={98}
              onClick="addCatchSet"
              pin={{ bottom: 84, centerX: 0 }}
            />
            <WoodButton
              bindNode="cancelBtn"
              text={localized('panel_offLineReward.clickCloseCatch')}
              size={36}
              width={380}
              height={98}
              onClick="canCelCatch"
              pin={{ bottom: 84, centerX: 0 }}
            />
          </sprite>
        </node>
      </node>
    </Beside>
    <Rules />
  </node>,
);
