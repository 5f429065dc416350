/**
 * An author types, deletes, undoes and saves, while a program that has read `slides.md` some time ago writes it back with
 * another word of its own. Whatever the order, each word that nobody took away stands once, in the window and in the file.
 */
import { mkdir, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { EMPTY_SELECTION } from '@velmora/core/edits/selection';
import { theme } from '@velmora/core/scene/made-slides';
import { sha256 } from '@velmora/storage/files/digests';
import { FileBytes } from '@velmora/storage/files/file-bytes';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { PairObservation } from '@velmora/storage/store/types';
import { array, assert, asyncProperty, constantFrom, nat, record } from 'fast-check';
import { expect, test } from 'vitest';
import { applyCheckedUpdate, copySharedDocument } from '../../shared/document/crdt.ts';
import { elementRegistry } from '../../shared/document/element-registry.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { applyWindowUpdate } from '../../shared/document/window-updates.ts';
import { SessionHistory } from '../history/session-history.ts';
import { DocumentHost } from './document-host.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * `zz0` is the program's word. It counts up with each write, while the author's words begin with
 * `q`.
 */
const SLIDES = { a: 'First', b: 'Second zz0', c: 'Third' };
const JSON_TEXT = JSON.stringify({
  velmora: '1.0',
  type: 'presentation',
  id: ID,
  theme: 'paper',
  slides: Object.fromEntries(Object.keys(SLIDES).map((id) => [id, { layout: 'plain' }])),
});
const PAGES = Object.entries(SLIDES).map(([id, title]) => `<!-- slide: ${id} -->\n\n<!-- text: title -->\n${title}\n`);
const MARKDOWN_TEXT = `---\nvelmora: "1.0"\nid: "${ID}"\n---\n\n${PAGES.join('\n')}`;

/**
 * One turn of the event loop, the unit in which the slow drive and the 'wait' turns are measured.
 */
const tick = () => new Promise<void>((resolve) => setImmediate(resolve));

/** A drive that holds these two files, and takes its time. */
function slowFiles() {
  // Shared with the test: the program writes by assigning to `files.markdownText`, past the store
  // and its token.
  const files = { jsonText: JSON_TEXT, markdownText: MARKDOWN_TEXT };
  const stats = { mtimeNs: 0n, ctimeNs: 0n };
  const member = (text: string) =>
    ({ status: 'present', text, bytes: FileBytes.ofText(text), sha256: sha256(text), stats }) as const;
  const look = (root: string) => {
    const [json, markdown] = [member(files.jsonText), member(files.markdownText)];
    const [jsonPath, markdownPath] = [join(root, 'presentation.velc'), join(root, 'slides.md')];
    // The token is made of both digests, so it changes exactly when a text does; the times in
    // `stats` stay the same and tell nothing.
    return { root, jsonPath, markdownPath, json, markdown, token: `${json.sha256} ${markdown.sha256}` };
  };
  const disk: PresentationStore = {
    // Waits before looking and again before answering, so that the file can change in between and
    // the answer is old when it arrives.
    observe: async (root) =>
      tick()
        .then(() => look(root))
        .finally(tick),
    read: async (root) => look(root),
    recover: async () => 'none',
    async save(root, changes, token) {
      await tick();
      // Compared after the wait: if the program has written since the host last looked, nothing is
      // written and the host gets what stands there now.
      const seen = look(root);
      if (seen.token !== token) {
        const paths = { root, json: seen.jsonPath, markdown: seen.markdownPath };
        return { status: 'conflict', observation: { ...seen, paths } as unknown as PairObservation };
      }
      // A file that isn't among the changes keeps its text.
      const { jsonText = files.jsonText, markdownText = files.markdownText } = changes;
      Object.assign(files, { jsonText: String(jsonText), markdownText: String(markdownText) });
      return { status: 'saved', snapshot: look(root) };
    },
  };
  return { files, disk };
}

/**
 * Opens a host with a window beside it, whose copy of the document is joined by two queues.
 * `typed` goes to the host with `send`, `changes` comes back with `receive`; between those calls
 * the two differ, as they do over a slow connection.
 */
async function openedBeside(root: string) {
  const { files, disk } = slowFiles();
  const host = await DocumentHost.open(root, {
    disk,
    stateDirectory: join(root, '../state'),
    resolveTheme: async () => ({ theme, revision: '1' }),
    // No watcher reports the program's writes, and autosave is put off far beyond the test, so the
    // host looks and saves when a turn says so.
    watcherFactory: () => ({ prepare: async () => undefined, close: async () => undefined }),
    autosaveDelay: 1e9,
  });
  const { doc } = host.handles;
  const document = () => host.core.document;
  const history = new SessionHistory({ doc, session: 'session', document, selection: () => EMPTY_SELECTION });

  // The window has a copy of the document: what is typed there and what changed here cross on their way.
  const copy = copySharedDocument(doc);
  const typed: { readonly act: string; readonly update: Uint8Array }[] = [];
  const changes: Uint8Array[] = [];
  /** What the author did, by step. */
  const acts = new Map<string, string>();
  let act = '';
  // What `receive` applies has the origin 'host' and isn't queued, or it would go back to where it
  // came from.
  copy.on('update', (update: Uint8Array, origin: unknown) => origin === 'author' && typed.push({ act, update }));
  // What `send` applies came from the copy and needn't return there, so updates of that origin are
  // left out.
  host.core.onUpdate((update, { origin }) => void (origin !== ORIGINS.historyMirror && changes.push(update)));
  const send = () => {
    for (const { act: key, update } of typed.splice(0)) {
      const take = () => applyWindowUpdate(doc, update, ORIGINS.historyMirror);
      // The act is the key of the step. All letters of a word are written under the same act, so
      // they can be undone together, and `acts` tells later which act a step was.
      acts.set(history.record({ name: 'Typing', key, isTyping: true }, take).step!, key);
    }
  };
  const receive = () => {
    for (const update of changes.splice(0)) applyCheckedUpdate(copy, update, 'host');
  };
  // When the host asks the window to pause, what is still queued is handed over first.
  host.window.join({ pause: async () => (send(), () => undefined) });

  const textOf = (slideId: string) => {
    const registry = elementRegistry(copy, slideId);
    return registry.words(registry.text.get('title')!);
  };
  return {
    files,
    host,
    send,
    receive,
    words: () => Object.keys(SLIDES).map((id) => [textOf(id), String(textOf(id))] as const),
    write(does: string, change: () => void) {
      act = does;
      copy.transact(change, 'author');
    },
    /** What was taken back; nothing when only the program's changes are left. */
    undo() {
      // What was typed last must be in the history before it can be taken back.
      send();
      // Without a step of the author's own, an undo would reach the program's changes, for which
      // the test expects nothing.
      if (!history.steps('undo').some(({ id }) => acts.has(id))) return undefined;
      const { step } = history.turn('undo')!;
      receive();
      // A step that isn't the author's gives words that no entry of `done` equals, so the
      // comparison with `done` fails.
      return acts.get(step) ?? 'what the program did';
    },
    async close() {
      history.destroy();
      await host.close({ discard: true });
    },
  };
}

const OFTEN = ['letter', 'letter', 'letter', 'word', 'write', 'send', 'receive', 'wait', 'wait'] as const;
/**
 * Of 24 entries 18 are the frequent kinds: a letter has six, a deletion or an undo one each.
 * `value` is 0, 1 or 2, and each kind reads it in its own way.
 */
const turn = record({
  kind: constantFrom(...OFTEN, ...OFTEN, 'save', 'save', 'look', 'read', 'delete', 'undo'),
  value: nat(2),
});
type Turn = typeof turn extends { generate: (...given: never[]) => { value: infer Value } } ? Value : never;

/**
 * Plays the turns and returns the words that should stand beside those found in the window and in
 * the file. `standing` holds the author's words that should be there; `done` holds the acts in
 * order, the last one being what an undo must take back.
 */
async function wordsAfter(turns: readonly Turn[], root: string) {
  const { files, host, send, receive, words, write, undo, close } = await openedBeside(root);
  const standing = new Set<string>();
  const done: string[] = [];
  const running: Promise<unknown>[] = [];
  // `left` is what is still to be typed of word number `count`. `read` is the text as the program
  // last saw it, which may be older than the file.
  let [count, left, program, read] = [0, '', 0, files.markdownText];
  // The closing `x` keeps one word from being part of another: `q1` would be found in `q11`, but
  // `q1x` isn't in `q11x`.
  const word = () => `q${count}x`;
  /** Types on, or begins a word: before the others of its slide, or behind them. */
  const type = (letters: number, value: number) => {
    if (left === '') {
      count += 1;
      left = word();
      standing.add(left);
      done.push(left);
    }
    // For `q1x` typed letter by letter, the first call has next `q` and begun empty, so a word
    // starts; the second has next `1` and begun `q`, and writes behind the `q` that no further
    // letter follows. Changes received in between may have moved it, so the place is searched anew
    // each time.
    const [next, begun] = [left.slice(0, letters), word().slice(0, -left.length)];
    const isFirst = value === 0;
    write(word(), () => {
      // Words take the slides in turn: number 1 goes to the second slide, beside the program's
      // word.
      const [text, said] = words()[count % 3]!;
      const place = isFirst ? said.search(/\S/) : said.length;
      if (begun === '') text.insert(place, isFirst ? `${next} ` : ` ${next}`);
      else text.insert(said.search(new RegExp(`${begun}(?!\\w)`)) + begun.length, next);
    });
    left = left.slice(letters);
  };
  // The 0 has no effect, as the place matters only for a word's first letter.
  const finish = () => left !== '' && type(left.length, 0);
  try {
    // Saves and looks are started and not awaited, so that later turns fall into the middle of
    // them. A wait lasts 1, 13 or 25 ticks.
    for (const { kind, value } of turns) {
      if (kind === 'letter') type(1, value);
      else if (kind === 'word') type(9, value);
      else if (kind === 'send') send();
      else if (kind === 'receive') receive();
      else if (kind === 'wait') for (let ticks = value * 12; ticks >= 0; ticks--) await tick();
      else if (kind === 'save') running.push(host.save());
      else if (kind === 'look') running.push(host.refreshExternalFromDisk());
      else if (kind === 'read') read = files.markdownText;
      else if (kind === 'write') {
        program += 1;
        // Changes the text that was read, not the one that stands there: whatever was saved since
        // 'read' is missing from what is written back, and must survive all the same.
        files.markdownText = read = read.replace(/zz\d+/, `zz${program}`);
        if (value > 0) running.push(host.refreshExternalFromDisk());
      } else if (kind === 'delete') {
        // Only whole words are in `standing`, so a half-typed one is completed before a deletion
        // or an undo.
        finish();
        // One of the three oldest words; with fewer there the turn may do nothing.
        const gone = [...standing][value];
        if (gone === undefined) continue;
        const [text, said] = words().find(([, each]) => each.includes(gone))!;
        write(`without ${gone}`, () => text.delete(said.indexOf(gone), gone.length));
        standing.delete(gone);
        done.push(`without ${gone}`);
      } else {
        finish();
        const undone = undo();
        if (undone === undefined) continue;
        expect(undone).toBe(done.pop());
        // Undoing a deletion brings its word back; undoing typing takes the word away.
        if (undone.startsWith('without ')) standing.add(undone.slice('without '.length));
        else standing.delete(undone);
      }
    }
    // The order brings both sides together: everything typed reaches the host, the program's last
    // write is read, the result is saved, and the window receives it last.
    finish();
    await Promise.all(running);
    send();
    await host.refreshExternalFromDisk();
    await host.save();
    receive();
    // Sorted, because the place of a word doesn't matter here, and kept as a list, so that a word
    // standing twice is noticed.
    const found = (text: string) => text.match(/\b(?:q|zz)\d\w*/g)!.toSorted();
    const window = words().map(([, said]) => said);
    return {
      expected: [...standing, `zz${program}`].toSorted(),
      window: found(window.join('\n')),
      file: found(files.markdownText),
    };
  } finally {
    await close();
  }
}

test('every word of an author and of a program that writes the same file stands once', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'beside-')));
  const root = join(home, 'talk');
  await mkdir(root);
  const inAnyOrder = asyncProperty(array(turn, { minLength: 10, maxLength: 40 }), async (turns) => {
    const { expected, window, file } = await wordsAfter(turns, root);
    expect({ window, file }).toEqual({ window: expected, file: expected });
  });
  // The fixed seed gives the same 60 sequences on each run; the two variables ask for more or for
  // others.
  const { BESIDE_RUNS = 60, BESIDE_SEED = 1 } = process.env;
  await assert(inAnyOrder, { numRuns: Number(BESIDE_RUNS), seed: Number(BESIDE_SEED) });
  await rm(home, { recursive: true, force: true });
}, 600_000);
