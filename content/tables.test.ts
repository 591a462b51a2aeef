import { beforeAll, describe, expect, it } from 'vitest';
import { Constant } from '../src/core/constants';
import { qualities } from '../src/core/models/heroRows';
import { sum } from '../src/core/sum';
import type { Tables } from '../src/core/tables';
import { sampleTables } from './load';

let tables: Tables;
beforeAll(async () => {
  tables = (await sampleTables()) as unknown as Tables;
});

/** All that the tables name in others: the table named, who names it, and the ids. */
function references(): [table: keyof Tables, from: string, ids: unknown[]][] {
  const { Heroes, HeroSettings, IdleArea, Props, ShopSettings, Eventhero, equips, equipSettings } = tables;
  const settings = <N extends keyof typeof HeroSettings>(name: N) => HeroSettings[name].Settings as any;
  const keys = (...maps: object[]) => maps.flatMap((map) => Object.keys(map));
  const heroes = Object.values(Heroes);
  const guests = Object.values(Eventhero).map(({ hero }) => hero[0].data);
  const areas = Object.values(IdleArea);
  const pieces = Object.values(equips);
  const chapters = Object.values(tables.storyChapter);
  const tagGroups = pieces.flatMap(({ Limit }) => [...(Limit?.Tags ?? []), ...(Limit?.noTags ?? [])]);
  const favours = Object.values(tables.Organize).flatMap(({ Favo }) => Favo);
  const troops = tables.NoviceTroop.noviceTroop.Settings;
  const regions = Object.values(tables.IdleRegion);
  const contents = [
    ...Object.values(tables.Bundles).flatMap(({ Content }) => Content),
    ...tables.Acum.flatMap(({ Contents }) => Contents),
  ];
  const achievements = [...Object.values(tables.Achive_main), ...Object.values(tables.Achive_adventure)];
  const scenes = [...Object.values(tables.NewEvent), ...Object.values(tables.StaticEvents)];
  return [
    ['Tags', 'Heroes', heroes.flatMap(({ Tags }) => keys(Tags))],
    ['heroTxt', 'Heroes', heroes.flatMap(({ Story }) => Story)],
    ['Props', 'Heroes', keys(Heroes)],
    ['Props', 'Talents', keys(tables.Talents)],
    ['Heroes', 'HotelDrawHeroes', qualities.flatMap((quality) => settings('HotelDrawHeroes')[quality])],
    ['Heroes', 'NewDrawHeroes', qualities.flatMap((quality) => settings('NewDrawHeroes')[quality].heroes)],
    [
      'Heroes',
      'pools',
      [...settings('NewUPDrawHeroes').UP_1, ...settings('NewUPDrawHeroes').UP_2].flatMap((pool) => pool.upHeroes),
    ],
    ['Heroes', 'HeroRollback', settings('HeroRollback').heroRollbackPlayer],
    ['Talents', 'HeroRollback', settings('HeroRollback').talentrollback],
    ['Talents', 'HeroTalents', qualities.flatMap((quality) => settings('HeroTalents')[quality])],
    ['Talents', 'LeaderTalents', settings('LeaderTalents').leaderTalents],
    ['Talents', 'SpecialTalents', Object.values<any>(settings('SpecialTalents')).flatMap(({ quality }) => quality)],
    ['Props', 'milestones', settings('NewDrawHeroes').extraAward.awards.map(({ ID }: { ID: number }) => ID)],
    ['Props', 'HeroStars', qualities.flatMap((quality) => keys(...settings('HeroStars')[quality]))],
    ['Props', 'HeroRuneFix', keys(settings('HeroRuneFix').propExp)],
    ['Props', 'HeroSkills', [...Object.values(settings('HeroSkills').classProp), ...settings('HeroSkills').typeProp]],
    ['Props', 'HeroRandAttri', keys(settings('HeroRandAttri').singleAttri, settings('HeroRandAttri').allAttris)],
    ['Props', 'FetchHeroTalent', Object.values(settings('FetchHeroTalent').fetchUse)],
    ['Props', 'CaptainSellHero', keys(settings('CaptainSellHero').exRate)],
    ['Props', 'equipSettings', Object.values(equipSettings.chargeCostProp.Settings)],
    [
      'Bundles',
      'MallSettings',
      Object.values(tables.MallSettings.bundles.Settings).flatMap((list) => Object.values(list).flat()),
    ],
    ['Heroes', 'contents', contents.flatMap(({ type, data }) => (type === 'certainHero' ? data.GSID : []))],
    ['Talents', 'contents', contents.flatMap(({ data }) => data?.talents ?? [])],
    ['Props', 'contents', contents.flatMap(({ type, ID }) => (type === 'prop' ? ID : []))],
    ['Props', 'Recharge', Object.values(tables.Recharge).flatMap((row) => keys(row.Props))],
    [
      'Props',
      'ecash',
      Object.values(tables.ecash).flatMap((row) => [...row.Contents, ...row.Comp].map(({ ID }) => ID)),
    ],
    ['Props', 'ShopSettings', ShopSettings.talent2Flower.Settings.talent],
    ['Heroes', 'ShopSettings', ShopSettings.AvatarInfo.Settings.avatar.common],
    ['Runes', 'Props', Object.values(Props).flatMap(({ Type, GSID }) => (Type === 4 ? GSID : []))],
    ['Heroes', 'IdleArea', areas.flatMap(({ Heroes }) => Object.values(Heroes).flatMap(({ heroes }) => heroes))],
    ['Props', 'IdleArea', areas.flatMap(({ Props }) => keys(Props))],
    ['Maps', 'IdleArea', areas.flatMap(({ Lock }) => keys(Lock))],
    ['Heroes', 'Eventhero', guests.map(({ GSID }) => GSID)],
    ['Talents', 'Eventhero', guests.flatMap(({ talents }) => talents)],
    ['Runes', 'Eventhero', guests.map(({ runes }) => runes.type)],
    ['storyTopics', 'storyChapter', chapters.map(({ topic }) => topic.topicID)],
    ['storyBuffs', 'storyChapter', chapters.map(({ topic }) => topic.buff)],
    ['loopBossBuff', 'LoopGates', Object.values(tables.LoopGates).flatMap(({ buffList }) => buffList)],
    ['EndlessTech', 'EndlessSettings', [tables.EndlessSettings.endlessDungeon.Settings.lock[0]]],
    ['Tags', 'NoviceTroop', troops.map(({ tag }) => tag)],
    ['Props', 'achievements', achievements.flatMap(({ Award }) => keys(...Award))],
    ['Step', 'Guide', Object.values(tables.Guide).flatMap(({ Step }) => Step)],
    ['Maps', 'Guide', Object.values(tables.Guide).flatMap(({ OnEvent }) => keys(OnEvent ?? {}))],
    ['IdleArea', 'IdleRegion', regions.flatMap(({ RegionalMap }) => keys(JSON.parse(RegionalMap)))],
    ['Towers', 'TowerTheme', Object.values(tables.TowerTheme).flatMap(({ Layer }) => Layer)],
    ['Organize', 'Maps', Object.values(tables.Maps).flatMap(({ MainForce }) => MainForce)],
    ['OrganizeBuff', 'Organize', favours.flatMap(({ buffs }) => keys(buffs ?? {}))],
    ['OrganizeBuff', 'OrgEventSettings', Object.values(tables.OrgEventSettings.buffShow.Settings).flat()],
    ['EventGather', 'Organize', favours.flatMap(({ eventGather }) => eventGather)],
    [
      'OrganizeBattles',
      'events',
      scenes.flatMap(({ Stages }) => Stages.flatMap(([kind, battle]) => (kind === 8 ? battle : []))),
    ],
    ['Talk', 'Room', Object.values(tables.Room).flatMap(({ Event }) => Event ?? [])],
    [
      'RoomBuff',
      'Talk',
      Object.values(tables.Talk).flatMap(({ Awards }) =>
        Object.values(Awards).flatMap(({ addbuffs }) => keys(addbuffs ?? {})),
      ),
    ],
    ['Tags', 'equips', tagGroups.flatMap((group) => group.split('|'))],
    ['Tags', 'equips', pieces.flatMap(({ Special }) => keys(Special?.addTag ?? {}))],
  ];
}

it('finds every row that one table names in another', () => {
  const missing = references().flatMap(([table, from, ids]) =>
    ids.filter((id) => !(String(id) in tables[table])).map((id) => `${from}: ${table} ${id}`),
  );
  expect(missing).toEqual([]);
});

it('has the marks in the bag that bundles are counted by, where nobody sees them', () => {
  expect(Object.keys(tables.Bundles).filter((id) => !Constant.NoShowAwardProp[id])).toEqual([]);
});

it('gives each buff that a hero may hold beside others an id of its own', () => {
  const sources = [
    ...(['Buff', 'PSkill', 'Tags', 'Talents', 'Runes', 'equips', 'playerBuffs', 'storyBuffs', 'storyTopics'] as const),
    ...(['EndlessTech', 'EndlessBuff', 'EndlessEvent', 'BossBuff', 'RoomBuff'] as const),
  ];
  const ids = sources.flatMap((name) =>
    Object.entries<object>(tables[name]).flatMap(([id, row]) => ('Handle' in row && row.Handle ? id : [])),
  );
  expect(ids.filter((id, index) => ids.indexOf(id) !== index)).toEqual([]);
});

it('has every prop with a role in the code', () => {
  const ids =
    '811 812 813 814 815 9119 9120 9124 9125 9126 9213 9214 9219 9220 9221 9222 9223 9301 9302 9303 9304 9305 9306 9307 ' +
    '9308 9309 9310 9311 9312 9313 9314 9315 9316 9317 9319 9327 9328 9329 9536 9537 9901 9902 9903 9904 9905 9910 9911 ' +
    '9912 9913 9914 9915 9916 9917 9919 9920 9921 9922 9930 9932 9933 9934 9935';
  expect(ids.split(' ').filter((id) => !(id in tables.Props))).toEqual([]);
});

describe('a text with values', () => {
  /** A row's text, and the records whose values it names. */
  type Told = [id: unknown, text: string | undefined, ...values: (object | undefined)[]];

  /** Fills a text as the screens do: the first place that reads like a key gets its value. */
  const fill = ([id, text = '', ...values]: Told) => [
    id,
    values.flatMap((keys) => Object.keys(keys ?? {})).reduce((filled, key) => filled.replace(key, '%'), text),
  ];

  const described = (name: 'Talents' | 'playerBuffs' | 'EndlessBuff' | 'EndlessEvent' | 'EndlessTech') =>
    Object.values(tables[name]).map(({ GSID, Description, Attri, Skill }): Told => [GSID, Description, Attri, Skill]);

  const texts: Record<string, () => Told[]> = {
    'a talent': () => described('Talents'),
    'what a story run offers': () => described('playerBuffs'),
    'what an endless run brings': () => [
      ...described('EndlessBuff'),
      ...described('EndlessEvent'),
      ...described('EndlessTech'),
    ],
    "a chapter's topic and buff": () =>
      [...Object.values(tables.storyTopics), ...Object.values(tables.storyBuffs)].map((row) => [
        row.GSID,
        row.Description,
        row.Value,
      ]),
    'a boss': () =>
      [...Object.values(tables.BossBuff), ...Object.values(tables.loopBossBuff)].map((row) => [
        row.GSID,
        row.Intro,
        row.Attri,
        row.Skill,
      ]),
    'a bond at each of its layers': () =>
      Object.values(tables.Tags).flatMap(({ GSID, Layer = [], Intro, Effect }) =>
        Layer.map((count): Told => [GSID, Intro[count], Effect?.[count]]),
      ),
    'a piece of equipment': () => Object.values(tables.equips).map((row) => [row.GSID, row.AttrisDes, row.Attris]),
  };

  it.each(Object.entries(texts))('tells all of %s', (_what, told) => {
    expect(
      told()
        .map(fill)
        // A digit behind a value is left of a longer key.
        .filter(([, text]) => /[A-Za-z]|%\d/.test(String(text))),
    ).toEqual([]);
  });
});

it('pays no commission so well that hurrying it buys more diamonds than it costs', () => {
  const { loopSettings, loopQuestAwards } = tables.LoopSettings;
  const { advance, advanceTime } = loopSettings.Settings;
  const { CaptainSellHero, HeroPrice } = tables.HeroSettings;
  // A hero bought for gold is sold for less gold, and for diamonds.
  const { 9902: diamonds, 9903: gold } = CaptainSellHero.Settings.exRate as Record<number, number>;
  const goldForDiamond = (HeroPrice.Settings.goldMultiple - gold!) / diamonds!;
  const badge = Math.max(
    ...Object.values(tables.loopExchange)
      .filter(({ BundleType, Content }) => BundleType === 5 && String(Content[0]!.ID) === '9903')
      .map(({ Content, Price }) => Content[0]!.num / Price[9537]!),
  );
  const worths: Record<string, number> = { 9902: 1, 9903: 1 / goldForDiamond, 9537: badge / goldForDiamond };
  const tooGood = Object.values(tables.loopQuest).filter(({ Q, costT }) => {
    const paid = Object.values(loopQuestAwards.Settings[Q as 'S']).flatMap(Object.entries<number>);
    return sum(paid.map(([id, count]) => worths[id]! * count)) >= (costT / advanceTime) * advance;
  });
  expect(tooGood.map(({ Name }) => Name)).toEqual([]);
});

it('leaves no draw without a result', () => {
  const { HeroTalents } = tables.HeroSettings;
  const { onLineHeroQuality, idleHeroType } = tables.IdleSetting.NewIdleCatchHero.Settings;
  const types = Object.values(idleHeroType);
  const scaled = [
    ...Object.values(onLineHeroQuality).map(({ prob }) => prob),
    ...types.flatMap(({ prob, TalentNumProbs }) => [prob, TalentNumProbs]),
    ...Object.values(tables.IdleArea).flatMap(({ Heroes }) => Object.values(Heroes).map(({ prob }) => prob)),
    ...Object.values(tables.ShopSettings.Alchemy.Settings.talentJZMix).map((mix) => Object.values(mix)),
    ...Object.values(tables.Organize).flatMap(({ Favo }) => Favo.map(({ eventGatherProb }) => eventGatherProb)),
  ];
  expect(scaled.map(sum)).toEqual(scaled.map(() => 10000));
  for (const quality of HeroTalents.Settings.QualityName)
    expect(HeroTalents.Settings[quality].length).toBeGreaterThan(6);
});
