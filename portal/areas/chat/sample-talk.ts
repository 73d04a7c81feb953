/** Minutes ago, the author's login, and the text or a picture's address. */
type Line = [minutesAgo: number, login: string, content: string];

const DAY = 24 * 60;

/** Maple Street and its district. In the other stores, nobody has said anything yet. */
export const SAMPLE_ORGS = [118, 20];

/** What was said there, by the channel's topic. */
export const SAMPLE_TALK: Record<string, Line[] | undefined> = {
  store: [
    [
      2 * DAY + 50,
      'grace.lindt',
      'Next week’s schedule is out. Tell me by Thursday if something does not fit.',
    ],
    [2 * DAY + 31, 'tom.wagner', 'Who left a blue jacket in the break room?'],
    [2 * DAY + 12, 'luis.herrera', 'Mine! I will pick it up tomorrow.'],
    [DAY + 200, 'priya.nair', 'Day-old muffins are in the break room. First come, first served.'],
    [DAY + 190, 'maya.ortiz', 'Thank you, Priya!'],
    [DAY + 95, 'ana.ruiz', 'Can anybody take my Saturday evening? I put a swap in.'],
    [
      48,
      'grace.lindt',
      'The district visits at 2. Please face your aisles and clear the back hall.',
    ],
    [21, 'sam.okafor', 'The baler works again. Cardboard can go straight in.'],
  ],
  'Dairy & Frozen': [
    [DAY + 30, 'grace.lindt', 'Eggs are on promotion from tomorrow. Keep the end cap full.'],
    [172, 'luis.herrera', 'Morning! The yogurt truck is 40 minutes late.'],
    [170, 'maya.ortiz', 'Thanks. I will start with the milk wall then.'],
    [64, 'luis.herrera', 'Cooler 3 is free if you need the space.'],
    [63, 'luis.herrera', '/documents/cooler.jpg'],
    [60, 'maya.ortiz', 'Perfect, moving the top shelf there now.'],
  ],
  'Front end': [
    [3 * DAY, 'tom.wagner', 'Whoever closed lane 4 last night should learn to count.'],
    [DAY + 60, 'ana.ruiz', 'We are low on paper bags at the self checkout.'],
    [DAY + 41, 'grace.lindt', 'Ordered. Borrow two cases from the bakery until then.'],
    [130, 'tom.wagner', 'The card reader on lane 2 needs a restart about once an hour.'],
  ],
  Bakery: [[DAY + 300, 'priya.nair', 'Oven 2 runs hot. Take the rolls out two minutes early.']],
  Meat: [[240, 'sam.okafor', 'Ground chuck is done for the morning, labels are printed.']],
  leads: [
    [DAY + 120, 'grace.lindt', 'Huddle moves to 9:15 tomorrow. Bring your shrink figures.'],
    [DAY + 110, 'priya.nair', 'Will do.'],
  ],
  district: [[5 * 60, 'henry.doyle', 'I will be at Maple Street at 2 and at Dunvale after that.']],
};

/** A colleague has flagged the first message of this topic. */
export const SAMPLE_FLAG = { topic: 'Front end', by: 'ana.ruiz' };
