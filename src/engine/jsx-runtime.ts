import type { Children, Element, Tags } from './elements';

/** Turns JSX into layout data. A tag in capitals is a function that returns layout. */
type Attributes = Record<string, unknown> & { children?: Children };
type Tag = string | ((attributes: any) => Children);

export function jsx(tag: Tag, attributes: Attributes): Children {
  if (typeof tag === 'function') return tag(attributes);
  const { children, ...rest } = attributes;
  return { tag, attributes: rest, children: elementsOf(children) };
}

export const jsxs = jsx;

export function Fragment({ children }: Attributes): Children {
  return elementsOf(children);
}

function elementsOf(children: Children): Element[] {
  if (Array.isArray(children)) return children.flatMap(elementsOf);
  return children ? [children as Element] : [];
}

export namespace JSX {
  export type Element = Children;
  export type IntrinsicElements = Tags;
  export interface ElementChildrenAttribute {
    children: unknown;
  }
  /** A list needs no keys here, but they do no harm. */
  export interface IntrinsicAttributes {
    key?: string | number;
  }
}
