/**
 * Object records: everything that a slide, a layout or a master says about one object, in memory.
 *
 * `ObjectRecord` is one type per kind, told apart by `type`. A property that isn't set is absent, never null, and
 * stands for its default. Words, the media file and the video link of an object travel beside its record.
 */
import type { FramedType, LightType, ObjectType } from '../object-types.ts';
import type {
  ColorText,
  Constraint,
  Crop,
  DropShadow,
  EnterMotion,
  ExitMotion,
  Fill,
  FlatParentInverse,
  Frame,
  LineEnd,
  MediaTrim,
  MotionBlur,
  Paint,
  PictureSource,
  Point,
  Quaternion,
  RenderEffects,
  Repeater,
  Restyle,
  SpaceParentInverse,
  SpacePoint,
  TextModel,
  Trim,
  WebVideo,
  Wipe,
} from './property-values.ts';

export type ObjectRecord =
  | TextObject
  | TableObject
  | ImageObject
  | VideoObject
  | AudioObject
  | WebVideoObject
  | ShapeObject
  | PathObject
  | IconObject
  | LineObject
  | GroupObject
  | ChartObject
  | CameraObject
  | ModelObject
  | LightObject
  | ShadowCatcherObject
  | FloorObject
  | WorldObject;

/** The record of one kind, or of each of several: `ObjectOf<'text' | 'shape'>`. */
export type ObjectOf<Type extends ObjectType> = Extract<ObjectRecord, { readonly type: Type }>;
export type FramedObject = ObjectOf<FramedType>;

// What kinds have in common

interface AnyObject<Type extends ObjectType> {
  readonly id: string;
  readonly type: Type;
  readonly name?: string;
}
interface Shown {
  readonly locked?: boolean;
  readonly visible?: boolean;
}
interface Flat extends Shown {
  /** The group it stands in. */
  readonly parent?: string;
  readonly parentInverse?: FlatParentInverse;
  readonly opacity?: number;
  readonly blur?: number;
  readonly link?: string;
}
interface Blended {
  readonly blendMode?: BlendMode;
  readonly wipe?: Wipe;
}
interface Turned {
  readonly rotation?: number;
  readonly anchorPoint?: Point;
  readonly constrainProportions?: boolean;
}
interface Framed extends Flat, Turned {
  readonly frame: Frame;
  readonly scale?: Point;
}
interface Described {
  readonly alt?: string;
  readonly decorative?: boolean;
}
interface Outlined<Stroke = ColorText> {
  readonly stroke?: Stroke;
  readonly strokeWeight?: number;
  readonly strokeStyle?: 'solid' | 'dashed' | 'dotted';
}
interface LabelStyle {
  readonly fontFamily?: string;
  readonly fontStyle?: 'normal' | 'italic';
  readonly fontSize?: number;
  readonly fontWeight?: number;
  readonly tracking?: number;
  readonly textStroke?: ColorText;
  readonly textStrokeWeight?: number;
}
interface TextStyled extends LabelStyle {
  readonly textStyle?: string;
  readonly numberSpacing?: 'tabular';
  readonly kerning?: 'none';
  readonly align?: 'left' | 'center' | 'right' | 'justify';
  readonly textDirection?: 'ltr' | 'rtl';
  readonly verticalAlign?: 'top' | 'center' | 'bottom';
  readonly paddingTop?: number;
  readonly paddingBottom?: number;
  readonly paragraphSpacing?: number;
  readonly listIndent?: number;
  readonly bulletStyles?: readonly ('disc' | 'circle' | 'square')[];
  readonly lineHeight?: number;
  readonly case?: 'none' | 'upper' | 'lower' | 'capitalize';
  readonly dropShadow?: DropShadow;
  readonly inset?: number;
}
interface Moving {
  readonly enter?: EnterMotion;
  readonly exit?: ExitMotion;
}
interface Playing {
  readonly startOn?: 'slide';
  readonly loop?: 'repeat';
  readonly volume?: number;
  readonly mediaTrim?: MediaTrim;
}
interface InSpace {
  /** The model or light it hangs on, and the node of that model. */
  readonly parent?: string;
  readonly parentNode?: string;
  readonly parentInverse?: SpaceParentInverse;
  readonly rotationMode?: 'quaternion';
  /** Angles in degrees, or a quaternion where `rotationMode` says so. */
  readonly rotation?: SpacePoint | Quaternion;
}
interface SpaceObject extends InSpace, Shown, Blended {
  readonly position: SpacePoint;
  readonly blur?: number;
  readonly link?: string;
}

// The kinds

export interface TextObject extends AnyObject<'text'>, Framed, Blended, Described, Outlined, TextStyled, Moving {
  readonly fill?: Fill;
  readonly color?: Paint;
  readonly autoSize?: 'none' | 'width' | 'height' | 'both';
  readonly minHeight?: number;
  readonly columnCount?: number;
  readonly columnGutter?: number;
  readonly textPath?: string;
  readonly pathOffset?: number;
  readonly model?: TextModel;
  readonly z?: number;
  readonly tilt?: Partial<Point>;
  readonly castShadow?: boolean;
}

export interface TableObject extends AnyObject<'table'>, Framed, Blended, Outlined, TextStyled, Pick<Described, 'alt'> {
  readonly fill?: Fill;
  readonly color?: ColorText;
  readonly columnWidths?: readonly number[];
  readonly minRowHeights?: readonly number[];
  readonly headerRow?: boolean;
  readonly headerColumn?: boolean;
  readonly alternatingRows?: boolean;
  readonly gridlines?: 'none' | 'horizontal' | 'all';
}

interface Pictured extends Framed, Blended, Described, Outlined {
  readonly scaleMode?: 'fill' | 'fit';
  readonly crop?: Crop;
  readonly flip?: Flip;
  readonly grayscale?: number;
  readonly cornerRadius?: number;
  readonly dropShadow?: DropShadow;
}

export interface ImageObject extends AnyObject<'image'>, Pictured {
  /** The ink of a drawing that has no colours of its own. */
  readonly color?: ColorText;
  readonly repeater?: Repeater;
  readonly exposure?: number;
  readonly contrast?: number;
  readonly saturation?: number;
  readonly temperature?: number;
  readonly mask?: string;
  readonly transparentBackground?: boolean;
  readonly prompt?: string;
  readonly imageStyle?: string;
  readonly restyle?: Restyle;
  readonly restyledFrom?: string;
  readonly source?: PictureSource;
  readonly builtFrom?: string;
}

export interface VideoObject extends AnyObject<'video'>, Pictured, Playing {
  readonly poster?: string;
  readonly posterTime?: number;
  readonly audioFadeIn?: number;
  readonly audioFadeOut?: number;
}

export interface AudioObject extends AnyObject<'audio'>, Shown, Playing {
  /** Where its icon sits; `frame` in files. */
  readonly iconPosition: Point;
  readonly fadeIn?: number;
  readonly fadeOut?: number;
}

export interface WebVideoObject extends AnyObject<'web-video'>, Shown, Described, Outlined {
  readonly frame: Frame;
  readonly startOn?: 'slide';
}

export interface ShapeObject extends AnyObject<'shape'>, Framed, Blended, Described, Outlined, TextStyled, Moving {
  readonly shapeType: ShapeType;
  readonly direction?: 'right' | 'left' | 'up' | 'down';
  readonly pointCount?: number;
  readonly tail?: Point;
  readonly fill?: Fill;
  readonly color?: Paint;
  readonly cornerRadius?: number;
  readonly flip?: Flip;
  readonly useAsMask?: boolean;
  readonly repeater?: Repeater;
}

export interface PathObject extends AnyObject<'path'>, Framed, Blended, Described, Outlined<Paint> {
  /** SVG path data, 0 to 1 across the frame. */
  readonly geometry: string;
  readonly fillRule?: 'nonzero' | 'evenodd';
  readonly fill?: Fill;
  readonly trim?: Trim;
  readonly dropShadow?: DropShadow;
  readonly useAsMask?: boolean;
  readonly repeater?: Repeater;
}

export interface IconObject extends AnyObject<'icon'>, Framed, Blended, Described, Outlined {
  readonly icon?: string;
  readonly color?: ColorText;
  readonly flip?: Flip;
  readonly dropShadow?: DropShadow;
  readonly repeater?: Repeater;
}

export interface LineObject extends AnyObject<'line'>, Flat, Outlined {
  readonly start: LineEnd;
  readonly end: LineEnd;
  readonly blendMode?: BlendMode;
  readonly connection?: 'straight' | 'curved' | 'elbow';
  readonly bend?: number;
  readonly capStart?: LineCap;
  readonly capEnd?: LineCap;
  readonly trim?: Trim;
  readonly dropShadow?: DropShadow;
}

/** A group has no frame: its members make its box. */
export interface GroupObject extends AnyObject<'group'>, Flat, Turned, Pick<Blended, 'wipe'> {
  readonly blendMode?: BlendMode | 'pass-through';
  readonly tilt?: Partial<Point>;
  readonly repeater?: Repeater;
}

export interface ChartObject extends AnyObject<'chart'>, Framed, Described, Outlined, LabelStyle {
  readonly chartType: ChartType;
  readonly color?: Paint;
  readonly align?: 'left' | 'center' | 'right';
  readonly progress?: number;
  readonly delivery?: 'all-at-once' | 'by-element';
  readonly spread?: number;
  readonly digits?: 'change' | 'roll';
  readonly leadingZeroOpacity?: number;
  readonly valueLabels?: 'auto' | 'none';
  readonly legend?: 'top' | 'none';
  /** By index; null keeps the theme's own colour. */
  readonly seriesColors?: readonly (ColorText | null)[];
  readonly categoryColors?: readonly (ColorText | null)[];
  readonly repeater?: Repeater;
}

export interface CameraObject extends AnyObject<'camera'>, InSpace {
  /** The axes that are set; the others follow from the size of the slide. */
  readonly position?: Partial<SpacePoint>;
  readonly focalLength?: number;
  readonly lensShift?: number;
  readonly motionBlur?: MotionBlur;
  readonly renderEffects?: RenderEffects;
  readonly pointOfInterest?: SpacePoint;
  readonly constraints?: readonly Constraint[];
}

export interface ModelObject extends AnyObject<'model'>, SpaceObject, Described {
  readonly scale?: SpacePoint;
  readonly opacity?: number;
  readonly castShadow?: boolean;
  readonly constraints?: readonly Constraint[];
}

/** A light holds only the properties of its type. */
export interface LightObject extends AnyObject<'light'>, SpaceObject {
  readonly lightType: LightType;
  readonly scale?: SpacePoint;
  readonly color?: ColorText;
  /** Watts; of a directional light, a factor. */
  readonly intensity?: number;
  readonly castShadow?: boolean;
  readonly pointOfInterest?: SpacePoint;
  readonly coneAngle?: number;
  readonly falloffAngle?: number;
  readonly lightRadius?: number;
  readonly lightAngle?: number;
  readonly shape?: 'rectangle' | 'disc';
  readonly size?: Partial<Point>;
}

export interface ShadowCatcherObject extends AnyObject<'shadow-catcher'>, SpaceObject {
  readonly opacity?: number;
  readonly width: number;
  /** Runs toward the viewer when the catcher lies flat. */
  readonly height: number;
  readonly orientation?: 'y' | 'z';
  readonly shadowColor?: ColorText;
}

export interface FloorObject extends AnyObject<'floor'>, Shown {
  readonly position: { readonly y: number };
  readonly opacity?: number;
  readonly shadowColor?: ColorText;
  readonly reflection?: number;
  readonly roughness?: number;
  readonly reach?: number;
}

export interface WorldObject extends AnyObject<'world'> {
  readonly color?: ColorText;
  readonly intensity?: number;
  readonly environment?: 'studio' | 'photo-studio' | 'loft' | 'sky' | 'sunset';
  readonly environmentRotation?: number;
}

export type BlendMode =
  | 'normal'
  | 'darken'
  | 'multiply'
  | 'color-burn'
  | 'lighten'
  | 'screen'
  | 'color-dodge'
  | 'overlay'
  | 'soft-light'
  | 'hard-light'
  | 'difference'
  | 'exclusion'
  | 'hue'
  | 'saturation'
  | 'color'
  | 'luminosity';
export type ShapeType =
  | 'rectangle'
  | 'ellipse'
  | 'triangle'
  | 'diamond'
  | 'hexagon'
  | 'chevron'
  | 'arrow'
  | 'double-arrow'
  | 'speech-bubble'
  | 'star';
export type ChartType =
  | 'column'
  | 'stacked-column'
  | 'bar'
  | 'stacked-bar'
  | 'line'
  | 'stacked-area'
  | 'pie'
  | 'donut'
  | 'counter';
export type Flip = 'horizontal' | 'vertical' | 'both';
export type LineCap = 'none' | 'arrow';

// Entries

/** A picture's file, or in a theme one file for each colour scheme. */
export type ObjectFile = string | Readonly<Record<string, string>>;

/** An object that stands on this very slide, layout or master. */
export interface OwnObjectEntry {
  readonly type: 'own';
  readonly object: ObjectRecord;
  readonly file?: ObjectFile;
  readonly webVideo?: WebVideo;
  /** In a layout: the object is a placeholder. On a slide: the layout whose placeholder it stands for. */
  readonly placeholder?: true | string;
}

/** Changes to an inherited object, in file spelling; null clears a property. */
export interface OverrideObjectEntry {
  readonly type: 'override';
  readonly properties: Readonly<Record<string, unknown>>;
}

/** An inherited object that is taken off here. */
export interface RemovalObjectEntry {
  readonly type: 'removal';
}

/** What a slide, a layout or a master says about an object id. */
export type ObjectEntry = OwnObjectEntry | OverrideObjectEntry | RemovalObjectEntry;
