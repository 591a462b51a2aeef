import { Callbacks } from './callbacks';
import { Component, Part } from './component';
import { loadTree } from './lifecycle';
import { Node } from './node';

/** What a layout can set on every node, but for its name and size. */
export const NODE_SETTINGS = [
  'x',
  'y',
  'scaleX',
  'scaleY',
  'angle',
  'active',
  'opacity',
  'color',
  'anchorX',
  'anchorY',
  'reach',
  'deaf',
  'opaque',
] as const;

/**
 * Copies a node with all beneath it. Components of the engine keep their state; the game's own start afresh with what
 * their layout gave them. Whatever pointed to something within the original points to its counterpart in the copy.
 */
export function cloneNode(original: Node): Node {
  const counterparts = new Map<unknown, unknown>();
  const copy = copyTree(original, counterparts);
  for (const [from, to] of counterparts) {
    if (from instanceof Component) copyFields(from, to as Component, counterparts);
  }
  loadTree(copy);
  return copy;
}

function copyTree(original: Node, counterparts: Map<unknown, unknown>): Node {
  const copy = new Node(original.name);
  counterparts.set(original, copy);
  for (const field of NODE_SETTINGS) (copy as any)[field] = original[field];
  copy.fitTo(original.width, original.height);
  copy.ownWidth = original.ownWidth;
  copy.ownHeight = original.ownHeight;
  for (const component of original.components) {
    const twin = new (component.constructor as new () => Component)();
    twin.node = copy;
    copy.components.push(twin);
    counterparts.set(component, twin);
  }
  for (const child of original.children) copyTree(child, counterparts).parent = copy;
  return copy;
}

/** What the engine keeps in every component about its life. */
const OWN_TO_EACH = new Set(Object.keys(new (class extends Component {})()));

function copyFields(from: Component, to: Component, counterparts: Map<unknown, unknown>): void {
  const fields = from instanceof Part ? Object.keys(from).filter((name) => !OWN_TO_EACH.has(name)) : from.configured;
  const counterpart = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(counterpart);
    if (value instanceof Callbacks) return value.copy((target) => (counterparts.get(target) ?? target) as Component);
    return counterparts.get(value) ?? value;
  };
  for (const name of fields) {
    const value = (from as any)[name];
    if (isData(value)) (to as any)[name] = counterpart(value);
  }
  to.enabled = from.enabled;
  to.configured = [...from.configured];
}

/** What a component is, as opposed to what it is just doing. */
function isData(value: unknown): boolean {
  if (typeof value !== 'object' || value === null) return true;
  const isPlain = Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;
  return isPlain || [Node, Component, Callbacks, RegExp].some((type) => value instanceof type);
}
