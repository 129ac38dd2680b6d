import { FONT, label, NOTE } from '../../components/kit';
import type { Bound, Entry, Label, Node, Ui } from '../../engine';

export const chatPicture = (name: string) => `image/form/chat/${name}`;

/** A picture for an empty list of messages or friends. `words` is the label that tells why it is empty. */
export const quietPlace = <C>(ui: Ui<C>, name: Bound<C, Node>, words: Bound<C, Label>): Entry =>
  ui.node(name, { active: false }, [
    ui.plain({ sprite: chatPicture('hush'), at: [0, 44] }),
    label(ui, words, { ...NOTE, fontSize: FONT.body, at: [0, -66] }),
  ]);
