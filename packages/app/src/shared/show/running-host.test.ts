/*
 * Drives a host through its public calls on fake time and reads back only what it published or
 * asked for. Each test builds its host with hosted, calls begin, sends signals with the count of
 * the state the presenter has seen, and then lets timers or promises run. That count matters: an
 * outdated one makes the host ignore a press.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { afterEach, expect, test, vi } from 'vitest';
import type { ShownShow } from './running-show.ts';
import { type HostedShow, RunningHost, type ShowCallbacks } from './running-host.ts';

afterEach(() => void vi.useRealTimers());

const plain = { transitionDuration: 0, steps: [] };
const slides: ShowSchedule = [plain, { ...plain, automaticTransition: { delay: 1 } }, plain, plain];

function hosted(
  show: Partial<HostedShow> = {},
  slideReady: () => Promise<void> = async () => undefined,
  filmsReady?: ShowCallbacks['filmsReady'],
) {
  // The clock must be fake before the host begins, since it reads performance.now for every
  // publication and sets its timers from it.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  const told: string[] = [];
  let last: { readonly shown: ShownShow; readonly count: number } | undefined;
  const host = new RunningHost(
    { slides, reducedMotion: false, beginning: { slide: 0 }, ...show },
    {
      // Only the latest publication is kept. Until begin has published one, slide() is undefined
      // and count() is 0.
      publish: (shown, _, count) => void (last = { shown, count }),
      slideReady(slide) {
        told.push(`ready ${slide}`);
        return slideReady();
      },
      ...(filmsReady && { filmsReady, isFilmed: () => true }),
      openLink: (target) => told.push(target),
      quit: () => told.push('quit'),
      swapDisplays: () => told.push('swap'),
      scrollNotes: (direction) => told.push(direction),
    },
  );
  // Advancing by nothing still runs the pending promise callbacks, which a move needs to get from
  // slideReady to its landing.
  const settle = () => vi.advanceTimersByTimeAsync(0);
  return { host, told, settle, slide: () => last?.shown.state.slide, count: () => last?.count ?? 0, last: () => last };
}

// All three signals are kept and replayed with a seen count of 0. That count voids the "next",
// while digit 3 and Return still lead to the third slide, index 2.
test('what is pressed before the first slide shows waits, but nobody goes on from what they have not seen', async () => {
  const { host, slide, settle, told } = hosted();
  host.hear({ signal: 'next' }, 0);
  host.hear({ signal: 'go-to-digit', value: '3' }, 0);
  host.hear({ signal: 'key', value: 'return' }, 0);
  expect(slide()).toBeUndefined();
  host.begin();
  await settle();
  expect(slide()).toBe(2);
  expect(told).toEqual(['ready 2']);
});

// The first publication has count 1 and the automatic move has count 2. A "next" seen at 1 is
// therefore ignored, and the same press seen at 2 goes on to slide 3.
test('a press just before the show has gone on by itself counts as that', async () => {
  const { host, slide, count, settle } = hosted({ beginning: { slide: 1 } });
  host.begin();
  const seen = count();
  await vi.advanceTimersByTimeAsync(1000);
  expect(slide()).toBe(2);
  host.hear({ signal: 'next' }, seen); // the page hasn't painted the next slide yet
  await settle();
  expect(slide()).toBe(2);
  host.hear({ signal: 'next' }, count());
  await settle();
  expect(slide()).toBe(3);
});

test('who presses on does not wait for the slides between, and nobody sees them', async () => {
  const waiting: (() => void)[] = [];
  const { host, slide, count, told, settle, last } = hosted({}, () => new Promise((ready) => waiting.push(ready)));
  host.begin();
  for (const signal of ['next', 'next', 'next', 'previous'] as const) host.hear({ signal }, count());
  // Each press is added to those still on their way: 1, 2, 3, then back to 2. The slide that shows
  // stays 0, because nothing is ready.
  expect([slide(), told]).toEqual([0, ['ready 1', 'ready 2', 'ready 3', 'ready 2']]);
  for (const ready of waiting.splice(0)) ready();
  await settle();
  // All four promises settle, but only the latest move may land. It left slide 3 on its way, which
  // nobody saw, so there is no state to play a transition from.
  expect([slide(), last()!.shown.left]).toEqual([2, undefined]);
  host.hear({ signal: 'slide', value: '0' }, count());
  expect(slide()).toBe(2);
  host.leave();
  // Slide 0 was never ready, yet leaving applies the waiting move to the state without publishing
  // it.
  expect(host.state?.slide, 'who leaves goes on from there').toBe(0);
});

test('a step waits for its film, the presenter reads why, and what lies over the slides goes on meanwhile', async () => {
  let ready = (): void => undefined;
  let missing = true;
  const steps = [{ id: 'fly', duration: 2 }];
  const { host, settle, last, count } = hosted({ slides: [{ ...plain, steps }, plain] }, undefined, () =>
    missing ? new Promise((settled) => (ready = settled)) : undefined,
  );
  const told = () => [last()!.shown.state.step, last()!.shown.awaits];
  host.begin();
  host.hear({ signal: 'next' }, count());
  // The wait is told after 300 milliseconds, so by now the published state names slide 0 as
  // awaited, though the step belongs to the slide that shows.
  await vi.advanceTimersByTimeAsync(5000);
  host.hear({ signal: 'notes' }, count());
  expect([told(), last()!.shown.state.notesVisible]).toEqual([[0, 0], true]);
  ready();
  await settle();
  // The step starts when its film has come, at 5 seconds, and not at the press at 0.
  expect([told(), last()!.shown.state.stepAt]).toEqual([[1, undefined], 5]);

  host.hear({ signal: 'slide', value: 'last' }, count());
  await vi.advanceTimersByTimeAsync(500);
  expect(told()).toEqual([1, 1]);
  // A changed blank screen cancels the waiting move, so the film that arrives next finds nothing
  // to land.
  host.hear({ signal: 'black' }, count());
  ready();
  await settle();
  expect(last()!.shown, 'a black screen stays').toMatchObject({ state: { slide: 0, blankScreen: 'black' } });
  missing = false;
  host.hear({ signal: 'black' }, count());
  host.hear({ signal: 'previous-step' }, count());
  // With no film to wait for and the same slide, the move lands within the call, so nothing has to
  // settle first.
  expect(told(), 'nothing to wait for').toEqual([0, undefined]);
});

test('a show that plays itself begins again, and one that does not ends with its cover', async () => {
  const selfPlaying = { slideDelay: 2, clickDelay: 1, loop: 'repeat' } as const;
  const { slide, host } = hosted({ selfPlaying, beginning: { slide: 3 } });
  host.begin();
  await vi.advanceTimersByTimeAsync(2000);
  expect(slide()).toBe(0);
  host.close();

  const other = hosted({ selfPlaying: { slideDelay: 2, clickDelay: 1 }, beginning: { slide: 3 } });
  other.host.begin();
  await vi.advanceTimersByTimeAsync(60_000);
  // Count 2 is the beginning and the end. An ended show sets no further timer, so the rest of the
  // minute publishes nothing.
  expect(other.last()).toMatchObject({ count: 2, shown: { ended: true, state: { slide: 3 } } });
});
