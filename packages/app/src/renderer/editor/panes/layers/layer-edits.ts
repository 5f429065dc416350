/** What the rows of the list of layers write. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import type { SubmitEdit } from '../../../session/submit-edit.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { windowSession, runtimeNow } from '../../state/editor-page.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';
import type { DropPlace } from '../../plans/layer-drops.ts';

/** An empty name takes the object's own name away: its words name it again. */
export function renameObject(objectId: string, name: string): boolean {
  void submitForSlide((slideId) => ({ type: 'setObjectName', slideId, objectId, name: name === '' ? null : name }));
  return true;
}
renameObject.canonical = oneLineName;

export function setObjectFlag(
  objectId: string,
  flag: { readonly visible: boolean } | { readonly locked: boolean },
): void {
  void submitForSlide((slideId) => ({ type: 'setObjectFlags', slideId, objectIds: [objectId], ...flag }));
}

export function dropLayers(objectIds: readonly string[], place: DropPlace): void {
  void dispatchCommand('reparent-objects', { words: { objectIds, ...place } });
}

type Operation = Exclude<Parameters<SubmitEdit>[0], (...snapshot: never) => unknown>;

/** The rows are those of the slide that is shown now, even if another one is by the time of the edit. */
function submitForSlide(operation: (slideId: string) => Operation): Promise<unknown> | undefined {
  const slide = activeSlideOf(runtimeNow());
  return slide ? windowSession().submitEdit(operation(slide.id)) : undefined;
}
