import type { StoryChapterRow } from '../../battle/gateRows';
import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { exchangeSort } from '../../core/exchangeSort';
import { type GateData, zipTool } from '../../core/gateData';
import { countBonds } from '../../core/models/bonds';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { BeatenEnemy } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { wholePower } from '../../core/wholePower';
import { type Children, type Label, type Node, type Sprite, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { item_teamTag } from '../../troops/screens/item_teamTag';
import { item_troopHero } from '../../troops/screens/item_troopHero';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import type { Ground } from '../../widgets/ground';
import { page } from '../../widgets/page';
import { ClickSound } from '../../widgets/textButton';
import { chapterRow, readPass, STAGES } from '../chapters';
import { ENDLESS_ROOM_TYPES, endLessMgr } from '../endLessMgr';
import { describeEnemyBuff } from '../runTexts';
import { stroyMgr } from '../stroyMgr';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.enemyTroopHero': Node;
  }
}

/** An enemy where it will stand, as hurt as the last attempt left it */
type Enemy = HeroRecord & { x: number; y: number; hp: number };

/** The room in which the player fights a mirror of his own team, at the last gate of the story */
const MIRROR_ROOM = 2013;
const MIRROR_PASS = 2009;
const LAST_GATE = 9;
const CELL = 50;
/** The enemies' rows begin beyond the field's middle. */
const MIDDLE_ROW = 18;
/** What lies between the cells of a mirror's two halves */
const MIRROR = { x: 14, y: 30 };
/** Seconds between two who come in, and of the way to their places */
const INTERVAL = 0.1;
const COMING = 0.6;

const floors = {
  [ENDLESS_ROOM_TYPES.NORMAL]: 'Normal',
  [ENDLESS_ROOM_TYPES.ELITE]: 'Elite',
  [ENDLESS_ROOM_TYPES.BOSS]: 'BOSS',
} as const;

/** Shows who waits at a run's next gate. */
export abstract class runPreview extends page {
  upperBlock!: Node;
  floorBoard!: Ground;
  placeLabel!: Label;
  gateLabel!: Label;
  enemyFight!: Label;
  /** Its origin is that of the field's cells */
  enemyLayer!: Node;
  enemyTagRow!: Node;
  enemyBuff!: Node;
  enemyBuffSheet!: Node;
  enemyBuffName!: Label;
  enemyBuffText!: Label;
  enemyBuffIcons: Sprite[] = [];

  state: 'story' | 'endless' = 'story';
  enemyList: Enemy[] = [];
  /** Points in each bond, and the bonds that come of them */
  enemyTags: Record<string, number> = {};
  enemyWorkTags: WorkTag[] = [];
  /** The room's row; empty where a mirror waits */
  roomData: { Enemy?: string } = {};
  gateInfo: GateData | null = null;

  /** Gates won in the chapter, and the chapter */
  protected get storyPlace(): { chapter: number; gate: number } {
    const { chapter, won } = readPass(dataMgr.getStoryData().todayPass);
    return { chapter, gate: won };
  }

  showEnemies(): void {
    if (this.state === 'story') this.countEnemyData();
    else this.countEndlessEnemyData();
    this.refreshEnemyTag();
    this.spwanEnemy();
  }

  countEnemyData(): void {
    this.clearEnemies();
    const { chapter, gate } = this.storyPlace;
    const row = chapterRow(chapter)!;
    const room = stroyMgr.getEnemyInfoID();
    this.floorBoard.land = row.Floor;
    this.placeLabel.text = languageMgr.translate(`第${chapter}章 ${row.name}`);
    this.gateLabel.text = languageMgr.translate(`第${gate + 1}关`);
    if (room === MIRROR_ROOM) {
      this.roomData = {};
      this.enemyFight.text = '--';
      this.initCopyEnemyData();
      return;
    }
    this.enemyFight.text = toolMgr.fixFightNum(powerOf(row, gate));
    this.takeRoom(cfgMgr.getData('storyGates')[room!], stroyMgr.getEnemyInfo());
  }

  countEndlessEnemyData(): void {
    this.clearEnemies();
    const enemyInfo = dataMgr.getEndlessData()?.enemyInfo;
    const row = enemyInfo && cfgMgr.getData('EndlessGates')[enemyInfo.roomID!];
    if (!row) return;
    const kind = floors[dataMgr.getEndlessNowRoomData()?.t as keyof typeof floors];
    if (kind) this.floorBoard.land = cfgMgr.getData('EndlessSettings').Floor.Settings[kind];
    const layer = dataMgr.getEndlessNowLayer();
    this.placeLabel.text = languageMgr.translate(`第${Math.floor(layer / STAGES) + 1}层`);
    this.gateLabel.text = languageMgr.translate(`第${(layer % STAGES) + 1}关`);
    this.takeRoom(row, endLessMgr.getEnemyInfo());
    this.enemyFight.text = toolMgr.fixFightNum(this.gateInfo?.GCV ?? 0);
  }

  private clearEnemies(): void {
    this.enemyList = [];
    this.enemyTags = {};
    this.roomData = {};
    this.gateInfo = null;
  }

  private takeRoom(row: typeof this.roomData | undefined, enemyInfo: BeatenEnemy | undefined): void {
    if (!row) return;
    this.roomData = row;
    this.gateInfo = zipTool.fixGateData(row.Enemy);
    for (const [i, enemy] of (this.gateInfo?.enemies[1] ?? []).entries()) {
      const rate = enemyInfo?.info?.hpList?.[i];
      const hp = typeof rate === 'number' ? rate : 100;
      this.takeEnemy({ ...heroMgr.getEnemyHero(enemy), x: enemy.x, y: enemy.y, hp });
    }
  }

  private takeEnemy(enemy: Enemy): void {
    this.enemyList.push(enemy);
    if (enemy.hp <= 0) return;
    for (const [tag, count] of Object.entries(heroMgr.getHeroRow(enemy).Tags)) {
      this.enemyTags[tag] = (this.enemyTags[tag] ?? 0) + count;
    }
  }

  /** The player's own team, unhurt, on the other side of the field */
  initCopyEnemyData(): void {
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    for (const { pos, x, y } of stroyMgr.getNowLineUpData()[1]!.heroes) {
      const hero = toolMgr.clone(bag[pos] ?? null);
      if (!hero) continue;
      const { Size } = heroMgr.getHeroRow(hero);
      this.takeEnemy({ ...hero, x: MIRROR.x - x - (Size - 2), y: MIRROR.y - y - (Size - 2), hp: 100 });
    }
  }

  /** The mirror follows the team that the player arranges. */
  initCopyBattle(): void {
    if (this.state === 'story' && dataMgr.getStoryData().todayPass === MIRROR_PASS) this.showEnemies();
  }

  refreshEnemyTag(): void {
    this.enemyWorkTags = exchangeSort(countBonds([this.enemyTags]), ({ count }) => count);
    const working = this.enemyWorkTags.filter(({ workCount }) => workCount > 0);
    fill(this.enemyTagRow, item_teamTag, working, (chip, tag) => chip.initShort(tag));
    // Beside the player of the endless run a line has room for four.
    const columns = this.state === 'story' ? 6 : 4;
    this.enemyTagRow.layout!.columns = columns;
    this.enemyTagRow.scale = working.length > columns ? 0.76 : 1;
  }

  spwanEnemy(): void {
    fill(this.enemyLayer, item_troopHero, this.enemyList, (piece, enemy) => {
      const slot = { pos: 0, x: enemy.x, y: enemy.y, hp: enemy.hp };
      piece.initHeroItem(false, enemy, slot, 'enemyTroopHero', 255, false, TEAMNAME.GATE);
      piece.node.active = enemy.hp > 0;
    });
    this.enemyShow();
  }

  /** Those nearest to the middle come first, on either side of it. */
  enemyShow(): void {
    const pieces = this.enemyLayer.children.map((node) => node.getComponent(item_troopHero)!);
    const all = this.enemyList.map((enemy, i) => ({ enemy, piece: pieces[i]! }));
    const far = all.filter(({ enemy }) => enemy.y > MIDDLE_ROW).sort((a, b) => a.enemy.y - b.enemy.y);
    const near = all.filter(({ enemy }) => enemy.y <= MIDDLE_ROW).sort((a, b) => b.enemy.y - a.enemy.y);
    far.forEach(({ piece, enemy }, rank) => this.moveEnemyAni(piece, enemy, rank, 'up'));
    near.forEach(({ piece, enemy }, rank) => this.moveEnemyAni(piece, enemy, rank, 'down'));
  }

  moveEnemyAni({ node }: item_troopHero, enemy: Enemy, rank: number, from: 'up' | 'down'): void {
    const y = CELL * (enemy.y - 1) + node.height / 2;
    const [start, beyond, back] = from === 'up' ? [10 * CELL, -10, 0.2] : [-6 * CELL, 10, 1 / 3];
    node.y = y + start;
    tween(node)
      .delay(INTERVAL * rank)
      .to(COMING, { y: y + beyond }, 'quadOut')
      .to(back, { y }, 'quadOut')
      .start();
  }

  // What strengthens the enemies of a chapter

  refreshEnemyBuff(): void {
    const { chapter, gate } = this.storyPlace;
    const { Name, Icon, text } = describeEnemyBuff(chapter, gate);
    this.enemyBuffName.text = Name;
    this.enemyBuffText.text = text;
    for (const icon of this.enemyBuffIcons) icon.frame = `buffIcon/${Icon}`;
  }

  showEnemygateBuff(): void {
    this.slideEnemyBuff(true);
  }

  closeEnemygateBuff(): void {
    this.slideEnemyBuff(false);
  }

  /** The enemies' bonds make room for it. */
  private slideEnemyBuff(isShown: boolean): void {
    const { enemyBuffSheet, enemyTagRow } = this;
    enemyBuffSheet.active = true;
    tween(enemyTagRow)
      .to(0.1, { opacity: isShown ? 0 : 255 }, 'smooth')
      .start();
    tween(enemyBuffSheet)
      .to(0.1, { x: isShown ? 0 : 760 }, 'smooth')
      .call(() => {
        enemyBuffSheet.active = isShown;
      })
      .start();
  }
}

/** As strong as the enemies of a gate are made in battle */
function powerOf({ BasicG }: StoryChapterRow, gate: number): number {
  const { cpCoe, bossCoe } = cfgMgr.getData('dungeonSettings').storyDungeon.Settings;
  return Math.floor(BasicG * wholePower(cpCoe, gate) * (gate === LAST_GATE ? bossCoe : 1));
}

/** Where the run stands, and who waits there */
export const EnemyHead = ({ children }: { children: Children }) => (
  <node bind="upperBlock" height={200} pin={{ left: 0, right: 0, top: 0 }}>
    <sprite frame="UI/panelDark" pin={{ left: 8, right: 8, top: 40, bottom: 0 }} opacity={235} />
    <row gap={16} pin={{ left: 34, top: 60 }}>
      <label bind="placeLabel" {...onWood.heading} />
      <label bind="gateLabel" {...onWood.name} />
    </row>
    <row gap={8} pin={{ right: 34, top: 58 }}>
      <sprite frame="UI/fight" width={40} height={40} />
      <label bind="enemyFight" {...onPicture.title} size={32} color="#FFB8A0" />
    </row>
    <mask pin={{ left: 20, right: 20, top: 112, bottom: 8 }}>
      <grid bind="enemyTagRow" gap={6} pin={{ left: 8, centerY: 0 }} />
      <node bind="enemyBuff" pin="fill">
        <button width={76} height={76} onClick="showEnemygateBuff" with={ClickSound} pin={{ right: 2, centerY: 0 }}>
          <sprite bind="enemyBuffIcons" width={60} height={60} />
        </button>
        <sprite bindNode="enemyBuffSheet" frame="UI/sheet" width={710} height={80} block onClick="closeEnemygateBuff">
          <sprite bind="enemyBuffIcons" width={56} height={56} pin={{ left: 14, centerY: 0 }} />
          <label bind="enemyBuffName" {...onSheet.heading} pin={{ left: 84, centerY: 0 }} />
          <label
            bind="enemyBuffText"
            {...onSheet.text}
            align="left"
            width={400}
            height={72}
            overflow="shrink"
            pin={{ left: 236, centerY: 0 }}
          />
          <sprite frame="UI/arrow" pin={{ right: 12, centerY: 0 }} />
        </sprite>
      </node>
      {children}
    </mask>
  </node>
);
