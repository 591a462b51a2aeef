import { prefab } from '../../engine';
import { panel } from '../../widgets/panel';
import { Shade } from '../../widgets/shade';
import { WaitingSheet } from './WaitingSheet';

interface LoadingData {
  /** Is asked again and again, and closes the dialog once what it waits for is there. */
  nockBack: (close: () => void) => void;
}

const PERIOD = 0.5;

/** Keeps touches away until something is done. */
export class panel_loading extends panel {
  private nockBack!: LoadingData['nockBack'];
  private time = 0;

  override onShow({ nockBack }: LoadingData): void {
    super.onShow();
    this.nockBack = nockBack;
    this.time = 0;
  }

  override update(seconds: number): void {
    this.time += seconds;
    if (this.time < PERIOD) return;
    this.time -= PERIOD;
    this.nockBack(() => this.closeClick());
  }
}

prefab(
  panel_loading,
  <node pin="fill">
    <Shade />
    <WaitingSheet text="panel_loading.contentLabel" />
  </node>,
);
