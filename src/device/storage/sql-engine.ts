import type { InitSqlJsStatic, SqlJsStatic } from 'sql.js';

const FOLDER = 'assets/';
const SCRIPT = 'sql-wasm-browser.js';

const scope: { initSqlJs?: InitSqlJsStatic } = globalThis;
let starting: Promise<SqlJsStatic> | undefined;

/** SQLite for browsers, started once. After a failure, the next call starts it again. */
export function sqlEngine(): Promise<SqlJsStatic> {
  return (starting ??= start().catch((error: unknown) => {
    starting = undefined;
    // The script remembers its failed start, so it has to be loaded again.
    scope.initSqlJs = undefined;
    throw error;
  }));
}

async function start(): Promise<SqlJsStatic> {
  if (!scope.initSqlJs) await loadScript(FOLDER + SCRIPT);
  if (!scope.initSqlJs) throw new Error(`${SCRIPT} brought no database.`);
  return scope.initSqlJs({ locateFile: (file) => FOLDER + file });
}

function loadScript(source: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const script = document.createElement('script');
    script.src = source;
    script.onload = () => resolve();
    script.onerror = () => reject(new Error(`${source} could not be loaded.`));
    document.head.append(script);
  });
}
