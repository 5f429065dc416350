/** Every question answered by the keyboard alone and by the mouse, in a real browser. */
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { bundleDialogPage } from '../../../../scripts/build.mjs';
import type { ChromiumPage } from '../chromium/page.ts';
import { createBrowserShell, type BrowserShell } from '../create-shell.ts';
import type { MenuEntry, Window } from '../desktop-shell.ts';
import { SAMPLE_WORDS } from './sample-words.ts';

/**
 * The tests share one shell and one window, which `beforeAll` sets up, and they run one after the
 * other. What a test changes in the page or the menus is still there for the next, so a test that
 * lets the page hear keys or change its text clears `heard` or puts "words" back before it ends.
 */
let folder: string;
let talks: string;
let shell: BrowserShell;
let window: Window;

/** The application's bridge hands over how accelerators are matched; here only Ctrl and a letter are known. */
const SCRIPT = `
  import { startDialogPage } from '${join(import.meta.dirname, '../dialog-page/start.ts')}';
  startDialogPage({
    matchesAccelerator: (event, accelerator) => event.ctrlKey && accelerator === 'Ctrl+' + event.key.toUpperCase(),
  });
`;

/**
 * `afterEach` looks for the value "words" in the focused element, which proves two things at once:
 * the focus is back in this field, and no typed letter ended up in it.
 */
const PAGE = `<!doctype html><input value="words"><script src="page.js"></script>`;
/**
 * The listeners sit on the window in the capture phase, so an event is noted before an element
 * further down could stop it.
 */
const PAGE_SCRIPT = `
  globalThis.heard = [];
  for (const name of ['keydown', 'pointerdown', 'click', 'blur', 'input']) {
    addEventListener(name, (event) => heard.push(name), true);
  }
`;

/**
 * `drawnMenu` numbers the entries of a submenu before the entry that holds them: Copy 0, Paste 1,
 * the separator 2, Left 3, Right 4, Align 5. Right is drawn as a check box because it has
 * `checked` but no type, and `menuKeys` finds just one key here, Ctrl+C for "copy".
 */
const ENTRIES: readonly MenuEntry[] = [
  { id: 'copy', label: '&Copy', accelerator: 'Ctrl+C' },
  { id: 'paste', label: 'Paste', enabled: false },
  { type: 'separator' },
  {
    label: 'Align',
    submenu: [
      { id: 'left', label: 'Left' },
      { id: 'right', label: 'Right', checked: true },
    ],
  },
];

beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'velmora-questions-'));
  talks = join(folder, 'Talks');
  const pages = join(folder, 'pages');
  // `recursive` makes Talks on the way to Drafts. Drafts stays empty, which the open dialog's test
  // needs to see the text for an empty folder.
  await Promise.all([mkdir(join(talks, 'Drafts'), { recursive: true }), mkdir(pages)]);
  // The files hold their own names as text, so the ones called `.png` are no real pictures. With
  // the filter for images, `b.png` comes right after `a.png`, because `notes.md` between them in
  // kind is left out.
  for (const name of ['a.png', 'b.png', 'notes.md', '.hidden.png']) await writeFile(join(talks, name), name);
  await writeFile(join(folder, 'script.js'), SCRIPT);
  await bundleDialogPage(join(folder, 'dialog-page.js'), join(folder, 'script.js'));
  await Promise.all([writeFile(join(pages, 'page.html'), PAGE), writeFile(join(pages, 'page.js'), PAGE_SCRIPT)]);
  shell = await createBrowserShell({
    stateFolder: join(folder, 'state'),
    pagesFolder: pages,
    language: 'en-US',
    headless: true,
    permissions: [],
    // The texts of the file dialogs come from these words, which is why the tests look for buttons
    // called "open", "save" or "newFolder".
    dialogWords: () => SAMPLE_WORDS,
  });
  window = await shell.windows.open({ title: 'First', page: { file: 'page.html' } });
  const features = [
    { name: 'prefers-color-scheme', value: 'light' },
    { name: 'prefers-reduced-motion', value: 'reduce' },
  ];
  // The tests compare exact colours, which would differ on a machine set to dark, and reduced
  // motion lets things come to rest sooner for `find`.
  await sessionOf(window).send('Emulation.setEmulatedMedia', { features });
}, 30_000);

afterAll(async () => {
  // If `beforeAll` failed early there is no shell yet, but the folder still has to go. The browser
  // is closed first because its state lies in that folder, and the retries cover files it lets go
  // of late.
  await shell?.close();
  await rm(folder, { recursive: true, force: true, maxRetries: 5 });
});

// The list is emptied after the focus is set, so whatever setting it brings about doesn't count
// against the test that follows.
beforeEach(() => window.page.runScript(`document.querySelector('input').focus(); heard.length = 0`));

afterEach(async () => {
  // The page never hears what belongs to a question, and has its focus back.
  const heard = (await window.page.runScript('heard')) as string[];
  // A blur is allowed here because a question that takes the focus may take it from the page's
  // field; keys, clicks and input are not.
  expect(heard.filter((name) => name !== 'blur')).toEqual([]);
  expect(await window.page.runScript('document.activeElement.value')).toBe('words');
});

test('a message box', async () => {
  const question = { message: 'Save?', buttons: ['Save', 'Don’t save', 'Cancel'], checkboxLabel: 'Remember' };
  // The promise is kept without awaiting it: it settles when the keys below have answered, so
  // awaiting it here would wait until the test times out.
  const byKeys = shell.questions.ask(window, question);
  const button = await find('button', 'Save');
  // Five pixels in from the corner lies beside the label, so this is the colour of the button
  // itself: Save is the default, as `defaultId` falls back to 0, and is filled.
  expect(await colorAt(button.x + 5, button.y + 5)).toEqual([0xd1, 0x47, 0x2a]);
  await press('Tab'); // around the end to the check box
  await press('Tab');
  await press('Tab');
  // Three tabs from Save pass the other two buttons and reach the check box. The space ticks it,
  // the next tab returns to Save, and the arrow moves on to the second button, so Enter answers 1.
  await press(' ');
  await press('Tab');
  await press('ArrowRight');
  await press('Enter');
  expect(await byKeys).toEqual({ response: 1, checkboxChecked: true });

  const byMouse = shell.questions.ask(window, question);
  await click('button', 'Save');
  expect(await byMouse).toEqual({ response: 0, checkboxChecked: false });

  const refused = shell.questions.ask(window, question);
  await find('button', 'Save');
  await press('Escape');
  // Without a `cancelId` the last button stands for giving up: three buttons give 3 - 1 = 2.
  expect((await refused).response).toBe(2);
});

test('the buttons of a message box stay in sight, and a default that stops is not filled', async () => {
  const buttons = ['Replace everything that is there', 'Keep both of them side by side', 'Look at them first', 'Stop'];
  // The 200 lines of detail are far more than the window can hold, and the long labels need much
  // room side by side. Stop is both the default, by `defaultId`, and the button for giving up, as
  // the last of four.
  const question = { message: 'Which?', detail: 'A long list\n'.repeat(200), buttons, defaultId: 3 };
  const answer = shell.questions.ask(window, question);
  const stop = await find('button', 'Stop');
  // The plain grey shows that being the default doesn't fill this button, unlike Save in the test
  // before.
  expect(await colorAt(stop.x + 5, stop.y + 5)).toEqual([241, 241, 241]);
  await click('button', 'Stop');
  expect((await answer).response).toBe(3);
});

test('an open dialog', async () => {
  const images = { defaultPath: talks, several: true, filters: [{ name: 'Images', extensions: ['png'] }] };
  const byKeys = shell.questions.openDialog(window, images);
  await find('grid', 'Talks');
  const row = await find('gridcell', 'a.png');
  await press('b');
  expect(await colorAt(row.x + 200, row.y + 42)).toEqual([223, 233, 249]); // the row below is chosen
  await press('Enter');
  expect(await byKeys).toEqual([join(talks, 'b.png')]);

  const byMouse = shell.questions.openDialog(window, images);
  // Two clicks go into a folder here, because this dialog chooses files. In the dialog for folders
  // further down, the same two clicks on Talks answer the question.
  await click('gridcell', 'Drafts', { count: 2 });
  await find('StaticText', 'emptyFolder');
  expect(await look('gridcell', 'a.png')).toBe(undefined); // of the folder before
  await click('button', 'Talks');
  await click('gridcell', 'a.png');
  // Modifier 2 is Ctrl in the DevTools protocol, so `b.png` joins `a.png` in the choice instead of
  // taking its place.
  await click('gridcell', 'b.png', { modifiers: 2 });
  await click('button', 'open');
  expect(await byMouse).toEqual([join(talks, 'a.png'), join(talks, 'b.png')]);

  // Without filters the dialog chooses folders alone. Talks contains `notes.md`, the
  // `documentFile`, so it counts as a document and is taken by the double click rather than
  // opened.
  const documents = { defaultPath: folder, folders: true, documentFile: 'notes.md' };
  const document = shell.questions.openDialog(window, documents);
  await click('gridcell', 'Talks', { count: 2 });
  expect(await document).toEqual([talks]);

  const typed = shell.questions.openDialog(window, { folders: true });
  await find('button', 'open');
  await press('/');
  // The slash just pressed is already the start of the path, so the rest is typed without it.
  await type(`${folder.slice(1)}/nowhere`);
  await press('Enter');
  await find('StaticText', 'missing nowhere');
  // Ctrl+A selects the path that failed, so that the next text replaces it. The first Enter then
  // goes to Talks, and the second one, with nothing chosen in the list, takes the folder itself.
  await press('a', 2);
  await type(talks);
  await press('Enter');
  await find('gridcell', 'Drafts');
  await press('Enter');
  expect(await typed).toEqual([talks]);
});

test('a save dialog', async () => {
  const options = { defaultPath: join(talks, 'a.png'), filters: [{ name: 'Images', extensions: ['png'] }] };
  const byKeys = shell.questions.saveDialog(window, options);
  const field = await find('textbox', 'name');
  expect(await colorAt(field.x + 100, field.y)).toEqual([0x1a, 0x66, 0xd6]); // the field has the focus
  // `a.png` exists, so Enter asks before replacing it. Escape then ends that inner question alone,
  // and the dialog goes on with its name field.
  await press('Enter');
  await find('button', 'replace');
  await press('Escape');
  await type('c'); // in place of "a"
  await press('Enter');
  expect(await byKeys).toBe(join(talks, 'c.png'));

  const byMouse = shell.questions.saveDialog(window, options);
  await click('button', 'newFolder');
  await type('Pictures');
  await click('button', 'create');
  // A folder just made is opened at once, and waiting for its empty list makes sure that the click
  // on Talks leads back out of it.
  await find('StaticText', 'emptyFolder');
  await click('button', 'Talks');
  await click('gridcell', 'b.png');
  await click('button', 'save');
  await click('button', 'replace');
  expect(await byMouse).toBe(join(talks, 'b.png'));

  const byPath = shell.questions.saveDialog(window, { ...options, defaultPath: join(folder, 'a.png') });
  // A single click chooses the folder without opening it and moves the focus from the name to the
  // list, so the slash is pressed outside a text field.
  await click('gridcell', 'Talks');
  await press('/'); // beside the field, which takes it
  await type(`${talks.slice(1)}/d`);
  await press('Enter');
  expect(await byPath).toBe(join(talks, 'd.png'));
});

test('a menu that pops up', async () => {
  const byKeys = shell.questions.popupMenu(window, ENTRIES, { x: 100, y: 100, fromKeys: true });
  const entry = await find('menuitem', 'Copy');
  expect(await colorAt(entry.x + 5, entry.y + 5)).toEqual([232, 232, 232]); // marked
  await press('ArrowDown'); // past what can't be chosen
  // Paste and the separator are skipped, so the marked entry is Align. The right arrow opens its
  // submenu at Left, and one step down reaches Right.
  await press('ArrowRight');
  await press('ArrowDown');
  await press('Enter');
  expect(await byKeys).toBe('right');

  const byMouse = shell.questions.popupMenu(window, ENTRIES, { x: 5000, y: 5000 }); // moved into the window
  await click('menuitem', 'Copy');
  expect(await byMouse).toBe('copy');

  const left = shell.questions.popupMenu(window, ENTRIES, { x: 100, y: 100 });
  await find('menuitem', 'Copy');
  await clickAt({ x: 600, y: 500 });
  expect(await left).toBeNull();
  expect(await window.page.runScript('heard')).toEqual([]); // not even that it lost the focus
});

test('a menu that Enter brings up waits until the key is released', async () => {
  const enter = { key: 'Enter', windowsVirtualKeyCode: 13 };
  // Only the press is sent, so Enter counts as held down while both menus are asked for. If the
  // menu took the keys at once, the rest of this same key press could choose an entry.
  await sessionOf(window).send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...enter });
  const place = { x: 100, y: 100, fromKeys: true };
  const first = shell.questions.popupMenu(window, ENTRIES, place);
  expect(await shell.questions.popupMenu(window, ENTRIES, place)).toBeNull(); // one waits already
  await sessionOf(window).send('Input.dispatchKeyEvent', { type: 'keyUp', ...enter });
  await click('menuitem', 'Copy');
  expect(await first).toBe('copy');
  await window.page.runScript('heard.length = 0'); // Enter was the page's own
});

test('the menus of the application come up by a key, and their entries run by their accelerators', async () => {
  const chosen: string[] = [];
  // `on` gives back the function that ends the listening. It is called before the test ends, as
  // later tests choose entries of the same shell.
  const stop = shell.questions.on('menuChosen', (_, id) => chosen.push(id));
  shell.questions.setApplicationMenu([
    { label: '&File', submenu: [{ id: 'close', label: 'Close', accelerator: 'Ctrl+W' }] },
    { label: '&Edit', submenu: ENTRIES },
  ]);
  await press('F10');
  await find('menuitem', 'File');
  // "e" is the access key of `&Edit` and opens that menu; "c" is that of `&Copy` and chooses the
  // entry. The choice is reported some time after the key, so the list is polled.
  await press('e');
  await press('c');
  await expect.poll(() => chosen).toEqual(['copy']);
  // Ctrl+W runs its entry with no menu open. `SCRIPT` matches it as 'Ctrl+' + 'W', and the page
  // must not hear it, as the list below shows.
  await press('w', 2);
  await expect.poll(() => chosen).toEqual(['copy', 'close']);
  stop();
  expect(await window.page.runScript('heard')).toEqual(['keydown']); // F10 itself
  await window.page.runScript('heard.length = 0');
});

test('a button opens the first menu, whose letters are told to those who can’t see them', async () => {
  const chosen: string[] = [];
  const stop = shell.questions.on('menuChosen', (_, id) => chosen.push(id));
  shell.questions.setApplicationMenu([{ label: '&File', submenu: ENTRIES }]);
  shell.questions.openApplicationMenu(window);
  // The names of the keys for a screen reader join the access key "C" and the accelerator
  // "Ctrl+C".
  expect(await find('menuitem', 'Copy')).toMatchObject({ keys: 'C Ctrl+C' });
  await press('c');
  await expect.poll(() => chosen).toEqual(['copy']);
  stop();
});

test('whoever leaves the menus writes on in the page', async () => {
  const chosen: string[] = [];
  const stop = shell.questions.on('menuChosen', (_, id) => chosen.push(id));
  shell.questions.setApplicationMenu([{ label: '&File', submenu: ENTRIES }]);
  // Three ways out that choose nothing: Escape, a Ctrl shortcut that no entry has, and a click on
  // the menu that is open already.
  const leave = [() => press('Escape'), () => press('f', 2), () => click('menuitem', 'File')];
  for (const leaves of leave) {
    await window.page.runScript('document.activeElement.select()');
    shell.questions.openApplicationMenu(window);
    await find('menuitem', 'Copy');
    await leaves();
    // "f" and "c" are also the access keys of File and Copy, so a menu still listening would
    // swallow them. As the text was selected before, the first letter replaces it and "fc" is what
    // remains.
    for (const letter of 'fc') await press(letter);
    expect(await window.page.runScript('document.activeElement.value')).toBe('fc');
  }
  await window.page.runScript(`document.activeElement.value = 'words'; heard.length = 0`);
  expect(chosen).toEqual([]);
  stop();
});

test('a menu without enough room leaves the bar free, from which the next one is opened', async () => {
  const chosen: string[] = [];
  const stop = shell.questions.on('menuChosen', (_, id) => chosen.push(id));
  const many = Array.from({ length: 60 }, (_, index): MenuEntry => ({ id: `${index}`, label: `Talk ${index}` }));
  shell.questions.setApplicationMenu([
    { label: '&File', submenu: many },
    { label: '&Edit', submenu: ENTRIES },
  ]);
  shell.questions.openApplicationMenu(window);
  await find('menuitem', 'Talk 1');
  await click('menuitem', 'Edit');
  await click('menuitem', 'Copy');
  await expect.poll(() => chosen).toEqual(['copy']);
  stop();
});

test('a question ends with its signal or window, survives a new page, and needs no window', async () => {
  const question = { message: 'Well?', buttons: ['Yes', 'No'] };
  // Two buttons without a `cancelId` make the second one, number 1, the answer of a question that
  // ends by itself.
  const no = { response: 1, checkboxChecked: false };
  const giveUp = new AbortController();
  const aborted = shell.questions.ask(window, { ...question, signal: giveUp.signal });
  await find('button', 'Yes');
  giveUp.abort();
  expect(await aborted).toEqual(no);

  const second = await shell.windows.open({ title: 'Second', page: { file: 'page.html' } });
  const asked = shell.questions.ask(second, question);
  await find('button', 'Yes', second);
  // Loading anew destroys the drawn question. It is drawn again in the new page while the same
  // promise goes on waiting.
  await second.page.load({ file: 'page.html' });
  await find('button', 'Yes', second);
  await second.close();
  expect(await asked).toEqual(no);
  // A window that has been closed gets the answer for giving up right away, and no window is
  // opened for the question.
  expect(await shell.questions.ask(second, question)).toEqual(no);

  const alone = shell.questions.ask(undefined, question);
  // The second window is closed by now, so two windows mean the first one and the one opened for
  // this question, which comes last in the list.
  await expect.poll(() => shell.windows.all().length).toBe(2);
  const own = shell.windows.all()[1]!;
  await click('button', 'Yes', {}, own);
  expect((await alone).response).toBe(0);
  expect(own.isDestroyed).toBe(true);
  await window.focus();
});

// ——— A person at the window: sees what a screen reader tells, and has a mouse and a keyboard

interface Place {
  readonly x: number;
  readonly y: number;
}

const KEY_CODES: Readonly<Record<string, number>> = { Tab: 9, Enter: 13, Escape: 27, F10: 121 };

const sessionOf = (of: Window) => (of.page as ChromiumPage).session;

/** Waits until something stands still, by its role and the beginning of its name, and gives its upper left corner. */
async function find(
  role: string,
  name: string,
  of = window,
): Promise<Place & { readonly middle: Place; readonly keys?: unknown }> {
  // A place is trusted once two looks in a row agree: after "10 20", "10 24" and "10 24" the third
  // look is returned. A click on something still moving could miss it.
  let before = '';
  for (const end = Date.now() + 5000; Date.now() < end;) {
    const found = await look(role, name, of);
    if (!found) continue;
    if (before === `${found.x} ${found.y}`) return found;
    before = `${found.x} ${found.y}`;
  }
  throw new Error(`There is no ${role} "${name}".`);
}

async function look(role: string, name: string, of = window) {
  const session = sessionOf(of);
  const { frameTree } = await session.send('Page.getFrameTree');
  // Questions are drawn in frames inside the page, so the page's own elements are not searched.
  for (const { frame } of frameTree.childFrames ?? []) {
    const { nodes } = await session.send('Accessibility.getFullAXTree', { frameId: frame.id });
    const node = nodes.find((each) => each.role?.value === role && `${each.name?.value}`.startsWith(name));
    // Without a match the number 0 is asked for, which names no node; the failed call then ends
    // like that of a node gone in the meantime, with no box.
    const box = await session
      .send('DOM.getBoxModel', { backendNodeId: node?.backendDOMNodeId ?? 0 })
      .catch(() => undefined); // not there yet, or no longer
    // The border is four corners as eight numbers, clockwise from the upper left. From 10, 20,
    // 110, 20, 110, 50, 10, 50 this takes x 10, y 20, right 110 and bottom 50, so the middle is
    // 60, 35.
    const [x, y, right, , , bottom] = box?.model.border ?? [];
    if (x === undefined) continue;
    const keys = node!.properties?.find((each) => each.name === 'keyshortcuts')?.value.value as unknown;
    return { x, y: y!, middle: { x: (x + right!) / 2, y: (y! + bottom!) / 2 }, keys };
  }
  return undefined;
}

async function click(role: string, name: string, { count = 1, modifiers = 0 } = {}, of = window): Promise<void> {
  await clickAt((await find(role, name, of)).middle, { count, modifiers }, of);
}

async function clickAt(place: Place, { count = 1, modifiers = 0 } = {}, of = window): Promise<void> {
  await sessionOf(of).send('Input.dispatchMouseEvent', { type: 'mouseMoved', ...place });
  // A double click is two whole clicks, the first sent with the count 1 and the second with 2, as
  // a real mouse would cause them.
  for (let clickCount = 1; clickCount <= count; clickCount += 1) {
    const press = { ...place, button: 'left', clickCount, modifiers } as const;
    await sessionOf(of).send('Input.dispatchMouseEvent', { type: 'mousePressed', ...press });
    await sessionOf(of).send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...press });
  }
}

async function press(key: string, modifiers = 0): Promise<void> {
  // A key gives text if it is Enter or a single character without modifiers. Others, such as Tab
  // or Ctrl+A, are sent as `rawKeyDown`, which types nothing.
  const text = key === 'Enter' ? '\r' : key.length === 1 && modifiers === 0 ? key : undefined;
  // A letter has the code of its capital, so "b" gives 66. Names not in the table, such as
  // ArrowDown, give 0 and are known by `key` alone.
  const windowsVirtualKeyCode = KEY_CODES[key] ?? (key.length === 1 ? key.toUpperCase().charCodeAt(0) : 0);
  const event = { key, modifiers, windowsVirtualKeyCode, ...(text !== undefined && { text }) };
  await sessionOf(window).send('Input.dispatchKeyEvent', {
    type: text === undefined ? 'rawKeyDown' : 'keyDown',
    ...event,
  });
  await sessionOf(window).send('Input.dispatchKeyEvent', { type: 'keyUp', key, modifiers, windowsVirtualKeyCode });
}

async function type(text: string): Promise<void> {
  // The text goes to whatever has the focus as one insertion, without key events, so access keys
  // and accelerators play no part.
  await sessionOf(window).send('Input.insertText', { text });
}

/** The colour in a picture of the window. */
async function colorAt(x: number, y: number): Promise<number[]> {
  // The picture has to travel inside the text of a script, hence base64.
  const picture = Buffer.from(await window.page.capture()).toString('base64');
  // The page itself decodes the picture and draws it onto a canvas of one pixel, shifted so that
  // the wanted point lands on it: for 105, 205 the picture starts at -105, -205. The fourth value,
  // the opacity, is cut off.
  return (await window.page.runScript(`(async () => {
    const bytes = Uint8Array.from(atob(${JSON.stringify(picture)}), (letter) => letter.charCodeAt(0));
    const context = new OffscreenCanvas(1, 1).getContext('2d');
    context.drawImage(await createImageBitmap(new Blob([bytes])), ${-Math.round(x)}, ${-Math.round(y)});
    return [...context.getImageData(0, 0, 1, 1).data].slice(0, 3);
  })()`)) as number[];
}
