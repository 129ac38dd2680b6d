import { newestRequest } from '../../components/base';
import { AudioMgr } from '../../core/AudioMgr';
import { AUDIO_FILE_PATH } from '../../define';
import { AudioSource, assets, Node } from '../../engine';
import { modelNameOf } from '../base/items';

const VOICE = 'NpcVoice';

/** A line as the player reads it: the tables name cards by their ids, in braces. */
export const wordsOf = (line = ''): string => line.replace(/\{(0x\w{8})\}/g, (_, modelID) => modelNameOf(modelID));

/** Speaks a line in place of the one before, for as long as the screen lives. A line without a clip is silent. */
export async function speak(screen: Node, lineId: number | string): Promise<void> {
  const isNewest = newestRequest(screen, 'voice');
  screen.child(VOICE)?.destroy();
  const clip = await assets.load(AUDIO_FILE_PATH.BEGINNER + lineId, 'sound').catch(() => null);
  if (!clip || !isNewest()) return;
  const node = new Node(VOICE);
  screen.addChild(node);
  node.addComponent(AudioSource).playOnce(clip, AudioMgr.instance().soundVolume);
}
