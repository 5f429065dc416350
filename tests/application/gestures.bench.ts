/**
 * What a gesture costs the window and the host in processor time, whatever else the machine does: choosing, nudging and
 * typing should take a window less than a frame, and the host the same in a small deck and a large one.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { build, type MeasuredDeck, openRested } from './measured-deck.ts';
import type { PagePoint } from './start-application.ts';

interface Gesture {
  /** What comes before it and isn't measured. */
  readonly aim?: (run: number) => Promise<unknown>;
  readonly act: (run: number) => Promise<unknown>;
}

const GESTURES: Readonly<Record<string, (deck: MeasuredDeck) => Promise<Gesture>>> = {
  'choose an object': async ({ session, middle }) => {
    const objects = [await middle(), await middle('ellipse')];
    const mouse = mouseOf(session);
    return {
      aim: (run) => mouse('mouseMoved', objects[run % 2]!),
      async act(run) {
        await mouse('mousePressed', objects[run % 2]!);
        await mouse('mouseReleased', objects[run % 2]!);
      },
    };
  },
  'nudge it by an arrow key': async ({ window, middle }) => {
    await window.click(await middle());
    return { act: (run) => window.press(run % 2 ? 'ArrowLeft' : 'ArrowRight') };
  },
  'type a letter': async ({ window, middle, read }) => {
    await window.click(await middle(), { count: 2 });
    const editor = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[contenteditable=true]')`;
    while (!(await read(`Boolean(${editor})`))) await wait(20);
    return { act: () => window.press('x') };
  },
  'go to another slide': async ({ window, read, painted }) => {
    await window.press('Escape');
    const shown = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('.slide').id`;
    return {
      async act(run) {
        const before = await read(shown);
        await window.press(run % 2 ? 'PageUp' : 'PageDown');
        await painted(`${shown} !== '${before}'`);
      },
    };
  },
  'drag an object by 20 moves': async ({ session, middle }) => {
    const { x, y } = await middle();
    const mouse = mouseOf(session);
    return {
      async act(run) {
        const [begin, step] = run % 2 ? [x + 60, -3] : [x, 3];
        await mouse('mousePressed', { x: begin, y });
        for (let move = 1; move <= 20; move += 1) await mouse('mouseMoved', { x: begin + move * step, y }, 1);
        await mouse('mouseReleased', { x: begin + 20 * step, y });
      },
    };
  },
};

const mouseOf =
  (session: MeasuredDeck['session']) =>
  (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', at: PagePoint, buttons = Number(type !== 'mouseMoved')) =>
    session.send('Input.dispatchMouseEvent', {
      type,
      ...at,
      buttons,
      ...(buttons > 0 && { button: 'left', clickCount: 1 }),
    });

const hostTime = (): number => {
  const { user, system } = process.cpuUsage();
  return (user + system) / 1000;
};

/** What follows a gesture belongs to it: what the host draws anew, the picture in the list, and the save a second later. */
const SETTLED = 1800;

/** The page compiles only what it has run several times. */
const WARM_RUNS = 12;

/** The page answers first. Then come the host's drawing, the picture in the list and the menus. */
const PARTS = ['window until it is painted', 'window afterwards', 'host'] as const;

export const benchmarks = Object.entries(GESTURES).flatMap(([name, begin]) =>
  PARTS.map((part) => ({
    name: `Gestures: ${name}, ${part}`,
    sizes: [10, 500],
    unit: 'slides',
    measures: 'ms' as const,
    async prepare(slides: number) {
      build();
      const deck = await openRested({ slides });
      const worked = part === 'host' ? async () => hostTime() : async () => 1000 * (await deck.figure('TaskDuration'));
      const { aim, act } = await begin(deck);
      for (let warm = 0; warm < WARM_RUNS; warm += 1) {
        await aim?.(warm);
        await act(warm);
        await deck.painted();
      }
      await deck.rest();
      const idle = await spent(worked, () => wait(SETTLED));
      let run = -1;
      const measured = async () => {
        run += 1;
        await aim?.(run);
        await wait(100);
        const before = await worked();
        await act(run);
        await deck.painted();
        const answered = await worked();
        await wait(SETTLED);
        if (part === 'window until it is painted') return answered - before;
        return Math.max(0, (await worked()) - (part === 'host' ? before : answered) - idle);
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
