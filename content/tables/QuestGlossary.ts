import { table } from '../../src/core/tables';
import { conditions } from '../commissions';

export default table('QuestGlossary', conditions);
