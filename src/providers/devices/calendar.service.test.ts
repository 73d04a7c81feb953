/*
 * Checks that an event reaches the device's calendar only with permission, and that the user is
 * told when it is withheld. The device calls are replaced by spies, so each row of the table
 * decides what the permission check answers before and after the question.
 */
import { TestBed } from '@angular/core/testing';
import { calendar } from '@app/device/calendar';
import { CalendarService } from './calendar.service';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('the calendar', () => {
  afterEach(() => vi.restoreAllMocks());

  it.each([
    { name: 'is written without a question', permitted: [true], asked: 0, written: 1, toasts: 0 },
    {
      name: 'is written once it is allowed',
      permitted: [false, true],
      asked: 1,
      written: 1,
      toasts: 0,
    },
    { name: 'is left alone', permitted: [false, false], asked: 1, written: 0, toasts: 1 },
  ])('$name', async ({ permitted, asked, written, toasts }) => {
    const toast = vi.fn();
    TestBed.configureTestingModule({
      providers: [{ provide: UiTool, useValue: { toast } }],
    });
    const has = vi.spyOn(calendar, 'hasReadWritePermission');
    // The answers are used up in order: the first serves the check before the question, the second
    // the check after it. With `[false, true]` the service asks once and then writes.
    for (const answer of permitted) has.mockResolvedValueOnce(answer);
    const request = vi.spyOn(calendar, 'requestReadWritePermission').mockResolvedValue();
    const create = vi.spyOn(calendar, 'createEvent').mockResolvedValue();
    const start = new Date(0);
    const end = new Date(1);
    TestBed.inject(CalendarService).createEvent('Shift', start, end);
    // `createEvent` returns nothing to wait for. Its steps run as microtasks on mocks that resolve
    // at once, so they are finished when this timeout fires.
    await new Promise((resolve) => setTimeout(resolve));
    expect(request).toHaveBeenCalledTimes(asked);
    const event = { title: 'Shift', location: '', notes: '', start, end };
    // With `written` at 0 the expected list is empty, so the same line also proves that nothing
    // was written.
    expect(create.mock.calls).toEqual(Array(written).fill([event]));
    expect(toast).toHaveBeenCalledTimes(toasts);
  });
});
