/** What building the slides of one export works with, and where it puts what it makes. */
import type { RenderableJoin } from '@velmora/core/render/join';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SlideScene } from '@velmora/core/scene/types';
import type { ConversionWarning } from '../../../shared/contracts/exports.ts';
import type { XmlElement } from './package/elements.ts';
import type { BuiltShape, MediaPlayback, PictureRecord, TextLayout, Warn } from './slide-records.ts';
import type { SlideUnits } from './units.ts';

export interface ExportContext {
  readonly join: RenderableJoin;
  readonly units: SlideUnits;
  /** Grows while slides are built. */
  readonly warnings: ConversionWarning[];
}

export interface SlideContext {
  readonly deck: ExportContext;
  readonly joined: JoinedSlide;
  /** As it is written. */
  readonly scene: SlideScene;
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
