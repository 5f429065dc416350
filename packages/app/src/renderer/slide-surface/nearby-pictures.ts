/**
 * Pictures of slides that may be shown next, read and decoded ahead. Who walks through a presentation then sees each
 * slide whole at once, instead of waiting for its photos.
 */
import type { WrittenSlide } from './scene-dom/scene-dom.ts';
import { readStartTag } from './sanitize/scan.ts';
import { allowedMediaSource } from './sanitize/values.ts';

type Written = Pick<WrittenSlide, 'parts'>;

export class PictureCache {
  /** By address. As long as the elements are kept, so is what they show. */
  readonly #decoded = new Map<string, HTMLImageElement>();
  #kept: ReadonlySet<string> = new Set();

  /** Everything else is forgotten. */
  keep(slides: readonly Written[]): void {
    this.#kept = new Set(slides.flatMap(pictureAddresses));
    for (const url of this.#decoded.keys()) if (!this.#kept.has(url)) this.#decoded.delete(url);
  }

  /** One after the other, so that they don't hold up what the author looks at. False when the signal ends it. */
  async ready(slide: Written, signal: AbortSignal): Promise<boolean> {
    for (const url of pictureAddresses(slide)) {
      if (signal.aborted) return false;
      if (this.#decoded.has(url)) continue;
      const picture = new Image();
      const stop = (): void => picture.removeAttribute('src'); // ends the loading, too
      signal.addEventListener('abort', stop, { once: true });
      picture.src = url;
      const isThere = await picture.decode().then(
        () => true,
        () => false, // the slide itself shows that it can't be had
      );
      signal.removeEventListener('abort', stop);
      if (isThere && !signal.aborted && this.#kept.has(url)) this.#decoded.set(url, picture);
    }
    return !signal.aborted;
  }
}

function pictureAddresses({ parts }: Written): string[] {
  const addresses = new Set<string>();
  for (const { html } of parts) {
    for (let at = html.indexOf('<img '); at >= 0; at = html.indexOf('<img ', at + 1)) {
      const url = readStartTag(html.slice(at))?.attributes.get('src');
      if (url !== undefined && !url.startsWith('data:') && allowedMediaSource(url, true)) addresses.add(url);
    }
  }
  return [...addresses];
}
