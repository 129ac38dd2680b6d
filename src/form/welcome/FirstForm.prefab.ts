/** One of the developers' tools, under the path by which it is opened. */
export { default } from '../editor/tools/firstLook';
