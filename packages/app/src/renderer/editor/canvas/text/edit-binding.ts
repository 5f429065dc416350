/**
 * Words that the host hasn't drawn yet, in the slide that is painted: the box of the text that is being typed is as large
 * as its words already, and a text whose editor has closed goes on showing what was typed last.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject, TextNeed } from '@velmora/core/scene/resolution-types';
import { firstWordsDirection } from '@velmora/core/scene/words/first-words';
import type { DocumentMirror } from '../../../session/document-mirror.ts';
import { measureTextObjects } from '../../../slide-text/text-sizes.ts';
import { applyTextSizesToPlan, replanSlide } from '../../plans/plan-projection.ts';

interface TypedWords {
  readonly slideId: string;
  readonly isOpen: boolean;
  readonly size: TextNeed | undefined;
}

export class TextEditBinding {
  readonly #mirror: () => Pick<DocumentMirror, 'markdownFor' | 'isOwn'>;
  /** By object id: the text that is open, and those that were closed before they were drawn. */
  readonly #typed = new Map<string, TypedWords>();

  constructor(mirror: () => Pick<DocumentMirror, 'markdownFor' | 'isOwn'>) {
    this.#mirror = mirror;
  }

  opened(slideId: string, objectId: string): void {
    this.#typed.set(objectId, { slideId, isOpen: true, size: undefined });
  }

  /** Whether the words take another room than before. */
  measure(root: ParentNode, objectId: string): boolean {
    const typed = this.#typed.get(objectId);
    const size = ownEntry<TextNeed>(measureTextObjects(root, new Set([objectId])), objectId);
    if (!typed || !size || sameData(size, typed.size)) return false;
    this.#typed.set(objectId, { ...typed, size });
    return true;
  }

  /** As it was measured last: the very same as long as it is equal. */
  sizeOf(objectId: string): TextNeed | undefined {
    return this.#typed.get(objectId)?.size;
  }

  /** From now on the words are painted as they stand in the shared document. */
  closed(objectId: string): void {
    const typed = this.#typed.get(objectId);
    if (typed) this.#typed.set(objectId, { ...typed, isOpen: false });
  }

  /** The slide with all of this. What its drawing shows as it was typed is forgotten. */
  readonly over = (plan: AnimationScene, slideId: string): AnimationScene => {
    if (this.#typed.size === 0) return plan;
    this.#forgetDrawn(plan, slideId);
    const sizes = new Map<string, TextNeed>();
    const objects = plan.objects.map((object) => {
      const typed = this.#typed.get(object.id);
      if (!typed) return object;
      if (typed.size) sizes.set(object.id, typed.size);
      if (!typed.isOpen) return { ...object, text: this.#wordsOf(slideId, object.id) ?? '' };
      const isPlaceholder = !this.#mirror().isOwn({ slideId, objectId: object.id });
      return asEdited(isPlaceholder ? asBegun(object, plan.context.locale) : object);
    });
    const isSame = objects.every((object, index) => object === plan.objects[index]);
    return applyTextSizesToPlan(isSame ? plan : replanSlide(plan, { objects }), sizes);
  };

  #forgetDrawn(plan: AnimationScene, shown: string): void {
    const drawn = new Map(plan.objects.map((object) => [object.id, object.text ?? '']));
    for (const [id, { slideId, isOpen }] of this.#typed) {
      if (isOpen) continue; // its words change with every key, and reading all of them takes long
      const words = this.#wordsOf(slideId, id);
      if (slideId !== shown || words === null || drawn.get(id) === words) this.#typed.delete(id);
    }
  }

  #wordsOf(slideId: string, objectId: string): string | null {
    return this.#mirror().markdownFor({ slideId, objectId });
  }
}

/** Words on a path are edited in straight lines. */
function asEdited(object: SlideObject): SlideObject {
  if (object.type !== 'text' || !object.textPath) return object;
  const { textPath: _, ...straight } = object;
  return straight;
}

/** Until the first words of a placeholder are drawn. */
function asBegun(object: SlideObject, locale: string): SlideObject {
  const textDirection = firstWordsDirection(object, locale);
  return textDirection ? ({ ...object, textDirection } as SlideObject) : object;
}
