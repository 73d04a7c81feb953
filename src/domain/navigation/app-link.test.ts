/*
 * Reads sample URLs with readAppLink, against one custom scheme and one web host. The cases cover
 * the matched route with its arguments, the host and path reported in $link, and the URLs that
 * give null.
 */
import { readAppLink } from './app-link';

const home = { scheme: 'kerova-zorvi', host: 'links.kerova.example' };
const web = `https://${home.host}`;
const SCHEDULE = '/schedule/:associateId/:focusId/:language';
const TASK = '/ims/task/:taskId';

// After the custom scheme, the first word is parsed as the host and put back before the path: host
// "schedule" and path "/42/7/en-US" match as "/schedule/42/7/en-US". A trailing slash adds an
// empty piece, so five pieces no longer fit the four of TASK; the link is still recognised, only
// without a route.
it.each([
  [
    'kerova-zorvi://schedule/42/7/en-US',
    SCHEDULE,
    { associateId: '42', focusId: '7', language: 'en-US' },
  ],
  [
    'kerova-zorvi://schedule/42/7/en-US/3#top',
    `${SCHEDULE}/:requestType`,
    { associateId: '42', focusId: '7', language: 'en-US', requestType: '3' },
  ],
  ['kerova-zorvi://ims/task/15?src=mail', TASK, { taskId: '15' }],
  ['kerova-zorvi:///ims/task/15', TASK, { taskId: '15' }],
  [`${web}/ims/task/15`, TASK, { taskId: '15' }],
  ['kerova-zorvi://ims/task/', TASK, { taskId: '' }],
  ['kerova-zorvi://ims/task/15/', undefined, undefined],
  ['kerova-zorvi://', undefined, undefined],
])('%s has the route %s', (url, route, args) => {
  const link = readAppLink(url, home);
  expect(link?.$link.url).toBe(url);
  expect([link?.$route, link?.$args]).toEqual([route, args]);
});

it.each([
  [`${web}/bidpost`, 'bidpost', '/'],
  [`${web}/bidpost/x/42/900?a=1`, 'bidpost', '/x/42/900'],
  [`${web}/bidposts/1`, home.host, '/bidposts/1'],
  ['kerova-zorvi://bidpost/x/42/900', 'bidpost', '/x/42/900'],
])('%s has the host %s and the path %s', (url, host, path) =>
  expect(readAppLink(url, home)?.$link).toMatchObject({ host, path }),
);

it.each([
  '',
  'ims/task/15',
  'https://elsewhere.example/ims/task/15',
  `http://${home.host}/ims/task/15`,
  `https://${home.host}@elsewhere.example/ims/task/15`,
  'another-app://ims/task/15',
])('"%s" is no link of the app', (url) => expect(readAppLink(url, home)).toBeNull());

// The https link has an empty host too, which would equal the unnamed one if the parser did not
// first require a host.
it('knows no web links where the build names no host', () => {
  const build = { ...home, host: '' };
  expect(readAppLink('https:///ims/task/15', build)).toBeNull();
  expect(readAppLink('kerova-zorvi:///ims/task/15', build)?.$route).toBe(TASK);
});
