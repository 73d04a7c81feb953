/*
 * Settles the store and the time of a grind request and passes both as `baseInfo` to the page of
 * the chosen kind. The store comes from the draft that is begun here. `time` is shared by the two
 * ways to set it: `beginTime` renews it, and `catchUp` puts a chosen moment in its place. `start`
 * goes through `beginTime` as well, so the request gets the time as it stands when the user moves
 * on.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { cubeOutline, personOutline } from 'ionicons/icons';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { TaskParameters } from '@app/components/production/task-parameters';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import {
  caughtUp,
  type GrindDateTime,
  newGrindTime,
  renewed,
} from '@app/domain/production/grind/grind-time';
import { type GrindPrimalItem, requestTimeText } from '@app/domain/production/grind/requests';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { beginDraft } from '@app/providers/production/production-draft';
import { UiTool } from '@app/providers/ui/ui-tool';
import { CatchUpRow } from '../catch-up-row';
import { ProductionTaskExit } from '@app/providers/production/production-task-exit';

/** Fixes the store and the date of a grind request, and offers its two kinds. */
@Component({
  selector: 'app-grind-request-main',
  imports: [
    CatchUpRow,
    IonIcon,
    TaskParameters,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TranslatePipe,
  ],
  templateUrl: './grind-request-main.page.html',
})
export class GrindRequestMainPage {
  private readonly pages = inject(Pages);
  private readonly uiTool = inject(UiTool);

  protected readonly taskExit = inject(ProductionTaskExit);
  /**
   * The page for primals continues this draft through `currentDraft`. The customer page begins its
   * own, because its records are of another type.
   */
  protected readonly draft = beginDraft<GrindPrimalItem>(
    currentPage('grind-request-main').parameters,
  );
  protected readonly time = signal(newGrindTime());
  /**
   * An arrow function, so that it keeps `this` when it is handed over as the `begin` of the row.
   * It writes a signal, so it belongs in an event and not in the evaluation of a template or a
   * computed value.
   */
  protected readonly beginTime = () => {
    this.time.update(renewed);
    return this.time();
  };

  constructor() {
    addIcons({ cubeOutline, personOutline });
  }

  protected catchUp(dateTime: GrindDateTime): void {
    const firstPageDate = requestTimeText(dateTime);
    // `firstPageDate` stands after the spread, so the text made for requests replaces the one in
    // the result of `caughtUp`.
    this.time.update((time) => ({ ...caughtUp(time, dateTime), firstPageDate }));
  }

  protected async start(
    route: 'grind-request-primal-item' | 'grind-customer-request',
  ): Promise<void> {
    const store = this.draft.store();
    // Both following pages need the store: its id is part of their lookups and of the key under
    // which they keep input.
    if (!store) return this.uiTool.warn('ImsTask.Store.Invalid');
    // Both values come from the same renewed state, so the text and the `dateTime` in `baseInfo`
    // denote the same moment.
    const { dateTime, firstPageDate } = this.beginTime();
    const baseInfo = {
      storeSelected: store.orgId,
      storeSelectedName: store.orgName,
      primalRequestDateTime: firstPageDate,
      dateTime,
    };
    await this.pages.open(route, { baseInfo });
  }
}
