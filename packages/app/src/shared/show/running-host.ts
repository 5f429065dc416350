/**
 * Keeps the state of a running show: hears what its pages say, waits until a slide is ready before anybody sees it, and
 * goes on by itself where the show does. It knows pages only as those who draw.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import { nextAutomaticAdvance } from './automatic-advance.ts';
import { leadsElsewhere, showAlong } from './moves-ahead.ts';
import { beginShow, type ShowBeginning, type ShownShow } from './running-show.ts';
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
  /** Settles when there are films of all that moves in space on the way to this. Nothing when there are by now. */
  readonly filmsReady?: (next: ShownShow, now: number) => Promise<void> | undefined;
  /** Whether the slide has 3D objects that are filmed. */
  readonly isFilmed?: (slide: number) => boolean;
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

/** What was pressed, and nobody sees yet. */
interface ComingMove {
  readonly commands: readonly ShowCommand[];
  readonly isAutomatic: boolean;
  /** The slide to which it leads. */
  readonly slide: number;
}

/**
 * The presenter reads what the show waits for, unless it comes about now. All but 3D objects has come, or is given up, when
 * so many milliseconds have passed.
 */
const UNTOLD = { withFilms: 2000, withoutFilms: 300 } as const;

export class RunningHost {
  readonly #show: HostedShow;
  readonly #calls: ShowCallbacks;
  #coming: ComingMove | undefined;
  /** The move for which the presenter knows that he waits. */
  #told: ComingMove | undefined;
  #shown: ShownShow | undefined;
  /** How many states were published, and which of them came by itself last. */
  #count = 0;
  #automatic = 0;
  #timer: unknown;
  #telling: unknown;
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

  /** The state is where the last press led, be it ready or not: whoever leaves goes on from there. */
  leave(): void {
    if (this.#coming && !this.#coming.isAutomatic) this.#shown = this.#along(this.#coming.commands, performance.now());
    this.close();
  }

  close(): void {
    this.#isClosed = true;
    this.#coming = undefined;
    clearTimeout(this.#timer);
    clearTimeout(this.#telling);
  }

  #run(command: ShowCommand, isAutomatic = false): void {
    const now = performance.now();
    const shown = this.#shown!;
    const coming = this.#coming;
    if (coming && isAutomatic) return;
    const leadsOn = coming && !coming.isAutomatic && LEADING_ON.has(command.type);
    const before = leadsOn ? coming.commands : []; // who presses as the show goes on by itself wants no more than that
    const next = this.#along([...before, command], now);
    if (!leadsOn && !leadsElsewhere(shown, next)) {
      if (next.state.blankScreen !== shown.state.blankScreen) this.#coming = undefined;
      this.#publish(next, now, isAutomatic);
      return;
    }
    const { slide } = next.state;
    const commands = [...before, command.type === 'go-to' ? { ...command, slide } : command];
    const move = { commands, isAutomatic, slide };
    const filmed = this.#calls.filmsReady?.(next, now);
    if (!filmed && slide === shown.state.slide) {
      this.#land(move);
      return;
    }
    this.#coming = move;
    const isCovered = shown.state.goTo !== undefined || shown.state.keysVisible;
    if (isCovered || this.#told) this.#publish(this.#along([{ type: 'go-to-close' }], now), now);
    if (this.#calls.isFilmed?.(slide)) this.#tellLater(move, filmed ? UNTOLD.withoutFilms : UNTOLD.withFilms);
    const ready = () => this.#calls.slideReady(slide);
    void (filmed ? filmed.then(ready) : ready())
      .catch(() => undefined) // its page is gone, and so is the show soon
      .then(() => this.#coming === move && this.#land(move));
  }

  #tellLater(move: ComingMove, wait: number): void {
    clearTimeout(this.#telling);
    this.#telling = setTimeout(() => {
      if (this.#coming !== move) return;
      this.#told = move;
      this.#publish(this.#shown!, performance.now());
    }, wait);
  }

  #land({ commands, isAutomatic }: ComingMove): void {
    const now = performance.now();
    this.#coming = undefined;
    this.#publish(this.#along(commands, now), now, isAutomatic);
  }

  #along(commands: readonly ShowCommand[], now: number): ShownShow {
    return showAlong(this.#shown!, commands, this.#show, now);
  }

  #publish(shown: ShownShow, now: number, isAutomatic = false): void {
    if (this.#isClosed) return;
    this.#shown = shown;
    this.#count += 1;
    if (isAutomatic) this.#automatic = this.#count;
    if (this.#told !== this.#coming) this.#told = undefined;
    this.#calls.publish(this.#told ? { ...shown, awaits: this.#told.slide } : shown, now, this.#count);
    clearTimeout(this.#timer);
    if (this.#coming) return; // it goes on from there
    const advance = shown.ended ? null : nextAutomaticAdvance(shown.state, this.#show.slides, this.#selfPlaying);
    if (!advance) return;
    const action = advance.action ?? ({ type: 'next' } as const); // past the last slide
    this.#timer = setTimeout(() => this.#run(action, true), Math.max(0, advance.at - now));
  }
}
