/** Inherited objects that go back to what their layout says, as a whole or in some properties. */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { locationText } from '@velmora/core/messages/format-message';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import {
  FILE_DEPENDENT_KEYS,
  RELATION_KEYS,
  REPLACED_TOGETHER_KEYS,
} from '@velmora/core/objects/catalogue/key-families';
import { OBJECT_PROPERTY_DESCRIPTORS } from '@velmora/core/objects/catalogue/object-properties';
import type { ObjectType } from '@velmora/core/objects/object-types';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import { prepareWords } from '../../../shared/document/block-words.ts';
import { removalKey } from '../../../shared/document/slide-keys.ts';
import { idsAt } from '../operation-input.ts';
import type { Applier } from '../operation-run.ts';
import { emptyPlaceholder, fillablePlaceholder } from '../placeholder-fills.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';

/**
 * Takes inherited objects back to their layout. Without properties the whole object is reverted,
 * with them only what they name. An object that the slide itself owns has no layout to go back to
 * and is refused.
 */
export const revertObjects: Applier<'revertObjects'> = ({ slideId, objectIds, properties }, run) => {
  const view = editedSlide(run, slideId, ['revertObjects', 'slideId']);
  const names = properties === undefined ? undefined : propertyList(properties, ['revertObjects', 'properties']);
  for (const id of idsAt(objectIds, ['revertObjects', 'objectIds'])) {
    if (view.projection.deletedObjects.has(id)) throw unknown(view, id);
    if (view.ownEntry(id)) throw new PresentationOperationRefusedError({ code: 'edit.own-object', values: { id } });
    if (!view.inherited.has(id) && !view.kept.has(id)) throw unknown(view, id);
    if (!view.takesNothing(id)) revert(view, id, names);
  }
  // Asked of the staged changes as a whole, so reverting objects that had no changes of their own
  // ends in an error and not in an empty edit.
  if (run.staged.netEmpty()) throw new PresentationNoChangeError();
  return {};
};

function unknown(view: SlideEditContext, id: string): RangeError {
  return new RangeError(`Unknown object "${id}" ${view.place()}`);
}

/**
 * Accepts a list of one or more different, non-empty strings. Whether a name is a known property
 * is not checked here; keysOf turns unknown ones into a key by their spelling.
 */
function propertyList(list: unknown, at: KeyPath): readonly string[] {
  const place = locationText(at);
  if (!Array.isArray(list) || list.length === 0) throw new RangeError(`${place} must contain at least one property`);
  list.forEach((name: unknown, index) => {
    if (typeof name !== 'string' || name === '') {
      throw new TypeError(`${locationText([...at, index])} must be a property name`);
    }
  });
  if (new Set(list).size < list.length) throw new TypeError(`${place} names a property twice`);
  return list as readonly string[];
}

/**
 * Words and fills are dealt with first and the remaining overrides after them, so the list of
 * changed keys is read from what is left by then.
 */
function revert(view: SlideEditContext, id: string, names: readonly string[] | undefined): void {
  const { staged, slide } = view;
  // Without names everything counts as asked for.
  const has = (name: string): boolean => names === undefined || names.includes(name);
  const shown = view.hierarchy.get(id);
  const isFilled = shown !== undefined && fillablePlaceholder(view, id) !== undefined;
  // A filled placeholder is emptied when the property that carries its filling is named: text or
  // type for a filling made of words, file for others.
  if (isFilled && (isWordFillType(shown.type) ? has('text') || has('type') : has('file'))) emptyPlaceholder(view, id);
  else if (has('text') && names !== undefined) giveBackWords(view, id);

  // The placeholder-layout key is a note of which layout the object belongs to and not a look, so
  // it survives the revert.
  const changed = Object.keys(view.overridesOf(id)).filter((key) => key !== 'placeholder-layout');
  const keys = names === undefined ? changed : keysOf(names, view.inherited.get(id)?.type);
  // Only keys that are overridden now are written, each with undefined, which takes the override
  // away. Named properties without an override add no change.
  staged.stage(changed.filter((key) => keys.includes(key)).map((key) => view.overrideWrite(id, key, undefined)));
  // A removed object comes back only when it is reverted as a whole; naming some properties leaves
  // it removed.
  if (names === undefined) staged.stage([[slide, removalKey(view.storedName(id)), undefined]]);
}

/** The words of a text placeholder: what the layout says there is only a hint, so nothing is left. */
function giveBackWords(view: SlideEditContext, id: string): void {
  const block = view.textEntry(id);
  // Words that are empty already are not staged again, so that the check for an empty edit still
  // works.
  if (block && view.staged.markdown(block) !== '') view.staged.stageWords(block, prepareWords('', 'rich-text'));
}

/** What belongs to a property goes with it. */
function keysOf(names: readonly string[], type: ObjectType = 'text'): readonly string[] {
  return names.flatMap((name): readonly string[] => {
    const key = Object.hasOwn(OBJECT_PROPERTY_DESCRIPTORS, name)
      ? OBJECT_PROPERTY_DESCRIPTORS[name as keyof typeof OBJECT_PROPERTY_DESCRIPTORS].sourceKey
      : kebabCaseKey(name);
    // The type is that of the layout, but the file on the slide may be a picture or a film, so the
    // keys of both are added whatever the type is.
    if (key === 'file')
      return [
        'file',
        ...(FILE_DEPENDENT_KEYS[type] ?? []),
        ...FILE_DEPENDENT_KEYS.image!,
        ...FILE_DEPENDENT_KEYS.video!,
      ];
    const together = [
      RELATION_KEYS,
      REPLACED_TOGETHER_KEYS,
      ['rotation', 'rotation-mode'],
    ] as readonly (readonly string[])[];
    // A key in none of the families stands for itself alone.
    return together.find((keysTogether) => keysTogether.includes(key)) ?? [key];
  });
}
