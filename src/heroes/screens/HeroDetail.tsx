/*
 * Fills a sheet with one hero's name, quality, skill icons, attributes and talents, and moves it
 * in and out of view. A tap in a list comes in through clickHero, which puts the sheet back at its
 * hidden start, writes the new hero into it and lets it slide. Each motion stops the one before
 * it, because they share the sheet's x and its active flag.
 */
import { audioMgr } from '../../core/audioMgr';
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { showSkillIcons } from '../skillIcons';
import { heroAttri } from './HeroAttris';
import { talentsOf } from './item_HeroTalent';
import { item_talent } from './item_talent';

/**
 * The sheet is 730 wide, so a shift of 1000 leaves no overlap with its resting place at x 0.
 */
const OUTSIDE = 1000;
const SLIDING = 0.2;

/** What there is to know of the hero who was tapped in a list. It slides in from the right. */
export class HeroDetail extends Component {
  sheet!: Node;
  quality!: Sprite;
  symbol!: Sprite;
  nameLabel!: Label;
  skills: Sprite[] = [];
  attris!: Node;
  talents!: Node;

  clickHero(hero: HeroRecord): void {
    audioMgr.playOneShot('SE006');
    // Needed also while the sheet is open or on its way out: the end of a running leave would
    // otherwise hide the hero chosen just now.
    this.backInfo();
    this.refreshHeroDes(hero);
    this.sheet.active = true;
    tween(this.sheet).to(SLIDING, { x: 0 }, 'smooth').start();
  }

  /** Slides out again. */
  leave(): void {
    stopTweens(this.sheet);
    // The sheet stays active until the tween is over, or it would vanish instead of sliding.
    tween(this.sheet)
      .to(SLIDING, { x: OUTSIDE }, 'smooth')
      .call(() => this.backInfo())
      .start();
  }

  /** Moves out of sight. */
  backInfo(): void {
    stopTweens(this.sheet);
    this.sheet.x = OUTSIDE;
    this.sheet.active = false;
  }

  refreshHeroDes(hero: HeroRecord): void {
    const row = heroMgr.getHeroRow(hero);
    this.nameLabel.text = row.Name;
    this.quality.frame = `UI/quality${row.Quality}`;
    this.symbol.frame = `UI/PEXJ_${row.Quality}`;
    showSkillIcons(this.skills, row);
    const rolls = heroMgr.getLiftedRolls(hero);
    const attris = heroMgr.countAttris(hero);
    // Rolls are matched by index and amounts by key, so the rolls must come in the order of
    // heroDataDes.a.
    fill(this.attris, heroAttri, heroDataDes.a, (cell, key, i) => cell.init(key, attris[key], rolls[i]!));
    fill(this.talents, item_talent, talentsOf(hero), (cell, talent) => cell.init(talent));
  }
}

prefab(
  HeroDetail,
  <node width={730} height={560}>
    <sprite bindNode="sheet" frame="UI/panel" width={730} height={560} x={OUTSIDE} active={false} block>
      <sprite bind="symbol" width={92} height={92} pin={{ left: 24, top: 18 }} />
      <label
        bind="nameLabel"
        {...onSheet.title}
        align="left"
        width={260}
        height={46}
        overflow="shrink"
        pin={{ left: 128, top: 20 }}
      />
      <sprite bind="quality" pin={{ left: 126, top: 70 }} />
      <row gap={12} pin={{ right: 28, top: 20 }}>
        {[0, 1, 2].map(() => (
          <sprite bind="skills" width={88} height={88} />
        ))}
      </row>
      <grid bind="attris" width={686} columns={2} gap={8} lineGap={6} pin={{ top: 122, centerX: 0 }} />
      <row bind="talents" gap={10} pin={{ left: 24, bottom: 24 }} />
    </sprite>
  </node>,
);
