/** What building the slides of one export works with, and where it puts what it makes. */
import type { ConversionWarning } from '@velmora/core/automation/powerpoint-report';
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SlideScene } from '@velmora/core/scene/types';
import type { DocumentServices } from '../../output/staged-document.ts';
import type { DrawingPage } from './media/drawing-page.ts';
import type { MadeMedia } from './media/made-media.ts';
import type { FilmedLayers, FilmLayer } from './media/layer-films.ts';
import type { ObjectPainter, SlidePainter } from './media/paint-object.ts';
import type { MediaReader } from './media/read-resource.ts';
import type { XmlElement } from './package/elements.ts';
import type { BuiltShape, MediaPlayback, PictureRecord, TextLayout, Warn } from './slide-records.ts';
import type { Typefaces } from './text/typefaces.ts';
import type { SlideUnits } from './units.ts';

export interface ExportContext {
  readonly join: RenderableJoin;
  readonly units: SlideUnits;
  readonly media: MediaReader;
  readonly made: MadeMedia;
  /** Knows which typefaces the words of the slides have used so far. */
  readonly typefaces: Typefaces;
  /** The parts of the slides, by their ids, for links. */
  readonly slidePaths: ReadonlyMap<string, string>;
  /** The slide that the presentation's soundtrack begins on. */
  readonly soundtrackSlide: string | undefined;
  readonly services: Pick<DocumentServices, 'stills' | 'posters'>;
  /** Absent where nobody can draw: then pictures that PowerPoint can't show itself are left out. */
  readonly drawing?: DrawingPage | undefined;
  readonly paint?: ObjectPainter | undefined;
  readonly paintSlide?: SlidePainter | undefined;
  /** What moves in 3D, by the ids of the slides, and who makes films of it. */
  readonly layers?: FilmedLayers | undefined;
  readonly filmLayer?: FilmLayer | undefined;
  readonly signal: AbortSignal;
  /** Grows while slides are built. */
  readonly warnings: ConversionWarning[];
}

export interface SlideContext {
  readonly deck: ExportContext;
  readonly joined: JoinedSlide;
  /** As it is written. */
  readonly scene: SlideScene;
  /** As PowerPoint counts slides: from 1, with those that are skipped. */
  readonly number: number;
  /** The ids of the objects that come, leave or move with its clicks, and of what is in them. */
  readonly moving: ReadonlySet<string>;
  readonly warn: Warn;
  // What the slide becomes
  readonly shapes: BuiltShape[];
  readonly pictures: Map<string, PictureRecord>;
  readonly layouts: Map<string, TextLayout>;
  readonly played: Map<string, MediaPlayback>;
}

/** Lays a shape on top of the others. */
export function addShape({ shapes }: SlideContext, name: string, make: (shape: symbol) => XmlElement): void {
  const shape = Symbol(name);
  shapes.push({ name, shape, element: make(shape) });
}

/** Warnings about what its author made: a copy or the part of a chart is nothing that the author can find. */
export function warnAbout(
  node: { readonly id: string; readonly original?: string },
  { warn }: Pick<SlideContext, 'warn'>,
): (sentence: string) => void {
  const objectId = authoredId(node);
  return (sentence) => warn(sentence, objectId);
}
