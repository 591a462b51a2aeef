import { Constant } from '../../core/constants';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import type { ArenaBattleRecord } from '../../net/routes/arena';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { ChoiceList, type listView } from '../../widgets/choiceList';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { TextButton } from '../../widgets/textButton';
import { arenaMgr } from '../arenaMgr';
import { type DuelRecord, item_arenaRecord } from './item_arenaRecord';

/** Older fights aren't listed, and none from before the arena opened. */
const LONGEST = 30 * Constant.A_DAAY_TIME;
const OPENED = 1704376800000;
const FADE = 0.2;
const BEHIND = '#969696';

/** The fights of the last weeks: those of the arena on one card, duels with friends on the other. */
export class panel_arenaRecord extends panel {
  arenaCard!: Node;
  duelCard!: Node;
  arenaBg!: Sprite;
  duelBg!: Sprite;
  label_name: Label[] = [];
  nodeRecordList!: listView<ArenaBattleRecord>;
  nodeContractList!: listView<DuelRecord>;
  btnReturn!: Node;
  btnTab!: Node;

  /** Whether the arena's card lies in front */
  clickAni = true;
  readonly moveTime = 0.2;

  override onLoad(): void {
    super.onLoad();
    this.duelBg.node.color = BEHIND;
  }

  override onShow(): void {
    super.onShow();
    this.refreshList();
    this.refreshContractList();
  }

  private refreshList(): void {
    const listData = latest(arenaMgr.getArenaRecord());
    this.nodeRecordList.initList({ prafab: item_arenaRecord, listData, isRefresh: true, state: 'arenaRecord' });
  }

  private refreshContractList(): void {
    const listData = latest(dataMgr.getWarData()?.warRecords ?? []).filter(({ winer }) => winer);
    this.nodeContractList.initList({ prafab: item_arenaRecord, listData, isRefresh: true, state: 'contractRecord' });
  }

  tabRecord(): void {
    this.clickAni = !this.clickAni;
    const [back, front] = this.clickAni ? [this.duelCard, this.arenaCard] : [this.arenaCard, this.duelCard];
    const [title] = languageMgr.getManyStateInfo('panel_arenaRecord', 'tabName').slice(1);
    for (const label of this.label_name) label.text = title;
    toolMgr.tabCardAni(back, front, this.moveTime);
    this.arenaBg.node.color = this.duelBg.node.color = '#FFFFFF';
    for (const control of [this.btnReturn, this.btnTab]) control.active = false;
    this.after(2 * this.moveTime, () => {
      (this.clickAni ? this.duelBg : this.arenaBg).node.color = BEHIND;
      for (const control of [this.btnReturn, this.btnTab]) {
        stopTweens(control);
        control.active = true;
        control.opacity = 0;
        tween(control).to(FADE, { opacity: 255 }).start();
      }
    });
  }
}

/** The newest first */
function latest<Fight extends { time: number }>(fights: Fight[]): Fight[] {
  const now = dataMgr.getTime();
  return [...fights].sort((a, b) => b.time - a.time).filter(({ time }) => time >= OPENED && now - time <= LONGEST);
}

const Card = ({ name, list }: { name: 'arena' | 'duel'; list: string }) => (
  <node bind={`${name}Card`} width={710} height={1120} angle={name === 'duel' ? -3 : 0}>
    <sprite bind={`${name}Bg`} frame="UI/panel" pin="fill" block />
    <label
      bind="label_name"
      {...onSheet.title}
      with={localized('panel_arenaRecord.tittle')}
      pin={{ top: 36, centerX: 0 }}
    />
    <sprite frame="UI/divider" pin={{ left: 60, right: 60, top: 96 }} />
    <ChoiceList
      bind={list}
      empty={localized('panel_arenaRecord.none')}
      emptyLook={onSheet.text}
      list={{ paddingLeft: 8, spacingingY: 10 }}
      width={666}
      height={980}
      pin={{ top: 110, centerX: 0 }}
    />
  </node>
);

prefab(
  panel_arenaRecord,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <TallColumn name="panel" least={1420}>
      <node y={50}>
        <Card name="duel" list="nodeContractList" />
        <Card name="arena" list="nodeRecordList" />
      </node>
      <BackButton bindNode="btnReturn" pin={{ left: 40, bottom: 90 }} />
      <TextButton
        bindNode="btnTab"
        name="tabRecord"
        text={localized('panel_arenaRecord.tab')}
        width={260}
        onClick="tabRecord"
        pin={{ right: 40, bottom: 86 }}
      />
    </TallColumn>
  </node>,
);
