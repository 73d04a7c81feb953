/*
 * Follows a choice in a grid from tap to record under three rule profiles. The grid runs with the
 * real answering code over a stubbed host: a click on a radio button shows what is stored, and a
 * click on the dropdown yields the inputs for its sheet. A real sheet is then built from those
 * inputs to see which options it offers.
 */
import { ElementRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideAnswering } from '@app/components/perform/answering/answering';
import { SingleSelectSheet } from '@app/components/perform/answering/single-select.sheet';
import { CLASSIC_TASK_RULES } from '@app/domain/perform/classic-rules';
import { aChoice, aQuestion } from '@app/domain/perform/questions.fixture';
import { TASK_RULES } from '@app/domain/perform/rule-profile';
import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';
import { TICKET_VIEW_RULES } from '@app/domain/tickets/question-rules';
import { QuestionHost } from '@app/providers/perform/question-host';
import { Modals } from '@app/providers/ui/modals';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { QuestionGrid } from './question-grid';

afterEach(() => vi.unstubAllGlobals());

// The columns are a name, the profile, the value stored by the radio button and the labels left
// enabled in the sheet. The first profile stores the text '1', the others the number 1; the ticket
// profile alone still offers the option marked as disabled.
it.each([
  ['a task', TASK_RULES, '1', ['Yes', 'Yes, partly']],
  ['a classic task', CLASSIC_TASK_RULES, 1, ['Yes', 'Yes, partly']],
  ['a ticket', TICKET_VIEW_RULES, 1, ['Yes', 'No', 'Yes, partly']],
])('stores and offers choices as the grid of %s does', async (_, profile, stored, offered) => {
  const radio = aChoice(Format.RADIO);
  const dropdown = aChoice(Format.DROPDOWN);
  for (const { optionList } of [radio, dropdown])
    for (const option of optionList ?? []) option.disabled = option.label === 'No';
  const open = vi.fn();
  // The stub is a regular function because `new` cannot be applied to an arrow function. It
  // reports no intersections, so nothing that waits to come into view is triggered.
  vi.stubGlobal(
    'IntersectionObserver',
    vi.fn(function () {
      return { observe: vi.fn(), disconnect: vi.fn() };
    }),
  );
  const host = {
    profile,
    readOnly: signal(false),
    roots: signal([]),
    settings: signal({}),
    markChanged: vi.fn(),
    recordQuestionEvent: vi.fn(),
  };
  TestBed.configureTestingModule({
    providers: [
      provideAnswering(),
      provideTexts(),
      { provide: ElementRef, useValue: new ElementRef(document.createElement('div')) },
      { provide: Modals, useValue: {} },
      { provide: QuestionHost, useValue: host },
      { provide: Sheets, useValue: { open } },
      { provide: UiTool, useValue: {} },
    ],
  });
  const grid = TestBed.createComponent(QuestionGrid);
  // The row needs a format other than a group or an information text, since those rows get no
  // cells.
  const row = { ...aQuestion(Format.DROPDOWN), gridRowQuestionLogs: [radio, dropdown] };
  grid.componentRef.setInput('task', { taskGrids: [row] });
  await grid.whenStable();
  const element = grid.nativeElement as HTMLElement;
  element.querySelectorAll<HTMLElement>('input[type=radio]')[1].click();
  // The record is changed in place, so the result can be read from the object passed in, and
  // `toBe` tells '1' from 1.
  expect(radio.selectedValueInt).toBe(stored);

  element.querySelector<HTMLElement>('[aria-haspopup=dialog]')?.click();
  const sheet = TestBed.createComponent(SingleSelectSheet);
  // `Sheets` is a stub that merely records the call; its second argument holds the sheet's inputs
  // by name.
  for (const [name, value] of Object.entries(open.mock.lastCall?.[1] as object))
    sheet.componentRef.setInput(name, value);
  await sheet.whenStable();
  const rows = (sheet.nativeElement as HTMLElement).querySelectorAll('.option:not(:disabled)');
  expect([...rows].map(({ textContent }) => textContent.trim())).toEqual(offered);
});
