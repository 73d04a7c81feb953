/*
 * Lists the people in the responses it is given, with their number in the heading. It loads
 * nothing itself: the poll card passes in the respondents of one result, and the button closes the
 * sheet through the inherited `cancel`. The type argument `never` says that the sheet has no
 * answer to give.
 */
import { Component, input } from '@angular/core';
import type { NewsPollResponse } from '@app/domain/news/poll';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** Who voted for one answer. */
@Component({
  selector: 'app-news-polled-associates',
  imports: [NameAbbreviationsPipe, TranslatePipe],
  template: `
    <section>
      <div class="head">
        <h2>{{ 'news.pollDetails' | translate }}</h2>
        @let count = responses().length;
        <small class="end">
          {{ count }} {{ (count === 1 ? 'news.votesSingular' : 'news.votes') | translate }}
        </small>
      </div>
      @for (response of responses(); track $index) {
        <div class="row">
          <span class="avatar" aria-hidden="true">
            {{ response.displayName | nameabbreviations }}
          </span>
          <span>
            <b>{{ response.associateName }}</b>
            <small>{{ response.roleName }}</small>
          </span>
        </div>
      }
      <button class="btn" (click)="cancel()">{{ 'common.Done' | translate }}</button>
    </section>
  `,
  styles: `
    .avatar {
      background: var(--surface);
    }
    .btn {
      width: 100%;
    }
  `,
})
export class PolledAssociatesSheet extends Sheet<never> {
  /**
   * The heading uses the singular for exactly 1 response, so an empty list reads as 0 with the
   * plural text. Rows are tracked by position, so the same person may occur twice.
   */
  readonly responses = input.required<readonly NewsPollResponse[]>();
}
