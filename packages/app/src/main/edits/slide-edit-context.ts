/**
 * A slide as somebody edits it: what is stored for it, what it shows, and which of its objects are its own.
 *
 * Three things must never be mixed up. A change of an own object goes to that object; a change of an inherited one is an
 * override on the slide. The slide may show words of an earlier layout under another id than the one they are stored
 * with. And the sizes of texts are those that a page has measured, while files hold boxes without words.
 */
import { isPlainRecord, namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { SkippedItem } from '@velmora/core/edits/operation-results';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { coded } from '@velmora/core/messages/author-message';
import { locationText } from '@velmora/core/messages/format-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { NO_CANONICAL_DEFAULT, objectPropertyDefault } from '@velmora/core/objects/catalogue/defaults';
import { FILE_DEPENDENT_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '@velmora/core/objects/catalogue/object-keys';
import { propertyOfSourceKey } from '@velmora/core/objects/catalogue/object-properties';
import type { TableTheme } from '@velmora/core/objects/tables/fitted-columns';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { type ObjectType, presentationObjectHolds } from '@velmora/core/objects/object-types';
import type { OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { fileForm } from '@velmora/core/scene/inherit/file-form';
import { inheritedObjects, NO_SLIDE_INPUT } from '@velmora/core/scene/inherit/level-scene';
import { applyMeasures } from '@velmora/core/scene/measure/measured-slide';
import { renameSlideObjects } from '@velmora/core/scene/references';
import type {
  HeldNames,
  ResolvedSlide,
  SlideInput,
  SlideObject,
  WritableTexts,
} from '@velmora/core/scene/resolution-types';
import { resolveSlide, type SlideResolution } from '@velmora/core/scene/resolve-slide';
import { objectsInReadingOrder } from '@velmora/core/scene/words/plain-text';
import { slideWordObjects } from '@velmora/core/scene/word-objects';
import { EMPTY_THEME_SCENE, type ResolvedTheme } from '@velmora/core/themes/records';
import { shownScheme } from '@velmora/core/themes/schemes';
import { requireStableId } from '@velmora/core/values/ids';
import { type ElementRecord, TEXT_ORDER } from '../../shared/document/element-registry.ts';
import type { EntityMap } from '../../shared/document/layout.ts';
import { orderKeyBetween, orderKeysBetween } from '../../shared/document/order-keys.ts';
import { readSharedSettings } from '../../shared/document/read-presentation.ts';
import { readSlideOverrides, type SlideReading, type StoredOverrides } from '../../shared/document/read-slide.ts';
import { overrideKey } from '../../shared/document/slide-keys.ts';
import type { OperationContext, OperationRun } from './operation-run.ts';
import type { StagedWrite } from './staged-values.ts';
import type { OperationStaging } from './staging.ts';

interface KnownSlide {
  readonly version: number;
  readonly view: SlideEditContext;
  /** Objects that were changed since, each by itself, and the version that this led to. */
  apart?: { readonly version: number; readonly ids: Set<string> };
}

const contexts = new WeakMap<OperationStaging, Map<string, KnownSlide>>();

/**
 * The slide with all that is planned for it so far.
 *
 * @param at where the operation names the slide, for errors
 */
export function editedSlide(run: OperationRun, slideId: unknown, at: KeyPath): SlideEditContext {
  requireStableId(slideId, at);
  if (!run.staged.slide(slideId)) throw new RangeError(`Unknown slide "${slideId}" in ${locationText(at)}`);
  return slideAsPlanned(run, slideId);
}

/**
 * The slide for an edit that looks at one object and changes that one alone. In a batch many of them follow one another,
 * as when all selected objects get a color, and share what the first one saw. `changedApart` tells of each.
 */
export function slideOfEditedObject(run: OperationRun, slideId: unknown, objectId: unknown, at: KeyPath) {
  const known = contexts.get(run.staged)?.get(slideId as string);
  const isSharable =
    known?.apart?.version === run.staged.version(slideId as string) && !known.apart.ids.has(objectId as string);
  return isSharable && known.view.context === run.context ? known.view : editedSlide(run, slideId, at);
}

export function changedApart({ staged, slideId }: SlideEditContext, { id, type }: SlideObject): void {
  const known = contexts.get(staged)?.get(slideId);
  if (!known || type === 'group') return; // its members may be locked with it
  const ids = known.apart?.ids ?? new Set<string>();
  known.apart = { version: staged.version(slideId), ids: ids.add(id) };
}

/** The same for a slide that is known to be there. */
export function slideAsPlanned(run: OperationRun, slideId: string): SlideEditContext {
  const { staged } = run;
  let ofRun = contexts.get(staged);
  if (!ofRun) contexts.set(staged, (ofRun = new Map()));
  const known = ofRun.get(slideId);
  const version = staged.version(slideId);
  if (known?.version === version && known.view.context === run.context) return known.view;
  const view = new SlideEditContext(run, slideId);
  ofRun.set(slideId, { version, view });
  return view;
}

export class SlideEditContext {
  readonly run: OperationRun;
  readonly context: OperationContext;
  readonly staged: OperationStaging;
  readonly slideId: string;
  readonly slide: EntityMap;
  /** The slide as it is stored, under stored names. */
  readonly projection: SlideReading;
  readonly resolution: SlideResolution;
  /** The slide as it is shown, with texts in the sizes of their words. */
  readonly materialized: ResolvedSlide;
  readonly hierarchy: ObjectHierarchy<SlideObject>;
  /** The name under which words are stored that the slide keeps from an earlier layout, by the id of their object. */
  readonly kept: ReadonlyMap<string, string>;
  #record: SlideRecord | undefined;
  #inherited: ReadonlyMap<string, SlideObject> | undefined;
  #overrides: StoredOverrides | undefined;
  readonly #readNames: ReadonlyMap<string, string>;

  constructor(run: OperationRun, slideId: string) {
    const { context, staged, handles } = run;
    this.run = run;
    this.context = context;
    this.staged = staged;
    this.slideId = slideId;
    this.slide = staged.slide(slideId)!;
    this.projection = staged.readSlide(slideId);
    const { theme, themePage, textSizes, heldWords } = context;
    if (theme.refusal) throw slideRefused(slideId, theme.refusal);

    const settings = readSharedSettings(handles);
    const presentation = themePage?.format === undefined ? settings : { ...settings, format: themePage.format };
    const { record } = this.projection;
    const shown = themePage?.scheme === undefined ? record : { ...record, scheme: themePage.scheme };
    this.resolution = resolvedOnce(presentation, shown, theme, heldWords?.get(slideId));
    const refusal = this.resolution.issues.find(({ disposition }) => disposition === 'refuse-slide');
    if (refusal || this.resolution.isFallback) {
      const reason = (refusal ?? this.resolution.issues[0])?.authorMessage;
      if (reason) throw slideRefused(slideId, reason);
      throw new Error(`Slide "${slideId}" can't be laid over its theme`);
    }

    const measured = textSizes?.get(slideId) ?? {};
    const sizes = staged.sizes(slideId);
    this.materialized = applyMeasures(this.resolution.slide, (object) => {
      const measure = ownEntry(measured, object.id);
      if (object.type === 'table') return measure?.needs;
      if (object.type !== 'text') return undefined;
      const { width, height } = { ...measure, ...sizes.get(object.id) };
      if (width === undefined && height === undefined) return undefined;
      return { width: width ?? object.frame.width, height: height ?? object.frame.height };
    });
    this.hierarchy = new ObjectHierarchy(this.materialized.objects);
    const origins = Object.entries(this.materialized.provenance.objects);
    this.kept = new Map(
      theme.themeDocument ? [] : origins.flatMap(([id, { kept }]) => (kept ? [[id, kept.words] as const] : [])),
    );
    this.#readNames = new Map(Array.from(this.kept, ([id, name]) => [name, id]));
  }

  /** What the room of a table's words follows from. */
  get tableTheme(): TableTheme {
    return { textStyles: this.context.theme.master.textStyles, defaultScale: this.materialized.defaultScale };
  }

  /** Everything that the slide shows, from back to front. */
  get scene(): readonly SlideObject[] {
    return this.materialized.objects;
  }

  /** The slide as it is stored, with its objects named as they are shown. */
  get record(): SlideRecord {
    const renamed = [...this.#readNames].filter(([name, id]) => name !== id);
    this.#record ??=
      renamed.length > 0 ? renameSlideObjects(this.projection.record, new Map(renamed)) : this.projection.record;
    return this.#record;
  }

  /** The objects of layout and master as they are before the slide changes them. */
  get inherited(): ReadonlyMap<string, SlideObject> {
    this.#inherited ??= this.#findInherited();
    return this.#inherited;
  }

  #findInherited(): Map<string, SlideObject> {
    const { master, layouts, themeDocument } = this.context.theme;
    const layout = layouts.get(this.projection.record.layout)!;
    const scheme = shownScheme(master, this.materialized.scheme, layout.scheme);
    const scene = master.scene ?? EMPTY_THEME_SCENE;
    const input: SlideInput = themeDocument ? { ...NO_SLIDE_INPUT, fileScope: 'theme' } : NO_SLIDE_INPUT;
    const { objects } = inheritedObjects(master, scene, layout, { scheme, input });
    const origins = Object.entries(this.materialized.provenance.objects);
    return new Map([
      ...objects.map((object) => [object.id, object] as const),
      ...origins.flatMap(([id, { kept, inherited }]) => (kept && inherited ? [[id, inherited] as const] : [])),
    ]);
  }

  // Objects

  /** @param at where the operation names the object, for errors */
  object(id: unknown, at: KeyPath): SlideObject {
    requireStableId(id, at);
    const object = this.hierarchy.get(id);
    if (!object) throw new RangeError(`Unknown object "${id}" ${this.place(at)}`);
    return object;
  }

  place(at?: KeyPath): string {
    return `on slide "${this.slideId}"${at ? ` in ${locationText(at)}` : ''}`;
  }

  /** The entity of an own object; none for an inherited one. */
  ownEntry(id: string): ElementRecord | undefined {
    return this.kept.has(id) ? undefined : this.staged.ownObject(this.slideId, id);
  }

  /** The record of an own object as its file holds it. */
  ownRecord(id: string): OwnObjectEntry | undefined {
    const entry = ownEntry(this.record.objects, id);
    return entry?.type === 'own' ? entry : undefined;
  }

  isInherited(id: string): boolean {
    return !this.ownEntry(id) && this.inherited.has(id);
  }

  textEntry(id: string): ElementRecord | undefined {
    return this.staged.textBlock(this.slideId, this.storedName(id));
  }

  /** All ids that a new object can't have. */
  get usedObjectIds(): ReadonlySet<string> {
    const { record, removed } = this.projection;
    return new Set([
      ...this.hierarchy.byId.keys(),
      ...this.inherited.keys(),
      ...Object.keys(record.objects),
      ...Object.keys(record.text),
      ...(record.unreadObjects ?? []),
      ...removed,
      ...this.staged.reservedIds(this.slideId),
      ...(this.context.takenObjectIds ?? []),
      ...this.staged.entries(this.staged.registry(this.slideId).text).map(([id]) => id),
    ]);
  }

  // Names

  storedName(id: string): string {
    return this.kept.get(id) ?? id;
  }

  readName(name: string): string {
    return this.#readNames.get(name) ?? name;
  }

  /** The name of an animated property as it is stored, from the one that is shown, such as `card.opacity`. */
  storedTarget(target: string): string {
    const dot = target.indexOf('.');
    return dot < 0 ? target : this.storedName(target.slice(0, dot)) + target.slice(dot);
  }

  // Locks

  /** An inherited object whose id is held by words from an earlier layout: nothing can be stored for it. */
  takesNothing(id: string): boolean {
    return this.#besideWords(id) !== undefined;
  }

  #besideWords(id: string): { readonly words: string; readonly group?: string } | undefined {
    const shownAs = (name: string): string | undefined => {
      const words = this.#readNames.get(name);
      return words === name ? undefined : words;
    };
    if (this.ownEntry(id)) return undefined;
    const words = shownAs(id);
    if (words !== undefined) return { words };
    const group = this.hierarchy.ancestorChain(id).find((ancestor) => shownAs(ancestor.id) !== undefined);
    return group && { words: shownAs(group.id)!, group: group.id };
  }

  isLocked(id: string): boolean {
    return this.hierarchy.hasFlag(id, 'locked');
  }

  /** Why the object takes no edit; nothing when it does. */
  lockedMessage(id: string): AuthorMessage | undefined {
    const beside = this.#besideWords(id);
    if (beside) return { code: 'edit.object-beside-kept-words', values: { id, slide: this.slideId, ...beside } };
    return this.isLocked(id) ? { code: 'edit.object-locked', values: { id } } : undefined;
  }

  refuseLocked({ id }: { readonly id: string }): void {
    const message = this.lockedMessage(id);
    if (message) throw new PresentationOperationRefusedError(message, this.isLocked(id) ? [this.skipped(id)] : []);
  }

  /**
   * The objects that are named, without those that stand in a named group, and without locked ones. When nothing is
   * left, that refuses the operation.
   */
  unlockedRoots(
    ids: readonly string[],
    action: string,
  ): { readonly free: readonly string[]; readonly skipped: readonly SkippedItem[] } {
    const roots = this.hierarchy.selectionRoots(ids).map(({ id }) => id);
    const locked = roots.filter((id) => this.lockedMessage(id) !== undefined);
    const skipped = locked.map((id) => this.skipped(id));
    if (locked.length === roots.length) {
      throw new PresentationOperationRefusedError(
        { code: 'edit.all-locked', values: { action, ids: locked } },
        skipped,
      );
    }
    return { free: roots.filter((id) => !locked.includes(id)), skipped };
  }

  skipped(objectId: string): SkippedItem {
    return { reason: 'locked', slideId: this.slideId, objectId };
  }

  // Words

  /** The objects whose words the slide can change, by their kind. */
  get wordObjects(): WritableTexts {
    return slideWordObjects(this.record, this.context.theme.layouts.get(this.projection.record.layout));
  }

  hasOwnWords(id: string): boolean {
    const { own, placeholders, tablePlaceholders } = this.wordObjects;
    return this.kept.has(id) || [own, placeholders, tablePlaceholders].some((ids) => ids.includes(id));
  }

  refuseUnwritable(object: SlideObject): void {
    const { id, type } = object;
    const values = { id, slide: this.slideId };
    if (!this.hasOwnWords(id)) {
      if (presentationObjectHolds(type) === 'words' && this.isInherited(id)) {
        throw new PresentationOperationRefusedError({ code: 'edit.inherited-words', values });
      }
      throw coded(new TypeError(), { code: 'edit.no-text', values });
    }
    this.refuseLocked(object);
  }

  /** The block that takes the object's words. An empty placeholder gets one by this, inside the plan. */
  writableBlock(object: SlideObject): ElementRecord {
    this.refuseUnwritable(object);
    return this.staged.blockForWords(this.slideId, this.storedName(object.id), () => this.textOrderOf(object.id));
  }

  /** Where people read the object: before the words that follow it on the slide. */
  textOrderOf(id: string): string {
    const orders = this.#textOrders();
    const read = objectsInReadingOrder(this.materialized).map((object) => object.id);
    const later = read.includes(id) ? read.slice(read.indexOf(id) + 1) : [];
    const next = later.map((other) => orders.get(this.storedName(other))).find((order) => order !== undefined);
    const before = [...orders.values()].filter((order) => next === undefined || order < next);
    return orderKeyBetween(before.sort().at(-1), next);
  }

  /** A place behind all words of the slide. */
  nextTextOrder(): string {
    return orderKeysBetween(1, [...this.#textOrders().values()].sort().at(-1))[0]!;
  }

  /** By the name under which the words are stored. */
  #textOrders(): ReadonlyMap<string, string> {
    const blocks = this.staged.entries(this.staged.registry(this.slideId).text);
    return new Map(
      blocks.flatMap(([id, block]) => {
        const order = this.staged.get(block, TEXT_ORDER);
        return typeof order === 'string' ? [[id, order] as const] : [];
      }),
    );
  }

  // Overrides

  get overrides(): StoredOverrides {
    this.#overrides ??= readSlideOverrides(this.staged.values(this.slide));
    return this.#overrides;
  }

  /** What the slide changes of an inherited object, in the spelling of files. */
  overridesOf(id: string): PlainRecord {
    return this.overrides.overrides.get(this.storedName(id)) ?? {};
  }

  overrideWrite(id: string, key: string, value: unknown): StagedWrite {
    return [this.slide, overrideKey(this.storedName(id), key), value];
  }

  /** The keys that an object of another kind can't have. */
  overrideKeysLeaving(id: string, kind: ObjectType): string[] {
    const keys = PRESENTATION_OBJECT_SOURCE_KEYS[kind];
    return Object.keys(this.overridesOf(id)).filter((key) => key !== 'placeholder-layout' && !keys.has(key));
  }

  /** Drops the overrides that an object can't keep when it becomes another kind. */
  overrideWritesLeaving(id: string, kind: ObjectType): StagedWrite[] {
    const writes = this.overrideKeysLeaving(id, kind).map((key) => this.overrideWrite(id, key, undefined));
    const { frame } = this.overridesOf(id);
    if (kind !== 'table' || !isPlainRecord(frame) || (frame.width === undefined && frame.height === undefined))
      return writes;
    const { width: _width, height: _height, ...place } = frame;
    return [...writes, this.overrideWrite(id, 'frame', Object.keys(place).length > 0 ? place : undefined)];
  }

  /** The same for a placeholder that is filled. A table that becomes something else keeps its size. */
  overrideWritesFilling(object: SlideObject, kind: ObjectType, placeholderKind: ObjectType): StagedWrite[] {
    const { id } = object;
    if (kind === placeholderKind) return this.overrideWritesLeaving(id, kind);
    const writes = this.overrideKeysLeaving(id, kind).map((key) => this.overrideWrite(id, key, undefined));
    const { frame, ...others } = this.overridesOf(id);
    const isResized = others['column-widths'] !== undefined || others['min-row-heights'] !== undefined;
    if (object.type !== 'table' || kind === 'table' || !isResized) return writes;
    const { width, height } = object.frame;
    return [...writes, this.overrideWrite(id, 'frame', { ...(isPlainRecord(frame) ? frame : {}), width, height })];
  }

  /** What layout and master give an inherited object under the key, in the spelling of files. */
  inheritedValue(id: string, key: string): unknown {
    const object = this.inherited.get(id);
    if (!object) return undefined;
    const isOfTheme = this.context.theme.themeDocument !== undefined;
    if ((key === 'file' || key === 'url') && (object.scope === 'theme') !== isOfTheme) return undefined;
    const { file } = this.overridesOf(id);
    const isReplaced = typeof file === 'string' && file !== object.file;
    if (isReplaced && (FILE_DEPENDENT_KEYS[object.type] as readonly string[] | undefined)?.includes(key))
      return undefined;
    return ownEntry(formOf(object), key);
  }

  /** Whether the words of a table have changed what its layout gives under the key, so that they fit. */
  isFitted(id: string, key: string): boolean {
    const filled = ownEntry(this.materialized.provenance.objects, id)?.inherited;
    return filled?.type === 'table' && !sameData(ownEntry(formOf(filled), key), this.inheritedValue(id, key));
  }

  /** Whether an inherited object without anything under the key shows just this value. */
  isDefault(id: string, key: string, model: unknown): boolean {
    const object = this.inherited.get(id);
    if (!object) return false;
    if (key === 'locked') return model === false;
    if (key === 'visible') return model === true;
    if (key === 'rotation') return model === 0;
    const property = propertyOfSourceKey(key);
    if (!property) return false;
    const value = objectPropertyDefault(object as Parameters<typeof objectPropertyDefault>[0], property);
    return value !== NO_CANONICAL_DEFAULT && sameData(value, model);
  }
}

const forms = new WeakMap<SlideObject, PlainRecord>();

function formOf(object: SlideObject): PlainRecord {
  let form = forms.get(object);
  if (!form) forms.set(object, (form = namedRecord(Object.entries(fileForm(object)))));
  return form;
}

function slideRefused(slide: string, reason: AuthorMessage): PresentationOperationRefusedError {
  return new PresentationOperationRefusedError({ code: 'edit.slide-refused', values: { slide, reason } });
}

interface KeptResolution {
  readonly given: readonly unknown[];
  readonly resolution: SlideResolution;
}

const resolutions = new WeakMap<SlideRecord, KeptResolution>();

/** Most edits follow one another on the same slide, so what the last one resolved is often still right. */
function resolvedOnce(
  presentation: PresentationRecord,
  slide: SlideRecord,
  theme: ResolvedTheme,
  held: HeldNames | undefined,
): SlideResolution {
  const given = [presentation, theme, held];
  const known = resolutions.get(slide);
  if (known && known.given.every((each, index) => each === given[index])) return known.resolution;
  const resolution = resolveSlide(presentation, slide, theme, held);
  resolutions.set(slide, { given, resolution });
  return resolution;
}
