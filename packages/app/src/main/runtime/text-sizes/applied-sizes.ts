/** The sizes in which texts and tables were drawn, in the form in which they travel with edits. */
import { Memo } from '@velmora/core/base/caches/carried';
import { namedRecord } from '@velmora/core/base/data/plain-data';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import {
  type MeasuredSlide,
  type SlideTextSizes,
  textSizeEntry,
  type TextSizeEntry,
} from '@velmora/core/scene/measure/measured-slide';

const entries = new Memo<MeasuredSlide['applied'], SlideTextSizes>();

/** The very same record as long as nothing on the slide has another size. */
export function slideTextSizes(
  { textSizes, slides }: Pick<RenderableJoin, 'textSizes' | 'slides'>,
  slideId: string,
): SlideTextSizes | undefined {
  const applied = textSizes.applied.get(slideId);
  return (
    applied &&
    entries.get(applied, () =>
      entriesOf(
        applied,
        slides.find((each) => each.slideId === slideId),
      ),
    )
  );
}

function entriesOf(applied: MeasuredSlide['applied'], joined: JoinedSlide | undefined): SlideTextSizes {
  return namedRecord(
    (joined?.slide.objects ?? []).flatMap((object): [string, TextSizeEntry][] => {
      const measure = applied.get(object.id)?.measure;
      return measure ? [[object.id, textSizeEntry(object, measure)]] : [];
    }),
  );
}

const signatures = new Memo<MeasuredSlide['unmeasured'], Readonly<Record<string, string>>>();

/** What nobody has measured yet on the slide: the window that shows it may be the first. */
export function unmeasuredTexts(
  { textSizes }: Pick<RenderableJoin, 'textSizes'>,
  slideId: string,
): Readonly<Record<string, string>> | undefined {
  const unmeasured = textSizes.unmeasured.get(slideId);
  return unmeasured && signatures.get(unmeasured, () => namedRecord(unmeasured));
}
