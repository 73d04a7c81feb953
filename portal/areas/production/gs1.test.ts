/*
 * Checks that `readCaseLabel` gets the right fields from plain, bracketed and separated codes, and
 * gives undefined for a wrong check digit, an impossible date or a cut-off weight.
 */
import { describe, expect, it } from 'vitest';
import { sampleCaseLabels } from '@app/device/simulated/sample-labels';
import { readCaseLabel } from './gs1';

/**
 * The final 2 is the check digit; the case that ends this number in 3 must be refused.
 */
const gtin = '90200456000002';

describe('reading a case label', () => {
  it.each([
    [
      `01${gtin}320200614013261221214077`,
      { gtin, weight: 61.4, unit: 'lb', prodDate: '2026-12-21', serial: '4077' },
    ],
    [
      `]C101${gtin}3101000272107731\u001d21A5`,
      { gtin, weight: 27.2, unit: 'kg', serial: 'A5', lot: '7731' },
    ],
    [`(01)${gtin}(10)77(11)260301`, { gtin, prodDate: '2026-03-01', lot: '77' }],
    ['01902004560000033202006140', undefined],
    [`01${gtin}13260231`, undefined],
    [`01${gtin}320200`, undefined],
  ])('%s', (text, label) => {
    // `toEqual` ignores undefined properties, so the expected labels leave out absent fields.
    expect(readCaseLabel(text)).toEqual(label);
  });

  it("reads every one of the simulator's labels", () => {
    const codes = sampleCaseLabels();
    expect(codes.filter(({ text }) => !readCaseLabel(text)?.weight)).toEqual([]);
  });
});
