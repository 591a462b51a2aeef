import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { EventType, guideClick } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, Sprite, stopTweens, tween } from '../../engine';
import { openHeroSale } from '../../heroes/heroSale';
import { HERO_STEP, HeroBox } from '../../heroes/screens/HeroBox';
import { item_fliterHero } from '../../heroes/screens/item_fliterHero';
import type { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import type { ShownHero } from '../../heroes/screens/panel_hero';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { guideMgr } from '../../shell/guideMgr';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { closeMenusBeside, FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { isWide, place, whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { ClickSound, TextButton, WoodButton } from '../../widgets/textButton';
import { groupOf, presetChoices, presetOf } from '../presets';
import { getTeam } from '../team';
import type { TeamMode } from '../teamCell';
import { CaptainDetail } from './CaptainDetail';
import type { item_team } from './item_team';
import { item_troopHero } from './item_troopHero';
import { TeamBonds } from './TeamBonds';
import { TeamCards } from './TeamCards';
import { type Landing, TroopBoard } from './TroopBoard';

declare module '../../core/eventMgr' {
  interface Events {
    'DelHeroes.troopHero': null;
  }
}

export type EditorType = Exclude<TeamMode, 'loop'>;

const KIND = BATTLETYPE.GATE_BATTLE;
/** Under it pieces and list cells tell of taps and long presses. */
const STATE = 'troopHero';

/** The group that a mode edits: the last of one team, the last of three, and for the explorers none of their own */
const groups: Record<EditorType, number> = { single: 0, three: 99, idle: 1 };
const modes = [
  { mode: 'single', icon: 'UI/team_1', text: 'page_heroTroop.singleTeam' },
  { mode: 'three', icon: 'UI/team_all', text: 'page_heroTroop.threeTeam' },
  { mode: 'idle', icon: 'UI/onhook', text: 'page_heroTroop.idleTeam' },
] as const;

/** Below the head of the screen: the board's middle, and the bonds that hang from its lower edge */
const BOARD_TOP = 314;
const BONDS_TOP = 744;
const CHIPS = 46;
/** Where the box of heroes begins when it stands beside the board */
const BOX_TOP = 24;
/** Seconds in which the box slides, and in which the power rolls to another */
const SLIDE = 0.1;
const ROLL = 0.3;

interface Opening {
  type: EditorType;
  /** Called when the editor closes */
  cb?: () => void;
  showIdle?: boolean;
  showArena?: boolean;
}

/** Where a player arranges his teams: single ones, legions of three, and the one that explores. */
export class page_heroTroop extends page {
  tabs: Sprite[] = [];
  tabRow!: Node;
  presetMenu!: FilterMenu;
  teams!: TeamCards;
  fightLabel!: Label;
  bonds!: TeamBonds;
  board!: TroopBoard;
  filter!: item_fliterHero;
  box!: Node;
  heroes!: HeroBox;
  captain!: CaptainDetail;
  nodeChooseCap!: Node;
  nodeRarity!: Node;
  btnReturn!: Node;
  capButton!: Node;

  editorType: EditorType = 'single';
  cb?: () => void;
  workTags: WorkTag[] = [];
  private readonly power = { shown: 0 };
  /** The box stands beside the board, not below it */
  private isBeside?: boolean;

  override onLoad(): void {
    super.onLoad();
    this.heroes.setOffer({
      state: STATE,
      sortKeys: ['quality', 'level', 'star'],
      list: (tags) => dataMgr.getFliterHeroBag(tags, false, false, this.editorType === 'idle'),
      canKeepTouch: true,
    });
    this.board.listen(this.node, (landing) => this.land(landing));
    this.teams.listen(this.node, (order) => this.dropTeam(order));
    closeMenusBeside(this.node, [this.heroes.sortMenu, this.presetMenu]);
    this.presetMenu.dress('UI/sheet', onSheet.text);
    this.bonds.onResize = () => this.placeBox();
    this.heroes.onFilter = () => {
      this.board.node.active = this.bonds.node.active = !this.filter.sheet.active;
      this.placeBox();
    };

    this.addEvent(EventType.AddMoveHero, STATE, (hero) => this.addMoveHero(hero));
    this.addEvent(EventType.GetMoveHero, STATE, (node) => this.getMoveHero(node));
    this.addEvent(EventType.ClickTroopHero, STATE, (node) => this.clickTroopHero(node));
    this.addEvent(EventType.ClickTroopHero, 'listHero', (cell) => this.clickListHero(cell));
    this.addEvent(EventType.DelHeroes, STATE, () => this.refreshHeroList(true));
    this.addEvent(EventType.ClickTeam, 'clickTeam', (card) => this.clickTeam(card));
    this.addEvent(EventType.ClickTeam, 'keepTouchTeam', (card) => this.addMoveTeam(card));
  }

  override onShow({ type, cb }: Opening): void {
    super.onShow();
    this.cb = cb;
    this.after(0.05, () => audioMgr.playOneShot('SE033'));
    this.heroes.reset(this.filter);
    this.showCaptainMode(false);
    this.bonds.fold(!isWide());
    this.btnChooseEditorType(null, type, true);
  }

  /** Only beside the box is there room for all bonds. */
  override onWindow(): void {
    if (this.isBeside !== isWide()) {
      this.isBeside = isWide();
      this.bonds.fold(!this.isBeside);
    }
    this.placeBox(false);
  }

  /** The box of heroes slides below the bonds. In wide windows it has its place beside the board. */
  private placeBox(isSeen = true): void {
    const { box, filter, bonds } = this;
    const chips = filter.node.active && filter.fliterList.length > 0 ? CHIPS : 0;
    const below = BONDS_TOP + bonds.node.height + chips;
    filter.node.height = below + 10 - filter.node.widget!.top!;
    const top = isWide() ? BOX_TOP : below;
    const before = box.widget!.top!;
    if (top === before && isSeen) return;
    stopTweens(box);
    place(box, { top });
    this.heroes.nodeHeroList.followWindow();
    if (!isSeen) return;
    const { y } = box;
    box.y = y + top - before;
    tween(box).to(SLIDE, { y }, 'smooth').start();
  }

  // Modes

  getBattleType(): BATTLETYPE {
    return this.editorType === 'idle' ? BATTLETYPE.IDLE_BATTLE : KIND;
  }

  private get group(): number {
    return dataMgr.getEditTeamsNum(this.getBattleType());
  }

  btnChooseEditorType(_tab: Node | null, mode: EditorType, isSilent = false): void {
    if (!isSilent) audioMgr.playOneShot('SE027');
    this.leaveTeam();
    if (mode === 'idle') {
      if (this.isAppointmentCap) this.switchAppointmentCap();
      guideClick();
    }
    this.editorType = mode;
    dataMgr.setEditTeamsNum(KIND, groups[mode]);
    this.presetMenu.node.active = mode !== 'idle';
    this.board.idleOnly = mode === 'idle';
    this.tabs.forEach((tab, i) => {
      const isChosen = modes[i]!.mode === mode;
      tab.frame = isChosen ? 'UI/button' : 'UI/buttonBrown';
      tab.node.find('text')!.color = isChosen ? colors.cream : '#D8C9A5';
    });
    this.showTeam();
  }

  /** Another group comes to the board. */
  private showTeam(): void {
    this.initTeam();
    this.refreshTroopBattle(true);
    this.refreshHeroList(false);
    this.captain.refreshCapInof(this.getCapCom());
  }

  /** The cards of the teams, and which of them is edited. */
  initTeam(): void {
    const { editorType, teams } = this;
    if (editorType === 'three') {
      const { order } = dataMgr.getTeam(KIND, this.group);
      const slot = order.indexOf(dataMgr.getOrderNum()) + 1;
      if (slot > 0) teams.clickTeamNum = slot;
      else dataMgr.setEditOrderNum(KIND, order[teams.clickTeamNum - 1] ?? 1);
      teams.init('three', order);
    } else {
      teams.clickTeamNum = 1;
      dataMgr.setEditOrderNum(KIND, 1);
      teams.init(editorType, [1]);
    }
    if (editorType !== 'idle') this.showPresets(editorType);
  }

  // Presets

  private showPresets(kind: 'single' | 'three'): void {
    const shown = presetOf(kind, dataMgr.getEditTeamsNum(KIND));
    const choices = presetChoices(kind);
    this.presetMenu.init(choices, (preset) => this.clickSortTeamType(preset), choices[shown - 1]!.text);
  }

  switchTeamType(): void {
    if (this.presetMenu.isOpen) this.saveLineUps();
    this.presetMenu.toggle();
  }

  clickSortTeamType(preset: string): void {
    if (this.editorType === 'idle') return;
    this.leaveTeam();
    dataMgr.setEditTeamsNum(KIND, groupOf(this.editorType, Number(preset)));
    this.showTeam();
  }

  // Saving

  /** What was changed is saved before another group comes to the board. */
  private leaveTeam(): void {
    this.presetMenu.close();
    this.saveLineUps();
    this.saveLineUpsOrder();
  }

  saveLineUps(): void {
    if (guideMgr.getIsInGuiding()) return;
    dataMgr.juageLineUpData(this.getBattleType(), () => this.takeSaved());
  }

  /** The server may have changed more than it was sent. A carried piece is let be: the drop shows the rest. */
  private takeSaved(): void {
    if (!this.isValid || !this.node.active || this.board.moveHero || this.isShown()) return;
    this.refreshTroopBattle(false);
    this.refreshHeroList(true);
  }

  private isShown(): boolean {
    const slots = this.board.pieces.map((piece) => piece.getLineUp());
    const team = getTeam(this.getBattleType(), dataMgr.getOrderNum());
    return (
      team.length === slots.length &&
      team.every(({ slot: { pos, x, y } }, i) => pos === slots[i]!.pos && x === slots[i]!.x && y === slots[i]!.y)
    );
  }

  saveLineUpsOrder(): void {
    if (this.editorType === 'three' && !guideMgr.getIsInGuiding()) dataMgr.juageLineUpOrder(KIND);
  }

  clearTroop(): void {
    const kind = this.getBattleType();
    dataMgr.generateLineup(kind, []);
    this.refreshHeroList(true);
    dataMgr.juageLineUpData(kind);
    this.refreshTroopBattle(false);
  }

  sellHero(): void {
    openHeroSale();
  }

  // The board

  refreshTroopBattle(isAnimated: boolean): void {
    const kind = this.getBattleType();
    const team = getTeam(kind, dataMgr.getOrderNum());
    this.refreshTags(this.board.show(team, STATE, isAnimated));
    if (this.board.pieces.length === team.length) return;
    // Somebody had no room where he was to stand.
    dataMgr.generateLineup(kind, this.board.pieces);
    this.saveLineUps();
  }

  private refreshTags(tags: WorkTag[]): void {
    this.workTags = tags;
    this.bonds.refreshTag(tags);
    this.teams.refreshCapicity();
    const { power } = this;
    const onUpdate = () => {
      this.fightLabel.text = toolMgr.fixFightNum(Math.round(power.shown));
    };
    stopTweens(power);
    tween(power)
      .to(ROLL, { shown: dataMgr._countWaveCpv(this.board.pieces) }, { easing: 'quadOut', onUpdate })
      .start();
  }

  /** A hero is dragged out of the list. The team counts him from now on. */
  private addMoveHero(hero: HeroRecord): void {
    if (this.board.moveHero || this.isAppointmentCap) {
      this.heroes.nodeHeroList.moveEnable();
      return;
    }
    this.heroes.closeFilter();
    const kind = this.getBattleType();
    const piece = this.board.addPiece(hero, STATE);
    piece.setToLineup(kind, this.group, dataMgr.getOrderNum());
    this.board.take(piece, this.heroes.nodeHeroList.node, dataMgr.judgeHeroOverLineUpSpace(kind, piece));
    this.teams.refreshCapicity();
    this.refreshHeroList(true);
  }

  private getMoveHero(node: Node): void {
    if (this.isAppointmentCap) this.clickTroopHero(node);
    else if (!this.board.moveHero) this.board.take(node.getComponent(item_troopHero)!);
  }

  /** The finger let go: the team is who now stands on the board. */
  private land(landing: Landing): void {
    const { stands, refused, isNew } = landing;
    if (refused) this.notice(refused, noticeType.LOG);
    if (!stands) this.board.dismiss(landing);
    dataMgr.generateLineup(this.getBattleType(), this.board.pieces);
    this.refreshTroopBattle(false);
    if (isNew || !stands) this.refreshHeroList(true);
    if (isNew && stands) guideClick();
  }

  private clickTroopHero(node: Node): void {
    const piece = node.getComponent(item_troopHero)!;
    audioMgr.playOneShot('SE006');
    if (this.isAppointmentCap) this.board.nominate(piece);
    else this.openHero({ showtags: this.workTags, heroData: piece.getHeroData(), itemHeroCom: piece });
  }

  // Three teams

  private clickTeam(card: item_team): void {
    this.saveLineUps();
    this.teams.clickTeamNum = card.getIndex();
    dataMgr.setEditOrderNum(KIND, card.getOrderIndex());
    this.initTeam();
    this.refreshTroopBattle(true);
  }

  private addMoveTeam(card: item_team): void {
    // On their way to their places two may lie under one finger.
    if (this.teams.moveTeamCom) return;
    this.saveLineUps();
    dataMgr.setEditOrderNum(KIND, card.getOrderIndex());
    this.tabRow.opacity = 50;
    this.teams.addMoveTeam(card);
    this.refreshTroopBattle(false);
  }

  private dropTeam(order: number[]): void {
    this.tabRow.opacity = 255;
    if (!guideMgr.getIsInGuiding()) dataMgr.getTeam(KIND, this.group).order = order;
    this.initTeam();
  }

  // The heroes in the box

  refreshHeroList(keepsScroll: boolean): void {
    this.heroes.refreshHeroList(keepsScroll);
  }

  private clickListHero(cell: item_heroHeadUI): void {
    const { showListdata } = this.heroes;
    const listIndex = Math.max(0, showListdata.indexOf(cell.getHeroData()));
    this.openHero({ showtags: [], heroData: cell.getHeroData(), itemHeroCom: cell, listIndex, showListdata });
  }

  private openHero(opening: Omit<ShownHero, 'type' | 'teamName' | 'battleType'>): void {
    this.openPanel('panel_hero', { type: 'troop', teamName: null, battleType: KIND, ...opening });
  }

  /** A hero has been changed in its own dialog. */
  updateHeroFight(): void {
    this.initTeam();
    this.refreshTroopBattle(false);
  }

  // The captain

  /** Touches on the board choose him, and move nobody. */
  get isAppointmentCap(): boolean {
    return this.board.isInCapTain;
  }

  getCapCom(): item_troopHero | null {
    return this.board.pieces[0] ?? null;
  }

  switchAppointmentCap(): void {
    if (!this.isAppointmentCap) this.openAppointmentCap();
    else {
      this.appointmentCap();
      this.closeAppointmentCap();
    }
  }

  private openAppointmentCap(): void {
    audioMgr.playOneShot('SE006');
    this.board.chooseCaptain(this.captain);
    this.showCaptainMode(true);
  }

  appointmentCap(): void {
    audioMgr.playOneShot('SE006');
    const { pieces, chooseCapHero } = this.board;
    if (!chooseCapHero) return;
    dataMgr.setLeader(this.getBattleType(), pieces.indexOf(chooseCapHero));
    const before = pieces[0]!.node;
    const place = chooseCapHero.node.siblingIndex;
    chooseCapHero.node.siblingIndex = 0;
    before.siblingIndex = place;
    for (const piece of pieces) piece.setCap(piece === chooseCapHero);
    this.refreshTags(this.board.refresh());
  }

  /** Nobody is appointed. */
  closeAppointmentCap(): void {
    audioMgr.playOneShot('SE006');
    this.showCaptainMode(false);
    this.saveLineUps();
  }

  private showCaptainMode(isOn: boolean): void {
    if (!isOn) this.board.endChoice();
    if (isOn && !isWide()) this.bonds.fold(true);
    this.filter.node.active = !isOn;
    this.heroes.closeFilter();
    this.captain.node.active = this.nodeChooseCap.active = isOn;
    this.heroes.node.active = this.nodeRarity.active = this.btnReturn.active = !isOn;
    this.capButton.getComponent(Sprite)!.frame = isOn ? 'UI/buttonPressed' : 'UI/button';
  }

  override onReturn(): void {
    // What a finger holds, and who is about to be captain, stay as they are.
    if (this.board.moveHero || this.teams.moveTeamCom || this.isAppointmentCap) return;
    // A gate that a hero's dialog led to has its own kind of line-up.
    dataMgr.setEditTeamsNum(KIND, groups[this.editorType]);
    this.updateHeroFight();
    this.refreshHeroList(true);
  }

  override closeClick(): void {
    if (this.isAppointmentCap) {
      this.switchAppointmentCap();
      if (!gameScene.isClosingAll) return;
    }
    if (!this.clickEnable || !this.clickClose) return;
    this.leaveTeam();
    this.heroes.recoverList();
    this.bonds.recover();
    super.closeClick();
    if (gameScene.isClosingAll) return;
    this.cb?.();
    guideClick();
  }
}

prefab(
  page_heroTroop,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Beside cell={HERO_STEP}>
      <sprite bindNode="box" frame="UI/tray" pin={{ top: 900, bottom: 0, left: 0, right: 0 }}>
        <node pin={{ left: 0, right: 0, top: 0, bottom: 104 }} with={whenWide({ bottom: 0 })}>
          <prefab is={HeroBox} bind="heroes" pin="fill" />
        </node>
      </sprite>
    </Beside>
    <Beside tall={870}>
      <prefab is={CaptainDetail} bind="captain" pin={{ top: 934, centerX: 0 }} with={whenWide({ top: 130 })} />
    </Beside>
    <Showpiece name="panel">
      <Footer>
        <WayBack bindNode="btnReturn" />
        <row bind="nodeRarity" gap={14} pin={{ left: 194, centerY: 0 }}>
          <WoodButton text={localized('page_heroTroop.dismiss')} width={170} onClick="sellHero" />
          <button frame="UI/buttonBrown" width={84} height={72} onClick="clearTroop" with={ClickSound}>
            <sprite frame="UI/broom" width={48} height={48} />
          </button>
        </row>
        <row bind="nodeChooseCap" gap={14} pin={{ left: 20, centerY: 0 }}>
          <button frame="UI/close" onClick="closeAppointmentCap" />
          <WoodButton text={localized('page_heroTroop.renming')} width={250} onClick="appointmentCap" />
        </row>
        <TextButton
          bindNode="capButton"
          text={localized('page_heroTroop.changeLeader')}
          sign="UI/crown"
          width={256}
          height={84}
          onClick="switchAppointmentCap"
          pin={{ right: 16, centerY: 0 }}
        />
      </Footer>

      <row gap={10} pin={{ top: 232, centerX: 0 }}>
        <sprite frame="UI/fight" width={44} height={44} />
        <label
          with={localized('panel_hero.fightbg')}
          size={27}
          color={colors.gold}
          outline={colors.rim}
          outlineWidth={4}
        />
        <label bind="fightLabel" {...onPicture.title} />
      </row>
      <prefab is={TeamBonds} bind="bonds" pin={{ top: BONDS_TOP, left: 25 }} />
      <prefab is={TroopBoard} bind="board" pin={{ top: BOARD_TOP, centerX: 0 }} />
      <prefab is={TeamCards} bind="teams" pin={{ top: 146, centerX: 0 }} />
      <prefab is={item_fliterHero} bind="filter" pin={{ top: 226, centerX: 0 }} />
      <node bind="tabRow" width={750} height={80} pin={{ top: 56, centerX: 0 }}>
        <row gap={8} pin={{ left: 24, centerY: 0 }}>
          {modes.map(({ mode, icon, text }) => (
            <sprite bind="tabs" name={mode} width={154} height={80} onClick="btnChooseEditorType" data={mode}>
              <sprite frame={icon} width={38} height={38} x={-52} />
              <label
                name="text"
                size={28}
                bold
                width={86}
                height={44}
                overflow="shrink"
                with={localized(text)}
                x={18}
              />
            </sprite>
          ))}
        </row>
        <prefab
          is={FilterMenu}
          bind="presetMenu"
          name="presetMenu"
          width={204}
          height={80}
          onClick="switchTeamType"
          pin={{ right: 24, centerY: 0 }}
        />
      </node>
    </Showpiece>
  </node>,
);
