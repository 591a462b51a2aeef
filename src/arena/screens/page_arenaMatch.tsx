/*
 * Runs the hunt for an arena opponent, from the search to the start of the battle. startMatch asks
 * the server while update counts the seconds and flickers random faces. When the wait is over,
 * endSearch looks into arenaMgr: an opponent goes to showDW, otherwise the search starts again or
 * stops. A second after showDW the panel with the teams replaces the search panel, and from there
 * the player may ask for another opponent, fight or leave. The flags isStartMatch and isEnemyShow
 * decide which of these steps may act.
 */
import { audioMgr } from '../../core/audioMgr';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Label, type Node, prefab, type Sprite, stopTweens, type Toggle, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { Footer } from '../../widgets/footer';
import { Message } from '../../widgets/message';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { avatarOf, showPlayerHead } from '../../widgets/playerHead';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { arenaMgr } from '../arenaMgr';
import { settings } from '../challenge';
import { placeText, pointsText, shieldOf } from '../division';
import { ChallengeCost } from './ChallengeCost';
import { page_mainArena } from './page_mainArena';
import { RoundRow } from './RoundRow';

/**
 * Names the line-up the player brings along. The battle itself is started as PLAYERS_BATTLE in
 * intoBattle.
 */
const KIND = BATTLETYPE.GATE_BATTLE;
/**
 * Text keys by round. Both the sealed cards and the real rows are drawn from this list, and
 * showRoundInfo counts on row i belonging to key i.
 */
const rounds = ['page_mainArena.round1', 'page_mainArena.round2', 'page_mainArena.round3'] as const;
/** Seconds for which a face shows while the search goes on, and until the opponent's teams come after him */
const FACE_TIME = 0.1;
/**
 * Long enough for the entrance in showGate, whose longest part, the hop of the token, ends after
 * 0.64 seconds.
 */
const MEETING_TIME = 1;
/** Searches in vain before the page gives up */
const PATIENCE = 3;
/**
 * Seconds the bars take to rise. The token waits for all of it and the heralds for half.
 */
const GATE_TIME = 0.4;
const BARS_UP = 300;
/** Where they stand before the gate */
const TOKEN = -48;
/**
 * Resting height of the heralds, used by the prefab and as the end of their entrance.
 */
const HERALDS = -80;

/** Finds an opponent, shows his three teams, and begins the fight. */
export class page_arenaMatch extends page {
  gate!: Node;
  heralds: Node[] = [];
  token!: Node;
  bigHead!: Sprite;
  searchText!: Node;
  plinth!: Node;
  enemyName!: Label;
  scoreLabel!: Label;
  rankLabel!: Label;
  duanIcon!: Sprite;
  head!: Sprite;
  headKuang!: Sprite;
  searchPanel!: Node;
  /** What isn't known yet */
  sealed!: Node;
  matchLabel!: Label;
  btnReturn!: Node;
  enemyPanel!: Node;
  rounds: RoundRow[] = [];
  refreshLabel!: Label;
  cost!: ChallengeCost;
  secondPanel!: Node;
  toggle!: Toggle;

  /**
   * True from startMatch to stopMatch. After an opponent is found it stays true for the second in
   * which he makes his entrance.
   */
  isStartMatch = false;
  /**
   * Set once an opponent is on show. It halts update, keeps the token visible in stopMatch, and
   * tells the delayed step in showDW that it is still wanted.
   */
  isEnemyShow = false;
  time = 0;
  /**
   * Seconds this search lasts, drawn anew by startMatch. time is measured against it.
   */
  countDown = 0;
  changeTime = 0;
  /**
   * A count of searches restarted for want of an opponent, not a time.
   */
  falseMatchTime = 0;

  override onLoad(): void {
    super.onLoad();
    // While this page listens, a click on a troop's hero is answered with a notice that his
    // details can't be viewed.
    this.addEvent(EventType.ClickTroopHero, 'arenaMatchTroopHero', () => this.notice('不可查看英雄信息'));
  }

  /**
   * The gate is put back to its closed state before the search begins, as the page may have been
   * left with the bars up and an opponent in front of them.
   */
  override onShow({ startMatch }: { startMatch: boolean }): void {
    super.onShow();
    this.refreshCounters();
    this.enemyPanel.active = this.secondPanel.active = false;
    this.showGate(false);
    if (startMatch) this.startMatch();
    else this.stopMatch();
  }

  private refreshCounters(): void {
    const { reFindTimes: most } = settings();
    // The player's data holds the refreshes used, while the label shows those left: with 2 used of
    // 5 it reads 3/5.
    const left = most - dataMgr.getArenaInfo().reFindTimes;
    this.refreshLabel.text = `${languageMgr.withBlank(labelKit.text('arenaMatch.change'))}${left}/${most}`;
    this.cost.refresh();
  }

  // The search

  btnMatch(): void {
    if (this.isStartMatch) this.stopMatch();
    else this.startMatch();
  }

  /**
   * Begins a search, and is also how endSearch tries again. Clicks are disabled until stopMatch,
   * so closeClick does nothing in the meantime.
   */
  private startMatch(): void {
    this.setClickEnable(false);
    this.isStartMatch = true;
    this.isEnemyShow = false;
    this.time = this.changeTime = 0;
    // Either 2 or 3 seconds: a random 0.3 gives 2 + floor(0.6) = 2, and 0.7 gives 2 + floor(1.4) =
    // 3. The search lasts that long however early the answer comes.
    this.countDown = 2 + Math.floor(2 * Math.random());
    // Must come before the request. Otherwise endSearch could find the previous opponent still
    // there and present him as the new one.
    arenaMgr.clearAarenaData();
    this.matchLabel.text = matchWord(true);
    this.showGate(false);
    this.searchPanel.active = this.sealed.active = this.searchText.active = true;
    // No opponent is passed to these callbacks, since endSearch looks for him in arenaMgr. Both
    // check isValid because the page may be gone when they run. The first hides the way back if a
    // search is still on, and the second brings it back.
    serverMgr.findArenaEnemy(
      () => {
        if (!this.isValid) return;
        this.cost.refresh();
        this.btnReturn.active = !this.isStartMatch;
      },
      () => {
        if (this.isValid) this.btnReturn.active = true;
      },
    );
  }

  /**
   * Ends the search for any reason: the player's click, too many vain tries, or an opponent found.
   * It enables clicks again, which refreshEnemy and closeClick depend on.
   */
  private stopMatch(): void {
    this.setClickEnable(true);
    this.isStartMatch = false;
    this.btnReturn.active = true;
    this.matchLabel.text = matchWord(false);
    this.searchText.active = false;
    // With nobody found, the token still bears the last random face and has to go. With an
    // opponent on show it bears his.
    if (!this.isEnemyShow) this.token.active = false;
  }

  /**
   * Works only between startMatch and the moment an opponent is shown, so the random faces can't
   * overwrite his.
   */
  override update(seconds: number): void {
    if (!this.isStartMatch || this.isEnemyShow) return;
    this.time += seconds;
    if (this.time >= this.countDown) this.endSearch();
    else {
      this.changeTime += seconds;
      if (this.changeTime > FACE_TIME) {
        // Subtracting keeps the remainder, so the rhythm doesn't drift. With frames of 0.03
        // seconds the fourth reaches 0.12, changes the face and carries 0.02 over.
        this.changeTime -= FACE_TIME;
        const { common } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings.avatar;
        this.showFace(`${common[Math.floor(common.length * Math.random())]}`);
      }
    }
  }

  /**
   * Called when the wait is over, not when the server answers, so an answer that comes later than
   * countDown counts as a vain search. Counting from 0, three vain searches are each followed by
   * another, and the fourth stops the hunt.
   */
  private endSearch(): void {
    if (arenaMgr.isHaveArenaData()) this.showDW();
    else if (this.falseMatchTime >= PATIENCE) this.stopMatch();
    else {
      this.falseMatchTime++;
      this.startMatch();
    }
  }

  private showFace(avatar: string): void {
    this.token.active = true;
    // Avatars listed in the Heroes table use the hero's picture, and the others have one of their
    // own under playerHead.
    this.bigHead.frame = cfgMgr.getData('Heroes')[avatar] ? `hero/hero${avatar}` : `playerHead/${avatar}`;
  }

  /** The bars rise for whoever comes: he hops out, and the heralds lift their trumpets. */
  private showGate(isOpen: boolean): void {
    const { gate, token, heralds, plinth } = this;
    // An earlier entrance may still be running. Its tweens would go on moving the nodes after the
    // resets below.
    for (const node of [gate, token, ...heralds, plinth]) stopTweens(node);
    for (const node of [...heralds, plinth]) node.active = isOpen;
    gate.y = 0;
    token.y = TOKEN;
    // Closing needs no movement: the bars are down, the token is back at its height, and heralds
    // and plinth are hidden.
    if (!isOpen) return;
    tween(gate).to(GATE_TIME, { y: BARS_UP }, 'quadOut').start();
    // Starts when the bars are up: from -48 to -12 in 0.12 seconds and back in another 0.12, so he
    // stands still 0.64 seconds after the gate began to move.
    tween(token)
      .delay(GATE_TIME)
      .to(0.12, { y: TOKEN + 36 }, 'quadOut')
      .to(0.12, { y: TOKEN }, 'quadIn')
      .start();
    plinth.opacity = 0;
    tween(plinth).to(0.2, { opacity: 255 }).start();
    for (const herald of heralds) {
      // Each herald starts at -150, unseen, rises a little too far to -72 and settles at -80, all
      // within half a second of the gate's start.
      Object.assign(herald, { y: HERALDS - 70, opacity: 0 });
      tween(herald)
        .delay(GATE_TIME / 2)
        .to(0.2, { y: HERALDS + 8, opacity: 255 }, 'quadOut')
        .to(0.1, { y: HERALDS }, 'smooth')
        .start();
    }
  }

  // The opponent

  private showDW(): void {
    // Used for the first opponent and again by refreshEnemy. The flag is set first, so that update
    // stops and the later stopMatch leaves the token alone.
    this.isEnemyShow = true;
    const { arenaPoint, arenaRanking, duan } = arenaMgr.getArenaInfo();
    const [name, avatar, avatarFrame] = arenaMgr.getPlayerInfo();
    this.searchText.active = false;
    audioMgr.playOneShot('SE022');
    this.showGate(true);
    this.scoreLabel.text = pointsText(arenaPoint);
    this.rankLabel.text = placeText(arenaRanking);
    this.duanIcon.frame = shieldOf(duan);
    this.enemyName.text = name;
    showPlayerHead({ avatar, avatarFrame }, this.head, this.headKuang);
    this.showFace(avatarOf({ avatar, avatarFrame }));
    this.showRoundInfo();
    this.after(MEETING_TIME, () => {
      // The player may have left within that second. closeMatchEnemy clears isEnemyShow, and a
      // hidden page has an inactive node.
      if (!this.node.active || !this.isEnemyShow) return;
      this.stopMatch();
      this.searchPanel.active = this.sealed.active = false;
      // After a refresh the panel is open already and only its contents have changed, so it isn't
      // faded in a second time.
      if (this.enemyPanel.active) return;
      Object.assign(this.enemyPanel, { active: true, opacity: 0 });
      tween(this.enemyPanel).to(0.2, { opacity: 255 }, 'quadOut').start();
    });
  }

  /**
   * Gives each row its caption, its entry from the opponent's order and a click handler, then sets
   * only the first one open. It needs order to have an entry for every row.
   */
  private showRoundInfo(): void {
    const { order } = arenaMgr.getArenaTeam().teamLineUps;
    this.rounds.forEach((row, i) => {
      row.init(labelKit.text(rounds[i]!), order[i]!, () => this.clickRoundArr(null, `${i}`));
      row.set(i === 0);
    });
  }

  /**
   * Opens one row and shuts the others, so no two are open together. data is the row's index as a
   * string, as showRoundInfo passes it.
   */
  clickRoundArr(_event: unknown, data: string): void {
    this.rounds.forEach((row, i) => {
      if (i === Number(data)) row.open();
      else row.shut();
    });
  }

  refreshEnemy(): void {
    if (!this.clickEnable) return;
    // Checked before the server is asked, so that a player with no refreshes left gets the notice
    // at once.
    if (dataMgr.getArenaInfo().reFindTimes >= settings().reFindTimes) {
      this.notice('无刷新次数');
      return;
    }
    // The server is told which opponent is being replaced. On success the new one makes the full
    // entrance through showDW, and the counter is read again because a refresh has been used.
    this.ask(
      (...answer) => serverMgr.reFreshArenaEnemy(arenaMgr.getPlayerId(), ...answer),
      () => {
        this.showDW();
        this.refreshCounters();
      },
      '刷新失败',
    );
  }

  /** The legion fights as it stands now: what the rounds cost it is its copy's. */
  intoBattle(): void {
    const group = dataMgr.getEditTeamsNum(KIND);
    this.ask(
      (...answer) => serverMgr.starArenaBattle(group, ...answer),
      ({ battleID }) => {
        // The clone keeps the rounds from changing the stored team. Team and rounds are set up
        // before the pages close and the battle is entered, and the battleID from the answer
        // serves as random seed.
        arenaMgr.setSelfTeam(toolMgr.clone(dataMgr.getTeam(KIND, group)));
        arenaMgr.beginRounds();
        gameScene.closeAllPagePanel();
        gameScene.intoBattle({ randomSeed: battleID, battleType: BATTLETYPE.PLAYERS_BATTLE });
      },
      '战斗开始失败,请稍后再试!',
    );
  }

  // Leaving

  private get secondKey(): string {
    // The player's id is part of the key, so players who share a device each keep their own
    // choice.
    return `${dataMgr.getPlayerID()}isShowArenaSecond`;
  }

  /**
   * Asks before leaving, unless the player has ticked the box before. Only the stored text 'true'
   * skips the question, so a player without an entry is asked.
   */
  showSecondPanel(): void {
    const isAsked = localStorageMgr.getItem(this.secondKey) !== 'true';
    this.secondPanel.active = isAsked;
    if (!isAsked) this.closeMatchEnemy();
  }

  checkTogle(): void {
    // Saved at each change of the box, whichever button then closes the dialog.
    localStorageMgr.setItem(this.secondKey, `${this.toggle.checked}`);
  }

  closeSecondPanel(): void {
    this.secondPanel.active = false;
  }

  closeMatchEnemy(): void {
    // Cleared so that the delayed step of showDW does nothing if it is still to come.
    this.isEnemyShow = false;
    this.secondPanel.active = this.enemyPanel.active = false;
    this.closeClick();
  }

  override closeClick(): void {
    if (!this.clickEnable) return;
    super.closeClick();
    // Asked for after super.closeClick, so this concerns the page then in front. If it is
    // page_mainArena, its onShow runs again to bring it up to date; otherwise the optional
    // chaining skips the call.
    gameScene.getNowPage()?.getComponent(page_mainArena)?.onShow();
  }
}

/**
 * The bars lie inside a mask, so they vanish behind its edge as they rise by BARS_UP. The heralds
 * share one bind name and fill an array, the right one being the left one's picture mirrored.
 */
const Gate = () => (
  <node width={750} height={800} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: 230 })}>
    <sprite frame="UI/gateDark" y={65} />
    <mask width={284} height={380} y={65}>
      <sprite bindNode="gate" frame="UI/portcullis" />
    </mask>
    <sprite frame="UI/gateway" y={65} />
    <sprite bindNode="heralds" frame="UI/herald" x={-286} y={HERALDS} />
    <sprite bindNode="heralds" frame="UI/herald" x={286} y={HERALDS} scaleX={-1} />
    <node bind="plinth" y={-292}>
      <sprite frame="UI/pedestal" width={540} height={204}>
        <label
          bind="enemyName"
          {...onSheet.title}
          width={360}
          height={42}
          overflow="shrink"
          pin={{ top: 2, centerX: 0 }}
        />
        <label {...onSheet.note} with={localized('arenaMatch.des')} x={-172} y={24} />
        <label
          bind="scoreLabel"
          {...onSheet.title}
          size={44}
          x={-172}
          y={-26}
          width={160}
          height={54}
          overflow="shrink"
        />
        <sprite bind="duanIcon" scale={0.68} y={-22} />
        <label {...onSheet.note} with={localized('arenaMatch.des2')} x={172} y={24} />
        <label
          bind="rankLabel"
          {...onSheet.title}
          size={44}
          x={172}
          y={-26}
          width={160}
          height={54}
          overflow="shrink"
        />
      </sprite>
      <sprite bind="head" width={76} height={76} x={-254} y={84}>
        <sprite bind="headKuang" width={88} height={88} />
      </sprite>
    </node>
    <sprite bindNode="token" frame="UI/diban2" width={270} height={270} y={TOKEN} active={false}>
      <sprite bind="bigHead" width={270} height={270} />
    </sprite>
    <sprite bindNode="searchText" frame="UI/pedestal" width={400} height={130} y={-258}>
      <label {...onSheet.title} with={localized('arenaMatch.find')} pin={{ top: 62, centerX: 0 }} />
    </sprite>
  </node>
);

/**
 * The question asked before leaving. It is hidden until showSecondPanel, and its buttons either
 * close just the dialog or leave the opponent for good.
 */
const Asking = () => (
  <node bind="secondPanel" pin="fill" active={false}>
    <Dialog title={localized('arenaMatch.tip')} width={640} height={500}>
      <Message with={localized('arenaMatch.label')} width={540} pin={{ top: 120, centerX: 0 }} />
      <row gap={14} pin={{ top: 290, centerX: 0 }}>
        <toggle bind="toggle" frame="UI/checkbox" mark="UI/tick" onChange="checkTogle" reach={20} />
        <label {...onSheet.text} with={localized('arenaMatch.content')} />
      </row>
      <row gap={40} pin={{ bottom: 40, centerX: 0 }}>
        <WoodButton text={localized('other.cancel')} width={220} height={80} onClick="closeSecondPanel" />
        <TextButton text={localized('other.sure')} width={220} onClick="closeMatchEnemy" />
      </row>
    </Dialog>
  </node>
);

/** What the rounds lie on in wide windows, where no table is behind them */
const Backing = ({ height }: { height: number }) => (
  <sprite
    frame="UI/panelDark"
    height={height}
    pin={{ left: -8, right: -8, top: -4 }}
    active={false}
    with={whenWide({ active: true })}
  />
);

/**
 * The config holds two words for the button, and the flag picks one: false is 0, for the page at
 * rest, and true is 1, while searching.
 */
const matchWord = (isSearching: boolean): string =>
  languageMgr.getManyStateInfo('page_arenaMatch', 'matchBtnLabel')[Number(isSearching)];

// The sealed cards and the real rows have the same offsets and scale in both window shapes, so the
// teams appear where the question marks were. A change to one column has to be made in the other
// too.
prefab(
  page_arenaMatch,
  <node pin="fill" block>
    <Panorama room="arena">
      <PlainGround color="#E9CF9C" />
    </Panorama>
    <Showpiece name="panel">
      <sprite frame="UI/stands" pin={{ top: 0, centerX: 0 }} with={whenWide({ active: false })} />
      <sprite
        frame="UI/counter"
        tiled
        width={5250}
        pin={{ top: 796, bottom: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <Gate />
      <node bind="searchPanel" pin="fill">
        <Footer>
          <WayBack bindNode="btnReturn" />
        </Footer>
        <TextButton
          bindLabel="matchLabel"
          text=""
          size={42}
          width={420}
          height={104}
          onClick="btnMatch"
          pin={{ bottom: 130, centerX: 0 }}
        />
      </node>
    </Showpiece>
    <Beside name="waiting" tall={740}>
      <node bind="sealed" width={750} height={720} pin={{ top: 804, centerX: 0 }} with={whenWide({ top: 10 })}>
        <Backing height={370} />
        <column gap={9} scale={1.2} anchorY={1} opacity={110} pin={{ top: 14, centerX: 0 }}>
          {rounds.map((round) => (
            <sprite frame="UI/gateCard" width={600} height={87}>
              <label {...onSheet.name} size={27} with={localized(round)} pin={{ left: 20, centerY: 0 }} />
              <label {...onSheet.title} text="?" />
            </sprite>
          ))}
        </column>
      </node>
    </Beside>
    <node bind="enemyPanel" pin="fill">
      <Showpiece name="head">
        <Ribbon text={localized('page_mainArena.equal')} width={490} height={78} pin={{ top: 28, centerX: 0 }} />
        <Footer>
          <WayBack name="leave" onClick="showSecondPanel" />
          <prefab is={ChallengeCost} bind="cost" pin={{ right: 30, centerY: 0 }} />
        </Footer>
      </Showpiece>
      <Beside name="teams" tall={740}>
        <node width={750} height={720} pin={{ top: 804, centerX: 0 }} with={whenWide({ top: 10 })}>
          <Backing height={720} />
          <column gap={9} scale={1.2} anchorY={1} pin={{ top: 14, centerX: 0 }}>
            {rounds.map(() => (
              <prefab is={RoundRow} bind="rounds" />
            ))}
          </column>
          <WoodButton
            bindLabel="refreshLabel"
            text=""
            sign="UI/again"
            width={292}
            height={92}
            onClick="refreshEnemy"
            pin={{ left: 22, bottom: 20 }}
          />
          <TextButton
            text={localized('arenaMatch.challenge')}
            size={42}
            width={396}
            height={96}
            onClick="intoBattle"
            pin={{ right: 22, bottom: 18 }}
          />
        </node>
      </Beside>
    </node>
    <Asking />
  </node>,
);
