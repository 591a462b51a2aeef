import { readdirSync } from 'node:fs';
import { basename } from 'node:path';

const folder = new URL('./tables/', import.meta.url);

/** What the game reads before a player enters a server. Keep it short: nobody logs in without it. */
const login = [
  ...['Heroes', 'HeroLevels', 'HeroSettings', 'HandbookSettings'],
  ...['RuneSettings', 'ShopSettings', 'equipSettings'],
];

/** What only screens read that the player opens: the enemies who wait in fixed battles, a mode's shop, and long texts. */
const later = [
  /^(loopQuest|QuestGlossary|loopExchange|loopDungeon|storyGates|EndlessGates|EndlessRoom|EndlessDungeon|EndlessExchange|RuneGates|Room|Vein|treeDungeon|snowDungeon|heroTxt)$/,
  /^(Towers|TowerSettings|Talk|LetterInfo)$/,
  /^(Bundles|MallSettings|Recharge|ecash|Acum)$/,
  /^(tasks|pass\d+|towerEquip(Battles|Settings)|activeExchange|Endlessactive|DrawPools|Activities|spring\w+)$/,
];

/**
 * Where a table lies in the data bundle: the tables of a folder come together, when `cfgMgr.bring` asks for them. The gates of
 * a map have a folder to themselves.
 */
export function tablePath(name: string): string {
  if (/^Gates\d+$/.test(name)) return `${name}/${name}`;
  if (login.includes(name)) return `login/${name}`;
  if (later.some((names) => names.test(name))) return `later/${name}`;
  return /^(tc|en|fr|ko|ja|sp|ge)$/.test(name) ? `language/${name}` : `game/${name}`;
}

/** Every sample table by name, for the data bundle, the local server and tests. A table is the default export of the file that bears its name. */
export async function sampleTables(): Promise<Record<string, unknown>> {
  const tables = readdirSync(folder)
    .sort()
    .map(async (file) => {
      const module = await import(/* @vite-ignore */ new URL(file, folder).href);
      return [basename(file, '.ts'), module.default] as const;
    });
  const { passTables } = await import('./pass');
  return { ...Object.fromEntries(await Promise.all(tables)), ...passTables };
}
