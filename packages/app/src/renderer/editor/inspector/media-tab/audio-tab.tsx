/** A sound on the slide: its file, which part of it plays, and how. */
import './media-tab.css';
import { text } from '@velmora/core/interface/text/current-text';
import { FastForward, Pause, Play, Rewind } from 'lucide';
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { MiddleCutName } from '../../../kit/controls/middle-cut.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { chooseMedia } from '../../commands/place-media.ts';
import { useMediaLength } from '../../controls/media-length.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { AudioPreview } from './audio-preview.ts';
import { PlaybackRows } from './playback.tsx';
import { useShownFile } from './shown-file.ts';
import { TrimRows } from './trim-rows.tsx';

/**
 * The tab gathers what the preview needs from two places: the address of the file from
 * useShownFile, and loop, volume, fades and trim from the selected object. One AudioPreview serves
 * both the transport buttons and the volume slider below, so a dragged volume is heard in the
 * sound that is already playing.
 */
export function AudioTab() {
  const { onPreparePanelChange } = useInspector();
  const { id, file, source } = useShownFile();
  // Unset properties get the values at which they have no effect: volume 1 and fades of 0 seconds.
  // The trim stays undefined when there is none.
  const sound = useRowFact(({ objects: [object] }) => {
    if (object?.type !== 'audio') return NOT_SHOWN;
    const { loop, volume = 1, fadeIn = 0, fadeOut = 0, mediaTrim } = object;
    return { loops: loop === 'repeat', volume, fadeIn, fadeOut, trim: mediaTrim };
  });
  // The initialiser runs on mount, so renders share one preview. Built in the render itself, each
  // render would start another audio element and lose the playing state.
  const [preview] = useState(() => new AudioPreview());
  // Without a dependency list this runs after each render, since the object passed is new every
  // time. That is cheap, because follow compares by content and returns at once when nothing
  // differs.
  useEffect(() => preview.follow({ source, ...sound }));
  // What open returns becomes the cleanup: when the tab goes, the window listeners are removed and
  // the preview follows silence, which pauses it and releases the file.
  useEffect(() => preview.open(), [preview]);
  const { duration } = useMediaLength('audio', source);
  const { replace, file: fileLabel } = text.audio;
  return (
    <>
      <RowGroup>
        <div className="scene-property-row">
          <span>{fileLabel}</span>
          <MiddleCutName name={file?.split('/').at(-1) ?? ''} />
        </div>
        <div className="scene-pair">
          <TextButton {...replace} onPress={() => void chooseMedia(id)} />
          <Transport preview={preview} />
        </div>
      </RowGroup>
      <InspectorSection title={text.mediaTrim.title} onPrepare={onPreparePanelChange}>
        <TrimRows kind="audio" duration={duration} />
      </InspectorSection>
      <InspectorSection title={text.inspector.webVideo.playback} onPrepare={onPreparePanelChange}>
        <PlaybackRows kind="audio" onVolume={preview.previewVolume} />
      </InspectorSection>
    </>
  );
}

/**
 * In seconds, for both directions.
 */
const SKIP = 5;

/**
 * The icon and label come from the store of the preview and not from the click, so they are also
 * right when the sound ends by itself or the window loses focus. Skipping back stops at the start
 * of the trim: at 6 s with a trim from 4 s, a step of -5 gives max(4, 1) = 4.
 */
function Transport({ preview }: { readonly preview: AudioPreview }) {
  const playing = useStore(preview.state, (state) => state.playing);
  const { rewind, fastForward, play, pause, playInfo } = text.audio;
  return (
    <div className="scene-audio-transport">
      <IconButton icon={Rewind} {...rewind} onClick={() => preview.skip(-SKIP)} />
      <IconButton
        icon={playing ? Pause : Play}
        label={playing ? pause : play}
        info={playInfo}
        onClick={preview.toggle}
      />
      <IconButton icon={FastForward} {...fastForward} onClick={() => preview.skip(SKIP)} />
    </div>
  );
}
