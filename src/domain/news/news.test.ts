/*
 * Checks the news helpers against a clock that stands still at 10 March 2026, 4 PM, because ages,
 * missing years and default date ranges all follow from the current time. The `post` helper builds
 * a minimal post, and the cases override the fields they are about. One board, with a top post
 * that also stands in the normal list, serves the filter, the merge and the category counts. The
 * later groups cover previews, polls, reactions and the management of posts, where an edit is
 * merged with a newer version of the same post.
 */
import { widgetTimeLabel } from '@app/common/dates/widget-time-label';
import { hasSameContent } from '@app/domain/portal/merge';
import { POST_RULES, postActions, readableContent } from './manage-news';
import { completedQuery } from './manage-query';
import { mediaWithPreview, newsPreviewImage, thumbnailOf } from './media';
import { messageIds, neighboursOf, type NewsPost } from './message-board';
import {
  categoryChoices,
  conditionsOn,
  defaultConditions,
  filterBoard,
  type NewsFilterConditions,
} from './news-filter';
import { mergeNewsPosts, newsCategoryTabs, newsSummary, widgetLayoutForSize } from './news-preview';
import { pollResults } from './poll';
import { afterReaction, type NewsReactionCode, ownReaction, reactionCounts } from './reactions';
import { newsAge, sentAt } from './send-date';

/**
 * Months count from 0, so 2 is March. The time is local, as are the dates expected below.
 */
const NOW = new Date(2026, 2, 10, 16, 0);

/**
 * `more` is spread last and so replaces the defaults. The default send date is the day before
 * `NOW`, which keeps a post inside the default date range of the filter.
 */
const post = (messageId: number, more: Partial<NewsPost> = {}): NewsPost => ({
  messageId,
  subject: '',
  body: '',
  sendDate: '03/09/2026 9:00 AM',
  ...more,
});

// `sentAt` and `newsAge` read the clock themselves, so it has to be set before each test. With
// just `Date` replaced, real timers keep running.
beforeEach(() => vi.useFakeTimers({ now: NOW, toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

describe('the send date', () => {
  // Without a year, the month decides: March is not after the current month and gives 2026, while
  // July and December are and give 2025. "soon" begins like a month name but has no digit, so it
  // is not handed to `Date` at all.
  it.each([
    ['12/20/2024 9:00 AM', new Date(2024, 11, 20, 9)],
    ['03/08 2:30 PM', new Date(2026, 2, 8, 14, 30)],
    ['07/04 2:30 PM', new Date(2025, 6, 4, 14, 30)],
    ['Mar 5, 2024 2:30 PM', new Date(2024, 2, 5, 14, 30)],
    ['Dec 30, 9:00 AM', new Date(2025, 11, 30, 9)],
    ['2026-03-05 14:30', new Date(2026, 2, 5, 14, 30)],
    ['soon', null],
    ['', null],
  ])('"%s" is %s', (sendDate, date) => expect(sentAt(post(1, { sendDate }))).toEqual(date));

  // Ages are rounded down: 3:01 PM is 59 minutes before 4 PM, and 4:01 PM of the day before is 23h
  // 59m, shown as "23h". A date without a time counts from midnight, hence "16h". The label goes
  // by the calendar day instead, so a post 23 hours old is already "Mar 9".
  it.each([
    ['03/10/2026 3:01 PM', '59m', 'Today, 3:01p'],
    ['03/10/2026 3:00 PM', '1h', 'Today, 3:00p'],
    ['03/10/2026', '16h', 'Today'],
    ['03/09/2026 4:01 PM', '23h', 'Mar 9'],
    ['03/09/2026 4:00 PM', '1d', 'Mar 9'],
    ['soon', '', ''],
  ])('"%s" is "%s" old and labelled "%s"', (sendDate, age, label) => {
    expect(newsAge(post(1, { sendDate }))).toBe(age);
    expect(widgetTimeLabel(sendDate, 'Today')).toBe(label);
  });
});

describe('the list', () => {
  // The same object is put into both lists below, to show that it is neither listed nor counted
  // twice.
  const top = post(2, { isTop: 1, read: false, msgDspSectionTypeId: 1 });
  // Posts 5 and 4 lie half an hour before and after the midnight that ends today, post 1 lies
  // before the default range, and post 6 has no readable date.
  const board = {
    newCmsMessageTopList: [top],
    newCmsMessageList: [
      post(1, { sendDate: '03/02/2026 11:30 PM', read: true }),
      top,
      post(3, { read: true, msgSummary: 'Citrus week' }),
      post(4, { sendDate: '03/11/2026 12:30 AM', read: false }),
      post(5, { sendDate: '03/10/2026 11:30 PM', msgDspSectionTypeId: 1 }),
      post(6, { sendDate: 'soon' }),
    ],
  };

  // Each row replaces single conditions, and the default date range stays unless the row sets its
  // own. An empty range lets post 6 back in, and an empty end leaves the range open, so post 4 of
  // tomorrow appears. Post 5 has no `read` field and shows up neither as read nor as unread. In
  // the full list the top post comes first and the rest follow by falling id, although post 4 was
  // sent after post 5.
  it.each<[Partial<NewsFilterConditions>, number[], number[]]>([
    [{}, [2, 5, 3], [2]],
    [{ startEndDates: [] }, [2, 6, 5, 4, 3, 1], [2]],
    [{ startEndDates: ['2026-03-10', ''] }, [5, 4], []],
    [{ categoryId: '1' }, [2, 5], [2]],
    [{ readUnreadId: 0 }, [3], []],
    [{ readUnreadId: 1 }, [2], [2]],
    [{ highImportanceOnly: true }, [2], [2]],
    [{ highImportanceOnly: true, readUnreadId: 0 }, [], []],
    [{ search: 'CITRUS' }, [3], []],
  ])('with %j shows %j, and on top %j', (conditions, ids, topIds) => {
    const { posts, topPosts } = filterBoard(board, { ...defaultConditions(NOW), ...conditions });
    expect([posts, topPosts].map(messageIds)).toEqual([ids, topIds]);
  });

  // The default range moves along with the day, here to 4 to 11 March, while the search text
  // stays. For a range of the user's own, `toBe` demands the very same object back, not an equal
  // copy.
  it('shows the newest days on the next day too, unless the user has chosen others', () => {
    const conditions = { ...defaultConditions(NOW), search: 'citrus' };
    const tomorrow = new Date(2026, 2, 11);
    const startEndDates = ['2026-03-04', '2026-03-11'];
    expect(conditionsOn(tomorrow, conditions, NOW)).toEqual({ ...conditions, startEndDates });
    const chosen = { ...conditions, startEndDates: ['2026-03-01', ''] };
    expect(conditionsOn(tomorrow, chosen, NOW)).toBe(chosen);
  });

  // A missing "All" is added in front with the value -1. One that the portal sends keeps its
  // place, which is why the second result ends with -1.
  it('offers "All" once, whether the portal sends it or not', () => {
    const people = { value: 2, label: 'People' };
    const values = (categorys: (typeof people)[]) =>
      categoryChoices({ categorys }).map(({ value }) => value);
    expect(values([people])).toEqual([-1, 2]);
    expect(values([people, { value: -1, label: 'Any' }])).toEqual([2, -1]);
  });

  // The two lists have seven entries but six different posts. Without categories, a single tab
  // counts them all. With categories, the text '1' matches the number 1 in posts 2 and 5, and an
  // empty label gives way to the value.
  it('is merged and counted for the card', () => {
    expect(messageIds(mergeNewsPosts(board))).toEqual([2, 6, 5, 4, 3, 1]);
    expect(newsCategoryTabs(board, 'All')).toEqual([{ id: -1, label: 'All', count: 6 }]);
    expect(newsCategoryTabs({ ...board, categorys: [{ value: '1', label: '' }] }, 'All')).toEqual([
      { id: '1', label: '1', count: 2 },
    ]);
  });
});

// The two numbers change places, so "1x2" becomes "2x1". Each is kept between 1 and 2, and "x",
// "X" and "*" all separate them.
it.each([
  [undefined, '1x1'],
  ['0x0', '1x1'],
  ['1x2', '2x1'],
  ['2*2', '2x2'],
  ['3X4', '2x2'],
])('a card of the size %s is laid out as %s', (size, layout) =>
  expect(widgetLayoutForSize(size)).toBe(layout),
);

// A style element goes together with its content, and text of neighbouring paragraphs stays apart.
// 80 characters still fit; from 81 on, 77 characters and three dots make 80 again.
it.each([
  ['<p>Hello\n <b>team</b></p><style>p {}</style><p>Tom &amp; Ana</p>', 'Hello team Tom & Ana'],
  ['a'.repeat(80), 'a'.repeat(80)],
  ['a'.repeat(81), `${'a'.repeat(77)}...`],
])('the summary of %j', (body, summary) => expect(newsSummary(post(1, { body }))).toBe(summary));

describe('media', () => {
  // The entries mix upper-case endings, a sound file flagged as video and a picture flagged as
  // video. The last two entries appear in none of the results below.
  const attachments = [
    { url: 'plan.pdf' },
    { url: 'a.JPG' },
    { url: 'b.png' },
    { url: 'c.mp3', isVideoFile: true },
    { url: 'd.mp4', isVideoFile: true },
    { url: 'e.png', isVideoFile: true },
    { url: null },
  ];

  it('stand for a post without a preview', () => {
    const { cover, others } = thumbnailOf(post(1, { attachments }));
    expect([cover, ...others.map(({ kind }) => kind)]).toEqual([
      'a.JPG',
      'file',
      'picture',
      'audio',
      'video',
    ]);
  });

  // The preview is the video "d.mp4". `toEqual` ignores undefined fields, so the first check also
  // passes if `cover` is present but undefined.
  it('give way to a preview that is no picture, except on the home page', () => {
    const filmed = post(1, { attachments, previewAttachment: attachments[4] });
    expect(thumbnailOf(filmed)).toEqual({ others: [] });
    expect(newsPreviewImage(filmed)).toBe('a.JPG');
  });

  // The preview moves to the front and is left out at its old place. The document and the sound
  // file are dropped.
  it('do not repeat the preview', () => {
    const media = mediaWithPreview(post(1, { attachments, previewAttachment: attachments[2] }));
    expect(media.map(({ url }) => url)).toEqual(['b.png', 'a.JPG', 'd.mp4']);
  });
});

// At either end the missing side is absent. A post that is not in the list counts as coming after
// its last entry, so 9 has 3 before it.
it.each([
  [1, [1, 2, 3], { next: 2 }],
  [3, [1, 2, 3], { previous: 2 }],
  [9, [1, 2, 3], { previous: 3 }],
  [1, null, {}],
])('post %i in %j has the neighbours %j', (id, targetMessageIdList, neighbours) =>
  expect(neighboursOf(post(id, { targetMessageIdList }))).toEqual(neighbours),
);

// Two of four votes give 50 and one gives 25. The vote for the unlisted answer 9 still counts in
// the total, so the shares add up to 75. Without votes the share is 0 rather than the NaN of 0 /
// 0.
it('counts a poll by its responses, also those for an answer that is gone', () => {
  const pollAnswerList = [1, 2, 3].map((value) => ({ value, label: '' }));
  const responseList = [1, 2, 1, 9].map((pollAnswerId) => ({
    pollAnswerId,
    displayName: '',
    associateName: '',
  }));
  const shares = (results: ReturnType<typeof pollResults>) =>
    results.map(({ percentage }) => percentage);
  expect(shares(pollResults({ pollAnswerList, responseList }))).toEqual([50, 25, 0]);
  expect(shares(pollResults({ pollAnswerList }))).toEqual([0, 0, 0]);
});

describe('reactions', () => {
  it.each<[number | null, NewsReactionCode, object]>([
    [1, -1, { 1: 2, 2: 0 }],
    [null, 2, { 1: 3, 2: 1 }],
    [2, 1, { 1: 4, 2: 0 }],
  ])(
    'from %s to %s are counted as %j where the portal does not count',
    (reactionId, code, counts) => {
      // The unreadable count 'x' is taken as 0. Changing from 2 to 1 therefore gives 3 + 1 = 4 for
      // code 1, and for code 2 the 0 - 1 is held at 0.
      const before = post(1, {
        reactionId,
        reactionCountMap: { 1: '3', 2: 'x' },
        targetMessageIdList: [1, 2],
      });
      expect(afterReaction(before, post(1), code)).toMatchObject({
        reactionCountMap: counts,
        targetMessageIdList: [1, 2],
      });
    },
  );

  it('leave the results of a poll where the reply lacks its votes', () => {
    const responseList = [{ pollAnswerId: 1, displayName: '', associateName: '' }];
    expect(afterReaction(post(1, { responseList }), post(1), 1).responseList).toEqual(responseList);
  });

  // No reaction gives 'none', but the unknown code 7 gives undefined, so callers must tell the two
  // apart. `toMatchObject` also compares the array's length, which proves that the reaction with 0
  // votes is gone.
  it('are shown only where they are known and given', () => {
    expect(ownReaction(post(1, { reactionId: null }))).toBe('none');
    expect(ownReaction(post(1, { reactionId: 7 }))).toBeUndefined();
    expect(reactionCounts(post(1, { reactionCountMap: { 1: 0, 2: '4' } }))).toMatchObject([
      { code: 2, count: 4 },
    ]);
  });
});

describe('management', () => {
  // `btnStatus` alone offers nothing, and `btnApprove` without it offers just the edit. The order
  // of the actions is compared too.
  it.each([
    [{}, []],
    [{ btnStatus: true }, []],
    [{ btnApprove: true, eemPostSocialnet: true }, ['edit']],
    [
      {
        btnApproveAction: true,
        btnRetract: true,
        btnStatus: true,
        eemPostSocialnet: true,
        btnApprove: true,
      },
      ['deny', 'retract', 'postToSocialNet', 'edit', 'approve'],
    ],
  ])('offers for %j: %j', (flags, actions) =>
    expect(postActions({ ...post(1), ...flags })).toEqual(actions),
  );

  describe('with a picture that has another address at each load', () => {
    // `key` changes only the picture's address, while `text` and `link` change what the user can
    // edit.
    const loaded = (key: number, text = 'Look:', link = 'a') => ({
      ...post(1),
      body: `${text} <img src="coats.png?${key}"><a href="${link}">Plan</a>`,
      attachments: ['a.pdf', 'b.pdf'].map((attachmentFile) => ({ attachmentFile })),
    });

    // Neither the picture's new address nor the order of the attachments counts as a change.
    it('is the same post until its words change', () => {
      const opened = readableContent(loaded(1));
      const { attachments, ...present } = loaded(2);
      const reversed = { ...present, attachments: attachments.reverse() };
      expect(hasSameContent(opened, readableContent(reversed))).toBe(true);
      expect(hasSameContent(opened, readableContent(loaded(2, 'See:')))).toBe(false);
    });

    it.each([
      ['the words', loaded(1, 'See:')],
      ['only a link', loaded(1, 'Look:', 'b')],
    ])('takes an edit of %s without a question', (_what, mine) => {
      // The user is to be asked nothing here, since the two sides change different fields. The
      // other picture address in `present` must not pass for an edit of the body, or every merge
      // would end in a question.
      const ask = vi.fn();
      const versions = { opened: loaded(1), mine, present: { ...loaded(2), subject: 'New' } };
      expect(POST_RULES.merge(versions, ask)).toMatchObject({ subject: 'New', body: mine.body });
      const renamed = { ...loaded(1), subject: 'New' };
      // With the roles swapped, the user has left the body alone, so the present one wins with its
      // newer picture address.
      const merged = POST_RULES.merge({ ...versions, mine: renamed, present: loaded(2) }, ask);
      expect(merged).toMatchObject({ subject: 'New', body: loaded(2).body });
      // The edit was sent before and comes back with yet another picture address. It is recognised
      // as the user's own, and the body stays as typed.
      const repeated = {
        ...versions,
        sent: mine,
        present: { ...mine, body: mine.body.replace('?1', '?3') },
      };
      expect(POST_RULES.merge(repeated, ask).body).toBe(mine.body);
      expect(ask).not.toHaveBeenCalled();
    });
  });

  it('asks for every status and the coming week unless the portal says otherwise', () => {
    expect(completedQuery({})).toEqual({
      startDate: '03/10/2026',
      endDate: '03/17/2026',
      status: -1,
    });
    // Given values stay even where they look empty or odd: a status of 0, an end before the start
    // and a field that the query does not know.
    const given = { startDate: '01/02/2026', endDate: '01/01/2026', status: 0, mean: 2 };
    expect(completedQuery(given)).toEqual(given);
  });
});
