import { dataMgr, type Notice } from '../../core/store/dataMgr';
import { Animation, type Clip, Component, type Label, type Node, prefab, type Sprite, use } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onPicture } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { gameScene } from '../gameScene';
import { guideMgr } from '../guideMgr';

/** Picture of each feature, in the order in which the texts name them; the first is the team. */
const icons: Record<string, string> = {
  troop: 'troop',
  recruit: 'recruit',
  shop: 'shop',
  onHook: 'onhook',
  alchemy: 'smallpot',
  washAttribute: 'ZS_1',
  tower: 'Tower_Quick',
  empireSell: 'Ship_Quick',
  forge: 'ZS_7',
  tree: 'SJS_13',
  arena: 'JJC_48',
  vein: 'DLG_13',
  snow: 'XS_08',
  story: 'PEXJ_49',
  loop: 'GHYX_YD_MX',
};

const opening: Clip = {
  seconds: 0.9,
  tracks: {
    scroll: {
      scale: [
        [0, 0.3],
        [0.35, 1.08, 'quadOut'],
        [0.5, 1, 'smooth'],
      ],
      opacity: [
        [0, 0],
        [0.2, 255],
      ],
    },
    rays: {
      opacity: [
        [0, 0],
        [0.6, 120],
      ],
      angle: [
        [0, -20],
        [0.9, 0, 'quadOut'],
      ],
    },
  },
  marks: [{ at: 0.9, call: 'aniOver' }],
};

/** Announces what the player has won with his last battle: a feature of the game, or room in his team. */
export class panel_openShow extends panel {
  icon!: Sprite;
  tittle!: Label;
  des!: Label;
  up!: Node;
  parentLayout!: Node;
  animation!: Animation;
  /** Still to be shown; the first is on the screen, or about to be. */
  private showList: Notice[] = [];

  override onShow({ paramList }: { paramList: Notice[] }): void {
    super.onShow();
    const isShowing = this.showList.length > 0;
    for (const notice of paramList) {
      if ('newkeyG3' in notice) serverMgr.recordGuiding(notice.newkeyG3, 1);
      if (icons[notice.type]) this.showList.push(notice);
    }
    if (this.showList.length === 0) this.closeClick();
    else if (!isShowing) this.play();
  }

  aniOver(): void {
    this.showList.shift();
    this.clickEnable = true;
  }

  override closeClick(): void {
    if (!this.clickEnable) return;
    if (this.showList.length > 0) {
      this.clickEnable = false;
      this.play();
      return;
    }
    super.closeClick();
    // The map's own reveals start the tutorial when they are done.
    const isRevealing = dataMgr.getLockMapChangeData().length > 0;
    if (isRevealing || !guideMgr.judgeStartGuide()) gameScene.loginStepCallBack();
  }

  private play(): void {
    this.draw(this.showList[0]!);
    this.animation.play('open');
  }

  private draw(notice: Notice): void {
    const texts = (key: string): string[] => languageMgr.getManyStateInfo('panel_openShow', key);
    const team = 'teamNum' in notice ? notice : null;
    const [opened, whose, grown] = texts('des');
    this.icon.frame = `UI/${icons[notice.type]}`;
    this.tittle.text =
      texts('tittle')[Object.keys(icons).indexOf(notice.type)] ?? labelKit.text('page_battlePass.unionOpens');
    this.des.text = team?.open ? opened! : '';
    this.up.active = !!team?.open;
    const rows = team && !team.open ? [team] : [];
    fill(this.parentLayout, item_teamSpace, rows, (row, { teamNum, old, new: now }) => {
      row.desLabel.text = `${whose}${teamNum}${grown}`;
      row.old.text = `${old}`;
      row.now.text = `${now}`;
    });
  }
}

/** How much more room a team has. */
class item_teamSpace extends Component {
  desLabel!: Label;
  old!: Label;
  now!: Label;
}

const onShade = { outline: colors.rim, outlineWidth: 5 } as const;

prefab(
  item_teamSpace,
  <column gap={10}>
    <label bind="desLabel" {...onShade} size={30} color={colors.cream} />
    <row gap={20}>
      <label bind="old" {...onShade} size={40} bold color={colors.cream} />
      <sprite frame="UI/arrow" />
      <label bind="now" {...onShade} size={48} bold color={colors.gold} />
    </row>
  </column>,
);

prefab(
  panel_openShow,
  <node pin="fill" with={use(Animation, { bind: 'animation', clips: { open: opening } })}>
    <Shade onClick="closeClick" opacity={200} />
    <sprite name="rays" frame="effect/rays" color="#FFE08A" scale={1.6} y={110} />
    <node name="scroll">
      <sprite frame="UI/round" width={200} height={200} y={110} />
      <sprite bind="icon" width={140} height={140} y={110} />
      <sprite frame="UI/ribbon" width={590} height={84} y={-40}>
        <label bind="tittle" {...onPicture.title} width={510} height={56} overflow="shrink" y={4} />
      </sprite>
      <label bind="des" {...onShade} size={30} color={colors.cream} y={-120} />
      <sprite bindNode="up" frame="UI/arrow" angle={90} scale={1.6} x={120} y={60} />
      <column bind="parentLayout" y={-160} anchorY={1} />
    </node>
    <label {...onShade} size={26} color={colors.gold} with={localized('panel_award.confirm')} y={-400} />
  </node>,
);
