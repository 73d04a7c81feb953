/*
 * Draws a sheet that sorts a set of request items into groups and lets the user pick one of them.
 * The items and types flow through groupByType into the groups, and the template gives each group
 * a head with its count and a card with a row for each request. The details button confirms the
 * sheet with its group, so that group is what the opener receives, while the close button cancels.
 * Nothing is loaded here: the data comes in through the inputs.
 */
import { Component, computed, input } from '@angular/core';
import {
  groupByType,
  type RequestCard,
  totalTimeLabel,
  type TypeGroup,
} from '@app/domain/management/request-card';
import { namedDays, type RequestListItem } from '@app/domain/requests/request-list';
import type { Choice } from '@app/domain/session/choice';
import { MonthDayWithoutYearPipe } from '@app/pipes/date-pipes';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/** The approved or the denied requests at a glance, by type. It confirms the type whose details the user wants. */
@Component({
  selector: 'app-approve-deny-requests-pop',
  imports: [MonthDayWithoutYearPipe, NameAbbreviationsPipe, TranslatePipe],
  template: `
    <section>
      <h2>
        {{
          (actionMode() === 'denied'
            ? 'supervisor.approveDenyRequestsPop.DeniedRequests'
            : 'supervisor.approveDenyRequestsPop.ApprovedRequests'
          ) | translate
        }}
      </h2>
      @for (group of groups(); track $index) {
        <div class="head">
          <h3>{{ group.title }} ({{ group.items.length }})</h3>
          <button
            class="link end"
            [attr.aria-label]="('schedule.timeoff.Details' | translate) + ' ' + group.title"
            (click)="confirm(group)"
          >
            {{ 'schedule.timeoff.Details' | translate }}
          </button>
        </div>
        <div class="card">
          @for (item of group.items; track $index) {
            @let request = item.mrequest ?? {};
            @let name = request.displayName || request.associateName;
            <div class="row">
              <span class="avatar" aria-hidden="true">{{ name | nameabbreviations }}</span>
              <span>
                <b>{{ name }}</b>
                <small>
                  @for (day of days(request); track $index) {
                    {{ $first ? '' : '- ' }}{{ day | monthdaywithoutyear }}
                  }
                </small>
                <small>{{ total(request) }}</small>
              </span>
            </div>
          }
        </div>
      } @empty {
        <p>{{ 'supervisor.approveDenyRequestsPop.NoRequests' | translate }}</p>
      }
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.close' | translate }}</button>
      </div>
    </section>
  `,
})
export class ApproveDenyRequestsSheet extends Sheet<TypeGroup> {
  /**
   * Only 'denied' has a heading of its own. Any other value, undefined included, gets the heading
   * for approved requests.
   */
  readonly actionMode = input.required<RequestCard['status']>();
  readonly items = input.required<readonly RequestListItem[]>();
  readonly types = input<readonly Choice[] | null>();

  /**
   * Follows both inputs, so a change of either one groups the items again. If no group comes out,
   * the template shows the NoRequests text.
   */
  protected readonly groups = computed(() => groupByType(this.items(), this.types()));
  /**
   * A template reaches only members of its class, so the imported functions are kept in fields.
   * For an item without mrequest the template passes an empty object, so both functions must cope
   * with a request that has no fields.
   */
  protected readonly days = namedDays;
  protected readonly total = totalTimeLabel;
}
