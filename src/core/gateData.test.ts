import { expect, it, vi } from 'vitest';
import { type GateData, zipTool } from './gateData';

const rune = { type: '3', starLevel: 4, strengthLevel: 12, randSeed: 977 };
const enemy = {
  ID: '10204',
  isBOSS: false,
  x: 6,
  y: 24,
  starLevel: 1,
  level: 12,
  attriRandSeed: 431,
  talents: ['1151', '1212'],
  skillLevel: [1, 2, 1],
  runes: { rune1: rune, rune2: null, rune3: null, rune4: null },
};
const gate: GateData = {
  waveNum: 2,
  GCV: 1800,
  WCVs: [1800, 0],
  enemies: { 1: [enemy, { ...enemy, ID: '10101', isBOSS: true, x: 8 }], 2: [] },
};

it('packs a gate with one-letter keys and reads it back', () => {
  const text = zipTool.packGateData(gate);
  expect(text).toContain('"e":{"1":[10,"I","i","x","y","v","l","a","t","k","r","10204",false,6,24,');
  expect(zipTool.fixGateData(`  ${text}`)).toEqual(gate);
  expect(zipTool.fixGateData(text)).not.toBe(zipTool.fixGateData(text));
});

it('gives null for enemies that are missing or damaged', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  expect([zipTool.fixGateData(''), zipTool.fixGateData(null)]).toEqual([null, null]);
  expect(error).not.toHaveBeenCalled();
  expect(zipTool.fixGateData('{"w":1,')).toBeNull();
  expect(error).toHaveBeenCalledOnce();
  error.mockRestore();
});
