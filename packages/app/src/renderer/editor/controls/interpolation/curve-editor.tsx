/** A curve of the author's own, shaped by two handles. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { clamp, hundredths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import type { ControlPoints, Easing } from '@velmora/core/objects/motion-defaults';
import { type KeyboardEvent, type PointerEvent, useRef, useState } from 'react';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { framePreview } from '../../../kit/fields/frame-preview.ts';
import { useHoldRelease } from '../../../kit/fields/hold-release.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { useLatest } from '../../../kit/latest.ts';
import {
  CurveDrawing,
  type CurveRange,
  curveRange,
  GRAPH_SIZE,
  graphX,
  graphY,
  heightAcross,
  timeAcross,
} from './curve-graph.tsx';

export interface CurveEditorProps {
  readonly points: ControlPoints;
  readonly infoTitle: string;
  readonly info: string;
  readonly onPreview: (curve: Easing | null) => void;
  /**
   * A boolean answer is final at once; with a promise the editor goes on showing the new curve
   * until it settles.
   */
  readonly onCommit: (curve: Easing) => CommitAnswer;
}

/** The place of a handle's x among the control points. */
type Handle = 0 | 2;

interface Drag {
  readonly handle: Handle;
  /** Where the pointer took hold, and how the curve was then. */
  readonly from: { readonly clientX: number; readonly clientY: number };
  /**
   * Moves are measured from here, not from the previous move, so roundings don't add up.
   */
  readonly start: ControlPoints;
  readonly points: ControlPoints;
  /** The graph keeps its scale while a handle is held. */
  readonly range: CurveRange;
}

/**
 * Three sources can supply the curve: the drag in hand, then the points being written, then the
 * props. Pointer moves change the drag and the preview; release and arrow keys go through
 * `commit`.
 */
export function CurveEditor(props: CurveEditorProps) {
  const latest = useLatest(props);
  const graph = useRef<SVGSVGElement>(null);
  const [drag, setDrag] = useState<Drag | null>(null);
  /** On its way into the presentation. */
  const [written, setWritten] = useState<ControlPoints | null>(null);
  // Made once for the life of the component. It reaches the callback through `latest`, as it would
  // otherwise keep calling the `onPreview` of the first render.
  const [preview] = useState(() => framePreview<Easing>((curve) => latest.current.onPreview(curve)));
  const points = drag?.points ?? written ?? props.points;
  const curve = curveOf(points);
  // The heights of the handles are passed along because a handle can lie beyond the curve it
  // shapes. During a drag the range stays fixed, or the scale would shift under the pointer.
  const range = drag?.range ?? curveRange(curve, [points[1], points[3]]);

  // Letting go this way drops the drag without a commit, so the curve returns to what it was.
  useHoldRelease({
    holds: () => drag !== null,
    letGo: () => {
      setDrag(null);
      preview.end();
    },
  });
  const commit = (next: ControlPoints, before: ControlPoints) => {
    // A press without movement, or an arrow key against a limit, writes nothing.
    if (sameData(next, before)) return;
    const answer = latest.current.onCommit(curveOf(next));
    if (typeof answer === 'boolean') return;
    // Until the answer comes, the props may still hold the old curve, and the handle would jump
    // back.
    setWritten(next);
    // Clears just its own points. If a second commit is made while the first is pending, the first
    // one's answer leaves the second's points in place. A failed write clears them as well.
    const settle = () => setWritten((current) => (current === next ? null : current));
    void answer.then(settle, settle);
  };
  const draggedTo = (
    { clientX, clientY }: PointerEvent,
    { handle, from, start, range: scale }: Drag,
  ): ControlPoints => {
    const [right, down] = [clientX - from.clientX, clientY - from.clientY];
    // Returns the start unrounded. Going through `withHandle` would turn 1/3 into 0.33 and make a
    // mere press a change.
    if (right === 0 && down === 0) return start;
    // Converts screen pixels into units of the drawing: at half of `GRAPH_SIZE` in width, 10
    // pixels count as 20 units.
    const unit = GRAPH_SIZE / graph.current!.getBoundingClientRect().width;
    // Screen y grows downwards and the curve's height upwards, hence the minus.
    return withHandle(start, handle, timeAcross(right * unit), -heightAcross(down * unit, scale));
  };
  const move = (event: PointerEvent) => {
    if (!drag) return;
    const next = draggedTo(event, drag);
    setDrag({ ...drag, points: next });
    preview.show(curveOf(next));
  };
  // The last moves may not have been drawn yet, so the place of the release counts.
  const release = (event: PointerEvent) => {
    if (!drag) return;
    // A preview still waiting for its frame is dealt with before the commit; the preview itself
    // ends last, once the new curve has been handed over.
    preview.flush();
    setDrag(null);
    commit(draggedTo(event, drag), drag.start);
    preview.end();
  };
  const { startHandleAt, endHandleAt, curve: words } = text.interpolation;
  return (
    <div data-info-title={props.infoTitle} data-info={props.info} data-info-keys={encodeInfoRows(words.rows)}>
      <CurveDrawing ref={graph} interpolation={curve} range={range} onPointerMove={move} onPointerUp={release}>
        {HANDLES.map((handle) => {
          // A handle's number is the index of its x, and its height follows directly: 0 and 1 for
          // the first, 2 and 3 for the second.
          const [time, height] = [points[handle], points[handle === 0 ? 1 : 3]];
          // Gives 0 or 1, the end of the curve at which this handle's arm is fastened, in time as
          // well as in height.
          const end = handle / 2;
          const [x, y] = [graphX(time), graphY(height, range)];
          return (
            <g key={handle}>
              <line className="arm" x1={graphX(end)} y1={graphY(end, range)} x2={x} y2={y} />
              <circle
                className="handle"
                role="button"
                tabIndex={0}
                aria-label={(handle === 0 ? startHandleAt : endHandleAt)(hundredths(time), hundredths(height))}
                data-keeps-keys=""
                cx={x}
                cy={y}
                r={5}
                onPointerDown={(event) => {
                  if (event.button !== 0) return;
                  // With the pointer captured, moves and the release still arrive when it leaves
                  // the small circle, and bubble up to the handlers on the graph.
                  event.currentTarget.setPointerCapture(event.pointerId);
                  const { clientX, clientY } = event;
                  // Starts from the points on show, including ones still being written, and
                  // freezes the present range.
                  setDrag({ handle, from: { clientX, clientY }, start: points, points, range });
                }}
                onKeyDown={(event) => {
                  const by = arrowStep(event);
                  // Other keys, Tab among them, keep their usual effect.
                  if (!by) return;
                  event.preventDefault();
                  commit(withHandle(points, handle, ...by), points);
                }}
              />
            </g>
          );
        })}
      </CurveDrawing>
    </div>
  );
}

const HANDLES: readonly Handle[] = [0, 2];

const curveOf = ([x1, y1, x2, y2]: ControlPoints): Easing => ({ type: 'cubic-bezier', x1, y1, x2, y2 });

/** Moves a handle. Time never runs backwards, so it stays between the ends. */
function withHandle(points: ControlPoints, handle: Handle, time: number, height: number): ControlPoints {
  const [x1, y1, x2, y2] = points;
  const [x, y] = handle === 0 ? [x1, y1] : [x2, y2];
  // Limits first, then rounds: 0.95 moved by 0.1 ends at 1. Height may leave the range from 0 to
  // 1, which lets a curve overshoot.
  const place = [hundredths(clamp(x + time, 0, 1)), hundredths(clamp(y + height, -1000, 1000))] as const;
  return handle === 0 ? [...place, x2, y2] : [x1, y1, ...place];
}

function arrowStep(event: KeyboardEvent): readonly [time: number, height: number] | undefined {
  // Combinations with these keys are left to shortcuts; Shift is allowed, as it makes the step ten
  // times as large.
  if (event.altKey || event.ctrlKey || event.metaKey) return undefined;
  const step = event.shiftKey ? 0.1 : 0.01;
  const steps: Readonly<Record<string, readonly [number, number]>> = {
    ArrowLeft: [-step, 0],
    ArrowRight: [step, 0],
    ArrowUp: [0, step],
    ArrowDown: [0, -step],
  };
  // Gives undefined for keys that aren't listed, which the caller takes as not meant for the
  // handle.
  return steps[event.key];
}
