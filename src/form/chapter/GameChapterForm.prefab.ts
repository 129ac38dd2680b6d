import { niche, POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { GameChapterForm } from './GameChapterForm';
import { chapterPicture } from './look';

export default prefab(GameChapterForm, POPUP, (ui) =>
  panel(ui, { size: [940, 540], at: [0, -14], title: '选择章节', close: 'closeBtn' }, [
    niche(ui, { size: [256, 464], at: [-312, -8] }, [
      ui.scrollList('mapTypeListNode', { size: [224, 264], at: [0, 84] }),
      ui.plain({ sprite: chapterPicture('signpost'), at: [0, -136] }),
    ]),
    section(ui, { size: [612, 464], at: [136, -8] }, [
      ui.scrollList('chapterListNode', { size: [584, 440], at: [0, -4] }),
    ]),
  ]),
);
