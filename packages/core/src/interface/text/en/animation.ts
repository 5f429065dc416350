/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import { inputRow } from '../entry-shapes.ts';
import { labelInSentence } from '../phrases.ts';
import { quote, quotedList, valueWithUnit } from './phrases.ts';

/**
 * Builds the messages without any platform words, so its text is the same on each system. Besides
 * plain labels it holds refusals, which name what blocks a change and mostly say where to go
 * instead. Names of objects, steps and effects go through `quote`, and property labels go through
 * `labelInSentence`. The longer refusals share their last sentence through `selectToChange` and
 * `convertToChange` below.
 */
export function animationText() {
  return {
    animation: {
      keyframe: {
        // Names what the button does at the playhead. Only 'here' means there is something to
        // remove; each other value of `where` means adding. `initial` is tested first because an
        // initial value is “set”, whereas a keyframe is “added”.
        action: (property: string, where: string, initial: boolean) => {
          if (initial) return `${where === 'here' ? 'Remove' : 'Set'} ${labelInSentence(property)} initial value`;
          return `${where === 'here' ? 'Remove' : 'Add'} ${labelInSentence(property)} keyframe`;
        },
        // Explains the action named above, and must branch on 'here' and `initial` in the same
        // way, or the title and its explanation would contradict each other. The property is
        // accepted but not used, as these sentences say “it” or “the keyframe” instead.
        info: (_property: string, where: string, initial: boolean) => {
          // For an initial value, 'elsewhere' and the remaining case read the same, so `where` is
          // split in two here and in three below.
          if (initial)
            return where === 'here' ? 'Remove the initial value.' : 'Use the current value before the first step.';
          if (where === 'here') return 'Remove the keyframe at the playhead.';
          // 'elsewhere' means the property already has keyframes at other times, so one more is
          // added. The last case is a property that isn’t animated yet, where the same click
          // starts the animation.
          return where === 'elsewhere'
            ? 'Add a keyframe at the playhead.'
            : 'Animate it from a keyframe at the playhead.';
        },
        constant: (property: string) =>
          `To edit ${labelInSentence(property)}, click “Done animating”. It stays the same on the whole slide.`,
        // Has no full stop, unlike its neighbors, so a caller that joins it to other sentences has
        // to supply one.
        effect: (property: string, step: string) =>
          `Can’t add ${labelInSentence(property)} keyframe because ${quote(step)} animates the object in this step`,
        // Needs three names: the property being animated, the effect, and the step that holds the
        // effect. The step is quoted first, and “that step” then refers back to it, so the order
        // of the two can’t be swapped without rewording.
        entrance: (property: string, effect: string, step: string) =>
          `Can’t animate ${labelInSentence(property)} before ${quote(step)} because the ${quote(effect)} effect in that step brings the object in`,
        base: {
          // Says what the control does from the base state: for an animated property it leads to
          // the animation, otherwise it selects “Before the first step”. That quoted label also
          // appears in the refusals below and should stay the same in each place.
          action: (property: string, animated: boolean) =>
            animated
              ? `Show where ${labelInSentence(property)} is animated`
              : `Select “Before the first step” for ${labelInSentence(property)}`,
          // `settable` matters only when `animated` is false, since the first branch returns
          // before it is read. An animated property gets the longer sentence because the
          // destination depends on whether it has an initial value.
          info: (animated: boolean, settable: boolean) => {
            if (animated)
              return 'Select “Before the first step” if the property has an initial value, or else the first step with a keyframe for it.';
            return settable
              ? 'Select “Before the first step”. Edit the property there to set its initial value.'
              : 'Select “Before the first step”.';
          },
        },
      },
      refusals: {
        slideChanged: 'Couldn’t make the change because the presentation or slide changed first.',
        objectUnavailable: 'The object is missing, hidden, or locked.',
        audioPosition: 'To edit audio position, click “Done animating”. Audio volume can be animated.',
        groupGeometry: 'The group has nothing visible to animate.',
        groupResize: 'Resize a group in proportion to scale it, or click “Done animating” to edit its size.',
        connectorAttachments: 'To edit connector attachments, click “Done animating”.',
        // Unlike `constant`, which says the property stays the same on the whole slide, this says
        // that the property can’t animate. Both lead to “Done animating”.
        notAnimated: (label: string) =>
          `To edit ${labelInSentence(label)}, click “Done animating”. This property doesn’t animate.`,
        // A `null` step means that the initial value, and not a step, decides what shows here. The
        // test is for `null`, so a step with an empty name still takes the second branch. The
        // place to select changes with it: “Before the first step” or the named step.
        keyedBefore: (property: string, step: string | null) =>
          step === null
            ? `This change wouldn’t show here because ${labelInSentence(property)} has an initial value. Select “Before the first step” to change it.`
            : `This change wouldn’t show here because ${quote(step)} animates ${labelInSentence(property)}. Select that step to change it.`,
        // The variant of `keyedBefore` for an object inside the selection: it names the member
        // whose animation hides the change. `locked` is the name of what must be unlocked first,
        // or `null` when nothing is in the way; it is passed on to the closing sentence.
        memberKeyedBefore: (property: string, member: string, step: string | null, locked: string | null) => {
          const why =
            step === null
              ? `the ${labelInSentence(property)} of ${quote(member)} has an initial value`
              : `${quote(step)} animates the ${labelInSentence(property)} of ${quote(member)}`;
          // Must follow the same `null` test as `why`. If the two differed, the sentence could
          // blame the initial value and then send the user to “that step”, which it hasn’t named.
          const place = step === null ? '“Before the first step”' : 'that step';
          return `This change wouldn’t show here because ${why}. ${selectToChange(place, member, locked)}`;
        },
        // An effect has no keyframes to edit, so the way out is to convert it, not merely to
        // select the step. That is why this ends with `convertToChange`, while the keyframe
        // refusals end with `selectToChange`.
        effectBefore: (property: string, member: string, step: string, effect: string, locked: string | null) =>
          `This change wouldn’t show here because the ${quote(effect)} effect in ${quote(step)} animates the ${labelInSentence(property)} of ${quote(member)}. ${convertToChange(member, locked)}`,
        // The counterpart of `keyedBefore` for a step further on: the change would show at first
        // and be replaced once that step has played. A later value belongs to a step, so there is
        // no `null` case.
        keyedLater: (property: string, step: string) =>
          `This change wouldn’t show after ${quote(step)} animates ${labelInSentence(property)}. Select that step to change it.`,
        // Passes the fixed words “that step” as the place, because the step has just been quoted
        // and, unlike in `memberKeyedBefore`, can’t be missing.
        memberKeyedLater: (property: string, member: string, step: string, locked: string | null) =>
          `This change wouldn’t show after ${quote(step)} animates the ${labelInSentence(property)} of ${quote(member)}. ${selectToChange('that step', member, locked)}`,
        // Takes the same arguments in the same order as `effectBefore`, four of them plain
        // strings. Swapping two of those compiles without complaint and shows up only in the
        // finished sentence.
        effectLater: (property: string, member: string, step: string, effect: string, locked: string | null) =>
          `This change wouldn’t show after the ${quote(effect)} effect in ${quote(step)} animates the ${labelInSentence(property)} of ${quote(member)}. ${convertToChange(member, locked)}`,
        // The object is named twice, so that the second sentence says exactly what to select.
        // There is no lock to mention here, as the function doesn’t take one.
        playedByEffect: (effect: string, object: string) =>
          `${quote(effect)} animates ${quote(object)} in this step. To animate ${quote(object)} with keyframes, select it, then choose “Convert to keyframes” on the Animate tab.`,
        // The object must be selected together with the later step, because the effect belongs to
        // that step and not to the current one.
        enteredLater: (effect: string, object: string, step: string) =>
          `${quote(object)} enters later with the ${quote(effect)} effect in ${quote(step)}. To change how it enters, select that step and ${quote(object)}, then choose “Convert to keyframes” on the Animate tab.`,
        removeInBase: (what: string) => `To remove ${labelInSentence(what)}, click “Done animating”.`,
        selectionMissing: 'The selection is missing, hidden, or locked.',
        selectionUnavailable: 'The selection is hidden or locked.',
        selectedStepRemoved: 'The selected step was removed.',
        timingChanged: 'Couldn’t make the change because the presentation or step changed first.',
        stepRemovedBeforeTiming: 'Couldn’t make the change because the step was removed.',
        nothingToLoop: 'This property has no keyframes in the step to loop.',
        loopNeedsKeyframes: 'A loop needs two keyframes at different times or a keyframe with a delay.',
        notLooping: 'This property doesn’t loop. Set “Loop” to “Repeat” or “Ping-pong” first.',
        keyframeChanged: 'Couldn’t make the change because a keyframe was removed or changed first.',
        exponentialScaleNeedsScale: 'Only scale keyframes can use “Exponential scale”.',
        // The label is inserted as given, without `quote` or `labelInSentence`, so the caller must
        // pass it in a form that fits after “of”. The time may already be formatted text; in both
        // cases `valueWithUnit` adds the seconds.
        keyframesClash: (label: string, time: number | string) =>
          `Two keyframes of ${label} would land at ${valueWithUnit(time, 's')}. Move them apart.`,
      },
      paste: {
        stepGone: 'A step the copied animation used is gone. Copy the animation again.',
        // Chooses between singular and plural for the noun, the verb and the pronoun at once,
        // which is why both sentences are written out in full. A count other than 1, including 0,
        // takes the plural.
        lockedOrHidden: (count: number) =>
          count === 1
            ? 'The selected object is locked or hidden. Unlock or show it to paste.'
            : 'The selected objects are locked or hidden. Unlock or show them to paste.',
        selectAnother: 'Select another object to paste the animation onto.',
        // The names go in as a list, and `quotedList` joins them, so the sentence works for one
        // object or several. An empty list would leave nothing after “onto”.
        cannotTake: (objects: readonly string[]) => `The copied animation can’t be pasted onto ${quotedList(objects)}.`,
        nothing: 'The copied animation has nothing to paste.',
      },
      motionPath: {
        noMove: 'No move of this object ends at this time.',
        noPosition: 'The object has no position to move in this step.',
        keyedApart:
          'The object’s axes don’t move together in this step. Put their keyframes at the same times. Give them the same “Interpolation”, “Delay”, and “Loop”.',
        takenOver:
          'The object’s axes can’t move together in this step because an earlier step on the same click also moves the object.',
      },
    },
    effects: {
      enter: {
        appear: 'Appear',
        fade: 'Fade in',
        rise: 'Rise in',
        scale: 'Scale in',
        blur: 'Blur in',
        draw: 'Draw',
        wipe: 'Wipe',
        grow: 'Grow',
        paragraphs: 'Paragraph by paragraph',
        words: 'Word by word',
        typewriter: 'Typewriter',
      },
      exit: {
        disappear: 'Disappear',
        fade: 'Fade out',
        sink: 'Sink out',
        scale: 'Scale out',
        blur: 'Blur out',
        paragraphs: 'Paragraph by paragraph',
        words: 'Word by word',
        typewriter: 'Typewriter',
      },
      emphasis: { pulse: 'Pulse', bounce: 'Bounce', blink: 'Blink', spin: 'Spin' },
      refusals: {
        cannotTake: (object: string) => `${quote(object)} can’t use this effect.`,
        alreadyHidden: (object: string) => `${quote(object)} is already hidden here.`,
        notVisible: (object: string) => `${quote(object)} isn’t visible here.`,
        // Two causes lead to the same invisible object, and the remedy differs: `hidden` means it
        // isn’t shown at all, while false means that its opacity is 0%. Each sentence names the
        // property that the effect leaves alone.
        staysInvisible: (object: string, hidden: boolean) =>
          hidden
            ? `${quote(object)} is hidden here. This effect doesn’t show it.`
            : `${quote(object)} has 0% opacity here. This effect doesn’t change its opacity.`,
        trimmedToNothing: (object: string) =>
          `${quote(object)} is trimmed to nothing here. This effect doesn’t change its trim.`,
        wipedToNothing: (object: string) =>
          `${quote(object)} is wiped to nothing here. This effect doesn’t change its wipe.`,
        // Refuses an entrance, which needs an object that isn’t there yet. Both ways out achieve
        // that: an exit before it, or a step where the object hasn’t appeared.
        alreadyVisible: (object: string) =>
          `${quote(object)} is already visible here. Add an exit first, or select an earlier step.`,
        noChange: (object: string) => `${quote(object)} wouldn’t change here.`,
        animatesLater: (object: string) =>
          `${quote(object)} already animates in a later step. Select that step to change it, or add the effect after that step.`,
        // An object already split one way can’t be split another way in the same direction.
        // `pieces` is printed as it is, so its three values double as English words: 'word' gives
        // “word by word”. `entering` sets the verb in both sentences and the name of the section.
        otherPieces: (object: string, step: string, pieces: 'paragraph' | 'word' | 'character', entering: boolean) => {
          // With 'word', true and a step named Intro, this says that the object already enters
          // word by word in that step. The second sentence then points to “Based on” under Enter;
          // with false it would say “exits” and Exit.
          const already = `${quote(object)} already ${entering ? 'enters' : 'exits'} ${pieces} by ${pieces} in ${quote(step)}.`;
          return `${already} To change how it ${entering ? 'enters' : 'exits'}, use “Based on” under ${entering ? 'Enter' : 'Exit'}.`;
        },
      },
    },
    transitions: {
      effects: {
        none: 'None',
        'cross-dissolve': 'Cross dissolve',
        'carry-over': 'Carry over',
        push: 'Push',
        scroll: 'Scroll',
        'move-in': 'Move in',
        reveal: 'Reveal',
        wipe: 'Wipe',
        zoom: 'Zoom',
        'fade-through-color': 'Fade through color',
      },
      direction: {
        label: 'Direction',
        left: 'Right to left',
        right: 'Left to right',
        up: 'Bottom to top',
        down: 'Top to bottom',
        info: 'Which way the transition travels across the screen.',
      },
      color: { label: 'Color', info: 'The color between slides.' },
      interpolation: {
        label: 'Interpolation',
        linear: 'Linear',
        easeIn: 'Ease in',
        easeOut: 'Ease out',
        easeInOut: 'Ease in and out',
        info: 'How the transition speeds up and slows down.',
        scrollInfo:
          'How the transition speeds up and slows down. When both slides’ cameras follow the same object on a spring, the slides move with the camera.',
      },
      match: {
        label: 'Match',
        object: 'By object',
        word: 'By word',
        character: 'By character',
        info: 'How text that is on both slides changes.',
        rows: [
          inputRow('By object', 'Dissolves changed text'),
          inputRow('By word', 'Moves shared words'),
          inputRow('By character', 'Moves shared letters'),
        ],
      },
      start: {
        label: 'Start transition',
        onClick: 'On click',
        automatically: 'Automatically',
        info: 'On click or by itself after the slide’s steps.',
        rows: [
          inputRow('On click', 'Waits for a click'),
          inputRow('Automatically', 'Plays after the steps and the delay'),
        ],
      },
      videos: {
        awaited: 'A video waits for a click, and the show with it.',
        cutOff: 'The slide leaves after the delay, even while a video plays.',
        // `isSelfPlaying` tells whether the presentation already runs by itself. If it does, “On
        // click” is enough; if not, the presentation type has to change as well, so the sentence
        // names both settings.
        whole: (isSelfPlaying: boolean) =>
          isSelfPlaying
            ? 'To play videos to the end, choose “On click”.'
            : 'To play videos by themselves and to the end, choose “On click” here and “Self-playing” in “Presentation type”.',
      },
      delay: {
        label: 'Delay',
        ariaLabel: 'Transition delay (s)',
        info: 'Time between the slide’s steps and the transition.',
      },
    },
    enter: {
      pieces: {
        paragraph: 'Paragraph',
        word: 'Word',
        character: 'Character',
        'character-and-space': 'Character and space',
      },
    },
  };
}

/**
 * Closes a refusal caused by keyframes. `place` goes in without quoting, so it must arrive as a
 * finished phrase, either “that step” or a label with its own quotation marks.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  // `locked` may name something other than `member`. With member Logo and locked Group 1, the
  // result says to unlock Group 1, then to select the place and Logo; without a lock it starts
  // directly with “Select”.
  if (locked === null) return `Select ${place} and ${quote(member)} to change it.`;
  return `Unlock ${quote(locked)}, then select ${place} and ${quote(member)} to change it.`;
}

/**
 * Closes a refusal caused by an effect. It takes no place, because its callers have both named a
 * step already and “that step” refers to it.
 */
function convertToChange(member: string, locked: string | null): string {
  // The fragment ends with a comma and a space so that “select” can follow it directly; with
  // nothing locked it is empty and the sentence closes up without a gap.
  const unlock = locked === null ? '' : `unlock ${quote(locked)}, `;
  return `To change it, ${unlock}select that step and ${quote(member)}, then choose “Convert to keyframes” on the Animate tab.`;
}
