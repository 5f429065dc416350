/** What a layout can take over from a slide: as it is for all slides, or as a place that each slide fills. */
import { isPlaceholderType, type ObjectType } from '../../objects/object-types.ts';

const ARTWORK: ReadonlySet<ObjectType> = new Set(['text', 'shape', 'path', 'icon', 'line', 'image', 'video']);

export interface PromotionKinds {
  readonly artwork: boolean;
  readonly placeholder: boolean;
}

export function promotionKinds(type: ObjectType): PromotionKinds {
  return { artwork: ARTWORK.has(type), placeholder: isPlaceholderType(type) };
}
