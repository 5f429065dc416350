/** How the show goes from the selected slides to those that follow. */
import { joinOperations } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { defaultTransition, type TransitionType } from '@velmora/core/objects/motion-defaults';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { type TransitionEdit, transitionEditOperation } from '../../plans/animation/transitions.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { useInspector } from '../frame/context.ts';
import { useColors } from '../rows/paint.tsx';
import { chosenSlides, editSlides, shared, useChosenSlides } from '../slide-tab/slide-edits.ts';
import { playChosenTransition, TransitionPreviewButton } from './transition-preview.tsx';
import {
  shownTransition,
  transitionChoices,
  TransitionDurationRow,
  TransitionOptionRows,
  TransitionStartRows,
} from './transition-rows.tsx';
import { VideosNote } from './videos-note.tsx';

/**
 * Shows how the show leaves the selected slides and writes each change to all of them. Every
 * slide's transition is read together with whether it is the slide's own or comes from the
 * presentation, and slides without their own appear as 'default'. The duration and the options
 * show only when every slide has its own transition other than 'none', while the start can be set
 * in any case. All edits go through change, which joins the operations of the slides into one;
 * choosing an effect also plays it.
 */
export function TransitionSection() {
  const { onPreparePanelChange } = useInspector();
  const colors = useColors();
  const words = text.inspector.animate;
  // Needed for the name behind 'default' and for the default duration, both of which follow the
  // presentation and not the selected slides.
  const ofPresentation = useRuntimeData(
    ({ snapshot }) => snapshot?.document.presentation.transition ?? defaultTransition,
  );
  // The transition alone can't tell where it comes from: a slide's own may equal the
  // presentation's. The provenance keeps the two apart.
  const slides = useChosenSlides(({ transition = defaultTransition, provenance }) => ({
    transition,
    isOwn: provenance.transitionOverridden,
  }));
  if (slides.length === 0) return null;

  const transitions = slides.map(({ transition }) => shownTransition(transition));
  // The comparison is of choices, not of looks. A slide with its own effect beside one that takes
  // the same effect from the presentation counts as two different values.
  const effect = shared<TransitionType | 'default'>(
    slides.map(({ transition, isOwn }) => (isOwn ? transition.type : 'default')),
  );
  // Only when all the slides follow the presentation does the help text add which effect that is.
  const isDefault = effect.value === 'default' && !effect.mixed;
  const defaultName = text.transitions.effects[ofPresentation.type];
  const changeOptions = (options: Extract<TransitionEdit, { kind: 'options' }>['options']) =>
    change({ kind: 'options', options });
  return (
    <InspectorSection title={words.slideTransition} onPrepare={onPreparePanelChange}>
      <SelectRow<TransitionType | 'default'>
        label={words.effect.label}
        info={text.notices.sentences([words.effect.info, ...(isDefault ? [words.effect.isDefault(defaultName)] : [])])}
        infoKeys={words.effect.rows}
        {...effect}
        options={[
          { value: 'default', label: defaultName, note: words.effect.presentationDefault('').trim() },
          ...transitionChoices().map((choice, index) => ({ ...choice, separated: index === 0 })),
        ]}
        onChange={(type) => void chooseEffect(type)}
      />
      {slides.every(({ transition, isOwn }) => isOwn && transition.type !== 'none') && (
        <>
          <TransitionDurationRow
            words={words.duration}
            transitions={transitions}
            defaultValue={shownTransition(ofPresentation).duration}
            onChange={changeOptions}
          />
          <TransitionOptionRows {...colors} transitions={transitions} onChange={changeOptions} />
        </>
      )}
      <TransitionStartRows
        transitions={transitions}
        onChange={(start, delay) => change({ kind: 'start', start, ...(delay !== undefined && { delay }) })}
      />
      <VideosNote of={chosenSlides} />
      <TransitionPreviewButton />
    </InspectorSection>
  );
}

/** What was chosen is seen at once, where there is a next slide to go to. */
async function chooseEffect(type: TransitionType | 'default'): Promise<void> {
  // The edit is awaited because playChosenTransition reads the slides from the runtime state,
  // which has to hold the new transition by then. If the edit gives a falsy answer nothing plays,
  // and with several slides selected playChosenTransition finds nothing to play.
  if (await change({ kind: 'type', type })) playChosenTransition();
}

/**
 * A slide for which the edit gives no operation adds nothing to the joined one, and the other
 * slides are still edited.
 */
const change = (edit: TransitionEdit) =>
  editSlides((slides) => joinOperations(slides.flatMap((slide) => transitionEditOperation(slide, edit) ?? [])));
