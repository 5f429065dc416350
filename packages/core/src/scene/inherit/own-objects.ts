/** The objects that a slide adds to what it inherits, with their words and files, and the order of them all. */
import { pushIssue } from '../../issues/issue-list.ts';
import { IN_MARKDOWN_FILE, IN_PRESENTATION_FILE, markdownBlockLocation } from '../../issues/issue-places.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { fileWords, hasPresentationWords, holdsWords, wordsWithout } from '../../objects/object-words.ts';
import type { ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import type { SlideInheritance, SlideObject } from '../resolution-types.ts';
import { withFile } from './file-form.ts';
import { orderedObjects, themeMediaObject, withThemeFile, type ThemeView } from './level-scene.ts';
import { scenePage, slideText } from './slide-inheritance.ts';

/**
 * `objects` leaves out any own entry whose id is already taken, so it can be shorter than the
 * slide's list of own entries. `lockedOnSlides` gets ids only when the page being resolved belongs
 * to the theme.
 */
export interface OwnObjects {
  readonly objects: readonly SlideObject[];
  /** Objects of a theme's page that are locked only on the slides which inherit them. */
  readonly lockedOnSlides: ReadonlySet<string>;
}

/**
 * Walks the slide's entries in record order and keeps those of type `own`; overrides and removals
 * are skipped here, since `applySlideOverrides` has already dealt with them. It needs a finished
 * `SlideInheritance`, because it compares ids with the applied result.
 */
export function ownObjects(context: SlideInheritance): OwnObjects {
  const { slide, applied, inherited, themeScope } = context;
  // An id counts as taken even when its inherited object is no longer shown: removed ids are
  // added, and `levels` still holds those that `withRoomForWords` filtered out of the list.
  const taken = new Set([...applied.objects.map(({ id }) => id), ...applied.removed, ...inherited.levels.keys()]);
  const lockedOnSlides = new Set<string>();
  const objects = Object.entries(slide.objects).flatMap(([id, entry]): SlideObject[] => {
    if (entry.type !== 'own') return [];
    if (taken.has(id)) {
      reportCollision(context, id);
      return [];
    }
    // The key in the record wins over the id inside the object: an object with id `a` stored under
    // `b` becomes a copy with id `b`. When both agree the same object is passed on.
    let object: ObjectRecord = entry.object.id === id ? entry.object : { ...entry.object, id };
    // On a theme's page the lock is taken off the object and remembered by id instead;
    // `slideProvenance` later turns that into `lockedOnSlides: true`. On an ordinary slide
    // `locked` stays on the object.
    if (themeScope && 'locked' in object && object.locked) {
      const { locked: _locked, ...unlocked } = object;
      object = unlocked as ObjectRecord;
      lockedOnSlides.add(id);
    }
    return [bindOwnObject(context, entry, object)];
  });
  return { objects, lockedOnSlides };
}

function reportCollision({ issues, path, slide, theme }: SlideInheritance, id: string): void {
  const code = theme.themeDocument === 'layout' ? 'theme.layout-collision' : 'scene.own-collision';
  const target = { slideId: slide.id, objectId: id };
  pushIssue(issues, 'error', 'velc', 'inherited-id-collision', { code, values: { id } }, [...path, 'objects', id], {
    target,
    disposition: 'skip-object',
  });
}

/**
 * Adds what the object's entry holds beside it: a file, a web video or words. Theme pages go
 * through the theme variants with `view`, so that files are looked up in the theme's scope. A
 * media object of a slide whose `file` isn't a string is returned unchanged.
 */
function bindOwnObject(
  context: SlideInheritance,
  { file, webVideo }: OwnObjectEntry,
  object: ObjectRecord,
): SlideObject {
  const { themeScope, theme, scheme, slide } = context;
  const view: ThemeView = { master: theme.master, scheme, fileScope: 'theme' };
  switch (object.type) {
    case 'web-video':
      return webVideo ? { ...object, webVideo, ...(themeScope && { scope: 'theme' }) } : object;
    case 'image':
    case 'video':
    case 'audio':
      if (themeScope) return themeMediaObject(object, file, view, []);
      return typeof file === 'string' ? withFile(object, file, undefined) : object;
    case 'model':
      if (file === undefined) return object;
      return themeScope ? withThemeFile(object, file, view) : withFile(object, file as string, undefined);
    case 'text':
    case 'table':
    case 'chart':
      return { ...object, ...objectWords(context, object) };
    case 'shape':
      // A shape may well have no words, so it is bound only when its block holds some. Otherwise
      // `objectWords` would warn of a missing block for each plain shape.
      return holdsWords(slideText(slide, object.id)) ? { ...object, ...objectWords(context, object) } : object;
    default:
      return object;
  }
}

/**
 * Takes the words from the slide's text block and falls back to `wordsWithout` when `fileWords`
 * gives nothing, so the result has a `text` in either case. Only slides are warned; a theme's page
 * returns before that.
 */
function objectWords(
  { issues, path, slide, themeScope }: SlideInheritance,
  object: ObjectRecord,
): Pick<SlideObject, 'text' | 'scope'> {
  const { id } = object;
  const written = slideText(slide, id);
  const text = fileWords(object.type, written);
  if (themeScope) return { text: text ?? wordsWithout(object), scope: 'theme' };
  if (text === undefined) {
    const message: AuthorMessage = { code: 'scene.text-block-missing', values: { id, slide: slide.id } };
    // With no block at all the problem is told in the presentation file, where the object is
    // written. With a block that gave no usable words it is told in the markdown file.
    pushIssue(issues, 'warning', 'slide', 'missing-text-block', message, [...path, 'objects', id], {
      target: { slideId: slide.id, objectId: id },
      location: written === undefined ? IN_PRESENTATION_FILE : IN_MARKDOWN_FILE,
    });
  }
  return { text: text ?? wordsWithout(object) };
}

/** Tells which text blocks nothing on the slide shows. */
export function reportUnboundTextBlocks(context: SlideInheritance, objects: readonly SlideObject[]): void {
  const { issues, path, slide, writable, writableText, keptWords } = context;
  // Blocks with a known use are skipped: those that may be written, those kept from an earlier
  // layout, and those of objects that couldn't be read.
  const bound = new Set([...writableText, ...keptWords.values(), ...(slide.unreadObjects ?? [])]);
  const worded = new Set(objects.filter(hasPresentationWords).map(({ id }) => id));
  for (const [id, words] of Object.entries(slide.text)) {
    if (bound.has(id) || !holdsWords(words)) continue;
    const placeholders = [...writable.placeholders, ...writable.tablePlaceholders];
    // A block named after an object that shows the theme's or presentation's own words gets a
    // message of its own. Any other stray block gets the list of placeholder names that would have
    // worked.
    const message: AuthorMessage = worded.has(id)
      ? { code: 'scene.text-block-theme', values: { id, slide: slide.id } }
      : { code: 'scene.text-block-unbound', values: { id, slide: slide.id, placeholders } };
    pushIssue(issues, 'warning', 'md', 'ignored-text-block', message, markdownBlockLocation(path, id));
  }
}

/**
 * Puts the objects in the order that the slide asks for. Ids in the order that match no object are
 * warned about and don't stop the rest.
 */
export function orderedSlideObjects(
  { issues, path, slide, overrides, theme }: SlideInheritance,
  objects: readonly SlideObject[],
  inheritedIds: ReadonlySet<string>,
): readonly SlideObject[] {
  const ordered = orderedObjects(objects, inheritedIds, slide.order);
  // Changes that wait for a layout and objects that couldn't be read explain why an id is absent,
  // so naming one in the order brings no second warning.
  const expected = new Set([...overrides.waiting, ...(slide.unreadObjects ?? [])]);
  for (const id of ordered.unknown) {
    if (expected.has(id)) continue;
    const message: AuthorMessage = { code: 'scene.order-unknown', values: { id, kind: scenePage(theme) } };
    const target = { slideId: slide.id };
    pushIssue(issues, 'warning', 'velc', 'unknown-object', message, [...path, 'objects'], { target });
  }
  return ordered.objects;
}
