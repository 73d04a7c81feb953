/*
 * Checks how stored layouts of several shapes become the current one: unchanged if already
 * current, from flat switches, from dots, from centimeter fonts and from a single barcode
 * position. Expected values are written as differences from `DEFAULTS`, and `inCm` marks a record
 * as being in centimeters so that its positions are not converted.
 */
import { describe, expect, it } from 'vitest';
import { normalizePrintConfig } from './normalize-config';
import { defaultPrintConfig } from './print-config';

const DEFAULTS = defaultPrintConfig().printInformation;

const inCm = (printInformation: object) =>
  normalizePrintConfig({ printInformationPositionUnit: 'cm', printInformation }).printInformation;

describe('a stored markdown layout', () => {
  it('stays as it is once it has the current shape, with its unknown fields', () => {
    const config = { ...defaultPrintConfig(), labelWidth: '6', darkness: 20 };
    expect(normalizePrintConfig(config)).toStrictEqual(config);
  });

  // `showReducedPrice` is a number, not a boolean, so it is ignored and the block stays shown by
  // default.
  it('is migrated from flat switches of the right kind', () => {
    const flat = {
      showItemName: true,
      showYouSave: true,
      youSaveTitle: 'SAVE',
      showReducedPrice: 0,
      showOriginalPriceTitle: false,
    };
    expect(normalizePrintConfig(flat).printInformation).toEqual({
      ...DEFAULTS,
      itemName: { ...DEFAULTS.itemName, show: true },
      originalPrice: { ...DEFAULTS.originalPrice, showTitle: false },
      youSave: { ...DEFAULTS.youSave, show: true, title: 'SAVE' },
    });
  });

  // At 80 dots per centimeter, 40 and 80 become 0.5 and 1. The font size of 28 is already in dots
  // and stays.
  it('has its positions converted from dots, but not the defaults that fill its gaps', () => {
    const printInformation = { itemName: { position: { x: 40, y: 80 }, overflowMode: 'cut' } };
    expect(normalizePrintConfig({ printInformation }).printInformation).toEqual({
      ...DEFAULTS,
      itemName: { ...DEFAULTS.itemName, position: { x: 0.5, y: 1, fontSize: 28 } },
    });
  });

  it('has its font sizes converted only when all are in centimetres', () => {
    const small = JSON.stringify(DEFAULTS).replace(/"fontSize":\d+/g, '"fontSize":0.25');
    const sizeOf = (json: string) =>
      inCm(JSON.parse(json) as object).youSave.valuePosition.fontSize;
    expect(sizeOf(small)).toBe(20);
    // Replaces the first size only; a single 6 is above the limit for centimeters and stops the
    // conversion of all.
    expect(sizeOf(small.replace('"fontSize":0.25', '"fontSize":6'))).toBe(0.25);
  });

  // QR has a position of its own, so its missing y comes from the default 2.75 and not from the
  // shared 2.5.
  it('spreads a single barcode position and text over all kinds', () => {
    const { barcode } = inCm({
      barcode: {
        x: 1,
        y: 2.5,
        position: { QR: { x: 3 } },
        showText: false,
        textPosition: { y: 4 },
      },
    });
    expect(barcode.position).toEqual({
      Code128: { x: 1, y: 2.5 },
      QR: { x: 3, y: 2.75 },
      PDF417: { x: 1, y: 2.5 },
    });
    expect(barcode.text.Code128).toEqual({
      show: false,
      position: { x: 1.44, y: 4, fontSize: 16 },
    });
  });
});
