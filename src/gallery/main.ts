/** The gallery: every part of the kit, the widgets and the engine in all their states. */
import { BinderForm, binder } from '../components/base';
import { analysesConfig } from '../config/analysesConfig';
import { AudioMgr } from '../core/AudioMgr';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { formMgr } from '../core/formMgr';
import { FormPath } from '../define/constant';
import { assets, game, instantiate, Node, ProgressBar, platform } from '../engine';
import { slideTips } from '../form/tips/slideTips';
import { openGame } from '../startup/openGame';
import '../startup/services';
import { logIn } from './logIn';

await openGame();
await Promise.all([analysesConfig.loadLocalLabels(), analysesConfig.loadWxGameZipAssets()]);
game.addScene('gallery', (canvas) => {
  canvas.addComponent(GDcRun);
  const [mainScene, gameUI] = ['MainScene', 'GameUI'].map((name) => {
    const node = new Node(name);
    node.setSize(canvas.width, canvas.height);
    canvas.addChild(node);
    return node;
  });
  formMgr.onLoad(mainScene!, gameUI!);
  slideTips.initTipsNode(formMgr.slideNode);
});
game.runScene('gallery');
AudioMgr.instance().init();
game.on('before-draw', () => AudioMgr.instance().update());

const { form, account = 'demo', args = '[]', page = 'KitPage' } = platform.query;
if (form) await showForm(form);
else await showPage(page);
Object.assign(globalThis, { galleryReady: true });

async function showPage(name: string): Promise<void> {
  const node = instantiate(await assets.load(`prefabs/gallery/${name}`, 'prefab'));
  const component = node.getComponent(BinderForm);
  if (component) binder.bindComponent(component);
  for (const bar of node.findComponents(ProgressBar)) bar.progress ||= 0.64;
  formMgr.fullScreenNode.addChild(node);
}

/** A screen of the game as a player who has logged in sees it: `?form=HelpListForm&args=[9]&account=demo`. */
async function showForm(name: string): Promise<void> {
  const path = Object.values(FormPath).find((one) => one.endsWith(`/${name}`));
  if (!path) throw new Error(`FormPath names no "${name}".`);
  await logIn(account);
  await formMgr.openFormPath(path, ...JSON.parse(args));
}
