/**
 * What a publication calls slides, objects and constraints. Nobody who watches is told how their author called them. The
 * same thing has the same name on all slides: that is how it goes on from one to the next.
 */
import { CAMERA_ID, WORLD_OBJECT_ID } from '@velmora/core/objects/object-types';
import { derivedSegments, isCopyNumber } from '@velmora/core/objects/derived-ids';
import { linkDestination, SLIDE_LINK_PREFIX } from '@velmora/core/scene/link-reader';
import { publishedSlideId } from '../../shared/web-publication/page-record.ts';

export class PublishedNames {
  readonly #slides: ReadonlyMap<string, string>;
  readonly #objects = new Names('o', [CAMERA_ID, WORLD_OBJECT_ID]);
  readonly #constraints = new Names('n');

  /** @param slideIds of the slides that are published, in their order */
  constructor(slideIds: readonly string[]) {
    this.#slides = new Map(slideIds.map((id, index) => [id, publishedSlideId(index + 1)]));
  }

  /** Nothing for a slide that isn't published. */
  slide(id: string): string | undefined {
    return this.#slides.get(id);
  }

  /** Of an object, or of a copy that a repeater makes of it. */
  readonly object = (id: string): string => {
    const [outermost = '', ...inner] = derivedSegments(id);
    return inner.reduce((name, segment) => `${this.#segment(segment)}~${name}`, this.#segment(outermost));
  };

  readonly constraint = (id: string): string => this.#constraints.of(id);

  /** Nothing for a link that leads to a slide which isn't published, or nowhere. */
  readonly link = (link: string): string | undefined => {
    const destination = linkDestination(link);
    if (destination.kind === 'external') return destination.href;
    const slide = destination.kind === 'slide' ? this.slide(destination.slideId) : undefined;
    return slide && `${SLIDE_LINK_PREFIX}${slide}`;
  };

  #segment(segment: string): string {
    return isCopyNumber(segment) ? segment : this.#objects.of(segment);
  }
}

/** Gives names in the order in which they are asked for. */
export class Names {
  readonly #prefix: string;
  readonly #given: Map<string, string>;
  #count = 0;

  /** @param kept have a meaning, and stay as they are */
  constructor(prefix: string, kept: readonly string[] = []) {
    this.#prefix = prefix;
    this.#given = new Map(kept.map((name) => [name, name]));
  }

  of(name: string): string {
    const known = this.#given.get(name);
    if (known !== undefined) return known;
    const given = `${this.#prefix}${(this.#count += 1)}`;
    this.#given.set(name, given);
    return given;
  }
}
