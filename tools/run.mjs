// Runs one of the project's commands on a machine that has nothing but Node and npm:
// installs what is missing, then hands over to tools/COMMAND.ts.
import { spawn } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const home = fileURLToPath(new URL('..', import.meta.url));
const [command, ...options] = process.argv.slice(2);

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Node 20.19 or later is needed; this is ${process.versions.node}.`);
  process.exit(1);
}

if (!isInstalled()) await run(...npm(), 'ci');
await run(process.execPath, '--import', 'tsx', `tools/${command}.ts`, ...options);

/** Whether node_modules holds every package that the lock file names, in its version. */
function isInstalled() {
  if (!existsSync(`${home}/node_modules/.package-lock.json`)) return false;
  const wanted = packages('package-lock.json');
  const present = packages('node_modules/.package-lock.json');
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => !path || optional || present[path]?.version === version,
  );
}

function packages(lockFile) {
  return JSON.parse(readFileSync(`${home}/${lockFile}`, 'utf8')).packages;
}

/** The npm that started this script. Started by its file, it needs no shell on any system. */
function npm() {
  return process.env.npm_execpath ? [process.execPath, process.env.npm_execpath] : ['npm'];
}

/** Runs a program, and exits with its code when it fails. */
function run(program, ...parameters) {
  const child = spawn(program, parameters, { cwd: home, stdio: 'inherit' });
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal));
  return new Promise((resolve) => {
    child.once('error', (error) => {
      console.error(error.message);
      process.exit(1);
    });
    child.once('exit', (code) => (code === 0 ? resolve() : process.exit(code ?? 1)));
  });
}
