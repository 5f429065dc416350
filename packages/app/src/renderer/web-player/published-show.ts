/**
 * A published presentation as it plays: the slides of a show, moved on by this very page. What only presenters need (notes,
 * the laser, the switcher) isn't there.
 */
import { defaultSelfPlaying } from '@velmora/core/presentation/file/settings';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import { layerMovies, type PieceNews } from '../../shared/scene3d-movies/manifest.ts';
import { RunningHost } from '../../shared/show/running-host.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import type { ShowSignal } from '../../shared/show/show-keys.ts';
import {
  type PublicationPage,
  publishedSlideId,
  type PublishedSlide,
} from '../../shared/web-publication/page-record.ts';
import { SCENE_3D_PLAYER_ATTRIBUTE } from '../../shared/web-publication/player-page.ts';
import { showCovers } from '../show-page/covers.ts';
import { element } from '../show-page/elements.ts';
import { followPresenter } from '../show-page/presenter-input.ts';
import type { PresenterVoice } from '../show-page/show-part.ts';
import { ShowPlayer } from '../show-page/show-player.ts';
import { videoControls } from '../show-page/video-controls.ts';
import { WebVideoFrames } from '../show-page/web-videos.ts';
import { followEnlarging } from './enlarging.ts';
import { playerControls } from './player-controls.ts';
import { playMarks } from './play-marks.ts';
import { followPrinting } from './printing.ts';
import { spokenSlide } from './spoken-slide.ts';
import { followTouch } from './touch.ts';

/** The keys of a show that mean something to a viewer. */
const VIEWERS_OWN: ReadonlySet<ShowSignal['signal']> = new Set([
  'next',
  'next-instant',
  'next-slide',
  'previous',
  'previous-step',
  'slide',
  'key',
  'black',
  'white',
]);

/** Settles when the first slide shows. */
export async function playPublication(body: HTMLElement, page: PublicationPage): Promise<void> {
  // The deck is what the player gets. The marks and the spoken text further down read
  // `page.slides` instead, which still has the videos of other sites and the media that `deckOf`
  // takes out.
  const deck = deckOf(page);
  const stage = element('div', { class: 'show-stage' });
  const view = element('main', { class: 'web-stage' }, stage);
  const room = element('div', { class: 'web-room' }, view);
  body.append(room);
  // The code for 3D films is loaded only when somebody calls this.
  const space = { movies: () => import(body.getAttribute(SCENE_3D_PLAYER_ATTRIBUTE)!) };
  const hasWebVideos = page.slides.some(({ media }) => media.some(({ kind }) => kind === 'web-video'));
  // A telephone has many pixels, and no room for fingers on a small player.
  const webVideos = hasWebVideos
    ? new WebVideoFrames(
        deck.settings,
        () => undefined,
        () => 1,
      )
    : undefined;
  const player = new ShowPlayer(stage, deck, space, webVideos);
  const covers = showCovers('');
  // The state published last. `play` needs it to know whether the show has ended.
  let shown: ShownShow | undefined;
  let isPlaying = page.selfPlaying !== undefined;

  // Keeps the state of the show. Signals and commands go in through `voice`, and each new state
  // comes back through `publish`, which hands it to the player first and then to the parts around
  // it.
  const host = new RunningHost(
    {
      slides: page.schedule,
      reducedMotion: matchMedia('(prefers-reduced-motion: reduce)').matches,
      selfPlaying: page.selfPlaying,
      beginning: { slide: 0 },
    },
    {
      // The parts in this list are constants made further down, and reading them earlier would
      // throw. So nothing may be published before they exist, which is why `host.begin()` comes
      // last.
      publish(next, now) {
        shown = next;
        void player.apply(next, now);
        for (const part of [spoken, covers, marks, videos, controls]) part.update(next);
      },
      slideReady: (slide) => player.ready(slide),
      openLink: (target) => window.open(target, '_blank', 'noopener,noreferrer'),
      // There is no window of a show to close here: quitting only stops the show from moving on by
      // itself.
      quit: () => play(false),
      swapDisplays: () => undefined,
      scrollNotes: () => undefined,
    },
  );

  // Started after its end, the show goes back to the first slide. A publication without timing of
  // its own gets the default one, and undefined stops it.
  function play(plays: boolean): void {
    isPlaying = plays;
    if (plays && shown?.ended) host.command({ type: 'slide', slide: 0 }, 1);
    host.playItself(plays ? (page.selfPlaying ?? defaultSelfPlaying) : undefined);
  }

  const voice: PresenterVoice = {
    // Every state has been seen here: the page that shows them is the one that hears the viewer.
    signal: (signal) => host.hear(signal, Infinity),
    command: (command) => host.command(command, Infinity),
    video: () => undefined,
  };
  const spoken = spokenSlide(stage, page.sections, page.schedule, page.slides);
  const marks = playMarks(stage, page.slides, player, webVideos);
  const videos = videoControls(view, player, voice);
  const controls = playerControls(body, voice, { play, isPlaying: () => isPlaying });
  view.append(spoken.element, marks.element, covers.element, videos.element);
  // Beside the room and not in it, so that the bar stays in place when an enlarged slide is
  // scrolled.
  body.append(controls.element);

  // Browsers hold back sound until the viewer has touched the page or pressed a key. This runs at
  // each such event, not just the first.
  for (const event of ['pointerup', 'keydown']) window.addEventListener(event, () => player.start());
  followTouch(view, voice, player);
  // Has to come before `followPresenter`: both hear the keys of the window, and an arrow key that
  // moves the enlarged slide is stopped here for those who listen later.
  followEnlarging(room);
  followPrinting(view, stage, player);
  followPresenter(
    window,
    voice,
    () => deck.slides,
    ({ signal }) => VIEWERS_OWN.has(signal),
  );
  // The first slide is made ready before the show begins, so the caller's cover hides the wait.
  await player.ready(0);
  host.begin();
}

/**
 * Puts the published record into the form that the show's player reads. Headings and notes stay
 * empty, slides are named by their place, counted from 1, and videos of other sites are left out
 * of the media.
 */
function deckOf({ width, height, locale, soundtrack, slides: published, schedule }: PublicationPage): ShowDeck {
  // This comes before the films are gathered: a slide that stands still has no `scene3d` any more,
  // and so adds no film to `pieces`.
  const slides = 'VideoDecoder' in globalThis ? published : published.map(standingStill);
  const pieces = slides.flatMap(publishedFilms);
  return {
    settings: { role: 'audience', width, height, locale, ...(soundtrack && { soundtrack }) },
    style: '', // the page has the fonts already
    slides: slides.map(({ motion, media, animationScene, scene3d }, index) => ({
      slideId: publishedSlideId(index + 1),
      heading: '',
      notes: [],
      ...(motion.transition && { motion: { transition: motion.transition } }),
      animationScene,
      ...(scene3d && { movies: scene3d }),
      media: media.filter((medium) => medium.kind !== 'web-video'),
    })),
    schedule,
    ...(pieces.length > 0 && { pieces }),
  };
}

/** Old browsers can't show one frame of a film after the other. The clicks of the slide stay. */
function standingStill(slide: PublishedSlide): PublishedSlide {
  const { motion, still, scene3d } = slide;
  // Without a still there is nothing to put in its place, and without a 3D scene nothing needs
  // replacing: both slides stay as they are.
  if (!still || !scene3d) return slide;
  return { motion, media: [], animationScene: { ...still, animation: scene3d.animation } };
}

/** A motion in which nothing moves has no film. */
function publishedFilms({ scene3d }: PublishedSlide): readonly PieceNews[] {
  // Of two layers of which only the first has a `url`, just the first is listed; a slide without a
  // 3D scene gives an empty list.
  return (scene3d ? layerMovies(scene3d) : []).flatMap(({ key, url }) => (url === undefined ? [] : [{ key, url }]));
}
