/*
 * Wraps the connection manager of the SQLite plug-in, which `initializePlugin` fetches once and
 * the other methods share. Until then their access to it throws, which callers see as a rejected
 * promise. A connection is addressed by its name together with `readOnly`, so both must match the
 * values it was opened with.
 */
import { Injectable } from '@angular/core';
import { platform, PlatformName } from '@app/device/platform';
import {
  ConnectionManager,
  connectionManager,
  DatabaseConnection,
  SchemaVersion,
} from '@app/device/storage/sqlite';

/** Opens, reuses and closes the connections to the device's SQLite databases. */
@Injectable({ providedIn: 'root' })
export class SqliteService {
  platform?: PlatformName;
  native = false;
  /** `initializePlugin` has run; nothing else works before it. */
  isService = false;
  private manager?: ConnectionManager;

  async initializePlugin(): Promise<true> {
    this.platform = platform.name;
    this.native = platform.isNative;
    // A repeated call keeps the manager it has. If fetching fails, `isService` stays false and a
    // later call tries again.
    this.manager ??= await connectionManager();
    return (this.isService = true);
  }

  async initWebStore(): Promise<void> {
    try {
      // Inside the `try`, so a missing initialization is reported with the prefix as well:
      // "initWebStore: Error: The database plug-in is not initialized."
      await this.sqliteConnection.initWebStore();
    } catch (error) {
      throw new Error(`initWebStore: ${String(error)}`, { cause: error });
    }
  }

  async openDatabase(
    name: string,
    encrypted: boolean,
    mode: string,
    version: number,
    readOnly: boolean,
  ): Promise<DatabaseConnection> {
    const connections = this.sqliteConnection;
    const consistent = (await connections.checkConnectionsConsistency()).result;
    const exists = (await connections.isConnection(name, readOnly)).result;
    // Reused only if the connections are consistent and this one exists; otherwise it is created.
    // On reuse `encrypted`, `mode` and `version` are not passed on, so they have no effect here.
    const connection =
      consistent && exists
        ? await connections.retrieveConnection(name, readOnly)
        : await connections.createConnection(name, encrypted, mode, version, readOnly);
    await connection.open();
    return connection;
  }

  async retrieveConnection(name: string, readOnly: boolean): Promise<DatabaseConnection> {
    return this.sqliteConnection.retrieveConnection(name, readOnly);
  }

  /**
   * A read-only connection is closed only with an explicit `true`.
   */
  async closeConnection(name: string, readOnly = false): Promise<void> {
    await this.sqliteConnection.closeConnection(name, readOnly);
  }

  /** Statements that run when a database of a lower version is opened. */
  async addUpgradeStatement(options: {
    database: string;
    upgrade: SchemaVersion[];
  }): Promise<void> {
    await this.sqliteConnection.addUpgradeStatement(options.database, options.upgrade);
  }

  async saveToStore(database: string): Promise<void> {
    await this.sqliteConnection.saveToStore(database);
  }

  private get sqliteConnection(): ConnectionManager {
    if (!this.manager) throw new Error('The database plug-in is not initialized.');
    return this.manager;
  }
}
