/** What fingers do on the slides beside a tap, which is a click: they push the slide away, and play a video by touching it. */
import type { PresenterVoice } from '../show-page/show-part.ts';
import type { ShowPlayer } from '../show-page/show-player.ts';

/** In CSS pixels. A finger that moves less has tapped. */
const PUSH = 40;

export function followTouch(
  view: HTMLElement,
  { command }: Pick<PresenterVoice, 'command'>,
  { videos }: Pick<ShowPlayer, 'videos'>,
): void {
  let begun: { readonly id: number; readonly x: number; readonly y: number } | undefined;
  view.addEventListener('pointerdown', ({ pointerType, isPrimary, pointerId: id, clientX: x, clientY: y }) => {
    begun = pointerType === 'touch' && isPrimary ? { id, x, y } : undefined;
  });
  view.addEventListener('pointerup', ({ pointerId, clientX, clientY }) => {
    if (begun?.id !== pointerId) return;
    const [across, down] = [clientX - begun.x, clientY - begun.y];
    begun = undefined;
    if (Math.abs(across) < PUSH || Math.abs(across) < 2 * Math.abs(down)) return;
    command({ type: across < 0 ? 'next' : 'previous' });
  });
  view.addEventListener('click', (event) => {
    if ((event as PointerEvent).pointerType !== 'touch') return;
    const objects = event.composedPath().filter((each) => each instanceof HTMLElement && each.dataset.vqObject);
    const touched = objects.map((each) => (each as HTMLElement).dataset.vqObject!).find((id) => videos.video(id));
    if (touched === undefined) return;
    event.preventDefault();
    videos.toggle(touched);
  });
}
