import {
  Component,
  grey,
  type Label,
  type Node,
  type Point,
  prefab,
  type Size,
  type Sprite,
  stage,
  stopTweens,
  tween,
  use,
} from '../../engine';
import { item_fighter } from '../../heroes/screens/item_fighter';
import { localized } from '../../i18n/localizedLabel';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { Turning } from '../../widgets/Turning';

export interface Fighter {
  id: string;
  isAlive: boolean;
  isLeader: boolean;
}

/** What it is drawn for; it grows and shrinks with its place. */
const WIDTH = 750;
const HEIGHT = 815;
const LARGEST = 1.5;
const HORIZON = -155;
/** Where the ribbon comes to rest */
const RIBBON = -58;

/** Who leads stands in the middle, the others at both sides, and more than five in a second row. */
const places: [x: number, y: number, scale: number][] = [
  [0, -292, 1.1],
  [-169, -324, 0.74],
  [169, -324, 0.74],
  [-301, -306, 0.7],
  [301, -306, 0.7],
  [-110, -216, 0.56],
  [110, -216, 0.56],
  [-232, -208, 0.54],
  [232, -208, 0.54],
  [-335, -204, 0.52],
  [335, -204, 0.52],
];
const FIRST_STAR = 0.35;
const STAMP = 0.25;

/** Under the open sky: who has fought, the stars that he has earned, and the ribbon that tells how it ended. */
export class ResultScene extends Component {
  land!: Sprite;
  gloom!: Node;
  shine!: Node;
  all!: Node;
  laurel!: Node;
  trophy!: Node;
  starRow!: Node;
  stars: Sprite[] = [];
  title!: Sprite;
  success!: Label;
  fail!: Label;
  fighters!: Node;
  papers: Node[] = [];

  /** The land covers its place, and all who stand there are seen whole. */
  fit(place: Size & Point): void {
    Object.assign(this.node, place);
    const [across, down] = [place.width / WIDTH, place.height / HEIGHT];
    this.land.node.scale = Math.max(across, down);
    this.all.scale = Math.min(across, down, LARGEST);
    // The land rises to the horizon of those who stand there, or they come down to its own.
    const apart = HORIZON * (this.all.scale - this.land.node.scale);
    this.land.node.y = Math.min(apart, (HEIGHT * this.land.node.scale - place.height) / 2);
    this.all.position = { x: 0, y: this.land.node.y - apart };
  }

  /** In wide windows the land is all there is to see, and who stands there stands aside. */
  standAside(x: number): void {
    const { width, height } = stage.size;
    Object.assign(this.node, { width, height, x: 0, y: 0 });
    // The picture is as high as the window, and its edge is soft.
    Object.assign(this.land.node, { scale: 1.005, y: 0 });
    Object.assign(this.all, { scale: Math.min(LARGEST, (width + 2 * x) / WIDTH), x, y: 0 });
  }

  override update(seconds: number): void {
    this.papers.forEach((paper, i) => {
      paper.y -= seconds * (90 + 30 * (i % 4));
      paper.angle += seconds * (i % 2 ? 90 : -130);
      if (paper.y < -HEIGHT / 2) paper.y += HEIGHT;
    });
  }

  show(isWin: boolean, fighters: Fighter[]): void {
    this.starRow.active = false;
    this.showEnd(isWin);
    const ranked = fighters.toSorted((a, b) => Number(b.isLeader) - Number(a.isLeader)).slice(0, places.length);
    const cells = fill(this.fighters, item_fighter, ranked, (cell, { id, isAlive, isLeader }, i) => {
      const [x, y, scale] = places[i]!;
      stopTweens(cell.node);
      Object.assign(cell.node, { x, y, scale });
      cell.init(id, isAlive, isLeader);
      cell.hop(0.5 + 0.1 * i);
    });
    // Who stands further down stands in front.
    cells.toSorted((a, b) => b.node.y - a.node.y).forEach((cell, i) => (cell.node.siblingIndex = i));
  }

  showStars(earned: number): void {
    this.starRow.active = true;
    this.trophy.active = false;
    this.stars.forEach((star, i) => this.stamp(star, i < earned, FIRST_STAR + STAMP * i));
  }

  private showEnd(isWin: boolean): void {
    this.land.effect = isWin ? null : grey;
    this.gloom.active = !isWin;
    for (const node of [this.shine, this.laurel, this.success.node]) node.active = isWin;
    this.trophy.active = isWin && !this.starRow.active;
    this.fail.node.active = !isWin;
    this.title.frame = isWin ? 'UI/resultWin' : 'UI/resultLose';
    const { node } = this.title;
    stopTweens(node);
    Object.assign(node, { y: 160, opacity: 0 });
    tween(node).to(0.3, { y: RIBBON, opacity: 255 }, 'quadOut').start();
  }

  /** A lit star comes down like a stamp; the others lie there. */
  private stamp(star: Sprite, isLit: boolean, delay: number): void {
    const { node } = star;
    stopTweens(node);
    star.frame = 'UI/starUnLight';
    Object.assign(node, { scale: 1, opacity: 255 });
    if (!isLit) return;
    tween(node)
      .delay(delay)
      .call(() => (star.frame = 'UI/starLight'))
      .set({ scale: 2, opacity: 120 })
      .to(STAMP, { scale: 1, opacity: 255 }, 'quadIn')
      .to(0.07, { scale: 1.15 }, 'quadOut')
      .to(0.12, { scale: 1 }, 'smooth')
      .start();
  }
}

const words = { size: 78, bold: true, color: colors.cream, outlineWidth: 9, y: 18, width: 480, height: 100 } as const;
const papers = ['#F2C94C', '#E0614A', '#6FB0EC', '#FFFFFF', '#7CC043'];

prefab(
  ResultScene,
  <mask>
    <sprite bind="land" frame="UI/victoryLand" with={whenWide({ frame: 'room/victory' })} />
    <sprite bindNode="gloom" frame="UI/light" color="#2F558C" opacity={110} pin="fill" />
    <node bind="all">
      <node bind="shine">
        <sprite frame="effect/rays" y={190} scale={1.9} opacity={150} with={use(Turning, { pace: -6 })} />
        {Array.from({ length: 30 }, (_, i) => (
          <sprite
            bindNode="papers"
            frame="effect/confetti"
            color={papers[i % papers.length]}
            x={((i * 197) % 720) - 360}
            y={((i * 311) % HEIGHT) - HEIGHT / 2}
          />
        ))}
      </node>
      <node bind="laurel" y={166}>
        <sprite frame="UI/laurel" x={-187.5} />
        <sprite frame="UI/laurel" x={187.5} scaleX={-1} />
      </node>
      <sprite bindNode="trophy" frame="UI/trophy" y={170} />
      <node bind="starRow">
        <sprite bind="stars" frame="UI/starUnLight" width={128} height={130} x={-125} y={138} angle={12} />
        <sprite bind="stars" frame="UI/starUnLight" width={180} height={184} y={192} />
        <sprite bind="stars" frame="UI/starUnLight" width={128} height={130} x={125} y={138} angle={-12} />
      </node>
      <sprite bind="title" frame="UI/resultWin" y={RIBBON}>
        <label
          bind="success"
          {...words}
          outline="#5A1A12"
          overflow="shrink"
          with={localized('page_battleResult.success')}
        />
        <label bind="fail" {...words} outline="#1E3252" overflow="shrink" with={localized('page_battleResult.fail')} />
      </sprite>
      <node bind="fighters" />
    </node>
  </mask>,
);
