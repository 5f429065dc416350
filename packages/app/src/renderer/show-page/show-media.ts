/** Everything on the slides of a show that plays: it follows what the stage paints. */
import type { Cue } from '@velmora/core/animation/records';
import { playedSlide } from '@velmora/core/animation/sampling/played-slide';
import { presentationStepCueCrossings } from '@velmora/core/animation/steps/cue-crossings';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { ShowDeck, VideoChange } from '../../shared/contracts/show-page.ts';
import type { PlayedMedium } from '../../shared/show/played-media.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import type { ShowState } from '../../shared/show/show-state.ts';
import type { ShownMoment } from '../../shared/show/shown-moment.ts';
import { SlideMediaPlayback } from '../slide-media/slide-media-playback.ts';
import type { SlideMedium } from '../slide-media/slide-medium.ts';
import type { SlideStage } from './slide-stage.ts';
import type { WebVideos } from './web-videos.ts';

/** Two pages that play the same may be so many seconds apart: whoever makes a video louder doesn't want it to jump. */
const MOST_APART = 0.3;

/** How far a step had played when it was looked at last. */
interface HeardStep extends Pick<ShowState, 'slide' | 'step'> {
  /**
   * Tells two visits to the same slide apart.
   */
  readonly entry: number;
  /**
   * Counted from the beginning of the step, not of the slide.
   */
  readonly seconds: number;
}

/**
 * The player calls follow for each frame it paints, after the stage has painted it. Each call
 * compares the state with the one heard last, and from the difference come the media that begin,
 * those that are taken back and the cues that are due.
 */
export class ShowMedia {
  readonly #deck: ShowDeck;
  readonly #stage: SlideStage;
  readonly #playback: SlideMediaPlayback;
  readonly #webVideos: WebVideos | undefined;
  #heard: HeardStep | undefined;

  /** @param webVideos where those of other sites play, too */
  constructor(deck: ShowDeck, stage: SlideStage, webVideos?: WebVideos) {
    this.#deck = deck;
    this.#stage = stage;
    this.#webVideos = webVideos;
    if (webVideos) stage.layOver(webVideos.element);
    this.#playback = new SlideMediaPlayback({
      media: deck.slides.map(({ media = [] }) => media.flatMap(slideMedium)),
      // Asked for anew each time, since a slide has a section only while it is painted.
      slideRoot: (slide) => stage.painted(slide)?.section ?? null,
    });
  }

  async ready(slide: number): Promise<void> {
    await this.#playback.ready(slide);
  }

  /** @param seconds on the clock of the slide */
  follow({ transition }: ShownMoment, { state, ended }: ShownShow, seconds: number): void {
    // What was heard last stays untouched during a transition. The first frame after it therefore
    // counts as a new entry, and the media of the arriving slide begin only then.
    if (transition) {
      this.#playback.update(transition.departure.slide, false); // its films keep their picture
      this.#webVideos?.leave();
      return;
    }
    const { slide, step, entry = 0, stepAt = 0, blankScreen } = state;
    const before = this.#heard;
    // A step that began at second 4 has played for 1.5 seconds when the slide's clock says 5.5.
    const now = { slide, step, entry, seconds: seconds - stepAt };
    this.#heard = now;
    const isSameEntry = before?.slide === slide && before.entry === entry;
    if (before?.slide === slide && !isSameEntry) this.#playback.close(); // the slide begins again
    const isPlaying = blankScreen === null && !ended;
    this.#playback.update(slide, isPlaying);
    this.#playback.rebind();
    const scene = this.#deck.slides[slide]!.animationScene;
    if (!scene) return;
    // This has to come before the sampling below: a new entry first leaves the web videos of the
    // last one, and going back first stops what the undone steps had started. Only then may new
    // cues start something.
    if (!isSameEntry) this.#begin(slide);
    else if (before.step > step) this.#takeBack(scene, slide, step, before.step);
    // At a new entry nothing counts as heard, even if the step has the same number as before.
    const cues = cuesBetween(scene, isSameEntry ? before : undefined, now);
    this.#sample(slide, cues);
    if (isPlaying) this.#webVideos?.sample(this.#stage.painted(slide)!.drawn.scene.nodes, cues);
    else this.#webVideos?.stand();
  }

  /** Does what was done with the video on another page. */
  followVideo({ objectId, paused, time, loudness = this.#playback.loudness(objectId) }: VideoChange): void {
    // The web videos are asked first. Where they take the change, the playback has no part in it.
    if (this.#webVideos?.follow({ objectId, paused })) return;
    const video = this.#playback.video(objectId);
    if (!video) return;
    // A paused video shows a single picture, so its time must match exactly. A playing one at 12.0
    // is left alone when the other page says 12.2, but jumps when it says 12.5.
    if (paused || Math.abs(video.currentTime - time) > MOST_APART) video.currentTime = time;
    this.#playback.setLoudness(objectId, loudness);
    // There is only a toggle, so it may be used only where the two states differ.
    if (video.paused !== paused) this.#playback.toggle(objectId);
  }

  /** For the controls of its videos. */
  get playback(): Pick<SlideMediaPlayback, 'start' | 'video' | 'toggle' | 'part' | 'loudness' | 'setLoudness'> {
    return this.#playback;
  }

  close(): void {
    this.#webVideos?.close();
    this.#playback.close();
  }

  #sample(slide: number, cues: readonly Cue[], isRunning = true): void {
    const { scene, sample } = this.#stage.painted(slide)!.drawn;
    const { silent } = this.#deck.settings;
    this.#playback.sample({
      isRunning,
      cues,
      // An object that is no longer among the painted nodes counts as hidden, too.
      shows: (objectId) => scene.nodes.some(({ id, visible }) => id === objectId && visible),
      volumeOf(objectId) {
        // A silent page forces 0. Otherwise the volume is that of the painted moment, so it can
        // change while a step plays, and undefined means that the moment has no number for it.
        const volume = silent ? 0 : sample.value({ objectId, parameter: 'volume' });
        return typeof volume === 'number' ? volume : undefined;
      },
    });
  }

  /**
   * Runs at the first frame of an entry that follows no transition, or that comes after its end.
   */
  #begin(slide: number): void {
    const { section } = this.#stage.painted(slide)!;
    this.#webVideos?.leave();
    for (const medium of this.#deck.slides[slide]!.media ?? []) {
      if (medium.kind === 'video') this.#showWhenPlaying(medium.objectId);
      if (medium.kind !== 'gif' || !('background' in medium.target)) continue;
      const images = section.querySelectorAll<HTMLImageElement>('.vq-scene-background img');
      // Such a GIF isn't in the playback, as slideMedium leaves it out, so its source is set here
      // at each entry.
      for (const image of images) image.src = medium.src;
    }
  }

  /** Until then its poster is to be seen. */
  #showWhenPlaying(objectId: string): void {
    const video = this.#playback.video(objectId);
    // Leaves at once where there is no such video or it plays already: its playing event may be
    // over, and a video hidden now would stay so.
    if (!video?.paused) return;
    video.hidden = true;
    video.addEventListener('playing', () => (video.hidden = false), { once: true });
  }

  /** Ends what the steps had started after `step`. */
  #takeBack(scene: AnimationScene, slide: number, step: number, last: number): void {
    // Click n stands at index n - 1. Going back from step 3 to step 1 slices from 1 to 3, which
    // are the second and third clicks.
    const clicks = clicksOf(scene).slice(step, last);
    const cues = clicks.flatMap((click) => click.cues ?? []);
    const started = cues.flatMap(({ cue }) => (cue.type === 'play' ? cue.object : []));
    for (const objectId of started) {
      if (this.#webVideos?.follow({ objectId, paused: true })) continue;
      // Toggling a video that is paused already would start it.
      if (this.#playback.video(objectId)?.paused === false) this.#playback.toggle(objectId);
      this.#showWhenPlaying(objectId);
    }
    // What has no video to toggle is sampled once as not running and without cues. The usual
    // sampling follows in the same frame.
    if (started.some((objectId) => !this.#playback.video(objectId))) this.#sample(slide, [], false);
  }
}

const clicksOf = ({ animation, objects, actions }: AnimationScene) =>
  playedSlide(animation, objects, actions).played.steps;

/** What has happened since in the step that plays. */
function cuesBetween(scene: AnimationScene, before: HeardStep | undefined, now: HeardStep): readonly Cue[] {
  // At step 0 no click has been made, so the index is -1 and there are no cues.
  const click = clicksOf(scene)[now.step - 1];
  if (!click) return [];
  // Within the same step only the time since the last look counts: a cue at 0.05 is met between
  // looks at 0.04 and 0.06, and not again afterwards. A step that has just begun starts from -1,
  // so that a cue at 0 is met, too.
  const after = before?.step === now.step ? before.seconds : -1;
  return presentationStepCueCrossings(click, after, now.seconds).map(({ cue }) => cue);
}

/** A picture behind the slide has no object: it moves for itself. */
function slideMedium(medium: PlayedMedium): readonly SlideMedium[] {
  // Answers a list so that flatMap can drop a medium by an empty one.
  if (medium.kind === 'gif') {
    const { target, src } = medium;
    if (!('objectId' in target)) return [];
    return [{ kind: 'gif', objectId: target.objectId, src, autoplay: true, loop: true, volume: 0 }];
  }
  const { kind, objectId, src, mediaTrim, autoplay, loop, volume, fadeIn, fadeOut } = medium;
  const played = { kind, objectId, src, mediaTrim, autoplay, loop, volume, fadeIn, fadeOut };
  if (medium.kind === 'audio') return [played];
  const { frame, scaleMode, crop, flip } = medium;
  // The key is left out altogether where nothing is flipped.
  return [{ ...played, view: { frame, scaleMode, crop, ...(flip && { flip }) } }];
}
