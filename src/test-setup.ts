import { appState } from '@app/common/app-state';
import { setTextLookup } from '@app/common/text';

/** The files that one worker runs share the app's state: what a file leaves there must not reach the next one. */
beforeAll(() => {
  appState.SingletonConfigMap.clear();
  setTextLookup(undefined);
  Object.assign(appState, { userInfo: null, configurationOverrides: {} });
  Object.assign(appState, { isAndroid: false, isIOS: false, isNative: false });
  Object.assign(appState, { language: 'en', local: 'en-US' });
});

/** They also share the document: a request that never ends would swallow the taps of the next file's tests. */
afterEach(() => {
  const isBlocked = !!globalThis.document?.querySelector('.busy');
  expect(isBlocked, 'A request of this test still blocks the screen.').toBe(false);
});

/** What still loads after the last test of a file, as the overlays of `UiTool` do, would fail the whole run. */
afterAll(() => vi.dynamicImportSettled());

/** On a busy machine a test of a whole sheet or file takes seconds. */
vi.setConfig({ testTimeout: 20_000 });
