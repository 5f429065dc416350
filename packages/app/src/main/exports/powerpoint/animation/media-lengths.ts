/** How long films and sounds play in PowerPoint, which wants to know it where it starts them. */
import { mediaLength } from '../../../media-tools/media-length.ts';
import { everyElement, type PackedFile, type XmlElement } from '../package/elements.ts';
import type { BuiltSlide } from '../slide-records.ts';

/** In seconds, by shape. What can't be read is missing. */
export type PlayedLengths = ReadonlyMap<symbol, number>;

export class MediaLengths {
  readonly #signal: AbortSignal;
  /** By the paths of the files: many slides can play the same. */
  readonly #known = new Map<string, Promise<number | null>>();

  constructor(signal: AbortSignal) {
    this.#signal = signal;
  }

  async on({ shapes, played }: Pick<BuiltSlide, 'shapes' | 'played'>): Promise<PlayedLengths> {
    const lengths = new Map<symbol, number>();
    for (const { name, shape, element } of shapes) {
      const whole = await this.#lengthOf(mediumOf(element));
      const { start = 0, end = 0 } = played.get(name)?.trim ?? {};
      if (whole !== null) lengths.set(shape, Math.max(0, whole - (start + end) / 1000));
    }
    return lengths;
  }

  async #lengthOf(medium: PackedFile | undefined): Promise<number | null> {
    if (!medium || !('file' in medium.content)) return null;
    const { file } = medium.content;
    if (!this.#known.has(file)) this.#known.set(file, mediaLength(file, this.#signal));
    return this.#known.get(file)!;
  }
}

/** The film or sound that the shape plays. */
export function mediumOf(shape: XmlElement): PackedFile | undefined {
  if (shape.name !== 'p:pic') return undefined;
  for (const { name, attributes } of everyElement(shape)) {
    const relation = attributes['r:embed'];
    if (name === 'p14:media' && typeof relation === 'object' && 'file' in relation) return relation.file;
  }
  return undefined;
}
