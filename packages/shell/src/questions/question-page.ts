/**
 * The road between the host and the script that draws questions in one page. The script runs in a world of its own:
 * it shares the page's document, but the page's scripts can neither call it nor answer in its place.
 */
import type { ChromiumPage } from '../chromium/page.ts';
import type { DrawnQuestion, FileReply, FileWish, FromPage, MenuKey, ToPage } from './drawn-questions.ts';

/** The name of the world, of the function in it that takes messages, and of the binding that sends them. */
const WORLD = 'velmoraQuestions';

/** How long a page may be busy with other things before a question goes elsewhere. */
const PATIENCE = 5000;

/** One question, for as long as it is open. */
export interface Drawing {
  /** What is drawn; asked again when the page loads anew. Nothing ends the question. */
  readonly draw: () => DrawnQuestion | undefined;
  readonly signal?: AbortSignal | undefined;
  readonly alone?: boolean;
  readonly onSize?: (width: number, height: number) => void;
  /** Answers the author's wish, or settles the question with what `end` is given. */
  readonly onWish?: (wish: FileWish, end: (answer: unknown) => void) => Promise<FileReply | undefined>;
}

interface OpenDrawing {
  readonly drawing: Drawing;
  readonly settle: (answer: unknown) => void;
}

export type UnaskedSaying = Exclude<FromPage, { readonly id: number }>;

export class QuestionPage {
  readonly #page: ChromiumPage;
  readonly #language: string;
  readonly #onUnasked: (saying: UnaskedSaying) => void;
  readonly #open = new Map<number, OpenDrawing>();
  #lastId = 0;
  #menuKeys: readonly MenuKey[] = [];
  /** The page's current world, and who waits for one. */
  #world: string | undefined;
  #waiting: (() => void)[] = [];

  constructor(page: ChromiumPage, language: string, onUnasked: (saying: UnaskedSaying) => void) {
    this.#page = page;
    this.#language = language;
    this.#onUnasked = onUnasked;
  }

  /** Adds the script to the halted page, before any script of its own runs. */
  async prepare(script: string): Promise<void> {
    const { session, target } = this.#page;
    session.on('Runtime.executionContextCreated', ({ context }) => {
      if (context.name === WORLD && context.auxData?.frameId === target) this.#enter(context.uniqueId);
    });
    session.on('Runtime.executionContextsCleared', () => (this.#world = undefined));
    session.on('Runtime.bindingCalled', ({ name, payload }) => {
      if (name === WORLD) this.#receive(JSON.parse(payload) as FromPage);
    });
    this.#page.on('gone', () => this.#end());
    await Promise.all([
      session.send('Runtime.addBinding', { name: WORLD, executionContextName: WORLD }),
      session.send('Page.addScriptToEvaluateOnNewDocument', { source: script, worldName: WORLD }),
    ]);
  }

  /** False when the page's own scripts keep it so busy that it can draw nothing. */
  async isAwake(): Promise<boolean> {
    if (this.#page.isHanging) return false;
    let timer: NodeJS.Timeout | undefined;
    const patience = new Promise<false>((settle) => (timer = setTimeout(() => settle(false), PATIENCE)));
    const awake = this.#call('() => true').then(
      () => true,
      () => false,
    );
    const answer = await Promise.race([awake, patience]);
    clearTimeout(timer);
    return answer;
  }

  /** The author's answer; nothing when it was cancelled, taken back by its signal, or the page went. */
  draw(drawing: Drawing): Promise<unknown> {
    if (this.#page.isDestroyed || drawing.signal?.aborted) return Promise.resolve(undefined);
    this.#lastId += 1;
    const id = this.#lastId;
    return new Promise((settle) => {
      const drop = () => {
        this.#settle(id, undefined);
        void this.#tell({ say: 'drop', id });
      };
      drawing.signal?.addEventListener('abort', drop, { once: true });
      this.#open.set(id, {
        drawing,
        settle: (answer) => {
          drawing.signal?.removeEventListener('abort', drop);
          settle(answer);
        },
      });
      if (this.#world !== undefined) this.#draw(id); // else it is drawn when the page has its world
    });
  }

  /** The page runs these entries of the application's menus by their keys. */
  setMenuKeys(keys: readonly MenuKey[]): void {
    this.#menuKeys = keys;
    if (this.#world !== undefined) void this.#tell({ say: 'menu-keys', keys });
  }

  #enter(world: string): void {
    this.#world = world;
    if (this.#menuKeys.length > 0) this.setMenuKeys(this.#menuKeys);
    for (const wake of this.#waiting.splice(0)) wake();
    for (const id of this.#open.keys()) this.#draw(id);
  }

  #end(): void {
    this.#world = undefined;
    for (const id of this.#open.keys()) this.#settle(id, undefined);
    for (const wake of this.#waiting.splice(0)) wake();
  }

  #draw(id: number): void {
    const { drawing } = this.#open.get(id)!;
    const question = drawing.draw();
    if (!question) this.#settle(id, undefined);
    else void this.#tell({ say: 'draw', id, question, language: this.#language, alone: drawing.alone ?? false });
  }

  #settle(id: number, answer: unknown): void {
    const open = this.#open.get(id);
    this.#open.delete(id);
    open?.settle(answer);
  }

  #receive(saying: FromPage): void {
    if (!('id' in saying)) {
      this.#onUnasked(saying);
      return;
    }
    const { id } = saying;
    const drawing = this.#open.get(id)?.drawing;
    if (!drawing) return;
    // Who chooses files is answered by the host: the page can only cancel.
    if (saying.say === 'answer') this.#settle(id, drawing.onWish ? undefined : saying.answer);
    else if (saying.say === 'size') drawing.onSize?.(saying.width, saying.height);
    else this.#grant(id, drawing, saying.wish).catch((error: unknown) => report('could not be answered', error));
  }

  async #grant(id: number, drawing: Drawing, wish: FileWish): Promise<void> {
    const reply = await drawing.onWish?.(wish, (answer) => {
      this.#settle(id, answer);
      void this.#tell({ say: 'drop', id });
    });
    if (reply && this.#open.has(id)) await this.#tell({ say: 'reply', id, reply });
  }

  async #tell(message: ToPage): Promise<void> {
    const failure = await this.#call(`(message) => ${WORLD}Receive(message)`, message).catch(() => undefined);
    if (failure === undefined) return; // told, or the page went
    report('could not be drawn', failure);
    if ('id' in message) this.#settle(message.id, undefined);
  }

  /** Calls a function in the page's world. What it throws comes back as a text. */
  async #call(functionDeclaration: string, ...words: readonly unknown[]): Promise<string | undefined> {
    while (this.#world === undefined) {
      if (this.#page.isDestroyed) throw new Error('The page is gone.');
      await new Promise<void>((wake) => this.#waiting.push(wake));
    }
    const { exceptionDetails } = await this.#page.session.send('Runtime.callFunctionOn', {
      functionDeclaration,
      arguments: words.map((value) => ({ value })),
      uniqueContextId: this.#world,
      awaitPromise: true,
    });
    return exceptionDetails && (exceptionDetails.exception?.description ?? exceptionDetails.text);
  }
}

function report(what: string, error: unknown): void {
  process.stderr.write(`[questions] A question ${what}: ${String(error)}\n`);
}
