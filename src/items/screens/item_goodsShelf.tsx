import { cfgMgr } from '../../core/cfgMgr';
import type { RewardEntry } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { onPicture } from '../../widgets/captions';

const HOLD_TIME = 0.5;
/** From the cell's middle up to the note on what it shows */
const DETAIL_RISE = 100;

/** Pictures of heroes have room for ears and horns around them. */
const PLACE = { thing: { scale: 1, y: 9 }, hero: { scale: 1.65, y: -3 } };

/** The props that stand for a hero nobody knows yet, by quality */
const randomHeroes: Record<string, number> = { UR: 811, SSR: 812, SR: 813, R: 814, N: 815 };

/** A small plate, 100 wide, with one reward: its picture, and how many or what it is. A finger that rests on it learns more. */
export class item_goodsShelf extends Component {
  frameNode!: Node;
  goodsNode!: Sprite;
  goodsNameLabel!: Label;
  signNode!: Node;
  /** What shows while the picture isn't known */
  defaultIcon = 'UI/randomD';

  data: RewardEntry | null = null;
  propInof: { Name: string; Intro?: string } | null = null;
  private isShowDetial = false;

  override onLoad(): void {
    const lift = () => this.closeDetail();
    this.node.onTouch({
      // Whatever the cell lies on hears of the touch too.
      start: (touch) => touch.pass(),
      move: (touch) => touch.pass(),
      hold: () => this.showDetial(),
      holdTime: HOLD_TIME,
      end: (touch) => {
        touch.pass();
        lift();
      },
      cancel: lift,
    });
  }

  init(entry?: RewardEntry | null): void {
    this.propInof = null;
    this.goodsNode.frame = this.defaultIcon;
    Object.assign(this.goodsNode.node, PLACE.thing);
    this.goodsNameLabel.text = '';
    this.goodsNameLabel.align = 'center';
    this.signNode.active = false;
    this.data = toolMgr.clone(entry ?? null);
    if (!this.data) return;
    this.node.active = true;
    this.draw(this.data);
  }

  getData(): RewardEntry | null {
    return this.data;
  }

  choose(): void {}

  unChoose(): void {}

  private draw({ type, ID, num, quality, data }: RewardEntry): void {
    if (type === 'prop' || type === 'randHero') this.drawProp(ID, num);
    else if (type === 'certainHero') this.drawHero(data.GSID);
    else if (type === 'hero' && ID === 'random') this.drawProp(randomHeroes[quality]!, num);
    else if (type === 'hero') this.drawHero(ID);
    else if (type === 'equip') this.drawEquip(ID);
  }

  private drawProp(id: number | string, num: number): void {
    const row = cfgMgr.getData('Props')[id];
    if (!row) {
      console.log('propInof is null');
      return;
    }
    this.propInof = row;
    this.goodsNode.frame = resMgr.getPropSpriteFrame(row.Icon) ?? 'UI/randomD';
    this.goodsNameLabel.text = `${num}`;
    this.goodsNameLabel.align = 'right';
  }

  private drawHero(id: number | string): void {
    const row = cfgMgr.getHeroesInofById(id);
    if (!row) {
      console.log('heroInof is null');
      return;
    }
    this.propInof = { Name: row.Name, Intro: row.firstStory };
    this.goodsNode.frame = resMgr.getHeroSpriteFrame(`hero${row.GSID}`) ?? this.defaultIcon;
    Object.assign(this.goodsNode.node, PLACE.hero);
    this.goodsNameLabel.text = row.Name;
  }

  private drawEquip(id: number | string): void {
    this.signNode.active = true;
    const row = cfgMgr.getData('equips')[id];
    if (!row) {
      console.log('equipInof is null');
      return;
    }
    this.propInof = row;
    this.goodsNode.frame = `equips/${row.Icon}`;
    this.goodsNameLabel.text = row.Name;
  }

  showDetial(): void {
    if (this.isShowDetial || !this.propInof) return;
    this.isShowDetial = true;
    const { x, y } = this.node.worldPosition;
    toolMgr.showDetail({ x, y: y + DETAIL_RISE }, this.propInof.Name, this.propInof.Intro ?? '');
  }

  private closeDetail(): void {
    if (this.isShowDetial) toolMgr.closeDetail();
    this.isShowDetial = false;
  }
}

prefab(
  item_goodsShelf,
  <node width={100} height={100}>
    <sprite bindNode="frameNode" frame="UI/shopNone" width={100} height={100} />
    <sprite bind="goodsNode" width={72} height={72} />
    <sprite bindNode="signNode" frame="UI/fight" scale={0.36} x={34} y={34} />
    <label bind="goodsNameLabel" {...onPicture.count} width={92} height={30} overflow="shrink" y={-32} />
  </node>,
);
