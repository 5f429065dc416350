/**
 * Between the shared document and the operations of the core, which turn records into records: what they are given, and
 * what is written of their outcome.
 */
import { type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { EditedSlide, SlideOutcome } from '@velmora/core/edits/edited-slide';
import { NO_ROTATION, WHOLE_FLAT_SCALE, WHOLE_SCALE } from '@velmora/core/objects/catalogue/spatial-values';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { animationWrites, writtenAnimation } from './animation-writes.ts';
import { ObjectPropertyWriter } from './property-writer.ts';
import type { SlideEditContext } from './slide-edit-context.ts';

export function editedSlideRecords(view: SlideEditContext): EditedSlide {
  const { master, themeDocument } = view.context.theme;
  const { defaultScale, textNeeds, objects } = view.materialized;
  return {
    ...(!themeDocument && { slideId: view.slideId }),
    defaultScale,
    ...(textNeeds && { textNeeds }),
    ...(master.textStyles && { textStyles: master.textStyles }),
    objects,
    animation: () => writtenAnimation(view),
  };
}

/** Stages whatever differs from before, and says whether anything does. */
export function stageOutcome(view: SlideEditContext, { objects, animation }: SlideOutcome): boolean {
  const writer = new ObjectPropertyWriter(view);
  for (const object of objects) {
    const before = view.hierarchy.get(object.id)!;
    if (object !== before) setDifference(writer, before, object);
  }
  if (animation) writer.push(...animationWrites(view, writtenAnimation(view), animation));
  return writer.stage();
}

function setDifference(writer: ObjectPropertyWriter, object: SlideObject, outcome: SlideObject): void {
  const { id } = object;
  const before: PlainRecord = { ...object };
  const after: PlainRecord = { ...outcome };
  for (const property of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const value = after[property];
    if (value === before[property]) continue;
    // Even a frame that is the same again counts: its author has seen the object there.
    if (property === 'frame') writer.setFrame(id, value as Frame);
    else if (!sameData(value, before[property])) {
      writer.setProperty(id, property, value ?? (writer.view.isInherited(id) ? unposed(object, property) : undefined));
    }
  }
}

/** An inherited object has to say that it isn't turned or scaled: without a value it follows its layout. */
function unposed(object: SlideObject, property: string): unknown {
  const isInSpace = isPresentationSpaceObject(object);
  if (property === 'scale') return isInSpace ? WHOLE_SCALE : WHOLE_FLAT_SCALE;
  return property === 'rotation' && isInSpace ? NO_ROTATION : undefined;
}
