/** What the writers of slide markup take and give. */
import type { Rect } from '../base/paths/contours.ts';
import type { Frame, Point, Wipe } from '../objects/records/property-values.ts';
import type { PreparedResource, PreparedResources } from '../render/prepared-resources.ts';
import type { FlatNode, SceneNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import type { SlideSize } from '../themes/records.ts';
import type { Attributes, Declarations, Markup, MarkupElement } from './write.ts';

// A slide

export interface SceneMarkupOptions extends LinkOptions {
  readonly resources: PreparedResources;
  readonly slideId?: string;
  /** Begins the ids of filters and gradients; the slide's id unless told otherwise. */
  readonly paintScope?: string;
  /** The editor's canvas also gets what the pointer finds, and placeholders. */
  readonly surface?: 'editor' | 'static';
  readonly placeholders?: PlaceholderTexts;
  /** For paper and captures of a slide's end. */
  readonly print?: boolean;
  readonly includeFontFaces?: boolean;
  /** Of whoever writes the same slide again. */
  readonly memo?: MarkupMemo;
  /** The page mounts the 3D layer itself. */
  readonly scene3dMount?: boolean;
  /** The 3D layer will be painted: texts in 3D leave their letters to it. Otherwise they are drawn flat. */
  readonly paintsScene3d?: boolean;
  /** The slide at several moments around this one, for the motion blur of its 3D layer. */
  readonly shutter?: readonly ShutterScene[];
  /** The address of a picture behind the whole slide. */
  readonly backdrop?: string;
  /** Blocks tell their place among the text's blocks. */
  readonly sourceBlocks?: boolean;
  /** The outlines of dashed strokes at the start and the end of the step that plays, by object. */
  readonly patternEnds?: ReadonlyMap<string, readonly [start: object, end: object]>;
}

/** The scene so many seconds from the moment that is drawn. */
export interface ShutterScene {
  readonly scene: SlideScene;
  readonly at: number;
}

export interface LinkOptions {
  /** The slides of this output: links to others aren't followed. */
  readonly linkSlideIds?: { has(slideId: string): boolean } | undefined;
  /** Links tell their title to whoever points at them. */
  readonly linkTitles?: boolean | undefined;
  /** What links are called when they are read aloud, by link. */
  readonly linkLabels?: Readonly<Record<string, string>>;
}

/** What stands in for things that aren't there, in the language of the interface. */
export interface PlaceholderTexts {
  readonly text: string;
  readonly image: string;
  readonly video: string;
  readonly table: string;
  readonly chart: string;
  /** The sign of a sound, which only authors see. */
  readonly audio: { readonly title: string; readonly info: string };
  /** Of placeholders that themes name, by id. */
  readonly names: Readonly<Record<string, string>>;
  readonly numbered: (name: string, number: number) => string;
}

export interface SceneMarkupOutput {
  /** The start tag of the section. */
  readonly open: string;
  /** In paint order. */
  readonly parts: readonly MarkupPart[];
  /** The start tag, the parts and the end tag, each on a line of its own. Put together when it is first read. */
  readonly html: string;
  readonly css: string;
  readonly issues: readonly MarkupIssue[];
}

export interface MarkupPart {
  readonly html: string;
  /** Which element of the page it is, such as `object:title`. */
  readonly key?: string;
  /** Tells this writing of the object from all others, where a slide is written again and again. */
  readonly writing?: object;
  /** Present when the object only moved since the slide was written last. */
  readonly placed?: PlacedChange;
}

/** What a page that still shows the writing `from` has to set, or to remove where there is no value. */
export interface PlacedChange {
  readonly from: object;
  readonly attributes: readonly (readonly [name: string, value: string | undefined])[];
  readonly declarations: readonly (readonly [property: string, value: string | undefined])[];
}

/** A file that the slide shows and that isn't there. */
export interface MarkupIssue {
  readonly code: 'missing-media' | 'missing-poster' | 'missing-font';
  readonly file: string;
  readonly objectId?: string;
}

// An object

/** What the writers of one slide's objects share. */
export interface NodeContext {
  readonly options: SceneMarkupOptions;
  readonly issues: MarkupIssue[];
  readonly slide: SlideSize;
  readonly locale: string;
  /** The ids of objects that are read in another order than they are painted in. */
  readonly reading?: ReadonlyMap<string, string>;
  /** The texts whose letters the 3D layer draws. */
  readonly modeled: ReadonlySet<string>;
  /** The empty places that show no prompt. */
  readonly covered: ReadonlySet<string>;
}

export type KindWriter<Node extends SceneNode = SceneNode> = (node: Node, drawing: ObjectDrawing) => ElementResult;

export interface ObjectDrawing {
  readonly context: NodeContext;
  readonly paint: PaintContext;
  /** Names of SVG gradients that are the object's own; the first is for its stroke. */
  readonly gradientNames: readonly string[];
  /** Present when the object has a drop shadow or a wipe of its own: the body goes in there. */
  readonly layer?: LayerWriter;
  /** Stands behind the content inside of that layer: the stroke and the link of pictures. */
  readonly trailing: readonly Markup[];
}

export interface ElementResult {
  /** Nothing when the object doesn't show. */
  readonly element: MarkupElement | undefined;
  /** Its file is on the way: until then nothing else shows either. */
  readonly isAwaited?: true;
}

/** The element of an object around its content: its attributes and place are settled. */
export type RootWriter = (content: readonly Markup[], declarations?: Declarations) => MarkupElement;
export type LayerWriter = (root: RootWriter, body: ObjectBody) => ElementResult;

/** What is drawn inside of an object's element. */
export interface ObjectBody {
  /** Of the object's own element, when it paints itself. */
  readonly declarations: Declarations;
  readonly content: readonly Markup[];
  /** Of the painted content alone. */
  readonly filter?: string;
  /** Where it paints, from the frame's corner, when that is beyond the frame. */
  readonly extent?: Rect;
}

/** How an object stands, for everything that writes shadows, filters and gradients. */
export interface PaintContext {
  readonly id: string;
  readonly frame: Frame;
  readonly rotation: number;
  readonly scale: Point;
  readonly blur?: number;
  /** Cuts what the object paints, and so what its shadow falls from. */
  readonly wipe?: Wipe;
  readonly scope: string;
  readonly slide: SlideSize;
  readonly editor: boolean;
  readonly print: boolean;
  /** How large it is ever drawn. Absent where nothing may be painted on a layer of its own. */
  readonly shown?: number;
}

/** Markup around a run of parts. */
export interface Wrapper {
  readonly open: string;
  readonly close: string;
}

// What a slide was written from, for the next time

/** Kept by whoever writes the same slide again. */
export interface MarkupMemo {
  last?: LastMarkup;
}

export interface LastMarkup {
  /** What all objects depend on: when it changes, they are written anew. */
  readonly facts: readonly unknown[];
  readonly objects: ReadonlyMap<string, WrittenObject>;
}

export interface WrittenObject {
  readonly node: FlatNode;
  readonly isInWipe: boolean;
  readonly isModeled: boolean;
  readonly isCovered: boolean;
  readonly part: MarkupPart | undefined;
  /** The element as it was written whole, with its content as text, and the node that it was written from. */
  readonly root: MarkupElement | undefined;
  readonly whole: FlatNode;
  /** Where the object stands, once it has moved. */
  readonly place?: ObjectPlace;
  readonly issues: readonly MarkupIssue[];
  /** The slides that its links asked for, with the answers. */
  readonly asked: ReadonlyMap<string, boolean>;
  readonly files: readonly PreparedFile[];
  readonly patternEnds: unknown;
}

export type PreparedFile = readonly [key: string, file: PreparedResource | undefined];

export interface ObjectPlace {
  readonly attributes: Attributes;
  readonly declarations: Declarations;
}
