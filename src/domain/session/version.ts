/** Whether an installed version is older than the required one, by its first three numbers. */
export function checkUpdate(required: string, installed: string): boolean {
  if (!required || !installed) return false;
  const wanted = versionNumbers(required);
  const present = versionNumbers(installed);
  const differs = wanted.findIndex((number, index) => number !== present[index]);
  return differs >= 0 && wanted[differs] > present[differs];
}

function versionNumbers(version: string): number[] {
  return [...version.split('.'), '0', '0', '0'].slice(0, 3).map((piece) => parseInt(piece, 10));
}
