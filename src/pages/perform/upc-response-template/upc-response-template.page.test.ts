/*
 * Checks that the page answers with the whole template that was chosen, and that it gives no
 * answer before a choice. `open` renders the page with stubbed parameters, choices and alert, and
 * returns the spies together with `tap`, which clicks and then waits for the rendering.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Choices } from '@app/components/controls/choices';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { UiTool } from '@app/providers/ui/ui-tool';
import { UpcResponseTemplatePage } from './upc-response-template.page';

/**
 * The ids are numbers, while the stubbed choice resolves to the text '5'. The page has to match
 * the two across types to find 'Meat'.
 */
const templateList = [
  { responseTemplateId: 4, responseTemplateName: 'Cheese' },
  { responseTemplateId: 5, responseTemplateName: 'Meat' },
];

async function open(parameters: object) {
  const answer = vi.fn();
  const showAlert = vi.fn();
  // With the header out of the imports its dependencies need no stubs, and the schema lets Angular
  // accept a tag that no component claims.
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Choices, useValue: { choose: () => Promise.resolve('5') } },
      provideCurrentPage({ templateList, ...parameters }, answer),
      { provide: UiTool, useValue: { showAlert } },
    ],
  }).overrideComponent(UpcResponseTemplatePage, {
    remove: { imports: [CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const fixture = TestBed.createComponent(UpcResponseTemplatePage);
  await fixture.whenStable();
  const view = fixture.nativeElement as HTMLElement;
  const tap = async (selector: string) => {
    view.querySelector<HTMLElement>(selector)?.click();
    await fixture.whenStable();
  };
  // Read once, after the first rendering. In the case with a null `upcId` only the name is
  // expected, without an empty entry.
  const facts = [...view.querySelectorAll('dd')].map(({ textContent }) => textContent);
  return { answer, facts, showAlert, tap };
}

it.each([
  [{ upcId: 411800005018, upcItem: 'Brie' }, ['411800005018', 'Brie']],
  [{ upcId: null, upcItem: 'Burnt' }, ['Burnt']],
])('answers %j with the template that the user has chosen', async (given, shown) => {
  const { answer, facts, showAlert, tap } = await open(given);
  expect(facts).toEqual(shown);
  // Submitting comes first, while nothing is chosen: this must warn and leave the page unanswered.
  await tap('.submit');
  expect(showAlert.mock.lastCall?.[1]).toBe('task.taskList.templateNotSelected');
  expect(answer).not.toHaveBeenCalled();

  await tap('app-choice-field button');
  await tap('.submit');
  expect(answer).toHaveBeenCalledExactlyOnceWith(templateList[1]);
});
