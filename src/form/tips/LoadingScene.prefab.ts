import { COLOR, FONT, picture, plate, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { figures, LOGO, WALL } from '../welcome/wall';
import { LoadingScene } from './LoadingScene';
import { TeamProgressBar } from './loading/TeamProgressBar';

const TEAM = 4;

/** The same picture as on the welcome screen, so that the picture does not change while the game loads. */
export default prefab(
  LoadingScene,
  { size: [1600, 720], widget: 'fill', blocker: true, ground: { blocker: true } },
  (ui) => {
    const member = ui.for(TeamProgressBar);
    return [
      ui.node('bgNode', WALL, figures(ui)),
      ui.plain(LOGO),
      plate(ui, { size: [430, 60], at: [0, -170] }, [
        ui.label('descText', { text: '正在加载中', fontSize: FONT.body, bold: true, color: COLOR.enamel }),
        ui.label('loadingTimeText', { fontSize: FONT.note, bold: true, color: COLOR.enamel, at: [170, 0] }),
      ]),
      ui.node('progressNode', { sprite: picture('plate'), size: [430, 100], at: [0, -258], active: false }, [
        progressBar(ui, 'loadProgressBar', { width: 370, at: [0, 16] }, [
          ui.node('catBar', { sprite: 'image/icon/cat', scale: 0.9 }),
        ]),
        ui.label('loadingText', { fontSize: FONT.note, bold: true, color: COLOR.enamel, at: [0, -24] }),
      ]),
      ui.node(
        'teamProgressNode',
        { at: [0, -20], sprite: picture('plate'), size: [1240, 190] },
        Array.from({ length: TEAM }, (_, i) =>
          // The `#` keeps the parts of a member's bar from being bound to the fields of the screen, which have the same
          // names.
          ui.plain({ name: 'member#', at: [(i - (TEAM - 1) / 2) * 300, 0] }, [
            ui.plain({ with: [TeamProgressBar] }, [
              member.node('progressNode', { at: [0, -44] }, [
                progressBar(member, 'loadProgressBar', { width: 220 }),
                member.label('loadingText', { fontSize: FONT.note, color: COLOR.enamel, at: [0, -28] }),
              ]),
            ]),
          ]),
        ),
      ),
    ];
  },
);
