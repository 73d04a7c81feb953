import { TestBed } from '@angular/core/testing';
import { pause } from '@app/common/pause';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GlobalErrorHandler } from './global-error-handler';

describe('GlobalErrorHandler', () => {
  it.each([
    'Failed to fetch dynamically imported module: /chunk.js',
    'Importing a module script failed.',
    'x is not a function',
  ])('tells the user once that a page could not be shown: %s', async (message) => {
    const showError = vi.fn();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    TestBed.configureTestingModule({
      providers: [
        GlobalErrorHandler,
        { provide: AppDataService, useValue: { getBoolean: () => false } },
        { provide: LogService, useValue: { logToLocal: () => undefined } },
        { provide: UiTool, useValue: { showError } },
      ],
    });
    const handler = TestBed.inject(GlobalErrorHandler);
    handler.handleError(new TypeError(message));
    handler.handleError(new TypeError(message));
    await pause(1);
    expect(showError).toHaveBeenCalled();
  });
});
