/** Replaces the record that has the same key, or else adds the record at the end. */
export function withRecord<R>(records: readonly R[], record: R, key: keyof R): R[] {
  const position = records.findIndex((other) => other[key] === record[key]);
  return position < 0
    ? [...records, record]
    : records.map((other, index) => (index === position ? record : other));
}

/** Removes the record that has the same key. */
export function withoutRecord<R>(records: readonly R[], record: R, key: keyof R): R[] {
  return records.filter((other) => other[key] !== record[key]);
}

/** The number of records, including the shown one even if it is not in the list yet. */
export function countWith<R>(records: readonly R[], shown: R | undefined, key: keyof R): number {
  return (shown ? withRecord(records, shown, key) : records).length;
}
