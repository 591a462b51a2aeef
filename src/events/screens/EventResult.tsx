import { cfgMgr } from '../../core/cfgMgr';
import { PropState, propType } from '../../core/constants';
import type { EquipRecord, HeroRecord, RuneRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { EventAward } from '../../core/store/factionRows';
import { Component, type Label, type Node, type NodeAttributes, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import type { Shown } from '../../items/prop/shown';
import { item_prop } from '../../items/screens/item_prop';
import { gameScene } from '../../shell/gameScene';
import { flyRewards } from '../../shell/screens/rewardPanel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { popIn } from '../../widgets/popIn';
import { Ribbon } from '../../widgets/ribbon';
import { Shade } from '../../widgets/shade';
import { Turning } from '../../widgets/Turning';
import { favourShare, isTold } from '../favours';
import { FavourBar } from './FavourBar';

/** What the server has given besides props, whose counts stand in the event itself */
export interface Granted {
  addHeroes?: HeroRecord[];
  addRunes?: RuneRecord[];
  addEquips?: EquipRecord[];
}

const COLUMNS = 5;
const BAR_WIDTH = 334;
/** Its height depends on what there is to show. */
const SHEET_TOP = 240;
/** Seconds for which a newly met faction can't be tapped away */
const INTRODUCTION = 1;
const POP_GAP = 0.06;

/** What an event has brought, and before it the faction that the player has met there for the first time. */
export class EventResult extends Component {
  resultPanel!: Node;
  favours!: Node;
  rewards!: Node;
  newNpc!: Node;
  npcIcon!: Sprite;
  npcName!: Label;
  npcIntro!: Label;
  npcBar!: Node;
  npcState!: Label;

  private heroes: HeroRecord[] = [];
  private canClose = true;
  /** Of the page: the player has seen enough. */
  closed?: () => void;

  hide(): void {
    this.cancelCalls();
    this.node.active = false;
    fill(this.rewards, item_prop, [], () => {});
  }

  show(award: EventAward, granted: Granted, newNpc?: string | null): void {
    this.node.active = true;
    const shown = rewardsOf(award, granted);
    this.heroes = shown.flatMap(([, kind, record]) => (kind === 'hero' ? (record as HeroRecord) : []));
    const favours = Object.entries(award.favo ?? {}).filter(([faction]) => isTold(faction));
    fill(this.favours, FavourBar, favours, (bar, [faction, change]) => bar.init(faction, change));
    this.favours.active = favours.length > 0;
    const cells = fill(this.rewards, item_prop, shown, (cell, reward) => {
      cell.init(...reward);
      cell.node.opacity = 0;
    });
    this.rewards.active = cells.length > 0;
    this.newNpc.active = this.resultPanel.active = false;
    if (newNpc) this.showNewNpc(newNpc);
    else this.showResultPanel();
  }

  // A faction that he didn't know

  private showNewNpc(faction: string): void {
    const row = cfgMgr.getData('Organize')[faction]!;
    const favour = dataMgr.getRelations(faction);
    this.npcIcon.frame = `force/${row.Icon}`;
    this.npcName.text = row.Name;
    this.npcIntro.text = row.Intro;
    this.npcBar.width = BAR_WIDTH * favourShare(row, favour);
    // The castle tells the state that a favour has reached, this card the one to which it is on its way.
    const { FavosValue } = row.FavoRange;
    const reached = FavosValue.findLastIndex((threshold) => favour >= threshold);
    this.npcState.text = row.Favo[reached < 0 ? FavosValue.length : reached + 1]?.name ?? '';
    this.newNpc.active = true;
    popIn(this.newNpc);
    this.canClose = false;
    this.after(INTRODUCTION, () => {
      this.canClose = true;
    });
  }

  closeNewNpc(): void {
    if (!this.canClose) return;
    this.newNpc.active = false;
    this.showResultPanel();
  }

  // The rewards

  closeClick(): void {
    if (this.newNpc.active) this.closeNewNpc();
    else this.closed?.();
  }

  private showResultPanel(): void {
    this.resultPanel.active = true;
    popIn(this.resultPanel);
    this.rewards.children.forEach((node, i) => {
      this.after(0.2 + POP_GAP * i, () => {
        if (node.parent === this.rewards) node.getComponent(item_prop)!.heroShow();
      });
    });
    this.showNextHero();
  }

  private showNextHero(): void {
    const heroData = this.heroes.shift();
    if (!heroData) return;
    const closeCb = () => this.showNextHero();
    gameScene.openPanel('panel_recruitHero', { type: 'show', showAnimation: false, heroData, closeCb });
  }

  flyRewards(): void {
    flyRewards(this.rewards.children, true);
  }
}

function rewardsOf({ addProps = {}, addEquip, addInitHero }: EventAward, granted: Granted): Shown[] {
  const props = Object.entries(addProps).flatMap(([propID, num]) => {
    const type = cfgMgr.getData('Props')[propID]?.Type;
    return type === undefined ? [] : [{ propID, num, type }];
  });
  const has = (...types: propType[]) => props.some(({ type }) => types.includes(type));
  const { REWARD } = PropState;
  const { addHeroes = [], addRunes = [], addEquips = [] } = granted;
  return [
    ...props.flatMap(({ type, ...prop }): Shown[] => (type === propType.prop ? [[REWARD, 'prop', prop]] : [])),
    ...(addInitHero || has(propType.randomHero) ? addHeroes.map((hero): Shown => [REWARD, 'hero', hero]) : []),
    ...(has(propType.rune, propType.randomRune) ? addRunes.map((rune): Shown => [REWARD, 'rune', rune]) : []),
    ...(addEquip ? addEquips.map((equip): Shown => [REWARD, 'equip', equip]) : []),
  ];
}

const TapOn = (attributes: NodeAttributes) => (
  <label onClick="closeClick" size={26} color={colors.gold} with={localized('panel_award.confirm')} {...attributes} />
);

prefab(
  EventResult,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <sprite frame="effect/rays" color="#FFE08A" scale={2} opacity={110} y={60} with={Turning} />
    <node bind="newNpc" width={660} height={640} onClick="closeNewNpc">
      <sprite frame="UI/panel" pin="fill" />
      <sprite bind="npcIcon" width={170} height={170} pin={{ centerX: 0, top: 62 }} />
      <Message bind="npcIntro" width={560} height={190} pin={{ centerX: 0, top: 250 }} />
      <label with={localized('page_dialog.kindDes')} {...onSheet.heading} pin={{ left: 60, bottom: 96 }} />
      <sprite frame="UI/track" width={BAR_WIDTH + 8} height={32} pin={{ left: 190, bottom: 98 }}>
        <sprite bindNode="npcBar" frame="UI/fillGold" height={24} anchorX={0} x={-BAR_WIDTH / 2} />
      </sprite>
      <label bind="npcState" {...onSheet.name} pin={{ right: 46, bottom: 96 }} />
      <Ribbon text="" bindLabel="npcName" y={318} />
      <TapOn y={-380} />
    </node>
    <node bind="resultPanel" y={SHEET_TOP}>
      <column
        frame="UI/panel"
        anchorY={1}
        onClick="closeClick"
        width={700}
        gap={24}
        padding={[20, 66, 20, 86]}
        cross="center"
      >
        <column bind="favours" gap={12} />
        <grid bind="rewards" columns={COLUMNS} gap={21} lineGap={68} />
      </column>
      <Ribbon text={localized('page_dialog.resultName')} />
      <TapOn name="confirm" y={-680} />
    </node>
  </node>,
);
