/** The sounds that play under the whole show. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Soundtrack } from '@velmora/core/presentation/file/records';
import { schemeAddress } from '@velmora/shell/addresses';
import { Pause, Play } from 'lucide';
import { type DragEvent, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { Icon } from '../../../../kit/controls/icon.tsx';
import { SwitchRow } from '../../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../../kit/controls/section.tsx';
import { editorSessions } from '../../../../kit/editor-sessions.ts';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { fromPercent, toPercent } from '../../../../kit/fields/percent.ts';
import { isRuntimeReadOnly } from '../../../../session/runtime-state.ts';
import { holdsFiles, takeDropped, type TakeFiles } from '../../../commands/media-drag.ts';
import { takeBackImports } from '../../../commands/media-files.ts';
import { bringingIn, tellRefused } from '../../../commands/place-media.ts';
import { soundtrackWithFiles, soundtrackWithMovedFiles, soundtrackWithoutFiles } from '../../../plans/soundtrack.ts';
import { mediaBridge, runtimeNow, useRuntime } from '../../../state/editor-page.ts';
import { useInspector } from '../../frame/context.ts';
import { rowBounds } from '../../rows/row-units.ts';
import { TextButton } from '../../rows/text-button.tsx';
import { changeSetting, useSetting } from '../setting-edits.ts';
import { SoundtrackFiles } from './soundtrack-files.tsx';
import { SoundtrackPreview } from './soundtrack-preview.ts';

/**
 * Without a soundtrack there is only a button, in an area that also accepts dropped sounds. The
 * first files added create the setting, and the full rows take its place.
 */
export function SoundtrackSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, choose } = text.soundtrack;
  const soundtrack = useSetting('soundtrack');
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      {soundtrack ? (
        <SoundtrackRows soundtrack={soundtrack} />
      ) : (
        <div className="scene-inspector-stack" onDragOver={takeOver} onDrop={takeFirst}>
          <TextButton {...choose} onPress={() => void chooseFiles()} />
        </div>
      )}
    </InspectorSection>
  );
}

function SoundtrackRows({ soundtrack }: { readonly soundtrack: Soundtrack }) {
  const words = text.soundtrack;
  const readOnly = useRuntime(isRuntimeReadOnly);
  const fileKey = useRuntime((state) => state.fileKey) ?? '';
  // An address is made of the file key of the open presentation and the path within it, for the
  // list and the preview alike.
  const sourceOf = (file: string) => schemeAddress('vq-file', fileKey, file);
  // A field that is missing means played once, at full volume and without fades.
  const { files, loop = false, volume = 1, fadeIn = 0, fadeOut = 0 } = soundtrack;
  // Made by the initializer, so the same preview lasts through all renders of these rows.
  const [preview] = useState(() => new SoundtrackPreview());
  // Runs after every render on purpose: the list of sources is a new array each time, and follow
  // itself finds out whether anything differs. An unrelated render therefore doesn't end the
  // playing.
  useEffect(() => preview.follow({ sources: files.map(sourceOf), loop, fadeIn, fadeOut }, volume));
  // Listens for the window losing the front from mount on; the function that open returns closes
  // the player on unmount.
  useEffect(() => preview.open(), [preview]);
  const playing = useStore(preview.state, (state) => state.playing);
  const playLabel = playing ? words.pause : words.play;
  // Edits go through change and so build on the soundtrack that stands at their turn. Looping is
  // switched off by dropping its key, not by writing false. The volume slider is heard through
  // previewVolume while it moves and written only on commit, where null counts as 100 percent.
  return (
    <>
      <SoundtrackFiles
        files={files}
        sourceOf={sourceOf}
        readOnly={readOnly}
        onRemove={(places) => change((current) => soundtrackWithoutFiles(current, places))}
        onMove={(places, to) => change((current) => soundtrackWithMovedFiles(current, places, to))}
        onDrop={(take, place) => void addFiles(take, place)}
      />
      <div className="scene-pair">
        <button
          type="button"
          className="button"
          data-info-title={playLabel}
          data-info={words.playInfo}
          onClick={preview.toggle}
        >
          <Icon of={playing ? Pause : Play} />
          {playLabel}
        </button>
        <TextButton {...words.add} onPress={() => void chooseFiles()} />
      </div>
      <SwitchRow
        {...words.loop}
        checked={loop}
        onChange={(loops) =>
          change(({ loop: _before, ...current }) => ({ ...current, ...(loops && { loop: true as const }) }))
        }
      />
      <NumberField
        {...words.volume}
        value={toPercent(volume)}
        defaultValue={100}
        authored={volume !== 1}
        unit="%"
        digits={2}
        min={0}
        max={100}
        slider
        onPreview={(percent) => preview.previewVolume(percent === null ? null : fromPercent(percent))}
        onCommit={(percent) => change((current) => ({ ...current, volume: fromPercent(percent ?? 100) }))}
      />
      <FadeRow name="fadeIn" seconds={fadeIn} />
      <FadeRow name="fadeOut" seconds={fadeOut} />
      <TextButton {...words.remove} onPress={() => void changeSetting('soundtrack', () => null)} />
    </>
  );
}

/**
 * Both fades use this row, and name picks the words, the bounds and the field that is written. A
 * null on commit is stored as 0, and dragging covers 0 to 10 seconds.
 */
function FadeRow({ name, seconds }: { readonly name: 'fadeIn' | 'fadeOut'; readonly seconds: number }) {
  const { label, ariaLabel, info } = text.mediaFade[name];
  return (
    <NumberField
      label={label}
      ariaLabel={ariaLabel('soundtrack')}
      info={info}
      value={seconds}
      defaultValue={0}
      authored={seconds !== 0}
      unit="s"
      digits={2}
      step={0.1}
      {...rowBounds(name, ['audio'])}
      dragRange={{ min: 0, max: 10 }}
      onCommit={(value) => change((current) => ({ ...current, [name]: value ?? 0 }))}
    />
  );
}

/**
 * If the soundtrack has been taken away before the edit's turn, current is undefined and is
 * returned as it is, so nothing is written and update never sees a missing soundtrack. When update
 * returns null, the setting is taken away.
 */
const change = (update: (current: Soundtrack) => Soundtrack | null) =>
  changeSetting('soundtrack', (current) => current && update(current));

/**
 * The picker opens only when addFiles calls this function with the session's id. No place is
 * passed along, unlike for a drop on the list.
 */
const chooseFiles = () => addFiles((sessionId) => mediaBridge().pickMediaFiles({ sessionId, mediaType: 'audio' }));

/** Sounds that are dropped where there is no soundtrack yet make one. */
function takeOver(event: DragEvent): void {
  // Leaving the event alone refuses the drop here and lets outer handlers see it.
  if (isRuntimeReadOnly(runtimeNow()) || !holdsFiles(event.dataTransfer, 'audio')) return;
  event.preventDefault();
  event.stopPropagation();
}

function takeFirst(event: DragEvent): void {
  // Checked again at the drop, since the presentation may have become read-only during the drag.
  const take = isRuntimeReadOnly(runtimeNow()) ? null : takeDropped(event.dataTransfer, 'audio');
  if (!take) return;
  event.preventDefault();
  event.stopPropagation();
  void addFiles(take);
}

/** Takes files into the presentation, and those that can be heard into the soundtrack. */
async function addFiles(take: TakeFiles, place?: number): Promise<void> {
  const { snapshot } = runtimeNow();
  // Ends before anything is picked or imported when no presentation is there or prepareForChange
  // refuses.
  if (!snapshot || !editorSessions.prepareForChange()) return;
  // Kept from before the waiting, to be compared afterwards.
  const { sessionId } = snapshot;
  await bringingIn(async () => {
    const { files, refused } = await take(sessionId);
    tellRefused(refused);
    // Files that were taken in but aren't audio stay out of the soundtrack.
    const sounds = files.filter(({ type }) => type === 'audio');
    // Taking files may last a while. If another session is open by then, the paths would belong to
    // the wrong presentation, so nothing is written.
    if (runtimeNow().snapshot?.sessionId !== sessionId || sounds.length === 0) return;
    const added = sounds.map(({ file }) => file);
    // With no soundtrack yet, current is undefined and soundtrackWithFiles has to start one. The
    // edit is awaited so that takeBackImports runs only after it has been answered.
    await changeSetting('soundtrack', (current) => soundtrackWithFiles(current, added, place));
    await takeBackImports(sounds, sessionId);
  });
}
