/** A sign on each film that waits for its viewer: who has a telephone sees no controls before touching it. */
import { Play } from 'lucide';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { element, icon } from '../show-page/elements.ts';
import type { ShowPart } from '../show-page/show-part.ts';
import type { ShowPlayer } from '../show-page/show-player.ts';

/** Films begin, end and appear without telling, so they are looked at so often, in milliseconds. */
const LOOKING = 250;

export function playMarks(
  area: HTMLElement,
  { slides }: Pick<ShowDeck, 'slides'>,
  { videos }: Pick<ShowPlayer, 'videos'>,
): ShowPart {
  const marks = element('div', { class: 'web-play-marks', 'aria-hidden': true });
  let filmIds: readonly string[] = [];

  const look = (): void => {
    const waiting = filmIds.flatMap((id) => waitingPlace(videos.video(id)) ?? []);
    while (marks.childElementCount > waiting.length) marks.lastElementChild!.remove();
    while (marks.childElementCount < waiting.length) marks.append(element('span', {}, icon(Play)));
    const { left, top } = area.getBoundingClientRect();
    for (const [index, box] of waiting.entries()) {
      const { style } = marks.children[index] as HTMLElement;
      style.left = `${box.left + box.width / 2 - left}px`;
      style.top = `${box.top + box.height / 2 - top}px`;
    }
  };
  const looking = setInterval(look, LOOKING);
  return {
    element: marks,
    update({ state, ended }) {
      const media = ended || state.blankScreen !== null ? [] : (slides[state.slide]?.media ?? []);
      filmIds = media.flatMap((medium) => (medium.kind === 'video' ? medium.objectId : []));
      look();
    },
    close: () => clearInterval(looking),
  };
}

function waitingPlace(video: HTMLVideoElement | undefined): DOMRect | undefined {
  if (!video?.paused || video.ended || video.error) return undefined;
  const object = video.closest('[data-vq-object]');
  const isSeen = object?.checkVisibility({ opacityProperty: true, visibilityProperty: true });
  return isSeen ? object!.getBoundingClientRect() : undefined;
}
