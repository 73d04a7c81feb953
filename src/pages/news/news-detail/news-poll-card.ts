/*
 * Presents a poll in one of two states, which `hasVoted` decides from the poll itself. The picked
 * answer goes back to the parent through the `chosen` model, and the parent sends it. Once the
 * parent passes in a poll with the user's vote, the results are computed from it, and the voters
 * for an answer can be opened in a sheet.
 */
import { Component, computed, inject, input, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { statsChartOutline } from 'ionicons/icons';
import { hasVoted, type NewsPoll, type PollResult, pollResults } from '@app/domain/news/poll';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheets } from '@app/providers/ui/sheets';
import { PolledAssociatesSheet } from './polled-associates.sheet';

/**
 * Shared by all cards of the running app, so that no two get the same id.
 */
let polls = 0;

/** A poll: its answers to choose from, and after the user's vote its results. */
@Component({
  selector: 'app-news-poll',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'card' },
  templateUrl: './news-poll-card.html',
  styles: `
    .head > ion-icon {
      margin: 0;
    }
    .result {
      display: grid;
      grid-template-columns: 1fr auto;
      gap: 4px 12px;
      align-items: baseline;
      width: 100%;
      min-height: 44px;
      padding: 0;
      opacity: 1;
    }
    .bar {
      grid-column: 1 / -1;
      height: 8px;
      border-radius: 4px;
      background: linear-gradient(var(--accent) 0 0) 0 / var(--share) no-repeat var(--line);
    }
    .check + .check {
      margin-top: 0;
    }
    .check > input {
      flex: none;
    }
  `,
})
export class NewsPollCard {
  readonly poll = input.required<NewsPoll>();
  /**
   * Stays undefined until an answer is picked. The parent can bind it both ways and so also reset
   * it.
   */
  readonly chosen = model<number>();

  private readonly sheets = inject(Sheets);

  /**
   * Incremented before use: the first card is `poll-1`, the next `poll-2`.
   */
  protected readonly id = `poll-${++polls}`;
  /**
   * A template cannot reach the global `Math`, so the function is offered as a member.
   */
  protected readonly round = Math.round;
  protected readonly isDecided = computed(() => hasVoted(this.poll()));
  /**
   * A poll without a response list counts as having 0 votes.
   */
  protected readonly total = computed(() => this.poll().responseList?.length ?? 0);
  protected readonly results = computed(() => pollResults(this.poll()));

  constructor() {
    addIcons({ statsChartOutline });
  }

  protected showRespondents({ respondents }: PollResult): void {
    void this.sheets.open(PolledAssociatesSheet, { responses: respondents });
  }
}
