/** What a moving picture shows before it moves. Lists of many files show that: all of them would play at once. */
import { extname } from 'node:path';
import { staticSvg } from '@velmora/core/media/pictures/svg-stills';
import { readStableFileParts } from '@velmora/storage/files/stable-reads';
import { readGifFirstFrame, readHarmlessSvg, readPngFirstFrameFile } from '@velmora/storage/resources/picture-files';

/**
 * A picture of the same format. Nothing when the file stands still by itself; a drawing that no page can show fails.
 *
 * @param containmentRoot the folder out of which no link may lead
 */
export async function pictureStill(path: string, containmentRoot: string): Promise<Uint8Array | undefined> {
  const options = { containmentRoot, requireNonEmpty: true };
  switch (extname(path).toLowerCase()) {
    case '.gif': {
      const { frame } = (await readGifFirstFrame(path, 'GIF first frame', options)).value;
      return frame === 'invalid' ? undefined : frame;
    }
    case '.png':
      return (await readPngFirstFrameFile(path, 'PNG first frame', options)).value?.frame;
    case '.svg': {
      const { value } = await readStableFileParts(path, 'SVG still', readHarmlessSvg, options);
      if (!value) throw new Error('This drawing would hold up the page');
      return staticSvg(value.bytes);
    }
    default:
      return undefined;
  }
}
