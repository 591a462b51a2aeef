/**
 * Pictures, sounds, effects and screens, loaded early or on demand, and the pools in which list cells wait for their next
 * use. Pictures go by name: what is handed out here is what a sprite takes as its `frame`.
 */
import { type AssetKind, assets, instantiate, type Node, type Prefab, platform, prefabs, stopTweens } from '../engine';
import type { SkeletonData } from '../engine/motion/skeleton';

type PictureFolder = 'hero' | 'profession' | 'talent' | 'prop' | 'force';

export type Loaded<Asset> = (error: unknown, asset?: Asset) => void;

interface PageRequest {
  success: (page: Prefab) => void;
  failure?: () => void;
}

export class ResMgr {
  private pictures: Record<PictureFolder, Record<string, string>> = {
    hero: {},
    profession: {},
    talent: {},
    prop: {},
    force: {},
  };
  private audio: Record<string, string> = {};
  private effects = new Map<string, SkeletonData>();
  private itemPools = new Map<string, Node[]>();
  private pageRequests = new Map<string, PageRequest>();

  /**
   * Makes known what many screens show, and the sounds: from `ready` on all of it goes by name. The files follow one by one,
   * what is needed earlier comes earlier.
   */
  async init(ready: () => void): Promise<void> {
    for (const folder of Object.keys(this.pictures) as PictureFolder[]) {
      this.pictures[folder] = assets.names('PreloadImages', folder);
    }
    this.audio = assets.names('audio', '');
    ready();
    await assets.preload('PreloadImages');
    await assets.preload('audio');
  }

  // Pools of list cells

  /** A cell from its pool, placed and shown like a new one, or a new one. It stands under the parent unless that is gone. */
  getItemByName(name: string, parent?: Node | null): Node {
    const node = this.poolOf(name).pop() ?? this.newItem(name);
    stopTweens(node);
    Object.assign(node, { active: true, position: { x: 0, y: 0 }, scale: 1, squeeze: 1, angle: 0, opacity: 255 });
    if (parent?.isValid) node.parent = parent;
    else if (parent) console.warn('无父节点');
    return node;
  }

  private newItem(name: string): Node {
    const prefab = prefabs.get(name);
    if (!prefab) throw new Error(`The cell "${name}" is not loaded`);
    return instantiate(prefab);
  }

  /** Takes a cell back for its next use. */
  putItem(node?: Node | null): void {
    if (!node?.isValid) return;
    node.parent = null;
    const pool = this.poolOf(node.name);
    if (!pool.includes(node)) pool.push(node);
  }

  /** Takes all children of a list back. */
  recoverNodeChildern(node?: Node | null): void {
    if (node) for (const child of [...node.children].reverse()) this.putItem(child);
  }

  private poolOf(name: string): Node[] {
    let pool = this.itemPools.get(name);
    if (!pool) this.itemPools.set(name, (pool = []));
    return pool;
  }

  getPrefabByName(name: string): Prefab | null {
    return prefabs.get(name);
  }

  // What was loaded at the start

  /** "hero" or "head" and the hero's id. */
  getHeroSpriteFrame(name: string): string | undefined {
    return this.pictures.hero[name];
  }

  /** Has the pictures of heroes come before they show. */
  bringHeroes(heroes: (number | string)[]): void {
    assets.unpackPictures(heroes.flatMap((hero) => this.getHeroSpriteFrame(`hero${hero}`) ?? []));
  }

  getProSpriteFrame(name: string): string | undefined {
    return this.pictures.profession[name];
  }

  /** A talent's icon, or what lies around it by its quality: "SSRQ" is the frame, "SSRL" the plate and "SSRK" the rays. */
  getTalentSpriteFrame(name: string): string | undefined {
    return this.pictures.talent[name];
  }

  getPropSpriteFrame(name: string | number): string | undefined {
    return this.pictures.prop[name];
  }

  getAudioByName(name: string): string | undefined {
    return this.audio[name];
  }

  // What is loaded on demand

  /** A skill's or the interface's effect. One that was loaded before is handed over, and returned, at once. */
  getEffect(
    folder: 'skillEffect' | 'uiEffect',
    name: string,
    loaded?: (effect: SkeletonData) => void,
    failed?: () => void,
  ): SkeletonData | undefined {
    const known = this.effects.get(name);
    if (known) {
      loaded?.(known);
      return known;
    }
    assets.load('effect', `${folder}/${name}`, 'skeleton').then(
      (effect) => {
        this.effects.set(name, effect);
        loaded?.(effect);
      },
      (error) => {
        console.error(error);
        failed?.();
      },
    );
  }

  /** Gets a picture, or another asset, ready by its path: "UI/qualitySSR". A path without a name gives nothing, at once. */
  loadAssets(path: string, kind: AssetKind, loaded: (asset: any) => void, failed?: (error: unknown) => void): void {
    const name = path.split('/')[1];
    if (!name || name === 'null' || name === 'undefined') {
      loaded(null);
      return;
    }
    assets.load('loadImages', path, kind).then(loaded, (error) => {
      console.error(error);
      failed?.(error);
    });
  }

  /** A picture of a faction or a speaker: "force/" and its id. */
  getForceSpriteFrame(path: string, callback: Loaded<string>): void {
    this.loadResourseAssets(path, 'picture', callback);
  }

  /** A buff's icon: "buffIcon/" and its name. */
  getBuffSpriteFrame(path: string, callback: Loaded<string>): void {
    this.loadResourseAssets(path, 'picture', callback);
  }

  loadResourseAssets(path: string, kind: AssetKind, callback: Loaded<any>): void {
    assets.load('resources', path, kind).then((asset) => callback(null, asset), callback);
  }

  /** A screen's prefab. Of several requests for a screen that is still loading only the last is answered. */
  getPage(name: string, success: (page: Prefab) => void, failure?: () => void): void {
    const isLoading = this.pageRequests.has(name);
    this.pageRequests.set(name, { success, failure });
    if (isLoading) return;
    const takeRequest = () => {
      const request = this.pageRequests.get(name)!;
      this.pageRequests.delete(name);
      return request;
    };
    prefabs.load(name).then(
      (page) => takeRequest().success(page),
      (error) => {
        console.error(error);
        takeRequest().failure?.();
      },
    );
  }

  /** A document from anywhere: it is the asset's `json`. */
  loadRemoteJson(address: string, callback: Loaded<{ json: any }>): void {
    platform.http.json(address).then((json) => callback(null, { json }), callback);
  }
}

export const resMgr = new ResMgr();
