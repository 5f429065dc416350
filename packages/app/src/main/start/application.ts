/** The application around its windows: what it answers its pages, and the first window. */
import { watch } from 'node:fs';
import type { Application, Channels, Page, Window, Windows } from '@velmora/shell/desktop-shell';
import { applicationContract } from '../../shared/contracts/application.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { bindContract } from '../requests/bind-contract.ts';

const APPLICATION_NAME = 'VelMora';

const FIRST_PAGE = { file: 'start.html' };

export interface Services {
  readonly application: Application;
  readonly shell: { readonly windows: Windows; readonly channels: Channels };
}

/** Settles when the first window shows its page. */
export async function startApplication({ application, shell }: Services): Promise<void> {
  bindContract(shell.channels, applicationContract, applicationHandlers(application.version));

  const quit = () => void application.exit(0);
  application.on('quitAsked', quit);
  const window = await shell.windows.open({ title: APPLICATION_NAME, page: FIRST_PAGE });
  window.on('closeAsked', () => void window.close());
  window.on('closed', quit);
  application.on('secondLaunch', () => void bringForward(window));
}

/** For work on the pages: they load anew when they were built anew. */
export function reloadOnChange(pagesFolder: string, { windows }: Services['shell']): void {
  let settled: NodeJS.Timeout | undefined;
  watch(pagesFolder, { recursive: true }, () => {
    clearTimeout(settled);
    settled = setTimeout(() => {
      for (const { page } of windows.all()) void page.load(FIRST_PAGE).catch(() => undefined);
    }, 150);
  });
}

function applicationHandlers(version: string): HandlersOf<typeof applicationContract, Page> {
  return {
    applicationFacts: {
      handle: () => ({ name: APPLICATION_NAME, version, host: `Node.js ${process.versions.node}` }),
    },
  };
}

async function bringForward(window: Window): Promise<void> {
  await window.focus().catch(() => undefined); // it closed in the same moment
}
