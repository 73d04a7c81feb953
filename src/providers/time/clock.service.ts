import { inject, Injectable } from '@angular/core';
import { BuildConfig } from '@app/common/build-config';
import { requestCredential } from '@app/common/credential';
import { useSollant30Dashboard } from '@app/common/home-routes';
import { getJsonRequestOptionsClock } from '@app/common/request-options';
import { text } from '@app/common/text';
import { currentPlace } from '@app/device/location';
import { wifiName } from '@app/device/wifi';
import type { PortalReply } from '@app/domain/portal/portal-reply';
import { isRecord, SessionEnded } from '@app/domain/portal/reply-check';
import type { CredentialSlots } from '@app/domain/session/credential';
import {
  CLOCK_DEFAULTS,
  ClockInitReply,
  ClockSettings,
  distanceBetween,
  type Place,
  withConfigurations,
} from '@app/domain/time/clock';
import {
  type ClockAssociate,
  type ClockPunch,
  type ClockTransData,
  replyText,
} from '@app/domain/time/punch';
import { PortalService } from '@app/providers/portal/portal-service';
import { currentRole } from '@app/providers/session/current-role';
import { onSessionEnd } from '@app/providers/session/session-end';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Shorter than the loading overlay lasts, so that a request without an answer ends in an error. */
const TIMEOUT_MS = 60_000;

/** The client of the web clock, and what the portal has set for it. Never log its requests: they carry PINs and tokens. */
@Injectable({ providedIn: 'root' })
export class ClockService {
  private readonly appData = inject(AppDataService);
  private readonly service = new PortalService('/mobileClockServer', {
    server: 'ta',
    http: getJsonRequestOptionsClock,
    timeoutMs: TIMEOUT_MS,
  });
  private kept?: { role: string; settings: ClockSettings };

  clockId?: number | string;
  deviceId?: number | string;
  /** The last punch, where its answer was lost. */
  unanswered?: ClockPunch;

  readonly initClock = this.service.read('initClockForSollant', {
    http: () => getJsonRequestOptionsClock(BuildConfig.clock_marker),
    lists: ['configurations'],
  });
  private readonly postTrans = this.service.read('enterTrans', {
    lists: ['transDetails'],
    isValid: ({ mtcAssociate }) => isRecord(mtcAssociate),
  });
  /** The reply's message is the result of the punch, whether it was taken or refused. */
  private readonly postPunch = this.service.change('processPunch', {
    errorField: null,
    lists: ['attests'],
    isValid: (reply) => typeof replyText(reply) === 'string',
  });
  /** The PIN pad shows the refusals of these two itself. */
  private readonly postAdmin = this.service.read('validateAssociateAdmin', {
    errorField: null,
    isValid: ({ message, associateId }) => !!(message || associateId),
  });
  private readonly postPin = this.service.read('validateAssociatePin', {
    reply: 'receipt',
    errorField: null,
  });

  constructor() {
    onSessionEnd(() => {
      this.kept = this.clockId = this.deviceId = this.unanswered = undefined;
      this.appData.set('CLOCK_BEARER_TOKEN', '');
    });
  }

  /** The fence and the Wi-Fi of one store must not hold for the next user or role. */
  get settings(): ClockSettings {
    return this.kept?.role === currentRole() ? this.kept.settings : CLOCK_DEFAULTS;
  }

  enterTrans(punch: ClockPunch): Promise<ClockTransData> {
    return this.whileOpen(() => this.postTrans(this.onThisClock(punch)));
  }

  processPunch(punch: ClockPunch): Promise<ClockPunch> {
    // Sent again unchanged, the portal records it only once.
    const isRepeated = punch === this.unanswered;
    return this.whileOpen(() => this.postPunch(isRepeated ? punch : this.onThisClock(punch)));
  }

  validateAssociateAdmin(typed: ClockAssociate): Promise<ClockAssociate> {
    return this.whileOpen(() => this.postAdmin(typed));
  }

  validateAssociatePin(typed: ClockAssociate): Promise<PortalReply> {
    return this.whileOpen(() => this.postPin(typed));
  }

  /**
   * The clock's own token can end while its page is open. The clock is then opened again, and the request repeated,
   * unless the user has lost the store meanwhile: a punch there would be made unseen in another one.
   */
  private async whileOpen<T>(request: () => Promise<T>): Promise<T> {
    const role = currentRole();
    try {
      return await request();
    } catch (error) {
      if (!(error instanceof SessionEnded) || role !== currentRole()) throw error;
      await this.prepare();
      if (role !== currentRole()) throw error;
      return request();
    }
  }

  /** Changes the punch itself, so that it is known as it was sent if its answer is lost. */
  private onThisClock(punch: ClockPunch): ClockPunch {
    return Object.assign(punch, { clockId: this.clockId });
  }

  /** What must succeed before the clock page opens. */
  async prepare(): Promise<void> {
    const role = currentRole();
    const credential = requestCredential();
    const reply = await this.initClock({ ...credential, ...(await this.placeSlots()) });
    if (role !== currentRole()) return;
    this.setClockParams(reply);
    await this.checkLocation();
  }

  setClockParams({ clockId, deviceId, configurations, token }: ClockInitReply): void {
    if (this.kept?.role !== currentRole()) this.unanswered = undefined;
    this.clockId = clockId;
    this.deviceId = deviceId;
    this.kept = {
      role: currentRole(),
      settings: withConfigurations(this.settings, configurations),
    };
    this.appData.set('CLOCK_BEARER_TOKEN', token ?? '');
  }

  /** Resolves where the device may punch; rejects with the reason to show. */
  async checkLocation(): Promise<void> {
    const { settings } = this;
    if (settings.geoFenceEnabled) await checkFence(settings);
    if (settings.ssid) await checkWifi(settings.ssid);
  }

  /** From the classic home, a portal with fences also wants to know where the clock is opened. */
  private async placeSlots(): Promise<Partial<CredentialSlots>> {
    const isAsked =
      this.appData.getBoolean('FENCE_ENABLED') && !useSollant30Dashboard(this.appData);
    if (!isAsked) return {};
    const { latitude, longitude } = await devicePlace();
    return { paramString3: String(latitude), paramString4: String(longitude) };
  }
}

function devicePlace(): Promise<Place> {
  return UiTool.fromOtherApp(currentPlace()).catch(() => {
    throw new Error(text('clock.noDevicePlace'));
  });
}

async function checkFence({ latitude = NaN, longitude = NaN, fenceRadius }: ClockSettings) {
  if (Number.isNaN(latitude) || Number.isNaN(longitude))
    throw new Error(text('clock.noStorePlace'));
  const isInside = distanceBetween({ latitude, longitude }, await devicePlace()) < fenceRadius;
  if (!isInside) throw new Error(text('clock.outsideFence'));
}

/** `ssid` can list several networks. A device that cannot tell its network passes; one without a network does not. */
async function checkWifi(ssid: string) {
  const name = await wifiName();
  if (name === undefined) return;
  if (!name.trim() || !ssid.includes(name)) throw new Error(text('clock.otherWifi', { ssid }));
}
