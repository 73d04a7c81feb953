/** One reading of a TLC probe. */
export interface TlcReading {
  /** The received bytes in reverse order. */
  rawData: Uint8Array;
  dataId: number;
  structureVersion: number;
  dataSize: number;
  serialNumber: string;
  probeType: number;
  /** Degrees Celsius. */
  temperature: number;
  temperatureF: number;
}

/** A reading that a TLC probe has kept. */
export interface TlcSavedReading {
  rawData: Uint8Array;
  timeStamp: number;
  /** Degrees Celsius. */
  temperature: number;
  probeType: number;
}

type Frame = Uint8Array | null | undefined;

/** The reading in a TLC probe's notification; null if it has none. */
export function readTLCAdHoc(frame: Frame): TlcReading | null {
  if (!frame || frame.length < 20) return null;
  const rawData = frame.slice().reverse();
  const fields = viewOf(rawData);
  const temperature = fields.getInt16(4) / 10;
  return {
    rawData,
    dataId: fields.getUint8(19),
    structureVersion: fields.getInt8(18),
    dataSize: fields.getInt8(17),
    serialNumber: String(fields.getUint32(13)),
    probeType: fields.getInt8(6),
    temperature,
    temperatureF: toFahrenheit(temperature),
  };
}

export function readTLCSavedData(frame: Frame): TlcSavedReading | null {
  if (!frame || frame.length < 9) return null;
  const fields = viewOf(frame);
  return {
    rawData: frame,
    timeStamp: fields.getInt32(0),
    temperature: fields.getInt16(6) / 10,
    probeType: fields.getInt8(8),
  };
}

/** Degrees Celsius in a notification of a white SmartSense probe; null when there are none. */
export function readSSPWhite(frame: Frame): number | null {
  if (!frame || frame.length < 5) return null;
  const fields = viewOf(frame);
  const mantissa = fields.getInt16(1, true);
  const exponent = fields.getInt8(4);
  // Dividing keeps 300 × 10⁻¹ at exactly 30; multiplying by 0.1 would not.
  return exponent < 0 ? mantissa / 10 ** -exponent : mantissa * 10 ** exponent;
}

/** Degrees Celsius in the temperature that is read from a BlueTherm probe; null when there are none. */
export function readBlueTherm(value: Frame): number | null {
  if (!value || value.length < 4) return null;
  const celsius = viewOf(value).getFloat32(0, true);
  return Number.isFinite(celsius) ? celsius : null;
}

export function toFahrenheit(celsius: number): number {
  return (9 * celsius) / 5 + 32;
}

/** One byte for each character. */
export function stringToBytes(text: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(text, (character) => character.charCodeAt(0));
}

/** The text of these bytes, each of them a character. */
export function ConvertText(
  bytes: Uint8Array | null | undefined,
  offset = 0,
  count = Infinity,
): string {
  return String.fromCharCode(...(bytes?.subarray(offset, offset + count) ?? []));
}

function viewOf({ buffer, byteOffset, byteLength }: Uint8Array): DataView {
  return new DataView(buffer, byteOffset, byteLength);
}
