import { table } from '../../src/core/tables';
import { numberWords } from '../numberWords';

export default table('number', numberWords);
