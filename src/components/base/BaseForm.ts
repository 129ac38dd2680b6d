import { binder, getComponentName, SysDefine } from '../../core/binder';
import { formMgr } from '../../core/formMgr';
import { loader } from '../../core/loader';
import { FORM_TYPE } from '../../define/client';
import { type Button, isValid, register, view } from '../../engine';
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
  /** A screen without a path of its own has its prefab under the name of its class. */
  static get prefabPath(): string {
    // biome-ignore lint/complexity/noThisInStatic: the class that was asked, not this one.
    return SysDefine.UI_PATH_ROOT + getComponentName(this);
  }
  /** In the release, classes assign their static fields, and a field without a setter here would fail. */
  static set prefabPath(path: string) {
    // biome-ignore lint/complexity/noThisInStatic: the class that has the field, not this one.
    Object.defineProperty(this, 'prefabPath', { value: path, writable: true });
  }

  /** The id of the prefab that this screen was made from. */
  assetUuid: string | null = null;
  /** The path under which this screen was opened. */
  uid: string | null = null;
  /** The layer that the screen lies in. Most screens are pop-ups. */
  formType: FORM_TYPE = FORM_TYPE.UI_POP_UP;
  /** Whether closing the screen destroys it and releases what it loaded. Otherwise the screen is only hidden. */
  canDestroy = true;
  /** Whether the bar of currencies shows over this screen. With null the bar stays as the screen below wants it. */
  currencyBar: 'wanted' | 'barred' | null = null;
  /**
   * Whether the state that the screen needs, such as having a guild, still lasts. The screen closes when this returns
   * false.
   */
  onlyWhile: (() => boolean) | null = null;
  /** Whether a new day fills the screen anew. Only for screens on which the player chooses and types nothing. */
  isOfTheDay = false;
  /**
   * Whether the pop-up is about one thing that its opener names, such as a player. While others lie over it, it begins
   * anew when it is opened again, since the player may ask for another thing. All others come to the front as they are.
   */
  isAboutOne = false;
  autoBind = true;
  /** Call this with the result that `waitPromise` gives. */
  callback: ((value?: unknown) => void) | null = null;
  initialized = false;
  /** The paths of loaded assets, with how often each has to be released. */
  readonly distLoaderAssets = new Map<string, number>();

  private loaded: Promise<void> | null = null;

  /** Binds the nodes and runs `loadForm`, once. Later calls return the promise of the first one. */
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

  /** Logs fields that are still undefined when the screen is filled. Parts that may be absent are null instead. */
  tellMissingParts(): void {
    const missing = Object.keys(this).filter((name) => this[name as keyof this] === undefined);
    if (missing.length) console.error(`${getComponentName(this.constructor as never)} lacks ${missing.join(', ')}.`);
  }

  initNodeAdapter(): void {
    if (this.node.hasSize) this.node.setScale(view.height / this.node.height);
  }

  /** Whether the screen may show before the servers have answered. Scenes and their HUDs wait until all is there. */
  get showsUnfilled(): boolean {
    return this.formType === FORM_TYPE.UI_POP_UP;
  }

  /** Whether the player has typed something that he would lose if the screen closed. */
  get hasWork(): boolean {
    return false;
  }

  // ---------------------------------------------------------------- for screens to fill in; all may be async

  /** Called once, before the first opening. */
  loadForm(): unknown {
    return undefined;
  }

  /**
   * Called at every opening, with the arguments that `openFormPath` got after the path. A pop-up shows after half a
   * second at the latest, so draw first what is known already. Before a server has answered, the screen must not say
   * that there is nothing, nor offer a button that needs the answer.
   */
  initForm(..._args: never[]): unknown {
    return undefined;
  }

  /** Fills the screen by `initForm`, and again on each later day if `isOfTheDay` is set. */
  fill(...args: unknown[]): unknown {
    const init = () => this.initForm(...(args as never[]));
    return this.isOfTheDay ? eachDay(this, init) : init();
  }

  /** Called when the screen is opened again while it is visible or still loading. Most screens stay as they are. */
  openedAgain(..._args: never[]): void {}

  /** Called by other code that wants something else to be shown on the open screen. */
  updateForm(..._args: never[]): unknown {
    return undefined;
  }

  /** Called when the beginner guide wants to point at something on this screen. */
  updateGuideForm(..._args: never[]): unknown {
    return undefined;
  }

  /** Only for loading screens: tells how far the loading has come. */
  showLoadingBar(..._args: never[]): unknown {
    return undefined;
  }

  /** Called at every closing, sometimes when the screen is hidden already. */
  hideForm(): void {}

  /**
   * Called when the player leaves the screen by its close button, or because he is led to something behind it. A screen
   * that has to ask him or to save something does so here. The result is false if he decides to stay.
   */
  leave(): boolean | Promise<boolean> {
    this.close();
    return true;
  }

  /** Spare, as `hideAnimation`. */
  showAnimation(): unknown {
    return undefined;
  }

  hideAnimation(): unknown {
    return undefined;
  }

  // ---------------------------------------------------------------- for screens to use

  /** Makes this the close button: a tap on it calls `leave`. */
  closeWith(button: Button | null): void {
    onTap(button, () => this.leave());
  }

  close(): void {
    formMgr.closeForm(this.constructor as new () => BaseForm);
  }

  /** Spare: resolves with what the screen hands to `callback`. */
  waitPromise<T = unknown>(): Promise<T> {
    return new Promise((resolve) => {
      this.callback = (value) => resolve(value as T);
    });
  }

  /** Notes that this screen has to release a loaded path. If the screen has ended already, that is done at once. */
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
