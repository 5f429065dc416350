/** A window that shows nothing but the canvas, for tests that use it as an author does. */
import { cp, mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { rolldown } from 'rolldown';
import { expect, onTestFinished } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { found } from './found.ts';
import { startApplication, type TestWindow } from './start-application.ts';

const ROOT = resolve(import.meta.dirname, '../..');
const STYLES = [
  'kit/style/tokens.css',
  'editor/canvas/canvas.css',
  'editor/canvas/overlays/crop.css',
  'editor/canvas/overlays/path.css',
  'editor/canvas/overlays/space.css',
];

export const PATIENTLY = { timeout: 20_000 };
export const HELD = { alt: 1, control: 2, shift: 8 } as const;

export interface Place {
  readonly x: number;
  readonly y: number;
}

export interface OpenCanvas {
  readonly window: TestWindow;
  readonly folder: string;
  /** Runs a script in the page, with what `canvas-in-page.ts` gives it. */
  run(script: string): Promise<unknown>;
  hover(at: Place, modifiers?: number): Promise<void>;
  press(at: Place, modifiers?: number): Promise<void>;
  /** Moves the pointer with the button held, and waits until that was painted. */
  drag(to: Place, modifiers?: number): Promise<void>;
  release(at: Place, modifiers?: number): Promise<void>;
  /** The middle of an object, or of an element over the slide. */
  middle(of: string): Promise<Place>;
  /** The record of an object on the first slide. */
  object(id: string): Promise<Readonly<Record<string, never>>>;
  /** Settles once every edit is drawn. */
  written(): Promise<void>;
}

/** @param prepare changes the copy of the gallery before it is opened */
export async function openCanvas(prepare?: (folder: string) => Promise<void>): Promise<OpenCanvas> {
  const place = await mkdtemp(join(tmpdir(), 'velmora-canvas-'));
  const folder = join(place, 'Talk');
  await cp(join(ROOT, 'fixtures/gallery'), folder, { recursive: true });
  await prepare?.(folder);
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const [window] = application.windows();
  const { page } = window!.window;
  const run = (script: string) => page.runScript(`(async () => { ${script} })()`);
  const bundle = await rolldown({ input: join(import.meta.dirname, 'canvas-in-page.ts'), platform: 'browser' });
  const { output } = await bundle.generate({ format: 'iife', codeSplitting: false });
  const styles = await Promise.all(
    STYLES.map((file) => readFile(join(ROOT, 'packages/app/src/renderer', file), 'utf8')),
  );
  await page.runScript(output[0].code);
  await run(`await openCanvas(${JSON.stringify(folder)}, ${JSON.stringify(styles.join('\n'))})`);

  const { session } = page as ChromiumPage;
  const mouse = async (type: string, at: Place, modifiers: number, buttons: number): Promise<void> => {
    const event = { type: type as 'mouseMoved', ...at, modifiers, button: 'left', buttons, clickCount: 1 } as const;
    await session.send('Input.dispatchMouseEvent', event);
  };
  const objects = 'session.runtime.getState().snapshot.document.presentation.slides[0].objects';
  return {
    window: window!,
    folder,
    run,
    hover: (at, modifiers = 0) => mouse('mouseMoved', at, modifiers, 0),
    press: async (at, modifiers = 0) => {
      await mouse('mouseMoved', at, modifiers, 0);
      await mouse('mousePressed', at, modifiers, 1);
    },
    async drag(to, modifiers = 0) {
      await mouse('mouseMoved', to, modifiers, 1);
      await run('await new Promise((settle) => requestAnimationFrame(() => requestAnimationFrame(settle)))');
    },
    release: (at, modifiers = 0) => mouse('mouseReleased', at, modifiers, 0),
    middle: (of) => found(() => run(`return placeOf(${JSON.stringify(of)})`) as Promise<Place | null>),
    object: async (id) =>
      (await run(`return ${objects}.find(({ id }) => id === ${JSON.stringify(id)})`)) as Awaited<
        ReturnType<OpenCanvas['object']>
      >,
    written: () => expect.poll(() => run('return session.pendingWrites.getState().length'), PATIENTLY).toBe(0),
  };
}
