/** The face and the frame by which a player is known. */
import { cfgMgr } from '../core/cfgMgr';
import { resMgr } from '../core/resMgr';
import { dataMgr } from '../core/store/dataMgr';
import type { UserInfo } from '../core/store/playerData';
import type { Sprite } from '../engine';

type Chosen = Pick<UserInfo, 'avatar' | 'avatarFrame'>;

const settings = () => cfgMgr.getData('ShopSettings').AvatarInfo.Settings;

export const avatarOf = (user: Chosen | undefined = dataMgr.getUserInfo()): string =>
  `${user?.avatar || settings().avatar.default}`;
export const frameOf = (user: Chosen | undefined = dataMgr.getUserInfo()): string =>
  `${user?.avatarFrame || settings().avatarFrame.default}`;

export function showPlayerHead(user: Chosen | undefined, face: Sprite, frame: Sprite): void {
  showAvatar(face, avatarOf(user));
  showFrame(frame, frameOf(user));
}

/** Heroes lend their faces; other pictures are the players' own. */
export function showAvatar(face: Sprite, avatar: string): void {
  if (cfgMgr.getData('Heroes')[avatar]) face.frame = `hero/head${avatar}`;
  else load(face, `playerHead/${avatar}`);
}

export function showFrame(sprite: Sprite, frame: string): void {
  load(sprite, `headKuang/${frame}`);
}

function load(sprite: Sprite, path: string): void {
  resMgr.loadAssets(path, 'picture', (picture) => {
    if (sprite.isValid) sprite.frame = picture;
  });
}
