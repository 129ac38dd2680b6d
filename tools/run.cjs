// Runs a tool, once its packages are there: `node tools/run.cjs tools/tour.ts`. The commands of package.json do so.
// This file keeps to old syntax, so that even a Node.js of many years ago can say that it is too old.
const { engines } = require('../package.json');

/** Whether a version is in a range such as "^20.19.0 || >=24.0.0". Patches don't count. */
function fits(version, range) {
  const [major, minor] = version.split('.').map(Number);
  return range.split('||').some((part) => {
    const [, sign, lowestMajor, lowestMinor] = /(\^|>=) ?(\d+)\.?(\d*)/.exec(part) || [null, '>=', 0, 0];
    return major === Number(lowestMajor) ? minor >= Number(lowestMinor) : sign === '>=' && major > Number(lowestMajor);
  });
}

/** Why the tools can't run here; null if they can. */
function objection() {
  if (!fits(process.versions.node, engines.node))
    return `The game doesn't run with Node.js ${process.version}. Install the latest, or another of these: ${engines.node}`;
  // Node.js itself and some packages take these signs for more than a part of a name, and then find no files.
  const [sign] = /[#%*?]/.exec(__dirname) || [];
  return sign ? `The game doesn't run below a folder with "${sign}" in its name. Rename that one: ${__dirname}` : null;
}

async function run(tool, options) {
  // Each tool chooses its own. The shell's would change what npm installs and how tests run.
  delete process.env.NODE_ENV;
  const { ensurePackages } = await import('./setup.mjs');
  ensurePackages();
  const { register } = await import('tsx/esm/api');
  register();
  // As if Node.js had been started with the tool itself.
  process.argv.splice(1, process.argv.length, require.resolve(`../${tool}`), ...options);
  await import(`../${tool}`);
}

function start(tool, options) {
  const why = objection();
  if (why) {
    console.error(why);
    process.exit(1);
  }
  run(tool, options).catch((error) => {
    console.error(error);
    process.exit(1);
  });
}

module.exports = { fits, start };

if (require.main === module) start(process.argv[2], process.argv.slice(3));
