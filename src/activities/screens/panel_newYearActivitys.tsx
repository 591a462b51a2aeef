import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { Gains, RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, use } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import type { ActivityBase } from '../../net/routes/activities';
import { serverMgr } from '../../net/serverMgr';
import { LUCKY_CHARM } from '../../shop/mall';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Drift } from '../../widgets/Drift';
import { Footer } from '../../widgets/footer';
import { HelpButton } from '../../widgets/helpButton';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Purse } from '../../widgets/purse';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { Sway } from '../../widgets/sway';
import { ClickSound } from '../../widgets/textButton';
import { ActivitysMgr } from '../ActivitysMgr';
import { isInRange, SIGN_DAYS } from '../activityTime';
import { endActivity, endedOr } from '../ending';
import { readSignDays, type SignDayEntry } from '../newYear';
import { type Challenge, readChallenges } from '../trial';

const NO_ROOM = '当前背包物品预留空间不足！';
const [SIGN_NOTE, HELP, CHALLENGE_NOTE] = [90001, 90002, 90003];
const SLOTS = 9;
const refused = endedOr('网络异常!');

/** A day of the sign-in: a lantern that glows when it can be claimed. */
class SignDay extends Component {
  lantern!: Sprite;
  goods!: Sprite;
  countLabel!: Label;
  done!: Node;

  init({ isSign, noSign, spriteFrame, award }: SignDayEntry): void {
    this.lantern.frame = `festival/${isSign ? 'dayDone' : noSign ? 'dayShut' : 'dayOpen'}`;
    if (spriteFrame) this.goods.frame = spriteFrame;
    this.countLabel.text = award ? `x${award.num}` : '';
    this.goods.node.opacity = isSign ? 110 : 255;
    this.done.active = isSign;
  }
}

prefab(
  SignDay,
  <node width={124} height={176}>
    <sprite bind="lantern" frame="festival/dayShut" with={use(Sway, { degrees: 3 })}>
      <sprite bind="goods" width={62} height={62} />
      <sprite bindNode="done" frame="UI/tick" width={58} height={58} />
      <label bind="countLabel" {...onPicture.count} y={-38} />
    </sprite>
  </node>,
);

/** A challenge of the spring */
class YearBeast extends Component {
  background!: Sprite;
  num!: Label;
  award!: Node;
  goods!: Sprite;
  nameLabel!: Label;
  countLabel!: Label;
  overNode!: Node;
  lockNode!: Node;

  init({ over, lock, Rewards }: Challenge, place: number): void {
    this.background.frame = `festival/${over ? 'year' : lock ? 'yearShut' : 'yearOpen'}`;
    this.overNode.active = over;
    this.lockNode.active = lock;
    this.num.text = languageMgr.numeral(place + 1);
    this.num.node.color = over ? '#7A2018' : lock ? '#C49A9A' : '#FFF4DC';
    const [reward] = Rewards;
    this.award.active = !!reward;
    this.award.opacity = lock && !over ? 150 : 255;
    if (reward) this.showAward(reward);
  }

  private showAward({ type, ID, num }: RewardEntry): void {
    const row =
      type === 'prop' ? cfgMgr.getData('Props')[ID] : type === 'drawPool' ? cfgMgr.getData('DrawPools')[ID] : null;
    if (!row) return;
    const frame = type === 'prop' ? resMgr.getPropSpriteFrame(ID) : `UI/${row.Icon}`;
    if (frame) this.goods.frame = frame;
    this.nameLabel.text = row.Name;
    this.countLabel.text = `×${num}`;
  }
}

prefab(
  YearBeast,
  <sprite bind="background" frame="festival/year" width={236} height={186}>
    <label bind="num" bold size={46} color="#7A2018" x={-52} y={4} />
    <node bind="award" x={58}>
      <sprite bind="goods" width={74} height={74} y={38} />
      <label bind="nameLabel" {...onPicture.text} size={23} width={102} height={32} overflow="shrink" y={-16} />
      <label bind="countLabel" {...onPicture.count} size={28} y={-50} />
    </node>
    <sprite bindNode="overNode" frame="festival/passed" scale={0.36} x={92} y={72} />
    <sprite bindNode="lockNode" frame="UI/lock" width={44} height={44} x={94} y={70} />
  </sprite>,
);

/** The new year's festival: seven lanterns, nine beasts, and the way to the lucky tree. */
export class panel_newYearActivitys extends page {
  petals!: Drift;
  signArea!: Node;
  days: SignDay[] = [];
  beasts: YearBeast[] = [];
  guest!: Node;
  guestDone!: Node;
  guestGlow!: Node;
  signNote!: Label;
  challengeNote!: Label;

  serverData?: { result: ActivityBase };
  signDays: SignDayEntry[] = [];
  challenges: Challenge[] = [];

  override start(): void {
    this.petals.show('festival/petal');
  }

  override onShow(info: { result?: ActivityBase } = {}): void {
    super.onShow();
    const { result } = info;
    if (result) this.serverData = { ...info, result };
    this.refresh(!result);
  }

  /** Draws what is known, or what the server tells anew. */
  refresh(isAsked: boolean): void {
    if (isAsked) {
      this.ask(
        (...answer) => serverMgr.getActivityBaseInfo({ activity: 'spring' }, ...answer),
        (reply) => {
          this.serverData = reply;
          this.init();
        },
        refused,
      );
    }
    this.init();
  }

  private init(): void {
    const now = dataMgr.getTime();
    const { battle, ...info } = this.serverData?.result ?? {};
    const { signInTimeRange } = cfgMgr.getData('activeSettings').spring.Settings;
    const texts = cfgMgr.getData('Activities');
    this.signDays = readSignDays(info);
    this.challenges = readChallenges(cfgMgr.getData('springBattles'), battle, now).slice(0, SLOTS);
    this.signArea.active = !!this.serverData && isInRange(signInTimeRange!, now);
    for (const [i, day] of this.days.entries()) day.init(this.signDays[i]!);
    const last = this.signDays.at(-1)!;
    this.guestDone.active = last.isSign;
    this.guestGlow.active = !last.isSign && !last.noSign;
    for (const [i, beast] of this.beasts.entries()) {
      const challenge = this.challenges[i];
      beast.node.active = !!challenge;
      if (challenge) beast.init(challenge, i);
    }
    this.signNote.text = texts[SIGN_NOTE]?.txt ?? '';
    this.challengeNote.text = texts[CHALLENGE_NOTE]?.txt ?? '';
  }

  /** What a won challenge has brought */
  showReward(gains: Gains): void {
    toolMgr.showReward(gains, false, 'shopping');
  }

  tapDay(_lantern: Node, day: string): void {
    this.clickSignBtn(day);
  }

  clickSignBtn(day: string): void {
    if (!this.clickEnable) return;
    const place = Number(day) - 1;
    const { isSign, noSign } = this.signDays[place]!;
    const row = Object.values(cfgMgr.getData('springSignInAwards'))[place]!;
    if (isSign) this.notice('已领取');
    else if (noSign) this.notice('现在还不能领取！');
    else if (!toolMgr.juageCanBuyAnnexsNum(row.Rewards)) this.notice(NO_ROOM);
    else {
      this.ask(
        (...answer) => serverMgr.getSignRewards({ activity: 'spring', id: row.GSID }, ...answer),
        ({ result }) => {
          toolMgr.showReward(result);
          this.refresh(true);
        },
        refused,
      );
    }
  }

  tapBeast(_beast: Node, slot: string): void {
    this.clickChallengeBtn(slot);
  }

  clickChallengeBtn(slot: string): void {
    if (!this.clickEnable) return;
    const { lock, over, Rewards, GSID } = this.challenges[Number(slot) - 1]!;
    if (lock) this.notice('挑战未开启！');
    else if (over) this.notice('已挑战！');
    else if (!isInRange(cfgMgr.getData('activeSettings').spring.Settings.battleTimeRange!)) endActivity();
    else if (!toolMgr.juageCanBuyAnnexsNum(Rewards)) this.notice(NO_ROOM);
    else ActivitysMgr.showChallengePanel('spring', GSID);
  }

  /** Who comes on the seventh day */
  lookHero(): void {
    const heroData = heroMgr.getGivenHero(this.signDays[SIGN_DAYS - 1]!.award!.data);
    this.openPanel('panel_recruitHero', { type: 'show', heroData, showAnimation: false });
  }

  showHelpPanel(): void {
    if (this.clickEnable)
      this.openPanel('panel_help', { contexts: [{ text: cfgMgr.getData('Activities')[HELP]?.txt }] });
  }

  showNewYearActivitysTreePanel(): void {
    if (!this.clickEnable) return;
    serverMgr.getActivityBaseInfo(
      { activity: 'spring' },
      (reply) => this.openPage('panel_newYearTree', reply),
      refused,
    );
  }
}

/** Six lanterns hang from the crown, which is lowest in the middle. */
const lanterns = [
  [-310, 86],
  [-186, 48],
  [-62, 20],
  [62, 20],
  [186, 48],
  [310, 86],
] as const;

prefab(
  panel_newYearActivitys,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Showpiece>
      <sprite
        frame="festival/festive"
        tiled
        width={6750}
        height={920}
        pin={{ top: -70, centerX: 0 }}
        with={whenWide({ frame: 'room/festive', top: 0, scale: 1.46 })}
      />
      <prefab
        is={Drift}
        bind="petals"
        width={750}
        height={850}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ width: 2400, height: 1334 })}
      />
    </Showpiece>
    <Showpiece name="panel">
      <PageTitle text={localized('page_battlePass.springActivity')} />
      <sprite frame="UI/plate" width={420} height={46} pin={{ left: 20, top: 88 }}>
        <label bind="signNote" {...onWood.small} width={400} height={34} overflow="shrink" />
      </sprite>
      <sprite
        frame="festival/nian"
        scale={0.33}
        pin={{ top: 588, left: 10 }}
        with={whenWide({ top: 920, scale: 0.4 })}
      />
      <node width={750} height={750} pin={{ top: 110, centerX: 0 }} with={whenWide({ top: 400 })}>
        <node bind="signArea">
          {lanterns.map(([x, y], i) => (
            <node
              width={120}
              height={176}
              x={x}
              y={y}
              name={`day${i + 1}`}
              onClick="tapDay"
              data={`${i + 1}`}
              with={ClickSound}
            >
              <prefab is={SignDay} bind="days" />
            </node>
          ))}
          <node
            bind="guest"
            name="day7"
            width={190}
            height={190}
            x={0}
            y={-210}
            onClick="tapDay"
            data="7"
            with={ClickSound}
          >
            <sprite bindNode="guestGlow" frame="UI/halo" width={250} height={250} />
            <sprite frame="UI/diban1" width={190} height={190} />
            <sprite frame="hero/hero11281" width={190} height={190} />
            <sprite bindNode="guestDone" frame="UI/tick" width={90} height={90} />
          </node>
          <button
            name="lookHero"
            frame="UI/round"
            width={60}
            height={60}
            x={100}
            y={-280}
            reach={10}
            onClick="lookHero"
            with={ClickSound}
          >
            <sprite frame="festival/lookAt" width={40} height={40} />
          </button>
        </node>
        <button
          name="showNewYearActivitysTreePanel"
          frame="festival/boardGold"
          x={240}
          y={-300}
          onClick="showNewYearActivitysTreePanel"
          with={ClickSound}
        >
          <label
            with={localized('page_battlePass.springTree')}
            {...onPicture.title}
            size={32}
            width={190}
            height={50}
            overflow="shrink"
            y={6}
          />
        </button>
      </node>
      <Footer>
        <WayBack />
        <HelpButton />
      </Footer>
    </Showpiece>
    <Beside tall={780} stands>
      <Purse prop={LUCKY_CHARM} width={160} pin={{ right: 24, top: 31 }} />
      <sprite
        pin={{ left: 0, right: 0, top: 850, bottom: 104 }}
        with={whenWide({ frame: 'UI/tray', left: -14, right: -14, top: 80, bottom: -20 })}
      >
        <label
          bind="challengeNote"
          {...onWood.text}
          color={colors.gold}
          align="left"
          width={690}
          height={40}
          overflow="shrink"
          pin={{ top: 10, left: 30 }}
        />
        <grid columns={3} gap={4} lineGap={8} pin={{ top: 62, centerX: 0 }}>
          {Array.from({ length: SLOTS }, (_, i) => (
            <node
              width={236}
              height={186}
              name={`challenge${i + 1}`}
              onClick="tapBeast"
              data={`${i + 1}`}
              with={ClickSound}
            >
              <prefab is={YearBeast} bind="beasts" />
            </node>
          ))}
        </grid>
      </sprite>
    </Beside>
  </node>,
);
