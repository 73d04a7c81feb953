import { CLASSIC_CAPTIONS } from './question-captions';
import { type RuleProfile, TASK_RULES } from './rule-profile';

/** The classic task screen judges answers like the new one. Only its texts and controls differ. */
export const CLASSIC_TASK_RULES: RuleProfile = {
  ...TASK_RULES,
  captions: CLASSIC_CAPTIONS,
  gridStoresText: false,
  groupHeads: 'numbered',
  editsAddInfoInSheet: true,
  confirmsAddInfoAgain: false,
};
