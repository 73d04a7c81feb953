import type { DeepLinkInfo, ParsedLink } from '@app/domain/session/deep-link';

/** Identifies links to the app: its own scheme, or https with its web host. */
export interface LinkHome {
  scheme: string;
  host: string;
}

/** The routes, in the order in which they are tried. Parts that begin with ":" are parameters. */
const DeepLinkRoutes = [
  '/schedule/:associateId/:focusId/:language/:requestType',
  '/schedule/:associateId/:focusId/:language',
  '/ims/task/:taskId',
];

const BID = 'bidpost';

/** A regular expression instead of `URL`: older web views find no host in links with a custom scheme. */
const LINK = /^([a-z][a-z\d+.-]*):(?:\/\/([^/?#]*))?([^?#]*)(?:\?([^#]*))?/i;

/** The route and parameters of a link to the app; null for any other link. */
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
  const wanted = route.split('/');
  const given = path.split('/');
  const fits = wanted.every((piece, index) => piece.startsWith(':') || piece === given[index]);
  if (!fits || wanted.length !== given.length) return null;
  const parameters = wanted.flatMap((piece, index) =>
    piece.startsWith(':') ? [[piece.slice(1), given[index]]] : [],
  );
  return Object.fromEntries(parameters) as Record<string, string>;
}
