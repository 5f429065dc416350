/** Gives placeholders with their first words the direction in which the presentation's language is read. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { firstWordsDirection } from '@velmora/core/scene/words/first-words';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { readSharedSettings } from '../../../shared/document/read-presentation.ts';
import type { OperationContext, OperationRun } from '../operation-run.ts';
import { slideAsPlanned, type SlideEditContext } from '../slide-edit-context.ts';
import { OperationStaging } from '../staging.ts';

const KEY = 'text-direction';

/** What a slide says about the empty placeholder from its first words on. */
export function firstWordsOverrides(
  handles: SharedDocumentHandles,
  object: SlideObject,
): Readonly<Record<string, string>> | undefined {
  const direction = firstWordsDirection(object, readSharedSettings(handles).locale);
  return direction && { [KEY]: direction };
}

/** @param object as it is without them */
export function turnFirstWords(view: SlideEditContext, object: SlideObject): void {
  const overrides = view.isInherited(object.id) ? firstWordsOverrides(view.run.handles, object) : undefined;
  if (overrides) view.staged.stage([view.overrideWrite(object.id, KEY, overrides[KEY])]);
}

/**
 * Typing reaches the document without an operation. Asked before the words change, this gives what to do right after, in
 * the same step of the history.
 *
 * @param slide the slide as it is shown before the change
 */
export function followFirstWords(
  handles: SharedDocumentHandles,
  objectId: string,
  slide: ResolvedSlide | undefined,
): ((context: OperationContext) => void) | undefined {
  const object = slide?.objects.find(({ id }) => id === objectId);
  const isInherited = slide && ownEntry(slide.provenance.objects, objectId)?.level !== 'slide';
  if (!object || !isInherited || !firstWordsOverrides(handles, object)) return undefined;
  return (context) => {
    const run: OperationRun = { handles, context, staged: new OperationStaging(handles) };
    const view = slideAsPlanned(run, slide.id);
    if (view.overridesOf(objectId)[KEY] !== undefined) return; // several letters come before the slide is shown anew
    turnFirstWords(view, object);
    handles.doc.transact(() => run.staged.commit(), context.origin);
  };
}
