import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, guideClick } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { toolMgr } from '../../core/toolMgr';
import type { Label, Node, ScrollView, Touch } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { groupOf, presetChoices, presetOf } from '../../troops/presets';
import { item_teamTag } from '../../troops/screens/item_teamTag';
import { item_teamTroop } from '../../troops/screens/item_teamTroop';
import { item_troopHero } from '../../troops/screens/item_troopHero';
import { type Landing, TroopBoard } from '../../troops/screens/TroopBoard';
import { getTeam } from '../../troops/team';
import { ChooseState } from '../../troops/teamCell';
import { onPicture, onWood } from '../../widgets/captions';
import { fill, takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Hand } from '../../widgets/hand';
import { panel } from '../../widgets/panel';
import { WoodButton } from '../../widgets/textButton';
import type { Challenge, ChallengeRules } from '../fight';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.chanllengeHero': Node;
  }
}

const KIND = BATTLETYPE.GATE_BATTLE;
/** Under it the pieces tell of taps and long presses. */
const STATE = 'chanllengeHero';
const SLOTS = [1, 2, 3];
/** Heights at which one row's place ends and the next begins */
const ROW_EDGE = 100;
/** Bonds that show at once */
const SEEN_TAGS = 4;

/** The teams that are about to fight: one on its board, where heroes can be moved, or three in the order of their turns. */
export abstract class challengeTeams extends panel {
  presetMenu!: FilterMenu;
  fightNode!: Node;
  fightLabel!: Label;
  editButton!: Node;
  singleView!: Node;
  board!: TroopBoard;
  tagView!: ScrollView;
  tagParent!: Node;
  moreTags!: Node;
  threeView!: Node;
  orderHint!: Node;

  challengeData!: Challenge;
  rules!: ChallengeRules;
  editorType: 'single' | 'three' = 'single';
  workTags: WorkTag[] = [];
  /** Place of the chosen row, from 1 */
  clickTeamNum = 1;
  private moveTeamCom: item_teamTroop | null = null;
  private hand!: Hand;

  override onLoad(): void {
    super.onLoad();
    closeMenusBeside(this.node, [this.presetMenu]);
    this.board.listen(this.node, (landing) => this.land(landing));
    this.hand = new Hand(
      this.node,
      (touch) => this.moveTeam(touch),
      () => this.settleTeam(),
    );
    this.addEvent(EventType.GetMoveHero, STATE, (node) => this.getMoveHero(this.pieceOf(node)));
    this.addEvent(EventType.ClickTroopHero, STATE, (node) => this.showHero(this.pieceOf(node)));
    this.addEvent(EventType.ClickTeam, 'clickTeamTroop', (row) => this.clickTeam(row));
    this.addEvent(EventType.ClickTeam, 'keepTouchTeamTroop', (row) => this.addMoveTeam(row));
  }

  /** Shows the line-up that was chosen last, in whatever screen. */
  initTeam(): void {
    this.editorType = this.rules.teams;
    const isSingle = this.editorType === 'single';
    dataMgr.setEditTeamsNum(KIND, isSingle ? 0 : 99);
    if (isSingle) dataMgr.setEditOrderNum(KIND, 1);
    else this.rules.copyTeams?.();
    this.singleView.active = this.fightNode.active = isSingle;
    this.threeView.active = this.orderHint.active = !isSingle;
    this.showPreset();
    if (isSingle) this.refreshTroopBattle();
    else this.initThreeTeam();
  }

  /** A finger holds a hero or a team. */
  protected get isMoving(): boolean {
    return !!this.board.moveHero || !!this.moveTeamCom;
  }

  /** A hero has been changed in its own dialog. */
  updateHeroFight(): void {
    this.initTeam();
  }

  // Presets

  private showPreset(): void {
    const { editorType, presetMenu } = this;
    const shown = presetOf(editorType, dataMgr.getEditTeamsNum(KIND));
    const choices = presetChoices(editorType);
    presetMenu.dress('UI/buttonBrown', editorType === 'single' ? onWood.name : onWood.heading);
    presetMenu.init(choices, (preset) => this.clickSortTeamType(null, preset), choices[shown - 1]!.text);
  }

  switchTeamType(): void {
    this.presetMenu.toggle();
  }

  clickSortTeamType(_button: unknown, preset: string): void {
    // What was changed in the line-up that is left now
    if (this.editorType === 'single') dataMgr.juageLineUpData(KIND);
    else dataMgr.juageLineUpOrder(KIND);
    this.presetMenu.close();
    dataMgr.setEditTeamsNum(KIND, groupOf(this.editorType, Number(preset)));
    this.initTeam();
  }

  btnChooseTeam(): void {
    const { challengeData } = this;
    this.closeClick();
    this.openPage('page_heroTroop', {
      type: this.editorType,
      cb: () => this.openPanel('panel_challenge', challengeData),
    });
    guideClick();
  }

  // One team on its board

  refreshTroopBattle(): void {
    const team = getTeam(KIND, dataMgr.getOrderNum());
    this.board.show(team, STATE);
    this.refreshLineUpFight();
    if (this.board.pieces.length === team.length) return;
    // Two stood on the same cells.
    dataMgr.generateLineup(KIND, this.board.pieces);
    dataMgr.juageLineUpData(KIND);
  }

  private refreshLineUpFight(): void {
    this.workTags = this.board.refresh();
    const working = this.workTags.filter(({ workCount }) => workCount > 0);
    fill(this.tagParent, item_teamTag, working, (cell, tag) => cell.init(tag));
    this.moreTags.active = working.length > SEEN_TAGS;
    this.fightLabel.text = toolMgr.fixFightNum(dataMgr._countWaveCpv(this.board.pieces));
  }

  private pieceOf(node: Node): item_troopHero {
    return this.board.pieces.find((piece) => piece.node === node)!;
  }

  private getMoveHero(piece: item_troopHero): void {
    if (!this.board.moveHero) this.board.take(piece);
  }

  private land({ piece, stands, refused }: Landing): void {
    if (!stands) this.board.put(piece, piece.getStartPos());
    if (!stands || refused) this.notice('错误的位置', noticeType.LOG);
    dataMgr.generateLineup(KIND, this.board.pieces);
    this.refreshLineUpFight();
  }

  private showHero(piece: item_troopHero): void {
    this.openPanel('panel_hero', {
      type: 'troop',
      showtags: this.workTags,
      heroData: piece.getHeroData(),
      teamName: null,
      battleType: KIND,
    });
  }

  // Three teams in their order

  /** From the first to fight */
  private get rows(): item_teamTroop[] {
    const rows = this.threeView.children.map((row) => row.getComponent(item_teamTroop)!);
    return rows.sort((a, b) => a.getIndex() - b.getIndex());
  }

  private initThreeTeam(): void {
    const { order } = dataMgr.getTeam(KIND, dataMgr.getEditTeamsNum(KIND));
    const { rows } = this;
    for (const slot of SLOTS) {
      const row = rows[slot - 1] ?? takeCell(item_teamTroop, this.threeView);
      const look = slot === this.clickTeamNum ? ChooseState.Choose : ChooseState.Normal;
      row.init('three', look, order[slot - 1] ?? slot, slot, this.clickTeamNum);
    }
  }

  private clickTeam(row: item_teamTroop): void {
    const { challengeData } = this;
    this.clickTeamNum = row.getIndex();
    dataMgr.setEditOrderNum(KIND, row.getOrderIndex());
    this.openPage('page_heroTroop', { type: this.editorType, cb: () => this.onShow(challengeData) });
  }

  private addMoveTeam(row: item_teamTroop): void {
    if (this.moveTeamCom) return;
    this.moveTeamCom = row;
    this.hand.take(row.node);
    this.clickTeamNum = row.getIndex();
    for (const each of this.rows) {
      if (each === row) each.setKeepTouchChoose();
      else each.setKeepTouchNormal();
    }
  }

  /** The held row follows the finger, and the one whose place it takes makes room. */
  private moveTeam(touch: Touch): void {
    const held = this.moveTeamCom!;
    const { y } = touch.at(this.threeView);
    const slot = y > ROW_EDGE ? 1 : y < -ROW_EDGE ? 3 : 2;
    if (slot !== this.clickTeamNum) {
      const other = this.rows.find((row) => row !== held && row.getIndex() === slot);
      other?.setIndex(this.clickTeamNum);
      other?.moveToIndex(this.clickTeamNum);
      held.setIndex(slot);
      this.clickTeamNum = slot;
    }
    held.moveNode({ x: 0, y });
  }

  private settleTeam(): void {
    this.moveTeamCom = null;
    dataMgr.getTeam(KIND, dataMgr.getEditTeamsNum(KIND)).order = this.rows.map((row) => row.getOrderIndex());
    this.initTeam();
  }

  override closeClick(): void {
    fill(this.board.grid, item_troopHero, [], () => {});
    fill(this.tagParent, item_teamTag, [], () => {});
    super.closeClick();
    if (this.editorType === 'three') dataMgr.juageLineUpOrder(KIND);
  }
}

/** What stands on the dialog's tray, from its upper edge down. */
export const Teams = () => (
  <node width={750} pin={{ top: 0, bottom: 0, centerX: 0 }}>
    <node bind="singleView" pin="fill">
      <prefab is={TroopBoard} bind="board" scale={0.94} pin={{ top: 120, centerX: 0 }} />
      <scroll bind="tagView" horizontal vertical={false} height={90} pin={{ left: 24, right: 24, top: 521 }}>
        <row bind="tagParent" gap={12} cross="start" />
      </scroll>
      <sprite bindNode="moreTags" frame="UI/arrow" pin={{ right: 0, top: 549 }} active={false} />
    </node>
    <label
      bindNode="orderHint"
      with={localized('panel_challenge.cost')}
      {...onWood.small}
      color={colors.gold}
      width={212}
      height={66}
      overflow="shrink"
      pin={{ top: 14, left: 270 }}
    />
    <node bind="threeView" width={700} height={586} scale={0.86} pin={{ top: 100, centerX: 0 }} />
    <row bind="fightNode" gap={10} pin={{ top: 22, left: 268 }}>
      <sprite frame="UI/fight" width={44} height={44} />
      <label bind="fightLabel" {...onPicture.title} align="left" width={150} height={54} overflow="shrink" />
    </row>
    <WoodButton
      bindNode="editButton"
      text={localized('panel_challenge.editorTroop')}
      width={166}
      height={70}
      onClick="btnChooseTeam"
      pin={{ right: 90, top: 12 }}
    />
    <prefab
      is={FilterMenu}
      bind="presetMenu"
      name="presetMenu"
      width={228}
      height={70}
      onClick="switchTeamType"
      pin={{ left: 26, top: 12 }}
    />
  </node>
);
