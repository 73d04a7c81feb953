/*
 * Runs Dictation against a mocked recogniser and fake timers, so that pauses of many seconds pass
 * at once and to the millisecond. Each test begins a session, plays words or an end through the
 * listener that Dictation gave to the recogniser, then moves the clock and checks what was handed
 * over. The mocks answer "available" and "permitted" unless a test overrides them before it
 * listens.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { speech, SpeechListener } from '@app/device/speech/speech';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Dictation } from './dictation';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('dictation', () => {
  const toast = vi.fn();
  // Set by the mocked start, so it belongs to the latest session that got that far; calling it
  // earlier fails.
  let hearing: SpeechListener;
  let recognised: string[];
  let dictation: Dictation;
  const say = (text: string) => hearing.onMatches([text]);
  // The async variant also lets promise callbacks run, so 0 ms is enough to settle the mocked
  // answers.
  const after = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  const listen = async () => {
    // Not awaited, because some tests go on while the permission or the recogniser's own promise
    // is still pending.
    void dictation.voiceToText((text) => recognised.push(text));
    await after(0);
  };

  beforeEach(() => {
    vi.useFakeTimers();
    toast.mockReset();
    recognised = [];
    vi.spyOn(speech, 'isAvailable').mockResolvedValue(true);
    vi.spyOn(speech, 'isPermitted').mockResolvedValue(true);
    vi.spyOn(speech, 'stop').mockResolvedValue();
    vi.spyOn(speech, 'start').mockImplementation(async (listener) => {
      hearing = listener;
      return [];
    });
    TestBed.configureTestingModule({
      providers: [Dictation, provideTranslateService(), { provide: UiTool, useValue: { toast } }],
    });
    dictation = TestBed.inject(Dictation);
  });
  afterEach(() => {
    appState.isAndroid = false;
    // Comes before the reset, while the injector still holds the service that the test wrote to.
    TestBed.inject(AppDataService).remove('ENABLE_COMMON_VOICE_POPUP');
    TestBed.resetTestingModule();
    vi.restoreAllMocks();
    vi.useRealTimers();
  });

  it.each([
    { name: 'a second of silence', isAndroid: false, pause: 1000, afterPause: 500 },
    { name: 'five seconds on Android', isAndroid: true, pause: 5000, afterPause: 5000 },
  ])('hands over what was said after $name', async ({ isAndroid, pause, afterPause }) => {
    appState.isAndroid = isAndroid;
    await listen();
    say('next');
    // Each match restarts the pause: with 1000 ms, words at 0 and 999 leave the recogniser running
    // at 1998, and it is stopped at 1999.
    await after(pause - 1);
    say(' next shift ');
    await after(pause - 1);
    expect(speech.stop).not.toHaveBeenCalled();
    await after(1);
    expect(speech.stop).toHaveBeenCalledOnce();
    // The mocked stop never reports an end, so the text must arrive by timeout alone. The later
    // match replaces the earlier one and is trimmed.
    await after(afterPause);
    expect(recognised).toEqual(['next shift']);
    expect(dictation.isListening()).toBe(false);
    // A late match or end must not hand the text over twice.
    say('too late');
    hearing.onEnd();
    await after(20_000);
    expect(recognised).toHaveLength(1);
  });

  // The first two endings keep what was heard, the last two discard it.
  it.each<[string, () => unknown, string[]]>([
    ['the recogniser stops', () => hearing.onEnd(), ['next shift']],
    ['the user stops', () => dictation.stopVoiceToText(), ['next shift']],
    ['the user cancels', () => dictation.cancelVoiceRecognition(), []],
    ['its screen closes', () => TestBed.resetTestingModule(), []],
  ])('ends when %s', async (_case, end, expected) => {
    await listen();
    say('next shift');
    end();
    await after(0);
    expect(recognised).toEqual(expected);
    expect(dictation.isListening()).toBe(false);
  });

  it('says when nothing was heard', async () => {
    await listen();
    void dictation.stopVoiceToText();
    expect(dictation.voiceStatusMessage()).toBe('community.chat.recognizing');
    hearing.onEnd();
    await after(400);
    expect(dictation.voiceStatusMessage()).toBe('community.chat.noSpeech');
    await after(1000);
    expect(dictation.isListening()).toBe(false);

    await listen();
    // With neither words nor an end from the recogniser, listening gives up by itself.
    await after(10_500);
    expect(dictation.isListening()).toBe(false);
    expect(recognised).toEqual([]);
  });

  it('starts anew with what came before handed over', async () => {
    await listen();
    say('one');
    await listen();
    await after(300);
    say('two');
    hearing.onEnd();
    await after(0);
    expect(recognised).toEqual(['one', 'two']);
  });

  it("leaves the talking to Android's own popup where the portal wants that", async () => {
    appState.isAndroid = true;
    TestBed.inject(AppDataService).set('ENABLE_COMMON_VOICE_POPUP', 'false');
    let close = (_heard: string[]): void => undefined;
    // Keeps the popup open until the test calls close; its result is a list of guesses, of which
    // only the first is used.
    vi.mocked(speech.start).mockReturnValueOnce(new Promise((resolve) => (close = resolve)));
    await listen();
    expect([dictation.isListening(), dictation.showCustomPopup()]).toEqual([true, false]);
    close(['next shift', 'necks shift']);
    await after(0);
    expect(recognised).toEqual(['next shift']);

    vi.spyOn(console, 'log').mockReturnValue();
    vi.mocked(speech.start).mockRejectedValueOnce(new Error('closed'));
    await listen();
    expect(dictation.isListening()).toBe(false);
  });

  it.each([
    ['isAvailable', 'community.chat.speechRecognitionNotAvailable'],
    ['isPermitted', 'community.chat.voicePermissionDenied'],
  ] as const)('says so where %s is false', async (ability, text) => {
    vi.mocked(speech[ability]).mockResolvedValue(false);
    await listen();
    expect(toast).toHaveBeenCalledExactlyOnceWith(text);
    expect(speech.start).not.toHaveBeenCalled();
  });

  it('does not listen once its screen has closed while the user was asked', async () => {
    let allow = (_isAllowed: boolean): void => undefined;
    vi.mocked(speech.isPermitted).mockReturnValue(new Promise((resolve) => (allow = resolve)));
    await listen();
    // Cancelled while the permission is still pending, so the later consent must not start the
    // recogniser.
    dictation.cancelVoiceRecognition();
    allow(true);
    await after(0);
    expect(speech.start).not.toHaveBeenCalled();
  });
});
