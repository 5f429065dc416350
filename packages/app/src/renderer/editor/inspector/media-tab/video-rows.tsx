/*
 * Finds the shown video and its address, takes the length from that address, and hands this one
 * length to both the trim and the poster frame. Without an address that section is left out, while
 * playback stays. The poster row is keyed by id and address, so another video or another file
 * starts it afresh.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { useMediaLength } from '../../controls/media-length.ts';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { useInspector } from '../frame/context.ts';
import { PlaybackRows } from './playback.tsx';
import { PosterFrameRow } from './poster-frame.tsx';
import { useShownFile } from './shown-file.ts';
import { TrimRows } from './trim-rows.tsx';

/** Which part of a video plays, how, and what it shows before. */
export function VideoRows() {
  const { onPreparePanelChange } = useInspector();
  const { id, source } = useShownFile();
  const length = useMediaLength('video', source);
  return (
    <>
      {source !== null && (
        <InspectorSection title={text.mediaTrim.title} onPrepare={onPreparePanelChange}>
          <TrimRows kind="video" duration={length.duration} />
          <PosterFrameRow key={`${id} ${source}`} source={source} {...length} />
        </InspectorSection>
      )}
      <InspectorSection title={text.inspector.webVideo.playback} onPrepare={onPreparePanelChange}>
        <PlaybackRows kind="video" />
      </InspectorSection>
    </>
  );
}
