import { inject, Injectable } from '@angular/core';
import { BehaviorSubject, defer, Observable } from 'rxjs';
import { fromBase64, toBase64 } from '@app/device/base64';
import { DatabaseConnection, SchemaVersion, SqlStatement } from '@app/device/storage/sqlite';
import { SystemConfigurationItem } from '@app/domain/session/configuration';
import { DbVersionService } from './db-version.service';
import { SqliteService } from './sqlite.service';

export interface StoredFile {
  fileName: string;
  file: Uint8Array;
}

/** The app can end between the tables and their version: then the next start runs this again. */
const SCHEMA: SchemaVersion[] = [
  {
    toVersion: 1,
    statements: [
      'CREATE TABLE IF NOT EXISTS system_configuration (id INTEGER PRIMARY KEY, items TEXT NOT NULL);',
      `CREATE TABLE IF NOT EXISTS file_pieces (
        file_name TEXT NOT NULL,
        piece INTEGER NOT NULL,
        content TEXT NOT NULL,
        PRIMARY KEY (file_name, piece)
      );`,
    ],
  },
];
const SCHEMA_VERSION = 1;

/**
 * Android reads no row above 2 MB, and the plug-in passes bytes as text, so a file lies in pieces of Base64. The
 * length is a multiple of three: the pieces together are then one Base64 text.
 */
const PIECE_BYTES = 3 * 256 * 1024;

/** The app's local database: the portal's configuration as last seen, and the offline task files. */
@Injectable({ providedIn: 'root' })
export class StorageService {
  private readonly sqliteService = inject(SqliteService);
  private readonly versions = inject(DbVersionService);
  private readonly isReady = new BehaviorSubject(false);
  private open?: () => Promise<void>;
  private connection?: DatabaseConnection;

  /** The first screen does not wait for the database. Every query first waits for this function, which opens it. */
  openWith(open: () => Promise<void>): void {
    this.open = open;
  }

  async initializeDatabase(name: string): Promise<void> {
    // Statements that are registered twice would run twice.
    if (this.versions.getVersion(name) < SCHEMA_VERSION)
      await this.sqliteService.addUpgradeStatement({ database: name, upgrade: SCHEMA });
    this.connection = await this.sqliteService.openDatabase(
      name,
      false,
      'no-encryption',
      SCHEMA_VERSION,
      false,
    );
    this.versions.set(name, SCHEMA_VERSION);
    this.isReady.next(true);
  }

  /** Whether the database can be read; every new subscriber gets the present state first. */
  sysConfigState(): Observable<boolean> {
    return this.isReady.asObservable();
  }

  /** Gives the cached configuration once; nothing cached is an empty list. */
  fetchSysConfigs(): Observable<SystemConfigurationItem[]> {
    return defer(async () => JSON.parse(await this.sysConfigText()) as SystemConfigurationItem[]);
  }

  async saveSysConfigs(items: readonly SystemConfigurationItem[]): Promise<void> {
    const text = JSON.stringify(items);
    if (text === (await this.sysConfigText())) return;
    const statement = 'INSERT OR REPLACE INTO system_configuration (id, items) VALUES (1, ?);';
    await (await this.database()).executeSet([{ statement, values: [text] }]);
  }

  async ifExistsOfflineTaskFile(fileName: string): Promise<boolean> {
    const statement = 'SELECT piece FROM file_pieces WHERE file_name = ? AND piece = 0;';
    return !!(await (await this.database()).query(statement, [fileName])).values?.length;
  }

  async offlineTaskFileNames(): Promise<string[]> {
    const statement = 'SELECT file_name FROM file_pieces WHERE piece = 0;';
    const { values = [] } = await (await this.database()).query(statement);
    return values.map((row) => String(row['file_name']));
  }

  async getOfflineTaskFile(fileName: string): Promise<StoredFile> {
    const statement = 'SELECT content FROM file_pieces WHERE file_name = ? ORDER BY piece;';
    const { values = [] } = await (await this.database()).query(statement, [fileName]);
    if (!values.length) throw new Error(`There is no file ${fileName}.`);
    return { fileName, file: fromBase64(values.map(({ content }) => content).join('')) };
  }

  async replaceOfflineTaskFile(file: StoredFile): Promise<void> {
    await this.changeOfflineTaskFiles([file]);
  }

  async deleteOfflineTaskFile(fileName: string): Promise<void> {
    await this.changeOfflineTaskFiles([], [fileName]);
  }

  /** Stores and deletes all of these files, or none. */
  async changeOfflineTaskFiles(
    stored: readonly StoredFile[],
    deleted: readonly string[] = [],
  ): Promise<void> {
    const old = [...stored.map(({ fileName }) => fileName), ...deleted];
    await (await this.database()).executeSet([...old.map(removal), ...stored.flatMap(pieces)]);
  }

  private async sysConfigText(): Promise<string> {
    const statement = 'SELECT items FROM system_configuration WHERE id = 1;';
    const { values = [] } = await (await this.database()).query(statement);
    return String(values[0]?.['items'] ?? '[]');
  }

  private async database(): Promise<DatabaseConnection> {
    await this.open?.();
    if (!this.connection) throw new Error('The local database is not open.');
    return this.connection;
  }
}

function removal(fileName: string): SqlStatement {
  return { statement: 'DELETE FROM file_pieces WHERE file_name = ?;', values: [fileName] };
}

function pieces({ fileName, file }: StoredFile): SqlStatement[] {
  const count = Math.max(1, Math.ceil(file.length / PIECE_BYTES));
  return Array.from({ length: count }, (_, piece) => {
    const content = toBase64(file.subarray(piece * PIECE_BYTES, (piece + 1) * PIECE_BYTES));
    return {
      statement: 'INSERT INTO file_pieces (file_name, piece, content) VALUES (?, ?, ?);',
      values: [fileName, piece, content],
    };
  });
}
