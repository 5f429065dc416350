/** A video that another site plays: its page in a frame, which is told what to do in the words of that site. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { WebVideo } from '@velmora/core/objects/records/property-values';
import type { WebVideoLink } from '@velmora/core/objects/records/web-video-links';

/**
 * What a site's page tells, brought down to what the player acts on. Whatever a dialect can't
 * place among these comes back as undefined, and `#hear` passes over it.
 */
type Event = 'ready' | 'playing' | 'paused' | 'failed';

/** How the pages of a site are spoken to. */
interface Dialect {
  /** Said until the page answers. */
  readonly greeting: unknown;
  /** Said once, for the page to tell what happens. */
  readonly questions: readonly unknown[];
  readonly play: unknown;
  readonly pause: unknown;
  hear(said: PlainRecord): Event | undefined;
}

/**
 * Commands for this site go out as JSON text, while those of the other one go out as plain
 * objects. `recordIn` reads answers in either form.
 */
const youtube = (func: string, ...args: readonly string[]) => JSON.stringify({ event: 'command', func, args });

/**
 * A state without an entry, such as 3, gives undefined, so the player keeps what it last knew.
 */
const YOUTUBE_STATES: Readonly<Record<number, Event>> = { 0: 'paused', 1: 'playing', 2: 'paused' };

const DIALECTS: Readonly<Record<WebVideo['provider'], Dialect>> = {
  youtube: {
    greeting: JSON.stringify({ event: 'listening', channel: 'widget' }),
    questions: [youtube('addEventListener', 'onStateChange'), youtube('addEventListener', 'onError')],
    play: youtube('playVideo'),
    pause: youtube('pauseVideo'),
    hear({ event, info }) {
      if (event === 'onReady' || event === 'initialDelivery') return 'ready';
      if (event === 'onError') return 'failed';
      // The state comes either inside a record, with any event, or as the bare `info` of
      // `onStateChange`. For `{ event: 'onStateChange', info: 1 }` the result is 'playing'. Null
      // must become NaN here, as `Number(null)` is 0 and would be heard as a pause.
      const state = isRecord(info) ? info['playerState'] : event === 'onStateChange' ? info : undefined;
      return YOUTUBE_STATES[Number(state ?? NaN)];
    },
  },
  vimeo: {
    greeting: { method: 'ping' },
    questions: ['play', 'pause', 'ended', 'error'].map((value) => ({ method: 'addEventListener', value })),
    play: { method: 'play' },
    pause: { method: 'pause' },
    // The answer to the greeting is known by its `method`, other news by its `event`.
    hear({ event, method }) {
      if (event === 'ready' || method === 'ping') return 'ready';
      if (event === 'play') return 'playing';
      if (event === 'pause' || event === 'ended') return 'paused';
      return event === 'error' ? 'failed' : undefined;
    },
  },
};

/** In milliseconds. */
const GREET_EVERY = 250;

export class WebVideoPlayer {
  /** Hidden until the player is there. */
  readonly element = document.createElement('iframe');
  readonly #site: string;
  readonly #dialect: Dialect;
  readonly #closing = new AbortController();
  readonly #changed: () => void;
  #greeting: ReturnType<typeof setInterval> | undefined;
  #isReady = false;
  /**
   * Before the page is ready this holds what was last asked for, and `#begin` carries it out.
   * Afterwards the messages of the page change it too.
   */
  #isPlaying = false;

  /** @param changed it began to play, or stopped */
  constructor(video: WebVideoLink, title: string, changed: () => void) {
    const address = webVideoEmbedUrl(video, location.origin);
    // Everything said goes to this origin alone, and only messages from it are heard.
    this.#site = new URL(address).origin;
    this.#dialect = DIALECTS[video.provider];
    this.#changed = changed;
    const { element } = this;
    element.title = title;
    element.allow = 'autoplay; encrypted-media';
    element.referrerPolicy = 'strict-origin-when-cross-origin'; // some sites play nothing for pages without a name
    element.setAttribute('sandbox', 'allow-scripts allow-same-origin');
    element.style.visibility = 'hidden';
    element.src = address;
    element.addEventListener('load', () => this.#greet(), { once: true });
    // The window receives the messages of all frames, so `#hear` has to pick out its own. The
    // signal takes this listener away in `close`.
    window.addEventListener('message', (event) => this.#hear(event), { signal: this.#closing.signal });
  }

  /** As far as anybody knows: a player that isn't there yet plays later. */
  get isPlaying(): boolean {
    return this.#isPlaying;
  }

  play(): void {
    // Set before the page has answered, so `changed` is called at once. When the page then reports
    // that it plays, `#set` finds nothing new and stays quiet.
    this.#set(true);
    if (this.#isReady) this.#say(this.#dialect.play);
  }

  pause(): void {
    this.#set(false);
    if (this.#isReady) this.#say(this.#dialect.pause);
  }

  /**
   * Ends the listening and the greeting before the frame goes. If the video counted as playing,
   * `changed` is called one last time.
   */
  close(): void {
    this.#closing.abort();
    clearInterval(this.#greeting);
    this.element.remove();
    this.#set(false);
  }

  #greet(): void {
    const greet = () => this.#say(this.#dialect.greeting);
    greet();
    this.#greeting = setInterval(greet, GREET_EVERY);
  }

  #say(words: unknown): void {
    // A frame outside the page has no window, and then nothing is said. The browser delivers the
    // words only if the frame still shows a page of this origin.
    this.element.contentWindow?.postMessage(words, this.#site);
  }

  #hear({ source, origin, data }: MessageEvent<unknown>): void {
    if (source !== this.element.contentWindow || origin !== this.#site) return;
    const event = this.#dialect.hear(recordIn(data));
    if (!event) return;
    if (event === 'ready') this.#begin();
    else if (event === 'failed') this.element.style.visibility = 'hidden'; // its picture on the slide stays
    else this.#set(event === 'playing');
  }

  #begin(): void {
    // Several greetings may each get an answer. Only the first one counts, or the questions would
    // be asked again.
    if (this.#isReady) return;
    this.#isReady = true;
    clearInterval(this.#greeting);
    this.element.style.visibility = '';
    for (const question of this.#dialect.questions) this.#say(question);
    // The flag is already true, so this only says the words that `play` had to hold back. After a
    // `pause` in the meantime nothing is said.
    if (this.#isPlaying) this.play();
  }

  #set(isPlaying: boolean): void {
    if (isPlaying === this.#isPlaying) return;
    // Written before the call, so that whoever reads `isPlaying` in `changed` finds the new value.
    this.#isPlaying = isPlaying;
    this.#changed();
  }
}

/** @param origin of the page that speaks to the player */
function webVideoEmbedUrl({ embedUrl, provider }: Pick<WebVideo, 'embedUrl' | 'provider'>, origin?: string): string {
  const address = new URL(embedUrl);
  const set = (values: Readonly<Record<string, string>>) => {
    for (const [name, value] of Object.entries(values)) address.searchParams.set(name, value);
  };
  set({ autoplay: '0', playsinline: '1' });
  if (provider === 'vimeo') set({ fullscreen: '0', autopause: '0' });
  else set({ fs: '0', ...(origin !== undefined && { enablejsapi: '1', origin }) });
  return address.href;
}

/**
 * Text that isn't JSON, and values that aren't records, become an empty record, in which neither
 * dialect finds an event.
 */
function recordIn(data: unknown): PlainRecord {
  try {
    const said: unknown = typeof data === 'string' ? JSON.parse(data) : data;
    return isRecord(said) ? said : {};
  } catch {
    return {};
  }
}
