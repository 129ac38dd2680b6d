import { analysesConfig } from '../config/analysesConfig';
import { AudioMgr } from '../core/AudioMgr';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { formMgr } from '../core/formMgr';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { FormPath } from '../define/client';
import { slideTips } from '../dialog/slideTips';
import { Component, game, Node, Widget } from '../engine';
import '../startup/services';

/** Updates the server's time and the sound, which the main scene does in the game. */
class Clocks extends Component {
  override update(dt: number): void {
    systemTimeMgr.update(game.realDelta);
    AudioMgr.instance().update(dt);
  }
}

/** Opens a scene without the town, with everything that screens need: tables, labels and the layers for screens. */
export async function openEmptyScene(): Promise<void> {
  await Promise.all([analysesConfig.loadLocalLabels(), analysesConfig.loadWxGameZipAssets()]);
  game.addScene('empty', (canvas) => {
    canvas.addComponent(GDcRun);
    canvas.addComponent(Clocks);
    const [mainScene, gameUI] = ['MainScene', 'GameUI'].map((name) => {
      const node = new Node(name);
      node.setSize(canvas.width, canvas.height);
      Object.assign(node.addComponent(Widget), { left: 0, right: 0, top: 0, bottom: 0 });
      canvas.addChild(node);
      return node;
    });
    formMgr.onLoad(mainScene!, gameUI!);
    slideTips.initTipsNode(formMgr.slideNode);
  });
  game.runScene('empty');
  AudioMgr.instance().init();
  await formMgr.setLoadingScene(FormPath.LOADING_SCENE);
  await formMgr.setLoadingForm(FormPath.LOADING_FORM);
}
