/** The shared tools of the game, by concern in `tools/`. */
import * as account from './tools/account';
import * as attributes from './tools/attributes';
import { battleDetails } from './tools/battleDetails';
import * as data from './tools/data';
import * as geometry from './tools/geometry';
import * as nodes from './tools/nodes';
import * as rewards from './tools/rewards';
import * as screen from './tools/screen';
import * as seeds from './tools/seeds';
import { initCharacters } from './tools/tableDecoder';
import * as text from './tools/text';
import * as time from './tools/time';
import * as validators from './tools/validators';

/**
 * On equal names the later spread wins. The fields of battleDetails are copied here once, and its
 * methods reach them through `this`, so they must be called on toolMgr; a flag set on
 * battleDetails itself does not show here.
 */
export const toolMgr = {
  initCharacters,
  ...seeds,
  ...data,
  ...text,
  ...time,
  ...validators,
  ...geometry,
  ...attributes,
  ...account,
  ...screen,
  ...rewards,
  ...nodes,
  ...battleDetails,
};
