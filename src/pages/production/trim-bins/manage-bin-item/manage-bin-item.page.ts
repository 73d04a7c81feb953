/*
 * Connects the case form to the filling that the pages of a bin share. Codes from the scan session
 * go to `filling.take()`, and whatever case is open afterwards is turned into form fields. The
 * page itself keeps no copy of the case, so leaving it loses nothing that the filling holds.
 */
import { Component, computed } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { barcodeOutline, trashOutline } from 'ionicons/icons';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { PageFooter } from '@app/components/controls/page-bars';
import { CaseFormFields } from '@app/components/production/case-form';
import { NoRecords } from '@app/components/production/no-records';
import { caseForm } from '@app/domain/production/trim-bins/bin-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ScanSession } from '@app/providers/production/scan-session';
import { currentFilling } from '../bin-filling';
import { BinHeader } from '../bin-header';

/** The cases of a bin, one at a time: the next label files the one that is shown. */
@Component({
  selector: 'app-manage-bin-item',
  imports: [BinHeader, CaseFormFields, IonContent, PageFooter, IonIcon, NoRecords, TranslatePipe],
  templateUrl: './manage-bin-item.page.html',
  styles: `
    .card {
      position: relative;
    }
    .card > .icon {
      position: absolute;
      inset-block-start: 0;
      inset-inline-end: 2px;
    }
  `,
})
export class ManageBinItemPage {
  protected readonly filling = currentFilling();
  protected readonly scans = new ScanSession((code) => this.filling.take(code));
  protected readonly today = getCurrentDateString();
  /**
   * Follows the open case: a scan or typed value that replaces the item gives a new form. With no
   * case open it is undefined, and there are no fields to show.
   */
  protected readonly form = computed(() => {
    const item = this.filling.open.item();
    return item && caseForm(item);
  });

  constructor() {
    addIcons({ barcodeOutline, trashOutline });
  }
}
