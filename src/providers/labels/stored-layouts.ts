import { platform } from '@app/device/platform';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import type { MarkdownPrintConfig } from '@app/domain/labels/markdown/print-config';
import {
  completePrintConfig,
  type PriceChangePrintConfig,
} from '@app/domain/labels/price-change/print-config';
import { isRecord } from '@app/domain/portal/reply-check';

/** The label layouts belong to the device, whoever is logged in. Reading never fails; saving says whether it worked. */

const MARKDOWN_KEY = 'markdown_print_config';
const PRICE_CHANGE_KEY = 'priceChange_print_config';

/**
 * Phones store it natively, since single sign-on clears an iPhone's web view. It is in the local storage of browsers,
 * of phones where that failed, and of iPhones with a layout from before.
 */
export async function getMarkdownLayout(): Promise<object | undefined> {
  const native = platform.isNative ? await read(() => storeGet(MARKDOWN_KEY)) : undefined;
  return native ?? read(() => localStorage.getItem(MARKDOWN_KEY));
}

export async function saveMarkdownLayout(config: MarkdownPrintConfig): Promise<boolean> {
  const json = JSON.stringify(config);
  if (platform.isNative && (await write(() => storeSet(MARKDOWN_KEY, json)))) return true;
  return write(() => localStorage.setItem(MARKDOWN_KEY, json));
}

export async function getPriceLayout(): Promise<PriceChangePrintConfig> {
  return completePrintConfig(await read(() => storeGet(PRICE_CHANGE_KEY)));
}

export function savePriceLayout(config: PriceChangePrintConfig): Promise<boolean> {
  return write(() => storeSet(PRICE_CHANGE_KEY, JSON.stringify(config)));
}

async function read(
  json: () => Promise<string | null> | string | null,
): Promise<object | undefined> {
  try {
    const record: unknown = JSON.parse((await json()) ?? 'null');
    return isRecord(record) ? record : undefined;
  } catch (error) {
    console.log('Failed to load print config:', error);
    return undefined;
  }
}

async function write(store: () => unknown): Promise<boolean> {
  try {
    await store();
    return true;
  } catch (error) {
    console.log('Failed to save config:', error);
    return false;
  }
}
