/*
 * Runs a real FileDialog, without any page, against a temporary home folder on disk. One set of
 * files is made before all tests and none of them writes to it, so they can share it in any order.
 * Each test opens a dialog in some folder, hands it wishes as a page would, and compares what
 * comes out: chosen paths, a reply for the page, or nothing. The last test asks only where a
 * dialog would begin.
 */
import { mkdir, mkdtemp, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { FileReply, FileWish } from './drawn-questions.ts';
import { FileDialog, startingPoint, type FileDialogRules } from './file-dialog.ts';
import { SAMPLE_WORDS as words } from './sample-words.ts';

let home: string;
let talks: string;

beforeAll(async () => {
  home = await mkdtemp(join(tmpdir(), 'velmora-dialog-'));
  talks = join(home, 'Talks');
  await mkdir(join(talks, 'Drafts'), { recursive: true });
  for (const name of ['a.pdf', 'notes.md', '.hidden']) await writeFile(join(talks, name), name);
  // A link without a target can't be asked for its status, so it must be missing from the entries,
  // as the hidden file is.
  await symlink('/nowhere/at/all', join(talks, 'broken'));
});

afterAll(() => rm(home, { recursive: true, force: true }));

const PDF = [{ name: 'PDF', extensions: ['pdf'] }];

async function openAt(folder: string, rules: Partial<FileDialogRules>): Promise<FileDialog> {
  const places = [{ kind: 'home', name: 'home', path: home }] as const;
  // The given rules are spread last, so they win over these defaults: one file, of any type.
  const dialog = new FileDialog({ chooses: 'files', several: false, filters: [], home, places, words, ...rules });
  await dialog.visit(folder);
  return dialog;
}

/** What the author gets for a wish: paths, or what the dialog shows. */
async function grant(dialog: FileDialog, wish: FileWish): Promise<readonly string[] | FileReply | undefined> {
  let chosen: readonly string[] | undefined;
  const reply = await dialog.grant(wish, (paths) => (chosen = paths));
  // Paths win over a reply. When the dialog neither ends nor has anything to say, this is
  // undefined, which is how tests recognise an ignored wish.
  return chosen ?? reply;
}

test('a folder shows its files, and the way to it begins at home', async () => {
  const { view } = await openAt(talks, {});
  expect(view.entries.map(({ name }) => name).sort()).toEqual(['Drafts', 'a.pdf', 'notes.md']);
  expect(view.trail).toEqual(['home', 'Talks']);
  const pictures = [{ name: 'Images', extensions: ['png'] }];
  const { view: withoutPictures } = await openAt(talks, { filters: pictures });
  expect(withoutPictures.entries.map(({ name }) => name).sort()).toEqual(['Drafts', 'a.pdf']); // so it isn't empty
  expect((await openAt(join(home, 'gone'), {})).view.problem).toBe(words.missing('gone'));
});

// Each name is saved in Talks with the PDF filter. `v1.2` has a dot but no PDF ending, so it gets
// one, while `b.pdf.pdf` loses one of its two. `a` becomes `a.pdf`, which exists, so a question
// comes back. `Drafts` is a folder and is entered. 252 letters and `.pdf` make 256 bytes, one more
// than a name may have.
test.each<[name: string, saved: string | Partial<FileReply>]>([
  ['b', 'b.pdf'],
  ['b.PDF', 'b.PDF'],
  ['b.pdf.pdf', 'b.pdf'],
  ['v1.2', 'v1.2.pdf'],
  ['~/c', '../c.pdf'],
  ['Drafts/d.pdf', 'Drafts/d.pdf'],
  ['a', { replace: expect.objectContaining({ message: words.replaceQuestion('a.pdf') }) }],
  ['Drafts', { folder: expect.objectContaining({ trail: ['home', 'Talks', 'Drafts'] }) }],
  ['..', { folder: expect.objectContaining({ trail: ['home'] }) }],
  ['nowhere/d', { refusal: words.missing('nowhere') }],
  ['x'.repeat(252), { refusal: words.nameTooLong }],
])('saving as %s', async (name, saved) => {
  const dialog = await openAt(talks, { chooses: 'name', filters: PDF });
  const answer = await grant(dialog, { do: 'save', name, filter: 0, replace: false });
  expect(answer).toEqual(typeof saved === 'string' ? [join(talks, saved)] : saved);
});

test('a folder that is saved takes no name that is there already', async () => {
  const dialog = await openAt(talks, { chooses: 'name' });
  // Agreeing to replace makes no difference here: without filters, the refusal comes before
  // `replace` is looked at.
  for (const replace of [false, true]) {
    const wish = { do: 'save', name: 'Drafts', filter: 0, replace } as const;
    expect(await grant(dialog, wish)).toEqual({ refusal: words.nameTaken('Drafts') });
  }
  expect(await grant(dialog, { do: 'save', name: 'New', filter: 0, replace: false })).toEqual([join(talks, 'New')]);
});

test('only what the dialog shows and asks for can be chosen', async () => {
  const choose = (...names: string[]) => ({ do: 'choose', names }) as const;
  const files = await openAt(talks, {});
  expect(await grant(files, choose('a.pdf'))).toEqual([join(talks, 'a.pdf')]);
  // In turn: a path that is no entry, a file left out of the view, a folder where files are asked
  // for, two names where one is allowed, and no name, which would mean the folder itself.
  for (const names of [['../../etc/passwd'], ['.hidden'], ['Drafts'], ['a.pdf', 'notes.md'], []]) {
    expect(await grant(files, choose(...names))).toBeUndefined();
  }
  const folders = await openAt(talks, { chooses: 'folders' });
  expect(await grant(folders, choose('a.pdf'))).toBeUndefined();
  expect(await grant(folders, choose('Drafts'))).toEqual([join(talks, 'Drafts')]);
  expect(await grant(folders, choose())).toEqual([talks]);
});

test('a path is taken as people paste it', async () => {
  const file = join(talks, 'a.pdf');
  // The dialog is open at home, so `./Talks/a.pdf` is found from the folder shown, and the other
  // forms don't depend on it.
  for (const path of [file, ` "${file}"\n`, pathToFileURL(file).href, '~/Talks/a.pdf', './Talks/a.pdf']) {
    expect(await grant(await openAt(home, {}), { do: 'type', path })).toEqual([file]);
  }
});

test('a dialog begins where its default path can be found', async () => {
  const start = (path: string | undefined, saves = true) => startingPoint(path, saves, home);
  expect(await start(undefined)).toEqual({ folder: home, name: '' });
  expect(await start('Talk.pdf')).toEqual({ folder: home, name: 'Talk.pdf' });
  // Neither `deep` nor `gone` exists, so the search climbs to Talks, and the proposed name
  // survives.
  expect(await start(join(talks, 'gone/deep/b.pdf'))).toEqual({ folder: talks, name: 'b.pdf' });
  // When saving, even an existing folder is taken as a name to propose in its parent; when
  // opening, the dialog begins inside it.
  expect(await start(talks)).toEqual({ folder: home, name: 'Talks' });
  expect(await start(talks, false)).toEqual({ folder: talks, name: '' });
});
