/** What is typed on a new slide is its title, and then what stands below: nobody has to select these first. */
import { takesSpaceParent } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { type EditTarget, editKindForSelection } from '../../state/edit-kind.ts';
import { runtimeNow, windowSession } from '../../state/editor-page.ts';
import { pressedMemberOf } from '../../state/member-in-mind.ts';
import { applySelection } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { requestTextEdit } from '../../state/text-edit-requests.ts';

/** Nobody begins with these, and many slides do without, unless they have no other words. */
const SIDE_WORDS: ReadonlySet<string | undefined> = new Set(['label', 'caption']);

/**
 * The empty title, or else the first empty text of the slide, while nothing on it is selected that takes words itself.
 * Those of a selected group come first, and before them the member that was pressed.
 *
 * @param inLines several lines are no title
 */
export function missingWords({ inLines = false } = {}): EditTarget | null {
  const { snapshot } = runtimeNow();
  const slide = activeSlide();
  if (!snapshot || !slide) return null;
  const { objectIds, selectedSlideIds } = snapshot.document.selection;
  if (objectIds.length > 1 || selectedSlideIds.length > 1) return null;
  const hierarchy = slideHierarchy(slide);
  const selected = objectIds[0] === undefined ? undefined : hierarchy.get(objectIds[0]);
  const wordsIn = (objectId: string) =>
    editKindForSelection(snapshot.document, 'text', { slideId: slide.id, objectId });
  // In space, tools are letters that follow each other.
  if (selected && (takesSpaceParent(selected.type) || wordsIn(selected.id))) return null;
  const member = selected && pressedMemberOf(slide.id, selected.id);
  const pressed = member === undefined ? null : wordsIn(member);
  if (pressed) return pressed;
  const inside = selected ? hierarchy.descendants(selected.id) : [];
  const { mirror } = windowSession().runtime;
  /** What was typed a moment ago isn't in the snapshot yet. Long words are never written for this. */
  const isEmpty = ({ id, text }: SlideObject): boolean =>
    !text?.trim() && !mirror.markdownFor({ slideId: slide.id, objectId: id })?.trim();
  const texts = slide.objects.filter((object) => object.type === 'text');
  const main = texts.filter(({ textStyle }) => !SIDE_WORDS.has(textStyle));
  const empty = (main.length > 0 ? main : texts)
    .filter(isEmpty)
    .filter(({ textStyle }) => !inLines || textStyle !== 'title');
  const next =
    empty.find((text) => inside.includes(text)) ?? empty.find(({ textStyle }) => textStyle === 'title') ?? empty[0];
  return next ? wordsIn(next.id) : null;
}

export function typeWords({ slideId, objectId }: EditTarget, typed: string): void {
  void applySelection((current) => ({ ...current, objectIds: [objectId], primaryObjectId: objectId }));
  requestTextEdit({ slideId, objectId }, { input: { text: typed } });
}
