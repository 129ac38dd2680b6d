import { niche, POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { GameChapterForm } from './GameChapterForm';
import { chapterPicture } from './look';

export default prefab(GameChapterForm, POPUP, (ui) =>
  panel(ui, { size: [940, 480], at: [0, -14], title: '选择章节', close: 'closeBtn' }, [
    niche(ui, { size: [256, 404], at: [-312, -8] }, [
      ui.scrollList('mapTypeListNode', { size: [224, 226], at: [0, 74] }),
      ui.plain({ sprite: chapterPicture('signpost'), at: [0, -116], scale: 0.85 }),
    ]),
    section(ui, { size: [612, 404], at: [136, -8] }, [
      ui.scrollList('chapterListNode', { size: [584, 382], at: [0, -7] }),
    ]),
  ]),
);
