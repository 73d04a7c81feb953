/*
 * Checks the question list through its rendered page, with the real answering and template code
 * over a stubbed host, barcode reader, task service and dialogs. `show` builds the page for some
 * questions and returns the stubs along with `texts`, which reads what is displayed. The tests
 * then call `QuestionTemplates` or click, and compare headings and buttons. Records are changed in
 * place, so some tests also look at the question objects they passed in.
 */
import { ElementRef, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { appState } from '@app/common/app-state';
import { provideAnswering } from '@app/components/perform/answering/answering';
import { aChoice, aGroup, aProbeQuestion, aQuestion } from '@app/domain/perform/questions.fixture';
import { TASK_RULES } from '@app/domain/perform/rule-profile';
import { Refusal } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { providePages } from '@app/providers/navigation/pages.fixture';
import { QuestionHost, type QuestionSettings } from '@app/providers/perform/question-host';
import { TaskService } from '@app/providers/tasks/task.service';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { QuestionList } from './question-list';
import { QuestionTemplates } from './question-templates';

// The state is shared between tests, so the user that `show` sets is cleared again.
afterEach(() => (appState.userInfo = null));

/**
 * A question as a lookup returns it, tied to its scan or dropdown question by `parentQuestionId`.
 * `more` is spread last and can replace a default, such as the text.
 */
const template = (parentQuestionId: number, more: QuestionLog = {}) =>
  aChoice(Format.RADIO, { questionContent: 'Mark down', parentQuestionId, upc: '12', ...more });

/**
 * The questions are wrapped in a group that serves as the root, and the result comes back after
 * the first rendering. Settings given here override the defaults.
 */
async function show(questions: QuestionLog[], settings: Partial<QuestionSettings> = {}) {
  // Set on the prototype so that elements created later have it too.
  Element.prototype.scrollIntoView = vi.fn();
  appState.userInfo = { credential: {} } as typeof appState.userInfo;
  const root = aGroup(questions);
  // The state is held in signals so that a test can change it after rendering, as the read-only
  // test does. `nameOf` answers with the question's id until a test sets another name.
  const host = {
    profile: TASK_RULES,
    readOnly: signal(false),
    roots: signal([root]),
    settings: signal({ canDeleteUpcQuestion: true, baseUrl: '', ...settings }),
    markChanged: vi.fn(),
    recordQuestionEvent: vi.fn(),
    recordTemperatureEvent: vi.fn(),
    nameOf: vi.fn<(root: QuestionLog) => string>(({ questionId }) => String(questionId)),
    followUps: { of: () => [], reopen: vi.fn(), mayDrop: vi.fn(async () => true), drop: vi.fn() },
  };
  // The leading zeros matter: a request carries the code both as this text and as the number 12.
  const read = vi.fn().mockResolvedValue({ codeText: '0012', codeType: 'UPC_A' });
  const find = vi.fn();
  const choose = vi.fn();
  const openSheet = vi.fn();
  const uiTool = {
    showLoading: vi.fn(),
    hideLoadingOf: vi.fn(),
    showError: vi.fn(),
    warn: vi.fn(),
    confirm: vi.fn().mockResolvedValue(true),
  };
  // Both lookups share one mock, so a test prepares its reply in the same way for a scan and for a
  // dropdown.
  const service = { findResponseTemplateForUpc: find, findResponseTemplateForDropdown: find };
  TestBed.configureTestingModule({
    providers: [
      provideAnswering(),
      provideTexts(),
      providePages({ open: choose }),
      { provide: ElementRef, useValue: new ElementRef(document.createElement('div')) },
      { provide: QuestionHost, useValue: host },
      { provide: AttachmentViewer, useValue: {} },
      { provide: BarcodeReaderService, useValue: { read } },
      { provide: TaskService, useValue: service },
      { provide: Sheets, useValue: { open: openSheet } },
      { provide: UiTool, useValue: uiTool },
    ],
  });
  const fixture = TestBed.createComponent(QuestionList);
  fixture.componentRef.setInput('root', root);
  await fixture.whenStable();
  const element = fixture.nativeElement as HTMLElement;
  // Rendering is awaited first so that a change made just before is included. White space is
  // folded because the templates are indented.
  const texts = async (selector: string) => {
    await fixture.whenStable();
    return Array.from(element.querySelectorAll(selector), ({ textContent }) =>
      textContent.replace(/\s+/g, ' ').trim(),
    );
  };
  // Taken from the list's own injector, so the tests drive the instance that the list uses.
  const templates = fixture.debugElement.injector.get(QuestionTemplates);
  return { fixture, host, read, find, choose, openSheet, uiTool, templates, element, texts };
}

describe('a scan', () => {
  it('adds its template, marks the task and replaces an item only with another one', async () => {
    const scan = aQuestion(Format.UPC, { questionId: 4, questionNo: '4.' });
    const lookupCredential = { focusId: 9, paramLong1: 7 } as Credential;
    const { templates, find, choose, host, texts } = await show([scan], { lookupCredential });
    const first = template(4);
    const second = template(4);
    find.mockResolvedValue({ templates: [first] });
    await templates.scanUPC(scan);
    // The request keeps the credential's `focusId` of 9, but its 7 gives way to 12, the number in
    // '0012'. The 4 is the id of the scan question.
    expect(find.mock.lastCall?.[0]).toMatchObject({
      focusId: 9,
      paramLong1: 12,
      paramLong2: 4,
      paramString1: '0012',
      paramString2: 'UPC_A',
    });
    expect(host.markChanged).toHaveBeenCalled();

    // Two templates call for a choice, and `choose` has no result yet, so nothing is picked. The
    // refusal after it changes nothing either, and the first item stays as 4.1.
    find.mockResolvedValue({ templates: [second, template(4)] });
    await templates.reScanUPC(scan, first);
    find.mockRejectedValueOnce(new Refusal('No item has this code.'));
    await templates.reScanUPC(scan, first);
    expect(await texts('h3')).toEqual(['4. Door', '4.1. Mark down']);

    // Now the second item is picked. It takes the place of the first but is numbered 4.2, not 4.1
    // again.
    choose.mockResolvedValue(second);
    await templates.reScanUPC(scan, first);
    expect(await texts('h3')).toEqual(['4. Door', '4.2. Mark down']);
    // Follow-up tasks raised by an item go with it: they are handed over for dropping as one list.
    const raised = {};
    second.triggeredTaskList = [raised];
    await templates.removeUpcQuestion(second);
    expect(host.followUps.drop.mock.lastCall).toEqual([[raised]]);
    expect(await texts('h3')).toEqual(['4. Door']);
    // With its last item gone, the question counts as unanswered again.
    expect(scan).toMatchObject({ completed: false, showReScan: false });
  });

  it('hides a sub-question only once its template is there, and asks for its temperature', async () => {
    const scan = aQuestion(Format.UPC, { questionId: 5, questionNo: '1.1.' });
    const { templates, find, openSheet, texts } = await show([aGroup([scan])]);
    // An empty reply must leave the question on the page, or there would be nothing left to scan
    // from.
    find.mockResolvedValue({ templates: [] });
    await templates.scanUPC(scan);
    expect(await texts('h3')).toEqual(['1.1. Door']);
    find.mockResolvedValue({ templates: [aProbeQuestion({ parentQuestionId: 5 })] });
    await templates.scanUPC(scan);
    // The item is now there, so the heading of its scan question gives way to it, numbered one
    // level deeper.
    expect(await texts('h3')).toEqual(['1.1.1. Door']);
    // The sheet may open after the scan call has returned, so the check is repeated until it
    // holds.
    await vi.waitFor(() => expect(openSheet).toHaveBeenCalledOnce());
  });

  it('brings a sub-question back when its item is removed', async () => {
    const scan = aQuestion(Format.UPC, { questionId: 5, questionNo: '1.1.' });
    const { templates, find, texts } = await show([aGroup([scan])]);
    const item = template(5);
    find.mockResolvedValue({ templates: [item] });
    await templates.scanUPC(scan);
    await templates.removeUpcQuestion(item);
    expect(await texts('h3')).toEqual(['1.1. Door']);
    expect(scan.completed).toBe(false);
  });

  it('sends a code without a number only for a sub-question', async () => {
    const main = aQuestion(Format.UPC);
    const sub = aQuestion(Format.UPC);
    const { templates, read, find, uiTool } = await show([main, aGroup([sub])]);
    // ABC123 has no numeric form. The main question warns and sends nothing, while the
    // sub-question sends null as the number and the code as text.
    read.mockResolvedValue({ codeText: 'ABC123' });
    find.mockResolvedValue({});
    await templates.scanUPC(main);
    expect(uiTool.warn).toHaveBeenCalledWith('additionalTranslation.ScanUpcAlert');
    await templates.scanUPC(sub);
    // The outer array must match in length as well, which proves that the main question's scan
    // made no request.
    expect(find.mock.calls).toMatchObject([[{ paramLong1: null, paramString1: 'ABC123' }]]);
  });

  it('cannot be repeated or removed in a read-only task', async () => {
    const scan = aQuestion(Format.UPC, { subQuestionLogList: [template(4)] });
    const { host, texts } = await show([scan]);
    expect(await texts('button:enabled')).toHaveLength(3);
    // The switch comes after rendering, so this also shows that the rows react to it.
    host.readOnly.set(true);
    expect(await texts('button:enabled, input:enabled')).toEqual([]);
  });
});

// The columns are a name, the reply, the outcome returned and the questions left under the
// dropdown; an undefined reply stands for a refusal. 'none' empties the list, 'inserted' replaces
// it and 'cancelled' leaves it alone.
it.each([
  ['no template', { templates: [] }, 'none', []],
  ['one template', { templates: [template(7, { questionContent: 'New' })] }, 'inserted', ['New']],
  ['templates of which none is picked', { templates: [{}, {}] }, 'cancelled', ['Mark down']],
  ['a refusal', undefined, 'cancelled', ['Mark down']],
])('a choice with %s settles the questions of the choice before', async (_, reply, end, left) => {
  const dropdown = aChoice(Format.DROPDOWN_TEMPLATE, {
    questionId: 7,
    selectedValueInt: 1,
    subQuestionLogList: [template(7)],
  });
  const { templates, find } = await show([dropdown]);
  find.mockImplementation(() =>
    reply ? Promise.resolve(reply) : Promise.reject(new Refusal('No')),
  );
  expect(await templates.findTemplateForDropdown(dropdown)).toBe(end);
  expect(dropdown.subQuestionLogList?.map(({ questionContent }) => questionContent)).toEqual(left);
});

it('a new choice or scan replaces answered questions only after a yes', async () => {
  // The answer is 0, which must count although it is falsy; otherwise the lookup would run without
  // asking.
  const dropdown = aChoice(Format.DROPDOWN_TEMPLATE, {
    questionId: 7,
    selectedValueInt: 1,
    subQuestionLogList: [template(7, { selectedValueInt: 0 })],
  });
  const scan = aQuestion(Format.UPC, { subQuestionLogList: [template(4, { logValue: '3' })] });
  const { templates, find, read, uiTool } = await show([dropdown, scan]);
  uiTool.confirm.mockResolvedValue(false);
  expect(await templates.findTemplateForDropdown(dropdown)).toBe('cancelled');
  await templates.reScanUPC(scan, scan.subQuestionLogList?.[0] ?? {});
  // After a no, neither the service nor the barcode reader may have been called, so the question
  // has to come before both.
  expect([find, read].flatMap(({ mock }) => mock.calls)).toEqual([]);

  uiTool.confirm.mockResolvedValue(true);
  find.mockResolvedValue({ templates: [] });
  expect(await templates.findTemplateForDropdown(dropdown)).toBe('none');
  // The earlier questions are gone by now, and the refusal ends as 'failed'. In the table above,
  // where questions were still in place, it ends as 'cancelled'.
  find.mockRejectedValue(new Refusal('No'));
  expect(await templates.findTemplateForDropdown(dropdown)).toBe('failed');
});

it('opens with closed groups where asked to, and leaves them as they are through a save and a follow-up', async () => {
  const { element, fixture, host, texts } = await show([]);
  // Each call builds new objects with the same ids, much as a reload after a save does, so open
  // groups cannot be recognised by object identity.
  const record = (questionId: number) =>
    aGroup([aGroup([aQuestion(Format.INPUT)], { questionId: 2 })], { questionId });
  const seeIn = (root: QuestionLog) => {
    fixture.componentRef.setInput('root', root);
    return texts('h3');
  };
  fixture.componentRef.setInput('folded', true);
  expect(await seeIn(record(1))).toEqual([]);
  element.querySelector<HTMLElement>('.head')?.click();
  expect(await texts('h3')).toEqual(['1. Door']);
  // The same ids in new objects keep the group open. Root 7 starts closed although its inner group
  // also has id 2, and a return to root 1 finds that group still open.
  expect(await seeIn(record(1))).toEqual(['1. Door']);
  expect(await seeIn(record(7))).toEqual([]);
  expect(await seeIn(record(1))).toEqual(['1. Door']);
  // The id is still 1 but the name differs, so this counts as another record and starts closed.
  host.nameOf.mockReturnValue('another one from the same template');
  expect(await seeIn(record(1))).toEqual([]);
});

it('folds the items of a scan question where groups are folded, until another one is scanned', async () => {
  const scan = aQuestion(Format.UPC, { questionId: 4, questionNo: '4.' });
  scan.subQuestionLogList = [template(4, { questionNo: '4.1.' })];
  const { element, fixture, find, templates, texts } = await show([scan]);
  // Without `folded` the items have no fold button at all.
  expect(await texts('.fold')).toEqual([]);
  fixture.componentRef.setInput('folded', true);
  fixture.componentRef.setInput('root', aGroup([scan], { questionId: 1 }));
  expect(await texts('h3')).toEqual(['4. Door']);
  // The first tap shows the question and its item, two headings, and the second leaves the
  // question alone. The scan then adds an item and unfolds both, which makes three.
  element.querySelector<HTMLElement>('.fold')?.click();
  expect(await texts('h3')).toHaveLength(2);
  element.querySelector<HTMLElement>('.fold')?.click();
  expect(await texts('h3')).toHaveLength(1);
  find.mockResolvedValue({ templates: [template(4)] });
  await templates.scanUPC(scan);
  expect(await texts('h3')).toHaveLength(3);
});

describe('a row', () => {
  it('shows a date of a sub-question, and an unreadable one as unset', async () => {
    // The dates are put into a group below so that they are shown as sub-questions. 'soon' cannot
    // be read as a date, so its box asks for one instead of showing the raw text.
    const date = (dateForInputType: string) =>
      aQuestion(Format.INPUT, { isInputDate: true, dateOnlyBoolean: true, dateForInputType });
    const { texts } = await show([aGroup([date('03/05/2026'), date('soon')])]);
    expect(await texts('date-picker-box')).toEqual([
      '03/05/2026',
      expect.stringMatching(/set ?date/i),
    ]);
  });

  it('shows markup without its scripts, and the scores of a completed task', async () => {
    // The bold text has to survive as markup, while the `onerror` attribute must not reach the
    // page.
    const questionContent = '<b>Door</b><img src="x" onerror="alert(1)">';
    const scores = { scoreList: [0, 5], score: 5, scorePercentage: 0.05 };
    const question = aChoice(Format.RADIO, { questionContent, ...scores });
    const { element, texts } = await show([question], { isCompleted: true });
    // The share of 0.05 is displayed with two digits, as 05%.
    expect(await texts('h3 b, dd')).toEqual(['Door', '5', '05%']);
    expect(element.innerHTML).not.toContain('onerror');
  });

  it.each([
    [false, '.btn'],
    [true, '.icon'],
  ])('with collapseTemp %s offers a new reading by %s', async (collapseTemp, button) => {
    // A temperature of 0 is a reading although it is falsy, so the tag has to show it.
    const question = aProbeQuestion({ temperature: 0 });
    const { texts } = await show([question], { collapseTemp, temperatureUnit: 'c' });
    expect(await texts('.tag')).toEqual(['additionalTranslation.Capturedtemp 0 °C']);
    // Counting both the buttons in total and those of the expected kind proves that no second
    // button is offered.
    expect([await texts('button'), await texts(button)].map(({ length }) => length)).toEqual([
      1, 1,
    ]);
  });

  it('always keeps the button under the temperature of a product', async () => {
    const product = aProbeQuestion({ temperature: 0, selectedValueInt: 1 });
    const group = aGroup([product], { formatType: Format.BARCODE_GROUP });
    const { element, texts } = await show([group], { collapseTemp: true });
    // The barcode group starts closed, and its product is rendered only once the group is open.
    element.querySelector<HTMLElement>('.head')?.click();
    expect(await texts('app-reading-answer button')).toEqual([
      'task.taskQuestionList.TakeTemperature',
    ]);
  });
});

it('offers attachments under a short value only where one is required', async () => {
  // The first question below merely allows an attachment, which is not enough to offer one; the
  // second carries these fields as well.
  const required = { attachmentTypeRequired: 1, attachmentRequiredType: '0' };
  const { element } = await show([
    aQuestion(Format.VALUE, { attachmentType: 1 }),
    aQuestion(Format.VALUE, { attachmentType: 1, ...required }),
  ]);
  // The check goes row by row, since a count over the whole page would not show which question has
  // the offer.
  const rows = [...element.querySelectorAll('app-question-row')];
  const offers = rows.map((row) => !!row.querySelector('app-question-attachments'));
  expect(offers).toEqual([false, true]);
});
