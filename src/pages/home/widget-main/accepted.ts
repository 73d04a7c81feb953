import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The reply, unless the portal has refused: then its words are the error. For steps that build on each other. */
export async function accepted<T extends PortalReply>(request: Promise<T>): Promise<T> {
  const reply = await request;
  if (reply.message) throw new Error(reply.message);
  return reply;
}
