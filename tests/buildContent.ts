export { buildContent as setup } from '../tools/content/build';
