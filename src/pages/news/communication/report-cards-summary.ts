/*
 * Shows the report cards as a row of figures, each with a coloured name, a value and a label. The
 * loaded reply feeds one computed list, which supplies the figures, the count and the card's
 * state. The loader in turn falls back on that list, so the two fields refer to each other.
 */
import { Component, computed, inject } from '@angular/core';
import { cardColorOf, type ReportCard } from '@app/domain/reports/report-card';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Modules } from '@app/providers/navigation/modules.service';
import { ReportCards } from '@app/providers/reports/report-cards';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { CardLoad } from './card-load';

/** The figures of the report cards. */
@Component({
  selector: 'app-report-cards-summary',
  imports: [CardFrame, TranslatePipe],
  template: `
    @let heading = 'common.reportCard' | translate;
    <app-card-frame
      [heading]="heading"
      [count]="cards().length"
      [open]="openList"
      [state]="reply.stateWith(cards())"
      [none]="'home.hub.noReportCards' | translate"
      (retry)="reply.refresh()"
    >
      <div class="strip" role="group" tabindex="0" [attr.aria-label]="heading">
        @for (card of cards(); track $index) {
          <div>
            <small>
              <span class="chip" [style.--state]="cardColorOf(card)">
                {{ card.cardCalName }}
              </span>
            </small>
            <b class="figure large">{{ card.cardValue }}</b>
            <small>{{ card.cardLable }}</small>
          </div>
        }
      </div>
    </app-card-frame>
  `,
  styles: `
    .strip {
      gap: 24px;
    }
    .strip > div {
      display: grid;
    }
  `,
})
export class ReportCardsSummary {
  private readonly modules = inject(Modules);
  private readonly reportCards = inject(ReportCards);

  /**
   * If the search yields null or undefined, the cards at hand are returned again, so earlier
   * figures stay; on a first load that is an empty list. The list is read after the await, when
   * the field below has been set, even if a load starts during construction.
   */
  protected readonly reply = new CardLoad(
    async () => (await this.reportCards.find()) ?? this.cards(),
  );
  /**
   * Before the first reply the list is empty rather than undefined, so the template can loop over
   * it and count it.
   */
  protected readonly cards = computed((): readonly ReportCard[] => this.reply.data() ?? []);
  protected readonly openList = () => this.modules.open('report-card-list');
  protected readonly cardColorOf = cardColorOf;
}
