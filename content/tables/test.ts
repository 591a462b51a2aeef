import { zipTool } from '../../src/core/gateData';
import { table } from '../../src/core/tables';
import { band } from '../gates/bands';
import { enemies } from '../gates/enemies';

/** A battle to try things out with: its enemies stand here unpacked. */
export default table('test', zipTool.fixGateData(enemies([band('soldiers', 40)], { power: 2000 }))!);
