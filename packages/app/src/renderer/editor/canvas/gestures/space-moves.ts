/** Objects in space that follow one of their handles, and the camera that follows one of its tools. */
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { text } from '@velmora/core/interface/text/current-text';
import { spaceFrames } from '@velmora/core/objects/geometry/space-frames';
import { CAMERA_ID } from '@velmora/core/objects/object-types';
import type { CameraObject } from '@velmora/core/objects/records/object-record';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import type { EditAim, SubmitOptions } from '../../../session/submit-edit.ts';
import { cameraFollow, type CameraTool, heldCamera } from '../../geometry/manipulator/camera-moves.ts';
import {
  type CameraChange,
  isNoChange,
  memberSpaceEntries,
  type SpaceChange,
} from '../../geometry/manipulator/changes.ts';
import { manipulatorFollow } from '../../geometry/manipulator/follow.ts';
import { handleKey } from '../../geometry/manipulator/handles.ts';
import type { LaidHandle } from '../../geometry/manipulator/layout.ts';
import { lightAimFollow } from '../../geometry/manipulator/light-aim.ts';
import { vectorOf } from '../../geometry/manipulator/view.ts';
import { cameraOperation, spaceOperation } from '../../plans/space-writes.ts';
import { selectObjects } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { paintedObject } from '../seen-places.ts';
import { aimNow, type GestureEdit, previewEdit, submitEdit } from './edits.ts';
import type { Gesture, PointerPlace } from './gesture.ts';
import { type SpaceSelection, spaceViewNow } from './space-selection.ts';

/**
 * Drags objects in space by a handle, and the camera by one of its tools. Both gestures run alike:
 * begin builds a follow function from the press, drag asks it for the change at the pointer and
 * turns that into an edit to preview, and commit submits the last edit. The follow function exists
 * only after begin has returned true, and drag calls it unchecked. For objects it may answer null,
 * and that move then leaves the edit as it was.
 */
type Follow = (to: PointerPlace) => SpaceChange | null;

export class SpaceGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #held: SpaceSelection;
  readonly #laid: LaidHandle;
  readonly #aim: EditAim | null;
  #follow: Follow | null = null;
  /**
   * Starts at the origin of the manipulator; begin may lower or raise it to a floor when the tool
   * is scale.
   */
  #pivot: Vector3;
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, held: SpaceSelection, laid: LaidHandle) {
    this.#context = context;
    this.#held = held;
    this.#laid = laid;
    this.#aim = aimNow(context);
    this.#pivot = held.manipulator.origin;
  }

  begin({ slide }: PointerPlace): boolean {
    // Without an aim no follow function is built, so begin refuses the gesture and the state in
    // the store stays untouched.
    this.#follow = this.#aim && this.#following(slide);
    if (!this.#follow) return false;
    if (this.#held.manipulator.tool === 'scale') this.#pivot = this.#onGround(this.#pivot);
    this.#context.store.setState({ gesture: { kind: 'space', handle: handleKey(this.#laid.handle) } });
    return true;
  }

  drag(to: PointerPlace): void {
    const change = this.#follow!(to);
    if (!change) return; // the last change that meant something stands
    const { members, manipulator } = this.#held;
    // The entries are worked out from the members as they were held at the start, so each change
    // replaces the one before and does not add to it.
    const entries = memberSpaceEntries(members, change, { origin: this.#pivot, axes: manipulator.axes });
    // Back at the starting place the edit becomes null: the preview gets nothing to show, and
    // commit submits nothing.
    this.#edit = isNoChange(change) ? null : (_, slide) => spaceOperation(slide, entries);
    previewEdit(this.#context, this.#edit, this.#aim!);
  }

  stillApplies(): boolean {
    // One member that is no longer painted, or has been locked meanwhile, ends the gesture for all
    // of them.
    return this.#held.members.every(({ id }) => {
      const record = paintedObject(this.#context, id);
      return record !== undefined && !('locked' in record && record.locked);
    });
  }

  commit(): void {
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!, this.#stepName());
  }

  /** The inside of the rings is no place to press: what lies there is meant. */
  click({ slide }: PointerPlace): void {
    if (this.#laid.handle.part !== 'free') return;
    // With no model under the pointer, or no queries to ask, the selection is emptied.
    const behind = this.#context.space.queries?.hitsAt(slide, 0).find(({ type }) => type === 'model');
    void selectObjects(behind ? [behind.id] : []);
  }

  /** In a step the edit is named after what it keys. */
  #stepName(): SubmitOptions {
    const { tool } = this.#held.manipulator;
    const isBase = this.#aim!.scope.kind === 'base';
    // The step is given only for the base scope, and neither for the move tool nor for the aim
    // handle; otherwise the options stay empty.
    return isBase && tool !== 'move' && this.#laid.handle.part !== 'aim' ? { step: tool } : {};
  }

  #following(press: Point): Follow | null {
    const view = spaceViewNow(this.#context);
    const { manipulator, aims } = this.#held;
    if (!view) return null;
    // Every handle but the aim follows the manipulator and heeds shift. The aim goes on below,
    // where command is heeded instead.
    if (this.#laid.handle.part !== 'aim') {
      const follow = manipulatorFollow(manipulator, this.#laid.handle, view, press);
      return follow && (({ slide, shift }) => follow(slide, shift));
    }
    // Aiming needs a light that was held alone with a target, and the handle laid out as a disc;
    // anything else makes begin return false.
    if (!aims || !manipulator.target || this.#laid.form !== 'disc') return null;
    const light = { position: manipulator.origin, target: manipulator.target, targeted: aims.targeted };
    // The point in space of the first hit under the pointer, or undefined where nothing is hit.
    const pick = (at: Point): Vector3 | undefined => {
      const [hit] = this.#context.space.queries?.hitsAt(at, 0) ?? [];
      return hit && vectorOf(hit.point);
    };
    const follow = lightAimFollow(light, view, press, this.#laid.center, pick);
    return ({ slide, command }) => follow(slide, command);
  }

  /** What stands on a floor goes on standing there as it grows. */
  #onGround([x, y, z]: Vector3): Vector3 {
    const { space, store } = this.#context;
    // Without a space in the store there are no floors, and the pivot keeps its height.
    const floors = store.getState().space?.nodes.flatMap((node) => (node.type === 'floor' ? [node.height] : [])) ?? [];
    const feet = this.#held.members.map(({ id }) => space.queries?.footOf(id));
    // One floor has to lie under all the feet. With a floor at 100, feet at 101 and 98.5 match it,
    // but a foot at 98 does not, since its distance of 2 is not below the tolerance. A foot that
    // is unknown rules out every floor.
    const ground = floors.find((height) =>
      feet.every((foot) => foot !== undefined && Math.abs(foot - height) < GROUND_TOLERANCE),
    );
    return [x, ground ?? y, z];
  }
}

/** In units of the slide. */
const GROUND_TOLERANCE = 2;

/**
 * Moves the camera with one of its tools. It follows the pointer by its client position, in begin
 * and drag alike, where SpaceGesture goes by the place on the slide.
 */
export class CameraGesture implements Gesture {
  readonly #context: CanvasContext;
  readonly #tool: CameraTool;
  readonly #aim: EditAim | null;
  #follow: ((to: Point) => CameraChange) | null = null;
  #size: SlideSize | undefined;
  #edit: GestureEdit | null = null;

  constructor(context: CanvasContext, tool: CameraTool) {
    this.#context = context;
    this.#tool = tool;
    this.#aim = aimNow(context);
  }

  begin({ client }: PointerPlace): boolean {
    const view = spaceViewNow(this.#context);
    const { space } = this.#context.store.getState();
    const camera = this.#camera();
    // The aim, the view, the space and a painted camera are all needed; if one is missing, nothing
    // is stored and the gesture does not start.
    if (!this.#aim || !view || !space || !camera) return false;
    // Kept from the start, so that every edit of this gesture is written against the same slide
    // size.
    this.#size = space;
    const parentFrame = spaceFrames(this.#context.painter.painted!.objects)(CAMERA_ID);
    this.#follow = cameraFollow(this.#tool, heldCamera(space, space.camera, camera, parentFrame), view, client);
    this.#context.store.setState({ gesture: { kind: 'space', handle: `camera:${this.#tool}` } });
    return true;
  }

  drag({ client }: PointerPlace): void {
    const change = this.#follow!(client);
    const size = this.#size!;
    // A change that amounts to nothing clears the edit, so a camera brought back to its start is
    // not submitted.
    this.#edit = isNoChange(change) ? null : (_, slide) => cameraOperation(slide, change, size);
    previewEdit(this.#context, this.#edit, this.#aim!);
  }

  stillApplies(): boolean {
    return this.#camera() !== undefined;
  }

  commit(): void {
    // The history step is named after the title of the tool, not after an object.
    const stepName = text.historySteps.cameraTool(text.canvas.cameraTools[this.#tool].title);
    if (this.#edit) void submitEdit(this.#context, this.#edit, this.#aim!, { stepName });
  }

  #camera(): CameraObject | undefined {
    return paintedObject(this.#context, CAMERA_ID) as CameraObject | undefined;
  }
}
