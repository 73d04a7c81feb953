/*
 * Declares the portal calls of the journal as fields that share one PortalService. Each names its
 * call and, where needed, what the reply has to contain.
 */
import { Injectable } from '@angular/core';
import { PortalService, RECEIPT } from '@app/providers/portal/portal-service';

/**
 * The constant types keep the list names as literals, so that the reply's type can be derived from
 * them.
 */
const ROWS = { lists: ['journalViewList', 'mobileJournalItemList'] } as const;
const VIEW = { lists: ['journalViewList'] } as const;

/** The client of the supervisor's journal. */
@Injectable({ providedIn: 'root' })
export class JournalService {
  /**
   * Has to stay above the calls, since fields are initialised in order and those below use it.
   */
  private readonly service = new PortalService('/mobileJournalLogServer');

  readonly enterJournalLog = this.service.read('enterJournalLog', ROWS);
  readonly getFilePathForJournal = this.service.read('getFilePathForJournal', RECEIPT);

  readonly reviewForSelectedItem = this.service.read('reviewForSelectedItem', {
    isValid: ({ selectedMobileJournalItem }) => !!selectedMobileJournalItem,
  });
  readonly reviewManyRowsForSelectedItem = this.service.read(
    'reviewManyRowsForSelectedItem',
    RECEIPT,
  );
  /**
   * Made with `change`, unlike the `read` of its near namesake `reviewForSelectedItem`.
   */
  readonly reviewForSelectedItemReal = this.service.change('reviewForSelectedItemReal', RECEIPT);

  readonly getJournalFilterDataById = this.service.read('getJournalFilterDataById', VIEW);
  readonly initBeforeAddNewView = this.service.read('initBeforeAddNewView', VIEW);
  readonly findAllDeptList = this.service.read('findAllDeptList');
  readonly findallAssociateListBySelectedOrgs = this.service.read(
    'findallAssociateListBySelectedOrgs',
  );
  readonly saveNewView = this.service.change('saveNewView', VIEW);
  readonly viewWithViewTemp = this.service.read('viewWithViewTemp', ROWS);
}
