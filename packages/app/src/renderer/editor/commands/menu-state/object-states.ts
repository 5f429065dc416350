/** What can be done with the selected objects. Computed anew only when the slide or the selection is another one. */
import type { MenuFlag, MenuState } from '@velmora/core/interface/commands/menu-state';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import { isClipSource } from '@velmora/core/objects/geometry/masks';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { groupOf } from '@velmora/core/objects/parents';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { ownWords } from '@velmora/core/scene/words/plain-text';
import type { SlideSize } from '@velmora/core/themes/records';
import type { AnimationScope } from '../../../session/edit-scope.ts';
import { fitToSlidePlan, usefulArrangements } from '../../../../shared/plans/arrange.ts';
import { mergeableShapes } from '../../../../shared/plans/combine-shapes.ts';
import { copiedStyle } from '../../plans/copied-style.ts';
import { flipOperation, flipRefusal } from '../../../../shared/plans/flip.ts';
import { hasSpace } from '../../plans/in-space.ts';
import { possibleMasks } from '../../../../shared/plans/mask-toggle.ts';
import { maskPair } from '../../../../shared/plans/mask-with-shape.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { resetOperation } from '../../plans/slide-resets.ts';
import { hasGivenLook, isFormattedObject, textList } from '../../plans/text-facts.ts';
import { toggleHiddenOperation } from '../../plans/visibility.ts';
import { hasEditableWords, wordsRefusal } from '../../state/edit-kind.ts';
import { linkableObject } from '../../state/link-requests.ts';
import { isLockedItself, selectedObjectsOf } from '../../state/shown-objects.ts';

/**
 * A flag that is left out keeps its default in the menu record.
 */
export type ObjectStates = Readonly<Partial<Record<MenuFlag, boolean>>> & Partial<Pick<MenuState, 'arrangeCommands'>>;

/**
 * One shared object for every empty answer.
 */
const NOTHING: ObjectStates = {};

const idsOf = (objects: readonly { readonly id: string }[]): readonly string[] => objects.map(({ id }) => id);

export interface ObjectStateInputs {
  readonly slide: ResolvedSlide | null;
  /** Its objects as they are seen, also in a step. */
  readonly seen: ResolvedSlide['objects'];
  readonly objectIds: CompositeSelection['objectIds'];
  /**
   * Passed on to the arrange plans only.
   */
  readonly primaryObjectId: string | null;
  readonly size: SlideSize;
  readonly readOnly: boolean;
  /** Where edits of the slide go. */
  readonly scope: AnimationScope['kind'];
  /** The objects for which a picture is being made. */
  readonly generating: ReadonlySet<string>;
  /** The object whose words are open. Commands act on the words that are selected there, so nobody reads all of them. */
  readonly openId: string | null;
}

/**
 * Flags that hold for every reader are worked out here, and editStates adds those that need the
 * right to edit. For a read-only slide its flags are missing rather than false.
 */
export function objectCommandStates(inputs: ObjectStateInputs): ObjectStates {
  const { slide, seen, objectIds, readOnly } = inputs;
  const selected = selectedObjectsOf(slide, objectIds);
  if (!slide || selected.length === 0) return NOTHING;
  // Undefined for several objects, which turns off the flags that make sense for a single one.
  const only = selected.length === 1 ? selected[0] : undefined;
  // The tests below also ask for a length above zero, since every() is true of an empty list: a
  // selection of fixed objects alone would otherwise count as all locked.
  const movable = selected.filter(({ type }) => !isFixedObjectType(type));
  const masks = possibleMasks(slide, objectIds);
  // Hiding is judged by the objects as they are seen in the step, while locks and masks go by the
  // slide itself.
  const hiding = toggleHiddenOperation({ ...slide, objects: seen }, objectIds);
  return {
    hasObjectSelection: true,
    hasTextObjectSelection: only?.type === 'text',
    selectionLinked: only !== undefined && 'link' in only && only.link !== undefined,
    canCopyStyle: selected.some((object) => copiedStyle(object) !== undefined),
    canUseAsMask: !readOnly && masks.length > 0,
    objectSelectionIsMask: masks.length > 0 && masks.every(isClipSource),
    canToggleObjectHidden: !readOnly && hiding.operation !== null,
    objectSelectionHidden: hiding.hidden,
    canToggleObjectLock: !readOnly && movable.length > 0,
    objectSelectionAllLocked: movable.length > 0 && movable.every((object) => isLockedItself(object, slide)),
    spaceObjectSelected: hasSpace(selected),
    ...(!readOnly && editStates(slide, selected, movable, inputs)),
  };
}

/** What only somebody can do who may edit the slide. */
function editStates(
  slide: ResolvedSlide,
  selected: readonly SlideObject[],
  movable: readonly SlideObject[],
  { objectIds, primaryObjectId, size, scope, generating, openId }: ObjectStateInputs,
): ObjectStates {
  const hierarchy = slideHierarchy(slide);
  // Grouping, ungrouping and freedom to edit are decided by these roots and not by each selected
  // object.
  const roots = hierarchy.selectionRoots(objectIds);
  // The set holds the objects themselves and no ids, so the lookups below work only with the same
  // objects that the hierarchy returns. The flag is asked of the hierarchy, whereas the lock flag
  // above asks each object for its own.
  const locked = new Set(selected.filter(({ id }) => hierarchy.hasFlag(id, 'locked')));
  // A locked object that is selected but isn't a root doesn't count here. It is still kept out of
  // the unlocked list.
  const isFree = roots.every((root) => !locked.has(root));
  // With no roots the callback never runs, so the assertion on the first one holds.
  const haveOneParent = roots.every((root) => groupOf(root) === groupOf(roots[0]!));
  // The one selected object, provided no lock is in the way. Commands for opening words, the
  // anchor point and converting a chart all rest on it.
  const onlyFree = selected.length === 1 && isFree ? selected[0] : undefined;
  // With nothing locked the same list serves again, which spares a pass over a large selection.
  const unlocked = locked.size === 0 ? movable : movable.filter((object) => !locked.has(object));
  // Locked and fixed objects have dropped out by now, so one locked object among several doesn't
  // block formatting of the others.
  const formatted = unlocked.filter(isFormattedObject);
  // Lists need words of the object's own, and tables are left out although they may be formatted.
  const listed = formatted.filter((object) => object.type !== 'table' && ownWords(object, slide) !== null);
  // Both arrange plans get the same input, with all objects of the slide and not only the selected
  // ones.
  const arranged = { objects: slide.objects, size, primaryId: primaryObjectId, generating };
  // Here a lock works in two ways. Grouping and ungrouping need every root to be free, while
  // formatting, pasting a style and resetting go ahead with the unlocked rest. Two free roots in
  // one group can be grouped; a single root can't, nor can a selection with a fixed object. The
  // object whose words are open is passed over for clearing styles and for removing lists.
  return {
    canEditTextSelection:
      onlyFree !== undefined &&
      hierarchy.isVisible(onlyFree.id) &&
      hasEditableWords(onlyFree) &&
      wordsRefusal(onlyFree, slide) === undefined,
    canReviseText: onlyFree !== undefined && ownWords(onlyFree, slide) !== null,
    canEditAnchorPoint: onlyFree !== undefined && draws(onlyFree.type, 'anchorPoint'),
    canEditLink: linkableObject(slide, objectIds) !== undefined,
    canFormatTexts: formatted.length > 0,
    canClearStyle: formatted.some((object) => object.id !== openId && hasGivenLook(object, slide)),
    canListTexts: listed.length > 0,
    canUnlistTexts: listed.some((object) => object.id !== openId && textList(object) !== 'none'),
    canGroupObjects: isFree && haveOneParent && roots.length > 1 && movable.length === selected.length,
    canUngroupObjects: isFree && roots.every(({ type }) => type === 'group'),
    arrangeCommands: usefulArrangements(arranged, objectIds),
    canFitObjectSelection: fitToSlidePlan(arranged, objectIds).refusal === undefined,
    canFlipObjects:
      flipRefusal(slide, objectIds, scope) === undefined && flipOperation(slide, objectIds, 'horizontal') !== null,
    canMergeShapes: mergeableShapes(slide, objectIds) !== null,
    canMaskWithSelection: maskPair(slide, objectIds) !== null,
    canPasteStyle: unlocked.some((object) => object.type === 'group' || copiedStyle(object) !== undefined),
    canConvertChart: onlyFree?.type === 'chart',
    canResetToLayout: resetOperation(slide, idsOf(unlocked)) !== null,
  };
}
