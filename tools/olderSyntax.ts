/** Translates TypeScript into what players run, wherever it runs: in the release, under `npm start` and in tests. */
import { build, type Plugin, type Rolldown, transformWithOxc } from 'vite';

/** The syntax that the oldest browsers know; src/startup/olderBrowsers.ts brings the functions that they lack. */
const target = ['chrome94', 'firefox94', 'safari15.4'];
/** Assignments set the fields of new objects. By default calls define them, and a battle takes four times as long. */
const assumptions = { setPublicClassFields: true };

const whenBuilt: Plugin = {
  name: 'older-syntax',
  config: () => ({ build: { target, rollupOptions: { transform: { assumptions } } } }),
};

/** Without this, tests would miss faults that only players see. */
const whenServed: Plugin = {
  name: 'older-syntax-unbuilt',
  apply: 'serve',
  transform: {
    filter: { id: /\.ts$/ },
    // The types are gone by now, and tsconfig.json would overrule the assumptions.
    handler: (code, id) => transformWithOxc(code, id, { target, assumptions, lang: 'js', tsconfig: false }),
  },
};

export const olderSyntax = [whenBuilt, whenServed];

/** The code of a module and of all that it imports, as players get it. */
export async function bundle(entry: string): Promise<string> {
  const [{ output }] = (await build({
    configFile: false,
    plugins: [olderSyntax],
    logLevel: 'warn',
    build: { lib: { entry, formats: ['es'] }, write: false },
  })) as [Rolldown.RolldownOutput];
  return output[0].code;
}
