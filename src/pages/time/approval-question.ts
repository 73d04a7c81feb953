import type { UiTool } from '@app/providers/ui/ui-tool';

/**
 * Asks whether to approve an exception for which the user has only selected a reason. The portal would ignore the
 * reason without reporting an error. Resolves with undefined if canceled.
 */
export function askToApprove(uiTool: UiTool): Promise<'approve' | 'send' | undefined> {
  return uiTool.ask({
    title: 'supervisor.ta.exceptionApprove.Approve',
    message: 'timesheet.notTicked',
    answers: { approve: 'timesheet.approveToo', send: 'timesheet.sendAsItIs' },
  });
}
