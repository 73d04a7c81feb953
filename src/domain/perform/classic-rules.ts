import { CLASSIC_CAPTIONS } from './question-captions';
import { type RuleProfile, TASK_RULES } from './rule-profile';

/** The classic task screen judges every answer as the new one does. It only asks in its own words and places. */
export const CLASSIC_TASK_RULES: RuleProfile = {
  ...TASK_RULES,
  captions: CLASSIC_CAPTIONS,
  groupHeads: 'numbered',
  editsAddInfoInSheet: true,
  confirmsAddInfoAgain: false,
};
