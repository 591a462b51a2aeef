/**
 * What is seen of a status. One that wears off shows as long as it lasts. One that stays for the whole battle shows only
 * when it comes, or every hero would soon stand in a cloud of signs.
 */
import type { EffectKind, EffectSign } from '../../src/battle/effectNames';
import type { BuffEffect } from '../../src/buffs/buffRow';

type Looks = Record<string, BuffEffect>;

const sign = (anim: EffectSign): Looks => ({ always: { sp: 'sign', anim, loop: true } });
const clinging = (sp: EffectKind): BuffEffect => ({ sp, anim: 'aura', loop: true });
const aura = (sp: EffectKind, more?: Looks): Looks => ({ always: clinging(sp), ...more });
const coming = (sp: EffectKind): Looks => ({ always: { sp, anim: 'cast' } });
const struck = (sp: EffectKind): BuffEffect => ({ sp, anim: 'hit' });
/** As wide as it reaches: the burst over the ground covers four cells, a hero two. */
const around = (sp: EffectKind, cells = 1): BuffEffect => ({
  sp,
  anim: 'area',
  target: 'selfArea',
  scale: (cells + 1) / 2,
});

export const statusLooks: Record<number, Looks> = {
  // Harmful
  2101: sign('wound'),
  2102: aura('dark'),
  2103: aura('poison'),
  2104: sign('blind'),
  2105: aura('dark'),
  2106: aura('frost'),
  2107: sign('stun'),
  2108: sign('weak'),
  2110: sign('slow'),
  2114: sign('target'),
  2115: sign('confusion'),
  2116: sign('target'),
  2118: sign('weak'),
  2122: aura('fire'),
  2127: aura('frost'),
  2130: sign('rage'),
  2136: sign('slow'),
  2147: sign('fear'),
  2149: sign('weak'),
  2154: sign('curse'),
  2155: sign('wound'),
  2158: aura('poison'),
  2162: aura('magic', { attack: around('magic', 2) }),
  2163: sign('weak'),
  2166: sign('target'),
  2170: aura('thunder'),
  2171: sign('curse'),
  2173: aura('dark'),
  2176: sign('silence'),
  2177: aura('magic'),

  // Helpful, for a time
  2109: aura('heal', { hit: struck('heal') }),
  2111: sign('guard'),
  2112: aura('light', { cure: around('heal', 6) }),
  2113: aura('light'),
  2117: { state1: clinging('earth'), state2: { sp: 'earth', anim: 'hit' }, state3: { sp: 'earth', anim: 'cast' } },
  2119: sign('guard'),
  2123: sign('guard'),
  2129: sign('rage'),
  2134: sign('haste'),
  2135: sign('guard'),
  2145: sign('guard'),
  2146: aura('heal', { cure: struck('heal') }),
  2148: { attack: clinging('frost') },
  2150: aura('light'),
  2151: sign('strong'),
  2156: coming('dark'),
  2164: { break: struck('earth') },
  2169: { break: struck('earth') },
  2174: aura('earth'),
  2175: sign('rage'),

  // Helpful, for the whole battle
  2120: coming('light'),
  2121: coming('light'),
  2128: coming('dark'),
  2132: coming('magic'),
  2133: coming('blade'),
  2137: coming('light'),
  2138: coming('blade'),
  2139: coming('magic'),
  2140: coming('heal'),
  2141: coming('wind'),
  2142: coming('light'),
  2143: coming('thunder'),
  2144: coming('thunder'),
  2152: coming('earth'),
  2153: coming('magic'),
  2165: coming('earth'),
  2167: coming('heal'),
  2168: coming('light'),

  2157: coming('dark'),
};

/** Of passives, by what their handlers show. */
export const passiveLooks: Record<string, Looks> = {
  /** With the shield, with the sword */
  P10121: { dun: { sp: 'sign', anim: 'guard', loop: true }, jian: { sp: 'sign', anim: 'haste', loop: true } },
  P10143: { hide: { sp: 'fire', anim: 'cast' } },
  P10203: { hit: struck('light') },
  P10342: { hit: around('fire', 3) },
  P10404: { blink: { sp: 'blade', anim: 'cast' } },
  P10601: { give: { sp: 'light', anim: 'cast' }, get: { sp: 'light', anim: 'hit' } },
  P10602: { give: { sp: 'light', anim: 'cast' }, get: { sp: 'light', anim: 'hit' } },
  P10622: { attack: struck('heal') },
  P10632: { attack: around('light', 3) },
  P10642: { attack: around('wind', 5) },
  P10723: { attack: around('frost', 3) },
  P10743: { attack: struck('heal') },
  P10832: { attack: around('dark', 4) },
  P10851: { fuhuo: { sp: 'poison', anim: 'cast' } },
  P10951: { attack: around('dark', 3) },
  P11042: { attack: { sp: 'dark', anim: 'cast' } },
};
