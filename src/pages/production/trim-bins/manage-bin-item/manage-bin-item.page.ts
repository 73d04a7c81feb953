import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { addIcons } from 'ionicons';
import { barcodeOutline, trashOutline } from 'ionicons/icons';
import { getCurrentDateString } from '@app/common/dates/control-texts';
import { IonFooter, IonHeader } from '@app/components/controls/page-bars';
import { CaseFormFields } from '@app/components/production/case-form';
import { NoRecords } from '@app/components/production/no-records';
import { RecordCount } from '@app/components/production/record-count';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { caseForm } from '@app/domain/production/trim-bins/bin-item';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ScanSession } from '@app/providers/production/scan-session';
import { BinActions } from '../bin-actions';
import { currentFilling } from '../bin-filling';

/** The cases of a bin, one at a time: the next label files the one that is shown. */
@Component({
  selector: 'app-manage-bin-item',
  imports: [
    CaseFormFields,
    CommonHeader,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    NoRecords,
    RecordCount,
    TranslatePipe,
  ],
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
  private readonly actions = inject(BinActions);

  protected readonly filling = currentFilling();
  protected readonly scans = new ScanSession((code) => this.filling.take(code));
  protected readonly today = getCurrentDateString();
  protected readonly form = computed(() => {
    const item = this.filling.open.item();
    return item && caseForm(item);
  });

  constructor() {
    addIcons({ barcodeOutline, trashOutline });
  }

  protected exit(): Promise<void> {
    return this.actions.askAndExit(this.filling.count());
  }
}
