/*
 * Drives the whole shell against a real headless browser: pages bundled into a temporary folder
 * and served from there, a browser with two displays, and a page script that plays the page's end
 * of the socket. The tests run in order and share one shell and one window, so what one leaves in
 * that window (elements, listeners, a hash in its address) is there for the next, and the list of
 * open windows must shrink back to it. Handlers for `vq-file` are replaced from test to test under
 * the same name. The last test kills the browser and puts a new window in the shared variable.
 */
import { mkdtemp, readdir, rm, stat, writeFile } from 'node:fs/promises';
import { createServer, get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'rolldown';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { bundleDialogPage } from '../../../scripts/build.mjs';
import { schemeAddress } from './addresses.ts';
import type { ChromiumPage } from './chromium/page.ts';
import { createBrowserShell, type BrowserShell } from './create-shell.ts';
import type { DisplayView, Page, Window } from './desktop-shell.ts';
import { SAMPLE_WORDS } from './questions/sample-words.ts';
import { WindowClosedError } from './window-closed.ts';

/**
 * Holds the page sources, the bundles and the browser's state, so that removing this one folder
 * removes them together.
 */
let folder: string;
let shell: BrowserShell;
/**
 * Most tests work in this window and must leave it open and answering. It is assigned anew when
 * its browser has been killed.
 */
let window: Window;

/** A page that answers `page.double`, notes what it is told, and leaves its calls to the host in `callHost`. */
const PAGE_SCRIPT = `
  import { PageSocket } from '${join(import.meta.dirname, 'page-socket.ts')}';
  globalThis.told = [];
  const web = new WebSocket(new URL('socket', location.href.replace('http', 'ws')));
  web.binaryType = 'arraybuffer';
  const socket = new PageSocket({ send: (bytes) => web.send(bytes) }, {
    call: (name, [number]) => { if (name === 'page.double') return 2 * number; throw new Error('No ' + name); },
    notice: async (channel, words) => {
      told.push([channel, ...words]);
      if (channel === 'die') web.close();
      if (channel !== 'speak') return;
      const answer = await socket.call('who', []).catch(() => 'refused');
      socket.notify('said', ['who: ' + answer]);
    },
  });
  web.onmessage = ({ data }) => socket.receive(data);
  globalThis.ready = new Promise((settle) => (web.onopen = settle));
  globalThis.callHost = async (channel, ...words) => (await ready, socket.call(channel, words));
`;

// Bundling and the first start of a browser take longer than a usual hook may, hence the limit of
// 30 seconds.
beforeAll(async () => {
  folder = await mkdtemp(join(tmpdir(), 'velmora-shell-'));
  const pages = join(folder, 'pages');
  const entry = join(folder, 'page.js');
  await writeFile(entry, PAGE_SCRIPT);
  // The entry stays outside the pages folder; only its bundle lands beside `page.html`, whose
  // script tag asks for `page.js`. The entry has to be bundled because it imports the socket's
  // TypeScript source by its full path.
  await build({ input: entry, output: { file: join(pages, 'page.js') }, logLevel: 'silent' });
  await bundleDialogPage(join(folder, 'dialog-page.js'));
  await writeFile(join(pages, 'icon.svg'), '<svg xmlns="http://www.w3.org/2000/svg"/>');
  await writeFile(join(pages, 'page.html'), '<!doctype html><body>Here<script type="module" src="page.js"></script>');
  // The displays stand side by side: the first is 1280 wide, so the second begins at x = 1280.
  // Later tests rely on that number and on the second one's 1024 × 768.
  shell = await createBrowserShell({
    stateFolder: join(folder, 'state'),
    pagesFolder: pages,
    language: 'en-US',
    headless: true,
    permissions: ['windowManagement'],
    dialogWords: () => SAMPLE_WORDS,
    displays: '{1280x800}{1024x768}',
    dialogFonts: [
      { family: 'Inter', weight: '400', unicodeRange: 'U+0-7F', display: 'swap', address: '/fonts/inter.woff2' },
    ],
  });
  // What `answers` returns is found in the page as `velmoraAnswers`, which the first test reads.
  window = await shell.windows.open({
    title: 'First',
    page: { file: 'page.html', answers: () => ({ organizationPolicy: { a: 1 } }) },
  });
}, 30_000);

// The browser keeps its state inside the folder, so it has to end before the folder is removed.
// The shell is missing here when the setup failed early.
afterAll(async () => {
  await shell?.close();
  await rm(folder, { recursive: true, force: true });
});

test('host and page call each other, in order and with bytes unchanged', async () => {
  // A handler's first argument doesn't come from the page's words: `callHost("sum", 2, 3)` arrives
  // with a = 2 and b = 3.
  shell.channels.handle('sum', (_, a, b) => (a as number) + (b as number));
  shell.channels.handle('echo', (_, bytes) => bytes);
  // The nested list in `authorMessage` shows that an error's extra values cross with their
  // structure, not just its name and message.
  shell.channels.handle('refuse', () => {
    throw Object.assign(new RangeError('Too far'), { authorMessage: { code: 'x.y', values: { at: ['a', 1] } } });
  });
  const { page } = window;
  expect(await page.runScript('callHost("sum", 2, 3)')).toBe(5);
  expect(await page.runScript('velmoraAnswers.organizationPolicy.a')).toBe(1);
  expect(await page.call('page', 'double', [21])).toBe(42);
  // Ten million bytes go to the host and back. The page hands over just the length and the last
  // byte, since a cut or shifted copy would show there and the whole array needn't travel through
  // `runScript`.
  expect(
    await page.runScript(
      `callHost('echo', new Uint8Array(10_000_000).fill(7)).then((back) => [back.length, back[9_999_999]])`,
    ),
  ).toEqual([10_000_000, 7]);
  expect(
    await page.runScript(
      `callHost('refuse').catch((error) => [error.name, error.message, error.authorMessage.values.at])`,
    ),
  ).toEqual(['RangeError', 'Too far', ['a', 1]]);
  // Neither notice is answered, so nothing here could be awaited. The call after them does it:
  // messages keep their order, so once `double` has its answer the page has noted both.
  page.send('one', 1);
  page.send('two');
  await page.call('page', 'double', [1]);
  expect(await page.runScript('told')).toEqual([['one', 1], ['two']]);
});

test('pages ask nobody else on this computer, and leave no pictures behind', async () => {
  // The stranger takes the same port as the page server, but on the IPv6 loopback address. A
  // browser that looked up the page's host name by itself could end up there, and `asked` would
  // then hold its path.
  const { port } = new URL((await window.page.runScript('location.href')) as string);
  const asked: (string | undefined)[] = [];
  const stranger = createServer(({ url }, answer) => {
    asked.push(url);
    answer.end();
  });
  await new Promise((settle) => {
    // An error settles the promise as well, so that the test goes on to its second half; `asked`
    // then stays empty in any case.
    stranger.once('error', settle); // a computer without IPv6 has no such place
    stranger.listen(Number(port), '::1', () => settle(null));
  });
  const picture = Buffer.alloc(3_000_000, 'picture of a talk');
  // The headers invite the browser to keep the picture for a year. Without them an empty cache
  // would prove nothing.
  shell.serving.serve('vq-file', () => ({
    status: 200,
    headers: { 'content-type': 'image/png', 'cache-control': 'max-age=31536000, immutable' },
    body: picture,
  }));
  const other = await shell.windows.open({ title: 'Other', page: { file: 'page.html', answers: () => ({}) } });
  const takeBack = shell.serving.grant(other.page, 'vq-file', 'mine');
  const address = JSON.stringify(schemeAddress('vq-file', 'mine', 'a.png'));
  expect(await other.page.runScript(`fetch(${address}).then((answer) => answer.blob()).then(({ size }) => size)`)).toBe(
    picture.length,
  );
  takeBack();
  await other.close();
  stranger.close();
  expect(asked).toEqual([]);
  // Adds up the files below any `Cache_Data` folder of the browser's state. Small entries may be
  // there, but a stored picture alone would bring the sum to its 3,000,000 bytes.
  const files = await readdir(join(folder, 'state'), { recursive: true, withFileTypes: true });
  const sizes = files.filter((file) => file.isFile() && /Cache_Data/.test(file.parentPath));
  const written = await Promise.all(sizes.map((file) => stat(join(file.parentPath, file.name))));
  expect(written.reduce((sum, { size }) => sum + size, 0)).toBeLessThan(picture.length);
});

test('a page reads the files it was granted, and no others', async () => {
  // The handler answers every key with 200, so a 404 below can come only from the check of grants
  // ahead of it.
  shell.serving.serve('vq-file', ({ key, path }) => ({
    status: 200,
    headers: { 'content-type': 'text/plain' },
    body: Buffer.from(`${key} ${path}`),
  }));
  // Gives the text of a good answer and the bare status of any other. The blank in the name shows
  // that the path reaches the handler decoded: `mine a b.txt`, not `mine a%20b.txt`.
  const read = (key: string) =>
    window.page.runScript(
      `fetch(${JSON.stringify(schemeAddress('vq-file', key, 'a b.txt'))}).then((answer) => answer.ok ? answer.text() : answer.status)`,
    );
  const takeBack = shell.serving.grant(window.page, 'vq-file', 'mine');
  expect(await read('mine')).toBe('mine a b.txt');
  expect(await read('yours')).toBe(404);
  // Taking a grant back works at once, also for an address that the page has read before.
  takeBack();
  expect(await read('mine')).toBe(404);
});

test('a picture with a script in it runs nothing, wherever it is put', async () => {
  // The script reaches for `top`, so it would leave its mark on the window's own page even from
  // inside a frame.
  const picture = `<svg xmlns="http://www.w3.org/2000/svg"><script>top.reached = true</script></svg>`;
  shell.serving.serve('vq-file', () => ({
    status: 200,
    headers: { 'content-type': 'image/svg+xml' },
    body: Buffer.from(picture),
  }));
  const takeBack = shell.serving.grant(window.page, 'vq-file', 'mine');
  const address = JSON.stringify(schemeAddress('vq-file', 'mine', 'a.svg'));
  const policy = await window.page.runScript(
    `fetch(${address}).then(({ headers }) => headers.get('content-security-policy'))`,
  );
  expect(policy).toMatch(/^sandbox;/);
  // An `object` takes its address from `data`, the other two from `src`. That nothing runs can't
  // be awaited, so the pictures get 300 ms in which a script would have had its chance.
  await window.page.runScript(`new Promise((shown) => {
    for (const name of ['iframe', 'embed', 'object']) {
      const frame = document.createElement(name);
      frame[name === 'object' ? 'data' : 'src'] = ${address};
      document.body.append(frame);
    }
    setTimeout(shown, 300);
  })`);
  expect(await window.page.runScript('globalThis.reached === true')).toBe(false);
  takeBack();
});

test('nobody else gets an answer from the page server', async () => {
  const address = (await window.page.runScript('location.href')) as string;
  const { port, pathname } = new URL(address);
  // `fetch` would send its own host name, whatever it is told.
  const ask = (path: string, headers: Record<string, string>) =>
    new Promise((settle, fail) => {
      // `resume` throws the body away so that the connection can end, and returns the answer
      // itself, whose status is all that counts.
      get({ host: '127.0.0.1', port, path, headers }, (answer) => settle(answer.resume().statusCode)).on('error', fail);
    });
  const host = `velmora.localhost:${port}`;
  // The first request has everything right. Each of the next three differs from it in one thing:
  // the host name, a foreign origin, or a path that names the file plainly instead of the page's
  // own path.
  expect(await ask(pathname, { host })).toBe(200);
  expect(await ask(pathname, { host: `localhost:${port}` })).toBe(404);
  expect(await ask(pathname, { host, origin: 'http://example.invalid' })).toBe(404);
  expect(await ask('/page.html', { host })).toBe(404);
  expect(await ask('/favicon.ico', { host })).toBe(200); // the windows' icon is no secret
});

test('a page can not leave, open windows or close itself', async () => {
  const { page } = window;
  const asked: string[] = [];
  // Collects requests to close, to tell the page's own attempts, which must cause none, from the
  // close button further down.
  const stop = window.on('closeAsked', () => asked.push('close'));
  const before = await page.runScript('location.href');
  // Tries a link, a form, a new address and a reload in turn, then waits 200 ms for any of them to
  // take effect. The hash comes last: it stays within the document, so it must work, and the
  // address is then the old one plus `#part`.
  await page.runScript(`(async () => {
    document.body.insertAdjacentHTML('beforeend', '<a href="http://example.invalid/"></a><form action="page.html"></form>');
    document.querySelector('a').click();
    document.querySelector('form').submit();
    location.href = 'about:blank?away';
    location.reload();
    await new Promise((later) => setTimeout(later, 200));
    location.hash = 'part';
  })()`);
  expect(await page.runScript('String(open("/"))')).toBe('null');
  expect(await page.runScript('location.href')).toBe(`${before}#part`);
  expect(asked).toEqual([]);
  // Notes the effect that stands when the event reaches the window: `none` means that the page
  // takes no drop.
  await page.runScript(
    `addEventListener('dragover', ({ dataTransfer }) => (globalThis.fate = dataTransfer.dropEffect))`,
  );
  const link = [{ mimeType: 'text/uri-list', data: 'http://example.invalid/' }];
  // One round drags a link and the other a file, for which this very test file serves.
  for (const dragged of [{ items: link }, { items: [], files: [import.meta.filename] }]) {
    // Cleared before each round, else the second could pass on what the first one left.
    await page.runScript('globalThis.fate = null');
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      const data = { ...dragged, dragOperationsMask: 1 };
      await (page as ChromiumPage).session.send('Input.dispatchDragEvent', { type, x: 5, y: 5, data });
    }
    await expect.poll(() => page.runScript('globalThis.fate')).toBe('none');
  }
  // The browser answers with a `beforeunload` dialog, which the window turns into `closeAsked`.
  // That works only because the window gave its page a user gesture after loading.
  void (page as ChromiumPage).session.send('Page.close'); // what the close button does
  await expect.poll(() => asked).toEqual(['close']);
  expect(window.isDestroyed).toBe(false);
  stop();
});

test('the keys that select everything do so in a field, and mark no page', async () => {
  const { page } = window;
  // Ctrl+A, as the protocol writes it.
  const key = { key: 'a', code: 'KeyA', windowsVirtualKeyCode: 65, modifiers: 2 };
  // Starts from an empty selection, so the text that comes back was selected by these keys alone.
  // The two calls below run one after the other, since they share the focus and the selection.
  const marked = async (focused: string) => {
    await page.runScript(`getSelection().empty(); document.querySelector('#${focused}').focus()`);
    for (const type of ['rawKeyDown', 'keyUp'] as const) {
      await (page as ChromiumPage).session.send('Input.dispatchKeyEvent', { type, ...key });
    }
    return page.runScript('String(getSelection())');
  };
  await page.runScript(
    `document.body.insertAdjacentHTML('beforeend', '<input id="box" type="checkbox"><input id="words" value="Two words">')`,
  );
  expect([await marked('box'), await marked('words')]).toEqual(['', 'Two words']);
});

test('hidden pages paint pictures of exactly their size, side by side', async () => {
  // Five different colours, one for each page, so that a picture delivered for the wrong page
  // shows.
  const colors = ['rgb(255, 0, 0)', 'rgb(0, 128, 0)', 'rgb(0, 0, 255)', 'rgb(1, 2, 3)', 'rgb(250, 250, 0)'];
  // The coloured box leaves the right half free: of 1920 pixels, 0 to 959 are painted and the rest
  // stays transparent.
  const pages = await Promise.all(
    colors.map((color) =>
      shell.hiddenPages.open({
        size: { width: 1920, height: 1080 },
        transparent: true,
        source: { html: `<!doctype html><div style="position:fixed;inset:0 50% 0 0;background:${color}"></div>` },
      }),
    ),
  );
  const pictures = await Promise.all(pages.map((page) => page.frame()));
  // The window's page decodes the PNG, which gets there as base64 text. Of each picture it returns
  // the size and two pixels of row 500: x = 100 in the painted half and x = 1800 in the free one.
  const readPixels = (png: Uint8Array) =>
    window.page.runScript(`(async () => {
      const bytes = Uint8Array.from(atob(${JSON.stringify(Buffer.from(png).toString('base64'))}), (c) => c.charCodeAt(0));
      const picture = await createImageBitmap(new Blob([bytes]));
      const context = new OffscreenCanvas(picture.width, picture.height).getContext('2d');
      context.drawImage(picture, 0, 0);
      const at = (x) => [...context.getImageData(x, 500, 1, 1).data];
      return [picture.width, picture.height, at(100), at(1800)];
    })()`);
  const seen = await Promise.all(pictures.map(readPixels));
  // For the first page this is `[1920, 1080, [255, 0, 0, 255], [0, 0, 0, 0]]`: full colour on the
  // left, nothing at all on the right.
  expect(seen).toEqual(colors.map((color) => [1920, 1080, [...color.match(/\d+/g)!.map(Number), 255], [0, 0, 0, 0]]));
  const pdf = Buffer.from(await pages[0]!.pdf({ width: 1920, height: 1080 })).toString('latin1');
  // A PDF counts in points, 72 to the inch against 96 CSS pixels: 1920 × 72 / 96 = 1440 and 1080 ×
  // 72 / 96 = 810.
  expect(pdf).toMatch(/\/MediaBox \[0 0 1440 810\]/);
  // The word boundary keeps `/Type /Pages`, the node above the pages, out of the count.
  expect(pdf.match(/\/Type \/Page\b/g)).toHaveLength(1);
  await pages[0]!.setContentSize({ width: 9000, height: 9000 });
  await expect(pages[0]!.frame()).rejects.toThrow('9000 × 9000'); // part of it would be missing
  await Promise.all(pages.map((page) => page.close()));
});

test('a page that is given as a text talks to the host like any other', async () => {
  // The script has a relative address and derives its socket from `location.href`, so both work
  // only if the text is shown under an address of the page server.
  const html = '<!doctype html><body><script type="module" src="page.js"></script>';
  const page = await shell.hiddenPages.open({ size: { width: 10, height: 10 }, source: { html } });
  expect(await page.call('page', 'double', [3])).toBe(6);
  await page.close();
});

test('a sandboxed page has no network', async () => {
  const page = await shell.hiddenPages.open({ size: { width: 10, height: 10 }, sandbox: true, source: { html: 'x' } });
  const origin = new URL((await window.page.runScript('location.href')) as string).origin;
  // With `no-cors` a fetch succeeds as soon as any answer comes, whatever its headers. A `no`
  // therefore means that the server wasn't reached, not that the answer was withheld from a
  // foreign origin.
  const reached = await page.runScript(
    `fetch(${JSON.stringify(origin)}, { mode: 'no-cors' }).then(() => 'yes', () => 'no')`,
  );
  expect(reached).toBe('no');
  await page.close();
});

test('a window fills the display it is on', async () => {
  // x = 1300 lies 20 pixels inside the second display, so full screen must give 1024 × 768 and not
  // the first one's 1280 × 800.
  await window.setBounds({ x: 1300, y: 10, width: 600, height: 400 });
  await window.setFullScreen(true);
  expect(window.isFullScreen).toBe(true);
  expect(await window.page.runScript('[innerWidth, innerHeight]')).toEqual([1024, 768]);
  await window.setFullScreen(false);
  // Leaving full screen brings back the place and width from before.
  expect(await window.bounds()).toMatchObject({ x: 1300, width: 600 });
});

test('a window has its title and its ground before its page', async () => {
  let first: Promise<unknown> | undefined;
  // `answers` is called while the window still shows its empty page. The script is started there
  // but awaited only after the opening, so it reports the state before `page.html` came. The grey
  // is the ground colour that the window puts in as a style.
  const answers = (page: Page) => {
    first = page.runScript(
      '[location.href, document.title, getComputedStyle(document.documentElement).backgroundColor]',
    );
    return {};
  };
  const opened = await shell.windows.open({ title: 'Talk', page: { file: 'page.html', answers } });
  expect(await first).toEqual(['about:blank', 'Talk', 'rgb(230, 230, 230)']);
  await opened.close();
});

test('whoever opens a window hears that somebody closed it before its page was there', async () => {
  const answers = () => {
    // The window is listed before its page loads, and the list keeps the order of opening, so the
    // last one is the one being opened. Its load fails, and `open` turns that into a
    // `WindowClosedError` because the window is gone.
    void shell.windows.all().at(-1)!.close();
    return {};
  };
  await expect(shell.windows.open({ title: 'Short', page: { file: 'page.html', answers } })).rejects.toThrow(
    WindowClosedError,
  );
});

test('a window opens dark on another display, and hears when displays change', async () => {
  const seen: DisplayView[] = [];
  await window.setBounds({ x: 50, y: 50, width: 800, height: 600 });
  // Returns the displays as they are now; the callback gets later views only when something
  // changes.
  const { displays, current } = await window.followDisplays((view) => seen.push(view));
  expect(displays.map(({ bounds }) => [bounds.width, bounds.height])).toEqual([
    [1280, 800],
    [1024, 768],
  ]);
  const other = displays.find(({ id }) => id !== current)!;
  // `openedBy` takes the other way through `open`: a popup of the first window, darkened before
  // its page starts.
  const opened = await shell.windows.open({
    title: 'Second',
    page: { file: 'page.html' },
    openedBy: window,
    bounds: other.bounds,
  });
  await opened.setFullScreen(true);
  expect(await opened.page.runScript('[screenX, innerWidth, innerHeight]')).toEqual([1280, 1024, 768]);
  const view = await opened.followDisplays((changed) => seen.push(changed));
  expect(view.displays.find(({ id }) => id === view.current)!.bounds).toEqual(other.bounds);

  // The protocol's types lack these commands, hence the casts. The screen to remove is found by
  // its left edge at 1280.
  const { browser } = window.page as ChromiumPage;
  const { screenInfos } = (await browser.send('Emulation.getScreenInfos' as never)) as never as {
    readonly screenInfos: readonly { readonly id: string; readonly left: number }[];
  };
  const { id: screenId } = screenInfos.find(({ left }) => left === 1280)!;
  await browser.send('Emulation.removeScreen' as never, { screenId } as never);
  await expect.poll(() => seen.at(-1)?.displays.length).toBe(1);
  await opened.close();
  // Puts the second display back where it was, so that the tests after this one have both again.
  await browser.send('Emulation.addScreen' as never, { left: 1280, top: 0, width: 1024, height: 768 } as never);
});

test('a page laid over a window has its own process, and reaches nothing but its ports', async () => {
  // The host does have an answer to `who`, so the refusal below comes from the laid page's limits
  // and not from a missing handler.
  shell.channels.handle('who', () => 'host');
  const laid = await window.lay({ file: 'page.html' });
  expect(await laid.call('page', 'double', [4])).toBe(8);
  // The port is opened before `speak` is sent, because the page's reply comes through it: asked to
  // speak, the page calls `who` and reports the outcome as `said`.
  const heard = new Promise((settle) => shell.channels.openPort(laid, 'said', (words) => settle(words)));
  const { targetInfos } = await (window.page as ChromiumPage).browser.send('Target.getTargets');
  // A frame is listed as a target of its own when it runs apart from the page around it. It also
  // has another host name than the window's page.
  const frame = targetInfos.find(({ type }) => type === 'iframe')!;
  expect(frame.url).toContain('velmora-show.localhost');
  laid.send('speak');
  expect(await heard).toEqual(['who: refused']);
  expect(await window.page.runScript('document.querySelector("dialog iframe") !== null')).toBe(true);
  const gone = new Promise((settle) => laid.on('gone', settle));
  // Makes the page close its socket. The host takes that for a crash and removes the dialog that
  // held the frame.
  laid.send('die');
  expect(await gone).toBe('crashed');
  await expect.poll(() => window.page.runScript('document.querySelector("dialog") === null')).toBe(true);
});

test('one window has the focus', async () => {
  const page = { file: 'page.html' };
  const second = await shell.windows.open({ title: 'Second', page });
  const quiet = await shell.windows.open({ title: 'Quiet', page, focus: false });
  const focused = () => [window, second, quiet].map((each) => each.isFocused);
  // The quiet window was put behind the others, so the second one, which came forward last, keeps
  // the focus.
  expect(focused()).toEqual([false, true, false]);
  await quiet.focus();
  expect(focused()).toEqual([false, false, true]);
  // Before this the order is first, second, quiet, the foremost last. Without the quiet one the
  // second is foremost again.
  await quiet.close();
  expect(shell.windows.focused()).toBe(second);
  await second.minimize();
  // That a minimized window gives up its claim is told by its page, which takes a moment, so this
  // is polled.
  await expect.poll(() => shell.windows.focused()).toBe(window);
  await second.close();
});

test('a window opens behind one that closes in the same moment', async () => {
  const focused = await shell.windows.open({ title: 'Closing', page: { file: 'page.html' } });
  expect(focused.isFocused).toBe(true);
  // The focus is to go back to the window that had it when `open` was called. It closes during the
  // load, and the failure to focus it must not fail the opening.
  const answers = () => {
    void focused.close();
    return {};
  };
  const quiet = await shell.windows.open({ title: 'Quiet', page: { file: 'page.html', answers }, focus: false });
  expect(quiet.isDestroyed).toBe(false);
  await quiet.close();
});

test('of several loads at once the last one counts', async () => {
  // A load that is overtaken gives its error's message and the one that succeeds gives
  // `undefined`, so a single list shows the fate of all three.
  const loads = ['1', '2', '3'].map((n) =>
    window.page
      .load({ file: 'page.html', query: { n }, answers: () => ({ n }) })
      .catch(({ message }: Error) => message),
  );
  const elsewhere = 'The page was sent elsewhere.';
  expect(await Promise.all(loads)).toEqual([elsewhere, elsewhere, undefined]);
  // The query `?n=3` followed by the answer `3`: address and answers both belong to the last load.
  expect(await window.page.runScript('location.search + velmoraAnswers.n')).toBe('?n=33');
});

test('a page that crashes keeps its window and loads anew; a hidden one is cleared away', async () => {
  // The evaluated promise never settles, so the call ends only when the session fails its waiting
  // calls with "The page is gone." The expectation is made before the crash so that the call is
  // already waiting then.
  const crash = async ({ session }: ChromiumPage) => {
    const waiting = expect(
      session.send('Runtime.evaluate', { expression: 'new Promise(() => {})', awaitPromise: true }),
    );
    void session.send('Page.crash').catch(() => undefined);
    await waiting.rejects.toThrow('gone');
  };
  const page = window.page as ChromiumPage;
  await crash(page);
  expect(window.isDestroyed).toBe(false);
  // Nobody presses a button; the signal ends the question after 500 ms, and the answer is then 1,
  // the place of `Close`.
  const { response } = await shell.questions.ask(window, {
    message: 'It stopped working.',
    buttons: ['Reopen', 'Close'],
    signal: AbortSignal.timeout(500),
  });
  expect(response).toBe(1); // asked in the very window, since no other one came
  expect(shell.windows.all()).toEqual([window]);
  await page.load({ file: 'page.html' });
  expect(await page.call('page', 'double', [2])).toBe(4);

  const options = { size: { width: 10, height: 10 }, sandbox: true, source: { html: 'x' } };
  const hidden = (await shell.hiddenPages.open(options)) as Page as ChromiumPage;
  await crash(hidden);
  expect(hidden.isDestroyed).toBe(true);
  // The page counts as destroyed at once, but its browser context goes a little later, hence the
  // poll.
  const contexts = () => hidden.browser.send('Target.getBrowserContexts');
  await expect.poll(async () => (await contexts()).browserContextIds).toEqual([]);
});

test('a page that hangs while it draws is loaded anew or closed, each time it hangs', { timeout: 60_000 }, async () => {
  const opened = await shell.windows.open({ title: 'Heavy', page: { file: 'page.html' } });
  // Each level draws the one below it ten times, so `l9` stands for 10⁹ copies of the path. The
  // script that inserts it is short; what takes so long is the drawing.
  const levels = [1, 2, 3, 4, 5, 6, 7, 8, 9].map(
    (level) => `<g id="l${level}">${`<use href="#l${level - 1}"/>`.repeat(10)}</g>`,
  );
  const drawing = `<svg><defs><path id="l0" d="M0 0h9"/>${levels.join('')}</defs><use href="#l9"/></svg>`;
  const hang = async () => {
    // Listens before the drawing is inserted. The script's own outcome is ignored, since it may
    // fail when the page is loaded anew or closed.
    const hanging = new Promise<void>((settle) => opened.on('hang', () => settle()));
    void opened.page.runScript(`document.body.innerHTML = ${JSON.stringify(drawing)}`).catch(() => undefined);
    await hanging;
  };
  await hang();
  await opened.page.load({ file: 'page.html' });
  expect(await opened.page.call('page', 'double', [2])).toBe(4);
  // The second time shows that the watch goes on after a reload, and that a window can be closed
  // while its page hangs.
  await hang();
  await opened.close();
  expect(shell.windows.all()).toEqual([window]);
});

test('a window keeps the focus while it shows a question', async () => {
  const told: string[] = [];
  // The question is shown inside the window's own page, so the focus may move within it, but the
  // window must not report a `blur`.
  const stop = window.on('blur', () => told.push('blur'));
  const signal = AbortSignal.timeout(300);
  await shell.questions.ask(window, { message: 'Sure?', buttons: ['Yes', 'No'], signal });
  await window.page.runScript('void 0'); // the question is gone from the page, too
  expect(told).toEqual([]);
  stop();
});

test('a browser that dies takes its windows along, and the next window has a new one', async () => {
  // Both promises are set up before the kill, else the event could pass unheard. The call without
  // an end shows that waiting calls fail along with the browser.
  const lost = new Promise<string>((settle) => window.page.on('gone', settle));
  const waiting = expect(window.page.runScript('new Promise(() => {})')).rejects.toThrow('gone');
  const { processInfo } = await (window.page as ChromiumPage).browser.send('SystemInfo.getProcessInfo');
  // SIGKILL leaves the browser no time to close its pages, so the reason is `browser-gone` and not
  // `closed`.
  process.kill(processInfo.find(({ type }) => type === 'browser')!.id, 'SIGKILL');
  expect(await lost).toBe('browser-gone');
  await waiting;
  expect(shell.windows.all()).toEqual([]);

  // Goes into the shared variable, since the old window can't be used any more.
  window = await shell.windows.open({ title: 'Next', page: { file: 'page.html' } });
  expect(await window.page.call('page', 'double', [4])).toBe(8);
});
