import { cfgMgr } from '../../core/cfgMgr';
import { propType } from '../../core/constants';
import { resMgr } from '../../core/resMgr';
import type { StoreGoods } from '../../core/store/playerData';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { RuneStone } from '../../items/screens/RuneStone';
import { onSheet } from '../../widgets/captions';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { TextButton, WoodButton } from '../../widgets/textButton';

/** Asks on the goblins' page whether the player wants what he has tapped. */
export class BuyPanel extends Component {
  sheet!: Node;
  propName!: Label;
  icon!: Sprite;
  stone!: RuneStone;
  intro!: Label;
  num!: Label;
  price!: Label;
  currency!: Sprite;
  buy = (): void => {};
  good!: StoreGoods;

  show(good: StoreGoods): void {
    this.good = good;
    const { propID, num, price, currency, param } = good;
    const { Name, Icon, Type, Intro, GSID } = cfgMgr.getData('Props')[propID]!;
    const isRune = Type === propType.rune;
    this.stone.node.active = isRune;
    if (isRune) this.stone.show(GSID, param?.direc ?? 1, param?.star ?? 1);
    this.icon.frame = isRune ? null : resMgr.getPropSpriteFrame(Icon);
    this.propName.text = Name;
    this.intro.text = Intro;
    this.num.text = `${num}`;
    this.price.text = `${Math.ceil(price)}`;
    this.currency.frame = resMgr.getPropSpriteFrame(currency);
    this.node.active = true;
    popIn(this.sheet);
  }

  close(): void {
    this.node.active = false;
  }

  sure(): void {
    this.buy();
  }
}

prefab(
  BuyPanel,
  <node pin="fill" active={false}>
    <Shade onClick="close" />
    <Parchment title="" bindTitle="propName" bindNode="sheet" width={600} height={620} onClose="close">
      <sprite frame="UI/shopNone" width={150} height={150} pin={{ top: 122, centerX: 0 }}>
        <sprite bind="icon" width={116} height={116} y={3} />
        <prefab is={RuneStone} bind="stone" scale={1.15} />
      </sprite>
      <label
        bind="intro"
        {...onSheet.text}
        lineHeight={32}
        valign="top"
        width={500}
        height={104}
        overflow="shrink"
        pin={{ top: 292, centerX: 0 }}
      />
      <row gap={10} pin={{ top: 410, centerX: 0 }}>
        <label {...onSheet.note} with={localized('page_shop.numDes')} />
        <label bind="num" {...onSheet.name} />
        <node width={26} />
        <label {...onSheet.note} with={localized('page_shop.priceDes')} />
        <sprite bind="currency" width={42} height={42} />
        <label bind="price" {...onSheet.name} />
      </row>
      <row gap={24} pin={{ bottom: 42, centerX: 0 }}>
        <WoodButton text={localized('other.cancel')} width={220} height={80} onClick="close" />
        <TextButton text={localized('other.sure')} width={240} onClick="sure" />
      </row>
    </Parchment>
  </node>,
);
