/*
 * Draws a card for each entry of the preview list that the opening page passes in, and requests no
 * data itself. An entry without an attachment keeps its card and its texts, but gets no image
 * element. Images load lazily, so a long list does not fetch all of them at once. Entries are
 * tracked by their index, which is enough because the list is read once and never replaced here.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/** The pictures from the answers of some tickets. */
@Component({
  selector: 'app-ticket-preview',
  imports: [CommonHeader, IonContent, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'tickets.ticketpreview.ticketPreview' | translate" />
    </ion-header>
    <ion-content>
      @for (item of items; track $index) {
        <article class="card" tabindex="0">
          @if (item.attachment) {
            <img loading="lazy" [src]="item.attachment" [alt]="item.question ?? ''" />
          }
          <h2>{{ item.ticketName }}</h2>
          <dl class="facts">
            <dt>{{ 'tickets.ticketpreview.Question' | translate }}</dt>
            <dd>{{ item.question }}</dd>
            <dt>{{ 'tickets.ticketpreview.Actor' | translate }}</dt>
            <dd>{{ item.actor }}</dd>
            <dt>{{ 'tickets.ticketpreview.UploadDate' | translate }}</dt>
            <dd>{{ item.uploadDate }}</dd>
            <dt>{{ 'tickets.ticketfilter.tags' | translate }}</dt>
            <dd>{{ item.tag }}</dd>
          </dl>
        </article>
      } @empty {
        <p class="banner">{{ 'tickets.ticketpreview.none' | translate }}</p>
      }
    </ion-content>
  `,
  styles: `
    img {
      display: block;
      width: 100%;
      max-height: 60vh;
      border-radius: 8px;
      object-fit: contain;
    }
    .facts {
      margin-top: 8px;
    }
  `,
})
export class TicketPreviewPage {
  /**
   * The parameter is a record that wraps the list under the same name. A missing inner list
   * becomes an empty one, so the template shows its "none" text; the outer record has to exist.
   */
  protected readonly items = currentPage('ticket-preview').parameters.previewList.previewList ?? [];
}
