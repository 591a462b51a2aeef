import { cfgMgr } from '../../core/cfgMgr';
import { heroMgr } from '../../core/models/heroMgr';
import type { Quality } from '../../core/models/heroRows';
import { dataMgr } from '../../core/store/dataMgr';
import { sum } from '../../core/sum';
import { Component, type Label, type Node, prefab } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { drawRules } from '../recruit/pools';

const WIDTH = 640;

/** How likely a draw brings each quality, and each hero. */
export class panel_showRate extends panel {
  lines!: Node;
  rules!: Label;
  blocks!: Node;

  override onShow(): void {
    super.onShow();
    const level = dataMgr.getNPCBuff('adventurers')?.OB117 ?? 0;
    const { drawHeroQuality, drawHeroProb } = heroMgr.settings.HotelDrawHeroes.Settings.draw[level]!;
    const rates = drawHeroQuality.map((quality, i) => ({ quality, rate: drawHeroProb[i]! / sum(drawHeroProb) }));
    const [draw, chance] = languageMgr.getManyStateInfo('panel_showRate', 'copyLabel');
    fill(this.lines, RateLine, rates, (cell, { quality, rate }, i) => {
      cell.text.text = `${i + 1}、${quality} ${draw}${quality}${chance} ${percent(rate)}`;
    });
    this.rules.text = drawRules();
    fill(this.blocks, RateBlock, rates, (cell, { quality, rate }) => cell.show(quality, rate));
  }
}

const percent = (rate: number): string => `${(100 * rate).toFixed(2)}%`;

/** What a quality's share of all draws is. */
class RateLine extends Component {
  text!: Label;
}

/** All heroes of a quality. */
class RateBlock extends Component {
  title!: Label;
  rows!: Node;

  show(quality: Quality, rate: number): void {
    const { heroes, probs } = heroMgr.settings.NewDrawHeroes.Settings[quality];
    this.title.text = quality;
    fill(this.rows, item_heroRate, heroes, (cell, id, i) => cell.init(id, (probs[i]! / sum(probs)) * rate));
  }
}

/** A hero, and how likely he comes. */
export class item_heroRate extends Component {
  nameLabel!: Label;
  space!: Label;
  rate!: Label;

  init(id: string, rate: number): void {
    const { Name, Space } = cfgMgr.getHeroesInofById(id);
    this.nameLabel.text = Name;
    this.space.text = String(Space);
    this.rate.text = ` ${percent(rate)}`;
  }
}

const cell = { ...onSheet.text, height: 36, overflow: 'shrink' } as const;
const columns = [
  { x: -170, width: 270 },
  { x: 60, width: 120 },
  { x: 220, width: 150 },
];

prefab(
  item_heroRate,
  <node width={WIDTH} height={44}>
    <label bind="nameLabel" {...cell} {...columns[0]} />
    <label bind="space" {...cell} {...columns[1]} />
    <label bind="rate" {...cell} {...columns[2]} />
  </node>,
);

const text = {
  ...onSheet.text,
  size: 25,
  lineHeight: 36,
  align: 'left',
  width: WIDTH - 40,
  overflow: 'wrap',
} as const;

prefab(RateLine, <label bind="text" {...text} />);

prefab(
  RateBlock,
  <column frame="UI/inset" width={WIDTH} padding={[0, 16, 0, 16]}>
    <row gap={8}>
      <label {...onSheet.note} with={localized('panel_showRate.tittle')} />
      <label bind="title" {...onSheet.name} />
    </row>
    <node width={WIDTH} height={50}>
      {(['tittleName', 'tittleSpace', 'tittleRate'] as const).map((head, i) => (
        <label {...cell} {...columns[i]} bold color={colors.faded} with={localized(`panel_showRate.${head}`)} />
      ))}
    </node>
    <column bind="rows" />
  </column>,
);

const Heading = ({ of }: { of: 'detailTittle1' | 'detailTittle2' | 'detailTittle3' }) => (
  <label {...onSheet.heading} with={localized(`panel_showRate.${of}`)} />
);

prefab(
  panel_showRate,
  <Dialog title={localized('panel_showRate.top')} width={710} height={1180}>
    <scroll width={WIDTH} bar="UI/scrollbar" pin={{ top: 112, bottom: 120, centerX: 0 }}>
      <column width={WIDTH} gap={18} padding={[0, 10, 0, 20]} anchorY={1}>
        <Heading of="detailTittle1" />
        <column bind="lines" gap={10} />
        <Heading of="detailTittle2" />
        <label bind="rules" {...text} />
        <Heading of="detailTittle3" />
        <column bind="blocks" gap={18} />
      </column>
    </scroll>
    <BackButton pin={{ bottom: 34, centerX: 0 }} />
  </Dialog>,
);
