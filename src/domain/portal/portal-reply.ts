/** The names under which the portal's services report an error; each operation uses one of them. */
export type ErrorField = 'message' | 'msg' | 'errorMsg' | 'errorMSG' | 'errorMessage';

/** What every reply of the portal has in common: the error field of its operation is empty on success. */
export type PortalReply = { [field in ErrorField]?: string | null } & {
  /** Logins and role switches say whether they were accepted. */
  successful?: boolean;
};
