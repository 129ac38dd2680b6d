/*
 * Builds one popup for all modes that are only announced: a title, a picture, the caller's words
 * and a fixed line below them.
 */
import { TemplateForm } from '../../components/base';
import { HEADING, NOTE, POPUP, panel, stage, text } from '../../components/kit';
import { type ComponentClass, prefab } from '../../engine';

/** The prefab of a screen that announces a coming mode for pairs. */
export const pairNoticePrefab = <C extends TemplateForm>(type: ComponentClass<C>, title: string, words: string) =>
  prefab(type, POPUP, (own) => {
    // The parts are bound through the base class, so that the name closeBtn fits every C.
    const ui = own.for(TemplateForm);
    return panel(ui, { size: [620, 430], title, close: 'closeBtn' }, [
      stage(ui, { size: [560, 250], color: '#C9772E', at: [0, 44] }, [ui.plain({ sprite: 'image/form/stages/pair' })]),
      text(ui, words, { ...HEADING, at: [0, -118] }),
      text(ui, '敬请期待', { ...NOTE, at: [0, -156] }),
    ]);
  });
