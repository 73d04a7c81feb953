/*
 * Shows the offered kinds of request as tiles and closes with the one that is tapped.
 * `RequestPages.create` passes the kinds in and waits for the result: a kind leads on to its form,
 * while cancelling gives nothing and ends the creation.
 */
import { Component, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { text } from '@app/common/text';
import type { OfferedKind, RequestKind } from '@app/domain/requests/request-kinds';
import { requestTypeIcon } from '@app/domain/requests/request-list';
import { Sheet } from '@app/providers/ui/sheets';

/** Which kind of request to begin: the first tap chooses. */
@Component({
  selector: 'app-request-tab-pop',
  imports: [IonIcon],
  template: `
    <section>
      <h2>{{ text('schedule.newRequest') }}</h2>
      <div class="kinds">
        @for (item of kinds(); track item.kind.type) {
          <button class="tile" (click)="confirm(item.kind)">
            <span class="tag"><ion-icon [src]="icon(item.kind.type)" /></span>
            {{ text(item.label) }}
          </button>
        }
      </div>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ text('common.cancel') }}</button>
      </div>
    </section>
  `,
  styles: `
    .kinds {
      display: grid;
      /* Three to a row, or two where large text would break the words. */
      grid-template-columns: repeat(auto-fill, minmax(max(10rem, 30%), 1fr));
      gap: 16px 8px;
    }
    .tile {
      width: 100%;
      font-size: 1.4rem;
    }
  `,
})
export class RequestTabSheet extends Sheet<RequestKind> {
  /**
   * Must be given on opening. The type of each kind is the tracking key in the template, so it has
   * to be unique within the list.
   */
  readonly kinds = input.required<readonly OfferedKind[]>();

  /**
   * Templates reach only members of their class, so the imported functions are held in fields.
   */
  protected readonly icon = requestTypeIcon;
  protected readonly text = text;
}
