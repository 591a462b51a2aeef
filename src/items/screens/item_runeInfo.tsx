import { cfgMgr } from '../../core/cfgMgr';
import type { Asked, Reply } from '../../core/managers';
import { runeMgr } from '../../core/models/runeMgr';
import type { HeroRecord, Maybe, RuneRecord } from '../../core/records';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { attriName, languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { fill, takeCell } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { StarRow, showStars } from '../../widgets/starRow';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { RuneStone } from './RuneStone';

const WIDTH = 352;
const INNER = WIDTH - 52;
const MAX_LEVEL = 15;

type Request<Answer> = (success: Reply, failure: Reply) => Asked<Answer>;

/** All about one rune. Where its screen asks for it, the rune can be worn, taken off, strengthened and locked here. */
export class item_runeInfo extends Component {
  stone!: RuneStone;
  runeName!: Label;
  level!: Label;
  stars!: Node;
  mainAttri!: Label;
  extraAttris!: Node;
  effect2!: Label;
  effect4!: Label;
  wornIcon!: Sprite;
  lockButton!: Node;
  lockIcon!: Sprite;
  labelEquip!: Label;
  buttons!: Node;
  btnStrengthen!: Node;
  btnReplace!: Node;
  labelBtnReplace!: Label;
  btnRemove!: Node;

  runeData!: RuneRecord;
  /** Whom the card acts for */
  heroData: Maybe<HeroRecord> = null;
  heroPos: Maybe<number> = null;
  /** Where the rune lies in the bag, its slot, and who wears it */
  pos = 0;
  direc = 1;
  runeEquipheroPos: Maybe<number> = null;
  isEquip = false;
  clickEnable = true;
  /** Hears that the rune was put on or taken off */
  onWorn: (() => void) | null = null;
  /** Counts what the card has shown: a late answer doesn't speak for the next rune. */
  private showing = 0;

  init(
    heroPos: Maybe<number>,
    heroData: Maybe<HeroRecord>,
    rune: RuneRecord,
    hasOperations: boolean,
    isSlotTaken = false,
    canReplace = false,
  ): void {
    const des = runeMgr.getDataDes();
    const { b } = rune;
    this.showing++;
    this.clickEnable = true;
    this.onWorn = null;
    this.heroPos = heroPos;
    this.heroData = heroData;
    this.runeData = rune;
    this.pos = b[des.bagPos];
    this.direc = b[des.direc];
    this.runeEquipheroPos = b[des.heroPos];
    this.isEquip = typeof b[des.heroPos] === 'number';
    this.stone.show(b[des.ID], b[des.direc], b[des.star]);
    showStars(this.stars, b[des.star]);
    this.level.text = `+${b[des.level]}`;
    this.showAttributes();
    this.showSet();
    this.showOperations(hasOperations, isSlotTaken, canReplace);
  }

  private showAttributes(): void {
    const { m, e } = this.runeData;
    const [main] = Object.entries(m);
    this.mainAttri.text = main ? `${attriName(main[0])}+${main[1]}` : '';
    fill(this.extraAttris, runeAttri, Object.entries(e), ({ text }, [key, value]) => {
      text.text = `${attriName(key)}+${extraValue(key, value)}`;
    });
  }

  private showSet(): void {
    const row = cfgMgr.getData('Runes')[this.runeData.b[runeMgr.getDataDes().ID]];
    const labels: string[] = languageMgr.getManyStateInfo('panel_runeBackpack', 'labelRune2Effect');
    const line = (count: 2 | 4) => `${labels[count / 2 - 1]} ${row?.Intro[count] ?? ''}`;
    this.runeName.text = row?.Name ?? '';
    this.effect2.text = line(2);
    this.effect4.text = line(4);
  }

  private showOperations(hasOperations: boolean, isSlotTaken: boolean, canReplace: boolean): void {
    const { level } = runeMgr.getDataDes();
    const parts = [this.wornIcon.node, this.lockButton, this.buttons, this.labelEquip.node];
    for (const node of parts) node.active = hasOperations;
    if (!hasOperations) return;
    const [worn, notWorn]: string[] = languageMgr.getManyStateInfo('item_runeInfo', 'labelEquip');
    const [replace, wear]: string[] = languageMgr.getManyStateInfo('item_runeInfo', 'labelBtnReplace');
    const isOwn = this.isEquip && this.heroPos === this.runeEquipheroPos;
    this.wornIcon.frame = this.isEquip ? 'UI/hook_1' : 'UI/hook_2';
    this.labelEquip.text = this.isEquip ? worn! : notWorn!;
    this.btnStrengthen.active = this.runeData.b[level] < MAX_LEVEL;
    this.btnRemove.active = isOwn && canReplace;
    this.btnReplace.active = this.isEquip ? !isOwn && canReplace : typeof this.heroPos === 'number';
    this.labelBtnReplace.text = isSlotTaken ? replace! : wear!;
    this.showLock();
  }

  private showLock(): void {
    this.lockIcon.frame = this.runeData.b[runeMgr.getDataDes().isLocked] ? 'UI/lock' : 'UI/unlock';
  }

  equip(): void {
    const { heroPos, pos, direc } = this;
    this.wear(
      (...answer) => serverMgr.heroRunesEquip(heroPos!, pos, direc, ...answer),
      // Who gave the rune away comes first.
      ({ upRunes, upHeroes }) => [upRunes[0]!, upHeroes[1] ?? upHeroes[0]!],
    );
  }

  remove(): void {
    const { heroPos, direc } = this;
    this.wear(
      (...answer) => serverMgr.heroRunesUnwield(heroPos!, direc, ...answer),
      ({ runeData, heroData }) => [runeData, heroData],
    );
  }

  /** Whoever opened the card may have handed it copies, so it takes what has changed. */
  private wear<Answer>(request: Request<Answer>, changed: (reply: Answer) => [RuneRecord, HeroRecord]): void {
    const { onWorn, runeData, heroData } = this;
    this.ask(request, (reply) => {
      const [rune, hero] = changed(reply);
      runeData.b = rune.b;
      if (heroData) heroData.r = hero.r;
      onWorn?.();
      gameScene.refreshFront();
    });
  }

  strengthen(): void {
    gameScene.openPanel('panel_alchemy', { type: 'strengthen', runeData: this.runeData });
  }

  setRuneLock(): void {
    const { pos, runeData } = this;
    const isLocked = runeData.b[runeMgr.getDataDes().isLocked] ? 0 : 1;
    this.ask(
      (...answer) => serverMgr.makeRuneLocked(pos, isLocked, ...answer),
      (changed) => {
        Object.assign(runeData, changed);
        this.showLock();
      },
    );
  }

  /** One request at a time. */
  private ask<Answer>(request: Request<Answer>, success: (reply: Answer) => void): void {
    if (!this.clickEnable) return;
    this.clickEnable = false;
    const { showing } = this;
    const free = () => {
      if (this.showing === showing) this.clickEnable = true;
    };
    request((reply) => {
      free();
      success(reply);
    }, free);
  }
}

const thousandths = ['pCTR', 'pCTD', 'redRa', 'atkRa'];

export const extraValue = (key: string, value: number): string =>
  thousandths.includes(key) ? `${Math.round(value / 10)}%` : `${Math.round(value)}`;

/** Shows a rune's card to read, so far from the middle of the screen. */
export function showRuneCard(rune: RuneRecord, y = 0): void {
  const card = takeCell(item_runeInfo);
  card.init(null, null, rune, false);
  gameScene.openPanel('panel_showDetial', { node: card.node, pos: { x: 0, y } });
}

/** One more attribute of a rune. */
class runeAttri extends Component {
  text!: Label;
}

prefab(runeAttri, <label bind="text" {...onSheet.note} align="left" width={INNER} height={32} overflow="shrink" />);

const effect = {
  ...onSheet.small,
  color: colors.ink,
  lineHeight: 30,
  align: 'left',
  width: INNER,
  overflow: 'wrap',
} as const;

prefab(
  item_runeInfo,
  <column frame="UI/panel" width={WIDTH} gap={12} padding={[26, 28, 26, 30]} block>
    <node width={INNER} height={116}>
      <prefab is={RuneStone} bind="stone" x={-96} />
      <label bind="runeName" {...onSheet.name} align="left" width={186} height={40} overflow="shrink" x={56} y={34} />
      <label bind="level" size={30} bold color={colors.red} align="left" width={70} height={40} x={-2} y={-4} />
      <StarRow bindNode="stars" scale={0.46} x={-36} y={-40} anchorX={0} />
      <button bindNode="lockButton" name="setRuneLock" width={64} height={64} x={124} y={-8} onClick="setRuneLock">
        <sprite bind="lockIcon" scale={0.7} />
      </button>
    </node>
    <row gap={6}>
      <sprite bind="wornIcon" scale={0.4} />
      <label bind="labelEquip" {...onSheet.small} />
    </row>
    <sprite frame="UI/divider" width={INNER} />
    <label bind="mainAttri" {...onSheet.name} align="left" width={INNER} height={38} overflow="shrink" />
    <column bind="extraAttris" gap={2} />
    <sprite frame="UI/divider" width={INNER} />
    <label bind="effect2" {...effect} />
    <label bind="effect4" {...effect} />
    <row bind="buttons" gap={12}>
      <WoodButton
        bindNode="btnStrengthen"
        text={localized('item_runeInfo.strenghthen')}
        width={144}
        onClick="strengthen"
      />
      <TextButton
        bindNode="btnReplace"
        bindLabel="labelBtnReplace"
        text=""
        width={144}
        height={72}
        sound="SE042"
        onClick="equip"
      />
      <WoodButton
        bindNode="btnRemove"
        text={localized('item_runeInfo.remove')}
        width={144}
        sound="SE044"
        onClick="remove"
      />
    </row>
  </column>,
);
