import { resMgr } from '../../core/resMgr';
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { WayBack } from '../../widgets/backButton';
import { Backdrop } from '../../widgets/backdrop';
import { onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { whenWide } from '../../widgets/place';
import { Ranking } from '../../widgets/ranking';
import { TallColumn } from '../../widgets/tallColumn';
import { WoodButton } from '../../widgets/textButton';
import { stroyMgr } from '../stroyMgr';
import { item_storyRank } from './item_storyRank';

const ROWS = 10;
const LAST_PAGE = 4;

/** Who has read farthest, and where the player stands among them. */
export class page_storyRank extends page {
  list!: Node;
  pageLabel!: Label;
  self!: item_storyRank;

  /** From 0 */
  pageNum = 0;
  prePage = 0;

  override onShow(): void {
    super.onShow();
    this.pageNum = this.prePage = 0;
    resMgr.recoverNodeChildern(this.list);
    this.showSelfPM();
    this.refreshList();
  }

  private refreshList(): void {
    this.clickEnable = false;
    const stay = () => {
      this.pageNum = this.prePage;
      this.clickEnable = true;
    };
    stroyMgr.getRankData(
      this.pageNum,
      (rows) => {
        if (!this.isValid) return;
        if (rows.length === 0) {
          stay();
          return;
        }
        this.clickEnable = true;
        this.pageLabel.text = `${this.pageNum + 1}`;
        const first = ROWS * this.pageNum;
        fill(this.list, item_storyRank, rows, (row, entry, i) => row.init('storyRank', entry, first + i));
      },
      () => {
        if (!this.isValid) return;
        stay();
        this.notice('获取排行榜失败,请退出重试');
      },
    );
  }

  private showSelfPM(): void {
    const { myRank, topPass } = dataMgr.getStoryData();
    const userInfo = dataMgr.getUserInfo()!;
    this.self.initSelf({ userInfo, topPass, useHeroes: myRank?.useHeroes ?? [] }, myRank?.ranking);
  }

  /** Slides the player's own heroes out, or back in. */
  clickSelfOftenUse(): void {
    this.self.clickOftenHero();
  }

  lastPage(): void {
    this.turnTo(Math.max(0, this.pageNum - 1));
  }

  nextPage(): void {
    this.turnTo(Math.min(LAST_PAGE, this.pageNum + 1));
  }

  private turnTo(pageNum: number): void {
    if (!this.clickEnable) return;
    this.prePage = this.pageNum;
    this.pageNum = pageNum;
    this.refreshList();
  }
}

prefab(
  page_storyRank,
  <node pin="fill" block>
    <Backdrop frame="UI/table" />
    <Ranking title={localized('page_storyRank.tittle')}>
      <label
        {...onWood.heading}
        pin={{ left: 24, bottom: 216 }}
        with={[localized('page_storyRank.labelDes'), whenWide({ bottom: 186 })]}
      />
      <prefab is={item_storyRank} bind="self" pin={{ bottom: 108, centerX: 0 }} with={whenWide({ bottom: 84 })} />
    </Ranking>
    <TallColumn>
      <Footer>
        <WayBack />
        <row gap={14} pin={{ right: 20, centerY: 0 }}>
          <WoodButton text={localized('page_storyRank.left')} width={170} onClick="lastPage" />
          <label bind="pageLabel" {...onWood.name} size={34} />
          <WoodButton text={localized('page_storyRank.right')} width={170} onClick="nextPage" />
        </row>
      </Footer>
    </TallColumn>
  </node>,
);
