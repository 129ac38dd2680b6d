import { COLOR, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { HelpListItem } from './HelpListItem';

const SIZE = [790, 116] as const;
const LEFT = 16 - SIZE[0] / 2;

export default prefab(HelpListItem, { size: SIZE }, (ui) => [
  ui.plain({ size: [SIZE[0], 0], layout: { kind: 'vertical', resize: 'container' } }, [
    ui.node('upGradeIconStarNode', { size: [SIZE[0], 32] }, [
      ui.plain({ sprite: 'image/icon/book', at: [LEFT + 12, 0], scale: 0.6 }),
      label(ui, 'titleLabel', { ...HEADING, anchor: [0, 0.5], at: [LEFT + 34, 0] }),
    ]),
    ui.richText('descRichText', {
      ...{ fontSize: 18, lineHeight: 30, color: COLOR.text },
      ...{ maxWidth: SIZE[0] - 32, anchor: [0, 1], at: [LEFT, 0] },
    }),
  ]),
  ui.plain({ sprite: picture('divider'), size: [SIZE[0], 2], at: [0, -57] }),
]);
