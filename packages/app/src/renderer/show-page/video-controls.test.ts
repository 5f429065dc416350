import { expect, test } from 'vitest';
import type { VideoChange } from '../../shared/contracts/show-page.ts';
import { videoControls } from './video-controls.ts';

test('a video is muted on all pages of the show, and comes back as loud as it was', () => {
  const area = document.body.appendChild(document.createElement('div'));
  area.innerHTML = '<div data-vq-object="film"><video></video></div>';
  const media = area.querySelector('video')!;
  const told: VideoChange[] = [];
  let loudness = 0.4;
  const videos = {
    start: () => undefined,
    toggle: () => undefined,
    video: () => media,
    loudness: () => loudness,
    setLoudness: (_: string, next: number) => void (loudness = next),
  };
  const controls = videoControls(area, { videos }, { video: (change) => told.push(change) });
  area.append(controls.element);
  media.dispatchEvent(new PointerEvent('pointermove', { bubbles: true }));
  const mute = controls.element.querySelectorAll<HTMLElement>('.video-button')[1]!;
  const names = [mute.ariaLabel];
  for (let press = 0; press < 2; press += 1) {
    mute.click();
    names.push(mute.ariaLabel);
  }
  expect(told.map((change) => change.loudness)).toEqual([0, 0.4]);
  expect(names).toEqual(['Mute video', 'Unmute video', 'Mute video']);
  controls.close!();
  area.remove();
});
