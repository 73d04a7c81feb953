/*
 * Tickets are followed from being raised to being performed, reassigned or found again, while the
 * portal refuses requests or leaves them without an answer at chosen steps. Each test comes in
 * through `openTickets` and compares the screen with the requests sent or the records stored. The
 * three groups each set up their own app, the last one with an older portal. Several tests end the
 * app with `reopen` and expect entries kept on the device to return, so entries that were not sent
 * need the storing pause before it.
 */
import type { Page } from 'playwright-core';
import { describe, expect, it } from 'vitest';
import { QuestionFormatType as Format } from '@app/domain/tasks/question-log';
import type { QuestionAndLogData, TicketQuestionData } from '@app/domain/tickets/ticket';
import {
  check,
  choice,
  group,
  question,
  questionTree,
  temperature,
} from '../portal/areas/tasks/questions';
import { storeTickets } from '../portal/areas/tickets/records';
import { expectAccessible } from './accessibility';
import { useApp } from './app';
import { answerAlert, reopen } from './perform-steps';
import { idle, screen, see, stayOnBack, tap } from './screen-steps';
import { readAlert } from './steps';
import {
  addPhoto,
  answer,
  card,
  choose,
  listed,
  measure,
  openTickets,
  pick,
  row,
  showTickets,
} from './ticket-steps';

const REFUSAL = { reply: { message: 'Not today.' } };

const closed = (page: Page, selector: string) =>
  page.locator(selector).waitFor({ state: 'detached' });
const showActorQuestions = (page: Page) =>
  page.getByRole('radio', { name: 'Assignee Questions' }).click();
const note = (page: Page) => card(page, 'What was done?').getByRole('textbox');
/**
 * `REFUSAL` answers with a message, but here the device hears nothing and cannot know whether the
 * portal has carried out the request.
 */
const NO_ANSWER = { dropAnswer: true };
/** Longer than the pause after which the device stores what was entered. */
const STORED_MS = 1500;

describe('tickets', () => {
  const app = useApp({ device: 'android' });
  // This is a function so that each call reads the store as it is at that moment.
  const tickets = () => app.portal.store.records(storeTickets);

  it('go from the associate who raises one to the manager who completes it', async () => {
    const maya = await openTickets(app, 'maya.ortiz');
    await tap(maya, 'New Ticket');
    await choose(maya, 'Choose a category', 'Refrigeration');
    await choose(maya, 'Choose an issue', 'Freezer is too warm');
    await pick(maya, 'Which freezer?', 'Walk-in freezer');
    await stayOnBack(maya);
    // -5 °C is 23 °F (-5 × 9 / 5 + 32), which the manager sees further down. The reading is out of
    // compliance, so a sheet asks for an explanation, and Submit asks for a confirmation later.
    await measure(maya, 'Temperature of the goods', -5);
    const explanation = maya.locator('app-add-info-sheet');
    await explanation.getByRole('textbox').fill('The door stood open.');
    await explanation.getByRole('button', { name: 'Done' }).click();
    await closed(maya, 'app-add-info-sheet');
    await card(maya, 'What do you notice?').getByLabel('Alarm sounds').check();
    await tap(maya, 'Submit');
    // The reading still lacks its photo, so Submit is turned down and names the question.
    // `addPhoto` then clears the way.
    await readAlert(maya, /Temperature of the goods/);
    await addPhoto(maya, 'Temperature of the goods');
    await expectAccessible(maya);

    const mend = app.portal.fail('/mobileTicketsServer/saveWorkflow', REFUSAL);
    await tap(maya, 'Submit');
    await answerAlert(maya, 'out of compliance', 'Yes');
    await readAlert(maya, 'Not today.');
    mend();
    await tap(maya, 'Submit');
    await answerAlert(maya, 'out of compliance', 'Yes');
    await row(maya, 'Freezer is too warm').locator('img').waitFor();
    const [refused, taken] = app.requestsTo<QuestionAndLogData>('/saveWorkflow');
    // The refused request is recorded as well. Equal logs show that the refusal has cost none of
    // the answers, and that the second try sends the same again.
    expect(taken.questionLog).toEqual(refused.questionLog);
    expect(taken.credential).toMatchObject({ paramInt1: 1, paramLong1: 301 });

    const grace = await openTickets(app, 'grace.lindt');
    await tap(grace, 'Filter');
    await choose(grace, /^Category/, 'Refrigeration');
    await choose(grace, /^Ticket Type/, 'Freezer is too warm');
    await choose(grace, /^Template/, 'Walk-in freezer');
    await choose(grace, 'Filter Recent', 'Due this shift');
    await tap(grace, 'View');
    await expect.poll(() => listed(grace)).toEqual(['Freezer is too warm']);
    await expectAccessible(grace);
    await row(grace, 'Ortiz').getByRole('button').click();
    await card(grace, 'Temperature of the goods').getByText('23 °F').waitFor();
    await see(grace, 'The door stood open.');

    await showActorQuestions(grace);
    await screen(grace).getByLabel('Display in °F, First check').fill('21');
    const cell = screen(grace).getByRole('radiogroup', { name: 'Compressor runs, First check' });
    await cell.getByRole('radio', { name: 'No', exact: true }).click();
    // The answer below triggers further questions, and this failure keeps them from arriving.
    // Perform then has to fetch them first instead of completing the ticket without them.
    const connect = app.portal.fail('/mobileSupTaskServer/triggerTask', { status: 503 });
    await answer(grace, 'How is it solved?', 'Needs a technician');
    await readAlert(grace, /try again later/);
    connect();
    // Questions that the answer triggers come before the ticket can be performed.
    await tap(grace, 'Perform');
    await card(grace, 'work order').waitFor();
    await stayOnBack(grace);
    await card(grace, 'work order').getByRole('textbox').fill('WO-88');
    await tap(grace, 'Save');
    await grace.getByText('Successfully Saved').waitFor();
    // The value typed into the grid must still be there once the save is through.
    await expect
      .poll(() => screen(grace).getByLabel('Display in °F, First check').inputValue())
      .toBe('21');
    await tap(grace, 'Perform');
    await readAlert(grace, /Please answer 3.1./);
    await answer(grace, 'still frozen solid', 'Yes');
    await expectAccessible(grace);
    await card(grace, 'still frozen solid').getByRole('button', { name: 'History' }).click();
    await see(grace, 'Two cases were thrown away.');
    await grace.goBack();
    await tap(grace, 'Perform');
    await row(grace, 'Ortiz').getByText('Completed').waitFor();

    const sent = app.requestsTo<TicketQuestionData>('/performTicket');
    const actions = sent.map(({ credential, actorTask }) => [
      credential?.paramString1,
      actorTask?.doneFlag,
    ]);
    // Perform is pressed three times but sends only two requests. The first press just brings the
    // triggered questions, the second is sent and answered with 'Please answer 3.1.', and the
    // third completes the ticket. SAVE comes first because Save was tapped between the first two.
    expect(actions).toEqual([
      ['SAVE', false],
      ['DONE', true],
      ['DONE', true],
    ]);
    // This takes the first cell of each grid of the last stored ticket, the one raised in this
    // test. 'No' for the compressor makes one cell non-compliant, and the other holds the 21 that
    // was typed in.
    const cells = tickets()
      .at(-1)
      ?.actorTask.taskGrids?.map((one) => one.gridRowQuestionLogs?.[0]);
    expect(cells).toMatchObject([{ compliance: false }, { logValue: '21' }]);
  });

  it('show their new state after a save, and stay selected', async () => {
    const page = await openTickets(app, 'grace.lindt');
    // A locator is looked up anew at each use. After the save, `door` is whichever matching row
    // then comes first, so the checks below rely on the ticket keeping its place.
    const door = row(page, 'Cooler door').first();
    await door.getByRole('checkbox').check();
    await door.getByRole('button').click();
    await see(page, 'Assigned By');
    await tap(page, 'Save');
    await page.getByText('Successfully Saved').waitFor();
    await tap(page, 'Back');
    await door.getByText('In Progress').waitFor();
    expect(await door.getByRole('checkbox').isChecked()).toBe(true);
  });

  it('are previewed and escalated together, and the list follows', async () => {
    const page = await openTickets(app, 'grace.lindt');
    await choose(page, /^Type/, 'Refrigeration');
    // `all` does not wait for rows but takes those present. It relies on `choose`, which ends with
    // `idle`, having let the filtered list settle.
    for (const box of await row(page, 'Cooler door').getByRole('checkbox').all()) await box.check();
    await tap(page, 'Preview');
    await see(page, 'Damage|Display');
    await page.goBack();
    await tap(page, 'Perform');
    await see(page, 'Assigned By');
    await see(page, 'Okafor, Sam');
    await tap(page, 'Perform');
    await readAlert(page, /Please answer 1./);
    await see(page, 'for all 2 tickets');
    await answer(page, 'How is it solved?', 'Fixed in the store');
    // Reassign would drop the answer just given, so the app asks first. One try stays on the page,
    // and the next is confirmed with Yes.
    await stayOnBack(page, () => tap(page, 'Reassign'));
    await tap(page, 'Reassign');
    await answerAlert(page, 'will be lost', 'Yes');
    await choose(page, /^Position/, 'Department lead');
    await see(page, 'Org is required.');
    await stayOnBack(page);
    // A position without an org is not enough: Reassign has to stop here, and goes through only
    // after the org has been chosen too.
    await tap(page, 'Reassign');
    await readAlert(page, 'Please choose a position and an org.');
    await choose(page, /^Org Type/, 'Fresh');
    await choose(page, /^Org Required/i, 'Maple Street, Meat');
    await expectAccessible(page);
    await tap(page, 'Reassign');
    await closed(page, 'app-ticket-view');
    await expect.poll(() => row(page, 'To: Okafor, Sam').count()).toBe(2);
  });

  it('are found by a view that the user has saved', async () => {
    const page = await openTickets(app, 'grace.lindt');
    // `count` does not wait. Without a first row on screen, a list still loading would give zero
    // and the next check would pass for no reason.
    await page.locator('app-ticket-row').first().waitFor();
    expect(await row(page, 'Expired').count()).toBe(0);
    await tap(page, 'Filter');
    await choose(page, 'Filter Recent', 'All time');
    await tap(page, 'Open this saved view');
    const name = screen(page).getByLabel('Name');
    await name.fill('');
    await tap(page, 'Save as New');
    await see(page, 'Filter name is required.');
    await name.fill('Long overdue');
    await stayOnBack(page);
    await tap(page, 'Remove');
    await answerAlert(page, 'remove this saved view', 'Cancel');
    // Now plus -1 weeks puts the end of the view one week back. Together with 'All time' this
    // leaves only what has been overdue for longer, and a single ticket remains in the list.
    await choose(page, /^Ends At/, 'Now');
    await screen(page).getByLabel('Plus').fill('-1');
    await choose(page, /^Unit/, 'Weeks');
    await expectAccessible(page);
    await tap(page, 'Save as New');
    await closed(page, 'app-filter-view');
    await tap(page, 'View');
    await expect.poll(() => listed(page)).toEqual(['Lights are out']);
    // A single entry is expected, so the try with the empty name must not have reached the portal.
    // Both dates are null because the end is given relative to now, as value and unit.
    expect(app.requestsTo('/saveFilter')).toMatchObject([
      { saveAsNew: true, schStartDate: null, schEndDate: null, endTimeValue: -1, endTimeType: '4' },
    ]);

    const mend = app.portal.fail('/mobileTicketsServer/refreshTicketList', REFUSAL);
    await choose(page, /^Saved View/, 'Recent');
    await readAlert(page, 'Not today.');
    mend();
    // The switch to 'Recent' was refused, so the button has to bear the name of the view whose
    // tickets are still listed.
    await tap(page, /^Saved View Long overdue/);
  });

  it('keep their answers through a search and a refused category, and take the questions of a template', async () => {
    const page = await openTickets(app, 'priya.nair');
    await tap(page, 'New Ticket');
    const search = screen(page).getByRole('searchbox');
    // The spaces are there on purpose: the request checked below must carry 'lea' without them.
    await search.fill(' lea ');
    await tap(page, /^Water leak/);
    await pick(page, 'Where does it come from?', 'A case');
    await answer(page, 'Is the case still cold?', 'Yes');
    // A new search alone must not touch the ticket being filled in. Only choosing another issue or
    // category would drop its answers, and each of the next steps is asked about first.
    await search.fill('cooler');
    await see(page, 'Cooler door does not close');

    await stayOnBack(page, () => tap(page, /^Cooler door/));
    await stayOnBack(page, () => choose(page, /^Choose an issue/, 'Lights are out'));
    const mend = app.portal.fail('/mobileTicketsServer/findWorkflowListByCategory', REFUSAL);
    await choose(page, 'Choose a category', 'Checkout');
    await answerAlert(page, 'will be lost', 'Yes');
    await readAlert(page, 'Not today.');
    mend();
    // The user has agreed to lose the answers, but the new category could not be loaded. The old
    // category and its answer have to be there still, so they may be replaced only once the new
    // questions have arrived.
    await screen(page).getByRole('button', { name: 'Choose a category Building' }).waitFor();
    await card(page, 'still cold').getByRole('radio', { name: 'Yes', checked: true }).waitFor();
    expect(app.requestsTo('/findWorkFlowByName')).toMatchObject([
      { searchStr: 'lea' },
      { searchStr: 'cooler' },
    ]);

    await choose(page, 'Choose a category', 'Checkout');
    await answerAlert(page, 'will be lost', 'Yes');
    await closed(page, 'app-ticket-questions');
  });

  it('show every level of questions, report a broken formula, and keep the photo of a question without a list', async () => {
    // A null list is the case of interest here: the photo added below has to be kept although the
    // question came without a list to hold it.
    const deep = check('Is the fuse in?', { attachmentType: 1, attachmentList: null });
    const questionLog = questionTree(1, [
      temperature('Probe the case', { critical: false, formulaList: '<= 41|> warm' }),
      choice(Format.UPC, 'Which item?', ['None']),
      question(Format.INPUT, 'Model', {
        subQuestionLogList: [question(Format.INPUT, 'Serial number', { logValue: 'SN-4711' })],
      }),
      question(Format.BARCODE_GROUP, 'Wiring', { subQuestionLogList: [group('Panel', [deep])] }),
    ]);
    const path = '/mobileTicketsServer/findCreatorQuestionTemplateInfoByWorkflow';
    // `fail` is used here to put a question tree of the test's own in place of the portal's
    // answer, not to refuse anything.
    const mend = app.portal.fail(path, { reply: { questionLog } });
    const page = await openTickets(app, 'priya.nair');
    await tap(page, 'New Ticket');
    await screen(page).getByRole('searchbox').fill('lights');
    await tap(page, 'Lights are out Building');
    // 5 °C is 41 °F, which meets the first condition, '<= 41'. The second compares with a word
    // instead of a number, so the message names the reading and that condition: '41>warm'.
    await measure(page, 'Probe the case', 5);
    mend();
    await readAlert(page, 'Get one error on formula: 41>warm');
    await pick(page, 'Which item?', 'None');
    await tap(page, 'Submit');
    // The open question lies below 'Wiring' and 'Panel', so Submit has to search the whole tree
    // for missing answers and not only its top level.
    await readAlert(page, /Is the fuse in/);
    await answer(page, 'Is the fuse in?', 'Yes');
    await addPhoto(page, 'Is the fuse in?');
    await tap(page, 'Submit');
    await row(page, 'Nair, Priya').locator('img').click();
    await see(page, 'SN-4711');
  });
});

describe('the answers of a ticket', () => {
  const app = useApp();
  const tickets = () => app.portal.store.records(storeTickets);

  it('keep what was changed on another device, and what was entered before the app was ended', async () => {
    const open = async (page: Page) => {
      await row(page, '#2404').getByRole('button').click();
      await showActorQuestions(page);
    };
    const save = async (page: Page) => {
      await tap(page, 'Save');
      await page.getByText('Successfully Saved').last().waitFor();
    };
    const first = await openTickets(app, 'grace.lindt');
    const second = await openTickets(app, 'grace.lindt');
    // Both devices open the ticket before either one saves, so they start from the same state and
    // the later save meets changes it has not seen.
    await open(first);
    await open(second);
    await answer(first, 'How is it solved?', 'Fixed in the store');
    await save(first);
    await note(second).fill('New lamp');
    await save(second);
    // The second device changed only the note. The answer saved by the first has to be taken over
    // without a question, since the two changes do not touch each other.
    await card(second, 'solved').getByRole('radio', { name: 'Fixed', checked: true }).waitFor();
    await note(first).fill('New fuse');
    await tap(first, 'Save');
    // Now both have changed the same note: the portal holds 'New lamp' and this device 'New fuse'.
    // The app cannot merge these and has to ask.
    await answerAlert(first, 'Theirs: New lamp', 'Save mine');
    // Index 3 is taken to be ticket #2404, so this check depends on the order of the stored
    // tickets.
    await expect
      .poll(() => tickets()[3].actorTask.rootQuestionLog?.subQuestionLogList)
      .toMatchObject([{ selectedValueInt: 0 }, { logValue: 'New fuse' }]);

    await idle(first);
    await note(first).fill('New fuse and lamp');
    // This text is never sent with Save. It can only come back after the restart if the device has
    // stored it, hence the pause.
    await first.waitForTimeout(STORED_MS);
    const again = await reopen(app, first);
    await showTickets(again);
    await open(again);
    await expect.poll(() => note(again).inputValue()).toBe('New fuse and lamp');

    // The portal carries out this Perform although its answer gets lost. 'Later' is typed when the
    // ticket is already done, so the second Perform closes the view and reports that the note did
    // not go with it.
    const mend = app.portal.fail('/mobileTicketsServer/performTicket', NO_ANSWER);
    await tap(second, 'Perform');
    await readAlert(second, 'No answer came back');
    mend();
    await note(second).fill('Later');
    await tap(second, 'Perform');
    await readAlert(second, 'did not go with it');
    await closed(second, 'app-ticket-view');
    await tap(again, 'Save');
    await readAlert(again, 'can no longer be saved');
    // The ticket was completed from the other device, so this save is turned down, but the text
    // must stay on screen for the user.
    expect(await note(again).inputValue()).toBe('New fuse and lamp');
  });

  it('are still the own ones if the app was ended before their save was answered', async () => {
    const open = (page: Page) => row(page, '#2405').getByRole('button').click();
    const first = await openTickets(app, 'grace.lindt');
    await open(first);
    await showActorQuestions(first);
    await note(first).fill('New seal');
    const mend = app.portal.fail('/mobileTicketsServer/performTicket', NO_ANSWER);
    await tap(first, 'Save');
    await readAlert(first, 'No answer came back');
    mend();
    const page = await reopen(app, first);
    await showTickets(page);
    await open(page);
    await readAlert(page, 'it may have arrived');
    await showActorQuestions(page);
    await note(page).fill('New seal and hinge');
    // The portal already holds 'New seal' from the save without an answer. That is the user's own
    // text, so this save has to go through without asking whose version to keep.
    await tap(page, 'Save');
    await page.getByText('Successfully Saved').waitFor();
  });

  it('are raised once, with what was entered before the app was ended', async () => {
    const before = tickets().length;
    const first = await openTickets(app, 'maya.ortiz');
    await tap(first, 'New Ticket');
    await choose(first, 'Choose a category', 'Building');
    await choose(first, 'Choose an issue', 'Lights are out');
    await pick(first, 'Where?', 'Back room');
    await addPhoto(first, 'Where?');
    await first.waitForTimeout(STORED_MS);
    const page = await reopen(app, first);
    await showTickets(page);
    await tap(page, 'New Ticket');
    // The photo has to survive the restart as well, not only the chosen answer.
    await card(page, 'Where?').locator('img').waitFor();
    const lamps = screen(page).getByLabel('How many lamps?');
    await lamps.fill('3');
    const mend = app.portal.fail('/mobileTicketsServer/saveWorkflow', NO_ANSWER);
    await tap(page, 'Submit');
    await readAlert(page, 'No answer came back');
    mend();
    // The number goes to 4 and back to 3, so the content ends up equal to what was sent without an
    // answer. The second Submit must then count as the same ticket: one more record than before,
    // not two.
    await lamps.fill('4');
    await lamps.fill('3');
    await tap(page, 'Submit');
    await closed(page, 'app-create-new-ticket');
    expect(tickets()).toHaveLength(before + 1);
  });
});

describe('tickets on an older portal', () => {
  const app = useApp({ level: 7 });

  it('are made from ticket types, even where a category alone has no questions, and cannot be searched', async () => {
    const page = await openTickets(app, 'priya.nair');
    await tap(page, 'New Ticket');
    const path = '/mobileTicketsServer/findCreatorQuestionTemplateInfoByTicketType';
    const mend = app.portal.fail(path, REFUSAL);
    // Choosing the category already asks for questions, and this is refused. The alert must not
    // block the way, as the issue chosen next brings the questions.
    await choose(page, 'Choose a category', 'Building');
    await readAlert(page, 'Not today.');
    mend();
    await choose(page, 'Choose an issue', 'Lights are out');
    await expect.poll(() => screen(page).getByRole('searchbox').count()).toBe(0);
    await pick(page, 'Where?', 'Back room');
    await screen(page).getByLabel('How many lamps?').fill('3');
    // The double click tries to send the ticket twice. The check below expects a list with one
    // entry, so the second click must not cause a request.
    await screen(page).getByRole('button', { name: 'Submit' }).dblclick();
    await row(page, 'Nair, Priya').waitFor();
    expect(app.requestsTo('/saveNewTicket')).toMatchObject([
      { credential: { paramInt1: 2, paramLong1: 304 } },
    ]);
    // An older portal must not be asked for ticket categories in this way at all, not even in a
    // request whose failure stays unnoticed.
    expect(app.requestsTo('/findTicketCategoryForNew')).toEqual([]);
  });
});
