import { COLOR, HEADING, LEFT, label, section } from '../../../components/kit';
import { prefab } from '../../../engine';
import { GuildHelpListItem } from './GuildHelpListItem';

export default prefab(GuildHelpListItem, { size: [556, 192] }, (ui) => [
  section(ui, { size: [556, 188] }, [
    ui.node('upGradeIconStarNode', { sprite: 'image/icon/book', scale: 0.75, at: [-238, 58] }),
    label(ui, 'titleLabel', { ...HEADING, ...LEFT, fontSize: 24, maxWidth: 460, at: [-210, 58] }),
    ui.richText('descRichText', {
      ...{ fontSize: 18, lineHeight: 30, color: COLOR.text },
      ...{ maxWidth: 512, anchor: [0, 1], at: [-256, 30] },
    }),
  ]),
]);
