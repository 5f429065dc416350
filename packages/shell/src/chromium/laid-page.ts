/**
 * A page that lies over all of a window's own page, such as a show that plays in the window where it is made. It comes from
 * an origin of its own, so it has its own process and key presses: whatever it shows can neither reach the page below nor
 * hold it up. Of its end the host hears by its socket alone.
 */
import type { LaidPage, PageSource } from '../desktop-shell.ts';
import type { SocketListener } from '../page-socket.ts';
import type { ChromiumPage } from './page.ts';
import { GONE, PageLine } from './page-line.ts';
import type { PageServer } from './page-server.ts';

/** How often it is asked whether it still answers, and after how many such times it counts as gone. */
const LOOK_EVERY = 1000;
const PATIENT_LOOKS = 30;

const WORLD = 'velmoraLaidPage';

export class ChromiumLaidPage extends PageLine implements LaidPage {
  readonly #over: ChromiumPage;
  readonly #stops: readonly (() => void)[];
  #world: number | undefined;
  #missedLooks = 0;

  constructor(over: ChromiumPage, server: PageServer, listenerOf: (page: LaidPage) => SocketListener) {
    super(server, true);
    this.answerWith(listenerOf(this));
    this.#over = over;
    const watch = setInterval(() => this.#look(), LOOK_EVERY);
    this.#stops = [
      () => clearInterval(watch),
      over.on('gone', () => this.finish('closed')),
      over.on('loading', () => this.finish('closed')),
    ];
    this.on('gone', () => void this.#remove().catch(() => undefined)); // the page below may have gone first
  }

  async open(source: PageSource): Promise<void> {
    const address = this.server.pageAddress(this.secret, source);
    const { session, target } = this.#over;
    this.#over.letLie(address);
    const { executionContextId } = await session.send('Page.createIsolatedWorld', {
      frameId: target,
      worldName: WORLD,
    });
    this.#world = executionContextId;
    if (this.isDestroyed) throw new Error(GONE);
    await this.#run(`(${layFrame})(${JSON.stringify(address)})`);
  }

  async focus(): Promise<void> {
    await this.#run('laidFocus?.()');
  }

  async close(): Promise<void> {
    this.finish('closed');
    await this.#remove().catch(() => undefined);
  }

  protected override disconnected(): void {
    this.finish('crashed');
  }

  /** Any question will do: a page that lacks the service answers nothing. */
  #look(): void {
    this.#missedLooks += 1;
    if (this.#missedLooks > PATIENT_LOOKS) this.finish('crashed');
    else if (this.#missedLooks === 1) {
      const heard = () => void (this.#missedLooks = 0);
      this.call('page', 'isThere', [], { optional: true }).then(heard, () => undefined);
    }
  }

  async #remove(): Promise<void> {
    for (const stop of this.#stops) stop();
    const world = this.#world;
    this.#world = undefined;
    if (world !== undefined) await this.#run(`(${takeFrameAway})()`, world);
  }

  async #run(expression: string, contextId = this.#world): Promise<void> {
    await this.#over.session.send('Runtime.evaluate', { expression, ...(contextId !== undefined && { contextId }) });
  }
}

interface LaidDocument {
  readonly document: {
    readonly documentElement: { append(element: object): void };
    createElement(name: string): LaidElement;
  };
  laidDialog?: LaidElement | undefined;
  laidFocus?: (() => void) | undefined;
  addEventListener(name: string, listener: () => void): void;
  removeEventListener(name: string, listener: () => void): void;
}

interface LaidElement {
  readonly style: { cssText: string };
  src: string;
  allow: string;
  setAttribute(name: string, value: string): void;
  append(element: object): void;
  showModal(): void;
  close(): void;
  remove(): void;
  focus(): void;
  blur(): void;
  addEventListener(name: string, listener: (event: { preventDefault(): void; stopPropagation(): void }) => void): void;
}

/**
 * Runs in the page below. A modal dialog keeps pointer and keyboard away from it, and gives the focus back at its end. Keys
 * that are pressed before the laid page has the focus do nothing; the window below can capture them.
 */
function layFrame(address: string): void {
  const page = globalThis as unknown as LaidDocument;
  const made = ['dialog', 'iframe'].map((name) => page.document.createElement(name));
  const [dialog, frame] = made as [LaidElement, LaidElement];
  const whole =
    'position:fixed;inset:0;width:100%;height:100%;max-width:none;max-height:none;margin:0;padding:0;border:0';
  dialog.style.cssText = `${whole};overflow:hidden;outline:0;background:#000`;
  frame.style.cssText = whole;
  frame.allow = 'autoplay; screen-wake-lock';
  frame.setAttribute('sandbox', 'allow-scripts allow-same-origin');
  frame.src = address;
  dialog.addEventListener('cancel', (event) => event.preventDefault());
  dialog.addEventListener('keydown', (event) => {
    event.preventDefault();
    event.stopPropagation();
  });
  page.document.documentElement.append(dialog);
  dialog.showModal();
  dialog.append(frame); // later, so that the dialog itself has the focus until the page is given it
  const focus = () => {
    frame.blur();
    frame.focus();
  };
  frame.addEventListener('load', () => {
    if (page.laidFocus === focus) page.addEventListener('focus', focus); // else it was taken away meanwhile
  });
  Object.assign(page, { laidDialog: dialog, laidFocus: focus });
}

function takeFrameAway(): void {
  const page = globalThis as unknown as LaidDocument;
  if (page.laidFocus) page.removeEventListener('focus', page.laidFocus);
  page.laidDialog?.close();
  page.laidDialog?.remove();
  page.laidDialog = undefined;
  page.laidFocus = undefined; // it would keep the frame
}
