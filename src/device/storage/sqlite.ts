import { hasPlugIn } from '@app/device/platform';
import { WebDatabases } from './web-databases';

export type SqlValue = string | number | null;

export interface SqlStatement {
  statement: string;
  values: SqlValue[];
}

/** Upgrades an older schema to `toVersion`. */
export interface SchemaVersion {
  toVersion: number;
  statements: string[];
}

/** An open database: the plug-in's connection, or its stand-in in a browser. */
export interface DatabaseConnection {
  open(): Promise<void>;
  close(): Promise<void>;
  query(statement: string, values?: SqlValue[]): Promise<{ values?: Record<string, SqlValue>[] }>;
  /** Runs all of the statements or none. */
  executeSet(set: SqlStatement[]): Promise<unknown>;
}

/** The named connections of the plug-in or of a browser; a name has at most one for writing and one for reading. */
export interface ConnectionManager {
  checkConnectionsConsistency(): Promise<{ result?: boolean }>;
  isConnection(database: string, readOnly: boolean): Promise<{ result?: boolean }>;
  retrieveConnection(database: string, readOnly: boolean): Promise<DatabaseConnection>;
  createConnection(
    database: string,
    encrypted: boolean,
    mode: string,
    version: number,
    readOnly: boolean,
  ): Promise<DatabaseConnection>;
  closeConnection(database: string, readOnly: boolean): Promise<void>;
  addUpgradeStatement(database: string, upgrade: SchemaVersion[]): Promise<void>;
  initWebStore(): Promise<void>;
  saveToStore(database: string): Promise<void>;
}

export async function connectionManager(): Promise<ConnectionManager> {
  if (!hasPlugIn('CapacitorSQLite')) return new WebDatabases();
  const { CapacitorSQLite, SQLiteConnection } = await import('@capacitor-community/sqlite');
  return new SQLiteConnection(CapacitorSQLite);
}
