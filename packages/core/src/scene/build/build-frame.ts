/**
 * The working records of one build of a slide's nodes, and what the next build of the same slide takes over.
 *
 * Everything is kept by the identity of what it was made from, so that an object which didn't change gives the very
 * node it gave before, and its markup is never written again.
 */
import type { SpringPlaces } from '../../animation/space/space-solver.ts';
import type { CanvasMemo } from '../../objects/geometry/canvas-objects.ts';
import type { HierarchyShape, ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { MaskClip } from '../../objects/paint/mask-clips.ts';
import type { Wipe } from '../../objects/records/property-values.ts';
import type { GroupLayer, PlaceholderNode, SceneNode } from '../node-types.ts';
import type { NodeFrame, ObjectMeasures, PlacedGroup, PlacedObject, UnsupportedWords } from '../nodes/node-input.ts';
import type { SlideObject } from '../resolution-types.ts';
import type { FieldBinding, SceneCamera, SceneDrawing, SceneIssue, SceneWorld, LightRecord } from '../types.ts';

export type DrawnNode = SceneNode | PlaceholderNode;

export interface SceneBuildFrame extends NodeFrame {
  readonly objects: readonly SlideObject[];
  readonly springs: SpringPlaces | undefined;
  readonly memo: SceneNodeMemo | undefined;
  readonly measuresOf: (id: string) => ObjectMeasures;
  /** In paint order, groups before their members. */
  readonly canvas: readonly PlacedObject[];
  readonly hierarchy: ObjectHierarchy<PlacedObject>;
  readonly clips: ReadonlyMap<string, MaskClip>;
  /** The most that a layer can be blurred. */
  readonly blurMost: number;
  readonly local: Map<string, LocalRecord>;
  readonly layers: Map<string, OwnLayer>;
  readonly finals: Map<string, FinalNode>;
}

/** What the builder of its kind made of one object. */
export interface LocalRecord {
  readonly object: PlacedObject;
  readonly node: DrawnNode | undefined;
  readonly issues: readonly SceneIssue[];
  /** Counts from the object's own first issue. */
  readonly binding: FieldBinding | undefined;
}

/** A layer while it is still being made. */
export type OwnLayer = { -readonly [Field in keyof GroupLayer]: GroupLayer[Field] };

export interface BaseLayer {
  readonly group: PlacedGroup;
  readonly inPlane: boolean;
  readonly posed: number;
  readonly layer: GroupLayer;
}

/** One node on its way to what is drawn. */
export interface SceneEntry {
  readonly resolved: DrawnNode;
  /** From the outermost. */
  readonly groups: readonly OwnLayer[];
  readonly clip?: MaskClip | undefined;
  readonly clipSource: boolean;
  readonly blur?: number | undefined;
  readonly opacity: number;
  readonly wipe?: Wipe | undefined;
}

export interface FinalNode {
  readonly from: readonly unknown[];
  readonly groups: readonly GroupLayer[];
  readonly node: DrawnNode;
}

/** The nodes of a slide with its 3D setup. Fields in words still wait for their values. */
export interface SceneNodes extends Omit<SceneDrawing, 'poses'> {
  readonly poses?: SceneDrawing['poses'];
  readonly camera: SceneCamera;
  readonly lights: readonly LightRecord[];
  readonly world: SceneWorld;
  readonly issues: readonly SceneIssue[];
  readonly bindings: ReadonlyMap<string, FieldBinding>;
  readonly frame: SceneBuildFrame;
}

/** What one slide keeps between builds. Its owner never runs two builds at once. */
export interface SceneNodeMemo {
  local: ReadonlyMap<string, LocalRecord>;
  bases: Map<string, BaseLayer>;
  layers: ReadonlyMap<string, GroupLayer>;
  finals: ReadonlyMap<string, FinalNode>;
  unsupported: Map<string, UnsupportedWords>;
  canvas: CanvasMemo;
  shape: HierarchyShape | undefined;
}
