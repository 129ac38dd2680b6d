import type { BaseForm } from '../components/base/BaseForm';
import { FORM_TYPE, FormPath, OFFSET_DIRECTION } from '../define/constant';
import {
  assets,
  type Component,
  type ComponentType,
  game,
  hasClass,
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

/** The class of each screen by its path, so that the compiler checks what openers pass. A screen's file adds its own. */
// biome-ignore lint/suspicious/noEmptyInterface: the screens fill it.
export interface Screens {}

export type ScreenPath = keyof Screens;
export type ScreenAt<P extends string> = P extends ScreenPath ? Screens[P] : BaseForm;
/** Nothing is known of a screen whose path is any text. */
export type ScreenArgs<P extends string> = P extends ScreenPath ? FormArgs<Screens[P]> : unknown[];
/** A screen, and what it is opened with. Tables of ways hold these, so that the compiler checks each row. */
export type Place = { [P in ScreenPath]: readonly [path: P, ...args: ScreenArgs<P>] }[ScreenPath];
/** Any screen that can be opened with these arguments. */
export type PathFor<A extends unknown[]> = { [P in ScreenPath]: A extends ScreenArgs<P> ? P : never }[ScreenPath];

/** From back to front. The slide layer is for toasts alone. */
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

/** Why a player who wants a screen gets none. */
export type Unopened = 'missing' | 'failed' | 'slow';

const EMPTY = new Node();

/** Opens, keeps and closes all screens: one instance for each prefab path, hidden when closed. */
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
  /** Paths whose first opening is under way, with the arguments of openings that came after it. */
  readonly loadings = new Map<string, unknown[][]>();
  /** How far the notch reaches into the screen, in design units. */
  offsetX = 0;
  /** Places again what `updateOffsetX` has moved. */
  private readonly atEdges = new WeakMap<Widget, () => void>();

  /** Hears of a screen that does not come, so that no button stays silent. */
  onUnopened: ((reason: Unopened, path: string) => void) | null = null;

  /** How often each screen was closed: what began to open before does not show any more. */
  private readonly closings = new Map<string, number>();
  /** Ends the wait for what fills a screen, by its path: nobody waits for one that he has closed. */
  private readonly endings = new Map<string, () => void>();
  private barCheck: Promise<void> | null = null;
  /** Screens being made, so that a preload and an opening at the same time make one. */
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

  /** Also later: many players open the game upright, and turn the phone then. A portal's page gives the width itself. */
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

  /** For a tray that reaches to the screen's left edge: its ground stays there, and only what lies on it keeps clear. */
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

  /** The screen, or null when nothing was opened. A screen that is showing stays as it is. */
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
    if (this.checkFormIsShowing(path)) {
      const showing = this.allForms.get(path)!;
      showing.openedAgain(...(args as never[]));
      return showing;
    }
    // Nobody waits for the earlier opening any longer: both would fill the screen.
    if (this.making.has(path)) this.takeBack(path);
    return waits.for(this.loadAndShow(path, args), () => {
      // It may still come, but the player can try again.
      this.loadings.delete(path);
      this.onUnopened?.('slow', path);
    });
  }

  private async loadAndShow(path: string, args: unknown[]): Promise<BaseForm | null> {
    const lateArgs: unknown[][] = [];
    const closings = this.closings.get(path);
    const isWanted = () => this.closings.get(path) === closings;
    if (!this.allForms.has(path)) this.loadings.set(path, lateArgs);
    try {
      const form = this.hasForm(path) ? await this.loadFormsByCache(path) : null;
      if (!form) {
        console.warn(`${path}未加载!`);
        this.onUnopened?.(this.hasForm(path) ? 'failed' : 'missing', path);
        return null;
      }
      form.uid = path;
      if (isWanted()) await this.showBaseForm(form, args, isWanted);
      if (!isWanted()) return null;
      for (const late of lateArgs) form.openedAgain(...(late as never[]));
      return form;
    } catch (error) {
      // Whoever asked for it has more to do, such as leading back to the town.
      console.error(error);
      if (isWanted()) this.onUnopened?.('failed', path);
      return null;
    } finally {
      if (this.loadings.get(path) === lateArgs) this.loadings.delete(path);
    }
  }

  /** Makes the screens of these classes without showing them. */
  async preloadForms(...types: FormClass[]): Promise<void> {
    for (const path of types.map(pathOf)) {
      if (this.isKnown(path) || (await this.loadResForm(path))) continue;
      console.warn(`${path}没有被成功加载`);
    }
  }

  /** Shows the screens of those classes that were not there yet. */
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

  private async showBaseForm(form: BaseForm, args: readonly unknown[], isWanted: () => boolean): Promise<void> {
    try {
      await form.bindComponent();
    } catch (error) {
      // Half of its buttons would be dead: the next opening builds it anew.
      if (isValid(form)) this.destroyForm(form);
      throw error;
    }
    if (!isWanted()) return;
    this.fitIntoView(form);
    showAnew(form);
    const filling = this.fill(form, args, isWanted);
    const closed = new Promise<void>((end) => this.endings.set(form.uid!, end));
    filling.catch(() => form.node.active && isWanted() && this.giveUp(form.uid!));
    // A server that is slow to answer keeps nobody from seeing what his tap has opened.
    await (form.showsUnfilled ? waits.soon(Promise.race([filling, closed])) : filling);
    // A screen may close itself while it is being filled, or a battle may have taken all.
    if (!isWanted()) return;
    form.node.active = true;
    this.closeWhatIsOver();
    this.placeCurrencyBar();
  }

  /** It is seen already, but would stay half of what it should be. */
  private giveUp(path: string): void {
    this.closeFormPath(path);
    this.onUnopened?.('failed', path);
  }

  private async fill(form: BaseForm, args: readonly unknown[], isWanted: () => boolean): Promise<void> {
    try {
      await form.fill(...args);
    } finally {
      if (isWanted()) form.tellMissingParts();
    }
  }

  /** All of it is visible then, and nothing that matters lies under the camera. */
  private fitIntoView({ node }: BaseForm): void {
    const fitting = Math.min(view.width / view.designWidth, view.height / view.designHeight);
    const scale = Math.min(fitting, (view.width / 2 - this.offsetX) / reachOf(node));
    const isNew = scale !== node.scaleX;
    node.setScale(scale);
    // Its grounds still have to reach the edges of the window.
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

  /** Of all screens that are there or on their way, also those that nobody waits for any longer. */
  private pathsBut(keepPaths: readonly string[]): string[] {
    const paths = [...this.allForms.keys(), ...this.loadings.keys(), ...this.making.keys()];
    return paths.filter((path) => !keepPaths.includes(path));
  }

  /** Ends the openings of a screen that are under way, and gives the screen if it is there. */
  private takeBack(path: string): BaseForm | undefined {
    this.closings.set(path, (this.closings.get(path) ?? 0) + 1);
    this.loadings.delete(path);
    this.endings.get(path)?.();
    return this.allForms.get(path);
  }

  /** What belongs to a state ends with it. */
  closeWhatIsOver(): void {
    for (const [path, { node, onlyWhile }] of [...this.allForms])
      if (node.active && onlyWhile?.() === false) this.closeFormPath(path);
  }

  private closeBaseForm(form: BaseForm): void {
    form.hideForm();
    form.node.active = false;
    this.placeCurrencyBar();
  }

  /** Ends the screens but keeps what they loaded: a battle is about to need the memory, and they come back after it. */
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

  /** Shows the currencies while a screen wants them. Many screens can come and go at once: it looks after the last. */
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

  /** What tells the player that his tap counted: it shows while `waits` has something long. */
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

/** Looks in each frame, before the screens draw again, whether any of them has lost what it belongs to. */
class Ending extends Ticker {
  protected tick(): void {
    formMgr.closeWhatIsOver();
  }
}

/** A path that the class inherits belongs to another screen. */
const pathOf = (type: FormClass): string =>
  Object.getOwnPropertyDescriptor(type, 'prefabPath')?.value || SysDefine.UI_PATH_ROOT + getComponentName(type);

/** A screen's class comes with its prefab: before that its name is unknown. */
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
