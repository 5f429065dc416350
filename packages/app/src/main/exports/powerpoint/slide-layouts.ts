/**
 * Layouts made of what a theme shows behind the objects of its slides. PowerPoint keeps that on layouts, where nobody
 * moves it by accident; slides on which it looks the same share one.
 */
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { masterObject } from '@velmora/core/scene/slide-facts';
import { BACKGROUND_FILL_NAME, BACKGROUND_PICTURE_NAME, objectShapeName } from './element-names.ts';
import { changeEvery, everyElement, printElement, type XmlElement } from './package/elements.ts';
import { relationKey } from './package/parts.ts';
import type { BuiltShape, BuiltSlide } from './slide-records.ts';

export class SlideLayouts {
  /** The shapes of each layout after the first, from back to front. */
  readonly shapes: (readonly XmlElement[])[] = [];
  readonly #numbers = new Map<string, number>();

  /**
   * The number of the layout with these shapes, from 1.
   *
   * @param lifted what the layout shows; the first layout shows nothing
   */
  numberOf(lifted: readonly XmlElement[]): number {
    if (lifted.length === 0) return 1;
    const key = lifted.map(shapeKey).join('');
    const known = this.#numbers.get(key);
    if (known !== undefined) return known;
    const number = this.shapes.push(lifted) + 1;
    this.#numbers.set(key, number);
    return number;
  }
}

const FIELDS: ReadonlySet<string> = new Set(['a:fld']);

/** Equal for shapes that differ in nothing but their own numbers and that of their slide. */
function shapeKey(shape: XmlElement): string {
  const unnumbered = changeEvery(shape, FIELDS, (field) => ({
    ...field,
    children: field.children.filter((child) => typeof child !== 'string' && child.name !== 'a:t'),
  }));
  return printElement(unnumbered, { relation: relationKey, shape: () => 0 });
}

/**
 * How many of the lowest shapes the slide's layout takes: those of the master that stay as they are, with the background
 * that lies under them. A background alone stays on its slide.
 *
 * @param animated the ids of the objects that come, leave or move
 */
export function liftedShapeCount(
  shapes: readonly BuiltShape[],
  { joined: { slide }, scene }: BuiltSlide,
  animated: ReadonlySet<string>,
): number {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const master = new Map(
    scene.nodes
      .filter(({ id }) => masterObject(slide, id) && hierarchy.ancestorChain(id).length === 0 && !animated.has(id))
      .map((node) => [objectShapeName(node.id), node]),
  );
  const grounds = [BACKGROUND_FILL_NAME, BACKGROUND_PICTURE_NAME];
  const end = shapes.findIndex(({ name, element }) => {
    const node = master.get(name);
    return !grounds.includes(name) && !(node && belongsOnLayout(element, node));
  });
  const lowest = end < 0 ? shapes : shapes.slice(0, end);
  return lowest.some(({ name }) => master.has(name)) ? lowest.length : 0;
}

/** What only works on a slide itself: links, films, sounds and its title. */
const OWN_TO_SLIDES = ['a:hlinkClick', 'a:audioFile', 'a:videoFile', 'p:ph'];

function belongsOnLayout(shape: XmlElement, node: SceneNode): boolean {
  if (shape.name !== 'p:sp' && shape.name !== 'p:pic') return false;
  const names = new Set(Array.from(everyElement(shape), ({ name }) => name));
  // Behind a skipped slide, which PowerPoint counts, numbers are plain words, and each slide has its own.
  const isOwnNumber = node.type === 'text' && node.fields?.['slide-number'] && !names.has('a:fld');
  return !isOwnNumber && !OWN_TO_SLIDES.some((name) => names.has(name));
}
