/** Measures and parts that the guild's screens share. */
import { COLOR, FONT, HEADING, LEFT, label, NOTE, type Pair, picture, row, stage, text } from '../../components/kit';
import { type Bound, type ComponentClass, type EditBox, type Entry, prefab, type Ui } from '../../engine';
import { ROW_NOTE } from '../base/rows/look';
import { GuildRoleRow } from './GuildRoleRow';

export const PANEL: Pair = [888, 568];
export const NAME_BOX = { placeholder: '输入公会名称' };

export const guildPicture = (name: string) => `image/form/guild/${name}`;

export const bulletinBox = <C>(ui: Ui<C>, name: Bound<C, EditBox>, size: Pair, at: Pair): Entry =>
  ui.plain({ sprite: picture('edit_box'), size, at }, [
    ui.editBox(name, {
      size: [size[0] - 28, size[1] - 24],
      fontSize: FONT.note,
      color: COLOR.ink,
      placeholderColor: COLOR.muted,
      placeholder: '输入公会宣言',
      multiline: true,
    }),
  ]);

/** A row with a player's head and level. `x` is their place, normally at the left; `more` adds all other parts. */
export const guildRolePrefab = <C extends GuildRoleRow>(
  type: ComponentClass<C>,
  size: Pair,
  more: (ui: Ui<C>) => Entry[],
  x = 46 - size[0] / 2,
) =>
  prefab(type, { size, sprite: picture('section') }, (own) => {
    const ui = own.for<GuildRoleRow>(GuildRoleRow);
    return [
      ui.node('selectNode', { sprite: picture('row_ready'), size, active: false }),
      ui.node('headNode', { sprite: picture('head_frame'), at: [x, 0] }),
      ui.plain({ sprite: picture('plate'), size: [48, 30], scale: 0.7, at: [x + 22, -24] }),
      label(ui, 'roleLevelLabel', { fontSize: FONT.count, bold: true, color: COLOR.enamel, at: [x + 22, -24] }),
      ...more(own),
    ];
  });

/** The cell of a player who isn't in the guild yet. Two of them fit side by side. */
export const candidatePrefab = <C extends GuildRoleRow>(type: ComponentClass<C>) =>
  guildRolePrefab(type, [440, 78], (own) => {
    const ui = own.for<GuildRoleRow>(GuildRoleRow);
    return [
      row(ui, { anchor: [0, 0.5], at: [-122, 15] }, [
        label(ui, 'roleNameLabel', { ...HEADING, maxWidth: 170 }),
        ui.sprite('vipSprite', { size: [56, 26] }),
      ]),
      label(ui, 'noteLabel', { ...ROW_NOTE, anchor: [1, 0.5], maxWidth: 90, at: [204, 15] }),
      label(ui, 'onlineStatusLabel', { ...NOTE, ...LEFT, at: [-122, -16] }),
    ];
  });

/** Takes the place of an empty list. */
export const emptyHint = <C>(ui: Ui<C>, words: string): Entry[] => [
  ui.plain({ sprite: guildPicture('empty'), at: [0, 50] }),
  text(ui, words, { color: COLOR.muted, at: [0, -70] }),
];

/** The size of the drawing `feast`, before it is scaled. */
const FEAST = { width: 358, height: 216 };
/** The height of the drawing `bounty`, before it is scaled. */
const BOUNTY_HEIGHT = 340;

/**
 * A picture of the guild's cooking pot between its flags. When `size` is high enough, presents fly out of the pot.
 * `children` are drawn over it.
 */
export function guildBanner<C>(ui: Ui<C>, { size, at }: { size: Pair; at: Pair }, children: readonly Entry[]): Entry {
  const [width, height] = [size[0] - 10, size[1] - 10];
  const scale = width / FEAST.width;
  const hasRoom = height >= (FEAST.height + BOUNTY_HEIGHT) * scale;
  return stage(ui, { size, at, color: '#C9573F', focus: [0, 90 - size[1] / 2] }, [
    ui.plain({ sprite: guildPicture('feast'), anchor: [0.5, 0], scale, at: [0, -height / 2] }),
    ...(hasRoom ? [ui.plain({ sprite: guildPicture('bounty'), anchor: [0.5, 1], scale, at: [0, height / 2] })] : []),
    ...children,
  ]);
}
