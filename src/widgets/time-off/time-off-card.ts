/*
 * Shows the user's submitted time-off requests on a dashboard card, split into pending and
 * approved. The requests slice of the dashboard feeds a chain of computed signals: the chips group
 * the requests by status, the selected chip picks one group, and that group is cut into the
 * visible rows and a count of the rest. Tapping a row opens that request, while the frame leads to
 * the full list.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { RequestRow } from '@app/components/requests/request-row';
import { WIDGET_LIST_LIMIT } from '@app/domain/home/widgets';
import {
  isSubmittedRequest,
  listedItems,
  requestOf,
  RequestTypeCode,
} from '@app/domain/requests/request-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { RequestOpener } from '@app/providers/requests/request-opener';
import { RequestPages } from '@app/providers/requests/request-pages';
import { CardFrame } from '../shared/card-frame';
import { SollantWidgetBase } from '../shared/widget-base';

const { TimeOff, PTO, Benefit, PersonalDay } = RequestTypeCode;
const KINDS: readonly number[] = [TimeOff, PTO, Benefit, PersonalDay];
/**
 * The codes decide which requests a chip holds, so a request whose status is in neither list does
 * not appear on the card. The first entry is also the chip selected at the start.
 */
const CHIPS = [
  { value: 'pending', title: 'common.pending', codes: ['P', 'PA'] },
  { value: 'approved', title: 'common.Approved', codes: ['A'] },
];

/** The days off that the user has asked for: those that wait for an answer, and those that are approved. */
@Component({
  selector: 'app-widget-sollant-time-off',
  imports: [CardFrame, ChoiceBar, RequestRow, TranslatePipe],
  host: { '[attr.data-size]': 'sizeVariant()' },
  template: `
    <app-card-frame
      slice="requests"
      [heading]="widgetDisplayTitle()"
      [open]="openList"
      [state]="slice()?.ready ? 'filled' : 'loading'"
      [hiddenRows]="hiddenRows()"
      (more)="openList()"
    >
      <app-choice-bar
        class="tight"
        [label]="widgetDisplayTitle()"
        [choices]="chips()"
        [(value)]="chip"
      />
      @for (item of rows(); track $index) {
        <button place="card" [appRequestRow]="item" (click)="opener.open(item)"></button>
      } @empty {
        <div>
          <small>{{ 'sollant.widgets.requests.empty' | translate }}</small>
        </div>
      }
    </app-card-frame>
  `,
  // A small card has room for the words alone.
  styles: `
    :host([data-size='1x1']) .row::after {
      content: none;
    }
    :host([data-size='1x1']) .row ::ng-deep > ion-icon {
      display: none;
    }
  `,
})
export class TimeOffCard extends SollantWidgetBase {
  private readonly requestPages = inject(RequestPages);
  protected readonly opener = inject(RequestOpener);

  protected readonly slice = computed(() => this.dashboard()?.requests);
  protected readonly chip = signal<string | undefined>(CHIPS[0].value);
  /**
   * Items, figure and label of a chip come from the same filtered list, so the number on a chip
   * agrees with the rows behind it. A request without a type gives NaN, which is none of the
   * kinds.
   */
  protected readonly chips = computed(() => {
    const requests = listedItems(this.slice()?.requestListData).filter(
      (item) => isSubmittedRequest(item) && KINDS.includes(Number(requestOf(item)?.requestTypeId)),
    );
    return CHIPS.map(({ value, title, codes }) => {
      const items = requests.filter((item) =>
        codes.includes(requestOf(item)?.requestStatusCode ?? ''),
      );
      return { value, items, figure: items.length, label: text(title, { count: items.length }) };
    });
  });
  private readonly shown = computed(
    () => this.chips().find(({ value }) => value === this.chip())?.items ?? [],
  );
  protected readonly rows = computed(() => this.shown().slice(0, WIDGET_LIST_LIMIT));
  /**
   * With 5 pending requests and a limit of 3, rows holds 3 and this gives 2.
   */
  protected readonly hiddenRows = computed(() => this.shown().length - this.rows().length);

  /**
   * Must stay an arrow function: the template passes it to the frame as a value, where a plain
   * method would lose its this.
   */
  protected readonly openList = () =>
    this.requestPages.openListFromHome(this.slice()?.requestListData, 'submitted');
}
