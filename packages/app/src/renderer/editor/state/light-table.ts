/** How the light table shows the slides, the same for all presentations. */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { keptSetting, rememberKeptSetting, useKeptSetting } from '../../kit/stored/stored-settings.ts';
import { editorUi, useEditorUi } from './editor-ui-store.ts';

const SIZE = 'velmora.lightTable.thumbnailSize';
const HIDES_SKIPPED = 'velmora.lightTable.hidesSkipped';

/** Widths in pixels. */
export const THUMBNAIL_SIZES = { min: 120, max: 480, step: 8 };
const FIRST_SIZE = 224;

export function useThumbnailSize(): readonly [number, (size: number) => void] {
  const kept = Number(useKeptSetting(SIZE)) || FIRST_SIZE;
  return [clamp(kept, THUMBNAIL_SIZES.min, THUMBNAIL_SIZES.max), (size) => rememberKeptSetting(SIZE, String(size))];
}

export const hideSkippedSlides = (hides: boolean): void => rememberKeptSetting(HIDES_SKIPPED, String(hides));

/** Only the light table leaves slides out: that is where the author sees why. */
export function useHidesSkipped(): boolean {
  const isHiding = useKeptSetting(HIDES_SKIPPED) === 'true';
  return useEditorUi((ui) => ui.lightTable) && isHiding;
}

export const isListed = ({ skipped }: ResolvedSlide): boolean =>
  !skipped || !editorUi().lightTable || keptSetting(HIDES_SKIPPED) !== 'true';
