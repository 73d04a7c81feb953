/*
 * Draws the hours from the home's shared figures. Opening the page takes one more request, for the
 * time sheet filter, and the page then receives that filter together with the figures already at
 * hand.
 */
import { Component, inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { PayTypeRing } from '@app/components/time/pay-type-ring';
import { Pages } from '@app/providers/navigation/pages';
import { TaService } from '@app/providers/time/ta.service';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** The store's hours by pay type. */
@Component({
  selector: 'app-time-attendance-container',
  imports: [CardFrame, PayTypeRing],
  template: `
    <app-card-frame
      [heading]="name()"
      [open]="open"
      [state]="home.figures.state()"
      [reason]="home.figures.reason()"
      (retry)="home.figures.refresh()"
    >
      <app-pay-type-ring [chart]="home.figures.data()?.taChartData" />
    </app-card-frame>
  `,
  styles: `
    app-pay-type-ring {
      padding: 0;
    }
  `,
})
export class TimeAttendanceContainer extends HomeContainer {
  private readonly pages = inject(Pages);
  private readonly ta = inject(TaService);

  /**
   * The credential is made inside the loader, so every opening asks for a new one. The last
   * function runs once the filter is there and reads the figures at that moment, not those from
   * when the container was created.
   */
  protected readonly open = this.home.whenLoaded(() =>
    this.pages.loadAndOpen(
      'time-attendance',
      () => this.ta.enterSuperTimeSheets(requestCredential()),
      (filterData) => ({
        filterData,
        dashboardData: this.home.dashboardData(),
        data: this.home.figures.data() ?? { message: '' },
      }),
    ),
  );
}
