/**
 * Everything that has to work when the network goes after the login. A browser cannot load code lazily then, so it is
 * loaded ahead. Add whatever the task screen opens with `import()`; what an entry imports statically comes with it.
 */
const OFFLINE_CODE: readonly (() => Promise<unknown>)[] = [
  () => import('@app/providers/ui/overlays'),
  () => import('@app/providers/tasks/task-opener'),
  () => import('@app/providers/tasks/offline-task-files'),
  () => import('@app/providers/tasks/offline-sync'),
  () => import('@app/pages/perform/task-question-list-v30/task-question-list-v30.page'),
  () => import('@app/pages/perform/task-question-list/task-question-list.page'),
  () => import('@app/pages/tasks/task-signature/task-signature.page'),
  () => import('@app/pages/tasks/task-percentage/task-percentage.page'),
  // Where a logout ends.
  () => import('@app/pages/session/login/login.page'),
  () => import('@app/pages/session/settings/settings.page'),
];

/** One entry after another, to leave the processor to the home screen. */
export async function loadOfflineCode(): Promise<void> {
  for (const load of OFFLINE_CODE) {
    // A browser remembers a failed import until the page is reloaded.
    if (!navigator.onLine)
      await new Promise((back) => addEventListener('online', back, { once: true }));
    await load().catch((error: unknown) => console.log('Not loaded for offline use:', error));
  }
}
