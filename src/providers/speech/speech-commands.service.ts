/*
 * Listens for one spoken command, sends what was heard to the portal and acts on the reply by
 * speaking, warning or opening a page. `startRecognition` collects the matches, and the end of
 * listening hands them to `handle`, which calls the portal. The reply then goes to `answer` and,
 * where it asks for that, to `navigate` or a confirmation page. `answer` can call
 * `startRecognition` again, which makes a dialogue; the ids kept from the last reply tie its turns
 * together.
 */
import { inject, Injectable, Injector } from '@angular/core';
import { appState } from '@app/common/app-state';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { speech } from '@app/device/speech/speech';
import { asksToRepeat, type SpeechCommandReply } from '@app/domain/speech/speech-command';
import { HomeActions } from '@app/providers/home/home-actions';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { Portal } from '@app/providers/portal/portal';
import { AwsService } from './speech-output.service';
import { SpeechRecService } from './speech-rec.service';
import { onSessionEnd } from '@app/providers/session/session-end';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Spoken commands: the portal interprets them, and the app answers or goes where it is told. */
@Injectable({ providedIn: 'root' })
export class TesuService {
  private readonly actions = inject(HomeActions);
  private readonly aws = inject(AwsService);
  private readonly injector = inject(Injector);
  private readonly modules = inject(Modules);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly speechRecService = inject(SpeechRecService);
  private readonly uiTool = inject(UiTool);

  /**
   * True from just before the recognizer starts until it ends, fails or is stopped; a tap in that
   * time stops instead of starting.
   */
  private recording = false;
  /** The portal's ids of the conversation and of its last question, which the next command sends back. */
  private cid: string | null = null;
  private qCode: string | null = null;

  /**
   * A command without an entry here is no error: `navigate` then goes by the reply's `appPage`.
   */
  private readonly commands: Partial<Record<string, () => Promise<unknown>>> = {
    NAV_BACK: () => this.pages.back(),
    NAV_HOME: () => this.modules.open('Home'),
    NAV_SYNC_SCH_CAL: () => this.copySchedule(),
  };

  constructor() {
    // The first command of the next session sends null for both ids, and so begins a conversation
    // of its own.
    onSessionEnd(() => (this.cid = this.qCode = null));
  }

  /** Listens for a command; a second tap ends that. */
  async startRecognition(): Promise<void> {
    // Comes before the check of `recording`, so a tap silences the app even when it merely ends
    // listening.
    this.aws.stopSpeak();
    if (this.recording) return this.stopRecord();
    if (!(await speech.isAvailable()))
      return this.uiTool.toast('home.home.toastRecognitionNotAvailable');
    if (!(await speech.isPermitted())) return this.uiTool.toast('home.home.toastPermissionDenied');
    this.recording = true;
    // Each report replaces the one before it, so the last list of alternatives is what gets
    // handled.
    let heard: string[] = [];
    try {
      await speech.start({
        onMatches: (matches) => (heard = matches),
        onEnd: () => {
          // Must be cleared before `handle` runs: a reply with `listenAgain` calls
          // `startRecognition`, which would otherwise take this for a second tap and stop.
          this.recording = false;
          if (heard.length) void this.handle(heard);
        },
      });
    } catch (error) {
      // Without this the next tap would try to stop a recognizer that never started.
      this.recording = false;
      console.log('No command was heard:', error);
    }
  }

  async stopRecord(): Promise<void> {
    if (!this.recording) return;
    await speech.stop();
    // Another listener may have started meanwhile, and gets `onEnd` in place of this one.
    this.recording = false;
  }

  private async handle(heard: readonly string[]): Promise<void> {
    // Answered on the device, so both ids stay as they are and the conversation can go on
    // afterwards.
    if (asksToRepeat(heard)) return void this.aws.repeat();
    const { reply } = await this.portal.call(() =>
      this.speechRecService.processCommand(
        requestCredential({
          paramString1: heard.join(';'),
          paramString2: this.cid,
          paramString3: this.qCode,
        }),
      ),
    );
    // A call without a reply clears both ids, so the next command starts afresh instead of
    // continuing a broken exchange.
    this.cid = reply?.cid ?? null;
    this.qCode = reply?.qcode ?? null;
    if (!reply) return;
    // Not awaited, so a page can open while the answer is still being spoken.
    void this.answer(reply);
    if (reply.tesuType === 'NAV') await this.navigate(reply);
    else if (reply.confirmInfo?.length)
      await this.openPage('VantryConfirmPage', { recResult: reply });
  }

  private async answer(reply: SpeechCommandReply): Promise<void> {
    const { suggestions, errorMessage, errorVoice, outputVoice, listenAgain } = reply;
    // Suggestions take the place of the whole answer: nothing is spoken or warned, and listening
    // does not resume.
    if (suggestions?.length) return this.openPage('SpeechSuggestionPage', { suggestions });
    if (errorMessage) this.uiTool.warn(errorMessage);
    const voice = errorVoice || outputVoice;
    // A warning counts as an answer by itself, and its voice is then skipped: `errorMessage` 'No'
    // with `outputVoice` 'At nine' shows 'No' and speaks nothing. Otherwise the speech must reach
    // its end, so interrupting it also prevents listening again.
    const isAnswered = !!errorMessage || (!!voice && (await this.aws.speakText(voice)));
    if (isAnswered && listenAgain) await this.startRecognition();
  }

  private async navigate({ cmd, appPage, params }: SpeechCommandReply): Promise<unknown> {
    const command = this.commands[cmd ?? ''];
    if (command) return command();
    if (appPage === 'clock') return this.actions.canOpenClock() && this.actions.openClock();
    return appPage ? this.openPage(appPage, params) : undefined;
  }

  /** The page opens as it does from a menu, unless the portal hands its record along. */
  private async openPage(name: string, parameters?: object | null): Promise<void> {
    // A page that is not offered to this user is passed over without a message.
    if (!this.modules.isOffered(name)) return;
    await (parameters ? this.pages.openUnchecked(name, parameters) : this.modules.open(name));
  }

  /** In a colleague's role the schedule is not the user's own. */
  private async copySchedule(): Promise<void> {
    if (appState.inReduceRoleStatus) return this.uiTool.toast('schedule.notInCalendar');
    void this.aws.speakText(text('schedule.syningtocalendar'));
    // Loaded when first needed, hence fetched through the injector and not as a field.
    const { ScheduleCalendar } = await import('@app/providers/schedule/schedule-calendar');
    const outcome = await this.injector.get(ScheduleCalendar).copy();
    if (outcome) this.uiTool.toast(outcome);
  }
}
