import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type ScrollView, Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { Shade } from '../../widgets/shade';
import { showTab } from '../../widgets/showTab';
import { WoodButton } from '../../widgets/textButton';
import { Token } from '../../widgets/token';

/** Characters that one label takes */
const LONGEST = 1117;

interface StoryData {
  heroId: string | number;
  /** The story's button that is chosen */
  clickNum: string;
}

/** Where a hero comes from. Only its first story can be read. */
export class panel_heroStory extends panel {
  heroName!: Label;
  portrait!: Sprite;
  quality!: Sprite;
  space!: Label;
  buttons!: Node;
  view!: ScrollView;
  pieces!: Node;

  override onShow({ heroId, clickNum }: StoryData): void {
    super.onShow();
    const { Name, Quality, Space, Story = [] } = cfgMgr.getHeroesInofById(heroId);
    this.heroName.text = Name;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${heroId}`);
    this.quality.frame = `UI/PEXJ_${Quality}`;
    this.space.text = `${Space}`;
    fill(this.buttons, storyButton, Story, (cell, _story, i) => {
      cell.init(i, String(i) === clickNum, () => this.clickHeroStory(i));
    });
    this.showStory(Story[0] ? cfgMgr.getData('heroTxt')[Story[0]]!.txt : '');
  }

  private showStory(story: string): void {
    const text = story && toolMgr.testIndent(story);
    const pieces = Array.from({ length: Math.ceil(text.length / LONGEST) }, (_, i) =>
      text.slice(i * LONGEST, (i + 1) * LONGEST),
    );
    fill(this.pieces, storyText, pieces, (cell, piece) => (cell.text.text = piece));
    this.view.scrollTo({ y: 0 });
  }

  clickHeroStory(index: number): void {
    audioMgr.playOneShot('SE006');
    if (index > 0) this.notice('暂未解锁');
    else this.view.scrollTo({ y: 0 });
  }
}

const WIDTH = 580;

class storyText extends Component {
  text!: Label;
}

prefab(storyText, <label bind="text" {...onSheet.text} lineHeight={43} align="left" width={WIDTH} overflow="wrap" />);

/** One of the hero's stories */
class storyButton extends Component {
  text!: Label;
  lock!: Node;
  read = (): void => {};

  init(index: number, isChosen: boolean, read: () => void): void {
    this.text.text = languageMgr.withBlank(labelKit.text('panel_heroStory.heroStroy')) + (index + 1);
    showTab(this.getComponent(Sprite)!, isChosen);
    this.lock.active = index > 0;
    this.read = read;
  }
}

prefab(
  storyButton,
  <sprite frame="UI/tab" width={204} height={68} onClick="read">
    <label bind="text" size={26} bold width={140} height={40} overflow="shrink" />
    <sprite bindNode="lock" frame="UI/lock" scale={0.5} x={82} />
  </sprite>,
);

prefab(
  panel_heroStory,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment title="" bindTitle="heroName" width={710} height={1000}>
      <node width={220} height={220} pin={{ top: 112, centerX: 0 }}>
        <Token bind="portrait" size={260} />
      </node>
      <sprite bind="quality" pin={{ left: 80, top: 170 }} />
      <row gap={10} pin={{ right: 70, top: 200 }}>
        <label {...onSheet.note} with={localized('panel_heroStory.propleDes')} />
        <label bind="space" {...onSheet.title} />
      </row>
      <row bind="buttons" gap={8} pin={{ top: 358, centerX: 0 }} />
      <sprite frame="UI/inset" width={640} pin={{ top: 426, bottom: 130, centerX: 0 }}>
        <scroll bind="view" width={WIDTH + 20} pin={{ top: 18, bottom: 18, centerX: 0 }} bar="UI/scrollbar">
          <column bind="pieces" anchorY={1} />
        </scroll>
      </sprite>
      <WoodButton text={localized('other.close')} width={220} pin={{ bottom: 36, centerX: 0 }} onClick="closeClick" />
    </Parchment>
  </node>,
);
