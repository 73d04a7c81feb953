/*
 * Shows the records of the draft and sends them, either to save them (submit) or to close them
 * (finalize). finish asks the user and calls send, which checks the list, merges colleagues'
 * changes, repeats a finalization that got no answer and then submits; a kind that works offline
 * keeps the list on the device instead. Each of these steps returns false to stop the ones after
 * it. The draft and hasNews outlast a single attempt, so what one attempt leaves open affects the
 * next.
 */
import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ImsAction, ImsTaskRecord } from '@app/domain/production/envelope';
import { parted } from '@app/domain/production/merged-records';
import { listEnvelope } from '@app/domain/production/summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { newSendingId } from '@app/providers/portal/sending-ids';
import { currentDraft } from '@app/providers/production/production-draft';
import { OfflineRecords } from '@app/providers/production/offline-records';
import { UiTool } from '@app/providers/ui/ui-tool';
import { justOpened } from '../just-opened';

/** The records of the open draft with their totals: edit, delete, save, finalize. The draft's profile tells the kind. */
@Component({
  selector: 'app-record-summary',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonToolbar,
    ListEnd,
    NoRecords,
    TranslatePipe,
  ],
  templateUrl: './record-summary.page.html',
  styles: `
    .card > .figure {
      margin: 0;
      font-size: min(2.1rem, 26px);
      line-height: 1.3;
      white-space: normal;
    }
    .pair {
      display: grid;
      flex: 1;
      gap: 8px;
    }
    .line {
      display: flex;
      gap: 12px;
      align-items: center;
    }
    .line > span > * {
      display: block;
    }
    .line > span > b {
      font-weight: var(--strong);
    }
  `,
})
export class RecordSummaryPage {
  private readonly offline = inject(OfflineRecords);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly draft = currentDraft<object>();
  private isSending = false;
  /** True if a colleague's changes are in the list that the user has not been told of. */
  private hasNews = false;
  private readonly submitRecord = (record: ImsTaskRecord, transport: { sendingId: string }) =>
    this.offline.submit(record, transport);

  protected readonly page = currentPage('record-production-summary');
  protected readonly profile = this.draft.profile;
  protected readonly store = this.draft.store;
  protected readonly totals = computed(() => this.profile.totals(this.draft.records()));
  protected readonly list = longList(this.draft.records);
  protected readonly hasJustOpened = justOpened();

  constructor() {
    // Not awaited: the page appears while the records are being saved.
    if (this.profile.savesOnOpening) void this.send('submit');
  }

  protected async offerActions(record: object): Promise<void> {
    const names = this.profile.lines(record).map(({ name }) => name);
    // The index is found when the user picks the action, not when the menu opens, so it fits the
    // list of that moment. The recording page uses it to show the record.
    const edit = () => this.page.answer({ edit: this.draft.records().indexOf(record) });
    await this.uiTool.menu(
      names.join(' → '),
      recordActions(edit, () => this.delete(record), this.profile.actionLabels),
    );
  }

  /** Sends the records, and leaves the task if that succeeds. */
  protected async finish(action: ImsAction): Promise<void> {
    // A second tap during the questions or the request is ignored. The finally below lifts this
    // after a failure too, so that the user can try again.
    if (this.isSending) return;
    this.isSending = true;
    try {
      if ((await this.agrees(action)) && (await this.send(action))) await this.draft.goHome();
    } finally {
      this.isSending = false;
    }
  }

  private async delete(record: object): Promise<void> {
    if (!(await this.agrees('delete'))) return;
    // Records are compared by identity, so an equal second record stays.
    this.draft.update((records) => records.filter((other) => other !== record));
    // For other kinds the deletion stays in the draft until the user submits or finalizes.
    if (this.profile.savesOnOpening) await this.send('submit');
  }

  private async agrees(step: ImsAction | 'delete'): Promise<boolean> {
    const question = this.profile.questions?.[step];
    // A step without a question counts as agreed.
    return !question || this.uiTool.confirm(question, { danger: step === 'delete' });
  }

  private async send(action: ImsAction): Promise<boolean> {
    const { draft, profile } = this;
    if (!this.canSend(draft.records(), action)) return false;
    // Finalizing repeats an unanswered finalization without asking. For a submit the draft
    // decides, and undefined stops the sending.
    const settles = action === 'finalize' || (await draft.askToSettle());
    if (settles === undefined) return false;
    // Without the saved records there is nothing to merge with, so even with Wi-Fi an unloaded
    // draft goes to the device.
    if (profile.keepsOffline && !(draft.isLoaded && UiTool.isWIFI)) return this.keep(settles);
    if (!(await this.catchUp(action))) return false;
    if (!settles || !draft.unanswered()) return this.submit(action);
    if (!(await this.settle())) return false;
    // If settling leaves 2 records, they are merged once more and then sent with the chosen
    // action. If it leaves none, and no stored records were deleted here, the work is done.
    const isDone = !draft.records().length && !draft.isEmptied();
    return isDone || ((await this.catchUp(action)) && this.submit(action));
  }

  /** False if there is nothing to send, or a problem, of which the user is told. */
  private canSend(records: readonly object[], action: ImsAction): boolean {
    const { draft, profile } = this;
    // An empty list can be submitted if the stored records were deleted here.
    const isEmptied = action === 'submit' && draft.isEmptied();
    const problem = isEmptied ? undefined : profile.problem?.(records, action);
    if (problem) this.uiTool.warn(problem);
    const isIgnored = !records.length && !isEmptied && profile.ignoresEmptyList;
    // The store is required because recordOf turns it into a number, and undefined would become
    // NaN. An ignored empty list gets no message.
    return !problem && !isIgnored && draft.orgId() !== undefined;
  }

  /** Merges colleagues' changes. Finalizing stops until the user has seen them. */
  private async catchUp(action: ImsAction): Promise<boolean> {
    const found = await this.offline.catchUp(this.draft);
    this.hasNews ||= found === 'news';
    const isSeenLater = action === 'submit' && !this.profile.savesOnOpening;
    // Nothing found means that the merge failed. A plain submit goes on but leaves hasNews set, so
    // a later finalization still warns. That finalization stops once with the warning and clears
    // the flag; the next one passes unless there is fresh news.
    if (!found || !this.hasNews || isSeenLater) return !!found;
    this.hasNews = false;
    this.uiTool.warn('ImsTask.Error.ChangedMeanwhile');
    return action === 'submit';
  }

  /** Repeats a finalization that got no answer. */
  private async settle(): Promise<boolean> {
    const { draft, profile } = this;
    const [records] = parted(profile, draft.records(), draft.unanswered());
    // The draft may have changed since the first attempt, so the part to be repeated is checked as
    // a finalization of its own. An empty part skips the check.
    if (records.length && !this.canSend(records, 'finalize')) return false;
    const { ok } = await this.portal.call(() =>
      draft.settle((list) => this.recordOf(list, 'finalize'), this.submitRecord),
    );
    // If records remain, submit follows and shows its own message.
    if (ok && !draft.records().length) this.uiTool.toast('ImsTask.Submitted');
    return ok;
  }

  private async submit(action: ImsAction): Promise<boolean> {
    const { draft } = this;
    // Taken before the request, so that markStored below names exactly the records that were sent,
    // even if the list changes during the wait.
    const records = draft.records();
    const { ok } = await this.portal.call(() => {
      if (action === 'finalize')
        return draft.submit((list) => this.recordOf(list, action), this.submitRecord);
      draft.markSent();
      // A saved list replaces the server's, so a repetition does no harm. One that was answered before would not count.
      return this.submitRecord(this.recordOf(records, action), { sendingId: newSendingId() });
    });
    if (!ok) return false;
    this.uiTool.toast('ImsTask.Submitted');
    draft.unanswered.set(undefined);
    // Finalized records are closed, so the draft starts empty again. Submitted ones stay in the
    // list and count as stored.
    if (action === 'finalize') draft.load([]);
    else draft.markStored(records);
    return true;
  }

  private recordOf(records: readonly object[], action: ImsAction): ImsTaskRecord {
    return listEnvelope(this.profile, Number(this.draft.orgId()), action, records);
  }

  /** Keeps the list on the device, with the finalization that got no answer if that is to be repeated. */
  private async keep(settles: boolean): Promise<boolean> {
    const { draft } = this;
    const { unanswered, ...list } = draft.changes();
    // The unanswered finalization is taken out of the changes and put back only if it is to be
    // repeated. Spreading false or undefined adds nothing.
    const changes = { ...list, ...(settles && unanswered && { unanswered }) };
    const { ok } = await this.portal.call(() => this.offline.keep(draft, changes), {
      silent: true,
    });
    // The draft is left as it is, so the records still count as unsent.
    if (!ok) {
      this.uiTool.warn('ImsTask.Offline.NotKept');
      return false;
    }
    const message = changes.unanswered ? 'ImsTask.Offline.KeptFinalized' : 'ImsTask.Offline.Kept';
    await this.uiTool.showAlert(this.profile.title, message);
    // The device now holds the changes, so the draft no longer has to; otherwise leaving the page
    // would count them as unsent.
    draft.unanswered.set(undefined);
    draft.markStored(changes.made, changes.known);
    return true;
  }
}
