/** A PDF of one page with a title and lines of text, as a data URL. */
export function onePagePdf(title: string, lines: readonly string[]): string {
  // Unescaped backslashes and parentheses would break the PDF string. Anything outside printable
  // ASCII becomes '?', which keeps one byte for each character, as the lengths and offsets below
  // require. The closing quote operator moves to the next line and shows the text.
  const shown = (text: string) => `(${text.replace(/[\\()]/g, '\\$&').replace(/[^ -~]/g, '?')}) '`;
  const text = `BT /F 22 Tf 40 800 Td 26 TL ${shown(title)} /F 12 Tf ${lines.map(shown).join(' ')} ET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  let table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n`;
  for (const [index, object] of objects.entries()) {
    // The offset must be read before the object is appended, and is padded because entries have a
    // fixed width.
    table += `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
  }
  const end = `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
  return `data:application/pdf;base64,${btoa(file + table + end)}`;
}
