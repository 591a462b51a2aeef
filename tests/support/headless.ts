/** What a player can do and see, for tests that run the game without a browser. Only what shows can be found here. */
import { clock, EditBox, faults, Node, type Point, prefabs, stage, Text, touches } from '../../src/engine';

const FRAME = 1 / 60;
const troubles: unknown[] = [];

faults.report = (error) => troubles.push(error);

/** Files of screens that are on their way */
let loading = 0;
const load = prefabs.load.bind(prefabs);

prefabs.load = async (name) => {
  loading++;
  try {
    return await load(name);
  } finally {
    loading--;
  }
};

/**
 * Lets game time pass, frame by frame; replies come in between. Time stands still while the file of a screen loads, which
 * on a slow machine may take longer than a whole battle here.
 */
export async function pass(seconds = FRAME): Promise<void> {
  for (let frames = Math.max(1, Math.round(seconds / FRAME)); frames > 0; frames--) {
    stage.frame(FRAME);
    await new Promise(setImmediate);
    while (loading > 0) await new Promise((resolve) => setTimeout(resolve, 1));
    if (troubles.length > 0) throw troubles.splice(0)[0];
  }
}

/**
 * Lets time pass until something is so, such as the arrival of a screen or of a reply. Files and replies take real time,
 * so a frame here lasts at least a real millisecond, and patience ends after real seconds.
 */
export async function until(what: () => unknown, seconds = 30): Promise<void> {
  const end = performance.now() + seconds * 1000;
  while (!what()) {
    if (performance.now() > end) throw new Error(`Still not so after ${seconds} s: ${what}`);
    await pass();
    await new Promise((resolve) => setTimeout(resolve, 1));
  }
}

/** Lets time pass until something shows at a path of names. */
export const appears = (path: string): Promise<void> => until(() => all(path).length > 0);

/** Leaves an empty stage on which nothing is under way. */
export function clearStage(): void {
  for (const { id } of touches.down) touches.cancel(id);
  for (const node of [...stage.root.children, stage.scene]) node.destroy();
  stage.scene = new Node('none');
  stage.resize(stage.design.width, stage.design.height);
  clock.cancelAll();
  troubles.length = 0;
}

/** Puts a node on an otherwise empty stage. */
export function show(node: Node): Node {
  for (const child of [...stage.scene.children]) child.destroy();
  if (!stage.scene.parent) stage.scene.parent = stage.root;
  node.parent = stage.scene;
  return node;
}

/** All shown nodes at a path of names, from back to front. Names between may be left out: "panel_hero/close". */
export function all(path: string): Node[] {
  const found: Node[] = [];
  const look = (node: Node, names: string[]) => {
    if (!node.activeInHierarchy) return;
    const rest = node.name === names[0] ? names.slice(1) : names;
    if (rest.length === 0) found.push(node);
    for (const child of node.children) look(child, rest.length === 0 ? names : rest);
  };
  look(stage.root, path.split('/'));
  return found;
}

/** The shown node at a path. */
export function see(path: string): Node {
  const [node] = all(path);
  if (!node) throw new Error(`There is no "${path}" on the screen`);
  return node;
}

/** All texts at a path, in their order; by default those of the whole screen. */
export function read(path?: string): string {
  const texts = (node: Node): string[] => {
    if (!node.activeInHierarchy) return [];
    const text = node.display instanceof Text ? node.display.text : '';
    return [text, ...node.children.flatMap(texts)].filter(Boolean);
  };
  return texts(path ? see(path) : stage.root).join(' ');
}

/** What each label of that name says. */
export const readEach = (path: string): string[] => all(path).map((node) => node.getComponent(Text)!.text);

/** Taps the middle of a node. A node that another one covers can't be tapped. */
export async function tap(target: string | Node): Promise<void> {
  await hold(target, FRAME);
}

/** Rests a finger on a node. */
export async function hold(target: string | Node, seconds: number): Promise<void> {
  const { x, y } = press(target);
  await pass(seconds);
  touches.end(0, x, y);
  await pass();
}

/** Draws a finger from the middle of a node, in design pixels. */
export async function drag(target: string | Node, by: Partial<Point>, seconds = 0.2): Promise<void> {
  const from = press(target);
  const scale = stage.window.width / stage.size.width;
  const frames = Math.max(1, Math.round(seconds / FRAME));
  const at = (part: number) => [from.x + (by.x ?? 0) * scale * part, from.y - (by.y ?? 0) * scale * part] as const;
  for (let frame = 1; frame <= frames; frame++) {
    touches.move(0, ...at(frame / frames));
    await pass();
  }
  touches.end(0, ...at(1));
  await pass();
}

/** Types a text into an edit box in place of what it holds. */
export async function type(target: string | Node, text: string): Promise<void> {
  await tap(target);
  const node = typeof target === 'string' ? see(target) : target;
  const box = node.getComponent(EditBox);
  if (!box?.focused) throw new Error(`${node.path} takes no text`);
  box.input(text);
  box.finish();
  await pass();
}

/** Puts a finger on the middle of a node, if nothing is in the way, and gives its place in the window. */
function press(target: string | Node): Point {
  const node = typeof target === 'string' ? see(target) : target;
  if (!node.activeInHierarchy) throw new Error(`${node.path} doesn't show`);
  const place = stage.toWindow(node.toScreen(node.middle));
  const heard = touches.start(0, place.x, place.y);
  const keeper = heard.at(-1);
  if (heard.some((each) => isWithin(each, node)) || (keeper && isWithin(node, keeper))) return place;
  touches.cancel(0);
  throw new Error(keeper ? `${node.path} is covered by ${keeper.path}` : `Nothing hears a tap on ${node.path}`);
}

function isWithin(node: Node, ancestor: Node): boolean {
  for (let each: Node | null = node; each; each = each.parent) if (each === ancestor) return true;
  return false;
}
