/** The list with the record in the place of the one that has the same key, or else at its end. */
export function withRecord<R>(records: readonly R[], record: R, key: keyof R): R[] {
  const position = records.findIndex((other) => other[key] === record[key]);
  return position < 0
    ? [...records, record]
    : records.map((other, index) => (index === position ? record : other));
}

/** The list without the records that have the key of this one. */
export function withoutRecord<R>(records: readonly R[], record: R, key: keyof R): R[] {
  return records.filter((other) => other[key] !== record[key]);
}

/** How many records there will be once the shown one, if any, is among them. */
export function countWith<R>(records: readonly R[], shown: R | undefined, key: keyof R): number {
  return (shown ? withRecord(records, shown, key) : records).length;
}
