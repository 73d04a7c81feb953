import { Component, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { pageParameters, Pages } from '@app/providers/navigation/pages';

/** Opens itself on top of itself, to try the page stack: parameters, answers, Back. */
@Component({
  selector: 'app-stack',
  imports: [CommonHeader, IonContent, IonFooter, IonHeader],
  template: `
    <ion-header><app-common-header [title]="'Page ' + depth" /></ion-header>
    <ion-content>
      <p>Answer: {{ answer() }}</p>
    </ion-content>
    <ion-footer>
      <button class="btn" (click)="openNext()">Open the next</button>
      <button class="btn primary" (click)="pages.answer('callbackFromStack', depth)">
        CallResult
      </button>
    </ion-footer>
  `,
})
export class StackPage {
  protected readonly pages = inject(Pages);
  protected readonly depth = pageParameters<{ depth: number }>().depth ?? 1;
  protected readonly answer = signal('none');

  protected openNext(): void {
    void this.pages.open(
      'developer-stack',
      { depth: this.depth + 1 },
      { callbackFromStack: (depth: number) => this.answer.set(`from page ${depth}`) },
    );
  }
}
