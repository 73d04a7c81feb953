/*
 * Asks for confirmation before a sensor is unmuted. It sends nothing itself: the primary button
 * resolves the sheet with true, and `Muting.unmute` then makes the request.
 */
import { Component } from '@angular/core';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';

/**
 * The class needs no body, because `cancel` and `confirm` are inherited from `Sheet`.
 */
@Component({
  selector: 'app-un-mute-confirm-pop',
  imports: [TranslatePipe],
  template: `
    <section>
      <h2>{{ 'sensor.unmute' | translate }}</h2>
      <p>{{ 'additionalTranslation.UnmuteConfirmQuestion' | translate }}</p>
      <p>
        <small>{{ 'additionalTranslation.UnmuteConfirmMessage' | translate }}</small>
      </p>
      <div class="choices">
        <button class="btn" (click)="cancel()">{{ 'common.cancel' | translate }}</button>
        <button class="btn primary" (click)="confirm(true)">
          {{ 'additionalTranslation.Unmute' | translate }}
        </button>
      </div>
    </section>
  `,
})
export class UnmuteSheet extends Sheet<true> {}
