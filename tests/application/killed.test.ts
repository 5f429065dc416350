/** The host dies in the middle of an edit. */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { cp, mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { bundleForNode } from '../../scripts/build.mjs';
import type { WindowCommand } from './host-process.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

interface Box {
  readonly x: number;
  readonly y: number;
}

/** In the page: where the middle of an object is. */
const placeOf = (object: string) => `(() => {
  const element = document.querySelector('.materialized-slide-host')?.shadowRoot?.querySelector('[data-vq-object=${object}]');
  if (!element) return null;
  const { x, y, width, height } = element.getBoundingClientRect();
  return { x: x + width / 2, y: y + height / 2 };
})()`;

test('after the host was killed while an object was dragged, only the change before it stands, and nobody is asked', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-killed-'));
  // `maxRetries` repeats the removal when files are still busy, as they can be shortly after a
  // process has ended.
  onTestFinished(() => rm(place, { recursive: true, maxRetries: 5 }));
  const [folder, state] = [join(place, 'Talk'), join(place, 'state')];
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  const deck = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  const before = await deck();

  // The host is a TypeScript module with imports, so it is bundled into one file that a separate
  // Node process can run. It needs its own process because it is going to be killed.
  const bundle = '.build/tests/host-process.mjs';
  await bundleForNode('tests/application/host-process.ts', bundle);
  const host = fork(resolve(bundle), [state, folder]);
  onTestFinished(() => void host.kill('SIGKILL'));
  // The first message of the host tells that it is ready. It has to be taken here, or `send` would
  // mistake it for the answer to its first command.
  await once(host, 'message');
  // Answers carry no number that is looked at: the next message counts as the answer. So commands
  // must be awaited one after another, never sent side by side.
  const send = async (command: WindowCommand) => {
    host.send(command);
    const [answer] = (await once(host, 'message')) as [{ readonly result?: { readonly value?: unknown } }];
    return answer.result?.value;
  };
  const look = (expression: string) =>
    send({ method: 'Runtime.evaluate', params: { expression, returnByValue: true } });
  const mouse = (type: string, { x, y }: Box) =>
    send({ method: 'Input.dispatchMouseEvent', params: { type, x, y, button: 'left', buttons: 1, clickCount: 1 } });
  // Presses and moves but doesn't release. The caller decides whether the drag is finished by
  // sending `mouseReleased` at the returned point.
  const drag = async (object: string) => {
    const from = (await look(placeOf(object))) as Box;
    const to = { x: from.x + 60, y: from.y + 40 };
    await mouse('mousePressed', from);
    await mouse('mouseMoved', { x: from.x + 20, y: from.y + 10 });
    await mouse('mouseMoved', to);
    return to;
  };
  await expect.poll(() => look(placeOf('ellipse')), PATIENTLY).not.toBeNull();
  // A slide with `data-awaiting` isn't ready, so the drags wait until that attribute is gone.
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => look(isPainted), PATIENTLY).toBe(true);
  // This drag is completed and is the change that has to survive. The diamond's drag after it is
  // left with the button down.
  await mouse('mouseReleased', await drag('ellipse'));
  const resting = await look(placeOf('diamond'));
  await drag('diamond');
  await expect.poll(deck, PATIENTLY).not.toBe(before); // saved while the author goes on
  // The diamond is drawn away from its resting place, which proves that the kill falls into a drag
  // that is really under way.
  expect(await look(placeOf('diamond'))).not.toEqual(resting);
  // SIGKILL can't be caught, so the host has no chance to save or tidy up. Waiting for the exit
  // makes sure that it is gone before its state is used again.
  host.kill('SIGKILL');
  await once(host, 'exit');

  // Starts with the same state and folder as the killed host, so whatever that one left behind is
  // found here.
  const application = await startApplication({ state, opens: folder });
  onTestFinished(() => application.stop());
  const { page } = application.windows()[0]!.window;
  await expect.poll(() => page.runScript(placeOf('ellipse')), PATIENTLY).not.toBeNull();
  expect(
    await page.runScript(`document.querySelectorAll('dialog[open], [role=alertdialog], [role=alert]').length`),
  ).toBe(0);
  const after = (await deck()).split('\n');
  // Compares line by line at the same index; equal lines add nothing to the list. Just the
  // ellipse's line may differ, so a trace of the diamond's unfinished drag would appear as a
  // second entry.
  const changed = before.split('\n').flatMap((line, index) => (line === after[index] ? [] : [after[index]]));
  expect(changed).toEqual([expect.stringContaining('"id":"ellipse"')]);
});
