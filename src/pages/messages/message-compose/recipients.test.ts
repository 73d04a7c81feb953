/*
 * Drives the contact search with fake timers and a message service whose promises stay pending
 * until a test answers them. Requests are collected in the order they were sent, so a test can
 * answer them in a different order or change the recipients in between.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { Choices } from '@app/components/controls/choices';
import type { ComposeMessageData } from '@app/domain/messages/compose';
import type { UserInfo } from '@app/domain/session/user-info';
import { MessageService } from '@app/providers/messages/message.service';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { Recipients } from './recipients';

describe('the search for recipients', () => {
  const ann = { associateId: 1, displayName: 'Ann' };
  const bo = { associateId: 2, displayName: 'Bo' };
  let searches: { request: ComposeMessageData; answer(reply: ComposeMessageData): void }[];
  let recipients: Recipients;

  // The default pause equals the delay before a search is sent, so a shorter one leaves the timer
  // pending. The async variant also lets promise callbacks run.
  const type = (text: string, pauseMs = 300) => {
    recipients.typeContact(text);
    return vi.advanceTimersByTimeAsync(pauseMs);
  };
  // The reply repeats the recipients of its request and adds the found one. Such an outdated
  // selection is what the last test needs.
  const find = (search: number, found: typeof ann) => {
    const { request, answer } = searches[search];
    const associateSelection = [...(request.associateSelection ?? []), found];
    answer({ ...request, associateSelection, dto: { searchingItems: [found] } });
    return vi.advanceTimersByTimeAsync(0);
  };

  beforeEach(() => {
    searches = [];
    appState.userInfo = { credential: { associateId: 7, focusId: 1 } } as UserInfo;
    const getSearchingItemsForUI15 = (request: ComposeMessageData) =>
      new Promise((answer) => searches.push({ request, answer }));
    TestBed.configureTestingModule({
      providers: [
        Recipients,
        provideCurrentPage({ messageItemData: {} }),
        { provide: ElementRef, useValue: new ElementRef(document.createElement('div')) },
        { provide: Choices, useValue: {} },
        { provide: MessageService, useValue: { getSearchingItemsForUI15 } },
      ],
    });
    recipients = TestBed.inject(Recipients);
    vi.useFakeTimers();
  });
  afterEach(() => {
    vi.useRealTimers();
    appState.userInfo = null;
  });

  // "an " has only two characters once trimmed, and "ann" is replaced after 200 of 300 ms, so one
  // request remains.
  it('waits for three characters and a pause', async () => {
    await type('an ');
    await type('ann', 200);
    await type('anna');
    expect(searches.map(({ request }) => request.credential?.paramString5)).toEqual(['anna']);
  });

  // Index 1 is the search for "bob". It is answered first, and the late reply for "ann" must not
  // replace its result.
  it('drops the reply to an older text', async () => {
    await type('ann');
    await type('bob');
    await find(1, bo);
    await find(0, ann);
    expect(recipients.foundContacts()).toEqual([bo]);
  });

  // The request still contains Ann, so the reply returns her together with Bo. Neither may end up
  // among the contacts.
  it('does not bring back a recipient who was removed meanwhile', async () => {
    recipients.addContact(ann);
    await type('bob');
    recipients.removeContact(ann);
    await find(0, bo);
    expect(recipients.contacts()).toEqual([]);
  });
});
