/** No scheme, host, dots, escapes or query: nothing that could lead out of the app's assets. */
const ASSET = /^assets(\/[\w-]+)+\.svg$/;

/**
 * The address of an icon, if it lies among the app's own pictures. `<ion-icon>` and `appGlyph` put the SVG that they
 * load into the page, so every address that the portal has a say in goes through here.
 */
export function shippedPicture(address: string | null | undefined): string | undefined {
  return address && ASSET.test(address) ? address : undefined;
}
