import { cfgMgr } from '../../core/cfgMgr';
import { FavoType } from '../../core/constants';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ClickSound } from '../../widgets/textButton';
import { favourColors } from './FavourBar';

/** Favour that a player should think about before he answers */
const MUCH = 100;

/** Something that the player may answer, and what the factions would think of it. */
export class AnswerButton extends Component {
  label_talk!: Label;
  favos_node!: Node;
  choose = (): void => {};

  init(text: string, favo: Record<string, number> | undefined, choose: () => void): void {
    this.choose = choose;
    this.label_talk.text = text;
    this.favos_node.active = !!favo;
    fill(this.favos_node, FavourPreview, Object.entries(favo ?? {}), (cell, preview) => cell.init(...preview));
  }
}

class FavourPreview extends Component {
  icon!: Sprite;
  label!: Label;

  init(faction: string, change: number): void {
    const { Icon, Name } = cfgMgr.getData('Organize')[faction]!;
    this.icon.frame = `force/${Icon}`;
    this.label.text = `${Name}:${change}`;
    this.label.node.color = favourColors[change > MUCH ? FavoType.good : change < -MUCH ? FavoType.bad : FavoType.nor];
  }
}

prefab(
  FavourPreview,
  <row gap={10}>
    <sprite bind="icon" width={34} height={34} />
    <label bind="label" size={25} bold />
  </row>,
);

prefab(
  AnswerButton,
  <button frame="UI/answer" width={702} height={112} onClick="choose" with={ClickSound}>
    <sprite frame="UI/answerQuill" width={54} height={54} pin={{ left: 24, centerY: 3 }} />
    <label
      bind="label_talk"
      {...onSheet.title}
      align="left"
      width={350}
      height={80}
      overflow="shrink"
      pin={{ left: 90, centerY: 3 }}
    />
    <column bind="favos_node" frame="UI/well" cross="end" padding={[12, 5, 16, 5]} pin={{ right: 20, centerY: 4 }} />
  </button>,
);
