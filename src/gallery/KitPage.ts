import {
  type Button,
  Component,
  type EditBox,
  type Label,
  type Node,
  type ProgressBar,
  register,
  type Toggle,
} from '../engine';

/** Every part of the kit on one page. */
export class KitPage extends Component {
  closeBtn: Button | null = null;
  anyBtn: Button | null = null;
  cellsNode: Node | null = null;
  countLabel: Label | null = null;
  progress: ProgressBar | null = null;
  nameBox: EditBox | null = null;
  agree: Toggle | null = null;
}
register('KitPage', KitPage);
