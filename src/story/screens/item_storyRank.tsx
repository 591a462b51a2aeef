import { heroMgr } from '../../core/models/heroMgr';
import type { UsedHero } from '../../core/store/playerData';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import type { StoryRank } from '../../net/routes/runs';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { avatarOf, showAvatar } from '../../widgets/playerHead';
import { showPlace } from '../../widgets/ranking';
import { WoodButton } from '../../widgets/textButton';
import { readPass, STAGES } from '../chapters';

const STRIP = 420;
const SLIDE = 0.2;
/** How far face and number make room for the strip */
const ASIDE = 30;
/** Of the number, and while the strip is out */
const PLACE = { width: 96, narrow: 66 };
const sizes = { row: [160, 110, 110, 95], own: [120, 110, 110, 102] };

/** "第三章", "第五关": a chapter that has only begun shows the end of the one before. */
function progressTexts(topPass?: number): [string, string] {
  const { chapter = 1, won } = readPass(topPass);
  const hasBegun = won > 0 || chapter <= 1;
  const [shown, gate] = hasBegun ? [Math.max(1, chapter), Math.max(1, won)] : [chapter - 1, STAGES];
  return [languageMgr.nth(shown, 'chapter'), languageMgr.nth(gate, 'level')];
}

/** A player in the story's ranking. His heroes lie in a strip that slides out. */
export class item_storyRank extends Component {
  bg!: Sprite;
  medal!: Sprite;
  rankNode!: Node;
  rankLabel!: Label;
  headNode!: Node;
  head!: Sprite;
  nameLabel!: Label;
  chapterLabel!: Label;
  gateLabel!: Label;
  strip!: Node;
  heroes!: Node;

  /** From 0; absent while the player isn't ranked */
  rank?: number;
  isOpen = false;
  useHeroes: UsedHero[] = [];
  private places = { rank: 0, head: 0 };

  override onLoad(): void {
    this.places = { rank: this.rankNode.x, head: this.headNode.x };
  }

  init(_state: 'storyRank', entry: StoryRank, rank: number): void {
    this.show(entry, rank, `${rank + 1}`, sizes.row);
  }

  /** The player's own */
  initSelf(entry: StoryRank, rank?: number): void {
    const isRanked = rank !== undefined && rank <= 99;
    this.show(entry, rank, isRanked ? `${rank + 1}` : labelKit.text('page_storyRank.unranked'), sizes.own);
    if (!isRanked) this.rankLabel.size = 26;
  }

  private show(
    { userInfo, topPass, useHeroes }: StoryRank,
    rank: number | undefined,
    place: string,
    by: number[],
  ): void {
    this.rank = rank;
    this.useHeroes = useHeroes ?? [];
    showPlace(this.medal, this.rankLabel, rank, place, by);
    this.medal.node.active = true;
    showAvatar(this.head, avatarOf(userInfo));
    this.nameLabel.text = userInfo.name;
    [this.chapterLabel.text, this.gateLabel.text] = progressTexts(topPass);
    this.isOpen = false;
    this.strip.width = 0;
    for (const node of [this.strip, this.rankNode, this.rankLabel.node, this.headNode]) stopTweens(node);
    this.rankLabel.node.width = PLACE.width;
    this.rankNode.x = this.places.rank;
    this.headNode.x = this.places.head;
    this.showHeroes();
  }

  private showHeroes(): void {
    const records = this.useHeroes.map(([id, star, level, t]) => ({ ...heroMgr.getRawHeroData(id, star, level), t }));
    fill(this.heroes, item_heroHeadUI, records, (cell, hero) => cell.init(hero));
  }

  clickOftenHero(): void {
    this.isOpen = !this.isOpen;
    const { isOpen, places } = this;
    this.medal.node.active = !isOpen;
    const aside = isOpen ? ASIDE : 0;
    tween(this.strip)
      .to(SLIDE, { width: isOpen ? STRIP : 0 }, 'smooth')
      .start();
    tween(this.rankNode)
      .to(SLIDE, { x: places.rank - aside / 2 }, 'smooth')
      .start();
    tween(this.rankLabel.node)
      .to(SLIDE, { width: isOpen ? PLACE.narrow : PLACE.width }, 'smooth')
      .start();
    tween(this.headNode)
      .to(SLIDE, { x: places.head - aside }, 'smooth')
      .start();
  }
}

prefab(
  item_storyRank,
  <node width={718} height={104}>
    <sprite bind="bg" frame="UI/sheet" pin="fill" />
    <node bind="rankNode" x={-306}>
      <sprite bind="medal" width={92} height={92} />
      <label
        bind="rankLabel"
        size={40}
        bold
        outline="#552525"
        outlineWidth={6}
        width={PLACE.width}
        height={110}
        overflow="shrink"
      />
    </node>
    <node bind="headNode" x={-212}>
      <sprite frame="UI/slot" width={86} height={86} />
      <sprite bind="head" width={78} height={78} />
    </node>
    <label bind="nameLabel" {...onSheet.name} align="left" width={300} height={40} overflow="shrink" x={2} y={20} />
    <row gap={10} x={-148} y={-22} anchorX={0}>
      <label bind="chapterLabel" {...onSheet.note} align="left" width={168} height={34} overflow="shrink" />
      <label bind="gateLabel" {...onSheet.note} align="left" width={150} height={34} overflow="shrink" />
    </row>
    <mask bind="strip" width={0} height={98} x={221} anchorX={1}>
      <sprite frame="UI/light" color="#3A2A20" width={STRIP} height={98} anchorX={1} />
      <row bind="heroes" scale={0.58} gap={8} x={-STRIP + 8} anchorX={0} />
    </mask>
    <WoodButton
      name="clickOftenHero"
      text={localized('item_storyRank.heroes')}
      width={126}
      height={68}
      size={22}
      onClick="clickOftenHero"
      x={286}
    />
  </node>,
);
