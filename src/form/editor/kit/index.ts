/** What the editor's screens are made of. */
export { DropDown, dropDown } from './DropDown';
export { EditorRow, fieldCaption, setUpRows } from './EditorRow';
export { FieldTable } from './FieldTable';
export { fieldGrid, ROW_STEP } from './fieldGrid';
export { type Field, fieldsOf } from './fields';
export * from './look';
export { isModelID, readNumber } from './numbers';
export { ROW, rowParts } from './rowLook';
export { askToDelete, save, tellFailure } from './saving';
