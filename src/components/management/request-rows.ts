/*
 * Lists the rows of a request as terms with one or more lines each, and passes a line through the
 * pipe that its row names.
 */
import { Component, inject, input } from '@angular/core';
import type { RequestRow } from '@app/domain/management/request-rows';
import { PipeManagerService } from '@app/pipes/pipe-manager.service';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** What is known of a request, as labels with their values. */
@Component({
  selector: 'app-request-rows',
  imports: [TranslatePipe],
  template: `
    <dl class="facts">
      @for (row of rows(); track $index) {
        <dt>{{ row.label | translate }}</dt>
        @for (line of row.lines; track $index) {
          <dd>{{ written(line, row) }}</dd>
        }
      }
    </dl>
  `,
  styles: ':host { display: block; }',
})
export class RequestRows {
  private readonly pipes = inject(PipeManagerService);

  readonly rows = input.required<readonly RequestRow[]>();

  /**
   * The pipe of a row applies to each of its lines separately, and its result is turned into text.
   * Without a pipe the line is shown unchanged.
   */
  protected written(line: string, { pipe }: RequestRow): string {
    return pipe ? String(this.pipes.transform(line, pipe)) : line;
  }
}
