/*
 * Reads, changes and writes whole presentations, and checks that a save touches what was edited
 * and nothing else. Most tests derive a pair from the sample files by replacing text, then look at
 * the record, at the issues or at what `saved` would leave on disk. `saved` goes the whole way: it
 * reads the disk, writes the record before and after the change, and carries the spelling of the
 * disk over to the new text.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { refusedPlaces, retainPresentationFileSpelling } from './keep-json-spelling.ts';
import { retainMarkdownSpelling } from './keep-markdown-spelling.ts';
import { readCompositePresentation } from './read-pair.ts';
import type { PresentationRecord } from './records.ts';
import { SlidePageCache } from './write-markdown-member.ts';
import { writePresentationPair, type PresentationPair } from './write-pair.ts';

const fixture = (name: string) =>
  readFileSync(new URL(`../../../fixtures/first-presentation/${name}`, import.meta.url), 'utf8');
const sample: PresentationPair = { jsonText: fixture('presentation.velc'), markdownText: fixture('slides.md') };

const read = (pair: PresentationPair) => readCompositePresentation({ root: '/deck', ...pair });
/**
 * Reduces each issue to its code, its source and its line, so that a test can compare the full
 * list and would notice an additional issue.
 */
const problems = (pair: PresentationPair) =>
  read(pair).issues.map(({ code, source, location }) => [code, source, location?.line]);

/** What is on disk after the presentation was opened, changed and saved. */
function saved(disk: PresentationPair, change: (record: PresentationRecord) => PresentationRecord): PresentationPair {
  const { record, issues } = read(disk);
  // Both texts come from the same writer. What differs between them is therefore the edit alone,
  // whereas the disk may also differ from `base` in its spelling.
  const [base, next] = [writePresentationPair(record!), writePresentationPair(change(record!))];
  // The places that could not be read are missing from both written texts. The JSON keeper has to
  // be told of them, or their absence could pass for a deletion.
  const places = refusedPlaces(issues);
  return {
    jsonText: retainPresentationFileSpelling(disk.jsonText, base.jsonText, next.jsonText, places).text,
    markdownText: retainMarkdownSpelling(disk.markdownText, base.markdownText).retain(next.markdownText).text,
  };
}

/**
 * Replaces one slide with a changed copy and passes the other slides on as the same objects.
 */
const withSlide = (id: string, change: object) => (record: PresentationRecord) => ({
  ...record,
  slides: record.slides.map((slide) => (slide.id === id ? { ...slide, ...change } : slide)),
});

test('a presentation reads without issues and is written as it was', () => {
  const { record, issues } = read(sample);
  expect(issues).toEqual([]);
  expect(record?.slides.map(({ id, section }) => [id, section])).toEqual([
    ['welcome', 'opening'],
    ['agenda', 'opening'],
  ]);
  expect(record).toMatchObject({ footer: 'Quarterly review', sections: [{ id: 'opening', name: 'Opening' }] });
  expect(writePresentationPair(record!)).toEqual(sample);
});

test('a file with other line ends and a byte order mark says the same', () => {
  const windows = (text: string) => `\ufeff${text.replaceAll('\n', '\r\n')}`;
  const pair = { jsonText: windows(sample.jsonText), markdownText: windows(sample.markdownText) };
  expect(read(pair)).toEqual(read(sample));
  const wrong = { ...sample, markdownText: sample.markdownText.replace('\nfooter', '\rfooter') };
  expect(problems(wrong)).toEqual([['invalid-frontmatter', 'md', 3]]);
});

test('a save changes what was edited, and leaves the rest in its own spelling', () => {
  const slides = JSON.parse(sample.jsonText).slides;
  const { velmora, id, type, theme } = JSON.parse(sample.jsonText);
  // Says the same as the sample in another spelling: keys in another order, an indent of four,
  // bold with underscores, and the notes ahead of the title.
  const disk = {
    jsonText: JSON.stringify({ slides, theme, type, id, velmora }, undefined, 4),
    markdownText: sample.markdownText
      .replace('**everyone**', '__everyone__')
      .replace(/(<!-- text: title -->\n.*\n)(<!-- notes -->\n.*\n)/, '$2$1'),
  };
  const { jsonText, markdownText } = saved(disk, withSlide('agenda', { scheme: 'dark' }));
  expect(markdownText).toBe(disk.markdownText);
  // Without the line of the new scheme, the text must be that of the disk again, down to the order
  // of keys and the indent.
  expect(jsonText.replace(/\n.*"scheme": "dark",?/, '')).toBe(disk.jsonText);
  expect(saved(disk, withSlide('welcome', { notes: 'New' })).markdownText).toBe(
    disk.markdownText.replace('Wait for the room to settle.', 'New'),
  );
});

test('a save writes the page of no slide but the changed one', () => {
  const { record } = read(sample);
  const slide = record!.slides[0]!;
  const slides = Array.from({ length: 500 }, (_, index) => ({ ...slide, id: `s${index}` }));
  const cache = new SlidePageCache();
  const written: string[] = [];
  // These spellings leave the words as they are and note the id, which shows whose page was really
  // written.
  const spellings = new Map(
    slides.map(({ id }) => [id, (_: string, words: string) => (written.push(id), words)] as const),
  );
  const write = (deck: PresentationRecord) =>
    writePresentationPair(deck, { writePage: cache.writer((id) => spellings.get(id)) });
  write({ ...record!, slides });
  expect(written).toHaveLength(500);
  // Emptied in place, because the spellings hold on to this very array.
  written.length = 0;
  // `with` copies the array but not the slides in it: 499 of them stay the objects that the cache
  // saw in the first write.
  const changed = slides.with(250, { ...slides[250]!, text: { title: 'New' } });
  expect(write({ ...record!, slides: changed }).markdownText).toContain('New');
  expect(written).toEqual(['s250']);
});

test('what could not be read of a slide survives the saves of others', () => {
  // A number is no layout, so `agenda` is refused while `welcome` can still be read and edited.
  const disk = { ...sample, jsonText: sample.jsonText.replace('"layout": "blank"', '"layout": 7') };
  const { record, issues } = read(disk);
  expect(record?.slides.map((slide) => slide.id)).toEqual(['welcome']);
  expect(issues.map(({ code, disposition }) => [code, disposition])).toEqual([['invalid-layout', 'refuse-slide']]);
  const pair = saved(disk, withSlide('welcome', { notes: 'New' }));
  // The record no longer has `agenda`, yet its JSON stays on disk untouched, wrong layout
  // included.
  expect(pair.jsonText).toBe(disk.jsonText);
  expect(pair.markdownText).toBe(disk.markdownText.replace('Wait for the room to settle.', 'New'));
});

test('whatever leaves no presentation to show is told as such', () => {
  const { id: _id, theme: _theme, ...rest } = JSON.parse(sample.jsonText);
  // Four faults at once: no id, a theme and a date that are numbers, and a list in place of the
  // slide map. All are told in one reading, and only the date does not cost the presentation.
  const { record, issues } = read({ ...sample, jsonText: JSON.stringify({ ...rest, theme: 7, slides: [], date: 7 }) });
  expect(record).toBeUndefined();
  const refused = issues.filter(({ disposition }) => disposition === 'refuse-presentation');
  expect(refused.map(({ at }) => at?.[0])).toEqual(expect.arrayContaining(['id', 'theme', 'slides']));
  expect(issues.find(({ at }) => at?.[0] === 'date')?.disposition).toBe('show-presentation');
});

test('a newer minor format keeps what only it knows, and a newer major one is not read', () => {
  // Both files claim format 1.1 and hold something unknown: a key in a slide's record, and a block
  // behind the last slide.
  const disk = {
    jsonText: sample.jsonText
      .replace('"1.0"', '"1.1"')
      .replace('"layout": "blank",', '"layout": "blank",\n      "mood": "calm",'),
    markdownText: `${sample.markdownText.replace('"1.0"', '"1.1"')}\n<!-- poll -->\nCoffee?`,
  };
  expect(problems(disk)).toEqual([['newer-minor-content', 'velc', undefined]]);
  // Edits the slide that the unknown block follows and also the other one, since neither save may
  // lose the content.
  for (const id of ['welcome', 'agenda']) {
    const pair = saved(disk, withSlide(id, { notes: 'New', scheme: 'dark' }));
    expect(pair.jsonText).toContain('"mood": "calm"');
    expect(pair.markdownText).toContain('<!-- poll -->\nCoffee?');
    expect(read(pair).record?.slides.find((slide) => slide.id === id)).toMatchObject({ notes: 'New', scheme: 'dark' });
  }
  const major = read({ ...sample, jsonText: sample.jsonText.replace('"1.0"', '"2.0"') });
  expect(major.record).toBeUndefined();
  expect(major.issues.map(({ code }) => code)).toEqual(['newer-major-version']);
});

test('slides that only one of the files has are told, and each is shown in its place', () => {
  const { markdownText, jsonText } = sample;
  // Only the marker changes, so `welcome` is left without words and `hello` without a record.
  const renamed = markdownText.replace('slide: welcome', 'slide: hello');
  expect(problems({ jsonText, markdownText: renamed })).toEqual([
    ['missing-slide-marker', 'folder', undefined],
    ['missing-slide', 'folder', 10],
  ]);
  // `welcome` has lost its marker and with it its place in the order, so it comes after `agenda`.
  // `hello` has no record and is not shown.
  expect(read({ jsonText, markdownText: renamed }).record?.slides.map(({ id }) => id)).toEqual(['agenda', 'welcome']);
  const tooLong = `${markdownText}${'x'.repeat(1_000_001)}`;
  expect(problems({ jsonText, markdownText: tooLong }).map(([code]) => code)).toEqual(['block-length-limit']);
  // Changes the id in the Markdown alone, so the two files no longer belong together.
  const other = markdownText.replace('0b8f', '1b8f');
  expect(problems({ jsonText, markdownText: other })).toEqual([['id-mismatch', 'folder', 3]]);
});

test('calls without texts are refused', () => {
  expect(() => readCompositePresentation(null as never)).toThrow('Composite input must be an object');
  // The sample has no `root` of its own, so spreading it leaves the empty one in place.
  expect(() => readCompositePresentation({ root: '', ...sample })).toThrow('root must be a non-empty string');
  expect(() => read({ ...sample, jsonText: 3 as never })).toThrow('Composite presentation sources must be strings');
});
