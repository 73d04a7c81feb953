/*
 * Feeds handmade bytes to the decoders of probe frames and to the builders of BlueTherm commands,
 * and compares the results with values worked out beforehand. Device names are checked first, then
 * the frames of each kind of probe, then commands, battery levels and raw temperatures. The cases
 * share no state.
 */
import * as commands from './bluetherm-commands';
import {
  ConvertText,
  readBlueTherm,
  readSSPWhite,
  readTLCAdHoc,
  readTLCSavedData,
  stringToBytes,
} from './frames';
import { inAllowedList } from './probe-device';

const bytes = (...values: number[]) => Uint8Array.from(values);

/** A TLC frame as it is received, with these temperature bytes. */
function tlcFrame(low: number, high: number): Uint8Array {
  const frame = new Uint8Array(20);
  // The reader reverses the frame, so the serial number stands here with its low byte first:
  // 0x075bcd15 is 123456789.
  frame.set([7, 2, 20, 0x15, 0xcd, 0x5b, 0x07]);
  frame.set([3, low, high], 13);
  return frame;
}

it.each([
  ['BlueTherm 12', true],
  ['Thermapen', true],
  ['my temp probe', true],
  ['tlc2000', true],
  ['Headphones', false],
])('the name %j belongs to a probe: %j', (name, isProbe) => {
  expect(inAllowedList(name)).toBe(isProbe);
});

describe('the frames of probes', () => {
  // 0x012c is 300 tenths, so 30 °C. The second row shows that the number is signed: 0xffff is -1,
  // so -0.1 °C.
  it.each([
    [0x2c, 0x01, 30, 86],
    [0xff, 0xff, -0.1, 31.82],
    [0x00, 0x00, 0, 32],
  ])('TLC temperature bytes %i, %i: %f °C', (low, high, temperature, temperatureF) => {
    expect(readTLCAdHoc(tlcFrame(low, high))).toMatchObject({
      dataId: 7,
      structureVersion: 2,
      dataSize: 20,
      serialNumber: '123456789',
      probeType: 3,
      temperature,
      temperatureF,
    });
  });

  // Bytes 1 and 2 are a signed mantissa, low byte first, and byte 4 is a signed power of ten:
  // 0xfed4 is -300, and with exponent -2 that gives -3. Bytes 0 and 3 are not read.
  it.each([
    [[0, 0x2c, 0x01, 0, 0xff], 30],
    [[9, 0x22, 0x00, 9, 0xff], 3.4],
    [[0, 0xd4, 0xfe, 0, 0xfe], -3],
    [[0, 0x05, 0x00, 0, 0x01], 50],
  ])('SmartSense %j: %f °C', (frame, celsius) => {
    expect(readSSPWhite(bytes(...frame))).toBe(celsius);
  });

  it('BlueTherm values are little-endian floats', () => {
    expect(readBlueTherm(bytes(0, 0, 0x58, 0x40))).toBe(3.375);
    // These bytes are the float NaN, which counts as no temperature.
    expect(readBlueTherm(bytes(0, 0, 0xc0, 0x7f))).toBeNull();
  });

  it('saved TLC readings are read as they come', () => {
    // Unlike the TLC notification this is not reversed: 0x00010000 is 65536, 0x0022 is 34 tenths,
    // and bytes 4 and 5 are skipped.
    const frame = bytes(0, 1, 0, 0, 9, 9, 0x00, 0x22, 0xfe);
    expect(readTLCSavedData(frame)).toEqual({
      rawData: frame,
      timeStamp: 65536,
      temperature: 3.4,
      probeType: -2,
    });
  });

  it('a frame that is absent or cut short holds no reading', () => {
    for (const read of [readTLCAdHoc, readTLCSavedData, readSSPWhite, readBlueTherm]) {
      // Three bytes are one too few even for the shortest frame, the four of BlueTherm.
      expect([read(null), read(undefined), read(bytes(1, 2, 3))]).toEqual([null, null, null]);
    }
  });

  it('texts travel as one byte a character', () => {
    // The character ā has code 0x101, of which only the low byte 0x01 is kept.
    expect([...stringToBytes('2ā')]).toEqual([0x32, 0x01]);
    expect(ConvertText(stringToBytes('SN 12345'), 3, 4)).toBe('1234');
    expect(ConvertText(null)).toBe('');
  });
});

describe('the commands of BlueTherm probes', () => {
  it('carry their checksum', () => {
    expect(commands.ComputeChecksum(stringToBytes('123456789'), 9)).toBe(0x44c2);
    const read = commands.getReadCommand();
    expect([read.length, ...read.slice(0, 5)]).toEqual([128, 1, 1, 0xff, 0xff, 0]);
    expect([...read.slice(126)]).toEqual([0xa5, 0x88]);
  });

  it.each([
    ['c', [0xf1, 0xe2], [0x86, 0x43]],
    ['F', [0xf2, 0xe1], [0xc2, 0x70]],
    [undefined, [0xf2, 0xe1], [0xc2, 0x70]],
  ])('set the unit %j', (unit, marks, checksum) => {
    const command = commands.getUnitCommand(unit);
    expect([...command.slice(0, 4)]).toEqual([2, 1, 0, 0x80]);
    expect([...command.slice(120, 122)]).toEqual(marks);
    expect([...command.slice(126)]).toEqual(checksum);
  });

  // The curve bends at 1.2 V: 1.1 V gives 12.5, rounded to 13, and 1.3 V gives 25 + 25.
  it.each([
    [1.5, 100],
    [1.3, 50],
    [1.2, 25],
    [1.1, 13],
    [0.9, 0],
  ])('a battery of %f V is at %i %', (volts, percent) => {
    expect(commands.MapBatteryVoltage(volts)).toBe(percent);
    const millivolts = volts * 1000;
    // The three top bits are set to show that the mask drops them, and the leading 0 makes the
    // offset count.
    const raw = bytes(0, millivolts & 0xff, (millivolts >> 8) | 0xe0);
    expect(commands.getBatteryPercentage(raw, 1)).toBe(percent);
  });

  it('raw temperatures lack nothing but their last byte', () => {
    const raw = bytes(0xa0, 0xf3, 0xce, 0x01);
    expect(commands.ConvertTemperatureNoScaling(raw, 0)).toBeCloseTo(3.4);
    // A missing fourth byte counts as 0: 0xcef3a0 is 13562784, so 135.63 - 300.
    expect(commands.ConvertTemperatureNoScaling(raw.slice(0, 3), 0)).toBeCloseTo(-164.37);
    expect(commands.ConvertTemperatureNoScaling(raw.slice(0, 2), 0)).toBe(0);
  });
});
