/** How an `item_prop` shows rewards: those of battles and draws, and those of achievements. */
import { type PropState, propType } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { equipMgr } from '../../core/models/equipMgr';
import { heroMgr } from '../../core/models/heroMgr';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import type { item_prop } from '../screens/item_prop';
import { PropMarks } from '../screens/PropMarks';
import { type PropReward, propTexts, type Shown } from './shown';

export const rewards = methodsOf<item_prop>()({
  drawReward(shown: Extract<Shown, [PropState.REWARD, ...unknown[]]>): void {
    this.makePlate('None');
    switch (shown[1]) {
      case 'hero':
        this.drawHero(shown[2]);
        break;
      case 'prop':
        this.drawProp(shown[2]);
        break;
      case 'rune':
        this.type = propType.rune;
        this.drawRune(shown[2]);
        this.showStar();
        break;
      case 'equip':
        this.drawEquip(shown[2].id);
    }
    if ('picked' in shown[2] && shown[2].picked) this.part(PropMarks).maskBlack.active = true;
  },

  drawHero(hero: HeroRecord): void {
    const id = hero.b[heroMgr.getDataDes().ID];
    this.type = propType.randomHero;
    this.propID = id;
    this.num = 1;
    this.heroData = hero;
    const row = this.drawFace(id);
    this.showTalent();
    if (row) this.part(PropMarks).heroQuality.frame = `UI/quality${row.Quality}`;
    this.showName(row?.Name ?? '');
  },

  drawProp({ propID, num, param, probData }: PropReward): void {
    const row = this.takeRow(propID);
    this.num = num;
    if (!row) return;
    if (row.Type === propType.rune) {
      this.rollRune(row.GSID, param);
      return;
    }
    this.showName(row.Name);
    if (row.Type === propType.randomRune) {
      this.drawIcon('runes/rune1');
      this.makePlate(row.Quality);
      this.showName(propTexts('nameLabel')[0]!);
      this.setNum(`x${num}`);
    } else if ([propType.prop, propType.randomTalent, propType.noShow].includes(row.Type)) {
      this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
      this.setNum(Number(num) > 0 ? `x${num}` : `${num}`);
      this.showTalentQuality();
      if (!probData) return;
      const { probDes } = this.part(PropMarks);
      probDes.text = probData.des;
      probDes.node.color = probData.color;
    }
  },

  drawEquip(id: number | string): void {
    this.type = propType.prop;
    const marks = this.part(PropMarks);
    marks.equipSign.active = true;
    const row = equipMgr.findEquipmentById(Number(id));
    if (!row) return;
    this.propInof = row;
    this.drawIcon(`equips/${row.Icon}`);
    this.showName(row.Name);
    if (row.Rank) marks.heroQuality.frame = `UI/quality${row.Rank}`;
  },

  drawAchievement({ propID, num }: { propID: number | string; num: number }): void {
    this.makePlate('None');
    const row = this.takeRow(propID);
    this.num = num;
    if (!row) {
      console.log('没有奖励表数据');
      return;
    }
    const { runeStar, heroQuality } = row.GoblinShop ?? {};
    if (row.Type === propType.prop || row.Type === propType.randomTalent) {
      this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
      this.setNum(`x${num}`);
    } else if (row.Type === propType.randomRune && runeStar) {
      this.drawRune(runeMgr.getRandomRuneByStar(runeStar, num));
    } else if (row.Type === propType.randomHero && heroQuality) {
      this.heroData = heroMgr.getAAchiveHero(heroQuality, num);
      this.drawFace(this.heroData.b[heroMgr.getDataDes().ID]);
    }
  },
});
