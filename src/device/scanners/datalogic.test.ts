/*
 * Drives `DatalogicReader` against a simulated handheld under faked time. The reader's calls go to
 * the simulator's answers, except `addListener`, which keeps the reader's callback in `send`; what
 * the simulator scans comes back through it. Loading and listening are asynchronous, so a test
 * must let pending promises run, by advancing the clock by 0 ms or more, before it scans.
 */
import { DatalogicReader } from './datalogic';
import { SimulatedScanner } from '@app/device/simulated/simulated-scanner';

/**
 * The type of the loaded plug-in is not exported, so it is taken from the constructor's optional
 * second parameter, the loader.
 */
type PlugIn = Awaited<ReturnType<NonNullable<ConstructorParameters<typeof DatalogicReader>[1]>>>;

const MILK = { text: ' 411800001010 ', format: 'UPCA' };

describe('the trigger of a Datalogic handheld', () => {
  let handheld: SimulatedScanner;
  let scanner: DatalogicReader;
  let send: (data: string) => void;
  const addListener = vi.fn();
  const onError = vi.fn();

  beforeEach(() => {
    vi.useFakeTimers();
    onError.mockReset();
    addListener.mockImplementation(
      async (_: string, listener: (scan: { data: string }) => void) => {
        send = (data) => listener({ data });
      },
    );
    handheld = new SimulatedScanner((event, scan) => {
      if (event === 'DatalogicScanner.read') send((scan as { data: string }).data);
    });
    const plugIn = { ...handheld.answers.DatalogicScanner, addListener };
    scanner = new DatalogicReader(onError, async () => ({ scanner: plugIn }) as unknown as PlugIn);
  });
  afterEach(() => vi.useRealTimers());

  /** Starts a read. Its result appears in the returned record. */
  function read(): { result?: unknown } {
    const outcome: { result?: unknown } = {};
    void scanner.read().then((result) => (outcome.result = result));
    return outcome;
  }

  it('is pressed for a read until a code is there', async () => {
    // The reader counts its own creation as the last run, so it presses the trigger only from 1000
    // ms on.
    await vi.advanceTimersByTimeAsync(1000);
    const milk = read();
    await vi.advanceTimersByTimeAsync(4000);
    expect(handheld.isAiming).toBe(true);
    handheld.scan(MILK);
    // Releasing the trigger goes through the loader's promise, which has to settle before
    // `isAiming` can change.
    await vi.advanceTimersByTimeAsync(0);
    expect(handheld.isAiming).toBe(false);
    expect(milk.result).toEqual({ text: '411800001010', format: 'UPCA' });
  });

  it('is let go after five seconds, and the read gives nothing', async () => {
    await vi.advanceTimersByTimeAsync(1000);
    const late = read();
    await vi.advanceTimersByTimeAsync(4999);
    expect(late).toEqual({});
    await vi.advanceTimersByTimeAsync(1);
    expect(late.result).toBeNull();
    expect(handheld.isAiming).toBe(false);
  });

  it('is left to the finger right after a scan, for as long as that takes', async () => {
    // One millisecond short of the pause: the trigger is not pressed, and with no press to end, no
    // time limit is set either.
    await vi.advanceTimersByTimeAsync(999);
    const patient = read();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(handheld.isAiming).toBe(false);
    expect(patient).toEqual({});
    handheld.scan(MILK);
    await vi.advanceTimersByTimeAsync(0);
    expect(patient.result).toBeTruthy();
  });

  // After 500 ms the trigger is still held and not pressed again, only its timer is renewed; after
  // 3000 ms the pause is over and it is pressed anew.
  it.each([500, 3000])('gives a read that comes %i ms later its own time', async (pause) => {
    await vi.advanceTimersByTimeAsync(1000);
    const first = read();
    await vi.advanceTimersByTimeAsync(pause);
    const second = read();
    await vi.advanceTimersByTimeAsync(4999);
    // The second read ended the first with null at once and cleared its timer. Left running, that
    // timer would have let the trigger go 4500 or 2000 ms into the second read.
    expect(first.result).toBeNull();
    expect(second).toEqual({});
    expect(handheld.isAiming).toBe(true);
    await vi.advanceTimersByTimeAsync(1);
    expect(second.result).toBeNull();
    expect(handheld.isAiming).toBe(false);
  });

  it('is let go when the scanner sends no code', async () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    await vi.advanceTimersByTimeAsync(1000);
    const spoilt = read();
    await vi.advanceTimersByTimeAsync(0);
    // Broken JSON counts as no code: the read ends with null at once instead of waiting for its
    // five seconds.
    send('{');
    await vi.advanceTimersByTimeAsync(0);
    warn.mockRestore();
    expect(spoilt.result).toBeNull();
    expect(handheld.isAiming).toBe(false);
  });

  it('tells those who listen of what the finger scans', async () => {
    const heard = { next: vi.fn(), error: vi.fn() };
    const stop = scanner.listen(heard);
    await vi.advanceTimersByTimeAsync(0);
    handheld.scan(MILK);
    stop();
    handheld.scan(MILK);
    expect(heard.next.mock.calls).toEqual([[{ text: '411800001010', format: 'UPCA' }]]);
  });

  it('is heard the next time when it could not be heard before', async () => {
    // One failure for `listen` and one for the first read. Each clears the remembered attempt, so
    // the second read asks a third time and succeeds.
    addListener.mockRejectedValueOnce('busy').mockRejectedValueOnce('busy');
    const heard = { next: vi.fn(), error: vi.fn() };
    scanner.listen(heard);
    await vi.advanceTimersByTimeAsync(0);
    expect(heard.error).toHaveBeenCalledWith('busy');
    read();
    await vi.advanceTimersByTimeAsync(0);
    expect(onError).toHaveBeenCalledWith('busy');
    const milk = read();
    await vi.advanceTimersByTimeAsync(0);
    handheld.scan(MILK);
    await vi.advanceTimersByTimeAsync(0);
    expect(milk.result).toBeTruthy();
  });

  it('reads longer Code 128 labels once it was told to', async () => {
    const log = vi.spyOn(console, 'log').mockImplementation(() => undefined);
    await scanner.setMaxCode128Length(50);
    log.mockRestore();
    // Only `length2` is changed in the settings that were read, so `enable` has to come through as
    // it was.
    expect(JSON.parse(handheld.properties)).toMatchObject({
      code128: { enable: true, length2: 50 },
    });
  });
});
