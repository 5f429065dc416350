/**
 * What a gesture costs the window and the host in processor time, whatever else the machine does: choosing, nudging and
 * typing should take a window less than a frame, and the host the same in a small deck and a large one.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { build, type MeasuredDeck, openRested } from './measured-deck.ts';

/** Makes a gesture ready, and gives what is measured. */
type Gesture = (deck: MeasuredDeck) => Promise<(run: number) => Promise<unknown>>;

const GESTURES: Readonly<Record<string, Gesture>> = {
  'choose an object': async ({ window, middle }) => {
    const objects = [await middle(), await middle('ellipse')];
    return (run) => window.click(objects[run % 2]!);
  },
  'nudge it by an arrow key': async ({ window, middle }) => {
    await window.click(await middle());
    return (run) => window.press(run % 2 ? 'ArrowLeft' : 'ArrowRight');
  },
  'type a letter': async ({ window, middle, read }) => {
    await window.click(await middle(), { count: 2 });
    const editor = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[contenteditable=true]')`;
    while (!(await read(`Boolean(${editor})`))) await wait(20);
    return () => window.press('x');
  },
  'go to another slide': async ({ window }) => {
    await window.press('Escape');
    return (run) => window.press(run % 2 ? 'PageUp' : 'PageDown');
  },
  'drag an object by 20 moves': async ({ session, middle }) => {
    const from = await middle();
    const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', by: number) => {
      const at = { x: from.x + by, y: from.y };
      return session.send('Input.dispatchMouseEvent', { type, ...at, button: 'left', buttons: 1, clickCount: 1 });
    };
    return async (run) => {
      const [begin, step] = run % 2 ? [60, -3] : [0, 3];
      await mouse('mousePressed', begin);
      for (let move = 1; move <= 20; move += 1) await mouse('mouseMoved', begin + move * step);
      await mouse('mouseReleased', begin + 20 * step);
    };
  },
};

const hostTime = (): number => {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
};

/** What follows a gesture belongs to it: what the host draws anew, and the picture in the list. */
const SETTLED = 600;

export const benchmarks = Object.entries(GESTURES).flatMap(([name, begin]) =>
  (['window', 'host'] as const).map((side) => ({
    name: `Gestures: what the ${side} works to ${name}`,
    sizes: [10, 500],
    unit: 'slides',
    measures: 'ms' as const,
    async prepare(slides: number) {
      build();
      const deck = await openRested({ slides });
      const worked = side === 'host' ? async () => hostTime() : async () => 1000 * (await deck.figure('TaskDuration'));
      const gesture = await begin(deck);
      await deck.rest();
      const idle = await spent(worked, () => wait(SETTLED));
      let run = 0;
      const measured = async () => {
        const both = await spent(worked, async () => {
          await gesture((run += 1) - 1);
          await wait(SETTLED);
        });
        return Math.max(0, both - idle);
      };
      return Object.assign(measured, { done: deck.done });
    },
  })),
);

async function spent(worked: () => Promise<number>, work: () => Promise<unknown>): Promise<number> {
  const before = await worked();
  await work();
  return (await worked()) - before;
}
