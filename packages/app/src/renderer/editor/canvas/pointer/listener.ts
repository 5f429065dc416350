/** Every press, double click and hover on the slide and around it, and what comes of it. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { grownRegion } from '@velmora/core/geometry/plane';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { isEmptyText } from '@velmora/core/scene/slide-facts';
import { followInputMode } from '../../../kit/help/input-mode.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import { focusKind } from '../../../kit/focus/focus-kind.ts';
import { isSecondaryClick } from '../../../kit/focus/press-handling.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { objectsBesideKeptWords } from '../../plans/kept-words.ts';
import { editorUi, editorUiStore } from '../../state/editor-ui-store.ts';
import { keepPressedMember } from '../../state/member-in-mind.ts';
import { selectionNow, selectObjects } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { themePageName } from '../../state/theme-editing.ts';
import type { CanvasContext } from '../canvas-context.ts';
import type { GestureController } from '../gestures/controller.ts';
import type { DrawingTools } from '../gestures/drawing-tools.ts';
import { mayEditNow } from '../gestures/edits.ts';
import { MarqueeGesture } from '../gestures/marquee.ts';
import { toggleOrSelect } from '../gestures/space-presses.ts';
import { MoveGesture } from '../gestures/move.ts';
import { hasLink } from '../overlays/object-badges.ts';
import { paintedObject, seenBounds, selectionBounds } from '../seen-places.ts';
import { attachmentAt, PlaceGesture } from '../gestures/place.ts';
import { isLineTool } from '../gestures/placement-tools.ts';
import { freshGroupAround } from './fresh-group.ts';
import { hitPathWords, isBesideWords, objectIdOf } from './hit-test.ts';
import { hitsAt } from './hits-at.ts';
import { canvasHelp } from './hover-help.ts';
import { offerFills, showOffered } from './fill-offers.ts';
import { isOnLink } from './linked-words.ts';
import { openKindOf } from './open-kind.ts';
import { type ObjectIntent, pointerIntent, type PointerIntent } from './intent.ts';
import { spaceObjectsOf } from './space-hits.ts';
import { modifiersOf } from './modifiers.ts';
import { readOnlyReason } from './read-only-reason.ts';

/** From the box of an object to the far side of its button, in pixels. */
const LINK_BUTTON_REACH = 36;

/** From the box of what is selected, in pixels. */
const SELECTION_REACH = 12;

/**
 * In milliseconds. #lookAgain restarts its wait with each call, so there it counts from the last
 * change; #describeSoon doesn't, so there it counts from the first request.
 */
const HOVER_REST_MS = 100;

/** What takes presses for itself over the slide. */
const HANDLES = 'button, [data-vq-space-handle]';

type SpaceIntent = Extract<PointerIntent, { readonly kind: 'space' }>;

/**
 * A press or double click is read as an intent by intentAt, and the matching method starts a
 * gesture, changes the selection or opens something. Hovering goes through the same intentAt, but
 * ends in the canvas store and in the help attributes of the pasteboard. While a gesture is active
 * the hover work stands back, and delayed callbacks check that again when they run, because a
 * gesture can begin during the wait.
 */
export class PointerListener {
  readonly #context: CanvasContext;
  readonly #gestures: GestureController;
  readonly #drawing: DrawingTools;
  /**
   * What dispose has to undo: listeners and subscriptions alike.
   */
  readonly #ends: (() => void)[] = [];
  /** Where the pointer rests, for keys that change what its place means. */
  #last: PointerEvent | undefined;
  /**
   * Set for as long as an animation frame is pending. Further moves replace only the event, so the
   * frame handles the newest one.
   */
  #hover: { readonly event: PointerEvent; readonly frame: number } | undefined;
  /** Who types isn't pointing at what happens to lie under the pointer. */
  #usesKeys = false;
  #rest: ReturnType<typeof setTimeout> | undefined;
  /**
   * Also the sign that a description is already due: `??=` in #describeSoon starts none while this
   * is set. It must go back to undefined whenever the timer has run or is cleared, or the help
   * would never change again.
   */
  #help: ReturnType<typeof setTimeout> | undefined;

  constructor(context: CanvasContext, gestures: GestureController, drawing: DrawingTools) {
    this.#context = context;
    this.#gestures = gestures;
    this.#drawing = drawing;
    const { pasteboard, viewport } = context.elements;
    offerFills(context.surface.root);
    hitPathWords(context.surface.root);
    const on = <Type extends keyof HTMLElementEventMap>(
      element: HTMLElement,
      type: Type,
      listener: (event: HTMLElementEventMap[Type]) => void,
    ): void => {
      element.addEventListener(type, listener);
      this.#ends.push(() => element.removeEventListener(type, listener));
    };
    on(pasteboard, 'pointerdown', (event) => this.#pressed(event));
    on(pasteboard, 'dblclick', (event) => this.#doubleClicked(event));
    on(viewport, 'pointermove', (event) => this.#hovered(event));
    on(viewport, 'pointerleave', () => this.#left());
    on(viewport, 'scroll', () => this.#lookAgain());
    // Only changes that can give the place of a resting pointer another meaning count. #showHover
    // writes to this same store, so without the comparison a change of the hover would set off
    // another look.
    this.#ends.push(
      context.store.subscribe(({ objects, gesture }, before) => {
        if (objects !== before.objects || gesture !== before.gesture) this.#lookAgain();
      }),
      editorUiStore.subscribe(({ canvasOpen, placementTool, pathDrawing }, before) => {
        const isOtherTool = placementTool !== before.placementTool || pathDrawing !== before.pathDrawing;
        if (canvasOpen !== before.canvasOpen || isOtherTool) this.#lookAgain();
      }),
      followInputMode({
        // The mark goes at once when keys take over. On the way back only the flag changes, and
        // the next #showHover marks again.
        useKeys: (keys) => {
          this.#usesKeys = keys;
          if (keys && context.store.getState().hovered !== null) context.store.setState({ hovered: null });
        },
      }),
    );
  }

  dispose(): void {
    // Stops the pending frame and timers first. The reset changes neither `objects` nor `gesture`,
    // so the store subscription, which is still in place here, starts no new wait.
    this.#left();
    for (const end of this.#ends) end();
  }

  /**
   * Reads the state anew at each call, so the same event can mean something else later; #lookAgain
   * relies on that when it repeats the last one. A path being drawn wins over a placement tool.
   * Callers that have hits already can pass them in place of a fresh search.
   */
  intentAt(event: MouseEvent, hits = hitsAt(this.#context, event)): PointerIntent {
    const { store, session, edits, surface } = this.#context;
    const { placementTool, pathDrawing } = editorUi();
    const { objects } = store.getState();
    const intent = pointerIntent(
      hits,
      {
        tool: pathDrawing ? 'draw' : placementTool ? 'place' : null,
        readOnly: editingUnavailable(session.runtime.getState()),
        objects,
        spaceObjects: spaceObjectsOf(this.#context),
        primary: selectionNow()?.primaryObjectId ?? null,
        editingId: edits.text.now(),
      },
      modifiersOf(event),
    );
    // Only an object that does nothing is looked at again. What can be moved or selected keeps its
    // intent even beside its words, and #pressObject decides about that place itself.
    if (intent.kind !== 'object' || intent.does !== 'nothing') return intent;
    // Around the words of a locked text, such as an empty footer, the empty slide is seen.
    const at = { x: event.clientX, y: event.clientY };
    return isBesideWords(surface.root, objects.get(intent.id)!, at) ? { kind: 'stage' } : intent;
  }

  #pressed(event: PointerEvent): void {
    if (event.button !== 0 || isSecondaryClick(event) || this.#isHandle(event) || !this.#showsSelection()) return;
    // Comes before the branches, since those can change the selection, and leaving the field has
    // to happen while the old one still stands.
    leaveField();
    const intent = this.intentAt(event);
    if (intent.kind === 'draw') this.#drawing.press(event);
    else if (intent.kind === 'place') this.#pressTool(event);
    else if (intent.kind === 'stage') this.#pressStage(event);
    else if (intent.kind === 'space') this.#pressSpace(event, intent);
    else if (intent.kind === 'object') this.#pressObject(event, intent);
  }

  /**
   * Handles and other marks over the slide have presses of their own. They step aside for a tool, but when that was taken
   * up in this very moment they still stand there. Shift selects more, also what lies between objects with equal gaps.
   * Borders of rows and columns are only dragged: a double click there means the cell.
   */
  #isHandle(event: MouseEvent): boolean {
    const { placementTool, pathDrawing } = editorUi();
    const aside = [
      (placementTool || pathDrawing) && '.materialized-layer *',
      event.shiftKey && '.materialized-spacing-handle',
      event.type === 'dblclick' && '[data-vq-table-axis]',
    ].filter(Boolean);
    // With Shift alone this reads `:is(button,
    // [data-vq-space-handle]):not(:is(.materialized-spacing-handle))`. With nothing to step aside
    // the inner `:is()` is empty, which is valid and matches nothing, so every handle counts.
    const handles = `:is(${HANDLES}):not(:is(${aside.join()}))`;
    // The whole path is searched, so a press on an icon inside a button counts as one on the
    // button.
    return event.composedPath().some((node) => node instanceof Element && node.matches(handles));
  }

  /** Another slide may be chosen already, and about to be drawn: its objects can have the same ids. */
  #showsSelection(): boolean {
    return selectionNow()?.activeSlideId === this.#context.store.getState().slideId;
  }

  #pressTool(event: PointerEvent): void {
    const { placementTool } = editorUi();
    // Where editing isn't possible the press ends here, without a gesture.
    if (!placementTool || !mayEditNow(this.#context)) return;
    const { surface, store, painter } = this.#context;
    const met = surface.root.elementFromPoint(event.clientX, event.clientY);
    const id = met && objectIdOf(met, store.getState().objects);
    const object = id ? store.getState().objects.get(id) : undefined;
    const at = { x: event.clientX, y: event.clientY };
    // On the ground below its words nobody sees that a text reaches there. One without words waits for some.
    const isEmpty = painter.painted?.objects.some((each) => each.id === id && isEmptyText(each));
    // A tool pressed on a text can mean that text instead of a new object: either it is empty, or
    // the press is on its words. In both cases the gesture gets a way to open it; otherwise `edit`
    // stays undefined.
    const isMeant = object?.type === 'text' && (isEmpty || !isBesideWords(surface.root, object, at));
    const edit = id && isMeant ? () => this.#open(id, event) : undefined;
    this.#gestures.start(event, new PlaceGesture(this.#context, placementTool, edit));
  }

  /**
   * False when the object isn't in the drawn plan, has nothing to open, or the port is absent or
   * declines. Callers go on with their next choice then, so the answer must not be dropped.
   */
  #open(id: string, event: MouseEvent): boolean {
    const { painter, ports } = this.#context;
    const kind = openKindOf(painter.drawn()?.plan.objects.find((object) => object.id === id));
    return kind !== undefined && (ports.openObject?.(id, kind, event) ?? false);
  }

  #pressStage(event: PointerEvent): void {
    this.#context.edits.pressAway(null);
    // With Shift the area adds to what is selected. Without it the selection is emptied at the
    // press already, so a plain click on the empty slide deselects.
    const kept = event.shiftKey ? (selectionNow()?.objectIds ?? []) : [];
    if (!event.shiftKey) void selectObjects([]);
    this.#gestures.start(event, new MarqueeGesture(this.#context, kept));
  }

  /** Objects in space are moved by their handles. Who drags one means everything around it. */
  #pressSpace(event: PointerEvent, { id, toggle }: SpaceIntent): void {
    this.#context.edits.pressAway(null);
    const kept = event.shiftKey ? (selectionNow()?.objectIds ?? []) : [];
    const click = (): void => toggleOrSelect(id, toggle);
    this.#gestures.start(event, new MarqueeGesture(this.#context, kept, click));
  }

  /**
   * The cases are tried from the most restricted to the plain one, and each returns: nothing to
   * do, select only, a fresh group, the ground beside words, a toggle, and last the ordinary move.
   * `selected` is taken before any of them changes the selection, and the click callbacks still
   * compare with that earlier state.
   */
  #pressObject(event: PointerEvent, intent: ObjectIntent): void {
    const { id, hitId, clickMet, does, toggle, boxed, clicked, fills } = intent;
    this.#context.edits.pressAway(hitId);
    const { slideId, objects } = this.#context.store.getState();
    // True only when the press met something inside the group that is meant. With `a` in group
    // `g`, an intent for `g` that met `a` keeps `a` in mind; a press on a single object passes
    // undefined instead.
    const isMember = clickMet !== null && objects.ancestorChain(clickMet).some((group) => group.id === id);
    keepPressedMember(slideId && isMember ? { slideId, groupId: id, objectId: clickMet } : undefined);
    const selected = selectionNow()?.objectIds ?? [];
    const isSelected = selected.includes(id);
    const kept = event.shiftKey ? selected : [];
    if (does === 'nothing') {
      // What is locked can't be dragged, so that an area can begin there.
      this.#gestures.start(event, new MarqueeGesture(this.#context, kept, () => undefined));
      return;
    }
    // Without the right to edit, an object can still be selected, but no gesture starts, so
    // nothing can be dragged.
    if (does === 'select' || !mayEditNow(this.#context)) {
      if (!isSelected) void selectObjects([id]);
      event.preventDefault();
      return;
    }
    const slide = activeSlide();
    // A toggle changes the selection object by object, so it never takes a whole fresh group.
    const fresh =
      toggle || !slide ? [] : freshGroupAround(id, selected, { drawn: objects, now: slideHierarchy(slide) });
    if (fresh.length > 0) {
      this.#gestures.start(event, new MoveGesture(this.#context, fresh));
      return;
    }
    const { surface } = this.#context;
    const object = objects.get(id)!;
    const at = { x: event.clientX, y: event.clientY };
    // A selected object can be dragged from anywhere in its box, and so can one with the option
    // key held or with something to fill. Only an unselected text pressed beside its words gives
    // way to an area, and it is selected by the click alone.
    if (!isSelected && !boxed && fills === null && !event.altKey && isBesideWords(surface.root, object, at)) {
      // Who drags from there sees the empty slide.
      const click = (): void => void selectObjects(toggle ? [...selected, id] : [id]);
      this.#gestures.start(event, new MarqueeGesture(this.#context, kept, click));
      return;
    }
    if (toggle) {
      // The same keys hold a drag to a direction or off the guides: only a click takes an object out of the selection.
      const others = selected.filter((each) => each !== id);
      if (!isSelected) void selectObjects([...others, id]);
      // With `a` and `b` selected, a toggle on `b` moves both when dragged, and a click leaves
      // `a`. If `b` wasn't selected it joins at the press, and the click has nothing left to do.
      const leave = isSelected ? () => void selectObjects(others) : undefined;
      this.#gestures.start(event, new MoveGesture(this.#context, [...others, id], leave));
      return;
    }
    if (!isSelected && !boxed) void selectObjects([id]);
    // Dragging one of several selected objects takes all of them along. With `a` and `b` selected,
    // a press on `a` moves both, while one on `c` has just selected `c` and moves that.
    const moving = isSelected || boxed ? selected : [id];
    const isLink = !boxed && isOnLink(event) && object.type !== 'group';
    // Runs for a press without a drag. Filling comes first, then the link, and only if neither
    // opened anything does the selection change. Narrowing waits for the click because at the
    // press it would break up a selection that is about to be dragged.
    const click = (): void => {
      if (fills !== null && this.#open(fills, event)) return;
      if (isLink && this.#context.ports.openObject?.(id, 'link', event)) return;
      const target = clicked === null ? [] : [clicked];
      // With `a` and `b` selected, a click on `a` leaves `a`. If `a` was the only one, the
      // selection is left as it is, without setting it again.
      const isAlone = selected.length === 1 && selected[0] === clicked;
      if (isSelected && !isAlone) void selectObjects(target);
    };
    this.#gestures.start(event, new MoveGesture(this.#context, moving, click));
  }

  #doubleClicked(event: MouseEvent): void {
    if (this.#isHandle(event) || !this.#showsSelection()) return;
    const intent = this.intentAt(event);
    if (intent.kind === 'draw') this.#drawing.doubleClick();
    const reason = readOnlyReason(this.#context.session.runtime.getState());
    // Told for any object, also one that can't be moved, as the check for that follows only
    // afterwards.
    if (reason !== null && intent.kind === 'object') showNotice(reason);
    // What can be filled is left out here because the click in #pressObject opens it already; a
    // second opening would follow otherwise.
    if (intent.kind !== 'object' || intent.does !== 'move' || intent.fills !== null) return;
    const { objects } = this.#context.store.getState();
    const { clicked, clickMet } = intent;
    const object = clicked === null ? undefined : objects.get(clicked);
    if (!object || clickMet === null || objects.hasFlag(clickMet, 'locked')) return;
    if (object.type === 'group') {
      // From what was met outwards. For `a` in group `h` in group `g` the path is a, h, g; with
      // `g` clicked, the entry before it is `h`, so each double click goes one level deeper. If
      // the group itself was met its index is 0, the entry before it is undefined, and the
      // selection stays.
      const path = [clickMet, ...objects.ancestorChain(clickMet).map(({ id }) => id)];
      const member = path[path.indexOf(object.id) - 1];
      if (member !== undefined) void selectObjects([member]);
    } else if (!this.#open(object.id, event)) return;
    event.preventDefault();
  }

  // Hover

  /** The pointer rests, but something else may lie under it now. Without one, whoever comes by keyboard reads the help. */
  #lookAgain(): void {
    // Many changes in a row end in one look, after the last of them. A look that falls into a
    // gesture is dropped, and the next change of `gesture` in the store asks for another.
    clearTimeout(this.#rest);
    this.#rest = setTimeout(() => {
      if (this.#gestures.isActive) return;
      if (this.#last) this.#showHover(this.#last);
      else this.#describe({ kind: editorUi().placementTool ? 'place' : editorUi().pathDrawing ? 'draw' : 'stage' });
    }, HOVER_REST_MS);
  }

  /** The option key shows distances for as long as it is held. */
  takesOption({ key, type }: KeyboardEvent): boolean {
    const isTyping = focusKind(deepActiveElement()).text !== null; // there the key writes other letters
    if (key !== 'Alt' || !this.#last || this.#gestures.isActive || isTyping) return false;
    this.#measure(type === 'keydown', this.#last);
    // The key counts as taken only if distances are shown now. Its release clears them and
    // therefore answers false.
    return this.#context.store.getState().measured !== null;
  }

  /**
   * Null in the store means that nothing is measured. `{ object: null }` means that measuring is
   * on, but the pointer is on no object or on a selected one. Without a selection there is nothing
   * to measure from, so the key has no effect.
   */
  #measure(isHeld: boolean, event: MouseEvent): void {
    const { store } = this.#context;
    const intent = isHeld && selectionNow()?.objectIds.length ? this.intentAt(event) : undefined;
    const flat = intent?.kind === 'object' ? (intent.clicked ?? intent.id) : null;
    const target = intent?.kind === 'space' ? intent.id : flat;
    const isSelected = target !== null && selectionNow()!.objectIds.includes(target);
    const measured = intent ? { object: isSelected ? null : target } : null;
    // `measured` is a new object each time; compared by identity, it would notify the store at
    // every move.
    if (!sameData(measured, store.getState().measured)) store.setState({ measured });
  }

  #hovered(event: PointerEvent): void {
    // Kept up to date during gestures too, so that the look after one starts from where the
    // pointer is by then.
    this.#last = event;
    if (this.#gestures.isActive) return;
    // One frame handles all the moves that come before it. Hit testing at each event would do the
    // work several times for a single picture.
    if (this.#hover) {
      this.#hover = { event, frame: this.#hover.frame };
      return;
    }
    const frame = requestAnimationFrame(() => {
      const last = this.#hover?.event;
      this.#hover = undefined;
      if (!last || this.#gestures.isActive) return;
      this.#measure(last.altKey, last);
      this.#showHover(last);
    });
    this.#hover = { event, frame };
  }

  #showHover(event: PointerEvent): void {
    const { store } = this.#context;
    // Comes before the handles are checked, so it stays right while the pointer is on one of them.
    const nearSelection = this.#isNearSelection(event);
    if (nearSelection !== store.getState().nearSelection) store.setState({ nearSelection });
    // The event is over by now, and so is the way that it took.
    if (document.elementFromPoint(event.clientX, event.clientY)?.closest(HANDLES)) {
      // `linked` is left alone here: the pointer may be on the very button that belongs to it.
      if (store.getState().hovered !== null) store.setState({ hovered: null });
      return;
    }
    const { through: _, ...front } = hitsAt(this.#context, event);
    const intent = this.intentAt(event, front);
    if (intent.kind === 'draw') this.#drawing.hover(event);
    showOffered(
      this.#context.surface.root,
      intent.kind === 'object' && intent.does === 'move' && intent.fills !== null,
    );
    const isPointed = intent.kind === 'object' && !intent.boxed && intent.does !== 'nothing' && !this.#usesKeys;
    const inSpace = intent.kind === 'space' && !this.#usesKeys ? intent.id : null;
    const hovered = isPointed ? intent.id : inSpace;
    const { placementTool } = editorUi();
    const isLine = placementTool !== null && isLineTool(placementTool);
    // Only lines can attach to something, so other tools skip the search and clear what was found
    // before.
    const attachment = isLine ? (attachmentAt(this.#context, this.#context.viewport.slidePoint(event)) ?? null) : null;
    const shown = store.getState();
    const linked = this.#linkedObject(hovered, event);
    // The three are written together and only if one differs, so those who follow the store aren't
    // called at every frame.
    const isSame = hovered === shown.hovered && linked === shown.linked && sameData(attachment, shown.attachment);
    if (!isSame) store.setState({ hovered, linked, attachment });
    this.#describeSoon();
  }

  /** Help also tells what lies behind. To look for that at each move would hold up the pointer on a full slide. */
  #describeSoon(): void {
    this.#help ??= setTimeout(() => {
      this.#help = undefined;
      if (this.#last && !this.#gestures.isActive) this.#describe(this.intentAt(this.#last));
    }, HOVER_REST_MS);
  }

  #isNearSelection(event: PointerEvent): boolean {
    const { viewport } = this.#context;
    const box = selectionBounds(this.#context);
    // The reach is in pixels and the box in units of the slide: at a scale of 2 the 12 pixels are
    // 6 units, at 0.5 they are 24.
    return (
      box !== undefined && regionHolds(grownRegion(box, SELECTION_REACH / viewport.scale), viewport.slidePoint(event))
    );
  }

  /** Its button stays for as long as the pointer can be on its way there. */
  #linkedObject(hovered: string | null, event: PointerEvent): string | null {
    const { store, viewport } = this.#context;
    const { linked } = store.getState();
    const pointed = hovered === null ? undefined : paintedObject(this.#context, hovered);
    // An object with a link under the pointer wins at once. Otherwise the earlier one stays while
    // the pointer is within reach of its box, and is dropped when that box can no longer be found.
    if (pointed && hasLink(pointed)) return pointed.id;
    const box = linked === null ? undefined : seenBounds(this.#context, [linked]);
    if (!box) return null;
    const near = grownRegion(box, LINK_BUTTON_REACH / viewport.scale);
    return regionHolds(near, viewport.slidePoint(event)) ? linked : null;
  }

  #describe(intent: PointerIntent): void {
    const { elements, session, store } = this.#context;
    const { placementTool, pathDrawing } = editorUi();
    const slide = activeSlide();
    const selected = selectionNow()?.objectIds ?? [];
    const state = session.runtime.getState();
    const { title, info, rows } = canvasHelp(intent, {
      page: themePageName(state) ?? text.canvas.slide.title,
      objects: store.getState().objects,
      tool: placementTool,
      drawing: pathDrawing,
      connects: selected.length === 2,
      selected,
      spaceNames: (id) => {
        const object = paintedObject(this.#context, id);
        return object ? objectDisplayName(object) : '';
      },
      keptWordsIds: slide ? objectsBesideKeptWords(slide) : new Set(),
      readOnlyReason: readOnlyReason(state),
    });
    const attributes = { 'data-info-title': title, 'data-info': info, 'data-info-keys': encodeInfoRows(rows) ?? '' };
    // Attributes that already hold the value aren't written again, as even an equal value would
    // count as a mutation for whoever observes them.
    for (const [name, value] of Object.entries(attributes)) {
      if (elements.pasteboard.getAttribute(name) !== value) elements.pasteboard.setAttribute(name, value);
    }
  }

  #left(): void {
    if (this.#hover) cancelAnimationFrame(this.#hover.frame);
    clearTimeout(this.#rest);
    clearTimeout(this.#help);
    // With `#last` gone, a later #lookAgain describes the canvas for those without a pointer, and
    // takesOption answers false.
    this.#hover = this.#last = this.#help = undefined;
    this.#context.store.setState({ hovered: null, nearSelection: false, linked: null, measured: null });
  }
}

/** What is typed in a field of the inspector is about what is still selected. */
function leaveField(): void {
  const focused = document.activeElement;
  if (isTextEntry(focused)) focused.blur();
}

/**
 * The edges belong to the region: with x 10 and width 20, both 10 and 30 are inside, and 31 isn't.
 */
function regionHolds({ x, y, width, height }: Frame, point: Point): boolean {
  return point.x >= x && point.y >= y && point.x <= x + width && point.y <= y + height;
}
