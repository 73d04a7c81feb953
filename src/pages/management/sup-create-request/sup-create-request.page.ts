/*
 * Lets a supervisor pick an employee and opens the form for a request on that person's behalf. The
 * setup is one signal: the fields at the top write to it, and the employees, the search result and
 * the marked entry are derived from it. A tap on an employee puts the id into the setup, loads the
 * form's data with it and opens the next page with both.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { labelOf } from '@app/common/records';
import { OptionList } from '@app/components/controls/option-list/option-list';
import { PageHeader } from '@app/components/controls/page-bars';
import { SearchField } from '@app/components/controls/search-field/search-field';
import {
  matchingOptions,
  type OptionItem,
  selectedValues,
} from '@app/components/controls/selector/selection';
import { SetupFields } from '@app/components/requests/setup-fields';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { kindOfType } from '@app/domain/requests/request-kinds';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { ManagementService } from '@app/providers/management/management.service';
import { currentPage, Pages } from '@app/providers/navigation/pages';

/** For whom a supervisor makes a request: a tap on the employee opens the form. */
@Component({
  selector: 'app-sup-create-request',
  imports: [
    CommonHeader,
    IonContent,
    PageHeader,
    OptionList,
    SearchField,
    SetupFields,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <app-common-header [title]="'supervisor.createRequest.title' | translate" />
    </ion-header>
    <ion-content>
      <h2>{{ name }}</h2>
      <div class="card"><app-setup-fields [(setup)]="setup" /></div>
      @if (employees().length) {
        <section>
          <h2>{{ 'additionalTranslation.SelectEmployee' | translate }}</h2>
          <app-search-field
            [placeholder]="'schedule.searchEmployee' | translate"
            [(text)]="typed"
          />
          <app-option-list
            kind="button"
            [label]="'additionalTranslation.SelectEmployee' | translate"
            [items]="found()"
            [selection]="selection()"
            (chosen)="openForm($event)"
          />
        </section>
      }
    </ion-content>
  `,
})
export class SupCreateRequestPage {
  private readonly management = inject(ManagementService);
  private readonly pages = inject(Pages);
  private readonly parameters = currentPage('sup-create-request').parameters;

  protected readonly setup = signal(this.parameters.scRequestData);
  /**
   * Read once, so the heading keeps this name even if the setup changes later. It has to stay
   * below `setup`.
   */
  protected readonly name = labelOf(this.setup().newTypeItems, this.setup().requestTypeId);
  protected readonly typed = signal('');
  /**
   * While this is empty, the template leaves out the whole section, with its search field.
   */
  protected readonly employees = computed(() => this.setup().associateSelectItems ?? []);
  /**
   * Filters again on a change of either the typed text or the employees.
   */
  protected readonly found = computed(() => matchingOptions(this.employees(), this.typed()));
  protected readonly selection = computed(() =>
    selectedValues(this.employees(), this.setup().selectedFocusIndivId, false),
  );

  /** Also for the employee who is chosen already: the first try may have failed. */
  protected async openForm({ value: selectedFocusIndivId }: OptionItem): Promise<void> {
    // The kind also names, in `supervisor`, the service method that loads the form's data.
    const kind = kindOfType(this.setup().requestTypeId);
    // If the type belongs to no kind, there is no method to call, and the tap does nothing.
    if (!kind) return;
    // One object for the signal, the call and the next page. Should the setup change while the
    // data loads, the form still gets the setup its data was loaded for.
    const scRequestData = { ...this.setup(), selectedFocusIndivId };
    // Set before the call, so the tapped employee is marked during loading and stays marked if it
    // fails.
    this.setup.set(scRequestData);
    // The credential is added for the call alone; the setup that the next page receives does not
    // contain the one made here.
    await this.pages.loadAndOpen(
      'add-requests',
      () => this.management[kind.supervisor]({ ...scRequestData, credential: requestCredential() }),
      (requestData) => ({
        requestData,
        scRequestData,
        requestSegment: this.parameters.requestSegment,
      }),
    );
  }
}
