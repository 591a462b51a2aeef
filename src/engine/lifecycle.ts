import { Component } from './component';
import { attempt, faults } from './faults';
import type { Node } from './node';

/** The engine's side of a component's life: who starts on the next frame, and who is updated on each. */

let starting: Component[] = [];
const updating: (Component | null)[] = [];
let gaps = 0;
/** Those that lay something out by the window's size */
const fitting = new Set<Component>();

export function load(component: Component): void {
  if (component.loaded) return;
  component.loaded = true;
  component.onLoad();
  if (component.onWindow === Component.prototype.onWindow) return;
  fitting.add(component);
  component.onWindow();
}

/** Loads all components of a new tree, children before their parents. */
export function loadTree(node: Node): void {
  for (const child of [...node.children]) loadTree(child);
  for (const component of [...node.components]) load(component);
}

export function enable(component: Component): void {
  if (component.running || !component.loaded) return;
  component.running = true;
  if (component.started) keepUpdated(component);
  else starting.push(component);
  component.onEnable();
}

export function disable(component: Component): void {
  if (!component.running) return;
  component.running = false;
  const at = updating.indexOf(component);
  if (at >= 0) {
    updating[at] = null;
    gaps++;
  }
  component.onDisable();
}

export function destroyComponent(component: Component): void {
  disable(component);
  const { components } = component.node;
  components.splice(components.indexOf(component), 1);
  fitting.delete(component);
  if (component.loaded) component.onDestroy();
}

function keepUpdated(component: Component): void {
  if (component.update !== Component.prototype.update) updating.push(component);
}

/** Starts what has come to show since the last frame. */
export function runStarts(): void {
  if (starting.length === 0) return;
  const due = starting;
  starting = [];
  for (const component of due) {
    if (!component.running || component.started) continue;
    component.started = true;
    keepUpdated(component);
    attempt(() => component.start());
  }
}

/** The window has got another size. */
export function fitWindow(): void {
  for (const component of fitting) attempt(() => component.onWindow());
}

export function runUpdates(seconds: number): void {
  const count = updating.length;
  for (let i = 0; i < count; i++) {
    try {
      updating[i]?.update(seconds);
    } catch (error) {
      faults.report(error);
    }
  }
  if (gaps > 0) closeGaps();
}

function closeGaps(): void {
  let kept = 0;
  for (const component of updating) if (component) updating[kept++] = component;
  updating.length = kept;
  gaps = 0;
}
