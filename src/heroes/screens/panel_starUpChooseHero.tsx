import { EventType } from '../../core/eventMgr';
import { heroDataDes, heroMgr } from '../../core/models/heroMgr';
import type { HeroRecord } from '../../core/records';
import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { frontPanel } from '../../shell/front';
import { BackButton } from '../../widgets/backButton';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { ChoiceList, ChooseType, type listView } from '../../widgets/choiceList';
import { Dialog } from '../../widgets/dialog';
import { panel } from '../../widgets/panel';
import { TextButton } from '../../widgets/textButton';
import { openSkill, showSkillIcons } from '../skillIcons';
import { type SkillPos, skillPositions } from '../skillTexts';
import { heroAttri } from './HeroAttris';
import { showHeroTags } from './item_HeroTag';
import { talentsOf } from './item_HeroTalent';
import { item_heroHeadUI } from './item_heroHeadUI';
import { item_talent } from './item_talent';

const STATE = 'panel_starUpChooseHero';
const WIDTH = 686;

/** Chooses one of a hero's copies to be spent on its star. */
export class panel_starUpChooseHero extends panel {
  list!: listView<HeroRecord>;
  head!: Sprite;
  quality!: Sprite;
  heroName!: Label;
  attris!: Node;
  tags!: Node;
  skills: Sprite[] = [];
  talents!: Node;

  chooseHeroData!: HeroRecord;

  override onLoad(): void {
    super.onLoad();
    this.addEvent(EventType.AddMoveHero, STATE, (hero) => this.refreshHeroDes(hero));
  }

  /** The first of the heroes is chosen. */
  override onShow({ showList }: { showList: HeroRecord[] }): void {
    super.onShow();
    this.list.initList({ prafab: item_heroHeadUI, listData: showList, isRefresh: false, state: STATE });
    this.refreshHeroDes(showList[0]!);
  }

  private refreshHeroDes(hero: HeroRecord): void {
    const row = heroMgr.getHeroRow(hero);
    const attris = heroMgr.countAttris(hero);
    this.chooseHeroData = hero;
    this.heroName.text = row.Name;
    this.head.frame = resMgr.getHeroSpriteFrame(`head${row.GSID}`);
    this.quality.frame = `UI/quality${row.Quality}`;
    fill(this.attris, heroAttri, heroDataDes.a, (cell, key) => {
      cell.init(key, attris[key], hero.a[heroMgr.getDataDes()[key]]!);
    });
    showHeroTags(this.tags, row, WIDTH);
    showSkillIcons(this.skills, row);
    fill(this.talents, item_talent, talentsOf(hero), (cell, talent) => cell.init(talent));
  }

  btnClickSkill(_icon: Node, position: SkillPos): void {
    const hero = this.chooseHeroData;
    openSkill(heroMgr.getHeroRow(hero), position, hero.s[Number(position)]!);
  }

  sureAddHero(): void {
    const hero = this.chooseHeroData;
    const pos = heroMgr.getHeroBagPos(hero);
    const isNeeded =
      hero.b[heroMgr.getDataDes().isLocked] ||
      dataMgr.judgeHeroInLine(pos) ||
      dataMgr.getStoryHeroNoStarUp(pos) ||
      dataMgr.getLoopDMissionsByHero().includes(pos);
    if (isNeeded) {
      this.notice('改英雄已锁或已上阵或在帕尔行纪中！！');
      return;
    }
    this.closeClick();
    frontPanel('panel_heroStarsUp')?.addHero(hero);
  }
}

const short = { ...onSheet.heading, align: 'left', width: 104, height: 38, overflow: 'shrink' } as const;

prefab(
  panel_starUpChooseHero,
  <Dialog title="" bindTitle="heroName" width={728} height={1230} onClose="closeClick">
    <sprite frame="UI/well" width={694} height={352} pin={{ top: 112, centerX: 0 }}>
      <ChoiceList
        bind="list"
        empty={localized('page_heroTroop.noHero')}
        width={676}
        height={336}
        list={{ chooseType: ChooseType.single, spacingingX: 3, spacingingY: 6, paddingLeft: 2, paddingTop: 4 }}
      />
    </sprite>
    <sprite bind="head" width={60} height={60} pin={{ left: 34, top: 474 }} />
    <label {...onSheet.heading} with={localized('panel_starUpChooseHero.heroAttri')} pin={{ left: 106, top: 488 }} />
    <sprite bind="quality" pin={{ right: 40, top: 486 }} />
    <grid bind="attris" width={WIDTH} columns={2} gap={8} lineGap={6} pin={{ top: 540, centerX: 0 }} />
    <row bind="tags" gap={10} anchorX={0} pin={{ left: 21, top: 812 }} />
    <label {...short} with={localized('panel_starUpChooseHero.skill')} pin={{ left: 30, top: 916 }} />
    <row gap={14} pin={{ left: 140, top: 892 }}>
      {skillPositions.map((position) => (
        <sprite bind="skills" width={84} height={84} onClick="btnClickSkill" data={position} />
      ))}
    </row>
    <label {...short} with={localized('panel_starUpChooseHero.telentTitle')} pin={{ left: 30, top: 1026 }} />
    <row bind="talents" gap={-4} scale={0.94} pin={{ left: 132, top: 996 }} />
    <row gap={36} pin={{ bottom: 28, centerX: 0 }}>
      <BackButton height={84} />
      <TextButton text={localized('other.sure')} width={280} height={84} onClick="sureAddHero" />
    </row>
  </Dialog>,
);
