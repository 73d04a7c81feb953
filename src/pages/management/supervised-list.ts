import { computed, inject, signal } from '@angular/core';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import {
  movedWindow,
  pickedWindow,
  windowOf,
  withWindow,
} from '@app/domain/management/list-window';
import type { RequestListData } from '@app/domain/requests/request-list';
import { isNarrowed } from '@app/domain/requests/request-query';
import { RequestLists } from '@app/providers/management/request-lists';
import { Pages } from '@app/providers/navigation/pages';
import type { CallOptions } from '@app/providers/portal/portal';

/** A supervisor's list of requests with the days that it covers. Create it in a field initializer of its page. */
export class SupervisedList {
  private readonly lists = inject(RequestLists);
  private readonly pages = inject(Pages);

  readonly load = new ListLoad(() => [this.data]);
  /** The last reply. The next query is made from it. */
  readonly data = signal<RequestListData>({});
  readonly dateRange = computed(() => windowOf(this.data()));
  readonly isNarrowed = computed(() => isNarrowed(this.data()));

  constructor(opened: RequestListData) {
    this.data.set(opened);
  }

  /** Asks for the days that the page names, even if the last reply has left them out. */
  reload(): Promise<boolean> {
    return this.show(withWindow(this.data(), this.dateRange()), { overlay: false });
  }

  /** After the dates are cleared, the list keeps its first day and has no last one. */
  chooseDays(picked: readonly string[]): Promise<boolean> {
    const { startDate } = this.data();
    const days = picked.length ? pickedWindow(picked) : windowOf({ startDate });
    return this.show(withWindow(this.data(), days));
  }

  stepMonths(months: number): Promise<boolean> {
    return this.show(withWindow(this.data(), movedWindow(this.dateRange(), months)));
  }

  /** The filter page answers with the filtered list. */
  async openFilter(): Promise<void> {
    const filtered = await this.pages.open('sup-request-list-filter', {
      requestListData: this.data(),
    });
    if (!filtered) return;
    this.load.setLoaded();
    this.data.set(filtered);
  }

  /** Resolves with whether the list was loaded. Until then, and after a failure, the old list stays. */
  async show(
    query: RequestListData,
    options: CallOptions = { overlay: true },
    ask = (data: RequestListData) => this.lists.query(data),
  ): Promise<boolean> {
    const { ok, reply } = await this.load.call(() => ask(query), options);
    if (ok) this.data.set(reply);
    return ok;
  }
}
