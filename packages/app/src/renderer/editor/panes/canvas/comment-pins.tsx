/**
 * The comments of the slide as pins over it, while comments are shown. A press anywhere else on the slide pins a new one.
 * Pins lie in the overlays of the canvas, so zooming and scrolling moves them without drawing them anew.
 */
import './comment-pins.css';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CommentRecord } from '@velmora/core/presentation/file/records';
import { Plus } from 'lucide';
import { type MouseEvent, type PointerEvent, type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { commentsDisabled, movePin, pinComment, revealComment } from '../../commands/comments.ts';
import { initialOf } from '../../controls/person-mark.tsx';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { isOwn, isUnread, threadsOf, useComments } from '../../state/comments.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';

/**
 * Shows the comment threads of the active slide as pins while comment mode is on. PinsOverSlide
 * puts a layer into the canvas's overlays, keeps other presses from the canvas, and renders Pins
 * into the layer through a portal. Pins chooses the threads and adds the draft, and each Pin tells
 * a click from a drag by itself. Positions are in the slide's own units throughout, and only
 * pointer events are in pixels.
 */
export function CommentPins() {
  const isShown = useEditorUi((ui) => ui.commentMode);
  const slideId = useRuntime(({ snapshot }) => snapshot?.document.selection.activeSlideId ?? null);
  return isShown && slideId !== null && <PinsOverSlide slideId={slideId} />;
}

function PinsOverSlide({ slideId }: { readonly slideId: string }) {
  // The function itself is passed, so that the element is made once and stays the same through
  // later renders, even when the slide changes.
  const [layer] = useState(newLayer);
  useLayoutEffect(() => {
    // Without the overlays the layer stays out of the document: no pin is visible and the canvas
    // isn't held.
    const overlays = canvasSlot('overSlide')?.element;
    if (!overlays) return undefined;
    overlays.append(layer);
    // Must come after append, because holdCanvas looks for the board among the layer's ancestors,
    // and a detached layer has none.
    const letGo = holdCanvas(layer);
    return () => {
      letGo();
      layer.remove();
    };
  }, [layer]);
  return createPortal(<Pins slideId={slideId} />, layer);
}

function newLayer(): HTMLElement {
  const layer = document.createElement('div');
  layer.className = 'scene-comment-layer';
  return layer;
}

/** While comments are shown, nothing on the slide or around it can be pressed but the pins. */
function holdCanvas(layer: HTMLElement): () => void {
  const board = layer.closest('.materialized-canvas-pasteboard')!;
  const hold = (event: Event): void => {
    // Events from the layer go through to the pins, except contextmenu, which is stopped there
    // too.
    if (event.composedPath().includes(layer) && event.type !== 'contextmenu') return;
    // The listeners sit on the board in the capture phase, so the event ends here before any
    // handler further inside can see it.
    event.stopPropagation();
    if (event.type === 'contextmenu') event.preventDefault();
  };
  const held = ['pointerdown', 'pointermove', 'dblclick', 'contextmenu'];
  for (const type of held) board.addEventListener(type, hold, { capture: true });
  return () => {
    // The capture option has to match the one used when adding, or the listener would stay on the
    // board and block the canvas after the comments are hidden.
    for (const type of held) board.removeEventListener(type, hold, { capture: true });
  };
}

function Pins({ slideId }: { readonly slideId: string }) {
  const all = useRuntime(threadsOf);
  const isDisabled = useRuntime(commentsDisabled);
  const isReadOnly = useRuntime(editingUnavailable);
  // The whole state is taken because isUnread is given it for each thread.
  const state = useComments((comments) => comments);
  const { selected, showResolved, identity, busy } = state;
  const draft = state.pins.get(slideId);
  // A thread selected on another slide counts as none here.
  const openId = selected?.slideId === slideId ? selected.threadId : undefined;
  // Resolved threads are hidden unless they are asked for. The open one is kept, so resolving a
  // thread doesn't take its pin away while it is being read.
  const isPinned = ({ id, slide, resolved }: CommentRecord) =>
    slide === slideId && (!resolved || showResolved || id === openId);
  const threads = all.filter(isPinned);
  const { label, title, info, pin, draft: draftWords } = text.comments.pins;
  const add = (event: MouseEvent) => {
    const over = canvasSlot('overSlide');
    if (!over || busy) return;
    const { x, y } = event.detail === 0 ? over.middle() : over.place(event); // without a pointer: Return
    // Places are kept in whole units, so 120.6 becomes 121, the same as after a drag.
    pinComment(slideId, { x: Math.round(x), y: Math.round(y) });
  };
  return (
    <div className="scene-comment-pins" role="group" aria-label={label}>
      <button
        type="button"
        className="scene-comment-ground"
        aria-label={text.comments.newComment}
        disabled={isReadOnly}
        data-info-title={title}
        data-info={info(threads.length > 0)}
        onClick={add}
      />
      {threads.map((thread) => {
        const { id, author, text: words, position, resolved } = thread;
        // Only one's own pins can be dragged, and only while editing is possible. The others get
        // no onMove and no rows about moving, but still open.
        const isMine = isOwn(thread, identity);
        // Conditions that don't hold leave false here, which is filtered out before the names are
        // joined.
        const looks = [
          id === openId && 'is-selected',
          resolved && 'is-resolved',
          isUnread(thread, state) && 'is-unread',
        ];
        return (
          <Pin
            key={id}
            at={position}
            className={looks.filter(Boolean).join(' ')}
            label={pin.label(author.name, words)}
            title={pin.title(author.name, words)}
            info={pin.info(isMine)}
            rows={isMine && !isReadOnly ? encodeInfoRows(pin.ownRows) : undefined}
            disabled={isDisabled || busy}
            onOpen={() => void revealComment({ slideId, threadId: id })}
            onMove={isMine && !isReadOnly ? (to) => movePin(id, to) : undefined}
          >
            {initialOf(author.name)}
          </Pin>
        );
      })}
      {draft && (
        <Pin
          at={draft}
          className="is-draft"
          label={draftWords.label}
          title={draftWords.label}
          info={draftWords.info}
          rows={encodeInfoRows(draftWords.rows)}
          disabled={isDisabled || busy}
          onOpen={() => void revealComment({ slideId })}
          onMove={async (to) => pinComment(slideId, to)}
        >
          <Icon of={Plus} />
        </Pin>
      )}
    </div>
  );
}

interface PinProps {
  /** Where its tip is. */
  readonly at: Point;
  readonly className: string;
  readonly label: string;
  readonly title: string;
  readonly info: string;
  /**
   * When undefined, React leaves the attribute out.
   */
  readonly rows: string | undefined;
  readonly disabled: boolean;
  readonly onOpen: () => void;
  /** Settles when the pin stands there, or back where it was. */
  readonly onMove: ((to: Point) => Promise<unknown>) | undefined;
  readonly children: ReactNode;
}

/** So far the pointer may slip in a click. */
const SLIP = 4;

/**
 * A drag goes through three handlers in order: press notes the start, move follows the pointer,
 * and click ends it, as the browser sends a click after the release. A click without a drag, or
 * from the keyboard, opens the thread.
 */
function Pin({ at, className, label, title, info, rows, disabled, onOpen, onMove, children }: PinProps) {
  // A ref, so that moving causes no render. Its target stays null until the pointer has gone
  // further than a slip, and that is how click tells the two apart.
  const drag = useRef<{ readonly x: number; readonly y: number; to: Point | null } | null>(null);
  /** Where it was dropped, until the presentation says so. */
  const [dropped, setDropped] = useState<Point | null>(null);
  const place = dropped ?? at;

  const press = (event: PointerEvent<HTMLElement>) => {
    // Without onMove nothing is noted, so every click on such a pin opens it.
    if (!onMove || event.button !== 0) return;
    // Capturing keeps the moves coming to this pin even when the pointer runs ahead of it or
    // leaves the slide.
    event.currentTarget.setPointerCapture(event.pointerId);
    drag.current = { x: event.clientX, y: event.clientY, to: null };
  };
  const move = ({ clientX, clientY, currentTarget }: PointerEvent<HTMLElement>) => {
    const held = drag.current;
    const over = canvasSlot('overSlide');
    if (!held || !over) return;
    const [x, y] = [clientX - held.x, clientY - held.y];
    // Moving by 3 and 2 pixels is about 3.6 and still a click, while 3 and 3 is about 4.2 and a
    // drag. Once a target is set the distance no longer matters, so a pin brought back to its
    // start doesn't open.
    if (!held.to && Math.hypot(x, y) < SLIP) return;
    // Both ends are turned into slide units before they are subtracted, which takes the zoom into
    // account. Adding the difference to the old place keeps the pin from jumping to the pointer.
    // The result stays on the slide: from 1900, a step of 50 on a width of 1920 ends at 1920.
    const [from, to] = [over.place({ clientX: held.x, clientY: held.y }), over.place({ clientX, clientY })];
    const { width, height } = over.size();
    held.to = {
      x: Math.round(clamp(place.x + to.x - from.x, 0, width)),
      y: Math.round(clamp(place.y + to.y - from.y, 0, height)),
    };
    // Written straight to the element, past React, in the same form that the render uses.
    Object.assign(currentTarget.style, placeStyle(held.to));
  };
  const click = () => {
    // Read before the drag is cleared, or every drop would count as a plain click.
    const to = drag.current?.to;
    drag.current = null;
    if (!to || !onMove) {
      onOpen();
      return;
    }
    // Until the move has settled, at still holds the old place, and the pin would jump back for a
    // moment.
    setDropped(to);
    // Cleared after success and failure alike. Then at decides again: the new place if the move
    // was kept, the old one if not.
    void onMove(to).finally(() => setDropped(null));
  };
  const cancel = ({ currentTarget }: PointerEvent<HTMLElement>) => {
    drag.current = null;
    // The style was changed behind React's back, and React wouldn't write it again for an
    // unchanged place, so it is put back by hand.
    Object.assign(currentTarget.style, placeStyle(place));
  };
  return (
    <button
      type="button"
      className={`scene-comment-pin ${className}`}
      style={placeStyle(place)}
      aria-label={label}
      data-info-title={title}
      data-info-authored=""
      data-info={info}
      data-info-keys={rows}
      disabled={disabled}
      onPointerDown={press}
      onPointerMove={move}
      onPointerCancel={cancel}
      onClick={click}
    >
      {children}
    </button>
  );
}

/**
 * An x of 120 becomes 120 times the variable, so a change of the variable alone moves every pin
 * without a render.
 */
const placeStyle = ({ x, y }: Point) => ({
  left: `calc(${x} * var(--vq-unit))`,
  top: `calc(${y} * var(--vq-unit))`,
});
