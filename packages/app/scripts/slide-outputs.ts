/** What scripts need to draw slides: the shell without windows, the built pages and the shipped fonts. */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { createBrowserShell } from '@velmora/shell/create-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { HiddenWork } from '../src/main/capture/hidden-page.ts';
import {
  exportDocumentFromFolder,
  type ExportChoice,
  type ExportDocument,
} from '../src/main/output/export-document.ts';
import { ScratchFolders } from '../src/main/run-folders.ts';
import { MeasuringPage } from '../src/main/runtime/text-sizes/measuring-page.ts';
import { HeldFolders } from '../src/main/serving/held-folders.ts';
import { serveBundledAsset } from '../src/main/serving/shipped-assets.ts';

const root = resolve(dirname(process.argv[1] ?? ''), '../../..');
const bundled = join(root, 'packages/app/bundled');

export interface SlideOutputs extends HiddenWork {
  /** The document of a presentation's folder. An example that ships is joined with its theme. */
  documentOf(folder: string, choice?: ExportChoice): Promise<ExportDocument>;
}

/** Gives the outputs to the work, and leaves nothing behind. */
export async function withSlideOutputs(work: (outputs: SlideOutputs) => Promise<void>): Promise<void> {
  const { buildWhatChanged } = await import(pathToFileURL(join(root, 'scripts/build.mjs')).href);
  await buildWhatChanged(['pages', 'fonts']);
  const state = await mkdtemp(join(tmpdir(), 'velmora-outputs-'));
  process.env.VELMORA_STATE_DIR = join(state, 'state');
  const shell = await createBrowserShell({
    stateFolder: join(state, 'state'),
    pagesFolder: join(root, '.build/pages'),
    language: 'en-US',
    headless: true,
    permissions: [],
    dialogWords: () => {
      throw new Error('Nobody is asked here');
    },
  });
  try {
    const bundledFontsRoot = join(root, '.shipped/bundled/fonts');
    shell.serving.serve('vq-bundled', (request) => serveBundledAsset(request, bundledFontsRoot), { everyPage: true });
    const services = {
      heldFolders: new HeldFolders(shell.serving),
      scratch: new ScratchFolders(join(state, 'scratch')),
      measuringPage: new MeasuringPage(shell.hiddenPages),
      bundledFontsRoot,
    };
    await work({
      ...shell,
      documentOf: async (folder, choice) =>
        exportDocumentFromFolder(await wholeFolder(resolve(folder), state), services, choice),
    });
  } finally {
    await shell.close();
    await rm(state, { recursive: true, force: true });
  }
}

async function wholeFolder(folder: string, state: string): Promise<string> {
  const name = basename(folder);
  if (folder !== join(bundled, 'examples', name) || (await pathExists(join(folder, 'themes')))) return folder;
  const copy = join(state, name);
  await cp(folder, copy, { recursive: true });
  await cp(join(bundled, 'themes', name), join(copy, 'themes', name), { recursive: true });
  return copy;
}
