/** Proportions of pictures, such as `16:9`: providers draw a few of them, frames can have any. */

/** What providers with a list of their own draw. */
const IMAGE_ASPECT_RATIOS = ['1:1', '2:3', '3:2', '3:4', '4:3', '4:5', '5:4', '9:16', '16:9', '21:9'] as const;

/** Width over height. */
export function aspectOf(ratio: string): number {
  const [, width, height] = /^([1-9]\d*):([1-9]\d*)$/.exec(ratio) ?? [];
  if (width === undefined) throw new TypeError(`"${ratio}" is no aspect ratio`);
  return Number(width) / Number(height);
}

/** A picture twice as wide as wanted is as far off as one half as wide. */
export function nearestAspectRatio(aspect: number): string {
  const distance = (ratio: string) => Math.abs(Math.log(aspectOf(ratio) / aspect));
  return IMAGE_ASPECT_RATIOS.reduce((best, each) => (distance(each) < distance(best) ? each : best));
}

/** A frame that was made larger or smaller keeps its proportions up to a rounded side. */
export function fitsFrame(ratio: string, { width, height }: { readonly width: number; readonly height: number }) {
  const aspect = aspectOf(ratio);
  return Math.abs(height * aspect - width) <= 1 || Math.abs(width / aspect - height) <= 1;
}
