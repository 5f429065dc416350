/**
 * Texts and tables whose words have got another look, or are others, before the host has drawn them so: a size that is
 * dragged in the inspector, an edit on its way. Their boxes are as large as these words in the very frame in which they
 * are painted.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { isMeasured, takesSameRoom } from '@velmora/core/scene/measure/measuring-boxes';
import type { SlideObject, TextNeed } from '@velmora/core/scene/resolution-types';
import { measureTextObjects } from '../../../slide-text/text-sizes.ts';
import { applyTextSizesToPlan } from '../../plans/plan-projection.ts';

interface MeasuredObject {
  readonly object: SlideObject;
  readonly need: TextNeed | undefined;
}

const NONE: ReadonlyMap<string, MeasuredObject> = new Map<string, MeasuredObject>();

export class TriedWords {
  /** By id: what was measured last, and of which record. */
  #measured = NONE;

  /** The plan in the sizes that are known; the very same one when there are none. */
  sized(plan: AnimationScene): AnimationScene {
    if (this.#measured.size === 0) return plan;
    const needs = plan.objects.flatMap((object) => {
      const need = this.#knownOf(object)?.need;
      return need ? [[object.id, need] as const] : [];
    });
    return needs.length > 0 ? applyTextSizesToPlan(plan, new Map(needs)) : plan;
  }

  /**
   * Measures what stands on the slide in another look than the host has drawn.
   *
   * @param open the text that is typed in: somebody else knows its size
   * @param placed objects whose frame is tried out
   * @returns whether anything is new
   */
  measure(
    plan: AnimationScene,
    drawn: AnimationScene,
    {
      slide,
      open,
      placed,
    }: { readonly slide: Element; readonly open: string | null; readonly placed: ReadonlySet<string | null> },
  ): boolean {
    const before = new Map(drawn.objects.map((object) => [object.id, object]));
    const tried = plan.objects.filter((object) => {
      const was = before.get(object.id);
      if (!was || was === object || object.id === open || !isMeasured(object)) return false;
      return placed.has(object.id) ? wrapsAnew(was, object) : !takesSameRoom(was, object);
    });
    const unknown = tried.filter((object) => !this.#knownOf(object));
    const needs = unknown.length > 0 ? measureTextObjects(slide, new Set(unknown.map(({ id }) => id))) : undefined;
    this.#measured =
      tried.length === 0
        ? NONE
        : new Map(
            tried.map((object) => {
              return [object.id, this.#knownOf(object) ?? { object, need: ownEntry<TextNeed>(needs, object.id) }];
            }),
          );
    return unknown.length > 0;
  }

  /** Other fonts have come: the same words take another room. Tells whether anything was known. */
  forget(): boolean {
    const isAny = this.#measured.size > 0;
    this.#measured = NONE;
    return isAny;
  }

  /** Each painting makes new records of what is tried out, though nothing of them has changed. */
  #knownOf(object: SlideObject): MeasuredObject | undefined {
    const known = this.#measured.get(object.id);
    const isAlike = known && widthOf(known.object) === widthOf(object) && takesSameRoom(known.object, object);
    return isAlike ? known : undefined;
  }
}

/** Only its width is another one, and its words don't decide about that. */
function wrapsAnew(was: SlideObject, object: SlideObject): boolean {
  if (!('frame' in was) || !('frame' in object) || (object.type === 'text' && grownSides(object).width)) return false;
  return was.frame.width !== object.frame.width && was.frame.height === object.frame.height;
}

const widthOf = (object: SlideObject): number | undefined => ('frame' in object ? object.frame.width : undefined);
