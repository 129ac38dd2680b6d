import { niche, POPUP, panel, section } from '../../components/kit';
import { prefab } from '../../engine';
import { GameChapterForm } from './GameChapterForm';
import { chapterPicture } from './look';

// The list is higher than one row of covers, so that the next row shows there is more.
export default prefab(GameChapterForm, POPUP, (ui) =>
  panel(ui, { size: [940, 600], at: [0, -24], title: '选择章节', close: 'closeBtn' }, [
    niche(ui, { size: [256, 524], at: [-312, -8] }, [
      ui.scrollList('mapTypeListNode', { size: [224, 226], at: [0, 126] }),
      ui.plain({ sprite: chapterPicture('signpost'), at: [0, -150] }),
    ]),
    section(ui, { size: [612, 524], at: [136, -8] }, [
      ui.scrollList('chapterListNode', { size: [584, 502], at: [0, -7] }),
    ]),
  ]),
);
