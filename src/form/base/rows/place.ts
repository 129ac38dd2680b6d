import { setPicture } from '../../../components/base';
import { picture } from '../../../components/kit';
import { type Label, type Node, Sprite } from '../../../engine';

export const MEDALS = 3;

interface PlaceRow {
  node: Node;
  medalSprite: Sprite | null;
  rankIndexLabel: Label | null;
}

/** The first three places get a medal and a row in its colour; the others show `words`. */
export function showPlace(row: PlaceRow, place: number, words: string | number = place): void {
  const hasMedal = place <= MEDALS;
  void setPicture(row.node.getComponent(Sprite), picture(hasMedal ? `row_place_${place}` : 'section'));
  void setPicture(row.medalSprite, hasMedal ? `image/form/rank/rank_${place}` : '');
  row.rankIndexLabel!.text = hasMedal ? '' : words;
}
