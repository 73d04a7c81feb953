/** The names under which the portal's services report an error; each operation uses one of them. */
export type ErrorField = 'message' | 'msg' | 'errorMsg' | 'errorMSG' | 'errorMessage';

/** The fields that all replies share. The operation's error field is empty on success. */
export type PortalReply = { [field in ErrorField]?: string | null } & {
  /** Logins and role switches say whether they were accepted. */
  successful?: boolean;
};
