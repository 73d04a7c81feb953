import { inject, Injectable } from '@angular/core';
import { CommonLabel } from '@app/common/common-label';
import { errorText, lineBreaks } from '@app/common/error-text';
import { SessionEnded, SessionLeft } from '@app/domain/portal/reply-check';
import { SessionRenewal } from '@app/providers/portal/session-renewal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/**
 * The messages and questions of the clock. These alerts close only with a button, because the second tap of a double
 * tap would hit the backdrop. They are also shown if the app was in the background during the punch.
 */
@Injectable({ providedIn: 'root' })
export class PunchAlerts {
  private readonly appData = inject(AppDataService);
  private readonly renewal = inject(SessionRenewal);
  private readonly uiTool = inject(UiTool);

  async confirm(question: string): Promise<boolean> {
    const answer = await this.uiTool.ask({
      title: 'common.confirm',
      message: lineBreaks(question),
      answers: { yes: 'common.yes' },
      cancel: 'common.no',
      mustAnswer: true,
    });
    return answer === 'yes';
  }

  showAnswer(answer: string): Promise<void> {
    return this.tell('clock.response', lineBreaks(answer));
  }

  async showError(error: unknown): Promise<void> {
    if (error instanceof SessionLeft) return;
    if (error instanceof SessionEnded) return void (await this.renewal.ask());
    const options = { offline: !UiTool.connected, language: this.appData.get('language') };
    return this.tell(CommonLabel.WARN, errorText(error, options) ?? CommonLabel.UNKNOWN_ERROR);
  }

  private async tell(title: string, message: string): Promise<void> {
    const answers = { ok: CommonLabel.OK };
    await this.uiTool.ask({ title, message, answers, cancel: null, mustAnswer: true });
  }
}
