/** A hero's four runes, what they come to, and how well the hero knows to use them. */
import { audioMgr } from '../../core/audioMgr';
import { methodsOf } from '../../core/methods';
import { heroMgr } from '../../core/models/heroMgr';
import type { Node } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { showRuneCard } from '../../items/screens/item_runeInfo';
import { runeSlot, runeSum, setEffects } from '../../items/screens/runeSlots';
import { Bar } from '../../widgets/bar';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { TextButton } from '../../widgets/textButton';
import { wornRunes } from '../heroObserver';
import type { panel_hero } from '../screens/panel_hero';

export const runes = methodsOf<panel_hero>()({
  /** Counts what the runes and their sets add. A battle has counted the attributes itself. */
  getRuneAttri(): void {
    const { heroData, heroInof, awlaysObserver } = this.heroObserver;
    this.runes = wornRunes(heroData, this.opening.type);
    const { runeAttris, Rune2Fix, Rune4Fix } = heroMgr.getRuneAttri(this.runes, heroData, heroInof.Space);
    if (!awlaysObserver) this.heroObserver.runeAttris = runeAttris;
    this.Rune2Fix = Rune2Fix;
    this.Rune4Fix = Rune4Fix;
  },

  refreshRune(): void {
    this.refreshHero();
    fill(this.runeSlots, runeSlot, this.runes, (slot, rune, i) => {
      slot.show(rune, i + 1, this.isEditable);
      slot.choose = () => this.clickRune(slot.node, i);
    });
    const effects = setEffects(this.runes, ' :');
    this.runeEffects.forEach((label, i) => {
      label.text = effects[i] ?? '';
      label.node.parent!.active = i < effects.length;
    });
    const sums = Object.entries(this.heroObserver.runeAttris);
    fill(this.runeSums, runeSum, sums, (cell, [key, value]) => cell.init(key, value));
  },

  /** Where the player can't change them, a card tells about the rune. */
  clickRune(_slot: Node, index: number): void {
    const rune = this.runes[index];
    audioMgr.playOneShot('SE006');
    if (this.isEditable) {
      // The bag is heard too.
      audioMgr.playOneShot('SE006');
      this.openPanel('panel_runeBackpack', { direc: index + 1, heroData: this.heroObserver.heroData });
    } else if (rune) showRuneCard(rune);
  },

  refreshRuneProic(): void {
    this.refreshRune();
    const { heroData, heroInof } = this.heroObserver;
    const exp = heroData.b[heroMgr.getDataDes().runeFix];
    const most = heroMgr.getHeroRuneMaxExp(heroData);
    const part = Math.min(1, exp / most);
    this.runeFactor.text = `${Math.floor(heroMgr.getHeroRuneAdd({ heroData, y: heroInof.Space }) * 100)}%`;
    this.runeProgress.text = part === 1 ? 'Max' : `${Math.floor(part * 100)}%`;
    this.runeBar.value = part;
    this.btnProficiency.active = this.isEditable && exp < most;
  },

  clickRuneProicUp(): void {
    this.openPanel('panel_proficiency', { heroData: this.heroObserver.heroData });
  },
});

export const Runes = () => (
  <node width={686} height={666}>
    <grid bind="runeSlots" width={300} columns={2} gap={0} scale={1.28} pin={{ left: 6, top: 2 }} />
    <column gap={10} pin={{ left: 318, top: 16 }}>
      {[0, 1].map(() => (
        <sprite frame="UI/inset" width={366} height={130}>
          <label
            bind="runeEffects"
            {...onSheet.text}
            lineHeight={36}
            align="left"
            width={334}
            height={112}
            overflow="shrink"
          />
        </sprite>
      ))}
    </column>
    <label {...onSheet.heading} with={localized('panel_hero.runesTotalAttrisTitle')} pin={{ left: 4, top: 308 }} />
    <grid bind="runeSums" width={686} columns={3} gap={12} lineGap={4} pin={{ left: 4, top: 348 }} />
    <sprite frame="UI/divider" pin={{ left: 0, right: 0, bottom: 144 }} />
    <label {...onSheet.heading} with={localized('panel_hero.proficiency')} pin={{ left: 4, bottom: 100 }} />
    <row gap={10} pin={{ left: 4, bottom: 62 }}>
      <label {...onSheet.text} with={localized('panel_hero.effect')} />
      <label bind="runeFactor" {...onSheet.name} />
    </row>
    <Bar bind="runeBar" bindText="runeProgress" bar="UI/fillBlue" width={678} pin={{ left: 4, bottom: 12 }} />
    <TextButton
      bindNode="btnProficiency"
      text={localized('panel_hero.runeProfic')}
      width={168}
      height={84}
      pin={{ right: 0, bottom: 54 }}
      onClick="clickRuneProicUp"
    />
  </node>
);
