/**
 * Whether a presentation can be drawn: its slides built as scenes, and every problem in one list, each at the place in
 * the files that mends it.
 *
 * One bad slide doesn't refuse the others. What refuses the whole is said by the reader of the two files or by the theme.
 */
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import { Carried, Memo } from '../base/caches/carried.ts';
import { KeptList } from '../base/caches/kept-list.ts';
import { isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import type { Resumable } from '../base/resumable.ts';
import { camelCaseKey, kebabCaseKey } from '../base/text/keys.ts';
import { themeFileIssue } from '../issues/issue-list.ts';
import type { Issue, IssueLocation } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { issueMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { objectModelKey } from '../objects/records/object-key-names.ts';
import type { ObjectOf } from '../objects/records/object-record.ts';
import { recordPlace, type FilePlace } from '../presentation/file/places.ts';
import { deckContext, type DeckContext } from '../scene/build/slide-context.ts';
import {
  bindSlideScene,
  buildSlideScene,
  type BoundSlideScene,
  type RefusedSlideScene,
  type UnboundSlideScene,
} from '../scene/build/slide-scene.ts';
import { propertyPlace, wordsPlace } from '../scene/inherit/provenance.ts';
import type { ResolvedSlide, SlideObject } from '../scene/resolution-types.ts';
import { slideBackgroundPlace } from '../scene/slide-facts.ts';
import type { SceneIssue } from '../scene/types.ts';
import type { ThemeMaster } from '../themes/records.ts';
import { deckFieldValues, presentationLocale } from '../words/fields/field-table.ts';
import { motionWarnings } from './motion-warnings.ts';
import { placed } from './placed-issues.ts';
import { type RigBinding, slideActions } from './slide-rigs.ts';
import type { RenderMemo } from './render-memo.ts';
import type { ReadPair, ResolvedPresentation } from './resolved-pair.ts';

export type SlideSceneResolution = BoundSlideScene | RefusedSlideScene;

export interface SlideReadiness {
  readonly slideId: string;
  readonly slide: ResolvedSlide;
  readonly resolution: SlideSceneResolution;
  readonly issues: SlideIssues;
}

export interface RefusedReadiness {
  readonly status: 'refused';
  readonly staticExportAllowed: false;
  readonly issues: readonly Issue[];
}

export interface ReadyReadiness {
  readonly status: 'ready';
  /** False when no slide is left that could go out. */
  readonly staticExportAllowed: boolean;
  /** Outputs leave these slides out: nothing can be drawn of them, or only what isn't their author's. */
  readonly undrawable: ReadonlySet<string>;
  readonly issues: readonly Issue[];
  /** In the order of the presentation. */
  readonly slides: readonly SlideReadiness[];
}

export type PresentationReadiness = RefusedReadiness | ReadyReadiness;

/** What is wrong with a theme that refuses the presentation. */
export interface ThemeRefusalIssue {
  readonly code: string;
  readonly authorMessage: AuthorMessage;
  readonly location?: IssueLocation;
  readonly at?: KeyPath;
}

export type ThemeState =
  | { readonly status: 'ready'; readonly master: ThemeMaster }
  | { readonly status: 'refused'; readonly issues: readonly ThemeRefusalIssue[] };

export interface ReadinessOptions {
  readonly memo?: RenderMemo | undefined;
  readonly rigsOf?: ((slide: ResolvedSlide) => RigBinding | undefined) | undefined;
}

/** Pauses after each slide; a refusal comes before the first pause. */
export function* presentationReadiness(
  { record, issues: pairIssues, presentation }: ReadPair,
  theme: ThemeState,
  { memo, rigsOf }: ReadinessOptions = {},
): Resumable<PresentationReadiness> {
  const isRefused = pairIssues.some(({ disposition }) => disposition === 'refuse-presentation');
  if (theme.status === 'refused') return refusedReadiness([...pairIssues, ...theme.issues.map(themeIssue)]);
  if (isRefused || !record || !presentation) return refusedReadiness(pairIssues);

  const deck = deckContext(record);
  const { master } = theme;
  const make = (slide: ResolvedSlide) => slideReadiness(slide, deck, master, { memo, rigs: rigsOf?.(slide) });
  const known = (!rigsOf && memo?.list<ResolvedSlide, SlideReadiness>('readiness')) || new KeptList();
  const slides = yield* known.steps(presentation.slides, make, deck, master);
  return readyReadiness(slides, pairIssues, presentation, memo);
}

function readyReadiness(
  slides: readonly SlideReadiness[],
  pairIssues: readonly Issue[],
  { standIns }: ResolvedPresentation,
  memo: RenderMemo | undefined,
): ReadyReadiness {
  const known = memo?.list<SlideReadiness, SlideReadiness | undefined>('amiss') ?? new KeptList();
  const amiss = known.of(slides, (each) => (isSound(each) ? undefined : each)).filter((each) => each !== undefined);
  const told = amiss.map(({ issues }) => issues);
  const refused = amiss.filter(({ resolution }) => resolution.status === 'refused');
  const replaced = standIns.size === 0 ? [] : slides.filter(({ slideId }) => standIns.has(slideId));
  const undrawable = new Set([...refused, ...replaced].map(({ slideId }) => slideId));
  return {
    status: 'ready',
    staticExportAllowed: undrawable.size === 0 || undrawable.size < slides.length,
    undrawable,
    issues: [
      ...pairIssues,
      ...told.flatMap(({ scene }) => scene),
      ...told.flatMap(({ held }) => held),
      ...told.flatMap(({ path }) => path),
    ],
    slides,
  };
}

function isSound({ resolution, issues: { scene, held, path } }: SlideReadiness): boolean {
  return resolution.status === 'ready' && scene.length + held.length + path.length === 0;
}

/**
 * The same once files of models have been read: only slides that show them are built again.
 *
 * @param records those that the rigs are from
 */
export function readinessWithRigs(
  readiness: ReadyReadiness,
  { record, issues, presentation }: ReadPair,
  master: ThemeMaster,
  { memo, rigsOf }: ReadinessOptions,
  records: readonly unknown[],
): ReadyReadiness {
  const deck = deckContext(record!);
  const make = (each: SlideReadiness) => {
    const rigs = rigsOf?.(each.slide);
    return rigs ? slideReadiness(each.slide, deck, master, { memo, rigs }) : each;
  };
  const known = memo?.list<SlideReadiness, SlideReadiness>('with rigs') ?? new KeptList();
  const slides = known.of(readiness.slides, make, deck, master, records);
  const isSame = slides.every((each, index) => each === readiness.slides[index]);
  return isSame ? readiness : readyReadiness(slides, issues, presentation!, memo);
}

export function refusedReadiness(issues: readonly Issue[]): RefusedReadiness {
  return { status: 'refused', staticExportAllowed: false, issues };
}

function themeIssue({ code, authorMessage, location, at }: ThemeRefusalIssue): Issue {
  if (location) return themeFileIssue('error', code, authorMessage, at ?? [], location, 'refuse-presentation');
  const message = issueMessage(authorMessage);
  return { severity: 'error', source: 'theme', code, ...message, disposition: 'refuse-presentation' };
}

// ——— One slide

interface SlideSetting {
  readonly memo?: RenderMemo | undefined;
  readonly rigs?: RigBinding | undefined;
}

const lastReadiness = new Memo<ResolvedSlide, SlideReadiness>();

/** With a memo it is found at once for a slide that stands as it did. */
function slideReadiness(
  slide: ResolvedSlide,
  deck: DeckContext,
  master: ThemeMaster,
  setting: SlideSetting = {},
): SlideReadiness {
  const { memo, rigs } = setting;
  const make = () => readinessAnew(slide, deck, master, setting);
  return memo && !rigs ? lastReadiness.get<unknown[]>(slide, make, deck, master, memo) : make();
}

function readinessAnew(
  given: ResolvedSlide,
  deck: DeckContext,
  master: ThemeMaster,
  { memo, rigs }: SlideSetting,
): SlideReadiness {
  const slide = memo ? memo.asDrawn(given) : given;
  const resolution = boundScene(slide, deck, master, { memo, rigs }, 'scene', () =>
    buildSlideScene(deck, slide, master, rigs ? { rigs: rigs.rigs } : { memo: memo?.recent.of(slide.id).scene }),
  );
  return readinessOf(resolution, slide, rigs);
}

const readinesses = new Carried<SlideSceneResolution, SlideReadiness>();

function readinessOf(
  resolution: SlideSceneResolution,
  slide: ResolvedSlide,
  rigs: RigBinding | undefined,
): SlideReadiness {
  const known = readinesses.get(resolution);
  if (known?.slide === slide) return known;
  const readiness = { slideId: slide.id, slide, resolution, issues: slideIssues(resolution, slide, rigs) };
  readinesses.set(resolution, readiness);
  return readiness;
}

/**
 * A scene with its fields filled in. With a memo, a slide that hasn't changed is not built again, and one whose fields
 * show the same is the very same scene.
 *
 * @param kind names what is built of the slide
 */
export function boundScene(
  slide: ResolvedSlide,
  deck: DeckContext,
  master: ThemeMaster,
  { memo, rigs }: SlideSetting,
  kind: string,
  build: () => UnboundSlideScene | RefusedSlideScene,
): SlideSceneResolution {
  if (!memo) return bindSlideScene(build(), deck, slide);
  const name = rigs ? `posed ${kind}` : kind; // beside what was built before the models were read
  const context = [memo.token(master), presentationLocale(deck.fields), rigs?.revision ?? ''].join('\0');
  const unbound = memo.remember(slide, `unbound ${name}`, context, build);
  const shown = JSON.stringify([memo.token(unbound), fieldsShown(unbound, deck, slide)]);
  return memo.remember(slide, name, shown, () => bindSlideScene(unbound, deck, slide));
}

/** What the fields show that the scene's words hold. */
function fieldsShown(unbound: UnboundSlideScene | RefusedSlideScene, deck: DeckContext, slide: ResolvedSlide) {
  if (unbound.status === 'refused') return [];
  const names = [...unbound.bindings.values(), ...(unbound.painted?.bindings.values() ?? [])].flatMap(
    (binding) => binding.names,
  );
  if (names.length === 0) return [];
  const values: PlainRecord = { ...deckFieldValues(deck.fields, slide) };
  return [...new Set(names)].map((name) => [name, values[name] ?? null]);
}

// ——— Issues

/** The issues of one slide. Those of all slides are told kind by kind. */
export interface SlideIssues {
  readonly scene: readonly Issue[];
  /** Where a show stops what moves in 3D. */
  readonly held: readonly Issue[];
  /** Texts along a path that are to come in by paragraph. */
  readonly path: readonly Issue[];
}

function slideIssues(
  resolution: SlideSceneResolution,
  slide: ResolvedSlide,
  rigs: RigBinding | undefined,
): SlideIssues {
  const objects =
    resolution.issues.length > 0 ? new Map(slide.objects.map((object) => [object.id, object])) : undefined;
  const actionsOf = () => (rigs ? slideActions(slide, rigs) : NO_ACTIONS);
  return {
    scene: resolution.issues
      .map((issue) => placedSceneIssue(issue, slide, (id) => objects!.get(id)))
      .filter((issue) => !isSpareLength(issue)),
    held: resolution.status === 'ready' ? motionWarnings(slide, resolution.scene, actionsOf) : [],
    path: pathDeliveryIssues(slide),
  };
}

/** A layout has widths for the most columns that its tables may get. That a table has fewer is nobody's mistake. */
function isSpareLength({ code, location }: Issue): boolean {
  return code === 'extra-table-lengths' && location?.fileScope === 'theme';
}

function placedSceneIssue(issue: SceneIssue, slide: ResolvedSlide, objectOf: ObjectLookup): Issue {
  const { words: _words, recordAt: _recordAt, source = 'slide', ...rest } = issue;
  return { ...rest, slideId: slide.id, ...placed(sceneIssuePlace(issue, slide, objectOf), source) };
}

type ObjectLookup = (id: string) => SlideObject | undefined;

/** Where the author mends what was met while the scene was built. */
function sceneIssuePlace(issue: SceneIssue, slide: ResolvedSlide, objectOf: ObjectLookup): FilePlace | undefined {
  const { code, property, objectId, words, recordAt, details } = issue;
  if (recordAt) return recordPlace(slide, recordAt);
  const original = typeof details?.original === 'string' ? details.original : undefined;
  const object =
    (objectId === undefined ? undefined : objectOf(objectId)) ??
    (original === undefined ? undefined : objectOf(original));
  if (words) return object && wordsPlace(slide, object);
  if (property === undefined) return undefined;
  const [head, ...way] = property.split('.');
  if (objectId === undefined) {
    if (head === 'background') return slideBackgroundPlace(slide, way);
    const isOwn = head === 'transition' && slide.provenance.transitionOverridden && holds(slide.transition, way);
    return isOwn ? recordPlace(slide, ['transition', ...way]) : undefined;
  }
  if (!object) return undefined;
  const isSet = holds(object, [objectModelKey(object.type, head!)]);
  if (code === 'missing-key' || isSet) return objectPlace(slide, object, property);
  const colors = object.type === 'chart' ? chartColorKey(object, issue) : undefined;
  return colors === undefined ? undefined : objectPlace(slide, object, colors);
}

/** The parts of a chart are filled with the colours that the chart lists. */
function chartColorKey(
  chart: ObjectOf<'chart'>,
  { authorMessage }: SceneIssue,
): 'seriesColors' | 'categoryColors' | undefined {
  if (authorMessage?.code !== 'scene.role-undeclared') return undefined;
  const { role } = authorMessage.values;
  return (['seriesColors', 'categoryColors'] as const).find((key) => chart[key]?.some((color) => color === role));
}

function holds(value: unknown, [key, ...rest]: readonly string[]): boolean {
  if (key === undefined) return value !== undefined;
  const name = camelCaseKey(key);
  return isRecord(value) && Object.hasOwn(value, name) && holds(value[name], rest);
}

/** Where a property of an object is written, or a part of it: `model.file`. */
export function objectPlace(slide: ResolvedSlide, object: SlideObject, property: string): FilePlace | undefined {
  const [head, ...way] = property.split('.').map(kebabCaseKey);
  const place = propertyPlace(slide, object, head!)?.place;
  return place && way.length > 0 ? { ...place, at: [...place.at, ...way] } : place;
}

/** Texts on a path come in as a whole. */
export function pathDeliveryIssues(slide: ResolvedSlide): Issue[] {
  return slide.objects.flatMap((object): Issue[] => {
    if (object.type !== 'text' || object.textPath === undefined || object.enter?.delivery !== 'by-paragraph') return [];
    const { id } = object;
    return [
      {
        severity: 'warning',
        code: 'delivery-with-text-path',
        ...issueMessage({ code: 'scene.path-delivery', values: { id } }),
        disposition: 'show-presentation',
        slideId: slide.id,
        objectId: id,
        property: 'enter',
        ...placed(objectPlace(slide, object, 'enter.delivery'), 'slide'),
      },
    ];
  });
}
