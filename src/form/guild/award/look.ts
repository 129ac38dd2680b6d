/** Parts that the panels for the guild's rankings and awards share. */
import { button, COLOR, FONT, HEADING, LEFT, label, NOTE, picture, stage, text } from '../../../components/kit';
import { type Bound, type ComponentClass, type Entry, type Label, prefab, type Ui } from '../../../engine';
import { rankTierRowPrefab } from '../../base/rows/look';
import { PANEL } from '../look';
import { GuildRankPanel } from './GuildRankPanel';
import type { GuildRechargeItem } from './GuildRechargeItem';
import type { GuildTierRow } from './GuildTierRow';

/**
 * What a strip shows. `title` and `note` are fixed texts unless `titleName` or `noteName` names a
 * label of the panel's class; then they are only what that label starts with, and the class can
 * change it later.
 */
interface Strip<C> {
  icon: string;
  title: string;
  titleName?: Bound<C, Label>;
  note?: string;
  noteName?: Bound<C, Label>;
}

/** The top of a panel, 96 high: an icon, a title and a note, with room for a button on the right. */
export function topStrip<C>(
  ui: Ui<C>,
  { icon, title, titleName, note = '', noteName }: Strip<C>,
  more: Entry[] = [],
): Entry {
  const titleStyle = {
    ...HEADING,
    ...LEFT,
    fontSize: FONT.value,
    color: COLOR.enamel,
    maxWidth: 560,
    at: [-336, 16],
  } as const;
  const noteStyle = { ...NOTE, ...LEFT, color: COLOR.enamel, maxWidth: 580, at: [-336, -19] } as const;
  // With a height of 96 around 236, the strip reaches from 284 down to 188. The list of
  // `BELOW_STRIP` starts at -51 + 233 = 182, which leaves a gap of 6.
  return stage(ui, { size: [892, 96], color: '#C9573F', focus: [-392, 0], at: [0, 236] }, [
    ui.plain({ sprite: `image/icon/${icon}`, size: [72, 72], at: [-392, 0] }),
    titleName ? label(ui, titleName, { text: title, ...titleStyle }) : text(ui, title, titleStyle),
    noteName ? label(ui, noteName, { text: note, ...noteStyle }) : text(ui, note, noteStyle),
    ...more,
  ]);
}

/** Size and place of the list below a `topStrip`. */
export const BELOW_STRIP = { size: [892, 466], at: [0, -51] } as const;

/**
 * The layout of a ranking panel: strip, table head, list and a note at the bottom. The list is 392
 * high around -58, so it ends at -254, above the note at -272. `head` is left to the caller
 * because the columns differ.
 */
export const rankPanelPrefab = <C extends GuildRankPanel>(
  type: ComponentClass<C>,
  note: string,
  head: (ui: Ui<C>) => Entry,
) =>
  prefab(type, { size: PANEL }, (own) => {
    // The parts bound here belong to the base class, so they are named through its view. `head`
    // gets `own`, which also knows the members of the concrete class.
    const ui = own.for<GuildRankPanel>(GuildRankPanel);
    return [
      topStrip(ui, { icon: 'rank', title: '', titleName: 'titleLabel', noteName: 'timeLabel' }, [
        button(ui, 'awardBtn', { text: '赛季奖励', at: [353, 0] }),
      ]),
      head(own),
      ui.scrollList('rankListNode', { size: [892, 392], at: [0, -58] }),
      text(ui, `注意：${note}`, { ...NOTE, ...LEFT, at: [-436, -272] }),
    ];
  });

/**
 * The layout of a recharge panel. It has no table head, so its list can be higher than a
 * ranking's: 436 around -36, from 182 down to -254, just above the note.
 */
export const rechargePrefab = <C extends GuildRechargeItem>(type: ComponentClass<C>) =>
  prefab(type, { size: PANEL }, (own) => {
    // `type` has to serve as the class here, since `GuildRechargeItem` is imported only as a type
    // and doesn't exist at run time.
    const ui = own.for<GuildRechargeItem>(type);
    return [
      topStrip(ui, { icon: 'ingot', title: '', titleName: 'titleLabel', noteName: 'timeLabel' }),
      ui.scrollList('entryListNode', { size: [892, 436], at: [0, -36] }),
      label(ui, 'noteLabel', { ...NOTE, ...LEFT, maxWidth: 870, at: [-436, -272] }),
    ];
  });

/**
 * The middle of a table head, between the strip's lower edge at 188 and the ranking list's upper
 * edge at 138.
 */
export const HEAD_PLACE = [0, 162] as const;

/**
 * Adds to the shared tier row a plain holder: a framed guild icon with two lines of text.
 * `GuildTierRow` shows this node when there is no figure to draw, which covers guilds and places
 * that nobody holds.
 */
export const guildTierRowPrefab = <C extends GuildTierRow>(type: ComponentClass<C>) =>
  rankTierRowPrefab(type, (own) => {
    const ui = own.for<GuildTierRow>(type);
    return [
      ui.node('plainHolderNode', {}, [
        ui.plain({ sprite: picture('head_frame'), at: [-234, 0] }, [ui.plain({ sprite: 'image/icon/guild' })]),
        label(ui, 'holderLabel', { ...HEADING, ...LEFT, maxWidth: 290, at: [-186, 16] }),
        label(ui, 'holderValueLabel', { ...LEFT, bold: true, color: COLOR.chilliDark, maxWidth: 290, at: [-186, -16] }),
      ]),
    ];
  });
