import type { BaseForm } from '../components/base/BaseForm';
import { FORM_TYPE, FormPath, OFFSET_DIRECTION } from '../define/client';
import {
  assets,
  type Component,
  type ComponentType,
  game,
  hasClass,
  input,
  instantiate,
  isValid,
  Layout,
  Node,
  Prefab,
  platform,
  Ticker,
  view,
  Widget,
} from '../engine';
import { getComponentName, SysDefine } from './binder';
import { reachOf } from './ClearOfCamera';
import { EventListener } from './EventListener';
import { loader } from './loader';
import { showAnew } from './pending';
import { waits } from './waits';

/** A screen's class. Its own `prefabPath` counts, not one that it inherits. */
export type FormClass<F extends BaseForm = BaseForm> = (new () => F) & { prefabPath: string };

/** What a screen's `initForm` takes. */
type FormArgs<F extends BaseForm> = F['initForm'] extends (...args: infer A) => unknown ? A : never;

/** The class of each screen by its path: the compiler checks the arguments with it. Each screen's file adds its own. */
// biome-ignore lint/suspicious/noEmptyInterface: the screens fill it.
export interface Screens {}

export type ScreenPath = keyof Screens;
export type ScreenAt<P extends string> = P extends ScreenPath ? Screens[P] : BaseForm;
/** A path that is only known as some text allows any arguments. */
export type ScreenArgs<P extends string> = P extends ScreenPath ? FormArgs<Screens[P]> : unknown[];
/** A screen's path with the arguments to open it with, for tables of links: the compiler checks each row. */
export type Place = { [P in ScreenPath]: readonly [path: P, ...args: ScreenArgs<P>] }[ScreenPath];
/** The paths of all screens that can be opened with these arguments. */
export type PathFor<A extends unknown[]> = { [P in ScreenPath]: A extends ScreenArgs<P> ? P : never }[ScreenPath];

/** The layers that hold the screens, from back to front. The slide layer is for toasts alone. */
const LAYERS = [
  'fullScreenNode',
  'fixedNode',
  'popupNode',
  'tipsNode',
  'slideNode',
  'loadingNode',
  'loadingSceneNode',
] as const;
type Layer = (typeof LAYERS)[number] | 'mainSceneNode';

const LAYER_OF_TYPE: Partial<Record<FORM_TYPE, Layer>> = {
  [FORM_TYPE.SCENE_MAP_PLAYER]: 'mainSceneNode',
  [FORM_TYPE.UI_FULL_SCREEN]: 'fullScreenNode',
  [FORM_TYPE.UI_FIXED]: 'fixedNode',
  [FORM_TYPE.UI_POP_UP]: 'popupNode',
  [FORM_TYPE.UI_TOP_TIPS]: 'tipsNode',
  [FORM_TYPE.UI_LOADING]: 'loadingNode',
  [FORM_TYPE.SCENE_LOADING]: 'loadingSceneNode',
};

/** Why a screen did not open: this build has none at the path, an error came, or it took too long. */
export type Unopened = 'missing' | 'failed' | 'slow';

const EMPTY = new Node();

/** Opens, keeps and closes all screens: at most one for each prefab path. A closed one is destroyed, unless its `canDestroy` is false. */
export class FormMgr {
  gameUINode = EMPTY;
  mainSceneNode = EMPTY;
  fullScreenNode = EMPTY;
  fixedNode = EMPTY;
  popupNode = EMPTY;
  tipsNode = EMPTY;
  slideNode = EMPTY;
  loadingNode = EMPTY;
  loadingSceneNode = EMPTY;

  loadingForm: BaseForm | null = null;
  loadingScene: BaseForm | null = null;
  readonly allForms = new Map<string, BaseForm>();
  /** Paths of screens that are opened for the first time, with the arguments of those who asked for them meanwhile. */
  readonly loadings = new Map<string, unknown[][]>();
  /** How far the notch, which holds a phone's camera, reaches into the screen, in design units. */
  offsetX = 0;
  /** Widgets that keep clear of the notch, each with a function that places it again when the notch has changed. */
  private readonly atEdges = new WeakMap<Widget, () => void>();

  /** Called when a screen does not open, so that the player hears why his tap has shown nothing. */
  onUnopened: ((reason: Unopened, path: string) => void) | null = null;
  /** Called when a screen opens, with the arguments for its `initForm`. */
  onOpened: ((path: string, args: readonly unknown[]) => void) | null = null;

  /** By the screen's path. Closing a screen aborts its openings that are still under way. */
  private readonly openings = new Map<string, AbortController>();
  private barCheck: Promise<void> | null = null;
  /** Screens that are being made, so that a preload and an opening at the same time make only one. */
  private readonly making = new Map<string, Promise<BaseForm | null>>();

  /** Puts the layers into the scene's node for screens, in place of all it held. */
  onLoad(mainSceneNode: Node, gameUINode: Node): void {
    this.mainSceneNode = mainSceneNode;
    this.gameUINode = gameUINode;
    gameUINode.removeChildren();
    const template = instantiate(gameUINode);
    LAYERS.forEach((layer, index) => {
      const node = layer === 'slideNode' ? makeSlideLayer() : instantiate(template);
      this[layer] = node;
      gameUINode.addChild(node, index);
    });
    new Ending(gameUINode).begin();
    this.measureNotch();
    view.on('resize', this.measureNotch, this);
  }

  // ---------------------------------------------------------------- notch

  /** Called again when the window changes, since many players turn the phone late. A portal tells the safe `width`. */
  private measureNotch(): void {
    this.setOffsetX(view.width - Number(platform.query.width ?? view.safeWidth));
  }

  setOffsetX(unsafeWidth: number): void {
    this.offsetX = unsafeWidth / 2;
    for (const widget of game.root.findComponents(Widget)) this.atEdges.get(widget)?.();
    for (const form of this.allForms.values()) if (form.node.active) this.fitIntoView(form);
  }

  /** Keeps an element at the screen's edge clear of the notch. */
  updateOffsetX(node: Node, direction: OFFSET_DIRECTION, extra = 0): void {
    const widget = node.getComponent(Widget);
    if (!widget) return;
    if (direction === OFFSET_DIRECTION.TOP) {
      widget.top = extra;
      return;
    }
    const side = direction === OFFSET_DIRECTION.LEFT ? 'left' : 'right';
    this.placeAtEdge(widget, () => {
      widget[side] = this.offsetX + extra;
    });
  }

  /** For a tray that reaches to the screen's left edge: its ground stays there, and only its contents keep clear. */
  updatePaddingX(node: Node, extra = 0): void {
    const [widget, layout] = [node.getComponent(Widget), node.getComponent(Layout)];
    if (!widget || !layout) return;
    this.placeAtEdge(widget, () => {
      layout.padding = { ...layout.padding, left: this.offsetX + extra };
      layout.refresh();
    });
  }

  private placeAtEdge(widget: Widget, place: () => void): void {
    this.atEdges.set(widget, place);
    place();
  }

  // ---------------------------------------------------------------- opening

  /** The screen, or null when nothing was opened. One that shows already stays as it is; a pop-up comes to the front. */
  async openFormPath<P extends string>(path: P, ...args: ScreenArgs<P>): Promise<ScreenAt<P> | null> {
    if (!path) return null;
    console.log(`openFormPath:${path}`);
    return (await this.open(path, args, true)) as ScreenAt<P> | null;
  }

  async openForm<F extends BaseForm>(type: FormClass<F>, ...args: FormArgs<F>): Promise<F | null> {
    return (await this.open(pathOf(type), args, false)) as F | null;
  }

  private async open(path: string, args: unknown[], byPath: boolean): Promise<BaseForm | null> {
    const lateArgs = this.loadings.get(path);
    if (lateArgs) {
      console.warn(path + (byPath ? ' 窗体正在加载中! openFormPath' : '窗体正在加载中!'));
      lateArgs.push(args);
      return null;
    }
    const showing = this.showAgain(path, args);
    if (showing) return showing;
    // An earlier opening may have been given up as too slow. It has to end, or both would fill the screen.
    if (this.making.has(path)) this.takeBack(path);
    return waits.for(this.loadAndShow(path, args), () => {
      // The screen may still come, but from now on the player can try again.
      this.loadings.delete(path);
      this.onUnopened?.('slow', path);
    });
  }

  /** The screen if it shows already and can stay as it is. */
  private showAgain(path: string, args: unknown[]): BaseForm | null {
    if (!this.checkFormIsShowing(path)) return null;
    const form = this.allForms.get(path)!;
    const inFront = this.popupNode.children.slice(form.node.index + 1);
    const isCovered = form.formType === FORM_TYPE.UI_POP_UP && inFront.some(({ active }) => active);
    if (isCovered && form.isAboutOne) {
      this.closeFormPath(path);
      return null;
    }
    if (isCovered) this.bringForward(form);
    form.openedAgain(...(args as never[]));
    return form;
  }

  /** The second half of a double tap leaves the pop-up alone: the player cannot have seen it yet. */
  private bringForward({ node }: BaseForm): void {
    this.popupNode.addChild(node);
    input.renew(this.popupNode);
    this.placeCurrencyBar();
  }

  private async loadAndShow(path: string, args: unknown[]): Promise<BaseForm | null> {
    const lateArgs: unknown[][] = [];
    const signal = this.signalFor(path);
    if (!this.allForms.has(path)) this.loadings.set(path, lateArgs);
    try {
      const form = this.hasForm(path) ? await this.loadFormsByCache(path) : null;
      if (!form) {
        console.warn(`${path}未加载!`);
        this.onUnopened?.(this.hasForm(path) ? 'failed' : 'missing', path);
        return null;
      }
      form.uid = path;
      if (!signal.aborted) await this.showBaseForm(form, args, signal);
      if (signal.aborted) return null;
      for (const late of lateArgs) form.openedAgain(...(late as never[]));
      return form;
    } catch (error) {
      // The caller gets null and no error: it may have more to do, such as leading the player back to the town.
      console.error(error);
      if (!signal.aborted) this.onUnopened?.('failed', path);
      return null;
    } finally {
      if (this.loadings.get(path) === lateArgs) this.loadings.delete(path);
    }
  }

  /** The signal for an opening that begins now. It is aborted when the screen is closed, even before it has shown. */
  private signalFor(path: string): AbortSignal {
    const opening = this.openings.get(path) ?? new AbortController();
    this.openings.set(path, opening);
    return opening.signal;
  }

  /** Spare: makes the screens of these classes without showing them. */
  async preloadForms(...types: FormClass[]): Promise<void> {
    for (const path of types.map(pathOf)) {
      if (this.isKnown(path) || (await this.loadResForm(path))) continue;
      console.warn(`${path}没有被成功加载`);
    }
  }

  /** Spare: opens the screens that do not exist yet and are not loading, and returns them. */
  async openForms(types: readonly FormClass[], ...args: unknown[]): Promise<BaseForm[]> {
    const opened: BaseForm[] = [];
    for (const path of types.map(pathOf)) {
      const form = this.isKnown(path) ? null : await this.open(path, args, false);
      if (form) opened.push(form);
    }
    return opened;
  }

  private isKnown(path: string): boolean {
    return this.allForms.has(path) || this.loadings.has(path);
  }

  loadFormsByCache(path: string): Promise<BaseForm | null> | BaseForm {
    return this.allForms.get(path) ?? this.loadResForm(path);
  }

  /** Makes the screen of a prefab, inactive and in its layer. */
  loadResForm(path: string): Promise<BaseForm | null> {
    if (!path) return Promise.resolve(null);
    const making =
      this.making.get(path) ??
      this.loadFormRes(path)
        .then((prefab) => prefab && this.updateFormRes(path, prefab))
        .finally(() => this.making.delete(path));
    this.making.set(path, making);
    return making;
  }

  private async loadFormRes(path: string): Promise<Prefab | null> {
    const cached = this.allForms.get(path);
    if (!cached) return loader.loadOrNull(path, 'prefab');
    const asset = assets.byId(cached.assetUuid ?? '');
    return asset instanceof Prefab ? asset : null;
  }

  private updateFormRes(path: string, prefab: Prefab): BaseForm | null {
    const form = makeForm(prefab);
    if (!form) return null;
    const { node } = form;
    node.active = false;
    form.assetUuid = prefab.uuid;
    form.uid = path;
    const layer = LAYER_OF_TYPE[form.formType];
    if (layer) this[layer].addChild(node);
    else console.error('错误');
    // An overlay that is installed again takes the place of the earlier one.
    const earlier = this.allForms.get(path);
    if (earlier) this.destroyFormLimit(earlier);
    this.allForms.set(path, form);
    return form;
  }

  private async showBaseForm(form: BaseForm, args: readonly unknown[], signal: AbortSignal): Promise<void> {
    try {
      await form.bindComponent();
    } catch (error) {
      // The screen is only half ready, with dead buttons. It is built anew at its next opening.
      if (isValid(form)) this.destroyForm(form);
      throw error;
    }
    if (signal.aborted) return;
    this.fitIntoView(form);
    showAnew(form);
    const filling = this.fill(form, args, signal);
    const closed = new Promise((resolve) => signal.addEventListener('abort', resolve));
    filling.catch(() => form.node.active && !signal.aborted && this.giveUp(form.uid!));
    // A pop-up shows after half a second at the latest, even when a server is slow to answer.
    await (form.showsUnfilled ? waits.soon(Promise.race([filling, closed])) : filling);
    // The screen may have closed itself while it was being filled, or a battle may have closed all screens.
    if (signal.aborted) return;
    form.node.active = true;
    this.onOpened?.(form.uid!, args);
    this.closeWhatIsOver();
    this.placeCurrencyBar();
  }

  /** Closes a screen that shows already but could not be filled, and tells the player. */
  private giveUp(path: string): void {
    this.closeFormPath(path);
    this.onUnopened?.('failed', path);
  }

  private async fill(form: BaseForm, args: readonly unknown[], signal: AbortSignal): Promise<void> {
    try {
      await form.fill(...args);
    } finally {
      if (!signal.aborted) form.tellMissingParts();
    }
  }

  /** Scales the screen so that all of it is visible, and nothing important lies under a phone's camera. */
  private fitIntoView({ node }: BaseForm): void {
    const fitting = Math.min(view.width / view.designWidth, view.height / view.designHeight);
    const scale = Math.min(fitting, (view.width / 2 - this.offsetX) / reachOf(node));
    const isNew = scale !== node.scaleX;
    node.setScale(scale);
    // The screen's grounds must still reach the edges of the window.
    for (const widget of isNew ? node.findComponents(Widget) : node.getComponents(Widget)) widget.align();
  }

  // ---------------------------------------------------------------- questions

  /** Whether this build has such a screen at all. */
  hasForm(path: string): boolean {
    return assets.hasPrefab(path);
  }

  getComponentByUid<P extends string>(path: P): ScreenAt<P> | undefined {
    return this.allForms.get(path) as ScreenAt<P> | undefined;
  }

  /** The first screen kept, shown or not, whose node carries such a component. */
  getBaseForm<T extends Component>(type: ComponentType<T>): T | null {
    if (!isLoaded(type)) return null;
    for (const { node } of this.allForms.values()) {
      const component = node.getComponent(type);
      if (component) return component;
    }
    return null;
  }

  /** Whether the player looks at a screen, and not only at the town or a battle. */
  get hasOpenScreen(): boolean {
    return this.popupNode.children.some(({ active }) => active);
  }

  checkFormIsShowing(path: string): boolean {
    const node = this.allForms.get(path)?.node;
    return isValid(node) && node.active;
  }

  checkFormIsLoading(path: string): boolean {
    return this.loadings.has(path);
  }

  // ---------------------------------------------------------------- closing

  closeFormPath(path: string): boolean {
    const form = this.takeBack(path);
    if (!form) return false;
    this.closeBaseForm(form);
    if (form.canDestroy) this.destroyForm(form);
    return true;
  }

  closeForm(type: ComponentType): true {
    if (!isLoaded(type)) return true;
    for (const [path, { node }] of [...this.allForms]) {
      if (isValid(node) && node.getComponent(type)) this.closeFormPath(path);
    }
    return true;
  }

  closeAllForm(keepPaths: readonly string[] = []): void {
    for (const path of this.pathsBut(keepPaths)) this.closeFormPath(path);
  }

  /** The paths of all screens that exist or are being made, without `keepPaths`. */
  private pathsBut(keepPaths: readonly string[]): string[] {
    const paths = [...this.allForms.keys(), ...this.loadings.keys(), ...this.making.keys()];
    return paths.filter((path) => !keepPaths.includes(path));
  }

  /** Ends the openings of a screen that are under way, and gives the screen if it is there. */
  private takeBack(path: string): BaseForm | undefined {
    this.loadings.delete(path);
    this.openings.get(path)?.abort();
    this.openings.delete(path);
    return this.allForms.get(path);
  }

  /** Closes screens whose state is over (`onlyWhile`), such as guild screens when the player has left the guild. */
  closeWhatIsOver(): void {
    for (const [path, { node, onlyWhile }] of [...this.allForms])
      if (node.active && onlyWhile?.() === false) this.closeFormPath(path);
  }

  private closeBaseForm(form: BaseForm): void {
    form.hideForm();
    form.node.active = false;
    this.placeCurrencyBar();
  }

  /** Destroys the screens, since a battle needs the memory, but keeps their assets: the screens come back after it. */
  destroyFormLimitPath(keepPaths: readonly string[] = []): void {
    for (const path of this.pathsBut(keepPaths)) {
      const form = this.takeBack(path);
      if (form) this.destroyFormLimit(form);
    }
  }

  destroyAllForm(): void {
    for (const path of this.pathsBut([])) {
      const form = this.takeBack(path);
      if (form) this.destroyForm(form);
    }
    this.loadingScene = null;
  }

  private destroyForm(form: BaseForm): void {
    this.destroyFormNode(form);
    form.destroyLoadAssets();
    loader.releaseResource(form.uid!);
  }

  private destroyFormLimit(form: BaseForm): void {
    this.destroyFormNode(form);
    form.destroy();
  }

  private destroyFormNode(form: BaseForm): void {
    EventListener.targetOff(form);
    form.node.destroy();
    this.allForms.delete(form.uid!);
    this.placeCurrencyBar();
  }

  /** Shows the bar of currencies while a screen wants it. Looks only once when many screens open and close together. */
  placeCurrencyBar(): void {
    this.barCheck ??= Promise.resolve().then(() => {
      this.barCheck = null;
      this.showOrHideBar();
    });
  }

  private showOrHideBar(): void {
    const bar = FormPath.CURRENCY_VIEW;
    const isWanted = this.foremostWithWish()?.currencyBar === 'wanted';
    if (isWanted && !this.checkFormIsShowing(bar) && !this.loadings.has(bar)) void this.openFormPath(bar);
    if (!isWanted && this.checkFormIsShowing(bar)) this.closeFormPath(bar);
  }

  private foremostWithWish(): BaseForm | undefined {
    return [...this.allForms.values()]
      .filter(({ node, currencyBar }) => node.active && currencyBar)
      .sort((a, b) => a.formType - b.formType || a.node.index - b.node.index)
      .at(-1);
  }

  // ---------------------------------------------------------------- overlays

  async setLoadingScene(path: string): Promise<void> {
    this.loadingScene = (await this.installOverlay(path)) ?? this.loadingScene;
  }

  async showLoadingScene(...args: unknown[]): Promise<void> {
    showOverlay(this.loadingScene, args);
  }

  hideLoadingScene(): void {
    if (isValid(this.loadingScene)) this.closeBaseForm(this.loadingScene);
  }

  /** Loads the sign that tells the player that his tap counted. It shows while `waits` has work that takes long. */
  async setLoadingForm(path: string): Promise<void> {
    const form = await this.installOverlay(path);
    if (!form) return;
    this.loadingForm = form;
    this.allForms.delete(path);
    waits.onChange = (isLong) => (isLong ? this.showLoadingForm() : this.hideLoadingForm());
  }

  async showLoadingForm(...args: unknown[]): Promise<void> {
    showOverlay(this.loadingForm, args);
  }

  hideLoadingForm(): void {
    if (isValid(this.loadingForm)) this.closeBaseForm(this.loadingForm);
  }

  private async installOverlay(path: string): Promise<BaseForm | null> {
    const form = await this.loadResForm(path);
    await form?.bindComponent();
    await form?.initForm();
    return form;
  }
}

/** In each frame, closes the screens whose state is over (`onlyWhile`), before other screens draw again. */
class Ending extends Ticker {
  protected tick(): void {
    formMgr.closeWhatIsOver();
  }
}

/** A path that the class inherits belongs to another screen. */
const pathOf = (type: FormClass): string =>
  Object.getOwnPropertyDescriptor(type, 'prefabPath')?.value || SysDefine.UI_PATH_ROOT + getComponentName(type);

/** Whether the class is known: a screen's class is loaded together with its prefab. */
const isLoaded = (type: ComponentType): boolean => typeof type !== 'string' || hasClass(type);

function makeForm(prefab: Prefab): BaseForm | null {
  try {
    return instantiate(prefab).getComponent<BaseForm>('BaseForm');
  } catch (error) {
    console.error(error);
    return null;
  }
}

function makeSlideLayer(): Node {
  const node = new Node('slideNode');
  node.setSize(view.designWidth, view.designHeight);
  return node;
}

function showOverlay(form: BaseForm | null, args: unknown[]): void {
  if (!isValid(form)) return;
  form.showLoadingBar(...(args as never[]));
  form.node.active = true;
}

export const formMgr = new FormMgr();
