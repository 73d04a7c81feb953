import type { PortalReply } from '@app/domain/portal/portal-reply';
import type { Call } from '@app/domain/portal/services';
import type { Credential } from '@app/domain/session/credential';
import type { JournalData } from './journal';
import type { JournalFilterData } from './views';

export interface JournalFile extends PortalReply {
  /** The address of the file, if the portal provides it. */
  filePath?: string | null;
}

/** The supervisor's journal and its views. */
export interface JournalOperations {
  /** `paramLong2` is the view to list. */
  enterJournalLog: Call<Credential, JournalData>;
  getFilePathForJournal: Call<JournalData, JournalFile>;

  /** The detail of a row. */
  reviewForSelectedItem: Call<JournalData, JournalData>;
  /** Opens the review of a row. */
  reviewManyRowsForSelectedItem: Call<JournalData, JournalData>;
  /** Stores the review. */
  reviewForSelectedItemReal: Call<JournalData, JournalData>;

  getJournalFilterDataById: Call<JournalFilterData, JournalFilterData>;
  initBeforeAddNewView: Call<JournalFilterData, JournalFilterData>;
  findAllDeptList: Call<JournalFilterData, JournalFilterData>;
  findallAssociateListBySelectedOrgs: Call<JournalFilterData, JournalFilterData>;
  saveNewView: Call<JournalFilterData, JournalFilterData>;
  /** The rows of a view that is not saved. */
  viewWithViewTemp: Call<JournalFilterData, JournalData>;
}
