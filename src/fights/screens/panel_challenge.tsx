import { rulesOf } from '../../battles';
import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { guideClick } from '../../core/eventMgr';
import { localStorageMgr } from '../../core/localStorageMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Button, type Label, type Node, prefab, Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Message } from '../../widgets/message';
import { isWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { TallColumn } from '../../widgets/tallColumn';
import { ClickSound, TextButton } from '../../widgets/textButton';
import type { Challenge } from '../fight';
import { challengeTeams, Teams } from './challengeTeams';

declare module '../../core/tables' {
  interface Tables {
    Caution: Record<string, { txt: string }>;
  }
}

/** What the dialog and the page of gates beside it need in a wide window */
export const HALF = { height: 1250 };
const KIND = BATTLETYPE.GATE_BATTLE;
const WIDTH = 750;
const TRAY = 784;
/** In wide windows it covers what the page has at its foot, as far as there is room. */
const COVERING = 930;
const SLIDE = 0.25;
/** Warns of a team that takes more space than there is */
const CAUTION = 101;
/** The light of the day on which the gate is fought, by its difficulty */
const daylight = ['#FFFFFF', '#D6C4F2', '#F2B4A4'];
const UNSAVED = '阵容更新失败,请检查网络重新进入挑战!';

/** The last look at the team before a battle begins. */
export class panel_challenge extends challengeTeams {
  /** Closes the dialog; the page of gates stays at hand, and tells when another one is chosen */
  outside!: Node;
  closing!: Node;
  tray!: Sprite;
  cost!: Node;
  costLabel!: Label;
  mopUp!: Node;
  knob!: Node;
  fade!: Node;
  mopUpRule!: Node;
  challengeBtn!: Button;
  challengeLabel!: Label;

  /** The button passes the battle without a fight. */
  isMopUp = false;

  override onShow(challenge: Challenge): void {
    super.onShow();
    const { intoPage } = challenge;
    this.choose(challenge);
    const { cost, sweep, areTeamsFixed } = this.rules;
    this.outside.active = intoPage !== 'gate';
    this.initTeam();
    this.presetMenu.close();
    this.closeMopUpRule();
    this.editButton.active = !areTeamsFixed?.();
    this.cost.active = !!cost;
    this.costLabel.text = `-${cost?.()}`;
    this.isMopUp = this.mopUp.active = !!sweep?.isOffered(challenge);
    this.judgeMopUP();
  }

  choose(challenge: Challenge): void {
    this.challengeData = challenge;
    this.rules = rulesOf(challenge);
    const difficulty = challenge.intoPage === 'gate' ? localStorageMgr.getLocal_mapDiffcultState() : 0;
    this.tray.node.color = daylight[difficulty]!;
    this.onWindow();
  }

  /** Beside the gates, where there is room for both, it stays as long as they do. */
  override onWindow(): void {
    this.closing.active = !isWide() || this.challengeData?.intoPage !== 'gate';
    const room = this.node.width / this.node.find('panel')!.scale - WIDTH;
    this.tray.node.width = isWide() ? Math.min(COVERING, room) : WIDTH;
  }

  override onReturn(): void {
    if (!this.isMoving) this.updateHeroFight();
  }

  /** The tray comes up from the foot. */
  protected override playShow(): void {
    const column = this.node.find('panel')!;
    stopTweens(column);
    column.y = -TRAY;
    tween(column).to(SLIDE, { y: 0 }, 'quadOut').start();
  }

  // Sweeping

  mopUpClick(): void {
    this.isMopUp = !this.isMopUp;
    this.judgeMopUP();
  }

  private judgeMopUP(): void {
    const [fight, sweep] = languageMgr.getManyStateInfo('panel_challenge', 'challenge');
    this.challengeLabel.text = this.isMopUp ? sweep : fight;
    this.challengeBtn.getComponent(Sprite)!.frame = this.isMopUp ? 'UI/challenge2' : 'UI/challenge1';
    for (const node of [this.knob, this.fade]) stopTweens(node);
    tween(this.knob)
      .to(0.2, { x: this.isMopUp ? 30 : -30 }, 'smooth')
      .start();
    tween(this.fade)
      .to(0.2, { opacity: this.isMopUp ? 0 : 255 })
      .start();
  }

  clickMopUpRule(): void {
    this.mopUpRule.active = true;
  }

  closeMopUpRule(): void {
    this.mopUpRule.active = false;
  }

  private sweep(): void {
    const { challengeData } = this;
    const { refusal, ask } = this.rules.sweep!;
    const refused = refusal(challengeData);
    if (refused) this.notice(refused);
    else
      this.ask(
        (...answer) => ask(challengeData, ...answer),
        (reply) => toolMgr.showReward(reply),
      );
  }

  // Fighting

  sureChallage(): void {
    if (this.isOverfull()) this.warn();
    else if (this.isMopUp) this.sweep();
    else if (this.rules.goThere) this.rules.goThere(this);
    else if (this.editorType === 'single') this.intoNorBattle();
    else this.intoThreeBattle();
  }

  /** Whether a team takes more space than the player has. */
  private isOverfull(): boolean {
    try {
      const limit = dataMgr.getTeamSpace(KIND)[0]!;
      const teams = this.editorType === 'three' ? [1, 2, 3] : [undefined];
      return teams.some((team) => dataMgr.getLineUpSpace(KIND, team) > limit);
    } catch (error) {
      console.error('人口获取异常', error);
      return false;
    }
  }

  private warn(): void {
    const caution = cfgMgr.getData('Caution')[CAUTION];
    const title = { context: labelKit.text('panel_challenge.warning'), color: '#df533B', bold: true, size: 140 };
    this.openPanel('panel_help', {
      contexts: [caution ? { title, text: { context: caution.txt, size: 60 } } : {}],
      bottom: {
        button: { cancel: { text: labelKit.text('other.return1'), function: (dialog) => dialog.closeClick() } },
      },
      bgClose: false,
    });
  }

  private intoNorBattle(): void {
    const team = dataMgr.getLineUp(KIND, dataMgr.getEditTeamsNum(KIND));
    // A tutorial that waits for this tap lets nobody go to his team first: the tap counts either way.
    guideClick();
    if (team && team.heroes.length === 0) {
      this.notice('请配置阵容');
      return;
    }
    this.ask(
      (saved, failed) => dataMgr.juageLineUpData(KIND, saved, failed, saved),
      () => this.intoBattle(),
      UNSAVED,
    );
  }

  private intoThreeBattle(): void {
    const { copyTeams } = this.rules;
    this.saveOrder(
      (isChanged) => {
        if (isChanged) copyTeams?.();
        this.intoBattle();
      },
      () => (copyTeams ? this.intoBattle() : this.notice(UNSAVED)),
    );
  }

  /** Has the server keep the order of the three teams, if the player has changed it. */
  saveOrder(then: (isChanged: boolean) => void, failed: () => void): void {
    this.ask<boolean>(
      (success, failure) => {
        const [changed, unchanged] = [() => success(true), () => success(false)];
        dataMgr.juageLineUpOrder(KIND, changed, failure, unchanged);
      },
      then,
      failed,
    );
  }

  private intoBattle(): void {
    const { challengeData } = this;
    const { refusal, open, refused, enter } = this.rules;
    const reason = refusal?.(challengeData);
    if (reason) {
      this.notice(reason);
      return;
    }
    const begin = (battleID = 0) => {
      const entry = enter!(challengeData, battleID);
      gameScene.closeAllPagePanel();
      gameScene.intoBattle(entry);
    };
    if (!open) begin();
    else
      this.ask<{ battleID: number }>(
        (...answer) => open(challengeData, dataMgr.getEditTeamsNum(KIND), ...answer),
        ({ battleID }) => begin(battleID),
        refused,
      );
  }
}

prefab(
  panel_challenge,
  <node pin="fill">
    <node bind="outside" pin="fill" onClick="closeClick" />
    <TallColumn name="panel" side={1} half={HALF}>
      <sprite bind="tray" frame="UI/tray" width={WIDTH} height={TRAY} pin={{ bottom: 0, centerX: 0 }} block>
        <Teams />
        <button
          bindNode="closing"
          name="closeClick"
          frame="UI/close"
          onClick="closeClick"
          with={ClickSound}
          pin={{ right: 14, top: 14 }}
        />
        <node bind="mopUp" pin={{ left: 24, bottom: 44 }} width={140} height={90}>
          <label
            with={localized('panel_challenge.sweep')}
            {...onWood.text}
            width={96}
            height={38}
            overflow="shrink"
            x={-24}
            y={28}
          />
          <button frame="UI/question" width={38} height={38} x={48} y={28} onClick="clickMopUpRule" with={ClickSound} />
          <node name="mopUpClick" onClick="mopUpClick" width={110} height={52} y={-18}>
            <sprite frame="UI/fillGreen" width={100} height={40} />
            <sprite bindNode="fade" frame="UI/track" width={100} height={40} />
            <sprite bindNode="knob" frame="UI/knob" />
          </node>
        </node>
        <sprite frame="UI/halo" width={460} height={168} pin={{ bottom: 6, centerX: 0 }} opacity={150} />
        <TextButton
          name="btn_start"
          bind="challengeBtn"
          text=""
          bindLabel="challengeLabel"
          frame="UI/challenge1"
          onClick="sureChallage"
          width={396}
          height={104}
          size={42}
          pin={{ bottom: 38, centerX: 0 }}
        />
        <row bind="cost" gap={4} pin={{ right: 30, bottom: 70 }}>
          <sprite frame="UI/vigour" />
          <label bind="costLabel" size={34} bold color={colors.cream} outline={colors.rim} outlineWidth={4} />
        </row>
      </sprite>
    </TallColumn>
    <node bind="mopUpRule" pin="fill" active={false}>
      <Shade onClick="closeMopUpRule" />
      <sprite frame="UI/panel" width={690} height={360} block onClick="closeMopUpRule">
        <Message with={localized('panel_challenge.sweepRule')} height={270} />
      </sprite>
    </node>
  </node>,
);
