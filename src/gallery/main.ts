/**
 * The entry point of `gallery.html`, which shows a gallery page (`?page=KitPage`) or any screen (`?form=SetupForm`).
 */
import { BinderForm, binder } from '../components/base';
import { formMgr } from '../core/formMgr';
import { assets, instantiate, Node, ProgressBar, platform, Sprite, Widget } from '../engine';
import { openGame } from '../startup/openGame';
import { findExample, loadExamples } from './examples';
import { logIn } from './logIn';
import { openEmptyScene } from './scene';

await openGame();
assets.addPrefabs(import.meta.glob('/src/gallery/**/*.prefab.ts'));
await openEmptyScene();

const { form, feature, account, behind, page = 'KitPage' } = platform.query;
if (behind) await showBehind(behind);
if (form) await showForm(form);
else await showPage(page);
Object.assign(globalThis, { galleryReady: true, loadExamples });

async function showPage(name: string): Promise<void> {
  const node = instantiate(await assets.load(`prefabs/gallery/${name}`, 'prefab'));
  const component = node.getComponent(BinderForm);
  if (component) binder.bindComponent(component);
  for (const bar of node.findComponents(ProgressBar)) bar.progress ||= 0.64;
  formMgr.fullScreenNode.addChild(node);
}

/** Shows a screen's example: `?form=HelpListForm`. With `&account=fresh`, another account is logged in. */
async function showForm(name: string): Promise<void> {
  const example = findExample(await loadExamples(feature), name);
  const accountName = account ?? example.account;
  if (accountName) await logIn(accountName);
  await example.show();
}

/** Shows a picture of the town behind a pop-up, since the real town would take too long to load each time. */
async function showBehind(address: string): Promise<void> {
  const node = new Node('behind');
  node.addComponent(Sprite).frame = await assets.load(address, 'remote');
  Object.assign(node.addComponent(Widget), { left: 0, right: 0, top: 0, bottom: 0, bleeds: true });
  formMgr.mainSceneNode.addChild(node, 0);
}
