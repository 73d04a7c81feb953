/** What still loads after the last test of a file, as the overlays of `UiTool` do, would fail the whole run. */
afterAll(() => vi.dynamicImportSettled());

/** On a busy machine a test of a whole sheet or file takes seconds. */
vi.setConfig({ testTimeout: 20_000 });
