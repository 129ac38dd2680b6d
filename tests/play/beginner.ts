import type { Node, Point } from '../../src/engine';
import type { GuideDialog } from '../../src/form/guide/GuideDialog';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import type { dev } from '../../src/startup/dev';

export interface Move {
  /** The id of the guide's row that asks for it, or what the player does by himself. */
  reason: number | 'fight' | 'prize' | 'result';
  at: Point;
}

/**
 * Where a beginner taps next: he does what the guide says, and in between he gathers fire and plants shooters where
 * mice are. Null while he can only wait; a battle is hurried on meanwhile. It also runs on a real page, so it takes
 * nothing along.
 */
export function nextMove({ game, formMgr }: Pick<typeof dev, 'game' | 'formMgr'> = globalThis.dev): Move | null {
  const SHOOTER = '0x11130014';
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
  const scene = game.root.find('Canvas/BattleSceneNode')?.getComponent<BattleSingleScene>('BattleSingleScene');
  if (!scene) return null;
  if (screen) return move('result', screen, 'endBattleBtn') ?? move('prize', screen, 'closeBtn');
  if (!scene.isPlaying) return scene.battleForm && move('prize', scene.hud.node, 'battleAwardNode');

  const { battle, hud, node } = scene;
  const card = hud.arrBattleMenuCardGridList.find((cell) => cell.getBattleCardData()?.modelID === SHOOTER)!;
  const fight = (at: Point): Move => ({ reason: 'fight', at });
  for (let step = 0; step < HURRIED_STEPS && scene.isPlaying && !isBusy(); step++) {
    const fire = battle.lists.arrFireModelList.find((one) => !battle.arrFireFlyingModelList.includes(one));
    if (fire && !scene.selectBattleCardData)
      return fight(node.toWorld({ x: fire.position.x, y: fire.position.y + 25 }));
    const models = scene.battleContainerView.arrBattleEntityViewList.map(({ entityModel }) => entityModel!);
    const inLane = (row: number) => models.filter((model) => model.row === row);
    const shooters = (row: number) => inLane(row).filter(({ modelData }) => modelData.modelID === SHOOTER).length;
    const [row] = models
      .filter(({ modelData }) => modelData.modelID.startsWith('0x000000'))
      .map((mouse) => mouse.row)
      .sort((a, b) => shooters(a) - shooters(b));
    if (row !== undefined && shooters(row) < 2 && card.isCanUseCard()) {
      return fight(
        scene.selectBattleCardData
          ? node.toWorld(battle.grid.getGridPos(2 + shooters(row), row))
          : card.node.seenMiddle,
      );
    }
    scene.update(1 / 60);
  }
  return null;
}
