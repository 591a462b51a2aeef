import { BATTLETYPE, TEAMNAME } from '../../core/battleKinds';
import { dataMgr } from '../../core/store/dataMgr';
import { type Node, prefab, tween } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { gameScene } from '../../shell/gameScene';
import { fill } from '../../widgets/cells';
import { FullPanel } from '../../widgets/panel';
import { whenWide } from '../../widgets/place';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { TextButton } from '../../widgets/textButton';
import { AwayScene, AwayTitle } from './AwayScene';
import { itemOffLineHero } from './itemOffLineHero';

const HEIGHT = 180;

/** The experience that heroes have gained while the player was away. */
export class panel_offLineTeamExp extends FullPanel {
  scene!: AwayScene;
  list!: Node;

  override onShow(): void {
    super.onShow();
    this.scene.show(true);
    const exps = dataMgr.getIdleData().heroLevelExps ?? [];
    const bag = dataMgr.getOriHeroBag(BATTLETYPE.GATE_BATTLE, TEAMNAME.PLAYER);
    this.list.height = (HEIGHT + 10) * exps.length;
    const rows = fill(this.list, itemOffLineHero, exps, (row, exp, k) => {
      row.init(bag[exp.pos], exp);
      row.node.position = { x: 0, y: -HEIGHT / 2 - (HEIGHT + 100) * k - this.list.height };
      tween(row.node)
        .to(0.9 + 0.1 * k, { y: -HEIGHT / 2 - (HEIGHT + 10) * k }, 'smooth')
        .start();
    });
    this.cancelCalls();
    this.after(0.9 + 0.1 * exps.length, () => {
      if (this.node.active) for (const row of rows) row.begin();
      else console.log('界面已关闭');
    });
  }

  override closeClick(): void {
    super.closeClick();
    gameScene.loginStepCallBack();
  }
}

prefab(
  panel_offLineTeamExp,
  <node pin="fill" block>
    <prefab is={AwayScene} bind="scene" />
    <Showpiece>
      <AwayTitle with={localized('panel_offLineTeamExp.areaName')} />
    </Showpiece>
    <Beside tall={900}>
      <node width={750} height={1624} pin={{ top: 0, centerX: 0 }} with={whenWide({ top: -700 })}>
        <sprite frame="UI/panel" width={724} height={680} pin={{ top: 744, centerX: 0 }}>
          <scroll width={700} height={650} bar="UI/scrollbar">
            <node bind="list" width={700} anchorY={1} />
          </scroll>
        </sprite>
        <TextButton
          text={localized('other.sure')}
          size={38}
          width={380}
          height={98}
          onClick="closeClick"
          pin={{ top: 1446, centerX: 0 }}
        />
      </node>
    </Beside>
  </node>,
);
