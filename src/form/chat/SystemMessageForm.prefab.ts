import { COLOR, FONT, label, picture } from '../../components/kit';
import { Mask, prefab } from '../../engine';
import { TitleBanner } from './notice/TitleBanner';
import { SystemMessageForm } from './SystemMessageForm';

/**
 * The strip for messages. In the town, it fits between two rows of buttons. In a battle, it fits to the right of the
 * hand, between the conditions for stars and the ribbon above the cards to choose from.
 */
const STRIP = { sprite: picture('plate'), size: [640, 30], at: [0, 263], active: false } as const;

/** At the upper edge, between the town's buttons, and in a battle between the fire and the stage's name. */
const MAINTENANCE = { sprite: picture('plate'), size: [374, 76], at: [-138, 322], active: false } as const;

export default prefab(SystemMessageForm, { size: [1600, 720], widget: 'fill' }, (ui) => {
  const banner = ui.for(TitleBanner);
  return [
    ui.node('marqueeNode', STRIP, [ui.node('messageNodeView', { size: [616, 30], with: [Mask] })]),
    ui.node('systemGroupMaintainNode', MAINTENANCE, [
      label(ui, 'systemGroupMaintainLabel', {
        fontSize: FONT.note,
        bold: true,
        color: COLOR.yolk,
        lineHeight: 23,
        wrapWidth: 304,
      }),
    ]),
    ui.plain({ with: [TitleBanner] }, [
      banner.node('bannerNode', { active: false }, [
        banner.node('greetingNode', { sprite: picture('toast'), size: [720, 58], at: [0, -168] }, [
          ...[-324, 324].map((x) => ui.plain({ sprite: 'image/icon/event', at: [x, 0] })),
          label(banner, 'greetingLabel', { fontSize: FONT.title, bold: true, color: COLOR.yolk, maxWidth: 590 }),
        ]),
        banner.node('titleNode', { scale: 0.5, at: [0, -170] }),
      ]),
    ]),
  ];
});
