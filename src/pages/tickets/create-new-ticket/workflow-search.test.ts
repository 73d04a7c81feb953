/*
 * Runs the search component against a search that is rejected with SessionEnded every time, and
 * watches when showError is called: not while typing, and once after a click on the button for
 * trying again.
 */
import { TestBed } from '@angular/core/testing';
import { SessionEnded } from '@app/domain/portal/reply-check';
import { NewTickets } from '@app/providers/tickets/new-tickets';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { UiTool } from '@app/providers/ui/ui-tool';
import { WorkflowSearch } from './workflow-search';

it('asks for a login only when the user tries again, not after each letter', async () => {
  const showError = vi.fn();
  const search = () => Promise.reject(new SessionEnded());
  TestBed.configureTestingModule({
    providers: [
      provideTexts(),
      { provide: NewTickets, useValue: { search } },
      { provide: UiTool, useValue: { showError } },
    ],
  });
  const page = TestBed.createComponent(WorkflowSearch);
  const element = page.nativeElement as HTMLElement;
  const field = element.querySelector('input') as HTMLInputElement;
  // Both texts reach the minimum of three letters, so each one starts a search.
  for (field.value of ['free', 'freez']) {
    field.dispatchEvent(new Event('input'));
    await page.whenStable();
  }
  const button = await vi.waitUntil(() => element.querySelector<HTMLElement>('[appTryAgain]'));
  // Checked before the click, since afterwards the cause of a call could not be told.
  expect(showError).not.toHaveBeenCalled();
  button.click();
  await vi.waitFor(() => expect(showError).toHaveBeenCalledOnce());
});
