/**
 * Keeps the state of a running show: hears what its pages say, waits until a slide is ready before anybody sees it, and
 * goes on by itself where the show does. It knows pages only as those who draw.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import { nextAutomaticAdvance } from './automatic-advance.ts';
import { landingTickets } from './landings.ts';
import { beginShow, type ShowBeginning, showAfter, type ShownShow } from './running-show.ts';
import { commandOfSignal, keyCommandInContext, type ShowSignal } from './show-keys.ts';
import { type ShowCommand, type ShowState, without } from './show-state.ts';

/** They lead on from the slide to which the last press led, be it there or not. */
const LEADING_ON: ReadonlySet<ShowCommand['type']> = new Set([
  'next',
  'next-instant',
  'next-slide',
  'previous',
  'previous-step',
]);

export interface ShowCallbacks {
  readonly publish: (shown: ShownShow, now: number, count: number) => void;
  /** Settles when the slide can be shown. */
  readonly slideReady: (slide: number) => Promise<void>;
  readonly openLink: (target: string) => void;
  readonly quit: () => void;
  readonly swapDisplays: () => void;
  readonly scrollNotes: (direction: 'up' | 'down') => void;
}

export interface HostedShow {
  readonly slides: ShowSchedule;
  readonly reducedMotion: boolean;
  readonly selfPlaying?: SelfPlaying | undefined;
  readonly beginning: ShowBeginning;
}

export class RunningHost {
  readonly #show: HostedShow;
  readonly #calls: ShowCallbacks;
  readonly #landings = landingTickets();
  /** Goes where the last press led, if that is still to come. */
  #toLand: () => void = () => undefined;
  #shown: ShownShow | undefined;
  /** How many states were published, and which of them came by itself last. */
  #count = 0;
  #automatic = 0;
  #timer: unknown;
  #selfPlaying: SelfPlaying | undefined;
  #isClosed = false;
  /** What was pressed before the first slide showed. */
  readonly #early: ShowSignal[] = [];

  constructor(show: HostedShow, calls: ShowCallbacks) {
    this.#show = show;
    this.#calls = calls;
    this.#selfPlaying = show.selfPlaying;
  }

  get state(): ShowState | undefined {
    return this.#shown?.state;
  }

  begin(): void {
    const { beginning } = this.#show;
    const now = performance.now();
    const loops = this.#selfPlaying?.loop === 'repeat' && ({ loops: true } as const);
    this.#publish({ state: beginShow({ timerStartedAt: now, ...beginning, ...loops }, this.#show, now) }, now);
    for (const said of this.#early.splice(0)) this.hear(said, 0);
  }

  /** @param seen the count of the last state that the presenter has seen */
  hear(said: ShowSignal, seen: number): void {
    const state = this.#shown?.state;
    if (!state) {
      // Whoever wants to leave can. What else a key means is known when the show runs.
      if (said.signal === 'quit' || said.value === 'escape') this.#calls.quit();
      else this.#early.push(said);
      return;
    }
    const signal = said.signal === 'key' ? keyCommandInContext(said.value, state) : said;
    if (!signal) return;
    if (signal.signal === 'quit') this.#calls.quit();
    else if (signal.signal === 'swap-displays') this.#calls.swapDisplays();
    else if (signal.signal === 'notes-scroll') this.#calls.scrollNotes(signal.value === 'up' ? 'up' : 'down');
    else {
      const command = commandOfSignal(signal, this.#show.slides.length);
      if (command) this.command(command, seen);
    }
  }

  command(command: ShowCommand, seen: number): void {
    if (!this.#shown) return;
    // Whoever wanted to go on just as the show did has got what they wanted.
    if (command.type === 'next' && (seen === 0 || seen < this.#automatic)) return;
    if (command.type === 'link') this.#calls.openLink(command.target);
    this.#run(command);
  }

  /** From now on the show goes on by itself; with nothing, it stays where it is until somebody goes on. */
  playItself(selfPlaying: SelfPlaying | undefined): void {
    this.#selfPlaying = selfPlaying;
    if (!this.#shown) return;
    const state = without(this.#shown.state, 'advancePaused', 'loops');
    const change = selfPlaying ? selfPlaying.loop && { loops: true as const } : { advancePaused: true as const };
    this.#publish({ ...this.#shown, state: { ...state, ...change } }, performance.now());
  }

  /** Shows where the last press led, be it ready or not: whoever leaves goes on from there. */
  landNow(): void {
    this.#toLand();
  }

  close(): void {
    this.#isClosed = true;
    clearTimeout(this.#timer);
    this.#landings.drop();
  }

  #run(command: ShowCommand, isAutomatic = false): void {
    const { slides, reducedMotion } = this.#show;
    if (!isAutomatic && LEADING_ON.has(command.type)) this.landNow();
    const landing = this.#landings.take(this.#shown!.state, command, slides, performance.now(), reducedMotion);
    if (!landing || this.#shown!.ended) {
      this.#apply(command, isAutomatic);
      return;
    }
    if (landing.atOnce) this.#apply(landing.atOnce);
    const land = () => {
      if (!this.#isClosed && this.#landings.land(landing.ticket)) this.#apply(landing.action, isAutomatic);
    };
    if (!isAutomatic) this.#toLand = land; // who presses as the show goes on by itself wants no more than that
    void this.#calls
      .slideReady(landing.slide)
      .catch(() => undefined) // its page is gone, and so is the show soon
      .then(land);
  }

  #apply(command: ShowCommand, isAutomatic = false): void {
    const now = performance.now();
    const shown = showAfter(this.#shown!, command, this.#show, now);
    if (isAutomatic) this.#automatic = this.#count + 1;
    this.#publish(shown, now);
  }

  #publish(shown: ShownShow, now: number): void {
    if (this.#isClosed) return;
    this.#shown = shown;
    this.#count += 1;
    this.#calls.publish(shown, now, this.#count);
    clearTimeout(this.#timer);
    const advance = shown.ended ? null : nextAutomaticAdvance(shown.state, this.#show.slides, this.#selfPlaying);
    if (!advance) return;
    const action = advance.action ?? ({ type: 'next' } as const); // past the last slide
    this.#timer = setTimeout(() => this.#run(action, true), Math.max(0, advance.at - now));
  }
}
