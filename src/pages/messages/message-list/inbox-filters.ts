/*
 * Shows the current filters of the inbox on three buttons and changes them through a page or a
 * choice. Days, text and types live in the request of the shared MailBoxes, from which the labels
 * are derived, and changes go back there. The status is different: it is a model that belongs to
 * the parent and is only set here. Dismissing a page or choice leaves everything as it was.
 */
import { Component, computed, inject, model } from '@angular/core';
import { getSelectLabels } from '@app/common/choice-labels';
import { text } from '@app/common/text';
import { Choices } from '@app/components/controls/choices';
import { FilterButton } from '@app/components/controls/filter-button';
import { chosenTypes, typeChoices } from '@app/domain/messages/box-filter';
import type { StatusFilter } from '@app/domain/messages/mail-list';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { MailBoxes } from './mail-boxes';

/**
 * Supplies the label on the button as well as the options of the choice, which appear in the order
 * written here. The Record type requires a label for every status.
 */
const STATUS_LABELS: Record<StatusFilter, string> = {
  all: 'common.all',
  read: 'common.read',
  unread: 'additionalTranslation.unread',
};

/** The buttons that filter the inbox by date and text, by read or unread, and by message type. */
@Component({
  selector: 'app-inbox-filters',
  imports: [FilterButton, TranslatePipe],
  host: { style: 'display: contents' },
  template: `
    <button [appFilter]="isNarrowed()" (click)="openFilter()"></button>
    <button class="btn" [class.primary]="status() !== 'all'" (click)="chooseStatus()">
      <span class="unseen">{{ 'dashboard.dsReviewRequests.Status' | translate }}:</span>
      {{ statusLabels[status()] | translate }}
    </button>
    @if (types().length) {
      <button class="btn types" [class.primary]="!!typeLabel()" (click)="chooseTypes()">
        <span class="one-line">
          {{ typeLabel() || ('dashboard.dsReviewRequests.Type' | translate) }}
        </span>
      </button>
    }
  `,
  styles: `
    .btn {
      flex: 1 1 auto;
      padding-inline: 8px;
    }
    .types {
      flex-basis: 6rem;
      min-width: 0;
    }
  `,
})
export class InboxFilters {
  /**
   * Setting it notifies the parent through the two-way binding. No request is made here for the
   * status.
   */
  readonly status = model.required<StatusFilter>();

  protected readonly boxes = inject(MailBoxes);
  private readonly choices = inject(Choices);
  private readonly pages = inject(Pages);

  protected readonly statusLabels = STATUS_LABELS;
  /**
   * Derived from the request, so the button for types disappears when the request offers none.
   */
  protected readonly types = computed(() => typeChoices(this.boxes.request()));
  private readonly chosen = computed(() => chosenTypes(this.boxes.request()));
  /**
   * Whether the inbox is filtered by days or text. Message types are not included, as they have a button of their own.
   */
  protected readonly isNarrowed = computed(() => {
    // The first day is enough to detect a range, as the filter page fills the last day only
    // together with the first.
    const { paramString3: search, paramString4: firstDay } = this.boxes.request();
    return !!(search || firstDay);
  });
  /**
   * Up to two types are named and more are counted: with three chosen, the text gets the count 3.
   * If the label is empty, the template shows the general word for type and does not highlight the
   * button.
   */
  protected readonly typeLabel = computed(() => {
    const count = this.chosen().length;
    return count > 2
      ? text('message.messageList.typeCount', { count })
      : getSelectLabels(this.types(), this.chosen());
  });

  protected async openFilter(): Promise<void> {
    const { request, unfiltered } = this.boxes;
    // Read once, so that the page and the fallback below use the same request, even if it changes
    // while the page is open.
    const credential = request();
    const inbox = await this.pages.open('message-list-filter', {
      messageBox: 'inbox',
      credential,
      unfiltered,
    });
    // The credential of the answer carries the applied conditions. Storing it with the mails keeps
    // the labels and the next filter page in line with what is listed.
    if (inbox) this.boxes.takeFiltered(inbox, inbox.credential ?? credential);
  }

  protected async chooseStatus(): Promise<void> {
    const items = Object.entries(STATUS_LABELS).map(([value, key]) => ({
      value: value as StatusFilter,
      label: text(key),
    }));
    const options = { title: 'dashboard.dsReviewRequests.Status', ok: 'common.Done' };
    const status = await this.choices.choose(items, this.status(), options);
    // "all" is a non-empty string and passes this check, so choosing it does lift the filter.
    if (status) this.status.set(status);
  }

  protected async chooseTypes(): Promise<void> {
    const options = { title: 'dashboard.dsReviewRequests.Type', ok: 'common.Done' };
    const ids = await this.choices.chooseSeveral(this.types(), this.chosen(), options);
    // An empty list is truthy, so deselecting every type is applied as well and not mistaken for a
    // dismissal.
    if (ids) await this.boxes.filterByTypes(ids);
  }
}
