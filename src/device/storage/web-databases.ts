import type { Database, SqlJsStatic } from 'sql.js';
import { answer, inStore } from './indexed-db';
import type {
  ConnectionManager,
  DatabaseConnection,
  SchemaVersion,
  SqlStatement,
  SqlValue,
} from './sqlite';
import { sqlEngine } from './sql-engine';

/** The databases of a browser: SQLite in the page, each database's file in IndexedDB. */
export class WebDatabases implements ConnectionManager {
  private readonly connections = new Map<string, WebDatabase>();
  private readonly upgrades = new Map<string, SchemaVersion[]>();

  async initWebStore(): Promise<void> {
    await Promise.all([sqlEngine(), inStore('databases', 'readonly', () => Promise.resolve())]);
  }

  checkConnectionsConsistency(): Promise<{ result: boolean }> {
    return Promise.resolve({ result: true });
  }

  isConnection(name: string, readOnly: boolean): Promise<{ result: boolean }> {
    return Promise.resolve({ result: this.connections.has(connectionKey(name, readOnly)) });
  }

  retrieveConnection(name: string, readOnly: boolean): Promise<DatabaseConnection> {
    const connection = this.connections.get(connectionKey(name, readOnly));
    return connection
      ? Promise.resolve(connection)
      : Promise.reject(new Error(`There is no connection to ${name}.`));
  }

  /** Databases in a browser are not encrypted. */
  createConnection(
    name: string,
    _encrypted: boolean,
    _mode: string,
    version: number,
    readOnly: boolean,
  ): Promise<DatabaseConnection> {
    const steps = (this.upgrades.get(name) ?? []).filter(({ toVersion }) => toVersion <= version);
    const connection = new WebDatabase(name, steps, readOnly);
    this.connections.set(connectionKey(name, readOnly), connection);
    return Promise.resolve(connection);
  }

  async closeConnection(name: string, readOnly: boolean): Promise<void> {
    const key = connectionKey(name, readOnly);
    await this.connections.get(key)?.close();
    this.connections.delete(key);
  }

  addUpgradeStatement(name: string, upgrade: SchemaVersion[]): Promise<void> {
    this.upgrades.set(name, upgrade);
    return Promise.resolve();
  }

  /** Every change is stored before its promise resolves, so nothing is left to save. */
  saveToStore(): Promise<void> {
    return Promise.resolve();
  }
}

/**
 * The page's copy of a database. Other tabs write to the same file, so each use first loads their changes, in the same
 * transaction that stores its own.
 */
class WebDatabase implements DatabaseConnection {
  private engine?: SqlJsStatic;
  private copy?: Database;
  private revision = 0;

  constructor(
    private readonly name: string,
    private readonly upgrade: SchemaVersion[],
    private readonly readOnly: boolean,
  ) {}

  async open(): Promise<void> {
    this.engine = await sqlEngine();
    await inStore('databases', 'readonly', (store) => this.current(store));
  }

  close(): Promise<void> {
    this.forget();
    this.engine = undefined;
    return Promise.resolve();
  }

  query(
    statement: string,
    values: SqlValue[] = [],
  ): Promise<{ values: Record<string, SqlValue>[] }> {
    return inStore('databases', 'readonly', async (store) => ({
      values: rows(await this.current(store), statement, values),
    }));
  }

  async executeSet(set: SqlStatement[]): Promise<void> {
    if (this.readOnly) throw new Error(`${this.name} is open for reading only.`);
    try {
      await inStore('databases', 'readwrite', async (store) => {
        const database = await this.current(store);
        for (const { statement, values } of set) database.run(statement, values);
        this.revision += 1;
        await Promise.all([
          answer(store.put(database.export(), this.name)),
          answer(store.put(this.revision, revisionKey(this.name))),
        ]);
      });
    } catch (error) {
      // The copy may contain changes that were not stored.
      this.forget();
      throw error;
    }
  }

  private async current(store: IDBObjectStore): Promise<Database> {
    if (!this.engine) throw new Error(`${this.name} is not open.`);
    const revision = await answer<number | undefined>(store.get(revisionKey(this.name)));
    if (this.copy && this.revision === (revision ?? 0)) return this.copy;

    const file = await answer<Uint8Array | undefined>(store.get(this.name));
    this.forget();
    this.copy = new this.engine.Database(file);
    this.revision = revision ?? 0;
    // Each change stores the whole file, so it must not keep the pages of deleted rows. This works only for a new file:
    // SQLite ignores the pragma once there are tables.
    this.copy.run('PRAGMA auto_vacuum = FULL');
    this.bringUpToDate(this.copy);
    return this.copy;
  }

  /** Upgrades only the copy; the new schema is stored with the next change. */
  private bringUpToDate(database: Database): void {
    const [{ user_version: version }] = rows(database, 'PRAGMA user_version', []);
    for (const { toVersion, statements } of this.upgrade) {
      if (toVersion <= Number(version)) continue;
      for (const statement of statements) database.run(statement);
      database.run(`PRAGMA user_version = ${toVersion}`);
    }
  }

  private forget(): void {
    this.copy?.close();
    this.copy = undefined;
  }
}

function rows(
  database: Database,
  statement: string,
  values: SqlValue[],
): Record<string, SqlValue>[] {
  const prepared = database.prepare(statement, values);
  const found: Record<string, SqlValue>[] = [];
  while (prepared.step()) found.push(prepared.getAsObject() as Record<string, SqlValue>);
  prepared.free();
  return found;
}

function connectionKey(name: string, readOnly: boolean): string {
  return `${readOnly ? 'read' : 'write'} ${name}`;
}

function revisionKey(name: string): string {
  return `${name} revision`;
}
