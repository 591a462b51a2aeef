import { table } from '../../src/core/tables';
import { achievements, grow } from '../achievements';
import Maps from './Maps';

/** What is reached on the way through the campaign. */
const perMap: Record<number, string> = {
  5010: '工会新人',
  5020: '面粉的守护者',
  5030: '不说秘密的人',
  5040: '踏过麦田',
  5051: '朝圣者的影子',
  5052: '最深的那一层',
};

export default table(
  'Achive_main',
  achievements({
    gates: ['一步一个脚印', '通过Aim个主线关卡', grow([3, 10, 20, 40, 70, 120, 200, 400], { 9902: 20, 9903: 3000 })],
    gateStars: ['摘星人', '在主线关卡获得Aim颗星', grow([5, 15, 40, 80, 150, 250, 500, 1000], { 9902: 20, 9119: 300 })],
    ...Object.fromEntries(
      Object.entries(perMap).map(([map, title], index) => [
        `gates${map}`,
        [
          title,
          `通过${Maps[map].Name}的Aim个简单关卡`,
          { [Maps[map].GateNum]: { 9902: 50 + 10 * index, 9120: 2 + index } },
        ],
      ]),
    ),
    teamSpace: ['人多势众', '第一队人口达到Aim', grow([45, 55, 65, 80, 100], { 9902: 30, 9315: 1 })],
    heroLevel: ['千锤百炼', '将一名英雄提升到Aim级', grow([5, 10, 20, 30, 40, 50, 60, 70, 80], { 9119: 500, 9120: 1 })],
    heroStar: ['星辉加身', '将一名英雄提升到Aim星', grow([1, 2, 3, 4, 5], { 9902: 50, 9121: 1 })],
  }),
);
