import type { UiTool } from '@app/providers/ui/ui-tool';

/** For a chosen reason without a tick: it approves nothing, and the portal answers as if it had. Resolves with nothing when cancelled. */
export function askToApprove(uiTool: UiTool): Promise<'approve' | 'send' | undefined> {
  return uiTool.ask({
    title: 'supervisor.ta.exceptionApprove.Approve',
    message: 'timesheet.notTicked',
    answers: { approve: 'timesheet.approveToo', send: 'timesheet.sendAsItIs' },
  });
}
