import { cfgMgr } from '../../core/cfgMgr';
import { noticeType } from '../../core/managers';
import { type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Dialog } from '../../widgets/dialog';
import { Message } from '../../widgets/message';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';
import { type GreatEventEntry, item_castleEventInfo } from './item_castleEventInfo';

const TIPS = [1001, 1002];

/** The great events that are under way, each on its road to an alliance or a war. */
export class panel_specialEventInfo extends panel {
  list!: Node;
  nobody!: Node;
  tips: Label[] = [];

  override onShow(_record: object = {}): void {
    super.onShow();
    TIPS.forEach((tip, i) => (this.tips[i]!.text = cfgMgr.getData('GreatEvent')[tip]?.txt ?? ''));
    serverMgr.getBasicEventsInfo(
      {},
      ({ data: { twoLevelEvents, relations } }) => {
        if (!this.isValid) return;
        const steps = Object.entries(twoLevelEvents ?? {}).filter(([, step]) => step !== 0);
        this.showEvents(steps.map(([id, eventId]) => ({ id, eventId, relation: relations[id] ?? 0 })));
      },
      () => this.notice('网络异常', noticeType.WARNING),
    );
  }

  private showEvents(events: GreatEventEntry[]): void {
    this.nobody.active = events.length === 0;
    fill(this.list, item_castleEventInfo, events, (cell, event) => cell.init(event));
  }
}

prefab(
  panel_specialEventInfo,
  <Dialog title={localized('page_dialog.great')} width={700} height={1080}>
    <label with={localized('page_dialog.current')} {...onSheet.heading} pin={{ left: 34, top: 116 }} />
    <scroll width={650} height={640} pin={{ centerX: 0, top: 164 }}>
      <column bind="list" gap={14} />
    </scroll>
    <label bindNode="nobody" with={localized('page_dialog.calm')} {...onSheet.note} y={60} active={false}>
      <sprite frame="UI/sketches" width={620} height={225} />
    </label>
    <column gap={8} pin={{ centerX: 0, top: 820 }}>
      {TIPS.map(() => (
        <Message bind="tips" size={23} lineHeight={32} color={colors.faded} width={620} height={66} />
      ))}
    </column>
    <TextButton text={localized('other.return1')} onClick="closeClick" pin={{ centerX: 0, bottom: 26 }} />
  </Dialog>,
);
