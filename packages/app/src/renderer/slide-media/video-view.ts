/** Shows of a video what its picture on the slide shows: cropped, fitted into the frame, and mirrored. */
import type { Crop, Frame } from '@velmora/core/objects/records/property-values';
import type { ImageNode } from '@velmora/core/scene/node-types';
import { croppedImageBox } from '@velmora/core/scene/picture-box';
import type { SlideSize } from '@velmora/core/themes/records';

export interface VideoView extends Pick<ImageNode, 'scaleMode' | 'flip'> {
  readonly frame: Pick<Frame, 'width' | 'height'>;
  readonly crop: Crop;
}

/** @param natural the size of the video itself; nothing of it is known before it has loaded */
export function applyVideoView(video: HTMLVideoElement, natural: SlideSize, view: VideoView): void {
  const { flip, frame } = view;
  const { style } = video;
  style.setProperty('--vq-video-flip-x', flip === 'horizontal' || flip === 'both' ? '-1' : '1');
  style.setProperty('--vq-video-flip-y', flip === 'vertical' || flip === 'both' ? '-1' : '1');
  if (!natural.width || !natural.height) return;
  const box = croppedImageBox(frame, natural, view);
  const [across, down] = [natural.width / box.width, natural.height / box.height];
  const shown = [-box.x * across, -box.y * down, frame.width * across, frame.height * down];
  style.setProperty('object-view-box', `xywh(${shown.map((length) => `${length}px`).join(' ')})`);
}
