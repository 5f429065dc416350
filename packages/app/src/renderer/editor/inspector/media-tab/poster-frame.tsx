/** The moment of a video that its slide shows before it plays. It is chosen from the video itself. */
import { text } from '@velmora/core/interface/text/current-text';
import type { MediaTrim } from '@velmora/core/objects/records/property-values';
import { useEffect, useRef, useState } from 'react';
import type { MediaLength } from '../../controls/media-length.ts';
import { mediaBridge, runtimeNow } from '../../state/editor-page.ts';
import { InspectorTitle } from '../../../kit/controls/section.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { TextButton } from '../rows/text-button.tsx';

/**
 * Takes in what is known of the length. The duration can be null while it is unknown.
 */
export interface PosterFrameProps extends MediaLength {
  readonly source: string;
}

/**
 * The chooser is mounted when it is opened and unmounted when it closes. Cancelling therefore
 * needs no undoing: the time that was picked is state of the chooser and goes with it.
 */
export function PosterFrameRow(props: PosterFrameProps) {
  const words = text.posterFrame;
  const [isOpen, setOpen] = useState(false);
  if (isOpen) return <PosterFrameChooser {...props} onClose={() => setOpen(false)} />;
  return (
    <div className="scene-property-row" data-info-title={words.title} data-info={words.info}>
      <span>{words.title}</span>
      <TextButton label={words.choose} title={words.title} info={words.info} onPress={() => setOpen(true)} />
    </div>
  );
}

/**
 * Three times are kept apart: the stored one on the object, the picked one in time, and the one
 * under the slider in tried. The picture shows tried if there is one, else time, and nothing is
 * written to the object before Done.
 */
function PosterFrameChooser({
  source,
  duration,
  pictureless,
  onClose,
}: PosterFrameProps & { readonly onClose: () => void }) {
  const words = text.posterFrame;
  const { ids, value: stored } = useProperty<number>('posterTime');
  // The choice is limited to the part that plays. With a duration of 30 and a trim that has just a
  // start of 4, the slider runs from 4 to 30. While the end is null, the slider waits and the
  // field has no upper limit.
  const { start = 0, end = duration } = useProperty<MediaTrim>('mediaTrim').value ?? {};
  const edits = useRowEdits('posterTime', ids);
  // Read once on opening. A stored 0 is kept, as ?? passes over null and undefined alone.
  const [time, setTime] = useState(stored ?? start);
  const [tried, setTried] = useState<number | null>(null);
  const [isSaving, setSaving] = useState(false);
  const save = async () => {
    // An unchanged time closes without an edit. If none is stored, even the start differs from
    // undefined and is written.
    if (time === stored) {
      onClose();
      return;
    }
    setSaving(true);
    const result = await edits.set(time);
    setSaving(false);
    // The chooser stays open with its time unless the edit was applied, so the author can try
    // again or cancel.
    if ((result as { readonly status?: string } | null)?.status === 'applied') onClose();
  };
  return (
    <fieldset
      className="scene-inspector-lockable scene-poster-frame"
      aria-label={words.title}
      disabled={isSaving}
      data-info-reason={isSaving ? words.saving : undefined}
    >
      <InspectorTitle sub>{words.title}</InspectorTitle>
      {pictureless ? (
        <PosterStill source={source} time={tried ?? time} />
      ) : (
        <FrameAt source={source} time={tried ?? time} />
      )}
      <NumberField
        label={words.time.label}
        ariaLabel={words.time.ariaLabel}
        info={words.time.info}
        unit="s"
        digits={2}
        step={0.1}
        min={start}
        {...(end !== null && { max: Math.max(start, end), span: { min: start, max: Math.max(start, end) } })}
        slider={end === null ? 'waiting' : true}
        value={time}
        defaultValue={start}
        onPreview={setTried}
        onCommit={(seconds) => {
          // Dropping the tried time lets the picture follow the committed one. An emptied field
          // goes back to the start of the trim.
          setTried(null);
          setTime(seconds ?? start);
          return true;
        }}
      />
      <div className="scene-pair">
        <TextButton label={text.dialog.cancel} info={words.cancel.info} onPress={onClose} />
        <TextButton label={text.dialog.done} info={words.done.info} onPress={() => void save()} />
      </div>
    </fieldset>
  );
}

/**
 * For videos that the page can draw itself. Both effects run on mount in the order they stand in,
 * so the source is set before the time. A currentTime that is set before the metadata is there
 * serves as the place to start from.
 */
function FrameAt({ source, time }: { readonly source: string; readonly time: number }) {
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    const element = video.current!;
    element.src = source;
    return () => {
      element.removeAttribute('src');
      element.load(); // lets go of the file
    };
  }, [source]);
  useEffect(() => void (video.current!.currentTime = time), [time]);
  return <video ref={video} muted playsInline preload="auto" aria-label={text.posterFrame.preview} />;
}

/** The host draws one picture after the other. The last one stays until the next is there. */
function PosterStill({ source, time }: { readonly source: string; readonly time: number }) {
  // The time is kept with the address, so that it is known which moment the picture on screen
  // belongs to.
  const [still, setStill] = useState<{ readonly time: number; readonly address: string | null } | null>(null);
  // A ref, because the effect needs the value at once and a change of it should draw nothing.
  const isAsking = useRef(false);
  useEffect(() => {
    const { snapshot } = runtimeNow();
    // One request at a time. If the slider passes 1, 1.5 and 2 while the still for 1 is being
    // drawn, the later two are skipped here. When the first arrives, still changes, the effect
    // runs again and asks for 2; 1.5 is never drawn.
    if (isAsking.current || still?.time === time || !snapshot) return;
    isAsking.current = true;
    void mediaBridge()
      .movieStill({ sessionId: snapshot.sessionId, source, seconds: time })
      .catch(() => null)
      .then((address) => {
        // Has to be reset before still is set, or the effect which that sets off could find a
        // request still running and skip the newest time.
        isAsking.current = false;
        // A failure is stored as well, with null for its address. The time then counts as
        // answered, which keeps the effect from asking for it again and again; an empty box stands
        // there meanwhile.
        setStill({ time, address });
      });
  }, [source, time, still]);
  const { preview } = text.posterFrame;
  if (!still?.address) return <div className="scene-poster-still" role="img" aria-label={preview} />;
  return <img className="scene-poster-still" src={still.address} alt={preview} />;
}
