/*
 * Lists messages from the task data of the home, and serves two kinds of container with the same
 * card. The xhtml value of the container picks the list, and the state of the card is derived from
 * the picked list. Retry reloads the tasks of the home, since nothing is loaded here.
 */
import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** The messages that wait for an approval, or those that are sent, where the portal lists them. */
@Component({
  selector: 'app-message-list-container',
  imports: [CardFrame, TranslatePipe],
  template: `
    <app-card-frame
      [heading]="name()"
      [open]="openList"
      [state]="state()"
      [none]="'news.none' | translate"
      [reason]="home.tasks.reason()"
      (retry)="home.tasks.refresh()"
    >
      @for (row of rows(); track $index) {
        <div class="row">
          <span class="avatar" aria-hidden="true">{{ row.desc?.trim()?.at(0) }}</span>
          <span>
            <b>{{ 'common.subject' | translate }}-{{ row.name }}</b>
            <small>{{ row.desc }}</small>
          </span>
          <span class="end">
            <small>{{ row.desc2 }}</small>
            <small>{{ row.desc7 }}</small>
          </span>
        </div>
      }
    </app-card-frame>
  `,
  styles: `
    .row > .end {
      flex: none;
      text-align: end;
    }
  `,
})
export class MessageListContainer extends HomeContainer {
  private readonly modules = inject(Modules);

  /**
   * The empty object lets the destructuring work before any data has arrived; the result is then
   * undefined. Any xhtml value other than 'ApproveMessages' gets the monitored messages.
   */
  protected readonly rows = computed(() => {
    const { approveMessageList, monitorMessageList } = this.home.tasks.data() ?? {};
    const isApproval = this.container().xhtml === 'ApproveMessages';
    return isApproval ? approveMessageList : monitorMessageList;
  });
  /**
   * An empty list is truthy and so still goes to stateWith. If the list is missing altogether, the
   * plain state of the tasks counts.
   */
  protected readonly state = computed(() => {
    const { tasks } = this.home;
    const rows = this.rows();
    return rows ? tasks.stateWith(rows) : tasks.state();
  });
  protected readonly openList = () => this.modules.open('manage-news-list');
}
