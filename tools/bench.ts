// npm run bench: every bench/NAME.bench.ts, one after the other; `npm run bench -- NAME` runs only that one.
import { readdirSync } from 'node:fs';
import { Bench } from '../bench/bench';

const SUFFIX = '.bench.ts';

const known = readdirSync('bench')
  .filter((file) => file.endsWith(SUFFIX))
  .map((file) => file.slice(0, -SUFFIX.length));
const asked = process.argv.slice(2);
if (asked.some((name) => !known.includes(name))) {
  console.error(`The measurements are: ${known.join(', ')}.`);
  process.exit(1);
}

for (const name of asked.length ? asked : known) {
  const file = (await import(`../bench/${name}${SUFFIX}`)) as {
    default: (bench: Bench) => Promise<void>;
  };
  const bench = await Bench.start();
  await file.default(bench).finally(() => bench.close());
}
