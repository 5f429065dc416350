/**
 * Puts an editor in the place of an object's words on the slide, and takes it away again. The words are in the shared
 * document with each key, so an edit can end at any moment and nothing is lost.
 *
 * What is typed before the editor stands there comes to it in the same turn, or keys would overtake it.
 */
import { ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { isUnfilledPlaceholder } from '@velmora/core/scene/slide-facts';
import type { SceneContext } from '@velmora/core/scene/types';
import type { TextStep } from '../../../../shared/history-step-names.ts';
import { type EditorSession, editorSessions } from '../../../kit/editor-sessions.ts';
import { SESSION_HISTORY } from '../../../kit/focus/focus-kind.ts';
import { picturesAmongWords } from '../../../rich-text-editor/clipboard/pictures-among-words.ts';
import { holdsNothing } from '../../../rich-text-editor/empty-words.ts';
import { SlideTextEditor } from '../../../rich-text-editor/slide-text-editor.ts';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { movingPause, typingPause } from '../../../session/moving-pause.ts';
import { showNotice } from '../../../session/notices.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { transportState } from '../../../session/step-transport.ts';
import { cellInMind } from '../../state/cell-in-mind.ts';
import { writeLeftWords } from '../../state/left-words.ts';
import { loseWords } from '../../state/lost-words.ts';
import { followSelection, selectionNow, selectObjects } from '../../state/selection.ts';
import { slideOf } from '../../state/shown-objects.ts';
import { DRAG_THRESHOLD } from '../../geometry/screen-distances.ts';
import { zoomStore } from '../../state/zoom-store.ts';
import {
  abandonEmptyText,
  requestTextEdit,
  type TextEditRequest,
  textEditRequests,
} from '../../state/text-edit-requests.ts';
import { forgetTurnedWords, turnedWordsIn } from '../../state/turned-words.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { cellUnder } from '../pointer/context-menu.ts';
import { isOnLink } from '../pointer/linked-words.ts';
import { rotationOf } from '../rotation-of.ts';
import type { TableLook } from '../../../rich-text-editor/editor-options.ts';
import { currentCell } from '../../../rich-text-editor/table/cell-keys.ts';
import { holdsTabbedCells } from '../../../rich-text-editor/table/pasted-cells.ts';
import type { TextEditBinding } from './edit-binding.ts';
import { textEditSession } from './edit-session.ts';
import { type CaretPlace, DrawnCaret } from './drawn-caret.ts';
import { keptColumns } from './kept-columns.ts';
import { TextEffectTwins } from './effect-twins.ts';
import { HeldSize } from './held-size.ts';
import { wordsLook } from './words-look.ts';

/**
 * What belongs to one edit. It is made anew with each opening and let go as a whole in end(), so a
 * late callback can compare its own with #open to tell whether it still counts.
 */
interface OpenText {
  readonly request: TextEditRequest;
  readonly editor: SlideTextEditor;
  readonly session: EditorSession;
  readonly effects: TextEffectTwins;
  readonly caret: DrawnCaret;
  /** The author saw words in it. */
  hadWords: boolean;
  /** The cell of a table in which something was typed last. */
  typedIn?: ReturnType<SlideTextEditor['tableCell']>;
  /** What the look of the words was taken from last. */
  drawn?: { readonly object: SlideObject; readonly context: SceneContext };
  /**
   * What the editor was given last. #fit() compares against it before an update, and its column
   * widths are the ones from before when a table's columns change.
   */
  look: Parameters<SlideTextEditor['update']>[0];
}

/** What keeps the words open although the keyboard is there: it acts on them. */
const ACTS_ON_WORDS = '.scene-toolbar, .scene-inspector, [data-floating], [role="dialog"], [role="menu"]';

/**
 * One text at most is open. A request waits in textEditRequests until #openWhenReady() finds all
 * in place; from then on each change of the words and each painting goes through #fit(), and end()
 * takes everything down again, whoever calls it.
 */
export class TextEditing {
  readonly #context: CanvasContext;
  readonly #binding: TextEditBinding;
  readonly #heldSize: HeldSize;
  readonly #ends: (() => void)[];
  /**
   * Undefined while nothing is open. end() clears it before anything else, and the handlers take
   * it as the sign whether there is an edit to act on.
   */
  #open: OpenText | undefined;
  /**
   * The last press on the pasteboard, with or without open words. #clicked() measures from it how
   * far the pointer went.
   */
  #press: MouseEvent | undefined;
  /** What is typed until the next boundary is one step of the history. */
  #step = '';

  constructor(context: CanvasContext, binding: TextEditBinding) {
    this.#context = context;
    this.#binding = binding;
    this.#heldSize = new HeldSize(context.session.runtime);
    const { elements, session } = context;
    const press = (event: MouseEvent): void => this.#pressed(event);
    const focus = (event: FocusEvent): void => {
      // Focus that lands on the viewport itself goes on to the words. end() can still give focus
      // to the viewport, because #open is cleared by then.
      if (event.target === elements.viewport) this.#open?.editor.focusSelection();
    };
    const click = (event: MouseEvent): void => this.#clicked(event);
    const doubleClick = (event: MouseEvent): void => this.#keepCell(event); // it may have selected a group's table
    const paste = (event: ClipboardEvent): void => this.#pasted(event);
    // Capturing lets these two run before the handlers of what lies inside the pasteboard.
    // #pasted() depends on it: it has to stop a paste before the editor takes it.
    elements.pasteboard.addEventListener('mousedown', press, { capture: true });
    elements.pasteboard.addEventListener('paste', paste, { capture: true });
    elements.pasteboard.addEventListener('click', click);
    elements.viewport.addEventListener('dblclick', doubleClick);
    elements.viewport.addEventListener('focusin', focus);
    // Besides undoing the listeners, these hold the subscriptions that try a waiting request
    // again: a new request, a change of the mirror, and input that is paused or resumed. The
    // fourth occasion is painted().
    this.#ends = [
      () => elements.pasteboard.removeEventListener('mousedown', press, { capture: true }),
      () => elements.pasteboard.removeEventListener('paste', paste, { capture: true }),
      () => elements.pasteboard.removeEventListener('click', click),
      () => elements.viewport.removeEventListener('dblclick', doubleClick),
      () => elements.viewport.removeEventListener('focusin', focus),
      textEditRequests.subscribe(() => this.#openSoon()),
      session.runtime.mirror.subscribe(() => this.#openSoon()),
      session.runtime.subscribe((state, before) => {
        if (state.inputPausedReason !== before.inputPausedReason) this.#openSoon();
      }),
      followSelection(({ sessionId, slideId, objectIds }) => {
        const { request } = this.#open ?? {};
        const [only, ...more] = objectIds;
        // The edit goes on only while its object alone is selected on its slide. With "a" open, a
        // selection of "a" and "b" leaves one in more and ends it. Without an edit there is no
        // request, and nothing ends.
        const isStill = slideId === request?.slideId && only === request?.objectId && more.length === 0;
        if (request && (!isStill || sessionId !== request.sessionId)) this.end();
        cellInMind.selected(slideId, objectIds);
      }),
    ];
  }

  dispose(): void {
    this.end();
    for (const end of this.#ends) end();
  }

  /** The slide was painted anew, or another one stands there. */
  painted(): void {
    const open = this.#open;
    if (!open) {
      this.#openSoon();
      return;
    }
    // A painting can have replaced the elements in which the editor stood. Its own element is then
    // out of the document, and an edit that nobody sees must not go on.
    if (open.editor.editor.view.dom.isConnected) this.#fit();
    else this.end();
  }

  // Opening

  /** The author opened the object where the pointer is. */
  openAt(objectId: string, { type, clientX, clientY }: MouseEvent, opensLink = false): boolean {
    const slideId = this.#context.painter.page?.slideId;
    if (slideId === undefined) return false;
    const open = this.#open;
    // The object is open already: a new request would close and open it again, so only the caret
    // moves.
    if (open?.request.objectId === objectId) {
      this.#underHandles(() => open.editor.focus({ kind: 'caret', clientX, clientY }));
      return true;
    }
    const selected = selectionNow()?.objectIds ?? [];
    if (selected.length !== 1 || selected[0] !== objectId) void selectObjects([objectId]);
    // A double click selects the word under the pointer, but in a table it only sets the caret, as
    // does an event of another type.
    const isTable = this.#context.store.getState().objects.get(objectId)?.type === 'table';
    const kind = type === 'dblclick' && !isTable ? 'word' : 'caret';
    requestTextEdit({ slideId, objectId }, { focus: { kind, clientX, clientY }, opensLink });
    return true;
  }

  /** Where the author pressed, a handle may lie over the words by now. */
  #underHandles(look: () => void): void {
    const { overlays } = this.#context.elements;
    // Inert elements are passed over when the browser looks for what is at a point, so clientX and
    // clientY find the words beneath. It holds only during look(), which therefore has to do its
    // search at once and not later.
    overlays.inert = true;
    look();
    overlays.inert = false;
  }

  /**
   * Before the next key, but after whoever tells that it is time: that may be the shared document, in the middle of a
   * change, and the first letter would count as one of words that are gone.
   */
  #openSoon(): void {
    queueMicrotask(() => this.#openWhenReady());
  }

  #openWhenReady(): void {
    // Up to the call of end() below, each return leaves the request waiting, and the next occasion
    // tries again. After it, each way out settles the request, or it would open the text once
    // more.
    const { ready } = textEditRequests.getState();
    if (!ready) return;
    const { elements, painter, session, surface, edits, viewport } = this.#context;
    // Where the caret goes, in order of precedence: what the request asks for, the cell kept in
    // mind, the words that were turned, and otherwise the end of the text.
    const { slideId, objectId, focus = cellInMind.focusIn(ready) ?? turnedWordsIn(ready) ?? { kind: 'end' } } = ready;
    const plan = painter.page?.slideId === slideId ? painter.drawn()?.plan : undefined;
    const object = plan?.objects.find(({ id }) => id === objectId);
    if (!plan || !object || !surface.dom?.element(`object:${objectId}`)) return; // the next painting has it
    if (isUnfilledPlaceholder(object)) return; // its first words are on their way
    if (!session.runtime.mirror.isLive || movingPause(session.runtime).isOn()) return; // so is the document
    // Only now, when the next text can be opened, does the last one go. Its end paints too, and it
    // must be over before the binding is told of another object.
    this.end();
    if (editingUnavailable(session.runtime.getState()) || transportState.getState().playback) {
      textEditRequests.settle(ready);
      return;
    }

    const { mirror } = session.runtime;
    const place = { slideId, objectId };
    const schema = presentationTextSchema(object.type) === 'table' ? 'table' : 'rich-text';
    // One of the two stays undefined: a table brings a fragment, any other object a shared text.
    // If the mirror has neither, words is empty below and the request is refused.
    const [shared, fragment] = schema === 'table' ? [undefined, mirror.tableFor(place)] : [mirror.textFor(place)];
    const { look, table } = wordsLook(plan, object);
    // The binding has to know the object before the painting that follows, and openWords() needs
    // what that painting draws. If the words can't be opened, closed() takes this back.
    this.#binding.opened(slideId, objectId);
    painter.paint(); // words that aren't drawn as lines are now
    const words = (shared ?? fragment) && surface.dom.openWords(`object:${objectId}`);
    if (!words) {
      this.#binding.closed(objectId);
      textEditRequests.settle(ready, text.notices.textEdit.refused(false, 'unavailable'));
      return;
    }
    edits.openText();
    const { scrollLeft, scrollTop } = elements.viewport; // a long text takes its author away from the slide
    const editor = new SlideTextEditor({
      schema,
      text: shared,
      fragment,
      writtenLength: object.text?.length,
      table,
      look,
      objectId,
      objectLabel: objectDisplayName(object, plan.context.fields),
      fields: plan.context.fields,
      mirror,
      pause: typingPause(session.runtime),
      boundAt: place,
      canvasPlacesVideoLinks: true,
      onWordsGone: () => {
        // The markdown is read before end(), which destroys the editor.
        loseWords({ ...place, markdown: editor.markdown() });
        this.end();
      },
      onWordsChange: (by) => this.#wordsChanged(by),
      onSelectionChange: editorSessions.selectionChanged,
      onBlur: () => this.#blurred(editor),
      onEscape: () => {
        forgetTurnedWords();
        this.end();
        // Compared with the scroll position from before the editor was there. Only a slide shown
        // in the choice "fit" is centred again; at another zoom the author stays where he scrolled
        // to.
        const isAway = elements.viewport.scrollTop !== scrollTop || elements.viewport.scrollLeft !== scrollLeft;
        if (isAway && zoomStore.getState().choice === 'fit') viewport.recenter();
      },
      onUndoBoundary: (label) => this.#beginStep(label),
      onRefusal: (message) => showNotice(messageSentence(message, session.runtime.getState().snapshot)),
    });
    editor.mount(words);
    editor.editor.view.dom.setAttribute(SESSION_HISTORY, '');
    const opened: OpenText = {
      request: ready,
      editor,
      effects: new TextEffectTwins(surface.root, () => surface.dom?.element(`object:${objectId}`)),
      caret: new DrawnCaret(editor.editor.view.dom, elements.overlays, () => this.#caretPlace(objectId)),
      session: textEditSession(
        place,
        () => (this.#open === opened ? editor : undefined),
        () => this.end(),
        () => opened.typedIn !== undefined && sameData(opened.typedIn, editor.tableCell()),
      ),
      hadWords: false,
      look: { look, table, fields: plan.context.fields },
    };
    // Set before the session is published, since the session hands out its editor only while #open
    // is this very edit. If publishing is refused, end() also needs it here to take down what has
    // been built.
    this.#open = opened;
    if (!editorSessions.publish(opened.session)) {
      textEditRequests.settle(ready);
      this.end();
      return;
    }
    edits.text.edit(objectId, () => {
      this.end();
      return true;
    });
    elements.overlays.dataset.typing = '';
    // Without a key from the request the argument is undefined, and the default of #beginStep()
    // makes a fresh one.
    this.#beginStep(undefined, ready.abandonIfEmpty?.coalesceKey); // a new text and its first words are one step
    // A search that keeps the keys leaves the keyboard where it is, for instance in its own field;
    // the place is still shown in the words by focusDrawn().
    if (focus.kind !== 'search' || !focus.keepsKeys) editor.focusSelection();
    this.#underHandles(() => editor.focusDrawn(focus));
    // settle() returns what was typed while the text was on its way. It goes in after the caret
    // has its place, or it would land somewhere else.
    editor.insertText(textEditRequests.settle(ready));
    if (ready.input.exitAfterDelivery) this.end();
    else this.#fit();
    if (ready.opensLink) this.#context.ports.editLink?.();
  }

  #beginStep(label?: TextStep, key = `typing-${crypto.randomUUID()}`): void {
    // The key is remembered because end() has to close the text session with the one that was
    // begun last.
    this.#step = key;
    this.#context.session.runtime.mirror.beginTextSession(this.#step, label);
  }

  // While it is open

  #wordsChanged(by: 'shared' | 'typed'): void {
    const open = this.#open;
    if (!open) return;
    // Only the author's own typing counts, not a change that comes from the shared document. The
    // session compares this cell with the current one.
    if (by === 'typed') open.typedIn = open.editor.tableCell();
    // Once true it stays so. Somebody who types "a" and deletes it leaves an empty text, but end()
    // doesn't abandon it, as it had words.
    open.hadWords ||= open.editor.editor.state.doc.textContent !== '';
    const { drawn, look } = open;
    // Called for what it writes; the result isn't used. Before and now are the same widths here,
    // so keptColumns() either returns at once or writes down widths that nobody has given yet.
    if (drawn && look.table) this.#withKeptColumns(open, drawn.object, look.table); // before the host divides it anew
    this.#fit();
    const { slideId, objectId } = open.request;
    const size = this.#binding.sizeOf(objectId);
    if (size) this.#heldSize.typed({ slideId, objectId, size });
  }

  /**
   * Pictures and objects without words go beside the text in which their author is. A heading with what stands below it
   * isn't for an empty title alone, and a table takes the place of an empty one whole.
   */
  #pasted(event: ClipboardEvent): void {
    const open = this.#open;
    if (!open || !event.clipboardData) return;
    const words = copiedWords(event.clipboardData);
    // A title that is empty, above a body that is empty too, gives way to a heading with text
    // below it: the edit ends, nothing is selected, and the slide takes the paste.
    const isForSlide = startsWithHeading(words) && this.#isTitleAboveNothing(open);
    const isWholeTable = beginsEmptyTable(open.editor) && holdsTable(event.clipboardData, words);
    // Returning without preventDefault() leaves the paste to the editor. The notice is for
    // pictures that were copied along with the words and don't come with them.
    if (words.textContent.trim() !== '' && !isForSlide && !isWholeTable) {
      const { brought, named } = picturesAmongWords(event.clipboardData.getData('text/html'));
      if (brought.length + named > 0) showNotice(text.notices.picturesNotPasted);
      return;
    }
    event.preventDefault();
    // The editor must not see the event as well, or the same content would be pasted twice. The
    // edit ends before the port is called, so that the paste isn't meant for the open words.
    event.stopImmediatePropagation();
    this.end();
    if (isForSlide) void selectObjects([]); // the words find their places by themselves
    this.#context.ports.paste?.();
  }

  #isTitleAboveNothing({ editor, request }: OpenText): boolean {
    const texts = this.#context.painter.drawn()?.plan.objects.filter((object) => object.type === 'text') ?? [];
    const isTitle = texts.some(({ id, textStyle }) => id === request.objectId && textStyle === 'title');
    const hasRoom = texts.some(({ textStyle, text: words }) => textStyle === 'body' && !words?.trim());
    return isTitle && hasRoom && holdsNothing(editor.editor.state.doc);
  }

  #caretPlace(objectId: string): CaretPlace {
    const { elements, store, viewport } = this.#context;
    const { left: x, top: y } = elements.size.getBoundingClientRect();
    const object = store.getState().objects.get(objectId);
    // Read from the page at each call, because scrolling and zooming move the origin and change
    // the scale while the text is open.
    return { origin: { x, y }, scale: viewport.scale, rotation: object ? rotationOf(object) : 0 };
  }

  /** The box is as large as the words at once, and the editor draws them as the slide does. */
  #fit(): void {
    const { surface, painter } = this.#context;
    const open = this.#open!;
    open.caret.paint();
    const { slideId, objectId } = open.request;
    // Measured first, and painted only if that reports a change, so that the plan read below
    // already has the box in its new size.
    if (this.#binding.measure(surface.root, objectId)) painter.paint();
    const drawn = painter.drawn();
    const plan = drawn && this.#binding.over(drawn.plan, slideId);
    const object = plan?.objects.find(({ id }) => id === objectId);
    // The same object in the same context can't look different, so most of the work is saved here.
    // Where they are new but the look is equal, the comparison of the data further down still
    // spares the editor an update.
    if (!object || (object === open.drawn?.object && plan!.context === open.drawn.context)) return;
    // To be set before #withKeptColumns(), which takes the theme for dividing the columns from
    // this context.
    open.drawn = { object, context: plan!.context };
    const { look, table: drawnTable } = wordsLook(plan!, object);
    const table = drawnTable && this.#withKeptColumns(open, object, drawnTable);
    const changes = { look, table, fields: plan!.context.fields };
    if (sameData(changes, open.look)) return;
    open.look = changes;
    open.editor.update(changes);
    editorSessions.selectionChanged(); // the inspector tells how the selected words look
  }

  #withKeptColumns({ request, look, drawn, hadWords }: OpenText, object: SlideObject, table: TableLook): TableLook {
    if (!look.table || object.type !== 'table') return table;
    // Looking into a table must not write to the document. While it has had no words in this edit
    // and its widths are unchanged, they are taken as they are.
    if (!hadWords && sameData(look.table.columnWidths, table.columnWidths)) return table; // it was only opened
    const { session, viewport } = this.#context;
    const grid = session.runtime.mirror.tableFor(request);
    const { snapshot } = session.runtime.getState();
    const layout = snapshot && slideOf({ snapshot }, request.slideId)?.layout;
    // The table of the same id in the slide's layout tells which widths were merely drawn. Without
    // one, equal columns such as 120, 120, 120 count as given by nobody, while 100, 200 count as
    // somebody's choice.
    const place = ownEntry(snapshot?.master?.layouts.get(layout ?? '')?.scene.objects ?? {}, object.id);
    const widths = {
      before: look.table.columnWidths,
      now: table.columnWidths,
      drawn: place?.type === 'own' && place.object.type === 'table' ? place.object.columnWidths : undefined,
      edge: viewport.slideSize.width,
    };
    // Say columns of 200 and 200 become 200, 200 and 100 in a table at x 100. They reach to 600:
    // on a slide 960 wide they stay, on one 550 wide they are divided anew within the 400 from
    // before. The result replaces the widths in the look, so that the editor shows what was
    // written.
    return { ...table, columnWidths: keptColumns(grid, object, widths, drawn!.context) };
  }

  /** A press beside the words, but on their object, goes to the nearest of them. */
  #pressed(event: MouseEvent): void {
    const open = this.#open;
    // Kept before any return, since a press on the words themselves, which is left to the editor,
    // also has to be known to #clicked().
    this.#press = event;
    if (!open || event.button !== 0) return;
    const path = event.composedPath();
    const object = this.#context.surface.dom?.element(`object:${open.request.objectId}`);
    if (!object || !path.includes(object) || path.includes(open.editor.editor.view.dom)) return;
    // Otherwise the browser would move the focus away from the words on this press, and the edit
    // could end.
    event.preventDefault();
    open.editor.focus({ kind: 'caret', clientX: event.clientX, clientY: event.clientY });
  }

  #keepCell(event: MouseEvent): void {
    // While a text is open its editor knows the cell, and end() keeps that one.
    if (this.#open) return;
    forgetTurnedWords();
    const { activeSlideId: slideId, objectIds: [objectId] = [] } = selectionNow() ?? {};
    if (!slideId || objectId === undefined) return;
    cellInMind.keep({ slideId, objectId }, cellUnder(this.#context, event, objectId));
  }

  /** A click on a link of the words opens it. */
  #clicked(event: MouseEvent): void {
    this.#keepCell(event);
    const [open, press] = [this.#open, this.#press];
    const { clientX, clientY, detail, shiftKey } = event;
    // A second click of a double click has a detail of 2 and selects words, and with Shift a click
    // extends the selection; neither is meant to open a link.
    if (!open || !press || detail !== 1 || shiftKey || !isOnLink(event)) return;
    // The straight distance counts: 3 to the right and 4 down are 5.
    if (Math.hypot(clientX - press.clientX, clientY - press.clientY) >= DRAG_THRESHOLD) return; // words were selected
    open.editor.focus({ kind: 'caret', clientX, clientY });
    this.#context.ports.editLink?.();
  }

  #blurred(editor: SlideTextEditor): void {
    // During the blur the next element doesn't have the focus yet, so the question waits for a
    // frame. By then this editor may be gone or another one open, hence the comparison. Focus on
    // nothing, on the slide's host or in another window leaves the words open, and so does a
    // control that acts on them.
    requestAnimationFrame(() => {
      const focused = document.activeElement;
      const isElsewhere = focused && focused !== document.body && focused !== this.#context.elements.slideHost;
      if (this.#open?.editor !== editor || !document.hasFocus() || !isElsewhere) return;
      if (!focused.closest(ACTS_ON_WORDS)) this.end();
    });
  }

  // Closing

  end(): void {
    const open = this.#open;
    if (!open) return;
    // First of all, because publishing, painting and moving the focus below can lead back here or
    // into painted(). They then find nothing open, and the teardown runs once.
    this.#open = undefined;
    const { elements, painter, session, surface, edits } = this.#context;
    const { editor, request } = open;
    const { sessionId, slideId, objectId } = request;
    // This and the next facts are read while the editor still stands. The held typing has to be
    // taken out before settleTyping(), so that it can be written separately at the end.
    const held = editor.takeHeldTyping();
    const hadFocus = surface.root.activeElement === editor.editor.view.dom;
    const isEmpty = holdsNothing(editor.editor.state.doc);
    cellInMind.keep(request, editor.tableCell());
    editor.settleTyping();
    session.runtime.mirror.endTextSession(this.#step);
    this.#heldSize.end();
    editorSessions.publish(null, open.session);
    edits.text.close();
    delete elements.overlays.dataset.typing;
    open.effects.end();
    open.caret.end();
    editor.destroy();
    // The binding lets go and the words are closed before the painting, which then draws the
    // object without an editor in it.
    this.#binding.closed(objectId);
    surface.dom?.closeWords(`object:${objectId}`);
    painter.paint();
    // Only if the words had the focus: when the edit ends because the author went to another
    // field, the focus stays there.
    if (hadFocus) elements.viewport.focus({ preventScroll: true });
    // Held typing comes before the question of emptiness. A text that looks empty but still has
    // letters on their way must not be abandoned.
    if (held !== '') {
      const left = { sessionId, slideId, objectId, input: { text: held } };
      writeLeftWords(session.runtime, left, () => showNotice(text.notices.textEdit.refused(false, 'unavailable')));
    } else if (isEmpty && !open.hadWords) abandonEmptyText(request);
  }
}

function copiedWords(data: DataTransfer): HTMLElement {
  // The HTML is parsed in a document of its own, apart from the page. If it has no words, the
  // plain text stands in, set as text and not as markup. A picture copied alone has neither, and
  // so goes to the slide.
  const { body } = new DOMParser().parseFromString(data.getData('text/html'), 'text/html');
  if (body.textContent.trim() === '') body.textContent = data.getData('text/plain');
  return body;
}

function beginsEmptyTable({ editor: { state } }: SlideTextEditor): boolean {
  const cell = currentCell(state.doc, state.selection);
  // Positions count the openings before a cell: the table starts at 0, its first row at 1, the
  // first cell at 2.
  return cell === 2 && holdsNothing(state.doc); // the first one
}

/**
 * A table of one column isn't taken as a table but as words: some row needs a second cell. Only if
 * the HTML has no table at all do the tabs in the clipboard decide.
 */
const holdsTable = (data: DataTransfer, words: HTMLElement): boolean =>
  words.querySelector('table') ? words.querySelector('tr > :nth-child(2)') !== null : holdsTabbedCells(data);

/**
 * The heading must come first and something must follow it. "Plan" alone is no, "Plan" with "First
 * step" below is yes, and a sentence before the heading makes it no again.
 */
function startsWithHeading(words: HTMLElement): boolean {
  const heading = words.querySelector('h1,h2,h3,h4,h5,h6')?.textContent.trim();
  const all = words.textContent.trim();
  return Boolean(heading) && all.startsWith(heading!) && all !== heading;
}
