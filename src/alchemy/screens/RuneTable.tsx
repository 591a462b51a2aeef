import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { RuneRecord } from '../../core/records';
import {
  Component,
  type Label,
  type Node,
  type ProgressBar,
  prefab,
  type Sprite,
  stopTweens,
  tween,
} from '../../engine';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { extraValue } from '../../items/screens/item_runeInfo';
import { RuneStone } from '../../items/screens/RuneStone';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { swell } from '../../widgets/popIn';
import { MOST_FODDER } from '../recipes';
import { socketAt } from './circle';

const GREEN = '#2F8F1E';
const MELT = 0.35;
const BETWEEN = 0.05;
const FILL = 0.4;
const FODDER = 0.66;
/** Of the letters that name its main attribute */
const MAIN = 27;

interface Growth {
  level: number;
  /** Experience that the fodder brings */
  gained: number;
  /** How far the new level has come, 0 to 1 */
  part: number;
  /** From the present level to the next; none at the last */
  need?: number;
  mainValue: number;
  /** Attributes that chance will add */
  extras: number;
}

/** The rune that is strengthened lies in the circle, its food in the sockets; the sheet tells what it becomes. */
export class RuneTable extends Component {
  stone!: RuneStone;
  sockets: RuneStone[] = [];
  streams: Node[] = [];
  /** The food on its way into the rune */
  ghosts: RuneStone[] = [];
  sparks!: Node;
  ring!: Sprite;
  runeName!: Label;
  levelLabel!: Label;
  addLevel!: Label;
  addExp!: Label;
  expLabel!: Label;
  bar!: ProgressBar;
  mainName!: Label;
  mainValue!: Label;
  next!: Node;
  nextValue!: Label;
  extraNote!: Node;
  extraText!: Label;
  extras!: Node;
  private rune!: RuneRecord;
  /** The main value on its way to what it is now */
  shown = 0;

  override onLoad(): void {
    const { sparks } = this;
    tween(sparks).to(1, { opacity: 120 }, 'smooth').to(1, { opacity: 255 }, 'smooth').calm().forever().start();
  }

  showRune(rune: RuneRecord): void {
    const { ID, direc, star } = runeMgr.getDataDes();
    this.rune = rune;
    this.stone.show(rune.b[ID], rune.b[direc], rune.b[star]);
    this.runeName.text = cfgMgr.getData('Runes')[rune.b[ID]]?.Name ?? '';
    stopTweens(this.bar);
    this.bar.value = 0;
    this.shown = Object.values(rune.m)[0] ?? 0;
    this.ring.node.opacity = 0;
  }

  showGrowth({ level, gained, part, need, mainValue, extras }: Growth): void {
    const { rune } = this;
    const des = runeMgr.getDataDes();
    const before: number = rune.b[des.level];
    this.levelLabel.text = `${languageMgr.getManyStateInfo('attriType', 'level')}${before}`;
    this.addLevel.text = level > before ? `+${level - before}` : '';
    this.addExp.text = gained > 0 ? `+${gained}` : '';
    this.expLabel.text = `${Math.floor(rune.b[des.exp])}/${need ?? 'Max'}`;
    stopTweens(this.bar);
    tween(this.bar).to(FILL, { value: part }, 'smooth').start();

    const [main, value] = Object.entries(rune.m)[0] ?? ['', 0];
    this.nameMain(attriName(main).trim());
    this.rollTo(value);
    this.next.active = level > before;
    this.nextValue.text = `+${mainValue}`;
    const [word, unit]: string[] = languageMgr.getManyStateInfo('panel_alchemy', 'labelUpDes');
    this.extraNote.active = extras > 0;
    this.extraText.text = `${word} ${extras} ${unit}`;
    fill(this.extras, runeExtra, Object.entries(rune.e), (cell, [key, amount]) => cell.init(key, amount));
  }

  /** A name of two words takes two lines: beside it stands what the rune becomes. */
  private nameMain(name: string): void {
    const look = name.includes(' ') ? { size: 20, lineHeight: 20 } : { size: MAIN, lineHeight: 0 };
    Object.assign(this.mainName, { text: name.replace(' ', '\n'), ...look });
  }

  private rollTo(value: number): void {
    const write = (part: number) => {
      this.mainValue.text = `+${part < 1 ? Math.round(this.shown) : value}`;
    };
    stopTweens(this);
    if (this.shown === value) write(1);
    else
      tween<{ shown: number }>(this)
        .to(FILL, { shown: value }, { easing: 'quadOut', onUpdate: (_, part) => write(part) })
        .start();
  }

  showFodder(runes: RuneRecord[]): void {
    this.sparks.active = runes.length > 0;
    const { ID, direc, star } = runeMgr.getDataDes();
    this.sockets.forEach((socket, i) => {
      const rune = runes[i];
      this.streams[i]!.active = socket.node.active = !!rune;
      if (!rune) return;
      stopTweens(socket.node);
      Object.assign(socket.node, { ...placeOf(i), scale: FODDER, opacity: 255 });
      socket.show(rune.b[ID], rune.b[direc], rune.b[star]);
    });
  }

  /** The food goes into the rune, and light out of it. */
  melt(): void {
    const eaten = this.sockets.filter(({ node }) => node.active);
    eaten.forEach(({ node, frame, icon }, i) => {
      const ghost = this.ghosts[i]!;
      ghost.frame.frame = frame.frame;
      ghost.icon.frame = icon.frame;
      Object.assign(ghost.node, { active: true, x: node.x, y: node.y, scale: FODDER });
      tween(ghost.node)
        .delay(BETWEEN * i)
        .to(MELT, { x: 0, y: 0, scale: 0.3 }, 'quadIn')
        .call(() => (ghost.node.active = false))
        .start();
    });
    const { node } = this.ring;
    stopTweens(node);
    Object.assign(node, { scale: 0.4, opacity: 0 });
    tween(node)
      .delay(MELT + BETWEEN * eaten.length)
      .call(() => {
        audioMgr.playOneShot('SE008');
        swell(this.stone.node);
      })
      .set({ opacity: 255 })
      .to(0.5, { scale: 1.8, opacity: 0 }, 'quadOut')
      .start();
  }
}

const placeOf = (i: number) => {
  const { x, y } = socketAt(i);
  return { x, y };
};

/** An attribute that the rune has besides its main one */
class runeExtra extends Component {
  attri!: Label;
  amount!: Label;

  init(key: string, amount: number): void {
    this.attri.text = attriName(key).trim();
    this.amount.text = `+${extraValue(key, amount)}`;
  }
}

const WIDTH = 164;

prefab(
  runeExtra,
  <sprite frame="UI/inset" width={WIDTH} height={38}>
    <label
      bind="attri"
      {...onSheet.small}
      width={92}
      height={36}
      lineHeight={20}
      align="left"
      overflow="shrink"
      pin={{ left: 12, centerY: 0 }}
    />
    <label bind="amount" {...onSheet.small} bold pin={{ right: 12, centerY: 0 }} />
  </sprite>,
);

/** Where light springs off between the sockets and the rune */
const sparks = [
  [-74, 142, 1.5],
  [-20, 134, 1.4],
  [52, 146, 1.3],
  [104, 118, 1],
  [140, 62, 1.2],
  [150, -6, 0.9],
  [128, -64, 1.1],
  [88, -136, 1.6],
  [34, -150, 1.4],
  [-44, -146, 1.3],
  [-124, -112, 0.9],
  [-146, -40, 0.8],
  [-132, 24, 0.8],
  [-118, 96, 1],
] as const;

const sockets = Array.from({ length: MOST_FODDER }, (_, i) => socketAt(i));

prefab(
  RuneTable,
  <node width={750} height={930}>
    <node name="circle" pin={{ top: 392, centerX: 0 }}>
      {sockets.map(({ x, y }) => (
        <sprite frame="UI/socket" x={x} y={y} scale={0.9} />
      ))}
      {sockets.map(({ x, y, angle }) => (
        <sprite bindNode="streams" frame="UI/stream" glow angle={angle} x={x * 0.58} y={y * 0.58} />
      ))}
      {sockets.map(({ x, y }) => (
        <prefab is={RuneStone} bind="sockets" x={x} y={y} scale={FODDER} />
      ))}
      <node bind="sparks">
        {sparks.map(([x, y, scale]) => (
          <sprite frame="effect/spark" x={x} y={y} scale={scale} />
        ))}
      </node>
      <sprite bind="ring" frame="effect/ring" glow color="#FFD070" opacity={0} />
      <prefab is={RuneStone} bind="stone" scale={2.1} />
      {sockets.map(() => (
        <prefab is={RuneStone} bind="ghosts" active={false} />
      ))}
    </node>
    <sprite frame="UI/panel" width={712} height={212} pin={{ top: 704, centerX: 0 }}>
      <row gap={16} pin={{ left: 26, top: 18 }}>
        <label bind="runeName" {...onSheet.title} size={33} />
        <label bind="levelLabel" {...onSheet.heading} />
        <label bind="addLevel" {...onSheet.name} color={GREEN} />
      </row>
      <row gap={10} pin={{ right: 26, top: 22 }}>
        <label bind="addExp" {...onSheet.heading} color={GREEN} />
        <label bind="expLabel" {...onSheet.text} size={23} />
      </row>
      <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={664} height={30} pin={{ centerX: 0, top: 68 }} />
      <row gap={12} pin={{ left: 26, top: 110 }}>
        <label bind="mainName" {...onSheet.name} align="left" />
        <label bind="mainValue" {...onSheet.name} size={MAIN} />
        <row bind="next" gap={12}>
          <sprite frame="UI/trend" angle={-90} color={GREEN} />
          <label bind="nextValue" {...onSheet.name} size={29} color={GREEN} />
        </row>
      </row>
      <sprite bindNode="extraNote" frame="UI/sheet" width={310} height={42} pin={{ right: 24, top: 106 }}>
        <label bind="extraText" {...onSheet.text} bold color="#7A3CC8" width={290} height={34} overflow="shrink" />
      </sprite>
      <scroll horizontal vertical={false} width={668} height={42} pin={{ left: 22, top: 154 }}>
        <row bind="extras" gap={4} />
      </scroll>
    </sprite>
  </node>,
);
