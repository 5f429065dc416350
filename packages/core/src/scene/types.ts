/**
 * Scenes: what there is to draw on a slide, at rest or at one moment of its animation, and what it is built with.
 *
 * Markup, exports, the 3D layer and checks all read the same scene. Lengths are in slide pixels, angles in degrees,
 * times in seconds.
 */
import type { RigTable } from '../animation/space/placing-records.ts';
import type { Matrix4 } from '../base/numbers/matrices.ts';
import type { ResourceReference } from '../base/names/resource-keys.ts';
import type { Issue, IssueSource } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { LightType } from '../objects/object-types.ts';
import type { WorldObject } from '../objects/records/object-record.ts';
import type {
  Crop,
  DropShadow,
  MotionBlur,
  Point,
  Quaternion,
  RenderEffects,
  SpacePoint,
} from '../objects/records/property-values.ts';
import type { SchemeColors, SlideSize, ThemeFonts, ThemeTextStyle } from '../themes/records.ts';
import type { ShownFieldValues } from '../words/fields/field-table.ts';
import type { RichTextNode } from '../words/rich-text/record.ts';
import type { ColorRoles, CssPaint, ImageAdjustments, PlaceholderNode, SceneNode } from './node-types.ts';
import type { TextNeeds } from './resolution-types.ts';

export interface SlideScene extends SceneDrawing {
  readonly width: number;
  readonly height: number;
  /** Meters per canvas unit. */
  readonly unitScale: number;
  /** How large words are against those of a slide of the default size. */
  readonly defaultScale: number;
  readonly schemeName: string;
  readonly scheme: SchemeColors;
  readonly colorRoles: ColorRoles;
  readonly fonts: ThemeFonts;
  readonly locale: string;
  readonly skipped: boolean;
  readonly background: SceneBackground;
  /** The ids of objects that stand on the master. */
  readonly masterPlaced?: readonly string[];
  readonly camera: SceneCamera;
  readonly lights: readonly LightRecord[];
  readonly world: SceneWorld;
  /** What is drawn where that isn't the objects as they are: groups that change size are painted once and scaled. */
  readonly painted?: SceneDrawing;
}

export interface SceneDrawing {
  /** In paint order. */
  readonly nodes: readonly SceneNode[];
  /** Placeholders that nothing fills yet; only the editor shows them. */
  readonly ghosts?: readonly SceneGhost[];
  /** Of the groups that move as one, by group id. Read with `ownEntry`. */
  readonly poses: GroupPoses;
}

export interface SceneBackground {
  readonly fill: CssPaint;
  readonly image?: SceneBackgroundImage;
}
export interface SceneBackgroundImage {
  readonly target: ResourceReference;
  readonly crop: Crop;
  readonly opacity: number;
  readonly dropShadow?: DropShadow;
  readonly adjustments?: ImageAdjustments;
  readonly grayscale?: number;
}

export interface SceneGhost {
  readonly node: PlaceholderNode;
  /** How many of the nodes are painted before it. */
  readonly at: number;
}

/** How a group that moves as one stands: it turns and scales about its centre, then moves. */
export interface GroupPose {
  readonly id: string;
  /** The group and everything in it. */
  readonly members: ReadonlySet<string>;
  readonly center: Point;
  readonly x: number;
  readonly y: number;
  /** Beyond the group's own rotation. */
  readonly angle: number;
  /** The scale. */
  readonly k: number;
}
export type GroupPoses = Readonly<Record<string, GroupPose>>;

// The third dimension

export interface SceneCamera {
  readonly position: SpacePoint;
  readonly rotation?: SpacePoint | Quaternion;
  readonly rotationMode?: 'quaternion';
  readonly focalLength: number;
  readonly lensShift: number;
  readonly target?: SpacePoint;
  readonly motionBlur?: MotionBlur;
  readonly renderEffects?: RenderEffects;
}

export interface LightRecord {
  readonly id: string;
  readonly lightType: LightType;
  readonly color: string;
  readonly intensity: number;
  readonly position: SpacePoint;
  readonly target?: SpacePoint;
  readonly coneAngle?: number;
  readonly falloffAngle?: number;
  readonly castShadow: boolean;
  readonly radius: number;
  readonly angle?: number;
  readonly areaShape?: 'rectangle' | 'disc';
  readonly sizeX?: number;
  readonly sizeY?: number;
  readonly parentFrame?: Matrix4;
  readonly frame?: Matrix4;
}

export interface SceneWorld {
  readonly intensity: number;
  readonly color?: string;
  readonly environment?: WorldObject['environment'];
  readonly rotation?: number;
}

// Building

/** What one slide's nodes are built with. Compared by identity: the same facts must be the same object. */
export interface SceneContext {
  readonly slideId: string;
  readonly fields: ShownFieldValues;
  readonly locale: string;
  readonly colorRoles: ColorRoles;
  readonly textStyles?: Readonly<Record<string, ThemeTextStyle>>;
  readonly size: SlideSize;
  readonly defaultScale: number;
  readonly unitScale?: number;
  /** Texts whose paragraphs are animated one by one. */
  readonly motionParagraphs: readonly string[];
  /** By the key of the model's file. */
  readonly rigs?: RigTable;

  // About single objects, by their ids
  readonly textNeeds?: TextNeeds;
  readonly textModels?: readonly string[];
  readonly letterModels?: Readonly<Record<string, string>>;
  readonly lettersApart?: readonly string[];
}

/** A problem that was met while a scene was built. Where it stands in the files is looked up afterwards. */
export interface SceneIssue extends Omit<Issue, 'source' | 'at' | 'location'> {
  readonly source?: IssueSource;
  /** It stands in the object's words. */
  readonly words?: true;
  /** The place in the slide's record, where it isn't a property of the object. */
  readonly recordAt?: KeyPath;
}

/** The fields that an object's words still wait for. */
export interface FieldBinding {
  readonly names: readonly string[];
  /** How many issues came before: warnings about the fields go there. */
  readonly issueAt: number;
  /** The chart whose part holds the words. */
  readonly original?: string;
  /** Of a table, to be filled in again with the values. */
  readonly table?: RichTextNode;
}
