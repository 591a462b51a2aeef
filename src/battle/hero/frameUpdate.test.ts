import { describe, expect, it, vi } from 'vitest';
import { Field, skill } from '../../../tests/support/field';
import type { heroObject } from '../heroObject';
import { ACTIONMAX, ControlType, DIRECTION, HEROSTATE, WAKL_STATE } from '../vocabulary';

const idle = skill({}, { Range: 1 });

/** A hero with skills, which finds nobody to strike. */
function lone(attris = {}, x = 5, y = 5, size = 1) {
  const field = new Field();
  const hero = field.hero('ours', x, y, attris, size);
  Object.assign(hero, { NSkill: idle, ESkill: idle, curSkill: idle });
  return { field, hero };
}

const update = (hero: heroObject, times = 1) => {
  for (let i = 0; i < times; i++) hero.doHeroUpdate(3 * i);
};

describe('gauges', () => {
  it.each([
    { what: 'fill three frames at a time', attris: { SPD: 100, ER: 5 }, action: 300, energy: 15 },
    { what: 'stand still without speed', attris: { SPD: 0, ER: 0 }, action: 0, energy: 0 },
    { what: 'fill while stunned, but for the action', attris: { ER: 5 }, control: ControlType.dizzy, energy: 15 },
    { what: 'fill while frozen, but for the energy', attris: { ER: 5 }, control: ControlType.frezze, action: 300 },
    { what: 'fill without energy when that is barred', attris: { ER: 5 }, control: ControlType.banEnegy, action: 300 },
  ])('$what', ({ attris, control, action = 0, energy = 0 }) => {
    const { hero } = lone(attris);
    if (control !== undefined) hero.setControlled(control, null, true);
    update(hero);
    expect(hero.battleAttris).toMatchObject({ actionValue: action, EV: energy });
  });

  it('stop after the step that takes them past two actions', () => {
    const { hero } = lone({ SPD: 100 });
    hero.battleAttris.actionValue = 2 * ACTIONMAX - 10;
    update(hero, 3);
    expect(hero.battleAttris.actionValue).toBe(2 * ACTIONMAX + 290);
  });
});

describe('controls', () => {
  it('stop a cast, and let go at the next turn after they end', () => {
    const { hero } = lone();
    hero.curSkill = skill({}, {});
    hero.prepareStrike('attack', 99, []);
    hero.setHeroState(HEROSTATE.DOSKILL);
    hero.doSkillEndTime = 99;
    hero.setControlled(ControlType.dizzy, null, true);
    update(hero);
    expect(hero.heroState).toBe(HEROSTATE.CONTROLLED);
    expect(hero.prepareHandle).toEqual([]);
    hero.setControlled(ControlType.dizzy, null, false);
    update(hero);
    expect(hero.heroState).toBe(HEROSTATE.RELEX);
  });

  it('fail against super armour, which keeps none from ending', () => {
    const { hero } = lone();
    hero.setControlled(ControlType.silent, null, true);
    hero.setSuperArmor(null, true);
    expect(hero.setControlled(ControlType.dizzy, null, true)).toBe(false);
    expect(hero.setControlled(ControlType.silent, null, false)).toBe(true);
    expect([hero.dizzy, hero.silent]).toEqual([false, false]);
  });
});

describe('fear', () => {
  it('drives a hero one cell on, and then again', () => {
    const { field, hero } = lone();
    field.draws.判断四方是否有位置 = 0.3;
    hero.setControlled(ControlType.isfear, null, true);
    update(hero);
    expect([hero.heroState, hero.walkDirection]).toEqual([HEROSTATE.FEARWALKING, DIRECTION.DOWN]);
    update(hero, 3);
    expect([hero.heroState, hero.heroPos]).toEqual([HEROSTATE.RELEX, { x: 5, y: 4 }]);
    expect(hero.heroVec).toMatchObject({ x: 225, y: 175 });
    update(hero);
    expect(hero.heroState).toBe(HEROSTATE.FEARWALKING);
  });

  it('offers a taken cell too, and turns the hero back there', () => {
    const { field, hero } = lone({}, 1, 1);
    const other = field.hero('theirs', 1, 2);
    field.draws.判断四方是否有位置 = 0;
    hero.setControlled(ControlType.isfear, null, true);
    update(hero, 3);
    expect([hero.heroState, hero.heroPos]).toEqual([HEROSTATE.RELEX, { x: 1, y: 1 }]);
    expect(field.battle.getMapCell(1, 2)).toBe(other);
  });
});

describe('walking', () => {
  const walk = (hero: heroObject, ...path: DIRECTION[]) => {
    hero.walkPath = path.reverse();
    hero.walkDirection = hero.walkPath.pop()!;
    hero.walkDis = 0;
    hero.setHeroState(HEROSTATE.WALKING);
  };

  it('hands the cells over once a hero is more than half way, whatever its size', () => {
    const { field, hero } = lone({}, 5, 5, 2);
    walk(hero, DIRECTION.UP, DIRECTION.LEFT);
    update(hero, 2);
    expect(hero.heroPos).toEqual({ x: 5, y: 5 });
    update(hero);
    expect(hero.heroPos).toEqual({ x: 5, y: 6 });
    update(hero, 7);
    expect([hero.heroPos, hero.heroState]).toEqual([{ x: 4, y: 6 }, HEROSTATE.RELEX]);
    const covered = field.battle.getMap().flatMap((other, i) => (other === hero ? i : []));
    expect(covered).toEqual([73, 74, 87, 88]);
  });

  it('turns back where somebody stands in the way', () => {
    const { field, hero } = lone();
    field.hero('theirs', 6, 5);
    walk(hero, DIRECTION.RIGHT, DIRECTION.RIGHT);
    update(hero, 3);
    expect([hero.heroState, hero.heroPos]).toEqual([HEROSTATE.RELEX, { x: 5, y: 5 }]);
    expect(hero.heroPosVec).toMatchObject({ x: 250, y: 250 });
  });

  it('stops an imprisoned hero where it is', () => {
    const { hero } = lone();
    walk(hero, DIRECTION.UP);
    update(hero);
    hero.setControlled(ControlType.imprison, null, true);
    update(hero);
    expect([hero.heroState, hero.heroPosVec.y]).toEqual([HEROSTATE.RELEX, 262]);
  });

  it('sets out towards targets out of reach, and waits a second when there is no way', () => {
    const { field, hero } = lone({ actionValue: ACTIONMAX });
    update(hero);
    expect([hero.heroState, hero.walkState, hero.countFrame]).toEqual([HEROSTATE.RELEX, WAKL_STATE.cool, 60]);
    field.hero('theirs', 5, 9);
    update(hero, 19);
    expect(hero.heroState).toBe(HEROSTATE.RELEX);
    update(hero);
    expect([hero.heroState, hero.walkState]).toEqual([HEROSTATE.WALKING, WAKL_STATE.common]);
  });

  it('stays where it is while no gauge is full', () => {
    const { field, hero } = lone({ SPD: 1 });
    field.hero('theirs', 5, 9);
    update(hero, 5);
    expect([hero.heroState, hero.countFrame]).toEqual([HEROSTATE.RELEX, 0]);
  });
});

describe('jumps', () => {
  it.each([
    { jump: 'setTagAssassinToTarget', seconds: 0.5, starts: 30, lands: 70 },
    { jump: 'setHeroBlinkToTarget', seconds: 0.1, starts: 12, lands: 28 },
    { jump: 'setMoveToTarget', seconds: 0.1, starts: 0, lands: 16 },
  ] as const)('$jump lands after $lands frames', ({ jump, seconds, starts, lands }) => {
    const { field, hero } = lone();
    const from = hero.heroVec;
    field.battle.judgeIsCanPutHero({ x: 9, y: 9 }, 1, hero);
    hero[jump](seconds);
    for (let frame = 0; frame < lands; frame++) {
      hero.doHeroUpdate(frame);
      expect(hero.heroState).toBe(HEROSTATE.JUMP);
      expect(hero.heroVec.x).toBe(frame < starts ? from.x : 425);
    }
    hero.doHeroUpdate(lands);
    expect(hero.heroState).toBe(HEROSTATE.RELEX);
  });

  it('are not for the dead', () => {
    const { hero } = lone();
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    hero.dieLogic();
    hero.setMoveToTarget(0.1);
    expect(hero.heroState).toBe(HEROSTATE.DEAD);
    expect(warn).toHaveBeenCalledWith('以死亡无法跳跃');
    warn.mockRestore();
  });
});
