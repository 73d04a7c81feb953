/** The misspelt name is the server's own. */
export const API_VERSION_PROPERTY = 'lastest.git.version';

/** The first server version with QR codes, PDF417, the ordered data format and the configurable layout. */
const ADVANCED_LABELS_MIN_API_VERSION = 'Release.ims.v2.12.0';

/** A text without a version number counts as an old server. */
export function supportsAdvancedLabels(version: unknown): boolean {
  const numbers = numbersOf(String(version ?? ''));
  const differences = numbersOf(ADVANCED_LABELS_MIN_API_VERSION).map(
    (least, place) => (numbers[place] ?? 0) - least,
  );
  return (differences.find(Boolean) ?? 0) >= 0;
}

function numbersOf(version: string): number[] {
  return /\d+(\.\d+)+/.exec(version)?.[0].split('.').map(Number) ?? [];
}
