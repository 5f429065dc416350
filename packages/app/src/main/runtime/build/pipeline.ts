/**
 * Draws the presentation again after each change: joins the document with its theme and its files, brings texts to the
 * size of their words, and writes the slides. Everything is remembered by the record it was made of, so an edit costs
 * the slides that it changed.
 *
 * A drawing is worth showing even when the document has moved on: whoever waited for a pause of the edits would see
 * nothing for as long as somebody else types.
 */
import { basename } from 'node:path';
import { authorMessageOf, englishAuthorMessage } from '@velmora/core/messages/author-message';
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
import type { FileAddressing } from '@velmora/core/render/render-resources';
import type { PresentationPair, ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import { deckContext } from '@velmora/core/scene/build/slide-context';
import type { TextSizesBySlide } from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { MaterializedPage } from '@velmora/core/scene/theme-pages';
import { ICloudFileUnavailableError } from '@velmora/storage/files/read-errors';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { SelectedThemeReading } from '@velmora/storage/themes/select-master';
import type { LetterModels } from '../../ai/text-models/letter-models.ts';
import type { HeldWords } from '../../../shared/contracts/runtime.ts';
import type { DrawnSurface, Projection, RenderState } from '../../../shared/contracts/runtime-snapshot.ts';
import { slideTextSizes } from '../text-sizes/applied-sizes.ts';
import { appliedSizes, measuredJoin } from '../text-sizes/measure-join.ts';
import type { MeasuredTextSizes } from '../text-sizes/measured-sizes.ts';
import type { MeasuringPage } from '../text-sizes/measuring-page.ts';
import { DependencyAcceptance } from './dependency-acceptance.ts';
import { drawProjection, type ProjectionOptions } from './draw-projection.ts';
import { LatestRequestRunner } from './latest-request.ts';
import { measuredInTurn } from './table-measuring.ts';

/** What there is to draw. */
export interface BuildInput {
  readonly pair: PresentationPair;
  readonly revision: string;
  /** Null for a saved version. */
  readonly ordinal: number | null;
  readonly themeRevision: string;
  /** None when the theme can't be read. */
  readonly theme: SelectedThemeReading | undefined;
  readonly masterStamp: number | null;
}

export interface BuildPipelineHost {
  readonly input: () => BuildInput;
  /** The slide that the author sees. */
  readonly activeSlideId: () => string | null;
  readonly publish: (render: RenderState) => void;
  /** Told of the files that the slides show, once these have been read. */
  readonly filesRead?: (dependencies: RenderDependencies) => void;
  /** Reads the theme's files again, which changed while they were drawn. */
  readonly refreshTheme: () => Promise<unknown>;
  /** False while the presentation's folder is gone: edits are drawn with its files as they were read last. */
  readonly folderStands: () => Promise<boolean>;
  readonly report: (error: unknown) => void;
  readonly addressing: FileAddressing;
  readonly textSizes: MeasuredTextSizes;
  /** Words that are being typed, in the size that their window shows. */
  readonly heldWords?: () => HeldWords | undefined;
  /** Sizes that its drawings have no use for are forgotten. What is shown only for a while must leave them alone. */
  readonly forgetsTextSizes?: boolean;
  readonly measuring: Pick<MeasuringPage, 'measure'> | undefined;
  /** Makes the letters of 3D texts, which are flat until then. */
  readonly letterModels?: Pick<LetterModels, 'folder' | 'has' | 'shown' | 'make'> | undefined;
  readonly tell?: (sentence: string) => void;
  readonly bundledFontsRoot: string;
}

/** Files may change while they are read. After so many tries the author is told. */
const MOST_TRIES = 5;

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

  /**
   * Joins the presentation as it stands now. Edits that follow don't change what comes of it. Windows show 3D texts flat
   * until their letters are there; an output waits for them.
   */
  async joinForOutput(given: AbortSignal): Promise<CompositeRender> {
    const signal = AbortSignal.any([given, this.#closed.signal]);
    let taken = this.#host.input();
    const join = await this.#joinedAtLast((input) => (taken = input), signal, taken);
    if (join.status === 'refused' || !(await this.#hasNewLetters(join, signal))) return join;
    return this.#joinedAtLast((input) => input, signal, taken);
  }

  async #hasNewLetters(join: RenderableJoin, signal: AbortSignal): Promise<boolean> {
    const { letterModels, measuring: page, textSizes: sizes, addressing, tell = () => undefined } = this.#host;
    const wanted = Array.from(join.assembly.wantedLetters.values()).flat();
    if (!letterModels || wanted.length === 0) return false;
    const surroundings = { addressing, files: renderFiles, signal };
    const measured = page ? await measuredJoin(join, { page, sizes, ...surroundings }) : join;
    await letterModels.make(measured, { ...surroundings, tell });
    return wanted.some(({ file }) => letterModels.has(file));
  }

  /**
   * Draws pages of a theme, with the fields of the presentation. Nothing when there is no theme.
   *
   * @param theme another one than the presentation's
   */
  async drawThemePages(
    pages: readonly MaterializedPage[],
    theme?: SelectedThemeReading,
  ): Promise<Projection | undefined> {
    const { signal } = this.#closed;
    const { measuring: page, textSizes: sizes, addressing } = this.#host;
    const join = await this.#joinedAtLast(({ pair, ...input }) => {
      const { soundtrack: _soundtrack, ...settings } = pair.record!;
      const record = { ...settings, slides: pages.map((page) => page.record) };
      const presentation = { ...record, slides: pages.map((page) => page.slide), standIns: new Set<string>() };
      return { ...input, ...(theme && { theme }), pair: { root: pair.root, record, issues: [], presentation } };
    }, signal);
    if (join.status === 'refused') return undefined;
    const measured = page ? await measuredJoin(join, { page, sizes, addressing, files: renderFiles, signal }) : join;
    sizes.stood(signaturesOf(measured));
    return drawProjection(measured, { addressing, memo: this.#memo, signal });
  }

  /** How high the rows of a table are on a slide that isn't drawn. */
  async tableRows(slide: ResolvedSlide, tableId: string): Promise<readonly number[] | null> {
    const { measuring: page, textSizes: sizes, addressing } = this.#host;
    if (!page) return null;
    const { signal } = this.#closed;
    const objects = slide.objects.filter(({ id }) => id === tableId);
    const { initial: _, ...alone } = { ...slide, objects, steps: [] };
    const join = await this.#joinedAtLast(({ pair, ...input }) => {
      return { ...input, pair: { ...pair, issues: [], presentation: { ...pair.presentation!, slides: [alone] } } };
    }, signal);
    if (join.status === 'refused') return null;
    const measured = await measuredJoin(join, { page, sizes, addressing, files: renderFiles, signal });
    const rows = measured.textSizes.applied.get(slide.id)?.get(tableId)?.measure;
    return rows && !('height' in rows) ? rows : null;
  }

  async #joinedAtLast(
    chosen: (input: BuildInput) => BuildInput,
    signal: AbortSignal,
    input = this.#host.input(),
  ): Promise<CompositeRender> {
    for (let tries = 1; ; tries += 1) {
      try {
        return await this.#joined(chosen(input), { reuseAcceptedDependencies: false, signal });
      } catch (error) {
        if (!(error instanceof JoinStaleError) || tries === MOST_TRIES) throw error;
        await this.#host.refreshTheme();
        input = this.#host.input();
      }
    }
  }

  dispose(): void {
    this.#runner.stop();
    this.#letters.stop();
    this.#acceptance.dispose();
    this.#closed.abort(new Error('The presentation is closed'));
    this.#giveWay?.();
  }

  async #build(): Promise<void> {
    const input = this.#host.input();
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
    const surface = await this.#surface(input, sized, { signal, isEarly: this.#runner.isAsked });
    const isCurrent = !this.#runner.isAsked && input.revision === this.#host.input().revision;
    const { dependencyRevision } = sized;
    const { textSizes, forgetsTextSizes } = this.#host;
    const used = signaturesOf(sized);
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
      this.request();
      return;
    }
    this.#failures = 0;
    const themeIssues = await this.#themeIssues(input, signal);
    if (input.pair.root !== this.#host.input().pair.root) return this.request(); // its folder got another name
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

const signaturesOf = (join: RenderableJoin) => Array.from(appliedSizes(join), ([signature]) => signature);

type RenderOf = {
  [Status in RenderState['status']]: Omit<Extract<RenderState, { status: Status }>, 'revision' | 'drawing'>;
}[RenderState['status']];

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
