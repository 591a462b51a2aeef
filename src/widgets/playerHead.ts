import { cfgMgr } from '../core/cfgMgr';
import { resMgr } from '../core/resMgr';
import type { UserInfo } from '../core/store/playerData';
import type { Sprite } from '../engine';

/** Shows a player's face and the frame around it, as he has chosen them. */
export function showPlayerHead(user: Pick<UserInfo, 'avatar' | 'avatarFrame'>, face: Sprite, frame: Sprite): void {
  const { avatar, avatarFrame } = cfgMgr.getData('ShopSettings').AvatarInfo.Settings;
  const load = (path: string, sprite: Sprite) =>
    resMgr.loadAssets(path, 'picture', (picture) => {
      if (sprite.isValid) sprite.frame = picture;
    });
  const head = user.avatar || avatar.default;
  const hero = resMgr.getHeroSpriteFrame(`head${head}`);
  if (hero) face.frame = hero;
  else load(`playerHead/${head}`, face);
  load(`headKuang/${user.avatarFrame || avatarFrame.default}`, frame);
}
