/**
 * Texts that an author has placed himself don't follow a theme, and neither do those in layouts that came from elsewhere.
 * When the presentation gets a language that begins on the other side, those that are written in it already are read from
 * there, too.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { writtenDirection } from '@velmora/core/base/text/writing-direction';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';

export interface LanguageChange {
  readonly before: string | undefined;
  readonly locale: string;
  /** Whether the layout follows the language. */
  readonly follows: (layout: string) => boolean;
}

export function turnedWords(
  slides: readonly ResolvedSlide[],
  { before, locale, follows }: LanguageChange,
): readonly OperationRecord[] {
  const isRightToLeft = isRightToLeftLocale(locale);
  if (isRightToLeft === isRightToLeftLocale(before)) return [];
  const value = isRightToLeft ? 'rtl' : 'ltr';
  return slides.flatMap(({ id: slideId, layout, objects, provenance }) => {
    const isLeft = layout !== undefined && !follows(layout);
    const hierarchy = new ObjectHierarchy(objects);
    return objects.flatMap((object): OperationRecord[] => {
      const { id: objectId, type, text = '' } = object;
      const { level, overridden } = ownEntry(provenance.objects, objectId) ?? {};
      const isMeant = level === 'slide' || (isLeft && overridden?.includes('text') === true);
      if (!isMeant || (type !== 'text' && type !== 'shape') || hierarchy.hasFlag(objectId, 'locked')) return [];
      const { textDirection = 'ltr' } = object;
      const paragraphs = textSourceBlocks(drawnSemanticTree(text)).map((block) => block.text);
      if (textDirection === value || writtenDirection(paragraphs) !== value) return [];
      return [{ type: 'updateObjectProperties', slideId, objectId, changes: [{ property: 'textDirection', value }] }];
    });
  });
}
