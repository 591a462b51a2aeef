import type { AssetSource } from '../assets';
import { atlases } from './atlases';
import { clips } from './clips';
import { readFile } from './files';

/** The game's data as the content build makes it. */
export const bundle: AssetSource = {
  json: (file) => readFile(file, 'json'),
  prepare: (kind, file) => (kind === 'picture' ? atlases.load(file) : clips.load(file)),
  unpack: (file) => atlases.unpack(file),
  release: (file) => clips.release(file),
};
