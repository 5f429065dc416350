/** New objects on a slide: described ones, pasted ones, and copies of those that are there. */
import { isPlainRecord, isRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import { isPresentationFilePath } from '@velmora/core/base/names/member-paths';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { copyAnimationToCopies, planDuplicateObjects } from '@velmora/core/edits/copies';
import { checkInsertParent, placePastedObjects } from '@velmora/core/edits/grouping';
import { refuseNewerObjects } from '@velmora/core/edits/newer-content';
import { insertObjectSource } from '@velmora/core/edits/object-input';
import type { CopiedFiles } from '@velmora/core/edits/operations';
import { convertPastedObjects, movedPasteAnimation, readPastedAnimation } from '@velmora/core/edits/pasted-objects';
import { selectionOfObjects } from '@velmora/core/edits/selection';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { coded } from '@velmora/core/messages/author-message';
import { locationText } from '@velmora/core/messages/format-message';
import { canonicalSlidePoint, canonicalSourceForms } from '@velmora/core/objects/catalogue/spatial-values';
import { isFixedObjectType, presentationObjectHolds } from '@velmora/core/objects/object-types';
import { groupOf } from '@velmora/core/objects/parents';
import type { ObjectFile, ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { WebVideo } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { requireStableId } from '@velmora/core/values/ids';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import { SPELLING } from '../../../shared/document/read-slide.ts';
import { initialValueSource } from '../../../shared/document/stored-values.ts';
import { animationWrites, writtenAnimation } from '../animation-writes.ts';
import { drawnSceneAt } from '../drawn-moment.ts';
import { addObjects, addPlaySteps, addSteps, type NewObject, usedStepIds } from '../new-entries.ts';
import { objectOrderWrites } from '../object-order.ts';
import { objectIdsAt } from '../operation-input.ts';
import { type Applier, idEffects, type PreparedOperation } from '../operation-run.ts';
import { editedSlide, slideAsPlanned, type SlideEditContext } from '../slide-edit-context.ts';

/**
 * The object is checked against its parent before it is staged, and painting order and play steps
 * follow once it is there. A failed check thus leaves nothing staged by this operation.
 */
export const insertObject: Applier<'insertObject'> = ({ slideId, object: described }, run) => {
  const at = ['insertObject', 'object'];
  const view = editedSlide(run, slideId, ['insertObject', 'slideId']);
  const { theme } = run.context;
  if (!isRecord(described)) throw new TypeError(`${locationText(at)} must be a typed object`);
  const id = newObjectId(view, described.id, described.type, [...at, 'id']);
  // The theme's defaults are spread first, so whatever the description says itself wins over them.
  const input = described.type === 'text' ? { ...textBoxStyle(view), ...described } : described;
  const inserted = insertObjectSource(input, id, { at, theme: theme.themeDocument !== undefined });
  checkInsertParent(view.scene, inserted.object);
  addObjects(view, [inserted]);
  paintWithGroups(view, [inserted.object]);
  return insertion(view, [id], addPlaySteps(view, [inserted.object]));
};

/** What new texts look like, unless they say something else. */
function textBoxStyle({ context }: SlideEditContext): object {
  // A theme without a default text box gives an empty object, and a missing value leaves its key
  // out rather than setting it to undefined.
  const { textStyle, color } = context.theme.master.defaultTextBox ?? {};
  return { ...(textStyle !== undefined && { textStyle }), ...(color !== undefined && { color }) };
}

/** The id that is asked for, if nothing else has it, or a new one. */
export function newObjectId(view: SlideEditContext, wanted: unknown, prefix: unknown, at: KeyPath): string {
  // These ids are only read here. A caller that makes several objects in one go must keep its own
  // set of those it has handed out, as duplicateObjects does.
  const used = view.usedObjectIds;
  // The prefix is usually the object's type. As it comes from unchecked input, anything but a
  // string is dropped.
  if (wanted === undefined) return mintId(typeof prefix === 'string' ? prefix : undefined, used);
  requireStableId(wanted, at);
  if (used.has(wanted))
    throw coded(new TypeError(), { code: 'edit.id-taken', values: { at: locationText(at), id: wanted } });
  return wanted;
}

/**
 * The result that inserting, pasting and duplicating share. What is selected afterwards may be
 * fewer objects than were made, since members of a new group are created but not selected one by
 * one.
 */
function insertion(
  { slideId }: SlideEditContext,
  ids: readonly string[],
  stepIds: readonly string[],
  selected = ids,
): PreparedOperation {
  const onSlide = (id: string) => ({ slideId, id });
  return {
    ids: idEffects({
      objects: { created: ids.map(onSlide) },
      animation: { steps: stepIds.map(onSlide) },
    }),
    // A function, so the selection is built when it is asked for and not while planning.
    selection: () => selectionOfObjects(slideId, selected),
  };
}

// Pastes

export const pasteObjects: Applier<'pasteObjects'> = (operation, run) => {
  // The objects are converted to fresh ids, given their place among those of the slide, and added.
  // Their animation follows, as it refers to the new ids, and the painting order comes last, since
  // it needs the objects in the plan.
  const { slideId, objects, offset, spaceOffset, parent, beforeObjectId, initial, steps } = operation;
  const view = editedSlide(run, slideId, ['pasteObjects', 'slideId']);
  // The conversion gets a copy of the used ids, so it can't change the set that the view holds.
  const pasted = convertPastedObjects(objects, ['pasteObjects', 'objects'], new Set(view.usedObjectIds), {
    offset: canonicalSlidePoint(offset, ['pasteObjects', 'offset']),
    ...(spaceOffset !== undefined && {
      spaceOffset: canonicalSourceForms.spacePosition(spaceOffset, ['pasteObjects', 'spaceOffset']),
    }),
    theme: run.context.theme.themeDocument !== undefined,
  });
  const ids = pasted.map(({ object }) => object.id);
  // The list that comes back holds the slide's own objects beside the pasted ones, in the order in
  // which all are to be painted.
  const placed = placePastedObjects(
    view.scene,
    pasted.map(({ object }) => object),
    { parent, beforeObjectId },
  );
  // Placing may give an object another parent, so the pasted objects are stored in their placed
  // form, with file and words still taken from the conversion.
  const byId = new Map(placed.map((object) => [object.id, object]));
  addObjects(
    view,
    pasted.map((each) => ({ ...each, object: byId.get(each.object.id)! })),
  );

  const animation = movedPasteAnimation(readPastedAnimation({ initial, steps }, ids, ['pasteObjects']), pasted);
  // Initial values are written on the slide itself, each as a key and a value, and not as entries
  // of their own like the steps.
  run.staged.stage(animation.initial.map((value) => [view.slide, ...initialValueSource(value)]));
  // Pasted steps always get new ids, as the old ones may still be in use on this slide. The set
  // grows with each one, so two steps of one paste can't get the same id.
  const used = new Set(usedStepIds(view));
  const made = animation.steps.map(({ id: _id, ...step }) => {
    const id = mintId('step', used);
    used.add(id);
    return { ...step, id };
  });
  const stepIds = addSteps(view, made);
  orderAsPlaced(view, placed);
  // Only the outermost pasted objects are selected. With a group g and its members a and b, the
  // ids are g, a and b, and g alone remains. If a is pasted without g, its holder is not among the
  // ids, and a counts as outermost.
  const roots = placed.filter(({ id, ...object }) => {
    const holder = 'parent' in object ? object.parent : undefined;
    return ids.includes(id) && !(holder !== undefined && ids.includes(holder));
  });
  return insertion(
    view,
    ids,
    stepIds,
    roots.map(({ id }) => id),
  );
};

/** New objects come in front of all others, but a group is painted at one time: what joins it stands among its members. */
function paintWithGroups(view: SlideEditContext, made: readonly ObjectRecord[]): void {
  const ids = new Set(made.map(({ id }) => id));
  // A group that is made together with its members needs no reordering. Only an object whose group
  // was there before, and so is missing from these ids, has to move in among the members.
  const joinsGroup = made.map(groupOf).some((group) => group !== undefined && !ids.has(group));
  if (joinsGroup) orderAsPlaced(view, slideAsPlanned(view.run, view.slideId).scene);
}

/** Paints the objects of the slide, new ones too, in the order of the list. */
function orderAsPlaced(view: SlideEditContext, placed: readonly ObjectRecord[]): void {
  // The slide is read again with all that is staged, because the view passed in was made before
  // the new objects were.
  const planned = slideAsPlanned(view.run, view.slideId);
  // Objects of a fixed type take no part in the order, and neither does one that the planned slide
  // doesn't have.
  const wanted = placed.filter(({ id, type }) => !isFixedObjectType(type) && planned.hierarchy.get(id));
  view.staged.stage(
    objectOrderWrites(
      planned,
      wanted.map(({ id }) => id),
    ),
  );
}

// Copies

export const duplicateObjects: Applier<'duplicateObjects'> = (operation, run) => {
  // Copies are planned from the unlocked roots and all they hold. Objects are staged first, then
  // their painting order, then the animation that now speaks of the copies as well.
  const { slideId, objectIds, offset, spaceOffset, copyIds = {}, files = {}, at } = operation;
  const view = editedSlide(run, slideId, ['duplicateObjects', 'slideId']);
  const named = objectIdsAt(view, objectIds, ['duplicateObjects', 'objectIds']);
  const { free, skipped } = view.unlockedRoots(
    named.map(({ id }) => id),
    'duplicate',
  );
  const layout = run.context.theme.layouts.get(view.projection.record.layout);
  // The check covers the members of groups too, since they are copied along, and it runs before
  // anything is staged.
  refuseNewerObjects(
    'duplicate',
    view.slideId,
    view.hierarchy.expand(free).map(({ id }) => id),
    { ...readSharedSettings(run.handles), slide: view.projection.record, theme: [layout?.unread] },
  );
  if (!isPlainRecord(copyIds)) throw new TypeError('duplicateObjects.copyIds must be an object');
  const copiedFiles = checkedFiles(files);
  // Grows with each copy. If copyIds asks for "x" for both a and b, a gets it and b is refused as
  // taken.
  const taken = new Set(view.usedObjectIds);
  // Each source asks idOf for the id of its copy: the one wanted for it in copyIds, or a new one
  // made from its type. When a moment is given, the copies are planned from the scene as drawn at
  // that moment.
  const plan = planDuplicateObjects(view.scene, view.hierarchy.expand(free), {
    offset: canonicalSlidePoint(offset, ['duplicateObjects', 'offset']),
    ...(spaceOffset !== undefined && {
      spaceOffset: canonicalSourceForms.spacePosition(spaceOffset, ['duplicateObjects', 'spaceOffset']),
    }),
    idOf(source) {
      const wanted = ownEntry(copyIds, source.id);
      const place = ['duplicateObjects', 'copyIds', source.id];
      if (wanted !== undefined) requireStableId(wanted, place);
      if (wanted !== undefined && taken.has(wanted)) {
        throw coded(new TypeError(), { code: 'edit.id-taken', values: { at: locationText(place), id: wanted } });
      }
      const id = wanted ?? mintId(source.type, taken);
      taken.add(id);
      return id;
    },
    ...(at !== undefined && { scene: drawnSceneAt(view, at, ['duplicateObjects', 'at']) }),
  });
  addObjects(
    view,
    plan.copies.map(({ source, copy }) => copiedObject(view, source, copy, ownEntry(copiedFiles, source.id) ?? {})),
  );
  paintWithGroups(
    view,
    plan.copies.map(({ copy }) => copy),
  );

  // Only the differences to the animation as written are staged. Copies join steps that are there
  // already, so no new step ids are reported below.
  const before = writtenAnimation(view);
  const { animation } = copyAnimationToCopies(before, plan);
  run.staged.stage(animationWrites(view, before, animation));
  const made = plan.copies.map(({ copy }) => copy.id);
  // The copies of the roots get selected, while the created ids include those of all members.
  const roots = free.map((id) => plan.copiedIds.get(id)!);
  return { ...insertion(view, made, [], roots), skipped };
};

/**
 * Checks the shape as a whole before any of it is used, so the cast at the end holds. For an
 * object, { file: 'media/b.png' } passes, while an unknown key or a path outside the
 * presentation's files throws.
 */
function checkedFiles(files: unknown): Readonly<Record<string, CopiedFiles>> {
  if (!isPlainRecord(files)) throw new TypeError('duplicateObjects.files must be an object');
  const isCopied = (given: unknown): boolean =>
    isPlainRecord(given) &&
    Object.entries(given).every(([key, path]) => COPIED_FILES.has(key) && isPresentationFilePath(path));
  if (!Object.values(files).every(isCopied)) {
    throw new TypeError(
      'duplicateObjects.files names, for an object, the presentation files of its file, poster, restyledFrom and webPoster',
    );
  }
  return files as Readonly<Record<string, CopiedFiles>>;
}

/**
 * The keys that a caller may give for an object. The message in checkedFiles names the same four
 * and has to change with them.
 */
const COPIED_FILES: ReadonlySet<string> = new Set(['file', 'poster', 'restyledFrom', 'webPoster']);

/** A copy belongs to the slide, whatever its source does: so do its words and its files. */
function copiedObject(view: SlideEditContext, source: SlideObject, copy: SlideObject, files: CopiedFiles): NewObject {
  // Takes off what is stored beside the record or says where a value came from. Words, file and
  // web video are handed on separately below, and the scopes must not follow, because the copy now
  // belongs to the slide.
  const {
    text: _text,
    file: _file,
    scope: _scope,
    fileMap,
    posterScope: _posterScope,
    webVideo: _web,
    ...record
  } = copy;
  // Missing when the slide has no record of its own for the source, as with an object that comes
  // from the layout. Then the resolved object gives the values.
  const own = view.ownRecord(source.id);
  const { poster, restyledFrom } = files;
  const object = {
    ...record,
    ...(poster !== undefined && { poster }),
    ...(restyledFrom !== undefined && { restyledFrom }),
  } as unknown as ObjectRecord;
  // The first that is there wins: the file copied for this purpose, the one the slide stores, the
  // map of files, and last the file that is shown.
  const file: ObjectFile | undefined = files.file ?? own?.file ?? fileMap ?? source.file;
  return {
    object,
    file,
    webVideo: copiedWebVideo(source.webVideo, files),
    retained: own?.retained,
    ...copiedWords(view, source),
  };
}

function copiedWebVideo(video: WebVideo | undefined, { webPoster }: CopiedFiles): WebVideo | undefined {
  // A poster given for an object without a web video is passed over.
  return video && webPoster !== undefined ? { ...video, poster: webPoster } : video;
}

function copiedWords(view: SlideEditContext, source: SlideObject): Pick<NewObject, 'text' | 'spelling'> {
  if (presentationObjectHolds(source.type) !== 'words') return {};
  const block = view.textEntry(source.id);
  const text = source.text ?? '';
  // Without a stored block, or with an empty one, there is no spelling to carry over. The words
  // shown are taken, or those of the layout if there are none.
  if (!block || text === '') return { text: text === '' ? placeholderWords(view, source.id) : text };
  // Stored words are copied as markdown together with their spelling, which the plain text of the
  // source would lose.
  return { text: view.staged.markdown(block), spelling: view.staged.get(block, SPELLING) };
}

/** The copy of an empty placeholder says what the layout says there. */
function placeholderWords({ context, projection }: SlideEditContext, id: string): string {
  // Gives an empty text when the layout is not in the theme or says nothing at this id.
  return ownEntry(context.theme.layouts.get(projection.record.layout)?.scene.text, id) ?? '';
}
