/*
 * Places a banner with two lines of text on the left of the panel and a scrolling view on the
 * right, which GuildHelpItem fills with the rules.
 */
import { FONT, onPicture, text } from '../../../components/kit';
import { prefab } from '../../../engine';
import { paragraphView } from '../../base/screens/textPage';
import { guildBanner, PANEL } from '../look';
import { GuildHelpItem } from './GuildHelpItem';

export default prefab(GuildHelpItem, { size: PANEL }, (ui) => [
  guildBanner(ui, { size: [320, 568], at: [-284, 0] }, [
    text(ui, '公会帮助', { ...onPicture(40), at: [0, 184] }),
    text(ui, '众人添柴，灶火才旺', { ...onPicture(FONT.body), at: [0, 140] }),
  ]),
  paragraphView(ui, 'helpListNode', [544, 568], [162, 0]),
]);
