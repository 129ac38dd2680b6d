/** A tool for developers, which is opened by the path of this file. The release is built without it. */
export { default } from '../editor/tools/verifyLook';
