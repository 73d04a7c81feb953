import { appState, hasPermission } from '@app/common/app-state';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';

/** Whose tasks a clipboard shows. */
export const Scope = { TEAM: '0', UNASSIGNED: '1', MINE: '2' } as const;
export type Scope = (typeof Scope)[keyof typeof Scope];

/**
 * Whether a task belongs to a scope. The portal sets `isStar` on a task that is assigned, and `isFeedback` to false on
 * somebody else's.
 */
const BELONGS: Record<Scope, (task: TaskListItem) => boolean> = {
  [Scope.MINE]: ({ isStar, isFeedback }) => !(isStar && isFeedback === false),
  [Scope.UNASSIGNED]: ({ isStar }) => !isStar,
  [Scope.TEAM]: () => true,
};

/** Without a scope, all tasks match. */
export function taskInScopes(task: TaskListItem, scopes: readonly Scope[]): boolean {
  return !scopes.length || scopes.some((scope) => BELONGS[scope](task));
}

/** The scopes on offer. The classic board begins with the first, which for a manager is the widest. */
export function offeredScopes({ hasTeamView = false, isManager = false }): Scope[] {
  const scopes = [Scope.MINE, Scope.UNASSIGNED, ...(hasTeamView ? [Scope.TEAM] : [])];
  return isManager ? scopes.reverse() : scopes;
}

/** The team view of the clipboard is for users with the permission who work at store level or below. */
export function canShowClipboardTeamView(): boolean {
  const { currentOrgLevel, unitOrgLevel } = appState.userInfo ?? {};
  const isAllowed = hasPermission('MOBILE_SHOW_TEAM_VIEW_CLIPBOARD');
  return isAllowed && !!currentOrgLevel && !!unitOrgLevel && currentOrgLevel >= unitOrgLevel;
}
