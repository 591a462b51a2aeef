/** Every scene and screen by its name: where its file stands, which loads when it first opens, and what it is opened with. */
import { cfgMgr } from './core/cfgMgr';
import { type Component, type Node, prefabs } from './engine';

/** For screens that read tables which come neither with the login nor with the main scene. */
const withTables = async <Screen>(folder: string, load: () => Promise<Screen>): Promise<Screen> => {
  await cfgMgr.bring(folder);
  return load();
};

const screens = {
  // Scenes
  hotUpdate: () => import('./login/screens/hotUpdate'),
  NewLogin: () => import('./login/screens/NewLogin'),
  loginScene: () => import('./login/screens/loginScene'),
  Game: () => import('./shell/screens/Game'),

  // shell
  /** No screen, but core shows it by name. */
  item_detail: () => import('./shell/screens/item_detail'),
  panel_tip: () => import('./shell/screens/panel_tip'),
  panel_help: () => import('./shell/screens/panel_help'),
  panel_rule: () => import('./shell/screens/panel_rule'),
  panel_cheatWarn: () => import('./shell/screens/panel_cheatWarn'),
  panel_loading: () => import('./shell/screens/panel_loading'),
  panel_reconnect: () => import('./shell/screens/panel_reconnect'),
  panel_guide: () => import('./shell/screens/panel_guide'),
  panel_openShow: () => import('./shell/screens/panel_openShow'),
  panel_setting: () => import('./shell/screens/panel_setting'),
  panel_showDetial: () => import('./shell/screens/panel_showDetial'),
  panel_award: () => import('./shell/screens/panel_award'),
  panel_result: () => import('./shell/screens/panel_result'),

  // troops
  page_noviceLineup: () => import('./troops/screens/page_noviceLineup'),
  page_heroTroop: () => import('./troops/screens/page_heroTroop'),

  // heroes
  page_recruit: () => import('./heroes/screens/page_recruit'),
  panel_buffInfo: () => import('./heroes/screens/panel_buffInfo'),
  panel_heroTagIntro: () => import('./heroes/screens/panel_heroTagIntro'),
  panel_proficiency: () => import('./heroes/screens/panel_proficiency'),
  panel_skillLevelUp: () => import('./heroes/screens/panel_skillLevelUp'),
  panel_heroStarsUp: () => import('./heroes/screens/panel_heroStarsUp'),
  panel_starUpChooseHero: () => import('./heroes/screens/panel_starUpChooseHero'),
  panel_heroEquipment: () => import('./heroes/screens/panel_heroEquipment'),
  panel_heroDetail: () => import('./heroes/screens/panel_heroDetail'),
  panel_heroStory: () => withTables('later', () => import('./heroes/screens/panel_heroStory')),
  panel_heroTotalAttris: () => import('./heroes/screens/panel_heroTotalAttris'),
  panel_skillInfo: () => import('./heroes/screens/panel_skillInfo'),
  panel_hero: () => import('./heroes/screens/panel_hero'),
  panel_recruitHero: () => import('./heroes/screens/panel_recruitHero'),
  panel_showRate: () => import('./heroes/screens/panel_showRate'),

  // talents
  page_atlas: () => import('./talents/screens/page_atlas'),
  page_extractTalent: () => import('./talents/screens/page_extractTalent'),
  page_fallBack: () => import('./talents/screens/page_fallBack'),
  panel_heroTalentIntro: () => import('./talents/screens/panel_heroTalentIntro'),
  page_washAttribute: () => import('./talents/screens/page_washAttribute'),

  // fights
  panel_challenge: () => import('./fights/screens/panel_challenge'),
  panel_comcatDataStatistics: () => import('./fights/screens/panel_comcatDataStatistics'),
  page_battleResult: () => import('./fights/screens/page_battleResult'),

  // campaign
  page_mapGate: () => import('./campaign/screens/page_mapGate'),

  // exploration
  page_onHook: () => import('./exploration/screens/page_onHook'),
  panel_offLineReward: () => import('./exploration/screens/panel_offLineReward'),
  panel_offLineTeamExp: () => import('./exploration/screens/panel_offLineTeamExp'),

  // events
  page_dialog: () => import('./events/screens/page_dialog'),
  panel_specialEventInfo: () => import('./events/screens/panel_specialEventInfo'),

  // items
  panel_showProp: () => import('./items/screens/panel_showProp'),
  panel_noneEquipInfo: () => import('./items/screens/panel_noneEquipInfo'),
  panel_runeBackpack: () => import('./items/screens/panel_runeBackpack'),
  panel_energyEquipment: () => import('./items/screens/panel_energyEquipment'),
  panel_equipCompare: () => import('./items/screens/panel_equipCompare'),
  panel_equipInfo: () => import('./items/screens/panel_equipInfo'),
  page_storehouse: () => import('./items/screens/page_storehouse'),
  panel_useProp: () => import('./items/screens/panel_useProp'),

  // shop
  panel_addPower: () => import('./shop/screens/panel_addPower'),
  page_shop: () => import('./shop/screens/page_shop'),
  page_empireSell: () => import('./shop/screens/page_empireSell'),
  page_shopping: () => withTables('later', () => import('./shop/screens/page_shopping')),
  page_shoppingApp: () => withTables('later', () => import('./shop/screens/page_shoppingApp')),
  page_shopingDarkGold: () => withTables('later', () => import('./shop/screens/page_shopingDarkGold')),
  panel_shopReward: () => import('./shop/screens/panel_shopReward'),
  panel_confirmPurchaseDialog: () => import('./shop/screens/panel_confirmPurchaseDialog'),

  // story
  page_endlessEvent: () => import('./story/screens/page_endlessEvent'),
  page_endlessLvUpTech: () => import('./story/screens/page_endlessLvUpTech'),
  page_endlessMap: () => withTables('later', () => import('./story/screens/page_endlessMap')),
  page_endlessShop: () => withTables('later', () => import('./story/screens/page_endlessShop')),
  page_endlessState: () => import('./story/screens/page_endlessState'),
  page_endlessTech: () => withTables('later', () => import('./story/screens/page_endlessTech')),
  panel_endlessReady: () => import('./story/screens/panel_endlessReady'),
  page_storyDungeons: () => import('./story/screens/page_storyDungeons'),
  page_stroyHeroTroop: () => withTables('later', () => import('./story/screens/page_stroyHeroTroop')),
  page_stroySelectHero: () => import('./story/screens/page_stroySelectHero'),
  page_storyPage: () => import('./story/screens/page_storyPage'),
  page_storyPageReward: () => import('./story/screens/page_storyPageReward'),
  page_storyTabPage: () => import('./story/screens/page_storyTabPage'),
  page_storyRank: () => import('./story/screens/page_storyRank'),
  panel_stroyBuff: () => import('./story/screens/panel_stroyBuff'),

  // castle
  page_tower: () => withTables('later', () => import('./castle/screens/page_tower')),
  page_challengeLayer: () => withTables('later', () => import('./castle/screens/page_challengeLayer')),
  page_treeDungeon: () => withTables('later', () => import('./castle/screens/page_treeDungeon')),
  page_snow: () => withTables('later', () => import('./castle/screens/page_snow')),
  page_forge: () => withTables('later', () => import('./castle/screens/page_forge')),
  page_vein: () => withTables('later', () => import('./castle/screens/page_vein')),

  // alchemy
  panel_alchemy: () => import('./alchemy/screens/panel_alchemy'),

  // arena
  page_mainArena: () => import('./arena/screens/page_mainArena'),
  page_arenaMatch: () => import('./arena/screens/page_arenaMatch'),
  page_arenaRank: () => import('./arena/screens/page_arenaRank'),
  panel_arenaRecord: () => import('./arena/screens/panel_arenaRecord'),
  panel_arenaReward: () => import('./arena/screens/panel_arenaReward'),
  panel_arenaRule: () => import('./arena/screens/panel_arenaRule'),
  panel_friendDate: () => import('./arena/screens/panel_friendDate'),

  // factions
  page_castle_new: () => withTables('later', () => import('./factions/screens/page_castle_new')),
  panel_castlePeople: () => import('./factions/screens/panel_castlePeople'),

  // activities
  page_task: () => withTables('later', () => import('./activities/screens/page_task')),
  page_battlePassRaward: () => withTables('later', () => import('./activities/screens/page_battlePassRaward')),
  page_battlePassRaward_old: () => withTables('later', () => import('./activities/screens/page_battlePassRaward_old')),

  page_activityThunder: () => withTables('later', () => import('./activities/screens/page_activityThunder')),
  page_activityThunderShop: () => withTables('later', () => import('./activities/screens/page_activityThunderShop')),
  page_activityThunderSummon: () =>
    withTables('later', () => import('./activities/screens/page_activityThunderSummon')),
  page_activityHelp: () => withTables('later', () => import('./activities/screens/page_activityHelp')),
  panel_newYearActivitys: () => withTables('later', () => import('./activities/screens/panel_newYearActivitys')),
  panel_newYearTree: () => withTables('later', () => import('./activities/screens/panel_newYearTree')),

  // union
  page_adventurersUnion: () => withTables('later', () => import('./union/screens/page_adventurersUnion')),
  panel_accelerateDialog: () => import('./union/screens/panel_accelerateDialog'),
  panel_adventurersUnionBoss: () => withTables('later', () => import('./union/screens/panel_adventurersUnionBoss')),
  panel_adventurersUnionShop: () => withTables('later', () => import('./union/screens/panel_adventurersUnionShop')),
  panel_adventurersUnionTask: () => withTables('later', () => import('./union/screens/panel_adventurersUnionTask')),
  panel_adventuresUnionTaskInfo: () =>
    withTables('later', () => import('./union/screens/panel_adventuresUnionTaskInfo')),

  // welcome
  page_achievement: () => import('./welcome/screens/page_achievement'),
  panel_inviteCode: () => import('./welcome/screens/panel_inviteCode'),
  panel_mail: () => import('./welcome/screens/panel_mail'),
  panel_monthReward: () => import('./welcome/screens/panel_monthReward'),
  panel_signIn: () => import('./welcome/screens/panel_signIn'),

  // i18n
  panel_tabLanguage: () => withTables('language', () => import('./i18n/screens/panel_tabLanguage')),
};

type Screens = typeof screens;
export type Built = keyof Screens;

type Names<Start extends string> = Extract<Built, `${Start}_${string}`>;
/** Pages that are called dialogs */
type NewYearPage = 'panel_newYearActivitys' | 'panel_newYearTree';
export type PageName = Names<'page'> | NewYearPage;
export type PanelName = Exclude<Names<'panel'>, NewYearPage>;

/** The component of a screen. */
export type ScreenOf<Name extends Built> =
  Awaited<ReturnType<Screens[Name]>> extends Record<Name, abstract new () => infer Screen extends Component>
    ? Screen
    : never;

/** What a screen's `onShow` takes: for some nothing. */
export type RecordOf<Name extends PageName | PanelName> =
  ScreenOf<Name> extends { onShow(...record: infer Record): void } ? Record : never;

/** What opens a screen: its name, the record that it needs, and what to do once it shows. */
type Opening<Name extends PageName | PanelName, Opened> = {
  [N in Name]: [] extends RecordOf<N>
    ? [name: N, record?: RecordOf<N>[0], opened?: Opened]
    : [name: N, record: RecordOf<N>[0], opened?: Opened];
}[Name];
export type PageOpening = Opening<PageName, (page: Node) => void>;
export type PanelOpening = Opening<PanelName, () => void>;

prefabs.addFiles(screens);
