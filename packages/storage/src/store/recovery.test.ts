/** Journals that were left behind, each found by another process than the one that wrote it. */
import { mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { test } from '../../../../tests/scratch-folder.ts';
import { createTransactionOwnership } from './journal-owner.ts';
import { stoppingFileSystem } from './stopping-file-system.ts';
import { createPresentationStore, type StoreOptions } from './store.ts';
import type { StoreFileSystem, TransactionOwnership } from './types.ts';

const MASTER = 'themes/calm/master.json';
const OLD = { 'presentation.velc': 'old json', 'slides.md': 'old slides', [MASTER]: 'old master' };
const NEW = { 'presentation.velc': 'new json', 'slides.md': 'new slides', [MASTER]: 'new master' };

/**
 * Writes only the files named and leaves the others as they are, so a test can lay a half-finished
 * save over the old files.
 */
function write(root: string, files: Partial<typeof OLD>): void {
  for (const [name, text] of Object.entries(files)) {
    mkdirSync(dirname(join(root, name)), { recursive: true });
    writeFileSync(join(root, name), text);
  }
}

function filesIn(root: string): Record<string, string> {
  return Object.fromEntries(Object.keys(OLD).map((name) => [name, readFileSync(join(root, name), 'utf8')]));
}

/** Begins a save that stops once its journal stands, and tells who it was. */
async function interruptedSave(folder: string) {
  const root = join(folder, 'talk');
  write(root, OLD);
  // The save stops before any member has changed. How far it got is played afterwards by writing
  // files into the folder.
  const files = stoppingFileSystem('renameSync');
  const store = createPresentationStore(files, {
    stateDirectory: join(folder, 'state'),
    ownership: createTransactionOwnership(),
  });
  const { token } = await store.read(root);
  const themes = [{ path: MASTER, beforeText: OLD[MASTER], text: NEW[MASTER] }];
  const changes = { jsonText: NEW['presentation.velc'], markdownText: NEW['slides.md'], themes };
  // The save isn't awaited, since it is meant to stay unfinished; `stopped` tells when the journal
  // can be looked at.
  void store.save(root, changes, token);
  await files.stopped;
  const [workspace] = readdirSync(join(folder, 'state/tvq'));
  return { root, workspace: join(folder, 'state/tvq', workspace!) };
}

/**
 * A store as another process would have it. The save was begun by this very test process, so the
 * owner is reported as dead and without a start time; otherwise recovery would leave the journal
 * alone. Options come last, so an `ownership` given there replaces this one whole.
 */
function laterStore(folder: string, options: StoreOptions = {}, files: StoreFileSystem = stoppingFileSystem()) {
  const dead = { probe: async () => 'dead' as const, processStart: async () => null };
  const ownership = { ...createTransactionOwnership(), ...dead };
  return createPresentationStore(files, {
    stateDirectory: join(folder, 'state'),
    ownership,
    ...options,
  });
}

/**
 * The hyphen matters: save.json lies in the same folder and must not be taken for the transaction.
 */
const transactionIn = (workspace: string) =>
  join(
    workspace,
    readdirSync(workspace).find((name) => name.startsWith('save-'))!,
  );

// Each row has what the save did, the files written over the old ones, the answer, and the files
// afterwards. "ned slides" counts as torn: "ne" is from the new text and "d slides" from the old
// one, so the staged text may replace it. "by hand, and longer" has 19 characters where both
// versions have 10, so it can't be a mix of them. As the other two members are both new, the edit
// came after the save and is kept.
test.concurrent.for<[string, Partial<typeof OLD>, string, Record<string, string>]>([
  ['had changed nothing', {}, 'aborted', OLD],
  ['had changed everything', NEW, 'finalized', NEW],
  ['had begun', { 'presentation.velc': 'new json' }, 'rolled-forward', NEW],
  ['tore a file', { 'slides.md': 'ned slides' }, 'rolled-forward', NEW],
  [
    'was followed by an edit',
    { ...NEW, 'slides.md': 'by hand, and longer' },
    'quarantined',
    { ...NEW, 'slides.md': 'by hand, and longer' },
  ],
])('a save that %s', async ([, found, answer, files], { folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  write(root, found);
  expect(await laterStore(folder).recover(root)).toBe(answer);
  expect(filesIn(root)).toEqual(files);
  expect(readdirSync(workspace).includes('save.json')).toBe(false);
  // A second call finds no journal, so the first one has settled the save for good.
  expect(await laterStore(folder).recover(root)).toBe('none');
});

test.concurrent('what was set aside goes after a month, once the presentation is read whole', async ({
  folder,
  expect,
}) => {
  const { root, workspace } = await interruptedSave(folder);
  write(root, { ...NEW, 'slides.md': 'by hand, and longer' });
  const files = stoppingFileSystem();
  const storeAfter = (days: number) =>
    laterStore(
      folder,
      {},
      {
        ...files,
        // A program can't set a file's change time, so the age is feigned here: only entries set
        // aside look older, by whole days in milliseconds.
        lstat: async (path) => {
          const stats = await files.lstat(path);
          return basename(path).startsWith('aside-')
            ? { ...stats, ctimeMs: stats.ctimeMs - BigInt(days * 86_400_000) }
            : stats;
        },
      },
    );
  // Nothing has recovered the save yet, so this read does that first and sets its remains aside;
  // at 29 days they are still too young to go.
  await storeAfter(29).read(root);
  expect(readdirSync(workspace)).toHaveLength(3);
  renameSync(join(root, 'slides.md'), join(folder, 'slides.md'));
  // They are old enough now, but the read fails for want of the slides, and a failed read must
  // remove nothing.
  await expect(storeAfter(31).read(root)).rejects.toThrow('has no “slides.md”');
  expect(readdirSync(workspace)).toHaveLength(3);
  renameSync(join(folder, 'slides.md'), join(root, 'slides.md'));
  await storeAfter(31).read(root);
  expect(readdirSync(workspace)).toEqual([]);
});

test.concurrent('an edit between two halves of a save is nobody’s to write over', async ({ folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  // The JSON is new and the master still old, so the members besides the edit share no side. The
  // edit then can't be placed before or after the save, and recovery refuses instead of choosing.
  const found = { ...OLD, 'presentation.velc': 'new json', 'slides.md': 'by hand, and longer' };
  write(root, found);
  await expect(laterStore(folder).read(root)).rejects.toThrow('Presentation member slides.md has an unknown hash');
  expect(filesIn(root)).toEqual(found);
  // A store that may not recover reads the mixed files as they stand and leaves the journal for
  // one that may.
  const reading = laterStore(folder, { mayRecover: () => false });
  expect((await reading.read(root)).json.text).toBe('new json');
  expect(await reading.recover(root)).toBe('none');
  expect(readdirSync(workspace)).toContain('save.json');
});

test.concurrent('a save that its author saw fail is undone, even if it was through', async ({ folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  write(root, NEW);
  // This is the rename by which a refused save is marked. Without it, members that are all new
  // would end as "finalized"; with it the new side is ruled out, and the old bytes come from the
  // backups.
  renameSync(join(transactionIn(workspace), 'staging'), join(transactionIn(workspace), 'discarded'));
  expect(await laterStore(folder).recover(root)).toBe('rolled-back');
  expect(filesIn(root)).toEqual(OLD);
});

test.concurrent('a damaged stage counts as lost, and the save is undone', async ({ folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  write(root, { 'presentation.velc': 'new json' });
  // The cut text no longer has the hash that the journal names, and the slides themselves are
  // still old, so their new bytes exist nowhere. With one member lacking its new side, all go back
  // to the old one.
  writeFileSync(join(transactionIn(workspace), 'slides.new'), 'new sl');
  expect(await laterStore(folder).recover(root)).toBe('rolled-back');
  expect(filesIn(root)).toEqual(OLD);
});

test.concurrent('the journal is found although the drive got another number', async ({ folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  write(root, { 'presentation.velc': 'new json' });
  // Only the digits at the front of the workspace's name change, so the journal no longer lies
  // under the name it was written to.
  renameSync(workspace, join(dirname(workspace), basename(workspace).replace(/^\d+/, '99')));
  expect(await laterStore(folder).recover(root)).toBe('rolled-forward');
});

test.concurrent('a journal whose owner may live is left alone', async ({ folder, expect }) => {
  const { root, workspace } = await interruptedSave(folder);
  const journal = readFileSync(join(workspace, 'save.json'), 'utf8');
  const { ownerBorn } = JSON.parse(journal) as { ownerBorn: number };
  const told: unknown[] = [];
  const store = (ownership: Partial<TransactionOwnership>) =>
    laterStore(folder, {
      ownership: { ...createTransactionOwnership(), ...ownership },
      // Throwing here shows that a failing log doesn't alter the answers expected below.
      onDiagnostic({ detail }) {
        told.push(detail.processAlive);
        throw new Error('a log that fails');
      },
    });
  // The socket of the stopped save is still open in this very process.
  const answers = [
    store({}).read(root),
    store({ probe: async () => 'indeterminate' }).read(root),
    store({ probe: async () => 'dead', processStart: async () => ownerBorn + 1000 }).read(root),
  ].map((reading) => reading.catch((error: Error) => error.message));
  // The first store probes for real and reaches the open socket. The second can't tell. The third
  // finds no endpoint, but a process whose start is 1000 ms off the recorded one still passes for
  // the owner.
  expect(await Promise.all(answers)).toEqual([
    expect.stringMatching(/^Another process is saving this presentation/),
    expect.stringMatching(/ownership could not be determined$/),
    expect.stringMatching(/its transaction endpoint is gone but the process appears alive$/),
  ]);
  // The owner is reported as alive or unknown, never as dead, and the journal must stay as it was
  // to the letter.
  expect(new Set(told)).toEqual(new Set([null, true]));
  expect(readFileSync(join(workspace, 'save.json'), 'utf8')).toBe(journal);

  // Its number has passed to another process since.
  const reused = store({ probe: async () => 'dead', processStart: async () => ownerBorn + 60_000 });
  // A start 60,000 ms off belongs to a different process, so the owner is gone. The save had
  // changed no member, hence "aborted".
  expect(await reused.recover(root)).toBe('aborted');
});
