import { COLOR, onPicture, plate, progressBar } from '../../components/kit';
import { prefab } from '../../engine';
import { LoadingScene } from './LoadingScene';
import { TeamProgressBar } from './TeamProgressBar';

const TEAM = 4;

export default prefab(
  LoadingScene,
  { size: [1600, 720], widget: 'fill', blocker: true, sprite: 'image/form/base/backdrop' },
  (ui) => {
    const member = ui.for(TeamProgressBar);
    return [
      ui.plain({ sprite: 'image/form/welcome/logo', at: [0, 150], scale: 0.8 }),
      ui.node(
        'teamProgressNode',
        { at: [0, -40] },
        Array.from({ length: TEAM }, (_, i) =>
          // The sign at the name's end keeps a bar's parts from being taken for those of the screen.
          ui.plain({ name: 'member#', at: [(i - (TEAM - 1) / 2) * 300, 0] }, [
            ui.plain({ with: [TeamProgressBar] }, [
              member.node('progressNode', { at: [0, -70] }, [
                progressBar(member, 'loadProgressBar', { width: 220 }),
                member.label('loadingText', { fontSize: 16, color: COLOR.enamel, at: [0, -28] }),
              ]),
            ]),
          ]),
        ),
      ),
      plate(ui, { size: [1000, 150], at: [0, -210] }, [
        ui.label('descText', { text: '正在加载中', ...onPicture(24), at: [0, 40] }),
        ui.label('loadingTimeText', { ...onPicture(20), at: [420, 40] }),
        ui.node('progressNode', { at: [0, -6] }, [
          progressBar(ui, 'loadProgressBar', { width: 860 }, [
            ui.node('catBar', { sprite: 'image/icon/cat', scale: 0.9 }),
          ]),
          ui.label('loadingText', { fontSize: 18, bold: true, color: COLOR.enamel, at: [0, -36] }),
        ]),
      ]),
    ];
  },
);
