import type { EquipRow } from '../../core/models/equipRows';
import { Component, type Label, type Node, type NodeAttributes, type RichText, use } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { type Words, wordsOf } from '../../widgets/words';
import { attrisText } from '../equips';

/** What a piece of equipment does: its attributes, its special effect and its curse, each where it has one. */
export class Effects extends Component {
  attris!: Node;
  attriFull!: Node;
  attriText!: RichText;
  special!: Node;
  specialFull!: Node;
  specialText!: Label;
  curse!: Node;
  curseText!: Label;

  /** At a share of its full charge, and how that would change at another */
  show(row: EquipRow | null, ratio: number, aim = ratio): void {
    this.attris.active = !!row?.Attris;
    if (row?.Attris) this.attriText.text = attrisText(row, ratio, aim);
    this.special.active = !!row?.SpecialDescri;
    this.specialText.text = row?.SpecialDescri ?? '';
    this.attriFull.active = this.specialFull.active = ratio >= 1;
    this.curse.active = !!row?.CurseDescri;
    this.curseText.text = row?.CurseDescri ?? '';
  }
}

/** A heading, with what it says while the piece is fully charged: beside it, or beneath where the words are long. */
const Heading = ({ title, full, bind, width }: { title: Words; full?: Words; bind?: string; width: number }) => (
  <grid width={width} gap={6} lineGap={0}>
    <label {...wordsOf(title)} {...onSheet.heading} />
    {full ? <label bindNode={bind} {...wordsOf(full)} {...onSheet.small} color={colors.red} /> : null}
  </grid>
);

interface Attributes extends NodeAttributes {
  bind: string;
  width: number;
  /** Of the characters */
  size: number;
  /** What the special effect's heading says at full charge */
  full?: Words;
}

export const EquipEffects = ({ bind, width, size, full = localized('panel_hero.full'), ...rest }: Attributes) => {
  const text = { size, lineHeight: size + 9, align: 'left', width, overflow: 'wrap' } as const;
  return (
    <column gap={10} cross="start" with={use(Effects, { bind })} {...rest}>
      <column bind={`${bind}.attris`} gap={4} cross="start">
        <Heading
          title={localized('panel_hero.chargeEffect')}
          full={localized('panel_hero.peak')}
          bind={`${bind}.attriFull`}
          width={width}
        />
        <rich bind={`${bind}.attriText`} {...text} />
      </column>
      <column bind={`${bind}.special`} gap={4} cross="start">
        <Heading title={localized('panel_hero.fullEffect')} full={full} bind={`${bind}.specialFull`} width={width} />
        <label bind={`${bind}.specialText`} color={colors.ink} {...text} />
      </column>
      <column bind={`${bind}.curse`} gap={4} cross="start">
        <Heading title={localized('panel_hero.curse')} width={width} />
        <label bind={`${bind}.curseText`} color={colors.ink} {...text} />
      </column>
    </column>
  );
};
