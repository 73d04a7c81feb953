import { appState } from '@app/common/app-state';
import { getJsonRequestOptionsForIms } from '@app/common/request-options';
import { isRecord, Refusal } from '@app/domain/portal/reply-check';
import { PortalService } from '@app/providers/portal/portal-service';

/** The production record server, for a client's field initializer. Operations reject unless `msg` is "success". */
export function imsService(): PortalService<'/mob'> {
  return new PortalService('/mob', {
    http: () => getJsonRequestOptionsForIms(appState.userInfo?.imsToken ?? '', 'application/json'),
    errorField: 'msg',
    successText: 'success',
  });
}

export const FORM = { encoding: 'form' } as const;
/** For a lookup, whose reply is useless without the item. */
export const LOOKUP = { ...FORM, isValid: ({ info }: { info: unknown }) => isRecord(info) };

/** Older servers lack some operations. */
export function isNotFound(error: unknown): boolean {
  const { status, statusCode } = (error ?? {}) as { status?: unknown; statusCode?: unknown };
  return (status ?? statusCode) === 404;
}

export function isTransportFailure(error: unknown): boolean {
  return !(error instanceof Refusal);
}

/** For `catch`: `newer(request).catch(fallBack(isNotFound, () => older(request)))`. */
export function fallBack<Reply>(
  applies: (error: unknown) => boolean,
  request: () => Promise<Reply>,
): (error: unknown) => Promise<Reply> {
  return (error) => (applies(error) ? request() : Promise.reject(error));
}
