/*
 * Asks one temperature question and takes the answer either in a sheet or on a whole screen. Both
 * ways get the same `inputs` and end in `show`, which writes the temperature and the device below
 * the question.
 */
import { Component, inject, signal } from '@angular/core';
import { Modals } from '@app/providers/ui/modals';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { Sheets } from '@app/providers/ui/sheets';
import { TemperatureNewSheet } from '@app/components/probes/temperature-capture/temperature-new.sheet';
import { TemperatureSheet } from '@app/components/probes/temperature-capture/temperature.sheet';

/** A question that is answered with a probe, in a sheet or on a whole screen. */
@Component({
  selector: 'app-temperature-demo',
  template: `
    <div class="card">
      <h3>{{ question.questionContent }}</h3>
      <p role="status">{{ answer() }}</p>
      <div class="choices">
        <button type="button" class="btn" (click)="takeInSheet()">Take temperature</button>
        <button type="button" class="btn" (click)="takeOnScreen()">On a whole screen</button>
      </div>
    </div>
  `,
})
export class TemperatureDemo {
  private readonly modals = inject(Modals);
  private readonly sheets = inject(Sheets);

  /**
   * The three ranges in `formulaList` stand in the order of the options after 'Choose'. They leave
   * no gap and do not overlap: 41 falls in the first, 41.5 in the second and 135 in the third.
   */
  protected readonly question: QuestionLog = {
    questionContent: 'Core temperature of the milk',
    formatType: 2,
    optionList: [{ label: 'Choose' }, { label: 'Cold' }, { label: 'Warm' }, { label: 'Hot' }],
    formulaList: '<= 41|> 41 AND < 135|>= 135',
    complianceCriteria: 'Cold|Hot',
    tempDate: null,
    tempDevice: null,
  };
  protected readonly answer = signal('');
  /**
   * Has to come after `question`, which it reads while the fields are set up. The unit here and
   * the °F written in `show` belong together.
   */
  private readonly inputs = {
    question: this.question,
    TemperatureUnit: 'F',
    taskName: 'Dairy cooler temperatures',
  };

  protected async takeInSheet(): Promise<void> {
    this.show(await this.sheets.open(TemperatureSheet, this.inputs));
  }

  /**
   * A modal takes three steps where the sheet takes one: create it, present it, then wait until it
   * is dismissed. The answer comes as `data` of that last event.
   */
  protected async takeOnScreen(): Promise<void> {
    const component = TemperatureNewSheet;
    const modal = await this.modals.create({ component, componentProps: this.inputs });
    await modal.present();
    this.show((await modal.onDidDismiss<QuestionLog>()).data);
  }

  /**
   * Undefined means that no answer was given, and the last one stays on screen.
   */
  private show(answered: QuestionLog | undefined): void {
    if (answered) this.answer.set(`${answered.temperature} °F, ${answered.tempDevice}`);
  }
}
