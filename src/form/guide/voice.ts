import { newestRequest } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { modelNameOf } from '../../data/items';
import { AUDIO_FILE_PATH } from '../../define';
import { AudioSource, assets, Node } from '../../engine';

const VOICE = 'NpcVoice';

/** Puts names in place of ids: the tables write a card as its id in braces. */
export const wordsOf = (line = ''): string => line.replace(/\{(0x\w{8})\}/g, (_, modelID) => modelNameOf(modelID));

/** Plays the recording of a line, and stops the previous one. Lines without a recording stay silent. */
export async function speak(screen: Node, lineId: number | string): Promise<void> {
  const isNewest = newestRequest(screen, 'voice');
  screen.child(VOICE)?.destroy();
  const clip = await assets.load(AUDIO_FILE_PATH.BEGINNER + lineId, 'sound').catch(() => null);
  if (!clip || !isNewest()) return;
  const node = new Node(VOICE);
  screen.addChild(node);
  node.addComponent(AudioSource).playOnce(clip, AudioMgr.instance().soundVolume);
}
