/*
 * Drives a draft through finalizations that are lost, refused or answered, and checks under which
 * id which records go out, what a merge reports and when leaving asks. In the suite each test gets
 * a fresh draft with two records that are not stored, and failures are queued on the shared `send`
 * mock before the submission they should hit.
 */
import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Unanswered } from '@app/common/error-text';
import type { Decide } from '@app/domain/portal/merge';
import { Refusal } from '@app/domain/portal/reply-check';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { Meanwhile } from '@app/providers/portal/meanwhile';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsDeepLink } from './ims-deep-link';
import { ProductionDraft } from './production-draft';

interface Count {
  timestamp: number;
  qty: number;
}

describe('a finalization', () => {
  const [milk, tea, eggs] = [1, 2, 3].map((timestamp) => ({ timestamp, qty: 1 }));
  // Only this kind of error makes the draft hold on to a new id; any other puts back the state
  // from before the attempt.
  const lost = new Unanswered({ status: 0 }, true);
  const send = vi.fn<(counts: string, transport: { sendingId: string }) => Promise<string>>();
  const warn = vi.fn();
  const submit = () =>
    draft
      .submit((records) => records.map(({ timestamp, qty }) => `${timestamp}:${qty}`).join(), send)
      .catch(() => undefined);
  /** What was sent, each with the number of its id. */
  const sent = () => {
    // Ids are generated, so they are numbered by first appearance: "0 1:1,2:1" is the first id
    // with milk and tea, one each.
    const ids = [...new Set(send.mock.calls.map(([, { sendingId }]) => sendingId))];
    return send.mock.calls.map(([counts, { sendingId }]) => `${ids.indexOf(sendingId)} ${counts}`);
  };
  const begin = () =>
    TestBed.runInInjectionContext(() => new ProductionDraft<Count>({ isDeepLink: false }));
  let draft: ProductionDraft<Count>;

  beforeEach(() => {
    const services = [HomeNavigation, ImsDeepLink, Pages, Unsaved];
    // Answers every conflict with the record of the current list, without asking.
    const settle = (merge: (decide: Decide<Count>) => Count[]) => merge(({ present }) => present);
    TestBed.configureTestingModule({
      providers: [
        ...[ElementRef, ...services].map((provide) => ({ provide, useValue: {} })),
        { provide: Meanwhile, useValue: { settle } },
        { provide: UiTool, useValue: { warn } },
      ],
    });
    draft = begin();
    draft.update(() => [milk, tea]);
    send.mockReset().mockResolvedValue('');
    warn.mockReset();
  });

  it('without an answer is repeated under its id, as it now stands, before what was added since', async () => {
    send.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    await submit();
    // Eggs come first in the list, yet must wait: the second try fails while settling milk and
    // tea, so nothing else is sent.
    draft.update(() => [eggs, milk, { ...tea, qty: 5 }]);
    await submit();
    expect(draft.records()).toHaveLength(3);
    // The app is ended, and has kept this.
    const kept = JSON.stringify(draft.unsent());
    // The JSON round trip makes new objects, so records have to be matched by timestamp and not by
    // identity.
    draft = begin();
    draft.resume(JSON.parse(kept));
    await submit();
    expect(sent()).toEqual(['0 1:1,2:1', '0 1:1,2:5', '0 1:1,2:5', '1 3:1']);
    // Once, although two repetitions carried the changed tea: the comparison with the first counts
    // comes only after an answer.
    expect(warn).toHaveBeenCalledExactlyOnceWith('ImsTask.Unanswered.FirstCounts');
    expect(draft.unanswered()).toBeUndefined();
  });

  // In each row the first attempt leaves nothing unanswered, so the second one starts afresh with
  // the same list.
  it.each([
    ['was refused', new Refusal('No.'), ['0 1:1,2:1', '1 1:1,2:1']],
    ['was never sent', { status: 0 }, ['0 1:1,2:1', '1 1:1,2:1']],
    ['has an answer', undefined, ['0 1:1,2:1', '1 1:1,2:1']],
  ])('has a new id when the last one %s', async (_why, error, expected) => {
    if (error) send.mockRejectedValueOnce(error);
    await submit();
    await submit();
    expect(sent()).toEqual(expected);
  });

  it('keeps its id over a busy server and a device without a network', async () => {
    // The order matters: the lost answer comes first and establishes the id, to which the later
    // errors fall back. A status 0 at the start would leave none to keep.
    for (const error of [lost, { status: 503 }, { status: 0 }]) {
      send.mockRejectedValueOnce(error);
      await submit();
    }
    await submit();
    expect(sent()).toEqual(Array(4).fill('0 1:1,2:1'));
    expect(warn).not.toHaveBeenCalled();
  });

  // Both lists conflict on milk, 5 against 7, and the stub picks 7. That choice is no news, but
  // the added eggs are.
  it.each([
    ["a colleague's figure that the user has just chosen", [{ ...milk, qty: 7 }, tea], 'same'],
    ['a record that a colleague has added', [{ ...milk, qty: 7 }, tea, eggs], 'news'],
  ])('tells whether the user has yet to see %s', async (_what, current, found) => {
    // Loading makes quantity 1 the known state, so that 5 and 7 both count as changes to it.
    draft.load([milk, tea]);
    draft.update(() => [{ ...milk, qty: 5 }, tea]);
    expect(await draft.catchUp(current)).toBe(found);
    expect(draft.records()).toEqual(current);
  });
});

it('asks on Exit about the page below, but not about a finalization without an answer', async () => {
  // The two elements are siblings, so input held by one is not inside the other.
  const [below, page] = [0, 1].map(() => document.body.appendChild(document.createElement('div')));
  const confirm = vi.fn().mockResolvedValue(true);
  const home = { navigateToHomeDashboard: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      ...[ImsDeepLink, Meanwhile, Pages].map((provide) => ({ provide, useValue: {} })),
      { provide: ElementRef, useValue: new ElementRef(page) },
      { provide: HomeNavigation, useValue: home },
      { provide: UiTool, useValue: { confirm } },
    ],
  });
  const unsaved = TestBed.inject(Unsaved);
  const draft = TestBed.runInInjectionContext(() => new ProductionDraft({ isDeepLink: false }));
  draft.unanswered.set({ sendingId: '1', records: [] });
  // Skipped while a finalization is unanswered, because `leave` then names the draft's own host as
  // kept.
  unsaved.add({ host: page, isUnsent: () => true });
  await draft.leave('goHome');
  expect(confirm).not.toHaveBeenCalled();
  // Going home closes the whole body, so this holder counts and brings up the question.
  unsaved.add({ host: below, isUnsent: () => true });
  await draft.leave('goHome');
  expect(confirm).toHaveBeenCalledOnce();
  expect(home.navigateToHomeDashboard).toHaveBeenCalledTimes(2);
});
