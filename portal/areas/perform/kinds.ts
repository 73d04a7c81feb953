/*
 * Describes sample tasks and builds their questions, from a single check to an audit with hundreds
 * of them. Each kind holds a function and not a finished list, so its questions are built only
 * when asked for. The helpers below put shelves and aisles together from the shared question
 * builders. `deliveryQuestions` is named while the table is being built, which works because
 * function declarations are available before their place in the module; as a `const` it would fail
 * on loading.
 */
import { QuestionFormatType as Format, type QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskKind } from '../tasks/kinds';
import { check, choice, group, question, temperature, typed } from '../tasks/questions';

const AISLES = 25;
/**
 * With 25 aisles this makes 500 questions in the shelf audit, besides the 25 groups around them.
 */
const BAYS = 20;

/** Tasks that each show a few rules of the task screen. */
export const RULE_KINDS = {
  delivery: {
    id: 120,
    name: 'Receive the dairy delivery',
    description: 'Check before the driver leaves: afterwards the supplier takes nothing back.',
    department: 2,
    questions: deliveryQuestions,
    more: { webLink: 'https://example.com/receiving', maxLength: 200 },
  },
  dates: {
    id: 121,
    name: 'Date check in the dairy case',
    description: 'Scan a shelf label to open its group, then add the products that you check.',
    department: 2,
    // Mixes the ways to nest: two shelves that are barcode groups, a question that stands alone,
    // and a plain group with two questions.
    questions: () => [
      shelf('Milk', '411800001010', ['Whole milk 1 gal', 'Skim milk 1 gal']),
      shelf('Yogurt', '411800001027', ['Greek yogurt 32 oz', 'Vanilla yogurt 6 oz']),
      choice(Format.UPC, 'Scan each item that you pull', ['Nothing was pulled'], {
        critical: true,
      }),
      group('Back room', [
        choice(Format.UPC, 'Scan what is past its date', ['Nothing']),
        choice(Format.DROPDOWN_TEMPLATE, 'Other waste', ['Burnt', 'Not sold', 'None']),
      ]),
    ],
    more: { hasBarcodeScan: true },
  },
  display: {
    id: 122,
    name: 'Build the weekend display',
    description: 'The district office wants a photo of every display by noon.',
    department: 1,
    // The first two questions make an attachment required under different settings; the last one
    // allows an attachment but does not require it.
    questions: () => [
      check('Is the display built as on the plan?', {
        attachmentType: 1,
        attachmentTypeRequired: 1,
        attachmentRequiredType: '0',
      }),
      check('Did all goods arrive?', {
        attachmentType: 32,
        attachmentTypeRequired: 32,
        attachmentRequiredType: '2',
      }),
      typed(Format.LONG_TEXT, 'Anything else about the display?', { attachmentType: 33 }),
    ],
  },
  shelfAudit: {
    id: 123,
    name: 'Quarterly shelf audit',
    description: 'Every bay of every aisle. Save as you go: nobody finishes it in one shift.',
    department: 1,
    // One group for each aisle, numbered from 1, each with the full row of bays.
    questions: () => numbers(AISLES).map((aisle) => aisleQuestions(aisle, BAYS)),
  },
  aisleAudit: {
    id: 124,
    name: 'Spot check of one aisle',
    description: 'The first ten bays.',
    department: 1,
    // Uses the same builder as the audit, so bays 4 and 8 ask for text here too and the other
    // eight are checks.
    questions: () => [aisleQuestions(1, 10)],
  },
  sample: {
    id: 125,
    name: 'Hot bar sample',
    description: 'The reading counts only while the batch is on the bar.',
    department: 5,
    questions: () => [check('Is the batch labelled with its time?')],
  },
} satisfies Record<string, TaskKind>;

/** Additional information of each kind: any text, letters, a number, a date; required and optional. */
function deliveryQuestions(): QuestionLog[] {
  // In the choices, `addlinfoType` and `addlinfovalidation` have one part for each answer, in the
  // same order and separated by `#`. The validation begins with `#` because the first answer asks
  // for nothing more: 'In order' has an empty part, 'Short' has `3|1|99` and 'Damaged' has
  // `1|5|200`. Adding or moving an answer means changing these strings as well. `questionAddlInfo`
  // and `complianceCriteria` repeat the answers word for word, so a renamed answer must be renamed
  // there too.
  return [
    choice(Format.DROPDOWN, 'How did the pallets arrive?', ['In order', 'Short', 'Damaged'], {
      critical: true,
      complianceCriteria: 'In order',
      questionAddlInfo: 'Short|Damaged',
      addlinfoType: '2#1#1',
      addlinfovalidation: '#3|1|99#1|5|200',
    }),
    choice(Format.RADIO, 'Who signed the delivery note?', ['Me', 'A colleague'], {
      critical: true,
      questionAddlInfo: 'A colleague',
      addlinfoType: '2#1',
      addlinfovalidation: '#2|2|30',
    }),
    choice(Format.MULTIPLE_CHOICE, 'What goes back?', ['Nothing', 'Crates', 'Short-dated goods'], {
      complianceCriteria: 'Nothing|Crates',
      countList: 'Nothing|Crates|Short-dated goods',
      questionAddlInfo: 'Crates|Short-dated goods',
      addlinfoType: '2#2#1',
      addlinfovalidation: '#3|1|500#4|8|10',
    }),
    choice(Format.DROPDOWN, 'Temperature on the truck display', ['Cold enough', 'Too warm'], {
      formulaList: '<= 41|> 41',
      complianceCriteria: 'Cold enough',
      numericAttachmentValue: '',
      logValue: null,
      questionAddlInfo: 'Too warm',
      addlinfoType: '2#1',
      addlinfovalidation: '#1|5|200',
    }),
    typed(Format.INPUT, 'Number of the delivery note', {
      critical: true,
      inputvalidation: '3|1000|99999',
    }),
  ];
}

function shelf(name: string, valueList: string, products: string[]): QuestionLog {
  // The first product asks for its date and the others for a temperature. For 'Milk' that means a
  // choice for the whole milk and a reading for the skim milk, which is not critical.
  const subQuestionLogList = products.map((product, index) =>
    index === 0
      ? choice(Format.DROPDOWN, product, ['In date', 'Past its date'], {
          complianceCriteria: 'In date',
        })
      : temperature(product, { critical: false }),
  );
  return question(Format.BARCODE_GROUP, name, { valueList, subQuestionLogList });
}

/**
 * Makes one group, with its bays counted from 1 to `bays`.
 */
function aisleQuestions(aisle: number, bays: number): QuestionLog {
  // The remainder is 0 for each fourth bay, which then gets a text question. Of 20 bays, 4, 8, 12,
  // 16 and 20 ask for text and the other 15 are checks that are not critical.
  const bay = (number: number) =>
    number % 4
      ? check(`Bay ${number}: does every item have its tag?`, { critical: false })
      : typed(Format.INPUT, `Bay ${number}: what is out of stock?`);
  return group(`Aisle ${aisle}`, numbers(bays).map(bay));
}

/**
 * Counts from 1, as aisles and bays do: 3 gives 1, 2, 3, and 0 gives an empty list.
 */
function numbers(count: number): number[] {
  return Array.from({ length: count }, (_, index) => index + 1);
}
