import { audioMgr } from '../../core/audioMgr';
import { cfgMgr } from '../../core/cfgMgr';
import type { PropChange } from '../../core/records';
import { dataMgr } from '../../core/store/dataMgr';
import type { FactionRecord } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, type Sprite, stopTweens, tween } from '../../engine';
import { labelKit } from '../../i18n/labelKit';
import { localized } from '../../i18n/localizedLabel';
import { item_prop } from '../../items/screens/item_prop';
import { gameScene } from '../../shell/gameScene';
import { eachFlight } from '../../shell/screens/rewardPanel';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { popIn, swell } from '../../widgets/popIn';
import { TextButton } from '../../widgets/textButton';

/** Seconds from one coin that flies to the next */
const FLIGHT_GAP = 0.05;
/** Of the sheet above its lines, and below them in the envelope */
const MARGINS = 300;
/** Without rewards the envelope lies so much lower. */
const LOWER = 110;

/** A letter in its envelope, with what came along. */
export class FactionLetter extends Component {
  envelope!: Node;
  sheet!: Node;
  sender!: Label;
  portrait!: Sprite;
  playerName!: Label;
  talk!: Label;
  rewards!: Node;
  next!: Node;
  nextLetter = (): void => {};

  /** Of a letter that this game doesn't know yet only shows what came along. */
  showLetter(letter?: FactionRecord['NPCLetters'][number], upProps: PropChange[] = []): void {
    audioMgr.playOneShot('SE025');
    const isNew = !this.node.active;
    this.node.active = true;
    fill(this.rewards, item_prop, upProps, (cell, change) => cell.showReward(change));
    const row = letter && cfgMgr.getData('OrganizeLetter')[letter.ID];
    const texts = row?.LetterInfos[letter!.level] ?? [];
    const drawn = texts[toolMgr.getRandomNoSame(-1, -1, 0, texts.length)] ?? '';
    const [author, text] = cfgMgr.getData('LetterInfo')[drawn]?.Content ?? ['', ''];
    const isKnow = !!row && dataMgr.getKnownedNPC().includes(row.Organize);
    this.sender.text = (isKnow && cfgMgr.getData('NPC')[author]?.Name) || labelKit.text('page_castle.unknown');
    this.portrait.frame = `force/${isKnow ? author : ''}_1`;
    this.playerName.text = dataMgr.getUserInfo()?.name ?? '';
    this.talk.text = toolMgr.testIndent(text);
    this.sheet.height = MARGINS + this.talk.node.height;
    this.next.active = dataMgr.getNPCLetters().length > 0;
    this.unfold(isNew, upProps.length > 0);
  }

  /** The envelope slides up, and the sheet out of it; the next one only pops. */
  private unfold(isNew: boolean, hasRewards: boolean): void {
    const { envelope, sheet } = this;
    const y = hasRewards ? 0 : -LOWER;
    stopTweens(envelope);
    stopTweens(sheet);
    sheet.y = 0;
    if (!isNew) {
      envelope.y = y;
      popIn(sheet);
      return;
    }
    envelope.y = y - 600;
    sheet.y = -sheet.height;
    tween(envelope).to(0.25, { y }, 'quadOut').start();
    tween(sheet)
      .delay(0.25)
      .to(0.3, { y: 0 }, 'quadOut')
      .call(() => swell(sheet, 1.04))
      .start();
  }

  /** What was in the letter flies to where such things are kept. */
  showFlyReward(): void {
    for (const node of [...this.rewards.children]) {
      const start = node.worldPosition;
      eachFlight(node.getComponent(item_prop)!, (prop, flight) => {
        gameScene.after(FLIGHT_GAP * flight, () => gameScene.flyTo({ ...start }, prop, false, node));
      });
    }
  }
}

prefab(
  FactionLetter,
  <node>
    <node bind="envelope">
      <sprite frame="UI/letterShade" width={800} height={760} anchorY={0} y={-60} />
      <sprite frame="UI/envelopeBack" anchorY={0} y={230} />
      <mask width={750} height={1100} anchorY={0} y={150}>
        <sprite bindNode="sheet" frame="UI/letterSheet" width={650} anchorY={0} pin={{ bottom: 0 }}>
          <label bind="sender" {...onSheet.title} color={colors.red} align="left" pin={{ left: 40, top: 32 }} />
          <row gap={4} pin={{ left: 28, top: 88 }}>
            <label with={localized('page_castle.labelDes1')} {...onSheet.text} size={27} />
            <label bind="playerName" {...onSheet.text} size={27} />
          </row>
          <label
            bind="talk"
            {...onSheet.text}
            size={28}
            lineHeight={42}
            align="left"
            width={580}
            overflow="wrap"
            pin={{ left: 36, top: 142 }}
          />
          <sprite frame="UI/stamp" angle={-5} pin={{ right: 14, top: -22 }}>
            <mask width={122} height={132} y={0}>
              <sprite bind="portrait" width={146} height={146} y={-8} />
            </mask>
          </sprite>
        </sprite>
      </mask>
      <sprite frame="UI/envelopeFront" anchorY={0} y={0}>
        <row bind="rewards" gap={22} anchorX={0} x={-332} y={130} />
        <TextButton
          bindNode="next"
          name="nextLetter"
          text={localized('page_castle.nextBtn')}
          width={216}
          height={88}
          onClick="nextLetter"
          x={226}
          y={134}
        />
      </sprite>
    </node>
  </node>,
);
