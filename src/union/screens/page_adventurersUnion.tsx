import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { type Children, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import type { PanelName } from '../../screens';
import { WayBack } from '../../widgets/backButton';
import { PlainGround } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { Showpiece } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';
import { type Words, wordsOf } from '../../widgets/words';
import { hasDone } from '../commissions';

/** The hall of the adventurers' union: from here lead its commissions, the boss of the week, and its shop. */
export class page_adventurersUnion extends page {
  compeleTipNode!: Node;
  wanted!: Sprite;

  override onShow(_record: object = {}): void {
    super.onShow();
    this.compeleTipNode.active = false;
    this.wanted.frame = null;
    this.init();
  }

  /** A dialog has closed. */
  override onReturn(): void {
    this.init();
  }

  /** The first visit has the player's record made. On another day it is asked for again: much has begun anew. */
  init(): void {
    const isKnown = dataMgr.juageInitPlayerLoopD();
    if (isKnown) this.initData();
    if (isKnown && !isDayOver()) return;
    this.ask(
      (...answer) => serverMgr.initPlayerLoopD({}, ...answer),
      (record) => {
        dataMgr.setPlayerLoopD(record);
        this.initData();
      },
      () => {
        console.log('初始化循环副本数据块失败');
        if (!isKnown) this.btnCloseClick();
      },
    );
  }

  initData(): void {
    this.compeleTipNode.active = hasDone();
    const gates = cfgMgr.getData('LoopSettings').loopBoss.Settings.BOSS[dataMgr.getLoopDBossLoop()]!;
    const { bossID } = cfgMgr.getData('LoopGates')[gates[0]!]!;
    this.wanted.frame = resMgr.getHeroSpriteFrame(`hero${bossID}`);
  }

  onpenTask(): void {
    // Who comes back is welcomed there.
    this.compeleTipNode.active = false;
    this.openDialog('panel_adventurersUnionTask');
  }

  onpenChallengeBoss(): void {
    this.openDialog('panel_adventurersUnionBoss');
  }

  onpenShop(): void {
    this.openDialog('panel_adventurersUnionShop');
  }

  private openDialog(name: Extract<PanelName, `panel_adventurersUnion${string}`>): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.openPanel(name);
    this.clickEnable = true;
  }

  btnCloseClick(): void {
    this.closeClick();
  }
}

const isDayOver = (): boolean => dataMgr.getTime() >= toolMgr.nextDay(dataMgr.getLoopDTimeRecord().day);

/** Something that hangs on the wall, with its name on a board below. */
const Place = ({
  onClick,
  text,
  x,
  width,
  children,
}: {
  onClick: string;
  text: Words;
  x: number;
  width: number;
  children: Children;
}) => (
  <button name={onClick} width={width} height={420} onClick={onClick} x={x} y={0} with={ClickSound}>
    {children}
    <sprite frame="UI/buttonBrown" width={width - 12} height={74} pin={{ bottom: 0, centerX: 0 }}>
      <label {...wordsOf(text)} size={30} bold color={colors.cream} outline="#3E2817" outlineWidth={3} y={3} />
    </sprite>
  </button>
);

prefab(
  page_adventurersUnion,
  <node pin="fill" block>
    <Panorama room="guild">
      <PlainGround color="#4A3324" />
    </Panorama>
    <Showpiece name="panel">
      <sprite
        frame="UI/hall"
        tiled
        width={5250}
        height={1624}
        pin={{ top: 0, centerX: 0 }}
        with={whenWide({ active: false })}
      />
      <Ribbon
        text={localized('page_battlePass.unionHall')}
        width={350}
        pin={{ top: 4, centerX: 0 }}
        with={whenWide({ top: 70 })}
      />
      <node width={750} height={430} pin={{ top: 98, centerX: 0 }} with={whenWide({ top: 300 })}>
        <Place onClick="onpenChallengeBoss" text={localized('page_battlePass.bounty')} x={-248} width={222}>
          <sprite frame="UI/bounty" pin={{ top: 32, centerX: 0 }}>
            <sprite frame="UI/diban2" width={164} height={164} y={28} />
            <sprite bind="wanted" width={164} height={164} y={28} />
          </sprite>
        </Place>
        <Place onClick="onpenTask" text={localized('page_battlePass.commission')} x={0} width={250}>
          <sprite frame="UI/notices" pin={{ top: 52, centerX: 0 }} />
        </Place>
        <Place onClick="onpenShop" text={localized('page_battlePass.unionShop')} x={248} width={222}>
          <sprite frame="UI/hatch" scale={0.96} pin={{ top: 4, centerX: 0 }} />
        </Place>
        <sprite bindNode="compeleTipNode" frame="UI/bubble" width={262} height={56} y={190}>
          <sprite frame="UI/bubbleTip" y={-34} />
          <label with={localized('page_battlePass.teamBack')} {...onSheet.text} size={24} bold color="#3F7A1E" />
        </sprite>
      </node>
      <Footer>
        <WayBack />
      </Footer>
    </Showpiece>
  </node>,
);
