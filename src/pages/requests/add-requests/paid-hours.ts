/*
 * Shows the paid time of each day and changes it for one day or for all of them. The form's
 * `timeLevel` picks the layout: 0 leaves it to `DayBoxes`, other levels open `HoursSheet`, and
 * level 2 adds minutes. The amounts live in the draft's `ptoHourList`, and a change replaces that
 * list through `setPaidHours`. The amount for all days is kept apart in `hoursForAll` and reaches
 * the days only through `setAll`.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDownOutline } from 'ionicons/icons';
import { labelOf } from '@app/common/records';
import { text } from '@app/common/text';
import type { PtoHourEntry } from '@app/domain/requests/request-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { DayBoxes } from './day-boxes';
import { HoursSheet } from './hours.sheet';
import { RequestDraft } from './request-draft';

/** How much of each day is paid leave: whole days, hours, or hours and minutes, as the portal allows. */
@Component({
  selector: 'app-paid-hours',
  imports: [DayBoxes, IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    @if (!level()) {
      <app-day-boxes [label]="title()" />
    } @else {
      <section>
        <h2>{{ title() }}</h2>
        @if (days().length > 1 && !isInert()) {
          <div class="choices">
            <div class="field">
              <button type="button" (click)="chooseForAll()">
                <span class="unseen">{{ 'schedule.allDays' | translate }}</span>
                {{ amount(draft.hoursForAll() ?? {}) }}
                <ion-icon name="chevron-down-outline" />
              </button>
            </div>
            <button type="button" class="btn" (click)="setAll()">
              {{ 'additionalTranslation.SetAll' | translate }}
            </button>
          </div>
        }
        @for (day of days(); track $index) {
          <button type="button" class="row slim" [disabled]="isInert()" (click)="chooseFor(day)">
            <span>{{ day.ptoDayLabel }}</span>
            <b class="figure">{{ amount(day) }}</b>
          </button>
        } @empty {
          <p>
            <small>{{ 'requestForm.datesFirst' | translate }}</small>
          </p>
        }
      </section>
    }
  `,
})
export class PaidHours {
  private readonly sheets = inject(Sheets);
  protected readonly draft = inject(RequestDraft);

  /**
   * A form without `timeLevel` counts as level 1: hours without minutes.
   */
  protected readonly level = computed(() => Number(this.draft.form().timeLevel ?? 1));
  protected readonly days = computed(() => this.draft.form().ptoHourList ?? []);
  private readonly hours = computed(() => this.draft.form().hoursList ?? []);
  /**
   * Empty below level 2 even if the form carries a `minList`. The other code tests this emptiness,
   * not the level, to leave minutes out of the texts and the sheet.
   */
  private readonly minutes = computed(
    () => (this.level() === 2 && this.draft.form().minList) || [],
  );
  /**
   * Without hours to choose from the sheet would have nothing to return, so the rows are disabled
   * just as in a locked draft.
   */
  protected readonly isInert = computed(() => this.draft.isLocked() || !this.hours().length);
  protected readonly title = computed(() =>
    text(this.draft.kind()?.hoursTitle ?? 'common.PTOHours'),
  );

  constructor() {
    addIcons({ chevronDownOutline });
  }

  /**
   * A dash stands for a part without a label, so the empty entry shown before an amount for all
   * days is chosen reads as dashes with their units.
   */
  protected amount({ ptoOffsetHour, ptoOffsetMinute }: PtoHourEntry): string {
    const hours = `${labelOf(this.hours(), ptoOffsetHour) || '-'} ${text('common.Hrs')}`;
    if (!this.minutes().length) return hours;
    return `${hours} ${labelOf(this.minutes(), ptoOffsetMinute) || '-'} ${text('common.Mins')}`;
  }

  protected async chooseFor(day: PtoHourEntry): Promise<void> {
    // The day itself serves as the entry, so the wheels start at its present amount.
    const chosen = await this.ask(day.ptoDayLabel ?? '', day);
    if (chosen) this.write([day], chosen);
  }

  protected async chooseForAll(): Promise<void> {
    const chosen = await this.ask(text('schedule.allDays'), this.draft.hoursForAll() ?? {});
    // Only remembers the amount; the days keep theirs until `setAll`.
    if (chosen) this.draft.hoursForAll.set(chosen);
  }

  protected async setAll(): Promise<void> {
    // Without a remembered amount the user is asked first. The signal is read again afterwards,
    // because a cancelled sheet leaves it unset and then no day may change.
    if (!this.draft.hoursForAll()) await this.chooseForAll();
    const chosen = this.draft.hoursForAll();
    if (chosen) this.write(this.days(), chosen);
  }

  private ask(title: string, entry: PtoHourEntry): Promise<PtoHourEntry | undefined> {
    return this.sheets.open(HoursSheet, {
      title,
      entry,
      hours: this.hours(),
      minutes: this.minutes(),
    });
  }

  /**
   * `days` must hold the very objects of `this.days()`, since `includes` compares by identity; a
   * copy of a day would match none and go unwritten.
   */
  private write(
    days: readonly PtoHourEntry[],
    { ptoOffsetHour, ptoOffsetMinute }: PtoHourEntry,
  ): void {
    // At level 2 a missing minute is stored as 0, so 8 hours become 8 and 0. At other levels the
    // key is left out, and a day keeps the minute value it already had.
    const amount = {
      ptoOffsetHour,
      ...(this.level() === 2 && { ptoOffsetMinute: ptoOffsetMinute ?? 0 }),
    };
    // Builds a new list with new objects for the changed days; the others are passed on as they
    // are, in the same order.
    const ptoHourList = this.days().map((day) =>
      days.includes(day) ? { ...day, ...amount } : day,
    );
    this.draft.setPaidHours(ptoHourList);
  }
}
