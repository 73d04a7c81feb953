import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute, convertToParamMap } from '@angular/router';
import { provideTranslateService } from '@ngx-translate/core';
import { Choices } from '@app/components/controls/choices';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { Pages } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';
import { UpcResponseTemplatePage } from './upc-response-template.page';

const snapshot = { paramMap: convertToParamMap({}), queryParams: {} };
const question = { questionId: 7 };
const subQuestion = { questionId: 8 };
const templateList = [
  { responseTemplateId: 4, responseTemplateName: 'Cheese' },
  { responseTemplateId: 5, responseTemplateName: 'Meat' },
];

async function open(parameters: object) {
  const answer = vi.fn();
  const showAlert = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: ActivatedRoute, useValue: { snapshot } },
      { provide: Choices, useValue: { choose: () => Promise.resolve('5') } },
      { provide: Pages, useValue: { answer, handed: () => ({ templateList, ...parameters }) } },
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
  const facts = [...view.querySelectorAll('dd')].map(({ textContent }) => textContent);
  return { answer, facts, showAlert, tap };
}

it.each([
  [{ upcId: 411800005018, upcItem: 'Brie' }, ['411800005018', 'Brie'], 'addNewQuestionForQuestion'],
  [{ upcId: null, upcItem: 'Burnt', subQuestion }, ['Burnt'], 'addNewQuestionForSub'],
])('answers %j with the template that the user has chosen', async (given, shown, channel) => {
  const { answer, facts, showAlert, tap } = await open({ question, ...given });
  expect(facts).toEqual(shown);
  await tap('.submit');
  expect(showAlert.mock.lastCall?.[1]).toBe('task.taskList.templateNotSelected');
  expect(answer).not.toHaveBeenCalled();

  await tap('app-choice-field button');
  await tap('.submit');
  const { subQuestion: sub } = given as { subQuestion?: object };
  const asked = sub ? { question, subQuestion } : { question };
  expect(answer).toHaveBeenCalledExactlyOnceWith(channel, {
    ...asked,
    newQuestion: templateList[1],
  });
});
