import { beforeEach, expect, it } from 'vitest';
import { all, enter, hold, open, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { BATTLETYPE } from '../../core/battleKinds';
import { heroMgr } from '../../core/models/heroMgr';
import { dataMgr } from '../../core/store/dataMgr';

const { runeFix } = heroMgr.getDataDes();
const FIRST = 0;

let player: Served;

beforeEach(async () => {
  const restore = silence();
  player = await enter({
    advanced: true,
    change: ({ heroBag, playerData }) => {
      const hero = heroBag.heroes[FIRST]!;
      for (const prop in playerData.PropsBag) playerData.PropsBag[prop]! += 10000;
      hero.s = [1, 5, 6];
      hero.b[runeFix] = 0;
    },
  });
  return restore;
});

const hero = () => dataMgr.heroBag.heroes[FIRST]!;

const openHero = () =>
  open('panel_hero', { type: 'troop', showtags: [], heroData: hero(), battleType: BATTLETYPE.GATE_BATTLE });

/** What the player has of some props less what he had before */
function spendingOf(props: number[]): () => number[] {
  const before = props.map((prop) => player.count(prop));
  return () => props.map((prop, i) => before[i]! - player.count(prop));
}

it('a skill is raised until it knows all, and the hero dialog shows it', async () => {
  const settings = heroMgr.settings.HeroSkills.Settings;
  const { Profession, Space } = heroMgr.getHeroRow(hero());
  const spent = spendingOf([settings.classProp[Profession]!, settings.typeProp[1]!, 9903]);
  await openHero();
  await tap('panel_hero/heroSkill');
  await tap(all('panel_hero/tiles')[1]!);
  await tap('panel_hero/clickSkillUp');
  await until(() => all('panel_skillLevelUp').length > 0);
  expect(read('panel_skillLevelUp')).toMatch(/等级5.*等级6/);
  await tap('panel_skillLevelUp/clickSkillUp');
  await until(() => all('panel_skillLevelUp').length === 0);
  expect(player.player.heroBag.heroes[FIRST]!.s).toEqual([1, 6, 6]);
  expect(spent()).toEqual([
    settings[1].class[4]! * Space,
    settings[1].type[4]! * Space,
    settings.costGold[1].costs[4]! * Space,
  ]);
  expect(read('panel_hero')).toContain('等级: 6');
  expect(all('panel_hero/clickSkillUp')).toEqual([]);
});

it('a hold counts props up, and what they teach shows before they are spent', async () => {
  await open('panel_proficiency', { heroData: hero() });
  await tap('panel_proficiency/expProp');
  const count = () => read('panel_proficiency/editBox');
  expect(count()).toBe('1');
  await hold('panel_proficiency/btnAdd', 1);
  expect(count()).toBe('7');
  await tap('panel_proficiency/btnAdd');
  await tap('panel_proficiency/btnDel');
  expect(count()).toBe('7');
  expect(read('panel_proficiency/expMore')).toBe('+7');
  const spent = spendingOf([9905, 9903]);
  await tap('panel_proficiency/addHeroRuneFix');
  await until(() => hero().b[runeFix] === 7);
  expect(spent()).toEqual([7, 7]);
  expect(see('panel_proficiency').active).toBe(true);
});
