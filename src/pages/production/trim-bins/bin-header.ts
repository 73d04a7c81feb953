/*
 * Shows the page title and, below it, a toolbar with the number of cases in the bin, the scans
 * still pending and the bin's name. All of it is read from the current filling, so the header
 * needs no inputs.
 */
import { Component } from '@angular/core';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { RecordCount } from '@app/components/production/record-count';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentFilling } from './bin-filling';

/** The header of every page on which a bin is filled. */
@Component({
  selector: 'ion-header[appBinHeader]',
  imports: [CommonHeader, IonToolbar, RecordCount, TranslatePipe],
  host: { role: 'banner' },
  template: `
    <app-common-header
      customBack
      [title]="'additionalTranslation.ManageTrimbins' | translate"
      [haveEndButton]="false"
      (backEvent)="filling.askAndExit()"
    />
    <ion-toolbar>
      <p
        [appRecordCount]="filling.count()"
        [pendingScans]="filling.scans.pending()"
        [note]="filling.bin()?.name"
      ></p>
    </ion-toolbar>
  `,
})
export class BinHeader {
  /**
   * Looked up when the header is constructed. On the first page that is after the page's own
   * fields have called `beginFilling()`.
   */
  protected readonly filling = currentFilling();
}
