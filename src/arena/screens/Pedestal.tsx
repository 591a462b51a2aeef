import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { placeText, pointsText, shieldOf, standardOf } from '../division';

/** Of a column's height, once the place shows beneath the points */
const ABOVE_PLACE = -8;

/** A division with its points, on the sand of the arena. */
export class Pedestal extends Component {
  standard!: Sprite;
  shield!: Sprite;
  caption!: Label;
  scoreRow!: Node;
  rankRow!: Node;
  score!: Label;
  rank!: Label;

  show(caption: string, division: number, points: number, place?: number): void {
    this.caption.text = caption;
    this.standard.frame = standardOf(division);
    this.shield.frame = shieldOf(division);
    this.score.text = pointsText(points);
    this.rank.text = placeText(place);
  }

  /** From then on the place matters too. */
  showPlace(): void {
    this.rankRow.active = true;
    this.scoreRow.position = { x: 0, y: ABOVE_PLACE };
  }
}

const Row = ({ name, text, y }: { name: 'score' | 'rank'; text: 'score' | 'rank'; y: number }) => (
  <node bind={`${name}Row`} width={186} height={44} y={y} active={name === 'score'}>
    <label
      {...onSheet.note}
      size={24}
      width={70}
      align="left"
      height={36}
      overflow="shrink"
      with={localized(`page_mainArena.${text}`)}
      pin={{ left: 8, centerY: 0 }}
    />
    <label
      bind={name}
      {...onSheet.title}
      align="right"
      width={104}
      height={44}
      overflow="shrink"
      pin={{ right: 8, centerY: 0 }}
    />
  </node>
);

prefab(
  Pedestal,
  <node width={232} height={420}>
    <sprite bind="standard" width={214} height={268} pin={{ top: 0, centerX: 0 }} />
    <sprite bind="shield" pin={{ top: 54, centerX: 0 }} />
    <sprite frame="UI/pedestal" pin={{ left: 0, right: 0, top: 264, bottom: -60 }}>
      <label bind="caption" {...onSheet.name} height={40} width={200} overflow="shrink" pin={{ top: 4, centerX: 0 }} />
    </sprite>
    <node y={-130}>
      <Row name="score" text="score" y={-30} />
      <Row name="rank" text="rank" y={-50} />
    </node>
  </node>,
);
