import type { UserInfo } from '@app/domain/session/user-info';
import { countedByPortal, NOTHING_UNREAD, readHere } from './chat-unread';
import { type NewNotify, raisedCounter } from './new-notify';

describe('the unread chat messages', () => {
  /** "12" is a count that the portal reports, "-5" are messages read here. */
  const countAfter = (steps: string) =>
    steps
      .split(' ')
      .reduce(
        (unread, step) =>
          step.startsWith('-') ? readHere(unread, step.slice(1)) : countedByPortal(unread, step),
        NOTHING_UNREAD,
      ).count;

  it.each([
    ['12', 12, 'what the portal says'],
    ['x', 0, 'unreadable'],
    ['12 -5', 7, 'read here'],
    ['12 -5 12', 7, 'the portal has not caught up'],
    ['12 -5 13', 8, 'nor now, but there is a new one'],
    ['12 -5 7', 7, 'it has caught up'],
    ['12 -5 7 12', 12, 'and what was read is forgotten'],
    ['12 -5 -4 12', 3, 'two channels read'],
    ['12 --5 12', 12, 'a negative number'],
    ['12 -x 12', 12, 'an unreadable one'],
    ['3 -5', 0, 'more than was counted'],
    ['0 -5 5 0 2', 2, 'read before the counter knew of them'],
  ])('after %s are %i: %s', (steps, count) => expect(countAfter(steps)).toBe(count));
});

describe('an announcement', () => {
  const user = { credential: { associateId: 7 }, channelIdList: [3, 4, 4] } as Partial<UserInfo>;

  it.each<[NewNotify | null, string | undefined]>([
    [{ notifyType: '1', associateId: 8, channelId: 4 }, 'chat'],
    [{ notifyType: 1, associateId: '8', channelId: '3' }, 'chat'],
    [{ notifyType: '1', associateId: '7', channelId: 4 }, undefined],
    [{ notifyType: '1', associateId: 8, channelId: 5 }, undefined],
    [{ notifyType: '2', receiverAssociateIdList: [6, '7'] }, 'messages'],
    [{ notifyType: 2, receiverAssociateIdList: [6] }, undefined],
    [{ notifyType: '2' }, undefined],
    [{ notifyType: '3', receiverAssociateIdList: [7] }, undefined],
    [null, undefined],
  ])('%j raises the counter %s', (notify, counter) =>
    expect(raisedCounter(notify, user as UserInfo)).toBe(counter),
  );

  it('of a chat concerns nobody without channels', () => {
    const outsider = { ...user, channelIdList: null } as UserInfo;
    const notify = { notifyType: '1', associateId: 8, channelId: 4 };
    expect(raisedCounter(notify, outsider)).toBeUndefined();
  });
});
