import { resMgr } from '../core/resMgr';
import { type Node, platform } from '../engine';
import { netSettings } from '../net/settings';

/**
 * Shows a button. On iOS the operator's configuration file decides, if the game is given one: what it doesn't allow, or
 * while it can't be read, stays hidden.
 */
export function showWhereAllowed(button: Node, flag: 'inviteNode' | 'giftNode', decided = (): void => {}): void {
  const isAsked = platform.system === 'ios' && !!netSettings.clientConfigHost;
  button.active = !isAsked;
  if (!isAsked) return;
  resMgr.loadRemoteJson(`${netSettings.clientConfigHost}/ios/config.json`, (_error, document) => {
    if (!document?.json || !button.isValid) return;
    button.active = document.json[flag] === true;
    decided();
  });
}
