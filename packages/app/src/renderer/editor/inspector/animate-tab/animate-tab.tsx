/*
 * Chooses which motion settings the inspector shows, going by the selected objects and slides.
 * With no object selected the transition settings come first, and they stay for several slides at
 * once. The steps need exactly one chosen slide, and the text settings need at least one object
 * with words that can move. The three conditions are independent, so the parts can stand together.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { EditableOnly } from '../frame/editable-only.tsx';
import { Lockable } from '../frame/lockable.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { useChosenSlides } from '../slide-tab/slide-edits.ts';
import { CarryOverOffer } from './carry-over-offer.tsx';
import { StepsSection } from './steps/steps-section.tsx';
import { carriesTextMotion } from './text-motion/motion-settings.ts';
import { TextMotionSections } from './text-motion/text-motion-sections.tsx';
import { TransitionSection } from './transition-section.tsx';

/**
 * What moves: the steps of the slide; with them the words of the selected objects, or what lies between the selected
 * slides and the next ones.
 */
export function AnimateTab() {
  const isSlide = useRowFact(({ selection }) => selection.length === 0);
  const hasWords = useRowFact(({ objects }) => objects.some(carriesTextMotion));
  const isOneSlide = useChosenSlides(({ id }) => id).length === 1;
  return (
    <>
      {isSlide && <SlideMotion />}
      {isOneSlide && <StepsSection />}
      {hasWords && (
        <Lockable>
          <TextMotionSections />
        </Lockable>
      )}
    </>
  );
}

function SlideMotion() {
  // The ids serve as the key below: another choice of slides mounts the rows afresh, so nothing
  // half-entered for the earlier slides is carried over to the new ones.
  const ids = useChosenSlides(({ id }) => id);
  return (
    <EditableOnly key={ids.join(' ')} label={text.inspector.tabs.animate.label}>
      <TransitionSection />
      <CarryOverOffer />
    </EditableOnly>
  );
}
