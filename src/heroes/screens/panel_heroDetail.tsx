import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onSheet } from '../../widgets/captions';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { Token } from '../../widgets/token';
import { HeroKind } from './HeroKind';
import { showHeroTags } from './item_HeroTag';

/** A kind of hero that the player may get. */
export class panel_heroDetail extends panel {
  heroName!: Label;
  portrait!: Sprite;
  quality!: Sprite;
  space!: Label;
  tags!: Node;
  kind!: HeroKind;

  override onShow({ ID }: { ID: string | number }): void {
    super.onShow();
    const row = cfgMgr.getHeroesInofById(ID);
    this.heroName.text = row.Name;
    this.portrait.frame = resMgr.getHeroSpriteFrame(`hero${ID}`);
    this.quality.frame = `UI/PEXJ_${row.Quality}`;
    this.space.text = `${row.Space}`;
    showHeroTags(this.tags, row);
    this.kind.init(row);
  }
}

prefab(
  panel_heroDetail,
  <Dialog title="" bindTitle="heroName" width={728} height={1160} onClose="closeClick">
    <node width={210} height={210} pin={{ left: 34, top: 116 }}>
      <Token bind="portrait" size={250} />
      <sprite bind="quality" width={72} height={72} x={-84} y={78} />
    </node>
    <row gap={10} pin={{ left: 284, top: 122 }}>
      <label {...onSheet.heading} with={localized('page_atlas.propleDes')} />
      <label bind="space" {...onSheet.title} />
    </row>
    <label {...onSheet.heading} with={localized('page_atlas.tittle')} pin={{ left: 284, top: 182 }} />
    <grid bind="tags" width={430} gap={8} pin={{ left: 284, top: 226 }} />
    <prefab is={HeroKind} bind="kind" pin={{ bottom: 36, centerX: 0 }} />
  </Dialog>,
);
