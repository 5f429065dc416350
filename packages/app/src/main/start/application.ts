/** The application around its windows: what it answers its pages, and the first window. */
import { watch } from 'node:fs';
import { join } from 'node:path';
import type { Application, Channels, Page, Questions, Serving, Window, Windows } from '@velmora/shell/desktop-shell';
import { applicationContract } from '../../shared/contracts/application.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { bindContract } from '../requests/bind-contract.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';
import { LostWindows, type LostWindow } from '../windows/lost-windows.ts';

const APPLICATION_NAME = 'VelMora';

const FIRST_PAGE = { file: 'start.html' };

export interface Services {
  readonly application: Application;
  readonly shell: {
    readonly windows: Windows;
    readonly channels: Channels;
    readonly questions: Questions;
    readonly serving: Serving;
  };
}

/** Settles when the first window shows its page. */
export async function startApplication(services: Services): Promise<void> {
  const { application, shell } = services;
  bindContract(shell.channels, applicationContract, applicationHandlers(application.version));
  const fonts = join(application.resourcesFolder, 'bundled', 'fonts');
  shell.serving.serve('vq-bundled', (request) => serveBundledAsset(request, fonts), { everyPage: true });
  await openWindow(services, new LostWindows(shell.questions));
}

/**
 * Whoever starts the application again gets its window. Called before the instance's lock is taken, since others hand
 * over their launch from then on; a launch that comes before the first window waits for it.
 */
export function listenForLaunches(application: Application): (windows: Windows) => void {
  let open: (windows: Windows) => void;
  const opened = new Promise<Windows>((settle) => (open = settle));
  application.on('secondLaunch', () => void opened.then((windows) => bringForward(windows.all()[0])));
  return (windows) => open(windows);
}

/** The application ends with its window, unless the window dies and the author wants it back. */
async function openWindow(services: Services, lost: LostWindows): Promise<void> {
  const { application, shell } = services;
  const window = await shell.windows.open({ title: APPLICATION_NAME, page: FIRST_PAGE });
  const whenLost: LostWindow = {
    reopen: () => (window.isDestroyed ? openWindow(services, lost) : window.page.load(FIRST_PAGE)),
    giveUp: () => application.exit(0),
  };
  window.on('closeAsked', () => void window.close());
  const settle = (over?: AbortSignal) => lost.settle(window, whenLost, over).catch(() => application.exit(1));
  window.on('hang', settle);
  window.page.on('gone', (reason) => void (reason === 'closed' ? application.exit(0) : settle()));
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

async function bringForward(window: Window | undefined): Promise<void> {
  await window?.focus().catch(() => undefined); // it closed in the same moment
}
