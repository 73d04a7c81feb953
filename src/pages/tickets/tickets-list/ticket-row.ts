/*
 * Draws one ticket as a checkbox beside a button and turns taps on them into two separate outputs.
 * It keeps no selection of its own: the ticket and its tick come in from the parent, which answers
 * `toggled` by passing a new `ticked`. The chip's label and colour are derived from the ticket's
 * status.
 */
import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import type { Ticket } from '@app/domain/tickets/ticket';
import { statusColor, statusLabel } from '@app/domain/tickets/ticket-status';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** A ticket in the list. Tapping it opens it; its checkbox selects it. */
@Component({
  selector: 'app-ticket-row',
  imports: [TranslatePipe],
  host: { class: 'with-button' },
  template: `
    @let one = ticket();
    <label class="check">
      <input type="checkbox" [checked]="ticked()" (change)="toggled.emit()" />
      <span class="unseen">{{ one.ticketName }}</span>
    </label>
    <button type="button" class="row" (click)="opened.emit()">
      <span>
        <b [class.own]="one.assignedBy === one.assignedTo">{{ one.ticketName }}</b>
        @if (status().label) {
          <small>
            <span class="chip" [style.--state]="status().color">{{ status().label }}</span>
          </small>
        }
        <small>{{ 'supervisor.supRequestView.By' | translate }}: {{ one.assignedBy }}</small>
        <small>{{ 'task.taskReview.To' | translate }}: {{ one.assignedTo }}</small>
        <small>{{ 'task.taskList.Due' | translate }}: {{ one.due }}</small>
      </span>
      @if (one.firstImgAttachUrl; as url) {
        <img alt="" loading="lazy" [src]="url" />
      }
    </button>
  `,
  styles: `
    .check {
      position: relative;
      flex: none;
      align-self: stretch;
      width: 44px;
    }
    b {
      overflow-wrap: anywhere;
    }
    .own {
      color: var(--accent);
    }
    img {
      flex: none;
      width: 56px;
      height: 56px;
      border-radius: 8px;
      object-fit: cover;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TicketRow {
  readonly ticket = input.required<Ticket>();
  /**
   * The browser flips the checkbox on a tap before the parent has answered, and the binding writes
   * to it again only when this value changes. A parent that ignores `toggled` would leave the box
   * out of step.
   */
  readonly ticked = input.required<boolean>();
  readonly opened = output();
  readonly toggled = output();

  /**
   * Computed so that the template's repeated reads share one result per ticket. A status with an
   * empty label gets no chip, whatever its colour.
   */
  protected readonly status = computed(() => {
    const { status } = this.ticket();
    return { label: statusLabel(status), color: statusColor(status) };
  });
}
