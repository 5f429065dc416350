/** Repeaters that draw no copies: of objects that can't be repeated, and on slides that have no room for more. */
import type { AuthorMessage } from '../../messages/message-record.ts';
import { MAX_DERIVED_OBJECTS, slideRepeaters } from '../../objects/geometry/derived-limit.ts';
import { repeaterOf, repeaterProblem } from '../../objects/geometry/repeaters.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide } from '../resolution-types.ts';
import { pushPlacedWarning, type CheckContext } from './placed-warnings.ts';

export function checkRepeaters(context: CheckContext, slide: ResolvedSlide): void {
  // The result of `repeaterOf` serves as the test, so an object without a repeater drops out and a
  // slide with none ends here, before a hierarchy is built.
  const repeated = slide.objects.filter(repeaterOf);
  if (repeated.length === 0) return;
  const warn = (object: ResolvedSlide['objects'][number], code: string, message: AuthorMessage) => {
    const place = propertyPlace(slide, object, 'repeater')?.place;
    pushPlacedWarning(context, code, message, place, { objectId: object.id, property: 'repeater' });
  };
  // Built from all objects of the slide, not just the repeated ones, as a problem is judged by
  // where an object stands among the others.
  const hierarchy = new ObjectHierarchy(slide.objects);
  for (const object of repeated) {
    const problem = repeaterProblem(hierarchy, object.id);
    if (problem) warn(object, 'ignored-key', problem);
  }
  // The limit is counted over the slide as a whole, so this runs once after the loop and not for
  // each object.
  for (const object of slideRepeaters(slide.objects).leftOut) {
    const values = { id: object.id, limit: MAX_DERIVED_OBJECTS };
    warn(object, 'object-count-limit', { code: 'scene.object-count-left-out', values });
  }
}
