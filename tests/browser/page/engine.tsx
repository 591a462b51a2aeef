/** The page of engine.test.ts: scenes that show what the engine's browser half does, and what the test asks of them. */
import {
  burn,
  Camera,
  Change,
  type Children,
  Component,
  clock,
  disc,
  type EditBox,
  flash,
  grey,
  hole,
  type Node,
  outline,
  pictures,
  platform,
  prefab,
  type Sprite,
  silhouette,
  sounds,
  stage,
  use,
} from '../../../src/engine';
import { openBrowser } from '../../../src/engine/web/browser';

const SIDE = 100;

const shrinking = disc(0.5);

/** Each covers its square with a white picture, as far as it shows. */
const cells: Record<string, Children> = {
  tinted: <sprite frame="dot" width={SIDE} height={SIDE} color="#3366FF" />,
  grey: <sprite frame="dot" width={SIDE} height={SIDE} color="#FF0000" effect={grey} />,
  flash: <sprite frame="dot" width={SIDE} height={SIDE} color="#FF0000" effect={flash} />,
  silhouette: <sprite frame="dot" width={SIDE} height={SIDE} effect={silhouette('#00FF00')} />,
  disc: <sprite frame="dot" width={SIDE} height={SIDE} effect={shrinking} />,
  hole: <sprite frame="dot" width={SIDE} height={SIDE} effect={hole({ x: 0, y: 0, width: 50, height: 50 })} />,
  burned: <sprite frame="dot" width={SIDE} height={SIDE} effect={burn('dot', 1)} />,
  burning: <sprite frame="dot" width={SIDE} height={SIDE} effect={burn('dot', 0.5)} />,
  masked: (
    <mask width={SIDE} height={SIDE} round>
      <box width={900} height={900} color="#FFFFFF" />
    </mask>
  ),
  /** Each is a picture of its own; so many bring up what fewer hide when the graphics memory is lost. */
  texts: (
    <node>
      {[...Array(19).fill('#FF0000'), '#00FF00'].map((color) => (
        <label text="█" size={1.3 * SIDE} color={color} />
      ))}
    </node>
  ),
  late: <sprite bind="late" width={SIDE} height={SIDE} />,
  closed: <sprite bind="closed" frame="large20" width={SIDE} height={SIDE} />,
  layered: (
    <node>
      <box width={SIDE} height={SIDE} color="#FF0000" />
      <box width={SIDE / 2} height={SIDE / 2} color="#00FF00" />
    </node>
  ),
};

class Scene extends Component {
  digits!: EditBox;
  late!: Sprite;
  closed!: Sprite;
  camera!: Camera;
  world!: Node;

  override onLoad(): void {
    this.camera.shows = this.world;
  }
}

prefab(
  Scene,
  <node>
    <grid columns={4} gap={20} y={300}>
      {Object.entries(cells).map(([name, cell]) => (
        <node name={name} width={SIDE} height={SIDE}>
          {cell}
        </node>
      ))}
    </grid>
    <node with={use(Camera, { bind: 'camera' })} />
    <node bind="world">
      <box width={10} height={10} y={-500} />
    </node>
    <node name="hidden" active={false}>
      <box width={10} height={10} />
    </node>
    <edit name="digits" bind="digits" width={400} height={80} size={40} allowed={/\d|[一-龥]/} maxLength={4} />
    <box name="lid" opaque width={4000} height={4000} color="#0000FF" active={false} />
  </node>,
);

/** The colours of each cell in its middle and near its corner, as "#rrggbb". */
async function colours(): Promise<Record<string, [middle: string, corner: string]>> {
  // What was drawn can be read only on the same frame.
  stage.root.mark(Change.Look);
  await new Promise(requestAnimationFrame);
  const canvas = document.querySelector('canvas')!;
  const copy = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d')!;
  copy.drawImage(canvas, 0, 0);
  const scale = canvas.width / innerWidth;
  const colourAt = (name: string, from: number) => {
    const { x, y } = placeOf(name, from);
    const [red, green, blue] = copy.getImageData(x * scale, y * scale, 1, 1).data;
    return `#${[red, green, blue].map((value) => value!.toString(16).padStart(2, '0')).join('')}`;
  };
  return Object.fromEntries(Object.keys(cells).map((name) => [name, [colourAt(name, 0), colourAt(name, 0.45 * SIDE)]]));
}

const placeOf = (name: string, from = 0) => stage.toWindow(stage.scene.search(name)!.toScreen({ x: from, y: from }));

/** How many frames are drawn after something was done, once what it began has settled. */
async function drawnAfter(what: keyof typeof deeds): Promise<number> {
  const frames = async (count: number) => {
    for (let i = 0; i < count; i++) await new Promise(requestAnimationFrame);
  };
  await frames(5);
  const before = drawn;
  await deeds[what]();
  await frames(5);
  return drawn - before;
}

let drawn = 0;
let isDrawn = false;
const { drawElements } = WebGL2RenderingContext.prototype;
WebGL2RenderingContext.prototype.drawElements = function (...call) {
  if (!isDrawn) requestAnimationFrame(() => (isDrawn = false));
  if (!isDrawn) drawn++;
  isDrawn = true;
  drawElements.apply(this, call);
};

let textures = 0;
const { createTexture, deleteTexture } = WebGL2RenderingContext.prototype;
WebGL2RenderingContext.prototype.createTexture = function () {
  textures++;
  return createTexture.call(this);
};
WebGL2RenderingContext.prototype.deleteTexture = function (texture) {
  textures--;
  deleteTexture.call(this, texture);
};

const deeds = {
  nothing() {},
  move: () => void stage.scene.search('tinted')!.x++,
  moveHidden() {
    const node = stage.scene.search('hidden')!;
    node.children[0]!.x++;
  },
  effect: () => void (shrinking.radius += 0.1),
  pulse: () => void (scene().late.effect = outline('#00FF00')),
  camera: () => void (scene().camera.height += 10),
  lid() {
    const lid = stage.scene.search('lid')!;
    lid.active = !lid.active;
  },
};

/** As phones do to a game in the background. */
async function loseGraphics(): Promise<void> {
  const canvas = document.querySelector('canvas')!;
  const memory = canvas.getContext('webgl2')!.getExtension('WEBGL_lose_context')!;
  const restored = new Promise((resolve) => canvas.addEventListener('webglcontextrestored', resolve, { once: true }));
  canvas.addEventListener('webglcontextlost', () => setTimeout(() => memory.restoreContext()), { once: true });
  memory.loseContext();
  await restored;
}

/** Resolves once the scene shows with all its pictures. */
async function openScene(): Promise<void> {
  await openBrowser();
  for (const name of ['dot', 'late', ...Array.from({ length: 21 }, (_, i) => `large${i}`)]) {
    pictures.add({ name, atlas: `${name}.png`, at: [0, 0, 8, 8], width: 8, height: 8 });
  }
  await Promise.all(['dot.png', 'large20.png'].map((file) => platform.assets.unpack(file)));
  sounds.add({ name: 'tune', sound: 'tune.wav', seconds: 2 });
  await stage.load('Scene');
  while (!drawn) await new Promise(requestAnimationFrame);
  Object.assign(globalThis, { track: platform.newSoundSource() });
}

/** What another script of the page would find: the stored bytes as text. The key itself can't be taken out. */
async function storedSecrets(): Promise<string[]> {
  const result = <T,>(request: IDBRequest<T>) =>
    new Promise<T>((resolve) => {
      request.onsuccess = () => resolve(request.result);
    });
  const database = await result(indexedDB.open('secrets'));
  const stores = database.transaction(['keys', 'texts']);
  const [key] = await result<CryptoKey[]>(stores.objectStore('keys').getAll());
  const texts = await result<{ data: ArrayBuffer }[]>(stores.objectStore('texts').getAll());
  if (key?.extractable !== false) throw new Error('The key can be taken out');
  return texts.map(({ data }) => new TextDecoder().decode(data));
}

const scene = () => stage.scene.getComponent(Scene)!;
const typed = () => scene().digits.text;
const showLate = () => {
  scene().late.frame = 'late';
};
const showLarge = (i: number) => {
  scene().late.frame = `large${i}`;
};

/** What the first frame shows that is drawn after something has opened again. */
async function reopen(): Promise<string> {
  scene().closed.node.active = true;
  return firstShown('closed');
}

/** What the first frame after a tap shows of the picture that the tap has chosen. */
async function tapped(): Promise<string> {
  await new Promise<void>((done) => {
    scene().late.node.onTouch({
      end() {
        showLate();
        done();
      },
    });
  });
  return firstShown('late');
}

/** Seconds that a press has lasted after three frames, for the game and in truth. The frame before it was long ago. */
async function pressed(): Promise<[counted: number, real: number]> {
  await new Promise((done) => addEventListener('pointerdown', done, { capture: true, once: true }));
  for (const end = performance.now() + 200; performance.now() < end; );
  const [now, begin] = [clock.now, performance.now()];
  for (let i = 0; i < 3; i++) await new Promise(requestAnimationFrame);
  return [clock.now - now, (performance.now() - begin) / 1000];
}

async function firstShown(name: string): Promise<string> {
  for (;;) {
    const { [name]: cell, tinted } = await colours();
    if (tinted![0] === '#3366ff') return cell![0];
  }
}

const close = () => {
  scene().closed.node.active = false;
};

Object.assign(globalThis, {
  openScene,
  colours,
  drawnAfter,
  drawnSoFar: () => drawn,
  showLate,
  showLarge,
  close,
  reopen,
  placeOf,
  tapped,
  pressed,
  texturesHeld: () => textures,
  loseGraphics,
  typed,
  storedSecrets,
  clock,
  platform,
});
