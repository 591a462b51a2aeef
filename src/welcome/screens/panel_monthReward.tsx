import { audioMgr } from '../../core/audioMgr';
import { CURRENCY_ID, DIAMONDS, PropState } from '../../core/constants';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { FullPanel } from '../../widgets/panel';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton } from '../../widgets/textButton';

type Card = 'monthCard' | 'monthCard_parr';

interface MonthReward {
  /** Whose card it comes from; other gifts come from none */
  state?: Card;
  award?: PropChange[];
  isAni?: boolean;
}

/** Who gives, in the colours of the card */
const givers = {
  monthCard: { title: 'panel_monthReward.erika', face: 'force/20001', box: 'UI/giftBox', card: 'UI/giftCard' },
  monthCard_parr: {
    title: 'panel_monthReward.parr',
    face: 'force/parr',
    box: 'UI/giftBoxParr',
    card: 'UI/giftCardParr',
  },
} as const;

/** These fly in a swarm. */
const currencies: number[] = [DIAMONDS, CURRENCY_ID.GOLD, CURRENCY_ID.VIGOUR];
const SWARM = 10;
const IN_ONE_ROW = 5;

/** What a month card gives each day. Behind the first one's gift waits the second one's. */
export class panel_monthReward extends FullPanel {
  giver!: Sprite;
  giftBox!: Sprite;
  titleLabel!: Label;
  sheet!: Node;
  rewards!: Node;
  card!: Sprite;
  cardFace!: Sprite;
  timeLabel!: Label;

  state?: Card;

  override onShow({ state, award = [], isAni = true }: MonthReward = {}): void {
    super.onShow();
    this.state = state;
    this.clickEnable = false;
    this.after(1, () => this.setClickEnable(true));
    audioMgr.playOneShot('SE007');
    this.showGiver();
    const cells = fill(this.rewards, item_prop, award, (cell, change) => {
      cell.init(PropState.REWARD, 'prop', change);
      cell.node.opacity = 0;
    });
    this.sheet.height = award.length > IN_ONE_ROW ? 400 : 228;
    this.after(0.3, () => {
      for (const cell of cells) if (cell.isValid) cell.heroShow();
    });
    if (isAni) this.lift();
  }

  private showGiver(): void {
    const { title, face, box, card } = givers[this.state ?? 'monthCard'];
    this.giver.frame = this.cardFace.frame = face;
    this.giftBox.frame = box;
    this.card.frame = card;
    this.titleLabel.text = labelKit.text(this.state ? title : 'panel_monthReward.tittle');
    const days = dataMgr.getCardDays(
      this.state === 'monthCard_parr' ? dataMgr.getBuyMonthCardParr() : dataMgr.getBuyMonthCard(),
    );
    this.card.node.active = days !== null;
    this.timeLabel.text = `${days}${labelKit.text('page_shoppingApp.expires')}`;
  }

  /** The box is held out. */
  private lift(): void {
    const { node } = this.giftBox;
    stopTweens(node);
    const { y } = node;
    node.y = y - 8;
    tween(node).to(0.3, { y }, 'quadOut').start();
  }

  override closeClick(): void {
    if (!this.clickEnable) return;
    this.flyRewards();
    super.closeClick();
    if (this.state === 'monthCard' && dataMgr.isCardGiftDue(dataMgr.getBuyMonthCardParr())) {
      serverMgr.gainDaiyMonthCard(
        'monthCard_parr',
        ({ upProps }) =>
          gameScene.whenFree(() => this.openPanel('panel_monthReward', { award: upProps, state: 'monthCard_parr' })),
        () => gameScene.loginStepCallBack(),
      );
    } else gameScene.loginStepCallBack();
  }

  private flyRewards(): void {
    for (const node of [...this.rewards.children]) {
      const cell = node.getComponent(item_prop)!;
      const prop = cell.getPropID();
      if (!prop || Number(cell.num) < 0) continue;
      const start = node.worldPosition;
      if (!currencies.includes(Number(prop))) gameScene.flyTo(start, prop, false, node);
      else for (let i = 0; i < SWARM; i++) gameScene.flyTo(start, prop, false);
    }
  }
}

prefab(
  panel_monthReward,
  <node pin="fill" block>
    <Showpiece name="giving">
      <node width={750} height={800} pin={{ top: 0, centerX: 0 }} with={whenWide({ scale: 1.28 })}>
        <sprite opaque frame="UI/giftWall" tiled width={5250} height={800} />
        <sprite frame="UI/giftRoom" />
        <sprite bind="giver" width={608} height={608} pin={{ top: -41, centerX: 10 }} />
        <sprite bind="giftBox" frame="UI/giftBox" width={580} height={393} pin={{ top: 452, centerX: 0 }} />
      </node>
      <sprite
        opaque
        frame="UI/counter"
        tiled
        width={5250}
        pin={{ top: 790, bottom: 0, centerX: 0 }}
        with={whenWide({ top: 1010, width: 7200 })}
      />
      <sprite
        frame="UI/beam"
        width={5250}
        height={70}
        pin={{ top: 790, centerX: 0 }}
        with={whenWide({ top: 1010, width: 7200 })}
      />
    </Showpiece>
    <Beside name="gifts" tall={800}>
      <node width={750} height={760} pin={{ top: 812, centerX: 0 }} with={whenWide({ top: 50 })}>
        <column gap={26} pin={{ top: 0, centerX: 0 }}>
          <Ribbon text="" bindLabel="titleLabel" width={610} height={104} />
          <sprite bindNode="sheet" frame="UI/panel" width={694} height={228}>
            <grid
              bind="rewards"
              width={640}
              columns={5}
              gap={18}
              lineGap={64}
              align="center"
              pin={{ top: 36, centerX: 0 }}
            />
          </sprite>
          <sprite bind="card" frame="UI/giftCard" width={530} height={180}>
            <mask width={126} height={146} x={-186} y={4}>
              <sprite bind="cardFace" width={170} height={170} y={-10} />
            </mask>
            <label {...onSheet.note} with={localized('panel_monthReward.data')} x={76} y={40} />
            <label bind="timeLabel" {...onSheet.title} size={38} x={76} y={-12} />
          </sprite>
          <TextButton text={localized('other.sure')} size={38} width={400} height={94} onClick="closeClick" />
        </column>
      </node>
    </Beside>
  </node>,
);
