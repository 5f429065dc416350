/**
 * Lays the words of 3D texts over their letters, as the camera sees them. Nobody sees the words, but there they are
 * selected, followed and found.
 */
import { drawsTextModel } from '@velmora/core/markup/scene-3d';
import { LETTERS_AWAY_CLASS } from '@velmora/core/markup/vocabulary';
import type { NodeOfType, PageFrame } from '../../frame/page-frame.ts';
import { type LettersRoom, wordsPlace } from '../../frame/text-places.ts';

/** @param roomOf known once the letters are loaded */
export function layWordsOverLetters(
  slide: Element,
  frame: PageFrame,
  roomOf?: (text: NodeOfType<'text-model'>) => LettersRoom | undefined,
): void {
  for (const node of frame.nodes) {
    if (node.type !== 'text-model' || !drawsTextModel(node)) continue;
    const text = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(node.id)}"]`);
    const place = text && wordsPlace(node, frame, roomOf?.(node));
    for (const words of text?.querySelectorAll('.vq-scene-text-content,.vq-object-link') ?? []) {
      words.classList.toggle(LETTERS_AWAY_CLASS, node.linksAway === true);
    }
    if (place) Object.assign(text.style, { transform: String(place), transformOrigin: '0 0' });
  }
}
