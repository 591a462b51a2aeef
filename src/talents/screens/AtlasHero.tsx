import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import { HANDBOOK_STATES } from '../../core/constants';
import { notice } from '../../core/managers';
import type { HeroRow } from '../../core/models/heroRows';
import { resMgr } from '../../core/resMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { HeroKind } from '../../heroes/screens/HeroKind';
import { showHeroTags } from '../../heroes/screens/item_HeroTag';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { whenWide } from '../../widgets/place';
import { Ribbon } from '../../widgets/ribbon';
import { TextButton } from '../../widgets/textButton';
import { Token } from '../../widgets/token';

const WIDTH = 692;
const LAND = 396;

/** A page of the handbook with all that it tells of one hero. */
export class AtlasHero extends Component {
  land!: Sprite;
  portrait!: Sprite;
  symbol!: Sprite;
  space!: Label;
  heroName!: Label;
  reward!: Node;
  tags!: Node;
  kind!: HeroKind;
  stories!: Node;

  heroInof!: HeroRow;
  /** The player takes the reward for having met the hero. */
  claim = (): void => {};

  showHeroDes(hero: string, state: HANDBOOK_STATES): void {
    const row = cfgMgr.getHeroesInofById(hero);
    this.heroInof = row;
    this.node.active = true;
    this.reward.active = state === HANDBOOK_STATES.OWN;
    this.land.frame = `view/${hero}`;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${hero}`);
    this.symbol.frame = `UI/PEXJ_${row.Quality}`;
    this.space.text = `${row.Space}`;
    this.heroName.text = row.Name;
    showHeroTags(this.tags, row, 530);
    this.kind.init(row);
    fill(this.stories, storyMark, row.Story ?? [], (cell, _story, i) => cell.init(i, () => this.clickHeroStory(i)));
  }

  closeHeroDes(): void {
    this.node.active = false;
  }

  clickHeroStory(index: number): void {
    audioMgr.playOneShot('SE006');
    if (index > 0) notice('暂未解锁');
    else gameScene.openPanel('panel_heroStory', { heroId: this.heroInof.GSID, clickNum: '0' });
  }
}

/** Opens one of the hero's stories. */
class storyMark extends Component {
  text!: Label;
  lock!: Node;
  read = (): void => {};

  init(index: number, read: () => void): void {
    this.text.text = languageMgr.withBlank(labelKit.text('page_atlas.heroStroy')) + (index + 1);
    this.lock.active = index > 0;
    this.read = read;
  }
}

prefab(
  storyMark,
  <button name="story" frame="UI/buttonBrown" width={210} height={68} onClick="read">
    <label bind="text" {...onWood.name} width={150} height={40} overflow="shrink" y={3} />
    <sprite bindNode="lock" frame="UI/lock" scale={0.5} x={82} y={3} />
  </button>,
);

prefab(
  AtlasHero,
  <node width={WIDTH} active={false} block>
    <sprite frame="UI/fold" pin={{ left: -40, top: 0, bottom: 0 }} active={false} with={whenWide({ active: true })} />
    <box color="#F2E2BA" pin="fill" />
    <mask width={WIDTH} height={LAND} pin={{ top: 0, centerX: 0 }}>
      <sprite bind="land" />
      <sprite frame="effect/rays" opacity={130} width={620} height={620} y={20} />
    </mask>
    <node pin={{ top: 170, centerX: 0 }}>
      <Token bind="portrait" size={300} />
    </node>
    <Ribbon text="" bindLabel="heroName" width={420} pin={{ top: 312, centerX: 0 }} />
    <sprite bind="symbol" width={92} height={92} pin={{ left: 18, top: 18 }} />
    <row frame="UI/plaque" height={62} padding={[16, 0, 16, 0]} gap={10} pin={{ left: 14, top: 226 }}>
      <label {...onWood.text} color={colors.gold} with={localized('page_atlas.propleDes')} />
      <label bind="space" size={32} bold color="#FFFFFF" />
    </row>
    <sprite frame="UI/close" name="closeHeroDes" reach={20} pin={{ right: 16, top: 16 }} onClick="closeHeroDes" />
    <node bind="reward" pin={{ right: 88, top: 256 }}>
      <sprite frame="UI/halo" width={216} height={134} />
      <TextButton
        text={localized('page_atlas.claim')}
        width={150}
        height={80}
        size={36}
        name="gainHeroAward"
        onClick="claim"
      />
    </node>
    <label {...onSheet.heading} with={localized('page_atlas.tittle')} pin={{ left: 6, top: 420 }} />
    <row bind="tags" gap={8} anchorX={0} pin={{ left: 138, top: 410 }} />
    <prefab is={HeroKind} bind="kind" pin={{ top: 482, centerX: 0 }} />
    <row bind="stories" gap={10} pin={{ bottom: 18, centerX: 0 }} />
  </node>,
);
