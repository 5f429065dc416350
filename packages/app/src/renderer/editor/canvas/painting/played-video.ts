/**
 * The selected video, played where it stands on the slide. It goes on while its author moves or restyles it, and ends
 * when something else is selected.
 */
import { playback } from '@velmora/core/objects/catalogue/playback';
import { pictures } from '@velmora/core/objects/catalogue/pictures';
import { UNPLAYABLE_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import type { VideoObject } from '@velmora/core/objects/records/object-record';
import { SlideMediaPlayback } from '../../../slide-media/slide-media-playback.ts';
import type { SlideMedium } from '../../../slide-media/slide-medium.ts';
import type { VideoView } from '../../../slide-media/video-view.ts';
import { mediaAddress } from '../../state/media-address.ts';
import { selectionNow } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';

/**
 * What was started, kept as it was then: `#follow` compares the id and the address with the
 * present selection, and a difference in either ends the playback.
 */
interface RunningVideo {
  readonly objectId: string;
  /**
   * Without the `?v=` that `toggle` adds for the player, so that it still equals the address
   * `#playable` reads.
   */
  readonly src: string;
  readonly playback: SlideMediaPlayback;
  /** Its file turned out to have no picture. */
  hasFailed: boolean;
}

/**
 * After each of these `#tell` looks at the element again. `loadedmetadata` is among them because
 * the width of the picture is known only from then on.
 */
const EVENTS = ['play', 'pause', 'ended', 'error', 'loadedmetadata'] as const;

export class CanvasVideo {
  readonly #context: CanvasContext;
  readonly #ends: readonly (() => void)[];
  #running: RunningVideo | undefined;

  constructor(context: CanvasContext) {
    this.#context = context;
    const follow = (): void => this.#follow();
    this.#ends = [context.session.runtime.subscribe(follow), context.store.subscribe(follow)];
  }

  /**
   * `stop` comes first and may still write to the store; the subscriptions end after it.
   */
  dispose(): void {
    this.stop();
    for (const end of this.#ends) end();
  }

  toggle(): void {
    const playable = this.#playable();
    if (!playable) return;
    // Clearing `#running` makes the block below build a new playback under a new address, instead
    // of toggling the one that failed.
    if (this.#running?.hasFailed) this.stop(); // another try
    const { objectId, src } = playable;
    if (!this.#running) {
      const { surface } = this.#context;
      // What was read of an address stays in the page, and by now the file may be another one.
      const medium = { ...playable, src: `${src}?v=${Date.now()}` };
      const slides = { media: [[medium]], slideRoot: () => surface.dom?.section ?? null };
      // Has to be set before the listeners are added, since `#video()` finds the element through
      // it.
      this.#running = { objectId, src, playback: new SlideMediaPlayback(slides), hasFailed: false };
      this.#running.playback.update(0, false);
      for (const name of EVENTS) this.#video()?.addEventListener(name, this.#tell);
    }
    this.#running.playback.toggle(objectId);
  }

  /** The slide was painted anew. */
  painted(): void {
    // Without an element to go on with, the playback ends and the store hears of it through
    // `stop`.
    if (this.#running && !this.#running.playback.rebind()) this.stop();
  }

  stop(): void {
    const running = this.#running;
    if (!running) return;
    // The listeners go while `#running` is still set, as `#video()` finds nothing afterwards. It
    // is cleared before `#follow` runs, which would otherwise call `stop` again when the selection
    // has changed.
    for (const name of EVENTS) this.#video()?.removeEventListener(name, this.#tell);
    this.#running = undefined;
    running.playback.close();
    this.#follow();
  }

  #video(): HTMLVideoElement | undefined {
    return this.#running?.playback.video(this.#running.objectId);
  }

  readonly #tell = (): void => {
    const video = this.#video();
    // The width is 0 before the metadata is there, too, so it counts only from `HAVE_METADATA` on.
    // A file with nothing but sound then still has 0 and is marked as failed.
    const hasNoPicture = video && video.readyState >= HTMLMediaElement.HAVE_METADATA && video.videoWidth === 0;
    if (video?.error || hasNoPicture) this.#running!.hasFailed = true;
    this.#follow();
  };

  /**
   * Brings playback and store in line with the selection. It runs on every change of the store and
   * writes to it itself, so it must write only when something differs.
   */
  #follow(): void {
    const playable = this.#playable();
    const running = this.#running;
    // With nothing playable the id is undefined, which differs from any running one, so hiding the
    // object or opening its crop ends the video as well.
    if (running && (running.objectId !== playable?.objectId || running.src !== playable.src)) {
      this.stop();
      return;
    }
    if (running && playable?.view) running.playback.place(running.objectId, playable.view);
    const { store } = this.#context;
    const { video } = store.getState();
    const isPlaying = this.#video()?.paused === false;
    // With nothing selected and `video` null, both ids are undefined and both flags false, so
    // nothing is written. If the store says paused for the same object while its element plays,
    // the flags differ and the store is updated.
    if (video?.objectId === playable?.objectId && (video?.isPlaying ?? false) === isPlaying) return;
    store.setState({ video: playable ? { objectId: playable.objectId, isPlaying } : null });
  }

  /** The one selected object, when it is a video that can be seen and played. */
  #playable(): SlideMedium | undefined {
    const { painter, session, store, surface } = this.#context;
    const [objectId, ...more] = selectionNow()?.objectIds ?? [];
    if (objectId === undefined || more.length > 0) return undefined;
    const { objects, crop } = store.getState();
    const record = painter.drawn()?.plan.objects.find(({ id }) => id === objectId);
    const drawn = objects.get(objectId);
    // The type is asked of both the painted plan and the store, because the view takes its frame
    // from the store and the rest from the plan.
    if (record?.type !== 'video' || drawn?.type !== 'video' || crop || !objects.isVisible(objectId)) return undefined;
    const src = mediaAddress(record, session.runtime.getState());
    const isUnplayable = surface.dom?.element(`object:${objectId}`)?.hasAttribute(UNPLAYABLE_ATTRIBUTE);
    if (src === null || isUnplayable) return undefined;
    const { loop, mediaTrim, volume = playback.volume.defaultValue, audioFadeIn, audioFadeOut } = record;
    return {
      kind: 'video',
      objectId,
      src,
      mediaTrim,
      autoplay: false,
      loop: loop === 'repeat',
      volume,
      fadeIn: audioFadeIn,
      fadeOut: audioFadeOut,
      view: viewOf(record, drawn),
    };
  }
}

function viewOf(record: VideoObject, { frame }: Pick<VideoObject, 'frame'>): VideoView {
  const { scaleMode = pictures.scaleMode.defaultValue, crop = pictures.crop.defaultValue, flip } = record;
  return { frame, scaleMode, crop, ...(flip && { flip }) };
}
