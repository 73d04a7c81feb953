/*
 * Checks that `messageHtml` escapes all markup and then restores only listed tags without
 * attributes.
 */
import { messageHtml } from './escape-html';

it('lets line breaks and emphasis into a message, and nothing that acts', () => {
  expect(
    messageHtml('Invalid GTIN <br />Please <b>re-enter</b> <img src=x onerror=alert(1)>'),
  ).toBe('Invalid GTIN <br />Please <b>re-enter</b> &lt;img src=x onerror=alert(1)&gt;');
  // The closing tag carries no attribute, so it comes back alone.
  expect(messageHtml('<b onclick="x()">a</b>')).toBe('&lt;b onclick=&quot;x()&quot;&gt;a</b>');
});
