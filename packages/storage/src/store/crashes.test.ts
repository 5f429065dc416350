/** Saves of several processes, some of them killed, on real files: nobody ever finds half a save. */
import { chmodSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { isDeepStrictEqual } from 'node:util';
import { runProgram } from '../../../../tests/run-program.ts';
import { test } from '../../../../tests/scratch-folder.ts';
import { isRetryableRead } from '../files/read-errors.ts';
import { createTransactionOwnership } from './journal-owner.ts';
import { stoppingFileSystem } from './stopping-file-system.ts';
import { createPresentationStore } from './store.ts';

/** Each file with its text and its permission bits. */
type Files = Record<string, readonly [text: string, mode: number]>;

/**
 * The four modes differ, so a save that mixes them up or falls back to a default is noticed.
 */
const OLD: Files = {
  'presentation.velc': ['{"old":1}', 0o600],
  'slides.md': ['# Old', 0o664],
  'themes/calm/master.json': ['{"master":"old"}', 0o640],
  'themes/calm/leaving.json': ['{"leaving":1}', 0o604],
};
/**
 * Replaced files keep the mode they had in OLD. `coming.json` had none before and is expected with
 * 0o644.
 */
const NEW: Files = {
  'presentation.velc': ['{"new":1}', 0o600],
  'slides.md': ['# New', 0o664],
  'themes/calm/master.json': ['{"master":"new"}', 0o640],
  'themes/calm/coming.json': ['{"coming":1}', 0o644],
};
/**
 * Leads from OLD to NEW. A null `beforeText` stands for a file that isn't there yet, a null `text`
 * for one that is deleted.
 */
const CHANGES = {
  jsonText: '{"new":1}',
  markdownText: '# New',
  themes: [
    { path: 'themes/calm/master.json', beforeText: '{"master":"old"}', text: '{"master":"new"}' },
    { path: 'themes/calm/coming.json', beforeText: null, text: '{"coming":1}' },
    { path: 'themes/calm/leaving.json', beforeText: '{"leaving":1}', text: null },
  ],
};

/**
 * The paths are absolute, so the programs find these modules wherever their text is run from.
 */
const IMPORTS = `
  import { isRetryableRead } from '${import.meta.dirname}/../files/read-errors.ts';
  import { createTransactionOwnership } from '${import.meta.dirname}/journal-owner.ts';
  import { stoppingFileSystem } from '${import.meta.dirname}/stopping-file-system.ts';
  import { createPresentationStore } from '${import.meta.dirname}/store.ts';
`;

/** Saves in each of the folders, stops the save after as many changes as the folder's name says, and is killed. */
const DYING_PROGRAM = `${IMPORTS}
  const [folder, names, changes] = process.argv.slice(2);
  await Promise.all(names.split(' ').map(async (name) => {
    const place = folder + '/' + name;
    const files = stoppingFileSystem(parseInt(name));
    const ownership = createTransactionOwnership();
    const store = createPresentationStore(files, { stateDirectory: place + '/state', ownership });
    const { token } = await store.read(place + '/talk');
    await Promise.race([store.save(place + '/talk', JSON.parse(changes), token), files.stopped]);
  }));
  process.kill(process.pid, 'SIGKILL');
`;

/** Adds one to the number in both files, many times. */
const COUNTING_PROGRAM = `${IMPORTS}
  const [place, times] = process.argv.slice(2);
  const store = createPresentationStore(stoppingFileSystem(), { stateDirectory: place + '/state' });
  for (let saved = 0; saved < times;) {
    try {
      const { json, token } = await store.read(place + '/talk');
      const next = String(Number(json.text) + 1);
      const { status } = await store.save(place + '/talk', { jsonText: next, markdownText: next }, token);
      if (status === 'saved') saved++;
    } catch (error) {
      if (!isRetryableRead(error)) throw error;
    }
  }
`;

// An undisturbed save comes first: it shows that CHANGES leads to NEW and counts the changes on
// the way, which tells how many places there are to stop at.
test('a save killed after any of its steps was made whole, or not at all', async ({ folder, expect }) => {
  const whole = join(folder, 'whole');
  const files = stoppingFileSystem();
  writeFiles(whole, OLD);
  const { token } = await storeOf(whole, files).read(join(whole, 'talk'));
  await storeOf(whole, files).save(join(whole, 'talk'), CHANGES, token);
  expect(readFiles(whole)).toEqual(NEW);

  // With 3 changes the steps are '1', '2' and '3'. Read and save went through the same `files`, as
  // they do in the dying program, so both count from the same start.
  const steps = Array.from({ length: files.changes() }, (_, step) => `${step + 1}`);
  // `parseInt` in the dying program reads 3 from '3' and from '3-rewritten', so each stop leaves
  // two equal folders: one to reopen as it is, one to edit by hand first.
  const names = [...steps, ...steps.map((step) => `${step}-rewritten`)];
  for (const name of names) writeFiles(join(folder, name), OLD);
  // One process dies for all folders together. A save that rejects would end it before the kill,
  // and the result wouldn't be SIGKILL.
  expect(await runProgram(folder, DYING_PROGRAM, folder, names.join(' '), JSON.stringify(CHANGES))).toBe('SIGKILL');

  const reopened = steps.map(async (step) => {
    const place = join(folder, step);
    // The read has to come before the look at the files, because opening the folder is what
    // settles the dead save. The text it returns then tells which side the other files must be on.
    const { markdown } = await storeOf(place).read(join(place, 'talk'));
    expect.soft(readFiles(place), `after ${step} changes`).toEqual(markdown.text === '# New' ? NEW : OLD);
    expect.soft(leftInWorkspace(place), `after ${step} changes`).toEqual([]);
  });
  const rewritten = steps.map(async (step) => {
    const place = join(folder, `${step}-rewritten`);
    const found = readFiles(place);
    // A folder caught halfway is left out here: the hand edit is tried just where the files
    // already agree with one side.
    if (![OLD, NEW].some((side) => isDeepStrictEqual(found, side))) return 'between two changes';
    writeFileSync(join(place, 'talk/slides.md'), '# By hand');
    const { markdown, token } = await storeOf(place).read(join(place, 'talk'));
    expect.soft(markdown.text, place).toBe('# By hand');
    // Settling the dead save must not write over the hand edit or move the other files to the
    // other side. The mode is still 0o664, since writing to an existing file keeps it.
    expect.soft(readFiles(place), place).toEqual({ ...found, 'slides.md': ['# By hand', 0o664] });
    // A further save must get through, so the dead one blocks nothing.
    return (await storeOf(place).save(join(place, 'talk'), { markdownText: '# On' }, token)).status;
  });
  await Promise.all(reopened);
  // Comparing sets demands that both results occur and no third one does, so the stops must have
  // fallen between two changes as well as outside them.
  expect(new Set(await Promise.all(rewritten))).toEqual(new Set(['saved', 'between two changes']));
});

test('processes that save at once lose no save, and readers see no half', async ({ folder, expect }) => {
  writeFiles(folder, { 'presentation.velc': ['0', 0o644], 'slides.md': ['0', 0o644] });
  const times = 10;
  const exits: unknown[] = [];
  const counting = [1, 2].map(async () => exits.push(await runProgram(folder, COUNTING_PROGRAM, folder, `${times}`)));
  const seen = new Set<string>();
  // Reads go on until both processes have ended; each `await` lets their results arrive in
  // `exits`.
  while (exits.length < counting.length) {
    try {
      const { json, markdown } = await storeOf(folder).read(join(folder, 'talk'));
      // The programs write the same number to both files, so two different ones would be half a
      // save.
      expect(markdown.text).toBe(json.text);
      seen.add(json.text);
    } catch (error) {
      // A read that runs into a save may fail for the moment, and the next round tries again.
      // Other errors end the test.
      if (!isRetryableRead(error)) throw error;
    }
  }
  expect(exits).toEqual([0, 0]);
  // Two processes with 10 counted saves each make 20. A save that wrote over another one's number
  // would leave less.
  expect(readFiles(folder)['slides.md']).toEqual([`${2 * times}`, 0o644]);
  // Start and end alone would give two numbers, so a third proves that reads fell between the
  // saves.
  expect(seen.size).toBeGreaterThan(2);
});

/**
 * Each store gets its own ownership, so it doesn't know the journals of other stores in this
 * process and has to judge them as a stranger would. The state lies beside `talk`, out of sight of
 * `readFiles`.
 */
function storeOf(place: string, files = stoppingFileSystem()) {
  const ownership = createTransactionOwnership();
  return createPresentationStore(files, { stateDirectory: join(place, 'state'), ownership });
}

/**
 * The mode is set in a step of its own, because the umask cuts a mode given at creation: under
 * 022, 0o664 would become 0o644.
 */
function writeFiles(place: string, files: Files): void {
  for (const [name, [text, mode]] of Object.entries(files)) {
    const path = join(place, 'talk', name);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, text);
    chmodSync(path, mode);
  }
}

/** All files but hidden ones: new bytes that never got their name lie beside it for a while. */
function readFiles(place: string): Files {
  const names = readdirSync(join(place, 'talk'), { recursive: true, encoding: 'utf8' });
  // A dot at the start of any part of the path hides the file, so the contents of hidden folders
  // drop out too.
  const files = names.filter((name) => !/(^|\/)\./.test(name) && statSync(join(place, 'talk', name)).isFile());
  return Object.fromEntries(
    files.map((name) => {
      const path = join(place, 'talk', name);
      // The mask removes the file type: 0o100644 becomes 0o644.
      return [name, [readFileSync(path, 'utf8'), statSync(path).mode & 0o777]];
    }),
  );
}

/** Journals and the folders of transactions. */
function leftInWorkspace(place: string): string[] {
  // The names are relative paths, so files inside a folder with `save` in its name are listed too.
  const names = readdirSync(join(place, 'state'), { recursive: true, encoding: 'utf8' });
  return names.filter((name) => name.includes('save'));
}
