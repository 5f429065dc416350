/** What a picture, a video, a sound or a web video shows: another file, another address, or nothing. */
import { checkGeneratedPictureTarget } from '@velmora/core/ai/picture-requests/target';
import { sameData } from '@velmora/core/base/data/plain-data';
import {
  isPresentationFilePath,
  isThemeFilePath,
  presentationMediaTypeForPath,
  visualMediaTypeForPath,
} from '@velmora/core/base/names/member-paths';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { coded } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { FILE_DEPENDENT_KEYS, PROMPT_PICTURE_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { OBJECT_PROPERTIES, OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectType } from '@velmora/core/objects/object-types';
import { type Background, readBackgroundRecord } from '@velmora/core/objects/records/backgrounds';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { shownBackground } from '@velmora/core/scene/slide-facts';
import { renameFileReferences } from '../../../shared/document/file-references.ts';
import { addPlaySteps } from '../new-entries.ts';
import { type Applier, idEffects, type OperationRun, type PreparedOperation } from '../operation-run.ts';
import { emptyPlaceholder, emptyWords, fillablePlaceholder } from '../placeholder-fills.ts';
import { ObjectPropertyWriter } from '../property-writer.ts';
import { editedSlide, slideAsPlanned, type SlideEditContext } from '../slide-edit-context.ts';
import { storedSetting } from './object-properties.ts';

/**
 * There are two ways. A file for a place of the layout that can be filled goes to fillWithMedia.
 * Anything else needs an object that is a picture, video or sound already, and either gets another
 * file or, for null in such a place, is emptied. The lock is checked in both, just before the
 * first write.
 */
export const replaceMedia: Applier<'replaceMedia'> = ({ slideId, objectId, file }, run) => {
  const view = editedSlide(run, slideId, ['replaceMedia', 'slideId']);
  const kind = replacementKind(run, file);
  const object = view.object(objectId, ['replaceMedia', 'objectId']);
  const { id, type } = object;
  const placeholder = fillablePlaceholder(view, id);
  // A sound fills no place of the layout, so it goes on to the checks for media objects.
  if (placeholder && typeof file === 'string' && kind !== 'audio') {
    view.refuseLocked(object);
    fillWithMedia(view, object, file, kind, placeholder);
  } else {
    if (type !== 'image' && type !== 'video' && type !== 'audio') {
      throw refused({ code: 'edit.not-media', values: { id } });
    }
    // Sounds are replaced only by sounds. As null counts as an image in replacementKind, a sound
    // can't be emptied this way.
    if ((type === 'audio') !== (kind === 'audio')) throw refused({ code: 'edit.audio-replacement' });
    view.refuseLocked(object);
    if (file === null && placeholder) emptyPlaceholder(view, id);
    else changeFile(view, object, file as string | null, kind);
  }
  // Looks at what the staged writes amount to in the end, so writes that restore what was there
  // count as no change.
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  // The object is still the one read before the writes. Its missing file shows that the place was
  // empty, so a video that follows another one adds no second step.
  return placeholder && kind === 'video' && object.file === undefined ? startedByClick(run, view, id) : {};
};

/** A video that fills a place of the layout starts as all new videos do. */
function startedByClick(run: OperationRun, { slideId }: SlideEditContext, id: string): PreparedOperation {
  // The earlier view doesn't know the video yet, so the slide is read again as planned.
  const view = slideAsPlanned(run, slideId);
  const steps = addPlaySteps(view, [view.hierarchy.get(id)!]);
  return { ids: idEffects({ animation: { steps: steps.map((step) => ({ slideId, id: step })) } }) };
}

/**
 * Finds the kind by the path alone, without opening the file. Null gives "image", the kind of an
 * object that is left without a file. When a theme is edited, the file must be in the theme's
 * folder instead of the presentation's.
 */
function replacementKind({ context }: OperationRun, file: unknown): 'image' | 'video' | 'audio' {
  if (file === null) return 'image';
  const isTheme = context.theme.themeDocument !== undefined;
  const isHere = typeof file === 'string' && (isTheme ? isThemeFilePath(file) : isPresentationFilePath(file));
  if (!isHere) {
    const place = isTheme ? "the theme's folder" : "the presentation's media or generated folder";
    throw new TypeError(`replaceMedia.file must be a file in ${place}, or null`);
  }
  const kind = presentationMediaTypeForPath(file);
  if (kind !== 'image' && kind !== 'video' && kind !== 'audio') {
    throw new TypeError('replaceMedia.file must be a supported image, video or audio');
  }
  return kind;
}

function fillWithMedia(
  view: SlideEditContext,
  object: SlideObject,
  file: string,
  kind: ObjectType,
  placeholder: ObjectType,
): void {
  const { id } = object;
  // Staging nothing here makes replaceMedia report that nothing changed.
  if (view.overridesOf(id).file === file) return;
  emptyWords(view, id);
  // Keys that describe the earlier content, such as its alternative text, would be wrong for the
  // new file. A type without such keys gives an empty list.
  const about = FILE_DEPENDENT_KEYS[object.type] ?? [];
  view.staged.stage([
    ...about.map((key) => view.overrideWrite(id, key, undefined)),
    ...view.overrideWritesFilling(object, kind, placeholder),
    view.overrideWrite(id, 'type', undefined),
    view.overrideWrite(id, 'file', file),
  ]);
}

/** The new kind decides which properties the object can keep. */
function changeFile(view: SlideEditContext, object: SlideObject, file: string | null, kind: ObjectType): void {
  const { id, type } = object;
  // A missing file and null are the same here. An image without a file that is given null stops at
  // this line, but a video given null goes on and becomes an image without a file.
  if ((object.file ?? null) === file && type === kind) return;
  const writer = new ObjectPropertyWriter(view);
  dropFileProperties(writer, object, kind, FILE_DEPENDENT_KEYS[type] ?? []);
  const own = view.ownEntry(id);
  // An object of the slide keeps file and type as entries of its own, so both are written there
  // after the lost properties are cleared. One from the layout has its file set as an override by
  // the writer.
  if (own) {
    writer.stage();
    view.staged.stage([
      [own, 'file', file ?? undefined],
      [own, 'type', kind],
    ]);
    return;
  }
  writer.set(id, 'file', file, { clear: file === null });
  writer.stage();
}

function dropFileProperties(
  writer: ObjectPropertyWriter,
  { id, type }: SlideObject,
  kind: ObjectType,
  about: readonly string[],
): void {
  // Whatever describes the old file is cleared even when the type stays the same. The loop after
  // it then finds nothing to drop, since no property can be both in the type and missing from it.
  for (const key of about) writer.set(id, key, null);
  for (const property of OBJECT_PROPERTIES) {
    const { types, sourceKey } = OBJECT_PROPERTY_DESCRIPTORS[property];
    // A property is lost if the old type has it and the new one doesn't, unless it was cleared
    // just above. From image to video, opacity belongs to both and stays.
    const isLost = types.includes(type) && !types.includes(kind) && !about.includes(sourceKey);
    // The two parent keys are kept whatever the new type is, so changing the file doesn't loosen
    // the object from its parent.
    if (isLost && sourceKey !== 'parent-node' && sourceKey !== 'parent-inverse') writer.set(id, sourceKey, null);
  }
}

/**
 * Address and poster are set together, and the writer tells whether anything differs from before.
 */
export const replaceWebVideo: Applier<'replaceWebVideo'> = ({ slideId, objectId, url, poster }, run) => {
  const view = editedSlide(run, slideId, ['replaceWebVideo', 'slideId']);
  const object = view.object(objectId, ['replaceWebVideo', 'objectId']);
  if (object.type !== 'web-video') throw refused({ code: 'edit.not-web-video', values: { id: object.id } });
  view.refuseLocked(object);
  const writer = new ObjectPropertyWriter(view);
  writer.set(object.id, 'url', url);
  // A poster that isn't given is removed, since the old one shows the video of the old address.
  writer.set(object.id, 'poster', poster ?? null);
  if (!writer.stage()) throw new PresentationNoChangeError();
  return {};
};

/**
 * Works on the whole presentation and not on one slide, so it needs no view and no check for
 * locks.
 */
export const relinkFile: Applier<'relinkFile'> = ({ from, to }, { staged, handles }) => {
  if (!isPresentationFilePath(from) || !isPresentationFilePath(to)) {
    throw new TypeError(
      "relinkFile.from and relinkFile.to must be files in the presentation's media or generated folder",
    );
  }
  const kind = visualMediaTypeForPath(from);
  // Both paths must be of the same visual kind. A path that is neither picture nor video is
  // refused even if the other is like it.
  if (kind === undefined || kind !== visualMediaTypeForPath(to)) throw refused({ code: 'edit.relink-type' });
  // Reads through the staging, so that slides made earlier in the same batch are covered as well.
  const writes = renameFileReferences(handles, (path) => (path === from ? to : path), staged.reader);
  if (from === to || writes.length === 0) throw new PresentationNoChangeError();
  staged.stage(writes);
  return {};
};

// Generated pictures

export const placeGeneratedPicture: Applier<'placeGeneratedPicture'> = (operation, run) => {
  // Checks the file and the target, then writes either to the slide's background or to an image
  // object. Opacity is used for a background only.
  const { file, restyledFrom, restyle, opacity } = operation;
  // Pictures that were restyled or built from code may stand in either folder.
  if (!isPresentationFilePath(file) || presentationMediaTypeForPath(file) !== 'image') {
    throw new TypeError("placeGeneratedPicture.file must be a generated picture of the presentation's files");
  }
  const target = checkGeneratedPictureTarget(operation.target, ['placeGeneratedPicture', 'target']);
  const view = editedSlide(run, target.slide, ['placeGeneratedPicture', 'target', 'slide']);
  const picture = { file, restyledFrom, restyle };
  if (target.type === 'slide-background') placeBackground(view, picture, opacity);
  else placeInObject(view, target.object, picture);
  // Both ways may return without a write, or with writes that cancel out, and this one check
  // covers them all.
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};

/**
 * The two restyle values stay unknown because they are passed on unread: to readBackgroundRecord
 * for a background, to the property writer for an object.
 */
interface GeneratedPicture {
  readonly file: string;
  readonly restyledFrom: unknown;
  readonly restyle: unknown;
}

function placeBackground(view: SlideEditContext, picture: GeneratedPicture, opacity: unknown): void {
  // Starts from the background that is shown, which may come from elsewhere than the slide, so the
  // slide's new one keeps its other settings.
  const shown: Partial<Background> = shownBackground(view.materialized) ?? {};
  // The scope is left out because the result is stored on the slide. The old restyledFrom is taken
  // off too, and only a new one is put back, so a picture that was not restyled doesn't keep an
  // outdated source.
  const { scope: _scope, restyledFrom: from, ...image } = (shown.image ?? {}) as Record<string, unknown>;
  const { file, restyledFrom, restyle } = picture;
  // Opacity is not compared, so the same picture with another opacity changes nothing. A restyle
  // that isn't given counts as the same.
  const isSame =
    image.file === file && from === restyledFrom && (restyle === undefined || sameData(image.restyle, restyle));
  if (isSame) return;
  // The opacity given applies only where neither a file nor an opacity was set. With a picture at
  // 0.8 and a given 0.5, 0.8 stays; without any, 0.5 is stored.
  const isFirst = image.file === undefined && image.opacity === undefined;
  const next = {
    ...shown,
    image: {
      ...image,
      file,
      ...(restyledFrom !== undefined && { restyledFrom }),
      ...(restyle !== undefined && { restyle }),
      ...(isFirst && opacity !== undefined && { opacity }),
    },
  };
  // Passes the combined record through the reader, so that what gets stored is a background that
  // can be read back.
  const { model } = readBackgroundRecord(next, ['placeGeneratedPicture', 'background']);
  view.staged.stage([[view.slide, 'background', storedSetting('background', model)]]);
}

function placeInObject(
  view: SlideEditContext,
  objectId: string,
  { file, restyledFrom, restyle }: GeneratedPicture,
): void {
  const object = view.hierarchy.get(objectId);
  if (object?.type !== 'image') throw new RangeError(`Unknown image object "${objectId}" on slide "${view.slideId}"`);
  view.refuseLocked(object);
  // An image that is made from code has no file that could be exchanged, so it is refused before
  // any write.
  if (object.source !== undefined) {
    throw new TypeError(`Image "${objectId}" is made from code, which no generated picture replaces`);
  }
  const writer = new ObjectPropertyWriter(view);
  // Holds for a new picture in place of another file. A restyled one still shows the same thing,
  // so the words about it stay, and an image without a file has none to lose.
  if (restyledFrom === undefined && object.file !== undefined && object.file !== file) {
    // The words that the picture was made from stay: they describe the new one as well.
    const about = (FILE_DEPENDENT_KEYS.image ?? []).filter(
      (key) => !(PROMPT_PICTURE_KEYS as readonly string[]).includes(key),
    );
    for (const key of about) writer.set(objectId, key, null);
  }
  writer.set(objectId, 'file', file);
  // Set each time, so a picture that isn't restyled clears the source that an earlier one left. A
  // missing restyle, in contrast, leaves the stored one alone.
  writer.setProperty(objectId, 'restyledFrom', restyledFrom ?? null);
  if (restyle !== undefined) writer.setProperty(objectId, 'restyle', restyle);
  writer.stage();
}

/**
 * Gives the error a message record with a code and values in place of a fixed text. The caller
 * throws it, which lets the compiler see that the path ends there.
 */
function refused(message: AuthorMessage): TypeError {
  return coded(new TypeError(), message);
}
