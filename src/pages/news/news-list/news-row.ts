/*
 * Displays one post of the list as an entry with subject, summary and a line of marks. Everything
 * but the read state is derived from the post, so a new post object updates the row. The row does
 * not open anything itself: it passes a tap on to the page. The summary is limited twice, by a
 * number of characters here and by two lines in the styles, which cut off what is still too long
 * on a narrow screen.
 */
import { Component, computed, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { attachOutline, statsChartOutline, warningOutline } from 'ionicons/icons';
import { NewsEntry } from '@app/components/news/news-entry';
import type { NewsPost } from '@app/domain/news/message-board';
import { newsSummary } from '@app/domain/news/news-preview';
import { newsAge } from '@app/domain/news/send-date';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ReactionCounts } from '../reaction-counts';

/** The number of characters that fill two lines on a tablet. */
const MAX_SUMMARY_LENGTH = 200;

/** A post in the news list. */
@Component({
  selector: 'app-news-row',
  imports: [IonIcon, NewsEntry, ReactionCounts, TranslatePipe],
  template: `
    <app-news-entry [post]="post()" (chosen)="chosen.emit()">
      <b [style.font-weight]="isRead() ? 400 : null">{{ post().subject }}</b>
      <small class="summary">{{ summary() }}</small>
      <small class="marks">
        @if (!isRead()) {
          <span class="chip" style="--state: var(--accent)">{{ 'news.unread' | translate }}</span>
        }
        <span>{{ details() }}</span>
        @for (mark of marks(); track mark.label) {
          <span role="img" [class.error]="mark.isAlarm" [attr.aria-label]="mark.label | translate">
            <ion-icon [icon]="mark.icon" />
          </span>
        }
        <app-reaction-counts [post]="post()" />
      </small>
    </app-news-entry>
  `,
  styles: `
    :host {
      display: block;
    }
    .summary {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
    .marks {
      display: flex;
      flex-wrap: wrap;
      gap: 0 8px;
      align-items: center;
    }
    ion-icon {
      display: block;
      font-size: 1.8rem;
    }
  `,
})
export class NewsRow {
  readonly post = input.required<NewsPost>();
  /**
   * Comes from the parent and not from the post, so the row can turn read without a new post
   * object.
   */
  readonly isRead = input.required<boolean>();
  readonly chosen = output();

  protected readonly summary = computed(() => newsSummary(this.post(), MAX_SUMMARY_LENGTH));
  /**
   * Missing parts are dropped before joining, so a post without a section name shows its age with
   * no dangling dot.
   */
  protected readonly details = computed(() =>
    [newsAge(this.post()), this.post().msgDspSectionTypeName].filter(Boolean).join(' · '),
  );
  /**
   * Lists the candidates in display order and keeps those whose `holds` is truthy. A post with a
   * poll and 2 files that is no emergency gets the poll mark and then the file mark; an empty file
   * list has length 0 and gives none. Labels must stay distinct, because the template tracks by
   * them. The icons are passed as data and not by name, so they need no registration.
   */
  protected readonly marks = computed(() => {
    const { emergencyNotification, pollExistence, attachments } = this.post();
    return [
      {
        holds: emergencyNotification,
        icon: warningOutline,
        label: 'news.emergency',
        isAlarm: true,
      },
      { holds: pollExistence, icon: statsChartOutline, label: 'news.poll' },
      { holds: attachments?.length, icon: attachOutline, label: 'news.hasFiles' },
    ].filter(({ holds }) => holds);
  });
}
