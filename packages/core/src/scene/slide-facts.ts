/** Questions about a resolved slide that many ask. */
import { ownEntry } from '../base/data/plain-data.ts';
import { holdsWords } from '../objects/object-words.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import type { ResolvedSlide, SlideObject } from './resolution-types.ts';

/** The slide's own background, or the one that it inherits. */
export function shownBackground({
  background,
  inheritedBackground,
}: Pick<ResolvedSlide, 'background' | 'inheritedBackground'>): Background | undefined {
  return background ?? inheritedBackground;
}

/** Whether the object stands on the master. */
export function masterObject({ provenance }: Pick<ResolvedSlide, 'provenance'>, id: string): boolean {
  return ownEntry(provenance.objects, id)?.level === 'master';
}

/** A table or a chart that nobody has given any words yet. Only editors show its place. */
export function isUnfilledPlaceholder({ type, text }: SlideObject): boolean {
  return (type === 'table' || type === 'chart') && !holdsWords(text);
}
