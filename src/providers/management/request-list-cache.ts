import { Injectable } from '@angular/core';
import { clone } from '@app/common/records';
import type { OrgFilter } from '@app/domain/management/org-filter';
import type { TimeOffFilter } from '@app/domain/management/time-off';
import { currentRole } from '@app/providers/session/current-role';
import { onSessionEnd } from '@app/providers/session/session-end';

/**
 * The filter of the time-off calendar from one visit to the next, for one user in one role. It is empty after a
 * login, a logout and the time-out. Records go in and come out as copies.
 */
@Injectable({ providedIn: 'root' })
export class RequestListCache {
  private requestListData: OrgFilter | null = null;
  private filterSelections: TimeOffFilter | null = null;
  private role = '';

  constructor() {
    onSessionEnd(() => this.clear());
  }

  clear(): void {
    this.requestListData = null;
    this.filterSelections = null;
    this.role = '';
  }

  /** An argument that is null keeps the cached value. */
  save(record: OrgFilter | null, selections: TimeOffFilter | null): void {
    if (!this.ensureCurrentUser()) return;
    if (record) this.requestListData = clone(record);
    if (selections) this.filterSelections = clone(selections);
  }

  /** The organizations to filter by, with those selected. They stay in the cache. */
  takeRequestListData(): OrgFilter | null {
    this.ensureCurrentUser();
    return clone(this.requestListData);
  }

  getFilterSelections(): TimeOffFilter | null {
    this.ensureCurrentUser();
    return clone(this.filterSelections);
  }

  hasRequestListData(): boolean {
    return this.ensureCurrentUser() && this.requestListData !== null;
  }

  /** Whether somebody is logged in. Clears what was cached for another user or role. */
  private ensureCurrentUser(): boolean {
    const role = currentRole();
    if (role !== this.role) this.clear();
    this.role = role;
    return !!role;
  }
}
