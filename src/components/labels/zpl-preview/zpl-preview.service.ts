/*
 * Posts a formatted label to the rendering service and returns the picture as a data URL. On a
 * phone the request goes through the native adapter first and, if that fails, through the web
 * view; elsewhere only the web view is used. Each failure ends as a rejected promise with a
 * readable message.
 */
import { Injectable } from '@angular/core';
import { BuildConfig } from '@app/common/build-config';
import { reasonOf } from '@app/common/error-text';
import { text } from '@app/common/text';
import { toBase64 } from '@app/device/base64';
import { fetchInWebView, postNatively } from '@app/device/native-http';
import { platform } from '@app/device/platform';
import { formatZpl } from '@app/domain/labels/zpl';

const HEADERS = { Accept: 'image/png', 'Content-Type': 'application/x-www-form-urlencoded' };
const TIMEOUT_MS = 30_000;
/**
 * Checks the characters only, not the length: an error page or JSON sent in place of a picture
 * fails on its first < or {.
 */
const BASE64 = /^[A-Za-z0-9+/]+={0,2}$/;

/** Has labels drawn by the rendering service of the build's settings. */
@Injectable({ providedIn: 'root' })
export class ZplPreviewService {
  /** The label's picture as a data URL. The resolution is in dots per millimeter, the size in inches. */
  async getZplPreview(zpl: string, dpmm = 8, width = 4, height = 6): Promise<string> {
    // Checked first, as new URL would otherwise fail on an empty base with a less helpful message.
    if (!BuildConfig.zplRenderBaseUrl) throw new Error(text('ImsTask.LabelPreview.NotSetUp'));
    const path = `/v1/printers/${dpmm}dpmm/labels/${width}x${height}/0/`;
    // The defaults give /v1/printers/8dpmm/labels/4x6/0/. The path starts with a slash, so it
    // replaces any path in the base URL.
    const url = new URL(path, BuildConfig.zplRenderBaseUrl).href;
    const label = formatZpl(zpl);
    return platform.isNative ? this.drawOnPhone(url, label) : this.draw(url, label);
  }

  private async drawOnPhone(url: string, label: string): Promise<string> {
    try {
      // The await keeps a rejected request inside this try. A reply that pictureFrom refuses lands
      // in the catch too, so it also leads to the second attempt.
      return pictureFrom(await postNatively(url, label, HEADERS));
    } catch (first) {
      // If both ways fail, the error names both reasons, since the second alone would hide why the
      // adapter failed.
      return this.draw(url, label).catch((second: unknown) => {
        const reasons = `${reasonOf(first)}, XHR also failed: ${reasonOf(second)}`;
        throw new Error(`Mobile adapter failed: ${reasons}`);
      });
    }
  }

  private async draw(url: string, label: string): Promise<string> {
    const request = { method: 'POST', headers: HEADERS, body: label };
    const signal = AbortSignal.timeout(TIMEOUT_MS);
    const reply = await fetchInWebView(url, { ...request, signal }).catch((error: unknown) => {
      // AbortSignal.timeout rejects with a DOMException named TimeoutError, which tells a late
      // reply from a broken connection.
      const isLate = error instanceof DOMException && error.name === 'TimeoutError';
      throw new Error(isLate ? 'Request timeout' : 'Network request failed');
    });
    // fetch resolves for statuses such as 404 as well, so they are turned into errors here, before
    // the body is taken for a picture.
    if (!reply.ok) throw new Error(`HTTP ${reply.status}: ${reply.statusText}`);
    const picture = await reply.arrayBuffer().catch((error: unknown) => {
      throw new Error(`Failed to process response: ${reasonOf(error)}`);
    });
    if (!picture.byteLength) throw new Error('Empty response from server');
    // A missing or empty header counts as PNG, the type that HEADERS asks for.
    const type = reply.headers.get('Content-Type') || 'image/png';
    return `data:${type};base64,${toBase64(new Uint8Array(picture))}`;
  }
}

/**
 * Accepts a complete data URL as it is and bare Base64 with a PNG prefix added; anything else
 * throws.
 */
function pictureFrom(reply: string): string {
  if (!reply) throw new Error('Empty response from mobile adapter');
  if (reply.startsWith('data:image/')) return reply;
  if (!BASE64.test(reply)) throw new Error('Unsupported data format for conversion');
  return `data:image/png;base64,${reply}`;
}
