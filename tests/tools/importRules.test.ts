/*
 * Feeds small made-up programs to the import checker and looks at the breaches it reports. A
 * program is a record from path to source text, so the paths need not exist on disk. The first two
 * tables judge a single import by the places of both ends and by its kind; the tests after them
 * need several files, since circles and spare files show only in how files use each other.
 */
import { expect, test } from 'vitest';
import { breachesIn } from '../../tools/importRules';

// The same bounds are tried with different forms of import: over several lines, re-exported, for
// side effects only, lazy, or of a prefab. Between some folders even a type is refused, as from
// `src/dialog` to `src/form`. A folder the rules do not know, such as `src/unheardOf`, may not
// even import the engine.
test.each([
  ['src/scene/battle/rules/fire.ts', "import { game } from '../../../engine';"],
  ['src/scene/battle/rules/fire.ts', "import {\n  type Node,\n  game,\n} from '../../../engine/index';"],
  ['src/scene/battle/model/a.ts', "export * from '../world/Ground';"],
  ['src/form/bag/a.ts', "import type { Sandbox } from '../../../sandbox';"],
  ['src/form/bag/a.ts', "import '../../startup/services';"],
  ['src/form/bag/a.ts', "const { SetupForm } = await import('../setup/SetupForm');"],
  ['src/form/bag/a.ts', "import look from '../setup/SetupForm.prefab';"],
  ['src/scene/battle/scenes/a.ts', "import { BattleForm } from '../../../form/battle/BattleForm';"],
  ['src/form/battle/a.ts', "import { catalogue } from '../editor/models/catalogue';"],
  ['src/scene/town/battleScenes.ts', "import '../battle/editor/EditorBattleScene';"],
  ['src/scene/battle/scenes/a.ts', "await import('../editor/Previews');"],
  ['src/form/bag/a.ts', "import examples from './examples';"],
  ['src/form/bag/a.ts', "import { Sprite } from 'pixi.js';"],
  ['src/form/bag/a.ts', "import { readFileSync } from 'node:fs';"],
  ['src/startup/a.ts', "import { logIn } from '../gallery/logIn';"],
  ['src/env.ts', "import { GAME_CODE } from './define';"],
  ['src/engine/a.ts', "import type { GAME_CODE } from '../define';"],
  ['src/protocols/a.ts', "import { MathUtil } from '../core/mathUtil';"],
  ['src/config/a.ts', "import { loader } from '../core/loader';"],
  ['src/core/a.ts', "import { BaseForm } from '../components/base';"],
  ['src/data/a.ts', "import { logicClient } from '../net/LogicClient';"],
  ['src/net/a.ts', "import { slideTips } from '../dialog/slideTips';"],
  ['src/dialog/a.ts', "import { CardGrid } from '../form/base/CardGrid';"],
  ['src/scene/town/a.ts', "import { CardGrid } from '../../form/base/CardGrid';"],
  ['src/dialog/a.ts', "import type { CardGrid } from '../form/base/CardGrid';"],
  ['src/net/a.ts', "import type { StateSystem } from '../scene/town/StateSystem';"],
  ['src/scene/battle/rules/fire.ts', "import type { BattleForm } from '../../../form/battle/BattleForm';"],
  ['src/scene/battle/scenes/a.ts', "import type { BattleForm } from '../../../form/battle/BattleForm';"],
  ['src/core/events.ts', "import type { MapGrid } from '../scene/battle/view/map/MapGrid';"],
  ['src/hosts/a.ts', "import { purchase } from '../payment/purchase';"],
  ['src/payment/orders/a.ts', "import { host } from '../../hosts';"],
  ['src/hosts/a.ts', "import { openAtOnce } from '../form/bag/opening';"],
  ['src/startup/a.ts', "import { openAtOnce } from '../form/bag/opening';"],
  ['src/components/a.ts', "import { analysesConfig } from '../config/analysesConfig';"],
  ['src/unheardOf/a.ts', "import { game } from '../engine';"],
  ['sandbox/a.ts', "import { roleServerData } from '../src/data/roleServerData';"],
])('%s must not: %s', (file, source) => {
  // Exactly one: an import must not be reported twice, even if it could offend in two ways.
  expect(breachesIn({ [file]: source })).toHaveLength(1);
});

// Several rows are counterparts of refused ones. The type of `SetupForm` may cross between forms
// where its value may not, and the town may load the battle editor lazily but not import it
// outright. An import inside a comment does not count.
test.each([
  ['src/form/bag/a.ts', "import type { SetupForm } from '../setup/SetupForm';"],
  ['src/form/bag/a.ts', "let form: import('../setup/SetupForm').SetupForm;"],
  ['src/form/bag/a.ts', "import { BaseForm } from '../../components/base/BaseForm';"],
  ['src/form/bag/a.ts', "// import('../../../sandbox')"],
  ['src/scene/battle/view/a.ts', "import { game } from '../../../engine';"],
  ['src/scene/town/battleScenes.ts', "await import('../battle/editor/EditorBattleScene');"],
  ['src/config/a.ts', "import { HTTP_URL } from '../env';"],
])('%s may: %s', (file, source) => {
  expect(breachesIn({ [file]: source })).toEqual([]);
});

test('a circle is refused, unless a type or a lazy import closes it', () => {
  // `a` imports `b`, and `b` re-exports from `c`, so the source given for `c` alone decides
  // whether the circle closes.
  const closedBy = (source: string) =>
    breachesIn({
      'src/data/a.ts': "import './b';",
      'src/data/b.ts': "export { c } from './c';",
      'src/data/c.ts': source,
    });
  // The report has to name the step that leads back, from `c` to `a`.
  expect(closedBy("import { a } from './a';")).toEqual([expect.stringContaining('src/data/c.ts → src/data/a.ts')]);
  // A type import is gone at run time, so no module waits for another.
  expect(closedBy("import type { A } from './a';")).toEqual([]);
  // This import runs only when the function is called, not while the modules are being loaded.
  expect(closedBy("export const c = () => import('./a');")).toEqual([]);
});

test('a file that calls itself spare must not be in use', () => {
  // The comment that opens `queues.ts` marks it as spare. The user's path and source vary, to show
  // which users count.
  const breachesOf = (user: string, source = "import { Queue } from '../../core/spare/queues';") =>
    breachesIn({ 'src/core/spare/queues.ts': '// Spare: for work that waits.', [user]: source });
  expect(breachesOf('src/form/bag/a.ts')).toHaveLength(1);
  // The same import from a file of examples is not a use.
  expect(breachesOf('src/form/bag/examples.ts')).toEqual([]);
  // A user that is itself marked as spare may build on another spare file.
  expect(breachesOf('src/form/bag/a.ts', "// Spare.\nimport { Queue } from '../../core/spare/queues';")).toEqual([]);
});
