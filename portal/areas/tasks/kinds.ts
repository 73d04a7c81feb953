/*
 * Holds the catalogue of task kinds from which single tasks are made, with their texts, their
 * questions and extra task data. Questions are given as functions, so each call builds a new list,
 * while the extra data is one object per kind. The shared photo, weekday and trigger constants
 * keep questions, grid columns and triggers in step. Two longer question lists, the shelf grid and
 * the bakery checklist, are built by functions at the end.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { BaseQuestionType, type TaskData } from '@app/domain/tasks/task-data';
import { check, choice, group, question, temperature, typed } from './questions';

/** What a task is made from: its texts and its questions. */
export interface TaskKind {
  /**
   * Must be unique, because the monitoring screens find the performances of a kind by this number.
   */
  id: number;
  name: string;
  description: string;
  department: number;
  /**
   * A function rather than a list, so that tasks of the same kind do not share one array of
   * questions.
   */
  questions: () => QuestionLog[];
  /** The rows of a grid task. */
  grid?: () => QuestionLog[];
  /**
   * Task data beyond the texts and questions. It is a single object for the kind, so a change made
   * to it directly would show wherever the kind is used.
   */
  more?: TaskData;
}

/**
 * Sets the type alone, without the fields that make a photo compulsory.
 */
const PHOTOS = { attachmentType: 1 };
/** A photo is required when the answer is not compliant. */
const PHOTO_OF_FAULT = {
  attachmentType: 33,
  attachmentTypeRequired: 1,
  attachmentRequiredType: '2',
};

/**
 * Used for both the column headers and the answers in each grid row, so the two have the same
 * number and order.
 */
const WEEKDAYS = ['Monday', 'Tuesday', 'Wednesday'];

/** The trigger of the answer "Unsafe", for which the portal creates a task at once. */
export const MOVE_TRIGGER = 12;
/** The trigger of the answer "Damaged", whose task is created with the next save. */
export const DAMAGE_TRIGGER = 34;

/**
 * The check with satisfies tests each entry against TaskKind but keeps the exact keys, so a
 * misspelt kind is a type error. The constants above have to stay above: WEEKDAYS, for one, is
 * read while this object is being created.
 */
export const KINDS = {
  cooler: {
    id: 101,
    name: 'Dairy cooler temperatures',
    description: 'Measure between the packs, not at the door.',
    department: 2,
    // The trigger text comes out as "2=12". It is built from the constant so that it stays equal
    // to the number that other modules import.
    questions: () => [
      group('Cold room 2', [
        check('Is the door closed and its seal clean?', PHOTO_OF_FAULT),
        temperature('Core temperature of the milk', {
          ...PHOTO_OF_FAULT,
          immediateTriggerIds: `2=${MOVE_TRIGGER}`,
          triggeredTaskList: [],
        }),
        temperature('Core temperature of the yogurt'),
      ]),
      typed(Format.LONG_TEXT, 'Anything else that the next shift should know?'),
    ],
    more: { temperatureUnit: 'F', documentation: 'cleaning-plan.pdf', actorDuration: 10 },
  },
  move: {
    id: 102,
    name: 'Move dairy to the back-up cooler',
    description:
      'Everything above 45 °F for less than two hours is moved, the rest is thrown away.',
    department: 2,
    questions: () => [
      typed(Format.VALUE, 'Cases moved', { placeholder: '0', critical: true }),
      check('Was the maintenance called?'),
    ],
  },
  bakery: {
    id: 103,
    name: 'Bakery opening checklist',
    description: 'Before the first customer.',
    department: 5,
    questions: everyFormat,
    more: { hasBarcodeScan: true, maxLength: 500, eHelp: 'opening-list.docx' },
  },
  damage: {
    id: 104,
    name: 'Report the damaged tray',
    description: 'The supplier wants a number and a reason.',
    department: 5,
    questions: () => [
      typed(Format.INPUT, 'Number on the tray', { critical: true, inputvalidation: '3|1|9999' }),
      typed(Format.LONG_TEXT, 'What is broken?', { critical: true }),
    ],
  },
  shelves: {
    id: 105,
    name: 'Shelf check by weekday',
    description: 'One answer for each shelf and day.',
    department: 1,
    // This question stands apart from the grid, whose rows come from shelfGrid.
    questions: () => [typed(Format.INPUT, 'Who helped?')],
    grid: shelfGrid,
    more: {
      baseQuestionTypeId: BaseQuestionType.GRID,
      pageTitle: 'Aisles 4 to 7',
      gridColumnHeaderList: WEEKDAYS,
    },
  },
  drawer: {
    id: 106,
    name: 'Cash drawer count',
    description: 'Two people count, one signs.',
    department: 6,
    questions: () => [
      typed(Format.INPUT, 'Notes and coins in dollars', { critical: true, inputvalidation: '3|0' }),
      check('Does the sum match the till?'),
    ],
    more: { signatureType: '0' },
  },
  alcohol: {
    id: 107,
    name: 'Age check refresher',
    description: 'Read the rules of the month and confirm with your date of birth.',
    department: 6,
    questions: () => [check('Did you read the rules?')],
    more: { signatureType: '2' },
  },
  recall: {
    id: 108,
    name: 'Recall: bagged spinach 10 oz',
    description: 'Lots 0412 to 0419 leave the shelf now.',
    department: 3,
    questions: () => [
      check('Is the shelf empty?', PHOTOS),
      typed(Format.INPUT, 'Bags removed', { critical: true, inputvalidation: '3|0|500' }),
    ],
  },
  walk: {
    id: 109,
    name: 'Store walk',
    description: 'Every department as a customer sees it.',
    department: 1,
    questions: () => [
      check('Are the floors clean?', { ...PHOTOS, hasHistory: true }),
      check('Are prices and goods together?', { hasHistory: true }),
      typed(Format.LONG_TEXT, 'What would you change first?', { hasHistory: true }),
    ],
  },
  restroom: {
    id: 110,
    name: 'Restroom check',
    description: 'Every two hours.',
    department: 6,
    questions: () => [
      check('Clean and stocked?', PHOTOS),
      typed(Format.INPUT, 'What was missing?'),
    ],
  },
  price: {
    id: 111,
    name: 'Price change',
    description: 'The new tag hangs before the store opens.',
    department: 1,
    questions: () => [
      typed(Format.INPUT, 'Price on the old tag', { critical: true }),
      typed(Format.LONG_TEXT, 'Comment'),
    ],
  },
} satisfies Record<string, TaskKind>;

/** A grid of shelves, with an answer for each weekday. */
function shelfGrid(): QuestionLog[] {
  // One row of the grid. The answers are nested in it, one check per weekday: 'Pasta' gets 'Pasta,
  // Monday', 'Pasta, Tuesday' and 'Pasta, Wednesday', in the order of the headers.
  const shelf = (name: string): QuestionLog =>
    question(Format.DROPDOWN, name, {
      critical: true,
      gridRowQuestionLogs: WEEKDAYS.map((day) => check(`${name}, ${day}`)),
    });
  // The heading and the closing note are given no nested answers, so code that walks the rows has
  // to accept rows without them.
  return [
    question(Format.GROUP, '<b>Dry goods</b>'),
    shelf('Pasta'),
    shelf('Rice'),
    question(Format.INPUT, 'Empty facings', {
      gridRowQuestionLogs: WEEKDAYS.map((day) =>
        typed(Format.INPUT, `Empty facings, ${day}`, { placeholder: 'How many?' }),
      ),
    }),
    question(Format.INFORMATION, 'Drinks are checked by the evening shift.'),
  ];
}

/**
 * Brings many formats together in one checklist, among them several that no other kind here names,
 * such as the barcode group and the UPC scan.
 */
function everyFormat(): QuestionLog[] {
  // Score and percentage start as null, which keeps "not scored yet" apart from a real score of 0.
  const scores = { scoreList: [0, 5, 10], score: null, scorePercentage: null };
  // Lists separated by bars run in the order of the answers. For the proofer, 80 or exactly 85
  // meets the first formula and means 'Right', while 60 or 90 meets the second and means 'Wrong';
  // together they cover every number without overlap. For the trays, the trigger text is "2=34",
  // where 2 is the position of 'Damaged' counted from 0, and the criteria leave only that answer
  // non-compliant. Reordering either list of answers means changing these texts too.
  return [
    group('Oven', [
      choice(Format.DROPDOWN, 'Which oven is on?', ['Deck oven', 'Rack oven', 'Both'], {
        critical: true,
      }),
      check('Is the oven clean?', { ...PHOTO_OF_FAULT, ...scores, hasHistory: true }),
      choice(Format.MULTIPLE_CHOICE, 'What is baked first?', ['Bread', 'Rolls', 'Cakes', 'Pies']),
      choice(Format.MULTIPLE_CHOICE, 'Allergen sheet', ['It hangs where customers see it']),
      choice(Format.SINGLE_CHOICE, 'Trays', ['Fine', 'Worn', 'Damaged'], {
        complianceCriteria: 'Fine|Worn',
        immediateTriggerIds: `2=${DAMAGE_TRIGGER}`,
        triggeredTaskList: [],
      }),
    ]),
    typed(Format.INPUT, 'Who opened the bakery?', { critical: true }),
    question(Format.INPUT, 'Flour delivered at', { isInputDate: true, dateForInputType: '' }),
    question(Format.INPUT, 'Flour good until', {
      isInputDate: true,
      dateOnlyBoolean: true,
      dateForInputType: '',
    }),
    typed(Format.VALUE, 'Loaves in the morning', { placeholder: 'Number of loaves' }),
    choice(Format.DROPDOWN, 'Humidity of the proofer in percent', ['Right', 'Wrong'], {
      formulaList: '>= 70 AND <= 85|< 70 OR > 85',
      complianceCriteria: 'Right',
      numericAttachmentValue: '',
      logValue: null,
    }),
    question(Format.INFORMATION, 'Thaw', { valueList: 'Doughs thaw for 12 hours at 38 °F.' }),
    typed(Format.LONG_TEXT, 'For the next shift'),
    question(Format.BARCODE_GROUP, 'Breads of the day', {
      valueList: '411800005018',
      subQuestionLogList: [check('Sourdough loaf'), check('Rye loaf')],
    }),
    choice(Format.UPC, 'Scan what is marked down', []),
    choice(Format.DROPDOWN_TEMPLATE, 'Waste', ['Burnt', 'Not sold', 'None']),
    question(Format.INFORMATION, 'Opening list', {
      attachmentUrl: 'opening-list.docx',
      attachmentLabel: 'Opening list',
      attachmentSize: 0.1,
      webLink: 'https://example.com/bakery',
    }),
  ];
}
