/*
 * Tests how a conversation takes in live messages and history pages, how typed text is checked and
 * turned into HTML, and how the assistant's agent, conversation and greeting are found. The
 * message tests start from short held lists and mainly compare the resulting ids in order, since
 * merging depends on them. The tested functions get what they need as arguments, so the tests can
 * run in any order.
 */
import { agentsOf, chosenAgent, greetingName, isOfConversation } from './assistant';
import { ChatMessage, ChatMessageType, withHistory, withReceived } from './chat-message';
import { disallowedWords, isAllowed, linkedHtml } from './outgoing-text';

/**
 * `more` comes last so that it can override the defaults; the cast allows fields that a test does
 * not need to be absent.
 */
const message = (chatHistoryId: number | string | null, more: Partial<ChatMessage> = {}) =>
  ({ chatHistoryId, messageType: ChatMessageType.New, content: 'said', ...more }) as ChatMessage;
const ids = (messages: readonly ChatMessage[]) => messages.map((one) => one.chatHistoryId);

describe('a message that arrives', () => {
  const held = [message(1), message(2), message(null)];

  // A new message whose id is already held is merged, not added, so '2' replaces 2. Messages
  // without an id match nothing: another one is appended, and a removal without an id removes
  // none.
  it.each<[string, ChatMessage, (string | number | null)[]]>([
    ['new', message(3), [1, 2, null, 3]],
    ['already in the history', message('2'), [1, '2', null]],
    ['without an id', message(null), [1, 2, null, null]],
    ['removed', message('1', { messageType: '4' }), [2, null]],
    ['removed, without an id', message(null, { messageType: '4' }), [1, 2, null]],
    ['deleted, but not held', message(9, { messageType: '8' }), [1, 2, null]],
    ['somebody enters', message(3, { messageType: '0' }), [1, 2, null]],
    ['somebody leaves', message(3, { messageType: '2' }), [1, 2, null]],
  ])('%s', (_case, arrived, expected) =>
    expect(ids(withReceived(held, arrived))).toEqual(expected),
  );

  // `isShown` only keeps new messages out; the removal of 2 does not depend on it.
  it('that is for others still changes what is held', () => {
    expect(ids(withReceived(held, message(3), false))).toEqual([1, 2, null]);
    expect(ids(withReceived(held, message(2, { messageType: '4' }), false))).toEqual([1, null]);
  });

  it('changes the message that it edits and the replies that quote it', () => {
    const quote = { chatHistoryId: 1, associateName: 'Luis', content: 'said' };
    // The reference is text and the edited id a number, yet they must match.
    const reply = message(2, { referenceMsgId: '1', referenceChatObject: quote });
    const edit = message(1, { messageType: '6', content: 'written' });
    const [edited, replied] = withReceived([message(1, { time: '7:12' }), reply], edit);
    // The edit brings no time, so the merge keeps the held one.
    expect(edited).toMatchObject({ content: 'written', time: '7:12' });
    expect(replied).toMatchObject({
      content: 'said',
      referenceChatObject: { associateName: 'Luis', content: 'written' },
    });
  });
});

// In the fourth row the page starts at 3, held at index 2, so 1 and 2 stay before it. In the
// fifth, 4 is not held, so 1 and 2 are dropped rather than shown next to a gap. Held messages
// newer than the page follow it.
it.each([
  ['nothing held', [], [3, 4], [3, 4]],
  ['messages that came meanwhile', [4, 5], [3, 4], [3, 4, 5]],
  ['an older page', [5, 6], [3, 4], [3, 4, 5, 6]],
  ['a longer conversation', [1, 2, 3, 4], [3, 4, 5], [1, 2, 3, 4, 5]],
  ['a conversation with a gap before it', [1, 2], [4, 5], [4, 5]],
  ['an empty page', [5], [], [5]],
])('the history joins %s', (_case, held, page, expected) => {
  const messages = (list: number[]) => list.map((id) => message(id));
  expect(ids(withHistory(messages(held), messages(page)))).toEqual(expected);
});

describe('a typed text', () => {
  const disallowed = disallowedWords({
    chatContentBlacklist: [
      { id: 1, type: 1, content: '🍺' },
      { id: 2, type: '2', content: 'slacker' },
      { id: 3, type: 2, content: '' },
    ],
  });

  // Harmless words that contain a rude one, as in the row with "Shiitake", must pass in English
  // and in Spanish.
  it.each([
    ['You slackers', false],
    ['Slacker', true],
    ['🍺 at six', true],
    ['What the FUCK', false],
    ['¡Qué cabrón!', false],
    ['Shiitake, cumin and chicken breasts', true],
    ['frijol negro, computadora, disputa', true],
    ['!?', true],
  ])('"%s" may go out: %s', (text, allowed) => expect(isAllowed(text, disallowed)).toBe(allowed));

  // The ampersand is escaped in the href as well as in the visible text. A scheme with nothing
  // behind it becomes no link.
  it.each([
    ['a < b & "c"', 'a &lt; b &amp; &quot;c&quot;'],
    [
      'see https://a.b/?x=1&y=2 now',
      'see <a target="_blank" href="https://a.b/?x=1&amp;y=2">https://a.b/?x=1&amp;y=2</a> now',
    ],
    ['http:// alone', 'http:// alone'],
  ])('%s goes out as it was written, with links', (text, html) =>
    expect(linkedHtml(text)).toBe(html),
  );

  it('cannot leave the link that it is in', () => {
    // Parsing shows which elements and attributes a browser would build from the string.
    const { body } = new DOMParser().parseFromString(
      linkedHtml('http://a"onclick="alert(1)<img/src=x>'),
      'text/html',
    );
    expect(body.querySelectorAll('*')).toHaveLength(1);
    // An onclick here would mean that the quote had ended the href.
    expect(body.querySelector('a')?.getAttributeNames()).toEqual(['target', 'href']);
  });
});

describe('the assistant', () => {
  const agents = agentsOf({
    agentList: [
      { agentCode: 1, AgentName: ' Away ', disabled: 'true' },
      { agentCode: 'B', name: 'Busy' },
      { agentCode: 'C' },
      { agentName: 'No code' },
    ],
  });

  // The code 1 becomes text and the name loses its spaces. The third entry lacks a name and the
  // fourth a code, so both drop out.
  it('has the agents that can be named', () => {
    expect(agents).toEqual([
      { agentCode: '1', agentName: 'Away', disabled: true },
      { agentCode: 'B', agentName: 'Busy', disabled: false },
    ]);
    expect(agentsOf({ list: {} as never })).toEqual([]);
  });

  // Agent 1 is disabled, so asking for it leaves B answering. It still stays if it is the current
  // one, and as the first of the list it is the fallback.
  it.each([
    ['', '', '1'],
    ['B', '1', 'B'],
    ['1', 'B', 'B'],
    ['gone', '1', '1'],
    ['gone', 'gone too', '1'],
  ])('asked for "%s" while "%s" answers, has "%s" answer', (wanted, current, chosen) =>
    expect(chosenAgent(agents, wanted, current)).toBe(chosen),
  );

  // In channel -4, user 7 must be the writer or the addressee; a message with neither id belongs
  // to nobody.
  it.each<[Partial<ChatMessage>, boolean]>([
    [{ channelId: '-4', associateId: '7' }, true],
    [{ channelId: -4, associateId: 1, toAssociateId: 7 }, true],
    [{ channelId: -4, associateId: 1, toAssociateId: 8 }, false],
    [{ channelId: -4 }, false],
    [{ channelId: 4, associateId: 7 }, false],
  ])('talks with the user in %j: %s', (one, isOwn) =>
    expect(isOfConversation(one as ChatMessage, 7)).toBe(isOwn),
  );

  // The part after the comma is used, or the whole name if there is no comma; the bracket is cut
  // off either way.
  it.each([
    ['Ortiz, Maya (Store 118)', 'Maya'],
    ['Mary Ann (Front end)', 'Mary Ann'],
    ['Maya Ortiz ', 'Maya Ortiz'],
    [null, ''],
  ])('greets %s as "%s"', (name, greeted) => expect(greetingName(name)).toBe(greeted));
});
