/*
 * Checks the display pipes mostly through PipeManagerService, by name, as callers that choose a
 * pipe at run time use them. Tables of inputs and expected texts cover dates, times and plain
 * texts in American and Spanish formats. The html pipe is tested in a small component instead,
 * because what counts there is the DOM that comes out. Clock, locale and user are global state, so
 * they are set before each test or within it.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { appState } from '@app/common/app-state';
import { useLocale } from '@app/common/locale.fixture';
import { AuthService } from '@app/providers/session/auth.service';
import { HtmlPipe } from './html.pipe';
import { PipeManagerService } from './pipe-manager.service';
import { AmPmForTimeOnlyPipe } from './time-pipes';

/**
 * Months count from 0, so this is January 5. Day and month differ and the hour is past noon, so a
 * swapped order or the wrong clock shows up in the text.
 */
const FRIDAY = new Date(2024, 0, 5, 14, 5);
/**
 * Stands in for the report to the portal and is shared by all tests here.
 */
const logAppError = vi.fn();

let pipes: PipeManagerService;
/**
 * Puts the name first, as the table rows do, and hands it on in the order that transform expects.
 */
const show = (name: string, value: unknown, ...args: unknown[]) =>
  pipes.transform(value, name, ...args);

beforeEach(() => {
  // Fixes "today" to March 10, 2024, so FRIDAY is another day for chattime. Only Date is faked;
  // timers keep running as usual.
  vi.useFakeTimers({ now: new Date(2024, 2, 10, 12), toFake: ['Date'] });
  // Failed dates are also written to the console, which the tests provoke on purpose.
  vi.spyOn(console, 'error').mockReturnValue();
  // Without this, calls from an earlier test would spoil the counts below.
  logAppError.mockClear();
  useLocale('en-US');
  TestBed.configureTestingModule({
    providers: [{ provide: AuthService, useValue: { logAppError } }],
  });
  // Each test gets a new service and with it an empty cache of pipes.
  pipes = TestBed.inject(PipeManagerService);
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

describe('date pipes', () => {
  it.each([
    ['dateonly', '01/05/2024', '05/01/2024', '05/01/2024'],
    ['dateonlyyearshort', '01/05/24', '05/01/24', '05/01/24'],
    ['datewithweek', 'Fri, 01/05/2024', 'vie, 05/01/2024', 'Fri, 05/01/2024'],
    ['datewithmonth', 'Jan 05,2024', '05 ene,2024', '05 Jan,2024'],
    ['monthday', 'Jan 05', '05 ene', '05 Jan'],
    ['monthdaywithoutyear', 'Jan 5', '5 ene', '5 Jan'],
    ['monthdaywithline', '01/05', '05/01', '05/01'],
    ['dateweekwithoutyearshort', 'Fri, 01/05', 'vie, 05/01', 'Fri, 05/01'],
    ['dateweekwithoutyear', 'Fri, Jan 5', 'vie, 5 ene', 'Fri, 5 Jan'],
    ['datetime', '01/05/2024 02:05 PM', '05/01/2024 14:05', '05/01/2024 02:05 PM'],
    ['datetimewithoutyear', 'Jan 5, 02:05 PM', '5 ene, 14:05', '5 Jan, 02:05 PM'],
    ['datetimewithoutyearusetime', '01/05, 02:05 PM', '05/01, 14:05', '05/01, 02:05 PM'],
    ['datetimewithweek', 'Fri, Jan 5 02:05 PM', 'vie, 5 ene 14:05', 'Fri, Jan 5 02:05 PM'],
    ['yearonly', '2024', '2024', '2024'],
    ['weekonly', 'Fri', 'vie', 'Fri'],
    ['timeonly', '02:05 PM', '14:05', '02:05 PM'],
    ['timeonly24', '14:05', '14:05', '14:05'],
    ['apstr', '2:05p', '14:05', '2:05p'],
    ['chattime', '01/05 02:05 PM', '05/01 14:05', '05/01 02:05 PM'],
    ['monthnamefull', 'January', 'Enero', 'January'],
    ['monthnameshort', 'Jan', 'Ene', 'Jan'],
  ])(
    '%s shows %s, %s in Spanish and %s to a day-first user',
    (name, english, spanish, dayFirst) => {
      expect(show(name, FRIDAY)).toBe(english);
      // The same moment in milliseconds has to give the same text as the Date.
      expect(show(name, FRIDAY.getTime())).toBe(english);
      // The pipe was created and cached under the first locale, so this also proves that it does
      // not hold on to its pattern.
      useLocale('es-MX');
      expect(show(name, FRIDAY)).toBe(spanish);
      // Back to American formats, so that the user's setting alone makes the difference in the
      // third column.
      useLocale('en-US');
      appState.userInfo = {
        successful: true,
        credential: { associateId: 1, focusId: 1 },
        showDateFormatAsddMMyyyy: true,
      };
      expect(show(name, FRIDAY)).toBe(dayFirst);
      // An invalid Date counts as empty just like a blank text, so it shows nothing and is not
      // reported either.
      for (const empty of [null, undefined, '', ' ', new Date(NaN)])
        expect(show(name, empty)).toBe('');
      expect(logAppError).not.toHaveBeenCalled();
    },
  );

  // Texts are read in the user's format or in ISO format. 'chattime' is the exception that takes
  // no text at all.
  it.each([
    ['dateonly', '01/05/2024', '01/05/2024'],
    ['monthday', '2024-01-05', 'Jan 05'],
    ['datetimewithoutyear', '01/05/2024 02:05 PM', 'Jan 5, 02:05 PM'],
    ['timeonly', '01/05/2024 02:05 PM', '02:05 PM'],
    ['timeonly24', '02:05 PM', '14:05'],
    ['chattime', '01/05/2024', ''],
  ])('%s takes the text %s', (name, text, expected) => {
    expect(show(name, text)).toBe(expected);
  });

  it('take a pattern of the caller', () => {
    // With a pattern from the caller, the text skips the user's format and is taken as ISO.
    expect(show('dateonly', '2024-01-05T14:05', 'd.M.yy H:mm')).toBe('5.1.24 14:05');
  });

  it('show nothing for a text that is no date, and tell the portal', () => {
    // 'N/A' is not blank, so it gets past the check for empty values and fails later, once for
    // each of the three pipes.
    for (const name of ['dateonly', 'datetime', 'timeonly']) expect(show(name, 'N/A')).toBe('');
    expect(logAppError).toHaveBeenCalledTimes(3);
    // The first call belongs to 'dateonly'. Its format is already filled in and the parsed date is
    // invalid, so the failure came from writing the date and not from finding the pattern.
    expect(logAppError.mock.calls[0][0]).toMatchObject({
      inputValue: 'N/A',
      patternStr: null,
      enableValue: false,
      format: 'MM/dd/yyyy',
      language: 'en',
      parsedDateValue: 'Invalid Date',
    });
  });
});

describe('time pipes', () => {
  // The columns after the text are the short form, the form with MOBILE_TIME_FORMAT at 2, and the
  // Spanish form, which the test runs through in this order.
  it.each([
    ['ampmstr', '02:05 PM', '02:05p', '02:05pm', '14:05'],
    ['ampmstr', '01/05 02:05 PM', '01/05 02:05p', '01/05 02:05pm', '01/05 02:05 PM'],
    ['ampmstr', '10:30 am', '10:30 am', '10:30 am', '10:30'],
    ['ampmstr', ' Fri 10:30 PM', 'Fri 10:30p', 'Fri 10:30pm', 'Fri 10:30 PM'],
    ['apstr', '09:30 AM', '9:30a', '9:30am', '9:30'],
    ['apstrwithrange', '09:00 AM - 05:30 PM', '9:00a - 5:30p', '9:00am - 5:30pm', '9:00 - 17:30'],
    ['apstrwithrange', '9:00 AM', '9:00a - ', '9:00am - ', '9:00 - '],
    // Clocks in Chicago have no such hour on the day of this test.
    ['apstrwithrange', '02:30 AM - 06:00 AM', '2:30a - 6:00a', '2:30am - 6:00am', '2:30 - 6:00'],
    ['timeonlyforschedule', '2024-01-05 09:30', '09:30', '09:30', '09:30'],
  ])('%s shows "%s" as "%s", "%s" or "%s"', (name, text, short, long, spanish) => {
    expect(show(name, text)).toBe(short);
    // Changed while the pipe is already cached, so the setting has to be read at each call.
    appState.SingletonConfigMap.set('MOBILE_TIME_FORMAT', 2);
    expect(show(name, text)).toBe(long);
    useLocale('es-MX');
    expect(show(name, text)).toBe(spanish);
    expect(show(name, null)).toBe('');
  });

  it('ampmfortimeonly takes another meridiem', () => {
    appState.SingletonConfigMap.set('MOBILE_TIME_FORMAT', 2);
    // Created directly, as the table of PipeManagerService has no entry for this pipe.
    const pipe = new AmPmForTimeOnlyPipe();
    expect(pipe.transform('02:05 PM', 'compact')).toBe('02:05 p');
    expect(pipe.transform('02:05 PM', 'h')).toBe('02:05 h');
  });

  it('chattime shows the time alone today', () => {
    // Falls on the faked current day, so the date is left out.
    expect(show('chattime', new Date(2024, 2, 10, 9, 5))).toBe('09:05 AM');
  });
});

describe('text pipes', () => {
  // The hours show the rounding: 7.5 gives 30 minutes, while 7.999 is 59.94 minutes past 7 and
  // moves up to a full 8h. A negative value shows its hours without minutes.
  it.each([
    ['nameabbreviations', 'Smith, John (Store 12)', 'JS'],
    ['nameabbreviations', "O'Brien, Anne-Marie", 'AO'],
    ['nameabbreviations', '12th Store, Manager', 'MS'],
    ['nameabbreviations', 'Álvarez, Íñigo', 'IA'],
    ['nameabbreviations', '(Temp)', ''],
    ['nameabbreviationsblank', 'John  Smith', 'SJ'],
    ['hoursabbreviate', '7.5', '7h 30m '],
    ['hoursabbreviate', 7.999, '8h '],
    ['hoursabbreviate', -1.5, '-1h '],
    ['hoursabbreviate', null, '0h '],
    ['timestrabbreviate', '2 Days 3 Hours 15 Minutes', '2d 3h 15m'],
    ['timestrabbreviate', '1 Día 2 Horas 30 Minutos', '1d 2h 30m'],
    ['daystr', '1 Day', '1 schedule.timeoff.Day'],
    ['temformat', 36.25, '36.3'],
    ['temformat', '40', '40.0'],
    ['temformat', '', ''],
    ['STRIPTAGS', '<p>one<br/>\n<b\n>two</b></p>', 'one\ntwo'],
  ])('%s shows %s as "%s"', (name, value, expected) => {
    expect(show(name, value)).toBe(expected);
  });

  it.each([
    ...['nameabbreviations', 'nameabbreviationsblank', 'timestrabbreviate', 'daystr'],
    ...['stripTags', 'timeonlyforschedule'],
  ])('%s shows nothing for what is no text', (name) => {
    // The number looks like a date, but these pipes do not turn numbers into text.
    expect(show(name, 20240105)).toBe('');
  });

  it('stripTags keeps the tags that it is told to', () => {
    // The i tags go, but the text between them stays.
    expect(show('stripTags', '<b>a</b><br><i>b</i>', 'b')).toBe('<b>a</b><br>b');
  });
});

it('applies pipes one after the other, and leaves a value that no pipe is known for', () => {
  // Keeps the expected warning out of the output and records it for the check below. The afterEach
  // hook restores the console.
  vi.spyOn(console, 'warn').mockReturnValue();
  const list = [{ name: 'TimeOnly' }, { name: 'ampmstr', args: ['h'] }, { name: 'unknown' }];
  // FRIDAY becomes '02:05 PM', then '02:05 h' through the argument, and the unknown name passes
  // that on unchanged. 'TimeOnly' is found because names are looked up in lower case.
  expect(pipes.applyPipes(FRIDAY, list)).toBe('02:05 h');
  expect(console.warn).toHaveBeenCalledWith('Pipe not found: unknown');
});

/**
 * Binds the pipe to innerHTML as a page would, so that the tests see the elements the browser
 * builds and not just the markup.
 */
@Component({
  selector: 'app-message',
  imports: [HtmlPipe],
  template: '<div [innerHTML]="body() | html"></div>',
})
class Message {
  readonly body = input('');
}

describe('html', () => {
  function render(markup: string): HTMLElement {
    const fixture = TestBed.createComponent(Message);
    // The input is set before the first change detection, so the first drawing already has the
    // markup.
    fixture.componentRef.setInput('body', markup);
    fixture.detectChanges();
    // The first div below the host is the one with the binding; the content lies inside it.
    return (fixture.nativeElement as HTMLElement).querySelector('div') as HTMLElement;
  }

  it('shapes tables and links, and keeps their own looks', () => {
    // The second table is written in capitals and the second link has a line break within its tag,
    // so the adapters must work on parsed elements and not on the spelling of the markup.
    const shown = render(
      '<table><tr><td style="color: red">1</td></tr></table><TABLE></TABLE>' +
        '<a class="x" href="https://dunvale.example" target="_blank">a</a>\n<a\nhref="#">b</a>',
    );
    const tables = [...shown.querySelectorAll('table')];
    // Every table gets a scrolling block of its own as its parent.
    expect(tables.map((table) => table.parentElement?.style.overflowX)).toEqual([
      'scroll',
      'scroll',
    ]);
    // The cell's own color stays, and the wrapping is added after it.
    expect(shown.querySelector('td')?.style.cssText).toBe('color: red; white-space: normal;');
    const links = [...shown.querySelectorAll('a')];
    // A link keeps its own class behind the added one. Without a class of its own, no trailing
    // space remains.
    expect(links.map((link) => link.className)).toEqual(['messageBodyLink x', 'messageBodyLink']);
    expect(links[0].target).toBe('_blank');
  });

  // Some rows hide markup or a handler in a title or class value. Such a value must stay a value
  // when the adapters change the element and the result is written out as markup again.
  it.each([
    '<script>alert(1)</script>',
    '<img src="x" onerror="alert(1)">',
    '<a href="javascript:alert(1)">a</a>',
    '<a href="x" class="&quot; onclick=alert(1) &quot;">a</a>',
    '<table title="</table><img src=x onerror=alert(1)>"><td></td></table>',
    '<svg><a xlink:href="javascript:alert(1)"><text>a</text></a></svg>',
    '<style>ion-app { display: none }</style>',
    '<form action="https://elsewhere.example"><input type="password"></form>',
    '<iframe src="https://elsewhere.example"></iframe>',
  ])('lets nothing active through: %s', (markup) => {
    // The paragraph proves that ordinary content survives. Without it, a pipe that returned
    // nothing would pass the checks below.
    const shown = render(`<p>text</p>${markup}`);
    expect(shown.textContent).toContain('text');
    expect(shown.querySelector('script, style, form, input, iframe, svg')).toBeNull();
    // Goes through whatever elements are left, so a handler that ended up on an unexpected one is
    // found as well.
    for (const element of shown.querySelectorAll('*')) {
      const names = element.getAttributeNames();
      expect(names.filter((name) => name.startsWith('on'))).toEqual([]);
      // Elements without href count as an empty text, which lets one check serve them all.
      expect(element.getAttribute('href') ?? '').not.toContain('javascript');
    }
  });
});
