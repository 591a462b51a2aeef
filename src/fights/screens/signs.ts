/** What shows around a hero: numbers, effects of its own, and the talents of one that can be hired. */

import type { heroObject } from '../../battle/heroObject';
import type { DamageLabelData } from '../../battle/view';
import { BATTLETYPE, TEAMNAME } from '../../battle/vocabulary';
import { Constant } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import { talentQualities } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { takeCell } from '../../widgets/cells';
import { helps, item_dLabel } from './item_dLabel';
import type { item_hero } from './item_hero';
import { item_talentLight } from './item_talentLight';

/** Skeletons of attributes that have grown */
const attributeEffects: Partial<Record<string, string>> = {
  HP: 'BUFF_shengmingshangxian',
  PDEF: 'BUFF_hujia',
  MDEF: 'BUFF_mokang',
  pCTR: 'BUFF_shuangbao',
  pCTD: 'BUFF_shuangbao',
  PATT: 'BUFF_wuli',
  MATT: 'BUFF_moli',
  LUCK: 'BUFF_xingyunzhi',
  SPD: 'BUFF_gongsu',
  pDoge: 'BUFF_shanbi',
};

/** What the rarest talents glimmer in */
const lights: Partial<Record<string, string>> = { SSR: '#FFDE00', UR: '#FD4242' };

/** Numbers over one hero at a time, and how far each stands above the one before */
const SLOTS = 10;
const STACK = 20;
const STACK_HEAL = 30;

export const noLabels = (): (DamageLabelData | null)[] => Array(SLOTS).fill(null);

export const signs = methodsOf<item_hero>()({
  // Numbers

  receiveLabelData(label: DamageLabelData): void {
    if (!this.heroObj?.getBattleMgr()) return;
    const { damageType, critical, num, fromHero } = label;
    const isHelp = helps(damageType);
    let height = 0;
    if (!isHelp || critical) {
      const slot = this.damageLabelList.indexOf(null);
      if (slot < 0) return;
      this.damageLabelList[slot] = label;
      if (num !== 0) height = slot * (isHelp ? STACK_HEAL : STACK);
    }
    if (!isHelp) label.isLeft = middleColumn(fromHero) > middleColumn(this.heroObj);
    const number = takeCell(item_dLabel, this.field.layerLabel);
    number.node.position = { x: this.node.x, y: this.node.y + height };
    number.initLabel(this, label);
    // What a hero brings along counts before he has dropped in, and would float over bare grass.
    number.label.node.active = this.effectParent.active;
  },

  /** The number is gone; its place is free. */
  delDaLabel(label: DamageLabelData): void {
    this.damageLabelList = this.damageLabelList.map((held) => (held === label ? null : held));
  },

  // Effects

  /** Attributes that grow show one after another. */
  receiveAttriEffect(attribute: string): void {
    const effect = attributeEffects[attribute];
    if (!effect || !toolMgr.getshowEffect()) return;
    this.effectList.push(effect);
    this.showNextEffect();
  },

  showNextEffect(): void {
    if (this.isCollect || this.isShowEffect || !this.effectParent.activeInHierarchy) return;
    const next = this.effectList.shift();
    if (!next) return;
    this.isShowEffect = true;
    this.showOnce(next, 'buff', 0.5);
    this.after(0.5, () => {
      this.isShowEffect = false;
      this.showNextEffect();
    });
  },

  getShieldEddect(): void {
    this.showOnce('BUFF_hudun', 'buff', 1, 1.1);
  },

  showOnce(sp: string, anim: string, lasts: number, scale = 1): void {
    if (toolMgr.getshowEffect()) this.field.showEffect({ sp, anim, on: this, scale, lasts: 1000 * lasts });
  },

  // Talents

  /** A wild hero that can be hired shows its talents as dots, the best first; the rarest glimmer. */
  showTalent(): void {
    this.clearTalents();
    const hero = this.heroObj!;
    if (this.teamName === TEAMNAME.PLAYER || hero.getBattleMgr()?.getBattleType() !== BATTLETYPE.IDLE_BATTLE) return;
    const grades = heroMgr.getTalentRows(hero.getHeroData().t).map(({ Quality }) => talentQualities.indexOf(Quality));
    grades.sort((a, b) => b - a);
    for (const grade of grades) {
      const dot = this.copyTalent.clone();
      dot.active = true;
      dot.color = Constant.talentColor[grade]!;
      dot.parent = this.copyParent;
      const light = lights[talentQualities[grade]!];
      if (light) takeCell(item_talentLight, dot).telentAni.color = light;
    }
  },

  clearTalents(): void {
    for (const dot of [...this.copyParent.children]) {
      if (dot === this.copyTalent) continue;
      resMgr.recoverNodeChildern(dot);
      dot.destroy();
    }
  },
});

const middleColumn = (hero: heroObject): number => hero.getHeroPos().x + hero.getHeroSize() / 2;
