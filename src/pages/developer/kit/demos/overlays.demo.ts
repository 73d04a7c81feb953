/*
 * Gives each kind of message, question, menu and loading sign of `UiTool` a button. `show` runs
 * the chosen entry, awaits whatever it returns and prints that as JSON, so entries may return a
 * promise, a plain value or nothing.
 */
import { Component, inject, signal } from '@angular/core';
import { createOutline, printOutline, trashOutline } from 'ionicons/icons';
import { UiTool } from '@app/providers/ui/ui-tool';

@Component({
  selector: 'app-overlays-demo',
  template: `
    @for (demo of demos; track demo.name) {
      <button class="btn" (click)="show(demo.open)">{{ demo.name }}</button>
    }
    <p aria-live="polite">Answer: {{ answer() }}</p>
  `,
})
export class OverlaysDemo {
  private readonly uiTool = inject(UiTool);

  protected readonly answer = signal('none yet');
  protected readonly demos = [
    { name: 'Toast', open: () => this.uiTool.toast('task.toastSubmitSuccess') },
    { name: 'Warning', open: () => this.uiTool.warn('task.TaskAttachment.OnlyOne') },
    { name: 'Yes or no', open: () => this.uiTool.confirm('Send the request?') },
    {
      name: 'Three buttons',
      // The keys of `answers` are the names the code uses, the values are the button texts, and
      // `danger` points to one of the keys.
      open: () =>
        this.uiTool.ask({
          title: 'Leave the task?',
          message: 'Two answers are not saved.',
          answers: { save: 'Save', discard: 'Discard' },
          danger: 'discard',
        }),
    },
    { name: 'Text input', open: () => this.uiTool.prompt('Name of the list', { maxLength: 40 }) },
    { name: 'Menu of actions', open: () => this.openMenu() },
    { name: 'Short request', open: () => this.wait(150) },
    { name: 'Long request', open: () => this.wait(2000) },
  ];

  protected async show(open: () => unknown): Promise<void> {
    // Undefined has no JSON form and shows as 'none'.
    this.answer.set(JSON.stringify(await open()) ?? 'none');
  }

  /**
   * Promises no value, so what the user does in the menu is not reported as an answer.
   */
  private openMenu(): Promise<void> {
    return this.uiTool.menu('Freezer door 4', [
      { label: 'Edit', icon: createOutline, run: () => this.uiTool.toast('Edited.') },
      { label: 'Print', icon: printOutline, run: () => this.uiTool.toast('Printed.') },
      {
        label: 'Delete',
        icon: trashOutline,
        danger: true,
        run: () => this.uiTool.confirm('Delete the ticket?', { yes: 'Delete', danger: true }),
      },
    ]);
  }

  /**
   * Returns at once, so the answer changes to 'none' while the loading sign may still be due to
   * show. The two buttons differ only in the time: 150 ms against 2000 ms.
   */
  private wait(ms: number): void {
    const request = this.uiTool.showLoading();
    // Ends the very request that was started above, so that overlapping waits can each close their
    // own.
    setTimeout(() => this.uiTool.hideLoadingOf(request), ms);
  }
}
