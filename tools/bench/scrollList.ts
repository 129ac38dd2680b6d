/*
 * Builds a list from two small prefabs under the game's root, fills it with 1,000 players and
 * times how it handles a `scrolling` event. Both classes are registered when the module loads,
 * before `scrollListBench` makes anything from them. At the end the stage is destroyed, so the
 * list doesn't stay in the scene.
 */
import { ScrollList, ScrollListItem } from '../../src/components/list';
import { game, instantiate, type Label, type Node, Prefab, prefab, register } from '../../src/engine';
import { ms, type Row, timeOf } from './measure';

interface Player {
  name: string;
  level: number;
}

class BenchRow extends ScrollListItem<Player> {
  rankLabel: Label | null = null;
  nameLabel: Label | null = null;
  levelLabel: Label | null = null;

  /**
   * Puts a player into this cell. `index` counts from 0, so index 0 shows rank 1. The labels must
   * be set by then, since `!` checks nothing at run time.
   */
  override updateItem(player: Player, index: number): void {
    super.updateItem(player, index);
    this.rankLabel!.text = index + 1;
    this.nameLabel!.text = player.name;
    this.levelLabel!.text = `等级 ${player.level}`;
  }
}
register('BenchRow', BenchRow);

class BenchStage extends ScrollListItem {
  rowsNode: Node | null = null;
}
register('BenchStage', BenchStage);

const ROW_HEIGHT = 98;

/** Times a scroll event on a list of 1,000 rows, when each event brings a new row into sight. */
export function scrollListBench(): Row[] {
  const row = new Prefab(
    'row',
    prefab(BenchRow, { size: [560, ROW_HEIGHT] }, (ui) => [
      ui.label('rankLabel'),
      ui.label('nameLabel'),
      ui.label('levelLabel'),
    ]),
  );
  const stage = instantiate(
    new Prefab(
      'stage',
      prefab(BenchStage, {}, (ui) => [ui.scrollList('rowsNode', { size: [600, 600] })]),
    ),
  );
  game.root.addChild(stage);
  const list = stage.findComponent(ScrollList)!;
  list.init(row, {
    updateInterval: 0,
    rowCount: 20,
    colCount: 1,
    itemSpaceY: 0,
    itemSpaceX: 0,
    delayItemCount: 0,
    itemClassName: 'BenchRow',
  });
  list.updateListData(Array.from({ length: 1000 }, (_, i) => ({ name: `玩家${i}号`, level: i % 90 })));
  const time = timeOf(() => {
    list.setPos(ROW_HEIGHT);
    list.node.emit('scrolling');
  }, 400);
  // The time means something only if the rows really moved: when the first cell shows a row before
  // 500, the bench throws instead of giving a result.
  const last = list.getItemGridByIndex(0)!.scrollItemIdx;
  if (last < 500) throw new Error(`the list stayed at row ${last}`);
  stage.destroy();
  return [{ what: 'one scroll event on a list of 1,000 rows in 20 cells', ours: ms(time) }];
}
