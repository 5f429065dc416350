/**
 * A button on each film that waits for its viewer: who has a telephone sees no controls before touching it, and who has no
 * pointer never does. A video of another site has one where there is no room for its player: it opens the site.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { Pause, Play } from 'lucide';
import type { PublishedSlide } from '../../shared/web-publication/page-record.ts';
import { button, element, icon } from '../show-page/elements.ts';
import type { ShowPart } from '../show-page/show-part.ts';
import type { ShowPlayer } from '../show-page/show-player.ts';
import type { WebVideoFrames } from '../show-page/web-videos.ts';

/** Films begin, end and appear without telling, so they are looked at so often, in milliseconds. */
const LOOKING = 250;

interface Film {
  readonly objectId: string;
  /** Where it plays for itself. */
  readonly url?: string;
}

/** @param stage holds the slides */
export function playMarks(
  stage: HTMLElement,
  slides: readonly Pick<PublishedSlide, 'media'>[],
  { videos }: Pick<ShowPlayer, 'videos'>,
  webVideos: Pick<WebVideoFrames, 'plays'> | undefined,
): ShowPart {
  const marks = element('div', { class: 'web-play-marks' });
  const buttons = new Map<string, HTMLButtonElement>();
  let films: readonly Film[] = [];

  const press = ({ objectId, url }: Film): void => {
    if (url !== undefined) window.open(url, '_blank', 'noopener,noreferrer');
    else videos.toggle(objectId);
    setTimeout(look, 0);
  };
  const look = (): void => {
    const offered = new Set<string>();
    for (const film of films) {
      const { objectId, url } = film;
      const video = videos.video(objectId);
      const waits = url === undefined ? video && !video.error : !webVideos?.plays(objectId);
      const object = waits && objectOf(objectId);
      if (!object) continue;
      offered.add(objectId);
      const mark = buttons.get(objectId) ?? button('', url === undefined ? '' : 'is-pressed-here', () => press(film));
      buttons.set(objectId, mark);
      if (!mark.isConnected) marks.append(mark);
      const hasOwnSign = url !== undefined && !object.querySelector('img');
      draw(mark, video?.paused === false, video?.ended === true || hasOwnSign);
      const [{ left, top }, box] = [marks.getBoundingClientRect(), object.getBoundingClientRect()];
      const place = { left: box.left - left, top: box.top - top, width: box.width, height: box.height };
      for (const [side, length] of Object.entries(place)) mark.style.setProperty(side, `${length}px`);
    }
    for (const [objectId, mark] of buttons) if (!offered.has(objectId)) mark.remove();
  };
  const objectOf = (objectId: string): Element | undefined => {
    const object = stage.shadowRoot!.querySelector(`.layer:not([inert]) [data-vq-object="${objectId}"]`);
    return object?.checkVisibility({ opacityProperty: true, visibilityProperty: true }) ? object : undefined;
  };
  const looking = setInterval(look, LOOKING);
  return {
    element: marks,
    update({ state, ended }) {
      const media = ended || state.blankScreen !== null ? [] : slides[state.slide]!.media;
      films = media.flatMap((medium): Film[] => {
        if (medium.kind === 'web-video') return [{ objectId: medium.objectId, url: medium.url }];
        return medium.kind === 'video' ? [{ objectId: medium.objectId }] : [];
      });
      look();
    },
    close: () => clearInterval(looking),
  };
}

/** While the film plays, and where it needs no mark, only those see it who have gone there by keyboard. */
function draw(mark: HTMLButtonElement, isPlaying: boolean, isNeedless: boolean): void {
  const { playVideo, pauseVideo } = text.showMedia;
  mark.classList.toggle('is-quiet', isPlaying || isNeedless);
  const label = isPlaying ? pauseVideo : playVideo;
  if (mark.getAttribute('aria-label') === label) return;
  mark.setAttribute('aria-label', label);
  mark.replaceChildren(element('span', {}, icon(isPlaying ? Pause : Play)));
}
