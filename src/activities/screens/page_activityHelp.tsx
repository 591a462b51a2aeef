/*
 * Lists the things in the pool with their chances. Each time the page is shown, groupPool gathers
 * the places that readPool gives, the weights of each group's places are added up, and fill makes
 * one OddsRow per group. The name in a row comes from nameOf, which picks the config table by the
 * reward's type.
 */
import { cfgMgr } from '../../core/cfgMgr';
import type { RewardEntry } from '../../core/records';
import { Component, type Label, type Node, prefab } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Paragraph } from '../../widgets/message';
import { page } from '../../widgets/page';
import { Parchment } from '../../widgets/parchment';
import { groupPool, readPool } from '../pool';
import { Storm } from './Storm';

const DESCRIPTION = 91302;
/** The props that stand for a hero nobody knows yet, by quality */
const randomHeroes: Record<string, number> = { UR: 811, SSR: 812, SR: 813, R: 814, N: 815 };

class OddsRow extends Component {
  nameLabel!: Label;
  chanceLabel!: Label;

  init(name: string, chance: string): void {
    this.nameLabel.text = name;
    this.chanceLabel.text = chance;
  }
}

/** How likely each thing is to come out of the full jar. */
export class page_activityHelp extends page {
  Title2!: Label;
  description!: Label;
  table!: Node;

  override onShow(_record: object = {}): void {
    super.onShow();
    const text = cfgMgr.getData('Endlessactive')[DESCRIPTION]?.txt;
    // Without a configured text the label keeps what it had.
    if (text) this.description.text = text;
    this.Title2.text = labelKit.text('page_recruit.showRate');
    const odds = cfgMgr.getData('towerEquipSettings').drawPoolProbs.Settings;
    fill(this.table, OddsRow, groupPool(readPool()), (row, group) => {
      // place counts from 0 and the odds from 1, so place 0 reads odds[1]. A place without odds
      // adds 0.
      const sum = group.reduce((total, { place }) => total + (odds[place + 1] ?? 0), 0);
      // Weights are hundredths of a percent: two places with 150 and 100 make 250, shown as 2.5%.
      // The first reward names the whole group, so a group must not be empty.
      row.init(nameOf(group[0]!.reward), `${sum / 100}%`);
    });
  }
}

function nameOf({ type, ID, num, quality, data }: RewardEntry): string {
  // A missing config row is logged and gives an empty name, so the rest of the table is still
  // drawn.
  const named = (row: { Name: string } | undefined, kind: string, count = '') => {
    if (!row) console.log(`${kind}Inof is null`);
    return row ? row.Name + count : '';
  };
  switch (type) {
    case 'prop':
      // The count is left out when num is 0 or missing, unlike for equips, which always show it.
      return named(cfgMgr.getData('Props')[ID], 'prop', num ? `×${num}` : '');
    case 'hero':
      // A random hero has no row among the heroes, so a prop chosen by quality lends its name: SSR
      // takes that of prop 812.
      return ID === 'random'
        ? named(cfgMgr.getData('Props')[randomHeroes[quality]!], 'prop')
        : named(cfgMgr.getHeroesInofById(ID), 'hero');
    case 'certainHero':
      // Here the hero is found by the GSID in data, not by the reward's ID.
      return named(cfgMgr.getHeroesInofById(data.GSID), 'hero');
    case 'equip':
      return named(cfgMgr.getData('equips')[ID], 'equip', `×${num}`);
    // A type not handled above still gets a row, under a general label, and is logged.
    default:
      console.log('Unknown kind in the pool:', type);
      return labelKit.text('page_castle.unknown');
  }
}

/**
 * Text too long for its column shrinks instead of running into the next one.
 */
const row = { ...onSheet.text, height: 40, overflow: 'shrink' } as const;

prefab(
  OddsRow,
  <node width={560} height={50}>
    <label bind="nameLabel" {...row} align="left" width={380} x={-90} />
    <label bind="chanceLabel" {...row} align="right" bold width={150} x={205} />
    <sprite frame="UI/divider" width={560} height={3} y={-24} />
  </node>,
);

prefab(
  page_activityHelp,
  <node pin="fill" block>
    <Storm />
    <node name="panel" pin="fill">
      <Parchment
        title={localized('page_recruit.showRate')}
        bindTitle="Title2"
        width={680}
        height={1080}
        onClose="closeClick"
      >
        <Paragraph
          bind="description"
          width={580}
          height={170}
          size={25}
          lineHeight={38}
          pin={{ top: 110, centerX: 0 }}
        />
        <node width={560} height={44} pin={{ top: 296, centerX: 0 }}>
          <label with={localized('page_storyDungeons.reward')} {...onSheet.heading} pin={{ left: 0, centerY: 0 }} />
          <label with={localized('panel_showRate.tittleRate')} {...onSheet.heading} pin={{ right: 0, centerY: 0 }} />
        </node>
        <scroll width={580} height={660} pin={{ top: 346, centerX: 0 }} bar="UI/scrollbar">
          <column bind="table" width={560} gap={4} />
        </scroll>
      </Parchment>
    </node>
  </node>,
);
