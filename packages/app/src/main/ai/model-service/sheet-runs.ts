/**
 * The steps that windows have Meshy do. A step belongs to its presentation, not to the window that asked: that one may
 * close, and the model is saved all the same. Whoever asks for the same step meanwhile joins it, and pays nothing.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import {
  type BegunModel,
  type LibraryAction,
  type ModelSheetAnswer,
  type ModelSheetStep,
  type PaidStep,
  stepCredits,
} from '../../../shared/contracts/model-sheet.ts';
import type { PresentationRuntime } from '../../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../../runtime/window-runtimes.ts';
import { failureSentence } from '../../windows/failure-words.ts';
import type { ModelChoiceService } from '../model-choice-service.ts';
import { keepModel, type ModelMender } from './keep-model.ts';
import { MeshyClient, StoppedError } from './meshy-client.ts';
import { PaidTasks } from './paid-tasks.ts';
import { type ConfirmStop, RunStop, type StopOutcome } from './run-stop.ts';
import { hasExpired } from './service-record.ts';
import { meshyAnimate, meshyImageTo3d, meshyRig, meshyTextToImage, type ModelStep, type PaidModel } from './steps.ts';

export interface ModelSheetServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessions'>;
  readonly models: Pick<ModelChoiceService, 'requireMeshyKey'>;
  /** Where Meshy answers. */
  readonly host: string;
  readonly hiddenPages: HiddenPages;
  readonly mender: ModelMender;
  /** The folder of the author's documents. */
  readonly documents: () => string | undefined;
}

/** Whoever waits for a step. */
export interface RunFollower {
  /** Told how much is done, from 0 to 1. */
  readonly progress?: (done: number) => void;
  /** Told when the step begins to cost credits. */
  readonly paying?: (() => void) | undefined;
}

type Preview = NonNullable<BegunModel['preview']>;

interface Running {
  readonly step: PaidStep;
  readonly stop: RunStop;
  readonly answer: Promise<ModelSheetAnswer>;
  readonly followers: Set<RunFollower>;
}

/** In meters. */
const RIG_HEIGHT = 1.7;

/** How long an answer that nobody heard waits for the same question, in milliseconds. */
const REMEMBERED = 600_000;

export class ModelSheetRuns {
  readonly #services: ModelSheetServices;
  readonly #tasks = new PaidTasks();
  /** By the presentation's id. */
  readonly #running = new Map<string, Running>();
  readonly #all = new Set<Promise<unknown>>();
  /** The last one of each presentation, by its id, until a model was built from it. */
  readonly #previews = new Map<string, Preview>();

  constructor(services: ModelSheetServices) {
    this.#services = services;
  }

  /** Something was paid for that would be lost with this process. */
  get hasUnsavedWork(): boolean {
    return this.#tasks.any || [...this.#previews.keys()].some((id) => this.#previewOf(id) !== undefined);
  }

  /** @param signal aborted when nobody waits for the answer any more. The step goes on, and its model is saved. */
  async run(
    signal: AbortSignal,
    runtime: PresentationRuntime,
    step: ModelSheetStep,
    follower: RunFollower,
  ): Promise<ModelSheetAnswer> {
    if (step.step === 'balance') return { step: 'balance', balance: await (await this.#client()).balance() };
    if (step.step === 'actions') return { step: 'actions', actions: await this.libraryActions() };
    const presentationId = runtime.session.presentation.id;
    if (step.step === 'begun') return { step: 'begun', ...this.#begun(presentationId) };
    const known = this.#running.get(presentationId);
    const running = known && sameData(known.step, step) ? known : this.#start(runtime, step);
    running.followers.add(follower);
    try {
      const answer = await running.answer;
      if (signal.aborted && 'file' in answer) this.#tell(presentationId, text.modelSheet.ready);
      return answer;
    } catch (error) {
      if (signal.aborted) this.#tell(presentationId, failureSentence(error));
      throw error;
    } finally {
      // An answer that went out isn't given again: the same words then mean another picture.
      if (!signal.aborted) this.#forget(presentationId, running);
    }
  }

  /** Meshy's library, which costs nothing to read. */
  async libraryActions(): Promise<readonly LibraryAction[]> {
    return (await this.#client()).libraryActions();
  }

  /** @param confirm asked when Meshy refunds nothing any more, with the credits that are lost */
  async stop(runtime: PresentationRuntime, confirm: (credits: number) => Promise<boolean>): Promise<StopOutcome> {
    const running = this.#running.get(runtime.session.presentation.id);
    if (!running) return 'done';
    const ask: ConfirmStop = () => confirm(stepCredits(running.step));
    return running.stop.stop(ask);
  }

  /** Settles when everything that was paid for has its file. */
  async finished(): Promise<void> {
    await Promise.allSettled(this.#all);
  }

  #begun(presentationId: string): BegunModel {
    const running = this.#running.get(presentationId);
    const preview = this.#previewOf(presentationId);
    return { ...(running && { running: running.step }), ...(preview && { preview }) };
  }

  #previewOf(presentationId: string): Preview | undefined {
    const preview = this.#previews.get(presentationId);
    return hasExpired(preview?.expires) ? undefined : preview;
  }

  #start(runtime: PresentationRuntime, step: PaidStep): Running {
    const presentationId = runtime.session.presentation.id;
    const stop = new RunStop();
    const followers = new Set<RunFollower>();
    const options: ModelStep['options'] = {
      stop,
      progress: (done) => followers.forEach((each) => each.progress?.(done)),
      paying: () => followers.forEach((each) => each.paying?.()),
    };
    const answer = this.#answer(runtime, step, options).finally(() => stop.settle('done'));
    const running: Running = { step, stop, answer, followers };
    this.#running.set(presentationId, running);
    this.#all.add(answer);
    const ended = () => {
      this.#all.delete(answer);
      setTimeout(() => this.#forget(presentationId, running), REMEMBERED).unref();
    };
    answer.then(ended, () => {
      ended();
      this.#forget(presentationId, running); // the next one tries again
    });
    return running;
  }

  #forget(presentationId: string, running: Running): void {
    if (this.#running.get(presentationId) === running) this.#running.delete(presentationId);
  }

  /** In the window that shows the presentation by now. */
  #tell(presentationId: string, sentence: string): void {
    this.#shown(presentationId)?.notices.tell(sentence);
  }

  #shown(presentationId: string): PresentationRuntime | undefined {
    return this.#services.runtimes.sessions().find(({ session }) => session.presentation.id === presentationId);
  }

  async #answer(
    runtime: PresentationRuntime,
    step: PaidStep,
    options: ModelStep['options'],
  ): Promise<ModelSheetAnswer> {
    try {
      const client = await this.#client();
      if (step.step === 'picture') {
        const preview = await meshyTextToImage({ client, options }, step);
        const { prompt, character } = step;
        this.#previews.set(runtime.session.presentation.id, { ...preview, prompt, character });
        return { step: 'picture', ...preview };
      }
      const { file, changes, credits, outside } = await this.#model(runtime, step, { client, options });
      if (outside !== undefined) throw new AuthorError(text.modelSheet.kept(outside));
      return { step: step.step, file, changes, credits };
    } catch (error) {
      if (!(error instanceof StoppedError)) throw error;
      return { step: step.step, canceled: true, credits: error.isPaid ? stepCredits(step) : 0 };
    }
  }

  async #model(
    runtime: PresentationRuntime,
    step: Exclude<PaidStep, { readonly step: 'picture' }>,
    run: Pick<ModelStep, 'client' | 'options'>,
  ): Promise<PaidModel> {
    const { host, presentation } = runtime.session;
    const { root } = host.folder;
    const { id: presentationId } = presentation;
    const keep: ModelStep['keep'] = (made, record) => {
      const { documents, mender } = this.#services;
      const home = {
        presentationId,
        open: this.#shown(presentationId)?.session.host,
        asked: host,
        documents: documents(),
        tell: (sentence: string) => this.#tell(presentationId, sentence),
      };
      return keepModel(home, made, record, mender);
    };
    const tools = { ...run, root, keep };
    if (step.step === 'rig') return meshyRig(tools, { height: RIG_HEIGHT, ...step });
    if (step.step === 'animate') return meshyAnimate(tools, step);
    const { name, character } = step;
    if ('imageId' in step) {
      const saved = await meshyImageTo3d(tools, { name, character, source: step });
      if (this.#previews.get(presentationId)?.imageId === step.imageId) this.#previews.delete(presentationId);
      return saved;
    }
    const folder = step.theme ? host.theme.root : root;
    if (folder === undefined) throw new AuthorError(text.presentationRuntime.theme.noEditableTheme);
    const { hiddenPages } = this.#services;
    return meshyImageTo3d(tools, { name, character, source: { image: step.image, folder, hiddenPages } });
  }

  /** With the key as it is now, which the run keeps. */
  async #client(): Promise<MeshyClient> {
    const { models, host } = this.#services;
    return new MeshyClient({ key: await models.requireMeshyKey(), host }, this.#tasks);
  }
}
