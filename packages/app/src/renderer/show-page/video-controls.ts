/**
 * The controls of the video below the pointer. A click on it plays or pauses it, and doesn't go on with the show.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { Pause, Play, Volume2, VolumeX } from 'lucide';
import { button, element, icon, titled, write } from './elements.ts';
import { timeWords } from './presenter-times.ts';
import type { PresenterVoice, ShowPart } from './show-part.ts';
import type { ShowPlayer } from './show-player.ts';

/**
 * The pointer picks the video, and the one set of controls is laid over it. Whatever is done here
 * goes to the player first; then changed() reads the result back, reports it and draws. So the
 * report holds what the video really came to, not what was asked for.
 */
export function videoControls(
  area: HTMLElement,
  { videos }: Pick<ShowPlayer, 'videos'>,
  { video: tell }: Pick<PresenterVoice, 'video'>,
): ShowPart {
  const { showMedia } = text;
  let video: { readonly objectId: string; readonly media: HTMLVideoElement } | undefined;
  const toggle = (): void => {
    if (video) videos.toggle(video.objectId);
    // Reports in a later task, once the toggling has run its course in this one.
    setTimeout(changed, 0);
  };
  const whole = button(showMedia.playVideo, 'video-whole', toggle);
  whole.setAttribute('aria-description', showMedia.toggleInfo); // a title would lie over the video
  const play = titled(button(showMedia.playVideo, 'video-button', toggle), { info: showMedia.playInfo });
  /** What it comes back to. */
  let audible = 1;
  const makeLoud = (loudness: number): void => {
    if (video) videos.setLoudness(video.objectId, loudness);
    changed();
  };
  const mute = button(showMedia.muteVideo, 'video-button', () => {
    // A press at 0.4 remembers 0.4 and sets 0; the next finds 0 and sets 0.4 again. A video that
    // was silent from the beginning comes back at 1, unless another loudness was remembered
    // before.
    const loudness = video ? videos.loudness(video.objectId) : 0;
    if (loudness > 0) audible = loudness;
    makeLoud(loudness > 0 ? 0 : audible);
  });
  titled(mute, { info: showMedia.muteInfo });
  const position = element('input', {
    type: 'range',
    step: 'any',
    'aria-label': showMedia.position.label,
    title: showMedia.position.info,
    input: () => {
      if (video) video.media.currentTime = Number(position.value);
      changed();
    },
  });
  const volume = element('input', {
    type: 'range',
    class: 'video-volume',
    min: 0,
    max: 1,
    step: 0.01,
    'aria-label': showMedia.volume.label,
    title: showMedia.volume.info,
    input: () => makeLoud(Number(volume.value)),
  });
  const time = element('output');
  const bar = element('div', { class: 'video-bar', click: (event: Event) => event.preventDefault() });
  bar.append(play, position, time, mute, volume);
  const controls = element('div', { class: 'video-ui', role: 'group', 'aria-label': showMedia.video, hidden: true });
  controls.append(whole, bar);

  function changed(): void {
    if (!video) return;
    const { objectId, media } = video;
    tell({ objectId, paused: media.paused, time: media.currentTime, loudness: videos.loudness(objectId) });
    draw();
  }

  // Runs after each change and four times a second, so time, icons and place also follow what
  // happens without these controls.
  function draw(): void {
    if (!video) return;
    const { objectId, media } = video;
    const { paused, currentTime, duration } = media;
    const { start, end } = videos.part(objectId);
    const loudness = videos.loudness(objectId);
    // The browser may know the sound of a film and not its picture.
    const hasNoPicture = media.readyState >= HTMLMediaElement.HAVE_METADATA && media.videoWidth === 0;
    const isBroken = media.error !== null || hasNoPicture;
    const words = isBroken ? showMedia.unavailable : paused ? showMedia.playVideo : showMedia.pauseVideo;
    for (const each of [whole, play]) each.setAttribute('aria-label', words);
    whole.title = isBroken ? words : '';
    bar.hidden = isBroken;
    play.replaceChildren(icon(paused ? Play : Pause));
    mute.replaceChildren(icon(loudness === 0 ? VolumeX : Volume2));
    mute.setAttribute('aria-label', loudness === 0 ? showMedia.unmuteVideo : showMedia.muteVideo);
    // The duration is NaN until the film's data is there, and then the range is empty. Otherwise
    // the shorter one counts: a part from 2 to 12 in a film of 9 seconds ends at 9, with a length
    // of 0:07.
    const last = Number.isFinite(duration) ? Math.min(end, duration) : start;
    volume.value = String(loudness);
    // The bounds come before the value, for a range input forces its value between the bounds it
    // has at that moment.
    position.min = String(start);
    position.max = String(last);
    position.value = String(currentTime);
    // Seconds since the part's start, rounded down. A time before that start counts as 0.
    const wordsOf = (second: number): string => timeWords(Math.floor(Math.max(0, second - start)));
    const [at, length] = [wordsOf(currentTime), wordsOf(last)];
    write(time, `${at} / ${length}`);
    position.setAttribute('aria-valuetext', showMedia.positionOf(at, length));
    place(media);
  }

  // Measures the whole object, or the video itself if no object is around it, and turns page
  // coordinates into those of the area. As each drawing does this, the controls go along when the
  // object moves.
  function place(media: HTMLVideoElement): void {
    const [object, page] = [media.closest('[data-vq-object]'), area.getBoundingClientRect()];
    const { left, top, width, height } = (object ?? media).getBoundingClientRect();
    const box = { left: left - page.left, top: top - page.top, width, height };
    for (const [side, at] of Object.entries(box)) controls.style.setProperty(side, `${at}px`);
  }

  const leave = (): void => {
    video = undefined;
    controls.hidden = true;
  };
  const look = (event: PointerEvent): void => {
    // The composed path also reaches into open shadow roots, where the event's target would name
    // just the host.
    const path = event.composedPath();
    // The controls lie over the video. Without this, moving onto them would count as leaving it,
    // and they would vanish under the pointer.
    if (path.includes(controls)) return;
    const objects = path.filter((each) => each instanceof HTMLElement && each.dataset.vqObject !== undefined);
    // The path runs from the inside out, so of nested objects the innermost with a video wins.
    // Objects without one drop out.
    const found = objects.flatMap((each) => videos.video((each as HTMLElement).dataset.vqObject!) ?? [])[0];
    if (found === video?.media) return;
    leave();
    if (!found) return;
    video = { objectId: found.closest<HTMLElement>('[data-vq-object]')!.dataset.vqObject!, media: found };
    controls.hidden = false;
    draw();
  };
  area.addEventListener('pointermove', look);
  const ticking = setInterval(draw, 250);
  let slide = -1;
  return {
    element: controls,
    update({ state }) {
      // On a new slide or a blank screen the controls go at once. They come back with the next
      // move of the pointer over a video.
      if (state.slide !== slide || state.blankScreen !== null) leave();
      slide = state.slide;
    },
    close: () => clearInterval(ticking),
  };
}
