import { COLOR, HEADING, label, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { HelpListItem } from './HelpListItem';

const WIDTH = 790;
const LEFT = 16 - WIDTH / 2;
const COLUMN = { kind: 'vertical', resize: 'container', padding: { left: 0, right: 0, top: 10, bottom: 0 } } as const;

export default prefab(HelpListItem, { size: [WIDTH, 0], layout: { ...COLUMN, spacingY: 10 } }, (ui) => [
  ui.plain({ size: [WIDTH, 0], layout: { kind: 'vertical', resize: 'container' } }, [
    ui.node('upGradeIconStarNode', { size: [WIDTH, 32] }, [
      ui.plain({ sprite: 'image/icon/book', at: [LEFT + 12, 0], scale: 0.6 }),
      label(ui, 'titleLabel', { ...HEADING, anchor: [0, 0.5], at: [LEFT + 34, 0] }),
    ]),
    ui.richText('descRichText', {
      ...{ fontSize: 18, lineHeight: 30, color: COLOR.text },
      ...{ maxWidth: WIDTH - 32, anchor: [0, 1], at: [LEFT, 0] },
    }),
  ]),
  ui.plain({ sprite: picture('divider'), size: [WIDTH, 2] }),
]);
