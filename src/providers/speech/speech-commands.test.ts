/*
 * Plays both the recognizer and the portal around a real `TesuService`, and checks what a command
 * leads to. The fakes write their calls as text into `done`, in order, and the credentials sent go
 * into `asked`. `say` runs one whole command: it starts listening, feeds matches to the captured
 * listener, ends it and waits. A test sets `reply` before speaking, because the fake portal call
 * reads it at that moment. The copying tests also replace the device's calendar and record its
 * events in `copied`.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { calendar } from '@app/device/calendar';
import { speech, SpeechListener } from '@app/device/speech/speech';
import { checkedReply } from '@app/domain/portal/reply-check';
import type { Credential } from '@app/domain/session/credential';
import type { UserInfo } from '@app/domain/session/user-info';
import type { SpeechCommandReply } from '@app/domain/speech/speech-command';
import { Modules } from '@app/providers/navigation/modules.service';
import { Pages } from '@app/providers/navigation/pages';
import { SchedulingService } from '@app/providers/schedule/scheduling.service';
import { TesuService } from './speech-commands.service';
import { AwsService } from './speech-output.service';
import { SpeechRecService } from './speech-rec.service';
import { UiTool } from '@app/providers/ui/ui-tool';

describe('a spoken command', () => {
  const done: string[] = [];
  const asked: Credential[] = [];
  // Makes a fake that logs its name and arguments, as in 'page task [object Object]' for a page
  // opened with an object.
  const note =
    (what: string) =>
    async (...details: unknown[]) =>
      void done.push([what, ...details].join(' '));
  let reply: SpeechCommandReply;
  let hearing: SpeechListener;
  let tesuservice: TesuService;
  // The service does not await the handling of a command, so the test gives it 20 real
  // milliseconds.
  const settle = () => new Promise((resolve) => setTimeout(resolve, 20));
  const say = async (...heard: string[]) => {
    await tesuservice.startRecognition();
    hearing.onMatches(heard);
    hearing.onEnd();
    await settle();
  };

  beforeEach(() => {
    // Empties the arrays in place, since the fakes hold on to these same two.
    done.length = asked.length = 0;
    vi.spyOn(speech, 'isAvailable').mockResolvedValue(true);
    vi.spyOn(speech, 'isPermitted').mockResolvedValue(true);
    vi.spyOn(speech, 'stop').mockImplementation(note('stop'));
    vi.spyOn(speech, 'start').mockImplementation(async (listener) => {
      done.push('listen');
      // Kept so that `say` can report matches and the end at the moment it chooses.
      hearing = listener;
      return [];
    });
    const aws = {
      // `push` returns the new length, which is above zero and so counts as spoken to the end.
      speakText: async (text: string) => done.push(`speak ${text}`),
      stopSpeak: () => undefined,
      repeat: note('repeat'),
    };
    const uiTool = {
      showLoading: () => 1,
      hideLoadingOf: () => undefined,
      showError: note('error'),
      warn: note('error'),
      toast: note('toast'),
    };
    // `Portal` itself is not replaced, so the reply passes through its real handling; that is how
    // 'Login Failed' becomes an error and its 'NAV_BACK' is not followed.
    const processCommand = async (credential: Credential) => {
      asked.push(credential);
      return checkedReply(reply, { reply: 'receipt' });
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: AwsService, useValue: aws },
        { provide: UiTool, useValue: uiTool },
        { provide: SpeechRecService, useValue: { processCommand } },
        { provide: Pages, useValue: { back: note('back'), openUnchecked: note('page') } },
        {
          provide: Modules,
          useValue: { open: note('module'), isOffered: (key: string) => key !== 'closed' },
        },
      ],
    });
    appState.userInfo = { credential: { associateId: 7, focusId: 1 } } as UserInfo;
    tesuservice = TestBed.inject(TesuService);
  });
  // `appState` and `localStorage` outlive a test, so a role or user left there would leak into the
  // next one.
  afterEach(() => {
    appState.userInfo = null;
    appState.inReduceRoleStatus = false;
    localStorage.clear();
    vi.restoreAllMocks();
  });

  // Each row pairs a reply with the log that follows 'listen'. An unknown `cmd` falls back to
  // `appPage`, and `params` decide between a page opened directly and a module. `listenAgain` has
  // no effect unless something was spoken or warned.
  it.each<[SpeechCommandReply, string[]]>([
    [{ tesuType: 'NAV', cmd: 'NAV_BACK' }, ['back']],
    [{ tesuType: 'NAV', cmd: 'NAV_HOME' }, ['module Home']],
    [{ tesuType: 'NAV', cmd: 'X', appPage: 'news-list' }, ['module news-list']],
    [{ tesuType: 'NAV', appPage: 'task', params: { id: 1 } }, ['page task [object Object]']],
    [{ tesuType: 'NAV', appPage: 'closed' }, []],
    [{ outputVoice: 'At nine' }, ['speak At nine']],
    [{ errorVoice: 'Sorry', outputVoice: 'At nine', listenAgain: true }, ['speak Sorry', 'listen']],
    [{ errorMessage: 'No', outputVoice: 'At nine', listenAgain: true }, ['error No', 'listen']],
    [{ listenAgain: true }, []],
    [
      { message: 'Login Failed', tesuType: 'NAV', cmd: 'NAV_BACK' },
      ['error SessionEnded: Login Failed'],
    ],
  ])('answered with %j leads to %j', async (answer, expected) => {
    reply = answer;
    await say('something');
    // Drops the 'listen' that `say` itself causes; one that is still there comes from
    // `listenAgain`.
    expect(done.slice(1)).toEqual(expected);
  });

  it('continues the conversation, in a credential of its own', async () => {
    reply = { cid: 'c1', qcode: 'q1' };
    await say('go home', 'go Rome');
    await say('yes');
    // The third command still sends 'c1' and 'q1', as they came with the reply before it. This
    // failure then clears them, which shows in the fourth.
    reply = { message: 'Down' };
    await say('yes');
    await say('yes');
    const slots = asked.map((credential) => [
      credential.paramString1,
      credential.paramString2,
      credential.paramString3,
    ]);
    expect(slots).toEqual([
      ['go home;go Rome', null, null],
      ['yes', 'c1', 'q1'],
      ['yes', 'c1', 'q1'],
      ['yes', null, null],
    ]);
    // The three slots were filled in a copy; the user's stored credential must not carry them.
    expect(appState.userInfo?.credential).toEqual({ associateId: 7, focusId: 1 });
  });

  // The matching phrase comes second here, so the alternatives after the first one count too.
  it('to say it again asks nobody', async () => {
    await say('repeat bat', 'repeat that');
    expect([done, asked]).toEqual([['listen', 'repeat'], []]);
  });

  // The listener never gets `onEnd` here. The second tap must therefore clear the recording state
  // itself, or the third would stop again instead of listening.
  it('can be given again after a second tap, whoever else has listened meanwhile', async () => {
    for (let tap = 1; tap <= 3; tap++) await tesuservice.startRecognition();
    expect(done).toEqual(['listen', 'stop', 'listen']);
  });

  describe('that copies the schedule', () => {
    // The shift crosses midnight: 10 PM to 6 AM must come out as 8 hours, not as a negative
    // length.
    const week = [[{ startTime: '10:00 PM', endTime: '6:00 AM', easJobCodeName: 'Oven' }]];
    const copied: string[] = [];

    beforeEach(() => {
      copied.length = 0;
      reply = { tesuType: 'NAV', cmd: 'NAV_SYNC_SCH_CAL' };
      vi.spyOn(console, 'log').mockReturnValue();
      vi.spyOn(calendar, 'hasReadWritePermission').mockResolvedValue(true);
      vi.spyOn(calendar, 'requestReadWritePermission').mockResolvedValue();
      vi.spyOn(calendar, 'createEvent').mockImplementation(async ({ title, start, end }) => {
        // The difference is in milliseconds, and 3,600,000 of them make an hour.
        copied.push(`+${title} ${(end.getTime() - start.getTime()) / 3_600_000}`);
      });
      vi.spyOn(calendar, 'deleteEvent').mockImplementation(
        async ({ title }) => void copied.push(`-${title}`),
      );
      // Runs after the outer `beforeEach`, so this is the instance that the copying code gets too.
      // The same week twice gives two equal shifts.
      const scheduling = TestBed.inject(SchedulingService);
      vi.spyOn(scheduling, 'findScheduleDataMultipleWeeks').mockResolvedValue({
        multiWeeklyIntegratedList: [week, week],
      });
    });

    it('replaces the earlier copy', async () => {
      for (const copies of [1, 2]) {
        await say('calendar');
        const isDone = (what: string) => what.startsWith('toast');
        // Copying can outlast the pause in `say`, so the test waits for the toast that ends each
        // round before it starts another.
        await vi.waitFor(() => expect(done.filter(isDone)).toHaveLength(copies));
      }
      const shifts = ['+Oven 8', '+Oven 8'];
      // The first round adds two events; the second removes those two before it adds two again.
      expect(copied).toEqual([...shifts, '-Oven', '-Oven', ...shifts]);
      expect(done.at(-1)).toBe('toast schedule.stcs');
    });

    it.each<[string, () => unknown, string]>([
      [
        'the calendar is closed to the app',
        () => vi.mocked(calendar.hasReadWritePermission).mockResolvedValue(false),
        'common.permissionDenied',
      ],
      [
        'the calendar fails',
        () => vi.mocked(calendar.createEvent).mockRejectedValue(new Error('full')),
        'schedule.notInCalendar',
      ],
      [
        "the role is a colleague's",
        () => (appState.inReduceRoleStatus = true),
        'schedule.notInCalendar',
      ],
    ])('does not claim it when %s', async (_case, fail, text) => {
      // Has to come after `beforeEach`, whose working calendar it overrides.
      fail();
      await say('calendar');
      expect(done.at(-1)).toBe(`toast ${text}`);
      // A rejected `createEvent` records nothing, as the failing fake replaces the one that writes
      // to `copied`.
      expect(copied).toEqual([]);
    });
  });
});
