import { table } from '../../src/core/tables';
import type { StepRow } from '../../src/shell/guideRows';
import { controls, type Step, tutorials } from '../tutorials';

/** Erika, who runs the adventurers' guild */
const SPEAKER = '20001';

/** The speaker stands behind her words, low on the screen or above the controls at its foot. */
const places = {
  low: { IntroPanelPos: [0, -410], heroPos: [160, -185] },
  high: { IntroPanelPos: [0, 170], heroPos: [160, 395] },
} satisfies Record<string, Pick<StepRow, 'IntroPanelPos' | 'heroPos'>>;

function row([text, control]: Step): StepRow {
  const common = { GuidingWord: [text], IconId: SPEAKER };
  if (!control) return { ...common, ...places.low, Path: '', MaskPos: [0, 0], MaskSize: [0, 0] };
  const { path, at, press } = controls[control];
  return {
    ...common,
    ...places[at],
    Path: path,
    // Without its control a step must not lock the player out.
    MaskPos: [0, 0],
    MaskSize: press ? [750, 2000] : [0, 0],
    ...(press && { DynamicEffect: 1, StepType: 1 }),
  };
}

export default table(
  'Step',
  Object.fromEntries(
    Object.entries(tutorials).flatMap(([id, { steps }]) =>
      steps.map((step, index) => [`${id}_${index + 1}`, row(step)]),
    ),
  ),
);
