import { expect, onTestFinished, test } from 'vitest';
import type { VideoChange } from '../../shared/contracts/show-page.ts';
import { videoControls } from './video-controls.ts';

function pointedAt({ told = [] as VideoChange[] } = {}) {
  const area = document.body.appendChild(document.createElement('div'));
  onTestFinished(() => area.remove());
  area.innerHTML = '<div data-vq-object="film"><video></video></div>';
  const media = area.querySelector('video')!;
  // These two are defined on the element itself, since no film is loaded that could give them.
  Object.defineProperties(media, { duration: { value: 27 }, currentTime: { value: 6.5 } });
  let loudness = 0.4;
  const videos = {
    start: () => undefined,
    toggle: () => undefined,
    video: () => media,
    part: () => ({ start: 2, end: 12 }),
    loudness: () => loudness,
    setLoudness: (_: string, next: number) => void (loudness = next),
  };
  const controls = videoControls(area, { videos }, { video: (change) => told.push(change) });
  onTestFinished(() => controls.close!());
  area.append(controls.element);
  // It has to bubble, because the controls listen on the area around the video.
  media.dispatchEvent(new PointerEvent('pointermove', { bubbles: true }));
  return controls.element;
}

test('a video is muted on all pages of the show, and comes back as loud as it was', () => {
  const told: VideoChange[] = [];
  const mute = pointedAt({ told }).querySelectorAll<HTMLElement>('.video-button')[1]!;
  const names = [mute.ariaLabel];
  for (let press = 0; press < 2; press += 1) {
    mute.click();
    names.push(mute.ariaLabel);
  }
  expect(told.map((change) => change.loudness)).toEqual([0, 0.4]);
  expect(names).toEqual(['Mute video', 'Unmute video', 'Mute video']);
});

test('the time of a video is that of the part that it plays', () => {
  const controls = pointedAt();
  const { min, max, value } = controls.querySelector('input')!;
  // The part from 2 to 12 bounds the range, not the 27 seconds of the film. The words count from
  // the part's start: 6.5 - 2 is 4.5, shown as 0:04 of 0:10.
  expect([min, value, max]).toEqual(['2', '6.5', '12']);
  expect(controls.querySelector('output')!.textContent).toBe('0:04 / 0:10');
});
