/*
 * Plays through the handbook with a served player and checks what the page shows and pays. Each
 * case describes a handbook to openBook, which enters the game and opens the page, then taps its
 * way on and compares texts, dots and diamonds. The variables player and before are shared and set
 * anew by openBook, so it has to run before gained is asked.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { Player } from '../../../server/player';
import { all, enter, open, opened, pass, read, see, tap, until } from '../../../tests/support/playing';
import type { Served } from '../../../tests/support/serving';
import { silence } from '../../../tests/support/silence';
import { cfgMgr } from '../../core/cfgMgr';
import { DIAMONDS } from '../../core/constants';
import { managers, noticeType } from '../../core/managers';
import { grey, type Node, Sprite, stage, type Text } from '../../engine';
import { atlasHead } from './HeroQuality';
import { item_telentAtlas } from './item_telentAtlas';

const RUNES = 'page_atlas/rune';
const TALENTS = 'page_atlas/telent';

let player: Served;
let before: number;

beforeEach(() => silence());

async function openBook(fill: (handbook: Player['playerData']['handbook']) => void): Promise<void> {
  player = await enter({
    advanced: true,
    // Starts from an empty handbook, so a case needs to fill in just what it is about. With the
    // progress at -1, the first milestones are still to be paid.
    change: ({ playerData }) => {
      playerData.handbook = {
        heroes: { heroQua: {}, quaPoint: {}, quaProgress: {} },
        runes: { runes: {}, runesProgress: -1 },
        talents: { talents: {}, talentsProgress: -1 },
      };
      fill(playerData.handbook);
    },
  });
  // Counted before the page opens, so gained measures what the rewards in it bring.
  before = player.count(DIAMONDS);
  await open('page_atlas');
}

const gained = () => player.count(DIAMONDS) - before;
const rows = (name: string) => all(`page_atlas/${name}`);
/**
 * Gives undefined if nothing matches, despite the assertion. hasDot and the toBeUndefined checks
 * below rely on that.
 */
const within = (node: Node, name: string) => all(name).find((found) => isUnder(found, node))!;
/**
 * Climbs the parents until it meets the other node. A node counts as being under itself.
 */
const isUnder = (node: Node, above: Node): boolean => node === above || (!!node.parent && isUnder(node.parent, above));
const head = (hero: string) => rows('atlasHead').find((node) => node.getComponent(atlasHead)!.hero === hero)!;
const textOf = ({ display }: Node) => (display as Text).text;
const hasDot = (node: Node) => !!within(node, 'dot');

/** Takes a reward, even if the line drops meanwhile, and closes the dialog that shows it. */
async function take(button: string | Node): Promise<string> {
  await tap(button);
  await opened('panel_award');
  const shown = read('panel_award');
  await tap('panel_award/closeClick');
  // The next take must not find this dialog still open and mistake it for its own.
  await until(() => all('panel_award').length === 0);
  return shown;
}

// Hero 10101 is met with the reward still open, 10103 has had it, and 10201 was never met. So the
// first has a dot, the second opens without a reward button, and the third brings a notice instead
// of a dialog.
it('shows who was met and who was not, and rewards each meeting once', async () => {
  await openBook(({ heroes }) => {
    heroes.heroQua = { N: { 10101: 2, 10103: 3 } };
    heroes.quaPoint = { N: 2 };
  });
  expect(read('page_atlas')).toContain('收集进度: 15% 收集进度: 0%');
  expect([head('10101'), head('10103'), head('10201')].map(hasDot)).toEqual([true, false, false]);

  const notice = vi.spyOn(managers.noticeMgr, 'show');
  await tap(head('10201'));
  expect(notice).toHaveBeenLastCalledWith(noticeType.LOG, '英雄未解锁');
  expect(all('page_atlas/AtlasHero')).toEqual([]);
  await tap(head('10103'));
  expect(all('page_atlas/AtlasHero/gainHeroAward')).toEqual([]);
  await tap('page_atlas/closeHeroDes');

  await tap(head('10101'));
  expect(read('page_atlas/AtlasHero')).toContain(cfgMgr.getHeroesInofById(10101).Name);
  // The line drops during this very request, and the reward must still be paid once: 5 diamonds,
  // not 10.
  player.drop('handbookHandle.gainHeroAward');
  expect(await take('page_atlas/AtlasHero/gainHeroAward')).toContain('5');
  expect(gained()).toBe(5);
  expect(all('page_atlas/AtlasHero/gainHeroAward')).toEqual([]);
  await tap('page_atlas/closeHeroDes');
  expect(hasDot(head('10101'))).toBe(false);
  expect(hasDot(see('page_atlas/hero'))).toBe(false);
});

it('rewards the player once who has met all heroes of a quality', async () => {
  const listed = () => cfgMgr.getData('HandbookSettings').HeroHandbook.Settings.Qualities;
  await openBook(({ heroes }) => {
    heroes.heroQua = { N: Object.fromEntries(listed().N!.map((hero) => [hero, 3])) };
    // N has a point for each listed hero and R is one short, so a single block offers an award.
    heroes.quaPoint = { N: listed().N!.length, R: listed().R!.length - 1 };
  });
  expect(rows('HeroQuality/award')).toHaveLength(1);
  await take('page_atlas/HeroQuality/award/claim');
  expect(gained()).toBe(50);
  expect(rows('HeroQuality/award')).toEqual([]);
  // Going to another tab and back fills the blocks again from the stored data. The award has to be
  // gone there too, not just hidden after the claim.
  await tap(RUNES);
  await tap('page_atlas/hero');
  expect(rows('HeroQuality/award')).toEqual([]);
});

it('tells of a rune set what its stones let guess, and pays each milestone once', async () => {
  await openBook(({ runes }) => {
    // Digits above 1 stand for stones that were met: four in 4001 and 4004, two in 4002, one in
    // 4003. Two reveal both effects, four the story as well, and one reveals nothing. The award is
    // on 4001 alone.
    runes.runes = { 4001: 2222, 4002: 3211, 4003: 2111, 4004: 2223 };
    runes.runesPoint = 12;
  });
  await tap(RUNES);
  const [whole, half, single, claimed] = rows('RuneSet');
  const { Intro, Story } = cfgMgr.getData('Runes')[4002]!;
  const texts = (node: Node) => ['double', 'four', 'story'].map((name) => textOf(within(node, name)));
  expect(texts(half!)).toEqual([Intro[2], Intro[4], '未知']);
  expect(texts(single!)).toEqual(['未知', '未知', '未知']);
  expect(texts(claimed!)[2]).toBe(cfgMgr.getData('Runes')[4004]!.Story);
  expect(Story).not.toBe('未知');
  expect(rows('RuneSet/award')).toHaveLength(1);
  await take(within(whole!, 'claim'));
  expect(gained()).toBe(50);
  expect(rows('RuneSet/award')).toEqual([]);

  player.drop('handbookHandle.gainRuneProgressAward');
  await take('page_atlas/PointBar/reward');
  await take('page_atlas/PointBar/reward');
  // The set brought 50 and the two milestones 100 each.
  expect(gained()).toBe(250);
  // The third asks for more than there is.
  await tap('page_atlas/PointBar/reward');
  await pass(0.5);
  expect(gained()).toBe(250);
  expect(all('panel_award')).toEqual([]);
});

it('tells of talents by the best quality that was met, and rewards what is new', async () => {
  await openBook(({ talents }) => {
    // Read from UR down, 13211 is met in SSR and SR, so the row starts with the SSR talent, 1004.
    // The other id, 10, is a leader's talent.
    talents.talents = { 100: 13211, 10: 31111 };
    talents.talentsPoint = 30;
  });
  await tap(TALENTS);
  // Longer than the 0.2 seconds in which a section unfolds.
  await pass(0.3);
  const [met, unmet] = rows('item_telentAtlas');
  const { Name, Attri } = cfgMgr.getTelentByID(1004);
  expect(textOf(within(met!, 'nameLabel'))).toBe(Name);
  const better = textOf(within(met!, 'description'));
  expect(better).toContain(`${Math.floor(100 * Object.values(Attri!)[0]!)}%`);
  expect(textOf(within(unmet!, 'description'))).toBe('未知');
  const isGrey = (name: string) => within(met!, name).getComponent(Sprite)!.effect === grey;
  expect(['qualityUR', 'qualitySSR', 'qualitySR', 'qualityR'].map(isGrey)).toEqual([true, false, false, true]);
  // UR is still locked, so the tap must leave the SSR text in place; the tap on SR then changes
  // it.
  await tap(within(met!, 'qualityUR'));
  expect(textOf(within(met!, 'description'))).toBe(better);
  await tap(within(met!, 'qualitySR'));
  expect(textOf(within(met!, 'description'))).not.toBe(better);

  player.drop('handbookHandle.gainTalentAward');
  await take(within(met!, 'clickReward'));
  expect(gained()).toBe(5);
  expect(within(met!, 'clickReward')).toBeUndefined();
  expect(hasDot(see(TALENTS))).toBe(false);

  // Talents of leaders have one quality.
  await tap('page_atlas/proTalent');
  await pass(0.3);
  const leader = rows('item_telentAtlas').find((node) => node.getComponent(item_telentAtlas)!.shortID === 10)!;
  expect(within(leader, 'qualityUR').getComponent(Sprite)!.frame).toBe('UI/qualityT');
  expect(within(leader, 'qualityN')).toBeUndefined();

  // After a milestone the next one is offered when the bar is drawn again.
  await take('page_atlas/PointBar/reward');
  await tap('page_atlas/PointBar/reward');
  await pass(0.5);
  // The first milestone adds 100 to the 5 from before, and the tap right after it adds nothing.
  // Choosing another section draws the bar again, and then the next 100 can be taken.
  expect(gained()).toBe(105);
  await tap('page_atlas/proTilttle');
  await take('page_atlas/PointBar/reward');
  expect(gained()).toBe(205);
});

it.each([
  [750, 1334],
  [1280, 1024],
  [1280, 800],
  [1600, 900],
])('in a window of %i × %i the talents end above what they are rewarded with', async (width, height) => {
  // The size is set before the page opens, so the book is laid out for it from the start.
  stage.resize(width, height);
  await openBook(() => {});
  await tap(TALENTS);
  await pass(1);
  // Screen height of a node's edge, where 0 is the lower and 1 the upper one. The anchor is
  // subtracted because local coordinates start there. The last ribbon's lower edge must be above
  // the bar's upper edge while the first section is open.
  const edge = (node: Node, from: number) => node.toScreen({ x: 0, y: (from - node.anchorY) * node.height }).y;
  expect(edge(see('page_atlas/proTalent'), 0)).toBeGreaterThan(edge(see('page_atlas/PointBar'), 1));
});
