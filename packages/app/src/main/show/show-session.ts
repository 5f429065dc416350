/**
 * A show from its windows to its end. Whatever takes one of them away ends it: a display that is unplugged, a page that dies
 * or no longer answers, its owner's window. It ends once, and leaves nothing over the author's screen.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Channels, Display, DisplayView, Unsubscribe, Window } from '@velmora/shell/desktop-shell';
import { showPageContract } from '../../shared/contracts/show-page.ts';
import type { PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import type { ShowSignal } from '../../shared/show/show-keys.ts';
import type { ShowBeginning } from '../../shared/show/running-show.ts';
import type { ShowState } from '../../shared/show/show-state.ts';
import { playedSeconds } from '../../shared/show/slide-clock.ts';
import type { AwaitedFilms } from './awaited-films.ts';
import { isSamePlace } from './displays.ts';
import { showCommand, showSignal, videoChange } from './heard-commands.ts';
import { type HostedShow, RunningHost, type ShowCallbacks } from '../../shared/show/running-host.ts';
import { showPageOf, type ShowSurface } from './show-surfaces.ts';

export interface SessionOptions {
  readonly owner: Window;
  readonly channels: Pick<Channels, 'openPort'>;
  readonly show: HostedShow;
  readonly isRehearsal: boolean;
  /** Of its 3D layers, if it has some. */
  readonly films?: Pick<AwaitedFilms, 'has' | 'ready' | 'take'> | undefined;
  readonly openLink: ShowCallbacks['openLink'];
  /** Somebody ends the show because they want to see none. */
  readonly left: () => void;
  /** Called once, when all its windows are gone. They may have had the keyboard. */
  readonly ended: (last: ShowState | undefined, hadFocus: boolean) => Promise<void>;
}

/** What the audience sees: the slide by its id, its steps so far, and whether something hides it. */
type ShowStanding = { readonly slideId: string | undefined } & Pick<ShowState, 'step' | 'blankScreen'> &
  Pick<ShowBeginning, 'stepStartedAt'>;

/** How long a page that doesn't answer may still come back, in milliseconds. */
const HANG_PATIENCE = 20_000;

interface PlacedWindow {
  readonly window: Window;
  display: Display;
}

export class ShowSession {
  readonly #options: SessionOptions;
  readonly #host: RunningHost;
  readonly #stops: Unsubscribe[] = [];
  /** The audience's first. */
  #surfaces: readonly ShowSurface[] = [];
  #placed: readonly PlacedWindow[] = [];
  #placing: Promise<unknown> = Promise.resolve();
  #closing: Promise<void> | undefined;

  constructor(options: SessionOptions) {
    this.#options = options;
    this.#host = new RunningHost(options.show, {
      publish: (shown, now, count) => {
        for (const { page } of this.#surfaces) {
          showPageOf(page)
            .applyState(shown, now, count)
            .catch(() => undefined); // it is gone, and the show ends
        }
      },
      // Also on the presenter's page: it hears the keys, and would stand still while it makes the slide.
      slideReady: async (slide) => {
        await Promise.all(this.#surfaces.map(({ page }) => showPageOf(page).slideReady(slide)));
      },
      filmsReady: (next, now) => options.films?.ready(next, now),
      isFilmed: (slide) => options.films?.has(slide) === true,
      openLink: options.openLink,
      quit: () => this.#leave(),
      swapDisplays: () => this.#swapDisplays(),
      scrollNotes: (direction) => {
        const { page } = this.#surfaces.at(-1)!;
        showPageOf(page)
          .scrollNotes(direction)
          .catch(() => undefined);
      },
    });
    this.#stops.push(options.owner.on('closed', () => this.#end()));
  }

  get isRehearsal(): boolean {
    return this.#options.isRehearsal;
  }

  get standing(): ShowStanding | undefined {
    const { state } = this.#host;
    if (!state) return undefined;
    const { slide, step, blankScreen } = state;
    const now = performance.now();
    const played = playedSeconds(state, now);
    return {
      slideId: this.#options.show.slides[slide]!.id,
      step,
      blankScreen,
      ...(played !== undefined && { stepStartedAt: now - played * 1000 }),
    };
  }

  /** When the time of the talk began. A rehearsal is none. */
  get talkStartedAt(): number | undefined {
    return this.isRehearsal ? undefined : this.#host.state?.timerStartedAt;
  }

  /** The place of the one that shows. */
  get slide(): number {
    return this.#host.state?.slide ?? this.#options.show.beginning.slide;
  }

  get isClosing(): boolean {
    return this.#closing !== undefined;
  }

  /** The windows in which the presenter can be asked something, the likeliest first. */
  get windows(): readonly Window[] {
    return this.#surfaces.flatMap(({ window }) => window ?? []).toReversed();
  }

  /** Whether the show fills this display. */
  covers({ bounds }: Display): boolean {
    return this.#placed.some(({ display }) => isSamePlace(display.bounds, bounds));
  }

  /** The show hears what is pressed there from now on, and ends with it. */
  take(surface: ShowSurface, isAudience: boolean): ShowSurface {
    if (this.isClosing) {
      void surface.close();
      throw new Error('The show has ended as it began');
    }
    const { page, window } = surface;
    const { channels } = this.#options;
    const end = () => this.#end();
    this.#surfaces = isAudience ? [surface, ...this.#surfaces] : [...this.#surfaces, surface];
    this.#stops.push(
      page.on('gone', end),
      channels.openPort(page, showPageContract.showSignal.channel, ([said, seen]) =>
        this.#hear(showSignal(said), Number(seen)),
      ),
      channels.openPort(page, showPageContract.showCommand.channel, ([said, seen]) =>
        this.#host.command(showCommand(said), Number(seen)),
      ),
      channels.openPort(page, showPageContract.showVideo.channel, ([said]) => {
        const change = videoChange(said);
        const others = this.#surfaces.filter((each) => each !== surface);
        for (const other of others)
          showPageOf(other.page)
            .followVideo(change)
            .catch(() => undefined);
      }),
    );
    if (window)
      this.#stops.push(
        window.on('closeAsked', () => this.#leave()),
        window.on('hang', (over) => this.#endUnless(over)),
      );
    return surface;
  }

  /**
   * Keeps the windows on their displays. They may have changed since the windows were asked for.
   *
   * @param displays in the order of the surfaces
   */
  async stayOn(displays: readonly Display[]): Promise<void> {
    const windows = this.#surfaces.flatMap(({ window }) => window ?? []);
    const view = await windows[0]!.followDisplays((changed) => this.#follow(changed));
    const placed = windows.map((window, index) => {
      const display = view.displays.find(({ bounds }) => isSamePlace(bounds, displays[index]!.bounds));
      return display && { window, display };
    });
    if (placed.includes(undefined)) this.#end();
    else this.#placed = placed as readonly PlacedWindow[];
  }

  /** Pieces of 3D layers that were filmed meanwhile. */
  takePieces(news: readonly PieceNews[]): void {
    for (const { page } of this.#surfaces) {
      showPageOf(page)
        .takePieces(news)
        .catch(() => undefined); // it is gone, and the show ends
    }
    this.#options.films?.take(news); // its pages have them before a slide is asked for
  }

  /** Settles when the first slide is whole on the surface. */
  readied({ page }: ShowSurface): Promise<void> {
    return showPageOf(page).slideReady(this.#options.show.beginning.slide);
  }

  async begin(): Promise<void> {
    if (this.isClosing) return;
    this.#host.begin();
    const [audience, presenter] = this.#surfaces;
    await (audience!.window ? audience : (presenter ?? audience))!.focus();
  }

  /** While the first slide is on its way, Escape can only mean the show itself. */
  #hear(said: ShowSignal, seen: number): void {
    if (!this.#host.state && said.signal === 'key' && said.value === 'escape') this.#leave();
    else this.#host.hear(said, seen);
  }

  close(): Promise<void> {
    this.#closing ??= this.#close();
    return this.#closing;
  }

  #leave(): void {
    this.#host.leave();
    this.#options.left();
    this.#end();
  }

  #end(): void {
    this.close().catch(reportUnexpectedError);
  }

  /** A page may draw something large for the first time. Its audience waits, rather than see the show break off. */
  #endUnless(over: AbortSignal): void {
    const patience = setTimeout(() => this.#end(), HANG_PATIENCE);
    const stop = () => clearTimeout(patience);
    over.addEventListener('abort', stop, { once: true });
    this.#stops.push(stop);
  }

  async #close(): Promise<void> {
    const last = this.#host.state;
    const hadFocus = this.#surfaces.some(({ window }) => window?.isFocused ?? true);
    this.#host.close();
    for (const stop of this.#stops.splice(0)) stop();
    await Promise.allSettled(this.#surfaces.map((surface) => surface.close()));
    await this.#options.ended(last, hadFocus);
  }

  #follow({ displays }: DisplayView): void {
    for (const placed of this.#placed) {
      const now = displays.find(({ id }) => id === placed.display.id);
      if (!now) {
        this.#end();
        return;
      }
      placed.display = now;
    }
    this.#place(); // the system may have laid both windows on one display, the notes before the audience
  }

  #swapDisplays(): void {
    const [audience, presenter] = this.#placed;
    if (!audience || !presenter) return;
    [audience.display, presenter.display] = [presenter.display, audience.display];
    this.#place();
  }

  /** One move after the other: windows that change places at once end on one display. */
  #place(): void {
    const places = this.#placed.map(({ window, display: { bounds } }) => ({ window, bounds }));
    this.#placing = this.#placing
      .then(async () => {
        for (const { window, bounds } of places) {
          if (this.isClosing) return;
          if (window.isFullScreen && isSamePlace(await window.bounds(), bounds)) continue;
          await window.setBounds(bounds);
          await window.setFullScreen(true);
        }
      })
      .catch(() => undefined); // a window has gone meanwhile, and the show with it
  }
}
