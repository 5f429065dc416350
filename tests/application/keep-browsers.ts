/** Runs ahead of each file of tests: see `kept-browsers.ts`. */
import { afterEach, inject } from 'vitest';
import { dropBrowsers, keptBrowsers } from './kept-browsers.ts';
import { useBrowsers } from './start-application.ts';

useBrowsers(keptBrowsers(inject('browserProfiles')));
afterEach(({ task }) => {
  if (task.result?.state === 'fail') dropBrowsers();
});
