import type { Component } from './component';

/** What a control calls when something happens to it, in order; each call gets the new value. */
export class Callbacks<Value> {
  private calls: (((value: Value) => void) | Method)[] = [];

  /** Adds a function; the one that comes back takes it off again. */
  add(call: (value: Value) => void): () => void {
    this.calls.push(call);
    return () => {
      this.calls = this.calls.filter((other) => other !== call);
    };
  }

  /** Adds a component's method by name; besides the value it gets `data`. */
  addMethod(target: Component, name: string, data?: unknown): void {
    if (typeof target[name as keyof Component] !== 'function') {
      throw new Error(`${target.constructor.name} has no method "${name}" to call`);
    }
    this.calls.push({ target, name, data });
  }

  get isEmpty(): boolean {
    return this.calls.length === 0;
  }

  clear(): void {
    this.calls = [];
  }

  call(value: Value): void {
    for (const call of this.calls) {
      if (typeof call === 'function') call(value);
      else (call.target as any)[call.name](value, call.data);
    }
  }

  /** The same calls for a copy, whose own components stand in for those that were copied. */
  copy(counterpart: (component: Component) => Component): Callbacks<Value> {
    const twin = new Callbacks<Value>();
    twin.calls = this.calls.map((call) =>
      typeof call === 'function' ? call : { ...call, target: counterpart(call.target) },
    );
    return twin;
  }
}

interface Method {
  target: Component;
  name: string;
  data: unknown;
}
