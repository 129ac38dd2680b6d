import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { type Example, loadExamples } from '../../src/gallery/examples';
import { openAs, openLoggedOut, type Session } from '../play/openAs';

const SECONDS = 5;
/** How often one request may be made: a screen may try again, and two of its parts may need the same. */
const MOST = 4;

const examples = await loadExamples();
const features = [...new Set(examples.map(({ feature, account }) => `${feature} as ${account}`))];

/** Shows an example, and returns the requests that it makes too often, with their number. */
async function floods(me: Session, { name, show }: Example): Promise<string[]> {
  const before = me.line.repeats();
  // An earlier example may have used up what this one is about.
  void (async () => show())().catch(() => {});
  await me.wait(SECONDS);
  const counts = [...me.line.repeats()].map(
    ([request, count]) => [request, count - (before.get(request) ?? 0)] as const,
  );
  formMgr.destroyAllForm();
  return counts.filter(([, count]) => count > MOST).map(([request, count]) => `${name}: ${count} x ${request}`);
}

for (const fate of ['refused', 'lost'] as const) {
  test.each(features)(`no screen of %s floods a server whose replies are all ${fate}`, async (of) => {
    const shown = examples.filter(({ feature, account }) => `${feature} as ${account}` === of);
    const { account } = shown[0]!;
    const me = await (account ? openAs(account) : openLoggedOut());
    me.line.fate = fate;
    const found: string[] = [];
    for (const example of shown) found.push(...(await floods(me, example)));
    expect(found).toEqual([]);
  });
}
