import { DatalogicReader } from './datalogic';
import { SimulatedScanner } from './simulated-scanner';

type PlugIn = Awaited<ReturnType<NonNullable<ConstructorParameters<typeof DatalogicReader>[1]>>>;

const MILK = { text: ' 411800001010 ', format: 'UPCA' };

describe('the trigger of a Datalogic handheld', () => {
  let handheld: SimulatedScanner;
  let scanner: DatalogicReader;

  beforeEach(() => {
    vi.useFakeTimers();
    let heard: (scan: { data?: string }) => void;
    handheld = new SimulatedScanner((event, scan) => {
      if (event === 'DatalogicScanner.read') heard(scan as { data: string });
    });
    const plugIn = {
      ...handheld.answers.DatalogicScanner,
      addListener: async (_: string, listener: typeof heard) => void (heard = listener),
    };
    scanner = new DatalogicReader(fail, async () => ({ scanner: plugIn }) as unknown as PlugIn);
  });
  afterEach(() => vi.useRealTimers());

  /** What a read has come to so far. */
  function read(): { result?: unknown } {
    const outcome: { result?: unknown } = {};
    void scanner.read().then((result) => (outcome.result = result));
    return outcome;
  }

  it('is pressed for a read until a code is there', async () => {
    await vi.advanceTimersByTimeAsync(1000);
    const milk = read();
    await vi.advanceTimersByTimeAsync(4000);
    expect(handheld.isAiming).toBe(true);
    handheld.scan(MILK);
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
    await vi.advanceTimersByTimeAsync(999);
    const patient = read();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(handheld.isAiming).toBe(false);
    expect(patient).toEqual({});
    handheld.scan(MILK);
    await vi.advanceTimersByTimeAsync(0);
    expect(patient.result).toBeTruthy();
  });

  it.each([500, 3000])('gives a read that comes %i ms later its own time', async (pause) => {
    await vi.advanceTimersByTimeAsync(1000);
    const first = read();
    await vi.advanceTimersByTimeAsync(pause);
    const second = read();
    await vi.advanceTimersByTimeAsync(4999);
    expect(first.result).toBeNull();
    expect(second).toEqual({});
    expect(handheld.isAiming).toBe(true);
    await vi.advanceTimersByTimeAsync(1);
    expect(second.result).toBeNull();
    expect(handheld.isAiming).toBe(false);
  });

  it('reads longer Code 128 labels once it was told to', async () => {
    const log = vi.spyOn(console, 'log').mockImplementation(() => undefined);
    await scanner.setLongestCode128(50);
    log.mockRestore();
    expect(JSON.parse(handheld.properties)).toMatchObject({
      code128: { enable: true, length2: 50 },
    });
  });
});

function fail(error: unknown): never {
  throw error;
}
