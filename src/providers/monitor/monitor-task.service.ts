/*
 * Sends the monitor's requests for one task and copes with portals that lack the combined
 * operations. Requests that need no such choice are fields built by the shared `PortalService`;
 * the two combined ones are methods that go through `preferCombined`. That tries the newer
 * operation by way of `timed` and, if the failure means that the portal lacks it, runs the older
 * requests instead. Both methods share `monitorOneTaskV2Available`, so a miss of either sends
 * later calls of both straight to the older requests. Other failures reach the caller and leave
 * the flag as it is.
 */
import { inject, Injectable } from '@angular/core';
import { isMissingOperation, RequestFailure, statusOf } from '@app/domain/tasks/missing-operation';
import type { MonitorOneTaskData, OneTaskDetailRequest } from '@app/domain/monitor/monitored-task';
import { LogService } from '@app/providers/storage/log.service';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/** An operation that older portals lack, with what the log says of it. */
interface Combined {
  name: 'findSow2MonitorTaskMainDataForOneTaskV2' | 'findSow2MonitorTaskMainDataByOrgForOneTaskV2';
  label: string;
  trying: string;
  hit: string;
  miss: string;
  skipped: string;
  /** Logged for a failure that does not mean a missing operation. */
  failed?: string;
}

const ONE_TASK: Combined = {
  name: 'findSow2MonitorTaskMainDataForOneTaskV2',
  label: 'V2-ForOneTask',
  trying: 'trying V2-ForOneTask (combined)',
  hit: 'V2-ForOneTask HIT — this open used the new combined API',
  miss: 'V2-ForOneTask MISS (404/RESTEASY) → fallback V1-ForOneTask + V1-ByOrg.',
  skipped: 'ForOneTaskV2 skipped (backend has no V2), using V1+V1',
  failed: 'V2-ForOneTask error (not a missing-endpoint fallback):',
};

/**
 * Has no `failed` text, so a failure other than a missing operation leaves just the FAIL line of
 * `timed` in the log.
 */
const BY_ORG: Combined = {
  name: 'findSow2MonitorTaskMainDataByOrgForOneTaskV2',
  label: 'V2-ByOrg',
  trying: 'trying V2-ByOrg',
  hit: 'V2-ByOrg HIT',
  miss: 'V2-ByOrg MISS → fallback V1-ByOrg.',
  skipped: 'ByOrgV2 skipped (backend has no V2), using V1-ByOrg',
};

/** The client of the monitor, which looks at one task across stores. */
@Injectable({ providedIn: 'root' })
export class MonitorTaskService {
  private readonly log = inject(LogService);
  /**
   * Must stay above the fields that use it: initializers run from top to bottom, and those below
   * call `this.service` while the object is being built.
   */
  private readonly service = new PortalService('/mobileMonitorTaskServer', {
    entriesOf: '/mobileSupTaskServer',
  });
  /** Turns false at the first sign of an older portal, until the app is closed. */
  monitorOneTaskV2Available = true;

  /**
   * With an optional reply the result may be null, and `findInTwoSteps` checks for that before it
   * asks for the organizations.
   */
  readonly findSow2MonitorTaskMainDataForOneTask = this.service.read(
    'findSow2MonitorTaskMainDataForOneTask',
    { reply: 'optional' },
  );
  readonly findSow2MonitorTaskMainDataByOrgForOneTask = this.service.read(
    'findSow2MonitorTaskMainDataByOrgForOneTask',
  );
  readonly findSow2MonitorTaskDataByOrg = this.service.read('findSow2MonitorTaskDataByOrg');
  readonly findSow2MonitorTaskDataByOrgV2 = this.service.read('findSow2MonitorTaskDataByOrgV2');
  readonly findSow2MonitorTaskAbandonableDataForOneTask = this.service.read(
    'findSow2MonitorTaskAbandonableDataForOneTask',
    { lists: ['abandonableListOfSelectedTask'] },
  );
  readonly findSow2MonitorTaskEscalatableDataForOneTask = this.service.read(
    'findSow2MonitorTaskEscalatableDataForOneTask',
    { lists: ['escalatableListOfSelectedTask'] },
  );
  readonly abandonSow2MonitorTaskForOneTask = this.service.takeBack(
    'abandonSow2MonitorTaskForOneTask',
    RECEIPT,
  );
  readonly abandonAllSow2MonitorTaskForOneTask = this.service.takeBack(
    'abandonAllSow2MonitorTaskForOneTask',
    RECEIPT,
  );
  readonly clickReassignSow2MonitorTaskForOneTaskV2 = this.service.read(
    'clickReassignSow2MonitorTaskForOneTaskV2',
  );
  readonly changeOrgLevelForReassignSow2MonitorTaskForOneTask = this.service.read(
    'changeOrgLevelForReassignSow2MonitorTaskForOneTask',
  );
  readonly changeOrgForReassignSow2MonitorTaskForOneTask = this.service.read(
    'changeOrgForReassignSow2MonitorTaskForOneTask',
  );
  readonly changeOrgTypeForReassignSow2MonitorTaskForOneTask = this.service.read(
    'changeOrgTypeForReassignSow2MonitorTaskForOneTask',
  );
  readonly changePositionForReassignSow2MonitorTaskForOneTask = this.service.read(
    'changePositionForReassignSow2MonitorTaskForOneTask',
  );
  readonly changePositionForReassignSow2MonitorTaskForOneTaskV2 = this.service.read(
    'changePositionForReassignSow2MonitorTaskForOneTaskV2',
  );
  readonly saveReassignSow2MonitorTaskForOneTaskV2 = this.service.set(
    'saveReassignSow2MonitorTaskForOneTaskV2',
    RECEIPT,
  );
  readonly findAttachmentsForOneTask = this.service.read('findAttachmentsForOneTask', {
    lists: ['attachments'],
  });
  readonly findScoreForOneTask = this.service.read('findScoreForOneTask');
  readonly fetchSubStepDetails = this.service.read('fetchSubStepDetails', { reply: 'optional' });

  findSow2MonitorTaskMainDataForOneTaskV2(
    request: OneTaskDetailRequest,
  ): Promise<MonitorOneTaskData | null> {
    // The older requests are passed as a function, so they are not sent unless `preferCombined`
    // calls it.
    return this.preferCombined(ONE_TASK, request, () => this.findInTwoSteps(request));
  }

  /** The organizations below `selectedParentOrgIdOfSelectedTask`. */
  findSow2MonitorTaskMainDataByOrgForOneTaskV2(
    data: MonitorOneTaskData,
  ): Promise<MonitorOneTaskData | null> {
    return this.preferCombined(BY_ORG, data, () =>
      this.findSow2MonitorTaskMainDataByOrgForOneTask(data),
    );
  }

  /**
   * The first reply becomes the body of the second request, so the two cannot run side by side.
   * With the replies { nodes: 2 } and { orgs: 3 }, the second request carries nodes 2 and the
   * result is { orgs: 3 }: the first reply is not merged into it.
   */
  private async findInTwoSteps(request: OneTaskDetailRequest): Promise<MonitorOneTaskData | null> {
    this.log.logToLocal('legacy combined start: V1-ForOneTask then V1-ByOrg');
    const task = await this.findSow2MonitorTaskMainDataForOneTask(request);
    if (!task) return null;
    // The request's credential wins; the one in the reply is used when the request's is undefined,
    // but not when it is null. It comes after the spread below so that it replaces
    // `task.credential`.
    const { credential = task.credential } = request;
    return this.findSow2MonitorTaskMainDataByOrgForOneTask({ ...task, credential });
  }

  /**
   * Calls `older` at most once, either right away or after a miss. A call that is already under
   * way when another one turns the flag false still finishes its own attempt and falls back by
   * itself.
   */
  private async preferCombined(
    operation: Combined,
    request: MonitorOneTaskData,
    older: () => Promise<MonitorOneTaskData | null>,
  ): Promise<MonitorOneTaskData | null> {
    if (!this.monitorOneTaskV2Available) {
      this.log.logToLocal(operation.skipped);
      return older();
    }
    try {
      const reply = await this.timed(operation, request);
      this.log.logToLocal(operation.hit);
      return reply;
    } catch (error) {
      const status = statusOf(error as RequestFailure);
      if (!isMissingOperation(error as RequestFailure)) {
        // A status of '?' says nothing in a log, so the error's own text takes its place.
        const reason = status === '?' ? String(error) : status;
        if (operation.failed) this.log.logToLocal(`${operation.failed} ${reason}`);
        throw error;
      }
      // Set before the older requests start, so it holds even if they fail. Their failure is not
      // caught here and goes to the caller.
      this.monitorOneTaskV2Available = false;
      this.log.logToLocal(`${operation.miss} status=${status}`);
      return older();
    }
  }

  /** These replies are the largest of the app, so the log tells how long they take. */
  private async timed(
    { name, label, trying }: Combined,
    request: MonitorOneTaskData,
  ): Promise<MonitorOneTaskData> {
    const address = this.service.address(name);
    const start = Date.now();
    const log = (text: string) => this.log.logToLocal(`${label} ${text}`);
    this.log.logToLocal(`${trying} ${address}`);
    log(`REQUEST ${address} body≈${jsonBytes(request)}B`);
    try {
      // The await keeps a rejection inside this `try`; returning the promise directly would skip
      // both the OK and the FAIL line.
      const reply = await this.service.read(name)(request);
      log(`OK ${Date.now() - start}ms resp≈${jsonBytes(reply)}B`);
      return reply;
    } catch (error) {
      log(`FAIL ${Date.now() - start}ms status=${statusOf(error as RequestFailure)}`);
      // Passed on unchanged, because `preferCombined` reads from it whether to fall back or to
      // fail.
      throw error;
    }
  }
}

/**
 * Counts the UTF-16 units of the JSON text, hence the ≈ in the log: { orgs: 3 } becomes {"orgs":3}
 * and gives 10, and null gives 4.
 */
function jsonBytes(record: unknown): number {
  return JSON.stringify(record).length;
}
