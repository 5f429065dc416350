/** Two people have the same presentation of a shared folder open, each in an application of his own. */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdir, mkdtemp, readFile, realpath, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { expect, onTestFinished, test } from 'vitest';
import { type MadeRelay, madeRelay } from '../../packages/app/src/main/collaboration/made-relay.ts';
import { bundleForNode } from '../../scripts/build.mjs';
import type { WindowCommand } from './host-process.ts';

/**
 * Two child processes each run the application over one shared folder and meet in a single relay
 * room, while the test steers them by messages. `Person` wraps such a process: its input, reads
 * and pictures go out through `send`, one after the other. The test types on both sides at once,
 * breaks the connection of the room's writer, then kills the next writer, and compares the pages
 * and `slides.md` on disk. The stages build on each other: Ada has to come first to be the writer,
 * and later expectations continue the words typed earlier.
 */
const PATIENTLY = { timeout: 60_000 };

class Person {
  readonly #process: ReturnType<typeof fork>;

  constructor(process: ReturnType<typeof fork>) {
    this.#process = process;
  }

  /**
   * The next message from the process counts as the answer, for nothing pairs the two. A person
   * must therefore finish one call before the next: two at once would both resolve with the first
   * answer. Two persons may act side by side, as they have separate processes.
   */
  async send(method: WindowCommand['method'], params: object): Promise<unknown> {
    this.#process.send({ method, params } satisfies WindowCommand);
    const [answer] = (await once(this.#process, 'message')) as [unknown];
    return answer;
  }

  async read(expression: string): Promise<unknown> {
    const answer = await this.send('Runtime.evaluate', { expression, returnByValue: true, awaitPromise: true });
    return (answer as { readonly result?: { readonly value?: unknown } }).result?.value;
  }

  /** What an object on the slide says, and where it is. */
  async object(id: string): Promise<{ readonly text: string; readonly x: number; readonly y: number } | null> {
    // Null while the object is missing or the slide is still awaited, so that a poll can go on
    // asking. The point is the object's centre: a left edge at 100 and a width of 40 give x = 120.
    return (await this.read(`(() => {
      const root = document.querySelector('.materialized-slide-host')?.shadowRoot;
      const object = root?.querySelector('[data-vq-object=${id}]');
      if (!object || document.querySelector('.materialized-canvas-slide[data-awaiting]')) return null;
      const { x, y, width, height } = object.getBoundingClientRect();
      return { text: object.textContent, x: x + width / 2, y: y + height / 2 };
    })()`)) as Awaited<ReturnType<Person['object']>>;
  }

  async words(id: string): Promise<string | undefined> {
    return (await this.object(id))?.text;
  }

  /** Opens the words of an object. */
  async opens(id: string): Promise<void> {
    // The object must have been seen before, as null can't be taken apart here.
    const { x, y } = (await this.object(id))!;
    // Click counts 1 and 2 at the same point make a double click.
    for (const clickCount of [1, 2]) {
      const press = { x, y, button: 'left', clickCount };
      await this.send('Input.dispatchMouseEvent', { type: 'mousePressed', ...press });
      await this.send('Input.dispatchMouseEvent', { type: 'mouseReleased', ...press });
    }
  }

  async types(text: string): Promise<void> {
    for (const letter of text) {
      await this.send('Input.insertText', { text: letter });
      // The pauses stretch the typing, so that two persons' letters fall between each other:
      // "apple" takes at least 150 ms.
      await wait(30);
    }
  }

  async picture(name: string): Promise<void> {
    if (!process.env.PICTURES) return;
    const { data } = (await this.send('Page.captureScreenshot', {})) as { readonly data: string };
    await writeFile(join(process.env.PICTURES, `${name}.png`), data, 'base64');
  }

  async dies(): Promise<void> {
    // SIGKILL can't be caught, so the application has no chance to save or to leave the room in
    // order.
    this.#process.kill('SIGKILL');
    await once(this.#process, 'exit');
  }
}

/** @param drive the shared folder */
async function person(place: string, name: string, drive: string, relay: MadeRelay): Promise<Person> {
  const [home, state] = [join(place, name), join(place, name, 'state')];
  await mkdir(join(home, '.dropbox'), { recursive: true });
  await mkdir(state);
  await writeFile(join(home, '.dropbox/info.json'), JSON.stringify({ personal: { path: drive } }));
  await writeFile(
    join(state, 'settings.json'),
    JSON.stringify({ velmora: '1.0', type: 'settings', 'room-relay': relay.address }),
  );
  const env = { ...process.env, HOME: home, MEMBER: name, DRIVE: drive };
  // The bundle must have been built before, which the test does ahead of its first person.
  const host = fork(resolve('.build/tests/room-member.mjs'), [state, join(drive, 'Talk')], { env });
  onTestFinished(() => void host.kill('SIGKILL'));
  // The first message is used up here. Otherwise the first `send` would take it for its answer.
  await once(host, 'message');
  return new Person(host);
}

test('both see what both type on one slide, whoever loses the connection or is killed', async () => {
  const place = await realpath(await mkdtemp(join(tmpdir(), 'velmora-together-')));
  const relay = await madeRelay();
  onTestFinished(async () => {
    await relay.close();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  const drive = join(place, 'Dropbox');
  await cp(resolve('fixtures/gallery'), join(drive, 'Talk'), { recursive: true });
  const onDisk = () => readFile(join(drive, 'Talk/slides.md'), 'utf8');
  await bundleForNode('tests/application/room-member.ts', '.build/tests/room-member.mjs');
  const room = relay.room('id:/Talk/presentation.velc');

  const ada = await person(place, 'Ada', drive, relay);
  await expect.poll(() => ada.object('rectangle'), PATIENTLY).not.toBeNull();
  const ben = await person(place, 'Ben', drive, relay);
  await expect.poll(() => ben.object('rectangle'), PATIENTLY).not.toBeNull();
  await expect
    .poll(() => ben.read(`document.querySelector('.scene-collaborate-button') !== null`), PATIENTLY)
    .toBe(true);
  expect(room.writer).toBe(room.peerOf('Ada'));

  await ada.opens('rectangle');
  await ben.opens('star');
  await Promise.all([ada.types('apple'), ben.types('berry')]);
  for (const each of [ada, ben]) {
    await expect.poll(() => each.words('rectangle'), PATIENTLY).toContain('apple');
    await expect.poll(() => each.words('star'), PATIENTLY).toContain('berry');
  }
  // `[^]*` also runs across line breaks, which a dot would not.
  await expect.poll(onDisk, PATIENTLY).toMatch(/apple[^]*berry/);
  await ada.picture('ada');
  await ben.picture('ben');

  const [sentence, more] = [' and not a letter is lost', ' while this is typed'];
  // The break comes after 300 ms, in the middle of the typing: Ada's 25 letters take at least 750
  // ms, Ben's 20 at least 600 ms.
  const breaks = wait(300).then(() => room.breaks(room.peerOf('Ada')!));
  await Promise.all([ada.types(sentence), ben.types(more), breaks]);
  for (const each of [ada, ben]) {
    await expect.poll(() => each.words('rectangle'), PATIENTLY).toContain(`apple${sentence}`);
    await expect.poll(() => each.words('star'), PATIENTLY).toContain(`berry${more}`);
  }
  expect(room.writer).toBe(room.peerOf('Ben'));

  await ada.types('cherry');
  // Ben is the writer by now, so "cherry" reaches the disk for good only if Ada's side can do
  // without him.
  await ben.dies();
  await expect.poll(onDisk, PATIENTLY).toMatch(new RegExp(`apple${sentence}cherry[^]*berry${more}`));
  await ada.types('date');
  await expect.poll(onDisk, PATIENTLY).toContain('cherrydate');
  await ada.picture('ada-alone');
}, 300_000);
