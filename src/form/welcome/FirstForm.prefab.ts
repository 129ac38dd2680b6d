/** A developers' tool. Its prefab must have a file here, since the screen is opened by this path. */
export { default } from '../editor/tools/firstLook';
