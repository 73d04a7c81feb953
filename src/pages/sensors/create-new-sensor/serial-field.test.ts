/*
 * Tests SerialField together with a real SerialLookup, while the scanner, the sensor service and
 * UiTool are mocks. The helper scan() renders the field, presses its button and returns the
 * lookup, whose state the tests examine. The mocks are shared by the tests, so their calls are
 * cleared after each one.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import type { SensorEditData } from '@app/domain/sensors/sensor';
import type { UserInfo } from '@app/domain/session/user-info';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { SerialField } from './serial-field';
import { SerialLookup } from './serial-lookup';

const read = vi.fn();
const showError = vi.fn();
const checkSerialNumber = vi.fn(async (_form: SensorEditData) => ({ serialNumberRight: true }));

async function scan(): Promise<SerialLookup> {
  appState.userInfo = { credential: {} } as UserInfo;
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: BarcodeReaderService, useValue: { read } },
      { provide: SensorService, useValue: { checkSerialNumber } },
      { provide: UiTool, useValue: { showError } },
    ],
  });
  // SerialLookup injects its service in a field initializer, so it can only be created in an
  // injection context.
  const lookup = TestBed.runInInjectionContext(() => new SerialLookup(() => ({})));
  const field = TestBed.createComponent(SerialField);
  field.componentRef.setInput('lookup', lookup);
  field.componentRef.setInput('foundText', 'Found');
  await field.whenStable();
  (field.nativeElement as HTMLElement).querySelector('button')?.click();
  // The mocks answer without delay, so one turn of the timer is enough for the scan and the lookup
  // after it to finish.
  await new Promise((resolve) => setTimeout(resolve));
  return lookup;
}
afterEach(() => {
  appState.userInfo = null;
  // Clears the recorded calls, which the last expectation relies on: it would otherwise see the
  // lookup of the test before.
  vi.clearAllMocks();
});

it('looks a scanned number up, and the verdict holds for that number alone', async () => {
  read.mockResolvedValue({ codeText: 'KS-801' });
  const lookup = await scan();
  expect(checkSerialNumber.mock.calls[0][0].curSensor).toEqual({ serialNumber: 'KS-801' });
  expect(lookup.isRight()).toBe(true);

  // A different number is needed here, since check() returns early for one that is already
  // confirmed. The failed call then stores no verdict, so isRight is null, and the lookup no
  // longer counts as running.
  lookup.typed.set('KS-802');
  checkSerialNumber.mockRejectedValueOnce(new Error('No answer'));
  await lookup.check();
  expect([lookup.isRight(), lookup.isChecking()]).toEqual([null, false]);
});

it("shows the scanner's error, and asks the portal nothing", async () => {
  read.mockRejectedValue('No camera');
  await scan();
  expect(showError).toHaveBeenCalledWith('No camera');
  expect(checkSerialNumber).not.toHaveBeenCalled();
});
