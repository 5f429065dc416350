/**
 * The browsers of this process, which the applications of its tests use one after the other: each would start two of its
 * own. A test that fails takes along those that it had.
 */
import { mkdtemp } from 'node:fs/promises';
import { join } from 'node:path';
import { Browser } from '../../packages/shell/src/chromium/browser.ts';
import { BrowserProcess } from '../../packages/shell/src/chromium/browser-process.ts';
import { LentBrowser } from '../../packages/shell/src/chromium/lent-browser.ts';
import type { BrowserOptions } from '../../packages/shell/src/chromium/switches.ts';

/** So many wait for the next application: its own two, and two with other displays. */
const MOST_IDLE = 4;

interface KeptBrowser {
  readonly process: BrowserProcess;
  readonly displays: string | undefined;
  /** It is what the clocks of its pages go by. */
  readonly timeZone: string | undefined;
  /** Where the pages of its applications came from. None may find what another one stored there. */
  readonly origins: Set<string>;
}

/** The one that came back last comes last. */
let idle: KeptBrowser[] = [];
/** Those that may come back. */
let lent = new Set<KeptBrowser>();

/** @param profiles the folder for their profiles */
export const keptBrowsers =
  (profiles: string) =>
  async (options: BrowserOptions): Promise<Browser> => {
    if (options.language !== 'en-US') return Browser.start(options);
    const found = idle.findLast(
      ({ displays, timeZone, origins }) =>
        displays === options.displays && timeZone === process.env.TZ && !origins.has(options.origin),
    );
    idle = idle.filter((browser) => browser !== found);
    const browser = found ?? (await started(options, profiles));
    browser.origins.add(options.origin);
    lent.add(browser);
    return LentBrowser.of(browser.process, options, () => {
      if (lent.delete(browser)) idle.push(browser);
      else void browser.process.close();
      if (idle.length > MOST_IDLE) void idle.shift()!.process.close();
    });
  };

async function started(options: BrowserOptions, profiles: string): Promise<KeptBrowser> {
  const profile = await mkdtemp(join(profiles, 'browser-'));
  return {
    process: await BrowserProcess.start({ ...options, profile }),
    displays: options.displays,
    timeZone: process.env.TZ,
    origins: new Set(),
  };
}

/** From here on each application gets browsers that no earlier one had. */
export function dropBrowsers(): void {
  for (const { process } of idle) void process.close();
  idle = [];
  lent = new Set();
}
