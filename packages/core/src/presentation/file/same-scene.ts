/** Slides and pages of themes, compared: the order in which they name their objects and texts is something they say. */
import { sameStrings } from '../../base/data/lists.ts';
import { sameData } from '../../base/data/plain-data.ts';
import type { ObjectEntries, SlideRecord } from './records.ts';

interface Scene {
  /** Own objects from back to front, among others in any order. */
  readonly objects: ObjectEntries;
  readonly text: Readonly<Record<string, string>>;
}

/** Whether both say the same, also about what lies in front and which text comes first. */
export function sameScene(a: Scene, b: Scene): boolean {
  if (a === b) return true;
  return sameOrder(a, b) && sameData(a, b);
}

/** What a comparison of plain data leaves out: whether both name their own objects and their texts in the same order. */
export function sameOrder(a: Scene, b: Scene): boolean {
  return sameStrings(Object.keys(a.text), Object.keys(b.text)) && sameStrings(ownObjectsIn(a), ownObjectsIn(b));
}

export function sameSlides(a: readonly SlideRecord[], b: readonly SlideRecord[]): boolean {
  return a.length === b.length && a.every((slide, index) => sameScene(slide, b[index]!));
}

function ownObjectsIn({ objects }: Scene): readonly string[] {
  return Object.keys(objects).filter((id) => objects[id]!.type === 'own');
}
