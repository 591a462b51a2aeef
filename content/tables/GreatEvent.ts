import { table } from '../../src/core/tables';

export default table('GreatEvent', {
  1001: { txt: '好感达到1000时，势力会带来结盟的大事件；降到-1000时，战争随之而来。' },
  1002: { txt: '一步一步走到最后，才能签下盟约或赢得战争；走错一步，就要退回一步。' },
});
