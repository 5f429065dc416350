/**
 * The transition between two slides, played over the canvas by what plays it in a show. Whatever the author does next ends
 * it.
 */
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import type { PlayingTransition } from '@velmora/core/presentation/file/records';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { createStore } from 'zustand/vanilla';
import { stopTransport, transportState } from '../../../session/step-transport.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import type { ShownMoment } from '../../../../shared/show/shown-moment.ts';
import { canvasSlot } from '../canvas-slots.ts';
import { runtimeNow, windowSession } from '../editor-page.ts';
import { slideSizeOf } from '../shown-objects.ts';

interface CanvasBounds {
  readonly slide: DOMRect;
  readonly visible: DOMRect;
}

/**
 * Holds a function from the moment a preview is being prepared until it ends, so it can also be
 * given up before anything is seen.
 */
export const transitionPreview = createStore<{ readonly stop: (() => void) | null }>(() => ({ stop: null }));

/** On the button that starts and stops a preview: to press it isn't something else. */
export const PREVIEW_BUTTON = 'data-plays-transition';

/** How long each slide stands there alone, in milliseconds. */
const BEFORE = 250;
const AFTER = 600;

export async function previewTransition(slide: ResolvedSlide, next: ResolvedSlide): Promise<void> {
  const { transition } = slide;
  const places = canvasSlot('viewport')?.bounds();
  if (!transition || transition.type === 'none' || !places) return;
  stopTransport();
  // Has to come before the new stop is stored: the old preview's abort listener sets the store to
  // null and would wipe out the new one.
  transitionPreview.getState().stop?.();

  const ending = new AbortController();
  const stop = () => ending.abort();
  const { signal } = ending;
  signal.addEventListener('abort', () => transitionPreview.setState({ stop: null }));
  transitionPreview.setState({ stop });
  endWithOther(stop, signal);
  try {
    await playBetween([slide, next], transition, places, ending);
  } catch (error) {
    if (signal.aborted) return; // what was being drawn for it is given up
    // Aborting takes the cover and the listeners away before the error goes on to the caller.
    stop();
    throw error;
  }
}

/**
 * Prepares both slides under an invisible cover, reveals it, then plays by the clock. Each wait is
 * followed by a look at the signal, since the preview may have ended meanwhile.
 */
async function playBetween(
  [slide, next]: readonly [ResolvedSlide, ResolvedSlide],
  transition: PlayingTransition,
  places: CanvasBounds,
  ending: AbortController,
): Promise<void> {
  const { signal } = ending;
  const [scenes, { SlideStage }, { FilmedSpace }, { drawSpace }] = await Promise.all([
    drawnScenes([slide.id, next.id], signal),
    import('../../../show-page/slide-stage.ts'),
    import('../../../show-page/filming/filmed-space.ts'),
    import('../../../show-page/filming/filmed-stage.ts'),
  ]);
  // After an abort the scenes may be fewer than two, so nothing may be built from them.
  if (signal.aborted) return;
  const settings = slideSizeOf(runtimeNow());
  const deck = { slides: scenes.map((animationScene) => ({ animationScene, motion: { transition } })), settings };
  const { cover, host } = coverOf(places);
  cover.style.opacity = '0'; // 3D layers are drawn where the slides are laid out
  document.body.append(cover);
  const stage = new SlideStage(host, deck);
  // Nothing is awaited between the check above and this line, so an abort can't slip through and
  // leave the cover behind.
  signal.addEventListener('abort', () => {
    stage.close();
    cover.remove();
  });
  const space = new FilmedSpace({ ...deck, size: stage.pixels() });
  let isDrawn = true;
  const show = async (moment: ShownMoment): Promise<void> => {
    if (signal.aborted) return;
    stage.show(moment);
    if (isDrawn) {
      // The first failure turns this drawing off for the rest of the preview, so it is reported
      // once and not for each frame.
      await drawSpace(stage, space, moment).catch((error: unknown) => {
        reportError(error); // the slides are shown without it
        isDrawn = false;
      });
    }
    if (!signal.aborted) stage.takePictures();
  };
  await Promise.all([0, 1].map((place) => stage.ready(place)));
  const last = slide.steps.at(-1);
  // The first slide leaves as it looks at the end of its last step, or at its start when it has no
  // steps.
  const departure = {
    slide: 0,
    moment: last ? { stepId: last.id, time: MAX_PRESENTATION_ANIMATION_TIME } : { stepId: null, time: 0 },
  };
  await show(momentAt(0, departure)); // all of it is there when it begins
  await show(departure);
  if (signal.aborted) return;
  cover.style.opacity = '';

  // Lies 250 ms ahead, so the time below is negative at first and the departing slide stays as it
  // was shown last. With a duration of 0.5, length is 500: at 125 the progress is 0.25, from 500
  // on the next slide stands alone, and past 1100 the preview ends.
  const began = performance.now() + BEFORE;
  const length = transition.duration * 1000;
  const play = async (): Promise<void> => {
    const now = performance.now() - began;
    if (signal.aborted) return;
    if (now > length + AFTER) {
      ending.abort();
      return;
    }
    if (now >= 0) await show(momentAt(now / length, departure));
    // The next frame is asked for only when this one is done. Slow drawing therefore skips
    // moments, but neither overlaps nor lengthens the transition.
    requestAnimationFrame(() => void play());
  };
  void play();
}

/** Just after a presentation was opened, its slides are still being drawn. */
function drawnScenes(slideIds: readonly string[], signal: AbortSignal): Promise<readonly AnimationScene[]> {
  // Settles once every slide has a scene, or on abort with those that are there. Slides without
  // one drop out of the list, which is why its length tells whether to go on waiting.
  return new Promise((settle) => {
    const look = (): void => {
      const scenes = slideIds.flatMap((id) => renderEntryOf(runtimeNow(), id)?.section.animationScene ?? []);
      if (scenes.length < slideIds.length && !signal.aborted) return;
      stopLooking();
      settle(scenes);
    };
    const stopLooking = windowSession().runtime.subscribe(look);
    signal.addEventListener('abort', look, { once: true });
    // Comes after subscribing, because a look that succeeds at once already calls stopLooking.
    look();
  });
}

/**
 * From a progress of 1 the transition is left out, which leaves the second slide before its first
 * step.
 */
function momentAt(progress: number, departure: ShownMoment): ShownMoment {
  const next = { slide: 1, moment: { stepId: null, time: 0 } };
  return progress < 1 ? { ...next, transition: { progress, departure } } : next;
}

/** Over what is seen of the canvas, with room for the slide where it stands there. */
function coverOf({ slide, visible }: CanvasBounds) {
  const [cover, host] = [document.createElement('div'), document.createElement('div')];
  cover.className = 'scene-transition-preview';
  place(cover, visible);
  // Measured from the cover's corner: a slide at x 100 under a visible part that begins at 140
  // gets a left of -40px.
  place(host, new DOMRect(slide.x - visible.x, slide.y - visible.y, slide.width, slide.height));
  cover.append(host);
  return { cover, host };
}

function place({ style }: HTMLElement, { x, y, width, height }: DOMRect): void {
  Object.assign(style, { left: `${x}px`, top: `${y}px`, width: `${width}px`, height: `${height}px` });
}

function endWithOther(stop: () => void, signal: AbortSignal): void {
  const others = { capture: true, passive: true, signal } as const;
  const endUnlessButton = ({ target }: Event) => {
    // Looks upward from the target, so a press on something inside the button counts as the
    // button. It is left to the button to stop the preview.
    if (!(target instanceof Element && target.closest(`[${PREVIEW_BUTTON}]`))) stop();
  };
  for (const type of ['pointerdown', 'keydown', 'wheel']) window.addEventListener(type, endUnlessButton, others);
  window.addEventListener('resize', stop, { signal });
  // Subscribes right away; what is registered for the abort is the function that unsubscribes.
  // Only a playback that is there ends the preview, not one that is cleared.
  signal.addEventListener(
    'abort',
    transportState.subscribe(({ playback }) => playback && stop()),
  );
}
