/** Runs once before all tests, which use the built content. */
export { buildContent as setup } from '../tools/content/build';
