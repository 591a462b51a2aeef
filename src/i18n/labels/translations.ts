/** The languages that the player can change to. They come with the dialog that offers them, not with the game. */
import { labelKit } from '../labelKit';
import { en } from './en';
import { fr } from './fr';
import { ge } from './ge';
import { ja } from './ja';
import { ko } from './ko';
import { sp } from './sp';
import { tc } from './tc';

export const languages = { tc, en, fr, ko, ja, sp, ge };
labelKit.learn(languages);
