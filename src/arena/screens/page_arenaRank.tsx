/*
 * Shows the arena ladder page by page, with the player's own row below it and a dialog of seasons.
 * Turning a page goes through turnTo, which remembers the old page and calls refreshList to fetch
 * the new one. Clicks stay disabled until the answer comes, so only one turn is under way at a
 * time. If the page can't be fetched, pageNum goes back to the remembered value.
 */
import { dataMgr } from '../../core/store/dataMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Dialog } from '../../widgets/dialog';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { Panorama } from '../../widgets/panorama';
import { whenWide } from '../../widgets/place';
import { Ranking } from '../../widgets/ranking';
import { TallColumn } from '../../widgets/tallColumn';
import { WoodButton } from '../../widgets/textButton';
import { arenaMgr } from '../arenaMgr';
import { item_rank } from './item_rank';

/**
 * Counted from 0 like pageNum, so the last page is shown to the player as 10.
 */
const LAST_PAGE = 9;
/**
 * Positions of the entries in the season dialog. The prefab hands each one back as the data of a
 * click.
 */
const seasons = [0, 1, 2, 3];
const SEASON_TIME = 1703657486340;

/** The arena's ladder, ten players on a page, and where the player himself stands. */
export class page_arenaRank extends page {
  list!: Node;
  pageLabel!: Label;
  self!: item_rank;
  seasonPanel!: Node;
  seasons: SeasonEntry[] = [];

  /** From 0 */
  pageNum = 0;
  /**
   * The page to fall back to when a request fails.
   */
  prePage = 0;

  /**
   * pageNum isn't reset, so a page shown again opens where it was left. prePage is set to the same
   * value, and a failure then changes nothing.
   */
  override onShow(): void {
    super.onShow();
    this.prePage = this.pageNum;
    this.seasonPanel.active = false;
    this.showPageNum();
    this.showSelfDW();
    arenaMgr.clearRankData();
    this.refreshList();
  }

  private showPageNum(): void {
    this.pageLabel.text = `${this.pageNum + 1}`;
  }

  /**
   * Fetches the page in pageNum. The number on the label changes only once the rows are there, so
   * after a failure it still fits the list on show.
   */
  private refreshList(): void {
    this.setClickEnable(false);
    // Tells the failure callback whether this page's rows have already arrived.
    let isShown = false;
    arenaMgr.getRankData(
      this.pageNum,
      (rows) => {
        // The page may have been destroyed while the request was out.
        if (!this.isValid) return;
        isShown = true;
        fill(this.list, item_rank, rows, (cell, row) => cell.init('rank', row));
        this.showPageNum();
        this.setClickEnable(true);
      },
      () => {
        // Only the page after it has failed to come: it will be asked for again.
        if (!this.isValid || isShown) return;
        // Turning from 2 to 3 sets prePage to 2 and pageNum to 3. On failure pageNum is 2 again,
        // and the next click asks for 3 once more.
        this.pageNum = this.prePage;
        this.setClickEnable(true);
        this.notice('获取排行榜失败,请退出重试');
      },
    );
  }

  /**
   * Builds a row in the shape of the ladder's from the player's own data, so he is shown whatever
   * page is open. The user info must be loaded by now, and a missing avatar or frame becomes an
   * empty string.
   */
  private showSelfDW(): void {
    const { nowDuan: duan, nowPoint: arenaPoint, nowRankIndex: arenaRanking } = dataMgr.getArenaInfo();
    const { name, avatar = '', avatarFrame = '' } = dataMgr.getUserInfo()!;
    this.self.initSelf({
      playerId: dataMgr.getPlayerID(),
      playerInfo: [name, avatar, avatarFrame],
      arenaInfo: { duan, arenaPoint, arenaRanking },
    });
  }

  lastPage(): void {
    // On the first page this gives 0 again, so the click simply fetches the same page anew.
    // nextPage does likewise at LAST_PAGE.
    this.turnTo(Math.max(0, this.pageNum - 1));
  }

  nextPage(): void {
    this.turnTo(Math.min(LAST_PAGE, this.pageNum + 1));
  }

  private turnTo(pageNum: number): void {
    // Clicks are disabled while refreshList waits for its answer. A second turn in that time would
    // overwrite prePage with a page that may never arrive.
    if (!this.clickEnable) {
      this.notice('正在请求排行榜数据!');
      return;
    }
    arenaMgr.clearRankData();
    // Has to be saved before pageNum is overwritten on the next line.
    this.prePage = this.pageNum;
    this.pageNum = pageNum;
    this.refreshList();
  }

  // Seasons

  tabSeasonPanel(): void {
    this.seasonPanel.active = true;
    // Captions count from 1, so the entry at position 0 reads S1.
    this.seasons.forEach((entry, i) => {
      entry.show(`S${i + 1}`, toolMgr.fixTime(SEASON_TIME, '.'));
    });
  }

  closeTabSeasonPanel(): void {
    this.seasonPanel.active = false;
  }

  /**
   * data is the entry's position as a string, set in the prefab, and is compared as a number with
   * the position in seasons.
   */
  clickTabSeason(_event: unknown, data: string): void {
    this.closeTabSeasonPanel();
    this.seasons.forEach((entry, i) => entry.choose(i === Number(data)));
  }
}

/**
 * An entry of the season dialog. The page class above names it only as a type, so it may be
 * declared after it, but the prefab calls use the class itself and must follow.
 */
class SeasonEntry extends Component {
  plate!: Sprite;
  season!: Label;
  time!: Label;

  show(season: string, time: string): void {
    this.season.text = season;
    this.time.text = time;
  }

  choose(isChosen: boolean): void {
    // Both cases set a frame, so choosing one entry also clears the mark on the one chosen before.
    this.plate.frame = isChosen ? 'UI/gateChosen' : 'UI/gate';
  }
}

prefab(
  SeasonEntry,
  <node width={480} height={88}>
    <sprite bind="plate" frame="UI/gate" pin="fill" />
    <label bind="season" {...onWood.heading} size={34} pin={{ left: 34, centerY: 0 }} />
    <label bind="time" {...onWood.text} pin={{ right: 30, centerY: 0 }} />
  </node>,
);

// The player's own row is a separate item_rank bound as self, not a cell of the list, so
// refreshList never touches it. The season entries share one bind name, and their order must agree
// with the data they carry.
prefab(
  page_arenaRank,
  <node pin="fill" block>
    <Panorama room="arena">
      <Backdrop frame="UI/table" />
    </Panorama>
    <Ranking
      title={localized('page_arenaRank.tittle')}
      head={
        <node width={718} height={40} pin={{ top: 40, centerX: 0 }} with={whenWide({ active: false })}>
          <label {...onWood.heading} with={localized('page_arenaRank.des2')} pin={{ left: 26, centerY: 0 }} />
          <label {...onWood.heading} with={localized('page_arenaRank.des')} pin={{ left: 206, centerY: 0 }} />
        </node>
      }
    >
      <label
        {...onPicture.text}
        pin={{ left: 24, bottom: 216 }}
        with={[localized('page_arenaRank.rank'), whenWide({ bottom: 186 })]}
      />
      <prefab is={item_rank} bind="self" pin={{ bottom: 108, centerX: 0 }} with={whenWide({ bottom: 84 })} />
    </Ranking>
    <TallColumn name="foot">
      <Footer>
        <WayBack />
        <WoodButton
          text={localized('page_arenaRank.tabSeason')}
          width={164}
          onClick="tabSeasonPanel"
          pin={{ left: 190, centerY: 0 }}
        />
        <row gap={10} pin={{ right: 16, centerY: 0 }}>
          <WoodButton text={localized('page_arenaRank.labelRankNum')} width={150} onClick="lastPage" />
          <label bind="pageLabel" {...onWood.name} size={34} width={46} />
          <WoodButton text={localized('page_arenaRank.labelRankNumRight')} width={150} onClick="nextPage" />
        </row>
      </Footer>
    </TallColumn>
    <node bind="seasonPanel" pin="fill" active={false}>
      <Dialog title={localized('page_arenaRank.tittle1')} width={600} height={600} onClose="closeTabSeasonPanel">
        <column gap={14} pin={{ top: 126, centerX: 0 }}>
          {seasons.map((season) => (
            <prefab is={SeasonEntry} bind="seasons" onClick="clickTabSeason" data={`${season}`} />
          ))}
        </column>
      </Dialog>
    </node>
  </node>,
);
