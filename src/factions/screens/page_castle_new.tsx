/*
 * Sorts the known factions into three boxes by what they think of the player, lists the buffs they
 * give, and lets an owl hand over their letters. `onShow` closes the letter view and fills
 * everything afresh from `dataMgr`. A tap on a faction opens its own panel; a tap on the owl or
 * its bubble runs `showMail`, which asks the server for a letter and opens the view with the
 * answer. `nextLetter` and `closeMail` both call `showFlyReward` on the letter before they go on.
 */
import { dataMgr } from '../../core/store/dataMgr';
import { type Label, type Node, prefab, tween } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { WayBack } from '../../widgets/backButton';
import { onPicture, onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { Footer } from '../../widgets/footer';
import { page } from '../../widgets/page';
import { PageTitle } from '../../widgets/pageTitle';
import { whenWide } from '../../widgets/place';
import { Shade } from '../../widgets/shade';
import { Beside, Showpiece } from '../../widgets/sideBySide';
import { getOrganizeFavoType } from '../heldBuffs';
import { BuffBlock } from './BuffBlock';
import { FactionBox } from './FactionBox';
import { FactionLetter } from './FactionLetter';

/** By `FavoType`: those who hate the player sit on top. */
const looks = ['Bad', 'Nor', 'Good'];
/** Seconds between two nods of the owl */
const NOD_TIME = 5;

/** What all factions think of the player, what comes of it, and what they write to him. */
export class page_castle_new extends page {
  /**
   * Bound in the order of `looks`, so the index of a box is the `FavoType` it shows.
   */
  boxes: FactionBox[] = [];
  blocks!: Node;
  noneNode!: Node;
  owl!: Node;
  notic!: Node;
  dot!: Node;
  letterCount!: Label;
  letterView!: Node;
  letter!: FactionLetter;

  override onLoad(): void {
    super.onLoad();
    // The letter calls back to the page for its successor, because the page is what talks to the
    // server.
    this.letter.nextLetter = () => this.nextLetter();
    this.every(NOD_TIME, () => this.nod());
  }

  /** The owl is still awake. */
  private nod(): void {
    // Both steps are relative and cancel out, -4 and then +4, so the owl does not drift however
    // often it nods.
    tween(this.owl).by(0.15, { y: -4 }, 'quadOut').by(0.3, { y: 4 }, 'smooth').start();
  }

  override onShow(): void {
    super.onShow();
    // Closes a letter that was left open when the page was last shown.
    this.letterView.active = this.letter.node.active = false;
    this.showNpcs();
    this.refreshTotalAdd();
    this.refreshLetter();
  }

  /** Leads back to the camp. */
  override closeClick(): void {
    super.closeClick();
    // When all pages are being closed already, this one must not ask for it a second time.
    if (!gameScene.isClosingAll) gameScene.closeAllPagePanel();
  }

  private showNpcs(): void {
    const titles: string[] = languageMgr.getManyStateInfo('page_castle', 'power');
    this.boxes.forEach((box, type) => {
      // The titles come in the opposite order to the types: type 0 takes `titles[2]` and type 2
      // takes `titles[0]`. The last argument is true for the top box alone.
      box.init(looks[type]!, titles[2 - type]!, type === 0);
      const factions = dataMgr.getKnownedNPC().filter((faction) => getOrganizeFavoType(faction) === type);
      box.show(factions, (faction) => this.clickOrginaze(faction));
    });
  }

  clickOrginaze(ID: string): void {
    // The panel reads this ID when it is shown and uses it to find the faction's row, so it must
    // be a key of `Organize`.
    this.openPanel('panel_castlePeople', { ID });
  }

  private refreshTotalAdd(): void {
    // A faction counts as helpful once its buff record has at least one key; an empty or absent
    // record leaves it out. If none is left, `noneNode` is shown instead of blocks.
    const helpful = dataMgr.getKnownedNPC().filter((id) => Object.keys(dataMgr.getNPCBuff(id) ?? {}).length > 0);
    fill(this.blocks, BuffBlock, helpful, (block, faction) => block.init(faction));
    this.noneNode.active = helpful.length === 0;
  }

  // Letters

  private refreshLetter(): void {
    const count = dataMgr.getNPCLetters().length;
    // The bubble and the dot vanish without letters, but the owl can still be tapped, which is why
    // `showMail` has to check the count itself.
    this.notic.active = this.dot.active = count > 0;
    this.letterCount.text = `${count}`;
  }

  showMail(): void {
    // With no letter waiting the player gets a notice and the server is not asked.
    if (dataMgr.getNPCLetters().length === 0) {
      this.notice('没有信封');
      return;
    }
    this.ask(
      (...answer) => serverMgr.receiveLetter(...answer),
      ({ letterInfo, upProps }) => {
        // The view opens only when the answer is there, so it does not appear without a letter.
        // The count is written again afterwards, as it may have changed with the letter received.
        this.letterView.active = true;
        this.letter.showLetter(letterInfo, upProps);
        this.refreshLetter();
      },
    );
  }

  nextLetter(): void {
    // While `clickEnable` is false the tap is dropped before the reward or the server is touched.
    if (!this.clickEnable) return;
    this.letter.showFlyReward();
    this.showMail();
  }

  closeMail(): void {
    // The reward is sent off while the letter is still active; hiding comes after it.
    this.letter.showFlyReward();
    this.letterView.active = this.letter.node.active = false;
  }
}

/**
 * Top of the first box; each further one lies `BOX` lower, at 113, 308 and 503. Wide windows use
 * 200, 530 and 860 instead.
 */
const BOXES = 113;
const BOX = 195;
/**
 * Height of the footer and also the lower edge of the buff panel and the letter in narrow windows,
 * so that neither slides beneath it.
 */
const FOOT = 104;

const Owl = () => (
  <node pin="fill">
    <node bind="notic" width={320} height={62} pin={{ right: 192, top: 26 }} onClick="showMail">
      <sprite frame="UI/bubble" width={320} height={62} />
      <sprite frame="UI/bubbleTip" angle={90} x={166} y={4} />
      <label
        with={localized('page_castle.notic')}
        {...onSheet.text}
        size={24}
        width={296}
        height={40}
        overflow="shrink"
      />
    </node>
    <node name="showMail" width={190} height={210} pin={{ right: 6, top: 48 }} onClick="showMail">
      <sprite bindNode="owl" frame="UI/owl">
        <sprite bindNode="dot" frame="UI/passage" x={72} y={-14}>
          <label bind="letterCount" {...onPicture.count} />
        </sprite>
      </sprite>
    </node>
  </node>
);

// One box is made for each entry of `looks`, and all share the bind name `boxes`, which collects
// them into the array that `showNpcs` walks. The letter view fills the whole page, and a tap on it
// closes the letter.
prefab(
  page_castle_new,
  <node pin="fill" block>
    <sprite opaque frame="UI/light" color="#3C181E" pin="fill" />
    <sprite opaque frame="UI/playhouse" tiled width={6000} height={1624} pin={{ top: 0, centerX: 0 }} />
    <Showpiece name="panel">
      <PageTitle text={localized('page_castle.title')} room={200} />
      {looks.map((_, row) => (
        <prefab
          is={FactionBox}
          bind="boxes"
          pin={{ top: BOXES + BOX * row, centerX: 0 }}
          with={whenWide({ top: 200 + 330 * row })}
        />
      ))}
      <Owl />
      <Footer height={FOOT}>
        <WayBack />
      </Footer>
    </Showpiece>
    <Beside tall={1334}>
      <sprite
        frame="UI/panel"
        pin={{ left: 14, right: 14, top: 718, bottom: FOOT }}
        with={whenWide({ top: 24, bottom: 24 })}
      >
        <label with={localized('page_castle.contentAdd')} {...onSheet.title} size={32} pin={{ top: 22, centerX: 0 }} />
        <scroll width={690} pin={{ top: 76, bottom: 22, centerX: 0 }} bar="UI/scrollbar">
          <column bind="blocks" gap={12} width={690} />
        </scroll>
        <label bindNode="noneNode" with={localized('page_castle.noneNode')} {...onSheet.note} size={28} />
      </sprite>
    </Beside>
    <node bind="letterView" pin="fill" onClick="closeMail" active={false}>
      <Shade block={false} opacity={110} />
      <Beside tall={1334}>
        <node pin={{ bottom: FOOT, centerX: 0 }} with={whenWide({ bottom: 120 })}>
          <prefab is={FactionLetter} bind="letter" active={false} />
        </node>
        <label
          with={localized('page_castle.labelDes2')}
          {...onWood.text}
          color={colors.gold}
          pin={{ right: 40, bottom: 36 }}
        />
      </Beside>
    </node>
  </node>,
);
