/** Questions about a resolved slide that many ask. */
import { isRecord, ownEntry } from '../base/data/plain-data.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import { camelCaseKey, kebabCaseKey } from '../base/text/keys.ts';
import { inThemeFile } from '../issues/issue-places.ts';
import { holdsWords } from '../objects/object-words.ts';
import type { Background } from '../objects/records/backgrounds.ts';
import { recordPlace, type FilePlace } from '../presentation/file/places.ts';
import { layoutFileName } from '../themes/names.ts';
import type { ResolvedSlide, SlideObject } from './resolution-types.ts';

/** The slide's own background, or the one that it inherits. */
export function shownBackground({
  background,
  inheritedBackground,
}: Pick<ResolvedSlide, 'background' | 'inheritedBackground'>): Background | undefined {
  return background ?? inheritedBackground;
}

/** Where a part of the shown background is written, such as `['image', 'file']`: by the slide, its layout or its master. */
export function slideBackgroundPlace(slide: ResolvedSlide, parts: readonly string[]): FilePlace | undefined {
  const shown: unknown = shownBackground(slide);
  const part = parts.reduce((value, key) => (isRecord(value) ? ownEntry(value, camelCaseKey(key)) : undefined), shown);
  if (part === undefined) return undefined;
  const at = ['background', ...parts.map(kebabCaseKey)];
  if (slide.background) return recordPlace(slide, at);
  const { layoutBackground } = slide.provenance;
  return { at, location: inThemeFile(layoutBackground ? layoutFileName(slide.layout ?? '') : MASTER_FILE) };
}

/** Whether the object stands on the master. */
export function masterObject({ provenance }: Pick<ResolvedSlide, 'provenance'>, id: string): boolean {
  return ownEntry(provenance.objects, id)?.level === 'master';
}

/** A table or a chart that nobody has given any words yet. Only editors show its place. */
export function isUnfilledPlaceholder({ type, text }: SlideObject): boolean {
  return (type === 'table' || type === 'chart') && !holdsWords(text);
}

/** A text that shows nothing. In editors a prompt may stand there. */
export function isEmptyText(object: SlideObject): boolean {
  return object.type === 'text' && !('fill' in object) && !holdsWords(object.text);
}
