/** Tells beside “Automatically” what a slide that leaves by itself does to its videos, and how they play to their end. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useEffect, useState } from 'react';
import type { RuntimeState } from '../../../session/runtime-state.ts';
import { followMediaLength } from '../../controls/media-length.ts';
import { isCutOff, type PlayedVideo, videosUntilLeft } from '../../plans/animation/videos-until-left.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { mediaAddress } from '../../state/media-address.ts';

/**
 * Shows a note when a slide that leaves by itself waits for its videos or cuts one off. The slides
 * come from the caller's function, and videosUntilLeft gives the videos of each. Whether they are
 * awaited is known at once, but whether one is cut off depends on its length, so useAreCutOff
 * reads the lengths in turn and the note may appear later.
 */
type AddressedVideo = PlayedVideo & { readonly source: string };

/** @param of the slides that the setting is for */
export function VideosNote({ of }: { readonly of: (state: RuntimeState) => readonly ResolvedSlide[] }) {
  const { areAwaited, isSelfPlaying, videos } = useRuntimeData((state) => {
    const plays = state.snapshot?.document.presentation.selfPlaying !== undefined;
    // Skipped slides are passed over, and so are those for which videosUntilLeft gives nothing.
    const left = of(state).flatMap((slide) => (slide.skipped ? [] : (videosUntilLeft(slide, plays) ?? [])));
    return {
      isSelfPlaying: plays,
      areAwaited: left.some((each) => each.areAwaited),
      videos: left.flatMap((each) =>
        each.videos.flatMap((video): AddressedVideo[] => {
          // Without an address a video's length can't be read, so such a video is left out of the
          // search. It still counts for areAwaited, which is taken from the unfiltered list.
          const source = mediaAddress({ file: video.file, ...(video.scope && { scope: video.scope }) }, state);
          return source === null ? [] : [{ ...video, source }];
        }),
      ),
    };
  });
  const areCutOff = useAreCutOff(videos);
  if (!areAwaited && !areCutOff) return null;
  const { awaited, cutOff, whole } = text.transitions.videos;
  return (
    <p className="muted" role="status">
      {text.notices.sentences([...(areAwaited ? [awaited] : []), ...(areCutOff ? [cutOff] : []), whole(isSelfPlaying)])}
    </p>
  );
}

/** One after the other, until one is: a talk can have hundreds. */
function useAreCutOff(videos: readonly AddressedVideo[]): boolean {
  // Holds the list in which a cut-off video was found, not a boolean. When the videos change the
  // comparison below fails at once, so an old result is never shown for a new list.
  const [cut, setCut] = useState<readonly AddressedVideo[]>();
  useEffect(() => {
    // Ends the length that is being followed at present. The cleanup calls it through a closure,
    // so it reaches the latest one and not the first.
    let end = () => {};
    const look = (index: number): void => {
      const video = videos[index];
      if (!video) return;
      // A length of null, or a video that isn't cut off, moves the search on to the next index.
      // Past the last video it stops and the result stays false.
      end = followMediaLength('video', video.source, ({ duration }) => {
        end();
        if (duration !== null && isCutOff(video, duration)) setCut(videos);
        else look(index + 1);
      });
    };
    look(0);
    return () => end();
  }, [videos]);
  return cut === videos;
}
