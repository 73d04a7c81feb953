/*
 * Prints each message of a request as a card with its time above the text, in the order in which
 * the list comes.
 */
import { Component, input } from '@angular/core';
import type { RequestMessage } from '@app/domain/requests/request-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The message history of a request, under its heading. */
@Component({
  selector: 'app-request-messages',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'schedule.Message' | translate }}</h2>
      @for (message of messages(); track $index) {
        <p class="card">
          <small>{{ message.msgTime }}</small>
          {{ message.content }}
        </p>
      } @empty {
        <p>
          <small>{{ 'schedule.noMessages' | translate }}</small>
        </p>
      }
    </section>
  `,
  styles: ':host { display: block; overflow-wrap: anywhere; }',
})
export class RequestMessages {
  /**
   * Null and undefined count as an empty list, so the note that there are no messages also appears
   * while none have been passed in yet.
   */
  readonly messages = input.required<readonly RequestMessage[] | null | undefined>();
}
