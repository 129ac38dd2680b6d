/*
 * Encodes and decodes one push of 200 cards with the game's codec and with JSON, so that each time
 * stands beside a familiar one. The push is encoded once before the timing, which gives the size
 * for the label and the bytes to decode.
 */
import { NullCard } from '../../src/define';
import { serviceProto } from '../../src/protocols';
import { Codec } from '../../src/protocols/codec';
import { compare, type Row, timeOf } from './measure';

/** Times a typical push: the cards of a role that has played for some weeks. */
export function wire(): Row[] {
  const codec = new Codec(serviceProto.types);
  const path = 'logic/notify/MsgNotifyCardDataList/MsgNotifyCardDataList';
  const arrCardDataList = Array.from({ length: 200 }, (_, i) => ({
    ...NullCard,
    uniqueId: `card-${i}`,
    cardId: 0x11110001 + i,
  }));
  const push = { arrCardDataList };
  const encoded = codec.encode(push, path);
  if (!encoded.isSucc) throw new Error(encoded.errMsg);
  const json = new TextEncoder().encode(JSON.stringify(push));
  const size = `${encoded.bytes.length} of ${json.length} bytes`;
  // The JSON side also converts to and from UTF-8, so both sides start or end with bytes.
  return [
    compare(
      `encode a push of 200 cards (${size})`,
      timeOf(() => codec.encode(push, path)),
      'JSON.stringify',
      timeOf(() => new TextEncoder().encode(JSON.stringify(push))),
    ),
    compare(
      'decode it',
      timeOf(() => codec.decode(encoded.bytes, path)),
      'JSON.parse',
      timeOf(() => JSON.parse(new TextDecoder().decode(json))),
    ),
  ];
}
