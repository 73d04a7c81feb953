/*
 * Draws a button that opens a web address through the viewer, with the host name in small print.
 * The url input runs through withScheme once, and both the click and the host name use that
 * result, so what is shown belongs to what is opened.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { openOutline } from 'ionicons/icons';
import { withScheme } from '@app/common/outside-address';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** Opens a web address beside the app, and says beforehand where it leads. */
@Component({
  selector: 'app-web-link',
  imports: [IonIcon, TranslatePipe],
  host: { class: 'rows' },
  template: `
    <button type="button" class="row" (click)="viewer.openInSystemBrowser(address())">
      <ion-icon name="open-outline" />
      <span>
        <b>{{ 'task.taskQuestionList.openLink' | translate }}</b>
        <small class="one-line">({{ hostName() }})</small>
      </span>
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class WebLink {
  protected readonly viewer = inject(AttachmentViewer);

  readonly url = input.required<string>();

  protected readonly address = computed(() => withScheme(this.url()));
  protected readonly hostName = computed(() => getWebLinkHost(this.address()));

  constructor() {
    addIcons({ openOutline });
  }
}

/**
 * A text that URL cannot parse makes it throw, and a scheme without a host, such as mailto, gives
 * an empty hostname. In both cases the whole address is shown instead.
 */
function getWebLinkHost(address: string): string {
  try {
    return new URL(address).hostname || address;
  } catch {
    return address;
  }
}
