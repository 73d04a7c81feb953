/*
 * Sets up a form with a title, a note and a removable choice field, and checks which error texts
 * appear after a submit and how far the sent counter has risen. create() replaces Choices with a
 * stub, so choose() decides what the sheet answers. The helpers send(), type() and choose() wait
 * until rendering has settled, so each step starts from the state that the previous one left.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Choices } from '../choices';
import { ChoiceField } from './choice-field';
import { RequiredForm } from './required-form';
import { TextField } from './text-field';

const PEOPLE = [
  { value: '5001', label: 'Ortiz, Maya' },
  { value: '5002', label: 'Herrera, Luis' },
];

@Component({
  imports: [ChoiceField, RequiredForm, TextField],
  template: `
    <form appForm [sendsBlanks]="sendsBlanks()" (filledIn)="sent = sent + 1">
      <app-text-field label="Title" requiredText="No title." [(value)]="record.title" />
      <app-text-field label="Note" [(value)]="record.note" />
      @if (isNamed()) {
        <app-choice-field
          several
          label="To"
          requiredText="Nobody."
          [options]="people"
          [(value)]="to"
        />
      }
    </form>
  `,
})
class FormHost {
  readonly people = PEOPLE;
  readonly record: { title?: string | null; note?: string | null } = { title: null };
  readonly to = signal<string[]>([]);
  readonly isNamed = signal(true);
  readonly sendsBlanks = signal(false);
  /**
   * Raised by the template at each filledIn event.
   */
  sent = 0;
}

async function create() {
  const chooseSeveral = vi.fn<() => Promise<unknown>>();
  Element.prototype.scrollIntoView = vi.fn();
  TestBed.configureTestingModule({
    providers: [provideTranslateService(), { provide: Choices, useValue: { chooseSeveral } }],
  });
  const fixture = TestBed.createComponent(FormHost);
  const element = fixture.nativeElement as HTMLElement;
  // Returns the first match, and the cast hides a null: button() and choose() need the choice
  // field on the screen, and type() writes into the title, the first input.
  const find = <T extends HTMLElement>(selector: string) => element.querySelector<T>(selector) as T;
  await fixture.whenStable();
  return {
    host: fixture.componentInstance,
    button: () => find('button').textContent.trim(),
    async send() {
      find('form').dispatchEvent(new Event('submit', { cancelable: true }));
      await fixture.whenStable();
      return [...element.querySelectorAll('[role=alert]')].map(({ textContent }) => textContent);
    },
    async type(text: string) {
      const input = find<HTMLInputElement>('input');
      input.value = text;
      input.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
    async choose(ids: string[] | undefined) {
      chooseSeveral.mockResolvedValueOnce(ids);
      find('button').click();
      await fixture.whenStable();
    },
  };
}

describe('a form with required fields', () => {
  it('says what is missing once it was sent, and goes when nothing is', async () => {
    const form = await create();
    expect(await form.send()).toEqual(['No title.', 'Nobody.']);
    await form.type('Cooler');
    await form.choose(['5002', '5001']);
    // Labels come in the order of the options, although the answer named 5002 first.
    expect(form.button()).toBe('Ortiz, Maya, Herrera, Luis');
    expect(form.host.sent).toBe(0);
    expect(await form.send()).toEqual([]);
    expect(form.host).toMatchObject({ sent: 1, record: { title: 'Cooler' } });

    await form.choose(undefined);
    // An undefined answer leaves the value alone, and the value keeps the ids in the order of the
    // answer. The empty list below is an answer too and replaces it.
    expect(form.host.to()).toEqual(['5002', '5001']);
    await form.choose([]);
    expect(await form.send()).toEqual(['Nobody.']);
  });

  it('asks only for the fields on the screen', async () => {
    const form = await create();
    form.host.isNamed.set(false);
    // Waits for rendering as well, so the choice field is gone before the submit.
    await form.type('Cooler');
    await form.send();
    expect(form.host.sent).toBe(1);
  });

  it.each([
    [false, '  ', 0],
    [true, '  ', 1],
    [true, '', 0],
  ])('that sends blanks: %s, with "%s" is sent %i times', async (sendsBlanks, title, times) => {
    const form = await create();
    form.host.sendsBlanks.set(sendsBlanks);
    form.host.isNamed.set(false);
    // Even an empty text goes through the input event, so the title changes from null to '' before
    // the submit.
    await form.type(title);
    await form.send();
    expect(form.host.sent).toBe(times);
  });
});
