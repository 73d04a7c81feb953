/** The message numbers of BlueTherm probes; up to 13 they are also places in a command. */
export const BLUETHERM_NUMBERS = {
  bluetherm_connect: 1,
  bluetherm_setMessenger: 2,
  bluetherm_removeMessenger: 3,
  bluetherm_disconnect: 4,
  bluetherm_Set_1_Name: 5,
  bluetherm_Set_1_High_Limit: 6,
  bluetherm_Set_1_Low_Limit: 7,
  bluetherm_Set_1_Trim: 8,
  bluetherm_Set_2_Name: 9,
  bluetherm_Set_2_High_Limit: 10,
  bluetherm_Set_2_Low_Limit: 11,
  bluetherm_Set_2_Trim: 12,
  bluetherm_Set_Update_Interval: 13,
  bluetherm_isConnected: 14,
  bluetherm_Set_Input2State: 20,
  bluetherm_setUnits: 21,
  bluetherm_ProbeButtonPressed: 51,
  bluetherm_ProbeShuttingDown: 52,
  bluetherm_NewReading: 53,
  bluetherm_disconnected: 54,
  bluetherm_NoConnectionFromConnectTask: 61,
  bluetherm_UpdateEmissivity: 62,
} as const;

const COMMAND_LENGTH = 128;
/** The last two bytes of a command are its checksum. */
const CHECKSUM_AT = COMMAND_LENGTH - 2;

export function getReadCommand(): Uint8Array {
  return command({ 0: 0x01, 1: 0x01, 2: 0xff, 3: 0xff });
}

/** The command that sets the probe's unit: Celsius for "C", Fahrenheit for all else. */
export function getUnitCommand(unit?: string): Uint8Array {
  const [first, second] = unit?.toUpperCase() === 'C' ? [0xf1, 0xe2] : [0xf2, 0xe1];
  return command({ 0: 0x02, 1: 0x01, 3: 0x80, 120: first, 121: second });
}

function command(values: Record<number, number>): Uint8Array {
  const bytes = new Uint8Array(COMMAND_LENGTH);
  for (const [at, value] of Object.entries(values)) bytes[Number(at)] = value;
  bytes.set(ComputeChecksumBytes(bytes, CHECKSUM_AT), CHECKSUM_AT);
  return bytes;
}

/** CRC-16/MAXIM-DOW of the first bytes. */
export function ComputeChecksum(bytes: Uint8Array, count: number): number {
  return bytes.subarray(0, count).reduce((crc, byte) => CalculateCRC(byte, crc), 0) ^ 0xffff;
}

/** The running checksum after one more byte. */
function CalculateCRC(byte: number, crc: number): number {
  for (let bit = 0; bit < 8; bit++) {
    const isSet = (crc ^ byte) & 1;
    byte >>= 1;
    crc >>= 1;
    if (isSet) crc ^= 0xa001;
  }
  return crc;
}

/** The checksum as it is sent, low byte first. */
function ComputeChecksumBytes(bytes: Uint8Array, count: number): [number, number] {
  const checksum = ComputeChecksum(bytes, count);
  return [checksum & 0xff, checksum >> 8];
}

export function getBatteryPercentage(bytes: Uint8Array, offset: number): number {
  return MapBatteryVoltage(ConvertBatteryVoltage(bytes, offset));
}

/** Volts: the low 13 bits are millivolts. */
function ConvertBatteryVoltage(bytes: Uint8Array, offset: number): number {
  if (bytes.length < offset + 1) return 0;
  return ((bytes[offset] | ((bytes[offset + 1] ?? 0) << 8)) & 0x1fff) / 1000;
}

export function MapBatteryVoltage(volts: number): number {
  if (volts < 1) return 0;
  const percent =
    volts < 1.2 ? Math.min(125 * (volts - 1), 25) : Math.min(25 + 250 * (volts - 1.2), 100);
  return Math.round(percent);
}

/** The temperature as the probe measured it, before its own scaling. */
export function ConvertTemperatureNoScaling(bytes: Uint8Array, offset: number): number {
  if (bytes.length < offset + 3) return 0;
  const [low, second, third, high = 0] = bytes.subarray(offset, offset + 4);
  return (low | (second << 8) | (third << 16) | (high << 24)) / 100_000 - 300;
}
