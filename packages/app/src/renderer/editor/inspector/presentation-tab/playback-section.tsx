/** How a show goes on: by clicks or by itself, and what its presenter sees of the time. */
import { text } from '@velmora/core/interface/text/current-text';
import { LONGEST_DELAY } from '@velmora/core/objects/motion-defaults';
import type { SelfPlaying } from '@velmora/core/presentation/file/records';
import { DEFAULT_COUNTDOWN, defaultSelfPlaying, LONGEST_COUNTDOWN } from '@velmora/core/presentation/file/settings';
import { SelectRow, SwitchRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { useInspector } from '../frame/context.ts';
import { changeSetting, useSetting } from './setting-edits.ts';

/**
 * Neither choice is stored as a mode of its own: a show plays by itself when the selfPlaying
 * record exists, and time counts down when countdown is defined. Going back to 'normal' or
 * 'elapsed' deletes the value with all that was set in it, so choosing 'self' or 'remaining' again
 * starts from the defaults.
 */
export function PlaybackSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, presentationType: type, timer } = text.presentationSettings.playback;
  const selfPlaying = useSetting('selfPlaying');
  const countdown = useSetting('countdown');
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      <SelectRow
        label={type.label}
        info={type.info}
        infoKeys={type.rows}
        value={selfPlaying ? 'self' : 'normal'}
        options={[
          { value: 'normal', label: type.normal },
          { value: 'self', label: type.selfPlaying },
        ]}
        onChange={(next) => void changeSetting('selfPlaying', () => (next === 'self' ? defaultSelfPlaying : null))}
      />
      {selfPlaying && <SelfPlayingRows selfPlaying={selfPlaying} />}
      <SelectRow
        label={timer.label}
        info={timer.info}
        value={countdown === undefined ? 'elapsed' : 'remaining'}
        options={[
          { value: 'elapsed', label: timer.elapsed },
          { value: 'remaining', label: timer.remaining },
        ]}
        onChange={(next) => void changeSetting('countdown', () => (next === 'remaining' ? DEFAULT_COUNTDOWN : null))}
      />
      {countdown !== undefined && <CountdownRow countdown={countdown} />}
    </InspectorSection>
  );
}

const MINUTE = 60;

/** The author thinks in minutes, the file holds seconds. */
function CountdownRow({ countdown }: { readonly countdown: number }) {
  // Minutes are turned into whole seconds on commit, with one second as the least: 1.5 becomes 90,
  // while 0.004 gives 0.24, rounds to 0 and is lifted to 1. A null takes the setting away, after
  // which the section shows 'elapsed' and this row is gone. Dragging covers 1 to 480 minutes,
  // apart from the limits in min and max.
  return (
    <NumberField
      {...text.presentationSettings.playback.talkLength}
      value={countdown / MINUTE}
      defaultValue={DEFAULT_COUNTDOWN / MINUTE}
      authored
      resetValue={null}
      unit="min"
      digits={2}
      min={1 / MINUTE}
      max={LONGEST_COUNTDOWN / MINUTE}
      dragRange={{ min: 1, max: 480 }}
      onCommit={(minutes) =>
        changeSetting('countdown', () => (minutes === null ? null : Math.max(1, Math.round(minutes * MINUTE))))
      }
    />
  );
}

function SelfPlayingRows({ selfPlaying }: { readonly selfPlaying: SelfPlaying }) {
  const words = text.presentationSettings.playback;
  // Both delays share this row and its limits from 0 to LONGEST_DELAY; longestDrag narrows only
  // the range for dragging. The commit spreads the record that stands at the edit's turn, so a
  // change of the other delay isn't overwritten, and a null value puts the default back.
  const delayRow = (name: 'slideDelay' | 'clickDelay', longestDrag: number) => (
    <NumberField
      {...words[name]}
      value={selfPlaying[name]}
      defaultValue={defaultSelfPlaying[name]}
      authored={selfPlaying[name] !== defaultSelfPlaying[name]}
      unit="s"
      digits={2}
      step={0.5}
      min={0}
      max={LONGEST_DELAY}
      dragRange={{ min: 0, max: longestDrag }}
      onCommit={(value) =>
        changeSetting('selfPlaying', (current) => current && { ...current, [name]: value ?? defaultSelfPlaying[name] })
      }
    />
  );
  return (
    <>
      {delayRow('slideDelay', 30)}
      {delayRow('clickDelay', 10)}
      <SwitchRow
        {...words.loop}
        checked={selfPlaying.loop === 'repeat'}
        onChange={(loops) =>
          void changeSetting('selfPlaying', (current) => {
            // When the show has gone back to clicks in the meantime there is no record to change,
            // and undefined leaves it that way.
            if (!current) return undefined;
            // The record is built anew from its two delays, because repeating is switched off by
            // leaving the loop key out, not by a false. A further field of the record would have
            // to be carried over here too.
            const { slideDelay, clickDelay } = current;
            return { slideDelay, clickDelay, ...(loops && { loop: 'repeat' as const }) };
          })
        }
      />
    </>
  );
}
