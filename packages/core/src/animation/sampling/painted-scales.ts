import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { NO_CARRIED_SCALES, type CarriedScales } from './group-poses.ts';
import type { PlayedMoment, PlayedSlide } from './played-slide.ts';

export function carriedGroupScales(_o: readonly ObjectRecord[], _p: PlayedSlide, _at: PlayedMoment): CarriedScales {
  return NO_CARRIED_SCALES;
}
