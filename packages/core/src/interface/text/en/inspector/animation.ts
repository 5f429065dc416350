/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { listingWords, counted } from '../phrases.ts';

/**
 * Supplies the English text for text entrances and exits and for the Animate tab as one nested
 * object. The enter and exit branches largely mirror each other key by key, but not completely:
 * delivery, drop and wipe effects exist only for entering, and sink only for leaving. Effect names
 * appear twice in each branch, once in the help rows and once under effects, so renaming one means
 * changing both. Most entries are fixed strings; the functions in animate fit a sentence to a
 * count, a flag or names passed at display time. For these the caller passes raw values and gets
 * finished text back, with list and count wording delegated to shared phrase helpers.
 */
export function inspectorAnimationText() {
  return {
    textMotion: {
      basedOn: {
        rows: [
          inputRow('Paragraph', 'Each paragraph or list item'),
          inputRow('Word', 'Each word'),
          inputRow('Character', 'Each letter or emoji'),
          inputRow('Character and space', 'Spaces take a turn too'),
        ],
      },
      order: {
        rows: [
          inputRow('Forward', 'First to last'),
          inputRow('Backward', 'Last to first'),
          inputRow('Center to ends', 'Middle outward'),
          inputRow('Ends to center', 'Ends inward'),
          inputRow('Random', 'Shuffled'),
        ],
      },
    },
    enter: {
      title: 'Enter',
      info: 'Bring text in by paragraph, word, or character.',
      more: {
        label: 'More entrance settings',
        info: 'Show or hide the settings for the look each piece starts from and how the pieces arrive.',
      },
      basedOn: { label: 'Based on', info: 'What arrives in turn.', off: 'Off' },
      effect: {
        label: 'Effect',
        info: 'How each piece arrives.',
        rows: [
          inputRow('Cut', 'Appears in place'),
          inputRow('Fade', 'Fades in'),
          inputRow('Rise', 'Rises into place'),
          inputRow('Drop', 'Drops into place'),
          inputRow('Scale', 'Grows in'),
          inputRow('Rotate', 'Turns into place'),
          inputRow('Blur', 'Comes into focus'),
          inputRow('Wipe', 'Wipes into view'),
          inputRow('Custom', 'Starts from a look you set'),
        ],
        custom: 'Custom',
        effects: {
          cut: 'Cut',
          fade: 'Fade',
          rise: 'Rise',
          drop: 'Drop',
          scale: 'Scale',
          rotate: 'Rotate',
          blur: 'Blur',
          wipe: 'Wipe',
        },
      },
      delivery: {
        label: 'Delivery',
        info: 'How the paragraphs arrive.',
        rows: [inputRow('All at once', 'In one step'), inputRow('By paragraph', 'A click per paragraph')],
        allAtOnce: 'All at once',
        byParagraph: 'By paragraph',
        duration: { label: 'Duration', info: 'How long each paragraph takes to arrive.' },
        firstParagraph: {
          label: 'First paragraph without a click',
          info: 'The first paragraph arrives with the text box or shape. Clicks start at the second paragraph.',
        },
      },
      offsetX: { label: 'Offset X', info: 'How far to the right each piece starts, in font sizes.' },
      offsetY: { label: 'Offset Y', info: 'How far down each piece starts, in font sizes.' },
      lookScale: {
        label: 'Start scale',
        info: 'The scale each piece starts from. At 0, each piece grows from nothing.',
      },
      lookRotation: { label: 'Start rotation', info: 'The angle each piece starts from.' },
      lookBlur: { label: 'Start blur', info: 'The blur each piece starts from, in font sizes.' },
      lookOpacity: { label: 'Start opacity', info: 'The opacity each piece starts from.' },
      lookWipe: {
        label: 'Start wipe',
        info: 'How much of each piece shows at the start. Each piece uses the object’s “Wipe angle” and “Wipe feather”.',
      },
      ease: { label: 'Interpolation', info: 'How each piece moves into place.' },
      springDampingRatio: {
        label: 'Damping',
        ariaLabel: 'Enter interpolation damping',
        info: 'At 100%, no piece overshoots. With less damping, each piece overshoots more.',
      },
      back: {
        label: 'Back',
        ariaLabel: 'Enter interpolation back',
        info: 'How far each piece pulls back or overshoots.',
      },
      amplitude: { label: 'Amplitude', ariaLabel: 'Enter interpolation amplitude', info: 'How far each piece swings.' },
      bounciness: {
        label: 'Bounciness',
        ariaLabel: 'Enter interpolation bounciness',
        info: 'How high each piece bounces.',
      },
      graph: { title: 'Interpolation curve', info: 'How far each piece is through its move at each moment.' },
      fade: {
        label: 'Fade',
        info: 'How much of the move the fade takes. The fade starts with the move and follows its interpolation.',
      },
      order: {
        label: 'Order',
        info: 'Which piece arrives first.',
        forward: 'Forward',
        backward: 'Backward',
        'center-to-ends': 'Center to ends',
        'ends-to-center': 'Ends to center',
        random: 'Random',
      },
      seed: { label: 'Seed', info: 'Change it for another shuffle.' },
      spread: { label: 'Spread', info: 'How many pieces move at once. Higher is softer.' },
      pause: {
        label: 'Pause',
        info: 'How long the text waits between paragraphs that don’t start together. 1 is the time from one piece’s start to the next.',
      },
      progress: { label: 'Progress', ariaLabel: 'Enter progress %', info: 'How far the text has come in.' },
    },
    exit: {
      title: 'Exit',
      info: 'Take text out by paragraph, word, or character.',
      more: {
        label: 'More exit settings',
        info: 'Show or hide the settings for the look each piece ends in and how the pieces leave.',
      },
      basedOn: { label: 'Based on', info: 'What leaves in turn.', off: 'Off' },
      effect: {
        label: 'Effect',
        info: 'How each piece leaves.',
        rows: [
          inputRow('Cut', 'Disappears in place'),
          inputRow('Fade', 'Fades out'),
          inputRow('Sink', 'Sinks away'),
          inputRow('Rise', 'Rises away'),
          inputRow('Scale', 'Shrinks away'),
          inputRow('Rotate', 'Turns away'),
          inputRow('Blur', 'Goes out of focus'),
          inputRow('Custom', 'Ends in a look you set'),
        ],
        custom: 'Custom',
        effects: {
          cut: 'Cut',
          fade: 'Fade',
          sink: 'Sink',
          rise: 'Rise',
          scale: 'Scale',
          rotate: 'Rotate',
          blur: 'Blur',
        },
      },
      offsetX: { label: 'Offset X', info: 'How far to the right each piece ends, in font sizes.' },
      offsetY: { label: 'Offset Y', info: 'How far down each piece ends, in font sizes.' },
      lookScale: { label: 'End scale', info: 'The scale each piece ends at. At 0, each piece shrinks to nothing.' },
      lookRotation: { label: 'End rotation', info: 'The angle each piece ends at.' },
      lookBlur: { label: 'End blur', info: 'The blur each piece ends at, in font sizes.' },
      lookOpacity: { label: 'End opacity', info: 'The opacity each piece ends at.' },
      lookWipe: {
        label: 'End wipe',
        info: 'How much of each piece shows at the end. Each piece uses the object’s “Wipe angle” and “Wipe feather”.',
      },
      ease: { label: 'Interpolation', info: 'How each piece moves away.' },
      springDampingRatio: {
        label: 'Damping',
        ariaLabel: 'Exit interpolation damping',
        info: 'At 100%, no piece overshoots. With less damping, each piece overshoots more.',
      },
      back: {
        label: 'Back',
        ariaLabel: 'Exit interpolation back',
        info: 'How far each piece pulls back or overshoots.',
      },
      amplitude: { label: 'Amplitude', ariaLabel: 'Exit interpolation amplitude', info: 'How far each piece swings.' },
      bounciness: {
        label: 'Bounciness',
        ariaLabel: 'Exit interpolation bounciness',
        info: 'How high each piece bounces.',
      },
      graph: { title: 'Interpolation curve', info: 'How far each piece is through its move at each moment.' },
      fade: {
        label: 'Fade',
        info: 'How much of the move the fade takes. The fade ends with the move and follows its interpolation.',
      },
      order: {
        label: 'Order',
        info: 'Which piece leaves first.',
        forward: 'Forward',
        backward: 'Backward',
        'center-to-ends': 'Center to ends',
        'ends-to-center': 'Ends to center',
        random: 'Random',
      },
      seed: { label: 'Seed', info: 'Change it for another shuffle.' },
      spread: { label: 'Spread', info: 'How many pieces move at once. Higher is softer.' },
      pause: {
        label: 'Pause',
        info: 'How long the text waits between paragraphs that don’t start together. 1 is the time from one piece’s start to the next.',
      },
      progress: { label: 'Progress', ariaLabel: 'Exit progress %', info: 'How far along the exit is.' },
    },
    animate: {
      // The noun is passed to counted in the singular together with its adjective, so this line
      // holds no plural wording of its own. The count is not tested here: zero would still produce
      // a “Skipped” sentence, so whoever shows the message decides whether there is anything to
      // report.
      skippedLocked: (count: number) => `Skipped ${counted(count, 'locked object')}.`,
      // Kept apart from the locked message so that each reason can be reported with its own count.
      // Both are complete sentences with their own full stop, which means they can stand alone or
      // follow one another with just a space between them.
      skippedHidden: (count: number) => `Skipped ${counted(count, 'hidden object')}.`,
      addEffect: {
        label: 'Add effect',
        info: 'Add a step that brings the selection in, draws attention to it, or takes it out. If the selected step has an Enter or Exit effect on the selection, a new effect of the same kind replaces the old one.',
        rows: {
          pulse: [inputRow('Pulse', 'Grows and shrinks back')],
          bounce: [inputRow('Bounce', 'Hops')],
          blink: [inputRow('Blink', 'Fades out and back')],
          spin: [inputRow('Spin', 'Turns once')],
          preview: [inputRow('Point at an effect', 'Preview it')],
        },
      },
      enter: { label: 'Enter' },
      emphasis: { label: 'Emphasis' },
      exit: { label: 'Exit' },
      action: {
        label: 'Add Action',
        info: 'Add one of the 3D model’s Actions to the selected step at the playhead. If no step is selected, add a step that plays that Action.',
        rows: [inputRow('Point at an Action', 'Preview it')],
      },
      clip: {
        action: { label: 'Action', info: 'The Action the clip plays.' },
        start: { label: 'Clip start', info: 'Start the Action this many seconds into the step.' },
        loop: { label: 'Loop', info: 'Play the Action again each time it ends.' },
        blendIn: { label: 'Blend in', info: 'How many seconds the Action takes to blend in.' },
        clipScale: {
          label: 'Clip scale',
          info: 'Slow the Action down or speed it up. At 2 it plays at half speed.',
          stride: 'The Action’s speed follows how far the model travels.',
        },
      },
      steps: 'Steps',
      preview: {
        label: 'Preview',
        info: 'Play the selected step on the canvas. If no step is selected in the list, play the selection’s first step, or the slide’s when no object is selected.',
        stopInfo: 'Stop playing the step.',
      },
      timing: { info: 'The step’s keyframes show on a timeline under the canvas.' },
      // Tells apart two reasons for having no step to work on. With true, steps exist but none is
      // selected, so the text asks for a selection. With false, that advice could not be followed
      // because the list has nothing to pick, so the text states that no step plays on the slide.
      noStep: (hasSteps: boolean) => (hasSteps ? 'Select a step in the list first.' : 'No step plays on this slide.'),
      addStep: { label: 'Add step', info: 'Add an empty step after the selected one, or at the end.' },
      slideTransition: 'Transition to next slide',
      transitionPreview: {
        label: 'Preview transition',
        info: 'Play the transition on the canvas.',
        stopInfo: 'Stop playing the transition.',
        skipped: 'The show skips this slide. No transition plays from it.',
        last: 'The show ends after this slide. No transition plays from it.',
        none: 'Choose an effect to preview a transition to the next slide.',
      },
      effect: {
        label: 'Effect',
        info: 'How the slide changes to the next one.',
        rows: [
          inputRow('Carry over', 'Moves shared objects to their new places'),
          inputRow('Push, Move in, or Reveal', 'One slide or both move across the screen'),
          inputRow('Scroll', 'The next slide’s first step starts as the slides move'),
          inputRow('Wipe', 'An edge uncovers the next slide'),
          inputRow('Zoom', 'The next slide grows from the center'),
          inputRow('Fade through color', 'Fades out to a color, then into the next slide'),
        ],
        // Marks an effect's display name as the one inherited from the presentation: “Wipe”
        // becomes “Wipe (default)”. The name is inserted as it is, so pass the text the user sees
        // rather than an internal key.
        presentationDefault: (effect: string) => `${effect} (default)`,
        // The same fact as a full sentence, with the effect in quotation marks. Pass the bare name
        // here, not the result of presentationDefault, or the suffix ends up inside the quotes as
        // “Wipe (default)”.
        isDefault: (effect: string) => `The presentation’s default is “${effect}”.`,
      },
      duration: { label: 'Duration', ariaLabel: 'Duration (s)', info: 'How long the transition takes, in seconds.' },
      carryOver: {
        label: 'Carry over',
        // Two whole texts are kept instead of one with swapped words, because “this object” and
        // “it” in separate sentences must change together. The number itself is not shown. The
        // test is for exactly 1, so 0 gets the plural text as well as 2 and above; it describes a
        // selection and makes sense only when there is at least one object.
        info: (count: number) =>
          count === 1
            ? 'Show this object from the start of the next slide. The transition then moves it.'
            : 'Show these objects from the start of the next slide. The transition then moves them.',
        // Explains why the named objects vanish during the transition: they have an entrance on
        // the next slide, so they cannot be visible when it begins. It takes the names themselves,
        // not a count, because the sentence opens with them. The array is only read here, and its
        // length decides the grammar, so pass one entry per object, including those that share a
        // name.
        builtIn: (names: readonly string[]) => {
          // The list is built once, ahead of the choice, because both sentences begin with it. The
          // joining helper comes from the shared text folder and the words it joins with from the
          // English one, so the wording of the list is changed in listingWords and not in this
          // sentence.
          const objects = objectNameList(names, listingWords);
          // Verb and pronoun follow the number of names, not the joined text. One name gives “is
          // out of sight … because it enters”; two give “are out of sight … because they enter”.
          // Two objects with the same name still count as two and take the plural. An empty array
          // would also reach the plural branch, so call this only with at least one name, or the
          // sentence has no object to speak of.
          return names.length === 1
            ? `${objects} is out of sight by the end of the transition because it enters on the next slide.`
            : `${objects} are out of sight by the end of the transition because they enter on the next slide.`;
        },
        // Uses the same split as info above, so the pronoun here agrees with the explanation when
        // both get the same count: 1 gives “Show it from the start”, 3 gives “Show them from the
        // start”. Zero falls to “them”. Pass both functions the same number, or the label and its
        // explanation can disagree.
        showFromStart: (count: number) => (count === 1 ? 'Show it from the start' : 'Show them from the start'),
      },
    },
  };
}
