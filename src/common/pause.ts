export function pause(ms: number): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, ms));
}

const CHECK_MS = 500;

/** For states that no event ends, such as an open overlay or a text cursor. */
export async function pauseWhile(isBusy: () => boolean): Promise<void> {
  while (isBusy()) await pause(CHECK_MS);
}
