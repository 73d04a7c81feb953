import { availableParallelism } from 'node:os';
import { defineConfig } from 'vitest/config';

// A device has the time of its store, and the sample stores are in Chicago. The tests' browsers inherit this.
process.env['TZ'] = 'America/Chicago';

const shared = {
  resolve: { alias: { '@app': new URL('src', import.meta.url).pathname } },
};

/** The tests that need no Angular build; `ng test` runs those in src. */
export default defineConfig({
  test: {
    projects: [
      {
        ...shared,
        test: { name: 'node', include: ['{portal,tools}/**/*.test.ts'], environment: 'node' },
      },
      {
        ...shared,
        test: {
          name: 'browser',
          include: ['tests/**/*.test.ts'],
          environment: 'node',
          testTimeout: 90_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } },
          // Each worker drives a browser, which keeps about two cores busy.
          maxWorkers: Math.min(4, Math.max(1, Math.floor(availableParallelism() / 2))),
        },
      },
    ],
  },
});
