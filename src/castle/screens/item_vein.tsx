import { cfgMgr } from '../../core/cfgMgr';
import { CURRENCY_ID, DIAMONDS } from '../../core/constants';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { Component, type Label, type Node, prefab, type Sprite, tween, use } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { onPicture, onWood } from '../../widgets/captions';
import { Glint } from '../../widgets/Glint';
import { whenWide } from '../../widgets/place';
import { TextButton } from '../../widgets/textButton';
import { veinMgr } from '../veinMgr';

/** From the uppermost stratum down */
export const veins = ['gold', 'diamond', 'more'] as const;
type VeinCard = (typeof veins)[number];

export const HEIGHT = 450;
const FLOOR = 326;
/** Rock, what is dug into it, the sign that hangs there, and what is dug for */
const looks = {
  gold: ['UI/rockGold', 'UI/caveGold', 'UI/hungSign', `prop/${CURRENCY_ID.GOLD}`],
  diamond: ['UI/rockDiamond', 'UI/caveDiamond', 'UI/hungSign', `prop/${DIAMONDS}`],
  more: ['UI/rockMore', 'UI/fossil', 'UI/hungSignOld', null],
} as const;

/** Where something glints for a moment, from the middle of the gold mine and of that for diamonds */
const glints = {
  gold: [
    [-315, 29],
    [-75, -1],
    [55, -1],
    [173, 11],
    [211, 75],
    [-215, -21],
  ],
  diamond: [
    [-99, 29],
    [33, 15],
    [-9, -71],
    [-249, -1],
    [-315, -33],
    [215, 105],
  ],
  more: [[166, 40]],
};

/** A stratum of the great rift, and the mine in it. */
export class item_vein extends Component {
  rock!: Sprite;
  /** What shows above the mine of the way down; in wide windows that lies between two mines. */
  shaft!: Sprite;
  bg!: Sprite;
  sign!: Sprite;
  tittleLabel!: Label;
  lift!: Node;
  glint!: Glint;
  boardNode!: Node;
  money!: Sprite;
  productionLabel!: Label;
  maxDesNode!: Node;
  bestRow!: Node;
  maxLayerLabel!: Label;
  initoNode!: Node;

  type: VeinCard = 'gold';
  /** Lets the player in, once the page has seen to the week's record */
  onInto = (enter: () => void): void => enter();

  override onLoad(): void {
    tween(this.lift).to(2, { angle: 1 }, 'smooth').to(2, { angle: -1 }, 'smooth').calm().forever().start();
  }

  init(kind: VeinCard): void {
    this.type = kind;
    const [rock, cave, sign, money] = looks[kind];
    this.glint.spots = glints[kind];
    this.rock.frame = rock;
    this.shaft.frame = kind === 'more' ? null : 'UI/shaftEnd';
    this.bg.frame = cave;
    this.sign.frame = sign;
    this.money.frame = money;
    this.lift.active = kind === 'gold';
    this.tittleLabel.text = languageMgr.getManyStateInfo('item_vein', 'tittleLabel')[veins.indexOf(kind)];
    for (const node of [this.boardNode, this.maxDesNode, this.initoNode]) node.active = kind !== 'more';
    this.maxLayerLabel.text = '';
    if (kind !== 'more') this.showRecord(kind);
  }

  private showRecord(kind: 'gold' | 'diamond'): void {
    const record = dataMgr.getVeinDungeon();
    const [endless, left]: string[] = languageMgr.getManyStateInfo('item_vein', 'productionLabel');
    const { weekMax } = cfgMgr.getData('dungeonSettings').diamondVein.Settings;
    this.productionLabel.text =
      kind === 'gold' ? endless! : `${languageMgr.withBlank(`${left}:`)}${record.diamonds}/${weekMax}`;
    const best = record[`${kind}Layer`];
    this.bestRow.active = best >= 0;
    if (best >= 0) this.maxLayerLabel.text = languageMgr.nth(best + 1, 'wave');
  }

  /** How wide the rock is that the page shows around the mine */
  spread(width: number): void {
    this.rock.node.width = this.boardNode.width = width;
  }

  into(): void {
    this.onInto(() => this.enterMine());
  }

  /** The vigour for all layers must be there, even though each is paid for only once it is won. */
  private enterMine(): void {
    if (this.type === 'more') return;
    const maxPower = sum(cfgMgr.getData('dungeonSettings').goldVein.Settings.costPower!);
    if (dataMgr.getPropNumById(CURRENCY_ID.VIGOUR) <= maxPower) {
      notice('体力不足');
      return;
    }
    veinMgr.setBattleType(this.type);
    veinMgr.setChallengeLayer(0);
    if (this.type === 'diamond' && dataMgr.getVeinDungeon().diamonds <= 0) notice('余量不足');
    else gameScene.openPanel('panel_challenge', { intoPage: 'vein' });
  }
}

prefab(
  item_vein,
  <node width={750} height={HEIGHT}>
    <sprite bind="rock" tiled height={HEIGHT} />
    <sprite bind="shaft" anchorY={1} x={301} y={HEIGHT / 2} with={whenWide({ active: false })} />
    <sprite bind="bg" />
    <sprite
      bindNode="lift"
      frame="UI/lift"
      anchorY={1}
      x={301}
      y={HEIGHT / 2 - 80}
      with={whenWide({ y: HEIGHT / 2 - 96 })}
    />
    <sprite frame="UI/glint" with={use(Glint, { bind: 'glint' })} />
    <sprite bindNode="boardNode" frame="UI/sleeper" height={100} y={HEIGHT / 2 - FLOOR - 46} />
    <node name="onBoard" width={750} height={100} y={HEIGHT / 2 - FLOOR - 46}>
      <sprite bind="money" width={62} height={62} pin={{ left: 24, centerY: 0 }} />
      <column bind="maxDesNode" cross="start" pin={{ left: 100, centerY: 0 }}>
        <label bind="productionLabel" {...onPicture.text} size={29} bold color="#FFD88A" />
        <row bind="bestRow" gap={8}>
          <label {...onWood.text} with={localized('item_vein.labelDes')} />
          <label bind="maxLayerLabel" {...onWood.text} bold />
        </row>
      </column>
      <TextButton
        bindNode="initoNode"
        text={localized('item_vein.intoBtn')}
        onClick="into"
        width={222}
        height={84}
        size={40}
        pin={{ right: 24, centerY: 1 }}
      />
    </node>
    <sprite bind="sign" width={288} height={112} x={-202} y={HEIGHT / 2 - 108}>
      <label bind="tittleLabel" {...onPicture.title} size={36} width={250} height={50} overflow="shrink" y={-12} />
    </sprite>
  </node>,
);
