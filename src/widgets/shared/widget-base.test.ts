/*
 * Creates a card with different layout entries and checks the size and the title that its base
 * class works out. No translations are loaded, so the titles come from the later fallbacks.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { SollantWidgetConfig } from '@app/domain/home/widgets';
import { GenericCard } from '../generic/generic-card';

// The team row stores 1x1 and expects 2x2, so the stored size is not taken as it stands. The other
// rows have no code in the layout and take SOLLANT_NEWER from the input.
it.each<[SollantWidgetConfig | null, string, string]>([
  [{ widgetCode: 'SOLLANT_TEAM', size: '1x1', displayName: ' Team ' }, '2x2', 'Team'],
  [{ widgetCode: null, size: null, displayName: null }, '1x1', 'sollant.widgets.SOLLANT_NEWER'],
  [null, '1x1', 'sollant.widgets.SOLLANT_NEWER'],
])('the card of %j has the size %s and the title %s', async (widget, size, title) => {
  TestBed.configureTestingModule({ providers: [provideTranslateService()] });
  const card = TestBed.createComponent(GenericCard);
  card.componentRef.setInput('widget', widget);
  card.componentRef.setInput('widgetCode', 'SOLLANT_NEWER');
  await card.whenStable();
  const element = card.nativeElement as HTMLElement;
  expect(element.dataset['size']).toBe(size);
  expect(element.querySelector('h2')?.textContent).toBe(title);
});
