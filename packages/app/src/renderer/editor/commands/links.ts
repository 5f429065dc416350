/** Editing links and following them. Only what leads to a slide or safely out of the application can be a link. */
import type { OperationRecord } from '@velmora/core/edits/operations';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { linkDestination } from '@velmora/core/scene/link-reader';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { editorBridge, windowSession, runtimeNow } from '../state/editor-page.ts';
import {
  closeLinkEditor,
  linkableObject,
  linkedObjectNow,
  type LinkRequest,
  linkRequests,
} from '../state/link-requests.ts';
import { selectSlides } from '../state/selection.ts';

/** Opens the editor of the selected words' link, or of the selected object's. */
export function requestLinkEdit(): void {
  const runtime = runtimeNow();
  const object = linkedObjectNow();
  // A request that is already open is kept: replacing it would lose the initial values with which
  // applyLinkEdit compares, and the author's unfinished entry with them.
  if (!object || editingUnavailable(runtime) || linkRequests.getState().request) return;
  const { sessionId, document } = runtime.snapshot!;
  // The ids are fixed when the editor opens, so a selection that changes later doesn't send the
  // link to another object.
  const place = { sessionId, slideId: document.selection.activeSlideId!, objectId: object.id };
  const { session } = editorSessions;
  // Words that are being edited come before the object around them. When their link can't be read,
  // nothing opens, and the object's own link isn't offered in its place.
  if (session?.words) {
    const words = session.editLink?.();
    const initial = words?.read();
    if (!words || !initial) return;
    // A function rather than a box, so that each call measures where the words are by then. Since
    // right equals left, the box has no width and stands at the left end of the line.
    const anchor = () => {
      const line = words.anchor();
      return line && { ...line, right: line.left, within: paneBox() };
    };
    linkRequests.setState({ request: { ...place, initial, owner: session, text: words, anchor } });
    return;
  }
  const anchor = () => {
    const box = canvasSlot('viewport')?.selection();
    return box ? { left: box.left, top: box.top, right: box.right, bottom: box.bottom, within: paneBox() } : null;
  };
  const target = 'link' in object ? object.link : undefined;
  // Without a box for the selection there is no place for the editor, so no request is made. The
  // display can't be edited here, and writeObjectLink takes only the target.
  if (anchor()) linkRequests.setState({ request: { ...place, initial: { target, canEditDisplay: false }, anchor } });
}

const paneBox = () => canvasSlot('viewport')?.bounds()?.visible;

export interface LinkEdit {
  /** Null takes the link away. */
  readonly target: string | null;
  /** Other words for it. */
  readonly display?: string | undefined;
}

/** @returns whether the link is written. The editor stays open when it isn't. */
export async function applyLinkEdit(
  { target, display }: LinkEdit,
  { restoreFocus = false, follow = false }: { readonly restoreFocus?: boolean; readonly follow?: boolean } = {},
): Promise<boolean> {
  const { request } = linkRequests.getState();
  const runtime = runtimeNow();
  // The session is compared because another presentation may have been opened since the request
  // was made.
  if (!request || editingUnavailable(runtime) || runtime.snapshot?.sessionId !== request.sessionId) return false;
  // Null passes this test, as it removes the link and has no destination to examine.
  if (target !== null && linkDestination(target).kind === 'invalid') return false;
  // An object without a link has an undefined target, while an edit says null. For a target of
  // null, an initial target of undefined and no display on either side, both comparisons hold:
  // nothing is written, and the editor closes as after a success.
  const isSame =
    (target ?? undefined) === request.initial.target && (display ?? '') === (request.initial.display ?? '');
  if (!isSame && !(await writeLink(request, { target, display }))) return false;
  // While the link was being written, the request may have been closed or replaced. The link is
  // written all the same, but a newer editor must not be closed, nor the old link followed.
  if (linkRequests.getState().request !== request) return true;
  closeLinkEditor(restoreFocus);
  if (follow && target !== null) await followLink(target);
  return true;
}

async function writeLink(request: LinkRequest, { target, display }: LinkEdit): Promise<boolean> {
  const { text, owner } = request;
  // The text belongs to the editing session that made the request. If that one has ended or
  // another has begun, the result is false and the editor stays open.
  if (text) return editorSessions.session === owner && text.apply(target, display);
  return writeObjectLink(request, target);
}

async function writeObjectLink({ sessionId, slideId, objectId }: LinkRequest, target: string | null): Promise<boolean> {
  // Slide and object are looked up in the snapshot that submitEdit hands over, not in the one from
  // which the request was made. Null means that there is nothing to submit.
  const result = await windowSession().submitEdit((snapshot): OperationRecord | null => {
    const slide = snapshot.document.presentation.slides.find(({ id }) => id === slideId) ?? null;
    if (snapshot.sessionId !== sessionId || !linkableObject(slide, [objectId])) return null;
    return { type: 'updateObjectProperties', slideId, objectId, changes: [{ property: 'link', value: target }] };
  });
  // No change counts as written when nothing was skipped, since the object then has this link
  // already. A skipped change is a failure.
  return result?.status === 'applied' || (result?.status === 'no-change' && result.skipped.length === 0);
}

/** Shows the slide, or asks the host to open what lies outside. Unsafe links lead nowhere. */
async function followLink(target: string): Promise<void> {
  const destination = linkDestination(target);
  if (destination.kind === 'slide') {
    // A link can outlive its slide. It then leads nowhere, without a notice.
    const slides = runtimeNow().snapshot?.document.presentation.slides ?? [];
    if (slides.some(({ id }) => id === destination.slideId)) await selectSlides([destination.slideId]);
  } else if (destination.kind === 'external') {
    try {
      await editorBridge().openLink(destination.href);
    } catch (error) {
      showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    }
  }
}

/** In words that are being edited, a click with the command key follows the link under the pointer. */
export function followClickedLinks(page: Document = document): () => void {
  const linkAt = (event: MouseEvent): string | undefined => {
    const isHeld = interfacePlatform() === 'macos' ? event.metaKey : event.ctrlKey;
    if (!isHeld || event.button !== 0) return undefined;
    // The path runs from the clicked node outwards, so the first match is the innermost link. The
    // click counts only if an editable element is on the path too.
    const path = event.composedPath();
    const isEdited = path.some((node) => node instanceof HTMLElement && node.isContentEditable);
    const link = path.find((node) => node instanceof HTMLElement && node.dataset.vqLink !== undefined);
    return isEdited ? (link as HTMLElement | undefined)?.dataset.vqLink : undefined;
  };
  const click = (event: MouseEvent): void => {
    const target = linkAt(event);
    if (target === undefined) return;
    event.preventDefault();
    event.stopPropagation();
    void followLink(target);
  };
  // Capturing lets this run before the handlers of the elements below, which then don't get the
  // click of a followed link. The removal has to name the same function and the same capture
  // setting.
  page.addEventListener('click', click, { capture: true });
  return () => page.removeEventListener('click', click, { capture: true });
}
