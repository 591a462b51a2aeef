import { audioMgr } from '../../core/audioMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type RichText, type Sprite, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onPicture, onWood } from '../../widgets/captions';
import { closeByTap } from '../../widgets/closeByTap';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { isWide, place } from '../../widgets/place';
import { swell } from '../../widgets/popIn';
import { Showpiece } from '../../widgets/sideBySide';
import { ClickSound, TextButton } from '../../widgets/textButton';
import { endLessMgr } from '../endLessMgr';
import { DUST } from '../endlessAwards';
import { describeTech } from '../techTexts';
import { bookOf, levelOf, type TechEntry, topLevel } from './item_endlessTechOrBuff';
import { LowTray } from './LowTray';

interface Detail {
  type: 'page_endlessTech' | 'buff' | 'eventBuff';
  data?: TechEntry;
  /** Where it stands among all that the arrows lead through */
  listIndex?: number;
  showListdata?: TechEntry[];
}

const SLIDE = 0.25;
/** Room for the hint beside the longest name; a longer one stands below what the book does. */
const BESIDE_NAME = 230;

/** One technique in full, which can be learnt here; or a buff or an event's effect that the run has gathered. */
export class page_endlessLvUpTech extends page {
  shelf!: Node;
  tray!: Node;
  qualitySprite!: Sprite;
  iconSprite!: Sprite;
  levelLabel!: Label;
  nameLabel!: Label;
  hint!: Node;
  skillDes!: RichText;
  bottomNode!: Node;
  costLabel!: Label;
  /** To the entry before, and to the next */
  arrows: Node[] = [];

  type: Detail['type'] = 'page_endlessTech';
  listIndex = 0;
  showListdata: TechEntry[] = [];

  override onLoad(): void {
    super.onLoad();
    // Phones have shelves wherever one would tap to be rid of the book.
    closeByTap(this.shelf, () => this.closeRefreshItem(), isWide);
  }

  override onShow({ type, data, listIndex = 0, showListdata }: Detail): void {
    super.onShow();
    this.type = type;
    this.listIndex = listIndex;
    this.showListdata = showListdata ?? (data ? [data] : []);
    place(this.hint, { top: this.hint.width > BESIDE_NAME ? 174 : 32 });
    this.init();
  }

  /** The tray comes up with the book. */
  protected override playShow(): void {
    const { y, height } = this.tray;
    this.tray.y = y - height;
    tween(this.tray).to(SLIDE, { y }, 'quadOut').start();
  }

  private get data(): TechEntry | undefined {
    return this.showListdata[this.listIndex];
  }

  private init(): void {
    const { data } = this;
    const row = data && endLessMgr.getBuffCfgData(data.id);
    this.arrows.forEach((arrow, i) => {
      arrow.active = !!this.showListdata[this.listIndex + (i === 0 ? -1 : 1)];
    });
    if (!row) return;
    const { frame, level } = bookOf(data);
    this.qualitySprite.frame = frame;
    this.iconSprite.frame = `buffIcon/${row.Icon}`;
    this.levelLabel.text = level;
    this.nameLabel.text = row.Name;
    this.skillDes.text = describeTech(row, levelOf(data));
    const price = this.priceOf(data);
    this.bottomNode.active = price !== undefined;
    if (price !== undefined) this.costLabel.text = `${price}/${dataMgr.getPropNumById(DUST)}`;
  }

  /** Of the next level. There is none at the top, and for what can't be learnt. */
  private priceOf(data: TechEntry): number | undefined {
    const row = endLessMgr.getBuffCfgData(data.id);
    return this.type === 'page_endlessTech' && row && 'UpExp' in row ? row.UpExp[levelOf(data)] : undefined;
  }

  levelUpClcik(): void {
    const { data } = this;
    if (!data) return;
    if (levelOf(data) >= topLevel(data.id)) this.notice('已满级');
    else if (dataMgr.getPropNumById(DUST) < (this.priceOf(data) ?? 0)) this.notice('资源不足');
    else if (!this.clickEnable) this.notice('请稍后!');
    else {
      this.ask(
        (...answer) => serverMgr.upEndLessDTech(data.id, ...answer),
        () => {
          audioMgr.playOneShot('SE008');
          this.init();
          swell(this.qualitySprite.node);
        },
      );
    }
  }

  tapArrow(_arrow: Node, way: 'left' | 'right'): void {
    this.nextBtn(way);
  }

  nextBtn(way: 'left' | 'right'): void {
    const next = this.listIndex + (way === 'left' ? -1 : 1);
    if (!this.showListdata[next]) return;
    this.listIndex = next;
    this.init();
  }

  closeRefreshItem(): void {
    this.closeClick();
  }
}

const Arrow = ({ way }: { way: 'left' | 'right' }) => (
  <button
    bindNode="arrows"
    name={way}
    frame="UI/round"
    width={66}
    height={66}
    reach={10}
    onClick="tapArrow"
    data={way}
    with={ClickSound}
    pin={{ [way]: 16, top: 86 }}
  >
    <sprite frame="UI/arrow" scaleX={way === 'left' ? -0.7 : 0.7} scaleY={0.7} />
  </button>
);

prefab(
  page_endlessLvUpTech,
  <node pin="fill">
    <node bind="shelf" name="closeRefreshItem" pin="fill" />
    <Showpiece>
      <LowTray wide={{ bottom: 98 }}>
        <sprite bind="qualitySprite" width={150} height={172} pin={{ left: 104, top: 44 }}>
          <sprite bind="iconSprite" width={90} height={90} x={8} y={18} />
          <label bind="levelLabel" {...onPicture.count} size={28} color={colors.cream} x={8} y={-52} />
        </sprite>
        <sprite frame="UI/scribeArm" pin={{ left: 8, bottom: 4 }} />
        <label bind="nameLabel" {...onWood.heading} size={36} pin={{ left: 300, top: 22 }} />
        <label
          bindNode="hint"
          with={localized('page_storyDungeons.cancelHint')}
          {...onWood.small}
          opacity={170}
          pin={{ right: 34, top: 32 }}
        />
        <rich
          bind="skillDes"
          size={25}
          lineHeight={36}
          width={340}
          height={112}
          valign="top"
          align="left"
          overflow="shrink"
          pin={{ left: 300, top: 78 }}
        />
        <row bind="bottomNode" gap={14} pin={{ right: 30, bottom: 36 }}>
          <sprite frame="UI/purse" width={190} height={60}>
            <sprite frame={`prop/${DUST}`} width={40} height={40} pin={{ left: 8, centerY: 0 }} />
            <label
              bind="costLabel"
              {...onWood.name}
              size={24}
              width={128}
              height={40}
              overflow="shrink"
              pin={{ left: 54, centerY: 0 }}
            />
          </sprite>
          <TextButton text={localized('panel_hero.levelUp')} onClick="levelUpClcik" width={210} height={88} size={38} />
        </row>
        <Arrow way="left" />
        <Arrow way="right" />
      </LowTray>
    </Showpiece>
  </node>,
);
