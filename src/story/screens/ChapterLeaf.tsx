import { Component, type Label, type Node, prefab, type RichText, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { Blink } from '../../widgets/Blink';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { chapterRow } from '../chapters';
import { describeTopic, inBrief } from '../runTexts';

const FADE = 0.4;
/** The chapter of the well that speaks */
const WELL = 3;

/** In wide windows the scene lies within the page, whose edge shows around it. */
const INSET = whenWide({ top: 14, centerX: -374, scale: 0.98 });

/** A chapter as its book tells of it: a scene that stands up from the page, and below it the chapter's rules. */
export class ChapterLeaf extends Component {
  /** What shows, and over it what comes next */
  scene!: Sprite;
  nextScene!: Sprite;
  lids!: Node;
  title!: Label;
  nameLabel!: Label;
  limit!: Label;
  runeLimit!: Label;
  feature!: RichText;

  show(chapter: number, isFading = false): void {
    const { Icon, Chapter, name, limit } = chapterRow(chapter)!;
    const frame = `UI/${Icon}`;
    this.title.text = Chapter;
    this.nameLabel.text = name;
    this.limit.text = `${limit.star}${labelKit.text('page_storyPageReward.stars')}${limit.level}${labelKit.text('page_storyPageReward.level')}`;
    this.runeLimit.text = `${limit.runeLimit}%`;
    const heading = labelKit.text('page_storyPageReward.specificTittle');
    this.feature.text = `<color=#B4541C>${heading}</color>  ${describeTopic(chapter, inBrief)}`;
    const { scene, nextScene } = this;
    stopTweens(nextScene.node);
    const settle = () => {
      scene.frame = frame;
      this.lids.active = chapter === WELL;
      nextScene.node.opacity = 0;
    };
    if (!isFading) {
      settle();
      return;
    }
    nextScene.frame = frame;
    tween(nextScene.node).to(FADE, { opacity: 255 }, 'quadIn').call(settle).start();
  }
}

prefab(
  ChapterLeaf,
  <node width={700} height={610}>
    <sprite bind="scene" width={700} height={480} pin={{ top: 0, centerX: 0 }} with={INSET}>
      <sprite bindNode="lids" frame="UI/wellAsleep" y={-131} with={Blink} />
    </sprite>
    <sprite bind="nextScene" width={700} height={480} pin={{ top: 0, centerX: 0 }} with={INSET} />
    <column cross="start" gap={2} pin={{ top: 18, left: 22 }} with={whenWide({ top: 28, left: -346 })}>
      <label bind="title" {...onPicture.text} size={27} bold outlineWidth={5} />
      <label bind="nameLabel" {...onPicture.title} />
    </column>
    <node width={700} height={100} pin={{ top: 506, centerX: 0 }} with={whenWide({ top: 20, centerX: 372 })}>
      <row gap={6} pin={{ left: 26, top: 0 }}>
        <label {...onSheet.note} with={localized('page_storyPageReward.detail')} />
        <label bind="limit" {...onSheet.text} bold />
        <label {...onSheet.note} with={localized('page_storyPageReward.runeDetail')} />
        <label bind="runeLimit" {...onSheet.text} bold />
      </row>
      <rich
        bind="feature"
        size={25}
        color={colors.ink}
        align="left"
        valign="top"
        width={650}
        height={66}
        overflow="shrink"
        pin={{ left: 26, top: 44 }}
      />
    </node>
  </node>,
);
