import {
  Component,
  faults,
  type Label,
  type ManifestEntry,
  type Node,
  type ProgressBar,
  platform,
  prefab,
  type Sprite,
  stage,
  tween,
  UpdateCode,
  type UpdateEvent,
  type UpdateManager,
} from '../../engine';
import { languageMgr } from '../../i18n/languageMgr';
import { localized } from '../../i18n/localizedLabel';
import { loginSceneName } from '../../net/settings';
import { Backdrop } from '../../widgets/backdrop';
import { onPicture, onWood } from '../../widgets/captions';
import { OpeningBar, showLand, Title } from './opening';

const STORAGE = 'vederorur-remote-asset';
/** Seconds until the login comes, when there is nothing to tell and when there is */
const SOON = 0.5;
const LATER = 2;
/** Before a download begins, and before the new game starts */
const PAUSE = 1;

/**
 * Where the game is installed, the first scene: looks for a newer version, brings it onto the machine and starts it. Whatever
 * else happens, the login comes.
 */
export class HotUpdate extends Component {
  bg!: Sprite;
  logo!: Node;
  progressNode!: Node;
  fileProgress!: ProgressBar;
  fileLabel!: Label;
  info!: Label;
  /** Of the version that was delivered */
  manifestUrl = 'project.manifest';
  private _updating = false;
  private manager: UpdateManager | null = null;

  override onLoad(): void {
    const { updates } = platform;
    if (!updates) return;
    this.manager = updates.newManager('', (updates.writablePath || '/') + STORAGE, compareVersions);
    this.manager.verify = (file, entry) => this.verify(file, entry);
    this.fileProgress.value = 0;
  }

  override start(): void {
    if (!this.manager) {
      this.goToLogin();
      return;
    }
    showLand(this.bg);
    this.progressNode.active = false;
    this.fileProgress.value = 0;
    this.say('正在更新');
    this.checkUpdate();
  }

  checkUpdate(): void {
    const manager = this.manager!;
    if (this._updating) {
      this.say('检查更新中...');
      return;
    }
    this.loadManifest();
    if (!manager.localManifest?.isLoaded) {
      this.say('下载更新文件失败...');
      this.after(LATER, () => this.goToLogin());
      return;
    }
    manager.hear = (event) => this.hearCheck(event);
    this._updating = true;
    manager.checkUpdate();
  }

  hotUpdate(): void {
    const { manager } = this;
    if (!manager || this._updating) return;
    manager.hear = (event) => this.hearDownload(event);
    this.loadManifest();
    this._updating = true;
    manager.update();
  }

  private loadManifest(): void {
    const { manager, manifestUrl } = this;
    if (manager!.isUninited) manager!.loadLocalManifest(platform.updates!.pathOf(manifestUrl));
  }

  private hearCheck({ code }: UpdateEvent): void {
    switch (code) {
      case UpdateCode.NO_LOCAL_MANIFEST:
        this.end('检查无更新资源,跳过.');
        break;
      case UpdateCode.MANIFEST_DOWNLOAD_ERROR:
        this.end('欢迎进入游戏.');
        break;
      case UpdateCode.MANIFEST_PARSE_ERROR:
        this.end('欢迎进入游戏！');
        break;
      case UpdateCode.ALREADY_UP_TO_DATE:
        this.end('当前已是最新版本.', SOON);
        break;
      case UpdateCode.NEW_VERSION_FOUND:
        this.rest();
        this.say('发现新版本, 开始自动更新. (', `${Math.ceil(this.manager!.totalBytes / 1024)}kb)`);
        this.progressNode.active = true;
        this.fileProgress.value = 0;
        this.after(PAUSE, () => this.hotUpdate());
        tween(this.logo).to(3, { opacity: 255 }).start();
    }
  }

  private hearDownload({ code, fraction = 0, downloaded = 0, total = 0, message = '', file }: UpdateEvent): void {
    switch (code) {
      case UpdateCode.NO_LOCAL_MANIFEST:
        this.end(' 无更新资源,跳过.');
        break;
      case UpdateCode.PROGRESS:
        if (message) this.say('更新中...');
        this.fileProgress.value = fraction;
        this.fileLabel.text = `${downloaded} / ${total}`;
        break;
      case UpdateCode.MANIFEST_DOWNLOAD_ERROR:
        this.end('欢迎进入游戏..');
        break;
      case UpdateCode.MANIFEST_PARSE_ERROR:
        this.end('欢迎进入游戏!!');
        break;
      case UpdateCode.ALREADY_UP_TO_DATE:
        this.end('当前已是最新版本');
        break;
      case UpdateCode.UPDATE_FINISHED:
        this.say('更新完成. ', message);
        this.startNewVersion();
        break;
      case UpdateCode.UPDATE_FAILED:
        this.end('更新失败. ', LATER, message);
        break;
      case UpdateCode.FILE_ERROR:
        this.say('更新错误: ', `${file}, ${message}`);
        break;
      case UpdateCode.DECOMPRESSION_ERROR:
        this.info.text = message;
    }
  }

  /** The files of the new version are looked for first, from the next start on. */
  private startNewVersion(): void {
    this.manager!.hear = null;
    const updates = platform.updates!;
    const paths = [...this.manager!.localManifest!.searchPaths, ...updates.searchPaths];
    platform.storage.set('HotUpdateSearchPaths', JSON.stringify(paths));
    updates.searchPaths = paths;
    this.after(PAUSE, () => platform.restart());
  }

  /** Takes a file only as the manifest names it, and only into the folder for it. */
  private verify(file: string, { path, md5, compressed }: ManifestEntry): boolean {
    if (!md5 || !staysWithin(path) || platform.updates!.md5Of(file) !== md5) return false;
    this.say('验证通过 : ', compressed ? path : `${path} (${md5})`);
    return true;
  }

  private end(text: string, seconds = LATER, more = ''): void {
    this.rest();
    this.say(text, more);
    this.after(seconds, () => this.goToLogin());
  }

  private rest(): void {
    this.manager!.hear = null;
    this._updating = false;
  }

  private say(text: string, more = ''): void {
    this.info.text = languageMgr.translate(text) + more;
  }

  private goToLogin(): void {
    stage.load(loginSceneName()).catch((error) => faults.report(error));
  }
}

/** Above zero when the first version is newer, by its own numbers; one that only goes on for longer counts as newer too. */
export function compareVersions(a: string, b: string): number {
  const [numbers, others] = [a, b].map((version) => version.split('.').map((part) => Number.parseInt(part, 10) || 0));
  for (const [i, number] of numbers!.entries()) {
    const other = others![i] ?? 0;
    if (number !== other) return number - other;
  }
  return others!.length > numbers!.length ? -1 : 0;
}

/** Whether a path leads to something within its folder, on any machine. */
const staysWithin = (path: string): boolean =>
  !!path && !/^[\\/]|[:\0]/.test(path) && !path.split(/[\\/]/).includes('..');

prefab(
  HotUpdate,
  <node>
    <node name="Canvas" pin="fill">
      <Backdrop bind="bg" opacity={0} />
      <Title bindNode="logo" name="LOGO" />
      <label
        bind="info"
        name="label_hotDes"
        {...onPicture.text}
        width={690}
        height={76}
        overflow="shrink"
        pin={{ centerX: 0, bottom: 250 }}
      />
      <node bind="progressNode" width={560} height={90} pin={{ centerX: 0, bottom: 150 }} active={false}>
        <OpeningBar bind="fileProgress" name="ProgressBar" y={20} />
        <label bind="fileLabel" name="label_progress" {...onPicture.count} y={-24} />
      </node>
      <label
        with={localized('HotUpdate.addWord')}
        name="label_addWord1"
        {...onWood.small}
        lineHeight={32}
        pin={{ centerX: 0, bottom: 40 }}
      />
    </node>
  </node>,
  'hotUpdate',
);
