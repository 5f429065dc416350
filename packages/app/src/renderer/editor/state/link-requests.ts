/**
 * The link that is being edited: of an object, or of the words that are selected in an open text. There is one at a time,
 * and it closes when what it belongs to is gone or no longer selected.
 */
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '@velmora/core/objects/catalogue/object-keys';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { createStore } from 'zustand/vanilla';
import { type EditorSession, editorSessions } from '../../kit/editor-sessions.ts';
import type { PopoverAnchor } from '../../kit/popover/placement.ts';
import type { LinkSession, LinkState } from '../../rich-text-editor/link-session.ts';
import { editingUnavailable } from '../../session/runtime-state.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { windowSession, runtimeNow } from './editor-page.ts';
import { activeSlideOf } from './shown-objects.ts';

export interface LinkRequest {
  readonly sessionId: string;
  readonly slideId: string;
  readonly objectId: string;
  readonly initial: Pick<LinkState, 'target' | 'canEditDisplay'> & Partial<Pick<LinkState, 'display'>>;
  /** The open text, and its selected words. */
  readonly owner?: EditorSession;
  readonly text?: LinkSession;
  /** In pixels of the window. Null while it can't be seen. */
  readonly anchor: () => PopoverAnchor | null;
}

export const linkRequests = createStore<{ readonly request: LinkRequest | null }>(() => ({ request: null }));

/** The selected object, when it is one alone that may get a link. */
export function linkableObject(slide: ResolvedSlide | null, objectIds: readonly string[]): SlideObject | undefined {
  const [only, ...more] = objectIds;
  if (!slide || only === undefined || more.length > 0) return undefined;
  const hierarchy = slideHierarchy(slide);
  const object = hierarchy.get(only);
  if (!object || !PRESENTATION_OBJECT_SOURCE_KEYS[object.type].has('link')) return undefined;
  return hierarchy.isVisible(only) && !hierarchy.hasFlag(only, 'locked') ? object : undefined;
}

export function linkedObjectNow(): SlideObject | undefined {
  const runtime = runtimeNow();
  return linkableObject(activeSlideOf(runtime), runtime.snapshot?.document.selection.objectIds ?? []);
}

/** @param giveFocus the keyboard goes back to the words */
export function closeLinkEditor(giveFocus = false): void {
  const { request } = linkRequests.getState();
  if (!request) return;
  linkRequests.setState({ request: null });
  request.text?.close(giveFocus);
}

export function watchLinkRequests(): () => void {
  const look = (): void => {
    const { request } = linkRequests.getState();
    if (!request) return;
    const { sessionId, slideId, objectId, owner } = request;
    const runtime = runtimeNow();
    const isCurrent =
      runtime.snapshot?.sessionId === sessionId &&
      runtime.snapshot.document.selection.activeSlideId === slideId &&
      linkedObjectNow()?.id === objectId &&
      !editingUnavailable(runtime) &&
      (!owner || editorSessions.session === owner);
    if (!isCurrent) closeLinkEditor();
  };
  const ends = [windowSession().runtime.subscribe(look), editorSessions.subscribe(look)];
  return () => {
    for (const end of ends) end();
    closeLinkEditor();
  };
}
