import { Injectable } from '@angular/core';

/** The schema version of each database that this run has opened. */
@Injectable({ providedIn: 'root' })
export class DbVersionService {
  private readonly versions = new Map<string, number>();

  set(database: string, version: number): void {
    this.versions.set(database, version);
  }

  /** -1 for a database that was not opened. */
  getVersion(database: string): number {
    return this.versions.get(database) ?? -1;
  }
}
