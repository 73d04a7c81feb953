export interface ParsedLink {
  url: string;
  scheme: string;
  /** The link's host, or "bidpost" for a bid link on the app's own web host. */
  host: string;
  path: string;
  /** The path that the route patterns are matched against. */
  realPath: string;
  queryString: string;
}

/** The last app link that was opened. Route and arguments are there only when a pattern matched. */
export interface DeepLinkInfo {
  $link: ParsedLink;
  $route?: string;
  $args?: Record<string, string>;
}
