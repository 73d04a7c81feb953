/*
 * Mutes and unmutes a sensor, asking the user through a sheet where a question is needed. Both
 * actions end in `send`, which makes the portal call and, on success, shows a toast and runs the
 * `reload` given by the page. Its boolean also goes back to the mute sheet, which closes only on
 * true.
 */
import { inject } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { formatDateTime } from '@app/common/dates/display';
import { serverLevel } from '@app/common/server-level';
import type { SensorRecord } from '@app/domain/sensors/sensor';
import { MIN_LEVEL_FOR_TIMED_MUTE, type MuteAction } from '@app/domain/sensors/sensor-access';
import { Portal } from '@app/providers/portal/portal';
import { SensorService } from '@app/providers/sensors/sensor.service';
import { Sheets } from '@app/providers/ui/sheets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { MuteSheet } from './mute.sheet';
import { UnmuteSheet } from './unmute.sheet';

export const MUTE_LABELS: Record<MuteAction, string> = {
  mute: 'additionalTranslation.Mute',
  unmute: 'additionalTranslation.Unmute',
};

/** Mutes and unmutes a sensor's alerts, for the list and for the detail page. Create it in a field initializer. */
export class Muting {
  /**
   * `inject` needs an injection context, so an instance can't be created later, for example in a
   * click handler.
   */
  private readonly portal = inject(Portal);
  private readonly sensorService = inject(SensorService);
  private readonly sheets = inject(Sheets);
  private readonly uiTool = inject(UiTool);

  constructor(private readonly reload: () => unknown) {}

  /** Older portals mute without an end, so the user is not asked for one. */
  async mute(sensorData: SensorRecord): Promise<void> {
    // Serves both ways of muting: the sheet calls it with a date, and older portals get null,
    // which `end &&` passes on unformatted.
    const muteUntil = (end: Date | null) => {
      const slots = { paramLong1: sensorData.deviceId, paramString3: end && formatDateTime(end) };
      return this.send(
        () => this.sensorService.muteSelectedSensor(requestCredential(slots)),
        'additionalTranslation.MuteSuccessfully',
      );
    };
    if (serverLevel() < MIN_LEVEL_FOR_TIMED_MUTE) await muteUntil(null);
    else await this.sheets.open(MuteSheet, { sensorData, muteUntil });
  }

  async unmute({ deviceId }: SensorRecord): Promise<void> {
    // Nothing is sent unless the sheet resolves with a truthy value, as its confirm button does.
    if (!(await this.sheets.open(UnmuteSheet))) return;
    await this.send(
      () => this.sensorService.unmuteSelectedSensor(requestCredential({ paramLong1: deviceId })),
      'additionalTranslation.UnmuteSuccessfully',
    );
  }

  private async send(request: () => Promise<unknown>, successText: string): Promise<boolean> {
    const { ok } = await this.portal.call(request);
    if (ok) {
      this.uiTool.toast(successText);
      // Not awaited, so that the mute sheet can close without waiting for the page's new data.
      void this.reload();
    }
    return ok;
  }
}
