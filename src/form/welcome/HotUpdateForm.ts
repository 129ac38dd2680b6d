import { BaseForm, listen, onTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { FORM_EVENT, FORM_TYPE, FormPath, HotUpdateEvent } from '../../define/client';
import {
  type Button,
  game,
  type HotUpdateManager,
  type HotUpdateReport,
  type Label,
  type ProgressBar,
  platform,
  register,
  store,
  type TextAsset,
} from '../../engine';

const CHECK = { NONE: -1, RUNNING: 0, DONE: 1 };
const UPDATE = { NONE: -1, PENDING: 0, RUNNING: 1, ENDED: 2 };

const FOLDER = 'game-remote-asset/';
/** Where the next start of an installed client looks for its files. */
const SEARCH_PATHS_ITEM = 'HotUpdateSearchPaths';
const RETRIES = 3;

const NO_MANIFEST = '本地manifest没有发现';
const NO_DOWNLOAD = '下载manifest出错';
/** The texts for reports that end a check or a download without success. */
const FAILURES: Partial<Record<HotUpdateReport['kind'], string>> = {
  noLocalManifest: NO_MANIFEST,
  manifestDownloadFailed: NO_DOWNLOAD,
  manifestParseFailed: NO_DOWNLOAD,
};

/** What the events about an update tell. A version is null when it is not known. */
export interface UpdateReport {
  isNewVersion: boolean;
  localVersion: string | null;
  remoteVersion: string | null;
}

const kilobytes = (bytes: number): number => Math.floor(bytes / 1024);

/** Updates an installed client. The result is sent as a `HotUpdateEvent`, after which the welcome screen logs in. */
export class HotUpdateForm extends BaseForm {
  static override prefabPath = FormPath.HOT_UPDATE_FORM;
  override formType = FORM_TYPE.UI_TOP_TIPS;

  descLabel!: Label;
  hotProgressBar!: ProgressBar;
  progressLabel!: Label;
  restartGameBtn!: Button;

  assetsManager: HotUpdateManager | null = null;
  storagePath = '';
  /** Address of the installed manifest. */
  nativeUrl: string | null = null;
  checkState = CHECK.NONE;
  updateState = UPDATE.NONE;
  retriesLeft = RETRIES;

  override loadForm(): void {
    this.hotProgressBar.node.active = false;
    this.progressLabel.text = '';
    this.descLabel.text = '正在更新游戏版本';
    onTap(this.restartGameBtn, () => game.restart());
    this.restartGameBtn.node.active = false;
  }

  override initForm(manifest: TextAsset | null): void {
    const files = platform.native?.hotUpdate;
    this.storagePath = (files?.writableFolder || '/') + FOLDER;
    this.nativeUrl = manifest?.path ?? null;
    if (!files) {
      this.updateVersionTip('更新失败native为空');
      this.close();
      return;
    }
    if (!this.nativeUrl) {
      this.updateVersionTip('传入的参数为空 nativeUrl 为空');
      return;
    }
    this.assetsManager = files.createManager(this.nativeUrl, this.storagePath, versionCompareHandle);
    this.assetsManager.verify = verifyCallback;
    this.checkUpdate();
  }

  override onEnable(): void {
    // After a failure, this screen tells the reason, and stays open until the player enters the game without the
    // update.
    listen(this, { [FORM_EVENT.ENTER_ROOM_SCENE]: this.close });
  }

  /** A download goes on while the player is in the game without it. His next start will use it. */
  override hideForm(): void {
    const { assetsManager: manager, storagePath } = this;
    if (!manager) return;
    const keep = ({ kind }: HotUpdateReport) => kind === 'finished' && keepForNextStart(manager, storagePath);
    manager.onReport = this.updateState === UPDATE.RUNNING ? keep : null;
  }

  override onDestroy(): void {
    this.hideForm();
  }

  // ---------------------------------------------------------------- check

  checkUpdate(): void {
    if (this.checkState === CHECK.RUNNING) return;
    const manager = this.readyManager();
    if (!manager.localManifest) {
      this.updateVersionTip('加载本地manifest失败');
      return;
    }
    manager.onReport = (report) => this.onChecked(manager, report);
    this.checkState = CHECK.RUNNING;
    manager.check();
  }

  private readyManager(): HotUpdateManager {
    const manager = this.assetsManager!;
    if (!manager.initialised) manager.loadLocalManifest(this.nativeUrl!);
    return manager;
  }

  private onChecked(manager: HotUpdateManager, { kind }: HotUpdateReport): void {
    const isNewVersion = kind === 'newVersionFound';
    const failure = FAILURES[kind];
    if (!isNewVersion && !failure && kind !== 'upToDate') return;
    this.checkState = CHECK.DONE;
    manager.onReport = null;
    if (failure) {
      this.updateVersionTip(failure);
      return;
    }
    const report = {
      isNewVersion,
      localVersion: manager.localManifest?.version ?? null,
      remoteVersion: manager.remoteManifest?.version ?? null,
    };
    if (!isNewVersion) {
      EventListener.emit(HotUpdateEvent.NOTIFY_LASTER_VERSION, report);
      this.close();
      return;
    }
    this.updateState = UPDATE.PENDING;
    this.showProgress(0, manager.totalBytes);
    this.descLabel.text = `开始更新共${manager.totalFiles}个文件`;
    EventListener.emit(HotUpdateEvent.START_HOT_UPDATE, report);
    this.hotUpdate();
  }

  // ---------------------------------------------------------------- download

  hotUpdate(): void {
    if (this.checkState !== CHECK.DONE || this.updateState !== UPDATE.PENDING) return;
    const manager = this.readyManager();
    manager.onReport = (report) => this.onUpdated(manager, report);
    this.updateState = UPDATE.RUNNING;
    manager.update();
  }

  private onUpdated(manager: HotUpdateManager, report: HotUpdateReport): void {
    const failure = FAILURES[report.kind];
    if (failure) this.giveUp(failure);
    else if (report.kind === 'progress') {
      this.showProgress(report.bytes, report.totalBytes);
      this.descLabel.text = `已更新${report.files}共${report.totalFiles}个文件`;
    } else if (report.kind === 'decompressionError' || report.kind === 'updateFailed') {
      this.updateState = UPDATE.ENDED;
      this.retryUpdate();
    } else if (report.kind === 'finished') this.finish(manager);
  }

  /** Downloads the failed files again. The welcome screen is told about a failure only after the last attempt. */
  retryUpdate(): void {
    if (this.updateState !== UPDATE.ENDED || !this.assetsManager) return;
    if (this.retriesLeft === 0) {
      this.giveUp('更新失败，请重启游戏');
      return;
    }
    this.retriesLeft--;
    this.descLabel.text = '更新失败,正在尝试重新更新';
    this.updateState = UPDATE.RUNNING;
    this.assetsManager.retryFailed();
  }

  private giveUp(text: string): void {
    // If the download succeeds later after all, it must not restart the game while the player is in it.
    this.hideForm();
    this.updateState = UPDATE.ENDED;
    this.hotProgressBar.node.active = false;
    this.progressLabel.text = '';
    this.restartGameBtn.node.active = true;
    this.updateVersionTip(text);
  }

  private finish(manager: HotUpdateManager): void {
    const { localManifest, remoteManifest } = manager;
    platform.native!.hotUpdate!.searchPaths = keepForNextStart(manager, this.storagePath);
    this.updateState = UPDATE.ENDED;
    const version = (remoteManifest ?? localManifest)?.version ?? null;
    const report = { isNewVersion: true, localVersion: version, remoteVersion: version };
    EventListener.emit(HotUpdateEvent.FINISH_HOT_UPDATE, report);
    this.descLabel.text = '更新完成,重启游戏';
    this.hotProgressBar.node.active = false;
    game.restart();
  }

  // ---------------------------------------------------------------- display

  showProgress(bytes: number, totalBytes: number): void {
    this.hotProgressBar.node.active = true;
    this.hotProgressBar.progress = totalBytes > 0 ? bytes / totalBytes : 0;
    this.progressLabel.text = `${kilobytes(bytes)}/${kilobytes(totalBytes)}`;
  }

  updateVersionTip(text: string): void {
    this.descLabel.text = text;
    EventListener.emit(HotUpdateEvent.HOT_UPDATE_FAIL, text);
  }
}
register('HotUpdateForm', HotUpdateForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HOT_UPDATE_FORM]: HotUpdateForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [HotUpdateEvent.START_HOT_UPDATE]: [report: UpdateReport];
    [HotUpdateEvent.FINISH_HOT_UPDATE]: [report: UpdateReport];
    [HotUpdateEvent.NOTIFY_LASTER_VERSION]: [report: UpdateReport];
    [HotUpdateEvent.HOT_UPDATE_FAIL]: [text: string];
  }
}

/** Lets the next start look for its files in the downloaded ones first. Returns the folders in which it will look. */
function keepForNextStart({ localManifest }: HotUpdateManager, storagePath: string): string[] {
  let { searchPaths } = platform.native!.hotUpdate!;
  const wanted = localManifest?.searchPaths.length ? localManifest.searchPaths : [storagePath];
  for (const path of wanted) if (!searchPaths.includes(path)) searchPaths = [path, ...searchPaths];
  store.set(SEARCH_PATHS_ITEM, JSON.stringify(searchPaths));
  return searchPaths;
}

/** Returns a number below 0 if `remote` is newer, for example "1.2.1" while "1.2" is installed. */
export function versionCompareHandle(installed: string, remote: string): number {
  const parts = installed.split('.');
  const remoteParts = remote.split('.');
  for (const [i, part] of parts.entries()) {
    const difference = Number.parseInt(part, 10) - Number.parseInt(remoteParts[i] ?? '', 10);
    if (difference !== 0) return difference;
  }
  return remoteParts.length > parts.length ? -1 : 0;
}

/** Whether a downloaded file is the one that the manifest names. */
export function verifyCallback(path: string, { md5, size }: { md5: string; size?: number }): boolean {
  const file = platform.native!.hotUpdate!.describeFile(path);
  return file.md5 === md5 && (size === undefined || file.size === size);
}
