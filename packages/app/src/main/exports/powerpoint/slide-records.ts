/**
 * What building a slide hands on to completing it. The builder says where each shape lies and what it holds; whatever
 * needs the whole slide comes afterwards: names, links, groups, the title, the layout and the animation.
 *
 * Words come with all of their look but shadows: indents, tabs, columns, outlines of letters and kerning stand in their
 * paragraphs already. Pictures come whole and upright, tables without margins and with solid lines: their records and
 * nodes say how they are completed. `carriedFonts` gives the fonts that the words used.
 */
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { ImageObject } from '@velmora/core/objects/records/object-record';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideScene } from '@velmora/core/scene/types';
import type { XmlElement } from './package/elements.ts';

export interface BuiltSlide {
  /** As the presentation has it. */
  readonly joined: JoinedSlide;
  /** As it was written: with the opacity of groups in their members, and nothing scaled. */
  readonly scene: SlideScene;
  /** From back to front. */
  readonly shapes: readonly BuiltShape[];
  // By the names of their shapes
  readonly pictures: ReadonlyMap<string, PictureRecord>;
  readonly layouts: ReadonlyMap<string, TextLayout>;
  readonly played: ReadonlyMap<string, MediaPlayback>;
  /** Plain text; empty without notes. */
  readonly notes: string;
}

export interface BuiltShape {
  /** One of `element-names.ts`. */
  readonly name: string;
  /** Stands for the shape's number, in its `p:cNvPr` and wherever the slide speaks of it. */
  readonly shape: symbol;
  /** A `p:sp`, `p:pic` or `p:graphicFrame`. */
  readonly element: XmlElement;
}

/** How a picture or the still of a video lies in its frame. */
export interface PictureRecord {
  /** What is cut off at each side, as fractions of the picture; below zero for an empty margin. */
  readonly crop: { readonly l: number; readonly t: number; readonly r: number; readonly b: number };
  readonly frame: Frame;
  readonly rotation: number;
  readonly opacity: number;
  readonly flipH: boolean;
  readonly flipV: boolean;
  readonly cornerRadius: number;
  readonly mask?: ImageObject['mask'];
  readonly grayscale: number;
  /** A text, shape or table that PowerPoint can't lay out, as a picture. */
  readonly painted?: true;
}

/** The paragraphs of a text as they were written, one record for each `a:p`. */
export interface TextLayout {
  readonly paragraphs: readonly ParagraphIndent[];
  /** The typeface of the numbers of lists. */
  readonly numberFont?: string;
}

/** Lengths are those of the scene. */
export interface ParagraphIndent {
  /** Of its list, from 1; 0 outside lists. */
  readonly level: number;
  readonly start: number;
  /** How far the first line stands out to the left, for a bullet or a number. */
  readonly hang: number;
  /** Between the stops of tabs, when it has any. */
  readonly tab?: number;
  /** Belongs to the item or quote that the paragraph before it began. */
  readonly continues?: true;
  /** Code, kept Markdown or a rule, which comes with what stands before it. */
  readonly still?: true;
  /** Its number among those that come in one by one. */
  readonly paragraph?: number;
}

/** What is played of a video or a sound, in whole milliseconds. */
export interface MediaPlayback {
  readonly trim?: { readonly start?: number; readonly end?: number };
  readonly fade?: { readonly in?: number; readonly out?: number };
  /** Its trim leaves nothing to play. */
  readonly empty?: true;
  /** It begins anew at its end, though no object says so. */
  readonly loops?: true;
}

/** What PowerPoint shows differently, by the slide and the object that it concerns. */
export type Warn = (sentence: string, objectId?: string) => void;
