/**
 * Pictures that models make for slides. Making one costs money, so it takes two steps: the first tells what would be done,
 * the second has it done.
 *
 * From then on the picture belongs to its presentation, not to the window or the program that asked for it. Both may go,
 * and so may the slide: the picture still gets its file, and a place on the slide only where everything is as it was.
 */
import { randomUUID } from 'node:crypto';
import type { PictureTarget } from '@velmora/core/edits/operations';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages, Page } from '@velmora/shell/desktop-shell';
import {
  type ConfirmedGeneration,
  type GenerationRequest,
  type ImageGenerationEvent,
  imageGenerationContract,
  type PreparedGeneration,
  type RestylePress,
} from '../../../shared/contracts/image-generation.ts';
import { tellPage } from '../../requests/page-events.ts';
import { PictureRestyle } from '../../runtime/editing-session/picture-restyle.ts';
import type { RequestFollower } from '../../automation/window-context.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../../runtime/window-runtimes.ts';
import { failureSentence } from '../../windows/failure-words.ts';
import type { ProviderAccess } from '../chats/start-conversation.ts';
import type { ModelChoiceService } from '../model-choice-service.ts';
import { keepPaidFile } from '../keep-paid-file.ts';
import type { PictureWorkshop } from '../pictures/finish-picture.ts';
import { Originals } from '../pictures/originals.ts';
import { writingModel } from '../text-tasks/run-task.ts';
import { generationOptions } from './generation-options.ts';
import { type HeldPreparation, HeldPreparations } from './held-preparations.ts';
import { isNameless, makePicture, type NamedPicture } from './make-picture.ts';
import { placeOf, RestylePresses } from './presses.ts';

export interface ImageGenerationServices {
  readonly runtimes: Pick<WindowRuntimes, 'runtimeIn'>;
  /** Those of all windows. */
  readonly pages: () => readonly Page[];
  readonly models: ModelChoiceService;
  readonly providers: ProviderAccess;
  readonly hiddenPages: HiddenPages;
  readonly worker: PictureWorkshop['worker'];
  /** The folder of the author's documents. */
  readonly documents: () => string | undefined;
  /** What a first picture behind a slide starts with. */
  readonly backgroundOpacity: () => Promise<number>;
}

export interface MadePicture {
  readonly outcome: Extract<ImageGenerationEvent, { status: 'completed' }>['outcome'];
  readonly file: string;
}

interface Generation {
  readonly operationId: string;
  readonly presentationId: string;
  readonly target: PictureTarget;
  readonly held: HeldPreparation;
  /** Its window may have closed since. */
  readonly asked: PresentationRuntime;
  /** The programs that asked for it. Without one that still listens it isn't placed. An author's picture has none. */
  readonly programs: Set<AbortSignal | undefined> | undefined;
  readonly follower: RequestFollower | undefined;
}

interface Started {
  readonly generation: Generation;
  readonly made: Promise<MadePicture>;
}

type Event = ImageGenerationEvent extends infer Each
  ? Each extends ImageGenerationEvent
    ? Omit<Each, 'sessionId' | 'operationId' | 'target'>
    : never
  : never;

/** How long a program can fetch a picture whose answer got lost, in milliseconds. */
const REMEMBERED = 600_000;

export class ImageGenerationSessions {
  readonly #services: ImageGenerationServices;
  readonly #originals = new Originals();
  readonly #held = new HeldPreparations();
  readonly #presses = new RestylePresses();
  /** By the place of the picture. */
  readonly #running = new Map<string, Started>();
  /** By the token with which a program asked. */
  readonly #forPrograms = new Map<string, Started>();
  #hasBrowser = true;

  constructor(services: ImageGenerationServices) {
    this.#services = services;
  }

  // ——— Before it costs anything

  press({ session }: PresentationRuntime, { target, none }: Pick<RestylePress, 'target' | 'none'>): number {
    return this.#presses.press(placeOf(session.presentation.id, target), none === true);
  }

  async prepare(
    runtime: PresentationRuntime,
    { target, operation, restyle, press, again }: Omit<GenerationRequest, 'sessionId'>,
  ): Promise<PreparedGeneration> {
    const { models } = this.#services;
    const place = placeOf(runtime.session.presentation.id, target);
    if (press !== undefined && this.#presses.isOvertaken(place, press)) return { status: 'overtaken' };
    const unavailable = (reason: string): PreparedGeneration => {
      return { status: 'unavailable', reason, running: this.#running.has(place) };
    };
    const { refusal } = runtime.session;
    if (refusal !== undefined) return unavailable(refusal); // nobody pays for what no slide could take
    try {
      const asking = again && 'failed';
      const model = await models.listedImageModel(asking);
      const options = generationOptions(model, { target, restyle: operation && (restyle ?? null) });
      const prepared = await this.#picturesOf(runtime).prepare(options);
      if (this.#running.has(place)) return unavailable(text.imageService.alreadyRunning);
      const naming = isNameless(prepared) ? await writingModel(models, asking).catch(() => undefined) : undefined;
      const { provider, model: id, parameters } = prepared.request;
      return {
        status: 'ready',
        token: this.#held.hold({ sessionId: runtime.sessionId, prepared, options, naming, press }),
        provider: providerName(provider),
        model: id,
        ...(naming && { namingModel: naming.selection.model }),
        aspectRatio: parameters.aspectRatio,
        transparent: parameters.transparentBackground,
      };
    } catch (error) {
      // The slide, or the picture on it, has just been deleted.
      return unavailable(error instanceof RangeError ? text.ai.suggestPrompt.slideGone : failureSentence(error));
    }
  }

  // ——— From here on it may cost money

  confirm(runtime: PresentationRuntime, token: string): ConfirmedGeneration {
    const started = this.#start(runtime, token);
    return 'made' in started ? { status: 'started', operationId: started.generation.operationId } : started;
  }

  /**
   * For programs: settles when the picture has its file. The same call again gets the same picture.
   *
   * @param signal the program has gone. Its picture is made all the same
   */
  async generate(
    runtime: PresentationRuntime,
    token: string,
    signal: AbortSignal | undefined,
    follower?: RequestFollower,
  ): Promise<MadePicture> {
    const known = this.#forPrograms.get(token);
    known?.generation.programs?.add(signal);
    const started = known ?? this.#start(runtime, token, new Set([signal]), follower);
    if (!('made' in started)) {
      if (started.status !== 'refused') throw new AuthorError(text.imageService.settingsChanged);
      throw new AuthorError(started.expired ? text.agent.imageDetailsExpired : started.message);
    }
    if (!known) {
      this.#forPrograms.set(token, started);
      const forget = () => void setTimeout(() => this.#forPrograms.delete(token), REMEMBERED).unref();
      started.made.then(forget, forget);
    }
    return started.made;
  }

  /** Looks whether the place is free, and takes it, in one go: nothing is paid for twice. */
  #start(
    runtime: PresentationRuntime,
    token: string,
    programs?: Generation['programs'],
    follower?: RequestFollower,
  ): Started | Exclude<ConfirmedGeneration, { readonly status: 'started' }> {
    const held = this.#held.find(token, runtime.sessionId);
    const { detailsExpired, alreadyRunning } = text.imageService;
    if (!held) return { status: 'refused', message: detailsExpired, expired: true };
    const { target, restyle } = held.prepared;
    const presentationId = runtime.session.presentation.id;
    const place = placeOf(presentationId, target);
    const isOvertaken = held.press !== undefined && this.#presses.isOvertaken(place, held.press);
    if (!isOvertaken && this.#running.has(place)) return { status: 'refused', message: alreadyRunning, code: 'busy' };
    this.#held.drop(token);
    if (isOvertaken) return { status: 'overtaken' };

    const generation = { operationId: randomUUID(), presentationId, target, held, asked: runtime, programs, follower };
    this.#tell(generation, { status: 'started', ...(restyle && { restyle }) });
    const made = this.#run(generation).finally(() => this.#running.delete(place));
    made.then(
      ({ outcome }) => this.#tell(generation, { status: 'completed', outcome }),
      (error: unknown) => this.#tell(generation, { status: 'failed', message: failureSentence(error) }),
    );
    const started = { generation, made };
    this.#running.set(place, started);
    return started;
  }

  async #run(generation: Generation): Promise<MadePicture> {
    const { held, asked, presentationId, follower } = generation;
    const { models, providers, documents } = this.#services;
    const making = { models, providers, workshop: () => this.#workshop, paying: () => follower?.paying() };
    const picture = await makePicture(making, this.#picturesOf(asked), held);
    const home = {
      presentationId,
      open: this.#shown(presentationId)?.runtime.session.host,
      asked: asked.session.host,
      documents: documents(),
      tell: (sentence: string) => this.#tellSomewhere(presentationId, sentence),
    };
    const kept = await keepPaidFile(home, `${picture.fileName}.${picture.extension}`, picture.bytes);
    if ('file' in kept) return { file: kept.file, outcome: await this.#placed(generation, picture, kept.file) };
    this.#tellSomewhere(presentationId, text.imageGeneration.kept(kept.outside));
    return { file: kept.outside, outcome: 'kept' };
  }

  /** Whatever happens now, the picture has its file. */
  async #placed(generation: Generation, picture: NamedPicture, file: string): Promise<MadePicture['outcome']> {
    const { held, presentationId } = generation;
    const shown = this.#shown(presentationId);
    if (!shown || !picture.isWhole) return 'saved';
    const { options, name } = picture;
    try {
      const placed = await this.#picturesOf(shown.runtime).place({
        expected: held.prepared,
        options,
        file,
        name,
        backgroundOpacity: await this.#services.backgroundOpacity(),
        isWanted: () => this.#isWanted(generation),
      });
      if (placed.status === 'applied' && placed.step !== undefined) generation.follower?.stepped(placed.step);
      return placed.status === 'stale' ? 'changed' : 'placed';
    } catch (error) {
      if (shown.runtime.session.host.lane.admits('content')) failureSentence(error); // logs what is no refusal
      return 'saved';
    }
  }

  #isWanted({ presentationId, target, held: { press }, programs }: Generation): boolean {
    if (press !== undefined && this.#presses.isTakenBack(placeOf(presentationId, target), press)) return false;
    return !programs || [...programs].some((signal) => !signal?.aborted);
  }

  // ——— The end of the application

  /** Settles when every picture that was paid for has its file. The windows are gone by then, and so is the browser. */
  async finished(): Promise<void> {
    this.#hasBrowser = false;
    await Promise.allSettled(Array.from(this.#running.values(), ({ made }) => made));
  }

  // ——— Around it

  get #workshop(): PictureWorkshop {
    const { worker, hiddenPages } = this.#services;
    return { worker, hiddenPages: this.#hasBrowser ? hiddenPages : undefined };
  }

  #picturesOf({ session }: PresentationRuntime): PictureRestyle {
    return new PictureRestyle(session, this.#originals);
  }

  /** The window that shows the presentation now: another one, perhaps, than when the picture was asked for. */
  #shown(presentationId: string): { readonly page: Page; readonly runtime: PresentationRuntime } | undefined {
    const { pages, runtimes } = this.#services;
    for (const page of pages()) {
      const runtime = runtimes.runtimeIn(page.id);
      if (runtime?.session.presentation.id === presentationId) return { page, runtime };
    }
    return undefined;
  }

  #tell({ operationId, target, presentationId }: Generation, event: Event): void {
    const shown = this.#shown(presentationId);
    if (!shown) return;
    const { sessionId } = shown.runtime;
    tellPage(shown.page, imageGenerationContract.onImageGenerationEvent, { ...event, sessionId, operationId, target });
  }

  /** In the window of the presentation, or in any other one. */
  #tellSomewhere(presentationId: string, sentence: string): void {
    const { pages, runtimes } = this.#services;
    const open = pages().flatMap(({ id }) => runtimes.runtimeIn(id) ?? []);
    (this.#shown(presentationId)?.runtime ?? open[0])?.notices.tell(sentence);
  }
}
