/**
 * Object records: everything that a slide, a layout or a master says about one object, in memory.
 *
 * `ObjectRecord` is one type per kind, told apart by `type`. A property that isn't set is absent, never null, and
 * stands for its default. Words, the media file and the video link of an object travel beside its record.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { ObjectProperty, ObjectPropertyTable } from '../catalogue/object-properties.ts';
import { type FramedType, isAxisScaledObjectType, type LightType, type ObjectType } from '../object-types.ts';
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

interface RecordsByKind {
  readonly text: TextObject;
  readonly table: TableObject;
  readonly image: ImageObject;
  readonly video: VideoObject;
  readonly audio: AudioObject;
  readonly 'web-video': WebVideoObject;
  readonly shape: ShapeObject;
  readonly path: PathObject;
  readonly icon: IconObject;
  readonly line: LineObject;
  readonly group: GroupObject;
  readonly chart: ChartObject;
  readonly camera: CameraObject;
  readonly model: ModelObject;
  readonly light: LightObject;
  readonly 'shadow-catcher': ShadowCatcherObject;
  readonly floor: FloorObject;
  readonly world: WorldObject;
}

/** A new kind doesn't compile before it has its row above. */
type RecordOfEachKind<Rows extends Readonly<Record<ObjectType, unknown>>> = Rows[keyof Rows];

export type ObjectRecord = RecordOfEachKind<RecordsByKind>;

/** The record of one kind, or of each of several: `ObjectOf<'text' | 'shape'>`. */
export type ObjectOf<Type extends ObjectType> = Extract<ObjectRecord, { readonly type: Type }>;
export type FramedObject = ObjectOf<FramedType>;

export function isFramedObject(object: ObjectRecord): object is FramedObject {
  return isAxisScaledObjectType(object.type);
}

/** The words of a property, as the catalogue lists them. */
type Word<Property extends ObjectProperty> = ObjectPropertyTable[Property] extends {
  readonly values: readonly (infer Each)[];
}
  ? Each
  : never;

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
  readonly strokeStyle?: Word<'strokeStyle'>;
}
interface LabelStyle {
  readonly fontFamily?: string;
  readonly fontStyle?: Word<'fontStyle'>;
  readonly fontSize?: number;
  readonly fontWeight?: number;
  readonly tracking?: number;
  readonly textStroke?: ColorText;
  readonly textStrokeWeight?: number;
}
interface TextStyled extends LabelStyle {
  readonly textStyle?: string;
  readonly numberSpacing?: Word<'numberSpacing'>;
  readonly kerning?: Word<'kerning'>;
  readonly align?: Word<'align'>;
  readonly textDirection?: Word<'textDirection'>;
  readonly verticalAlign?: Word<'verticalAlign'>;
  readonly paddingTop?: number;
  readonly paddingBottom?: number;
  readonly paragraphSpacing?: number;
  readonly listIndent?: number;
  readonly bulletStyles?: readonly ('disc' | 'circle' | 'square')[];
  readonly lineHeight?: number;
  readonly case?: Word<'case'>;
  readonly dropShadow?: DropShadow;
  readonly inset?: number;
}
interface Moving {
  readonly enter?: EnterMotion;
  readonly exit?: ExitMotion;
}
interface Playing {
  readonly startOn?: Word<'startOn'>;
  readonly loop?: Word<'loop'>;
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
  readonly autoSize?: Word<'autoSize'>;
  readonly minHeight?: number;
  readonly columnCount?: number;
  readonly columnGutter?: number;
  readonly textPath?: string;
  readonly pathOffset?: number;
  readonly model?: TextModel;
  readonly z?: number;
  readonly tilt?: Point;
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
  readonly gridlines?: Word<'gridlines'>;
}

interface Pictured extends Framed, Blended, Described, Outlined {
  readonly scaleMode?: Word<'scaleMode'>;
  readonly crop?: Crop;
  readonly flip?: Word<'flip'>;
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
  readonly startOn?: Word<'startOn'>;
}

export interface ShapeObject extends AnyObject<'shape'>, Framed, Blended, Described, Outlined, TextStyled, Moving {
  readonly shapeType: ShapeType;
  readonly direction?: Word<'direction'>;
  readonly pointCount?: number;
  readonly tail?: Point;
  readonly fill?: Fill;
  readonly color?: Paint;
  readonly cornerRadius?: number;
  readonly flip?: Word<'flip'>;
  readonly useAsMask?: boolean;
  readonly repeater?: Repeater;
}

export interface PathObject extends AnyObject<'path'>, Framed, Blended, Described, Outlined<Paint> {
  /** SVG path data, 0 to 1 across the frame. */
  readonly geometry: string;
  readonly fillRule?: Word<'fillRule'>;
  readonly fill?: Fill;
  readonly trim?: Trim;
  readonly dropShadow?: DropShadow;
  readonly useAsMask?: boolean;
  readonly repeater?: Repeater;
}

export interface IconObject extends AnyObject<'icon'>, Framed, Blended, Described, Outlined {
  readonly icon?: string;
  readonly color?: ColorText;
  readonly flip?: Word<'flip'>;
  readonly dropShadow?: DropShadow;
  readonly repeater?: Repeater;
}

export interface LineObject extends AnyObject<'line'>, Flat, Outlined {
  readonly start: LineEnd;
  readonly end: LineEnd;
  readonly blendMode?: BlendMode;
  readonly connection?: Word<'connection'>;
  readonly bend?: number;
  readonly capStart?: Word<'capStart'>;
  readonly capEnd?: Word<'capEnd'>;
  readonly trim?: Trim;
  readonly dropShadow?: DropShadow;
}

/** A group has no frame: its members make its box. */
export interface GroupObject extends AnyObject<'group'>, Flat, Turned, Pick<Blended, 'wipe'> {
  readonly blendMode?: BlendMode | 'pass-through';
  readonly tilt?: Point;
  readonly repeater?: Repeater;
}

export interface ChartObject extends AnyObject<'chart'>, Framed, Described, Outlined, LabelStyle {
  readonly chartType: ChartType;
  readonly color?: Paint;
  readonly align?: Exclude<Word<'align'>, 'justify'>;
  readonly progress?: number;
  readonly delivery?: Word<'delivery'>;
  readonly spread?: number;
  readonly digits?: Word<'digits'>;
  readonly leadingZeroOpacity?: number;
  readonly valueLabels?: Word<'valueLabels'>;
  readonly legend?: Word<'legend'>;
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
  readonly shape?: Word<'shape'>;
  readonly size?: Partial<Point>;
}

export interface ShadowCatcherObject extends AnyObject<'shadow-catcher'>, SpaceObject {
  readonly opacity?: number;
  readonly width: number;
  /** Runs toward the viewer when the catcher lies flat. */
  readonly height: number;
  readonly orientation?: Word<'orientation'>;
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
  readonly environment?: Word<'environment'>;
  readonly environmentRotation?: number;
}

export type BlendMode = Word<'blendMode'>;
export type ShapeType = Word<'shapeType'>;
export type ChartType = Word<'chartType'>;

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
  /** File keys and values that a newer format wrote into the record, which go back as they were. */
  readonly retained?: PlainRecord;
  /** File keys whose values couldn't be read, so that the object stands without them. */
  readonly unreadable?: PlainRecord;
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
