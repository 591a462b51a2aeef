import { beforeEach, expect, it, vi } from 'vitest';
import { hearNotices } from '../../tests/support/notices';
import { loadTables } from '../../tests/support/tables';
import { BATTLETYPE } from './battleKinds';
import { cfgMgr } from './cfgMgr';
import { DetectionConfiguration } from './DetectionConfiguration';
import type { EnemyRecord } from './gateData';

const notices = hearNotices();
let told: unknown[][];

beforeEach(async () => {
  await loadTables();
  told = [];
  vi.spyOn(console, 'log').mockImplementation((...line) => void told.push(line));
});
const lines = () => told.map(([line]) => line);

type Operation = 'add' | 'count' | 'rate' | 'repeat';

const checkAreas = (operation: Operation) =>
  DetectionConfiguration.qyeryInfo(
    ...([
      operation,
      'IdleArea',
      '',
      'Heroes',
      'Heroes',
      'heroes',
      'prob',
      10000,
      '数组',
      '实际数值',
      'Heroes',
    ] as const),
  );
const checkAlchemy = (operation: Operation) =>
  DetectionConfiguration.qyeryInfo(
    ...([operation, 'ShopSettings', 'Alchemy', 'Settings', 'Talents', '', '', 10000] as const),
    ...(['品级概率', '实际数值', 'talentJZMix'] as const),
  );

it('finds what is wrong with lists and their weights', () => {
  const { IdleArea, Heroes, ShopSettings } = cfgMgr.jsonData;
  const [rare] = Object.keys(Heroes).filter((id) => Heroes[id]!.Quality === 'R');
  cfgMgr.jsonData.IdleArea = {
    101: { ...IdleArea[101]!, Heroes: { N: { heroes: [rare!, '5', rare!, rare!], prob: [5000, 4000] } } },
  };
  ShopSettings.Alchemy.Settings.talentJZMix = { R: { 1: 9000 } } as any;
  for (const operation of ['add', 'count', 'rate', 'repeat'] as const) checkAreas(operation);
  for (const operation of ['add', 'rate', 'count', 'repeat'] as const) checkAlchemy(operation);
  const area = '配置表:IdleArea中第101行  第Heroes列';
  const alchemy = '配置表:ShopSettings中第Alchemy行  第Settings列';
  expect(lines()).toEqual([
    `${area}里面的Heroes属性中    评级为N的数组相加不为 10000,  实际数值为：9000`,
    `${area}N里面的    heroes个数和prob个数不一致`,
    `${area}里面的heroes属性中    ID为${rare}的评级Quality不等于对应的Quality`,
    `${area}里面的heroes属性中    5的ID没有找到评级`,
    `${area}里面的heroes属性中    ID为${rare}的评级Quality不等于对应的Quality`,
    `${area}里面的heroes属性中    ID为${rare}的评级Quality不等于对应的Quality`,
    `${area}里面的heroes属性中    ${rare},5,${rare},${rare}中有重复项`,
    `${alchemy}里面的talentJZMix属性中    评级为R的品级概率相加不为 10000,  实际数值为：9000`,
    `${alchemy}里面的talentJZMix属性中    评级为R属性的1的ID没有找到评级`,
  ]);
});

it('tells which gates give a prop the first time', () => {
  DetectionConfiguration.outPut(9911);
  expect(lines()[0]).toBe('9911: 【表格： Gates5010  第4关】掉落5个');
  told = [];
  DetectionConfiguration.outPut(1);
  expect(lines()).toEqual(['该物品不是道具，暂时不能输出关卡中对应的掉落数量']);
});

it.each<[string, BATTLETYPE, (waves: object) => object, number]>([
  ['a campaign gate', BATTLETYPE.GATE_BATTLE, (waves) => waves, 2],
  ['a room of the tower', BATTLETYPE.TOWER_BATTLE, (enemies) => ({ waveNum: 2, enemies }), 2],
  ['an arena round', BATTLETYPE.PLAYERS_BATTLE, (waves) => waves, 0],
])('tells of enemies without a level in %s', (_, kind, dataOf, count) => {
  const enemy = (level: number) => ({ ID: '10101', level }) as EnemyRecord;
  DetectionConfiguration.checkOneLevel(dataOf({ 1: [enemy(1), enemy(2)], 2: [enemy(1)] }) as any, kind);
  expect(lines()).toEqual(Array(count).fill('ID：10101是个1级的怪！！！！！！！'));
  expect(notices).toEqual(lines());
});

it('finds what factions and achievements lack', () => {
  const { Organize, Achive_main } = cfgMgr.jsonData;
  const [faction] = Object.keys(Organize);
  Organize[faction!]!.Favo[0] = {
    ...Organize[faction!]!.Favo[0]!,
    eventGather: ['nowhere'],
    eventGatherProb: [5000, 4000],
  };
  const [key] = Object.keys(Achive_main);
  Achive_main[key!]!.Award = [{ 5: 10 }] as any;
  DetectionConfiguration.checkOrganize();
  DetectionConfiguration.checkAchive();
  const favour = `配置表:Organize@Favo表中第${faction}行  第0列的`;
  expect(lines()).toEqual([
    `${favour}eventGatherProb值相加不为10000当前值为：9000`,
    `${favour}eventGather数组id：nowhere不存在`,
    `${favour}eventGatherProb与eventGather数组数量不一致`,
    '%c成就配置表中道具长度不相等:',
    '成就最后数组：',
    '%c成就配置表中道具5在道具表中不存在',
  ]);
  expect(told[3]!.at(-1)).toEqual([`${key}行的【Demand】与【Award】列的长度不相等`]);
  expect(told[4]!.at(-1)).toContainEqual({ name: '道具名称不存在！！！！', propId: '5', num: 10 });
});

it('goes on where a table or a gate is missing', () => {
  cfgMgr.jsonData.Maps = { 5010: { GSID: '5010' }, 5020: { GSID: '5020' } } as any;
  cfgMgr.jsonData.Gates5010[1]!.Enemies = '';
  delete (cfgMgr.jsonData as any).Gates5020;
  delete (cfgMgr.jsonData as any).Organize;
  DetectionConfiguration.checkMapNull();
  DetectionConfiguration.checkOrganize();
  expect(lines()).toEqual([
    ' ！！！！！！！！地图5010有NULL的数据，快来看看！！！！！！！！！！！！！',
    '地图没有关卡表: 5020',
    '配置表:Organize不存在',
  ]);
});

it('has nothing to say against the game itself, but for the maps to come', () => {
  for (const operation of ['add', 'count', 'rate', 'repeat'] as const) checkAreas(operation);
  for (const operation of ['add', 'rate'] as const) checkAlchemy(operation);
  DetectionConfiguration.checkOrganize();
  DetectionConfiguration.checkMapNull();
  expect(lines().filter((line) => !/^地图没有关卡表/.test(`${line}`))).toEqual([]);
  DetectionConfiguration.checkAchive();
  DetectionConfiguration.checkAllHeroAtArea();
  DetectionConfiguration.checkAllConfig();
  expect(lines().filter((line) => /^%c(?!检测)/.test(`${line}`))).toEqual([]);
  expect(told.at(-1)).toEqual(['json表中存在null的数据', []]);
});
