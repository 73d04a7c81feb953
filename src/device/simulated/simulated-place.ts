/** In the local portal's Maple Street store, a kilometer north of it, and without a fix. */
export const PLACES = {
  store: { latitude: 41.8852, longitude: -87.7843 },
  away: { latitude: 41.894, longitude: -87.7845 },
  unknown: null,
};

export type PlaceName = keyof typeof PLACES;

/** Answers in place of the browser's position service. */
export function simulatePlace(place: () => PlaceName): void {
  const getCurrentPosition = (found: (fix: unknown) => void, failed: (error: Error) => void) => {
    const coords = PLACES[place()];
    if (coords) found({ coords });
    else failed(new Error('There is no position.'));
  };
  Object.defineProperty(navigator, 'geolocation', {
    configurable: true,
    value: { getCurrentPosition },
  });
}
