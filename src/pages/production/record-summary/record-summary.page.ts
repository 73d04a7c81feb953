import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { recordActions } from '@app/components/controls/record-actions';
import { NoRecords } from '@app/components/production/no-records';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ImsAction, ImsTaskRecord } from '@app/domain/production/envelope';
import { listEnvelope } from '@app/domain/production/summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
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
  /** The last sending that got no reply. */
  private unanswered?: { records: readonly object[]; action: ImsAction };

  protected readonly page = currentPage('record-production-summary');
  protected readonly profile = this.draft.profile;
  protected readonly store = this.draft.store;
  protected readonly totals = computed(() => this.profile.totals(this.draft.records()));
  protected readonly list = longList(this.draft.records);
  protected readonly hasJustOpened = justOpened();

  constructor() {
    if (this.profile.savesOnOpening) void this.send('submit');
  }

  protected async offerActions(record: object): Promise<void> {
    const names = this.profile.lines(record).map(({ name }) => name);
    const edit = () => this.page.answer({ edit: this.draft.records().indexOf(record) });
    await this.uiTool.menu(
      names.join(' → '),
      recordActions(edit, () => this.delete(record)),
    );
  }

  /** Sends the records, and leaves the task if that succeeds. */
  protected async finish(action: ImsAction): Promise<void> {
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
    this.draft.update((records) => records.filter((other) => other !== record));
    if (this.profile.savesOnOpening) await this.send('submit');
  }

  private async agrees(step: ImsAction | 'delete'): Promise<boolean> {
    const question = this.profile.questions?.[step];
    return !question || this.uiTool.confirm(question, { danger: step === 'delete' });
  }

  private async send(action: ImsAction): Promise<boolean> {
    if (!this.canSend(action)) return false;
    const isOffline = !this.draft.saved || !UiTool.isWIFI;
    if (this.profile.keepsOffline && isOffline) return this.keep();
    return (await this.catchUp(action)) && this.submit(action);
  }

  /** False if there is nothing to send, or a problem, of which the user is told. */
  private canSend(action: ImsAction): boolean {
    const { draft, profile } = this;
    const records = draft.records();
    // An empty list can be submitted if the stored records were deleted here.
    const isEmptied = action === 'submit' && draft.isEmptied();
    const problem = isEmptied ? undefined : profile.problem?.(records, action);
    if (problem) this.uiTool.warn(problem);
    const isIgnored = !records.length && !isEmptied && profile.ignoresEmptyList;
    return !problem && !isIgnored && draft.orgId() !== undefined;
  }

  /** Merges colleagues' changes. Finalizing then stops, so that the user sees them first. */
  private async catchUp(action: ImsAction): Promise<boolean> {
    const { records, action: tried } = this.unanswered ?? {};
    // The server may have this list, and would take a changed one for another.
    if (records === this.draft.records() && action === tried) return true;
    const { ok, reply: hasNews } = await this.portal.call(() => this.offline.catchUp(this.draft));
    if (!ok || !hasNews || action === 'submit') return ok;
    this.uiTool.warn('ImsTask.Error.ChangedMeanwhile');
    return false;
  }

  private async submit(action: ImsAction): Promise<boolean> {
    const { draft, profile } = this;
    const records = draft.records();
    const recordOf = (list: readonly object[]) =>
      listEnvelope(profile, Number(draft.orgId()), action, list);
    const send = (record: ImsTaskRecord) => this.offline.submit(record);
    if (action === 'submit') draft.markSent();
    // A saved list replaces the server's, so only a finalized one can bring records twice.
    const { ok, error } = await this.portal.call(() =>
      action === 'finalize' ? draft.submit(recordOf, send) : send(recordOf(records)),
    );
    this.unanswered = ok || typeof error === 'string' ? undefined : { records, action };
    if (!ok) return false;
    this.uiTool.toast('ImsTask.Submitted');
    if (action === 'finalize') draft.load([]);
    else draft.markStored(records, records);
    return true;
  }

  private async keep(): Promise<boolean> {
    const { draft } = this;
    const records = draft.records();
    const { ok } = await this.portal.call(() => this.offline.keep(draft), { silent: true });
    if (!ok) {
      this.uiTool.warn('ImsTask.Offline.NotKept');
      return false;
    }
    await this.uiTool.showAlert(this.profile.title, 'ImsTask.Offline.Kept');
    draft.markStored(records, draft.saved);
    return true;
  }
}
