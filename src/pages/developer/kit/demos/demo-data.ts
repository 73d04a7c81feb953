/**
 * Makes numbered sample people for the demos that need long option lists.
 */
const FIRST = ['Maya', 'Luis', 'Priya', 'Tom', 'Ana', 'Grace', 'Omar', 'Ivy', 'Noah', 'Zoé'];
const LAST = ['Ortiz', 'Herrera', 'Nair', 'Wagner', 'Ruiz', 'Kim', 'Haddad', 'Long', 'Brandt'];

/**
 * Index 10 gives value 11 and "Maya Herrera 11"; the number keeps labels unique.
 */
export function samplePeople(count: number): { value: number; label: string }[] {
  return Array.from({ length: count }, (_, index) => ({
    value: index + 1,
    label: `${FIRST[index % FIRST.length]} ${LAST[index % LAST.length]} ${index + 1}`,
  }));
}
