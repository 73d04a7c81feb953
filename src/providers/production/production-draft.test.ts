import { ElementRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Refusal } from '@app/domain/portal/reply-check';
import { HomeNavigation } from '@app/providers/navigation/home-navigation';
import { Pages } from '@app/providers/navigation/pages';
import { Unsaved } from '@app/providers/navigation/unsaved';
import { UiTool } from '@app/providers/ui/ui-tool';
import { ImsDeepLink } from './ims-deep-link';
import { ProductionDraft } from './production-draft';

describe('a submission without a reply', () => {
  const [one, two, three] = ['1', '2', '3'].map((upc) => ({ upc }));
  const lost = { status: 0 };
  const send = vi.fn<(upcs: string) => Promise<string>>();
  const submit = () =>
    draft.submit((records) => records.map(({ upc }) => upc).join(), send).catch(() => undefined);
  const sent = () => send.mock.calls.map(([upcs]) => upcs);
  let draft: ProductionDraft<{ upc: string }>;

  beforeEach(() => {
    const services = [HomeNavigation, ImsDeepLink, Pages, UiTool, Unsaved];
    TestBed.configureTestingModule({
      providers: [ElementRef, ...services].map((provide) => ({ provide, useValue: {} })),
    });
    draft = TestBed.runInInjectionContext(() => new ProductionDraft({ isDeepLink: false }));
    draft.update(() => [one, two]);
    send.mockReset().mockResolvedValue('');
  });

  it('is repeated as it was before the records that were added since', async () => {
    send.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    await submit();
    draft.update((records) => [three, ...records]);
    await submit();
    expect(draft.records()).toEqual([three, one, two]);
    await submit();
    expect(sent()).toEqual(['1,2', '1,2', '1,2', '3']);
  });

  it('of a saved list does not bring back what was deleted after it', () => {
    const rules = {
      entry: (record: object) => record,
      isSame: (record: object, other: object) => record === other,
    };
    draft.markSent();
    draft.update(() => [one]);
    draft.catchUp([one, two, three], rules);
    expect(draft.records()).toEqual([one, three]);
  });

  it.each([
    ['refused', new Refusal('No.'), [one, two, three], '1,2,3'],
    ['corrected', lost, [one, three], '1,3'],
  ])('is not repeated when it was %s', async (_why, error, records, next) => {
    send.mockRejectedValueOnce(error);
    await submit();
    draft.update(() => records);
    await submit();
    expect(sent()).toEqual(['1,2', next]);
  });
});
