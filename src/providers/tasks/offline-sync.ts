/*
 * Tells the outbox which saved answers still wait, and sends each one when its turn comes. A turn
 * takes the decision lock, then the task lock, and reads the kept copy again, because the entry
 * may be stale by then. After that it asks the portal how the task stands, and delivers, finishes
 * or holds back accordingly. The turn ends as 'arrived', as 'waits', or as a problem whose
 * follow-up runs through `whenRead`. What has to survive until the next turn is noted on the list
 * entry through `OfflineTaskFiles`.
 */
import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { text } from '@app/common/text';
import { Refusal, SessionEnded } from '@app/domain/portal/reply-check';
import type { OfflineTaskEntry } from '@app/domain/tasks/offline-list';
import {
  afterFailure,
  completesInBackground,
  isFailure,
  standingOf,
  stepFor,
} from '@app/domain/tasks/replay';
import { isCompleted } from '@app/domain/tasks/task-data';
import { EventsService } from '@app/providers/navigation/events.service';
import {
  type Delivery,
  Outbox,
  type OutboxEntry,
  type Problem,
} from '@app/providers/portal/outbox';
import { waitingElsewhere } from '@app/providers/session/waiting-elsewhere';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { type KeptTask, OfflineTaskFiles } from './offline-task-files';
import { writeProcessingMarker } from './processing-marker';
import { StoredTaskSender } from './stored-task-sender';
import { isDraftOpen, withDecisionLockIfFree, withTaskLock } from './task-locks';
import { credentialOf, TaskOpener } from './task-opener';
import { TaskService } from './task.service';

/** The answers to tasks that wait on the device, for the outbox. Screens save with `TaskRepository`. */
@Injectable({ providedIn: 'root' })
export class OfflineSync {
  private readonly appData = inject(AppDataService);
  private readonly sender = inject(StoredTaskSender);
  private readonly files = inject(OfflineTaskFiles);
  private readonly log = inject(LogService);
  private readonly opener = inject(TaskOpener);
  private readonly tasks = inject(TaskService);

  constructor() {
    inject(Outbox).add(() => this.waiting());
    inject(EventsService).subscribe('reloadSideMenu', (user) => {
      // An event without a user is taken as the logout.
      if (!user) void this.forgetSent();
    });
  }

  /** Sends one task that the device keeps, and rejects with the reason when the portal does not take it. */
  async saveOfflineTaskToServer(entry: OfflineTaskEntry): Promise<void> {
    // The file is read inside the lock, so what goes out is the latest save and not what the
    // caller's entry remembers.
    const result = await withTaskLock(entry.nodeDetailId, async () =>
      this.sender.deliver(await this.files.readKept(entry)),
    );
    // A missing result counts as a failure, just like one with a message.
    if (!result || result.message) throw new Error(result?.message || CommonLabel.UNKNOWN_ERROR);
  }

  /** At logout, removes downloaded tasks, but not answers that the portal does not have yet. */
  private async forgetSent(): Promise<void> {
    try {
      await this.files.removeWhere(({ synced }) => !!synced);
    } catch (error) {
      // The constructor does not await this work, so an error that left here would be an unhandled
      // rejection.
      this.log.logToLocal(`The offline tasks were not removed: ${String(error)}`, 'error');
    }
  }

  private async waiting(): Promise<OutboxEntry[]> {
    // Synced tasks that are due go first, so the list below no longer has them. Unsent ones that
    // are due stay, because the user has to be told before they are removed.
    await this.files.removeWhere((entry) => !!entry.synced && stepFor(entry) === 'remove');
    const list = await this.files.loadOfflineTaskList();
    // An entry that waits for the user's decision is held back, but comes up again once its step
    // is 'remove', so that it can be reported as too old.
    const isDecided = (entry: OfflineTaskEntry) =>
      entry.waitsFor !== 'decision' || stepFor(entry) === 'remove';
    // This covers all owners, while `list` holds just the present user's entries.
    const all = await this.files.findAllWaiting();
    const elsewhere = waitingElsewhere(
      all.map(({ owner, taskName }) => ({ owner, name: taskName ?? '' })),
    );
    const own = list
      .filter((entry) => !entry.synced && isDecided(entry))
      .toSorted((one, other) => timeOf(one) - timeOf(other))
      .map((entry) => ({
        name: entry.taskName ?? '',
        id: String(timeOf(entry)),
        send: async () => {
          const send = () => this.sendInTurn(entry);
          // Without the decision lock there is no result, and the entry waits for another turn.
          return (await withDecisionLockIfFree(entry.nodeDetailId, send)) ?? 'waits';
        },
      }));
    return [...own, ...elsewhere];
  }

  private sendInTurn(known: OfflineTaskEntry): Promise<Delivery> {
    return withTaskLock(known.nodeDetailId, async () => {
      // The user may have saved the task, or begun to change it, while it waited for its turn.
      const kept = await this.files.readKept(known);
      if (kept.entry.synced || (await isDraftOpen(kept.entry))) return 'waits';
      // Nothing is deleted yet: the removal is passed on as `whenRead`, and `removeKept` skips it
      // if the file's text has changed by then.
      if (stepFor(kept.entry) === 'remove') {
        const remove = () => this.files.removeKept(kept);
        return this.problem(kept, text('task.waiting.tooOld'), remove);
      }
      try {
        // The `await` matters: without it a rejection would bypass the catch below.
        return await this.send(kept);
      } catch (error) {
        // An ended session says nothing about the answers, so it does not count as a failed
        // attempt.
        if (error instanceof SessionEnded) return 'waits';
        return this.fail(kept, error instanceof Refusal ? error.message : undefined);
      }
    });
  }

  /** Sends the answers, unless somebody else has answered the task since. */
  private async send(kept: KeptTask): Promise<Delivery> {
    const { entry, task } = kept;
    const now = await this.tasks.findTask(credentialOf(task));
    // If the portal returns no task there is nothing to compare, and the answers are sent as
    // usual.
    const standing = now ? standingOf(task, now, entry) : 'next';
    // The portal has these answers already, so the stored copy is updated without a second
    // delivery.
    if (standing === 'arrived') {
      await this.sender.updateStoredCopy(kept, now, true);
      return 'arrived';
    }
    if (standing === 'overtaken') {
      // Once this is noted, `waiting` leaves the entry out. Until then the next turn checks the
      // task afresh.
      const wait = () => this.files.updateEntry(entry, { waitsFor: 'decision' });
      return this.problem(kept, text('task.waiting.overtaken'), wait);
    }
    // It was completed with other answers, so the portal's "completed" is no receipt for these.
    if (now && isCompleted(now)) await this.files.updateEntry(entry, { sent: false });
    this.log.logToLocal(
      `Saveing offline task to server id=${task.nodeDetailId}, Task Name ${task.taskName}`,
    );
    const result = await this.sender.deliver(kept, now);
    // The fallback is an empty text, not undefined, so that `fail` counts it as refused and not as
    // unreachable.
    if (isFailure(result)) return this.fail(kept, result?.message ?? '');
    if (completesInBackground(task)) await writeProcessingMarker(task);
    return 'arrived';
  }

  /** `refusal` can be empty; undefined means that the portal was not reached. */
  private async fail(kept: KeptTask, refusal: string | undefined): Promise<Delivery> {
    const { entry } = kept;
    const { counted, givesUp } = afterFailure(entry, {
      reason: refusal === undefined ? 'unreachable' : 'refused',
      counts: UiTool.isWIFI,
      takesFiles: this.appData.getBoolean('UPLOAD_OFFLINE_TASK'),
      uploadLimit: parseInt(this.appData.get('OFFLINE_TASK_UPLOAD_MAX_RETRY', ''), 10),
    });
    // The user has changed the answers meanwhile: the save of these will tell its own outcome.
    if (!(await this.files.updateEntry(entry, counted))) return 'waits';
    // `updateEntry` also returns an entry when its write failed, so a full device does not prevent
    // giving up. The file is removed only after the portal has answered the upload with 200.
    if (givesUp) {
      const upload = () => this.files.uploadAndRemove(kept);
      return this.problem(kept, text('task.waiting.givenUp'), upload);
    }
    // An unreachable portal and a refusal without text stay silent. A refusal with text is shown
    // until it has been read; with `reported` set, the next one just waits.
    if (!refusal || entry.reported) return 'waits';
    const remember = () => this.files.updateEntry(entry, { reported: true });
    return this.problem(kept, text('task.waiting.refused', { reason: refusal }), remember);
  }

  private problem({ task }: KeptTask, problem: string, whenRead: Problem['whenRead']): Problem {
    return { problem, whenRead, open: () => this.opener.openAgain(task) };
  }
}

function timeOf({ stored }: OfflineTaskEntry): number {
  // An entry without a date counts as 0 and is therefore sent before the dated ones.
  return stored?.getTime() ?? 0;
}
