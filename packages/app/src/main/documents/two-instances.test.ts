/** Two instances of the application have one folder open, and know nothing of each other. */
import { mkdtemp, readdir, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import { theme } from '@velmora/core/scene/made-slides';
import { expect, onTestFinished, test, vi } from 'vitest';
import { SharedElement } from '../../shared/document/crdt.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { cellTexts } from '../../shared/document/tables/grid.ts';
import { SessionHistory } from '../history/session-history.ts';
import { DocumentHost } from './document-host.ts';

/**
 * Stands in both files of a presentation, and in the first test it also names the state
 * directories beside the folder.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const grid = '| a | b |\n| --- | --- |\n| 1 | 2 |';

// Both hosts run in this process, but each has its own document and state directory. One learns of
// the other's words only through the files in `home`.
test('what both type at the same time stands in the files and in both, and then they are at rest', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'two-')));
  const table = { id: 'grid', type: 'table', frame: { x: 0, y: 0 }, 'column-widths': [10, 10] };
  const slides = { one: { layout: 'plain' }, two: { layout: 'plain', objects: [table] } };
  await writeFile(
    join(home, 'presentation.velc'),
    JSON.stringify({ velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides }),
  );
  await writeFile(
    join(home, 'slides.md'),
    `---\nvelmora: "1.0"\nid: ${ID}\n---\n\n<!-- slide: one -->\n\n<!-- text: title -->\nWords between those of one and of the other\n\n<!-- slide: two -->\n\n<!-- text: grid -->\n${grid}\n`,
  );
  const onBackgroundError = vi.fn();
  const open = (name: string) =>
    DocumentHost.open(home, {
      stateDirectory: join(home, '..', `${ID}-${name}`),
      resolveTheme: async () => ({ theme, revision: '1' }),
      onBackgroundError,
      autosaveDelay: 10,
    });
  const hosts = await Promise.all([open('first'), open('second')]);
  onTestFinished(async () => {
    for (const host of hosts) await host.close({ discard: true });
    await rm(home, { recursive: true, force: true });
    for (const name of ['first', 'second'])
      await rm(join(home, '..', `${ID}-${name}`), { recursive: true, force: true });
  });

  const typed: string[] = [];
  // Twelve rounds of two words each. Rounds 2, 5, 8 and 11 go into the table on slide two, the
  // other eight into the title on slide one.
  for (let round = 0; round < 12; round++) {
    for (const [index, { handles }] of hosts.entries()) {
      const word = `w${index}n${round}`;
      typed.push(word);
      const isTable = round % 3 === 2;
      const registry = elementRegistry(handles.doc, isTable ? 'two' : 'one');
      const title = registry.text.get('title');
      // The first types after the first letter, the second at the end. Round 0 makes "Ww0n0 ords
      // between …" in one and "… of the other w1n0" in the other, so the original words stay
      // between theirs and each typed word stays in one piece.
      if (title && index === 0) registry.words(title).insert(1, `${word} `);
      else if (title) registry.words(title).insert(registry.words(title).length, ` ${word}`);
      else {
        const children = registry.grid(registry.text.get('grid')!)!.toArray();
        const cells = children.filter((child) => child instanceof SharedElement && child.nodeName === 'cell');
        // The two header cells come first, so 2 + index is the cell with "1" for the first
        // instance and the one with "2" for the second.
        cellTexts([cells[2 + index] as SharedElement])[0]!.insert(0, `${word} `);
      }
    }
    // Four rounds run without a break, so neither can save or take in the other's words meanwhile.
    // The 60 ms after rounds 3, 7 and 11 outlast the autosave delay of 10 ms, which lets saving
    // and typing overlap.
    if (round % 4 === 3) await new Promise((resolve) => setTimeout(resolve, 60));
  }

  const words = () => readFile(join(home, 'slides.md'), 'utf8');
  const shown = () => hosts.map(({ core }) => core.document.slides.map(({ text }) => text));
  // Tried again until it all holds at once: equal slides alone could still be unsaved, and saved
  // files could still lack a word.
  await vi.waitFor(async () => {
    const [ours, theirs] = shown();
    expect(ours).toEqual(theirs);
    expect(hosts.map(({ persistence }) => persistence.state.status)).toEqual(['saved', 'saved']);
    for (const word of typed) expect(await words()).toContain(word);
  }, 15_000);
  // Being equal once isn't enough. If each answered the other's save with one of its own, the text
  // or the ordinals would move within the next half second.
  const [text, ordinals] = [await words(), hosts.map(({ core }) => core.ordinal)];
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect([await words(), hosts.map(({ core }) => core.ordinal)]).toEqual([text, ordinals]);
  expect((await readdir(home)).filter((name) => name.startsWith('.vq-'))).toEqual([]);
  expect(onBackgroundError.mock.calls).toEqual([]);
});

test('what the other one saved is no step of Undo here, and what a script wrote is one', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'two-')));
  const slides = { one: { layout: 'plain' } };
  await writeFile(
    join(home, 'presentation.velc'),
    JSON.stringify({ velmora: '1.0', type: 'presentation', id: ID, theme: 'paper', slides }),
  );
  const file = join(home, 'slides.md');
  await writeFile(file, `---\nvelmora: "1.0"\nid: ${ID}\n---\n\n<!-- slide: one -->\n\n<!-- text: title -->\nWords\n`);
  // Here the state directories lie inside `home`, so removing that one folder clears them too.
  const open = (name: string) =>
    DocumentHost.open(home, {
      stateDirectory: join(home, name),
      resolveTheme: async () => ({ theme, revision: '1' }),
      autosaveDelay: 10,
    });
  const [ours, theirs] = await Promise.all([open('.first'), open('.second')]);
  const selection = () => EMPTY_SELECTION;
  const { doc } = ours.handles;
  // Listens to the first instance's document before anything changes, so a wrongly recorded step
  // would show in its length.
  const history = new SessionHistory({ doc, session: 'session', document: () => ours.core.document, selection });
  onTestFinished(async () => {
    history.destroy();
    for (const host of [ours, theirs]) await host.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  const title = () => ours.core.document.slides[0]!.text.title;

  const registry = elementRegistry(theirs.handles.doc, 'one');
  const words = registry.words(registry.text.get('title')!);
  words.insert(words.length, ' of a colleague');
  // The words have to arrive before the length is looked at, or 0 would prove nothing.
  await vi.waitFor(() => expect(title()).toBe('Words of a colleague'), 5000);
  expect(history.length).toBe(0);

  // Written past both instances, as a script would. The file is read afresh because it already
  // holds the colleague's words, which the replacement has to keep.
  await writeFile(file, (await readFile(file, 'utf8')).replace('Words', 'Sentences'));
  await vi.waitFor(() => expect(title()).toBe('Sentences of a colleague'), 5000);
  // Takes back "Sentences" alone; " of a colleague" stays, as it was never a step here.
  history.turn('undo');
  expect(title()).toBe('Words of a colleague');
});
