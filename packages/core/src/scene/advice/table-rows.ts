/** Tables that stand on words of their theme, such as the number of the slide: they have more rows than fit above it. */
import type { ResolvedSlide } from '../resolution-types.ts';
import type { SlideScene } from '../types.ts';
import { wordsBelow } from '../words/table-room.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice } from './advice-record.ts';
import { shownObjectsPredicate } from './shown-objects.ts';
import { paragraphsOf } from './text-directions.ts';

/** The edge of a frame has no letters. */
const EDGE = 6;

export function tableRowsAdvice(slide: ResolvedSlide, { nodes }: Pick<SlideScene, 'nodes'>): LayoutAdvice[] {
  const tables = slide.objects.filter((object) => object.type === 'table');
  if (tables.length === 0) return [];
  const isShown = shownObjectsPredicate(slide);
  const showsWords = (id: string): boolean => {
    const node = nodes.find((each) => each.id === id);
    const words = node?.type === 'text' ? node : node?.type === 'shape' ? node.text : undefined;
    return words !== undefined && paragraphsOf(words).some((paragraph) => paragraph.trim() !== '');
  };
  const advice = tables.flatMap(({ id, frame, rotation }) => {
    if (rotation || !isShown(id)) return [];
    const covered = wordsBelow({ ...frame, height: frame.height - EDGE * slide.defaultScale }, slide);
    if (!covered.some((object) => isShown(object.id) && showsWords(object.id))) return [];
    const message = { code: 'layout.rows-without-room', values: { id } } as const;
    return [layoutAdvice('rows-without-room', { slideId: slide.id, objectId: id }, message, {})];
  });
  return inAdviceOrder(advice);
}
