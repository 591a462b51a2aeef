import { cfgMgr } from '../../core/cfgMgr';
import type { PropRow } from '../../core/models/propRows';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type EditBox, type Label, type Node, type ProgressBar, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { panel } from '../../widgets/panel';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';
import { runeSets } from '../runeLists';

/** Gives a piece of equipment each time */
const EQUIP_DRAW = 9935;
const SET_OF_RUNES = 4;
/** What can be used several times at once */
const counted = ['randTalentBall', 'randRune', 'Normal', 'Draw', 'talent2Flower'];
const COLUMNS = 4;

interface UseData {
  propId: number;
  /** Called after each use */
  callBack: () => void;
}

/** Uses a prop: as often as the player likes, or on a faction or for a set of runes that he chooses. */
export class panel_useProp extends panel {
  panel_force!: Node;
  label_forceTittle!: Label;
  forceLayout!: Node;
  panel_rune!: Node;
  runeLayout!: Node;
  panel_oneUse!: Node;
  propName!: Label;
  iconSprite!: Sprite;
  label_propNum!: Label;
  editorBox!: EditBox;

  propID = 0;
  callBack = (): void => {};
  usePropType: PropRow['UseProp'];
  /** The faction or set of runes that was chosen */
  chooseParam = '';
  userNum = 1;

  override onShow({ propId, callBack }: UseData): void {
    super.onShow();
    this.propID = propId;
    this.callBack = callBack;
    this.userNum = 1;
    this.chooseParam = '';
    this.refresh(propId);
    for (const sheet of [this.panel_force, this.panel_rune, this.panel_oneUse]) if (sheet.active) popIn(sheet);
  }

  refresh(propId: number): void {
    const row = cfgMgr.getData('Props')[propId];
    this.usePropType = row?.UseProp;
    this.panel_force.active = this.usePropType === 'resetFavo';
    this.panel_rune.active = this.usePropType === 'pickruneSuit';
    this.panel_oneUse.active = counted.includes(this.usePropType ?? '');
    if (this.panel_force.active) this.showFactions();
    else if (this.panel_rune.active) this.showSets();
    else if (row) {
      this.propName.text = row.Name;
      this.iconSprite.frame = resMgr.getPropSpriteFrame(row.Icon);
      this.label_propNum.text = toolMgr.fixNum(this.owned);
      this.editorBox.text = `${this.userNum}`;
    }
  }

  private get owned(): number {
    return dataMgr.getPropNumById(this.propID);
  }

  /** What the last use gave may be about to show: who taps twice uses things once. */
  private canUse(): boolean {
    if (!this.clickEnable || !gameScene.clickEnable) return false;
    const hasEnough = this.userNum <= this.owned;
    if (!hasEnough) this.notice('道具不足！！');
    return hasEnough;
  }

  // A faction that forgets

  private showFactions(): void {
    const known = dataMgr.getKnownedNPC();
    this.label_forceTittle.text = labelKit.text('panel_useProp.tittle');
    const rows = Math.max(1, Math.ceil(known.length / COLUMNS));
    this.panel_force.height = 340 + FACTION.height * rows;
    fill(this.forceLayout, useFaction, known, (cell, id, i) => cell.init(id, () => this.chooseForce(i)));
  }

  chooseForce(index: number): void {
    const id = dataMgr.getKnownedNPC()[index]!;
    this.chooseParam = id;
    const favour = dataMgr.getRelations(id);
    this.markOnly(this.forceLayout, favour === 0 ? -1 : index);
    if (favour === 0) this.notice('好感度已为 0 ！');
    else
      this.label_forceTittle.text = `${labelKit.text('panel_useProp.chosen')}${cfgMgr.getData('Organize')[id]!.Name}`;
  }

  clearForce(): void {
    if (!this.chooseParam) this.notice('未选择势力！！');
    else if (dataMgr.getRelations(this.chooseParam) === 0) this.notice('好感度已为 0 ！');
    else if (this.canUse()) {
      this.use(() => {
        this.showFactions();
        this.callBack();
      });
    }
  }

  // A set of runes

  private showSets(): void {
    fill(this.runeLayout, useRune, runeSets(), (cell, [set, { Name }], i) => {
      cell.init(set, Name, () => this.chooseRune(i));
    });
  }

  chooseRune(index: number): void {
    this.chooseParam = runeSets()[index]![0];
    this.markOnly(this.runeLayout, index);
  }

  exchangeRune(): void {
    if (!this.chooseParam) this.notice('未选择符文！！');
    else if (this.canUse() && this.hasRoomForRunes(SET_OF_RUNES)) {
      this.use((report) => {
        toolMgr.showReward(report);
        this.callBack();
      });
    }
  }

  private hasRoomForRunes(count: number): boolean {
    const hasRoom = dataMgr.getRuneTotalNum() + count <= dataMgr.getRuneBagMax();
    if (!hasRoom) this.notice('符文已满,请清理符文');
    return hasRoom;
  }

  private markOnly(list: Node, index: number): void {
    list.children.forEach((node, i) => {
      node.find('mark')!.active = i === index;
    });
  }

  // As often as the player likes

  judgeNUm(): void {
    const count = Number(this.editorBox.text);
    this.userNum = count >= 1 ? Math.min(Math.floor(count), Math.max(1, this.owned)) : 1;
  }

  useLeast(): void {
    this.setCount(1);
  }

  useAll(): void {
    this.setCount(Math.max(1, this.owned));
  }

  private setCount(count: number): void {
    this.userNum = count;
    this.editorBox.text = `${count}`;
  }

  useProp(): void {
    if (this.propID === EQUIP_DRAW && !this.hasRoomForEquips(this.userNum)) return;
    if (!this.canUse()) return;
    if (this.usePropType === 'randRune' && !this.hasRoomForRunes(this.userNum)) return;
    const use = () =>
      this.use((report) => {
        toolMgr.showReward(report, false);
        this.refresh(this.propID);
        this.callBack();
      });
    if (this.usePropType === 'talent2Flower') {
      this.showTips('使用后天赋将兑换为相应品级的雪荆花，是否继续', use, () => {});
    } else use();
  }

  private hasRoomForEquips(count: number): boolean {
    const room = dataMgr.getEquipBagMax() - dataMgr.equipBag.equips.length;
    if (count > room) this.notice(room >= 1 ? '数量超过上限！' : '装备已满,请清理装备');
    return count <= room;
  }

  private use(done: (report: object) => void): void {
    const { propID, userNum, chooseParam } = this;
    this.ask(
      (...answer) => serverMgr.useBagProp(propID, userNum, chooseParam, ...answer),
      ({ report }) => done(report),
    );
  }
}

const FACTION = { width: 156, height: 176 };

/** A faction that the player knows, with what it thinks of him. */
class useFaction extends Component {
  icon!: Sprite;
  text!: Label;
  favour!: Label;
  bar!: ProgressBar;
  mark!: Node;
  choose = (): void => {};

  init(id: string, choose: () => void): void {
    const row = cfgMgr.getData('Organize')[id]!;
    const marks = row.FavoRange.FavosValue;
    const favour = dataMgr.getRelations(id);
    const [lowest, highest] = [marks[0]!, marks.at(-1)!];
    this.choose = choose;
    this.icon.frame = `force/${row.Master}`;
    this.text.text = row.Name;
    this.bar.value = (favour - lowest) / (highest - lowest);
    this.favour.text = `${favour}(${row.Favo[levelOf(marks, favour)]!.name})`;
    this.mark.active = false;
  }
}

/** The mood to which a favour comes by itself, without war or alliance: that of the first mark reached on either side of 0 */
function levelOf(marks: number[], favour: number): number {
  const reached = marks.findIndex((mark) => (mark < 0 ? favour <= mark : mark > 0 && favour >= mark));
  return reached < 0 ? marks.indexOf(0) : reached;
}

prefab(
  useFaction,
  <button frame="UI/sheet" {...FACTION} onClick="choose">
    <sprite bind="icon" width={92} height={92} y={30} />
    <label bind="text" {...onSheet.small} color={colors.ink} width={144} height={28} overflow="shrink" y={-32} />
    <progress bind="bar" frame="UI/track" bar="UI/fillGold" width={136} height={18} y={-54} />
    <label bind="favour" size={18} color={colors.faded} width={144} height={24} overflow="shrink" y={-74} />
    <sprite bindNode="mark" name="mark" frame="UI/chosen" width={170} height={190} active={false} />
  </button>,
);

/** A set to choose. */
class useRune extends Component {
  icon!: Sprite;
  text!: Label;
  mark!: Node;
  choose = (): void => {};

  init(set: string, name: string, choose: () => void): void {
    this.icon.frame = `runes/${set}`;
    this.text.text = name;
    this.choose = choose;
    this.mark.active = false;
  }
}

prefab(
  useRune,
  <button frame="UI/slot" width={150} height={150} onClick="choose">
    <sprite bind="icon" width={108} height={108} y={14} />
    <label bind="text" {...onWood.small} width={136} height={28} overflow="shrink" y={-56} />
    <sprite bindNode="mark" name="mark" frame="UI/chosen" width={164} height={164} active={false} />
  </button>,
);

prefab(
  panel_useProp,
  <node pin="fill">
    <Shade onClick="closeClick" />
    <Parchment
      title={localized('panel_useProp.tittle')}
      bindTitle="label_forceTittle"
      bindNode="panel_force"
      name="panel_force"
      width={720}
      height={516}
      onClose="closeClick"
    >
      <grid bind="forceLayout" width={660} columns={COLUMNS} gap={12} pin={{ top: 118, centerX: 0 }} />
      <label
        {...onSheet.note}
        color={colors.red}
        with={localized('panel_useProp.kind')}
        pin={{ bottom: 140, centerX: 0 }}
      />
      <TextButton text={localized('panel_useProp.confirm')} pin={{ bottom: 42, centerX: 0 }} onClick="clearForce" />
    </Parchment>
    <Parchment
      title={localized('panel_useProp.choose')}
      bindNode="panel_rune"
      name="panel_rune"
      width={720}
      height={760}
      onClose="closeClick"
    >
      <grid bind="runeLayout" width={636} columns={COLUMNS} gap={12} pin={{ top: 118, centerX: 0 }} />
      <TextButton text={localized('panel_useProp.use')} pin={{ bottom: 42, centerX: 0 }} onClick="exchangeRune" />
    </Parchment>
    <Parchment
      title=""
      bindTitle="propName"
      bindNode="panel_oneUse"
      name="panel_oneUse"
      width={600}
      height={580}
      onClose="closeClick"
    >
      <sprite frame="UI/shopNone" width={150} height={150} pin={{ top: 120, centerX: 0 }}>
        <sprite bind="iconSprite" width={116} height={116} y={3} />
      </sprite>
      <row gap={8} pin={{ top: 284, centerX: 0 }}>
        <label {...onSheet.note} with={localized('panel_useProp.Des')} />
        <label bind="label_propNum" {...onSheet.name} />
      </row>
      <label {...onSheet.note} with={localized('panel_useProp.tittle1')} pin={{ top: 332, centerX: 0 }} />
      <row gap={16} pin={{ top: 372, centerX: 0 }}>
        <WoodButton text={localized('panel_useProp.min')} width={120} onClick="useLeast" />
        <edit
          bind="editorBox"
          name="editorBox"
          frame="UI/edit"
          width={180}
          height={72}
          size={32}
          ink={colors.ink}
          keyboard="number"
          allowed={/[0-9.-]/}
          maxLength={7}
          onEnd="judgeNUm"
        />
        <WoodButton text={localized('panel_useProp.max')} width={120} onClick="useAll" />
      </row>
      <TextButton text={localized('panel_useProp.use')} pin={{ bottom: 38, centerX: 0 }} onClick="useProp" />
    </Parchment>
  </node>,
);
