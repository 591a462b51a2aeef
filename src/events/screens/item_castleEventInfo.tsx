import { cfgMgr } from '../../core/cfgMgr';
import { equipMgr } from '../../core/models/equipMgr';
import type { FavourRow } from '../../core/store/factionRows';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';

/** A faction with which a great event is under way, and the step that it has come to */
export interface GreatEventEntry {
  id: string;
  eventId: number;
  relation: number;
}

/** Whither it leads: to an alliance, or to war */
const looks = {
  friend: { frame: 'UI/sheet', tint: '#FFFFFF', text: 'page_dialog.worship', ink: '#4A7A22' },
  foe: { frame: 'UI/XGJM_03', tint: '#E8A094', text: 'page_dialog.hostile', ink: colors.red },
} as const;

/** A great event: how far it has come, and what waits at its end. */
export class item_castleEventInfo extends Component {
  bg!: Sprite;
  nameLabel!: Label;
  head!: Sprite;
  castle!: Sprite;
  tendency!: Label;
  progress!: Label;
  buffLabel!: Label;
  gift!: Sprite;
  giftName!: Label;

  init({ id, eventId, relation }: GreatEventEntry): void {
    const { Name, Master, thumbnail, friendlyevent, hostileevent, Favo, FavoRange } = cfgMgr.getData('Organize')[id]!;
    const isFriend = relation > 0;
    const { frame, tint, text, ink } = looks[isFriend ? 'friend' : 'foe'];
    this.bg.frame = frame;
    this.nameLabel.text = Name;
    this.head.frame = `force/${Master}`;
    this.castle.frame = `force/${thumbnail}`;
    this.castle.node.color = tint;
    this.tendency.text = labelKit.text(text);
    this.tendency.node.color = ink;
    const chain = isFriend ? friendlyevent : hostileevent;
    this.progress.text = `${Math.max(0, chain.lastIndexOf(eventId))}/${chain.length}`;
    this.showGifts(Favo[isFriend ? FavoRange.FavosValue.length - 1 : 0]!);
  }

  private showGifts({ buffs = {}, equipment }: FavourRow): void {
    const rows = cfgMgr.getData('OrganizeBuff');
    this.buffLabel.text = Object.keys(buffs)
      .map((buff) => {
        if (!rows[buff]) console.error('BUFFID ERROR');
        return rows[buff]?.Intro ?? '';
      })
      .join('');
    const gift = equipment && equipMgr.findEquipmentById(equipment[0]!);
    this.gift.node.active = !!equipment;
    this.gift.frame = gift ? `equips/${gift.Icon}` : 'UI/randomD';
    this.giftName.text = gift?.Name ?? '';
  }
}

const heading = { ...onSheet.heading, size: 24 } as const;
const value = { ...onSheet.text, size: 24, align: 'left', overflow: 'shrink' } as const;

prefab(
  item_castleEventInfo,
  <sprite bind="bg" frame="UI/sheet" width={640} height={296}>
    <mask width={250} height={150} pin={{ left: 14, top: 14 }}>
      <sprite bind="castle" width={262} height={245} y={-30} />
      <sprite bind="head" width={130} height={130} x={-58} y={-14} />
    </mask>
    <label bind="nameLabel" {...onSheet.name} pin={{ left: 280, top: 18 }} />
    <label bind="tendency" size={25} pin={{ left: 280, top: 68 }} />
    <row gap={6} pin={{ left: 280, top: 116 }}>
      <label with={localized('page_dialog.progress')} {...heading} />
      <label bind="progress" {...onSheet.name} />
    </row>
    <label with={localized('page_dialog.effect')} {...heading} pin={{ left: 18, top: 178 }} />
    <label bind="buffLabel" {...value} valign="top" width={220} height={92} pin={{ left: 140, top: 178 }} />
    <label with={localized('page_dialog.gift')} {...heading} pin={{ left: 372, top: 178 }} />
    <sprite bind="gift" width={72} height={72} pin={{ right: 54, top: 170 }} />
    <label bind="giftName" {...value} align="center" width={170} height={32} pin={{ right: 5, bottom: 12 }} />
  </sprite>,
);
