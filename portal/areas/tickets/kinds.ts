import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import { check, choice, group, question, temperature, typed } from '../tasks/questions';

/** A kind of ticket. The older operations call it a ticket type, the newer ones a workflow. */
export interface TicketKind {
  id: number;
  name: string;
  category: number;
  dueInHours: number;
  /** The options of the first question are the templates by which the list is filtered. */
  creator: () => QuestionLog[];
  actor: () => QuestionLog[];
  grid?: { columns: string[]; rows: () => QuestionLog[] };
}

export const CATEGORIES = [
  { id: 1, name: 'Refrigeration' },
  { id: 2, name: 'Building' },
  { id: 3, name: 'Checkout' },
];

/** The trigger for a technician, which adds questions for the person who performs the ticket. */
export const TECHNICIAN_TRIGGER = 57;

const REQUIRED = { critical: true };
const PHOTOS = {
  attachmentType: 1,
  attachmentTagList: ['Damage', 'Display', 'Type plate'].map((label) => ({ label, value: label })),
};
const PHOTO_ALWAYS = { ...PHOTOS, attachmentTypeRequired: 1, attachmentRequiredType: '0' };
const PHOTO_OF_FAULT = { ...PHOTO_ALWAYS, attachmentRequiredType: '2' };
const ROUNDS = ['First check', 'After one hour'];

const pick = (content: string, labels: string[], more: QuestionLog = {}) =>
  choice(Format.DROPDOWN, content, labels, { ...REQUIRED, showOptions: true, ...more });

const repair = (): QuestionLog[] => [
  choice(Format.RADIO, 'How is it solved?', ['Fixed in the store', 'Needs a technician'], {
    ...REQUIRED,
    immediateTriggerIds: `0=0|1=${TECHNICIAN_TRIGGER}`,
  }),
  typed(Format.LONG_TEXT, 'What was done?', { placeholder: 'Parts, settings, who helped' }),
];

export const KINDS = {
  freezer: {
    id: 301,
    name: 'Freezer is too warm',
    category: 1,
    dueInHours: 2,
    creator: () => [
      pick('Which freezer?', ['Ice cream island', 'Frozen aisle doors', 'Walk-in freezer']),
      temperature('Temperature of the goods', {
        ...PHOTO_OF_FAULT,
        showOptions: false,
        formulaList: '<= 0|> 0 AND <= 32|> 32',
      }),
      choice(Format.MULTIPLE_CHOICE, 'What do you notice?', [
        'Ice on the coils',
        'Fan is silent',
        'Alarm sounds',
      ]),
      typed(Format.LONG_TEXT, 'Anything else?', { attachmentType: 33 }),
    ],
    actor: () => [
      ...repair(),
      group('Goods', [
        check('Are the goods still frozen solid?', { ...PHOTO_OF_FAULT, hasHistory: true }),
        temperature('Temperature after the repair', {
          critical: false,
          showOptions: false,
          formulaList: '<= 0|> 0 AND <= 32|> 32',
        }),
      ]),
    ],
    grid: {
      columns: ROUNDS,
      rows: () => [
        gridRow('Compressor runs', (name) => check(name, { critical: false })),
        gridRow('Display in °F', (name) => typed(Format.VALUE, name)),
      ],
    },
  },
  coolerDoor: {
    id: 302,
    name: 'Cooler door does not close',
    category: 1,
    dueInHours: 24,
    creator: () => [
      pick('Which cooler?', ['Dairy', 'Meat', 'Produce']),
      check('Is the seal in one piece?', PHOTO_OF_FAULT),
    ],
    actor: repair,
  },
  leak: {
    id: 303,
    name: 'Water leak',
    category: 2,
    dueInHours: 4,
    creator: () => [
      pick('Where is the water?', ['Sales floor', 'Back room', 'Restrooms'], PHOTO_ALWAYS),
      choice(
        Format.DROPDOWN_TEMPLATE,
        'Where does it come from?',
        ['Ceiling', 'A case', 'I cannot tell'],
        { showOptions: true },
      ),
      group('Safety', [
        check('Is a wet floor sign up?'),
        typed(Format.INPUT, 'Width of the puddle in feet', { inputvalidation: '3|1|50' }),
      ]),
    ],
    actor: repair,
  },
  lights: {
    id: 304,
    name: 'Lights are out',
    category: 2,
    dueInHours: 72,
    creator: () => [
      pick('Where?', ['Sales floor', 'Back room', 'Parking lot'], PHOTOS),
      typed(Format.INPUT, 'How many lamps?', { ...REQUIRED, inputvalidation: '3|1|200' }),
    ],
    actor: repair,
  },
  register: {
    id: 305,
    name: 'Register is down',
    category: 3,
    dueInHours: 1,
    creator: () => [
      pick('What fails?', ['Scanner', 'Card reader', 'Receipt printer']),
      typed(Format.INPUT, 'Lane number', { ...REQUIRED, inputvalidation: '3|1|12' }),
      check('Did you restart it?'),
    ],
    actor: repair,
  },
} satisfies Record<string, TicketKind>;

export const ALL_KINDS: TicketKind[] = Object.values(KINDS);

/** The questions that each source of a leak adds. Where there are two, the user picks one. */
export const LEAK_TEMPLATES = [
  ['Is it near a lamp?', 'Is it near goods?'],
  ['Is the case still cold?'],
];

export function technicianQuestions(): QuestionLog[] {
  return [
    typed(Format.INPUT, 'Number of the work order', REQUIRED),
    question(Format.INFORMATION, 'Service desk', { valueList: 'Call 555-0142, day and night.' }),
  ];
}

function gridRow(name: string, cell: (name: string) => QuestionLog): QuestionLog {
  const gridRowQuestionLogs = ROUNDS.map((round) => cell(`${name}, ${round}`));
  return question(Format.DROPDOWN, name, { gridRowQuestionLogs });
}
