import { cfgMgr } from '../../core/cfgMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { propIcon } from '../../items/propIcon';
import { onPicture, onSheet } from '../../widgets/captions';
import { colors } from '../../widgets/colors';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { Keeper } from './Keeper';

/** How a ritual ended. */
interface Extraction {
  isSuccess: boolean;
  isCopy: boolean;
  /** The talent that was to be drawn out */
  talent: number;
  /** The one that the player got */
  gained: number | null;
}

/** What came of a ritual. A tap anywhere closes it. */
export class ExtractResult extends Component {
  sheet!: Node;
  header!: Sprite;
  headline!: Label;
  icon!: Sprite;
  badge!: Sprite;
  nameLabel!: Label;
  consolation!: Node;
  keeper!: Keeper;

  showResultPanel({ isSuccess, isCopy, talent, gained }: Extraction): void {
    this.node.active = true;
    popIn(this.sheet);
    this.header.frame = isSuccess ? 'UI/ribbon' : 'UI/ribbonBlue';
    this.headline.text = !isSuccess
      ? labelKit.text('page_extractTalent.failed')
      : isCopy
        ? labelKit.text('page_extractTalent.copied')
        : labelKit.text('page_extractTalent.result');
    this.icon.frame = isSuccess ? propIcon(talent) : null;
    const row = gained === null ? undefined : cfgMgr.getTelentByID(gained);
    this.badge.frame = row ? `UI/quality${row.Quality}` : null;
    this.nameLabel.text = row?.Name ?? ' ';
    this.consolation.active = !isSuccess;
    this.keeper.speak(languageMgr.getManyStateInfo('page_extractTalent', 'speakArr1')[0], false);
  }

  closeResultPanel(): void {
    this.node.active = false;
  }
}

prefab(
  ExtractResult,
  <node pin="fill" active={false} onClick="closeResultPanel">
    <Shade block={false} opacity={200} />
    <sprite frame="effect/rays" scale={1.5} color="#FFE08A" opacity={130} y={90} />
    <sprite bindNode="sheet" frame="UI/panel" width={600} height={400} y={90}>
      <sprite bind="header" width={420} height={78} pin={{ top: -34, centerX: 0 }}>
        <label bind="headline" {...onPicture.title} width={350} height={56} overflow="shrink" y={6} />
      </sprite>
      <sprite bind="icon" width={170} height={170} y={40} />
      <row gap={14} pin={{ bottom: 66, centerX: 0 }}>
        <sprite bind="badge" />
        <label bind="nameLabel" {...onSheet.title} />
      </row>
      <node bind="consolation" y={40}>
        <label
          size={32}
          bold
          color={colors.faded}
          width={540}
          height={48}
          overflow="shrink"
          with={localized('page_extractTalent.tips')}
          y={30}
        />
        <label {...onSheet.note} with={localized('page_extractTalent.next')} y={-30} />
      </node>
    </sprite>
    <prefab is={Keeper} bind="keeper" y={-230} />
  </node>,
);
