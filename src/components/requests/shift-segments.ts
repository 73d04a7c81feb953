/*
 * Lists the segments it is given in their order, one row each, and holds no state of its own. The
 * visible times come from the offset texts, while the length is worked out from the separate
 * offset values.
 */
import { Component, input } from '@angular/core';
import type { RequestShiftSegment } from '@app/domain/requests/request-details';
import { getShiftDuration } from '@app/domain/schedule/quarter-hours';
import { DateWeekWithoutYearPipe } from '@app/pipes/date-pipes';
import { AmPmStrPipe } from '@app/pipes/time-pipes';

/** The jobs of one shift, each with its times and its length. */
@Component({
  selector: 'app-shift-segments',
  imports: [AmPmStrPipe, DateWeekWithoutYearPipe],
  host: { class: 'rows' },
  template: `
    @for (segment of segments(); track $index) {
      <div class="row">
        <span>
          <b class="figure">
            {{ segment.startOffsetStr | ampmstr }} - {{ segment.endOffsetStr | ampmstr }}
          </b>
          @if (segment.dayCalStartDate) {
            <small>{{ segment.dayCalStartDate | dateweekwithoutyear }}</small>
          }
          <small>
            {{ segment.deptName }} - {{ segment.ejcName
            }}{{ segment.jobCodeName ? ', ' + segment.jobCodeName : '' }}
          </small>
        </span>
        <b>{{ duration(segment.startOffset, segment.endOffset) }}</b>
      </div>
    }
  `,
})
export class ShiftSegments {
  /**
   * Null and undefined are accepted and show no rows, so callers can pass a list that a request
   * may lack.
   */
  readonly segments = input.required<readonly RequestShiftSegment[] | null | undefined>();

  /**
   * A template reaches only members of its class, hence this field for the imported function.
   */
  protected readonly duration = getShiftDuration;
}
