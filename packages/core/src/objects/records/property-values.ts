/**
 * The values that objects hold in memory: points, fills, shadows, motions. Their keys are in camel case; how they
 * are spelled in files is the business of the readers and writers. A reader fills in the parts that a file leaves
 * out, so a part is optional only where its absence means something.
 */
import type { Point } from '../../base/paths/contours.ts';
import type { Easing, TextMotionLook } from '../motion-defaults.ts';

export type { Point };

export interface SpacePoint extends Point {
  readonly z: number;
}
export interface Frame extends Point {
  readonly width: number;
  readonly height: number;
}

/** The role of a colour in the theme, or a hex colour in its canonical form. */
export type ColorText = string;

export interface GradientStop {
  readonly color: ColorText;
  /** A fraction of the way; stops without one are spread evenly. */
  readonly position?: number;
}
export interface LinearGradient {
  readonly type: 'linear';
  readonly angle: number;
  /** Where the gradient runs, when it doesn't span the whole box. */
  readonly line?: { readonly x: number; readonly y: number; readonly length: number };
  readonly stops: readonly GradientStop[];
}
export interface RadialGradient {
  readonly type: 'radial';
  readonly center: Point;
  readonly shape: 'circle' | 'ellipse';
  readonly stops: readonly GradientStop[];
}
export type Gradient = LinearGradient | RadialGradient;

/** The colour of words and outlines. */
export type Paint = ColorText | Gradient;
/** What fills an area. */
export type Fill = { readonly type: 'none' } | { readonly type: 'solid'; readonly color: ColorText } | Gradient;

/** Lengths are in pixels, in texts and tables in ems. */
export interface DropShadow {
  readonly color: ColorText;
  readonly opacity: number;
  readonly size: number;
  readonly spread: number;
  readonly offset: Point;
}
export interface Wipe {
  readonly progress: number;
  readonly angle: number;
  readonly feather: number;
}
/** The part of a path that is drawn, as fractions of its length. */
export interface Trim {
  readonly start: number;
  readonly end: number;
}
export interface Repeater {
  readonly copies: number;
  readonly position: Point;
  readonly rotation: number;
  readonly scale: number;
  readonly anchorPoint: Point;
  readonly stagger: number;
  readonly staggerRandomness: number;
  readonly endOpacity: number;
  readonly positionRandomness: number;
  readonly rotationRandomness: number;
  readonly scaleRandomness: number;
  readonly seed: number;
}

interface TextMotion {
  readonly basedOn: 'paragraph' | 'word' | 'character' | 'character-and-space';
  readonly interpolation?: Easing;
  readonly fade?: number;
  readonly order?: 'forward' | 'backward' | 'center-to-ends' | 'ends-to-center' | 'random';
  readonly seed?: number;
  readonly spread: number;
  readonly pause?: number;
  readonly progress: number;
}
export interface EnterMotion extends TextMotion {
  /** Each paragraph waits for its own step, and takes `duration` seconds. */
  readonly delivery?: 'by-paragraph';
  readonly duration?: number;
  readonly from: TextMotionLook;
}
export interface ExitMotion extends TextMotion {
  readonly to: TextMotionLook;
}

/** The 3D form of a text's words: made from their outlines, or a model file made for them. */
export type TextModel =
  | { readonly type: 'extrusion'; readonly depth: number; readonly bevel: number }
  | { readonly type: 'file'; readonly file: string; readonly builtFrom?: string };

export interface Crop {
  readonly scale: number;
  readonly focalPoint: Point;
}
export interface Restyle {
  readonly name?: string;
  readonly prompt: string;
  readonly transparentBackground: boolean;
}
/** The code that a picture is made from. */
export interface PictureSource {
  readonly type: 'latex' | 'mermaid';
  readonly code: string;
}
/** The part of a recording that plays, in seconds. */
export interface MediaTrim {
  readonly start: number;
  /** Absent: the end of the file. */
  readonly end?: number;
}

export type LineEndSide = 'auto' | 'top' | 'right' | 'bottom' | 'left';
export interface AttachedLineEnd {
  readonly object: string;
  readonly side: LineEndSide;
}
export type LineEnd = Point | AttachedLineEnd;

/** Undoes the pose of the group that a flat object stands in, about the slide's origin. */
export interface FlatParentInverse extends Point {
  readonly rotation: number;
  readonly scale: number;
}
/** The same for an object in 3D space: a 4 × 4 matrix, column by column. */
export type SpaceParentInverse = readonly number[];

export interface Quaternion extends SpacePoint {
  readonly w: number;
}

export interface MotionBlur {
  readonly shutter: number;
  readonly shutterPosition: 'start' | 'center' | 'end';
  readonly samples: number;
}
export interface RenderEffects {
  readonly globalIllumination: boolean;
  readonly ambientOcclusion: boolean;
  /** Absent: it follows the default scale of the theme. */
  readonly distance?: number;
}

export type Axis = 'x' | 'y' | 'z';
export interface PositionConstraint {
  readonly id: string;
  readonly type: 'position';
  readonly target: string;
  readonly targetNode?: string;
  readonly axes: readonly Axis[];
  readonly relativeToTarget: boolean;
  readonly strength: number;
  readonly spring?: { readonly dampingRatio: number; readonly response: number };
}
export interface AimConstraint {
  readonly id: string;
  readonly type: 'aim';
  /** The node of the model that turns; without one the whole model does. */
  readonly node?: string;
  readonly target: string;
  readonly targetNode?: string;
  readonly axis: Axis | `-${Axis}`;
  readonly strength: number;
}
export interface SquashAndStretchConstraint {
  readonly id: string;
  readonly type: 'squash-and-stretch';
  readonly mode: 'strict' | 'uniform' | 'single-axis';
  readonly freeAxis: Axis;
  readonly volume: number;
  readonly strength: number;
}
export type Constraint = PositionConstraint | AimConstraint | SquashAndStretchConstraint;

/** A video on another site: its address in canonical spelling, and a still of the author's own. */
export interface WebVideo {
  readonly provider: 'youtube' | 'vimeo';
  readonly id: string;
  readonly url: string;
  readonly embedUrl: string;
  readonly poster?: string;
}
