type Loads = readonly (() => Promise<unknown>)[];

/** What the home screen needs. It is loaded while the user types their password. */
const HOME_CODE: Loads = [
  () => import('./area-routes'),
  () => import('@app/pages/home/widget-main/widget-main.page'),
  async () => (await import('@app/widgets/cards')).loadCards(),
  () => import('./menus/side-menu'),
  // The first use of `Intl` takes a browser longer than drawing a home card.
  async () => Intl.DateTimeFormat().resolvedOptions(),
  () => import('jose'),
];

/**
 * Everything that must work when the network is lost after the login. A browser cannot load code lazily then, so it is
 * preloaded. Add whatever the task screen opens with `import()`; the static imports of an entry come with it.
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
  () => import('@app/pages/clipboard/clipboard-v30/clipboard-v30.page'),
  // The pages to which a logout leads.
  () => import('@app/pages/session/login/login.page'),
  () => import('@app/pages/session/settings/settings.page'),
];

export const loadHomeCode = () => loadInTurn(HOME_CODE);
export const loadOfflineCode = () => loadInTurn(OFFLINE_CODE);

/** Loads one entry after another, to leave the processor to the screen. */
async function loadInTurn(loads: Loads): Promise<void> {
  for (const load of loads) {
    // Waits for the network, since a browser remembers a failed import until the page is reloaded.
    if (!navigator.onLine)
      await new Promise((back) => addEventListener('online', back, { once: true }));
    await load().catch((error: unknown) => console.log('Not preloaded:', error));
  }
}
