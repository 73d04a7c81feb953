const MAX_FIX_AGE_MS = 10_000;
/** Indoors a fix may never come, and a punch must not wait for ever. */
const MAX_WAIT_MS = 30_000;

/** The device's position; rejects where it is unknown or the user does not allow it. */
export function currentPlace(
  maximumAge = MAX_FIX_AGE_MS,
): Promise<{ latitude: number; longitude: number }> {
  return new Promise((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(({ coords }) => resolve(coords), reject, {
      maximumAge,
      timeout: MAX_WAIT_MS,
      enableHighAccuracy: true,
    }),
  );
}
