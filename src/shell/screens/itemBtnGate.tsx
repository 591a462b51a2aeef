import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_DIFFCULTY_STATES, MAP_GATE_STATES } from '../../core/constants';
import { localStorageMgr } from '../../core/localStorageMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { isChapterDone, placeOf } from '../../core/store/mapProgress';
import { sum } from '../../core/sum';
import { Component, type Label, type Node, type ProgressBar, prefab, Sprite, stopTweens, tween } from '../../engine';
import { onWood } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { Token } from '../../widgets/token';

/** Pictures of a chapter: all stars won, passed, and what fills its bar */
const looks = [
  ['UI/map_kuan3', 'UI/map_kuan2', 'UI/map_kuan5'],
  ['UI/map_kuan7', 'UI/map_kuan6', 'UI/map_kuan8'],
  ['UI/map_kuan10', 'UI/map_kuan9', 'UI/map_kuan11'],
] as const;
const BEGUN = 'UI/map_kuan1';
const STARS = 3;
const TOKEN_PLACE = 110;

/** A map on the land, with how many of its stars the player has. */
export class itemBtnGate extends Component {
  bg!: Sprite;
  Label!: Label;
  label_passageName!: Label;
  progressBg!: Node;
  bar!: ProgressBar;
  lock!: Node;
  /** The player's own token, at the newest place */
  token!: Node;
  face!: Sprite;
  choose = (): void => {};

  init(map: number, isNewest: boolean): void {
    const { Name, mapPassage } = cfgMgr.getData('Maps')[map]!;
    this.node.position = placeOf(map);
    this.Label.text = Name;
    this.label_passageName.text = `${mapPassage}`;
    this.showToken(isNewest);
    this.showChapter(map);
  }

  click(): void {
    this.choose();
  }

  private showToken(isHere: boolean): void {
    this.token.active = isHere;
    stopTweens(this.token);
    this.token.y = TOKEN_PLACE;
    if (!isHere) return;
    this.face.frame = leaderFace();
    const [up, down] = [TOKEN_PLACE + 12, TOKEN_PLACE];
    tween(this.token).delay(1.2).to(0.2, { y: up }, 'quadOut').to(0.2, { y: down }, 'quadIn').forever().start();
  }

  /** How far the player is with the map at the chosen difficulty. */
  private showChapter(map: number): void {
    const { GateNum } = cfgMgr.getData('Maps')[map]!;
    const difficulty = localStorageMgr.getLocal_mapDiffcultState();
    const states = dataMgr.getMapeRecordByID(map).slice(difficulty * GateNum, (difficulty + 1) * GateNum);
    const stars = sum(states.map((state) => Math.max(0, state - MAP_GATE_STATES.PASS)));
    const share = stars / (STARS * GateNum);
    const [full, passed, fill] = looks[difficulty];
    const frame = share === 1 ? full : isChapterDone(map, difficulty) ? passed : BEGUN;
    this.bg.frame = frame;
    this.bar.node.find('bar')!.getComponent(Sprite)!.frame = fill;
    this.bar.value = share;
    const isLocked = difficulty !== MAP_DIFFCULTY_STATES.EASY && !isChapterDone(map, difficulty - 1) && frame === BEGUN;
    this.lock.active = isLocked;
    for (const node of [this.Label.node, this.progressBg]) node.active = !isLocked;
  }
}

/** The face of whoever leads the player's first team. */
function leaderFace(): string | null {
  const [leader] = dataMgr.getLineUp(BATTLETYPE.GATE_BATTLE, 1, 1)?.heroes ?? [];
  const hero = leader && dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE)[leader.pos];
  return hero ? `hero/hero${heroMgr.getHeroRow(hero).GSID}` : null;
}

prefab(
  itemBtnGate,
  <button width={210} height={190} anchorY={0.25} onClick="click">
    <sprite bind="bg" frame="UI/map_kuan1" width={170} height={60}>
      <label bind="Label" {...onWood.text} bold width={110} height={32} overflow="shrink" x={14} y={9} />
      <node bind="progressBg">
        <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={110} height={12} x={14} y={-16} />
      </node>
      <sprite bindNode="lock" frame="UI/lock" width={44} height={44} x={14} />
      <sprite frame="UI/passage" x={-78}>
        <label bind="label_passageName" size={22} bold color={colors.cream} width={42} height={30} overflow="shrink" />
      </sprite>
    </sprite>
    <Token bindNode="token" bind="face" size={110} />
  </button>,
);
