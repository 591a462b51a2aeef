/*
 * Builds the table of room effects in the tower from two lists, split by how long an effect holds.
 * Both go through `rows`, which turns the short entries into full table rows under their ids. A
 * lasting entry also gets `SustainType`, a handler name and an `Intro`, so the list an entry
 * stands in decides how its row is marked.
 */
import type { RoomBuffRow } from '../../src/buffs/buffRow';
import { table } from '../../src/core/tables';
import { mapValues } from '../records';

interface Effect {
  name: string;
  icon: string;
  /** Names each key of `Value` */
  text: string;
  /**
   * One key may begin another, as certainValue begins certainValue1 in B1004, so a search of the
   * text for the shorter name also finds the longer. Values may be negative: B1012 holds -100, and
   * its text names no direction.
   */
  Value: Record<string, number>;
  /** Another's, if not its own */
  Handle?: string;
}

/** Felt at once, on the way through the tower. */
const passing: Record<string, Effect> = {
  B1001: { name: '清泉', icon: 'water-splash', text: '队伍恢复certainProb的生命。', Value: { certainProb: 200 } },
  B1002: { name: '陷阱', icon: 'spikes', text: '队伍失去certainProb的生命。', Value: { certainProb: 150 } },
  B1008: { name: '热汤', icon: 'hot-meal', text: '队伍恢复certainProb的生命。', Value: { certainProb: 350 } },
  B1009: { name: '圣光', icon: 'sunbeams', text: '队伍恢复certainProb的生命。', Value: { certainProb: 600 } },
};

/** These go with the team into its battles in the tower. */
const lasting: Record<string, Effect> = {
  B1003: { name: '战意', icon: 'crossed-swords', text: '武力提高certainProb。', Value: { certainProb: 100 } },
  B1004: {
    name: '石肤',
    icon: 'stone-block',
    text: '物理防御提高certainValue，魔法防御提高certainValue1。',
    Value: { certainValue1: 50, certainValue: 50 },
  },
  B1005: { name: '怯意', icon: 'footsteps', text: '造成的伤害降低certainProb。', Value: { certainProb: 250 } },
  B1006: { name: '胆寒', icon: 'run', text: '造成的伤害降低certainProb。', Value: { certainProb: 250 } },
  B1007: { name: '溃退', icon: 'running-shoe', text: '造成的伤害降低certainProb。', Value: { certainProb: 250 } },
  B1010: { name: '灵光', icon: 'magic-swirl', text: '魔力提高certainProb。', Value: { certainProb: 100 } },
  B1011: { name: '磨刀石', icon: 'sharp-axe', text: '造成的伤害提高certainProb。', Value: { certainProb: 100 } },
  B1012: { name: '狂酒', icon: 'beer-stein', text: '受到的伤害certainProb。', Value: { certainProb: -100 } },
  B1013: { name: '丧胆', icon: 'terror', text: '造成的伤害降低certainProb。', Value: { certainProb: 300 } },
  B1014: {
    name: '猫步',
    icon: 'dodging',
    text: '天赋带来的闪避有certainProb转为能量回复。',
    Value: { certainProb: 400 },
    Handle: 's006',
  },
};

/**
 * What `more` returns is spread last, so it would replace a field of the same name set above it.
 * Without `more` the row stays as built.
 */
const rows = (effects: Record<string, Effect>, more: (id: string) => Partial<RoomBuffRow> = () => ({})) =>
  mapValues(
    effects,
    ({ name, icon, text, Value }, id): RoomBuffRow => ({
      GSID: id,
      Name: name,
      iconName: icon,
      Description: text,
      Value,
      ...more(id),
    }),
  );

/**
 * The callback looks the entry up in `lasting` again because `rows` hands it the id alone. B1014
 * gets the handler 's006', while B1003 falls back to 'B1003'. An id standing in both lists would
 * keep just its lasting row.
 */
export default table('RoomBuff', {
  ...rows(passing),
  ...rows(lasting, (id) => ({ SustainType: true, Handle: lasting[id].Handle ?? id, Intro: lasting[id].text })),
});
