/*
 * Checks with random decks that a save rewrites just the edited slides and keeps the author's
 * spelling elsewhere. Generators draw the pieces of a deck, slideJson and slideWords spell each
 * slide for the two files, and open writes both to disk and starts a session on them. The test
 * edits and saves in turn, keeps the files of each applied step, and then walks through them
 * backwards with undo and forwards with redo. The session and its folder are module variables
 * shared with the hooks, so open closes the earlier session before it replaces the files.
 */
import { mkdir, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { theme } from '@velmora/core/scene/made-slides';
import {
  type Arbitrary,
  array,
  assert,
  asyncProperty,
  boolean,
  constantFrom,
  nat,
  record,
  shuffledSubarray,
  uniqueArray,
} from 'fast-check';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { DocumentHost } from '../../documents/document-host.ts';
import { EditingSession } from './session.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * Host and session both report here, and the check after the test turns a background error into a
 * failure even when the assertions passed.
 */
const report = vi.fn();

let home: string;
let session: EditingSession | undefined;

beforeEach(async () => {
  // The system's temporary folder can itself be a symbolic link, as on macOS, so paths are built
  // on its real location.
  home = await realpath(await mkdtemp(join(tmpdir(), 'spelling-')));
});
afterEach(async () => {
  // The session closes before its folder is removed. The check of the reports comes last, so that
  // a failure there doesn't skip the cleanup.
  await session?.close({ discard: true });
  session = undefined;
  await rm(home, { recursive: true, force: true });
  expect(report.mock.calls).toEqual([]);
});

interface Files {
  readonly json: string;
  readonly markdown: string;
}

/**
 * Runs once for each generated deck and again at the end of a run. The presentation folder is
 * emptied each time, while the state directory beside it stays until the test is over.
 */
async function open({ json, markdown }: Files): Promise<EditingSession> {
  await session?.close({ discard: true });
  const root = join(home, 'talk');
  await rm(root, { recursive: true, force: true });
  await mkdir(root);
  await writeFile(join(root, 'presentation.velc'), json);
  await writeFile(join(root, 'slides.md'), markdown);
  const host = await DocumentHost.open(root, {
    stateDirectory: join(home, 'state'),
    // The same theme answers for whatever key is asked, so "paper" needs no theme files.
    resolveTheme: async () => ({ theme, revision: '1' }),
    onBackgroundError: report,
    autosaveDelay: 60_000,
  });
  session = await EditingSession.open(host, 'session', {
    seal: async () => undefined,
    published: () => undefined,
    updated: () => undefined,
    replaced: () => undefined,
    report,
  });
  return session;
}

/**
 * Reads the files back from disk, so the comparison is about what was really written. "unchanged"
 * is a good answer too: the first save follows directly on opening.
 */
const saved = async ({ host }: EditingSession): Promise<Files> => {
  const answer = await host.save();
  expect(['saved', 'unchanged'], JSON.stringify(answer)).toContain(answer.status);
  return {
    json: await readFile(join(home, 'talk', 'presentation.velc'), 'utf8'),
    markdown: await readFile(join(home, 'talk', 'slides.md'), 'utf8'),
  };
};

// What authors write

const frame = '{"y": 1e2, "x": 100.0, "width":600, "height" : 200 }';
/**
 * Spellings that a plain JSON writer would not give back: 1e2, 300.00, uneven spaces, a line break
 * between members, and an escaped letter that reads as "star". Ids that have an entry in WORDS
 * must stay in plain quotes, since slideWords searches this raw text for them.
 */
const OBJECTS = [
  '"logo"',
  `{ "type": "text", "id": "note", "frame": ${frame}, "opacity": 1 }`,
  `{"id":"card", "frame":${frame}, "fill":"#26d", "shape-type":"rectangle", "type":"shape"}`,
  `{"id":"sums","type":"table","frame":{"x":0,"y":0},\n"column-widths":[300, 300.00]}`,
  `{"id":"pie","type":"chart","chart-type":"pie","frame":${frame}}`,
  `{"id":"odd","type":"shape","frame":${frame},"lost":true}`,
  `{"id":"\\u0073tar","type":"shape","shape-type":"star","frame":${frame},"rotation":0.12345678}`,
];
/**
 * Drawn independently of the objects, so the step may animate "note" on a slide that has no such
 * object.
 */
const MEMBERS = [
  '"skipped": false',
  '"scheme" :"dark"',
  '"background": {"fill":"#FFF"}',
  '"mood": ["calm"]',
  '"steps":[ {"effects":{"note":{"effect":"fade","type":"exit"}},"id":"out","min-duration":0} ]',
  '"transition":{"duration":1.0,"type":"dissolve"}',
];
/**
 * Markdown by object id, in forms that have an equally valid other spelling, such as underlined
 * headings, `1)` lists, `~~~` fences and tables with uneven dashes. An empty text is among them.
 */
const WORDS: Readonly<Record<string, readonly string[]>> = {
  title: ['__Hello__ *you*', 'Hello\n=====', '* one\n* two', '', 'a\\\nb  \nc', '\n\nLate', '&amp; &copy;'],
  note: ['1) one\n1) two', '~~~\nx\n~~~', '[a]\n\n[a]: https://example.org', '<b>b</b>', '- - a', 'a <!-- id: p -->'],
  card: ['+ x\n\n\n+ y', '***\n\ntext', '`` a ``'],
  grid: ['|  | A |\n|---|:-:|\n| 1 |   |', '| a |\n| - |\n| b\\|c |\n'],
  sums: ['|  | A |\n|---|:-:|\n| 1 |   |', 'a|b\n-|-\n1,000|2', '| x |\n|:--|'],
  pie: ['|  | A |\n|--|--:|\n| x | 1 000.50 |\n|y|2|'],
};
const NOTES = ['_Wait_ for it', 'N\n\n\n\nM', '* * *'];
const GAPS = ['\n', '\n\n', '\n \n\n\n', '\n\t\n'];

/**
 * A shuffled subarray takes each entry at most once, so neither an object id nor a member is
 * repeated within a slide.
 */
const slide = record({
  objects: shuffledSubarray(OBJECTS),
  members: shuffledSubarray(MEMBERS),
  words: shuffledSubarray([...Object.keys(WORDS), 'notes']),
  pick: nat(20),
  gaps: array(constantFrom(...GAPS), { minLength: 3, maxLength: 3 }),
});
type Slide = typeof slide extends Arbitrary<infer Value> ? Value : never;

function slideJson(id: string, { objects, members }: Slide): string {
  const list = objects.length > 0 ? [`"objects":[\n   ${objects.join(' ,\n   ')} ]`] : [];
  return `"${id}" : {${[...members, '"layout":"plain"', ...list].join(', ')} }`;
}

function slideWords(id: string, { objects, words, pick, gaps }: Slide): string {
  // Title, grid and notes are written without a matching entry in the objects. Any other name
  // needs its object, or the block would belong to nothing on the slide.
  const has = (name: string) =>
    name === 'title' || name === 'grid' || name === 'notes' || objects.some((each) => each.includes(`"${name}"`));
  const blocks = words.filter(has).map((name, index) => {
    // The pick wraps around each list: 9 takes the third of the seven titles (9 % 7 = 2) and the
    // first of the three notes (9 % 3 = 0).
    const choice = name === 'notes' ? NOTES : WORDS[name]!;
    const marker = name === 'notes' ? '<!--notes-->' : `<!-- text:  ${name} -->  `;
    return `${gaps[(index + 1) % 3]}${marker}${gaps[index % 3]}${choice[pick % choice.length]}`;
  });
  return `<!--slide: ${id}-->${blocks.join('') || '\n'}`;
}

/**
 * Front lines are unique because a repeated key would make the YAML invalid.
 */
const deck = record({
  slides: array(slide, { minLength: 2, maxLength: 4 }),
  front: uniqueArray(constantFrom('tags: [a,  b]', '# ours', 'footer:   Sales # new', 'x:\n  - 1'), { maxLength: 3 }),
  section: constantFrom('', '<!--section: one-->\n\n#   One #'),
  gap: constantFrom(...GAPS),
  end: constantFrom('', '\n', '\n\n  \n'),
  isWindows: boolean(),
});

/**
 * The position of the step goes into new ids and words, so that two inserts don't claim the same
 * id and a second setText really changes something.
 */
type Edit = (slideId: string, at: number) => OperationRecord;
const EDITS: readonly Edit[] = [
  (slideId) => ({ type: 'updateSlideProperties', slideId, changes: [{ property: 'scheme', value: 'light' }] }),
  (slideId, at) => ({ type: 'setText', slideId, objectId: 'title', value: `New words ${at}` }),
  (slideId) => ({
    type: 'transformObjects',
    slideId,
    transforms: [{ objectId: 'title', frame: { x: 7, y: 8, width: 90, height: 10 } }],
  }),
  (slideId) => ({ type: 'setSlideLayout', slideIds: [slideId], layout: 'quote' }),
  (slideId, at) => ({ type: 'insertSlide', layout: 'quote', slideId: `new-${at}`, afterSlideId: slideId }),
  (slideId) => ({ type: 'deleteSlides', slideIds: [slideId] }),
];
const edits = array(record({ edit: constantFrom(...EDITS), slide: nat(3) }), { minLength: 1, maxLength: 3 });

test('a save changes what was edited and nothing else, and undo brings the files back', async () => {
  // Draws 15 decks unless SPELLING_RUNS says otherwise; SPELLING_SEED repeats the draws of an
  // earlier run.
  await assert(
    asyncProperty(deck, edits, async ({ slides, front, section, gap, end, isWindows }, steps) => {
      const ids = slides.map((_, index) => `s${index}`);
      const jsons = slides.map((each, index) => slideJson(ids[index]!, each));
      const words = slides.map((each, index) => slideWords(ids[index]!, each));
      const head = `---\nid: '${ID}'\n${front.map((line) => `${line}\n`).join('')}velmora:  "1.0"\n---`;
      const settings = `"id":"${ID}", "velmora": "1.0", "type":"presentation", "later": 1.0e0 }${end}`;
      // The pieces are put together with plain line feeds and converted here, which is why the
      // checks below pass them through this function again.
      const styled = (text: string) => (isWindows ? text.replaceAll('\n', '\r\n') : text);
      const file = (...parts: string[]) => (isWindows ? '\ufeff' : '') + styled(parts.join(''));
      const files = {
        json: file('{\n "theme":"paper", "slides": {', jsons.join(' ,\n\n  '), '},\n   ', settings),
        markdown: file(head, gap, section && section + gap, words.join(gap), end),
      };

      const editing = await open(files);
      // The first save comes before any edit and must give back exactly what was written: opening
      // alone changes nothing.
      const states = [await saved(editing)];
      expect(states).toEqual([files]);
      const edited = new Set<number>();
      for (const [at, { edit, slide: number }] of steps.entries()) {
        // The number wraps around the deck, so 3 means s1 in a deck of two slides.
        const index = number % slides.length;
        const operation = edit(ids[index]!, at);
        const shown = editing.presentation.slides.find(({ id }) => id === ids[index]);
        if (!shown?.objects.some(({ id }) => id === 'title')) continue; // an earlier edit took it away
        const { status } = await editing.mutate({ operation });
        // A step that wasn't applied adds no state, which keeps the states in line with the steps
        // that undo and redo walk through.
        if (status !== 'applied') continue;
        // An insert leaves the slide that it follows as it was, so that slide must still keep its
        // spelling. An index once added stays, since its text may differ from then on.
        if (operation.type !== 'insertSlide') edited.add(index);
        const after = await saved(editing);
        states.push(after);
        // Finds a line feed without a carriage return before it, so words written by an edit have
        // to follow the file's line endings too.
        if (isWindows) expect(after.json + after.markdown).not.toMatch(/(?<!\r)\n/);
        const others = (parts: readonly string[]) => parts.filter((_, each) => !edited.has(each));
        for (const part of [settings, ...others(jsons)]) expect(after.json).toContain(styled(part));
        // White space at the end of a part is left out of the comparison, as it borders on a
        // neighbour that may have been edited or deleted.
        for (const part of [head, section, ...others(words)]) expect(after.markdown).toContain(styled(part.trimEnd()));
      }
      // With states 0, 1 and 2 the document stands at 2, so the undos must give 1 and then 0. The
      // redos below give 1 and 2 again.
      for (const before of states.slice(0, -1).toReversed()) {
        await editing.undo();
        expect(await saved(editing)).toEqual(before);
      }
      for (const after of states.slice(1)) {
        await editing.redo();
        expect(await saved(editing)).toEqual(after);
      }
      // Taken before open is called, which closes this session. The last files, read afresh, must
      // mean the same document.
      const { document } = editing.host.core;
      expect((await open(states.at(-1)!)).host.core.document).toEqual(document);
    }),
    {
      numRuns: Number(process.env.SPELLING_RUNS ?? 15),
      ...(process.env.SPELLING_SEED && { seed: Number(process.env.SPELLING_SEED) }),
    },
  );
}, 120_000);
