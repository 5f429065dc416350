/** What the rows and dialogs of a generated picture say of its slide and its presentation. */
import { holdsWords } from '@velmora/core/objects/object-words';
import { shownBackground } from '@velmora/core/scene/slide-facts';
import { offersCommand } from '../../commands/dispatch.ts';
import { showImageStyle } from '../../commands/views.ts';
import { slideFillBackground } from '../../plans/slide-fill.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useSetting } from '../presentation-tab/setting-edits.ts';
import { useColors } from '../rows/paint.tsx';
import type { PictureSurroundings } from './dialogs.tsx';

export function usePictureSurroundings(style: 'imageStyle' | 'backgroundImageStyle'): PictureSurroundings {
  const inheritedStyle = useSetting(style);
  const { colorValues } = useColors();
  const background = useRowFact(({ slide }) => slide && shownBackground(slide));
  const hasWords = useRowFact(({ slide }) => slide?.objects.some(({ text }) => holdsWords(text)) ?? false);
  return {
    inheritedStyle,
    hasWords,
    background: slideFillBackground(background ?? undefined, { colorRoles: colorValues }),
  };
}

/** Leads to the style that all such pictures of the presentation have. Absent where nobody can set them. */
export const editStyle = (style: 'imageStyle' | 'backgroundImageStyle'): (() => void) | undefined =>
  offersCommand('generate-image') ? () => showImageStyle(style) : undefined;
