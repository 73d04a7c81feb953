/*
 * Turns the tabs into choices with their task counts and writes the user's pick back through the
 * two-way `tabId`. A cleared choice is stored as empty text.
 */
import { Component, computed, input, model } from '@angular/core';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { activeOnDemandTab, type OnDemandTab } from '@app/domain/clipboard/on-demand';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The kinds of on-demand tasks with their counts, in one line that scrolls. */
@Component({
  selector: 'app-on-demand-tabs',
  imports: [ChoiceBar, TranslatePipe],
  host: { style: 'display: block' },
  template: `
    <app-choice-bar
      class="tight scrolls"
      [label]="'task.myTask.Types' | translate"
      [choices]="choices()"
      [value]="activeId()"
      (valueChange)="tabId.set($event ?? '')"
    />
  `,
})
export class OnDemandTabs {
  readonly tabs = input.required<readonly OnDemandTab[]>();
  readonly tabId = model.required<string>();

  /**
   * The bar marks what `activeOnDemandTab` finds for the stored id, not the id itself; undefined
   * when it finds no tab.
   */
  protected readonly activeId = computed(() => activeOnDemandTab(this.tabs(), this.tabId())?.id);
  protected readonly choices = computed(() =>
    this.tabs().map(({ id, label, tasks }) => ({ value: id, label, figure: tasks.length })),
  );
}
