import type { Node, Point } from '../../src/engine';
import type { BattleDropPropView } from '../../src/form/battle/BattleDropPropView';
import type { MapPointItem } from '../../src/form/chapter/MapPointItem';
import type { MapStartForm } from '../../src/form/chapter/MapStartForm';
import type { GuideDialog } from '../../src/form/guide/GuideDialog';
import type { WithHud } from '../../src/gallery/openBattle';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import type { dev } from '../../src/startup/dev';

export interface Move {
  /** The id of the guide's row that asks for this tap, or what the player does without being asked. */
  reason: number | 'fight' | 'prize' | 'result';
  at: Point;
}

/**
 * Where a beginner taps next: he does what the guide says, and in between he gathers fire and plants stoves and
 * shooters. Null while he can only wait; a battle is hurried on meanwhile. The function also runs on a real page, so it
 * can use nothing but its argument.
 */
export function nextMove({ game, formMgr }: Pick<typeof dev, 'game' | 'formMgr'> = globalThis.dev): Move | null {
  const [STOVE, SHOOTER, MOUSE] = ['0x11110014', '0x11130014', '0x000000'];
  const LANES = [2, 3, 4, 1, 0];
  const HURRIED_STEPS = 60;
  const all = (node: Node): Node[] => (node.active ? [node, ...node.children.flatMap(all)] : []);
  const move = (reason: Move['reason'], within: Node, ...fields: string[]) => {
    const node = all(within).find(({ name }) => fields.some((field) => name.endsWith(`$${field}`)));
    return node ? { reason, at: node.seenMiddle } : null;
  };
  const isBusy = () => formMgr.loadings.size > 0 || formMgr.loadingScene?.node.active;
  if (isBusy()) return null;

  const screen = formMgr.popupNode.children.filter(({ active }) => active).at(-1);
  const dialog = screen?.getComponent<GuideDialog>('BaseForm');
  if (dialog?.waitNode) {
    const id = dialog.guideMissInfo?.id;
    const hole = all(screen!).find(({ name }) => name.endsWith('$pointerNode'));
    if (!id || dialog.waitNode.active) return null;
    if (hole) return { reason: id, at: hole.worldPosition };
    return move(id, screen!, 'goToBtn', 'nextTalkBtn', 'awardBtn', 'closeBtn');
  }
  const scene = game.root.find('Canvas/BattleSceneNode')?.getComponent<WithHud<BattleSingleScene>>('BattleSingleScene');
  if (!scene) return null;
  if (screen) return move('result', screen, 'endBattleBtn') ?? move('prize', screen, 'closeBtn');
  if (!scene.isPlaying) return scene.battleForm && move('prize', scene.hud.node, 'battleAwardNode');

  const { battle, hud, node } = scene;
  const fight = (at: Point): Move => ({ reason: 'fight', at });
  const cell = (column: number, row: number) => node.toWorld(battle.grid.getGridPos(column, row));
  for (let step = 0; step < HURRIED_STEPS && scene.isPlaying && !isBusy(); step++) {
    const chosen = scene.selectBattleCardData?.modelID;
    const fire = battle.lists.arrFireModelList.find((one) => !battle.arrFireFlyingModelList.includes(one));
    if (fire && !chosen) return fight(node.toWorld({ x: fire.position.x, y: fire.position.y + 25 }));

    const models = scene.battleContainerView.arrBattleEntityViewList.map(({ entityModel }) => entityModel!);
    const count = (id: string, row: number) =>
      models.filter((one) => one.row === row && one.modelData.modelID.startsWith(id)).length;
    const lacking = (id: string, wanted: number, rows: number[]) =>
      rows
        .filter((row) => count(id, row) === wanted - 1)
        .map((row) => ({ id, row, column: id === STOVE ? 1 : 1 + wanted }));
    const attacked = LANES.filter((row) => count(MOUSE, row) > 0);
    const wishes = [
      ...lacking(SHOOTER, 1, attacked),
      ...lacking(STOVE, 1, LANES.slice(0, 3)),
      ...lacking(SHOOTER, 2, attacked),
      ...[1, 2, 3].flatMap((n) => lacking(SHOOTER, n, LANES)),
    ];
    const wish = wishes.find(({ id }) => !chosen || id === chosen);
    const card = hud.slots.arrBattleMenuCardGridList.find((one) => one.getBattleCardData()?.modelID === wish?.id);
    if (wish && card?.isCanUseCard()) return fight(chosen ? cell(wish.column, wish.row) : card.node.seenMiddle);
    scene.update(1 / 60);
  }
  return null;
}

/**
 * Where a player taps next who wants to win the next stage of the first chapter: auto battle fights, and he picks up
 * what drops. The answer is "led" where the guide leads him, which `nextMove` follows, and null while he can only wait.
 * The function also runs on a real page, so it can use nothing but its argument.
 */
export function nextStep(
  { game, formMgr, roleServerData }: Pick<typeof dev, 'game' | 'formMgr' | 'roleServerData'> = globalThis.dev,
): Point | 'led' | null {
  const [FIRST_MAP, BASE, FIRST_BATTLE_GUIDE, HURRIED_STEPS] = [10101, 1, 1, 120];
  const WAYS_OUT = [
    'sureBtn',
    'continueBattleBtn',
    'nextBattleBtn',
    'endBattleBtn',
    'closeBtn',
    'closeButton',
    'hideViewBtn',
    'cancelBtn',
  ];
  const all = (node: Node): Node[] => (node.active ? [node, ...node.children.flatMap(all)] : []);
  const on = (within: Node | undefined, ...fields: string[]) => {
    const shown = within ? all(within) : [];
    const found = fields.flatMap((field) => shown.find(({ name }) => name.endsWith(`$${field}`)) ?? []);
    return found[0]?.seenMiddle ?? null;
  };
  const isBusy = () => formMgr.loadings.size > 0 || formMgr.loadingScene?.node.active;
  if (isBusy()) return null;

  const question = all(game.root).find(({ name }) => name === 'BaseTips');
  if (question) return on(question, 'sureBtn');
  const popUp = formMgr.popupNode.children.filter(({ active }) => active).at(-1);
  const scene = game.root.find('Canvas/BattleSceneNode')?.getComponent<WithHud<BattleSingleScene>>('BattleSingleScene');
  const isGuided = roleServerData.beginnerGuideProgress === FIRST_BATTLE_GUIDE;
  if (popUp ? /Beginner|Npc/.test(popUp.name) : scene?.isPlaying && isGuided) return 'led';

  // A player who has skipped the guide has not won any stage yet.
  const nextMap = FIRST_MAP + roleServerData.getPassedMap(BASE).chapterIndex;
  const isStart = popUp?.name === 'MapStartForm';
  if (isStart && popUp.getComponent<MapStartForm>('MapStartForm')?.mapInfo?.mapId === nextMap)
    return on(popUp, 'startBattleBtn');
  if (popUp) return on(popUp, ...WAYS_OUT);
  if (!scene) {
    const screen = (wanted: string) => all(game.root).find(({ name }) => name === wanted);
    // The icon of a new feature is flying to its place. The guide speaks when it has arrived.
    if (isGuided || screen('TownForm')?.children.some(({ name }) => name === 'icon')) return null;
    const stages = screen('ChapterForm')?.findComponents<MapPointItem>('MapPointItem') ?? [];
    const next = stages.find(({ node, mapInfo }) => node.activeInHierarchy && mapInfo?.mapId === nextMap);
    return next?.node.seenMiddle ?? on(game.root, 'openFormLabel', 'chapterBtn');
  }

  const hud = scene.battleForm ? scene.hud.node : undefined;
  if (!scene.isPlaying) return on(hud, 'battleAwardNode', 'startBattleBtn', 'battleBagBtn');
  for (let step = 0; step < HURRIED_STEPS && scene.isPlaying && !isBusy(); step++) scene.update(1 / 60);
  const drops = game.root.findComponents<BattleDropPropView>('BattleDropPropView');
  const drop = drops.find(({ node }) => node.activeInHierarchy);
  return on(hud, 'autoBattleBtn') ?? drop?.node.seenMiddle ?? null;
}
