type Loads = readonly (() => Promise<unknown>)[];

/** What the first user meets after the login. It comes while they type, so that the home screen has only to be drawn. */
const HOME_CODE: Loads = [
  () => import('./area-routes'),
  () => import('@app/pages/home/widget-main/widget-main.page'),
  async () => (await import('@app/widgets/cards')).loadCards(),
  () => import('./menus/side-menu'),
  // The first one costs a browser more than a card of the home.
  async () => Intl.DateTimeFormat().resolvedOptions(),
  () => import('jose'),
];

/**
 * Everything that has to work when the network goes after the login. A browser cannot load code lazily then, so it is
 * loaded ahead. Add whatever the task screen opens with `import()`; what an entry imports statically comes with it.
 */
const OFFLINE_CODE: Loads = [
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

export const loadHomeCode = () => loadInTurn(HOME_CODE);
export const loadOfflineCode = () => loadInTurn(OFFLINE_CODE);

/** One entry after another, to leave the processor to the screen. */
async function loadInTurn(loads: Loads): Promise<void> {
  for (const load of loads) {
    // A browser remembers a failed import until the page is reloaded.
    if (!navigator.onLine)
      await new Promise((back) => addEventListener('online', back, { once: true }));
    await load().catch((error: unknown) => console.log('Not loaded ahead:', error));
  }
}
