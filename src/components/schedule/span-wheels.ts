/*
 * Edits both ends of one span with a single set of wheels. The chosen end decides which clock time
 * the wheels receive, and a turn is converted back to quarter hours and written into the two-way
 * `span`. The tab figures and the wheels' time are derived from `span` again, so a change from the
 * parent and one from the wheels take the same path.
 */
import { Component, computed, model, signal } from '@angular/core';
import { getIonHourCycle } from '@app/common/option-lists';
import { text } from '@app/common/text';
import { type BarChoice, ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import type { ClockTime } from '@app/components/controls/time-selector/clock-time';
import { TimeWheels } from '@app/components/controls/time-selector/time-wheels';
import type { Span } from '@app/domain/schedule/day-time-range';
import { clockTimeOf, quartersAt } from '@app/domain/schedule/quarter-hours';
import { quartersText } from '@app/domain/schedule/span-text';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** A start and an end in quarter hours: the tabs choose which of them the wheels set. */
@Component({
  selector: 'app-span-wheels',
  imports: [ChoiceBar, TimeWheels, TranslatePipe],
  template: `
    <app-choice-bar
      [label]="'common.SelectTimeRange' | translate"
      [choices]="ends()"
      [value]="end()"
      (valueChange)="end.set($event ?? 'start')"
    />
    <!-- Wheels of their own for each end: a wheel that is turned by code would set the other one on its way. -->
    @for (shown of [end()]; track shown) {
      <app-time-wheels
        [minuteStep]="15"
        [hourCycle]="hourCycle"
        [time]="time()"
        (timeChange)="set(shown, $event)"
      />
    }
  `,
  styles: ':host { display: grid; gap: 12px; }',
})
export class SpanWheels {
  readonly span = model.required<Span>();

  protected readonly hourCycle = getIonHourCycle();
  /**
   * Holds one of the two keys at all times: when the bar emits null, the template puts 'start'
   * back.
   */
  protected readonly end = signal<keyof Span>('start');
  protected readonly ends = computed((): BarChoice<keyof Span>[] => [
    { value: 'start', label: text('common.StartTime'), figure: quartersText(this.span().start) },
    { value: 'end', label: text('common.EndTime'), figure: quartersText(this.span().end) },
  ]);
  protected readonly time = computed(() => clockTimeOf(this.span()[this.end()]));

  /**
   * The template passes the end its wheels were created for, not the current `end()`, so an event
   * from those wheels cannot land on the other end. The copy matters: a span changed in place
   * would keep its identity, and the signal would not notify its readers.
   */
  protected set(end: keyof Span, time: ClockTime): void {
    this.span.update((span) => ({ ...span, [end]: quartersAt(time) }));
  }
}
