/*
 * Edits a copy of the view's filter and leaves the loaded data untouched until a reply replaces
 * it. `data` is the source: the form, both dates and the chosen view are linked to it, so setting
 * `data` discards the edits and starts them afresh. Each request is built from the current edits
 * by `request`, and `isChanged` compares them with the stored filter to guard against losing them.
 * Saving answers the page that opened this one, while viewing opens the list with the unsaved
 * filter.
 */
import { Component, computed, ElementRef, inject, linkedSignal, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { formatIonDate, parseIonDate } from '@app/common/dates/control-texts';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { DatePickerBox } from '@app/components/controls/date-picker-box/date-picker-box';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { CustomField } from '@app/components/controls/form-field/custom-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { ViewId } from '@app/domain/journal/journal';
import {
  ANY_SUBTYPE,
  chosenNames,
  DateType,
  hasCustomRange,
  type JournalFilterData,
  type JournalViewFilter,
  namesView,
  SortBy,
  storedRange,
  withAssociates,
  withRange,
} from '@app/domain/journal/views';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { JournalService } from '@app/providers/journal/journal.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';

const DATE_TYPES = [
  [DateType.TODAY, 'common.today'],
  [DateType.LAST_WEEK, 'supervisor.journalFilter.LastSevenDays'],
  [DateType.CUSTOM, 'supervisor.journalFilter.Custom'],
] as const;

const SORTS = [
  [SortBy.TIME, 'supervisor.journal.StartTime'],
  [SortBy.NAME, 'supervisor.journal.Name'],
] as const;

/**
 * The texts are looked up at the time of the call, so this is called inside computed fields and
 * not once for the module.
 */
const labelled = (choices: readonly (readonly [number, string])[]) =>
  choices.map(([value, key]) => ({ value, label: text(key) }));

/** Displays, edits and creates views of the journal. */
@Component({
  selector: 'app-journal-filter',
  imports: [
    AppForm,
    ChoiceBar,
    ChoiceField,
    CommonHeader,
    CustomField,
    DatePickerBox,
    IonContent,
    PageFooter,
    PageHeader,
    TextField,
    TranslatePipe,
  ],
  templateUrl: './journal-filter.page.html',
})
export class JournalFilterPage {
  private readonly journal = inject(JournalService);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly unsaved = inject(Unsaved);
  private readonly page = currentPage('journal-filter');

  protected readonly data = signal(this.page.parameters.filterData);
  protected readonly mode = signal<'read' | 'add' | 'edit'>('read');
  protected readonly hasView = computed(() => namesView(this.data()));
  /**
   * Can be written on its own, ahead of the data: it may name a view whose filter has not arrived
   * yet. New data sets it again.
   */
  protected readonly viewId = linkedSignal(() => this.data().selectedLogJournalViewId);

  /**
   * The computed field caches the empty object too. `form` therefore starts as the very same
   * object as `stored`, and isChanged can compare the two by identity.
   */
  private readonly stored = computed(() => this.data().mobileJournalFilter ?? {});
  protected readonly form = linkedSignal<JournalViewFilter>(this.stored);
  /**
   * The dates are held as texts for the date controls, apart from the form. They enter the filter
   * only when `request` puts them back.
   */
  protected readonly start = linkedSignal(() => formatIonDate(storedRange(this.stored())[0]));
  protected readonly end = linkedSignal(() => formatIonDate(storedRange(this.stored())[1]));
  protected readonly isCustom = computed(() => hasCustomRange(this.form()));

  protected readonly dateTypes = computed(() => labelled(DATE_TYPES));
  protected readonly sorts = computed(() => labelled(SORTS));
  /**
   * The entry for all subtypes is added here, in front of those from the portal, so the choice is
   * not empty when the portal sends no list.
   */
  protected readonly subTypes = computed(() => [
    { value: ANY_SUBTYPE, label: text('common.all') },
    ...(this.form().allSubTypeList ?? []),
  ]);
  protected readonly chosenNames = chosenNames;

  constructor() {
    holdsUnsaved(() => this.isChanged());
  }

  /**
   * Replaces the form by a new object, so the page counts as changed from then on, even if the
   * value is the same as before.
   */
  protected set(change: JournalViewFilter): void {
    this.form.update((form) => ({ ...form, ...change }));
  }

  /** Loads another view into the form. */
  protected async selectView(selectedLogJournalViewId: ViewId | null | undefined): Promise<void> {
    // The discard is confirmed before anything is requested. A declined one yields an empty
    // object, so it ends on the same path as a failed call.
    const { reply } = (await this.unsaved.confirmDiscard(this.element))
      ? await this.portal.call(() =>
          this.journal.getJournalFilterDataById({ ...this.request(), selectedLogJournalViewId }),
        )
      : {};
    // No new data arrives in this case to reset the linked signal, so the id is put back by hand
    // to the view still shown.
    if (reply) this.data.set(reply);
    else this.viewId.set(this.data().selectedLogJournalViewId);
  }

  protected async add(): Promise<void> {
    // Both requests run in one call: if either fails, neither the data nor the mode changes, and
    // the user stays in the view shown before.
    const { ok, reply } = await this.portal.call(async () =>
      this.withDepartments(await this.journal.initBeforeAddNewView(this.request())),
    );
    if (!ok) return;
    this.data.set(reply);
    this.mode.set('add');
  }

  /** Loads the associates of the selected departments. */
  protected async chooseDepartments(
    selectedDeptListForNewView: JournalViewFilter['selectedDeptListForNewView'],
  ): Promise<void> {
    // Kept so that a failed call can undo the choice. Otherwise the form would pair the new
    // departments with the associates of the old ones.
    const before = this.form();
    // Has to precede the call, because `request` reads the departments from the form.
    this.set({ selectedDeptListForNewView });
    const { ok, reply } = await this.portal.call(() =>
      this.journal.findallAssociateListBySelectedOrgs(this.request()),
    );
    const associates = reply?.mobileJournalFilter?.allAssociateList ?? [];
    this.form.update((form) => (ok ? withAssociates(form, associates) : before));
  }

  protected async save(): Promise<void> {
    // The reply becomes the answer of the page, from which the journal list takes the id of the
    // view to show next. After a failure the page stays open with its edits.
    const { ok, reply } = await this.portal.call(() => this.journal.saveNewView(this.request()));
    if (ok) await this.page.answer(reply);
  }

  protected view(): Promise<unknown> {
    return this.pages.loadAndOpen(
      'journal-list',
      () => this.journal.viewWithViewTemp(this.request()),
      (journalData) => ({ journalData }),
    );
  }

  /** Loads the departments if they are missing. That can be the case for a new view. */
  private async withDepartments(data: JournalFilterData): Promise<JournalFilterData> {
    // An empty list counts as missing as well, since its length of 0 is falsy.
    if (data.mobileJournalFilter?.allDeptListForCurrStore?.length) return data;
    const found = await this.journal.findAllDeptList({ ...data, credential: requestCredential() });
    // Only the departments are taken from the second reply; the rest of the new view stays as it
    // was first sent.
    const allDeptListForCurrStore = found.mobileJournalFilter?.allDeptListForCurrStore;
    return {
      ...data,
      mobileJournalFilter: { ...data.mobileJournalFilter, allDeptListForCurrStore },
    };
  }

  private isChanged(): boolean {
    // The stored days are formatted in the same way as the edited ones, so the comparison is
    // between texts. Picking another date and then the first one again counts as unchanged, unlike
    // a change to the form, which is judged by identity.
    const [start, end] = storedRange(this.stored()).map((day) => formatIonDate(day));
    return this.form() !== this.stored() || this.start() !== start || this.end() !== end;
  }

  private request(): JournalFilterData {
    const range = [this.start(), this.end()].map((day) => parseIonDate(day));
    const mobileJournalFilter = withRange(this.form(), range);
    // The order matters: the edited filter and a new credential override those in the loaded data.
    return { ...this.data(), mobileJournalFilter, credential: requestCredential() };
  }
}
