/** What the ends of a line hold on to. With a pointer they are dragged there. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { freedLineEnds, type LineEndName } from '@velmora/core/edits/line-ends';
import { sceneAtRest } from '@velmora/core/edits/drawn-scene';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { isAttachedLineEnd } from '@velmora/core/objects/geometry/line-ends';
import { standingPlane } from '@velmora/core/objects/geometry/standing-planes';
import type { LineEnd } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { takesNoLine } from '../../canvas/gestures/place.ts';
import { holdsLines } from '../../plans/new-objects.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { isLockedItself } from '../../state/shown-objects.ts';
import { useInspector } from '../frame/context.ts';
import { shownFieldTexts } from '../frame/head.ts';
import { useIsBase } from '../moment/base-only.tsx';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';

/**
 * Gives each end of the selected line its own menu of objects to attach to, with a choice for
 * none. Both rows read the selection through useRowFact, and each is told the opposite end so that
 * the object held there isn't offered again. A choice becomes a transformObjects operation on this
 * one end: an object id attaches it with side 'auto', while none asks freedEnd for a free end to
 * put in its place. The menus appear on the base only.
 */
export function LineHoldRows() {
  const isBase = useIsBase();
  if (!isBase) return null; // steps leave the ends where they hold on
  return (
    <>
      <LineHoldRow end="start" other="end" />
      <LineHoldRow end="end" other="start" />
    </>
  );
}

function LineHoldRow({ end, other }: { readonly end: LineEndName; readonly other: LineEndName }) {
  const { onEdit } = useInspector();
  const words = text.inspector.arrange.connection[`${end}Object`];
  const fields = useRuntime(shownFieldTexts);
  // Without a slide, or when the first object isn't a line, the row stands aside with NOT_SHOWN,
  // so the code below can rely on an id.
  const { id, held, candidates } = useRowFact(({ objects: [line], slide }) => {
    if (line?.type !== 'line' || !slide) return NOT_SHOWN;
    // A free end gives undefined, which equals no object's id, so a free opposite end rules
    // nothing out.
    const [here, there] = [line[end], line[other]].map(heldObject);
    const isFlat = standingPlane(slideHierarchy(slide), line.id) === undefined;
    const holds = holdsLines(slide, takesNoLine());
    // A locked object whose provenance level is 'slide' can still be chosen. One without a
    // provenance entry counts as artwork once it is locked.
    const isArtwork = (object: SlideObject) =>
      isLockedItself(object, slide) && ownEntry(slide.provenance.objects, object.id)?.level !== 'slide';
    // The object held now stays in the list even if it fails the other tests, as otherwise the
    // menu's value would have no option. A line that stands in a plane gets no further candidates.
    const targets = slide.objects.filter(
      (object) => object.id === here || (isFlat && object.id !== there && holds(object.id) && !isArtwork(object)),
    );
    const candidates = targets.map((object) => ({ value: object.id, label: objectDisplayName(object, fields) }));
    return { id: line.id, held: here, candidates };
  });
  const hold = (objectId: string) =>
    onEdit((slide) => {
      // The free end is worked out from the slide passed to this callback, not from the one the
      // menu was drawn with. If the line is gone from it, there is no place and no operation.
      const place = objectId === NONE_OPTION ? freedEnd(slide, id, end) : ({ object: objectId, side: 'auto' } as const);
      if (!place) return null;
      return { type: 'transformObjects', slideId: slide.id, transforms: [{ objectId: id, [end]: place }] };
    });
  return (
    <SelectRow<string>
      {...words}
      value={held ?? NONE_OPTION}
      options={[
        { value: NONE_OPTION, label: text.inspector.words.none },
        ...candidates.map((candidate) => ({ ...candidate, authored: true })),
      ]}
      onChange={(chosen) => void hold(chosen)}
    />
  );
}

const heldObject = (end: LineEnd): string | undefined => (isAttachedLineEnd(end) ? end.object : undefined);

/** Where it meets its object now. */
function freedEnd({ objects }: ResolvedSlide, lineId: string, end: LineEndName): LineEnd | undefined {
  // At most this one line is freed, but the scene is built from all objects, because the end's
  // place depends on the object it holds on to.
  const lines = objects.filter((object) => object.type === 'line').filter(({ id }) => id === lineId);
  return freedLineEnds(lines, sceneAtRest(objects)).get(lineId)?.[end];
}
