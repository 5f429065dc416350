/** Whether the paragraphs of a text come together or are called one by one, and what becomes of the first. */
import { startsOnPath } from '@velmora/core/animation/steps/step-reach';
import { text } from '@velmora/core/interface/text/current-text';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { SelectRow, SwitchRow } from '../../../../kit/controls/rows.tsx';
import { showNotice } from '../../../../session/notices.ts';
import {
  deliverByParagraph,
  deliverTogether,
  isFirstParagraphShown,
  setFirstParagraphShown,
} from '../../../plans/animation/effects/delivery.ts';
import { deliveredMotion } from '../../../plans/animation/effects/delivery-look.ts';
import { placeOfNewStep } from '../../../state/animation/chosen-effects.ts';
import { type AnimationChange, commitAnimationChange } from '../../../state/animation/commits.ts';
import { editorSettings } from '../../../state/editor-settings.ts';
import { useRowFact } from '../../moment/row-facts.ts';

/**
 * These names are also the keys under which the words of the options are found.
 */
type Delivery = 'allAtOnce' | 'byParagraph';

/** For one text whose paragraphs move. Steps are the slide's, so a theme has none of this. */
export function DeliveryRows() {
  const { delivery: words } = text.inspector.enter;
  // Picks out just what the rows draw. Null hides them both, which happens without a slide,
  // without an object, with more than one object, or when the object starts on a path.
  const shown = useRowFact(({ slide, objects }) => {
    // The second entry is taken only to notice that more than one object is selected.
    const [object, another] = objects;
    if (!slide || !object || another || startsOnPath(object, slide.initial ?? [])) return null;
    const delivery: Delivery = deliveredMotion(slide, object) ? 'byParagraph' : 'allAtOnce';
    // A null `isFirstShown` leaves out the switch but keeps the choice of delivery. False is a
    // real answer and shows the switch turned off, so the two must not be merged.
    return { id: object.id, delivery, isFirstShown: isFirstParagraphShown(slide, object) ?? null };
  });
  if (!shown) return null;
  const { id, delivery, isFirstShown } = shown;
  // Both rows commit through this, so their changes carry the same options. The plan gets its
  // slide from the commit, and only the id is kept from the render.
  const change = (plan: AnimationChange) => void commitAnimationChange(plan, { stays: true, step: 'changeAnimation' });
  const deliver = (chosen: Delivery) =>
    change((slide) => {
      if (chosen === 'allAtOnce') return deliverTogether(slide, id);
      // Read at the moment of the choice, since the setting matters only for a delivery that
      // starts now. Later the switch below changes it for this text alone.
      const firstShown = editorSettings.getState().showFirstParagraphWithTextBox;
      const operation = deliverByParagraph(slide, id, { firstShown, at: placeOfNewStep(slide) });
      // Words of a layout have no names by which steps could call them.
      const object = slide.objects.find((each) => each.id === id);
      // A plan without an operation changes nothing, so the refusal is told here. If the object is
      // no longer on the slide there is no name to tell, and the choice passes silently.
      if (!operation && object) showNotice(text.effects.refusals.cannotTake(objectDisplayName(object)));
      return operation;
    });
  return (
    <>
      <SelectRow<Delivery>
        label={words.label}
        info={words.info}
        infoKeys={words.rows}
        value={delivery}
        options={(['allAtOnce', 'byParagraph'] as const).map((value) => ({ value, label: words[value] }))}
        onChange={deliver}
      />
      {isFirstShown !== null && (
        <SwitchRow
          label={words.firstParagraph.label}
          info={words.firstParagraph.info}
          checked={isFirstShown}
          onChange={(firstShown) =>
            change((slide) => setFirstParagraphShown(slide, id, { firstShown, at: placeOfNewStep(slide) }))
          }
        />
      )}
    </>
  );
}
