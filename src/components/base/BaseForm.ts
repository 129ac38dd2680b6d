import { binder, getComponentName, SysDefine } from '../../core/binder';
import { formMgr } from '../../core/formMgr';
import { loader } from '../../core/loader';
import { showAnew } from '../../core/pending';
import { FORM_TYPE } from '../../define/constant';
import { type AssetKind, type AssetKinds, type Button, isValid, register, view } from '../../engine';
import { BinderForm } from './BinderForm';
import { eachDay } from './follow';
import { onTap } from './taps';

/**
 * The base of every screen: a pop-up that ends when it is closed, unless the screen says otherwise. A screen names its
 * prefab, wires its buttons once in `loadForm` and fills itself in `initForm` at every opening. Only then it becomes
 * active, so that `onEnable` may subscribe to events:
 *
 *     export class MailForm extends BaseForm {
 *       static override prefabPath = FormPath.MAIL_FORM;
 *       closeBtn!: Button;
 *
 *       override loadForm() {
 *         this.closeWith(this.closeBtn);
 *       }
 *     }
 *     register('MailForm', MailForm);
 *
 *     declare module '../../core/formMgr' {
 *       interface Screens {
 *         [FormPath.MAIL_FORM]: MailForm;
 *       }
 *     }
 */
export class BaseForm extends BinderForm {
  /** A class without its own is looked for under its name. */
  static get prefabPath(): string {
    // biome-ignore lint/complexity/noThisInStatic: the class that was asked, not this one.
    return SysDefine.UI_PATH_ROOT + getComponentName(this);
  }

  /** Of the prefab that this screen was made from. */
  assetUuid: string | null = null;
  /** The path under which it was opened. */
  uid: string | null = null;
  /** The layer that the screen lies in. Most screens are pop-ups. */
  formType: FORM_TYPE = FORM_TYPE.UI_POP_UP;
  /** Whether closing ends the screen and gives back what it loaded. Otherwise it is only hidden. */
  canDestroy = true;
  /** Whether the currencies stand above it. They stay while others open over it, but for one that has no room for them. */
  currencyBar: 'wanted' | 'barred' | null = null;
  /** The state that the screen belongs to, such as having a guild: it closes as soon as this is no longer true. */
  onlyWhile: (() => boolean) | null = null;
  /** Fills itself anew on each later day, as at an opening: for screens in which the player chooses and types nothing. */
  isOfTheDay = false;
  autoBind = true;
  /** Answers whoever waits for `waitPromise`. */
  callback: ((value?: unknown) => void) | null = null;
  initialized = false;
  /** Loaded paths, with how often they are to be given back. */
  readonly distLoaderAssets = new Map<string, number>();

  private loaded: Promise<void> | null = null;

  /** Binds the nodes and loads the screen, once; whoever comes later waits for the same. */
  bindComponent(): Promise<void> {
    this.loaded ??= this.bindAndLoad();
    return this.loaded;
  }

  private async bindAndLoad(): Promise<void> {
    this.initialized = true;
    if (this.autoBind) binder.bindComponent(this);
    this.initNodeAdapter();
    await this.loadForm();
  }

  /** Once it is filled, everything that its class declares as there has to be there: what may be absent is null. */
  tellMissingParts(): void {
    const missing = Object.keys(this).filter((name) => this[name as keyof this] === undefined);
    if (missing.length) console.error(`${getComponentName(this.constructor as never)} lacks ${missing.join(', ')}.`);
  }

  initNodeAdapter(): void {
    if (this.node.hasSize) this.node.setScale(view.height / this.node.height);
  }

  /** Whether a slow server cannot keep it from being seen. Scenes and their HUDs have to be whole. */
  get showsUnfilled(): boolean {
    return this.formType === FORM_TYPE.UI_POP_UP;
  }

  /** Whether the player has typed here what would be lost with the screen. */
  get hasWork(): boolean {
    return false;
  }

  // ---------------------------------------------------------------- for screens to fill in; all may be async

  /** Once, before the first opening. */
  loadForm(): unknown {
    return undefined;
  }

  /**
   * At every opening, with the opener's arguments. A pop-up is seen half a second later at the latest, so it begins with
   * what it knows, and until an answer has come it neither denies what that may hold nor offers what would need it.
   */
  initForm(..._args: never[]): unknown {
    return undefined;
  }

  /** What an opening does, in the way of this screen. */
  fill(...args: unknown[]): unknown {
    const init = () => this.initForm(...(args as never[]));
    return this.isOfTheDay ? eachDay(this, init) : init();
  }

  /** Somebody opened the screen while it was showing or on its way. Most screens stay as they are. */
  openedAgain(..._args: never[]): void {}

  /** The player is led to it while it is showing: it turns to the page that is asked for. */
  turnTo(...args: never[]): unknown {
    showAnew(this);
    return this.fill(...args);
  }

  updateForm(..._args: never[]): unknown {
    return undefined;
  }

  /** The beginner guide asks the screen to point at something. */
  updateGuideForm(..._args: never[]): unknown {
    return undefined;
  }

  showLoadingBar(..._args: never[]): unknown {
    return undefined;
  }

  /** At every closing, sometimes for a screen that is hidden already. */
  hideForm(): void {}

  /**
   * How the player leaves it, by its close button or because he is led to what it hides. A screen that has to ask, to
   * save or to tell somebody does so here. False when he would rather stay.
   */
  leave(): boolean | Promise<boolean> {
    this.close();
    return true;
  }

  showAnimation(): unknown {
    return undefined;
  }

  hideAnimation(): unknown {
    return undefined;
  }

  // ---------------------------------------------------------------- for screens to use

  /** The close button: its sound, and this screen's own way out. */
  closeWith(button: Button | null): void {
    onTap(button, () => this.leave());
  }

  close(): void {
    formMgr.closeForm(this.constructor as new () => BaseForm);
  }

  /** Resolves with what the screen hands to `callback`. */
  waitPromise<T = unknown>(): Promise<T> {
    return new Promise((resolve) => {
      this.callback = (value) => resolve(value as T);
    });
  }

  /** Loads something that is given back when the screen ends; null when it cannot be had. */
  async loadAsset<K extends AssetKind>(path: string, kind: K): Promise<AssetKinds[K] | null> {
    const asset = await loader.loadOrNull(path, kind);
    if (asset) this.updateLoadAssets(path, 1);
    return asset;
  }

  /** Takes over references to a loaded path. A screen that has ended gives them back at once. */
  updateLoadAssets(path: string, count: number): void {
    if (isValid(this)) this.distLoaderAssets.set(path, (this.distLoaderAssets.get(path) ?? 0) + count);
    else loader.releaseResource(path, count);
  }

  destroyLoadAssets(): void {
    for (const [path, count] of this.distLoaderAssets) loader.releaseResource(path, count);
    this.distLoaderAssets.clear();
    this.destroy();
  }
}
register('BaseForm', BaseForm);
