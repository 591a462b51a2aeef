import { cfgMgr } from '../../core/cfgMgr';
import { EventType, eventMgr } from '../../core/eventMgr';
import type { TalentQuality, TalentRow } from '../../core/models/heroRows';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { clock, type Node, prefab, type Sprite, tween } from '../../engine';
import { gameScene } from '../../shell/gameScene';
import { fill } from '../../widgets/cells';
import { MOST_TALENTS } from '../wash/rules';
import { TalentPlace } from './TalentPlace';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickProp.extractChooseTalent': item_chooseTalent;
  }
}

/** Seconds after which a press opens the talent's card instead of choosing it */
const LONG = 0.5;
const SHRINKING = 0.1;

/** One of a hero's six places for talents. A tap chooses the talent there, a long press tells what it does. */
export class item_chooseTalent extends TalentPlace {
  badge!: Sprite;
  frame!: Sprite;
  icon!: Sprite;

  /** The screen that the place stands on; on "fallBack" nothing can be chosen. */
  nodeParentName = '';
  talentInof: TalentRow | null = null;
  rate: TalentQuality | null = null;
  talentPos = 0;
  /** The touch that is being told of has chosen the talent */
  chooseTalent = false;
  private pressedAt = 0;

  override onLoad(): void {
    this.node.onTouch({
      start: () => this.press(),
      end: () => this.release(),
      cancel: () => this.scaleTo(1),
    });
  }

  init(talent: number | null, index: number, screen = ''): void {
    this.nodeParentName = screen || 'page_extractTalent';
    this.propID = talent;
    this.index = index;
    this.showChange(talent, index);
  }

  showChange(talent: number | null, index: number): void {
    if (talent === null) return;
    const row = cfgMgr.getTelentByID(talent);
    this.talentPos = index;
    this.propID = talent;
    this.talentInof = row;
    this.rate = row.Quality;
    this.badge.frame = `UI/quality${row.Quality}`;
    this.frame.frame = resMgr.getTalentSpriteFrame(`${row.Quality}Q`);
    this.icon.frame = resMgr.getTalentSpriteFrame(row.IconName);
    this.unChoose();
  }

  /** Leaves the place empty. */
  hide(index: number): void {
    this.propID = null;
    this.index = index;
    this.badge.frame = this.frame.frame = this.icon.frame = null;
    this.unChoose();
  }

  private press(): void {
    this.pressedAt = clock.now;
    if (this.propID !== null) this.scaleTo(0.9);
  }

  private release(): void {
    const isTap = clock.now - this.pressedAt <= LONG;
    this.scaleTo(1);
    this.chooseTalent = false;
    if (this.propID !== null) {
      if (this.nodeParentName === 'fallBack' || !isTap) {
        gameScene.openPanel('panel_heroTalentIntro', { talentInof: this.talentInof! });
      } else {
        this.chooseAlone();
        this.chooseTalent = true;
      }
    }
    eventMgr.dispatchEvent(EventType.ClickProp, 'extractChooseTalent', this);
  }

  private scaleTo(scale: number): void {
    tween(this.node).to(SHRINKING, { scale }).start();
  }
}

/** Shows a hero's talents in its six places. */
export function showTalentPlaces(list: Node, hero: HeroRecord | null, screen?: string): void {
  const places = Array.from({ length: MOST_TALENTS }, (_, place) => hero?.t[place]);
  fill(list, item_chooseTalent, places, (cell, talent, i) => {
    if (talent) cell.init(talent, i, screen);
    else cell.hide(i);
  });
}

prefab(
  item_chooseTalent,
  <sprite frame="UI/slot" width={112} height={112}>
    <sprite bind="frame" width={88} height={88} />
    <sprite bind="icon" width={58} height={58} />
    <sprite bind="badge" scale={0.8} x={-26} y={40} />
    <sprite bindNode="nodeKuang" frame="UI/chosen" width={124} height={124} active={false} />
  </sprite>,
);
