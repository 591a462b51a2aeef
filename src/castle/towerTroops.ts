/** The teams of a run: their boards, what is left of them, and the buffs that go with them. */

import { audioMgr } from '../core/audioMgr';
import { BATTLETYPE } from '../core/battleKinds';
import { cfgMgr } from '../core/cfgMgr';
import { noticeType } from '../core/managers';
import { methodsOf } from '../core/methods';
import type { LineUpSlot } from '../core/records';
import { resMgr } from '../core/resMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { WorkTag } from '../core/store/heroPower';
import { type Node, stopTweens, tween } from '../engine';
import { labelKit } from '../i18n/labelKit';
import { item_teamTag } from '../troops/screens/item_teamTag';
import { item_troopHero } from '../troops/screens/item_troopHero';
import type { Landing } from '../troops/screens/TroopBoard';
import { getTeam } from '../troops/team';
import { fill } from '../widgets/cells';
import { place } from '../widgets/place';
import { BuffArrow, BuffPennant } from './screens/buffSigns';
import type { page_challengeLayer } from './screens/page_challengeLayer';
import { countHealth, getRGBColor } from './teamHealth';
import { isHarmful } from './towerRules';
import { isStanding } from './towerRun';

const KIND = BATTLETYPE.TOWER_BATTLE;
export const STATE = 'towerChangeHero';

/** So far the large board lies below its place while it is away. */
const BELOW = 820;
/** Room for pennants beside the small map, and for arrows beside the team's number */
const BESIDE_MAP = 506;
const BESIDE_TEAM = 150;

export const towerTroops = methodsOf<page_challengeLayer>()({
  /** By the order in which they were sent */
  get teams(): LineUpSlot[][] {
    const { order } = dataMgr.getTeam(KIND, 1, false);
    return order.map((team) => dataMgr.getLineUp(KIND, 1, team, false)?.heroes ?? []);
  },

  /** Chooses the team that goes on. On the way in the first may have fallen: then it is the next one. */
  btnChooseTeam(tab: string, silent = false, auto = false): void {
    if (!silent) audioMgr.playOneShot('SE006');
    let number = Number(tab);
    if (!isStanding(this.teams[number - 1] ?? [])) {
      if (!auto) {
        this.notice('该阵容为空');
        return;
      }
      number = Math.min(3, number + 1);
    }
    this.closeBuffDes();
    if (this.bigTroop.active) dataMgr.juageLineUpData(KIND);
    this.lineUpNum = number;
    dataMgr.setEditOrderNum(false, dataMgr.getTeam(KIND, 1, false).order[number - 1]!);
    this.setTeamTip(number - 1);
    this.refreshTroops();
  },

  setTeamTip(position: number): void {
    for (const tabs of [this.tabs, this.bigTabs]) tabs.setTeamTip(position);
  },

  /** Shows all that may have changed of the teams. */
  refreshTroops(): void {
    this.small_refreshTroopBattle();
    if (this.bigTroop.active) this.refreshTroopBattle();
    this.refresh_Health_Progress();
    this.refresh_TotalHealth_Progress();
    this.refreshBuff();
    this.refreshToken();
  },

  small_refreshTroopBattle(): void {
    this.showTags(this.smallBoard.show(getTeam(KIND, dataMgr.getOrderNum(false)), STATE));
    for (const piece of this.smallBoard.pieces) piece.nameLabel.node.active = false;
  },

  refreshTroopBattle(): void {
    this.showTags(this.board.show(getTeam(KIND, dataMgr.getOrderNum(false)), STATE));
  },

  showTags(tags: WorkTag[]): void {
    this.workTags = tags;
    const working = tags.filter(({ workCount }) => workCount > 0);
    for (const row of this.tagRows) {
      fill(row, item_teamTag, working.slice(0, row === this.tagRows[0] ? 3 : 6), (cell, tag) => cell.initShort(tag));
    }
  },

  refresh_Health_Progress(): void {
    for (const tabs of [this.tabs, this.bigTabs]) tabs.showHealth(this.teams);
  },

  refresh_TotalHealth_Progress(): void {
    const { percent, share } = countHealth(this.teams.flat());
    this.totalBar.value = share;
    this.totalBar.node.find('bar')!.color = getRGBColor(percent) ?? '#FFFFFF';
    this.totalLabel.text = `${Math.max(0, percent)}%`;
  },

  // Moving heroes

  clickHero(node: Node): void {
    const piece = node.getComponent(item_troopHero)!;
    this.openPanel('panel_hero', {
      type: 'tower',
      showtags: this.workTags,
      heroData: piece.getHeroData(),
      teamName: null,
      battleType: KIND,
    });
  },

  getMoveHero(node: Node): void {
    this.board.take(node.getComponent(item_troopHero)!);
  },

  /** Whoever finds no place on the board goes back to where he stood. */
  land({ piece, stands, refused }: Landing): void {
    if (!stands) this.board.put(piece, piece.getStartPos());
    if (refused || !stands) this.notice('错误的位置', noticeType.LOG);
    dataMgr.generateLineup(KIND, this.board.pieces);
    this.showTags(this.board.refresh());
  },

  openBigTroop(): void {
    const { bigTroop } = this;
    stopTweens(bigTroop);
    bigTroop.active = true;
    bigTroop.y = -BELOW;
    this.refreshTroopBattle();
    tween(bigTroop).to(0.2, { y: 0 }, 'smooth').start();
    this.refreshRetractBtn();
  },

  closeBigTroop(): void {
    const { bigTroop } = this;
    dataMgr.juageLineUpData(KIND);
    stopTweens(bigTroop);
    tween(bigTroop)
      .to(0.5, { y: -BELOW }, 'smooth')
      .call(() => {
        bigTroop.active = false;
        this.refreshRetractBtn();
        this.small_refreshTroopBattle();
      })
      .start();
  },

  /** While the large board is open, it can be folded up, and the map can't be moved. */
  refreshRetractBtn(): void {
    this.btnRetract.active = this.showBg.active = this.bigTroop.active;
    this.btnPlace.active = !this.bigTroop.active;
  },

  // Buffs

  get lastingBuffs(): string[] {
    const rows = cfgMgr.getData('RoomBuff');
    return Object.keys(dataMgr.getTowerBuff() ?? {}).filter((buff) => rows[buff]?.SustainType);
  },

  refreshBuff(): void {
    this.buffTeam.text = `${labelKit.text('page_challengeLayer.team')}${dataMgr.getOrderNum(false)}`;
    fill(this.pennants, BuffPennant, this.lastingBuffs, (pennant, buff) =>
      pennant.init(buff, () => this.showBuffDes(buff)),
    );
    this.pennantView.width = Math.min(BESIDE_MAP, this.pennants.width);
    place(this.pennantView, { left: 20 });
    this.initBuffTest();
  },

  /** What helps, and what harms */
  initBuffTest(): void {
    const buffs = this.lastingBuffs;
    const bad = buffs.filter(isHarmful);
    fill(this.greenArrows, BuffArrow, Array(buffs.length - bad.length).fill(false), (arrow) => arrow.init(false));
    fill(this.redArrows, BuffArrow, bad, (arrow) => arrow.init(true));
    const scale = Math.min(1, BESIDE_TEAM / (this.greenArrows.width + this.redArrows.width));
    for (const row of [this.greenArrows, this.redArrows]) row.scale = scale;
  },

  recoverNode(): void {
    for (const list of [...this.tagRows, this.smallBoard.grid, this.board.grid]) resMgr.recoverNodeChildern(list);
  },
});
