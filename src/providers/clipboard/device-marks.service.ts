/*
 * Matches the stored offline copies and processing markers against the cards of a list, by task id
 * as a string. marksOf runs the two searches side by side and turns their results into lookups.
 * Each search also removes the entries that its domain rule rejects, so asking for marks changes
 * what is stored.
 */
import { inject, Injectable } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { copyVerdict, type DeviceMarks, markerHolds } from '@app/domain/clipboard/device-marks';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { OfflineTaskFiles } from '@app/providers/tasks/offline-task-files';
import {
  readProcessingMarkers,
  removeProcessingMarker,
} from '@app/providers/tasks/processing-marker';

type Cards = ReadonlyMap<string, TaskListItem>;

/** Finds the offline copies and processing markers of a list's tasks, and clears away those that are of no more use. */
@Injectable({ providedIn: 'root' })
export class DeviceMarksService {
  private readonly appData = inject(AppDataService);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);

  /** Never rejects: a list does without what cannot be read. */
  async marksOf(tasks: readonly TaskListItem[]): Promise<DeviceMarks> {
    const cards = new Map(tasks.map((task) => [String(task.id), task]));
    // Each search has its own catch, so a failure in one leaves the marks of the other in place.
    const [copies, processing] = await Promise.all([
      this.findCopies(cards).catch((error: unknown) => this.logged(error)),
      findProcessing(cards).catch((error: unknown) => this.logged(error)),
    ]);
    return {
      copies: new Map(copies.map((entry) => [String(entry.taskId), entry])),
      processing: new Set(processing),
    };
  }

  private async findCopies(cards: Cards): Promise<OfflineTaskEntry[]> {
    const hours = parseFloat(this.appData.get('OFFLINE_TASK_DURATION_IN_HOUR', ''));
    // An empty or unreadable setting parses to NaN, which fails this test just as 0 does. Then no
    // copies are shown, and none are deleted either.
    if (!(hours > 0)) return [];
    const user = requestCredential();
    // Looks the card up anew on each call; a copy whose task is not in the list is judged with
    // undefined.
    const verdict = (entry: OfflineTaskEntry) =>
      copyVerdict(entry, cards.get(String(entry.taskId)), user);
    const isUnwanted = (entry: OfflineTaskEntry) => verdict(entry) === 'delete';
    const entries = await this.files.loadOfflineTaskList();
    // Judged again under the files' lock: answers may have been saved since the list was read.
    if (entries.some(isUnwanted))
      await this.files.removeWhere(isUnwanted).catch((error: unknown) => this.logged(error));
    // A failed removal is only logged, and the copies to attach are still returned. An entry with
    // any other verdict stays stored but gets no mark.
    return entries.filter((entry) => verdict(entry) === 'attach');
  }

  /**
   * The empty never[] fits the result type of both searches.
   */
  private logged(error: unknown): never[] {
    this.log.logToLocal(`Clipboard, stored tasks: ${String(error)}`, 'error');
    return [];
  }
}

async function findProcessing(cards: Cards): Promise<string[]> {
  const now = new Date();
  const ids: string[] = [];
  // Markers are handled one after another. If a removal rejects, the whole search does, and the
  // ids found so far are lost to the caller's empty list.
  for (const [id, written] of await readProcessingMarkers()) {
    if (markerHolds(cards.get(id), written, now)) ids.push(id);
    else await removeProcessingMarker({ nodeId: Number(id) });
  }
  return ids;
}
