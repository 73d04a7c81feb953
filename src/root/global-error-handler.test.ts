import { TestBed } from '@angular/core/testing';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { LogService } from '@app/providers/storage/log.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GlobalErrorHandler } from './global-error-handler';

describe('GlobalErrorHandler', () => {
  it.each([
    ['Failed to fetch dynamically imported module: /chunk.js', 1],
    ['Importing a module script failed.', 1],
    ['x is not a function', 0],
  ])('tells the user when a part of the app could not be loaded: %s', (message, told) => {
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
    TestBed.inject(GlobalErrorHandler).handleError(new TypeError(message));
    expect(showError).toHaveBeenCalledTimes(told);
  });
});
