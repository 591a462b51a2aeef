import { beforeEach, expect, it, vi } from 'vitest';
import { dataMgr } from '../../src/core/store/dataMgr';
import { Button, stage, touches } from '../../src/engine';
import { gameScene } from '../../src/shell/gameScene';
import { serverMgr } from '../../src/net/serverMgr';
import { all, enter, open, pass, until } from '../support/playing';
import { hearNotices } from '../support/notices';
import { silence } from '../support/silence';
const notices = hearNotices();
beforeEach(silence);
const log = (...a: unknown[]) => process.stdout.write(`${a.map((x) => (typeof x === 'string' ? x : JSON.stringify(x))).join(' ')}\n`);
function rng(seed: number) { let s = seed; return () => { s = (s * 1103515245 + 12345) % 2147483648; return s / 2147483648; }; }
const SEEDS = (process.env.SEEDS ?? '1,2').split(',').map(Number);
it.each(['page_treeDungeon', 'page_vein', 'page_forge', 'page_snow', 'compose', 'strengthen'].flatMap((s) => SEEDS.map((n) => [s, n] as const)))('%s %s', async (name, seed) => {
  const random = rng(seed * 7919 + name.length);
  const errors: string[] = [];
  vi.spyOn(console, 'error').mockImplementation((...a) => { errors.push(a.map(String).join(' ').slice(0, 200)); });
  const player = await enter({ advanced: true, change: ({ playerData }) => { playerData.snowDungeon.nowLayer = 3; playerData.treeDungeon.lastGainTime = 0; playerData.PropsBag[9904] = 200; } });
  if (seed % 2) stage.resize(1920, 1080);
  const reopen = async () => {
    if (name === 'compose') await open('panel_alchemy', { type: 'compose' });
    else if (name === 'strengthen') await open('panel_alchemy', { type: 'strengthen', runeData: dataMgr.runeBag.runes.find(Boolean)! });
    else await open(name as 'page_vein');
  };
  const visited = new Map<string, number>();
  const waiting: (() => void)[] = [];
  const routes = 'veinDungeonHandler.mopUpVeinGold veinDungeonHandler.veinGoldChallenge runeDungeonHandle.refreshRuneRoomSeed runeDungeonHandle.goHigherLayer runeDungeonHandle.starChallengeRuneGate snowDungeonHandler.mopUpSnowGate snowDungeonHandler.snowChallenge treeDungeonHandle.treeDungeonCalStarRewards treeDungeonHandle.treeDungeonStartBattle runeCultivate.strengthRune runeCultivate.createRunes alchemyHandler.mixAttriJZ alchemyHandler.mixFlowers alchemyHandler.mixTalentJZ alchemyHandler.URTalents2SSR'.split(' ');
  let steps = 0;
  for (; steps < 700; steps++) {
    if (gameScene.pageTypeList.length === 0 && !gameScene.gameBattle.active) await reopen();
    if (gameScene.gameBattle.active && steps % 20 === 0) gameScene.getGameBattle().setSpeed?.(64 as never);
    if (random() < 0.05) {
      const route = routes[Math.floor(random() * routes.length)] as any;
      const fate = random();
      if (fate < 0.4) player.refuse(route);
      else if (fate < 0.6) player.drop(route);
      else { const go = player.hold(route); waiting.push(go); }
    }
    if (waiting.length && random() < 0.05) waiting.shift()!();
    const { width, height } = stage.window;
    let [x, y] = [random() * width, random() * height];
    if (random() < 0.6) {
      const buttons: any[] = [];
      const look = (n: any) => { if (!n.active) return; if (n.getComponent(Button)) buttons.push(n); for (const c of n.children) look(c); };
      look(stage.root);
      const b = buttons[Math.floor(random() * buttons.length)];
      if (b) ({ x, y } = stage.toWindow(b.toScreen(b.middle)));
    }
    const heard = touches.start(0, x, y);
    const who = heard.at(-1)?.name ?? '-';
    visited.set(who, (visited.get(who) ?? 0) + 1);
    await pass(random() < 0.1 ? 0.6 : 0.02);
    if (random() < 0.1) touches.move(0, x, y + 80 * (random() - 0.5));
    touches.end(0, x, y);
    await pass(random() < 0.3 ? 0.02 : 0.3);
  }
  for (const go of waiting) go();
  await pass(1);
  await until(() => serverMgr.pomelo?.readyState !== 0 || true);
  await pass(8);
  gameScene.closeAllPagePanel();
  await pass(1);
  const same = JSON.stringify(dataMgr.playerData.PropsBag) === JSON.stringify(player.player.playerData.PropsBag) ;
  const bad = Object.keys({ ...dataMgr.playerData.PropsBag, ...player.player.playerData.PropsBag }).filter((k) => (dataMgr.playerData.PropsBag[k] ?? 0) !== (player.player.playerData.PropsBag[k] ?? 0));
  log(name, seed, 'props', same, bad, 'runes', JSON.stringify(dataMgr.runeBag.runes.filter(Boolean)) === JSON.stringify(player.player.runeBag.runes.filter(Boolean)), 'replayed', player.replayed.length, player.replayed.every(Boolean));
  log('   errors', [...new Set(errors)].slice(0, 6), 'notices', [...new Set(notices)].slice(0, 12));
  log('   ', [...visited].sort((a, b) => b[1] - a[1]).slice(0, 25).map(([k, v]) => `${k}:${v}`).join(' '));
  stage.resize(stage.design.width, stage.design.height);
  expect(bad).toEqual([]);
}, 200000);
