/** Tools for slides in space: with which handles the selection is held, and the camera, which follows the pointer. */
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { Move, Move3d, MoveDiagonal, Orbit, Rotate3d, Scale3d } from 'lucide';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { useMenuState } from '../commands/menu-state/menu-state.ts';
import { dispatchCommand } from '../commands/dispatch.ts';
import { hasSpace } from '../plans/in-space.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { useRuntime } from '../state/editor-page.ts';
import { activeSlideOf, selectedObjectsOf } from '../state/shown-objects.ts';

/**
 * Each name is used three times: for the words, for reasonAgainst and for the command, so that
 * 'move' sends 'move-tool'. A new tool needs its entry in each of them.
 */
const OBJECT_TOOLS = [
  ['move', Move3d],
  ['rotate', Rotate3d],
  ['scale', Scale3d],
] as const;
const CAMERA_TOOLS = [
  ['move', Move],
  ['dolly', MoveDiagonal],
  ['orbit', Orbit],
] as const;

/**
 * The tools need an active slide with something in space on it, and editing that is available.
 * Both hooks run before the early return, because React needs the same hooks in the same order at
 * each render.
 */
export function SpaceTools() {
  const isShown = useRuntime((state) => {
    const slide = activeSlideOf(state);
    return slide !== null && hasSpace(slide.objects) && !editingUnavailable(state);
  });
  const isSelected = useMenuState((state) => state.spaceObjectSelected);
  if (!isShown) return null;
  return (
    <div className="scene-space-tools">
      {isSelected && <ObjectTools />}
      <CameraTools />
    </div>
  );
}

function ObjectTools() {
  const words = text.canvas.objectTools;
  const chosen = useMenuState((state) => state.manipulatorTool);
  // The object counts only when it is the single one selected. With none or several this is null,
  // no reason is looked up, and the tools stay enabled.
  const selected = useRuntime((state) => {
    const ids = state.snapshot?.document.selection.objectIds ?? [];
    const [only] = ids.length === 1 ? selectedObjectsOf(activeSlideOf(state), ids) : [];
    return only ?? null;
  });
  return (
    <div role="group" aria-label={words.label}>
      {OBJECT_TOOLS.map(([tool, icon]) => {
        const reason = selected ? reasonAgainst(tool, selected) : undefined;
        return (
          <IconButton
            key={tool}
            label={words[tool].title}
            icon={icon}
            info={words[tool].info}
            pressed={chosen === tool}
            data-info-reason={reason}
            aria-disabled={reason === undefined ? undefined : true}
            onMouseDown={(event) => event.preventDefault()}
            onClick={() => {
              // aria-disabled, unlike disabled, lets clicks through, and the button can still show
              // its reason. So the click has to check the reason itself.
              if (reason === undefined) void dispatchCommand(`${tool}-tool`);
            }}
          />
        );
      })}
    </div>
  );
}

/** Why the object has no such handles. */
function reasonAgainst(tool: 'move' | 'rotate' | 'scale', object: SlideObject): string | undefined {
  // The order of the checks decides: moving is possible for each type, a floor allows nothing
  // else, and objects other than lights have no limits.
  const { floor, target, lightSize } = text.canvas.objectTools.reasons;
  if (tool === 'move') return undefined;
  if (object.type === 'floor') return floor;
  if (object.type !== 'light') return undefined;
  // A light with a point of interest can't be rotated by hand; without one it can. Scaling is left
  // to area lights.
  if (tool === 'rotate') return object.pointOfInterest ? target : undefined;
  return object.lightType === 'area' ? undefined : lightSize;
}

/**
 * These buttons act on pointer down, not on a click: the native event is handed to the canvas,
 * which carries on the drag from there. With no camera slot, pressing does nothing.
 */
function CameraTools() {
  const words = text.canvas.cameraTools;
  return (
    <div role="group" aria-label={words.label}>
      {CAMERA_TOOLS.map(([tool, icon]) => (
        <IconButton
          key={tool}
          className="is-dragged"
          label={words[tool].title}
          icon={icon}
          info={words[tool].info}
          onPointerDown={({ nativeEvent }) => canvasSlot('camera')?.drag(tool, nativeEvent)}
        />
      ))}
    </div>
  );
}
