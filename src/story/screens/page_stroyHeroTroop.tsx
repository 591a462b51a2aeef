import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { EventType, guideClick } from '../../core/eventMgr';
import { noticeType, type Reply } from '../../core/managers';
import type { HeroRecord, LineUpSlot } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, stopTweens, type Touch, tween, use } from '../../engine';
import type { Lost } from '../../fights/fight';
import { sortData } from '../../heroes/heroOrder';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import type { ShownHero } from '../../heroes/screens/panel_hero';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { CaptainDetail } from '../../troops/screens/CaptainDetail';
import { item_troopHero } from '../../troops/screens/item_troopHero';
import { TeamBonds } from '../../troops/screens/TeamBonds';
import { type Landing, TroopBoard } from '../../troops/screens/TroopBoard';
import type { Placed } from '../../troops/team';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { colors } from '../../widgets/colors';
import { FilterMenu } from '../../widgets/filterMenu';
import { Footer } from '../../widgets/footer';
import { Ground } from '../../widgets/ground';
import type { page } from '../../widgets/page';
import { isWide, place, whenWide } from '../../widgets/place';
import { TallColumn } from '../../widgets/tallColumn';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { Stiles } from '../../widgets/wood';
import { endLessMgr } from '../endLessMgr';
import { isAnybodyLeft } from '../runs';
import { stroyMgr } from '../stroyMgr';
import type { Run } from './page_stroySelectHero';
import { RunHead } from './RunHead';
import { EnemyHead, runPreview } from './runPreview';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.page_stroyHeroTroop': Node;
    'ClickTroopHero.page_endlessHeroTroop': Node;
  }
}

interface Opening extends Partial<Pick<Lost, 'battleIsWin' | 'battleMgrObj'>> {
  /** Reopened after a battle that the player gave up */
  escape?: boolean;
  state?: Run;
  /** Called once the page has closed */
  cb?: () => void;
}

type Answer = [success: Reply, failure: Reply];

/** What differs between the runs. Pieces and cells of the list tell of themselves under the names. */
const runs = {
  story: {
    kind: BATTLETYPE.STROY_BATTLE,
    name: 'page_stroyHeroTroop',
    manager: stroyMgr,
    rateOf: (pos: number) => dataMgr.getStoryHeroesHp(pos),
    resting: () => dataMgr.getStoryHeroes(),
    isBuffDue: () => dataMgr.getStoryData().newBuffs.length > 0,
    begin: (slots: LineUpSlot[], ...answer: Answer) => serverMgr.startStoryBattle(slots, ...answer),
    quit: (battle: number, ...answer: Answer) => serverMgr.quitStoryBattle(dataMgr.getPlayerID(), battle, ...answer),
  },
  endless: {
    kind: BATTLETYPE.ENDLESS_BATTLE,
    name: 'page_endlessHeroTroop',
    manager: endLessMgr,
    rateOf: (pos: number) => dataMgr.getEndlessHeroesHp(pos),
    resting: () => dataMgr.getEndlessHeroes(),
    isBuffDue: () => !!dataMgr.getEndlessData()?.newBuffNum,
    begin: (slots: LineUpSlot[], ...answer: Answer) => serverMgr.startEndlessDBattle(slots, ...answer),
    quit: (battle: number, ...answer: Answer) => serverMgr.quitEndlessDBattle(battle, ...answer),
  },
} as const;

const PRESETS = [1, 2, 3];
const HALF = { height: 1450, apart: 18 };
/** The middle of the player's board: from the foot of the screen, and from its head while the team is edited */
const BATTLE_FOOT = 396;
const EDIT_TOP = 394;
const RISE = 240;
const SLIDE = 0.3;
const INTO_BATTLE = 0.5;
/** How far a finger can move the field */
const FIELD = { low: -500, high: 50 };

/** Before each battle of a run: who waits there, and the team that the player sends. */
export class page_stroyHeroTroop extends runPreview {
  field!: Node;
  board!: TroopBoard;
  capacityLabel!: Label;
  fightLabel!: Label;
  lowerPanel!: Node;
  presetMenu!: FilterMenu;
  saveButton!: Node;
  bonds!: TeamBonds;
  tray!: Node;
  listNode!: Node;
  heroes!: listView<HeroRecord>;
  captain!: CaptainDetail;
  capLabel!: Label;
  editButton!: Node;
  /** Of the endless run */
  runHead!: RunHead;

  cb?: () => void;
  /** Unset once a battle begins: nobody can be moved any more */
  canclick = false;
  isShowBattlePanel = true;
  private isBattleView = true;
  falseSpace = false;
  workTags: WorkTag[] = [];
  /** How far the field was moved */
  private slideY = 0;

  private get run() {
    return runs[this.state];
  }

  override onLoad(): void {
    super.onLoad();
    this.heroes.chooseType = ChooseType.keepTouch;
    this.captain.noTalent = 'page_stroyHeroTroop.noTalentDes';
    this.board.listen(this.node, (landing) => this.land(landing));
    this.bonds.onResize = () => this.placeTray();
    const rest = () => this.heroes.moveEnable();
    this.node.onTouch({ first: true, move: (touch) => this.gameBattletouchMove(touch), end: rest, cancel: rest });
    for (const { name } of Object.values(runs)) {
      this.addEvent(EventType.AddMoveHero, name, (hero) => this.addMoveHero(hero));
      this.addEvent(EventType.GetMoveHero, name, (node) => this.getMoveHero(node));
      this.addEvent(EventType.ClickTroopHero, name, (node) => this.clickTroopHero(node));
    }
    this.addEvent(EventType.ClickTroopHero, 'stroylistHero', (cell) => this.clickListHero(cell));
    this.addEvent(EventType.ClickTroopHero, 'endlesslistHero', (cell) => this.clickListHero(cell));
  }

  override onShow({ state = 'story', cb, escape: isFleeing = false, battleMgrObj }: Opening = {}): void {
    super.onShow();
    Object.assign(this, { state, cb, canclick: true });
    const isStory = state === 'story';
    this.enemyBuff.active = isStory;
    this.runHead.node.active = !isStory;
    if (!isStory) {
      endLessMgr.initEndlessHeroBag();
      this.runHead.refresh();
    }
    this.after(0.05, () => audioMgr.playOneShot('SE033'));
    this.showViews(true, 0);
    if (!isFleeing) {
      this.init();
      return;
    }
    // The server says how the lost battle has left everybody.
    const init = () => this.init();
    const battleID = battleMgrObj?.getBattleRandomSeed() ?? 0;
    this.ask<unknown>((...answer) => this.run.quit(battleID, ...answer), init, init);
  }

  private init(): void {
    this.initPresets();
    this.saveButton.active = false;
    this.closeCaptain();
    this.refreshTroopBattle(true);
    this.refreshHeroList(false);
    this.captain.refreshCapInof(this.board.pieces[0] ?? null);
    this.showEnemies();
    if (this.state !== 'story') return;
    this.enemyBuffSheet.active = false;
    this.enemyBuffSheet.x = 760;
    this.enemyTagRow.opacity = 255;
    this.refreshEnemyBuff();
    this.saveLineUps();
    if (this.run.isBuffDue()) this.showBuff();
  }

  // The board

  /** The heroes of the run's team who can still fight */
  private readTeam(): Placed[] {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    const guests = this.state === 'endless' ? endLessMgr.getEventHeroesBag() : {};
    return this.run.manager.getNowLineUpData()[1]!.heroes.flatMap((slot) => {
      const hero = bag[slot.pos] ?? guests[slot.pos];
      const hp = this.run.rateOf(slot.pos);
      return hero && hp ? [{ hero: { ...toolMgr.clone(hero), hp }, slot: { ...slot, hp } }] : [];
    });
  }

  refreshTroopBattle(isAnimated: boolean): void {
    const tags = this.board.show(this.readTeam(), this.run.name, isAnimated);
    this.takeTeam();
    this.workTags = tags;
    this.bonds.refreshTag(tags);
    this.refreshCapicity();
    this.fightLabel.text = toolMgr.fixFightNum(dataMgr._countWaveCpv(this.board.pieces));
  }

  /** The team is who stands on the board. */
  private takeTeam(): void {
    this.run.manager.generateLineup(this.board.pieces.map(({ node }) => node));
  }

  private refreshCapicity(): void {
    const { kind, manager } = this.run;
    const [capacity] = manager.getTeamSpace() as [number];
    const used = dataMgr.getLineUpSpace(kind);
    this.falseSpace = used > capacity;
    this.capacityLabel.text = `${used}/${capacity}`;
    this.capacityLabel.node.color = this.falseSpace ? '#FF8A70' : colors.cream;
  }

  private addMoveHero(hero: HeroRecord): void {
    if (!this.canclick || this.board.moveHero || this.isInCapTain) return;
    const { kind, name } = this.run;
    const piece = this.board.addPiece(toolMgr.clone(hero), name);
    piece.setToLineup(kind, 1, 1);
    this.board.take(piece, this.heroes.node, dataMgr.judgeHeroOverLineUpSpace(kind, piece));
    this.refreshCapicity();
    this.refreshHeroList(true);
  }

  private getMoveHero(node: Node): void {
    if (!this.canclick) return;
    if (this.isInCapTain) this.clickTroopHero(node);
    else if (!this.board.moveHero) this.board.take(node.getComponent(item_troopHero)!);
  }

  /** Only while the team is edited does a hero leave it beside the board. */
  private land(landing: Landing): void {
    const { stands, refused, isNew } = landing;
    const isKept = !stands && !refused && !isNew && this.isShowBattlePanel;
    if (refused) this.notice(refused, noticeType.LOG);
    if (!isKept) {
      if (!stands) this.board.dismiss(landing);
      this.takeTeam();
    }
    this.refreshTroopBattle(false);
    this.refreshHeroList(true);
    if (isKept || refused) return;
    this.initCopyBattle();
    this.saveLineUps();
  }

  private clickTroopHero(node: Node): void {
    if (!this.canclick) return;
    this.saveLineUps();
    const piece = node.getComponent(item_troopHero)!;
    audioMgr.playOneShot('SE006');
    if (this.isInCapTain) this.board.nominate(piece);
    else this.openHero({ showtags: this.workTags, heroData: piece.getHeroData(), itemHeroCom: piece });
  }

  private clickListHero(cell: item_heroHeadUI): void {
    if (this.canclick) this.openHero({ showtags: [], heroData: cell.getHeroData(), itemHeroCom: cell, listIndex: 0 });
  }

  private openHero(opening: Pick<ShownHero, 'showtags' | 'heroData' | 'itemHeroCom' | 'listIndex'>): void {
    this.openPanel('panel_hero', {
      type: this.state,
      teamName: null,
      battleType: BATTLETYPE.GATE_BATTLE,
      ...opening,
    });
  }

  refreshHeroList(keepsScroll: boolean): void {
    this.heroes.initList({
      prafab: item_heroHeadUI,
      listData: sortData(this.run.resting(), 'quality', true),
      isRefresh: keepsScroll,
      canKeepTouch: true,
      state: this.run.name,
      isAni: false,
    });
  }

  // Presets

  private initPresets(): void {
    const { presetMenu } = this;
    const word = languageMgr.withBlank(wordOf('PresetsBtn'));
    const choices = PRESETS.map((preset) => ({ key: `${preset}`, text: `${word}${preset}` }));
    const chosen = choices[this.run.manager.getEditorIndex() - 1]!;
    presetMenu.init(choices, (preset) => this.clickSortHeroType(Number(preset)), chosen.text);
    presetMenu.text.text = wordOf('PresetsBtn');
    presetMenu.close();
  }

  /** Offers to keep the team, once it differs from the preset. */
  saveLineUps(): void {
    const { manager } = this.run;
    this.saveButton.active = manager.juageLineUpData(manager.getNowLineUpData(), manager.getPreLineUpData());
  }

  sevePreset(): void {
    this.run.manager.savePreLineUpData();
    this.saveLineUps();
  }

  switchSortType(): void {
    this.presetMenu.toggle();
  }

  clickSortHeroType(preset: number): void {
    audioMgr.playOneShot('SE006');
    this.presetMenu.show(`${preset}`);
    this.run.manager.setEditorIndex(preset);
    this.saveLineUps();
    this.refreshTroopBattle(true);
    this.refreshHeroList(false);
  }

  clearTroop(): void {
    this.run.manager.generateLineup([]);
    this.saveLineUps();
    this.refreshHeroList(true);
    this.refreshTroopBattle(false);
  }

  // The captain

  /** Touches on the board choose him, and move nobody. */
  get isInCapTain(): boolean {
    return this.board.isInCapTain;
  }

  switchAppointmentCap(): void {
    if (!this.isInCapTain) this.openAppointmentCap();
    else {
      this.appointmentCap();
      this.closeAppointmentCap();
    }
  }

  private openAppointmentCap(): void {
    audioMgr.playOneShot('SE006');
    this.board.chooseCaptain(this.captain);
    this.captain.node.active = true;
    this.listNode.active = false;
    this.capLabel.text = labelKit.text('page_stroyHeroTroop.appoint');
    // On a phone he is told of below the board and its folded bonds.
    if (!isWide()) this.upShowBattlePanel();
  }

  private appointmentCap(): void {
    audioMgr.playOneShot('SE006');
    const { pieces, chooseCapHero } = this.board;
    if (!chooseCapHero) return;
    for (const piece of pieces) piece.setCap(piece === chooseCapHero);
    chooseCapHero.node.siblingIndex = 0;
    this.takeTeam();
    this.refreshTroopBattle(false);
    this.saveLineUps();
  }

  private closeAppointmentCap(): void {
    audioMgr.playOneShot('SE006');
    this.closeCaptain();
  }

  private closeCaptain(): void {
    this.board.endChoice();
    this.captain.node.active = false;
    this.listNode.active = true;
    this.capLabel.text = wordOf('changeLeader');
  }

  // Views: the field with both sides, and the board with those who wait. Wide windows show all side by side.

  upShowBattlePanel(): void {
    this.showViews(false);
    this.bonds.refreshTag(this.workTags);
  }

  downShowBattlePanel(): void {
    this.showViews(true);
  }

  private showViews(isBattle: boolean, seconds = SLIDE): void {
    const { field, upperBlock, lowerPanel, enemyLayer } = this;
    const isAside = isWide();
    const isLow = isBattle || isAside;
    this.isBattleView = isBattle;
    this.isShowBattlePanel = isBattle && !isAside;
    this.bonds.fold(true);
    this.slideY = 0;
    slide(field, isLow ? field.parent!.height - BATTLE_FOOT : EDIT_TOP, seconds);
    slide(upperBlock, isLow ? 0 : -RISE, seconds);
    lowerPanel.height = lowerPanel.parent!.height;
    slide(lowerPanel, this.isShowBattlePanel ? lowerPanel.height : 0, seconds);
    enemyLayer.opacity = isLow ? 255 : 0;
    this.editButton.active = this.isShowBattlePanel;
  }

  override onWindow(): void {
    this.showViews(this.isBattleView, 0);
  }

  switchShowTag(): void {
    this.bonds.switchShowTag();
  }

  /** The box of those who wait lies below the bonds. */
  private placeTray(): void {
    const { tray, bonds } = this;
    place(tray, { top: bonds.node.widget!.top! + bonds.node.height + 6 });
    this.heroes.followWindow();
  }

  /** Rows farther away come into sight. In wide windows those who wait lie beside the field, and scroll by themselves. */
  private gameBattletouchMove(touch: Touch): void {
    const { lowerPanel } = this;
    const edge = lowerPanel.toScreen({ x: -lowerPanel.width / 2, y: 0 });
    const isOnField = isWide() ? touch.startX < edge.x : this.isShowBattlePanel;
    if (!isOnField || !this.canclick || this.board.moveHero) return;
    const y = this.slideY + 2 * touch.deltaY;
    if (y < FIELD.low || y > FIELD.high) return;
    this.field.y += y - this.slideY;
    this.slideY = y;
  }

  // The battle

  /** What a run gives on the way */
  showBuff(): void {
    if (!this.canclick) return;
    if (this.state === 'story') this.openPanel('panel_stroyBuff', { state: 'story' });
    else this.openPage('page_endlessState');
  }

  clickHead(): void {
    if (this.canclick) this.openPage('page_endlessState');
  }

  intoBattle(): void {
    const { run } = this;
    const slots = dataMgr.getLineUp(run.kind, 1, dataMgr.getOrderNum())?.heroes ?? [];
    if (this.falseSpace) this.notice('队伍容量超出上限!');
    else if (run.isBuffDue()) {
      this.showBuff();
      this.notice('请先选择buff');
    } else if (slots.length === 0) this.notice('请先配置队伍');
    else
      this.ask<{ battleID: number }>(
        (...answer) => run.begin(slots, ...answer),
        ({ battleID }) => this.correctGameBattle(() => this.begin(battleID)),
        '关卡怪物异常消失，请退出后重试！',
      );
  }

  private begin(randomSeed: number): void {
    const { chapter, gate } = this.storyPlace;
    const where =
      this.state === 'story'
        ? { mapID: chapter, gateNum: gate + 1, gateConfig: this.roomData }
        : { gateNum: endLessMgr.getEnemyInfoID() };
    this.clickEnable = true;
    gameScene.closeAllPagePanel();
    gameScene.intoBattle({ randomSeed, battleType: this.run.kind, ...where });
  }

  /** Both sides take their places; nobody moves any more. */
  private correctGameBattle(begin: () => void): void {
    this.canclick = false;
    this.clickEnable = false;
    this.showViews(true, INTO_BATTLE);
    this.after(INTO_BATTLE, begin);
  }

  override onReturn(): void {
    if (this.board.moveHero || this.isInCapTain || !this.canclick) return;
    this.refreshTroopBattle(false);
    this.refreshHeroList(true);
    if (this.state === 'endless') this.runHead.refresh();
  }

  override closeClick(): void {
    if (gameScene.isClosingAll) {
      super.closeClick();
      return;
    }
    if (this.isInCapTain) {
      this.switchAppointmentCap();
      return;
    }
    if (!this.isShowBattlePanel && !isWide()) {
      this.downShowBattlePanel();
      return;
    }
    if (!this.clickEnable || !this.clickClose) return;
    this.heroes.recoverChildren();
    this.bonds.recover();
    super.closeClick();
    this.cb?.();
    this.closeMap();
    guideClick();
  }

  /** Whoever leaves a room of the endless run while somebody lives leaves its map too. */
  private closeMap(): void {
    const map = gameScene.getNowPage();
    if (isAnybodyLeft(dataMgr.getEndlessData()?.heroes) && map?.name === 'page_endlessMap')
      map.getComponent<page>(map.name)!.closeClick();
  }
}

const wordOf = (key: 'PresetsBtn' | 'changeLeader'): string => labelKit.text(`page_stroyHeroTroop.${key}`);

/** To a distance from the upper edge of its column */
function slide(node: Node, top: number, seconds: number): void {
  const { y: from } = node;
  stopTweens(node);
  place(node, { top });
  const { y } = node;
  if (seconds === 0 || y === from) return;
  node.y = from;
  tween(node).to(seconds, { y }, 'smooth').start();
}

/** The enemies' side, and the player's board at its foot */
const Field = () => (
  <node bind="field" width={700} height={0} pin={{ top: 0, centerX: 0 }}>
    <node bind="enemyLayer" x={-350} y={-700} />
    <prefab is={TroopBoard} bind="board" />
    <row frame="UI/plate" padding={[16, 4, 16, 4]} gap={6} x={-350} y={-256} anchorX={0}>
      <label {...onWood.small} with={localized('page_stroyHeroTroop.capacity')} />
      <label bind="capacityLabel" {...onWood.name} />
      <sprite frame="UI/fight" width={34} height={34} />
      <label bind="fightLabel" {...onWood.name} color={colors.gold} />
    </row>
    <WoodButton
      text={localized('page_stroyHeroTroop.showBuff')}
      width={150}
      height={60}
      onClick="showBuff"
      x={275}
      y={-256}
    />
  </node>
);

/** Those who wait, and what is done with the team */
const Lower = () => (
  <node bind="lowerPanel" height={1624} pin={{ left: 0, right: 0, top: 0 }}>
    <prefab is={TeamBonds} bind="bonds" pin={{ top: 690, left: 25 }} with={whenWide({ top: 112 })} />
    <sprite
      bindNode="tray"
      frame="UI/tray"
      pin={{ left: 0, right: 0, top: 836, bottom: 104 }}
      with={whenWide({ top: 264, bottom: 0 })}
      block
    >
      <node bind="listNode" pin="fill">
        <sprite frame="UI/well" pin={{ left: 8, right: 8, top: 20, bottom: 0 }} />
        <ChoiceList
          bind="heroes"
          empty={localized('page_heroTroop.noHero')}
          list={{ paddingLeft: 10, paddingTop: 4, spacingingX: 9, spacingingY: 9 }}
          pin={{ left: 17, right: 17, top: 28, bottom: 4 }}
        />
      </node>
      <prefab is={CaptainDetail} bind="captain" pin={{ top: 34, centerX: 0 }} />
    </sprite>
    <sprite frame="UI/panelDark" height={96} pin={{ left: 8, right: 8, top: 40 }} with={whenWide({ top: 8 })}>
      <prefab
        is={FilterMenu}
        bind="presetMenu"
        name="presetMenu"
        width={230}
        height={72}
        onClick="switchSortType"
        pin={{ left: 14, centerY: 0 }}
      />
      <WoodButton
        bindNode="saveButton"
        text={localized('page_stroyHeroTroop.sevePresetbtn')}
        width={200}
        onClick="sevePreset"
        pin={{ left: 258, centerY: 0 }}
      />
      <WoodButton
        text={localized('page_stroyHeroTroop.downTroop')}
        width={200}
        onClick="clearTroop"
        pin={{ right: 14, centerY: 0 }}
      />
    </sprite>
  </node>
);

prefab(
  page_stroyHeroTroop,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <TallColumn name="panel" side={-1} half={HALF}>
      <sprite tiled pin={{ top: 0, bottom: 0, centerX: 0 }} with={use(Ground, { bind: 'floorBoard' })} />
      <Stiles height={3000} pin={{ bottom: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <Field />
      <EnemyHead>
        <prefab is={RunHead} bind="runHead" onClick="clickHead" pin={{ right: 0, centerY: 0 }} />
      </EnemyHead>
      <Footer>
        <WayBack />
        <WoodButton
          text=""
          bindLabel="capLabel"
          width={152}
          onClick="switchAppointmentCap"
          pin={{ left: 190, centerY: 0 }}
        />
        <WoodButton
          bindNode="editButton"
          text={localized('page_stroyHeroTroop.editorBtn')}
          width={152}
          onClick="upShowBattlePanel"
          pin={{ left: 352, centerY: 0 }}
        />
        <TextButton
          text={localized('page_stroyHeroTroop.intobattle')}
          width={212}
          height={84}
          onClick="intoBattle"
          pin={{ right: 24, centerY: 0 }}
        />
      </Footer>
    </TallColumn>
    <TallColumn side={1} half={HALF}>
      <Lower />
    </TallColumn>
  </node>,
);
