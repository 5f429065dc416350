/** All slides after their theme has changed under them, be it another theme or other files of the same one. */
import type { PresentationIdEffects } from '@velmora/core/edits/operation-results';
import { endsFreedByChange } from '@velmora/core/edits/line-ends';
import { withFittedTables } from '@velmora/core/edits/landing/fitted-tables';
import { earlierLayouts } from '@velmora/core/edits/landing/fills';
import { layoutStructureSignature } from '@velmora/core/edits/landing/layout-structure';
import { settledSlide } from '@velmora/core/edits/landing/settled-slide';
import type { SlideSize } from '@velmora/core/themes/records';
import { rescaledFocalLength, type Rescaling } from '@velmora/core/edits/slide-size';
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { DEFAULT_FOCAL_LENGTH } from '@velmora/core/objects/catalogue/camera';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { ObjectEntry, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { TextSizesBySlide } from '@velmora/core/scene/measure/measured-slide';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { LayoutRecord, ResolvedTheme } from '@velmora/core/themes/records';
import { prepareWords } from '../../../shared/document/block-words.ts';
import { TEXT_ORDER } from '../../../shared/document/element-registry.ts';
import { DELETED, type SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { layoutPlaceholderFills } from '../../../shared/document/write-slide.ts';
import { rescaledSlide, rescalingOf } from '../apply/slide-size.ts';
import { idEffects } from '../operation-run.ts';
import { stageSlideRecord } from '../slide-record-writes.ts';
import { OperationStaging } from '../staging.ts';
import { regrownTexts, withTextsInPlace } from './regrown-texts.ts';
import { objectsByName } from './places-by-hand.ts';
import { type RelaidSlide, relaidSlide } from './relaid-slide.ts';

export interface SlideRelayout {
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  /** Absent: the layout of the same name, or else the one that suits the slide best. */
  readonly layout?: LayoutRecord;
  /** The slides get another size, too. */
  readonly rescaling?: Rescaling;
  /** The theme is another one: what stands in 3D space stays there, instead of following what it hangs on. */
  readonly keepsSpaces?: boolean;
}

/** Plans one slide under another layout or theme, and adds what became of its objects to the effects. */
export function relaySlide(
  staged: OperationStaging,
  slideId: string,
  { rescaling, keepsSpaces = false, ...change }: SlideRelayout,
  effects: PresentationIdEffects,
): void {
  const presentation = readSharedSettings(staged.handles);
  const before = staged.readSlide(slideId).record;
  const drawn = keepsSpaces || rescaling ? resolveSlide(presentation, before, change.before).slide.objects : [];
  const settled = ({ record, moved }: RelaidSlide): SlideRecord => {
    const cameFrom = new Map(Array.from(moved, ([id, to]) => [to, id]));
    const next = keepsSpaces ? settledSlide(record, { presentation, objects: drawn, cameFrom }, change.after) : record;
    if (!rescaling) return next;
    const { slide } = resolveSlide(presentation, next, change.after);
    const free = withFreedLines(next, drawn, slide.objects, change.before.master.size);
    const rescaled = rescaledSlide(free, objectsByName(slide), { ...rescaling, slide: slideId });
    return keepsSpaces ? withCameraLens(rescaled, drawn, slide.objects, rescaling) : rescaled;
  };
  const relaid = relaidSlide(before, { ...change, presentation, rescaling }, settled);
  if (!relaid) return;
  const { moved } = relaid;
  let { record } = relaid;
  const from = change.before.layouts.get(before.layout);
  const to = change.layout ?? change.after.layouts.get(record.layout);
  record = { ...record, objects: withFittedTables(record.objects, { before: before.objects, from, to }) };
  for (const fill of layoutPlaceholderFills(record, change.after)) {
    if (!staged.holdsPlaceholder(slideId, fill)) staged.holdPlaceholder(slideId, fill);
  }
  stageSlideRecord(staged, slideId, before, record);

  const onSlide = (id: string) => ({ slideId, id });
  const [was, is] = [ownIds(before.objects), ownIds(record.objects)];
  const arrived = new Set(moved.values());
  effects.objects.created.push(...is.filter((id) => !was.includes(id) && !arrived.has(id)).map(onSlide));
  effects.objects.deleted.push(...was.filter((id) => !is.includes(id) && !moved.has(id)).map(onSlide));
  effects.objects.moved.push(...Array.from(moved, ([id, to]) => ({ slideId, id, to })));
}

function ownIds(objects: Readonly<Record<string, ObjectEntry>>): string[] {
  return Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : []));
}

/** The ends of lines whose object is gone, while everything still has its old size. */
export function withFreedLines(
  record: SlideRecord,
  was: readonly SlideObject[],
  is: readonly SlideObject[],
  size: SlideSize,
): SlideRecord {
  const freed = endsFreedByChange(is, () => was, size);
  if (freed.size === 0) return record;
  const objects = Object.entries(record.objects).map(([id, entry]): [string, ObjectEntry] => {
    const ends = freed.get(id);
    if (!ends || entry.type !== 'own') return [id, entry];
    return [id, { ...entry, object: { ...entry.object, ...ends } as ObjectRecord }];
  });
  return { ...record, objects: Object.fromEntries(objects) };
}

/**
 * The new theme's camera sees a slide of other proportions in another perspective. Where anything stands in space, the
 * slide gets the lens that shows it as before.
 */
function withCameraLens(
  record: SlideRecord,
  was: readonly SlideObject[],
  is: readonly SlideObject[],
  { fit }: Rescaling,
): SlideRecord {
  const hasSpace = was.some((object) => ['model', 'light', 'floor'].includes(object.type) || isTurnedOut(object));
  const [before, after] = [was, is].map((objects) => objects.find((object) => object.type === 'camera'));
  if (!hasSpace || millionths(fit.lens) === 1 || before?.type !== 'camera' || after?.type !== 'camera') return record;
  const entry = ownEntry(record.objects, CAMERA_ID);
  const properties = entry?.type === 'override' ? entry.properties : {};
  const wanted = {
    'focal-length': [rescaledFocalLength(before.focalLength, fit), after.focalLength ?? DEFAULT_FOCAL_LENGTH],
    'lens-shift': [millionths((before.lensShift ?? 0) * fit.factor), after.lensShift ?? 0],
  };
  const added = Object.entries(wanted).flatMap(([key, [value, given]]) =>
    typeof properties[key] === 'number' || value === given ? [] : [[key, value] as const],
  );
  if (added.length === 0) return record;
  const camera: ObjectEntry = { type: 'override', properties: { ...properties, ...Object.fromEntries(added) } };
  return { ...record, objects: Object.fromEntries([...Object.entries(record.objects), [CAMERA_ID, camera]]) };
}

/** Letters in 3D, and groups that are tilted. */
function isTurnedOut(object: SlideObject): boolean {
  return ('model' in object && Boolean(object.model)) || ('tilt' in object && Boolean(object.tilt));
}

/** Slides whose layout is lost together with its theme get the one of the new theme that suits them best. */
export function replaceLostLayouts(
  handles: SharedDocumentHandles,
  { before, after, origin }: Omit<ThemeRelayout, 'textSizes'>,
): void {
  const staged = new OperationStaging(handles);
  for (const { id } of staged.navigation.slides) {
    if (!after.layouts.has(staged.readSlide(id).record.layout)) {
      relaySlide(staged, id, { before, after }, idEffects({}));
    }
  }
  if (!staged.netEmpty()) handles.doc.transact(() => staged.commit(), origin);
}

/**
 * The presentation gets a theme for which all its slides are made already, but for a few.
 *
 * @param slideIds names those, which were made for the theme before it
 */
export function moveToTheme(
  handles: SharedDocumentHandles,
  slideIds: ReadonlySet<string>,
  { before, after, origin }: Omit<ThemeRelayout, 'textSizes'>,
): void {
  const staged = new OperationStaging(handles);
  staged.stage([[handles.settings, 'theme', after.master.themeKey]]);
  const [from, to] = [before.master, after.master];
  const isRescaled = !before.refusal && !sameData(from.size, to.size);
  const sizes = { from: from.size, to: to.size, policy: 'fit' };
  const rescaling = isRescaled && { rescaling: rescalingOf(sizes, [], from, to) };
  for (const id of slideIds) {
    // Nothing can be carried over from a theme that can't be read. Only who has no layout here gets another one.
    if (before.refusal && after.layouts.has(staged.readSlide(id).record.layout)) continue;
    relaySlide(staged, id, { before, after, keepsSpaces: !before.refusal, ...rescaling }, idEffects({}));
  }
  handles.doc.transact(() => staged.commit(), origin);
}

export interface ThemeRelayout {
  readonly before: ResolvedTheme;
  readonly after: ResolvedTheme;
  readonly origin?: unknown;
  /** What pages measured, by slide and by layout: changed texts stay in place as far as it is known. */
  readonly textSizes?: Readonly<Record<'slides' | 'layouts', TextSizesBySlide>>;
}

/**
 * Lets the slides follow a theme whose files have changed, in one transaction. Only slides whose layout has another
 * structure, or lets its texts grow another way, are looked at.
 *
 * @returns what became of their objects; nothing when no slide changed
 */
export function relayoutSlides(
  handles: SharedDocumentHandles,
  { before, after, origin = ORIGINS.themeWatcher, textSizes }: ThemeRelayout,
): PresentationIdEffects | undefined {
  const staged = new OperationStaging(handles);
  const effects = idEffects({});
  const hasChanged = rememberedByKey((key) => {
    const [was, is] = [before, after].map((theme) => layoutStructureSignature(theme, key));
    return is !== undefined && was !== is;
  });
  const regrown = rememberedByKey((key) => regrownTexts(key, before, after));
  for (const { id } of staged.navigation.slides) {
    const { record } = staged.readSlide(id);
    const { layout } = record;
    if (!after.layouts.has(layout) || !before.layouts.has(layout)) continue;
    const texts = regrown(layout);
    if (textSizes && texts.size > 0) {
      const measured = { slide: textSizes.slides.get(id), layout: textSizes.layouts.get(layout) };
      stageSlideRecord(staged, id, record, withTextsInPlace(record, texts, measured));
    }
    const isTouched = hasChanged(layout) || earlierLayouts(record).some(hasChanged);
    if (isTouched) relaySlide(staged, id, { before, after }, effects);
  }
  if (staged.netEmpty()) return undefined;
  handles.doc.transact(() => staged.commit(), origin);
  return effects;
}

export function rememberedByKey<Answer>(answerTo: (key: string) => Answer): (key: string) => Answer {
  const answers = new Map<string, { readonly answer: Answer }>();
  return (key) => {
    let known = answers.get(key);
    if (!known) answers.set(key, (known = { answer: answerTo(key) }));
    return known.answer;
  };
}

/**
 * Holds the placeholders of the slides again after their theme was read: a document that was opened without its theme
 * doesn't know which of its words are tables.
 *
 * @returns whether any slide changed
 */
export function placeholderRefills(
  handles: SharedDocumentHandles,
  theme: ResolvedTheme,
  origin: unknown = ORIGINS.themeWatcher,
): boolean {
  const staged = new OperationStaging(handles);
  for (const { id } of staged.navigation.slides) {
    const { record } = staged.readSlide(id);
    for (const fill of layoutPlaceholderFills(record, theme)) {
      const { placeholder, type = placeholder } = fill.fill;
      const block = staged.textBlock(id, fill.id);
      const words = block && staged.isLive(block) ? staged.markdown(block) : '';
      const isText = isWordFillType(type) && holdsWords(words) && staged.words(block!).schema !== 'table';
      if (!staged.holdsPlaceholder(id, fill)) staged.holdPlaceholder(id, fill);
      if (!isText) continue;
      const content = prepareWords(words, 'table');
      if (content.schema !== 'table') continue; // it is no table, and stays as it was written
      staged.stage([[block!, DELETED, true]]);
      const table = staged.blockForWords(id, fill.id, () => String(staged.get(block!, TEXT_ORDER)));
      staged.stageFreshWords(table, content);
    }
  }
  if (staged.netEmpty()) return false;
  handles.doc.transact(() => staged.commit(), origin);
  return true;
}
