import { EventType, eventMgr, type KeyOf } from '../../core/eventMgr';
import { clamp, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';
import { Choosable } from '../../widgets/choosable';
import { colors } from '../../widgets/colors';
import { endLessMgr } from '../endLessMgr';

/** A technique, or what a run has gathered, in its list. */
export interface TechEntry {
  id: number | string;
  type: 'tech' | 'buff' | 'eventBuff';
  /** Its place in the list */
  index: number;
}

export type TechList = 'page_endlessTech' | 'page_endlessStateBuff' | 'page_endlessStateEventBuff';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.page_endlessTech': TechEntry;
    'ClickProp.page_endlessStateBuff': TechEntry;
    'ClickProp.page_endlessStateEventBuff': TechEntry;
  }
}

/** Of rows without prices, and of what a run has gathered */
const TOP = 4;

export const topLevel = (id: number | string): number => {
  const row = endLessMgr.getBuffCfgData(id);
  return row && 'UpExp' in row && row.UpExp ? row.UpExp.length : TOP;
};

/** Buffs can't be learnt: they are what they are. */
export const levelOf = ({ id, type }: TechEntry): number => (type === 'tech' ? (endLessMgr.getTechLv(id) ?? 0) : TOP);

/** How a book looks and what it says of its level. */
export function bookOf(entry: TechEntry): { frame: string; level: string } {
  const level = levelOf(entry);
  const isTop = level >= topLevel(entry.id);
  return {
    frame: `UI/tech_${isTop ? TOP : clamp(level, 1, TOP)}`,
    level: isTop ? 'Lv.MAX' : `Lv.${level}`,
  };
}

/** A technique or a buff as a book on the scribe's shelves. */
export class item_endlessTechOrBuff extends Choosable {
  maskNode!: Node;
  qualityKuang!: Sprite;
  iconSprite!: Sprite;
  levelLabel!: Label;
  nameLabel!: Label;

  state: TechList = 'page_endlessTech';
  data!: TechEntry;

  init(entry: TechEntry, state: TechList = 'page_endlessTech'): void {
    this.data = entry;
    this.state = state;
    const row = endLessMgr.getBuffCfgData(entry.id);
    const { frame, level } = bookOf(entry);
    this.qualityKuang.frame = frame;
    this.iconSprite.frame = row ? `buffIcon/${row.Icon}` : null;
    this.levelLabel.text = level;
    this.nameLabel.text = row?.Name ?? '';
    this.maskNode.active = levelOf(entry) === 0;
  }

  click(): void {
    console.log(this.nameLabel.text);
    const key: KeyOf<EventType.ClickProp, TechEntry> = this.state;
    eventMgr.dispatchEvent(EventType.ClickProp, key, this.data);
  }
}

prefab(
  item_endlessTechOrBuff,
  <node width={187} height={184}>
    {/* The board goes on behind the last book. */}
    <sprite frame="UI/techShelf" width={752} height={52} anchorX={0} x={-94} y={-66} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={144} height={152} y={22} active={false} />
    <sprite bind="qualityKuang" width={112} height={129} y={19}>
      <sprite bind="iconSprite" width={66} height={66} x={6} y={14} />
      <sprite bindNode="maskNode" frame="UI/tech_1" color="#0d0906" pin="fill" opacity={130} />
      <label bind="levelLabel" {...onPicture.count} size={21} color={colors.cream} x={6} y={-38} />
    </sprite>
    <label bind="nameLabel" {...onPicture.text} size={23} bold width={176} height={36} overflow="shrink" y={-66} />
  </node>,
);
