/** How an `item_prop` shows what lies in mails and packs, much of which nobody knows before it is opened. */
import { cfgMgr } from '../../core/cfgMgr';
import { propType } from '../../core/constants';
import { methodsOf } from '../../core/methods';
import { qualities } from '../../core/models/heroRows';
import type { RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import type { item_prop } from '../screens/item_prop';
import { PropMarks } from '../screens/PropMarks';
import type { Random } from '../screens/RuneStone';
import { propTexts, type ShoppingReward } from './shown';

export const annexes = methodsOf<item_prop>()({
  drawAnnex(kind: string, annex: RewardEntry): void {
    this.makePlate('None');
    this.type = propType.random;
    switch (kind) {
      case 'equip':
        this.drawEquip(annex.ID);
        break;
      case 'prop':
        this.drawAnnexProp(annex);
        break;
      case 'hero':
        this.propID = annex.ID;
        this.drawAnnexHero(annex.ID, annex.quality);
        break;
      case 'certainHero':
        this.drawAnnexHero(annex.data.GSID, cfgMgr.getHeroesInofById(annex.data.GSID)?.Quality);
        break;
      case 'randHero':
        this.drawAnnexHero('random');
        break;
      case 'rune':
        this.drawAnnexRune(annex);
        break;
      case 'runeSuit':
      case 'runeHalfSuit':
        this.drawRuneSet(qualities[annex.star - 1], '1');
        this.detailNameData = this.detailLabelData = propTexts('nameLabel')[1]!;
    }
  },

  drawAnnexProp({ ID, num }: RewardEntry): void {
    const row = this.takeRow(ID);
    this.type = propType.random;
    if (!row) return;
    this.drawIcon(resMgr.getPropSpriteFrame(row.Icon));
    this.num = num;
    this.setNum(`x${num}`);
    this.detailNameData = row.Name;
    this.detailLabelData = row.Intro;
  },

  drawAnnexHero(id: number | string, quality?: string): void {
    if (quality && quality !== 'random') this.part(PropMarks).heroQuality.frame = `UI/quality${quality}`;
    if (id === 'random') {
      this.drawIcon('UI/random');
      this.detailNameData = propTexts('detailName')[0]!;
      this.detailLabelData = propTexts('detailLabel')[0]!;
    } else this.detailNameData = this.drawFace(id)?.Name ?? '';
  },

  drawAnnexRune({ ID, direc, star }: RewardEntry): void {
    const [, starWord, random, directionWord] = propTexts('detailLabel');
    const word = (value: number | Random) => (value === 'random' ? random : value);
    if (direc === 'random' && star !== 'random') this.makePlate(qualities[star - 1]!);
    this.setRune(ID as number | Random, direc, star);
    this.detailNameData = cfgMgr.getData('Runes')[ID]?.Name ?? propTexts('detailName')[1]!;
    this.detailLabelData = `${starWord}: ${word(star)}\n${directionWord} ${word(direc)}`;
  },

  drawShopping({ num, quality, type }: ShoppingReward): void {
    if (type === propType.randomShopRune) {
      this.makePlate(quality);
      this.drawIcon('UI/randomD');
      this.showName(propTexts('nameLabel')[0]!);
      this.setNum(`x${num}`);
    } else this.drawRuneSet(quality, String(num));
  },

  drawRuneSet(quality: string | undefined, num: string): void {
    this.makePlate(quality ?? 'None');
    this.drawIcon('UI/randomSuit');
    this.showName(propTexts('nameLabel')[1]!);
    this.setNum(`x${num}`);
  },
});
