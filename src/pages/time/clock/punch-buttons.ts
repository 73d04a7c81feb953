/*
 * Describes the punches that the clock can offer and selects those that its settings enable. The
 * table is fixed, and `punchButtons` filters it without changing it.
 */
import {
  cafeOutline,
  logInOutline,
  logOutOutline,
  playOutline,
  restaurantOutline,
  swapHorizontalOutline,
} from 'ionicons/icons';
import type { ClockSettings } from '@app/domain/time/clock';
import { PunchType } from '@app/domain/time/punch';

export interface PunchButton {
  type: PunchType;
  label: string;
  icon: string;
  color: string;
  /** The setting that enables the button. */
  needs?: keyof ClockSettings;
}

/**
 * `as const` keeps `needs` as the exact setting name. As a plain string it wouldn't fit
 * `PunchButton` when spread into the table.
 */
const BREAK = { color: 'var(--orange)', needs: 'showBreak' } as const;
const MEAL = { color: 'var(--orange)', needs: 'showMeal' } as const;

/**
 * The order here is the order of the returned buttons. Each type occurs once, so `ClockPage` can
 * find a label by type.
 */
const BUTTONS: PunchButton[] = [
  {
    type: PunchType.IN,
    label: 'additionalTranslation.StartShift',
    icon: logInOutline,
    color: 'var(--green)',
  },
  {
    type: PunchType.OUT,
    label: 'additionalTranslation.EndShift',
    icon: logOutOutline,
    color: 'var(--red)',
  },
  {
    type: PunchType.START_BREAK,
    label: 'additionalTranslation.StartBreak',
    icon: cafeOutline,
    ...BREAK,
  },
  {
    type: PunchType.END_BREAK,
    label: 'additionalTranslation.EndBreak',
    icon: playOutline,
    ...BREAK,
  },
  {
    type: PunchType.START_MEAL,
    label: 'additionalTranslation.StartLunch',
    icon: restaurantOutline,
    ...MEAL,
  },
  { type: PunchType.END_MEAL, label: 'additionalTranslation.EndLunch', icon: playOutline, ...MEAL },
  {
    type: PunchType.TRANS,
    label: 'additionalTranslation.Transition',
    icon: swapHorizontalOutline,
    color: 'var(--teal)',
    needs: 'transEnabled',
  },
];

/**
 * Buttons without `needs` are kept whatever the settings. With just `showBreak` on, four of the
 * seven remain: start and end of the shift, and start and end of the break.
 */
export function punchButtons(settings: ClockSettings): PunchButton[] {
  return BUTTONS.filter(({ needs }) => !needs || settings[needs]);
}
