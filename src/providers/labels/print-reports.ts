import { inject, Injectable } from '@angular/core';
import { reasonOf } from '@app/common/error-text';
import { text } from '@app/common/text';
import { withLock } from '@app/device/storage/locks';
import { changeList, readList } from '@app/device/storage/stored-list';
import {
  type MarkdownActivity,
  NO_REFERENCE,
  withReference,
} from '@app/domain/labels/markdown/report';
import { isRefusal, SessionEnded } from '@app/domain/portal/reply-check';
import { isRejected } from '@app/domain/portal/sending';
import { ImsSurveyType, type ImsTaskRecord } from '@app/domain/production/envelope';
import { type Delivery, Outbox, type OutboxEntry } from '@app/providers/portal/outbox';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { ImsTasksService } from '@app/providers/production/ims-tasks.service';
import { currentRole } from '@app/providers/session/current-role';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { LabelsService } from './labels.service';

interface Markdown {
  sendingId: string;
  activity: MarkdownActivity;
}

interface PrintReport {
  sendingId: string;
  record: ImsTaskRecord;
  /** Sent to the markdown server first, because the record carries the reference that it returns. */
  markdown?: Markdown;
}

const MARKDOWN = 'ImsTask.Markdown.Title';
const PRICE_CHANGE = 'ImsTask.PriceChange.Title';

/** Records the labels that were printed. What the servers cannot be told now waits in the outbox. */
@Injectable({ providedIn: 'root' })
export class PrintReports {
  private readonly ims = inject(ImsTasksService);
  private readonly labels = inject(LabelsService);
  private readonly log = inject(LogService);
  private readonly uiTool = inject(UiTool);

  constructor() {
    inject(Outbox).add((owner) => this.entries(owner));
  }

  /**
   * Never rejects: the labels are printed, whatever becomes of the report. The owner is who began to print: a shared
   * device can log its user out before the printer is done.
   */
  async add(owner: string, record: ImsTaskRecord, activity?: MarkdownActivity): Promise<void> {
    const key = keyOf(owner);
    const markdown = activity && { sendingId: newSendingId(), activity };
    const report: PrintReport = { sendingId: newSendingId(), record, markdown };
    const isKept = await this.change(key, (all) => [...all, report]);
    try {
      // Where the storage is full, the report is sent without being stored.
      const delivery = await (isKept ? this.sendKept(key, report) : this.send(key, report));
      if (typeof delivery === 'object') this.uiTool.showError(delivery.problem);
    } catch (error) {
      this.logFailure(error);
    }
  }

  private async entries(owner: string): Promise<OutboxEntry[]> {
    const key = keyOf(owner);
    return (await readList<PrintReport>(key)).map((report) => ({
      name: text(report.record.type === ImsSurveyType.markdown ? MARKDOWN : PRICE_CHANGE),
      id: report.sendingId,
      send: () => this.sendKept(key, report),
    }));
  }

  private sendKept(key: string, { sendingId }: PrintReport): Promise<Delivery> {
    return withLock(`${key} sending`, async () => {
      const report = (await readList<PrintReport>(key)).find((one) => one.sendingId === sendingId);
      return report ? this.send(key, report) : 'waits';
    });
  }

  /** Rejects while the servers are out of reach. */
  private async send(
    key: string,
    { sendingId, markdown, ...rest }: PrintReport,
  ): Promise<Delivery> {
    const replace = (...by: PrintReport[]) =>
      this.change(key, (all) => all.flatMap((one) => (one.sendingId === sendingId ? by : one)));
    let { record } = rest;
    // The user may have logged out while this waited.
    const isOwn = () => keyOf(currentRole()) === key;
    if (markdown && isOwn()) {
      record = withReference(record, await this.referenceOf(markdown));
      await replace({ sendingId, record });
    }
    if (!isOwn()) return 'waits';
    try {
      await this.ims.submitData(record, { sendingId });
      await replace();
      return 'arrived';
    } catch (error) {
      if (isRefusal(error)) {
        await replace();
        return { problem: error.message };
      }
      if (isRejected(error)) await replace({ sendingId: newSendingId(), record });
      throw error;
    }
  }

  /** Rejects if the markdown server cannot be reached. After any other failure, the record goes without a reference. */
  private async referenceOf({ sendingId, activity }: Markdown): Promise<number | string> {
    try {
      const { mdReferenceId } = await this.labels.sendDataToMarkDown(activity, { sendingId });
      return mdReferenceId ?? NO_REFERENCE;
    } catch (error) {
      const isUnreached = (error as { status?: number }).status === 0;
      if (isUnreached || error instanceof SessionEnded) throw error;
      return NO_REFERENCE;
    }
  }

  private async change(
    key: string,
    edit: (reports: PrintReport[]) => PrintReport[],
  ): Promise<boolean> {
    try {
      await changeList(key, edit);
      return true;
    } catch (error) {
      this.logFailure(error);
      return false;
    }
  }

  private logFailure(error: unknown): void {
    this.log.logToLocal(`The report of a print: ${reasonOf(error)}`, 'error');
  }
}

function keyOf(owner: string): string {
  return `print_reports_${owner}`;
}
