import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { lockClosedOutline, trashOutline } from 'ionicons/icons';
import { isAlike } from '@app/common/records';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CodeField } from '@app/components/production/code-field';
import { RecordCount } from '@app/components/production/record-count';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { countWith } from '@app/domain/production/record-list';
import {
  isReadOnly,
  type ShelfLocationItem,
} from '@app/domain/production/shelf-surveys/shelf-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { handleBack } from '@app/providers/navigation/back-question';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { beginDraft } from '@app/providers/production/production-draft';
import { ScanSession } from '@app/providers/production/scan-session';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ShelfFacts } from '../shelf-facts';
import { ShelfSurvey } from '../shelf-survey';
import { ShelfForm } from './shelf-form';

/** Where items sit on the shelves, one after the other: each code keeps the item shown before it. */
@Component({
  selector: 'app-survey-shelf-location',
  imports: [
    CodeField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    IonIcon,
    IonToolbar,
    RecordCount,
    ShelfFacts,
    ShelfForm,
    TaskParameters,
    TranslatePipe,
  ],
  templateUrl: './survey-shelf-location.page.html',
})
export class SurveyShelfLocationPage {
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  /** True after the summary has closed to edit or add an item here: Back then opens it again. */
  private returnsToSummary = false;
  /** The paused item that was chosen last, as the server has it. */
  private resumed?: ShelfLocationItem;

  protected readonly draft = beginDraft<ShelfLocationItem>(
    currentPage('survey-shelf-location').parameters,
  );
  private readonly survey = new ShelfSurvey(this.draft);
  protected readonly scans = new ScanSession((code) => this.take(code));
  protected readonly code = signal('');
  protected readonly shown = signal<ShelfLocationItem | undefined>(undefined);
  /** The shown item, unless its location is read-only: such a one is neither saved nor added. */
  protected readonly editable = computed(() => {
    const item = this.shown();
    return item && !isReadOnly(item) ? item : undefined;
  });
  protected readonly showsParameters = signal(true);
  protected readonly count = computed(() =>
    countWith(this.draft.records(), this.editable(), 'timestamp'),
  );

  private readonly restore = this.draft.keepList(
    () => `survey_${this.draft.orgId()}`,
    () => this.unsent(),
    () => {
      this.keep();
      this.show(undefined);
      return this.survey.pauseAll();
    },
  );

  constructor() {
    addIcons({ lockClosedOutline, trashOutline });
    // Replaces the draft's own Back, which would leave the task.
    handleBack(() => this.goBack());
    holdsUnsaved(() => this.draft.records().length > 0 || !!this.unsent());
    this.loadStore();
  }

  /** Restores only what was kept on the device: the paused items are opened by hand. */
  protected loadStore(): void {
    this.show(undefined);
    void this.scans.enqueue(async () => this.show(await this.restore()));
  }

  /** Leaving the task drops the pending list. */
  protected async goBack(): Promise<void> {
    if (this.returnsToSummary && this.count()) return this.goSummary();
    await this.draft.leave('goBack');
  }

  protected show(item: ShelfLocationItem | undefined): void {
    this.shown.set(item);
    this.code.set(item?.upc ?? '');
    if (item) this.showsParameters.set(false);
  }

  /** The form of the previous item may still report the field that lost the focus. */
  protected change(item: ShelfLocationItem): void {
    if (item.timestamp === this.shown()?.timestamp) this.shown.set(item);
  }

  protected async delete(item: ShelfLocationItem): Promise<void> {
    const isConfirmed = await this.uiTool.confirm('ImsTask.Survey.Shelf.Location.Delete.Msg', {
      title: 'ImsTask.Survey.Shelf.Location.Delete.Title',
      yes: 'common.delete',
      danger: true,
    });
    if (!isConfirmed) return;
    this.survey.remove(item);
    if (item.timestamp === this.shown()?.timestamp) this.show(undefined);
  }

  /** Pauses the shown item, and offers all paused ones. */
  protected save(): void {
    this.scans.openPageOnce(async () => {
      const item = this.editable();
      if (item && !(await this.survey.pause(item))) return;
      this.show(undefined);
      this.resume((await this.survey.choosePaused())?.chosen);
    });
  }

  protected async addAndScan(): Promise<void> {
    await this.scans.enqueue(() => {
      this.keep();
      this.show(undefined);
    });
    await this.scans.scan();
  }

  protected goSummary(): void {
    this.scans.openPageOnce(async () => {
      this.keep();
      this.show(undefined);
      const answer = await this.pages.open('survey-shelf-location-summary');
      this.returnsToSummary = !!answer;
      this.resume(answer?.item);
    });
  }

  /** Shows a paused item, or one of the pending list. */
  private resume(item: ShelfLocationItem | undefined): void {
    this.resumed = item;
    this.show(item);
  }

  /** The shown item, unless the server has it as it is. */
  private unsent(): ShelfLocationItem | undefined {
    const item = this.editable();
    return isAlike(item, this.resumed) ? undefined : item;
  }

  /** If the code is not found, the previous item stays on the screen. */
  private async take(code: BarcodeEvent): Promise<void> {
    this.keep();
    const found = await this.survey.lookUp(code);
    if (!found) return;
    // The user may have typed on during the lookup.
    this.keep();
    this.show(found);
  }

  private keep(): void {
    const item = this.editable();
    if (item) this.survey.add(item);
  }
}
