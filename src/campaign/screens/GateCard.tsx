import type { MapRow } from '../../battle/gateRows';
import { cfgMgr } from '../../core/cfgMgr';
import { MAP_GATE_STATES } from '../../core/constants';
import { heroMgr } from '../../core/models/heroMgr';
import { resMgr } from '../../core/resMgr';
import { toolMgr } from '../../core/toolMgr';
import { Component, type Label, type Node, prefab, Sprite } from '../../engine';
import { item_HeroTalent } from '../../heroes/screens/item_HeroTalent';
import { labelKit } from '../../i18n/labelKit';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { onSheet, onWood } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { colors } from '../../widgets/colors';
import { lightStars } from '../../widgets/lightStars';
import type { Boss } from '../gateBoss';

/** Talents have so much room, and each needs so much */
const TALENTS_WIDTH = 190;
const TALENT_WIDTH = 104;

interface Gate {
  map: MapRow;
  gateNum: number;
  state: MAP_GATE_STATES;
  intro: string | null;
  /** The fight power that it asks for */
  power: number;
  boss: Boss | null;
}

/** Who waits at a gate: the one who leads the enemies, or where nobody does the land and its factions. */
export class GateCard extends Component {
  gateLabel!: Label;
  stars: Sprite[] = [];
  cpvLabel!: Label;
  description!: Label;
  bossCard!: Node;
  bossIcon!: Sprite;
  bossQuality!: Sprite;
  bossName!: Label;
  bossPower!: Label;
  talents!: Node;
  mapCard!: Node;
  mapIcon!: Sprite;
  forces!: Node;
  forceCard!: Node;

  show({ map, gateNum, state, intro, power, boss }: Gate): void {
    this.gateLabel.text = languageMgr.nth(gateNum, 'level');
    lightStars(this.stars, state - MAP_GATE_STATES.PASS);
    this.cpvLabel.text = toolMgr.fixFightNum(power);
    for (const node of [this.bossCard, this.bossName.node, this.bossPower.node, this.talents]) node.active = !!boss;
    for (const node of [this.mapCard, this.forceCard]) node.active = !boss;
    if (boss) this.showBoss(boss);
    else this.showForces(map);
    this.description.text = intro || (boss ? '' : map.MapIntro);
  }

  private showBoss({ hero, power }: Boss): void {
    const { GSID, Name, Quality } = heroMgr.getHeroRow(hero);
    this.bossIcon.frame = resMgr.getHeroSpriteFrame(`hero${GSID}`);
    this.bossQuality.frame = `UI/PEXJ_${Quality}`;
    this.bossName.text = Name;
    this.bossPower.text = `${labelKit.text('page_mapGate.power')} ${power}`;
    const talents = hero.t.flatMap((talent) => talent ?? []);
    const scale = Math.min(0.64, TALENTS_WIDTH / (TALENT_WIDTH * talents.length));
    fill(this.talents, item_HeroTalent, talents, (cell, talent) => {
      cell.init(talent);
      cell.node.scale = scale;
    });
  }

  private showForces({ Icon, MainForce }: MapRow): void {
    this.mapIcon.frame = `UI/${Icon}`;
    this.forces.children.forEach((emblem, i) => {
      const force = MainForce[i];
      emblem.active = !!force;
      if (force) emblem.getComponent(Sprite)!.frame = `force/${cfgMgr.getData('Organize')[force]!.Icon}`;
    });
  }
}

const onCard = { color: colors.ink, align: 'left', overflow: 'shrink' } as const;

/** The one who leads the enemies, as a token; where nobody does, the land itself */
const Portrait = () => (
  <node x={-232} pin={{ top: 198 }} width={250} height={250}>
    <sprite bindNode="bossCard" frame="UI/diban2" width={300} height={300}>
      <sprite bind="bossIcon" width={300} height={300} />
      <sprite bind="bossQuality" width={76} height={76} x={92} y={-80} />
    </sprite>
    <node bind="mapCard">
      <sprite frame="UI/frameThin" width={236} height={236} />
      <mask width={218} height={218}>
        <sprite bind="mapIcon" width={330} height={220} />
      </mask>
    </node>
  </node>
);

const Card = () => (
  <sprite frame="UI/panel" width={508} height={298} pin={{ top: 156, right: 14 }}>
    <label bind="gateLabel" {...onCard} size={38} bold width={250} height={48} pin={{ left: 62, top: 18 }} />
    <label bind="bossName" {...onCard} size={33} bold width={230} height={42} pin={{ left: 62, top: 68 }} />
    <label
      bind="bossPower"
      {...onCard}
      size={27}
      color={colors.faded}
      width={230}
      height={36}
      pin={{ left: 62, top: 110 }}
    />
    <label
      bind="description"
      {...onCard}
      size={27}
      lineHeight={36}
      valign="top"
      width={420}
      height={76}
      pin={{ left: 62, top: 154 }}
    />
    <row gap={4} pin={{ right: 24, top: 18 }}>
      {[0, 1, 2].map(() => (
        <sprite bind="stars" width={46} height={47} />
      ))}
    </row>
    <row bind="talents" gap={4} pin={{ right: 22, top: 68 }} />
    <row bind="forceCard" gap={8} pin={{ left: 62, top: 76 }}>
      <label with={localized('page_mapGate.label_force')} {...onSheet.note} />
      <row bind="forces" gap={8}>
        {[0, 1, 2, 3].map(() => (
          <sprite width={60} height={60} />
        ))}
      </row>
    </row>
    <sprite frame="UI/plaque" height={46} pin={{ left: 50, right: 18, bottom: 20 }}>
      <label with={localized('page_mapGate.tuiNumDes')} {...onWood.text} pin={{ left: 18, centerY: 0 }} />
      <label bind="cpvLabel" size={35} bold color={colors.gold} pin={{ right: 16, centerY: 0 }} />
    </sprite>
  </sprite>
);

prefab(
  GateCard,
  <node pin="fill">
    <Card />
    <Portrait />
  </node>,
);
