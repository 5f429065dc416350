/**
 * Scene nodes: what is drawn of each object.
 *
 * A node carries everything that drawing needs and nothing to look up: the values of the moment, colours that the
 * scheme has, files by reference. Absent means off: no field is written empty.
 */
import type { Matrix4 } from '../base/numbers/matrices.ts';
import type { ResourceReference } from '../base/names/resource-keys.ts';
import type { PathContour } from '../base/paths/contours.ts';
import type { TextMotionLook } from '../objects/motion-defaults.ts';
import type {
  BlendMode,
  IconObject,
  ImageObject,
  LineObject,
  PathObject,
  ShapeObject,
  ShapeType,
  TableObject,
  TextObject,
  VideoObject,
} from '../objects/records/object-record.ts';
import type {
  ColorText,
  Crop,
  DropShadow,
  EnterMotion,
  ExitMotion,
  Frame,
  Gradient,
  LinearGradient,
  MediaTrim,
  Point,
  SpacePoint,
  Trim,
  Wipe,
} from '../objects/records/property-values.ts';
import type { MarkName, MarkStyle } from '../themes/records.ts';
import type { ShownFieldValues } from '../words/fields/field-table.ts';
import type { RichTextNode } from '../words/rich-text/record.ts';

/** What is drawn of one object. */
export type SceneNode =
  | TextNode
  | TableNode
  | ShapeNode
  | PathNode
  | LineNode
  | IconNode
  | ImageNode
  | VideoNode
  | AudioNode
  | WebVideoNode
  | ModelNode
  | ShadowCatcherNode
  | FloorNode;

export type FramedNode = Extract<SceneNode, { readonly frame: Frame }>;
export type FlatNode = Exclude<SceneNode, SpaceNode>;
export type SpaceNode = ModelNode | ShadowCatcherNode | FloorNode;

/** Where a node comes from that the slide derives from another object: a repeater's copy, a part of a chart. */
export interface DerivedFrom {
  /** The object that it repeats. */
  readonly original?: string;
  /** The frame of its chart, from the node's own corner. */
  readonly chartFrame?: Frame;
  /** The chart that lacks a description, whose parts are read instead. */
  readonly unnamedChart?: string;
  /** The chart's description speaks for it. */
  readonly readByChart?: true;
}

interface AnyNode extends DerivedFrom {
  readonly id: string;
  readonly opacity: number;
  readonly locked: boolean;
  readonly visible: boolean;
}

interface FlatBase extends AnyNode {
  readonly blur?: number;
  readonly wipe?: Wipe;
  readonly blendMode?: BlendMode;
  readonly link?: string;
  /** Read aloud in place of the drawing. */
  readonly description?: string;
  /** The 3D layer or assistive technology passes it over. */
  readonly unread?: true;

  // What enclosing groups and masks add
  /** From the outermost. */
  readonly groups?: readonly GroupLayer[];
  /** On the slide. */
  readonly clip?: readonly PathContour[];
  readonly clipRule?: 'evenodd';
  /** A mask: it clips others and isn't drawn itself. */
  readonly clipSource?: true;

  // Set by the markup writer on its own copy
  /** An inner box carries the transform. */
  readonly boxed?: true;

  // Set on a copy for those who watch a show
  /** It has faded out, or is still to come: nobody reads it or follows its links. */
  readonly isAway?: true;
}

export interface Placed {
  readonly frame: Frame;
  readonly rotation: number;
  /** Absent when it isn't scaled. */
  readonly scale?: Point;
}

export interface Stroked {
  readonly stroke?: ColorText;
  readonly strokeWeight?: number;
  readonly strokeStyle?: StrokeStyle;
}
export type Outlined = Required<Stroked>;
export type StrokeStyle = NonNullable<ShapeObject['strokeStyle']>;

/** What paints its own drop shadow and its own wipe. */
interface Shaded {
  readonly dropShadow?: DropShadow;
  /** The wipe cuts the drawing and its shadow one by one: one mask around both would cut the shadow short. */
  readonly ownWipe?: true;
}

interface Filled {
  readonly fill: CssPaint;
  /** The fill once more where it is a gradient, to be laid over the box that is painted at last. */
  readonly gradient?: Gradient;
}

/** Ready for CSS: a colour, an image, or nothing. */
export interface CssPaint {
  readonly color?: string;
  readonly image?: string;
}

interface FramedBase extends FlatBase, Placed {}

// Words

export interface TextNode extends FramedBase, Stroked, Shaded, Wording, Partial<Filled> {
  readonly type: 'text';
  /** Markdown. */
  readonly content: string;
  readonly empty: boolean;
  readonly lettersApart?: true;
  /** Paragraphs that wait for their step. */
  readonly paragraphsAhead?: readonly number[];
  readonly motionParagraphs?: true;
  /** The digits of a counter that rolls. */
  readonly wheels?: readonly CounterWheel[];
  readonly inset?: number;
  readonly textPath?: TextPath;
  /** The height of the words, as a page measured it. */
  readonly wordsHeight?: number;
  readonly fitsWidth?: true;
  readonly fitsHeight?: { readonly minHeight?: number };
  /** The words may run past the frame. */
  readonly runsOn?: true;
  readonly chartName?: string;

  // The third dimension
  readonly z?: number;
  readonly tilt?: Point & { readonly about: Point };
  readonly model?: TextModelRecord;
}

export interface ShapeText extends Wording {
  readonly content: string;
  readonly empty: boolean;
  readonly inset: number;
  readonly paragraphsAhead?: readonly number[];
  readonly motionParagraphs?: true;
  readonly wordsHeight?: number;
}

interface Wording {
  /** What fields show; absent until they are bound. */
  readonly fields?: ShownFieldValues;
  /** The name of the text style, where the master has it. */
  readonly styleName?: string;
  readonly style: PaintedTextStyle;
  readonly marks: MarkStyles;
  /** Colour roles that words name and the scheme lacks. */
  readonly unknownRoles?: readonly string[];
  readonly enter?: Localized<EnterMotion>;
  readonly exit?: Localized<ExitMotion>;
  readonly paragraphEnters?: readonly ParagraphTravel[];
  /** Pieces are wiped one by one. */
  readonly pieceWipe?: { readonly angle: number; readonly feather: number };
}

/** The locale decides where words begin and end. */
type Localized<Motion> = Motion & { readonly locale: string };

export type MarkStyles = Readonly<Partial<Record<MarkName, MarkStyle>>>;

/** A text's look, with nothing left to inherit. Colours are roles or hex. */
export interface PaintedTextStyle {
  /** A font role of the theme. */
  readonly fontFamily: string;
  readonly fontStyle: NonNullable<TextObject['fontStyle']>;
  readonly numberSpacing?: TextObject['numberSpacing'];
  readonly kerning?: TextObject['kerning'];
  readonly fontSize: number;
  readonly fontWeight: number;
  readonly color: ColorText;
  readonly align: NonNullable<TextObject['align']>;
  readonly direction?: 'ltr' | 'rtl';
  readonly verticalAlign: NonNullable<TextObject['verticalAlign']>;
  readonly columnCount: number;
  readonly columnGutter: number;
  /** Of the font size. */
  readonly lineHeight: number;
  /** In ems. */
  readonly tracking: number;
  readonly case: NonNullable<TextObject['case']>;
  readonly paddingTop: number;
  readonly paddingBottom: number;
  readonly paragraphSpacing: number;
  readonly listIndent: number;
  /** By level; deeper levels take the last one. */
  readonly bulletStyles: NonNullable<TextObject['bulletStyles']>;
  readonly quoteRule: number;
  readonly quoteGap: number;
  readonly ruleWeight: number;
  readonly textStroke?: { readonly color: ColorText; readonly weight: number };
  /** Its lengths are in pixels here. */
  readonly dropShadow?: DropShadow;
  /** Letters painted with a gradient. */
  readonly fill?: PaintedGradient & { /** Of the letters' stroke. */ readonly outline?: string };
}

/** A gradient in the scheme's own colours. */
export type PaintedGradient =
  | {
      readonly type: 'linear';
      readonly angle: number;
      readonly line?: NonNullable<LinearGradient['line']>;
      readonly stops: Stops;
    }
  | {
      readonly type: 'radial';
      readonly center: Point;
      readonly shape?: 'circle' | 'ellipse';
      readonly stops: Stops;
    };
type Stops = readonly { readonly color: string; readonly position: number }[];

/** One digit of a counter: the digit and how far it has rolled to the next. */
export interface CounterWheel {
  readonly position: number;
  readonly opacity?: number;
}

export interface TextPath {
  /** Path data, 0 to 1 across the frame. */
  readonly geometry: string;
  readonly offset: number;
}

/** A paragraph that comes in by itself. */
export interface ParagraphTravel {
  readonly paragraph: number;
  readonly from: TextMotionLook;
  readonly interpolation?: EnterMotion['interpolation'];
  readonly fade?: number;
  readonly progress: number;
  /** The paragraphs that come with it. */
  readonly nested?: readonly number[];
}

/** The words of a text as a 3D model. */
export interface TextModelRecord {
  readonly extrusion?: { readonly depth: number; readonly bevel: number };
  readonly file?: ModelFile;
  readonly colors: ColorRoles;
  readonly size: number;
  readonly castShadow: boolean;
  readonly pose?: ActionPose;
  /** The model isn't made yet, or shows other words. */
  readonly stale?: true;
  /** Its letters have left the places where their links lie. */
  readonly linksAway?: true;
}

export interface TableNode extends FramedBase, Wording, Filled, Outlined {
  readonly type: 'table';
  /** By row. */
  readonly cells: readonly (readonly TableCell[])[];
  readonly columnWidths: readonly number[];
  /** The least heights: the rows grow with their words. */
  readonly rowHeights: readonly number[];
  readonly headerRow: boolean;
  readonly headerColumn: boolean;
  readonly alternatingRows: boolean;
  readonly gridlines: NonNullable<TableObject['gridlines']>;
  readonly inset: number;
}
export interface TableCell {
  readonly align: PaintedTextStyle['align'];
  /** Inline nodes. */
  readonly content: readonly RichTextNode[];
}

// Shapes and lines

export interface ShapeNode extends FramedBase, Shaded, Filled, Outlined {
  readonly type: 'shape';
  readonly shape: ShapeType;
  readonly direction?: ShapeObject['direction'];
  readonly pointCount?: number;
  readonly tail?: Point;
  readonly flip?: ShapeObject['flip'];
  /** Nothing shows through. */
  readonly opaqueFill?: true;
  readonly cornerRadius: number;
  readonly text?: ShapeText;
  /** Where typing would put words. */
  readonly emptyText?: ShapeText;
}

export interface PathNode extends FramedBase, Shaded, Filled, Outlined {
  readonly type: 'path';
  /** Path data, 0 to 1 across the frame. */
  readonly geometry: string;
  readonly fillRule: NonNullable<PathObject['fillRule']>;
  readonly trim: Trim;
  readonly strokeFill?: PaintedGradient;
}

export interface LineNode extends FlatBase, Shaded, Outlined {
  readonly type: 'line';
  readonly connection?: LineObject['connection'];
  readonly bend?: number;
  readonly start: Point;
  readonly end: Point;
  /** The way an elbow leaves its start and reaches its end. */
  readonly startHeading?: LineHeading;
  readonly endHeading?: LineHeading;
  readonly capStart?: LineObject['capStart'];
  readonly capEnd?: LineObject['capEnd'];
  readonly trim?: Trim;
}
export type LineHeading = 'top' | 'right' | 'bottom' | 'left';

export interface IconNode extends FramedBase, Stroked, Shaded {
  readonly type: 'icon';
  readonly icon?: string;
  readonly color: ColorText;
  readonly flip?: IconObject['flip'];
}

// Media

interface MediaBase extends FramedBase, Stroked, Shaded {
  readonly target?: ResourceReference;
  /** No file is chosen. */
  readonly empty: boolean;
  readonly scaleMode: NonNullable<ImageObject['scaleMode']>;
  readonly crop: Crop;
  readonly flip?: ImageObject['flip'];
  readonly grayscale: number;
  readonly cornerRadius: number;
  readonly alt: string;
  readonly decorative: boolean;
}

export interface ImageNode extends MediaBase {
  readonly type: 'image';
  /** Replaces the colours of an SVG drawing. */
  readonly color?: string;
  readonly inks?: DiagramInks;
  readonly transparent: boolean;
  readonly mask?: ImageObject['mask'];
  readonly adjustments?: ImageAdjustments;
}
export type ImageAdjustments = Readonly<Record<'exposure' | 'contrast' | 'saturation' | 'temperature', number>>;
/** What the red, green and blue of a diagram stand for, as hex colours. */
export interface DiagramInks {
  readonly text: string;
  readonly accent: string;
  readonly background: string;
  readonly opacity?: number;
}

interface Playback {
  readonly mediaTrim?: MediaTrim;
  readonly autoplay: boolean;
  readonly loop: boolean;
  readonly volume: number;
  readonly fadeIn?: number;
  readonly fadeOut?: number;
}

export interface VideoNode extends MediaBase, Playback {
  readonly type: 'video';
  readonly poster?: ResourceReference;
  readonly posterTime?: VideoObject['posterTime'];
}

export interface AudioNode extends FlatBase, Playback {
  readonly type: 'audio';
  readonly iconPosition: Point;
  readonly target: ResourceReference;
}

export interface WebVideoNode extends FramedBase, Stroked {
  readonly type: 'web-video';
  readonly url: string;
  readonly alt?: string;
  readonly decorative: boolean;
  readonly autoplay: boolean;
  readonly poster?: ResourceReference;
}

/** A chart or table that nothing fills. */
export interface PlaceholderNode extends FramedBase {
  readonly type: 'placeholder';
  readonly kind: 'chart' | 'table';
}

// The third dimension

export interface ModelFile {
  readonly path: string;
  readonly url: ResourceReference;
}

export interface ModelNode extends AnyNode {
  readonly type: 'model';
  readonly file: ModelFile;
  readonly world: Matrix4;
  readonly parentFrame?: Matrix4;
  readonly parented?: true;
  readonly nodeAims?: readonly NodeAim[];
  readonly castShadow: boolean;
  readonly alt: string;
  readonly decorative: boolean;
  readonly colors: ColorRoles;
  readonly pose?: ActionPose;
}

export interface ShadowCatcherNode extends AnyNode {
  readonly type: 'shadow-catcher';
  readonly plane: Matrix4;
  readonly parentFrame?: Matrix4;
  readonly shadowColor: string;
}

export interface FloorNode extends AnyNode {
  readonly type: 'floor';
  readonly height: number;
  readonly shadowColor: string;
  readonly reflection: FloorReflection;
}
export interface FloorReflection {
  readonly strength: number;
  readonly roughness: number;
  /** How high above the floor things still show in it. */
  readonly reach: number;
}

/** What a part of a model looks at. */
export interface NodeAim {
  readonly node: number;
  readonly axis: string;
  readonly target: SpacePoint;
  readonly strength: number;
}

/** The top of a chain of Actions that play on one model, each over the one `under` it. */
export interface ActionPose {
  readonly action: string;
  readonly elapsed?: number;
  readonly cycles?: number;
  readonly rest?: { readonly seconds: number; readonly period: number };
  readonly loop?: 'repeat';
  readonly clipTrim?: MediaTrim;
  readonly blend?: number;
  readonly clipOffset?: { readonly y: number };
  readonly under?: ActionPose;
}

// Groups

/** What an enclosing group does to its members. One record is shared by all of them. */
export interface GroupLayer {
  readonly id: string;
  readonly opacity: number;
  readonly blur?: number;
  /** The largest scale that the group's motion reaches; present when it moves as one. */
  readonly carried?: number;
  readonly blendMode?: BlendMode;
  readonly wipe?: { readonly wipe: Wipe; readonly box: Frame };
  readonly rotation?: number;
  readonly tilt?: GroupTilt;
  readonly clip?: readonly PathContour[];
  readonly clipRule?: 'evenodd';
  /** The opacity that the members took over. */
  readonly fade?: number;
}
export interface GroupTilt {
  readonly origin: Point;
  readonly rotationX: number;
  readonly rotationY: number;
}

/** By name, as hex colours. */
export type ColorRoles = Readonly<Record<string, string>>;
