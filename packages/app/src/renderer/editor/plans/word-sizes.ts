/** The room that the words of a slide take, by object id. */
import type { Rect } from '@velmora/core/base/paths/contours';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';

/** The ink is where the words of an object are within its frame: lines can end long before the frame does. */
export type WordSizes = Readonly<Record<string, TextNeed | (SlideSize & { readonly ink: Rect })>>;
