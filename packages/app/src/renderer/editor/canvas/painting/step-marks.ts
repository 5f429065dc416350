/**
 * Objects that have faded away at the moment of a step that the canvas shows. Nobody sees them there, so the pointer meets
 * what lies behind them; Layers still selects them.
 */
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { SceneDom } from '../../../slide-surface/scene-dom/scene-dom.ts';

const HIDDEN = 'data-vq-step-hidden';

export class StepMarks {
  #marked: ReadonlySet<HTMLElement> = new Set();

  /** @param objects as they are painted; none for a slide at rest, where everything can be met */
  mark(dom: SceneDom, objects: readonly ObjectRecord[]): void {
    const faded = fadedObjects(objects);
    const marked = new Set(faded.flatMap((id) => dom.element(`object:${id}`) ?? []));
    for (const element of this.#marked) if (!marked.has(element)) setMark(element, false);
    for (const element of marked) if (!this.#marked.has(element)) setMark(element, true);
    this.#marked = marked;
  }
}

function setMark(element: HTMLElement, isHidden: boolean): void {
  element.toggleAttribute(HIDDEN, isHidden);
  element.inert = isHidden;
}

/** Those in a group fade with it. */
function fadedObjects(objects: readonly ObjectRecord[]): readonly string[] {
  const faded = objects.filter((object) => 'opacity' in object && object.opacity === 0).map(({ id }) => id);
  if (faded.length === 0) return faded;
  return new ObjectHierarchy(objects).expand(faded).map(({ id }) => id);
}
