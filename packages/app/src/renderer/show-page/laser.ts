/** The laser pointer: it follows the presenter's pointer over the slide, on all pages of the show. */
import { element } from './elements.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';

/** @param slideBox where the slide stands in the page */
export function laserPointer(area: HTMLElement, slideBox: () => DOMRect, { command }: PresenterVoice): ShowPart {
  const dot = element('div', { class: 'laser', hidden: true });
  let isOn = false;
  let frame = 0;
  const follow = ({ clientX, clientY }: PointerEvent): void => {
    if (!isOn) return;
    cancelAnimationFrame(frame);
    // Each move replaces the frame that still waits, so at most one command goes out per frame,
    // with the latest position.
    frame = requestAnimationFrame(() => {
      const { left, top, width, height } = slideBox();
      // Shares of the slide, not pixels, since each page shows it at its own size: with left 100
      // and width 800, a pointer at 300 gives x = 0.25.
      const [x, y] = [(clientX - left) / width, (clientY - top) / height];
      const isOver = x >= 0 && x <= 1 && y >= 0 && y <= 1;
      // Beside the slide the command goes without `at`, and the update then hides the dot.
      command({ type: 'laser', ...(isOver && { at: { x, y } }) });
    });
  };
  const leave = (): void => {
    // Otherwise a frame that still waits would send a position after the pointer has left.
    cancelAnimationFrame(frame);
    if (isOn) command({ type: 'laser' });
  };
  area.addEventListener('pointermove', follow);
  area.addEventListener('pointerleave', leave);
  return {
    element: dot,
    update({ state: { laser = false, laserAt } }) {
      isOn = laser;
      area.classList.toggle('has-laser', laser);
      dot.hidden = !laser || !laserAt;
      if (dot.hidden) return;
      // Measured only after the dot is shown: an element that isn't rendered has no offsetParent.
      const [slide, page] = [slideBox(), dot.offsetParent?.getBoundingClientRect()];
      const x = slide.left - (page?.left ?? 0) + laserAt!.x * slide.width;
      const y = slide.top - (page?.top ?? 0) + laserAt!.y * slide.height;
      dot.style.translate = `${x}px ${y}px`;
    },
    close: () => cancelAnimationFrame(frame),
  };
}
