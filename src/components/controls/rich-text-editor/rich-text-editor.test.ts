/*
 * Connects an editor to a real `FormControl` and checks both directions: how a body appears in the
 * area, and what an edit makes of the control's value. The `type` helper replaces the area's
 * markup and then fires `input`, the event that a browser sends after an edit.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { RichTextEditor } from './rich-text-editor';

async function edit(body: string | null) {
  const control = new FormControl<string | null>(body);
  const fixture = TestBed.createComponent(RichTextEditor);
  fixture.componentRef.setInput('formControlItem', control);
  await fixture.whenStable();
  const { editor } = fixture.componentInstance;
  const type = (markup: string) => {
    editor.innerHTML = markup;
    editor.dispatchEvent(new Event('input'));
  };
  return { control, editor, type };
}

describe('the rich-text editor', () => {
  it('shows the body that it is given without what could run, and leaves the control as it is', async () => {
    const body = '<a href="/plan">Hi</a><img src="x" onerror="alert(1)"><script>alert(2)</script>';
    const { control, editor } = await edit(body);
    expect(editor.innerHTML).toBe('<a href="/plan">Hi</a><img src="x">');
    // A style can make the link one that the browser follows, into the app itself.
    const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
    expect(editor.querySelector('a')?.dispatchEvent(tap)).toBe(false);
    // Makes `synchronise` run; it finds the markup as it was last shown and returns before it
    // writes to the control.
    editor.dispatchEvent(new Event('keyup'));
    expect(control.value).toBe(body);
  });

  it('shows what the screen sets later, and leaves alone what is being typed', async () => {
    const { control, editor, type } = await edit(null);
    control.setValue('<b>Kept</b>');
    expect(editor.innerHTML).toBe('<b>Kept</b>');
    type('<b>Kept</b> &amp; more');
    // Kept to tell by identity whether the area is drawn again: even equal markup would create new
    // nodes.
    const [typed] = editor.childNodes;
    // Emits the value that the editor itself has just set, so it equals `shown` and nothing is
    // redrawn.
    control.updateValueAndValidity();
    expect(editor.firstChild).toBe(typed);
    control.setValue(null);
    expect(editor.innerHTML).toBe('');
  });

  // A no-break space, a tab or an image counts as content. Ordinary spaces, line breaks and empty
  // elements alone make the body null.
  it.each([
    ['Hello<div>there</div>', 'Hello<div>there</div>'],
    ['<a href="javascript:alert(1)">Hi</a>', '<a>Hi</a>'],
    ['<a href="../plan.html">Hi</a>', '<a href="../plan.html">Hi</a>'],
    ['<a href="../t%71bws/logout">Hi</a>', '<a>Hi</a>'],
    ['&nbsp;', '&nbsp;'],
    ['\t', '\t'],
    ['', null],
    ['<div> \r\n </div><br>', null],
    ['<img src="x">', '<img src="x">'],
  ])('makes of %j the body %j', async (markup, body) => {
    // Starts with text so that the '' case is a change; in an area already empty, `synchronise`
    // would return early.
    const { control, editor, type } = await edit('before');
    type(markup);
    expect(control.value).toBe(body);
    if (body === null) expect(editor.innerHTML).toBe('<div></div>');
  });
});
