/** The way that the selected object takes in the edited step, with a dot by which it is bent. */
import './motion-path.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/base/paths/contours';
import { sameData } from '@velmora/core/base/data/plain-data';
import { writePathData } from '@velmora/core/base/paths/write-path-data';
import { type PointerEvent, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import { createPortal } from 'react-dom';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { useHoldRelease } from '../../../kit/fields/hold-release.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import type { EditAim } from '../../../session/submit-edit.ts';
import { transportState } from '../../../session/step-transport.ts';
import type { TimelineEdit } from '../../plans/animation/keyframes/timeline-edit.ts';
import { bendMotionPath } from '../../plans/animation/motion-paths/bend.ts';
import {
  type MotionPathHandle,
  motionPathHandle,
  motionPathMiddle,
  motionPathOnSlide,
} from '../../plans/animation/motion-paths/handle.ts';
import { commitTimelineEdit, holdTimelineEdit, timelineAim } from '../../state/animation/timeline-edits.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { runtimeNow, useRuntime, windowSession } from '../../state/editor-page.ts';

/**
 * Shows the motion path of a single selected object while a step is edited and nothing plays. A
 * snapshot function gathers the plan, the scope and the selection into one handle, and this
 * variable remembers the last inputs and the result so that React gets the same object until the
 * path really differs. The handle is drawn as an SVG in a layer over the slide, with a dot at its
 * middle. Dragging the dot holds a provisional timeline edit with each move that bends the path;
 * releasing it commits the last one, and losing the hold withdraws it.
 */
let last: { readonly of: readonly unknown[]; readonly handle: MotionPathHandle | null } = { of: [], handle: null };

/** The very same one for as long as the way stays the same. */
function shownMotionPath(): MotionPathHandle | null {
  const aim = timelineAim();
  const plan = canvasSlot('painted')?.plan() ?? null;
  // Taking a second id out of the selection is enough to tell one object from several: another is
  // undefined only when at most one is selected.
  const [objectId, another] = runtimeNow().snapshot?.document.selection.objectIds ?? [];
  const isPlaying = transportState.getState().playback !== null;
  const isShown = aim?.scope.kind === 'step' && another === undefined && !isPlaying;
  // These are compared by identity, as a cheap test before the handle is worked out. Whatever
  // newly affects the handle has to be added here, or a stale one would be returned.
  const of = [plan, isShown && aim.scope, objectId];
  if (of.every((each, index) => each === last.of[index])) return last.handle;
  const isMoving = isShown && plan && objectId !== undefined && aim.scope.kind === 'step';
  const next = isMoving ? motionPathHandle(plan, aim.scope.stepId, aim.scope.time, objectId) : undefined;
  // A new plan often leaves the path as it was. Then the old handle is kept although the inputs
  // are replaced, because useSyncExternalStore compares by identity and would render again for an
  // equal copy.
  last = { of, handle: sameData(next ?? null, last.handle) ? last.handle : (next ?? null) };
  return last.handle;
}

/**
 * The snapshot draws on four sources, and a change in any of them has to prompt a new reading. The
 * painted slot may be missing, in which case its place in the list is undefined and end?.() passes
 * over it.
 */
function subscribe(listener: () => void): () => void {
  const { runtime, scopes } = windowSession();
  const ends = [
    runtime.subscribe(listener),
    scopes.subscribe(listener),
    transportState.subscribe(listener),
    canvasSlot('painted')?.subscribe(listener),
  ];
  return () => {
    for (const end of ends) end?.();
  };
}

export function MotionPathOverlay() {
  const handle = useSyncExternalStore(subscribe, shownMotionPath);
  return handle && <MotionPathLayer handle={handle} />;
}

function MotionPathLayer({ handle }: { readonly handle: MotionPathHandle }) {
  const [layer] = useState(() =>
    Object.assign(document.createElement('div'), { className: 'scene-motion-path-layer' }),
  );
  const isReadOnly = useRuntime(editingUnavailable);
  const over = canvasSlot('overSlide');
  // Depends on the slot as well as the layer: if another slot takes its place, the layer is
  // removed from the old element and appended to the new one.
  useLayoutEffect(() => {
    over?.element.append(layer);
    return () => layer.remove();
  }, [layer, over]);
  // Only the first contour is drawn. The return for a missing one comes after the hooks, so their
  // order stays the same at each render.
  const [contour] = motionPathOnSlide(handle);
  if (!over || !contour) return null;
  const { width, height } = over.size();
  const middle = motionPathMiddle(handle);
  const way = writePathData([contour], { precision: 2 });
  return createPortal(
    <>
      <svg
        className="scene-motion-path"
        viewBox={`0 0 ${width} ${height}`}
        preserveAspectRatio="none"
        aria-hidden="true"
      >
        <path className="rim" d={way} />
        <path className="way" d={way} />
      </svg>
      {middle && !isReadOnly && <BendDot handle={handle} at={middle} />}
    </>,
    layer,
  );
}

interface HeldBend {
  /**
   * Taken at the press and used until the end, so that the edit reaches the step where the drag
   * began even if the scope changes meanwhile.
   */
  readonly aim: EditAim;
  /** As it was when the dot was taken. */
  readonly handle: MotionPathHandle;
  /**
   * Missing until a move has changed the path, by which release knows a click from a drag.
   */
  readonly edit?: TimelineEdit;
}

function BendDot({ handle, at }: { readonly handle: MotionPathHandle; readonly at: Point }) {
  const held = useRef<HeldBend | null>(null);
  const [isHeld, setIsHeld] = useState(false);
  const words = text.canvas.motionPath;
  // Clears the hold and hands back what was held, leaving it to the caller to commit or withdraw
  // it. A second call gets null, so one drag can't be settled twice.
  const end = (): HeldBend | null => {
    const bend = held.current;
    held.current = null;
    setIsHeld(false);
    return bend;
  };
  // When the hold is ended from outside the dot's own events, the provisional edit is replaced by
  // null and nothing is committed.
  useHoldRelease({
    holds: () => held.current !== null,
    letGo: () => {
      const bend = end();
      if (bend) holdTimelineEdit(bend.aim, null);
    },
  });
  // Without an aim there is no step to edit, so the press is swallowed and no drag starts. The
  // handle is stored as it is now, since the prop changes as the preview bends the path.
  const press = (event: PointerEvent<HTMLElement>) => {
    event.stopPropagation();
    const aim = timelineAim();
    if (event.button !== 0 || !aim) return;
    event.preventDefault();
    event.currentTarget.setPointerCapture(event.pointerId);
    held.current = { aim, handle };
    setIsHeld(true);
  };
  const move = (event: PointerEvent<HTMLElement>) => {
    const place = canvasSlot('overSlide')?.place(event);
    if (!held.current || !place) return;
    const { aim, handle: from } = held.current;
    // Each bend starts from the path as it was at the press, not from the last preview; otherwise
    // the small moves would add up on top of each other.
    const geometry = bendMotionPath(from, place);
    if (geometry === undefined || geometry === from.geometry) return;
    const { objectId, keyframeId, orient } = from;
    // The orient key is set only if the path had it, so bending keeps that choice and doesn't
    // write a false.
    const path = { geometry, ...(orient && { orient: true as const }) };
    const edit: TimelineEdit = { kind: 'path', objectId, keyframeId, path };
    // Kept in the ref because release takes no place of its own: it commits the last edit that was
    // previewed.
    held.current = { ...held.current, edit };
    holdTimelineEdit(aim, edit);
  };
  const release = () => {
    const bend = end();
    if (bend?.edit) void commitTimelineEdit(bend.aim, bend.edit);
  };
  return (
    <div
      role="button"
      aria-label={words.label}
      className={isHeld ? 'scene-motion-path-bend is-held' : 'scene-motion-path-bend'}
      style={{ left: `calc(${at.x} * var(--vq-unit))`, top: `calc(${at.y} * var(--vq-unit))` }}
      data-info-title={words.title}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      onPointerDown={press}
      onPointerMove={move}
      onPointerUp={release}
    />
  );
}
