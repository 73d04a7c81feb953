/*
 * Drives a host form with two text fields, and on demand one field of each other kind, to check
 * when AppForm shows errors, where it puts the focus and how often it calls send. Each test
 * renders its own host through create() and acts on it with the helpers that this returns.
 * submit() and choose() wait for rendering and return the error texts; type() does not wait, so a
 * test can submit before the typed text is rendered.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Sheets } from '@app/providers/ui/sheets';
import { Choices } from '../choices';
import { DatePickerBox } from '../date-picker-box/date-picker-box';
import { SelectSearchable } from '../searchable-select/select-searchable';
import { AppForm } from './app-form';
import { CheckField } from './check-field';
import { ChoiceField } from './choice-field';
import { CustomField } from './custom-field';
import { TextField } from './text-field';

const PEOPLE = [
  { value: '5001', label: 'Ortiz, Maya' },
  { value: '5002', label: 'Herrera, Luis' },
];

@Component({
  imports: [
    AppForm,
    CheckField,
    ChoiceField,
    CustomField,
    DatePickerBox,
    SelectSearchable,
    TextField,
  ],
  template: `
    <form appForm [send]="send">
      <app-text-field requiredText="No PIN." digitsOnly [(value)]="record.pin" />
      <app-text-field
        starred
        [error]="record.again === record.pin ? '' : 'Not the same.'"
        [(value)]="record.again"
      />
      @if (asksMore()) {
        <app-choice-field several requiredText="Nobody." [options]="people" [(value)]="to" />
        <app-select-searchable requiredText="No owner." [data]="people" [value]="owner()" />
        <date-picker-box requiredText="No day." [selectedDate]="day()" />
        <app-custom-field requiredText="No photo." [value]="photos()">
          <button type="button" id="camera">Camera</button>
        </app-custom-field>
        <app-check-field required />
      }
    </form>
  `,
})
class FormHost {
  readonly people = PEOPLE;
  readonly record: { pin?: string | number | null; again?: string | number | null } = {};
  /**
   * No option has this id, so the field shows nothing and counts as empty although its list has an
   * entry.
   */
  readonly to = signal(['gone']);
  readonly owner = signal('-1');
  readonly day = signal('');
  readonly photos = signal<string[]>([]);
  readonly asksMore = signal(false);
  readonly send = vi.fn<() => unknown>();
}

async function create(record: FormHost['record'] = {}) {
  const chooseSeveral = vi.fn<() => Promise<unknown>>();
  Element.prototype.scrollIntoView = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: Choices, useValue: { chooseSeveral } },
      { provide: Sheets, useValue: {} },
    ],
  });
  const fixture = TestBed.createComponent(FormHost);
  Object.assign(fixture.componentInstance.record, record);
  const element = fixture.nativeElement as HTMLElement;
  const find = (selector: string) => element.querySelector(selector) as HTMLElement;
  await fixture.whenStable();
  // Taken once while asksMore is false, so index 0 is the PIN and 1 the field compared with it;
  // fields added later are not in it.
  const lines = [...element.querySelectorAll('input')];
  const errors = async () => {
    await fixture.whenStable();
    return [...element.querySelectorAll('[role=alert]')].map(({ textContent }) => textContent);
  };
  return {
    host: fixture.componentInstance,
    lines,
    find,
    errors,
    submit() {
      find('form').dispatchEvent(new Event('submit', { cancelable: true }));
      return errors();
    },
    type(line: number, text: string) {
      lines[line].value = text;
      lines[line].dispatchEvent(new Event('input'));
    },
    // The answer is queued before the click, because the click asks the stub at once. An undefined
    // answer makes the field keep its value.
    choose(ids: string[] | undefined) {
      chooseSeveral.mockResolvedValueOnce(ids);
      find('app-choice-field button').click();
      return errors();
    },
  };
}

describe('a form', () => {
  it('shows errors only after a try to send, and then follows the typing', async () => {
    const form = await create();
    form.type(1, '12');
    expect(await form.errors()).toEqual([]);
    expect(await form.submit()).toEqual(['No PIN.', 'Not the same.']);
    expect(document.activeElement).toBe(form.lines[0]);
    // digitsOnly turns '1x2' into '12', which equals the second field: one entry clears both
    // errors without another submit.
    form.type(0, '1x2');
    expect(await form.errors()).toEqual([]);
    expect(form.lines[0].value).toBe('12');
    expect(form.host.send).not.toHaveBeenCalled();
  });

  it('judges what was typed the moment before', async () => {
    const form = await create({ pin: '1', again: '1' });
    form.type(1, '12');
    // type() has not waited, so validate() itself has to render '12' against '1' before it looks
    // for errors.
    expect(await form.submit()).toEqual(['Not the same.']);
    form.type(0, '12');
    expect(await form.submit()).toEqual([]);
    expect(form.host.send).toHaveBeenCalledOnce();
  });

  it.each([
    [null, 0],
    ['  ', 0],
    ['-1', 0],
    [0, 1],
  ])('with the required text %j is sent %i times', async (pin, times) => {
    // Both fields get the same value, so the comparison has no error and the required rule alone
    // decides. The number 0 becomes the text '0' and counts as filled; null, blanks and '-1' do
    // not.
    const form = await create({ pin, again: pin });
    await form.submit();
    expect(form.host.send).toHaveBeenCalledTimes(times);
  });

  it('requires every kind of field, while it is on the screen', async () => {
    const form = await create({ pin: '1', again: '1' });
    form.host.asksMore.set(true);
    const rest = ['No photo.', 'common.fieldRequired'];
    expect(await form.submit()).toEqual(['Nobody.', 'No owner.', 'No day.', ...rest]);

    await form.choose(['5002', '5001']);
    await form.choose(undefined);
    // Labels follow the order of the options, not that of the answer, and the undefined answer has
    // changed nothing.
    expect(form.find('app-choice-field button').textContent).toContain('Maya, Herrera');
    form.host.owner.set('5001');
    form.host.day.set('2024-03-05');
    expect(await form.submit()).toEqual(rest);
    // CustomField marks no control with aria-invalid, so validate() falls back to the first
    // enabled control inside it.
    expect(document.activeElement?.id).toBe('camera');

    form.host.photos.set(['shelf.jpg']);
    form.find('[type=checkbox]').click();
    expect(await form.submit()).toEqual([]);
    expect(form.host.send).toHaveBeenCalledOnce();
  });

  it('sends one at a time', async () => {
    const form = await create({ pin: '1', again: '1' });
    let finish = (): void => undefined;
    // The promise executor runs at once, so finish is set before the first submit. Each call gets
    // this same promise, so after finish() the last submit ends by itself.
    form.host.send.mockReturnValue(new Promise<void>((resolve) => (finish = resolve)));
    await form.submit();
    await form.submit();
    expect(form.host.send).toHaveBeenCalledOnce();
    finish();
    // Gives the finally block in submit() time to clear isSending; until then a further submit is
    // ignored.
    await form.errors();
    await form.submit();
    expect(form.host.send).toHaveBeenCalledTimes(2);
  });

  it('leaves Enter to the browser in the last field only', async () => {
    const { lines } = await create();
    const enter = (line: Element) =>
      line.dispatchEvent(
        new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true }),
      );
    // dispatchEvent() returns false when a listener called preventDefault(), here because AppForm
    // moved the focus itself. In the last field it returns true, and Enter keeps its browser
    // default.
    expect(enter(lines[0])).toBe(false);
    expect(document.activeElement).toBe(lines[1]);
    expect(enter(lines[1])).toBe(true);
  });
});
