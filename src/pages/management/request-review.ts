import {
  computed,
  DestroyRef,
  effect,
  inject,
  linkedSignal,
  signal,
  untracked,
} from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { toggled } from '@app/common/records';
import { longList } from '@app/components/controls/long-list/long-list';
import { hasStatus, isAboutShifts, itemsBehind } from '@app/domain/management/request-card';
import {
  applicantOf,
  type EasRequest,
  type RequestDetail,
  type ShownType,
  shownTypeOf,
  slotsOfRequest,
  wholeRequest,
  withoutCandidates,
} from '@app/domain/management/request-detail';
import type { RequestAction } from '@app/domain/requests/request-actions';
import type { RequestSlots } from '@app/domain/requests/request-details';
import type { RequestListItem } from '@app/domain/requests/request-list';
import { ManagementPages } from '@app/providers/management/management-pages';
import { ManagementService } from '@app/providers/management/management.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { type CallOptions, Load, Portal } from '@app/providers/portal/portal';
import { SupervisedList } from './supervised-list';

let reviews = 0;

export interface KnownRequest {
  /** The list's entry and the loaded detail, merged. */
  request: EasRequest;
  detail: RequestDetail;
  shownType: ShownType;
  applicant: string;
}

export const idOf = ({ mrequest }: RequestListItem) => String(mrequest?.requestId ?? '');

/**
 * The requests behind one card of the board. One is selected and can be decided, once its details are there. Create it
 * in a field initializer of a page.
 */
export class RequestReview {
  private readonly management = inject(ManagementService);
  private readonly managementPages = inject(ManagementPages);
  private readonly pages = inject(Pages);
  private readonly parameters = currentPage('new-sup-request-cards').parameters;
  private readonly portal = inject(Portal);
  private readonly selections = new Load();

  /** The shared name of the radio buttons on the cards. */
  readonly groupName = `review-${++reviews}`;
  readonly card = this.parameters.selectedRequestList;
  readonly list = new SupervisedList(this.parameters.requestListData);
  readonly items = computed(() => {
    const data = this.list.data();
    return data === this.parameters.requestListData
      ? this.card.items
      : itemsBehind(this.card, data);
  });
  readonly shown = longList(this.items);
  /** Leaves out requests that were decided since the card was opened: some of the lists keep them. */
  readonly count = computed(
    () =>
      this.items().filter((item) => hasStatus(this.describe(item).request, this.card.status))
        .length,
  );

  /** The loaded details, by request id. A newer list clears them: any request may have changed. */
  private readonly loaded = linkedSignal<RequestListItem[], ReadonlyMap<string, RequestDetail>>({
    source: this.items,
    computation: () => new Map(),
  });
  /** The supervisor's input on the cards, by request id. It outlives a newer list, and is sent with the decision. */
  private readonly chosen = signal<ReadonlyMap<string, RequestDetail>>(new Map());
  private readonly details = computed(
    () =>
      new Map(
        [...this.loaded()].map(([id, detail]) => [id, { ...detail, ...this.chosen().get(id) }]),
      ),
  );
  /** A newer list keeps the selection. A single request is selected by itself. */
  readonly selectedId = linkedSignal<RequestListItem[], string | undefined>({
    source: this.items,
    computation: (items, previous) => {
      const ids = items.map(idOf);
      return ids.find((id) => id === previous?.value) ?? (ids.length === 1 ? ids[0] : undefined);
    },
  });
  /** A newer list closes all cards except the selected one. */
  private readonly expanded = linkedSignal<RequestListItem[], ReadonlySet<string>>({
    source: this.items,
    computation: () => new Set([untracked(this.selectedId) ?? '']),
  });
  readonly selected = computed(() => this.items().find((item) => idOf(item) === this.selectedId()));
  /** The details of the selected request. Nothing can be decided without them. */
  readonly detail = computed(() => this.details().get(this.selectedId() ?? ''));

  constructor() {
    holdsUnsaved(() => this.items().some((item) => this.chosen().has(idOf(item))));
    inject(DestroyRef).onDestroy(() => this.selections.cancel());
    effect(() => {
      const item = this.selected();
      if (item && !this.detail()) untracked(() => this.loadSelected(item));
    });
  }

  /** A second tap tries again to load its details. */
  select(item: RequestListItem): void {
    if (item === this.selected() && !this.detail()) this.loadSelected(item);
    this.selectedId.set(idOf(item));
    this.expanded.update((ids) => new Set(ids).add(idOf(item)));
  }

  isExpanded(item: RequestListItem): boolean {
    return this.expanded().has(idOf(item));
  }

  toggle(item: RequestListItem): void {
    this.expanded.update((ids) => toggled(ids, idOf(item)));
    if (!this.isExpanded(item) || this.details().has(idOf(item))) return;
    // Until the details come, the card shows what the list knows.
    void this.loadDetail(item, { overlay: false, silent: true });
  }

  describe(item: RequestListItem): KnownRequest {
    const detail = this.details().get(idOf(item)) ?? {};
    const entry = item.mrequest ?? {};
    const request = wholeRequest(entry, detail.mEasRequest);
    return {
      detail,
      request,
      shownType: shownTypeOf(entry, detail.mEasRequest),
      applicant: applicantOf(request, detail),
    };
  }

  /** Changes the selected request. */
  change(fields: RequestDetail): void {
    this.chosen.update((chosen) => new Map(chosen).set(this.selectedId() ?? '', fields));
  }

  async decide(action: RequestAction): Promise<void> {
    await this.act((detail, slots) => this.managementPages.decideLoaded(detail, slots, action));
  }

  /**
   * Runs an action that resolves with whether it is done. The list is loaded again in any case: somebody else may have
   * decided the request first.
   */
  async act(run: (detail: RequestDetail, slots: RequestSlots) => Promise<unknown>): Promise<void> {
    const request = this.selected()?.mrequest;
    const detail = this.detail();
    if (!request || !detail) return;
    const page = this.pages.current();
    const isDone = await run(detail, slotsOfRequest(request));
    if (isDone) this.forget(request);
    // A logout on the page above closes this one too.
    if (this.pages.current() !== page || (await this.list.show(this.list.data()))) return;
    // What is still shown may be decided already.
    this.selectedId.set(undefined);
    this.loaded.set(new Map());
  }

  private forget(mrequest: EasRequest): void {
    const id = idOf({ mrequest });
    this.chosen.update((chosen) => new Map([...chosen].filter(([one]) => one !== id)));
  }

  private loadSelected(item: RequestListItem): void {
    void this.loadDetail(item, { load: this.selections });
  }

  private async loadDetail(item: RequestListItem, options: CallOptions): Promise<void> {
    const items = this.items();
    const slots = slotsOfRequest(item.mrequest ?? {});
    const { ok, reply } = await this.portal.call(
      () => this.management.viewRequest(requestCredential(slots)),
      options,
    );
    if (!ok || items !== this.items()) return;
    const detail = isAboutShifts(this.card) ? withoutCandidates(reply) : reply;
    this.loaded.update((details) => new Map(details).set(idOf(item), detail));
  }
}
