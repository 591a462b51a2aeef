/** Equipment as screens tell of it: the player's pieces, who wears them, and what they do. */

import { BATTLETYPE, TEAMNAME } from '../core/battleKinds';
import { fillIn } from '../core/fillIn';
import { equipMgr } from '../core/models/equipMgr';
import type { EquipRow } from '../core/models/equipRows';
import { heroMgr } from '../core/models/heroMgr';
import type { HeroRow } from '../core/models/heroRows';
import type { EquipRecord, HeroRecord, Maybe } from '../core/records';
import { dataMgr } from '../core/store/dataMgr';
import { toolMgr } from '../core/toolMgr';
import { labelKit } from '../i18n/labelKit';
import { gameScene } from '../shell/gameScene';

export interface Wearer {
  heroData: HeroRecord;
  heroInof: HeroRow;
}

export function wearerOf({ hPos }: Pick<EquipRecord, 'hPos'>): Wearer | null {
  const hero = typeof hPos === 'number' && dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER)[hPos];
  return hero ? { heroData: hero, heroInof: heroMgr.getHeroRow(hero) } : null;
}

/** Opens the wearer's own dialog. */
export function visit({ heroData }: Wearer): void {
  gameScene.openPanel('panel_hero', {
    type: 'troop',
    showtags: [],
    heroData,
    itemHeroCom: null,
    listIndex: 0,
    showListdata: null,
    teamName: null,
    battleType: BATTLETYPE.GATE_BATTLE,
  });
}

export const ownEquips = (): Maybe<EquipRecord>[] => dataMgr.getEquipBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);

/** A piece as it lies in the bag now; one from elsewhere as it is. */
export const currentEquip = (equip: EquipRecord): EquipRecord =>
  (typeof equip.bPos === 'number' && ownEquips()[equip.bPos]) || equip;

export const equipRow = ({ id }: Pick<EquipRecord, 'id'>): EquipRow | null =>
  equipMgr.findEquipmentById(Number(id)) ?? null;

const types = ['page_storehouse.filterName', 'panel_hero.weapon', 'panel_hero.armour', 'panel_hero.pendant'] as const;

/** What filters of equipment offer: all, then each kind */
export const equipTypes = () => types.map((text, i) => ({ key: String(i), text: labelKit.text(text) }));

// What a piece does, as rich text

const PLAIN = '#44211A';
const FULL = '#0fffff';
const WEAK = '#FF0000';
const MORE = '#3FD632';

const rimmed = (color: string, text: string | number): string =>
  `<color=${color}><outline color=#380b08 width=1>${text}</outline></color>`;

/** How far it is charged. */
export const chargeText = (level: number, full: number, isFull = level >= full): string =>
  `<color=#555555>${labelKit.text('panel_hero.chargeRate')}</color>` +
  rimmed(isFull ? FULL : WEAK, level) +
  `<color=#555555>/${full}</color>`;

/** What attributes it gives: at a share of its charge, and how that would change at another. */
export function attrisText({ Attris = {}, AttrisDes = '' }: EquipRow, ratio: number, aim = ratio): string {
  const grows = (key: string) => key.startsWith('X');
  const colour = Object.keys(Attris).some(grows) ? (ratio >= 1 ? FULL : WEAK) : PLAIN;
  return fillIn(`<color=${PLAIN}>${AttrisDes}</color>`, Attris, (key, value) => {
    const written = (amount: number) => {
      const text = toolMgr.fixAttriNum(key.slice(1), amount);
      return typeof text === 'number' ? Math.round(100 * text) / 100 : text;
    };
    const now = grows(key) ? value * ratio : value;
    const then = grows(key) ? value * aim : value;
    const [ink, arrow] = then < now ? [WEAK, '▼'] : [MORE, '▲'];
    const change = then === now ? '' : rimmed(ink, `(${written(then - now)}${arrow})`);
    return rimmed(colour, ` ${written(now)} `) + change;
  });
}
