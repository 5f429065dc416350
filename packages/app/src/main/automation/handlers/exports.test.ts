/*
 * Exports a real presentation to PDF, PNG and PowerPoint the way a program asks for it, and checks
 * what is written, what is refused and in which words. One presentation with a single slide is
 * opened for the whole file, and the tests change it one after another: each builds on the slide,
 * the chart and the files that the earlier ones left. They need their order, and the last one
 * removes the presentation’s folder.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { Page } from '@velmora/shell/desktop-shell';
import { pathExists } from '@velmora/storage/files/file-identity';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { ExportRequest } from '@velmora/core/automation/methods/exports';
import { openSlideOutputs, type OpenSlideOutputs } from '../../../../scripts/slide-outputs.ts';
import { WindowExports } from '../../exports/window-exports.ts';
import { openQuietly } from '../../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import { agentExportMethods } from './exports.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
/**
 * Stands in for the window’s page, with just the few members given here; the cast hides the rest
 * from the compiler.
 */
const PAGE = { id: 1, isDestroyed: false, on: () => () => undefined } as unknown as Page;

let outputs: OpenSlideOutputs;
let home: string;
let runtime: PresentationRuntime;
let run: (request: Omit<ExportRequest, 'output'>, name: string) => unknown;

beforeAll(async () => {
  outputs = await openSlideOutputs();
  home = await realpath(await mkdtemp(join(tmpdir(), 'agent-exports-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  runtime = await openQuietly(join(home, 'talk'), { bundledFontsRoot: resolve('.shipped/bundled/fonts') });
  // Deletes all slides but "shapes", which keeps the exports short and makes it "Slide 1" in the
  // messages below.
  const slideIds = runtime.session.presentation.slides.map(({ id }) => id).filter((id) => id !== 'shapes');
  await runtime.mutate({ operation: { type: 'deleteSlides', slideIds } });
  // An export for a program has nobody to answer a dialog. A question, a save dialog or a revealed
  // file would reject, and the test would fail.
  const nobody = () => Promise.reject(new Error('Nobody is asked'));
  const questions = { ask: nobody, saveDialog: nobody };
  const exports = new WindowExports({ ...outputs, ...outputs.services, questions, reveal: nobody });
  const methods = agentExportMethods({ exports, runtimes: { pageShowing: () => PAGE } });
  // Leads each output into `home`, beside the presentation’s folder "talk" unless the name itself
  // goes into it.
  run = (request, name) => {
    const context = { signal: undefined, window: 1, runtime };
    return methods['exports.run']({ ...request, output: join(home, name) }, context);
  };
}, 60_000);
// The question marks are for a `beforeAll` that failed half-way: what was never opened is passed
// over, and the folder is still removed.
afterAll(async () => {
  await runtime?.close({ discard: true });
  await outputs?.close();
  await rm(home, { recursive: true, force: true });
});

test('a program exports to a new place, and never replaces anything', async () => {
  await mkdir(join(home, 'pictures'));
  // The folder exists but is empty, which is allowed. After the first export it holds this
  // picture, so the same request is refused.
  const pictures = join(home, 'pictures/slide-01.png');
  expect(await run({ format: 'png' }, 'pictures')).toEqual({ outputFiles: [pictures] });
  await expect(run({ format: 'png' }, 'pictures')).rejects.toThrow('is not an empty folder');
  // A staged file as an interrupted export would leave it. Setting its times to 1970 makes it old,
  // and the next export into the same folder clears it away.
  const left = join(home, stagedFileName());
  await writeFile(left, 'half a movie');
  await utimes(left, 0, 0);
  expect(await run({ format: 'pdf' }, 'talk.pdf')).toEqual({ outputFiles: [join(home, 'talk.pdf')] });
  expect(await pathExists(left)).toBe(false);
  expect(await run({ format: 'pptx' }, 'talk.pptx')).toMatchObject({ report: { slideCount: 1 } });
  await expect(run({ format: 'pdf' }, 'talk.pdf')).rejects.toThrow('already exists; name a new file');
  // An export written among the presentation’s own files is refused, even under a name that is
  // still free.
  await expect(run({ format: 'pdf' }, 'talk/media/talk.pdf')).rejects.toThrow('is inside the presentation at');
});

test('words that are partly hidden are named, and exported once that is wanted', async () => {
  // With `x` at -100 and a width of 500, the leftmost 100 of the rectangle lie outside the slide,
  // and part of its words with them.
  const frame = { x: -100, y: 100, width: 500, height: 100 };
  const moved = {
    type: 'transformObjects',
    slideId: 'shapes',
    transforms: [{ objectId: 'rectangle', frame }],
  } as const;
  // The rectangle stays there for the rest of the file, which is why most later requests set
  // `confirmHiddenText`.
  await runtime.mutate({ operation: moved });
  await expect(run({ format: 'pdf' }, 'cut.pdf')).rejects.toMatchObject({
    code: 'refused',
    message:
      'Slide 1: some words of "rectangle" are hidden. To export them as they are, set "confirmHiddenText" to true.',
  });
  expect(await readdir(home)).not.toContain('cut.pdf');
  await run({ format: 'pdf', confirmHiddenText: true }, 'cut.pdf');
  expect(await readdir(home)).toContain('cut.pdf');
});

test('an export that would lack something is refused, and names it; words among figures are told', async () => {
  const chart = {
    type: 'chart',
    frame: { x: 0, y: 0, width: 400, height: 300 },
    text: '| A | B |\n| --- | --- |\n| x | 1 |',
  };
  await runtime.mutate({ operation: { type: 'insertObject', slideId: 'shapes', object: chart } });
  const slides = join(home, 'talk/slides.md');
  // The chart exists just in the session until it is saved; the test then edits the text of the
  // written file, as another program would.
  await runtime.session.host.save();
  const written = await readFile(slides, 'utf8');
  // The header has two columns and this row now three cells. `confirmHiddenText` doesn’t help: it
  // covers hidden words, not a table that can’t be read properly.
  await writeFile(slides, written.replace('| x | 1 |', '| x | 1 | 2 |'));
  await expect(run({ format: 'pdf', confirmHiddenText: true }, 'partly.pdf')).rejects.toMatchObject({
    code: 'refused',
    message: expect.stringMatching(/^Slide 1: .* This row has 3 cells/),
    details: { issues: [{ code: 'invalid-table', slideId: 'shapes' }] },
  });
  expect(await readdir(home)).not.toContain('partly.pdf');
  // Starts again from the text as it was saved, so the broken row is gone. A cell with words
  // instead of a number leaves a gap in the chart, which is told in `issues` while the export is
  // made.
  await writeFile(slides, written.replace('| x | 1 |', '| x | 1 |\n| y | n/a |'));
  expect(await run({ format: 'pdf', confirmHiddenText: true }, 'partly.pdf')).toMatchObject({
    issues: [{ code: 'chart-cell-no-value', slideId: 'shapes' }],
  });
});

test('a mistyped place of figures is refused, and a mistyped kind of chart told', async () => {
  const rewrite = async (file: string, from: string | RegExp, to: string) => {
    const path = join(home, 'talk', file);
    await writeFile(path, (await readFile(path, 'utf8')).replace(from, to));
  };
  // Even an issue of severity "error" doesn’t stop this export: the answer tells of it, and the
  // file is made.
  await rewrite('presentation.velc', '"type":"chart"', '"type":"chart","chart-type":"doughnut"');
  expect(await run({ format: 'pdf', confirmHiddenText: true }, 'typed.pdf')).toMatchObject({
    issues: expect.arrayContaining([expect.objectContaining({ severity: 'error', code: 'invalid-value' })]),
  });
  await rewrite('presentation.velc', ',"chart-type":"doughnut"', '');
  // Finds the marker right above the table that starts with "| A" and puts "figures-of-" before
  // its name. The chart’s figures are then no longer found under the name it uses, and the table
  // counts as plain text.
  await rewrite('slides.md', /text: (\S+) (-->\n\| A)/, 'text: figures-of-$1 $2');
  await expect(run({ format: 'pdf', confirmHiddenText: true }, 'signs.pdf')).rejects.toThrow(
    /^Slide 1: In "figures-of-\S+", VelMora shows a Markdown table as plain text\./,
  );
  // Puts the marker back, since the next test starts from this file.
  await rewrite('slides.md', 'text: figures-of-', 'text: ');
});

test('nothing is made of what stood there before the newest files, while these can’t be read', async () => {
  const slides = join(home, 'talk/slides.md');
  const written = await readFile(slides, 'utf8');
  // The capital letter makes the marker’s id invalid, so the newest text can’t be taken in. The
  // session still holds the state before it, but exporting that would pass old content off as new.
  await writeFile(slides, written.replace('<!-- slide: shapes -->', '<!-- slide: Shapes -->'));
  await expect(run({ format: 'pdf', confirmHiddenText: true }, 'older.pdf')).rejects.toMatchObject({
    code: 'unavailable',
    details: { issues: expect.arrayContaining([expect.objectContaining({ code: 'invalid-marker-id' })]) },
  });
  expect(await readdir(home)).not.toContain('older.pdf');
  // Many programs write no line break at the end.
  await writeFile(slides, written.replace('| n/a |', '| 1 | 2 |').trimEnd());
  // The row "y" now has three cells. Although hidden words aren’t confirmed here either, the
  // answer is about the row.
  await expect(run({ format: 'pdf' }, 'older.pdf')).rejects.toThrow('This row has 3 cells');
});

test('a presentation whose folder is gone can’t be exported, and that is told', async () => {
  // Nothing can follow this test, because the presentation that all of them share is gone from the
  // disk.
  await rm(join(home, 'talk'), { recursive: true });
  await expect(run({ format: 'pdf', confirmHiddenText: true }, 'gone.pdf')).rejects.toThrow('“talk” can’t be found');
});
