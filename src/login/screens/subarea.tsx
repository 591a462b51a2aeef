import type { LoginAccountInfo } from '../../core/localStorageMgr';
import { warn } from '../../core/managers';
import { type Node, type NodeAttributes, prefab } from '../../engine';
import { localized } from '../../i18n/localizedLabel';
import { askServerList, findIn, type ServerInfo } from '../../net/gateList';
import { onSheet } from '../../widgets/captions';
import { fill } from '../../widgets/cells';
import { Parchment } from '../../widgets/parchment';
import { popIn } from '../../widgets/popIn';
import { Shade } from '../../widgets/shade';
import { type Words, wordsOf } from '../../widgets/words';
import { AccountPanel } from './accountPanel';
import { item_server, states } from './item_server';

/** Lets the player choose a game server, from those he played on last or from all. */
export class subarea extends AccountPanel {
  sheet!: Node;
  recentHeading!: Node;
  recentList!: Node;
  allList!: Node;
  /** What comes of it */
  chosen = (info: LoginAccountInfo): void => this.newLoginScene.selectSubareaOver(info);
  left = (): void => this.newLoginScene.showLoginPanel(false);
  private info!: LoginAccountInfo;
  private recent: ServerInfo[] = [];
  private servers: ServerInfo[] = [];

  init(info: LoginAccountInfo): void {
    this.info = info;
    this.node.active = true;
    popIn(this.sheet);
    this.showServers([], []);
    // Whoever has closed it meanwhile is somewhere else.
    const take = (servers: ServerInfo[]) => {
      if (!this.node.active) return;
      for (const server of servers) server.hasFind = true;
      this.showServers(
        (info.serverInfos ?? []).map((server) => findIn(servers, server)),
        servers,
      );
    };
    askServerList(info, take, () => {
      if (!this.node.active) return;
      warn('服务器连接失败！');
      this.close();
    });
  }

  selectLoginServer(index: number): void {
    if (this.accepts([this.recent[index].hasFind !== false, '服务器正在维护！'])) this.choose(this.recent[index]);
  }

  selectServer(index: number): void {
    if (this.accepts()) this.choose(this.servers[index]);
  }

  close(): void {
    this.node.active = false;
    this.left();
  }

  private choose(server: ServerInfo): void {
    this.info.serverInfo = server;
    this.node.active = false;
    this.chosen(this.info);
  }

  private showServers(recent: ServerInfo[], servers: ServerInfo[]): void {
    this.recent = recent;
    this.servers = servers;
    this.recentHeading.active = recent.length > 0;
    fill(this.recentList, item_server, recent, (cell, server, i) => cell.init(server, () => this.selectLoginServer(i)));
    fill(this.allList, item_server, servers, (cell, server, i) => cell.init(server, () => this.selectServer(i)));
  }
}

const Heading = ({ text, ...rest }: NodeAttributes & { text: Words }) => (
  <node width={580} height={56} {...rest}>
    <label {...wordsOf(text)} {...onSheet.heading} pin={{ left: 10, centerY: 0 }} />
  </node>
);

prefab(
  subarea,
  <node pin="fill">
    <Shade />
    <Parchment
      title={localized('panel_setting.chooseServer')}
      bindNode="sheet"
      width={680}
      height={820}
      onClose="close"
    >
      <scroll width={600} height={570} pin={{ top: 112, centerX: 0 }} bar="UI/scrollbar">
        <column width={600} gap={10}>
          <Heading text={localized('panel_setting.lastServers')} bindNode="recentHeading" />
          <column bind="recentList" width={600} gap={10} align="center" />
          <Heading text={localized('panel_setting.allServers')} />
          <column bind="allList" width={600} gap={10} align="center" />
        </column>
      </scroll>
      <row gap={34} pin={{ bottom: 62, centerX: 0 }}>
        {(Object.keys(states) as (keyof typeof states)[]).map((state) => (
          <row gap={8}>
            <sprite frame={states[state]} />
            <label with={localized(`panel_setting.${state}`)} {...onSheet.text} />
          </row>
        ))}
      </row>
    </Parchment>
  </node>,
);
