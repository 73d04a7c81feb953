import type { PortalReply } from '@app/domain/portal/portal-reply';

/** The settings of the web clock for this device and user. */
export interface ClockInitReply extends PortalReply {
  clockId?: number | string;
  deviceId?: number | string;
  configurations?: ClockConfiguration[] | null;
  /** Authenticates all later requests of the clock. */
  token?: string | null;
}

export interface ClockConfiguration {
  code: string;
  value: string;
}

export const CLOCK_DEFAULTS = {
  showBreak: true,
  showMeal: true,
  transEnabled: true,
  transCodeEnable: false,
  pinEnabled: true,
  adminPinEnabled: true,
  overrideModeEnabled: false,
  /** Whether punching is only possible within this many meters of the store. */
  geoFenceEnabled: true,
  fenceRadius: 100,
  storeId: undefined as number | undefined,
  latitude: undefined as number | undefined,
  longitude: undefined as number | undefined,
  /** The names of the store's wireless networks, one of which the device must use. Empty means any network. */
  ssid: '',
};

export type ClockSettings = typeof CLOCK_DEFAULTS;

const flag = (value: string) => value === 'true';
const whole = (value: string) => Number.parseInt(value, 10);

const CODES: Partial<Record<string, (value: string) => Partial<ClockSettings>>> = {
  breaksEnabled: (value) => ({ showBreak: flag(value) }),
  mealsEnabled: (value) => ({ showMeal: flag(value) }),
  enableTransition: (value) => ({ transEnabled: flag(value) }),
  enableTransitionCode: (value) => ({ transCodeEnable: flag(value) }),
  enablePIN: (value) => ({ pinEnabled: flag(value) }),
  enableAdminPIN: (value) => ({ adminPinEnabled: flag(value) }),
  SOLLANT_OVERRIDE_MODE_ENABLED: (value) => ({ overrideModeEnabled: flag(value) }),
  FENCE_ENABLED: (value) => ({ geoFenceEnabled: flag(value) }),
  FENCE_RADIUS: (value) => ({ fenceRadius: whole(value) }),
  STORE_ID: (value) => ({ storeId: whole(value) }),
  STORE_LATITUDE: (value) => ({ latitude: Number.parseFloat(value) }),
  STORE_LONGITUDE: (value) => ({ longitude: Number.parseFloat(value) }),
  STORE_SSID: (value) => ({ ssid: value || '' }),
};

/** Updates the settings with those in the reply. All others stay. */
export function withConfigurations(
  settings: ClockSettings,
  configurations: readonly ClockConfiguration[] | null = [],
): ClockSettings {
  return (configurations ?? []).reduce(
    (known, { code, value }) => ({ ...known, ...CODES[code]?.(value) }),
    settings,
  );
}

export interface Place {
  latitude: number;
  longitude: number;
}

const EARTH_RADIUS = 6_371_000;

/** The distance in meters along the earth's surface. */
export function distanceBetween(one: Place, other: Place): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const north = radians(other.latitude - one.latitude);
  const east = radians(other.longitude - one.longitude);
  const bend = Math.cos(radians(one.latitude)) * Math.cos(radians(other.latitude));
  const chord = Math.sin(north / 2) ** 2 + bend * Math.sin(east / 2) ** 2;
  return 2 * EARTH_RADIUS * Math.atan2(Math.sqrt(chord), Math.sqrt(1 - chord));
}
