/*
 * Shows a button for each follow-up task that the host reports for the question, and asks the host
 * to reopen the one that is tapped. The list is computed from the watched question and the host's
 * read-only state, and the element hides itself while the list is empty.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { arrowForward } from 'ionicons/icons';
import { Glyph } from '@app/components/controls/glyph/glyph';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { QuestionHost } from '@app/providers/perform/question-host';
import { watched } from '@app/providers/perform/redraw';

/** Leads back to the tasks that the answers of a question have raised. */
@Component({
  selector: 'app-follow-up-links',
  imports: [Glyph],
  template: `
    @for (task of tasks(); track task) {
      <button type="button" class="btn" (click)="host.followUps?.reopen(task)">
        <span [appGlyph]="arrowForward"></span>
        {{ task.taskName }}
      </button>
    }
  `,
  host: { class: 'rows', '[hidden]': '!tasks().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FollowUpLinks {
  protected readonly host = inject(QuestionHost);

  readonly question = input.required<QuestionLog>();

  protected readonly arrowForward = arrowForward;
  private readonly q = watched(this.question);
  /**
   * A read-only host and a host without follow-ups both end in an empty list, so the template
   * needs no case for either.
   */
  protected readonly tasks = computed(() => {
    const question = this.q();
    return this.host.readOnly() ? [] : (this.host.followUps?.of(question) ?? []);
  });
}
