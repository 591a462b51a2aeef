import { prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { item_battlePassRaward_old } from './item_battlePassRaward';
import { layout, page_battlePassRaward } from './page_battlePassRaward';

/** The track of all months but one */
export class page_battlePassRaward_old extends page_battlePassRaward {}

prefab(page_battlePassRaward_old, layout(item_battlePassRaward_old, localized('page_battlePassRaward.tittle')));
