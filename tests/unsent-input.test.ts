/*
 * Checks for a long table of forms that entered data survives every tested way of leaving until
 * the user agrees to lose it. DEVICES says for each user how to reach a form and how to fill it
 * in, using small functions that build steps. tryForm then walks there, compares the form before
 * and after filling, tries the ways out with No, and finally leaves with Yes. Each group of forms
 * has its own app and works through its forms in order on one page, which is reopened when a form
 * fails. Two separate tests cover changing the role and the assistant.
 */
import type { Locator, Page } from 'playwright-core';
import { describe, expect, it, vi } from 'vitest';
import type { Shift } from '../portal/areas/schedule/shifts';
import { violationsWithout } from '../portal/areas/schedule/violations';
import { requests } from '../portal/areas/requests/requests';
import { footerOrders } from '../portal/areas/session/profile/menus';
import { type Layout, useApp } from './app';
import { act, channel, message } from './chat-steps';
import { openClock, punchAt, setHour } from './clock-steps';
import { press } from './perform-steps';
import {
  answer as confirm,
  askFor,
  canWork,
  chooseWeek,
  openThisWeek,
  rowOf,
  shiftsNextWeek,
} from './schedule-steps';
import { chooseInSheet, click, idle, scan, screen, see, tap } from './screen-steps';
import { seeHome } from './steps';
import { addSamples } from './unsent-samples';

type App = ReturnType<typeof useApp>;
/**
 * The result of a step is ignored, so a plain click and a chain of actions fit equally well. A
 * step that needs nothing from the app may leave out the second parameter.
 */
type Step = (page: Page, app: App) => Promise<unknown>;

/**
 * One row of the table. tryForm repeats the last opening step when it comes back to a form, so
 * actions that only work together belong in a single last step, joined with all.
 */
interface Form {
  /** The selector of the page or sheet. */
  form: string;
  /** The steps from the home screen; a text is a button to tap. The last step leads from the page below to the form. */
  open: readonly (string | RegExp | Step)[];
  /**
   * This must change something that content can see: text, a value, a tick or a drawing. Otherwise
   * tryForm fails, because the form looks the same before and after.
   */
  fill: Step;
  /** Other choices on the page that would replace what was entered. */
  others?: readonly Step[];
}

/** The user of the device, and the forms to fill in on it. */
type Device = [user: string, forms: readonly Form[], options?: { layout?: Layout; start?: Step }];

/** The open sheet, or else the page on top. */
const front = (page: Page) =>
  page.locator('ion-modal, ion-router-outlet > .ion-page:not(.ion-page-hidden)').last();
/**
 * Builds a step that is run later, so nothing is looked up while the table is being set up. If
 * several buttons fit, the first is taken.
 */
const button =
  (name: string | RegExp): Step =>
  (page) =>
    screen(page).getByRole('button', { name }).first().click();
const radio =
  (name: string | RegExp = ''): Step =>
  (page) =>
    screen(page).getByRole('radio', { name }).first().click();
/**
 * This is a click and not a check, so it turns a box that is already on off. Either way the state
 * changes, and that is what the comparison needs.
 */
const tick =
  (name: string | RegExp = ''): Step =>
  (page) =>
    screen(page).getByRole('checkbox', { name }).first().click();
/**
 * Finds a row by its text and taps the first button inside it, for rows whose button is not named
 * after that text.
 */
const row =
  (selector: string, hasText: string | RegExp): Step =>
  (page) =>
    screen(page).locator(selector).filter({ hasText }).getByRole('button').first().click();
/**
 * Looks in the sheet if one is open and else in the page, so the same step serves both kinds of
 * form. The text replaces whatever was in the field.
 */
const type =
  (label: string | RegExp, text = 'Ask Luis'): Step =>
  (page) =>
    front(page).getByRole('textbox', { name: label }).first().fill(text);
const pick =
  (field: RegExp, label: string): Step =>
  (page) =>
    chooseInSheet(page, field, label);
/**
 * Chooses the third entry of the first list, whatever it says, because only the change matters.
 * The step ends when the sheet has closed, so that the form below can be read.
 */
const pickTime =
  (field: RegExp): Step =>
  async (page) => {
    await tap(page, field);
    const sheet = page.locator('ion-modal');
    await sheet.getByRole('combobox').first().selectOption({ index: 2 });
    await sheet.locator('.primary').last().click();
    await sheet.waitFor({ state: 'detached' });
  };
/** Opens a sheet with this button, and taps one of its entries. */
const entry =
  (opener: string | RegExp, name: string): Step =>
  async (page) => {
    // The opener is looked for on the current screen, but the entry only inside the sheet, where
    // its name must match in full.
    await tap(page, opener);
    await page.locator('ion-modal').getByRole('button', { name, exact: true }).click();
  };
/**
 * Waits for the item's name after the scan. Without that, the form could be read before the item
 * is on it.
 */
const scanned =
  (code: string, name: string): Step =>
  async (page) => {
    await scan(page, code);
    await see(page, name);
  };
/**
 * Joins several steps into one and waits for each before the next. This is needed wherever the
 * table has room for a single step, as in fill, or where the last opening step consists of more
 * than one action.
 */
const all =
  (...steps: Step[]): Step =>
  async (page, app) => {
    for (const step of steps) await step(page, app);
  };
const fromMenu =
  (name: string): Step =>
  async (page) => {
    await tap(page, 'Open profile menu');
    await page.locator('ion-menu').getByRole('button', { name }).click();
  };
const card =
  (selector: string): Step =>
  (page) =>
    page.locator(`${selector} .head`).click();
/**
 * The popover has to be gone before the step ends, since it would cover the page that is used
 * next.
 */
const fromBell =
  (name: string | RegExp): Step =>
  async (page) => {
    await tap(page, /^Inbox/);
    const bell = page.locator('ion-popover');
    await bell.getByRole('button', { name }).click();
    await bell.waitFor({ state: 'detached' });
  };

/**
 * The second text is a menu entry. The test fills the More menu with entries named after their
 * paths, so the path is what there is to tap.
 */
const TASK = ['More', 'my-task-todo', (page: Page) => screen(page).getByText('label 1001').click()];
const EXPLAINED = [
  'More',
  'my-task-todo',
  (page: Page) => screen(page).getByText('Explain').click(),
];
const SIGNATURE = [...EXPLAINED, (page: Page) => press(page, 'Complete')];
const TICKET = ['More', 'tickets-list', row('app-ticket-row', 'Cooler door')];
const REQUESTS = ['More', 'review-requests'];
/**
 * Leads from the card on the home screen to the timesheet of one day. The wait in the second step
 * lets the sheet appear before the week is changed.
 */
const DAY = [
  (page: Page) =>
    page
      .locator('app-widget-sollant-ta-exceptions')
      .getByRole('button', { name: /Ruiz, Ana/ })
      .click(),
  async (page: Page) => {
    await page.locator('app-ta').waitFor();
    // On a Tuesday, the day before yesterday belongs to the previous week.
    if (new Date().getDay() === 2) await tap(page, 'Previous week');
  },
  /Herrera, Luis.*Missing punch out/,
];
/**
 * Ends at the week's plan of one associate, from which the rows for single shifts go on.
 */
const PLAN = [
  'More',
  'schedule-edit-filter',
  (page: Page, app: App) => chooseWeek(app, page, 'Ruiz, Ana'),
];
/**
 * The pattern fits a button that shows a span of time, such as 7:00a - 3:30p.
 */
const SHIFT = [...PLAN, button(/\d+:\d+[ap] - \d+:\d+[ap]/)];
const OWN_SHIFTS: Step = async (page, { portal }) => {
  // On some weekdays, a sample request is about the very shift that is to be exchanged.
  const all = portal.store.records(requests);
  // The array is emptied and refilled in place, so the store goes on holding the same one.
  // Everything that Ana has asked for is dropped and the requests of others stay.
  all.splice(0, all.length, ...all.filter(({ from }) => from !== 'ana.ruiz'));
  await openThisWeek(page);
  await tap(page, 'Week after');
  await idle(page);
};
/**
 * Asks for an exchange of the given kind for one of Ana's shifts next week. OWN_SHIFTS has to run
 * first, because it brings that week to the screen.
 */
const exchange =
  (kind: string): Step =>
  (page, app) => {
    // Nobody can take a shift on the day of the week when everybody works.
    const shifts = shiftsNextWeek(app, 'ana.ruiz');
    // Takes the first shift that Maya could work. The cast relies on the samples containing one.
    const shift = shifts.find((one) => canWork(app, 'maya.ortiz', one)) as Shift;
    return askFor(page, shift, kind);
  };
/**
 * All forms of production are reached through one menu entry, followed by the name of the
 * activity.
 */
const record = (name: string) => ['More', 'Production', name];
const MILK = scanned('411800001010', 'Whole milk');
const BEEF = scanned('200123011987', 'Ground beef');

const OPEN_SHIFTS = ['More', 'virtual-schedule-list'];
const SURRENDER = [
  card('app-widget-sollant-manage-requests'),
  (page: Page) =>
    page
      .locator('app-sup-request-board')
      .getByRole('button', { name: /Surrender/ })
      .click(),
];
/**
 * Draws one stroke with the mouse. The first position is measured from the corner of the paper and
 * the second from that of the window. Moving in three steps gives the pad points in between, not
 * just a start and an end.
 */
const sign: Step = async (page) => {
  const paper = page.locator('app-finger-signature svg[role=img]');
  await paper.hover({ position: { x: 50, y: 50 } });
  await page.mouse.down();
  await page.mouse.move(150, 400, { steps: 3 });
  await page.mouse.up();
};

/**
 * Each key becomes a test of its own, with its own app and user. The forms of a group are tried
 * one after another on the same page, so each must leave the app in a state from which the next
 * one can begin. Tasks, tickets and the like are grouped so that a single user may open them all.
 */
const DEVICES: Record<string, Device> = {
  tasks: [
    'grace.lindt',
    [
      { form: 'app-contact-us', open: [fromBell('Help')], fill: type('What is your question?') },
      { form: 'app-message-filter', open: [fromMenu('Message Filter')], fill: tick() },
      {
        form: 'app-create-new-store-task',
        open: ['More', 'create-new-store-task'],
        fill: type('Task Name'),
      },
      {
        form: 'app-task-message',
        open: [...TASK, entry('Action', 'Feedback')],
        fill: type('Subject'),
      },
      { form: 'app-task-review', open: [...TASK, entry('Action', 'Review')], fill: type('Title') },
      {
        form: 'app-task-misassign-ex',
        open: [...TASK, entry('Action', 'Misassign')],
        fill: type('Reason Code'),
      },
      {
        form: 'app-task-escalate',
        open: [...TASK, entry('Action', 'Reassign All')],
        fill: pick(/^Org (?!Level|Type)/, 'Maple Street'),
      },
      {
        form: 'app-task-abandon-code',
        open: [...TASK, entry('Action', 'Abandon')],
        fill: pick(/^Reason Code/, 'Goods did not arrive'),
      },
    ],
  ],
  accounts: [
    'grace.lindt',
    [
      { form: 'app-register', open: ['Register'], fill: type('UserID') },
      { form: 'app-change-password', open: ['Change Password'], fill: type(/^Current/) },
      { form: 'app-reset-password', open: ['Forgot Password?'], fill: type('Unique ID') },
      { form: 'app-settings', open: ['Settings'], fill: tick() },
    ],
    { start: fromMenu('Log Out') },
  ],
  answers: [
    'grace.lindt',
    [
      {
        form: 'app-task-percentage',
        open: [...EXPLAINED, 'Save %'],
        fill: (page) => screen(page).getByRole('textbox').fill('40'),
      },
      {
        form: 'app-finger-signature',
        open: [...SIGNATURE, /^Open Signature/],
        fill: sign,
      },
      {
        form: 'app-task-signature',
        open: SIGNATURE,
        // The signature is made in a sheet above the form. The form is read only after that sheet
        // has gone, and the drawing then counts as part of its content.
        fill: async (page, app) => {
          await tap(page, /^Open Signature/);
          await sign(page, app);
          await confirm(page, 'Done');
          await page.locator('ion-modal').waitFor({ state: 'detached' });
        },
      },
      {
        form: 'app-single-select',
        open: [...EXPLAINED, button(/Which shelf/)],
        fill: all((page) => page.locator('ion-modal').getByText('Lower').click(), type(/./)),
      },
      {
        form: 'app-multi-select',
        open: [...EXPLAINED, button(/What is missing/)],
        fill: all((page) => page.locator('ion-modal').getByText('Tags').click(), type(/./)),
      },
      {
        form: 'app-add-info-sheet',
        open: [...EXPLAINED, all(radio('Yes'), radio('No'))],
        fill: type(/./),
      },
      {
        form: 'app-monitor-task-store-reassign-selector',
        open: [...TASK, entry('Action', 'Reassign')],
        fill: entry(/^Person/, 'Ruiz, Ana'),
      },
    ],
  ],
  tickets: [
    'grace.lindt',
    [
      {
        form: 'app-create-new-ticket',
        open: ['More', 'create-new-ticket'],
        fill: all(
          pick(/^Choose a category/, 'Building'),
          pick(/^Choose an issue/, 'Lights are out'),
          type('How many lamps?', '3'),
        ),
        others: [pick(/^Choose a category/, 'Checkout')],
      },
      {
        form: 'app-ticket-view',
        open: TICKET,
        fill: all(radio('Assignee Questions'), radio('Fixed in the store')),
      },
      {
        form: 'app-ticket-escalate',
        open: [...TICKET, 'Reassign'],
        fill: pick(/^Position/, 'Department lead'),
      },
      {
        form: 'app-filter-view',
        open: ['More', 'tickets-list', 'Filter', 'Open this saved view'],
        fill: type('Name'),
      },
      {
        form: 'app-create-new-sensor',
        open: ['More', 'temperature-sensors', 'Add Sensor'],
        fill: type('Description'),
      },
      {
        form: 'app-replace-pop',
        open: ['More', 'temperature-sensors', button(/Meat case-/), 'Edit', 'Replace'],
        // Leaving the field with Tab starts the search for the sensor. Its message is part of the
        // compared text, so it has to be there before the form is read, or it would later look
        // like a change.
        fill: async (page) => {
          await front(page).getByLabel('Serial Number').fill('KS-1');
          await page.keyboard.press('Tab');
          await front(page).getByText('Sensor not found').waitFor();
        },
      },
    ],
  ],
  messages: [
    'grace.lindt',
    [
      {
        form: 'app-message-compose',
        open: [card('app-widget-sollant-messages'), 'Compose'],
        fill: type(/^Subject/),
      },
      {
        form: 'app-message-reply',
        open: [
          card('app-widget-sollant-messages'),
          (page) => page.locator('app-mail-row .line').first().click(),
          'Reply',
        ],
        fill: (page) =>
          screen(page)
            .getByRole('textbox', { name: /^Message/ })
            .pressSequentially('Done'),
      },
      {
        form: 'app-manage-news-detail-edit',
        open: [
          'More',
          'manage-news-list',
          (page) => screen(page).getByText('Coat drive').click(),
          'Edit',
        ],
        fill: type('Subject'),
      },
      {
        form: 'app-chat-content-blacklist-add',
        open: [fromBell(/Vudad Adir/), 'Profanity Filter', 'Add'],
        fill: all(radio('Words'), type('Message')),
      },
      {
        form: 'app-chat-moderation',
        open: [
          fromBell(/Vudad Adir/),
          (page) => channel(page, 'Maple Street').click(),
          (page) => act(message(page, 'The baler works'), 'Delete'),
        ],
        fill: all((page) => front(page).getByLabel('Other').check(), type('Enter reason')),
      },
      {
        form: 'app-journal-list',
        open: ['More', 'journal-list'],
        fill: all(
          (page) =>
            screen(page)
              .locator('app-journal-card')
              .filter({ hasNotText: 'Reviewed' })
              .first()
              .getByRole('heading')
              .click(),
          button('Review'),
          type('Review'),
        ),
        others: [pick(/^Journal View/, 'Food safety')],
      },
      {
        form: 'app-journal-detail',
        open: [
          'More',
          'journal-list',
          (page) =>
            screen(page)
              .locator('app-journal-card')
              .filter({ hasNotText: 'Reviewed' })
              .first()
              .locator('.link')
              .click(),
        ],
        fill: all(
          (page) => screen(page).getByRole('button', { expanded: false }).first().click(),
          button('Review'),
          type('Review'),
        ),
      },
      {
        form: 'app-journal-filter',
        open: ['More', 'journal-list', 'Filter'],
        fill: all(button('Add'), type('Task Name')),
        others: [pick(/^Journal View/, 'Food safety')],
      },
    ],
  ],
  requests: [
    'maya.ortiz',
    [
      ...['Time Off', 'Availability', 'Flex'].map((kind) => ({
        form: 'app-add-requests',
        open: [...REQUESTS, entry('New request', kind)],
        fill: type('Comment'),
        others: kind === 'Time Off' ? [button('Vacation')] : [],
      })),
      {
        form: 'app-day-modifier',
        open: [...REQUESTS, entry('New request', 'Time Off'), tick('All day'), /^Select Range/],
        // The range is saved with the times it offers. The inner sheet must close first, because
        // the form to be compared is the one underneath it.
        fill: async (page) => {
          await tap(page, 'Add Range');
          const range = page.locator('app-time-range');
          await range.getByRole('button', { name: 'Save' }).click();
          await range.waitFor({ state: 'detached' });
        },
      },
      {
        form: 'app-request-rotation',
        open: [...REQUESTS, entry('New request', 'Availability'), /^Recurrence/],
        fill: pick(/^In every/, '2 Weeks'),
      },
      {
        form: 'app-add-missing-punch',
        open: [...REQUESTS, entry('New request', 'Missing Punch'), 'Add Punch here'],
        fill: pick(/^Punch Type/, 'Clock In'),
      },
      {
        form: 'app-task-request',
        open: [...TASK, entry('Action', 'Reassign')],
        fill: type('Content'),
      },
    ],
  ],
  exchanges: [
    'ana.ruiz',
    [
      { form: 'app-master-swap', open: [OWN_SHIFTS, exchange('Swap')], fill: radio() },
      { form: 'app-master-replace', open: [OWN_SHIFTS, exchange('Replace')], fill: radio() },
      {
        form: 'app-new-surrender-request',
        open: [OWN_SHIFTS, exchange('Surrender')],
        fill: pick(/^Reason required/, 'School'),
      },
      {
        form: 'app-transition',
        open: [
          async (page) => {
            // A transition needs a running shift, so one is started at 9 and the clock then moved
            // on to 14, within that shift.
            await openClock(page);
            await punchAt(page, 9, 'Start Shift', 'Shift started');
            await setHour(page, 14);
          },
          'Transition',
        ],
        // The fields are looked up in the sheet itself, and both a choice and a text are entered,
        // so both have to survive.
        fill: async (page) => {
          const sheet = page.locator('app-transition');
          await sheet.getByRole('radio').last().click();
          await sheet.getByRole('textbox').fill('12');
        },
      },
      { form: 'app-attestation', open: [openClock, 'End Shift'], fill: radio('Yes') },
    ],
  ],
  'own requests': [
    'sam.okafor',
    [
      {
        form: 'app-view-surrender-request',
        open: [...REQUESTS, button(/^Surrender/)],
        fill: type(/^Enter Message/),
      },
      {
        form: 'app-time-range',
        open: [
          ...REQUESTS,
          button(/^Time Off/),
          (page) => page.locator('ion-modal').getByRole('button', { name: 'Edit' }).click(),
          /^Select Range/,
          (page) => page.locator('app-day-modifier').getByRole('button', { name: /^6:00/ }).click(),
        ],
        fill: radio('PM'),
      },
    ],
  ],
  decisions: [
    'grace.lindt',
    [
      {
        form: 'app-request-surrender-post',
        open: [
          ...SURRENDER,
          async (page) => {
            // Posting asks for confirmation, and the form opens only after a yes. Both actions are
            // one step, because the form is reopened by repeating the last step.
            await tap(page, 'Post');
            await confirm(page, 'Yes');
          },
        ],
        fill: tick(),
      },
      { form: 'app-new-schedule-request-view', open: SURRENDER, fill: tick('Borrowed') },
      {
        form: 'app-sup-bid-request-view',
        open: [
          SURRENDER[0],
          (page) =>
            page
              .locator('app-sup-request-board')
              .getByRole('button', { name: /Bid Shifts/ })
              .click(),
          (page) => click(page.locator('app-new-sup-bid-view .rows > button').first()),
        ],
        fill: radio(),
      },
      {
        form: 'app-virtual-save-and-post',
        open: [...OPEN_SHIFTS, radio(/Virtual/), entry(/^Action, 7:00a/, 'Post')],
        fill: tick(),
      },
      {
        form: 'app-virtual-schedule-assign',
        open: [...OPEN_SHIFTS, radio(/Virtual/), entry(/^Action, 7:00a/, 'Assign')],
        fill: radio(/Herrera/),
      },
      {
        form: 'app-virtual-bid-approval',
        open: [...OPEN_SHIFTS, button(/2 bids/)],
        fill: radio(/Ruiz/),
      },
    ],
  ],
  'the classic home': [
    'grace.lindt',
    [
      {
        form: 'app-sup-request-view',
        open: [entry('Quick Links', 'Manage Requests'), button(/Surrender/)],
        fill: tick('Borrowed'),
      },
    ],
    { layout: 'classic' },
  ],
  schedules: [
    'grace.lindt',
    [
      { form: 'app-add-empty-shift', open: [...PLAN, 'Add shift'], fill: pickTime(/^Start Time/) },
      {
        form: 'app-master-schedule-edit',
        open: [...SHIFT, 'Edit Shift'],
        fill: all(radio(), type('Start/End Time', '8:00 AM - 9:00 AM')),
      },
      {
        form: 'app-unassign-violation-list',
        open: [
          ...PLAN,
          async (page, app) => {
            const shifts = shiftsNextWeek(app, 'ana.ruiz');
            // The list of violations needs a shift that cannot be dropped without breaking a rule.
            // If there is none, the first shift is taken.
            const alone = shifts.find((shift) => violationsWithout(app.portal.store, shift).length);
            await tap(page, rowOf(alone ?? shifts[0]));
          },
          async (page) => {
            await tap(page, 'Unassign');
            await confirm(page, 'Yes');
          },
        ],
        fill: tick(),
      },
      { form: 'app-master-schedule-replacer', open: [...SHIFT, 'Replace'], fill: radio() },
      { form: 'app-master-schedule-swap', open: [...SHIFT, 'Swap'], fill: radio() },
      {
        form: 'app-virtual-schedule-detail',
        open: ['More', 'virtual-schedule-list', 'Virtual Shift'],
        fill: pick(/^Department/, 'Front end'),
      },
    ],
  ],
  timesheets: [
    'grace.lindt',
    [
      {
        form: 'app-add-punch',
        open: ['More', 'ta', entry('Add', 'Add Punch')],
        fill: pickTime(/^Start Time/),
      },
      {
        form: 'app-adjustment',
        open: ['More', 'ta', entry('Add', 'Add Adjustment')],
        fill: pick(/^Adjustment Type/, 'Correction'),
      },
      { form: 'app-daily-timesheet', open: DAY, fill: all(button('Edit'), tick('Start Meal')) },
      { form: 'app-exception-approve', open: [...DAY, 'Approve Exceptions'], fill: tick() },
      {
        form: 'app-daily-exception-approve',
        open: [...DAY, /^Missing punch out/],
        fill: pick(/Approve Reason/, 'Excused, unpaid'),
      },
      {
        form: 'app-charge-org-change',
        open: [...DAY, 'Charge Org / Work Org'],
        fill: pick(/Pay Type/, 'Training'),
      },
      {
        form: 'app-request-decision',
        open: [
          card('app-widget-sollant-manage-requests'),
          (page) =>
            page
              .locator('app-sup-request-board')
              .getByRole('button', { name: /Time Off/ })
              .click(),
          radio(/Herrera, Luis/),
          'Deny',
        ],
        fill: type('Enter Message'),
      },
    ],
  ],
  production: [
    'sam.okafor',
    [
      ...['Record Production', 'Perform Cycle Counts'].map((name) => ({
        form: 'app-record-items',
        open: record(name),
        fill: MILK,
      })),
      { form: 'app-record-conversion', open: record('Record Conversion'), fill: MILK },
      { form: 'app-survey-shelf-location', open: record('Survey Shelf Location'), fill: MILK },
      { form: 'app-over-printed-labels', open: record('Over Printed Labels'), fill: BEEF },
      {
        form: 'app-data-format',
        open: [...record('Record Markdown'), all(radio('QR'), button('Data Format'))],
        // Nothing is typed here: the change is made with the arrow key on the last matching field
        // of the format, and must be visible in the text of the form.
        fill: (page) =>
          front(page)
            .getByRole('button', { name: /, ExpirationDate$/ })
            .last()
            .press('ArrowUp'),
      },
      {
        form: 'app-field-editor',
        open: [...record('Record Markdown'), all(radio('QR'), button('Data Format')), 'Add Field'],
        fill: type('Field Name'),
      },
      {
        form: 'app-price-config',
        open: [...record('Price Change'), 'Config'],
        fill: (page) => screen(page).getByLabel('Inverted').check(),
      },
      {
        form: 'app-order-view-scan',
        open: [...record('Order Review'), all(radio(/Clover Valley/), button('Continue'))],
        fill: MILK,
      },
      {
        form: 'app-grind-customer-request',
        open: [...record('Grind Requests'), 'Customer Request'],
        fill: BEEF,
      },
      {
        form: 'app-grind-request-primal-summary',
        open: [...record('Grind Requests'), 'Primal Cut Request', 'Add Manually'],
        fill: type('Lot Number', '12'),
      },
    ],
  ],
};

/** The visible text of a form, and the values of its fields. */
const content = (form: Locator) =>
  form.evaluate((host) => {
    // This function runs in the browser, so it can use only its argument and what the page offers.
    // Reading just the content area, where there is one, keeps the header and the footer out of
    // the comparison.
    const area = host.querySelector<HTMLElement>('ion-content') ?? (host as HTMLElement);
    // The text of an element does not include what is typed into its fields, so these are
    // collected separately.
    const fields = [...area.querySelectorAll<HTMLInputElement>('input, textarea, select')];
    // A signature has neither text nor a value. It is compared by the path of its strokes or by
    // the source of its image.
    const drawn = [...area.querySelectorAll('img, svg[role=img] path')];
    // A text field with "Ask Luis" adds "false Ask Luis", and a list whose value is 2 adds
    // "undefined 2", since lists have no checked state. The exact form is unimportant as long as
    // equal content gives equal text.
    return [
      area.innerText,
      ...fields.map(({ checked, value }) => `${checked} ${value}`),
      ...drawn.map((part) => part.getAttribute('d') ?? part.getAttribute('src')),
    ].join();
  });

/**
 * Answers the question about losing the input and waits until it has closed. If no question
 * appears, the click runs into its time limit, so calling this also proves that the user was
 * asked.
 */
async function answer(page: Page, button: 'Yes' | 'No'): Promise<void> {
  const question = page.locator('ion-alert');
  await question.getByRole('button', { name: button, exact: true }).click();
  await question.waitFor({ state: 'detached' });
}

/** Where the forms of a device begin. */
const isHome = async (page: Page) =>
  (await page
    .locator(':is(app-widget-main, app-dashboard-main, app-login):not(.ion-page-hidden)')
    .count()) > 0;
/**
 * Builds a step that leaves through the footer, used for forms that have one.
 */
const place =
  (name: string): Step =>
  (page) =>
    screen(page).locator('app-common-footer').getByRole('button', { name, exact: true }).click();

const browserBack: Step = (page) => page.goBack();
/** Leaves by the page's header, or by the sheet's own button. */
const leave: Step = async (page) => {
  const sheet = page.locator('ion-modal').last();
  // The count is taken at once, without waiting, so a sheet must already be open to be noticed.
  // With a sheet, the button may be named in any of three ways, and without one the Back button of
  // the header is used.
  if (await sheet.count()) await sheet.getByRole('button', { name: /^(Cancel|Close|No)$/ }).click();
  else
    await screen(page).locator('app-common-header').getByRole('button', { name: 'Back' }).click();
};
const OUT_OF_PAGE = [leave, browserBack];
/** The last way is a tap beside the sheet. */
const OUT_OF_SHEET: Step[] = [leave, browserBack, (page) => page.mouse.click(180, 8)];
/**
 * Reaches another page without the footer buttons. tryForm uses it to cover a form for a while.
 */
const quickLink: Step = async (page) => {
  await tap(page, 'Quick Links');
  await page.getByRole('button', { name: 'Schedule', exact: true }).click();
};
const BY_FOOTER = [place('Home'), place('More')];

/**
 * Takes one form through its whole life: open it, leave it untouched, open it again, fill it in,
 * try to leave with No, cover it, and leave with Yes. The row must start from the home screen, and
 * the function returns there, which makes the next row possible. Any deviation throws, and the
 * caller records it.
 */
async function tryForm(app: App, page: Page, row: Form): Promise<void> {
  const form = page.locator(row.form);
  // A page that is covered stays in the document, so form finds it even when hidden, while shown
  // finds it only on top.
  const shown = page.locator(`${row.form}:not(.ion-page-hidden)`);
  // Functions are called with the page and the app, while texts are tapped as exact button names
  // in the sheet or page on top. The walk ends when the form is visible and the page has settled.
  const walk = async (steps: Form['open']) => {
    for (const step of steps) {
      if (typeof step === 'function') await step(page, app);
      else await front(page).getByRole('button', { name: step, exact: true }).click();
    }
    await shown.waitFor();
    await idle(page);
  };
  await walk(row.open);
  const isSheet = await form.evaluate((host) => !!host.closest('ion-modal'));
  const ways = isSheet ? OUT_OF_SHEET : OUT_OF_PAGE;
  // The first visit records the form as it looks before any input.
  const untouched = await content(form);
  // An untouched form must close without a question. If one came up, the form would stay and the
  // next wait would fail.
  await leave(page, app);
  await form.waitFor({ state: 'detached' });
  // A sheet leaves its page open, so the last step is enough to return. A page may lead back to
  // the home screen, and then the whole path is walked again. For a path of More and an entry,
  // that means both taps from home, but only the entry if the menu is still open.
  await walk(!isSheet && (await isHome(page)) ? row.open : row.open.slice(-1));

  await row.fill(page, app);
  await idle(page);
  const entered = await content(form);
  // Guards the checks that follow: if filling changed nothing, they would pass without proving
  // anything.
  expect(entered).not.toBe(untouched);
  // A handle stays with this one element, whereas a locator would also accept a page built anew
  // with the same content.
  const shownPage = await screen(page).elementHandle();
  // Tries again for up to three seconds, since the page may still be moving after the question.
  // Both the content and the original page have to be there.
  const seeEntered = async () => {
    await vi.waitFor(async () => expect(await content(form)).toBe(entered), 3000);
    expect(await shownPage?.isVisible()).toBe(true);
  };
  // Leaving by menu or footer is tried for pages only, and only if the page has that part.
  const has = async (part: Locator) => !isSheet && (await part.count()) > 0;
  const hasMenu = await has(form.getByRole('button', { name: 'Open profile menu' }));
  const hasFooter = await has(form.locator('app-common-footer'));
  // The form stays open through the whole loop, because each attempt is answered with No. The
  // choices that would replace the input come last.
  for (const way of [
    ...ways,
    ...(hasMenu ? [fromMenu('Log Out')] : []),
    ...(hasFooter ? BY_FOOTER : []),
    ...(row.others ?? []),
  ]) {
    // Every way has to bring up the question, and after No the form must hold exactly what was
    // entered.
    await way(page, app);
    await answer(page, 'No');
    await seeEntered();
  }
  // A page that covers the form for a while does not change it.
  if (
    await form
      .locator('app-common-header')
      .getByRole('button', { name: /^Inbox/ })
      .count()
  ) {
    // Forms with a footer are covered through a quick link and the others through an entry of the
    // inbox. Neither may ask anything, because the input is not lost.
    await (hasFooter ? quickLink : fromBell(/Vudad Adir/))(page, app);
    // The covered form has to remain in the document. The wait is for its presence, as a hidden
    // page can never become visible here.
    await page.locator(`${row.form}.ion-page-hidden`).waitFor({ state: 'attached' });
    await leave(page, app);
    await shown.waitFor();
    await idle(page);
    await seeEntered();
  }

  // The same way out as before, this time with a yes, must really close the form.
  await leave(page, app);
  await answer(page, 'Yes');
  await form.waitFor({ state: 'detached' });
  // Nothing asks again on the way home.
  while (!(await isHome(page))) {
    // The handle remembers the page that is being left. A locator would find the next page as soon
    // as the first is gone, and the wait for it to be hidden would not end.
    const left = await front(page).elementHandle();
    await leave(page, app);
    await left?.waitForElementState('hidden');
  }
}

// The groups run side by side, which works because each one calls useApp for itself. The key of
// the table goes into the title and is not needed otherwise.
describe.concurrent.each(Object.entries(DEVICES))('what is entered in %s', (_area, device) => {
  const [user, forms, { layout, start } = {}] = device;
  const app = useApp({ configuration: { MOBILE_SIGNATURE_NAME_WITH_PAD: 'true' } });
  // Opens a fresh page for the user and runs the group's start step, if there is one. It is used
  // at the beginning and again after each failure.
  const begin = async () => {
    const page = await app.openAs(user, { layout });
    await start?.(page, app);
    return page;
  };

  // One test goes through all forms of its group, hence the limit of 240,000 milliseconds, which
  // is four minutes.
  it('stays until it is sent, or until the user lets it go', { timeout: 240_000 }, async () => {
    const { store } = app.portal;
    // Collects the second step of each path that starts with More. A path of More, tickets-list
    // and a row gives tickets-list, and paths that start elsewhere give nothing.
    const paths = forms.flatMap(({ open: [first, path] }) => (first === 'More' ? [path] : []));
    // The set removes repeated paths, so each gets one entry. The path is also used as the name,
    // which is why the table can tap it.
    const entries = ['PersonalContact', 'SwitchRole', ...new Set(paths.map(String))].map(
      (path) => ({ menuId: path, icon: path, name: path, footerMenuPath: path }),
    );
    // The menu is stored for this user before the page is opened, so it is there from the first
    // visit to More.
    store.records(footerOrders).set(Number(store.person(user)?.id), entries);
    addSamples(app);

    // Failures are collected and not thrown, so one broken form does not keep the others from
    // being tried.
    const failures: string[] = [];
    let page = await begin();
    for (const row of forms) {
      try {
        await tryForm(app, page, row);
      } catch (error) {
        failures.push(`${row.form}: ${String((error as Error).stack)}`);
        // After a failure the page may be anywhere, with a sheet or a question open. It is closed
        // with its whole context, and the next form starts on a new one. The records of the portal
        // are kept.
        await page.context().close();
        page = await begin();
      }
    }
    // Comparing with an empty list prints every collected failure, each with the name of its form
    // and its stack.
    expect(failures).toEqual([]);
  });
});

describe('what is entered', () => {
  const app = useApp();

  it('goes with another role only after a yes', async () => {
    const page = await app.openAs('grace.lindt');
    // Goes only as far as choosing the other store. The question that follows is left to the
    // caller, who answers it once with No and once with Yes.
    const changeRole = async () => {
      await tap(page, 'Open profile menu');
      await page.locator('ion-menu').getByTitle('Change Role').click();
      await tap(page, 'Dunvale');
    };
    const question = page.getByRole('textbox', { name: 'What is your question?' });
    await fromBell('Help')(page, app);
    await question.fill('Ask Luis');
    await changeRole();
    await answer(page, 'No');
    // After No, the choice of a role still lies above the form and is closed here. The text below
    // it must be unchanged.
    await leave(page, app);
    await expect.poll(() => question.inputValue()).toBe('Ask Luis');
    await changeRole();
    await answer(page, 'Yes');
    // After Yes, the form is gone together with its text, and the other role begins on the home
    // screen.
    await question.waitFor({ state: 'detached' });
    await seeHome(page);
  });

  it('stays in the assistant when that is closed', async () => {
    const page = await app.openAs('maya.ortiz');
    // The assistant is opened twice in the same way, so this path is kept in one place.
    const openAssistant = async () => {
      for (const name of ['Quick Links', 'Ilvo']) await tap(page, name);
    };
    const question = page.locator('app-ilvo-voice-chat').getByLabel('Ask Kerova');
    await openAssistant();
    await question.fill('How much is the milk?');
    // Unlike the forms above, the assistant closes without a question, because its text is not
    // lost.
    await leave(page, app);
    // Waiting until the field has left the page makes sure that the text seen afterwards was
    // brought back, and is not just the old field still on display.
    await question.waitFor({ state: 'detached' });
    await openAssistant();
    await expect.poll(() => question.inputValue()).toBe('How much is the milk?');
  });
});
