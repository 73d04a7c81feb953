/*
 * Drives the barcode service with faked scanners, so that a test can play the part of the
 * hardware. The service learns the device's maker asynchronously and picks its scanner by that
 * name when somebody listens or reads, so the tests wait for the real answer and then overwrite
 * it. Codes enter through the listener that the service hands to the scanner and are checked where
 * a subscriber receives them. The camera test goes through `read` instead, with a fake sheet in
 * place of the camera.
 */
import { TestBed } from '@angular/core/testing';
import { dataWedge } from '@app/device/scanners/data-wedge';
import { DatalogicReader } from '@app/device/scanners/datalogic';
import { honeywellScanner } from '@app/device/scanners/honeywell';
import type { ScanListener } from '@app/device/scanners/scan-listener';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import { Sheets } from '@app/providers/ui/sheets';
import { BarcodeReaderService } from './barcode-reader.service';

describe('a handheld with a Honeywell scanner', () => {
  const stop = vi.fn();
  let service: BarcodeReaderService;
  // Set when the service begins to listen, so a test has to subscribe before it can send a code or
  // an error through it.
  let scanner: ScanListener<{ data: string; code?: string }>;

  beforeEach(async () => {
    vi.spyOn(console, 'log').mockImplementation(() => undefined);
    // The service logs this rejection when the last subscriber leaves, but passes it on to a
    // caller of `stopListen`.
    vi.spyOn(dataWedge, 'stopListening').mockRejectedValue(new Error('No such plug-in'));
    vi.spyOn(honeywellScanner, 'isAvailable').mockReturnValue(true);
    vi.spyOn(honeywellScanner, 'startScan').mockResolvedValue();
    vi.spyOn(honeywellScanner, 'listen').mockImplementation((listener) => {
      scanner = listener;
      return stop;
    });
    service = TestBed.inject(BarcodeReaderService);
    // Setting the maker earlier would be undone when the constructor's pending lookup resolves.
    await vi.waitFor(() => expect(service.deviceInfoManufacturer).toBeDefined());
    service.deviceInfoManufacturer = 'HONEYWELL Inc.';
  });
  afterEach(() => {
    // The mock is created once for the whole group, so its calls would otherwise count in the next
    // test.
    stop.mockReset();
    vi.restoreAllMocks();
  });

  it('tells those who listen what it read, with the name of the symbology', () => {
    const heard: BarcodeEvent[] = [];
    service.startListen().subscribe((scan) => heard.push(scan));
    // `j` is in the table of symbologies and becomes `CODE128`, `X` is not and passes through as
    // it is, and a missing code becomes an empty format.
    for (const code of ['j', 'X', undefined]) scanner.next({ data: '4711', code });
    expect(heard.map(({ format }) => format)).toEqual(['CODE128', 'X', '']);
    expect(heard[0].text).toBe('4711');
  });

  it('goes on for a screen that begins to listen before the one under it has stopped', () => {
    const covered = service.startListen().subscribe();
    const heard = vi.fn();
    const shown = service.startListen().subscribe(heard);
    // The shared stream still has one subscriber, so the scanner keeps running until `shown`
    // leaves too.
    covered.unsubscribe();
    expect(stop).not.toHaveBeenCalled();
    scanner.next({ data: '4711', code: 'j' });
    expect(heard).toHaveBeenCalledOnce();
    shown.unsubscribe();
    expect(stop).toHaveBeenCalledOnce();
  });

  it('is heard again after somebody has stopped it for all', async () => {
    const ended = vi.fn();
    service.startListen().subscribe({ complete: ended });
    await expect(service.stopListen()).rejects.toThrow('No such plug-in');
    // One call to DataWedge, not two: `stopListen` clears the stored end function first, and the
    // stream's teardown then skips its own call.
    for (const call of [ended, stop, dataWedge.stopListening]) expect(call).toHaveBeenCalledOnce();
    const heard = vi.fn();
    service.startListen().subscribe(heard);
    scanner.next({ data: '4711', code: 'j' });
    expect(heard).toHaveBeenCalledOnce();
  });

  it('ends the stream with its error; the next listener starts it anew', () => {
    const failed = vi.fn();
    service.startListen().subscribe({ error: failed });
    scanner.error('no light');
    expect(failed).toHaveBeenCalledWith('no light');
    // An error resets the shared stream, so this subscription reaches the scanner a second time.
    service.startListen().subscribe();
    expect(honeywellScanner.listen).toHaveBeenCalledTimes(2);
  });

  it('gives a read nothing to wait for, but its failure', async () => {
    const done = vi.fn();
    // Must not be awaited, because on this device a read that started well never settles.
    void service.read().then(done);
    await new Promise((resolve) => setTimeout(resolve));
    expect(done).not.toHaveBeenCalled();
    vi.mocked(honeywellScanner.startScan).mockRejectedValue(new Error('busy'));
    await expect(service.read()).rejects.toThrow('busy');
  });
});

it('tells those who listen what a Datalogic handheld reads', async () => {
  // Replaced on the prototype because the service builds its own reader. The fake sends its code
  // during the subscription, so it arrives before the immediate unsubscribe below.
  const listen = vi.spyOn(DatalogicReader.prototype, 'listen').mockImplementation((listener) => {
    listener.next({ text: '4711', format: 'EAN128' });
    return () => undefined;
  });
  const service = TestBed.inject(BarcodeReaderService);
  await vi.waitFor(() => expect(service.deviceInfoManufacturer).toBeDefined());
  service.deviceInfoManufacturer = 'Datalogic';
  const heard = vi.fn();
  service.startListen().subscribe(heard).unsubscribe();
  // Restored before the expectation, so that a failure there cannot leave the fake in place for
  // later tests.
  listen.mockRestore();
  expect(heard).toHaveBeenCalledWith({ text: '4711', format: 'EAN128' });
});

it('opens the camera once for two taps', async () => {
  // The service removes the hyphen, so `CODE-128` is returned as `CODE128`.
  const open = async () => ({ text: '4711', format: 'CODE-128' });
  TestBed.configureTestingModule({ providers: [{ provide: Sheets, useValue: { open } }] });
  const service = TestBed.inject(BarcodeReaderService);
  const code = { codeText: '4711', codeType: 'CODE128' };
  // The second read finds the camera open and gives null; the flag is cleared when the first ends,
  // which lets the later read succeed.
  expect(await Promise.all([service.read(true), service.read(true)])).toEqual([code, null]);
  expect(await service.read(true)).toEqual(code);
});
