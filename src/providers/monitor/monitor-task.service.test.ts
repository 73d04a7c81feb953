/*
 * Checks how one monitored task is fetched from portals that have or lack the combined operation.
 * A mocked `post` answers by the last segment of the address, so a test picks a reply per
 * operation and then reads back which ones were called, and in what order. TestBed resets between
 * tests, so each one starts with a service that still expects the combined operation.
 */
import { HttpClient, HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { Credential } from '@app/domain/session/credential';
import { MonitorTaskService } from './monitor-task.service';

const credential: Credential = { associateId: 1, focusId: 2, paramLong1: '12', paramLong2: '' };

describe('a monitored task', () => {
  const post = vi.fn();
  const operations = () => post.mock.calls.map(([url]) => url.split('/').at(-1));
  const answer = (replies: Record<string, object>) =>
    post.mockImplementation((url: string) => {
      // An operation without a prepared reply gets an empty object, so a test names just the ones
      // it is about.
      const reply = replies[url.split('/').at(-1) ?? ''] ?? {};
      return reply instanceof HttpErrorResponse ? throwError(() => reply) : of(reply);
    });
  let tasks: MonitorTaskService;

  beforeEach(() => {
    post.mockReset();
    vi.spyOn(console, 'log').mockReturnValue();
    TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: { post } }] });
    tasks = TestBed.inject(MonitorTaskService);
  });
  afterEach(() => vi.restoreAllMocks());

  const COMBINED = 'findSow2MonitorTaskMainDataForOneTaskV2';
  const FIRST = 'findSow2MonitorTaskMainDataForOneTask';
  const SECOND = 'findSow2MonitorTaskMainDataByOrgForOneTask';
  const find = () => tasks[COMBINED]({ credential });
  const failure = (status: number, error?: string) =>
    new HttpErrorResponse({ status, error, url: `https://portal/${COMBINED}` });

  it.each([
    [404, undefined],
    [405, undefined],
    [500, 'RESTEASY003210: Could not find resource for full path'],
    [500, `There is no ${COMBINED}`],
  ])('goes on with the older operations after %i %s', async (status, text) => {
    answer({ [COMBINED]: failure(status, text), [FIRST]: { nodes: 2 }, [SECOND]: { orgs: 3 } });
    expect(await find()).toEqual({ orgs: 3 });
    expect(post.mock.lastCall?.[1]).toMatchObject({ nodes: 2, credential: { associateId: 1 } });
    await find();
    // The first find spends one call on learning that the operation is missing; the second goes
    // straight to the older pair, hence 3 + 2 calls.
    expect(operations()).toEqual([COMBINED, FIRST, SECOND, FIRST, SECOND]);
  });

  // The 502 text names the operation too, yet must not count as a missing one: the failure reaches
  // the caller and nothing is remembered.
  it.each([
    [0, undefined],
    [500, 'Out of memory'],
    [502, `The server could not handle GET /${COMBINED}`],
  ])('tries the newer one again after %i %s', async (status, text) => {
    answer({ [COMBINED]: failure(status, text) });
    await expect(find()).rejects.toMatchObject({ status });
    answer({ [COMBINED]: { orgs: 3 } });
    expect(await find()).toEqual({ orgs: 3 });
    expect(operations()).toEqual([COMBINED, COMBINED]);
  });

  it('stops after a first older reply that is a refusal', async () => {
    answer({ [COMBINED]: failure(404), [FIRST]: { message: 'Gone' } });
    await expect(find()).rejects.toThrow('Gone');
    // The second older request is not sent, as its body would be built from the first reply.
    expect(operations()).toEqual([COMBINED, FIRST]);
  });
});
