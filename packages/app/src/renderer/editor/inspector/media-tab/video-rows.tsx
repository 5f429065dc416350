import { text } from '@velmora/core/interface/text/current-text';
import { useMediaLength } from '../../controls/media-length.ts';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { useInspector } from '../frame/context.ts';
import { PlaybackRows } from './playback.tsx';
import { useShownFile } from './shown-file.ts';
import { TrimRows } from './trim-rows.tsx';

/** Which part of a video plays, and how. */
export function VideoRows() {
  const { onPreparePanelChange } = useInspector();
  const { source } = useShownFile();
  const duration = useMediaLength('video', source);
  return (
    <>
      {source !== null && (
        <InspectorSection title={text.mediaTrim.title} onPrepare={onPreparePanelChange}>
          <TrimRows kind="video" duration={duration} />
        </InspectorSection>
      )}
      <InspectorSection title={text.inspector.webVideo.playback} onPrepare={onPreparePanelChange}>
        <PlaybackRows kind="video" />
      </InspectorSection>
    </>
  );
}
