/** "Carry over" moves what both slides have. What the next slide hides at first isn't there to be moved to. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { defaultTransition } from '@velmora/core/objects/motion-defaults';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { objectsEnteringNext, showFromStartOperation } from '../../plans/show-from-start.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { chosenSlides, editSlides } from '../slide-tab/slide-edits.ts';

export function CarryOverOffer() {
  const { label, info, builtIn, showFromStart } = text.inspector.animate.carryOver;
  // Gives an offer only for exactly one chosen slide that has a shown slide after it, carries over
  // to it, and has objects there that enter later. Everything else gives null and hides the row. A
  // slide without a transition of its own is judged by the default one. The names follow the order
  // of the objects on the next slide.
  const offer = useRuntimeData(({ snapshot }) => {
    const [slide, another] = chosenSlides({ snapshot });
    const next = slide && !another && nextShown(snapshot!.document.presentation.slides, slide);
    if (!next || (slide.transition ?? defaultTransition).type !== 'carry-over') return null;
    const ids = objectsEnteringNext(slide, next).map(({ objectId }) => objectId);
    const names = next.objects.filter(({ id }) => ids.includes(id)).map((object) => objectDisplayName(object));
    return names.length > 0 ? { slideId: slide.id, nextId: next.id, names } : null;
  });
  if (!offer) return null;
  const { slideId, nextId, names } = offer;
  // Both slides may have changed by the time the edit's turn has come.
  const show = () =>
    editSlides(
      (slides) => {
        // The order of the two ids matters: the first slide is the one left, the second the one
        // that is changed. Both must be among the slides handed in, which is why both are named in
        // slideIds.
        const [slide, next] = [slideId, nextId].map((id) => slides.find((each) => each.id === id)!);
        // Works out the entering objects again instead of using those behind the offered names.
        return showFromStartOperation(next!, objectsEnteringNext(slide!, next!));
      },
      { slideIds: [slideId, nextId] },
    );
  return (
    <div role="group" aria-label={label}>
      <RowGroup>
        <p>{builtIn(names)}</p>
        <TextButton label={showFromStart(names.length)} info={info(names.length)} onPress={() => void show()} />
      </RowGroup>
    </div>
  );
}

/**
 * Passes over skipped slides: if the second of three is skipped, the first leads to the third. The
 * last slide and a skipped one lead nowhere. The slide must be an element of this very array,
 * because indexOf gives -1 for a copy and the search would then begin at the first slide.
 */
function nextShown(slides: readonly ResolvedSlide[], slide: ResolvedSlide): ResolvedSlide | undefined {
  return slide.skipped ? undefined : slides.slice(slides.indexOf(slide) + 1).find(({ skipped }) => !skipped);
}
