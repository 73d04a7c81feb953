import { isBlank } from '@app/common/blank';
import type { Problem } from '../markdown/print-checks';
import { isCount, readNumber } from '../numbers';
import { hasCardPrice, type PriceChangeItem } from './item';
import { printedValues } from './label-zpl';

/** The first problem that prevents printing an item's label. */
export function priceLabelProblem(item: PriceChangeItem): Problem | undefined {
  if (!isCount(item.printCounts)) return ['ImsTask.Markdown.PrintValidation.quantityInvalid'];
  // A typed code does not include the total price of a package sold by weight.
  const { showRetailPrice, showScalePrice, scalePrice, totalPrice } = printedValues(item);
  const prices = hasCardPrice(item)
    ? [showRetailPrice, showScalePrice ?? scalePrice]
    : [totalPrice];
  if (!prices.every((price) => readNumber(price)))
    return ['ImsTask.Markdown.PrintValidation.regularPriceInvalid'];
  return isBlank(item.printUpc)
    ? ['ImsTask.Markdown.PrintValidation.fieldRequired', { field: 'UPC' }]
    : undefined;
}
