import { table } from '../../src/core/tables';
import { ordinalWords } from '../numberWords';

export default table('ordinals', ordinalWords);
