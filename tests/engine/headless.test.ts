/*
 * Plays a small login form on the headless device: `run` supplies the date, the files and the
 * stored values, the helpers press and type, and time moves only through `play`. `run` has to come
 * before `assets.init`, because the manifest is among the files that it supplies. The tests share
 * that one device, while a form is destroyed after the test that opened it.
 */
import { afterEach, beforeAll, expect, it } from 'vitest';
import {
  AudioSource,
  assets,
  Button,
  Component,
  EditBox,
  game,
  instantiate,
  type Label,
  Node,
  Prefab,
  prefab,
  register,
  ScrollView,
  timers,
} from '../../src/engine';
import { device, drawnNames, hover, play, press, run, tap, type } from '../../src/engine/headless';

class LoginForm extends Component {
  accountEdit: EditBox | null = null;
  loginBtn: Button | null = null;
  serverScroll: ScrollView | null = null;
  stateLabel: Label | null = null;
}
register('LoginForm', LoginForm);

const loginForm = prefab(LoginForm, { at: [800, 360], size: [1600, 720] }, (ui) => [
  ui.editBox('accountEdit', { at: [0, 200], size: [300, 40], placeholder: '请输入账号' }),
  ui.scrollView('serverScroll', { at: [0, 50], size: [300, 100], content: { size: [300, 400] } }),
  ui.button('loginBtn', { at: [0, -200], size: [200, 60], text: '登录' }),
]);

/** One second of silence as a wave file. */
const beep = new Uint8Array(44 + 8000);
beep.set([0x52, 0x49, 0x46, 0x46]);
// 8000 bytes of data at 8000 bytes per second give the one second.
new DataView(beep.buffer).setUint32(28, 8000, true);

/**
 * The URL is relative to the folder given to `assets.init`.
 */
const manifest = { files: { 'sound/beep': { kind: 'sound', url: 'beep.wav' } } };

let form: Node;
beforeAll(async () => {
  run({
    date: '2025-06-01T08:00:00',
    files: { '/content/manifest.json': JSON.stringify(manifest), '/content/beep.wav': beep },
    store: { account: 'chef' },
  });
  await assets.init('/content/');
});
afterEach(() => form?.destroy());

function open(): Node {
  form = instantiate(new Prefab('', loginForm));
  game.root.addChild(form);
  return form;
}

it('types, scrolls and taps through the real routing', async () => {
  const root = open();
  const edit = root.findComponent(EditBox)!;
  const { content } = root.findComponent(ScrollView)!;
  const sent: string[] = [];
  root.findComponent(Button)!.node.on('click', () => sent.push(edit.text));

  type(edit.node, '小厨师');
  expect(device().textEntry).toBeNull();
  const before = content!.y;
  press(root.findComponent(ScrollView)!.node).moveBy(0, 15).moveBy(0, 30).release();
  expect(content!.y).toBeGreaterThan(before);
  tap(root.findComponent(Button)!.node);
  expect(sent).toEqual(['小厨师']);

  // Lies over the whole form and takes the touch, so the button below hears nothing and `type`
  // throws for the box.
  const cover = new Node('cover');
  cover.setSize(1600, 720);
  cover.on('touch-start', () => sent.push('covered'));
  root.addChild(cover);
  tap(root.findComponent(Button)!.node);
  expect(sent).toEqual(['小厨师', 'covered']);
  expect(() => type(edit.node, '')).toThrow('_EditBox$accountEdit');
  hover(cover);

  // A frame has to be drawn before names can be listed; the cover has no picture and is missing
  // from them.
  await play(1 / 60);
  expect(drawnNames()).toEqual(['_EditBox$accountEdit', 'label']);
});

it('lets time pass only while playing: sixty frames a second, timers in order, promises after each', async () => {
  const log: string[] = [];
  let frames = 0;
  open().after(0.5, () => log.push('frame time'));
  game.on('before-draw', () => frames++);
  timers.after(700, () => log.push('late'));
  // 'early' comes at 300 ms and its delay ends at 400 ms, before the frame timer at 500 ms and the
  // late one at 700 ms; the order would break if promises waited until `play` returns.
  timers.after(300, async () => {
    await null;
    log.push('early');
    await timers.delay(100);
    log.push('after a wait');
  });
  const start = device().date();
  // 15 frames here and 45 in the next call make the 60.
  await play(0.25);
  await play(0.75);
  expect(log).toEqual(['early', 'after a wait', 'frame time', 'late']);
  expect(frames).toBe(60);
  expect(device().date() - start).toBe(1000);
});

it('keeps a log of sounds, which end by the clock', async () => {
  const source = open().addComponent(AudioSource);
  source.clip = await assets.load('sound/beep', 'sound');
  source.volume = 0.5;
  source.play();
  await play(0.75);
  expect(source.currentTime).toBeCloseTo(0.75);
  expect(device().sounds).toMatchObject([{ url: '/content/beep.wav', volume: 0.5, playing: true }]);
  // Takes the clock to 1.25 s, past the end of the one second.
  await play(0.5);
  expect(source.playing).toBe(false);
});

it('silences a source with its node, even one that was never in the scene', async () => {
  const source = new Node().addComponent(AudioSource);
  source.clip = await assets.load('sound/beep', 'sound');
  // A looping sound does not end by itself, so only destroying the node can have stopped it.
  source.loop = true;
  source.play();
  source.node.destroy();
  expect(device().sounds.at(-1)!.playing).toBe(false);
  const late = source.node.addComponent(AudioSource);
  late.clip = source.clip;
  late.play();
  expect(late.playing).toBe(false);
});
