import { type ChildProcess, spawn, type SpawnOptions } from 'node:child_process';

/** The programs that the commands start. Naming their files needs no shell, on any system. */
const PROGRAMS = {
  eslint: 'node_modules/eslint/bin/eslint.js',
  knip: 'node_modules/knip/bin/knip.js',
  ng: 'node_modules/@angular/cli/bin/ng.js',
  ngc: 'node_modules/@angular/compiler-cli/bundles/src/bin/ngc.js',
  prettier: 'node_modules/prettier/bin/prettier.cjs',
  tsc: 'node_modules/typescript/bin/tsc',
  tsx: 'node_modules/tsx/dist/cli.mjs',
  vitest: 'node_modules/vitest/vitest.mjs',
};

export type Program = keyof typeof PROGRAMS;

export function start(
  program: Program,
  parameters: readonly string[],
  options: SpawnOptions = { stdio: 'inherit' },
): ChildProcess {
  return spawn(process.execPath, [PROGRAMS[program], ...parameters], options);
}

/** Runs a program and resolves with its exit code. */
export function run(program: Program, parameters: readonly string[]): Promise<number> {
  return ended(start(program, parameters));
}

export function ended(child: ChildProcess): Promise<number> {
  return new Promise((resolve, reject) => {
    child.once('error', reject).once('close', (code) => resolve(code ?? 1));
  });
}
