const OLDEST_FIX_MS = 10_000;
/** Indoors a fix may never come, and a punch must not wait for ever. */
const LONGEST_WAIT_MS = 30_000;

/** Where the device is; rejects where it does not know, or may not tell. */
export function currentPlace(): Promise<{ latitude: number; longitude: number }> {
  return new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, {
      maximumAge: OLDEST_FIX_MS,
      timeout: LONGEST_WAIT_MS,
      enableHighAccuracy: true,
    }),
  );
}
