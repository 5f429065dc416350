/** The application around its windows: what it answers its pages, and the first window. */
import { watch } from 'node:fs';
import { join, resolve } from 'node:path';
import type {
  Application,
  Channels,
  HiddenPages,
  LaunchRecord,
  Page,
  PageSource,
  Questions,
  Serving,
  Window,
  Windows,
} from '@velmora/shell/desktop-shell';
import { applicationContract } from '../../shared/contracts/application.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { PlainViews } from '../plain-view.ts';
import { bindContract } from '../requests/bind-contract.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';
import { LostWindows, type LostWindow } from '../windows/lost-windows.ts';

const APPLICATION_NAME = 'VelMora';

const FIRST_PAGE: PageSource = { file: 'start.html' };

/** What to load when a window's page must be loaded anew. */
const pagesShown = new WeakMap<Page, PageSource>();

export interface Services {
  readonly application: Application;
  readonly shell: {
    readonly windows: Windows;
    readonly channels: Channels;
    readonly questions: Questions;
    readonly serving: Serving;
    readonly hiddenPages: HiddenPages;
  };
}

/** Settles when the first window shows its page: the presentation that the launch names, or the start page. */
export async function startApplication(services: Services, launch?: LaunchRecord): Promise<void> {
  const { application, shell } = services;
  bindContract(shell.channels, applicationContract, applicationHandlers(application.version));
  const fonts = join(application.resourcesFolder, 'bundled', 'fonts');
  shell.serving.serve('vq-bundled', (request) => serveBundledAsset(request, fonts), { everyPage: true });
  const plainViews = new PlainViews({ ...shell, bundledFontsRoot: fonts });
  const folder = launch && launchedFolder(launch);
  const page = folder === undefined ? FIRST_PAGE : plainViews.pageOf(folder);
  await openWindow(services, new LostWindows(shell.questions), page);
}

/** The first argument that is no switch. */
function launchedFolder({ arguments: words, folder }: LaunchRecord): string | undefined {
  const word = words.find((each) => !each.startsWith('-'));
  return word === undefined ? undefined : resolve(folder, word);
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
async function openWindow(services: Services, lost: LostWindows, page: PageSource): Promise<void> {
  const { application, shell } = services;
  const window = await shell.windows.open({ title: APPLICATION_NAME, page });
  pagesShown.set(window.page, page);
  const whenLost: LostWindow = {
    reopen: () => (window.isDestroyed ? openWindow(services, lost, page) : window.page.load(page)),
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
      for (const { page } of windows.all()) void page.load(pagesShown.get(page) ?? FIRST_PAGE).catch(() => undefined);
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
