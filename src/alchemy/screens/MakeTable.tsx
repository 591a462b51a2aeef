import { cfgMgr } from '../../core/cfgMgr';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { onPicture, onSheet } from '../../widgets/captions';
import { materials } from '../creation';
import { sources } from './circle';

const MISSING = 153;

/** Three kinds of fragments around what nobody knows yet. */
export class MakeTable extends Component {
  materialNodes: Node[] = [];
  icons: Sprite[] = [];
  frames: Sprite[] = [];
  counts: Label[] = [];
  mark!: Node;
  tip!: Label;
  load!: Label;
  onChoose = (_material: Node, _slot: number): void => {};

  showOwned(): void {
    materials.forEach((id, i) => {
      this.icons[i]!.frame = resMgr.getPropSpriteFrame(id);
      this.frames[i]!.frame = `UI/shop${cfgMgr.getData('Props')[id]!.Quality}`;
      this.materialNodes[i]!.opacity = dataMgr.getPropNumById(id) > 0 ? 255 : MISSING;
    });
  }

  showRecipe(recipe: number[], chosen: number): void {
    this.counts.forEach((label, i) => {
      label.text = `${recipe[i]}/${dataMgr.getPropNumById(materials[i]!)}`;
    });
    const { x, y } = sources[chosen]!;
    this.mark.position = { x, y };
  }

  showLoad(load: number, most: number, tip: string): void {
    this.load.text = `${Math.floor(load)}/${most}`;
    this.tip.text = tip;
  }
}

prefab(
  MakeTable,
  <node width={750} height={900}>
    <node name="circle" pin={{ top: 392, centerX: 0 }}>
      <sprite frame="UI/shopNone" width={190} height={190}>
        <sprite frame="UI/random" width={104} height={104} />
      </sprite>
      {sources.map(({ x, y }, i) => (
        <button
          bindNode="materialNodes"
          name={`material${i}`}
          width={112}
          height={112}
          x={x}
          y={y}
          onClick="onChoose"
          data={i}
        >
          <sprite bind="frames" width={112} height={112} />
          <sprite bind="icons" width={84} height={84} y={6} />
          <label bind="counts" {...onPicture.count} width={104} height={30} overflow="shrink" y={-40} />
        </button>
      ))}
      <sprite bindNode="mark" frame="UI/chosen" width={140} height={140} />
    </node>
    <label bind="tip" {...onSheet.text} width={660} height={36} overflow="shrink" pin={{ top: 768, centerX: 0 }} />
    <row gap={4} pin={{ top: 832, centerX: 0 }}>
      <label {...onPicture.count} size={21} with={localized('panel_alchemy.sliderBgDes')} />
      <label bind="load" {...onPicture.count} />
    </row>
  </node>,
);
