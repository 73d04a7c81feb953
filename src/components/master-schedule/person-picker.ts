/*
 * Offers people as a group of radio buttons and keeps the value of the selected one in the `value`
 * model. The people pass through the search text first and then through `longList`, whose shown
 * part is what the template draws. Searching changes only this list and never `value`, so a
 * selection survives while its person is filtered out.
 */
import { NgTemplateOutlet } from '@angular/common';
import {
  booleanAttribute,
  Component,
  computed,
  contentChild,
  input,
  model,
  signal,
  TemplateRef,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { ListEnd, longList } from '@app/components/controls/long-list/long-list';
import { SearchField } from '@app/components/controls/search-field/search-field';
import { matchingOptions } from '@app/components/controls/selector/selection';
import type { Choice } from '@app/domain/session/choice';
import { NameAbbreviationsPipe } from '@app/pipes/text-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** `label` is the name, family name first. */
export interface PickerPerson extends Choice {
  /**
   * Blocks the radio button only; the person stays in the list and can still be the selected one.
   */
  disabled?: boolean;
  /** A short word about the person, behind a dot of this color. */
  badge?: { label: string; color: string };
  /** Scheduling rules would be broken. */
  hasWarning?: boolean;
}

/**
 * Shared by all pickers of the running app, to give each a name of its own.
 */
let pickers = 0;

/** Selects one person from a list. A projected template is shown under the selected one. */
@Component({
  selector: 'app-person-picker',
  imports: [IonIcon, ListEnd, NameAbbreviationsPipe, NgTemplateOutlet, SearchField, TranslatePipe],
  template: `
    @if (search()) {
      <app-search-field [placeholder]="'schedule.searchEmployee' | translate" [(text)]="sought" />
    }
    <div role="radiogroup" [attr.aria-label]="label()">
      @for (person of list.shown(); track person.value) {
        <label class="option">
          <span class="avatar" aria-hidden="true">{{ person.label | nameabbreviations }}</span>
          <span>
            {{ person.label }}
            @if (person.badge; as badge) {
              <small class="chip" [style.--state]="badge.color">{{ badge.label }}</small>
            }
          </span>
          @if (person.hasWarning) {
            <ion-icon
              class="error"
              name="alert-circle-outline"
              role="img"
              [attr.aria-label]="'common.violation' | translate"
            />
          }
          <input
            type="radio"
            [name]="name"
            [checked]="isChosen(person)"
            [disabled]="!!person.disabled"
            (change)="value.set(person.value)"
          />
        </label>
        @if (isChosen(person) && details(); as details) {
          <ng-container [ngTemplateOutlet]="details" />
        }
      } @empty {
        <p>{{ 'common.noResults' | translate }}</p>
      }
      <app-list-end [of]="list" />
    </div>
  `,
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 8px;
    }
    .avatar {
      flex: none;
      background: var(--surface);
    }
  `,
})
export class PersonPicker {
  readonly people = input.required<readonly PickerPerson[]>();
  /**
   * Null and undefined both stand for no selection yet. It is written when the user picks a radio
   * button.
   */
  readonly value = model<Choice['value'] | null>();
  readonly label = input.required<string>();
  /**
   * The transform lets the bare attribute `search` count as true.
   */
  readonly search = input(false, { transform: booleanAttribute });

  /**
   * The first template among the projected content, or undefined without one; then nothing is
   * added under the selected person.
   */
  protected readonly details = contentChild(TemplateRef);
  /**
   * Browsers join radio buttons of the same name into one group. With "people-1" and "people-2", a
   * choice in one picker does not clear the choice in another.
   */
  protected readonly name = `people-${++pickers}`;
  protected readonly sought = signal('');
  /**
   * Worked out anew when either the people or the search text changes.
   */
  private readonly found = computed(() => matchingOptions(this.people(), this.sought()));
  protected readonly list = longList(this.found, this.sought);

  constructor() {
    // `ion-icon` finds an icon by name only after it has been registered; `alertCircleOutline` is
    // the "alert-circle-outline" of the template.
    addIcons({ alertCircleOutline });
  }

  /**
   * Decides both which button is checked and where the details appear, so the two cannot disagree.
   */
  protected isChosen({ value }: PickerPerson): boolean {
    return isSameValue(value, this.value());
  }
}
