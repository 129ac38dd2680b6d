/*
 * Fills one row of the tower list, deciding from the storey's index which picture and decorations
 * it gets. The full update also runs the small refresh, which touches only the mark that depends
 * on the player's progress.
 */
import { setPicture, setShown } from '../../components/base';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { MapCell } from '../base/rows/MapCell';
import { bossOf, showFigure } from '../base/standingFigure';
import { isFloor, isOpen, type Storey } from './tower';

/**
 * With 10 floors, index 1 gets the foot of the tower, 2 to 10 the middle piece and 11 the roof; 12
 * and 13 are sky and get no piece.
 */
function pieceOf({ index, floorCount }: Storey): string {
  if (index > floorCount + 1) return '';
  const upper = index > floorCount ? 'top' : 'middle';
  return `image/form/magic/tower_pic_tower_${index === 1 ? 'down' : upper}`;
}

/** A part of the drawn tower: a floor with its boss on the balcony, the roof, or the sky above. */
export class MagicListItem extends MapCell<Storey> {
  magicIconSprite!: Sprite;
  mapNameNode!: Node;
  mapNameLabel!: Label;
  mapStatusNode!: Node;
  bossNode!: Node;
  towerBottom!: Node;
  towerBall!: Node;
  towerWindow!: Node;
  towerIce!: Node;

  protected override canBeChosen = isFloor;

  override updateItem(storey: Storey, position: number): Promise<unknown> {
    super.updateItem(storey, position);
    this.refreshItem(storey);
    const { index, floorCount, mapId, mapName } = storey;
    // The lowest and the highest floor stay plain. With 10 floors, 3, 5, 7 and 9 get ball and ice,
    // and 2, 4, 6 and 8 a window.
    const isDecorated = 1 < index && index < floorCount;
    this.mapNameLabel.text = mapName;
    setShown(isFloor(storey), this.mapNameNode);
    setShown(isFloor(storey) && index > 1, this.towerBottom);
    setShown(isDecorated && index % 2 === 1, this.towerBall, this.towerIce);
    setShown(isDecorated && index % 2 === 0, this.towerWindow);
    // Roof and sky are copies of the first floor and carry its `mapId`, so without the test they
    // would show its boss.
    return Promise.all([
      setPicture(this.magicIconSprite, pieceOf(storey)),
      showFigure(this.bossNode, isFloor(storey) ? bossOf(mapId) : undefined),
    ]);
  }

  override refreshItem(storey: Storey): void {
    setShown(isFloor(storey) && isOpen(storey), this.mapStatusNode);
  }
}
register('MagicListItem', MagicListItem);
