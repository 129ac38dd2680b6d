/*
 * Puts two field grids into the common model palette: the model's fields and, moved down by one
 * ROW_STEP for each of those, the flight fields.
 */
import { prefab } from '../../engine';
import { EditorAddFixedModelForm } from './EditorAddFixedModelForm';
import { fieldGrid, ROW_STEP, WINDOW } from './kit';
import { FLIGHT_FIELDS, MODEL_FIELDS } from './map/fields';
import { DETAILS, modelPalette } from './map/look';

export default prefab(EditorAddFixedModelForm, WINDOW, (ui) =>
  modelPalette(ui, [
    fieldGrid(ui, 'modelFieldsNode', MODEL_FIELDS, DETAILS),
    fieldGrid(ui, 'flightFieldsNode', FLIGHT_FIELDS, { ...DETAILS, at: [0, -MODEL_FIELDS.length * ROW_STEP] }),
  ]),
);
