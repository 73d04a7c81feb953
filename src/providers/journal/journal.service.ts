import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

const ROWS = { lists: ['journalViewList', 'mobileJournalItemList'] } as const;
const VIEW = { lists: ['journalViewList'] } as const;

/** The client of the supervisor's journal. */
@Injectable({ providedIn: 'root' })
export class JournalService {
  private readonly service = new PortalService('/mobileJournalLogServer');

  readonly enterJournalLog = this.service.post('enterJournalLog', ROWS);
  readonly getFilePathForJournal = this.service.post('getFilePathForJournal', RECEIPT);

  readonly reviewForSelectedItem = this.service.post('reviewForSelectedItem', {
    isValid: ({ selectedMobileJournalItem }) => !!selectedMobileJournalItem,
  });
  readonly reviewManyRowsForSelectedItem = this.service.post(
    'reviewManyRowsForSelectedItem',
    RECEIPT,
  );
  readonly reviewForSelectedItemReal = this.service.post('reviewForSelectedItemReal', RECEIPT);

  readonly getJournalFilterDataById = this.service.post('getJournalFilterDataById', VIEW);
  readonly initBeforeAddNewView = this.service.post('initBeforeAddNewView', VIEW);
  readonly findAllDeptList = this.service.post('findAllDeptList');
  readonly findallAssociateListBySelectedOrgs = this.service.post(
    'findallAssociateListBySelectedOrgs',
  );
  readonly saveNewView = this.service.post('saveNewView', VIEW);
  readonly viewWithViewTemp = this.service.post('viewWithViewTemp', ROWS);
}
