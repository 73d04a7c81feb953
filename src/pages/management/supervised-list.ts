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

/** A supervisor's list of requests with the days that it covers. Create it in a field initialiser of its page. */
export class SupervisedList {
  private readonly lists = inject(RequestLists);
  private readonly pages = inject(Pages);

  readonly load = new ListLoad();
  /** The last reply, which is also the next question. */
  readonly data = signal<RequestListData>({});
  readonly window = computed(() => {
    this.failures();
    return windowOf(this.data());
  });
  readonly isNarrowed = computed(() => isNarrowed(this.data()));
  /** The date box shows a pick at once; each failure makes it show the list's own days again. */
  private readonly failures = signal(0);

  constructor(opened: RequestListData) {
    this.data.set(opened);
  }

  reload(): Promise<boolean> {
    return this.show(this.data(), { overlay: false });
  }

  /** Cleared, the list goes on from its first day without a last one. */
  chooseDays(picked: readonly string[]): Promise<boolean> {
    const { startDate } = this.data();
    const days = picked.length ? pickedWindow(picked) : windowOf({ startDate });
    return this.show(withWindow(this.data(), days));
  }

  stepMonths(months: number): Promise<boolean> {
    return this.show(withWindow(this.data(), movedWindow(this.window(), months)));
  }

  /** The filter page answers with the list that follows from it. */
  async openFilter(): Promise<void> {
    const filtered = await this.pages.open('sup-request-list-filter', {
      requestListData: this.data(),
    });
    if (!filtered) return;
    this.load.settle();
    this.data.set(filtered);
  }

  /** True once the list has changed; until then, and after a failure, it stays as it is. */
  async show(
    query: RequestListData,
    options: CallOptions = { overlay: true },
    ask = (data: RequestListData) => this.lists.query(data),
  ): Promise<boolean> {
    const { ok, reply } = await this.load.call(() => ask(query), options);
    if (ok) this.data.set(reply);
    else this.failures.update((count) => count + 1);
    return ok;
  }
}
