/*
 * Checks when the error handler tells the user about a failure, with stubs for storage, log and
 * UI. Each test gets a fresh handler through `failing` and counts the calls of `showError`.
 */
import { TestBed } from '@angular/core/testing';
import { pause } from '@app/common/pause';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GlobalErrorHandler } from './global-error-handler';

describe('GlobalErrorHandler', () => {
  function failing(message: string) {
    const showError = vi.fn();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    // With `getBoolean` always false, SHOW_APP_ERROR is off, and only then does the delayed check
    // call `showError`.
    TestBed.configureTestingModule({
      providers: [
        GlobalErrorHandler,
        { provide: AppDataService, useValue: { getBoolean: () => false } },
        { provide: LogService, useValue: { logToLocal: () => undefined } },
        { provide: UiTool, useValue: { showError } },
      ],
    });
    const handler = TestBed.inject(GlobalErrorHandler);
    const fail = async () => {
      handler.handleError(new TypeError(message));
      // The handler shows a script error from a timer, so the test has to let that timer run
      // before it counts.
      await pause(1);
    };
    return { fail, showError };
  }

  it.each([
    'Failed to fetch dynamically imported module: /chunk.js',
    'Importing a module script failed.',
    'x is not a function',
  ])('tells the user that a page could not be shown: %s', async (message) => {
    const { fail, showError } = failing(message);
    await fail();
    expect(showError).toHaveBeenCalled();
  });

  it('tells it once for each page, and again for a sheet that is opened again', async () => {
    const { fail, showError } = failing('x is not a function');
    await fail();
    await fail();
    expect(showError).toHaveBeenCalledTimes(1);
    // The handler remembers the address plus the id of the last `ion-modal`, so a new id counts as
    // a new place.
    for (const id of ['ion-overlay-1', 'ion-overlay-2']) {
      const sheet = document.body.appendChild(document.createElement('ion-modal'));
      sheet.id = id;
      await fail();
      await fail();
      sheet.remove();
    }
    // One for the page and one for each sheet, 1 + 2 = 3; the second failure in each place adds
    // nothing.
    expect(showError).toHaveBeenCalledTimes(3);
  });
});
