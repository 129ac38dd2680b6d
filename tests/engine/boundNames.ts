import { type Button, Component, type Label, prefab } from '../../src/engine';

class TipForm extends Component {
  titleLabel: Label | null = null;
  closeBtn: Button | null = null;
  title = '';
}

class RoleView extends Component {
  roleLabel: Label | null = null;
}

/** For the compiler only, which must refuse every name that is no fitting field of the class. */
export const refused = () =>
  prefab(TipForm, {}, (ui) => [
    // @ts-expect-error no field has this name
    ui.label('titelLabel'),
    // @ts-expect-error the field takes a button
    ui.label('closeBtn'),
    // @ts-expect-error the field takes a text
    ui.node('title'),
    // @ts-expect-error every component has its node, which is not to be bound
    ui.node('node'),
    // @ts-expect-error a label has no such setting
    ui.label('titleLabel', { interactable: true }),
    // @ts-expect-error the field belongs to the other class
    ui.for(RoleView).label('titleLabel'),
  ]);
