/**
 * Where the words of 3D texts begin: their letters are laid over them. A mark before the first word tells it, since
 * fonts, lists and alignment all move that word.
 */
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import { measurableTextNodes } from '../../../slide-text/text-nodes.ts';
import type { TextOrigins } from '../../frame/text-places.ts';

/** The slide must be laid out, with its fonts. */
export function textOrigins(slide: HTMLElement): TextOrigins {
  const size = slide.getBoundingClientRect().width / slide.offsetWidth;
  const texts = [...slide.querySelectorAll<HTMLElement>(`.${TEXT_MODEL_CLASS}[data-vq-object]`)];
  const marks = texts.flatMap((text) => {
    const [words] = measurableTextNodes(text);
    if (!words) return [];
    const mark = document.createElement('span');
    mark.className = `${TEXT_MODEL_CLASS}-baseline`;
    words.before(mark);
    const { transform } = text.style;
    text.style.transform = 'none';
    return { text, mark, restore: () => (mark.remove(), (text.style.transform = transform)) };
  });
  const origins = marks.map(({ text, mark }) => {
    const [at, frame] = [mark.getBoundingClientRect(), text.getBoundingClientRect()];
    const origin = { x: (at.left - frame.left) / size, y: (at.bottom - frame.top) / size };
    return [text.dataset.vqObject!, origin] as const;
  });
  for (const { restore } of marks) restore();
  return new Map(origins);
}
