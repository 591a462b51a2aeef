import { Callbacks } from './callbacks';
import { NODE_SETTINGS } from './clone';
import { type Component, type ComponentType, configure } from './component';
import { Blocker } from './controls/blocker';
import { Button } from './controls/button';
import { Form } from './controls/editBox';
import { type Alignment, Widget } from './controls/widget';
import { Sprite, spriteDefaults } from './display/sprite';
import { type Children, type Element, makers, type NodeAttributes, type Use } from './elements';
import { loadTree } from './lifecycle';
import { Node } from './node';

/** A layout with the component that runs it, from which nodes are made. */
export interface Prefab {
  name: string;
  type: ComponentType;
  layout: Element;
}

/** Registers a screen, cell or scene under its class's name, or under another. */
export function prefab(type: ComponentType, layout: Children, name = type.name): Prefab {
  const made = { name, type, layout: layout as Element };
  prefabs.add(made);
  return made;
}

class Prefabs {
  private readonly known = new Map<string, Prefab>();
  private readonly sources = new Map<string, () => Promise<unknown>>();

  add(prefab: Prefab): void {
    this.known.set(prefab.name, prefab);
  }

  /** Tells in which files prefabs are found, by their names. */
  addFiles(files: Record<string, () => Promise<unknown>>): void {
    for (const [name, load] of Object.entries(files)) this.sources.set(name, load);
  }

  /** Whether there is such a prefab, loaded or not. */
  has(name: string): boolean {
    return this.known.has(name) || this.sources.has(name);
  }

  /** Loads the file of a prefab if nobody has yet. */
  async load(name: string): Promise<Prefab> {
    if (!this.known.has(name)) await this.sources.get(name)?.();
    const prefab = this.known.get(name);
    if (!prefab) throw new Error(`There is no prefab "${name}"`);
    return prefab;
  }

  /** A prefab that is loaded already. */
  get(name: string): Prefab | null {
    return this.known.get(name) ?? null;
  }
}

export const prefabs = new Prefabs();

/** Makes a node of a prefab, in no tree yet. Its components are loaded. */
export function instantiate(prefab: Prefab): Node {
  const root = new Assembly(prefab).root;
  loadTree(root);
  return root;
}

const NODE_FIELDS = new Set<string>([...NODE_SETTINGS, 'name', 'width', 'height', 'scale']);
const SPRITE_FIELDS = new Set(Object.keys(spriteDefaults));
const BUTTON_FIELDS = new Set<string>(['onClick', 'onHold']);

/** The making of one node tree from a prefab's layout. */
class Assembly {
  readonly root: Node;
  /** The prefab's component, whose fields and methods the layout names. */
  private readonly owner: Component;
  private readonly bindings: { path: string; value: Node | Component }[] = [];

  constructor(prefab: Prefab) {
    this.owner = new prefab.type();
    this.root = this.make(prefab.layout);
    this.root.name = prefab.name;
    this.attach(this.root, this.owner);
    // The component's own fields first: what they hold may be given something in its turn.
    this.bindings.sort((a, b) => a.path.split('.').length - b.path.split('.').length);
    for (const { path, value } of this.bindings) this.fillField(path, value);
  }

  private make({ tag, attributes, children }: Element): Node {
    const { bind, bindNode, with: more = [], pin, block, data, is, ...rest } = attributes as Record<string, any>;
    const { parts = [], settings, bindsNode, own = [], inner } = makers[tag as keyof typeof makers] ?? {};
    const node = is ? new Assembly(prefabOf(is)).root : new Node(nameOf(attributes) ?? tag);
    const made = parts.map((type) => this.attach(node, new type()));
    const main = is ? node.getComponent(is as ComponentType) : made.at(-1);

    this.give(main, { ...settings });
    for (const [name, value] of Object.entries(rest)) {
      if (value === undefined || own.includes(name)) continue;
      if (NODE_FIELDS.has(name)) (node as any)[name] = value;
      else if (SPRITE_FIELDS.has(name)) this.give(this.part(node, Sprite), { [name]: value });
      else if (BUTTON_FIELDS.has(name)) this.give(this.part(node, Button), { [name]: value, data });
      else if (name === 'onSend') this.give(this.part(node, Form), { onSend: value });
      else this.give(main, { [name]: value, data });
    }
    if (pin) this.give(this.part(node, Widget), pin === 'fill' ? FILL : pin);
    if (block) this.part(node, Blocker);
    for (const each of [more].flat() as (ComponentType | Use)[]) this.use(node, each);
    for (const child of [...children, ...(inner?.(attributes) ?? [])]) this.make(child).parent = node;

    if (bind) this.bindings.push({ path: bind, value: bindsNode || !main ? node : main });
    if (bindNode) this.bindings.push({ path: bindNode, value: node });
    return node;
  }

  private use(node: Node, part: ComponentType | Use): void {
    const { type, settings } = typeof part === 'function' ? { type: part, settings: {} as Use['settings'] } : part;
    const component = this.attach(node, new type());
    const { bind, ...fields } = settings;
    this.give(component, fields);
    if (bind) this.bindings.push({ path: bind as string, value: component });
  }

  private attach<C extends Component>(node: Node, component: C): C {
    component.node = node;
    node.components.push(component);
    return component;
  }

  private part<C extends Component>(node: Node, type: ComponentType<C>): C {
    return node.getComponent(type) ?? this.attach(node, new type());
  }

  /** Fills a component's fields; those that hold callbacks get a method of the prefab's component. */
  private give(component: Component | null | undefined, { data, ...fields }: Record<string, unknown>): void {
    for (const [name, value] of Object.entries(fields)) {
      const field = (component as any)[name];
      if (field instanceof Callbacks) field.addMethod(this.owner, value as string, data);
      configure(component!, { [name]: field instanceof Callbacks ? field : value });
    }
  }

  private fillField(path: string, value: Node | Component): void {
    const names = path.split('.');
    const field = names.pop()!;
    const holder = names.reduce<any>((object, name) => object?.[name], this.owner) as
      | Record<string, unknown>
      | undefined;
    if (!holder || !(field in holder)) {
      throw new Error(`${this.owner.constructor.name} has no field "${path}" to bind to`);
    }
    const present = holder[field];
    if (Array.isArray(present)) present.push(value);
    else if (present) throw new Error(`"${path}" of ${this.owner.constructor.name} is bound twice; start it as a list`);
    else holder[field] = value;
    (holder as unknown as Partial<Component>).configured?.push(field);
  }
}

/** A node without a name of its own goes by the field that it fills, or else by the method that it calls. */
function nameOf({ bind, bindNode, onClick }: NodeAttributes): string | undefined {
  return (bindNode ?? bind)?.split('.').at(-1) ?? onClick;
}

const FILL: Alignment = { left: 0, right: 0, top: 0, bottom: 0 };

function prefabOf(type: ComponentType): Prefab {
  const found = prefabs.get(type.name);
  if (!found) throw new Error(`There is no prefab for ${type.name}`);
  return found;
}
