import type { UserInfo } from '../../core/store/playerData';
import { Animation, type Clip, Component, type Label, type Node, prefab, type Sprite, use } from '../../engine';
import { ResultSheet } from '../../fights/screens/ResultSheet';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { showPlayerHead } from '../../widgets/playerHead';
import { divisionName, noDivision } from '../division';
import { ShieldChange } from './ShieldChange';

const clips: Record<string, Clip> = {
  initShow: {
    seconds: 0.3,
    // Not the node itself: the table's height goes by its size.
    tracks: {
      sheet: {
        opacity: [
          [0, 0],
          [0.3, 255],
        ],
        scale: [
          [0, 0.9],
          [0.3, 1, 'quadOut'],
        ],
      },
    },
  },
};

/** What a fight has changed in the arena: the player's division, or his points among friends. */
export class ArenaSheet extends Component {
  animation!: Animation;
  division!: Node;
  shields!: ShieldChange;
  risen!: Label;
  duanName!: Label;
  duan!: Label;
  playerNode!: Node;
  head!: Sprite;
  headKuang!: Sprite;
  playerName!: Label;
  won!: Label;
  lost!: Label;
  points!: Label;

  /** Lies on the table unseen until the server has answered, so that nothing moves aside then. */
  keepRoom(): void {
    this.node.find('sheet')!.opacity = 0;
  }

  /** @param changeLevel how many divisions up or down the player has come */
  showDivision(nowDuan: number, changeLevel: number): void {
    this.division.active = true;
    this.playerNode.active = false;
    this.duanName.text = divisionName(nowDuan);
    this.duan.node.active = this.duanName.text !== noDivision();
    this.risen.node.active = changeLevel > 0;
    this.shields.show(nowDuan, changeLevel);
    this.animation.play('initShow');
    if (changeLevel) this.after(0.3, () => this.shields.play(changeLevel > 0 ? 'upShow' : 'downShow'));
  }

  showPlayer(user: UserInfo | null): void {
    this.division.active = false;
    this.playerNode.active = !!user;
    this.animation.play('initShow');
    if (!user) return;
    showPlayerHead(user, this.head, this.headKuang);
    this.playerName.text = user.name;
  }

  showPoints(change: number): void {
    this.points.text = change > 0 ? `+${change}` : change < 0 ? `${change}` : '';
    this.won.node.active = change > 0;
    this.lost.node.active = change < 0;
  }
}

prefab(
  ArenaSheet,
  <ResultSheet
    title={localized('page_mainArena.tittle')}
    height={330}
    with={use(Animation, { bind: 'animation', clips })}
  >
    <node bind="division" name="division" y={30}>
      <prefab is={ShieldChange} bind="shields" scale={0.6} y={10} />
      <row gap={10} y={-88}>
        <label bind="risen" {...onSheet.text} with={localized('page_battleResult.tittle')} />
        <label bind="duanName" size={34} bold color={colors.red} />
        <label bind="duan" {...onSheet.text} with={localized('page_battleResult.des')} />
      </row>
    </node>
    <node bind="playerNode" y={30}>
      <sprite bind="head" width={110} height={110}>
        <sprite bind="headKuang" width={128} height={128} />
      </sprite>
      <label bind="playerName" {...onSheet.name} y={-88} />
    </node>
    <row gap={12} pin={{ bottom: 34, centerX: 0 }}>
      <label bind="won" {...onSheet.text} with={localized('page_mainArena.gain')} active={false} />
      <label bind="lost" {...onSheet.text} with={localized('page_mainArena.loss')} active={false} />
      <label bind="points" size={36} bold color="#C8731C" />
    </row>
  </ResultSheet>,
);
