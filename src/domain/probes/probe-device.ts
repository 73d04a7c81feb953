/** A thermometer probe as the Bluetooth search reports it. */
export interface ProbeDevice {
  id: string;
  name: string;
  /** Whether it offers the temperature service of TLC probes. */
  isTLC?: boolean;
  /** Whether it offers the temperature service of white SmartSense probes. */
  isSSWhite?: boolean;
}

/** The Bluetooth service and characteristic of one value. */
export interface ProbeValue {
  service: string;
  characteristic: string;
}

const BLUETHERM_SERVICE = '45544942-4c55-4554-4845-524db87ad700';

const battery: ProbeValue = { service: '180f', characteristic: '2a19' };

/** BlueTherm probes: the temperature is read; a press on the probe's button is notified. */
export const probe_thermwork = {
  temperature: {
    service: BLUETHERM_SERVICE,
    characteristic: '45544942-4c55-4554-4845-524db87ad701',
  },
  deviceName: { service: '1800', characteristic: '2a00' },
  battery,
  buttonPress: {
    service: BLUETHERM_SERVICE,
    characteristic: '45544942-4c55-4554-4845-524db87ad705',
  },
} satisfies Record<string, ProbeValue>;

/** White SmartSense probes notify the temperature, and show a verdict on their light. */
export const probe_smartsense_w = {
  temperature: {
    service: '9d55a000-bc06-40ec-94cb-266609000419',
    characteristic: '9d55c000-bc06-40ec-94cb-266609000419',
  },
  battery,
  sn: {
    service: '9d55a004-bc06-40ec-94cb-266609000419',
    characteristic: '9d55c101-bc06-40ec-94cb-266609000419',
  },
  led: {
    service: '9d55a001-bc06-40ec-94cb-266609000419',
    characteristic: '9d55c100-bc06-40ec-94cb-266609000419',
  },
} satisfies Record<string, ProbeValue>;

/** TLC probes notify one reading each time their button is pressed. */
export const probe_tlc = {
  temperature: {
    service: '5f75558f-59f4-43f9-90d6-4fc7a00e796d',
    characteristic: '2e4dd79f-0e10-49c8-9f81-c885d0f33b53',
  },
  battery,
} satisfies Record<string, ProbeValue>;

/**
 * All Bluetooth services that the app uses. A browser allows only those that were listed when the user chose the probe.
 */
export const PROBE_SERVICES: readonly string[] = [
  ...new Set(
    [probe_thermwork, probe_smartsense_w, probe_tlc].flatMap((table) =>
      Object.values<ProbeValue>(table).map(({ service }) => service),
    ),
  ),
];

const PROBE_NAME = /THERM|TEMP|TLC/i;

/** Whether a Bluetooth device of this name is a probe that the app can read. */
export function inAllowedList(name: string): boolean {
  return PROBE_NAME.test(name);
}

/** Sets the probe's type, which is recognized by the services that it offers. */
export function markKind(probe: ProbeDevice, services: readonly string[]): void {
  probe.isTLC = services.includes(probe_tlc.temperature.service);
  probe.isSSWhite = services.includes(probe_smartsense_w.temperature.service);
}
