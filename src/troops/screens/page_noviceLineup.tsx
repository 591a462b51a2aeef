import { BATTLETYPE } from '../../core/battleKinds';
import { cfgMgr } from '../../core/cfgMgr';
import { EventType, guideClick } from '../../core/eventMgr';
import { noticeType } from '../../core/managers';
import { heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import type { WorkTag } from '../../core/store/heroPower';
import type { PlacedHero } from '../../core/store/rows';
import { toolMgr } from '../../core/toolMgr';
import {
  assets,
  type Button,
  Label,
  type Node,
  type Point,
  prefab,
  type RichText,
  type ScrollView,
  Sprite,
  stage,
  stopTweens,
  tween,
} from '../../engine';
import { item_heroHeadUI } from '../../heroes/screens/item_heroHeadUI';
import { describeLayer } from '../../heroes/tagTexts';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { guideMgr } from '../../shell/guideMgr';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { isWide, place, whenWide } from '../../widgets/place';
import { TallColumn } from '../../widgets/tallColumn';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { Beam } from '../../widgets/wood';
import type { Placed } from '../team';
import { item_noviceTroop } from './item_noviceTroop';
import { item_teamTag } from './item_teamTag';
import { item_troopHero } from './item_troopHero';
import { type Landing, TroopBoard } from './TroopBoard';

declare module '../../core/eventMgr' {
  interface Events {
    'ClickTroopHero.page_noviceLineup': Node;
  }
}

/** Choosing a troop, confirming it, and completing the exploration team. */
enum OPENSTATE {
  First,
  Sencond,
  Third,
}

const STATE = 'page_noviceLineup';
const TEAM_SIZE = 5;
const OFFERED = 5;
const CARD_STEP = 385;
const FIRST_CARD = -202.5;
const CARDS = 4;
/** In wide windows the cards lie two and two, larger */
const WIDE_CARD = 1.35;
const WIDE_STEP = 724;
const SLIDE = 0.2;
const SHOWN_TAGS = 4;
/** The one among the tips that is written in several colours */
const COLOURED_TIP = 3;
/** Seconds until a player who hesitates is told what to do */
const HINT_TIME = 5;

/** The first screen of a new player, who leaves it with a troop and an exploration team. */
export class page_noviceLineup extends page {
  title!: Label;
  firstPanel!: Node;
  scroll!: ScrollView;
  cards!: Node;

  infoPanel!: Node;
  battleNode!: TroopBoard;
  troopName!: Label;
  troopInfo!: Label;
  troopInfo1!: Label;
  trammels!: Label;
  bonds!: Node;
  system!: Label;
  icons: Sprite[] = [];
  /** The bonds of either team hang from its board */
  tags: Node[] = [];

  thirdPanel!: Node;
  smallNdoe!: TroopBoard;
  introName!: Label;
  introduce!: Label;
  tips: Label[] = [];
  highlight!: RichText;
  /** Where the offered heroes lie, and what covers them once the team is complete */
  places: Node[] = [];
  node_mask!: Node;
  btnEnter!: Button;

  openState = OPENSTATE.First;
  /** Place of the chosen troop */
  clickData = 0;
  /** The offered heroes that are not on the board */
  heroDataArr: HeroRecord[] = [];
  workTags: WorkTag[] = [];
  private closeCb?: () => void;

  override onLoad(): void {
    super.onLoad();
    this.smallNdoe.idleOnly = true;
    this.smallNdoe.listen(this.node, (landing) => this.land(landing));
    for (const offer of this.places) {
      const cell = () => offer.children[0]?.getComponent(item_heroHeadUI);
      offer.onTouch({
        start: () => cell()?.setKeepTouchTrue(),
        end: () => {
          cell()?.setKeepTouchFalse();
          cell()?.click();
        },
        cancel: () => cell()?.setKeepTouchFalse(),
      });
    }
    this.addEvent(EventType.AddMoveHero, STATE, (hero) => this.addMoveHero(hero));
    this.addEvent(EventType.ClickTroopHero, 'noviceLineupHero', (cell) => {
      this.placeHero(cell.getHeroData(), cell.node);
    });
    this.addEvent(EventType.GetMoveHero, STATE, (node) => this.getMoveHero(node));
    this.addEvent(EventType.ClickTroopHero, STATE, (node) => this.showHero(node));
  }

  override onShow({ closeCb }: { type?: string; closeCb?: () => void } = {}): void {
    super.onShow();
    this.closeCb = closeCb;
    dataMgr.setEditTeamsNum(BATTLETYPE.GATE_BATTLE, 1);
    this.showPanel(this.firstPanel);
    this.showCards();
  }

  override onWindow(): void {
    // A tall window has air above the boards as well as below.
    const air = Math.max(0, stage.size.height - stage.design.height) / 4;
    for (const each of [this.infoPanel, this.thirdPanel]) place(each, { top: air });
    if (this.firstPanel.active && this.cards.children.length > 0) this.showCards(false);
  }

  private get troop() {
    return cfgMgr.getData('NoviceTroop').noviceTroop.Settings[this.clickData]!;
  }

  private get texts() {
    return cfgMgr.getData('NoviceTroop').fixedScript.Settings;
  }

  private showPanel(shown: Node): void {
    for (const each of [this.firstPanel, this.infoPanel, this.thirdPanel]) each.active = each === shown;
  }

  /** One panel pushes another out of the window: to the left, or back to the right. */
  private slide(out: Node, next: Node, way: 1 | -1, done: () => void): void {
    const { width } = stage.size;
    this.clickEnable = false;
    next.active = true;
    next.x = way * width;
    tween(out)
      .to(SLIDE, { x: -way * width }, 'smooth')
      .start();
    const arrive = () => {
      out.active = false;
      this.clickEnable = true;
      done();
    };
    tween(next).to(SLIDE, { x: 0 }, 'smooth').call(arrive).start();
  }

  // Step 1: the troops

  /** They slide in, unless only the window has changed. */
  private showCards(isNew = true): void {
    this.openState = OPENSTATE.First;
    this.title.text = labelKit.text('page_noviceLineup.tittle');
    const { width } = stage.size;
    const columns = isWide() ? 2 : 1;
    const scale = isWide() ? Math.min(WIDE_CARD, width / (2 * WIDE_STEP)) : 1;
    this.cards.height = (CARD_STEP * (CARDS / columns - 0.5) - FIRST_CARD) * scale;
    this.scroll.scrollToStart();
    const troops = cfgMgr.getData('NoviceTroop').noviceTroop.Settings;
    fill(this.cards, item_noviceTroop, troops, (card, troop, i) => {
      const { node } = card;
      const x = ((i % columns) - (columns - 1) / 2) * WIDE_STEP * scale;
      const y = (FIRST_CARD - CARD_STEP * Math.floor(i / columns)) * scale;
      card.init(troop, () => this.clickNoviceTroop(i));
      stopTweens(node);
      Object.assign(node, { x: isNew ? -width : x, y, scale });
      if (!isNew) return;
      tween(node)
        .delay(SLIDE * i)
        .to(SLIDE, { x }, 'smooth')
        .start();
    });
  }

  clickNoviceTroop(index: number): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    this.clickData = index;
    // While the cards leave, what comes after them is brought.
    const { type, tag, icon } = this.troop;
    const signs = [`force/${icon}`, `tag/${cfgMgr.getTagDataByName(tag).GSID}`];
    assets.unpackPictures(['UI/troopBoard', 'UI/boardCorner', 'UI/bondNone', ...signs]);
    resMgr.bringHeroes(cfgMgr.getData('NewPlayerInit').initOriTroop.Settings[type]!.map(({ GSID }) => GSID));
    [...this.cards.children].reverse().forEach((card, i) => {
      stopTweens(card);
      tween(card)
        .delay(SLIDE * i)
        .to(SLIDE, { x: -stage.size.width })
        .start();
    });
    this.after(1, () => {
      this.clickEnable = true;
      this.showPanel(this.infoPanel);
      this.showTroop();
    });
  }

  // Step 2: the chosen troop

  private showTroop(): void {
    const { type, tag, icon, troopName, troopInfo, troopInfo1, trammels } = this.troop;
    this.openState = OPENSTATE.Sencond;
    this.title.text = labelKit.text('page_noviceLineup.confirm');
    this.showTags(this.battleNode.show(toTeam(cfgMgr.getData('NewPlayerInit').initOriTroop.Settings[type]!), STATE));
    this.troopName.text = troopName;
    this.troopInfo.text = troopInfo;
    this.troopInfo1.text = troopInfo1;
    this.trammels.text = `${languageMgr.withBlank(labelKit.text('page_noviceLineup.type'))}${trammels}`;
    this.system.text = this.texts.system;
    for (const badge of this.icons) badge.frame = `force/${icon}`;
    const bond = cfgMgr.getTagDataByName(tag);
    this.bonds.children.forEach((line, i) => {
      const layer = bond.Layer?.[i];
      line.active = layer !== undefined;
      if (layer) line.getComponent(Label)!.text = `(${layer})${describeLayer(bond, layer)}`;
    });
    // While the player reads, those who explore are brought.
    const { initHeroes, initExploreHeroes } = cfgMgr.getData('NewPlayerInit');
    const explorers = [...initHeroes.Settings.heroes, ...Object.values(initExploreHeroes.Settings)];
    resMgr.bringHeroes(explorers.map(({ GSID }) => GSID));
  }

  close2Panel(): void {
    if (!this.clickEnable) return;
    this.showPanel(this.firstPanel);
    this.showCards();
  }

  open3Panel(): void {
    if (!this.clickEnable) return;
    this.showExplorers();
    this.slide(this.infoPanel, this.thirdPanel, 1, () => {
      this.after(HINT_TIME, () => this.pulse());
    });
  }

  // Step 3: the exploration team

  private showExplorers(): void {
    const { initHeroes, initExploreHeroes } = cfgMgr.getData('NewPlayerInit');
    this.openState = OPENSTATE.Third;
    this.title.text = labelKit.text('page_noviceLineup.explorers');
    const { name, introduce, tips } = this.texts;
    this.introName.text = name;
    this.introduce.text = introduce;
    const plain = tips.toSpliced(COLOURED_TIP, 1);
    this.tips.forEach((label, i) => {
      label.text = plain[i]!;
    });
    toolMgr.richText(
      this.highlight,
      tips[COLOURED_TIP]!,
      17,
      '探索',
      '#DF5A3B',
      '#E4E3DF',
      '#534A4A',
      '任何敌人',
      30,
      40,
    );
    this.heroDataArr = Object.values(initExploreHeroes.Settings).map((hero) => heroMgr.getGivenHero(hero));
    this.smallNdoe.show(toTeam(initHeroes.Settings.heroes), STATE);
    this.refreshTeam();
  }

  close3Panel(): void {
    if (!this.clickEnable) return;
    this.rest();
    this.showTroop();
    this.slide(this.thirdPanel, this.infoPanel, -1, () => {});
  }

  /** Shows who may still be chosen, and the team as it has become. */
  private refreshTeam(): void {
    this.showTags(this.smallNdoe.refresh());
    this.places.forEach((offer, i) => {
      const hero = this.heroDataArr[i];
      fill(offer, item_heroHeadUI, hero ? [hero] : [], (cell) => cell.init(hero!, STATE));
    });
    const isComplete = this.smallNdoe.pieces.length === TEAM_SIZE;
    this.node_mask.active = isComplete;
    this.btnEnter.getComponent(Sprite)!.frame = isComplete ? 'UI/button' : 'UI/buttonGrey';
  }

  private isFull(): boolean {
    const isFull = this.smallNdoe.pieces.length >= TEAM_SIZE;
    if (isFull) this.tellFull();
    return isFull;
  }

  tellFull(): void {
    this.notice('探索小队已编入三位英雄');
  }

  /** A tapped hero goes to the first place that is free. */
  private placeHero(hero: HeroRecord, from: Node): void {
    if (this.smallNdoe.moveHero || this.isFull()) return;
    const piece = this.smallNdoe.addPiece(hero, STATE);
    piece.node.worldPosition = from.worldPosition;
    if (!this.findPlace(piece)) {
      piece.heroRecover();
      return;
    }
    this.leaveList(hero);
    guideClick();
  }

  private findPlace(piece: item_troopHero): boolean {
    for (let x = 1; x <= 7; x++) {
      for (let y = 0; y <= 5; y++) if (this.smallNdoe.put(piece, { x, y })) return true;
    }
    return false;
  }

  /** A hero is dragged out of the list. */
  private addMoveHero(hero: HeroRecord): void {
    if (this.smallNdoe.moveHero || this.isFull()) return;
    const source = this.places[this.heroDataArr.indexOf(hero)];
    this.smallNdoe.take(this.smallNdoe.addPiece(hero, STATE), source);
    this.leaveList(hero);
  }

  private leaveList(hero: HeroRecord): void {
    this.heroDataArr = this.heroDataArr.filter((other) => other !== hero);
    this.refreshTeam();
  }

  private getMoveHero(node: Node): void {
    if (this.openState !== OPENSTATE.Third) this.notice('英雄不可移动');
    else if (!this.smallNdoe.moveHero) {
      this.smallNdoe.take(node.getComponent(item_troopHero)!);
      this.refreshTeam();
    }
  }

  /** The finger let go of a piece. One that never left the list was tapped, however long that took. */
  private land({ piece, stands, refused, isNew, wasTapped }: Landing): void {
    if (refused) this.notice(refused, noticeType.LOG);
    if (stands || (isNew && wasTapped && this.findPlace(piece))) {
      if (isNew) guideClick();
    } else {
      this.heroDataArr.push(piece.getHeroData());
      piece.heroRecover();
    }
    this.refreshTeam();
  }

  private showTags(tags: WorkTag[]): void {
    this.workTags = tags;
    const row = this.tags[this.openState === OPENSTATE.Third ? 1 : 0]!;
    fill(row, item_teamTag, tags.slice(0, SHOWN_TAGS), (cell, tag) => cell.init(tag));
    // Pennants hang from behind the board's frame, plates lie below it.
    place(row, { top: tags.some(({ workCount }) => workCount > 0) ? 424 : 440 });
  }

  private showHero(node: Node): void {
    this.openPanel('panel_hero', {
      type: 'novice',
      showtags: this.workTags,
      heroData: node.getComponent(item_troopHero)!.getHeroData(),
      teamName: null,
      battleType: BATTLETYPE.GATE_BATTLE,
    });
  }

  enterGame(): void {
    const { pieces } = this.smallNdoe;
    if (pieces.length !== TEAM_SIZE) {
      this.notice('您必须在下列五位英雄中选择三位编入探索小队');
      return;
    }
    const offered = Object.entries(cfgMgr.getData('NewPlayerInit').initExploreHeroes.Settings);
    const pickHeroes: Record<string, Point> = {};
    for (const piece of pieces) {
      const key = offered.find(([, { GSID }]) => GSID === piece.getHeroInof().GSID)?.[0];
      if (key) pickHeroes[key] = { ...piece.getStartPos() };
    }
    this.ask(
      (...answer) => serverMgr.initOriTroop(this.troop.type, pickHeroes, ...answer),
      () => this.leave(),
    );
  }

  private leave(): void {
    if (!guideMgr.getIsInGuiding()) dataMgr.juageLineUpData(BATTLETYPE.GATE_BATTLE);
    this.rest();
    this.closeClick();
    this.closeCb?.();
  }

  private get hint(): Node {
    return this.tips[3]!.node;
  }

  private pulse(): void {
    tween(this.hint).to(0.5, { opacity: 150 }, 'quadOut').to(0.5, { opacity: 255 }, 'quadOut').forever().start();
  }

  private rest(): void {
    this.cancelCalls();
    stopTweens(this.hint);
    this.hint.opacity = 255;
  }
}

/** Heroes as the tables place them. The server will make the real ones. */
const toTeam = (heroes: PlacedHero[]): Placed[] =>
  heroes.map((hero, pos) => ({ hero: heroMgr.getGivenHero(hero), slot: { pos, x: hero.x, y: hero.y } }));

const HALF = { least: stage.design.height, half: { height: 1000 } };
const onPaper = { color: colors.ink, width: 620, overflow: 'wrap' } as const;
const besideBadge = { ...onSheet.note, align: 'left', width: 500, overflow: 'wrap' } as const;
const onPlaque = { color: colors.cream, width: 640, overflow: 'wrap' } as const;

/** A board under the title, with the bonds of its team */
const Board = ({ bind }: { bind: string }) => (
  <TallColumn {...HALF} side={-1}>
    <node width={700} height={510} pin={{ top: 142, centerX: 0 }} with={whenWide({ top: 240 })}>
      <row bindNode="tags" gap={10} pin={{ top: 424, centerX: 0 }} />
      <prefab is={TroopBoard} bind={bind} pin={{ top: 0, centerX: 0 }} />
    </node>
  </TallColumn>
);

prefab(
  page_noviceLineup,
  <node pin="fill" block>
    <Panorama land="grass">
      <Backdrop frame="UI/table" />
    </Panorama>
    <node name="panel" pin="fill">
      <node bind="firstPanel" pin="fill">
        <scroll bind="scroll" pin={{ left: 0, right: 0, top: 104, bottom: 0 }}>
          <node bind="cards" width={700} anchorY={1} />
        </scroll>
      </node>

      <node bind="infoPanel" pin="fill" active={false}>
        <Board bind="battleNode" />
        <TallColumn {...HALF} side={1}>
          <node width={720} pin={{ top: 656, bottom: 136, centerX: 0 }} with={whenWide({ top: 100 })}>
            <sprite frame="UI/panel" width={720} height={530}>
              <column gap={16}>
                <row gap={22}>
                  <sprite bind="icons" width={104} height={104} />
                  <column gap={4} cross="start">
                    <label bind="troopName" {...onSheet.title} />
                    <label bind="troopInfo" {...besideBadge} />
                    <label bind="troopInfo1" {...besideBadge} />
                  </column>
                </row>
                <sprite frame="UI/divider" width={630} />
                <label bind="trammels" {...onPaper} size={30} bold />
                <column bind="bonds" gap={8}>
                  {[1, 2, 3, 4].map((layer) => (
                    <label name={`layer${layer}`} {...onPaper} size={25} align="left" />
                  ))}
                </column>
                <label bind="system" {...onPaper} size={23} color={colors.faded} />
              </column>
            </sprite>
          </node>
          <row gap={30} pin={{ bottom: 36, centerX: 0 }}>
            <WoodButton text={localized('page_noviceLineup.return')} width={260} height={84} onClick="close2Panel" />
            <TextButton
              text={localized('page_noviceLineup.sure')}
              width={360}
              height={84}
              size={36}
              onClick="open3Panel"
            />
          </row>
        </TallColumn>
      </node>

      <node bind="thirdPanel" pin="fill" active={false}>
        <TallColumn {...HALF} side={1}>
          <sprite
            frame="UI/tray"
            active={false}
            pin={{ left: 0, right: 0, bottom: -20, top: 560 }}
            with={whenWide({ active: true })}
          />
          <node width={720} pin={{ top: 656, bottom: 396, centerX: 0 }} with={whenWide({ top: 100 })}>
            <sprite frame="UI/plaque" width={720} height={280}>
              <column gap={3}>
                <row gap={14}>
                  <sprite bind="icons" width={48} height={48} />
                  <label bind="introName" size={32} bold color={colors.gold} />
                </row>
                <label bind="introduce" {...onPlaque} size={24} />
                {[0, 1, 2].map(() => (
                  <label bind="tips" {...onPlaque} size={23} />
                ))}
                <rich bind="highlight" size={30} lineHeight={42} scale={0.78} />
              </column>
            </sprite>
          </node>
          <label bind="tips" {...onWood.heading} pin={{ bottom: 352, centerX: 0 }} />
          <sprite frame="UI/well" width={736} height={186} pin={{ bottom: 156, centerX: 0 }}>
            {Array.from({ length: OFFERED }, (_, i) => (
              <node bindNode="places" width={132} height={159} x={(i - 2) * 142} />
            ))}
            <sprite bindNode="node_mask" frame="UI/shade" width={724} height={174} opacity={150} onClick="tellFull" />
          </sprite>
          <label bind="tips" {...onWood.small} pin={{ bottom: 124, centerX: 0 }} />
          <row gap={30} pin={{ bottom: 30, centerX: 0 }}>
            <WoodButton text={localized('page_noviceLineup.again')} width={220} height={84} onClick="close3Panel" />
            <TextButton
              text={localized('page_noviceLineup.begin')}
              width={400}
              height={84}
              size={36}
              onClick="enterGame"
              bind="btnEnter"
            />
          </row>
        </TallColumn>
        {/* Heroes are carried onto it over everything else. */}
        <Board bind="smallNdoe" />
      </node>

      <Beam height={112} wide={{ width: 640 }}>
        <label bind="title" {...onPicture.title} color={colors.gold} width={600} height={56} overflow="shrink" />
      </Beam>
    </node>
  </node>,
);
