/*
 * Draws the grades from the home's shared figures and opens the scheduling page with the same
 * data, so it sends no request of its own. State, reason and retry come from those figures too.
 */
import { Component, inject } from '@angular/core';
import { GradeRing } from '@app/components/analytics/grade-ring';
import { Pages } from '@app/providers/navigation/pages';
import { CardFrame } from '@app/widgets/shared/card-frame';
import { HomeContainer } from '../home-container';

/** How good the store's schedules are, by grade. */
@Component({
  selector: 'app-scheduling-container',
  imports: [CardFrame, GradeRing],
  template: `
    <app-card-frame
      [heading]="name()"
      [open]="open"
      [state]="home.figures.state()"
      [reason]="home.figures.reason()"
      (retry)="home.figures.refresh()"
    >
      @if (home.figures.data()?.schedulingChartData; as grades) {
        <!-- Its slices can be tapped, which must not open the page. -->
        <app-grade-ring [grades]="grades" (click)="$event.stopPropagation()" />
      }
    </app-card-frame>
  `,
})
export class SchedulingContainer extends HomeContainer {
  private readonly pages = inject(Pages);

  /**
   * The callback reads its signals only when it runs. `name()` depends on a required input, which
   * Angular does not let a field initialiser read.
   */
  protected readonly open = this.home.whenLoaded(() =>
    this.pages.open('scheduling', {
      data: this.home.figures.data() ?? { message: '' },
      name: this.name(),
      dashboardData: this.home.dashboardData(),
    }),
  );
}
