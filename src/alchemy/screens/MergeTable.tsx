import { cfgMgr } from '../../core/cfgMgr';
import type { Quality } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { PER_MERGE } from '../recipes';
import { sources } from './circle';

const better: Partial<Record<string, Quality>> = { N: 'R', R: 'SR', SR: 'SSR', SSR: 'UR' };
const ENOUGH = '#FFFBEC';
const TOO_FEW = '#D9001B';
const EMPTY = 'runes/runenull';
const UNKNOWN = 'UI/random';

/** A long name breaks where it tells which of a kind the thing is. */
const brokenName = (name = ''): string => (name.length > 6 ? name.replace(/·(?=..)/, '·\n') : name);

/** Three things around what they become. */
export class MergeTable extends Component {
  icons: Sprite[] = [];
  qualities: Sprite[] = [];
  names: Label[] = [];
  result!: Sprite;
  resultQuality!: Sprite;
  resultName!: Label;
  prompt!: Node;
  countLine!: Node;
  merges!: Label;
  total!: Label;
  onSlot = (_source: Node, _slot: number): void => {};

  /** Three of a kind, and what they become; nothing for none */
  showKinds(id: number | null, next: number | null): void {
    sources.forEach((_, i) => {
      this.showSource(i, id, null);
    });
    this.showResult(next, null);
    this.prompt.active = id === null;
    this.countLine.active = id !== null;
  }

  showCount(merges: number, owned: number): void {
    const isEnough = owned >= PER_MERGE;
    this.merges.text = isEnough && merges ? `${merges}` : '';
    this.total.text = `${PER_MERGE * merges}/${owned}`;
    this.total.node.color = isEnough ? ENOUGH : TOO_FEW;
  }

  /** Talents show their quality; only three of one kind tell what they become. */
  showTalents(slots: (number | null)[]): void {
    const rowOf = (id: number) => cfgMgr.getData('Props')[id]!;
    slots.forEach((id, i) => {
      this.showSource(i, id, id ? rowOf(id).Quality : null);
    });
    const [first] = slots;
    const isFull = !slots.includes(null);
    const quality = isFull ? (better[rowOf(first!).Quality] ?? null) : null;
    const isKnown = quality !== null && slots.every((id) => id === first);
    this.showResult(isKnown ? first! : null, quality);
    this.prompt.active = this.countLine.active = false;
  }

  private showSource(i: number, id: number | null, quality: string | null): void {
    const row = id === null ? null : cfgMgr.getData('Props')[id];
    this.icons[i]!.frame = (row && resMgr.getPropSpriteFrame(row.Icon)) ?? EMPTY;
    this.qualities[i]!.frame = quality ? `UI/quality${quality}` : null;
    this.names[i]!.text = brokenName(row?.Name);
  }

  private showResult(id: number | null, quality: string | null): void {
    const row = id === null ? null : cfgMgr.getData('Props')[id];
    this.result.frame = (row && resMgr.getPropSpriteFrame(row.Icon)) ?? UNKNOWN;
    this.resultQuality.frame = quality ? `UI/quality${quality}` : null;
    this.resultName.text = brokenName(row?.Name);
  }
}

const name = { ...onPicture.text, size: 19, width: 128, height: 46, lineHeight: 22, overflow: 'shrink' } as const;

prefab(
  MergeTable,
  <node width={750} height={900}>
    <node name="circle" pin={{ top: 392, centerX: 0 }}>
      <sprite frame="UI/shopNone" width={180} height={180} y={-34}>
        <sprite bind="result" width={104} height={104} y={28} />
        <sprite bind="resultQuality" x={-66} y={70} />
        <label bind="resultName" {...name} size={22} width={168} y={-50} />
      </sprite>
      {sources.map(({ x, y }, i) => (
        <button name={`slot${i}`} width={112} height={112} x={x} y={y} onClick="onSlot" data={i}>
          <sprite frame="UI/slot" width={108} height={108} />
          <sprite bind="icons" width={84} height={84} />
          <sprite bind="qualities" x={-34} y={38} scale={0.8} />
          <label bind="names" {...name} y={-76} />
        </button>
      ))}
    </node>
    <label
      bindNode="prompt"
      {...onSheet.text}
      with={localized('panel_alchemy.choose')}
      pin={{ top: 768, centerX: 0 }}
    />
    <row bind="countLine" gap={16} pin={{ top: 764, centerX: 0 }}>
      <label {...onSheet.note} with={localized('panel_alchemy.confirm')} />
      <label bind="merges" {...onSheet.name} />
      <row frame="UI/track" padding={[16, 4, 16, 4]}>
        <label bind="total" {...onPicture.count} color={colors.cream} />
      </row>
    </row>
  </node>,
);
