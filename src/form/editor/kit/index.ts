/** The parts from which the editor's screens are built. */
export { DraftForm } from './DraftForm';
export { DropDown, dropDown } from './DropDown';
export { catchUp, changesOf, isUnsaved, mayDrop, settle, takeOver, track } from './drafts';
export { EditorRow, fieldCaption, setUpRows } from './EditorRow';
export { FieldTable } from './FieldTable';
export { fieldGrid, ROW_STEP } from './fieldGrid';
export { type Field, fieldsOf } from './fields';
export * from './look';
export { isModelID, readNumber } from './numbers';
export { ROW, rowParts } from './rowLook';
export { inTurn, save, tellFailure } from './saving';
