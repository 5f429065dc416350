/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import { inputRow, commandRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Builds the texts under one timeline key. The functions join finished strings and do no
 * formatting or rounding, so a time must arrive with its unit. The one function that chooses
 * between wordings is the label of a graph handle. words supplies the casing, the Space key cap,
 * the secondary-click row text and the standard Delete label, all read once when the object is
 * built.
 */
export function timelineText(words: PlatformWords) {
  // Only the entries that act on a clip or an effect need menu casing here: Delete Clip, Convert
  // to Keyframes and Remove Effect. The label for deleting keyframes comes ready from
  // words.standard and goes through asWritten instead.
  const { menuCase } = englishCasing(words.mac);

  return {
    timeline: {
      label: 'Animation timeline',
      title: 'Timeline',
      preview: { label: 'Preview animation', info: 'Play the step on the canvas.' },
      stop: { label: 'Stop animation', info: 'Stop playing the step.' },
      goToStart: { label: 'Go to step start', info: 'Move the playhead to 0 s.' },
      playheadTime: { label: 'Playhead time', info: 'Type a time in seconds to move the playhead there.' },
      onlySelected: {
        label: 'Only show selected',
        info: 'Show only the selected objects’ rows.',
        nothingSelected: 'Select an object to show only its rows.',
      },
      timeOffset: {
        label: 'Time offset',
        info: 'Each object’s selected keyframes start this long after the previous object’s. The first object’s keyframes stay.',
      },
      close: { label: 'Close timeline', info: 'Hide the timeline. “Timeline” on the Animate tab shows it again.' },
      time: 'Time',
      playhead: {
        label: 'Animation playhead',
        title: 'Playhead',
        info: 'Drag to move through the step.',
        rows: [
          inputRow(['shift', 'drag'], 'Snap to keyframes'),
          inputRow('J', 'Previous keyframe'),
          inputRow('K', 'Next keyframe'),
          inputRow(words.keyCaps.space, 'Play or stop'),
        ],
      },
      // The time is placed mid-sentence with no unit added, so “2 s” gives “Loops from 2 s while
      // waiting”.
      loopsFrom: (time: string) => `Loops from ${time} while waiting`,
      loopNotPlaying: 'Not playing',
      stretch: {
        // side becomes the last word of the label, so it has to be a readable English word and not
        // an internal code. “start” gives “Stretch selection start”.
        handle: (side: string) => `Stretch selection ${side}`,
        title: 'Stretch selection',
        info: 'Drag to stretch the selected keyframes.',
      },
      keyframes: {
        title: 'Keyframes',
        info: 'Drag to select keyframes.',
        rows: [inputRow('Drag a selected keyframe', 'Move all selected keyframes')],
      },
      // Names a whole row of keyframes, so it takes no time. “Logo” and “opacity” give “Logo
      // opacity keyframes”. The property lands in the middle of the phrase, and its capitals are
      // left as the caller wrote them.
      track: (object: string, property: string) => `${object} ${property} keyframes`,
      keyframe: {
        // Carries the object’s name, which the title below leaves out, so keyframes of the same
        // property and time on two objects get different labels. “Logo”, “opacity” and “1.5 s”
        // give “Logo opacity, 1.5 s”.
        label: (object: string, property: string, time: string) => `${object} ${property}, ${time}`,
        // Both arguments are strings, so the compiler won’t notice if they are swapped. The
        // property comes first: “opacity at 1.5 s”.
        title: (property: string, time: string) => `${property} at ${time}`,
        // Leaves out object and time, so the heading is the same for each keyframe of a property,
        // for example “opacity keyframe”.
        infoTitle: (property: string) => `${property} keyframe`,
        info: 'Select the keyframe. The playhead moves to it.',
        rows: [commandRow('paste', 'Paste at the playhead'), inputRow(words.secondaryClickStart, 'Delete it')],
      },
      moveStart: {
        // The time here is when the move towards the keyframe starts, not the time of the keyframe
        // itself. The two differ when the keyframe has a delay, so passing the keyframe’s own time
        // would mislabel the handle.
        label: (object: string, property: string, time: string) => `${object} ${property}, move starts at ${time}`,
        // Takes only the time, again that of the start of the move. Object and property appear in
        // the label above.
        title: (time: string) => `Move starts at ${time}`,
        info: 'Drag to change when the move starts.',
      },
      empty: { selection: 'No animated properties in this selection', step: 'No animated properties yet' },
      cue: {
        // kind stands between the object and “at” with no words of its own around it, so it has to
        // read on from the object’s name. The three strings are in reading order, and a swap would
        // still compile.
        title: (object: string, kind: string, time: string) => `${object} ${kind} at ${time}`,
        info: 'Where media starts or a paragraph appears.',
      },
      clips: {
        label: 'Actions',
        // Quotes set the clip’s name off from the word “clip”, so a name of several words still
        // reads as one name.
        title: (name: string) => `“${name}” clip`,
        info: 'Select the clip and its model. The clip’s Action and timing are on the Animate tab.',
        rows: [
          inputRow('Drag', 'Move it in time'),
          commandRow('delete', 'Delete it'),
          inputRow(words.secondaryClickStart, 'Delete it'),
        ],
        // Here the name stands without quotes, since only the time follows it: “Walk” and “2 s”
        // give “Walk at 2 s”. The effect’s bar text has the same form, so the two kinds of bar
        // read alike.
        bar: (name: string, time: string) => `${name} at ${time}`,
        remove: menuCase('Delete Clip'),
      },
      effect: {
        // Follows the pattern of the clip title with “effect” as the noun, which keeps a clip and
        // an effect of the same name apart.
        title: (name: string) => `“${name}” effect`,
        info: 'Select the effect and its object.',
        rows: [
          inputRow('Drag its end', 'Change its duration'),
          inputRow(words.secondaryClickStart, 'Convert it to keyframes or remove it'),
        ],
        // Written separately from the clip’s bar text although the result has the same form. A
        // change of wording has to be made in both places to keep them alike.
        bar: (name: string, time: string) => `${name} at ${time}`,
        convert: menuCase('Convert to Keyframes'),
        remove: menuCase('Remove Effect'),
      },
      interpolation: {
        label: 'Interpolation',
        mixed: 'Mixed',
        severalInfo: 'How the values reach the selected keyframes.',
        discreteInfo: 'The value jumps at the keyframe because it can’t change gradually.',
        info: 'How the value reaches this keyframe.',
      },
      deleteKeyframes: { label: asWritten(words.standard.delete) },
      graph: {
        label: 'Graph',
        info: 'Show values as curves.',
        rows: [inputRow(['shift', 'drag'], 'Lock to one axis'), inputRow('Drag a handle', 'Shape the curve')],
        mode: {
          label: 'Graph shows',
          info: 'Value or speed.',
          rows: [inputRow('Value', 'Values over time'), inputRow('Speed', 'Speed over time')],
          value: 'Value',
          speed: 'Speed',
        },
        curves: 'Graphed properties',
        curve: { title: (name: string, detail: string) => `${name} (${detail})`, info: 'Graph this property alone.' },
        area: 'Animation graph',
        // Unlike the label of a keyframe in the rows, this one ends with the value, because
        // dragging in the graph changes value as well as time. “Logo”, “opacity”, “1.5 s” and
        // “40%” give “Logo opacity keyframe at 1.5 s, 40%”. All four are strings, so the order of
        // the arguments is what keeps the label right.
        keyframe: (object: string, property: string, time: string, value: string) =>
          `${object} ${property} keyframe at ${time}, ${value}`,
        keyframeInfo: 'Drag to change value and time.',
        keyframeRows: [
          inputRow(['shift', 'drag'], 'Lock to one axis'),
          inputRow(words.secondaryClickStart, 'Delete it'),
        ],
        handle: {
          // Index 0 is the outgoing handle, and any other index reads as incoming. The caller must
          // therefore number the handles in that order: “Opacity” with 1 gives “Opacity incoming
          // handle”.
          label: (name: string, index: number) => `${name} ${index === 0 ? 'outgoing' : 'incoming'} handle`,
          info: 'Drag to shape the curve.',
          // The handle at the start of a move has its own text and takes no index, so it must not
          // go through label above, which would call it outgoing or incoming.
          start: (name: string) => `${name} handle where the move starts`,
        },
        empty:
          'No property here has a number to graph. Color, fill, path, and visibility keyframes show only in the rows.',
      },
      keyframeValue: {
        label: 'Value',
        info: 'The value the property reaches at this keyframe.',
        severalInfo: 'Value of the selected keyframes.',
      },
      keyframeDelay: { label: 'Delay', info: 'Time before the move starts.' },
      keyframeTime: { label: 'Time', info: 'When the keyframe falls in the step, in seconds.' },
      loop: {
        label: 'Loop',
        info: 'What happens after the last keyframe.',
        rows: [inputRow('Repeat', 'Plays the keyframes again'), inputRow('Ping-pong', 'Plays them back and forth')],
        none: 'None',
        repeat: 'Repeat',
        pingPong: 'Ping-pong',
      },
      loopKeyframe: {
        label: 'Loop from this keyframe',
        info: 'Each loop starts at this keyframe, or where its move starts if it has a delay.',
      },
      exponentialScale: { label: 'Exponential scale', info: 'Zooms at an even rate.' },
      back: { label: 'Back', info: 'How far the move pulls back or overshoots.' },
      elasticAmplitude: {
        label: 'Amplitude',
        ariaLabel: 'Elastic amplitude',
        info: 'How far the move swings past the keyframe.',
      },
      period: {
        label: 'Period',
        placeholder: 'Fit',
        info: 'How long one swing lasts. Leave empty to fit the keyframe.',
      },
      bounciness: { label: 'Bounciness', info: 'How high each bounce rises.' },
      springDampingRatio: {
        label: 'Damping',
        info: 'At 100%, the spring doesn’t overshoot. With less damping, it overshoots more.',
      },
      response: {
        label: 'Response',
        placeholder: 'Fit',
        info: 'A shorter time springs faster. Leave empty to fit the keyframe.',
      },
    },
  };
}
