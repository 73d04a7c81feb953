import type { LoggedInContext } from '../../operations';

/** Latitude and longitude. The simulated phone starts in Maple Street. */
const PLACES: Partial<Record<number, string[]>> = {
  118: ['41.8850', '-87.7845'],
  121: ['42.0451', '-87.6877'],
  134: ['41.6528', '-83.5379'],
};

/**
 * The location check is off, since a browser is seldom in the store. The system configuration can override each code.
 */
export function clockSettings({ configuration, session, store }: LoggedInContext) {
  const { id } = store.homeOrg(session.person);
  const [latitude = '', longitude = ''] = PLACES[id] ?? [];
  const usual = {
    breaksEnabled: 'true',
    mealsEnabled: 'true',
    enableTransition: 'true',
    enableTransitionCode: 'true',
    enableAdminPIN: 'true',
    SOLLANT_OVERRIDE_MODE_ENABLED: 'true',
    FENCE_ENABLED: 'false',
    FENCE_RADIUS: '150',
    STORE_ID: String(id),
    STORE_LATITUDE: latitude,
    STORE_LONGITUDE: longitude,
    STORE_SSID: 'Kerova-Floor,Kerova-Backroom',
  };
  return Object.fromEntries(
    Object.entries(usual).map(([code, value]) => [code, configuration[code] ?? value]),
  );
}
