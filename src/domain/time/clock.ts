import type { PortalReply } from '@app/domain/portal/portal-reply';

/** How the web clock of this device and user is set. */
export interface ClockInitReply extends PortalReply {
  clockId?: number | string;
  deviceId?: number | string;
  configurations?: ClockConfiguration[] | null;
  /** Proves every later request of the clock. */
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
  /** Punches are made within so many metres of the store. */
  geoFenceEnabled: true,
  fenceRadius: 100,
  storeId: undefined as number | undefined,
  latitude: undefined as number | undefined,
  longitude: undefined as number | undefined,
  /** The names of the store's wireless networks; empty lets punch on any. */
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

/** The settings with what the reply says; what it does not name stays. */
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

/** Metres along the surface. */
export function distanceBetween(one: Place, other: Place): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [north, east] = [
    radians(other.latitude - one.latitude),
    radians(other.longitude - one.longitude),
  ];
  const bend = Math.cos(radians(one.latitude)) * Math.cos(radians(other.latitude));
  const chord = Math.sin(north / 2) ** 2 + bend * Math.sin(east / 2) ** 2;
  return 2 * EARTH_RADIUS * Math.atan2(Math.sqrt(chord), Math.sqrt(1 - chord));
}
