import { cfgMgr } from '../../core/cfgMgr';
import { EventType } from '../../core/eventMgr';
import { sum } from '../../core/sum';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { PlainGround } from '../../widgets/backdrop';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Paragraph } from '../../widgets/message';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { isWide, whenWide } from '../../widgets/place';
import { ClickSound } from '../../widgets/textButton';
import { veinMgr } from '../veinMgr';
import { DungeonFoot } from './DungeonFoot';
import { HEIGHT, item_vein, veins } from './item_vein';
import { type Tray, TraySheet } from './tray';

const LAYERS = 10;
/** From the head of the page to the first stratum, and from one to the next; the land lies over the first */
const DEPTH = 267;
const STEP = 424;
/** How much nearer a wide window shows the rift, if two mines have room there with the shaft between them */
const NEAR = 1.25;
const ABREAST = 1600;
const FAR_OUT = 5250;

/** The great rift: its mines lie one below another, in wide windows side by side. */
export class page_vein extends page {
  ground!: Node;
  veinParent!: Node;
  ruleNode!: Tray;
  ruleParent!: Node;
  labelGoldNum!: Label;
  labelDiamondNum!: Label;
  /** In which the record on show was asked for */
  private week = 0;

  override start(): void {
    const { goldVein, diamondVein } = cfgMgr.getData('dungeonSettings');
    const costs = goldVein.Settings.costPower!;
    fill(this.ruleParent, veinRule, Array(LAYERS).fill(0), (row, _, layer) => {
      row.init(layer + 1, sum(costs.slice(0, layer + 1)));
    });
    this.labelGoldNum.text = `${goldVein.Settings.layerGet}`;
    this.labelDiamondNum.text = `${diamondVein.Settings.layerGet}`;
    this.addEvent(EventType.Asserts, 'refreshAsserts', () => this.initVeinList());
  }

  override onShow(): void {
    super.onShow();
    this.closeRule();
    this.week = toolMgr.getMondayTime();
    veinMgr.judgeWeekUpdate(() => this.initVeinList());
  }

  override onReturn(): void {
    this.initVeinList();
  }

  initVeinList(): void {
    fill(this.veinParent, item_vein, veins, (cell, kind) => {
      cell.init(kind);
      cell.onInto = (enter) => this.inThisWeek(enter);
    });
    this.layStrata();
  }

  /** A new week may have begun since the page opened. */
  private inThisWeek(enter: () => void): void {
    const week = toolMgr.getMondayTime();
    if (week === this.week) {
      enter();
      return;
    }
    this.week = week;
    this.ask(
      (known) => veinMgr.judgeWeekUpdate(known),
      () => {
        this.initVeinList();
        enter();
      },
    );
  }

  override onWindow(): void {
    this.layStrata();
  }

  private layStrata(): void {
    const { width, height } = this.node;
    const wide = isWide();
    this.ground.scale = wide ? Math.min(NEAR, width / ABREAST) : Math.min(1, height / 1624);
    this.ground.y = height / 2;
    const half = width / this.ground.scale / 2;
    this.veinParent.children.forEach((card, i) => {
      const isHalf = wide && i < 2;
      card.x = isHalf ? (i - 0.5) * half : 0;
      card.y = -DEPTH - HEIGHT / 2 - (wide ? Math.floor(i / 2) : i) * STEP;
      card.getComponent(item_vein)!.spread(isHalf ? half : FAR_OUT);
    });
  }

  clickRule(): void {
    this.ruleNode.open();
  }

  closeRule(): void {
    this.ruleNode.close();
  }
}

/** What a layer is worth, and what it takes to get there. */
class veinRule extends Component {
  label_wave!: Label;
  label_rewardNum!: Label;
  label_cost!: Label;

  init(layer: number, cost: number): void {
    this.label_wave.text = this.label_rewardNum.text = `${layer}`;
    this.label_cost.text = `${cost}`;
  }
}

const COLUMN = 200;

prefab(
  veinRule,
  <row>
    {(['label_wave', 'label_rewardNum', 'label_cost'] as const).map((field) => (
      <label bind={field} {...onSheet.text} width={COLUMN} height={34} />
    ))}
  </row>,
);

const Share = ({ text, bind }: { text: 'labelGold' | 'labelDiamond'; bind: string }) => (
  <row gap={6}>
    <label {...onSheet.text} with={localized(`page_vein.${text}`)} />
    <label bind={bind} {...onSheet.name} />
  </row>
);

prefab(
  page_vein,
  <node pin="fill" block>
    <PlainGround color="#2B2446" />
    <node name="panel" bind="ground">
      <node bind="veinParent" />
      <sprite
        frame="UI/shaft"
        tiled
        width={96}
        height={600}
        y={-480}
        active={false}
        with={whenWide({ active: true })}
      />
      <sprite frame="UI/rift" tiled width={7500} height={330} anchorY={1} />
      <sprite frame="UI/winch" x={301} y={-205} with={whenWide({ x: 0 })} />
    </node>
    <PageTitle text={localized('page_vein.desTittle')} />
    <DungeonFoot>
      <button
        name="clickRule"
        frame="UI/question"
        onClick="clickRule"
        with={ClickSound}
        pin={{ right: 26, centerY: 0 }}
      />
    </DungeonFoot>
    <TraySheet bind="ruleNode" title={localized('page_vein.labelDes')} height={1180} onClose="closeRule">
      <scroll width={690} height={1050} pin={{ top: 104, centerX: 0 }} bar="UI/scrollbar">
        <column width={680} gap={14} padding={[10, 0, 40, 0]}>
          <label {...onSheet.heading} with={localized('page_vein.labelDes1')} />
          <row>
            {(['tittleTime', 'tittleName', 'tittleResult'] as const).map((key) => (
              <label
                {...onSheet.note}
                width={COLUMN}
                height={34}
                overflow="shrink"
                with={localized(`page_vein.${key}`)}
              />
            ))}
          </row>
          <column bind="ruleParent" gap={4} />
          <Share text="labelGold" bind="labelGoldNum" />
          <Share text="labelDiamond" bind="labelDiamondNum" />
          <label {...onSheet.small} with={localized('page_vein.labelGoldTips')} />
          <sprite frame="UI/divider" width={600} />
          <label {...onSheet.heading} with={localized('page_vein.labelDes2')} />
          <Paragraph width={630} height={400} size={25} lineHeight={36} with={localized('page_vein.rules')} />
        </column>
      </scroll>
    </TraySheet>
  </node>,
);
