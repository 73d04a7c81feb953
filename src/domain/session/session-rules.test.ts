/*
 * Checks rules that apply around the login: whether the app is too old for a portal, the user name
 * from a device launcher, the enabled modules, the portal's own texts and the search for a tenant.
 * Malformed input is part of many cases, and there the expected result is an empty or negative one
 * instead of an exception.
 */
import { ownTexts } from './configuration';
import { launcherUserName } from './launcher-user';
import { enabledModules } from './modules';
import { findServers, mergeServers } from './tenants';
import { checkUpdate } from './version';

// Parts are compared as numbers, so 24.10 is newer than 24.9, and a missing part equals 0. A
// difference in the fourth part asks for no update, nor does a version that is empty or not
// numeric.
it.each([
  ['24.7', '24.6.9', true],
  ['24.7.0', '24.7', false],
  ['24.7.0.5', '24.7.0.1', false],
  ['24.10', '24.9', true],
  ['23.9', '24.0', false],
  ['latest', '1.0', false],
  ['', '1.0', false],
  ['1.0', '', false],
])('a portal that wants %s finds %s too old: %s', (required, installed, isOld) =>
  expect(checkUpdate(required, installed)).toBe(isOld),
);

it.each([
  [{ userName: 'maya' }, 'userName', 'maya'],
  [{ profile: { login: 'maya' } }, 'profile.login', 'maya'],
  [{ profile: '{"login":"maya"}' }, 'profile.login', 'maya'],
  [{ profile: 'not json' }, 'profile.login', ''],
  [{}, 'profile.login', ''],
  [null, 'userName', ''],
])('the launcher session %j has under %s the user "%s"', (session, attribute, name) =>
  expect(launcherUserName(session, attribute)).toBe(name),
);

// The unknown name "nothing" has no effect. The result follows the order of the module list, not
// that of the input.
it('switches modules off by a comma list, whatever its capitals and blanks', () => {
  const modules = enabledModules(' Scheduling , TA,nothing');
  expect([...modules]).toEqual(['task', 'report', 'ims', 'communication', 'clock']);
});

it('takes from the portal’s own texts only what is one', () => {
  const ok = { paraCode: 'common.ok', paraValue: 'Fine' };
  const texts = (dataList: unknown) =>
    ownTexts({ paraCode: 'TRANSLATION', paraValue: 'en-US', dataList: dataList as never });
  expect(texts([null, ok, { paraCode: 'common.no', paraValue: null }])).toEqual({
    'common.ok': 'Fine',
  });
  // A single record or a text in place of the list yields no texts.
  expect([texts(ok), texts('common.ok'), texts(null)]).toEqual([{}, {}, {}]);
});

// A text that already contains "{{" stays as it is, so its placeholder is not added twice.
it.each([
  ['sollant.clipboard30.ago', 'earlier', '{{time}} earlier'],
  ['sollant.clipboard30.ago', 'since {{time}}', 'since {{time}}'],
  ['supervisor.SupBbRequestView.ApproveBidBy', 'Take the bid by', 'Take the bid by<br>{{name}}'],
  ['schedule.viewSurrenderRequest.SurrenderSchedule', 'Shift', '{{word}} Shift'],
  ['common.ok', 'Fine', 'Fine'],
])('completes the portal’s own text for %s, "%s", to "%s"', (paraCode, paraValue, text) => {
  const dataList = [{ paraCode, paraValue }];
  expect(ownTexts({ paraCode: 'TRANSLATION', paraValue: 'en-US', dataList })).toEqual({
    [paraCode]: text,
  });
});

describe('tenants', () => {
  const tenant = (name: string, displayName: string, ...keywords: string[]) => ({
    name,
    displayName,
    keywords,
    url: `https://${name}.example/`,
  });
  const list = [tenant('a', 'North Foods', 'ab', 'abc'), tenant('b', 'Baobab', 'bb')];

  // " AB " finds the first tenant by its keyword and Baobab by the end of its name. "a" finds
  // none, as it is merely the start of a keyword. The tenant without keywords is still found by
  // name.
  it('are found by a whole keyword or by the end of their name', () => {
    const bare = { name: 'c', displayName: 'Corner Foods', url: 'https://c.example/' };
    const names = (typed: string) => findServers([...list, bare], typed).map(({ name }) => name);
    expect([names(' AB '), names('abc'), names('a'), names('foods')]).toEqual([
      ['a', 'b'],
      ['a'],
      [],
      ['a', 'c'],
    ]);
  });

  // The newer entry replaces the one with the same name and stands after the entries that were
  // kept.
  it('come from the newer list where both name one', () => {
    const merged = mergeServers(list, [tenant('a', 'New North')]);
    expect(merged.map(({ displayName }) => displayName)).toEqual(['Baobab', 'New North']);
  });
});
