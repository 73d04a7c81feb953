/*
 * Shows the live cases of the grind as rows, each with a menu to edit or delete it. It holds no
 * cases itself: the rows come from the signals of `GrindLog` and follow each change there. Editing
 * and deleting run in the queue of `GrindSteps`, in turn with the scans. Questions are asked
 * before a deletion enters that queue, so an unanswered one does not hold up the scanner.
 */
import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline } from 'ionicons/icons';
import { text } from '@app/common/text';
import { recordActions } from '@app/components/controls/record-actions';
import { formatPackDate } from '@app/domain/production/case-labels/pack-date';
import type { GrindLogEntry } from '@app/domain/production/grind/entry';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GrindLog } from './grind-log';
import { GrindSteps } from './grind-steps';
import { OpenCase } from './open-case';

/** The cases of the grind, to be edited or deleted. */
@Component({
  selector: 'app-grind-review',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <section>
      <div class="head">
        <h2>{{ 'ImsTask.Grind.Cases' | translate }}</h2>
        @if (log.draft.records().length) {
          <button type="button" class="link end" (click)="deleteAll()">
            {{ 'ImsTask.Button.DeleteAll' | translate }}
          </button>
        }
      </div>
      @for (entry of log.live(); track entry.timestamp) {
        <button type="button" class="row" (click)="offerActions(entry)">
          <b class="tag">
            {{ entry.weight.value }}
            <small>{{ entry.weight.unitName }}</small>
          </b>
          <span>
            <b>{{ entry.prodName.value }}</b>
            <small>
              {{
                'ImsTask.Case.Numbers'
                  | translate: { serial: entry.lot.value, est: entry.establishmentNumber.value }
              }}
            </small>
            <small>
              {{ 'ImsTask.Grind.Request.Primal.packDate.label' | translate }}:
              {{ formatPackDate(entry.date.value) }}
            </small>
            @if (log.isUnsent(entry)) {
              <small class="error">{{ 'ImsTask.Case.Unsent' | translate }}</small>
            }
          </span>
        </button>
      } @empty {
        <div class="row">
          <span class="tag"><ion-icon name="barcode-outline" /></span>
          <span>
            <b>{{ 'ImsTask.label.NoRecords' | translate }}</b>
          </span>
        </div>
      }
    </section>
  `,
})
export class GrindReview {
  private readonly open = inject(OpenCase);
  private readonly steps = inject(GrindSteps);
  private readonly uiTool = inject(UiTool);

  protected readonly log = inject(GrindLog);
  /**
   * A template reaches only members of its class, so the imported function needs a field.
   */
  protected readonly formatPackDate = formatPackDate;

  constructor() {
    addIcons({ barcodeOutline });
  }

  protected offerActions(entry: GrindLogEntry): Promise<void> {
    return this.uiTool.menu(
      String(entry.prodName.value),
      recordActions(
        () => this.steps.edit(entry),
        () => this.deleteOne(entry),
      ),
    );
  }

  protected async deleteAll(): Promise<void> {
    if (await this.uiTool.confirm('ImsTask.Grind.DeleteAll', { danger: true }))
      await this.delete(this.log.draft.records());
  }

  private async deleteOne(entry: GrindLogEntry): Promise<void> {
    const { prodName, weight, lot, establishmentNumber, date } = entry;
    // One message with a line for each part: a case named Chuck with 12.5 lb gives "Chuck | 12.5
    // lb" as its second line.
    const question = [
      text('ImsTask.Case.Delete'),
      `${prodName.value} | ${weight.value} ${weight.unitName}`,
      text('ImsTask.Case.Numbers', { serial: lot.value, est: establishmentNumber.value }),
      `${text('sensor.createSensor.Date')}: ${formatPackDate(date.value)}`,
    ].join('<br>');
    const options = {
      title: 'ImsTask.Grind.Request.modal.del.title',
      yes: 'common.delete',
      no: 'common.cancel',
      danger: true,
    };
    if (await this.uiTool.confirm(question, options)) await this.delete([entry]);
  }

  /**
   * Both ways of deleting end here, after the user has agreed.
   */
  private delete(entries: readonly GrindLogEntry[]): Promise<void> {
    return this.steps.run(async () => {
      // Compared by timestamp, which identifies a case even when the open one is an edited copy.
      // Without an open case the right side is undefined and matches no entry.
      const isOpen = entries.some(({ timestamp }) => timestamp === this.open.entry()?.timestamp);
      // The form is dropped only after the deletion has succeeded, so a failure leaves the open
      // case as it was. If it stayed open after a success, saving it would list the deleted case
      // again.
      if ((await this.log.delete(entries)) && isOpen) this.open.drop();
    });
  }
}
