import { BATTLETYPE } from '../../core/battleKinds';
import { notice } from '../../core/managers';
import { dataMgr } from '../../core/store/dataMgr';
import type { Legion, WarData } from '../../core/store/playerData';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, prefab, type Sprite } from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import type { ArenaBattleRecord } from '../../net/routes/arena';
import { serverMgr } from '../../net/serverMgr';
import { gameScene } from '../../shell/gameScene';
import { onSheet } from '../../widgets/captions';
import { showPlayerHead } from '../../widgets/playerHead';
import { arenaMgr, DRAW } from '../arenaMgr';
import { shieldOf, standardOf } from '../division';

export type DuelRecord = NonNullable<WarData['warRecords']>[number];
type RecordState = 'arenaRecord' | 'contractRecord';

const results = { win: 'UI/fightWon', loss: 'UI/fightLost', draw: 'UI/fightDrawn' };
const attack = { icon: 'UI/fightAttack', color: '#DFDA4B' };
const defence = { icon: 'UI/fightDefence', color: '#4986D4' };

/** A fight of the last weeks, against whom it was and how it ended. It can be watched again. */
export class item_arenaRecord extends Component {
  resultIcon!: Sprite;
  stateIcon!: Sprite;
  stateLabel!: Label;
  head!: Sprite;
  headKuang!: Sprite;
  nameLabel!: Label;
  timeLabel!: Label;
  duanBg!: Sprite;
  duanIcon!: Sprite;
  scoreLabel!: Label;

  state: RecordState = 'arenaRecord';
  battleKey = '';
  battleID = 0;
  winer = '';
  isAttack = true;
  clickEnable = true;

  init(entry: ArenaBattleRecord | DuelRecord, state: RecordState = 'arenaRecord'): void {
    Object.assign(this, { state, battleKey: entry.battleKey, winer: entry.winer });
    this.timeLabel.text = dateOf(entry.time);
    if ('attacker' in entry) this.showArenaFight(entry);
    else this.showDuel(entry);
  }

  private showArenaFight({ battleKey, attacker, defender, winer }: ArenaBattleRecord): void {
    const isAttack = attacker.playerId === dataMgr.getPlayerID();
    const [own, enemy] = isAttack ? [attacker, defender] : [defender, attacker];
    const [name, avatar, avatarFrame] = enemy.playerInfo;
    this.battleID = seedIn(battleKey, 2);
    this.showSide(isAttack);
    this.duanIcon.frame = shieldOf(enemy.arenaInfo.duan);
    this.duanBg.frame = standardOf(enemy.arenaInfo.duan);
    this.duanIcon.node.active = this.duanBg.node.active = true;
    showPlayerHead({ avatar, avatarFrame }, this.head, this.headKuang);
    this.nameLabel.text = `${name}#${toolMgr.nameAndIdTo4String(name, enemy.playerId)}`;
    const isWin = winer === dataMgr.getPlayerID();
    this.resultIcon.frame = isWin ? results.win : winer === DRAW ? results.draw : results.loss;
    this.scoreLabel.text = winer === DRAW ? '' : isWin ? `+${own.point}` : `${own.point}`;
    this.scoreLabel.node.color = isWin ? '#2CD41F' : '#D4561F';
  }

  private showDuel({ battleKey, winer, enemyInfo }: DuelRecord): void {
    const { name } = enemyInfo;
    this.battleID = seedIn(battleKey, 1);
    this.showSide(battleKey.split('|')[0] !== dataMgr.getPlayerID());
    this.duanIcon.node.active = this.duanBg.node.active = false;
    showPlayerHead(enemyInfo, this.head, this.headKuang);
    this.nameLabel.text = `${name}#${toolMgr.nameAndIdTo4String(name, '')}`;
    this.resultIcon.frame = winer === dataMgr.getPlayerID() ? results.win : results.loss;
    this.scoreLabel.text = '';
  }

  private showSide(isAttack: boolean): void {
    this.isAttack = isAttack;
    const { icon, color } = isAttack ? attack : defence;
    this.stateIcon.frame = icon;
    this.stateLabel.text = languageMgr.getManyStateInfo('item_arenaRecord', 'fightState')[isAttack ? 0 : 1];
    this.stateLabel.node.color = color;
  }

  // Watching it again

  clickVideo(): void {
    const { battleKey, battleID } = this;
    const known = arenaMgr.getArenaDetailRecord(battleKey);
    if (known) this.record(known, battleID);
    if (known || !this.clickEnable) return;
    this.clickEnable = false;
    serverMgr.arena_replayArenaBattle(
      battleKey,
      ({ arenaBattle }) => {
        this.clickEnable = true;
        arenaMgr.setArenaDetailRecord(battleKey, arenaBattle);
        // Whoever has closed the records meanwhile doesn't want to watch any more.
        if (this.isValid && this.node.activeInHierarchy) {
          this.record(arenaMgr.getArenaDetailRecord(battleKey), battleID);
        }
      },
      () => {
        this.clickEnable = true;
        notice('获取失败请重试');
      },
    );
  }

  /** Who attacked then has the own side now. */
  record(text: string, battleID = this.battleID): void {
    const fight = readFight(text);
    if (!fight) return;
    arenaMgr.fieldSelf(fight.attrackerTeam);
    arenaMgr.fieldOpponent(fight.defenderTeam);
    arenaMgr.beginRounds({ winer: this.winer, isAttack: this.isAttack });
    gameScene.closeAllPagePanel();
    gameScene.intoBattle({ battleType: BATTLETYPE.PLAYERS_BATTLE, randomSeed: battleID });
  }
}

function readFight(text: string): { attrackerTeam: Legion; defenderTeam: Legion } | undefined {
  try {
    const fight = JSON.parse(text);
    if (fight.attrackerTeam.teamLineUps && fight.defenderTeam.teamLineUps) return fight;
    throw new Error('a side is missing');
  } catch (error) {
    console.error('A recorded fight can not be read:', error);
    return undefined;
  }
}

const seedIn = (battleKey: string, field: number): number => Number(battleKey.split('|')[field]);

/** "2024/1/05 09:07" */
function dateOf(time: number): string {
  const date = new Date(time);
  const [day, hour, minute] = [date.getDate(), date.getHours(), date.getMinutes()].map((n) => `${n}`.padStart(2, '0'));
  return `${date.getFullYear()}/${date.getMonth() + 1}/${day} ${hour}:${minute}`;
}

prefab(
  item_arenaRecord,
  <node width={650} height={128}>
    <sprite frame="UI/sheet" pin="fill" />
    <sprite bind="resultIcon" width={72} height={72} x={-278} y={14} />
    <row gap={4} x={-278} y={-40}>
      <sprite bind="stateIcon" width={26} height={26} />
      <label bind="stateLabel" size={22} bold outline="#3A2A1C" outlineWidth={3} />
    </row>
    <sprite bind="head" width={80} height={80} x={-180}>
      <sprite bind="headKuang" width={92} height={92} />
    </sprite>
    <label
      bind="nameLabel"
      {...onSheet.name}
      size={26}
      align="left"
      width={246}
      height={38}
      overflow="shrink"
      x={0}
      y={24}
    />
    <label bind="timeLabel" {...onSheet.small} align="left" width={246} height={34} overflow="shrink" x={0} y={-22} />
    <mask width={90} height={112} x={172}>
      <sprite bind="duanBg" width={92} height={115} y={-8} />
      <sprite bind="duanIcon" width={84} height={77} y={6} />
    </mask>
    <label
      bind="scoreLabel"
      size={32}
      bold
      outline="#FFFFFF"
      outlineWidth={3}
      width={90}
      height={40}
      overflow="shrink"
      x={270}
      y={34}
    />
    <button
      name="clickVideo"
      frame="UI/buttonBrown"
      width={92}
      height={58}
      onClick="clickVideo"
      reach={10}
      x={270}
      y={-22}
    >
      <sprite frame="UI/watch" width={40} height={40} y={2} />
    </button>
  </node>,
);
