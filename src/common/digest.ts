/** A short number that is equal for equal texts, and too short to reveal them. */
export function digestOf(text: string): string {
  let digest = 0x811c9dc5;
  for (const character of text) digest = Math.imul(digest ^ character.charCodeAt(0), 0x01000193);
  return (digest >>> 0).toString(36);
}
