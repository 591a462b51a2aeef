import { EventType } from '../../core/eventMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, prefab, Sprite, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onWood } from '../../widgets/captions';
import { ChooseType, type listView } from '../../widgets/choiceList';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { endLessMgr, MOMENT } from '../endLessMgr';
import { item_endlessTechOrBuff, type TechEntry, type TechList } from './item_endlessTechOrBuff';
import { Shelves, Study } from './Study';

type Kind = 'buff' | 'eventBuff';

/** Where a tab hangs, and where the chosen one does */
const TAB = { chosen: 400, other: 440 };

const lists: Record<Kind, TechList> = { buff: 'page_endlessStateBuff', eventBuff: 'page_endlessStateEventBuff' };

/** What the endless run has gathered so far: the buffs that were chosen, and what events left behind. */
export class page_endlessState extends page {
  toogleNode: Node[] = [];
  list!: listView<TechEntry>;

  clickState: Kind = 'buff';
  showListdata: TechEntry[] = [];

  override onLoad(): void {
    super.onLoad();
    this.list.chooseType = ChooseType.single;
    for (const type of ['buff', 'eventBuff'] as const) {
      this.addEvent(EventType.ClickProp, lists[type], (data: TechEntry) =>
        this.openPage('page_endlessLvUpTech', {
          type,
          data,
          listIndex: data.index,
          showListdata: this.showListdata,
        }),
      );
    }
  }

  override onShow(): void {
    super.onShow();
    this.clickBtn('buff');
  }

  tapTab(_tab: Node, kind: Kind): void {
    this.clickBtn(kind);
  }

  clickBtn(kind: Kind): void {
    this.clickState = kind;
    this.toogleNode.forEach((tab, i) => {
      const isChosen = (kind === 'buff') === (i === 0);
      tab.getComponent(Sprite)!.frame = isChosen ? 'UI/techTabChosen' : 'UI/techTab';
      tween(tab)
        .to(0.2, { x: isChosen ? TAB.chosen : TAB.other }, 'smooth')
        .start();
    });
    this.refreshList();
  }

  private refreshList(): void {
    const held = this.clickState === 'buff' ? dataMgr.getEndLessBuffs() : dataMgr.getEndLessEventBuffs();
    const ids = Object.keys(held).filter((id) => {
      const row = endLessMgr.getBuffCfgData(id);
      return row && (row.Type as number) !== MOMENT && typeof held[id] === 'number';
    });
    this.showListdata = ids.map((id, index) => ({ id, type: 'buff', index }));
    this.list.initList({
      prafab: item_endlessTechOrBuff,
      listData: this.showListdata,
      isRefresh: false,
      state: lists[this.clickState],
    });
  }
}

/** It comes out from the right edge. In wide windows it hangs over an arm of the scribe. */
const Tab = ({ kind, text, y, arm }: { kind: Kind; text: Words; y: number; arm: number }) => (
  <node x={-115} y={y} with={whenWide({ x: arm - TAB.chosen, y: -223 })}>
    <sprite
      bindNode="toogleNode"
      name={kind}
      frame="UI/techTab"
      x={TAB.other}
      onClick="tapTab"
      data={kind}
      with={ClickSound}
    >
      <node x={-18} y={6} with={whenWide({ x: 0 })}>
        <label {...wordsOf(text)} {...onPicture.title} size={32} width={124} height={50} overflow="shrink" />
      </node>
    </sprite>
  </node>
);

prefab(
  page_endlessState,
  <node pin="fill" block>
    <Panorama room="study">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Showpiece name="panel">
      <Study>
        <Tab kind="buff" text={localized('page_stroyHeroTroop.showBuff')} y={-60} arm={-260} />
        <Tab kind="eventBuff" text={localized('page_storyDungeons.events')} y={-200} arm={230} />
      </Study>
      <Footer>
        <WayBack />
        <label with={localized('page_storyDungeons.buffHint')} {...onWood.text} pin={{ right: 34, centerY: 0 }} />
      </Footer>
    </Showpiece>
    <Beside tall={760}>
      <Shelves top={610} empty={localized('panel_stroyBuff.noBuff')} />
    </Beside>
  </node>,
);
