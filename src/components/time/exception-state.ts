/*
 * Shows an exception's state as a translated word in a coloured chip. The word and the colour are
 * both computed from the one required input, so they change together when another exception is
 * bound.
 */
import { Component, computed, input } from '@angular/core';
import { isPending, type TaException } from '@app/domain/time/exceptions';
import { type ExceptionKind, exceptionKind } from '@app/domain/time/weekly-timesheet';
import { TranslatePipe } from '@app/pipes/translate.pipe';

export const EXCEPTION_COLORS: Record<ExceptionKind, string> = {
  severe: 'var(--red)',
  mild: 'var(--orange)',
  settled: 'var(--green)',
};

/** The chip that says whether an exception is pending or approved. */
@Component({
  selector: 'span[appExceptionState]',
  imports: [TranslatePipe],
  host: { class: 'chip', '[style.--state]': 'color()' },
  template: `
    {{ (isPending() ? 'common.pending' : 'common.Approved') | translate: { count: 1 } }}
  `,
})
export class ExceptionState {
  readonly appExceptionState = input.required<TaException>();

  protected readonly isPending = computed(() => isPending(this.appExceptionState()));
  protected readonly color = computed(() => {
    const kind = exceptionKind(this.appExceptionState());
    // A kind of `settled` that is still pending takes the orange of `mild`, so green is left to
    // settled exceptions that no longer wait. The other kinds keep their own colour, pending or
    // not.
    return EXCEPTION_COLORS[kind === 'settled' && this.isPending() ? 'mild' : kind];
  });
}
