/*
 * Lists the punches of the draft's form and lets the user add, edit or remove them. The draft owns
 * the list: a change hands it a new array, from which the lines are computed again. Adding and
 * editing open the same page and wait for the punch it returns; without one the list stays as it
 * was.
 */
import { Component, computed, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add, trashOutline } from 'ionicons/icons';
import { punchLine } from '@app/domain/requests/punch-line';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Pages } from '@app/providers/navigation/pages';
import { RequestDraft } from './request-draft';

/** The punches that a missing-punch request asks for. */
@Component({
  selector: 'app-punch-list',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <section>
      <h2>{{ 'schedule.missingPunch.ManualPunch' | translate }}</h2>
      <div class="rows">
        @for (line of lines(); track $index) {
          <div class="with-button">
            <button type="button" class="row" [disabled]="draft.isLocked()" (click)="edit($index)">
              <span class="unseen">{{ 'common.edit' | translate }}</span>
              <b class="tag">{{ line.time }}</b>
              <span>
                <b>{{ line.type }}</b>
                <small>{{ line.day }}</small>
              </span>
            </button>
            <button
              type="button"
              class="icon error"
              [disabled]="draft.isLocked()"
              [attr.aria-label]="('common.delete' | translate) + ' ' + line.type + ' ' + line.time"
              (click)="remove($index)"
            >
              <ion-icon name="trash-outline" />
            </button>
          </div>
        }
        <button type="button" class="row" [disabled]="draft.isLocked()" (click)="addPunch()">
          <span class="tag"><ion-icon name="add" /></span>
          <span>
            <b>{{ 'schedule.missingPunch.AddPunchhere' | translate }}</b>
          </span>
        </button>
      </div>
    </section>
  `,
})
export class PunchList {
  private readonly pages = inject(Pages);
  protected readonly draft = inject(RequestDraft);

  /**
   * The empty list stands in for a missing one, so the methods below can add the first punch
   * without a special case.
   */
  private readonly punches = computed(() => this.draft.form().punchList ?? []);
  /**
   * One line for each punch, in the same order. The template passes the index of a line to `edit`
   * and `remove` as the position of its punch, so sorting or filtering here would make them hit
   * another one.
   */
  protected readonly lines = computed(() =>
    this.punches().map((punch) => punchLine(this.draft.form(), punch)),
  );

  constructor() {
    addIcons({ add, trashOutline });
  }

  protected async addPunch(): Promise<void> {
    // No `punchData` goes along, which is what tells adding from editing.
    const punch = await this.pages.open('add-missing-punch', { missingRequest: this.draft.form() });
    // The list is read after the wait, so the punch is appended to what the draft holds by then.
    if (punch) this.draft.change({ punchList: [...this.punches(), punch] });
  }

  protected async edit(position: number): Promise<void> {
    const punch = await this.pages.open('add-missing-punch', {
      missingRequest: this.draft.form(),
      punchData: this.punches()[position],
    });
    // `with` returns a copy with one punch replaced and throws a RangeError for a position outside
    // the list. The position must therefore still exist when the page answers.
    if (punch) this.draft.change({ punchList: this.punches().with(position, punch) });
  }

  protected remove(position: number): void {
    // Works on a copy: removing position 1 from three punches gives a new list of the first and
    // the third, and the old array stays intact.
    this.draft.change({ punchList: this.punches().toSpliced(position, 1) });
  }
}
