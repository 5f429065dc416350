/** How a video or a sound plays on its slide. */
import { text } from '@velmora/core/interface/text/current-text';
import { withoutPlaySteps } from '../../plans/animation/steps/added-cues.ts';
import { AddPlayStep } from './add-play-step.tsx';
import { SelectionNumberRow, SelectionSwitchRow } from '../rows/selection-rows.tsx';

export interface PlaybackRowsProps {
  readonly kind: 'video' | 'audio';
  /** Hears the volume while it is dragged, as a fraction. */
  readonly onVolume?: (volume: number | null) => void;
}

/** Where the sliders of the fades end, in seconds. Longer ones can be typed. */
const FADE_SPAN = { min: 0, max: 10 };

export function PlaybackRows({ kind, onVolume }: PlaybackRowsProps) {
  const { volume, loop, startOnClick } = kind === 'video' ? text.inspector.media.playback : text.audio;
  return (
    <>
      <SelectionNumberRow property="volume" words={volume} slider onPreview={onVolume} />
      {fadesOf(kind).map(({ property, words }) => (
        <SelectionNumberRow key={property} property={property} words={words} slider span={FADE_SPAN} />
      ))}
      <SelectionSwitchRow property="loop" words={loop} values={['repeat', undefined]} box />
      <StartOnClickRow words={startOnClick} />
      <AddPlayStep />
    </>
  );
}

function fadesOf(kind: 'video' | 'audio') {
  const { fadeIn, fadeOut, audioFadeIn, audioFadeOut } = text.mediaFade;
  if (kind === 'video') {
    return [
      { property: 'audioFadeIn', words: audioFadeIn },
      { property: 'audioFadeOut', words: audioFadeOut },
    ] as const;
  }
  return [
    { property: 'fadeIn', words: { ...fadeIn, ariaLabel: fadeIn.ariaLabel('audio') } },
    { property: 'fadeOut', words: { ...fadeOut, ariaLabel: fadeOut.ariaLabel('audio') } },
  ] as const;
}

/** Otherwise it starts with its slide, and a step that only started it would make a click do nothing. */
export function StartOnClickRow({ words }: { readonly words: { readonly label: string; readonly info: string } }) {
  return (
    <SelectionSwitchRow property="startOn" words={words} values={[undefined, 'slide']} alsoOff={withoutPlaySteps} box />
  );
}
