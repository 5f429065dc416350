/** What scripts need to draw slides: the shell without windows, its hidden pages and the shipped fonts. */
import { existsSync } from 'node:fs';
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { createBrowserShell } from '@velmora/shell/create-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { HiddenWork } from '../src/main/capture/hidden-page.ts';
import type { ExportChoice, ExportDocument } from '../src/main/output/export-document.ts';
import {
  type DocumentServices,
  exportDocumentFromFolder,
  type JoinedPresentation,
  presentationFromFolder,
} from '../src/main/output/staged-document.ts';
import { RestGate } from '../src/main/rest-gate.ts';
import { ScratchFolders } from '../src/main/run-folders.ts';
import { MeasuringPage } from '../src/main/runtime/text-sizes/measuring-page.ts';
import { ScenePieceCache } from '../src/main/scene3d-pieces/piece-cache.ts';
import { ScenePieceMovies } from '../src/main/scene3d-pieces/piece-movies.ts';
import { HeldFolders } from '../src/main/serving/held-folders.ts';
import { serveBundledAsset } from '../src/main/serving/shipped-assets.ts';
import { SLIDES_PAGE_FILE } from '../src/shared/contracts/slides-page.ts';

const root = checkoutAround(process.argv[1] ?? '');
const bundled = join(root, 'packages/app/bundled');

/** The folder of the checkout that a script or a test runs in. */
function checkoutAround(path: string): string {
  const folder = dirname(resolve(path));
  return folder === path || existsSync(join(folder, 'packages/app')) ? folder : checkoutAround(folder);
}

export interface SlideOutputs extends HiddenWork {
  /** The document of a presentation's folder. An example that ships is joined with its theme. */
  documentOf(folder: string, choice?: ExportChoice): Promise<ExportDocument>;
  /** For outputs that aren't made from a document, and what they are made with. */
  presentationOf(folder: string): Promise<JoinedPresentation>;
  readonly services: DocumentServices;
}

/** Gives the outputs to the work, and leaves nothing behind. */
export async function withSlideOutputs(
  work: (outputs: SlideOutputs) => Promise<void>,
  pages?: readonly string[],
): Promise<void> {
  const outputs = await openSlideOutputs(pages);
  try {
    await work(outputs);
  } finally {
    await outputs.close();
  }
}

export interface OpenSlideOutputs extends SlideOutputs {
  close(): Promise<void>;
}

/** @param pages those that the work opens: the others may be half changed */
export async function openSlideOutputs(pages: readonly string[] = [SLIDES_PAGE_FILE]): Promise<OpenSlideOutputs> {
  const state = await mkdtemp(join(tmpdir(), 'velmora-outputs-'));
  const givenState = process.env.VELMORA_STATE_DIR;
  process.env.VELMORA_STATE_DIR = join(state, 'state');
  const shell = await createBrowserShell({
    stateFolder: join(state, 'state'),
    pagesFolder: await builtPages(state, pages),
    language: 'en-US',
    headless: true,
    hiddenOnly: true,
    permissions: [],
    dialogWords: () => {
      throw new Error('Nobody is asked here');
    },
  });
  const bundledRoot = join(root, '.shipped/bundled');
  const bundledFontsRoot = join(bundledRoot, 'fonts');
  shell.serving.serve('vq-bundled', (request) => serveBundledAsset(request, bundledRoot), { everyPage: true });
  const services = {
    heldFolders: new HeldFolders(shell.serving),
    scratch: new ScratchFolders(join(state, 'scratch')),
    measuringPage: new MeasuringPage(shell.hiddenPages),
    bundledFontsRoot,
  };
  return {
    ...shell,
    services,
    presentationOf: async (folder) =>
      presentationFromFolder(await wholeFolder(resolve(folder), state), bundledFontsRoot),
    documentOf: async (folder, choice) =>
      exportDocumentFromFolder(await wholeFolder(resolve(folder), state), services, choice),
    async close() {
      await shell.close();
      if (givenState === undefined) delete process.env.VELMORA_STATE_DIR;
      else process.env.VELMORA_STATE_DIR = givenState;
      await rm(state, { recursive: true, force: true });
    },
  };
}

/**
 * Films 3D layers for outputs that carry the films along. Its page, `PIECE_PAGE_FILE`, must be among those that were opened.
 *
 * @param lines of the pictures
 */
export function scenePieces(outputs: SlideOutputs, folder: string, lines: number): ScenePieceCache {
  return new ScenePieceCache({
    ...outputs,
    ...outputs.services,
    movies: new ScenePieceMovies(folder, Promise.resolve('build'), 1 << 30),
    restGate: new RestGate(),
    resolution: async () => lines,
  });
}

async function builtPages(state: string, files: readonly string[]): Promise<string> {
  const { buildWhatChanged, bundleDialogPage } = await import(pathToFileURL(join(root, 'scripts/build.mjs')).href);
  const pages = join(state, 'pages');
  await buildWhatChanged(['fonts', 'environments']);
  for (const file of files) {
    const source = join(root, 'packages/app/src/renderer', file);
    const name = basename(file, '.html');
    await bundleDialogPage(join(pages, `${name}.js`), source.replace(/html$/, 'ts'));
    await writeFile(join(pages, file), (await readFile(source, 'utf8')).replace(`${name}.ts`, `${name}.js`));
  }
  await writeFile(join(state, 'dialog-page.js'), ''); // nobody is asked anything here
  return pages;
}

async function wholeFolder(folder: string, state: string): Promise<string> {
  const name = basename(folder);
  if (folder !== join(bundled, 'examples', name) || (await pathExists(join(folder, 'themes')))) return folder;
  const copy = join(state, name);
  await cp(folder, copy, { recursive: true });
  await cp(join(bundled, 'themes', name), join(copy, 'themes', name), { recursive: true });
  return copy;
}
