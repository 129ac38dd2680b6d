/** One of the developers' tools, under the path by which it is opened. The release is built without it. */
export { default } from '../editor/tools/verifyLook';
