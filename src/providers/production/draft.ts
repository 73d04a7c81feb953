import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { onBackButton } from '@app/device/app';
import { type ImsStore, type LinkParameters, storesOf } from '@app/domain/production/store-list';
import type { SummaryProfile } from '@app/domain/production/summary';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsDeepLink } from './ims-deep-link';

/** Above the app's own Back, below that of menus and overlays. */
const BACK_PRIORITY = 20;

/** One production task, shared by its pages: the store, the records, and the way out. */
export class Draft<R = never> {
  private readonly deepLink = inject(ImsDeepLink);
  private readonly home = inject(HomeNavigation);
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);
  private readonly list = signal<readonly R[]>([]);
  private isUnsent = false;
  /** The list begins empty because the server's open records could not be loaded. A save would replace them. */
  lacksSaved = false;

  readonly isDeepLink: boolean;
  readonly stores = signal<readonly ImsStore[]>([]);
  /** Undefined for a user without stores. */
  readonly orgId = signal<number | undefined>(undefined);
  readonly store = computed(() =>
    this.stores().find(({ orgId }) => isSameValue(orgId, this.orgId())),
  );
  readonly records = this.list.asReadonly();

  constructor(
    parameters: LinkParameters,
    /** For tasks that end on the common summary page. */
    readonly summary?: SummaryProfile<R>,
  ) {
    this.isDeepLink = parameters.isDeepLink;
    this.stores.set(storesOf(parameters));
    this.orgId.set(this.stores().at(0)?.orgId);
  }

  /** The records as the server has them: nothing is lost when they are dropped. */
  load(records: readonly R[]): void {
    this.list.set(records);
    this.isUnsent = false;
    this.lacksSaved = false;
  }

  /** Open records that came late, before those that were made meanwhile. */
  joinSaved(saved: readonly R[]): void {
    const made = this.list();
    this.load([...saved, ...made]);
    this.isUnsent = made.length > 0;
  }

  update(change: (records: readonly R[]) => readonly R[]): void {
    this.list.update(change);
    this.isUnsent = true;
  }

  /** The server does not have the records as they are now. */
  isChanged(): boolean {
    return this.isUnsent;
  }

  /**
   * Records belong to their store, so another one starts empty, after a question if unsent ones would be lost.
   * `hasMore` tells of unsent input that the page holds beside the records. True when the store has changed.
   */
  async changeStore(orgId: number, hasMore = false): Promise<boolean> {
    if (isSameValue(orgId, this.orgId())) return false;
    if (!(await this.mayDrop('ImsTask.Store.ChangeQuestion', hasMore))) return false;
    this.orgId.set(orgId);
    this.load([]);
    return true;
  }

  /** Back on the task's first page. Its other pages close like any page, and stay in the app. */
  async goBack(): Promise<void> {
    if (await this.handBack()) await this.pages.back();
  }

  /** Exit, and the end of a task that was sent, from any of its pages. */
  async goHome(): Promise<void> {
    if (await this.handBack()) await this.home.navigateToHomeDashboard();
  }

  /** Back and Exit on a page whose records are only on the device: they ask first. `hasMore` as in `changeStore`. */
  async leave(way: 'goBack' | 'goHome', hasMore = false): Promise<void> {
    if (await this.mayDrop('common.leaveUnsent', hasMore)) await this[way]();
  }

  private async mayDrop(question: string, hasMore: boolean): Promise<boolean> {
    const wouldLose = hasMore || (this.isUnsent && this.list().length > 0);
    return !wouldLose || this.uiTool.confirm(question, { danger: true });
  }

  private async handBack(): Promise<boolean> {
    return !this.isDeepLink || this.deepLink.finishDeepLinkFlow();
  }
}

@Injectable({ providedIn: 'root' })
class OpenDraft {
  draft?: unknown;
}

/** For a field initializer of the task's first page. The draft ends with that page, so open the others on top of it. */
export function beginDraft<R = never>(
  parameters: LinkParameters,
  summary?: SummaryProfile<R>,
): Draft<R> {
  const open = inject(OpenDraft);
  const draft = (open.draft = new Draft<R>(parameters, summary));
  inject(DestroyRef).onDestroy(() => {
    if (open.draft === draft) open.draft = undefined;
  });
  if (draft.isDeepLink) whileShown(() => onBackButton(BACK_PRIORITY, () => draft.goBack()));
  return draft;
}

/** For a field initializer of the task's other pages. */
export function currentDraft<R = never>(): Draft<R> {
  const { draft } = inject(OpenDraft);
  if (!draft) throw new Error('No production task is open.');
  return draft as Draft<R>;
}
