/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import { inputRow, commandRow } from '../entry-shapes.ts';
import { quote, valueWithUnit } from './phrases.ts';

/**
 * Takes no platform words, so these strings are the same for each caller. Key names such as
 * “option” and “delete” are handed to inputRow and commandRow as plain strings instead of being
 * looked up here.
 */
export function stepsText() {
  // The groups follow a step through the interface: its place in the list, the header while it is
  // animated, the summary of what it does, its timing controls, and the refusals shown when a
  // change to it can’t be made.
  return {
    steps: {
      list: {
        label: 'Steps',
        start: {
          name: 'Before the first step',
          // Both variants open with the same sentence, and the editable one adds what edits do
          // here. Change that shared sentence in both places.
          info: (readOnly: boolean) =>
            readOnly
              ? 'Shows the slide as the audience first sees it.'
              : 'Shows the slide as the audience first sees it. Edits here set each object’s initial values.',
        },
        delete: 'Delete step',
        menu: { delete: 'Delete' },
        remove: {
          // Expects the step’s wording, not its number, and puts it in quotes so that a name
          // chosen by the user stands apart from the verb.
          label: (step: string) => `Delete ${quote(step)}`,
          info: 'Delete this step. Its objects stay on the slide.',
        },
        empty: 'No steps yet',
        // Noun, verb and possessive all change with the count: “1 step is hidden with its
        // objects”, but “2 steps are hidden with their objects”. Zero takes the plural form.
        hidden: (count: number) =>
          count === 1 ? '1 step is hidden with its objects' : `${count} steps are hidden with their objects`,
        unplayed: { title: 'Plays nothing', name: 'the step that plays nothing', info: 'The show skips this step.' },
        step: {
          // Capitalized for use on its own; the lowercase form below is for the middle of a
          // sentence. Pass a number that counts from 1, since it is printed unchanged.
          title: (number: number) => `Step ${number}`,
          // Step 3 reads “step 3” here and “Step 3” as a title. Mixing the two puts a stray
          // capital inside a sentence or a lowercase heading in the list.
          name: (number: number) => `step ${number}`,
          // A read-only presentation still lets the step be selected, so the hint only swaps
          // “edit” for “select” and doesn’t disappear.
          info: (readOnly: boolean) => (readOnly ? 'Click to select the step.' : 'Click to edit the step.'),
          rows: [
            inputRow(['option', '↑↓'], 'Move it'),
            inputRow('Double-click', 'Name it'),
            commandRow('delete', 'Delete it'),
          ],
        },
      },
      header: {
        // The state before the first step has no number, so it has its own fixed string next to
        // this one. Don’t pass 0 here to mean the start.
        animating: (number: number) => `Animating step ${number}`,
        animatingStart: 'Animating before the first step',
        note: 'Changes you make on the slide play in this step.',
        startNote: 'Changes you make on the slide set each object’s initial values.',
        doneAnimating: {
          title: 'Done animating',
          info: 'Go back to the whole slide. Changes you make there don’t animate.',
        },
        done: { title: 'Done', info: 'Go back to the whole slide.' },
      },
      summary: {
        pause: 'Pause',
        verbs: {
          appears: 'appears',
          disappears: 'disappears',
          rotates: 'rotates',
          scales: 'scales',
          comesIntoFocus: 'comes into focus',
          blurs: 'blurs',
          fadesIn: 'fades in',
          fadesOut: 'fades out',
          fades: 'fades',
          rises: 'rises',
          sinks: 'sinks',
          scalesIn: 'scales in',
          scalesOut: 'scales out',
          draws: 'draws',
          arrives: 'arrives',
          leaves: 'leaves',
          grows: 'grows',
          plays: 'plays',
          reveals: 'reveals',
          wipesIn: 'wipes in',
          wipesOut: 'wipes out',
          movesInDepth: 'moves in depth',
          morphs: 'morphs',
          changesColor: 'changes color',
          changes: 'changes',
          moves: 'moves',
          resizes: 'resizes',
          blinks: 'blinks',
          pulses: 'pulses',
          bounces: 'bounces',
          spins: 'spins',
        },
        // Lowercase, so it can stand as the name of a part in front of its verb, as in “paragraph
        // 2 fades in”.
        paragraph: (number: number) => `paragraph ${number}`,
        // Reads like the entries of verbs, in the third person, so it can be joined with them by
        // actions: “plays “Wave” and moves”.
        playsAction: (name: string) => `plays “${name}”`,
        // Puts “and” between all the verbs, with no commas: rises, blinks and spins become “rises
        // and blinks and spins”. One verb comes back alone, and an empty list gives an empty
        // string, so the caller must have at least one verb for the sentence to make sense.
        actions: (verbs: readonly string[]) => verbs.join(' and '),
        // Writes each part as its name followed by its action, in the order given. Semicolons
        // separate the parts because an action may itself contain “and”: “Title rises and blinks;
        // Chart fades in”. An empty list gives an empty string.
        parts: (parts: readonly { readonly name: string; readonly action: string }[]) =>
          parts.map(({ name, action }) => `${name} ${action}`).join('; '),
      },
      timing: {
        start: {
          label: 'Start',
          onClick: 'On click',
          withOthers: 'With the others',
          afterOthers: 'After the others',
          partInfo: 'When the selection plays.',
          partRows: [
            inputRow('On click', 'In its own step, on its own click'),
            inputRow('With the others', 'With the rest of the step'),
            inputRow('After the others', 'In its own step, after the rest ends'),
          ],
          withPrevious: 'With previous step',
          afterPrevious: 'After previous step',
          info: 'On click, with the previous step, or after it.',
          rows: [
            inputRow('With previous step', 'Delay counts from its start'),
            inputRow('After previous step', 'Delay counts from its end'),
          ],
          afterTransition: 'After transition',
          firstInfo: 'On click or after the transition.',
        },
        delay: {
          label: 'Delay',
          partInfo: 'How long the selection waits before it plays.',
          info: 'How long each selected step waits before it plays.',
        },
        duration: {
          label: 'Duration',
          partInfo: 'How long the selection plays.',
          info: 'How long each selected step plays. Each step’s keyframes and effects stretch to fit a new length.',
          keptInfo:
            'How long each selected step plays. A step keeps its length when the length is set by its Actions, when it only brings in paragraphs that use the “Duration” under “Enter” and ends as the last one arrives, or when the new length would change a locked object’s animation.',
          clipInfo: 'How long the Action takes to play once. The Action speeds up or slows down to fit.',
          paragraphs: 'Each paragraph uses the “Duration” under “Enter”.',
          instant:
            'Duration has nothing to stretch because everything the selection does in this step starts at one moment.',
          clips:
            'Each selected step’s length is set by its Actions. To change how fast an Action plays, select its clip and use “Clip scale”.',
          kept: 'Each selected step’s length is set by its Actions or by the “Duration” under “Enter”.',
        },
        alignToPath: { label: 'Align to path', info: 'Turn the object to face the way it moves.' },
        makeStraight: { label: 'Make straight', info: 'Move the object in straight lines between its keyframes.' },
        convertToKeyframes: {
          label: 'Convert to keyframes',
          info: 'Replace each effect with keyframes you can edit one by one. The slide plays as before.',
          // Explains why an effect can’t be converted yet: a later step holds the same object’s
          // entrance, and that one has to be converted first. The arguments are effect, object,
          // step, while the sentence names the object first. All three are strings, so the type
          // checker won’t notice a wrong order. The effect and step are those of the later
          // entrance, not of the effect the user tried to convert.
          entranceLater: (effect: string, object: string, step: string) =>
            `${quote(object)} enters later with the ${quote(effect)} effect in ${quote(step)}. Before you convert this effect, select that step and ${quote(object)}, then choose “Convert to keyframes”.`,
          // The counterpart for an exit, where a later effect brings the object back. It takes the
          // same arguments in the same order as entranceLater, and effect and step again describe
          // the entrance that must be converted first. The command quoted at the end has to match
          // the label of convertToKeyframes, or the user will look for a button that isn’t there.
          entranceAfter: (effect: string, object: string, step: string) =>
            `The ${quote(effect)} effect in ${quote(step)} brings ${quote(object)} back. Before you convert this exit, select that step and ${quote(object)}, then choose “Convert to keyframes”.`,
        },
        stagger: { label: 'Stagger', info: 'Time between one object starting and the next.' },
        order: {
          label: 'Order',
          custom: 'Custom',
          forward: 'Forward',
          backward: 'Backward',
          'center-to-ends': 'Center to ends',
          info: 'Which object starts first.',
        },
        wholeStep: 'Whole step',
        repeat: {
          label: 'Repeat',
          info: 'How many times the step plays.',
          increase: 'Play more times',
          decrease: 'Play fewer times',
          shared: 'This step can’t repeat. Another step plays on its click.',
        },
        loop: {
          label: 'Loop start',
          info: 'The step loops from this time to its end until the next click. Leave empty for no loop.',
          off: 'Off',
          paragraphs: 'This step can’t loop. It only reveals paragraphs.',
          // Describes a loop that is already stored but starts too late to play, so it offers the
          // way to remove it. The refusal loopPastEnd covers the attempt to set such a loop. The
          // time is in seconds, as a number or as text that is already formatted.
          pastEnd: (time: number | string) =>
            `The loop from ${valueWithUnit(time, 's')} doesn’t play. Clear the time to remove the loop.`,
        },
      },
      refusals: {
        startRemoved: 'This step was removed before its start could change.',
        // The start must lie before the end, not on it: in a step of 2 seconds, 1.9 can loop and 2
        // can’t. The step comes quoted because this refusal may name a step other than the one
        // being looked at.
        loopPastEnd: (step: string, time: number | string) =>
          `${quote(step)} can’t loop from ${valueWithUnit(time, 's')} because a loop must start before the step ends.`,
        // States the rule behind the refusal: a repeating step shares its click with no other
        // step. The hint repeat.shared tells the same rule from the other side, when another step
        // is already on the click, so keep the two in agreement.
        repeatsBesideOthers: (step: string) => `${quote(step)} repeats. A step that repeats plays alone on its click.`,
        // Names the object, not the step, because the conflict is between two effects of one
        // object: it would have to arrive and leave at the same moment.
        exitWithEntrance: (object: string) => `${quote(object)} can’t start its exit with its entrance.`,
        splitRemoved: 'This step was removed before the selection could leave it.',
        // Splitting is refused for a step that repeats or loops, and the message covers both cases
        // with one wording, so the caller needn’t say which applies. It points to the timeline as
        // the way to change the selection without a step of its own.
        splitLoops: (step: string) =>
          `The selection can’t have its own step while ${quote(step)} repeats or loops. Edit the selection’s keyframes in the timeline.`,
        splitSelection: 'To give objects their own step, select some but not all of this step’s objects.',
        beforeClick: 'A keyframe would start before the click.',
        sameTime: 'Two keyframes would land at the same time. Choose a longer duration.',
        delayRemoved: 'This step was removed before its delay could change.',
        delayNegative: 'Delay can’t be negative.',
        durationRemoved: 'This step was removed before its duration could change.',
        durationZero: 'Duration must be longer than zero.',
        durationParagraphs: 'The paragraphs wouldn’t have time to arrive. Choose a longer duration.',
        staggerRemoved: 'This step was removed before its stagger could change.',
        staggerNegative: 'Stagger can’t be negative.',
        staggerObjects: 'Stagger needs a step that animates two or more objects.',
      },
    },
  };
}
