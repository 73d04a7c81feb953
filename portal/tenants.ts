import type { ServerEntry } from '@app/domain/session/login';

/** What to type in the settings to find this portal. */
export const COMPANY_KEYWORD = 'kerova';

const entry = (
  name: string,
  displayName: string,
  keywords: string[],
  url: string,
): ServerEntry => ({
  name,
  url,
  minV: '1.0.0',
  logo: 'kerova',
  displayName,
  keywords,
});

/** The tenant lists by their path: the one that ships with the app, and one for a build that asks for later tenants. */
export const TENANT_LISTS: Partial<Record<string, (address: string) => ServerEntry[]>> = {
  '/assets/data/servers.json': (address) => [
    entry('kerova-markets', 'Kerova Markets', [COMPANY_KEYWORD, 'kerova markets'], address),
  ],
  '/assets/data/later-servers.json': (address) => [
    entry('kerova-training', 'Kerova Training', ['training'], address),
  ],
};
