/**
 * The four groups of tests. Each can be called alone: `npx vitest run --project core`.
 * Files of a group share one environment, so every file cleans up after itself.
 */
import { availableParallelism } from 'node:os';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { findBrowser } from './packages/shell/src/find-programs.mjs';

export default defineConfig({
  test: {
    reporters: ['default', './tests/counting-reporter.ts'],
    browser: { connectTimeout: 180_000 }, // a busy machine; read here only
    projects: [
      {
        test: {
          name: 'core',
          include: ['packages/core/src/**/*.test.ts'],
          environment: 'node',
          isolate: false,
          testTimeout: 60_000,
        },
      },
      {
        test: {
          name: 'storage',
          include: [
            'packages/{storage,cli,shell}/src/**/*.test.ts',
            'packages/app/src/{shared,main}/**/*.test.ts',
            'packages/app/scripts/**/*.test.ts',
          ],
          exclude: ['**/dialog-page/**', '**/node_modules/**'],
          environment: 'node',
          isolate: false,
          retry: 1, // a busy machine can be later than any patience
          testTimeout: 60_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } }, // a busy machine can be later than a second
        },
      },
      {
        // Found beforehand: a library that turns up during a run reloads the tests, with two copies of React.
        optimizeDeps: { entries: ['packages/app/src/renderer/**/*.{ts,tsx}', '!**/*.d.ts'] },
        test: {
          name: 'pages',
          sequence: { groupOrder: 1 },
          include: [
            'packages/app/src/{bridge,renderer}/**/*.test.{ts,tsx}',
            'packages/shell/src/dialog-page/**/*.test.ts',
            // Dates, numbers and markup must come out the same in pages as in the host.
            'packages/core/src/{base/locales,words/fields,objects/charts}/**/*.test.ts',
            'packages/core/src/markup/slide.test.ts',
          ],
          isolate: false,
          retry: 1, // a busy machine can be later than any patience
          testTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } }, // a busy machine can be later than a second
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findBrowser() ?? 'chromium' } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'application',
          sequence: { groupOrder: 2 },
          include: ['tests/application/**/*.test.ts'],
          globalSetup: 'tests/application/browser-profiles.ts',
          setupFiles: 'tests/application/keep-browsers.ts',
          environment: 'node',
          isolate: false,
          maxWorkers: Math.max(2, Math.floor(availableParallelism() * 0.7)), // each has two browsers
          retry: 2, // a busy machine can be later than any patience
          testTimeout: 120_000,
          hookTimeout: 60_000,
          expect: { poll: { timeout: 10_000 } }, // a busy machine can be later than a second
        },
      },
    ],
  },
});
