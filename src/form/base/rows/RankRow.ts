/*
 * Fills a ranking row with its place, value and notes, then hands the player to `showRole`, which
 * comes back here through `showFigure` to draw a whole figure in place of the head.
 */
import { setShown } from '../../../components/base';
import { COLOR } from '../../../components/kit';
import { ROLE_GANDER_TYPE } from '../../../define';
import type { Label, Sprite } from '../../../engine';
import { RoleView } from '../RoleView';
import { MEDALS, showPlace } from './place';
import { type RoleLook, RoleRow } from './RoleRow';

/** The base of the rows of a ranking. Their prefab is `rankRowPrefab(Class)`; they call `showRank`. */
export class RankRow<T = unknown> extends RoleRow<T> {
  medalSprite!: Sprite;
  rankIndexLabel!: Label;
  rankValueLabel!: Label;
  valueNoteLabel!: Label;

  private roleView: RoleView | null = null;

  /** `place` counts from 1; `valueNote` stands under the value. */
  showRank(place: number, role: RoleLook, value: string | number, valueNote = ''): Promise<void> {
    const hasMedal = place <= MEDALS;
    showPlace(this, place);
    this.rankValueLabel.text = value;
    this.rankValueLabel.color = hasMedal ? COLOR.chilliDark : COLOR.ink;
    this.valueNoteLabel.text = valueNote;
    setShown(valueNote !== '', this.valueNoteLabel);
    // Hidden for a missing note only: an empty string keeps the label and its place in the column.
    setShown(role.note !== undefined, this.noteLabel);
    return this.showRole(role);
  }

  protected override showFigure({ sirdarId = ROLE_GANDER_TYPE.BOY, equipIds }: RoleLook): Promise<void> {
    // Made at the first call and kept, so that showing another player in this row changes the
    // figure instead of adding a second one.
    this.roleView ??= RoleView.create(this.headNode!);
    this.roleView.updateRoleDirection(-1, 0.37);
    return this.roleView.initRoleEquipData(0, sirdarId, equipIds);
  }
}
