/*
 * Fills a row of the map list, leaving the name and the choice to `showChoice` and adding the
 * number, the stars and the pot.
 */
import { setPicture, setShown } from '../../components/base';
import type { MapInfo } from '../../config/records/chapter';
import { type Label, type Node, register, type Sprite } from '../../engine';
import { chapterPicture } from '../chapter/look';
import { isOpenToTeams, starsText } from './lobbyRules';
import { TeamChoice } from './TeamChoice';

export class TeamMapListItem extends TeamChoice<MapInfo> {
  potSprite!: Sprite;
  indexLabel!: Label;
  starNode!: Node;
  starLabel!: Label;

  override updateItem(map: MapInfo, index: number): Promise<void> {
    super.updateItem(map, index);
    // One answer serves the choice, the grey pot and the stars, so they can't disagree. Map types
    // other than the chapter types and elite count as closed.
    const isOpen = isOpenToTeams(map);
    this.showChoice(map.mapName, isOpen);
    this.indexLabel.text = map.index;
    this.starLabel.text = starsText(map);
    this.potSprite.grey = !isOpen;
    setShown(isOpen, this.starNode);
    return setPicture(this.potSprite, chapterPicture(`map_type_${map.mapType}`));
  }
}
register('TeamMapListItem', TeamMapListItem);
