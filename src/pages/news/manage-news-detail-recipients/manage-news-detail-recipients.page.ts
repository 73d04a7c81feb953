/*
 * Shows the recipients of a post in two tables of three columns each. Both tables run over the
 * same rows in the same order, so the first row of one and the first row of the other describe the
 * same entry. The page loads nothing itself: it displays the post it was opened with.
 */
import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { NewsRecipientRow } from '@app/domain/news/manage-news';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';

/**
 * Each inner array is one table, and its order is the order of the columns. The first column is
 * given 38 % of the width by the styles, and the other two share the rest. The field also serves
 * as the key for tracking, so it must not occur twice in one table.
 */
const TABLES: { label: string; field: keyof NewsRecipientRow }[][] = [
  [
    { label: 'common.org', field: 'selectedOrgsStr' },
    { label: 'common.orglevel', field: 'selectedOrgLevel' },
    { label: 'common.orgtype', field: 'selectedOrgTypesStr' },
  ],
  [
    { label: 'common.position', field: 'selectedPositionsStr' },
    { label: 'supervisor.messageRecipients.Cluster', field: 'orgClustersStr' },
    { label: 'supervisor.messageRecipients.Qualification', field: 'qualificationStr' },
  ],
];

/** The recipients of a post, by organization and position. */
@Component({
  selector: 'app-manage-news-detail-recipients',
  imports: [CommonHeader, IonContent, PageHeader, TranslatePipe],
  template: `
    <ion-header>
      <app-common-header [title]="'common.manageNews' | translate" />
    </ion-header>
    <ion-content>
      <h1>{{ 'supervisor.messageDetail.Recipients' | translate }}</h1>
      @for (columns of tables; track $index) {
        <table class="table">
          <thead>
            <tr>
              @for (column of columns; track column.field) {
                <th scope="col">{{ column.label | translate }}</th>
              }
            </tr>
          </thead>
          <tbody>
            @for (row of rows; track $index) {
              <tr>
                @for (column of columns; track column.field) {
                  <td>{{ row[column.field] }}</td>
                }
              </tr>
            }
          </tbody>
        </table>
      }
    </ion-content>
  `,
  styles: `
    table {
      table-layout: fixed;
    }
    table th {
      white-space: normal;
    }
    th:first-child {
      width: 38%;
    }
    table tr > :last-child {
      padding-inline-end: 0;
    }
  `,
})
export class ManageNewsDetailRecipientsPage {
  /**
   * Has to stay above the rows, because fields are initialized from top to bottom and the rows
   * read it.
   */
  private readonly post = currentPage('manage-news-detail-recipients').parameters.requestDetailData;

  protected readonly tables = TABLES;
  /**
   * A post without a recipient list gives two tables with headings and no rows.
   */
  protected readonly rows = this.post.mobileMessageRecipientList ?? [];
}
