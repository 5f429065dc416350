/** The application with a copy of the gallery open in it, as most tests of the editor begin. */
import { cp, mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished } from 'vitest';
import { found } from './found.ts';
import {
  type PagePoint,
  type StartedApplication,
  startApplication,
  type StartOptions,
  type TestWindow,
} from './start-application.ts';

const GALLERY = join(import.meta.dirname, '../../fixtures/gallery');

export interface OpenGalleryOptions extends Pick<StartOptions, 'displays' | 'providerHosts' | 'state'> {
  /** Changes the copy before it is opened. */
  readonly prepare?: ((folder: string) => Promise<void>) | undefined;
}

export interface OpenGallery {
  readonly application: StartedApplication;
  /** The editor's. */
  readonly window: TestWindow;
  /** The folder around the presentation's, which goes with it when the test ends. */
  readonly place: string;
  readonly folder: string;
  /** What a script in the editor's page gives. */
  read(script: string): Promise<unknown>;
  /** Settles once the slide is on the canvas. */
  painted(): Promise<void>;
  /** The middle of a word on the slide, once it is there. */
  placeOf(word: string): Promise<PagePoint>;
}

/** In the page. */
const WORD = `(word) => {
  const root = document.querySelector('.materialized-slide-host')?.shadowRoot;
  const walker = root && document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  while (walker?.nextNode()) {
    const { data, parentElement } = walker.currentNode;
    const at = data.indexOf(word);
    if (at < 0 || !parentElement.checkVisibility({ visibilityProperty: true })) continue;
    const range = document.createRange();
    range.setStart(walker.currentNode, at);
    range.setEnd(walker.currentNode, at + word.length);
    const { x, y, width, height } = range.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  }
  return null;
}`;

export async function openGallery({ prepare, ...options }: OpenGalleryOptions = {}): Promise<OpenGallery> {
  const place = await mkdtemp(join(tmpdir(), 'velmora-gallery-'));
  const folder = join(place, 'Talk');
  await cp(GALLERY, folder, { recursive: true });
  await prepare?.(folder);
  const application = await startApplication({ opens: folder, ...options });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  const painted = () => expect.poll(() => read(isPainted), { timeout: 20_000 }).toBe(true);
  return { application, window, place, folder, read, painted, placeOf: wordPlaces(window) };
}

/** Gives the middle of a word on the slide, once it is there. */
export const wordPlaces =
  ({ window }: TestWindow): OpenGallery['placeOf'] =>
  (word) =>
    found(() => window.page.runScript(`(${WORD})(${JSON.stringify(word)})`) as Promise<PagePoint | null>);
