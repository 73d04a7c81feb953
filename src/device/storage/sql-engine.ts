import type { InitSqlJsStatic, SqlJsStatic } from 'sql.js';

const FOLDER = 'assets/';
const SCRIPT = 'sql-wasm-browser.js';

let starting: Promise<SqlJsStatic> | undefined;

/** SQLite for browsers, started once. */
export function sqlEngine(): Promise<SqlJsStatic> {
  return (starting ??= start());
}

async function start(): Promise<SqlJsStatic> {
  const scope = globalThis as typeof globalThis & { initSqlJs?: InitSqlJsStatic };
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
