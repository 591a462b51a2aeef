import { expect, it, vi } from 'vitest';
import { all, pass, show } from '../../../tests/support/headless';
import { type HttpReply, instantiate, platform, prefabs } from '../../engine';
import { httpServiceRequst } from '../../net/accountClient';
import './accountWait';

it('tells the player to wait while the account service thinks', async () => {
  let answer!: (reply: HttpReply) => void;
  vi.spyOn(platform.http, 'post').mockReturnValue(new Promise((resolve) => (answer = resolve)));
  show(instantiate(prefabs.get('accountWait')!));
  httpServiceRequst.login(
    {},
    () => {},
    () => {},
  );
  await pass(0.5);
  expect(all('sign')).toEqual([]);
  await pass(0.5);
  expect(all('sign')).toHaveLength(1);
  answer({ status: 200, text: '{}' });
  await pass(0.1);
  expect(all('sign')).toEqual([]);
});
