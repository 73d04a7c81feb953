import type { Type } from '@angular/core';
import { SOLLANT_WIDGET_CODES } from '@app/domain/home/widgets';
import { GenericCard } from './generic/generic-card';
import type { SollantWidgetBase } from './shared/widget-base';
import { TimePunchCard } from './time-punch/time-punch-card';

/** The card of each code. A new card is a new row. */
const CARDS: Partial<Record<string, Type<SollantWidgetBase>>> = {
  [SOLLANT_WIDGET_CODES.TIME_PUNCH]: TimePunchCard,
};

export function cardOf(code: string | null | undefined): Type<SollantWidgetBase> {
  return CARDS[code ?? ''] ?? GenericCard;
}
