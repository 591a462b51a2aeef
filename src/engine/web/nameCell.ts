import { CanvasSource, Texture } from 'pixi.js';
import { fontOf } from './type';

const SIZE = 160;
const cells = new Map<string, Texture>();

/** A plain cell with a name on it, which stands for a picture that doesn't exist. */
export function nameCell(name: string): Texture {
  let cell = cells.get(name);
  if (!cell) {
    const resource = document.createElement('canvas');
    resource.width = resource.height = SIZE;
    const context = resource.getContext('2d')!;
    context.fillStyle = '#b9a07a';
    context.fillRect(0, 0, SIZE, SIZE);
    context.fillStyle = '#3a2a1c';
    context.font = fontOf(26, false);
    context.textAlign = 'center';
    name.split('/').forEach((part, i) => context.fillText(part, SIZE / 2, SIZE / 2 + i * 30, SIZE - 8));
    cell = new Texture({ source: new CanvasSource({ resource }) });
    cells.set(name, cell);
  }
  return cell;
}
