/** A video of the web. How it plays is up to its page; the slide says when it starts. */
import './media-tab.css';
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { openWebVideo } from '../../commands/web-videos.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { DescriptionRows } from '../rows/description.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { AddPlayStep } from './add-play-step.tsx';
import { StartOnClickRow } from './playback.tsx';

/**
 * The label of the start row is the one that other media use, while its info is written for videos
 * of the web. The button passes on the id that was read here, so it opens the video that the tab
 * shows.
 */
export function WebVideoTab() {
  const { onPreparePanelChange } = useInspector();
  const { title, replace, playback, startOnClick } = text.inspector.webVideo;
  // The reader builds a new record each time, but useRowFact hands back the earlier one while the
  // data are equal. When the selection moves to something else, NOT_SHOWN keeps the last id and
  // address until the tab goes. A video without an address shows an empty one.
  const { id, address } = useRowFact(({ objects: [video] }) =>
    video?.type === 'web-video' ? { id: video.id, address: video.webVideo?.url ?? '' } : NOT_SHOWN,
  );
  return (
    <>
      <RowGroup>
        <div className="scene-text-row">
          <span>{title}</span>
          <span className="scene-web-video-address author-words">{address}</span>
        </div>
        <TextButton {...replace} onPress={() => openWebVideo(id)} />
        <DescriptionRows />
      </RowGroup>
      <InspectorSection title={playback} onPrepare={onPreparePanelChange}>
        <StartOnClickRow words={{ label: text.inspector.media.playback.startOnClick.label, info: startOnClick.info }} />
        <AddPlayStep />
      </InspectorSection>
    </>
  );
}
