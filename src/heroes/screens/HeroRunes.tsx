import { audioMgr } from '../../core/audioMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord, Maybe, RuneRecord } from '../../core/records';
import { Component, type Label, type Node, type ProgressBar, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { showRuneCard } from '../../items/screens/item_runeInfo';
import { runeSlot, runeSum, setEffects } from '../../items/screens/runeSlots';
import { gameScene } from '../../shell/gameScene';
import { Bar } from '../../widgets/bar';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { TextButton } from '../../widgets/textButton';
import type { HeroObserver } from '../heroObserver';

/** A hero's four runes, what they come to, and how well the hero knows to use them. */
export class HeroRunes extends Component {
  runeSlots!: Node;
  runeEffects: Label[] = [];
  runeSums!: Node;
  runeFactor!: Label;
  runeBar!: ProgressBar;
  runeProgress!: Label;
  btnProficiency!: Node;

  private hero!: HeroRecord;

  show(observer: HeroObserver, runes: Maybe<RuneRecord>[], isEditable: boolean): void {
    this.hero = observer.heroData;
    fill(this.runeSlots, runeSlot, runes, (slot, rune, i) => {
      slot.show(rune, i + 1, isEditable);
      slot.choose = () => this.clickRune(i, rune, isEditable);
    });
    const effects = setEffects(runes, ' :');
    this.runeEffects.forEach((label, i) => {
      label.text = effects[i] ?? '';
      label.node.parent!.active = i < effects.length;
    });
    fill(this.runeSums, runeSum, Object.entries(observer.runeAttris), (cell, [key, value]) => cell.init(key, value));
    this.refreshRuneProic(observer, isEditable);
  }

  /** How well the hero knows to use them */
  private refreshRuneProic({ heroData, heroInof }: HeroObserver, isEditable: boolean): void {
    const exp = heroData.b[heroMgr.getDataDes().runeFix];
    const most = heroMgr.getHeroRuneMaxExp(heroData);
    const part = Math.min(1, exp / most);
    this.runeFactor.text = `${Math.floor(heroMgr.getHeroRuneAdd({ heroData, y: heroInof.Space }) * 100)}%`;
    this.runeProgress.text = part === 1 ? 'Max' : `${Math.floor(part * 100)}%`;
    this.runeBar.value = part;
    this.btnProficiency.active = isEditable && exp < most;
  }

  /** Where the player can't change them, a card tells about the rune. */
  private clickRune(index: number, rune: Maybe<RuneRecord>, isEditable: boolean): void {
    audioMgr.playOneShot('SE006');
    if (isEditable) {
      // The bag is heard too.
      audioMgr.playOneShot('SE006');
      gameScene.openPanel('panel_runeBackpack', { direc: index + 1, heroData: this.hero });
    } else if (rune) showRuneCard(rune);
  }

  clickRuneProicUp(): void {
    gameScene.openPanel('panel_proficiency', { heroData: this.hero });
  }
}

prefab(
  HeroRunes,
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
  </node>,
);
