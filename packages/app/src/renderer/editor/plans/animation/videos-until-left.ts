/**
 * What a slide that leaves by itself does to its videos: it goes when its steps and its delay are over, and waits for no
 * video. Nothing on it tells that.
 */
import { animationOfSlide, slideClicks } from '@velmora/core/animation/show-animation';
import type { MediaTrim } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

export interface VideosUntilLeft {
  /** A click starts one of them, and the show stands still until then. */
  readonly areAwaited: boolean;
  readonly videos: readonly PlayedVideo[];
}

export interface PlayedVideo {
  readonly file: string;
  readonly scope?: SlideObject['scope'];
  readonly trim?: MediaTrim;
  /** How many seconds it has at least. */
  readonly room: number;
}

/** Nothing for a slide that waits for a click, and for one without videos. */
export function videosUntilLeft(slide: ResolvedSlide, isSelfPlaying: boolean): VideosUntilLeft | undefined {
  const { transition, objects } = slide;
  if (transition?.start !== 'automatically') return undefined;
  const videos = new Map(
    objects.flatMap((object) =>
      object.type === 'video' || object.type === 'web-video' ? [[object.id, object] as const] : [],
    ),
  );
  if (videos.size === 0) return undefined;
  const { autoStart = false } = animationOfSlide(slide);
  const starts = new Map<string, number>();
  for (const { id, startOn } of videos.values()) if (startOn === 'slide') starts.set(id, 0);
  let [now, areAwaited] = [0, false];
  for (const [index, { members, end }] of slideClicks(slide).entries()) {
    for (const { step, start } of members) {
      for (const { cue, time } of step.cues ?? []) {
        if (cue.type !== 'play' || !videos.has(cue.object)) continue;
        starts.set(cue.object, now + start + time);
        areAwaited ||= !isSelfPlaying && !(index === 0 && autoStart);
      }
    }
    now += end;
  }
  const leaves = now + (transition.delay ?? 0);
  const played = Array.from(videos.values()).flatMap((object): PlayedVideo[] => {
    const start = starts.get(object.id);
    if (object.type !== 'video' || object.file === undefined || object.loop || start === undefined) return [];
    const { file, scope, mediaTrim: trim } = object;
    return [{ file, ...(scope && { scope }), ...(trim && { trim }), room: leaves - start }];
  });
  return { areAwaited, videos: played };
}

/** Whether the video, which is so many seconds long, is still playing when its slide leaves. */
export function isCutOff({ trim, room }: PlayedVideo, length: number): boolean {
  return Math.min(trim?.end ?? length, length) - (trim?.start ?? 0) > room;
}
