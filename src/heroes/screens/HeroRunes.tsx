import { audioMgr } from '../../core/audioMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { Maybe, RuneRecord } from '../../core/records';
import { Component, type Label, type Node, type ProgressBar, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { showRuneCard } from '../../items/screens/item_runeInfo';
import { runeSlot, runeSum, setEffects } from '../../items/screens/runeSlots';
import { Bar } from '../../widgets/bar';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { TextButton } from '../../widgets/textButton';
import type { panel_hero } from './panel_hero';

/** The hero's four runes, what they come to, and how well the hero knows to use them. */
export class HeroRunes extends Component {
  slots!: Node;
  effects: Label[] = [];
  sums!: Node;
  factor!: Label;
  bar!: ProgressBar;
  progress!: Label;
  btnProficiency!: Node;

  dialog!: panel_hero;

  refreshRune(): void {
    const { runes, isEditable, heroObserver } = this.dialog;
    fill(this.slots, runeSlot, runes, (slot, rune, i) => {
      slot.show(rune, i + 1, isEditable);
      slot.choose = () => this.clickRune(rune, i + 1);
    });
    const effects = setEffects(runes, ' :');
    this.effects.forEach((label, i) => {
      label.text = effects[i] ?? '';
      label.node.parent!.active = i < effects.length;
    });
    fill(this.sums, runeSum, Object.entries(heroObserver.runeAttris), (cell, [key, value]) => cell.init(key, value));
  }

  clickRune(rune: Maybe<RuneRecord>, direc: number): void {
    const { dialog } = this;
    audioMgr.playOneShot('SE006');
    if (dialog.isEditable) {
      audioMgr.playOneShot('SE006');
      dialog.openPanel('panel_runeBackpack', { direc, heroData: dialog.heroObserver.heroData });
    } else if (rune) showRuneCard(rune);
  }

  refreshRuneProic(): void {
    const { heroData, heroInof } = this.dialog.heroObserver;
    const exp = heroData.b[heroMgr.getDataDes().runeFix];
    const most = heroMgr.getHeroRuneMaxExp(heroData);
    const part = Math.min(1, exp / most);
    this.factor.text = `${Math.floor(heroMgr.getHeroRuneAdd({ heroData, y: heroInof.Space }) * 100)}%`;
    this.progress.text = part === 1 ? 'Max' : `${Math.floor(part * 100)}%`;
    this.bar.value = part;
    this.btnProficiency.active = this.dialog.isEditable && exp < most;
  }

  clickRuneProicUp(): void {
    this.dialog.openPanel('panel_proficiency', { heroData: this.dialog.heroObserver.heroData });
  }
}

const heading = { size: 27, bold: true, color: colors.faded } as const;

prefab(
  HeroRunes,
  <node width={686} height={666}>
    <grid bind="slots" width={300} columns={2} gap={0} scale={1.28} pin={{ left: 6, top: 2 }} />
    <column gap={10} pin={{ left: 318, top: 16 }}>
      {[0, 1].map(() => (
        <sprite frame="UI/inset" width={366} height={130}>
          <label
            bind="effects"
            size={25}
            lineHeight={36}
            align="left"
            color={colors.ink}
            width={334}
            height={112}
            overflow="shrink"
          />
        </sprite>
      ))}
    </column>
    <label {...heading} with={localized('panel_hero.runesTotalAttrisTitle')} pin={{ left: 4, top: 308 }} />
    <grid bind="sums" width={686} columns={3} gap={12} lineGap={4} pin={{ left: 4, top: 348 }} />
    <sprite frame="UI/divider" pin={{ left: 0, right: 0, bottom: 144 }} />
    <label {...heading} with={localized('panel_hero.proficiency')} pin={{ left: 4, bottom: 100 }} />
    <row gap={10} pin={{ left: 4, bottom: 62 }}>
      <label size={24} color={colors.ink} with={localized('panel_hero.effect')} />
      <label bind="factor" size={30} bold color={colors.ink} />
    </row>
    <Bar bind="bar" bindText="progress" bar="UI/fillBlue" width={556} pin={{ left: 4, bottom: 12 }} />
    <TextButton
      bindNode="btnProficiency"
      text={localized('panel_hero.runeProfic')}
      width={168}
      height={84}
      pin={{ right: 0, bottom: 54 }}
      onClick="clickRuneProicUp"
    />
  </node>,
);
