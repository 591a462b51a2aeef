import type { Children, Node } from '../../engine';
import { closeByTap } from '../../widgets/closeByTap';
import { panel } from '../../widgets/panel';
import { whenWide } from '../../widgets/place';
import { popIn } from '../../widgets/popIn';
import { Beside } from '../../widgets/sideBySide';
import { ClickSound } from '../../widgets/textButton';

/** Where the hall ends that stays in sight */
const TOP = 548;
const SHEET_HEIGHT = 1076;

/** A dialog of the union, on a sheet of its own */
export abstract class HallPanel extends panel {
  sheet!: Node;

  override onLoad(): void {
    super.onLoad();
    closeByTap(this.node, () => this.closeClick());
  }

  /** Opens the rules. */
  abstract showHelpPanel(): void;

  protected override playShow(): void {
    popIn(this.sheet);
  }
}

/** Lies below the hall, in wide windows beside it. `over` may cover both. */
export const HallSheet = ({ children, over = null }: { children: Children; over?: Children }) => (
  <node pin="fill">
    <Beside tall={SHEET_HEIGHT} stands>
      <sprite
        bindNode="sheet"
        name="panel"
        frame="UI/tray"
        pin={{ left: -4, right: -4, top: TOP, bottom: -10 }}
        with={whenWide({ top: 10 })}
        block
      >
        <button
          name="showHelpPanel"
          frame="UI/round"
          width={76}
          height={76}
          onClick="showHelpPanel"
          with={ClickSound}
          pin={{ right: 116, top: 20 }}
        >
          <sprite frame="UI/question" />
        </button>
        <sprite
          name="close"
          frame="UI/close"
          width={76}
          height={76}
          reach={8}
          onClick="closeClick"
          pin={{ right: 26, top: 20 }}
        />
        {children}
      </sprite>
    </Beside>
    {over}
  </node>
);
