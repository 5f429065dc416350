/*
 * Drives EditorWindows with made-up windows and presentations, but real folders in a temporary
 * directory. The setup hands back the state its fakes read, so a test can change their answers
 * while it runs. A made-up page that is told to open a folder only notes it: the test itself
 * enters the folder in `roots`, and calls `listen` before queued commands arrive. Saving, letting
 * go and the end of the last window are checked by their order in `events`.
 */
import { mkdir, mkdtemp, realpath, rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page, PageEvents, Window, WindowEvents, WindowOptions, Windows } from '@velmora/shell/desktop-shell';
import { Emitter } from '@velmora/shell/emitter';
import { expect, onTestFinished, test } from 'vitest';
import type { AuthorQuestions } from './author-questions.ts';
import { EditorWindows } from './editor-windows.ts';
import { folderPlaces } from './folder-places.ts';
import type { CloseOutcome, OpenPresentations } from './open-presentations.ts';

/**
 * Counts on across setups, so two of them in one test never share a page id.
 */
let lastPage = 0;

class MadeUpPage extends Emitter<PageEvents> {
  readonly id = (lastPage += 1);
  isDestroyed = false;
  readonly told: { readonly open?: string }[] = [];
  readonly load = async () => undefined;
  readonly send = (_channel: string, payload: object) => void this.told.push(payload);
}

class MadeUpWindow extends Emitter<WindowEvents> {
  readonly page = new MadeUpPage();
  focuses = 0;
  get isDestroyed() {
    return this.page.isDestroyed;
  }
  readonly focus = async () => void (this.focuses += 1);
  readonly close = async () => {
    // Set before the event, so `windows.all()` no longer lists the window when the listeners run.
    // The reason 'closed' makes EditorWindows release the record at once instead of treating the
    // window as lost.
    this.page.isDestroyed = true;
    this.page.emit('gone', 'closed');
  };
}

async function editorWindows({ answer = { status: 'closed' } as CloseOutcome, choice = 0 } = {}) {
  const all: MadeUpWindow[] = [];
  const roots = new Map<number, string>();
  const events: string[] = [];
  const asking = new Set<number>();
  /** What the next windows wait for. */
  const opens: Promise<unknown>[] = [];
  const windows = {
    all: () => all.filter(({ isDestroyed }) => !isDestroyed),
    focused: () => undefined,
    open: async ({ page }: WindowOptions) => {
      const window = new MadeUpWindow();
      // With nothing queued this goes straight on. A queued promise holds the window back, or
      // makes its opening fail.
      await opens.shift();
      // Must come before `answers`: the window is looked up by its page in `windows.all()`, and
      // without a match it would get no record.
      all.push(window);
      page.answers?.(window.page as unknown as Page);
      return window as unknown as Window;
    },
  } as unknown as Windows;
  const presentations = {
    rootIn: (page: number) => roots.get(page) ?? null,
    windowOf: async () => undefined,
    close: async () => (events.push('saves'), answer),
    closeLost: async (page: number) => void events.push(`lets go of ${roots.get(page)}`),
    moveTo: (from: number, to: number) => void roots.set(to, roots.get(from)!),
  } as Partial<OpenPresentations> as OpenPresentations;
  const editors = new EditorWindows({
    windows,
    presentations,
    shellQuestions: { ask: async () => ({ response: choice, checkboxChecked: false }) },
    questions: {
      ask: async () => ({ response: choice, checkboxChecked: false }),
      asking: (page: number) => asking.has(page),
    } as unknown as AuthorQuestions,
    folders: folderPlaces,
    quitState: { closing: false },
    copies: { salvage: async () => false },
    page: { file: 'editor.html' },
    sendChoice: (_, chosen, ending) => void events.push(`${chosen} to ${ending}`),
    created: () => undefined,
    pageGone: () => undefined,
    closed: () => undefined,
    emptied: () => void events.push('is empty'),
  });
  // The temporary directory may be a link, and EditorWindows resolves folders with realpath, so
  // the expected paths have to be resolved as well.
  const place = await realpath(await mkdtemp(join(tmpdir(), 'velmora-windows-')));
  onTestFinished(() => rm(place, { recursive: true }));
  const folder = async (name: string) => (await mkdir(join(place, name)), join(place, name));
  const listen = (window: MadeUpWindow) => editors.listening(window.page as unknown as Page);
  return { editors, all, roots, events, asking, opens, folder, listen };
}

test('a window is told what it was opened for once it listens, and then everything else in order', async () => {
  const { editors, all, folder, listen } = await editorWindows();
  const root = await folder('Talk');
  await editors.openPresentation(root);
  const [window] = all as [MadeUpWindow];
  const command = { command: 'find', activationId: '1' } as const;
  await editors.open({ requestedId: window.page.id, command });
  expect(window.page.told).toEqual([]);
  listen(window);
  expect(window.page.told).toEqual([{ open: root }, command]);
});

test('a presentation takes the window with the welcome screen, and a folder has one window', async () => {
  const { editors, all, roots, folder, listen } = await editorWindows();
  const [first, second] = [await folder('First'), await folder('Second')];
  await editors.open();
  listen(all[0]!);
  // Whichever call resolves its path first opens the folder. The other joins it through
  // `#opening`, or finds the claim it left.
  await Promise.all([editors.openPresentation(first), editors.openPresentation(first)]);
  expect([all.length, all[0]!.page.told]).toEqual([1, [{ open: first }]]);
  roots.set(all[0]!.page.id, first);
  editors.opened(all[0]!.page.id, first);

  expect((await editors.openPresentation(second)).focused).toBe(false);
  expect(all).toHaveLength(2); // what is open stays
  expect((await editors.openPresentation(first)).focused).toBe(true);
  // The second window never listened and has no entry in `roots`, so its claim alone answers for
  // the folder.
  expect(await editors.holdsPlace(second, null)).toBe(true);
  expect(await editors.holdsPlace(second, all[1]!.page.id)).toBe(false);

  await rename(second, `${second} moved`); // while its window still opens it
  // The claim still names the old path, where nothing stands now. The folder's identity matches,
  // so the claim follows to the new path and no third window opens.
  expect(await editors.openPresentation(`${second} moved`)).toMatchObject({ focused: true });
  expect(all).toHaveLength(2);
});

test('the welcome screen gets a presentation also while its window still loads', async () => {
  const { editors, all, folder, listen } = await editorWindows();
  await editors.open();
  const root = await folder('Talk');
  await editors.openPresentation(root);
  listen(all[0]!);
  expect(all.map(({ page }) => page.told)).toEqual([[{ open: root }]]);
});

test('a window that asks its author where a new presentation goes stays as it is', async () => {
  const { editors, all, asking, folder, listen } = await editorWindows();
  await editors.open();
  listen(all[0]!);
  // The window has the welcome screen and would be free, but an open request passes over one with
  // a question, so a second window is made.
  asking.add(all[0]!.page.id);
  const root = await folder('Talk');
  await editors.openPresentation(root);
  listen(all[1]!);
  expect(all.map(({ page }) => page.told)).toEqual([[], [{ open: root }]]);
});

test('of several windows in which nothing is open, the one that asks gets the presentation', async () => {
  const { editors, all, folder, listen } = await editorWindows();
  for (const name of ['First', 'Second']) {
    const root = await folder(name);
    await editors.openPresentation(root);
    listen(all.at(-1)!);
  }
  // A refusal releases the claim, which makes both windows free again. The id of the asking window
  // then puts it first among them, so the counts go from [1, 1] to [1, 2].
  for (const { page } of all) editors.refused(page.id, page.told[0]!.open!, 'No');
  const root = await folder('Third');
  await editors.openPresentation(root, all[1]!.page.id);
  expect(all.map(({ page }) => page.told.length)).toEqual([1, 2]);
});

test('a window closes when its presentation is saved, and asks once when it can’t be', async () => {
  const saved = await editorWindows();
  const root = await saved.folder('Talk');
  await saved.editors.openPresentation(root);
  saved.roots.set(saved.all[0]!.page.id, root);
  const { id } = saved.all[0]!.page;
  // Both calls share one closing, so 'saves' appears once.
  await Promise.all([saved.editors.close(id), saved.editors.close(id)]);
  expect(saved.events).toEqual(['saves', `lets go of ${root}`, 'is empty']);
  expect(saved.editors.count).toBe(0);

  const blocking = { code: 'dirty', message: 'The disk is full.' } as const;
  const blocked = await editorWindows({ answer: { status: 'blocked', blocking }, choice: 1 });
  await blocked.editors.openPresentation(root);
  blocked.roots.set(blocked.all[0]!.page.id, root);
  blocked.all[0]!.emit('closeAsked');
  // The event handler gives nothing to await, hence the poll. `sendChoice` only records the choice
  // here, so the window stays and the count is still 1.
  await expect.poll(() => blocked.events).toEqual(['saves', 'discard to close']);
  expect(blocked.editors.count).toBe(1);
});

test('a window whose browser died comes back with its presentation', async () => {
  const { editors, all, roots, folder, listen } = await editorWindows();
  const root = await folder('Talk');
  await editors.openPresentation(root);
  roots.set(all[0]!.page.id, root);
  // A destroyed window can't load its page again, so reopening makes a second one.
  all[0]!.page.isDestroyed = true;
  all[0]!.page.emit('gone', 'browser-gone');
  await expect.poll(() => all.length).toBe(2);
  listen(all[1]!);
  expect(all[1]!.page.told).toEqual([{ open: root }]);
  expect(roots.get(all[1]!.page.id)).toBe(root);
  await expect.poll(() => editors.count).toBe(1);
});

test.each([true, false])(
  'the last window that closes leaves one behind that is still on its way (%s)',
  async (comes) => {
    const { editors, all, events, opens, folder } = await editorWindows();
    await editors.openPresentation(await folder('First'));
    let settle = (): void => undefined;
    opens.push(new Promise<void>((opened, failed) => (settle = comes ? opened : failed)));
    const second = editors.openPresentation(await folder('Second')).catch(() => undefined);
    // An empty queue shows that the second window has reached `windows.open` and counts as on its
    // way. Closing the first before that could tell the end too early.
    await expect.poll(() => opens).toEqual([]);
    await editors.close(all[0]!.page.id);
    await expect.poll(() => editors.count).toBe(0);
    expect(events).not.toContain('is empty');
    settle();
    await second;
    // A window that comes has its record before it stops counting as on its way, so there is no
    // moment with neither. One that fails leaves both at zero, and the end is told then.
    expect(events.includes('is empty')).toBe(!comes);
  },
);
