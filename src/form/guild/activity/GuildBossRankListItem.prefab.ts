/*
 * Lays out a row of the ranking, with its columns at the x positions that the panel's heads use
 * too. The medal and the number of the place share one spot, and the row class leaves both to
 * showPlace.
 */
import { COLOR, HEADING, label, picture } from '../../../components/kit';
import { prefab } from '../../../engine';
import { ROW_NOTE } from '../../base/rows/look';
import { chapterPicture } from '../../chapter/look';
import { BOARD } from './battleLook';
import { GuildBossRankListItem } from './GuildBossRankListItem';
import { ROW_HEIGHT, RANK_COLUMNS as X } from './teamColumns';

const size = [BOARD.width, ROW_HEIGHT] as const;

/**
 * The selection mark has the size of the row and comes first, so that the texts are drawn over it.
 */
export default prefab(GuildBossRankListItem, { size, sprite: picture('section') }, (ui) => [
  ui.node('selectNode', { sprite: chapterPicture('chosen'), size }),
  ui.sprite('medalSprite', { scale: 0.8, at: [X.place, 0] }),
  label(ui, 'rankIndexLabel', { ...HEADING, maxWidth: 70, at: [X.place, 0] }),
  label(ui, 'nameLabel', { ...HEADING, maxWidth: 180, at: [X.name, 0] }),
  label(ui, 'idLabel', { ...ROW_NOTE, maxWidth: 120, at: [X.id, 0] }),
  label(ui, 'scoreLabel', { ...HEADING, color: COLOR.chilliDark, maxWidth: 104, at: [X.score, 0] }),
]);
