/*
 * Runs the printer service against simulated printers, by sending the calls of `labelPrinter` to
 * the simulation's answers. Fake timers let a printer answer late or not at all without real
 * waiting. Each test starts with a new service and an empty `localStorage`, so neither a chosen
 * nor a saved printer passes from one test to the next.
 */
import { labelPrinter } from '@app/device/bluetooth/label-printer';
import { platform } from '@app/device/platform';
import { SimulatedPrinters } from '@app/device/simulated/simulated-printers';
import { PrinterService } from './printer.service';

describe('the label printers', () => {
  let printers: SimulatedPrinters;
  let service: PrinterService;
  // Links the simulation to the search: the mocked `discover` stores the service's callback here,
  // and the simulation's events are passed on to it.
  let found: (macAddress: string) => void;

  beforeEach(() => {
    vi.useFakeTimers();
    localStorage.clear();
    const { answers, list } = (printers = new SimulatedPrinters((_, detail) =>
      found((detail as { macAddress: string }).macAddress),
    ));
    const at = (macAddress: string) => ({ macAddress, zpl: '' });
    vi.spyOn(labelPrinter, 'isAvailable').mockReturnValue(true);
    vi.spyOn(labelPrinter, 'nameOf').mockImplementation(
      async (mac) => (await answers.getPrinterName(at(mac))).name,
    );
    vi.spyOn(labelPrinter, 'statusOf').mockImplementation(
      async (mac) => (await answers.getStatus(at(mac))).status,
    );
    vi.spyOn(labelPrinter, 'discover').mockImplementation((onFound) => {
      // Must be set before the simulation starts to look, since its events call `found`.
      found = onFound;
      answers.discoverPrinters();
      // Reports the first printer on top of what the simulation reports, so the service has to
      // cope with an address that comes up twice.
      found(list[0].macAddress);
      return () => undefined;
    });
    service = new PrinterService();
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it('are found once each; one that tells its name late gets it later', async () => {
    const [named, nameless] = printers.list;
    // The name takes 12 seconds and the search is over within 10, so the list is handed out with
    // that name still blank. After 3 more seconds the clock stands at 13, and the name must appear
    // in the same list, without a new search.
    named.delayMs = 12_000;
    const search = service.discoverPrintersSample();
    await vi.advanceTimersByTimeAsync(10_000);
    const list = await search;
    const names = () => list.map(({ name }) => name);
    // The second printer has no name to tell, so it is listed under one made from its address.
    expect(names()).toEqual(['', `Printer ${nameless.macAddress}`]);
    await vi.advanceTimersByTimeAsync(3000);
    expect(names()).toEqual(['ZQ620 Deli', `Printer ${nameless.macAddress}`]);
  });

  it('cannot be searched where the search fails or there is no plug-in', async () => {
    vi.spyOn(labelPrinter, 'discover').mockImplementation((_, onError) => {
      onError(new Error('Bluetooth is off'));
      return () => undefined;
    });
    await expect(service.discoverPrintersSample()).rejects.toThrow(
      'Printer discovery failed: Bluetooth is off',
    );
    // `discover` would still fail as above. The different message shows that a missing plug-in is
    // reported in its own way.
    vi.spyOn(labelPrinter, 'isAvailable').mockReturnValue(false);
    await expect(service.discoverPrintersSample()).rejects.toThrow(
      'ZBT Printer plugin is not available',
    );
  });

  it('cannot be searched where nobody can be told of them', async () => {
    // Brings back the real `discover`, which finds no plug-in to call in a test.
    vi.mocked(labelPrinter.discover).mockRestore();
    Object.assign(platform, { isNative: true });
    const search = service.discoverPrintersSample();
    // Put back before the result is awaited, so a failed expectation cannot leave the shared
    // object changed. The search therefore sees a native platform only in the part that runs
    // before its first wait.
    Object.assign(platform, { isNative: false });
    await expect(search).rejects.toThrow('Printer discovery failed: "ZbtPrinter" plugin is not');
  });

  it('are remembered when they were connected, and as not available when that failed', async () => {
    const [ready, empty] = printers.list;
    empty.status = 'Paper Out';
    const { macAddress } = ready;
    await service.connectToDevice({ macAddress, name: '', status: false });
    expect(service.getConnectedDeviceInfo()).toEqual({
      macAddress,
      name: 'ZQ620 Deli',
      status: true,
    });
    // A failed connection also ends the earlier one: nothing counts as connected afterwards, and
    // the first printer stays saved with its status turned to false. The failed printer is saved
    // too, under a substitute name because it was given none.
    const other = { macAddress: empty.macAddress, name: '', status: false };
    await expect(service.connectToDevice(other)).rejects.toThrow(
      'Printer is not available. Status: Paper Out',
    );
    expect(service.getConnectedDeviceInfo()).toBeNull();
    expect(await service.getConnectedDevice()).toEqual([
      { macAddress, name: 'ZQ620 Deli', status: false },
      { ...other, name: 'Unknown Printer' },
    ]);
  });

  it('answer late without taking the place of the printer chosen since', async () => {
    const [slow, quick] = printers.list;
    slow.delayMs = 4000;
    // Not awaited, so the second printer is chosen while the first has yet to answer.
    const late = service.connectToDevice({ ...slow, status: false });
    await service.connectToDevice({ ...quick, name: 'Quick', status: false });
    await vi.advanceTimersByTimeAsync(5000);
    // The overtaken connection must end without an error. It still adds its printer to the saved
    // list, which is why two are expected, but it may not replace the current one.
    await late;
    expect(service.getConnectedDeviceInfo()?.name).toBe('Quick');
    expect(await service.getConnectedDevice()).toHaveLength(2);
  });

  it('are not available when they never answer', async () => {
    const [lost] = printers.list;
    // More than eleven days, so an answer within the 30 seconds below can only come from the
    // service giving up.
    lost.delayMs = 1e9;
    const asked = service.checkPrinterAvailability(lost.macAddress);
    await vi.advanceTimersByTimeAsync(30_000);
    expect(await asked).toMatchObject({ available: false, reachable: false });
  });

  it('keep their saved states when several change at once', async () => {
    const devices = printers.list.map(({ macAddress }) => ({
      macAddress,
      name: 'P',
      status: true,
    }));
    const [first, second] = devices;
    // The calls overlap on purpose. If each read the saved list, changed it and wrote it back
    // without regard to the others, the last write would drop what the earlier ones had added.
    await Promise.all(devices.map((device) => service.saveConnectedDevice(device)));
    // An address that was never saved gives `false` and must not add an entry; the list afterwards
    // equals `devices`, in the same order.
    const changes = [first, second, { macAddress: 'unknown' }].map(({ macAddress }) =>
      service.updateDeviceConnectionStatus(macAddress, true),
    );
    expect(await Promise.all(changes)).toEqual([true, true, false]);
    expect(await service.getConnectedDevice()).toEqual(devices);
  });

  it('print only from the native shell', async () => {
    // With no printer chosen, this is the error that counts, even though the test does not run in
    // the native shell either.
    await expect(service.printWithConnectedDevice('^FDx^FS')).rejects.toThrow(
      'No device connected',
    );
    await expect(service.printZPL('AC', '^FDx^FS')).rejects.toThrow(
      'This feature is only available on mobile devices',
    );
  });
});
