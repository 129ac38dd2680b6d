import { COLOR, label, picture } from '../../components/kit';
import { Mask, prefab } from '../../engine';
import { TitleBanner } from './notice/TitleBanner';
import { SystemMessageForm } from './SystemMessageForm';

export default prefab(SystemMessageForm, { size: [1600, 720], widget: 'fill' }, (ui) => {
  const banner = ui.for(TitleBanner);
  return [
    // In the town it fits between two rows of buttons, in a battle between the stars' conditions and the card picker's ribbon.
    ui.node('marqueeNode', { sprite: picture('plate'), size: [700, 30], at: [0, 259], active: false }, [
      ui.node('messageNodeView', { size: [676, 30], with: [Mask] }),
    ]),
    ui.node('systemGroupMaintainNode', { sprite: picture('toast'), size: [820, 44], at: [0, 207] }, [
      label(ui, 'systemGroupMaintainLabel', { bold: true, color: COLOR.yolk, maxWidth: 780 }),
    ]),
    ui.plain({ with: [TitleBanner] }, [
      banner.node('bannerNode', { at: [0, 240], scale: 0.8, active: false }, [
        // It hangs below the two strips.
        banner.node('greetingNode', { sprite: picture('toast'), size: [720, 58], at: [0, -168] }, [
          ...[-324, 324].map((x) => ui.plain({ sprite: 'image/icon/event', at: [x, 0] })),
          label(banner, 'greetingLabel', { fontSize: 28, bold: true, color: COLOR.yolk, maxWidth: 590 }),
        ]),
        banner.node('titleNode', { scale: 0.5, at: [0, -170] }),
      ]),
    ]),
  ];
});
