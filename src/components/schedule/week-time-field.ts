import { booleanAttribute, Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { timeOutline } from 'ionicons/icons';
import { getWeekList } from '@app/common/option-lists';
import type { OffsetTool } from '@app/domain/schedule/quarter-hours';
import { quartersText } from '@app/domain/schedule/span-text';
import { weekTimeOf, withWeekTime } from '@app/domain/schedule/week-time';
import { Sheets } from '@app/providers/ui/sheets';
import { WeekTimeSheet } from './week-time.sheet';

/** A point in the schedule week, such as "Tue 5:30p"; a tap opens its wheels. */
@Component({
  selector: 'app-week-time-field',
  imports: [IonIcon],
  host: { class: 'field' },
  template: `
    <span aria-hidden="true">{{ label() }}</span>
    <button
      type="button"
      [attr.aria-label]="label() + ' ' + shown()"
      [disabled]="disabled()"
      (click)="choose()"
    >
      <span>{{ shown() }}</span>
      <ion-icon name="time-outline" />
    </button>
  `,
})
export class WeekTimeField {
  private readonly sheets = inject(Sheets);

  readonly label = input.required<string>();
  readonly value = model<OffsetTool | null>();
  readonly disabled = input(false, { transform: booleanAttribute });

  private readonly time = computed(() => weekTimeOf(this.value()));
  protected readonly shown = computed(() => {
    const { day, quarters } = this.time();
    const weekday = getWeekList().find(({ value }) => value === day);
    return `${weekday?.label ?? ''} ${quartersText(quarters)}`;
  });

  constructor() {
    addIcons({ timeOutline });
  }

  protected async choose(): Promise<void> {
    const time = await this.sheets.open(WeekTimeSheet, {
      heading: this.label(),
      time: this.time(),
    });
    if (time) this.value.set(withWeekTime(this.value(), time));
  }
}
