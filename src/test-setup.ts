import { appState } from '@app/common/app-state';

/** The files that one worker runs share the app's state: what a file leaves there must not reach the next one. */
const { userInfo, configurationOverrides, isAndroid, isIOS, isNative, language, local } = appState;

beforeAll(() => {
  Object.assign(appState, { userInfo, configurationOverrides, isAndroid, isIOS, isNative });
  Object.assign(appState, { language, local });
  appState.SingletonConfigMap.clear();
});

/** What still loads after the last test of a file, as the overlays of `UiTool` do, would fail the whole run. */
afterAll(() => vi.dynamicImportSettled());

/** On a busy machine a test of a whole sheet or file takes seconds. */
vi.setConfig({ testTimeout: 20_000 });
