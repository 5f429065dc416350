/** What editing an object in place means: its words, its picture, the code of its picture, or its crop. */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { presentationObjectHolds } from '@velmora/core/objects/object-types';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { themeWordsReason } from '../plans/text-facts.ts';

export type EditKind = 'text' | 'fill' | 'code' | 'crop';

export interface EditTarget {
  readonly slideId: string;
  readonly objectId: string;
}

export interface InPlaceEdit extends EditTarget {
  readonly kind: EditKind;
}

export function editKindOf(object: SlideObject | undefined): EditKind | undefined {
  switch (object?.type) {
    case 'image':
      if (object.source) return 'code';
      if (object.file === undefined) return object.prompt === undefined ? 'fill' : undefined;
      return 'crop';
    case 'video':
      return object.file === undefined ? 'fill' : 'crop';
    default:
      return object && hasEditableWords(object) ? 'text' : undefined;
  }
}

/** A chart has words, too, but they are its data: the inspector edits them. */
export const hasEditableWords = ({ type }: Pick<SlideObject, 'type'>): boolean =>
  type !== 'chart' && presentationObjectHolds(type) === 'words';

/** Why the words of an object stay as they are on its slide: they are the theme's, and typing would begin others. */
export function wordsRefusal(object: SlideObject, slide: ResolvedSlide): string | undefined {
  return hasEditableWords(object)
    ? themeWordsReason(object, slide, object.type === 'table' ? 'table' : 'text')
    : undefined;
}

interface EditedDocument {
  readonly selection: CompositeSelection;
  readonly presentation: { readonly slides: readonly ResolvedSlide[] };
}

/** @param target what is edited; without it the object that is selected alone */
export function editKindForSelection(
  { selection, presentation }: EditedDocument,
  scope: 'object' | 'text',
  target?: EditTarget,
): InPlaceEdit | null {
  const slideId = target?.slideId ?? selection.activeSlideId;
  const [only, ...more] = selection.objectIds;
  const objectId = target?.objectId ?? (more.length === 0 ? only : undefined);
  const slide = presentation.slides.find(({ id }) => id === slideId);
  if (!slide || objectId === undefined) return null;
  const hierarchy = slideHierarchy(slide);
  const object = hierarchy.get(objectId);
  const kind = editKindOf(object);
  if (!kind || (scope === 'text' && kind !== 'text') || wordsRefusal(object!, slide)) return null;
  if (!hierarchy.isVisible(objectId) || hierarchy.hasFlag(objectId, 'locked')) return null;
  return { kind, slideId: slide.id, objectId };
}
