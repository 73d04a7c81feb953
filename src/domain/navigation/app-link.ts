import type { DeepLinkInfo, ParsedLink } from '@app/domain/session/deep-link';

/** By what the app knows its own links: its scheme, and the web host whose https links open it. */
export interface LinkHome {
  scheme: string;
  host: string;
}

/** Tried in this order; a piece that begins with ":" is a parameter. */
const DeepLinkRoutes = [
  '/schedule/:associateId/:focusId/:language/:requestType',
  '/schedule/:associateId/:focusId/:language',
  '/ims/task/:taskId',
];

const BID = 'bidpost';

/** Read by hand, since older web views find no host in links of an app's own scheme. */
const LINK = /^([a-z][a-z\d+.-]*):(?:\/\/([^/?#]*))?([^?#]*)(?:\?([^#]*))?/i;

/** What a link asks of the app; null for links that are none of its own. */
export function readAppLink(url: string, home: LinkHome): DeepLinkInfo | null {
  const $link = parseUrl(url, home);
  return $link && { $link, ...matchRoute($link.realPath) };
}

function parseUrl(url: string, home: LinkHome): ParsedLink | null {
  const [, scheme = '', host = '', path = '', queryString = ''] = LINK.exec(url) ?? [];
  const isOnWebHost = !!home.host && host.toLowerCase() === home.host.toLowerCase();
  const isOwn = isSame(scheme, home.scheme) || (isSame(scheme, 'https') && isOnWebHost);
  if (!isOwn) return null;

  const link = { url, scheme: scheme.toLowerCase(), queryString };
  if (!isOnWebHost) {
    const inHost = host && `/${host}`;
    return {
      ...link,
      host,
      path,
      realPath: path === '/' && inHost ? inHost : inHost + path || '/',
    };
  }
  const bid = new RegExp(`^/${BID}(/.*)?$`).exec(path);
  return bid
    ? { ...link, host: BID, path: bid[1] ?? '/', realPath: path }
    : { ...link, host, path, realPath: path };
}

function isSame(one: string, other: string): boolean {
  return one.toLowerCase() === other.toLowerCase();
}

function matchRoute(path: string): Pick<DeepLinkInfo, '$route' | '$args'> {
  for (const $route of DeepLinkRoutes) {
    const $args = routeMatch($route, path);
    if ($args) return { $route, $args };
  }
  return {};
}

function routeMatch(route: string, path: string): Record<string, string> | null {
  const [wanted, given] = [route.split('/'), path.split('/')];
  const fits = wanted.every((piece, index) => piece.startsWith(':') || piece === given[index]);
  if (!fits || wanted.length !== given.length) return null;
  const parameters = wanted.flatMap((piece, index) =>
    piece.startsWith(':') ? [[piece.slice(1), given[index]]] : [],
  );
  return Object.fromEntries(parameters) as Record<string, string>;
}
