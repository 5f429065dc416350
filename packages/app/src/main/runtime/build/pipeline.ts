/**
 * Draws the presentation again after each change: joins the document with its theme and its files, brings texts to the
 * size of their words, and writes the slides. Everything is remembered by the record it was made of, so an edit costs
 * the slides that it changed.
 *
 * A drawing is worth showing even when the document has moved on: whoever waited for a pause of the edits would see
 * nothing for as long as somebody else types.
 */
import { basename } from 'node:path';
import { AuthorError, authorMessageOf, englishAuthorMessage } from '@velmora/core/messages/author-message';
import type { Issue } from '@velmora/core/issues/issue';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { RenderDependencies } from '@velmora/core/render/files';
import {
  type CompositeRender,
  joinCompositeRender,
  type JoinOptions,
  JoinStaleError,
  refitJoin,
  type RenderableJoin,
} from '@velmora/core/render/join';
import { RenderMemo } from '@velmora/core/render/render-memo';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import type { TextSizesBySlide } from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { ICloudFileUnavailableError } from '@velmora/storage/files/read-errors';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { DrawnSurface, RenderState } from '../../../shared/contracts/runtime-snapshot.ts';
import { slideTextSizes } from '../text-sizes/applied-sizes.ts';
import { appliedSignatures } from '../text-sizes/measure-join.ts';
import { AskedDrawings, MOST_TRIES } from './asked-drawings.ts';
import { AwaitedFiles } from './awaited-files.ts';
import type { BuildInput, BuildPipelineHost } from './build-host.ts';
import { DependencyAcceptance } from './dependency-acceptance.ts';
import { drawProjection, type ProjectionOptions } from './draw-projection.ts';
import { LatestRequestRunner } from './latest-request.ts';
import { measuredInTurn } from './word-measuring.ts';

/** Fewer slides that differ from the last drawing are drawn together, in no time: once their files are known. */
const MANY_SLIDES = 20;

/** Those around the slide that is seen, whose pictures stand beside it. */
const NEIGHBOURS = 16;

/** How long a slide waits for all of its files before it is shown without some, in milliseconds. */
const FILES_TAKE_LONG = 1000;

/** How long many slides are drawn before they give way to a newer state of the one that is seen, in milliseconds. */
const GIVES_WAY = 300;

/** Which drawing of the presentation this is, as long as no saved version is shown. */
export const DRAWING = 1;

export class BuildPipeline {
  /** What no window shows. */
  readonly asked: AskedDrawings;
  readonly #awaitedFiles: AwaitedFiles;
  readonly #host: BuildPipelineHost;
  readonly #runner = new LatestRequestRunner(() => this.#build().catch((error: unknown) => this.#host.report(error)));
  /** For the newest drawing: words that stood there for a moment get none. */
  readonly #letters = new LatestRequestRunner(() => this.#makeLetters());
  readonly #memo = new RenderMemo();
  readonly #reads = renderFiles.newReads();
  readonly #acceptance: DependencyAcceptance;
  readonly #closed = new AbortController();
  #join: RenderableJoin | undefined;
  /** The last one whose texts and tables were measured. */
  #sized: RenderableJoin | undefined;
  /** The files as they were read last. The next join begins with them. */
  #files: RenderDependencies | undefined;
  /** Those of the slides that were drawn ahead last. */
  #filesAhead: RenderDependencies | undefined;
  #failures = 0;
  /** Words were drawn in the size that a window holds for them. */
  #holdsSize = false;
  /** The slide that was drawn ahead of many, while these are being drawn. */
  #first: string | undefined;
  /** Ends the drawing of many slides. What it drew until then is remembered. */
  #giveWay: (() => void) | undefined;
  /** What was drawn last with all of its slides in the size of their words. */
  #whole: BuildInput | undefined;

  constructor(host: BuildPipelineHost) {
    this.#host = host;
    this.#acceptance = new DependencyAcceptance({
      accepted: () => this.#files,
      stale: () => this.request(),
      report: host.report,
    });
    this.#awaitedFiles = new AwaitedFiles(host.filesArriveWithin ?? (async () => 0), () => this.request());
    this.asked = new AskedDrawings({
      host,
      memo: this.#memo,
      join: (input, signal) => this.#joined(input, { reuseAcceptedDependencies: false, signal }),
      closed: this.#closed.signal,
    });
  }

  /** The sizes in which texts and tables stand, by slide. What is being measured again has the one that it had last. */
  get textSizes(): TextSizesBySlide {
    const [join, sized] = [this.#join, this.#sized];
    return {
      get(slideId) {
        const sizes = join && slideTextSizes(join, slideId);
        const isWaiting = join?.textSizes.unmeasured.has(slideId);
        return isWaiting && sized ? { ...slideTextSizes(sized, slideId), ...sizes } : sizes;
      },
    };
  }

  /** The slides as they were drawn last, in the size of their words. */
  get drawn(): RenderableJoin | undefined {
    return this.#sized;
  }

  request(): void {
    this.#runner.request();
    this.#giveWay?.();
  }

  /** The author went to another slide, which comes first now: many take a while. */
  moved(): void {
    if (this.#first !== undefined && this.#first !== this.#host.activeSlideId()) this.request();
  }

  /** A window has measured words for which there was no size. What is being drawn takes them in by itself. */
  sized(): void {
    if (!this.#runner.isRunning) this.request();
  }

  /** Nobody types any more: what was typed is measured now. */
  typed(): void {
    if (this.#holdsSize) this.request();
  }

  /** Files changed on disk: what is known of them doesn't count any more. */
  filesChanged(): void {
    this.#acceptance.bump();
    this.request();
  }

  dispose(): void {
    this.#runner.stop();
    this.#letters.stop();
    this.#awaitedFiles.stop();
    this.#acceptance.dispose();
    this.#closed.abort(new Error('The presentation is closed'));
    this.#giveWay?.();
  }

  async #build(): Promise<void> {
    const input = this.#host.input();
    if (input.isThemeAwaited) {
      const issues = [failureIssue(new AuthorError({ code: 'themes.arriving' }))];
      return this.#publish(input, { status: 'refused', issues, themeRevision: input.themeRevision });
    }
    const ended = new AbortController();
    const signal = AbortSignal.any([ended.signal, this.#closed.signal]);
    let clock: NodeJS.Timeout | undefined;
    try {
      this.#first = await this.#drawActiveSlideFirst(input);
      if (this.#first !== undefined) {
        this.moved(); // meanwhile
        if (!this.#join) await this.#drawNeighbours(input);
        const giveWay = () => this.#runner.isAsked && ended.abort();
        clock = setTimeout(() => {
          this.#giveWay = giveWay;
          giveWay();
        }, GIVES_WAY);
      }
      await this.#draw(input, signal);
      this.#failures = 0;
    } catch (error) {
      if (!signal.aborted) await this.#failed(input, error, signal);
    } finally {
      clearTimeout(clock);
      this.#first = undefined;
      this.#giveWay = undefined;
    }
  }

  async #draw(input: BuildInput, signal: AbortSignal): Promise<void> {
    const taken = this.#acceptance.take();
    const join = await this.#joinedAsTyped(input, { reuseAcceptedDependencies: taken.accepts, signal });
    if (join.status === 'renderable') {
      this.#acceptance.joined(taken);
      this.#files = join.dependencies;
      this.#host.filesRead?.(join.dependencies);
    }
    await this.#drawJoined(input, join, signal);
  }

  async #drawWithoutFolder(input: BuildInput, signal: AbortSignal): Promise<void> {
    this.#files ??= this.#filesAhead; // it went before all of it was read
    if (!this.#files || !input.theme) return; // nothing was read of it
    try {
      const join = await this.#joined(input, { held: { presentation: true, theme: true }, signal });
      await this.#drawJoined(input, join, signal);
    } catch (error) {
      if (!signal.aborted) this.#host.report(error);
    }
  }

  /** Brings texts to the size of their words, and writes the slides. */
  async #drawJoined(input: BuildInput, join: CompositeRender, signal: AbortSignal): Promise<void> {
    if (join.status === 'refused') {
      const { themeRevision } = input;
      this.#publish(input, { status: 'refused', issues: join.readiness.issues, themeRevision });
      return;
    }
    this.#join = join;
    const sized = await measuredInTurn(join, {
      ...this.#host,
      files: renderFiles,
      signal,
      showsAtOnce: this.#first === undefined && join.slides.length >= MANY_SLIDES,
      isWanted: () => !this.#runner.isAsked,
      drawn: async (measured) => {
        const early = await this.#surface(input, measured, { signal, isEarly: true });
        this.#publish(input, { status: 'pending', early });
      },
    });
    this.#join = this.#sized = sized;
    const drawn = await this.#surface(input, sized, { signal, isEarly: this.#runner.isAsked });
    const surface = await this.#awaitedFiles.leftOut(drawn);
    const isCurrent = !this.#runner.isAsked && input.revision === this.#host.input().revision;
    const { dependencyRevision } = sized;
    const { textSizes, forgetsTextSizes } = this.#host;
    const used = appliedSignatures(sized);
    if (forgetsTextSizes && sized.textSizes.theme) textSizes.rendered(`${input.revision} ${dependencyRevision}`, used);
    else textSizes.stood(used);
    const render = isCurrent
      ? ({ status: 'ready', dependencyRevision, ...surface } as const)
      : ({ status: 'pending', early: surface } as const);
    this.#publish(input, render);
    if (!this.#runner.isAsked) this.#whole = input; // else it may have ended before all texts were measured
    if (sized.assembly.wantedLetters.size > 0) this.#letters.request();
  }

  async #makeLetters(): Promise<void> {
    const { letterModels, addressing, report, tell = () => undefined } = this.#host;
    const { signal } = this.#closed;
    if (!letterModels || !this.#sized) return;
    try {
      const isNew = await letterModels.make(this.#sized, { addressing, files: renderFiles, signal, tell });
      if (isNew) this.request();
    } catch (error) {
      if (!signal.aborted) report(error);
    }
  }

  /** Drawing all of a large presentation takes a while, and its author waits for one slide. Gives it once it stands. */
  async #drawActiveSlideFirst(input: BuildInput): Promise<string | undefined> {
    const { presentation } = input.pair;
    const active = this.#host.activeSlideId();
    const slide = presentation?.slides.find(({ id }) => id === active);
    const many = this.#join ? MANY_SLIDES : 2;
    if (!presentation || !slide || this.#slidesToDraw(input) < many) return undefined;
    return (await this.#drawAhead(input, presentation, [slide])) ? slide.id : undefined;
  }

  /** How many slides may look another way than in the last whole drawing. */
  #slidesToDraw({ pair, themeRevision }: BuildInput): number {
    const { slides } = pair.presentation!;
    const before = this.#whole;
    const { record, presentation } = before?.pair ?? {};
    const holds = before?.themeRevision === themeRevision && this.#acceptance.take().accepts;
    if (!holds || !record || deckContext(record) !== deckContext(pair.record!)) return slides.length;
    return slides.filter((slide, index) => slide !== presentation?.slides[index]).length;
  }

  /** When a large presentation opens, its author sees the slides beside the first one before all others are drawn. */
  async #drawNeighbours(input: BuildInput): Promise<void> {
    const { presentation } = input.pair;
    if (!presentation || presentation.slides.length < MANY_SLIDES || this.#runner.isAsked) return;
    const at = presentation.slides.findIndex(({ id }) => id === this.#first);
    const from = Math.max(0, Math.min(at - NEIGHBOURS / 2, presentation.slides.length - NEIGHBOURS));
    await this.#drawAhead(input, presentation, presentation.slides.slice(from, from + NEIGHBOURS));
  }

  /** False when they can't be drawn: the whole presentation tells why. */
  async #drawAhead(
    input: BuildInput,
    presentation: ResolvedPresentation,
    slides: readonly ResolvedSlide[],
  ): Promise<boolean> {
    const pair = { ...input.pair, issues: [], presentation: { ...presentation, slides } };
    const taken = this.#acceptance.take();
    const { signal } = this.#closed;
    let isJoined = false;
    const show = async (join: RenderableJoin) => {
      const isWhole = isJoined;
      const early = await this.#surface(input, join, { signal, isEarly: true });
      // One that took longer than the rest of the files shows less than what is seen by now.
      if (isWhole === isJoined) this.#publish(input, { status: 'pending', early });
    };
    const join = await this.#joinedAsTyped(
      { ...input, pair },
      {
        reuseAcceptedDependencies: taken.accepts,
        // Some files take long, from a drive far away or because they are large. Nothing is seen yet, so the rest is shown.
        ...(!this.#join && { onProgress: show, progressEveryMs: FILES_TAKE_LONG }),
      },
    );
    isJoined = true;
    if (join.status === 'refused' || join.slides.length === 0) return false;
    this.#filesAhead = join.dependencies;
    await show(join);
    return true;
  }

  /** With the size of words that are being typed: to measure them in a page of its own would take long at each key. */
  async #joinedAsTyped(input: BuildInput, options: JoiningOptions): Promise<CompositeRender> {
    const join = await this.#joined(input, options);
    const { heldWords, textSizes } = this.#host;
    const held = heldWords?.();
    const signature =
      held && join.status === 'renderable' && join.textSizes.unmeasured.get(held.slideId)?.get(held.objectId);
    this.#holdsSize = Boolean(signature);
    return signature ? refitJoin(join, new Map([...textSizes.snapshot, [signature, held!.size]])) : join;
  }

  #joined({ pair, revision, theme }: BuildInput, options: JoiningOptions): Promise<CompositeRender> {
    return joinCompositeRender(pair, revision, renderFiles, {
      signal: this.#closed.signal,
      ...options,
      theme,
      previousDependencies: this.#files,
      reads: this.#reads,
      bundledFontsRoot: this.#host.bundledFontsRoot,
      textModelsRoot: this.#host.letterModels?.folder,
      shownLetters: this.#host.letterModels?.shown,
      measuredTextSizes: this.#host.textSizes.snapshot,
      memo: this.#memo,
    });
  }

  async #surface(
    { ordinal, masterStamp, themeRevision }: BuildInput,
    join: RenderableJoin,
    options: Pick<ProjectionOptions, 'signal' | 'isEarly'>,
  ): Promise<DrawnSurface> {
    const { addressing } = this.#host;
    const { master, sourceRevision } = join.selectedMaster;
    const projection = await drawProjection(join, { ...options, addressing, memo: this.#memo });
    return { ordinal, masterRevision: sourceRevision, masterStamp, themeRevision, master, projection };
  }

  #publish({ revision }: BuildInput, render: RenderOf): void {
    if (this.#closed.signal.aborted) return;
    this.#host.publish({ ...render, revision, drawing: DRAWING } as RenderState);
  }

  async #failed(input: BuildInput, error: unknown, signal: AbortSignal): Promise<void> {
    const { report, refreshTheme, folderStands } = this.#host;
    if (!(await folderStands())) return this.#drawWithoutFolder(input, signal);
    if (input.themeRevision !== this.#host.input().themeRevision) return; // it is drawn anew with the other theme
    this.#failures += 1;
    if (error instanceof JoinStaleError && this.#failures < MOST_TRIES) {
      this.#acceptance.bump();
      await refreshTheme().catch(report);
      setTimeout(() => this.request(), 20 * 3 ** this.#failures); // somebody may be writing one file after another
      return;
    }
    this.#failures = 0;
    const themeIssues = await this.#themeIssues(input, signal);
    if (hasMoved(input, this.#host.input())) return this.request();
    if (!themeIssues && !fileOnItsWay(error)) report(error);
    const { themeRevision } = input;
    this.#publish(input, { status: 'refused', issues: themeIssues ?? [failureIssue(error)], themeRevision });
  }

  /** Why the theme that is shown can't be read on disk any more; nothing when it can. */
  async #themeIssues(input: BuildInput, signal: AbortSignal): Promise<readonly Issue[] | undefined> {
    if (!input.theme) return undefined;
    const afresh = { ...input, theme: undefined };
    const join = await this.#joined(afresh, { reuseAcceptedDependencies: false, signal }).catch(() => undefined);
    return join?.status === 'refused' ? join.readiness.issues : undefined;
  }
}

type JoiningOptions = Pick<
  JoinOptions,
  'reuseAcceptedDependencies' | 'held' | 'signal' | 'onProgress' | 'progressEveryMs'
>;

type RenderOf = {
  [Status in RenderState['status']]: Omit<Extract<RenderState, { status: Status }>, 'revision' | 'drawing'>;
}[RenderState['status']];

/** The folder got another name. The theme is found there a moment after the presentation. */
function hasMoved(input: BuildInput, now: BuildInput): boolean {
  return input.pair.root !== now.pair.root || input.theme?.selected.themeRoot !== now.theme?.selected.themeRoot;
}

const causeOf = (error: unknown) => (error instanceof Error ? error.cause : undefined);

/** The name of the file that a cloud drive is still to bring. The slides are drawn again once it is here. */
function fileOnItsWay(error: unknown): string | undefined {
  const away = [error, causeOf(error)].find((each) => each instanceof ICloudFileUnavailableError);
  return away && basename(away.path);
}

function failureIssue(error: unknown): Issue {
  const file = fileOnItsWay(error);
  const authorMessage: AuthorMessage | undefined =
    file === undefined
      ? (authorMessageOf(error) ?? authorMessageOf(causeOf(error)))
      : { code: 'file.waiting-icloud', values: { file } };
  return {
    severity: 'error',
    source: 'render',
    code: 'render-failed',
    disposition: 'refuse-presentation',
    message: authorMessage
      ? englishAuthorMessage(authorMessage)
      : String(error instanceof Error ? error.message : error),
    ...(authorMessage && { authorMessage }),
  };
}
