/** The application around its windows: what it answers its pages, and the first window. */
import { watch } from 'node:fs';
import { join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import type { Application, Channels, Page, Questions, Serving, Window, Windows } from '@velmora/shell/desktop-shell';
import { applicationContract } from '../../shared/contracts/application.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { bindContract } from '../requests/bind-contract.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';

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
  application.on('secondLaunch', () => void bringForward(shell.windows.all()[0]));
  await openWindow(services);
}

/** The application ends with its window, unless the window dies and the author wants it back. */
async function openWindow(services: Services): Promise<void> {
  const { application, shell } = services;
  const window = await shell.windows.open({ title: APPLICATION_NAME, page: FIRST_PAGE });
  window.on('closeAsked', () => void window.close());
  window.page.on('gone', (reason) => {
    if (reason === 'closed') void application.exit(0);
    else askAfterCrash(window, services).catch(() => application.exit(1));
  });
}

async function askAfterCrash(window: Window, services: Services): Promise<void> {
  const { message, detail, reopen, close } = text.appWindow.crashed;
  const question = { type: 'error', message, detail, buttons: [reopen, close] } as const;
  const { response } = await services.shell.questions.ask(window, question);
  if (response !== 0) await services.application.exit(0);
  else if (window.isDestroyed) await openWindow(services);
  else await window.page.load(FIRST_PAGE);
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
