import { Mesh, MeshGeometry, type Texture } from 'pixi.js';
import type { Cut } from './cut';

export type PictureMesh = Mesh<MeshGeometry>;

export function newMesh(): PictureMesh {
  return new Mesh({ geometry: new MeshGeometry({}) });
}

/** Gives a mesh the shape of a cut. */
export function setShape(mesh: PictureMesh, { positions, uvs, indices }: Cut, sheet: Texture): void {
  mesh.texture = sheet;
  mesh.geometry.positions = positions;
  mesh.geometry.uvs = uvs;
  mesh.geometry.indices = indices;
}
