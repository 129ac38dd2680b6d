/** The gallery: every part of the kit, the widgets and the engine in all their states. */
import { BinderForm, binder } from '../components/base';
import { analysesConfig } from '../config/analysesConfig';
import { AudioMgr } from '../core/AudioMgr';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { formMgr } from '../core/formMgr';
import { assets, game, instantiate, Node, ProgressBar, platform } from '../engine';
import { slideTips } from '../form/tips/slideTips';
import { openGame } from '../startup/openGame';
import '../startup/services';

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

const page = platform.query.page ?? 'KitPage';
const node = instantiate(await assets.load(`prefabs/gallery/${page}`, 'prefab'));
const component = node.getComponent(BinderForm);
if (component) binder.bindComponent(component);
for (const bar of node.findComponents(ProgressBar)) bar.progress ||= 0.64;
formMgr.fullScreenNode.addChild(node);
Object.assign(globalThis, { galleryReady: true });
