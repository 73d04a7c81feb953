import { computed, inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { isNoId, isNullOrEmpty, isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import {
  type AvailabilityGrid,
  gridOf,
  mergedGrid,
  withGrid,
  withWholeWeek,
} from '@app/domain/requests/availability-grid';
import { openingKind } from '@app/domain/requests/form-opening';
import { type Period, periodOf, withDates, withPeriod } from '@app/domain/requests/form-period';
import { type FormState, isEditable, openedForm } from '@app/domain/requests/form-rules';
import { isOnDayOf, movedPaidHours, movedRanges } from '@app/domain/requests/moved-hours';
import type {
  ChoiceValue,
  PtoHourEntry,
  ScheduleRequestData,
} from '@app/domain/requests/request-form';
import { offeredKinds, type RequestKind } from '@app/domain/requests/request-kinds';
import { withType } from '@app/domain/requests/request-setup';
import {
  type AvailabilitySegment,
  type DayTimeRange,
  rangesForSending,
} from '@app/domain/schedule/day-time-range';
import { currentPage } from '@app/providers/navigation/pages';
import { Load, Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { FormLookups, type GigLookup } from './form-lookups';

type Form = ScheduleRequestData;

/** The request on the form page: its kind, its form, and for whom it is. The sections read and change it here. */
@Injectable()
export class RequestDraft {
  private readonly appData = inject(AppDataService);
  private readonly lookups = inject(FormLookups);
  private readonly portal = inject(Portal);
  private readonly loads = new Load();

  readonly page = currentPage('add-requests');
  private readonly opening = this.page.parameters;
  readonly isNew = isNullOrEmpty(this.opening.requestId);
  readonly offered = offeredKinds(
    this.opening.scRequestData?.newTypeItems ?? this.opening.permissions,
    (setting) => this.appData.getBoolean(setting, true),
  );

  readonly kind = signal(openingKind(this.opening, this.offered));
  readonly setup = signal(this.opening.scRequestData);
  private readonly gigTarget = signal<GigLookup['target']>({ ...this.setup() });
  readonly form = signal<Form>({});
  private readonly hasForm = signal(false);
  readonly period = signal(periodOf({}));
  readonly grid = signal(gridOf({}));
  readonly isAllDay = signal(true);
  /** Hours of a time-off request that "All day" or the dates exclude. They come back when their day does. */
  readonly excludedHours = signal<readonly DayTimeRange[]>([]);
  readonly lacksHours = computed(
    () => !this.isAllDay() && !!this.excludedHours().length && !this.form().dayTimeRanges?.length,
  );
  /** What "Set All" gives each day. Kept when the form is loaded again. */
  readonly hoursForAll = signal<PtoHourEntry | undefined>(undefined);
  /** True if the paid hours are the user's own, not those that the portal proposes for each day. */
  private hasSetHours = false;
  /** The content of the form before the user changed it. */
  private readonly initialContent = signal('');
  /** Everything that a reply replaces. */
  readonly replaced = [
    this.kind,
    this.setup,
    this.gigTarget,
    this.form,
    this.hasForm,
    this.period,
    this.grid,
    this.isAllDay,
    this.excludedHours,
    this.initialContent,
  ];
  /** What the user has accepted on this form, and is not asked again. */
  readonly accepted = new Set<'acknowledgement' | 'check' | 'balance'>();

  /** Undefined while a supervisor has chosen no employee: the form would still be the previous employee's. */
  readonly state = computed((): FormState | undefined => {
    const kind = this.kind();
    const lacksEmployee = !!this.setup() && isNoId(this.setup()?.selectedFocusIndivId);
    if (!kind || !this.hasForm() || lacksEmployee) return undefined;
    return { kind, form: this.form(), isNew: this.isNew };
  });
  readonly isLocked = computed(() => {
    const state = this.state();
    return !state || !isEditable(state);
  });
  readonly isAvailability = computed(() => !!this.kind()?.rows.includes('availability'));
  readonly name = computed(() => {
    if (!this.isNew) return this.opening.requestData?.vacationMenuName ?? '';
    const offer = this.offered.find(({ kind }) => kind === this.kind());
    return text(offer?.label ?? this.kind()?.segment ?? '');
  });
  readonly title = computed(() => {
    const forNew = this.setup() ? 'requestForm.addTitle' : 'requestForm.createTitle';
    return text(this.isNew ? forNew : 'requestForm.viewTitle', { name: this.name() }).trim();
  });

  /** Shows the form that the page was opened with. The page does not open if that fails. */
  open(): void {
    const kind = this.kind();
    const given = this.opening.requestData;
    if (!kind || !given) return;
    this.resetForm(kind, this.prepareForm(kind, given));
  }

  /** Fetches what the form that the page was opened with lacks. */
  async complete(): Promise<void> {
    const kind = this.kind();
    const form = this.form();
    if (!kind || !this.hasForm()) return;
    if (!kind.rows.includes('gig') && !(this.isNew && this.isAvailability())) return;
    const completed = await this.load((gig) => this.lookups.completed(kind, form, gig));
    if (completed) this.resetForm(kind, completed);
  }

  /** The previous kind and its form stay until the new form is loaded. */
  async switchKind(kind: RequestKind): Promise<void> {
    const before = this.setup();
    const setup = before && withType(before, kind.type);
    if (setup && isNoId(setup.selectedFocusIndivId)) {
      this.hasForm.set(false);
      this.kind.set(kind);
      return this.setup.set(setup);
    }
    const form = await this.load(async (gig) => {
      const given = await this.lookups.newForm(kind, setup);
      return this.lookups.completed(kind, this.prepareForm(kind, given), gig);
    }, setup);
    if (!form) return;
    this.setup.set(setup);
    this.resetForm(kind, form);
  }

  async chooseEmployee(selectedFocusIndivId: ChoiceValue): Promise<void> {
    const kind = this.kind();
    const before = this.setup();
    if (!kind) return;
    this.setup.set({ ...before, selectedFocusIndivId });
    if (!this.hasForm()) return this.switchKind(kind);
    const form = await this.load(() => this.lookups.forEmployee(this.outgoing()));
    if (!form) return this.setup.set(before);
    this.show(form, gridOf(form));
    this.accepted.clear();
  }

  async chooseDates(dates: Partial<Period>): Promise<void> {
    const before = this.period();
    const own = this.form();
    const period = withDates(before, dates);
    this.period.set(period);
    this.accepted.delete('check');
    this.accepted.delete('balance');
    const form = await this.load(async (gig) => {
      const reply = await this.lookups.forDates(this.outgoing(), period);
      const isGig = this.kind()?.rows.includes('gig');
      return isGig ? this.lookups.withDepartments(reply, gig) : reply;
    });
    // The hours of the form belong to the previous dates.
    if (!form) return this.period.set(before);
    this.applyReply({
      ...form,
      // An open period is sent as a single day, and the portal's recurrence for that day is not the user's.
      ...(!period.end && recurrenceOf(own)),
      ...(this.hasSetHours && { ptoHourList: movedPaidHours(own.ptoHourList, form.ptoHourList) }),
    });
    if (this.kind()?.rows.includes('ranges'))
      this.splitHours(movedRanges(own.dayTimeRanges ?? [], before, period));
  }

  setPaidHours(ptoHourList: PtoHourEntry[]): void {
    this.hasSetHours = true;
    this.change({ ptoHourList });
  }

  setAllDay(isAllDay: boolean): void {
    this.isAllDay.set(isAllDay);
    this.splitHours(this.form().dayTimeRanges ?? []);
  }

  async choosePayType(payTypeId: ChoiceValue): Promise<void> {
    if (!(await this.choose({ payTypeId }, (form) => this.lookups.forPayType(form)))) return;
    this.period.set(periodOf(this.form()));
    this.accepted.clear();
  }

  /** Makes a choice that needs a reply of the portal. It shows at once, and is taken back if the lookup fails. */
  async choose(
    changes: Form,
    lookUp: (form: Form, gig: GigLookup) => Promise<Form>,
  ): Promise<boolean> {
    const before = this.form();
    this.change(changes);
    this.accepted.delete('check');
    const form = await this.load((gig) => lookUp(this.outgoing(), gig));
    this.form.set(form ?? before);
    return !!form;
  }

  change(changes: Form): void {
    this.form.update((form) => ({ ...form, ...changes }));
  }

  /** Applies a form that the portal or an editor has changed. */
  applyReply(form: Form, grid = this.grid(), segment?: AvailabilitySegment): void {
    this.show(form, mergedGrid(grid, form, segment));
  }

  /** Whether the form holds anything that the user has entered, also while no employee is chosen for it. */
  isChanged(): boolean {
    const kind = this.kind();
    const form = this.form();
    const isOpen = !!kind && this.hasForm() && isEditable({ kind, form, isNew: this.isNew });
    return isOpen && this.content() !== this.initialContent();
  }

  /** A copy of the form for the portal, with everything that the page keeps outside the form. */
  outgoing(grid = this.grid()): Form {
    let form = this.isAvailability() ? withGrid(this.form(), grid) : rangesForSending(this.form());
    if (this.kind()?.rows.includes('dates')) form = withPeriod(form, this.period());
    const { requestId, requestTypeId } = this.opening;
    const slots = { paramLong1: form.editingRequestId || requestId, paramLong2: requestTypeId };
    const setup = this.setup();
    return {
      ...form,
      ...(setup && { selectedFocusIndivId: setup.selectedFocusIndivId }),
      credential: requestCredential(this.isNew ? {} : slots),
    };
  }

  private content(): string {
    return JSON.stringify({ ...this.outgoing(), selectedFocusIndivId: null });
  }

  private async load(
    request: (gig: GigLookup) => Promise<Form>,
    setup = this.setup(),
  ): Promise<Form | undefined> {
    const gig = { setup, target: this.gigTarget() };
    const readForm = async () => {
      const form = await request(gig);
      // Fails here for ranges that cannot be read: the reply counts as malformed, and the shown form stays.
      gridOf(form);
      return form;
    };
    const { ok, reply } = await this.portal.call(readForm, { load: this.loads });
    if (ok) this.gigTarget.set(gig.target);
    return reply;
  }

  /** Splits the hours into those that apply, and those that wait until their day is included again. */
  private splitHours(ranges: readonly DayTimeRange[]): void {
    const isOnDay = isOnDayOf(this.period(), this.form().selectableDayList);
    const counts = (range: DayTimeRange) => !this.isAllDay() && isOnDay(range);
    const waiting = this.excludedHours().filter(
      ({ dayIndex }) => !ranges.some((range) => isSameValue(range.dayIndex, dayIndex)),
    );
    const all = [...ranges, ...waiting];
    this.change({ dayTimeRanges: all.filter(counts) });
    this.excludedHours.set(all.filter((range) => !counts(range)));
  }

  private prepareForm(kind: RequestKind, given: Form): Form {
    const form = openedForm({ kind, form: given, isNew: this.isNew });
    const isOpenEnded = kind.rows.includes('availability') && this.isNew && !this.setup();
    return isOpenEnded ? { ...form, endDate: null } : form;
  }

  private resetForm(kind: RequestKind, form: Form): void {
    this.kind.set(kind);
    this.show(form, gridOf(form));
    this.hasForm.set(true);
    this.period.set(periodOf(form));
    this.isAllDay.set(!form.editingRequestId);
    this.excludedHours.set([]);
    this.hasSetHours = !this.isNew;
    this.accepted.clear();
    this.initialContent.set(this.content());
  }

  private show(form: Form, grid: AvailabilityGrid): void {
    this.form.set(this.isAvailability() ? withWholeWeek(form) : form);
    this.grid.set(grid);
  }
}

function recurrenceOf(form: Form): Form {
  const { rotationDescriptionStr, rotationList, rotationNum, rotationNumItemList } = form;
  return { rotationDescriptionStr, rotationList, rotationNum, rotationNumItemList };
}
