/**
 * The join: the two files of a presentation, its theme, and the files that its slides show, brought together in one
 * record that everything is drawn from.
 *
 * The three change independently and on their own time. So a join says what it was made of, and whoever hands out a
 * drawing checks first that all of it still holds. Fonts are read before anything else, since texts have no size
 * without them; while files are still being read, a join can be given out with what is there.
 */
import { domainHash } from '../base/digests.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import { KeptList } from '../base/caches/kept-list.ts';
import { preparedResourceKey, renderFileReference, type ResourceReference } from '../base/names/resource-keys.ts';
import { inSlices } from '../base/resumable.ts';
import { inThemeFile } from '../issues/issue-places.ts';
import { readFailureReason } from '../messages/author-message.ts';
import { deckContext } from '../scene/build/slide-context.ts';
import { sceneResources } from '../scene/scene-resources.ts';
import type { LetterModel, ShownLetters } from '../scene/nodes/text-model-source.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { ThemeDiscoveryError, type SelectedMaster } from '../themes/discovered.ts';
import { readEveryFont, snapshotFontDigests, type FontDigests } from './dependencies.ts';
import {
  DependencyStaleError,
  RenderDependenciesError,
  type DependencyInput,
  type DependencyReads,
  type DependencyState,
  type DiscoveredThemeMaster,
  type HeldRoots,
  type RenderDependencies,
  type RenderFiles,
  type ResourceRecord,
} from './files.ts';
import { fitDeckTextSizes, type DeckTextSizes, type TextNeedsBySignature } from './fit-deck.ts';
import { joinedSlide, resourceLookup, sceneResourceRevisions, type JoinedSlide } from './joined-slide.ts';
import { progressPacer, type ProgressPacer } from './progress-pacer.ts';
import {
  presentationReadiness,
  readinessWithRigs,
  refusedReadiness,
  type ReadyReadiness,
  type RefusedReadiness,
  type SlideReadiness,
  type ThemeRefusalIssue,
} from './readiness.ts';
import { pairWithLetters } from './pair-letters.ts';
import type { RenderMemo } from './render-memo.ts';
import { resolvedPair, type ReadPair } from './resolved-pair.ts';
import { occurrenceLocator, resourceIssues } from './resource-issues.ts';
import { slideRigs } from './slide-rigs.ts';

/**
 * The options stay with the join in its assembly, so `refitJoin` works with the same theme, slides
 * and memo without being given them again.
 */
export interface JoinOptions {
  /** The theme, where the caller has it already. */
  readonly theme?: DiscoveredThemeMaster | undefined;
  /** Whose files aren't looked at again: their records are those of the previous dependencies. */
  readonly held?: HeldRoots | undefined;
  /**
   * Offered to the font admission, to the reuse of dependencies and to the building of new ones.
   * When a root is held, the attempt to reuse them as a whole is skipped.
   */
  readonly previousDependencies?: RenderDependencies | undefined;
  /** Takes the previous dependencies without looking whether they still hold. */
  readonly reuseAcceptedDependencies?: boolean | undefined;
  /** Receives joins of what has been read so far. */
  readonly onProgress?: ((join: RenderableJoin) => unknown) | undefined;
  /**
   * Also the time until the first report is due, counted from the start of the pass; 0 when
   * absent.
   */
  readonly progressEveryMs?: number | undefined;
  /**
   * When absent, each pass over the files begins with new reads.
   */
  readonly reads?: DependencyReads | undefined;
  /** Joins these slides alone, without the soundtrack. */
  readonly slides?: ReadonlySet<string> | undefined;
  readonly bundledFontsRoot?: string | undefined;
  readonly textModelsRoot?: string | undefined;
  /** Which of the files in that folder shows the letters of a text. */
  readonly shownLetters?: ShownLetters | undefined;
  readonly aliases?: ReadonlyMap<string, ResourceReference> | undefined;
  /**
   * Goes into the dependency input unchanged. The slides of a join keep the order of the
   * presentation whatever it returns.
   */
  readonly rank?: ((slideId: string) => number) | undefined;
  /** Gives the dependencies to use instead of those that were read. */
  readonly standRead?:
    | ((dependencies: RenderDependencies, master: SelectedMaster) => Promise<RenderDependencies>)
    | undefined;
  /**
   * Heeded between slices of work and handed to the file reads. Putting the join together at the
   * end doesn't look at it.
   */
  readonly signal?: AbortSignal | undefined;
  readonly measuredTextSizes?: TextNeedsBySignature | undefined;
  /**
   * Without one, the lists of slides are made new at each use and nothing carries over to the next
   * join.
   */
  readonly memo?: RenderMemo | undefined;
}

/**
 * A join that went stale is neither of the two: it is thrown as a `JoinStaleError`, since trying
 * again may give either.
 */
export type CompositeRender = RefusedJoin | RenderableJoin;

export interface RefusedJoin {
  readonly status: 'refused';
  /**
   * As it came in when the presentation or theme is refused at the start; in its fitted sizes when
   * the refusal comes from building the slides.
   */
  readonly pair: ReadPair;
  readonly pairRevision: string;
  /**
   * The digest of an empty list, except when a refused theme left a snapshot: then it is derived
   * from the selection revision of that snapshot.
   */
  readonly dependencyRevision: string;
  readonly dependencyVerification: RefusalVerification;
  readonly readiness: RefusedReadiness;
}

/** What must still hold for the refusal to be right. */
export type RefusalVerification =
  | { readonly status: 'none' }
  | { readonly status: 'master-refusal'; readonly themeWorkspaceRoot: string; readonly workspaceRevision: string };

export interface RenderableJoin {
  readonly status: 'renderable';
  /** With its slides in the sizes of their words. */
  readonly pair: ReadPair;
  readonly pairRevision: string;
  readonly selectedMaster: SelectedMaster;
  /**
   * The readiness of the assembly, with what the rigs of models and the state of the files add to
   * it. The assembly keeps its own without these, so that joining again doesn't add them twice.
   */
  readonly readiness: ReadyReadiness;
  /** Those that can be drawn, in their order. */
  readonly slides: readonly JoinedSlide[];
  /**
   * What `standRead` gave, where there is one; `refitJoin` takes them as they are and doesn't call
   * it again.
   */
  readonly dependencies: RenderDependencies;
  readonly dependencyRevision: string;
  readonly textSizes: DeckTextSizes;
  /** Present while files are still being read. */
  readonly inProgress?: JoinProgress;
  /** What the join was made of, for making it again. */
  readonly assembly: JoinAssembly;
}

export interface JoinProgress {
  /** The keys of files that nothing is known of yet, and of those that are being looked at again. */
  readonly pending: ReadonlySet<string>;
  /**
   * A slide that shows one of these is marked `checking`, as one that shows a pending file is
   * marked `arriving`. Both marks can stand on the same slide.
   */
  readonly checking: ReadonlySet<string>;
  /**
   * Set on the reports made before the fonts were admitted, whose texts were fitted without font
   * digests.
   */
  readonly fontsPending?: true;
}

/**
 * What can be made once the fonts are known and before the other files are. Several joins can come
 * from one assembly: a report for each state of the files, then the final join.
 */
export interface JoinAssembly {
  /**
   * New text sizes are fitted from this pair, not from the fitted one, so an earlier fitting
   * doesn't affect the next.
   */
  readonly unfitted: ReadPair;
  /**
   * Also has the letters of 3D texts put in, where there are any.
   */
  readonly fitted: ReadPair;
  readonly pairRevision: string;
  readonly theme: DiscoveredThemeMaster;
  readonly readiness: ReadyReadiness;
  /**
   * Undefined when the assembly was made ahead of the fonts.
   */
  readonly fontDigests: FontDigests | undefined;
  readonly textSizes: DeckTextSizes;
  /** The letters of 3D texts that are still to be made, by slide. */
  readonly wantedLetters: ReadonlyMap<string, readonly LetterModel[]>;
  readonly options: JoinOptions;
}

/** What the join reads changed while it was made, or before its drawing was handed out. Another try may succeed. */
export class JoinStaleError extends Error {
  override readonly name = 'JoinStaleError';
}

/** Of a join that depends on no files. */
const EMPTY_DEPENDENCY_REVISION = domainHash('velmora-composite-render-dependencies-v1', []);

export async function joinCompositeRender(
  pair: ReadPair,
  pairRevision: string,
  files: RenderFiles,
  options: JoinOptions = {},
): Promise<CompositeRender> {
  const { held } = options;
  // An object with neither root set holds nothing; it is then taken out of the options below, so
  // later code can ask simply whether `held` is there.
  const isHeld = held?.presentation || held?.theme;
  if (isHeld && (!options.theme || !options.previousDependencies)) {
    throw new TypeError('A held join needs the theme and the snapshot it holds');
  }
  const { record, issues } = pair;
  // Comes before any file is touched: a pair without a record, or with one refusing issue, depends
  // on nothing.
  if (!record || issues.some(({ disposition }) => disposition === 'refuse-presentation')) {
    return refusedJoin(pair, pairRevision, refusedReadiness(issues));
  }

  const root = files.absoluteRoot(pair.root);
  let theme: DiscoveredThemeMaster;
  try {
    theme = options.theme ?? (await files.discoverTheme(root, record.theme));
  } catch (error) {
    // Whatever discovery fails with ends here, either as a refused join or as a `JoinStaleError`.
    return themeRefusal(error, pair, pairRevision, root);
  }
  // Discovery isn't given the signal, so a stop that came meanwhile is noticed here.
  options.signal?.throwIfAborted();
  // A pair that already has its presentation is used as it is; otherwise it is resolved with the
  // theme, which is why the theme had to come first.
  const resolved = pair.presentation ? pair : await inSlices(resolvedPair(pair, theme.snapshot), options.signal);
  const work: JoinWork = {
    pair: resolved,
    pairRevision,
    root,
    theme,
    files,
    options: isHeld ? options : without(options, 'held'),
  };
  const joined = await joinWithFiles(work);
  // The first pass gives nothing only when accepted dependencies were to be reused and couldn't
  // be. With that option cleared, the second pass builds them, so it ends with a join, a refusal
  // or an error, and the assertion holds.
  return joined ?? (await joinWithFiles({ ...work, options: without(work.options, 'reuseAcceptedDependencies') }))!;
}

function without(options: JoinOptions, key: keyof JoinOptions): JoinOptions {
  // The key stays, with the value undefined, which is enough for defaults in destructuring to
  // apply. The caller's own options aren't changed.
  return { ...options, [key]: undefined };
}

// ——— Refusals

function refusedJoin(
  pair: ReadPair,
  pairRevision: string,
  readiness: RefusedReadiness,
  verification: RefusalVerification = { status: 'none' },
  dependencyRevision = EMPTY_DEPENDENCY_REVISION,
): RefusedJoin {
  return { status: 'refused', pair, pairRevision, dependencyRevision, dependencyVerification: verification, readiness };
}

async function themeRefusal(
  error: unknown,
  pair: ReadPair,
  pairRevision: string,
  themeWorkspaceRoot: string,
): Promise<RefusedJoin> {
  const discovery = error instanceof ThemeDiscoveryError ? error : undefined;
  const snapshot = discovery?.refusalSnapshot;
  // Themes that couldn't be read, with no snapshot to check later, can't make a lasting refusal.
  // The caller is told to try again.
  if (discovery?.code === 'unreadable-themes' && !snapshot) {
    throw new JoinStaleError('Theme dependencies did not remain stable while the join was being built', {
      cause: error,
    });
  }
  const place = discovery?.masterPlace;
  // An error of another kind than `ThemeDiscoveryError` is also told as unreadable themes, without
  // a place in the master file.
  const issue: ThemeRefusalIssue = {
    code: discovery?.code ?? 'unreadable-themes',
    authorMessage: readFailureReason(error) ?? { code: 'themes.unreadable' },
    ...(place && { location: inThemeFile(MASTER_FILE, place.position), ...(place.at && { at: place.at }) }),
  };
  const readiness = await inSlices(presentationReadiness(pair, { status: 'refused', issues: [issue] }));
  const refused = readiness as RefusedReadiness; // a refused theme gives no other
  // Without a snapshot there is nothing to compare later, so the refusal asks for no verification.
  if (!snapshot) return refusedJoin(pair, pairRevision, refused);
  return refusedJoin(
    pair,
    pairRevision,
    refused,
    { status: 'master-refusal', themeWorkspaceRoot, workspaceRevision: snapshot.workspaceRevision ?? '' },
    domainHash('velmora-composite-render-dependencies-refused-v1', [snapshot.selectionRevision]),
  );
}

// ——— The files

interface JoinWork {
  readonly pair: ReadPair;
  readonly pairRevision: string;
  readonly root: string;
  readonly theme: DiscoveredThemeMaster;
  readonly files: RenderFiles;
  readonly options: JoinOptions;
}

type Pacer = ProgressPacer<DependencyState, RenderableJoin>;

/** Nothing when accepted dependencies were to be taken over and couldn't be. */
async function joinWithFiles(work: JoinWork): Promise<CompositeRender | undefined> {
  const { options, files } = work;
  const { onProgress, progressEveryMs = 0 } = options;
  // Taken before the fonts are asked for, so the time they need counts. With 200 ms between
  // reports and fonts that take 500, a report ahead of them is prepared after 200.
  const firstAt = performance.now() + progressEveryMs;
  const reading: Reading = {
    reads: options.reads ?? files.newReads(),
    firstAt,
    pacer: onProgress && progressPacer(onProgress, progressEveryMs, firstAt),
  };
  try {
    // The order matters: the digests of the fonts go into the fitting of texts, the fitted slides
    // tell which files are needed, and these complete the join.
    const fontRecords = await admittedFonts(work, reading);
    const assembly = await assemblyOf(work, snapshotFontDigests(fontRecords));
    if (assembly.status === 'refused') return assembly;
    const dependencies = await readDependencies(work, assembly, fontRecords, reading);
    // Undefined passes through here to tell the caller that the accepted dependencies were no use.
    return dependencies && joinOf(assembly, await standing(dependencies, assembly));
  } finally {
    // Runs after refusals and errors too, so the pacer is told of the end however the pass goes.
    reading.pacer?.finish();
  }
}

interface Reading {
  readonly reads: DependencyReads;
  /** When the first report is due. */
  readonly firstAt: number;
  readonly pacer: Pacer | undefined;
}

async function admittedFonts(work: JoinWork, reading: Reading): Promise<readonly ResourceRecord[]> {
  const { theme, files, options } = work;
  const { previousDependencies: previous, bundledFontsRoot, reuseAcceptedDependencies, held, signal } = options;
  const { reads, firstAt, pacer } = reading;
  const { selected } = theme;
  // Started without waiting, so that the time until the first report can run beside it.
  const admission = files.admitFontRecords(
    { selectedMaster: selected, bundledFontsRoot },
    { reads, signal },
    previous,
    { verify: !reuseAcceptedDependencies, held: held?.theme ?? false },
  );
  try {
    // Working ahead is worth it only if someone receives reports, some font still has to be read,
    // and the fonts aren't settled when the first report is due.
    if (pacer && !readEveryFont(selected, previous) && !(await settlesBefore(admission, firstAt))) {
      await reportAheadOfFonts(work, reading, pacer);
    }
    return await admission;
  } catch (error) {
    // If the work ahead throws, for instance on a stop, the admission is still running with nobody
    // waiting for it. Without this handler its later failure would be an unhandled rejection.
    admission.catch(() => {}); // it may fail after something else did
    if (error instanceof RenderDependenciesError && error.code === 'unstable-resource') {
      throw new JoinStaleError('Composite render fonts changed while the join was being built', { cause: error });
    }
    throw error;
  }
}

async function settlesBefore(work: Promise<unknown>, time: number): Promise<boolean> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const late = new Promise<false>((resolve) => {
    // A time that has already passed gives a delay of 0, not a negative one.
    timer = setTimeout(() => resolve(false), Math.max(0, time - performance.now()));
  });
  // Failing counts as settled as well. The error isn't lost: the caller awaits the same promise
  // afterwards and gets it there.
  const settled = work.then(
    () => true,
    () => true,
  );
  const isSettled = await Promise.race([settled, late]);
  // A timer left behind would keep the process alive until it ran out.
  clearTimeout(timer);
  return isSettled;
}

/** The fonts take long: what the slides show is read meanwhile, and reported with texts in the sizes of other fonts. */
async function reportAheadOfFonts(work: JoinWork, { reads }: Reading, pacer: Pacer): Promise<void> {
  const assembly = await assemblyOf(work, undefined);
  // A refusal isn't passed on from here, because the assembly made with the real fonts decides.
  if (assembly.status === 'refused' || readySlides(assembly).length === 0) return;
  const onSettled = progressReports(assembly, pacer, { fontsPending: true });
  const { signal } = work.options;
  // Not awaited: the function returns as soon as the reading has begun, and the caller goes on
  // waiting for the fonts while reports come in.
  void work.files
    .readRenderDependenciesAheadOfFonts(dependencyInput(work, assembly), { reads, signal, onSettled })
    .catch(() => {}); // the reading that counts comes after the fonts
}

async function readDependencies(
  work: JoinWork,
  assembly: JoinAssembly,
  fontRecords: readonly ResourceRecord[],
  { reads, pacer }: Reading,
): Promise<RenderDependencies | undefined> {
  const { files, options } = work;
  const { previousDependencies: previous, reuseAcceptedDependencies = false, held, signal } = options;
  const input = { ...dependencyInput(work, assembly), fontRecords };
  // With a held root the whole isn't reused but built, with the held records taken from the
  // previous ones through the input.
  if (previous && !held) {
    const reused = await files.reuseRenderDependencies(input, previous, { verify: !reuseAcceptedDependencies });
    // Three ways lead on: reused dependencies are returned; a failed reuse of accepted ones
    // returns undefined, for a second pass; a failed reuse that was verified falls through to
    // building.
    if (reused || reuseAcceptedDependencies) return reused;
  }
  // Without a slide that can be drawn there would be nothing to show in a report.
  const report = pacer && readySlides(assembly).length > 0 && progressReports(assembly, pacer);
  try {
    return await files.buildRenderDependencies(input, { reads, signal, ...(report && { onSettled: report }) });
  } catch (error) {
    // These two codes mean that something changed during the reading, so another try may succeed.
    // Other errors go to the caller unchanged.
    const isStale =
      error instanceof RenderDependenciesError && ['stale-discovery', 'unstable-resource'].includes(error.code);
    if (!isStale) throw error;
    throw new JoinStaleError('Composite render dependencies changed while the join was being built', { cause: error });
  }
}

function dependencyInput({ root, theme, options }: JoinWork, assembly: JoinAssembly): DependencyInput {
  const { slides, bundledFontsRoot, textModelsRoot, aliases, previousDependencies, rank, held } = options;
  // A join of chosen slides leaves the soundtrack out, so its files aren't read for them.
  const soundtrack = slides ? undefined : assembly.fitted.presentation?.soundtrack;
  return {
    presentationRoot: root,
    selectedMaster: theme.selected,
    slides: readySlides(assembly),
    soundtrack: soundtrack?.files.map((file) => renderFileReference('presentation', file)),
    bundledFontsRoot,
    textModelsRoot,
    aliases,
    previous: previousDependencies,
    rank,
    held,
  };
}

function progressReports(assembly: JoinAssembly, pacer: Pacer, marks: Pick<JoinProgress, 'fontsPending'> = {}) {
  // Worked out once for the phase, since the assembly doesn't change while files come in.
  const wanted = new Set(readySlides(assembly).flatMap(({ scene }) => sceneKeys(scene)));
  const receive = pacer.phase(async (stateOf) => {
    // The state is asked for when a report is made, not when a file settles, so a delayed report
    // shows what is known by then.
    const { dependencies, checking } = stateOf();
    const known = new Set(dependencies.records.map(({ key }) => key));
    // If the scenes need a, b and c and there are records of a and c, then b is pending. A missing
    // file has a record and so isn't pending.
    const pending = new Set([...wanted].filter((key) => !known.has(key)));
    return joinOf(assembly, await standing(dependencies, assembly), { pending, checking, ...marks });
  });
  return (_record: ResourceRecord | null, stateOf: () => DependencyState) => receive(stateOf);
}

async function standing(dependencies: RenderDependencies, { options, theme }: JoinAssembly) {
  return options.standRead ? options.standRead(dependencies, theme.selected) : dependencies;
}

// ——— Putting it together

/** Fits the slides to their words and builds them; a presentation that can't be drawn gives the refusal. */
async function assemblyOf(
  { pair, pairRevision, theme, options }: Pick<JoinWork, 'pair' | 'pairRevision' | 'theme' | 'options'>,
  fontDigests: FontDigests | undefined,
): Promise<(JoinAssembly & { readonly status?: undefined }) | RefusedJoin> {
  const { measuredTextSizes, memo, signal } = options;
  const { master } = theme.selected;
  const fitting = { master: theme.selected, fontDigests };
  // Fitting comes before the readiness because it changes the sizes from which the scenes are
  // built.
  const { pair: fitted, textSizes } = await inSlices(fitDeckTextSizes(pair, fitting, measuredTextSizes), signal);
  const readinessOf = (deck: ReadPair) =>
    inSlices(presentationReadiness(deck, { status: 'ready', master }, { memo }), signal);
  const readiness = await readinessOf(fitted);
  if (readiness.status === 'refused') return refusedJoin(fitted, pairRevision, readiness);
  const shared = { unfitted: pair, pairRevision, theme, fontDigests, textSizes, options };
  const letters = pairWithLetters(fitted, readiness, { master, fontDigests, shownLetters: options.shownLetters, memo });
  // No letters to put in: the readiness just worked out is final, and nothing is wanted.
  if (!letters) return { ...shared, fitted, readiness, wantedLetters: new Map() };
  // The pair with letters is another deck, so its readiness is worked out again, and it can be
  // refused in its turn.
  const complete = await readinessOf(letters.pair);
  if (complete.status === 'refused') return refusedJoin(letters.pair, pairRevision, complete);
  return { ...shared, fitted: letters.pair, readiness: complete, wantedLetters: letters.wanted };
}

/**
 * Makes both the reports and the final join. It reads no files and waits for nothing, so it can be
 * repeated cheaply for the same assembly.
 */
function joinOf(assembly: JoinAssembly, dependencies: RenderDependencies, inProgress?: JoinProgress): RenderableJoin {
  const { fitted, pairRevision, theme, textSizes, options } = assembly;
  const { selected, snapshot } = theme;
  const { master } = selected;
  const { memo } = options;
  const records = new Map(dependencies.records.map((record) => [record.key, record]));
  const rigsOf = (slide: ResolvedSlide) => slideRigs(slide, records);
  // Nodes and Actions of models are known only from their files, so the issues about them can't be
  // found before this point.
  const readiness = readinessWithRigs(assembly.readiness, fitted, master, { memo, rigsOf }, dependencies.records);
  const locate = occurrenceLocator(fitted.presentation!.slides, snapshot);
  const resourceOf = resourceLookup(dependencies);
  const shared = { deck: deckContext(fitted.record!), master, memo, resourceOf };
  const revisionOf = sceneResourceRevisions(dependencies);
  const joined = (each: SlideReadiness): JoinedSlide | undefined => {
    const ready = readySlide(each, options);
    if (!ready) return undefined;
    const { slideId, slide, scene } = ready;
    // A finished join has no marks to set, so the keys of its scenes needn't be gathered.
    const keys = inProgress ? sceneKeys(scene) : [];
    const models = rigsOf(slide);
    return joinedSlide(shared, {
      slideId,
      slide,
      scene,
      ...(models && { models }),
      resources: revisionOf(scene),
      ...(keys.some((key) => inProgress!.pending.has(key)) && { arriving: true }),
      ...(keys.some((key) => inProgress!.checking.has(key)) && { checking: true }),
    });
  };
  const known = memo?.list<SlideReadiness, JoinedSlide | undefined>('joined') ?? new KeptList();
  // What `joined` depends on besides the slide itself. Anything new that it reads must be added
  // here, or a memo could hand out slides made from older facts.
  const facts = [shared.deck, master, dependencies.records, options.slides, inProgress];
  return {
    status: 'renderable',
    pair: fitted,
    pairRevision,
    selectedMaster: selected,
    readiness: { ...readiness, issues: [...readiness.issues, ...resourceIssues(dependencies, master, locate)] },
    slides: known.of(readiness.slides, joined, ...facts).filter((slide) => slide !== undefined),
    dependencies,
    dependencyRevision: dependencies.dependencyRevision,
    textSizes,
    ...(inProgress && { inProgress }),
    assembly,
  };
}

interface ReadySlide extends Pick<SlideReadiness, 'slideId' | 'slide'> {
  readonly scene: SlideScene;
}

function readySlides({ readiness, options }: Pick<JoinAssembly, 'readiness' | 'options'>): ReadySlide[] {
  const known = options.memo?.list<SlideReadiness, ReadySlide | undefined>('ready') ?? new KeptList();
  // The chosen slides are given as a fact because the same memo may serve joins of other choices.
  const ready = known.of(readiness.slides, (each) => readySlide(each, options), options.slides);
  return ready.filter((each) => each !== undefined);
}

function readySlide({ slideId, slide, resolution }: SlideReadiness, { slides }: JoinOptions): ReadySlide | undefined {
  // Without a set every slide is wanted; with an empty one, none is.
  const isWanted = slides?.has(slideId) ?? true;
  return isWanted && resolution.status === 'ready' ? { slideId, slide, scene: resolution.scene } : undefined;
}

function sceneKeys(scene: SlideScene): string[] {
  // Made from reference and kind, since they are compared with the keys of the records; another
  // way of forming them would leave files pending for good.
  return sceneResources(scene).map(({ reference, kind }) => preparedResourceKey(reference, kind));
}

// ——— Joining again

/** The join with texts in new sizes; the same one when other slides can be drawn then, and it must be made anew. */
export async function refitJoin(
  join: RenderableJoin,
  measuredTextSizes: TextNeedsBySignature,
): Promise<RenderableJoin> {
  const { unfitted: pair, pairRevision, theme, fontDigests, options: given } = join.assembly;
  // The sizes and the reuse are written over the earlier options and stay in the assembly of the
  // new join.
  const options = { ...given, measuredTextSizes, reuseAcceptedDependencies: true };
  const assembly = await assemblyOf({ pair, pairRevision, theme, options }, fontDigests);
  if (assembly.status === 'refused') return join;
  const ready = readySlides(assembly);
  // The dependencies were read for the slides of the old join, so they fit only if the same slides
  // come in the same order. Going from one, two to one, two, three returns the old join.
  const isSame =
    ready.length === join.slides.length && ready.every((each, at) => each.slideId === join.slides[at]!.slideId);
  // A join still in progress keeps its progress, so its marks survive the new sizes.
  return isSame ? joinOf(assembly, join.dependencies, join.inProgress) : join;
}

/** Rejects with a `JoinStaleError` when something that the join depends on has changed. */
export async function verifyRenderJoin(join: CompositeRender, files: RenderFiles): Promise<void> {
  try {
    if (join.status === 'renderable') {
      await files.verifyRenderDependencies(join.dependencies);
    } else if (join.dependencyVerification.status === 'master-refusal') {
      const { themeWorkspaceRoot, workspaceRevision } = join.dependencyVerification;
      const sentence = 'Theme workspace changed after the selected master was refused';
      await files.recheckThemeWorkspace(themeWorkspaceRoot, workspaceRevision, sentence);
    }
  } catch (error) {
    // Only a change of what was read makes the join stale; another failure says nothing about that
    // and is thrown on as it is.
    if (!(error instanceof DependencyStaleError)) throw error;
    throw new JoinStaleError('Composite render dependencies changed before the result could be adopted', {
      cause: error,
    });
  }
}
