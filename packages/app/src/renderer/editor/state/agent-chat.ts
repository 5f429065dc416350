/**
 * The agent's chat as the window knows it, and what its author is writing to it: in the pane, and in the box beside the
 * selection. What is typed stays when a box closes.
 */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { AgentChatState, AgentPictureType } from '../../../shared/contracts/agent-chat.ts';
import { type AgentSubject, NO_SUBJECT, type SubjectChip, subjectOn } from '../plans/agent-subject.ts';
import type { RuntimeState } from '../../session/runtime-state.ts';
import { windowSession } from './editor-page.ts';
import { activeSlideOf } from './shown-objects.ts';

export interface ComposerPicture {
  readonly name: string;
  readonly mimeType: AgentPictureType;
  /** In base64. */
  readonly data: string;
  /** The provider gets a smaller one, which the host makes. */
  readonly isShrunk: boolean;
  /** For showing it here. */
  readonly url: string;
}

/** `canvas` is the box beside the selection. */
export type ComposerPlace = 'pane' | 'canvas';

export interface ComposerState {
  readonly draft: string;
  readonly pictures: readonly ComposerPicture[];
  /** What the author has left out, of which subject. */
  readonly removed: { readonly of: string; readonly chips: ReadonlySet<SubjectChip> };
}

export interface AgentState {
  /** Null until the host has told it. */
  readonly chat: AgentChatState | null;
  readonly composers: Readonly<Record<ComposerPlace, ComposerState>>;
  /** A request is on its way to the host. */
  readonly sending: boolean;
  /** What the box beside the selection is about, while it is open. */
  readonly ask: AgentSubject | null;
  /** Another number: somebody wants to see the chat, and to write there. */
  readonly revealRequest: number;
}

export const EMPTY_COMPOSER: ComposerState = { draft: '', pictures: [], removed: { of: '', chips: new Set() } };

export const INITIAL_AGENT: AgentState = {
  chat: null,
  composers: { pane: EMPTY_COMPOSER, canvas: EMPTY_COMPOSER },
  sending: false,
  ask: null,
  revealRequest: 0,
};

export const agentStore = createStore<AgentState>(() => INITIAL_AGENT);

export const agentNow = (): AgentState => agentStore.getState();

export function useAgent<Answer>(read: (state: AgentState) => Answer): Answer {
  return useStore(agentStore, read);
}

export function changeComposer(place: ComposerPlace, change: Partial<ComposerState>): void {
  agentStore.setState(({ composers }) => ({
    composers: { ...composers, [place]: { ...composers[place], ...change } },
  }));
}

// What the agent works on

const NO_OBJECTS: readonly string[] = [];

export function agentObjectsOn(slideId: string | null): readonly string[] {
  const working = agentNow().chat?.working ?? [];
  return working.length === 0 ? NO_OBJECTS : working.flatMap((each) => (each.slideId === slideId ? each.objectId : []));
}

export const subscribeAgentObjects = (changed: () => void): (() => void) =>
  agentStore.subscribe(({ chat }, before) => {
    if (chat?.working !== before.chat?.working) changed();
  });

// What requests are about

/** What the author looks at, of the presentation as it is now. */
export function shownSubject(state: RuntimeState): AgentSubject {
  const { snapshot } = state;
  const slide = activeSlideOf(state);
  if (!snapshot || !slide || snapshot.shown.kind !== 'presentation') return NO_SUBJECT;
  const { selection, presentation } = snapshot.document;
  return subjectOn(slide, presentation.slides.indexOf(slide) + 1, selection.objectIds, playheadOn(slide.id));
}

function playheadOn(slideId: string): AgentSubject['at'] {
  const { slideId: edited, scope } = windowSession().scopes.getState().editing;
  if (edited !== slideId || scope.kind === 'base') return undefined;
  return scope.kind === 'start' ? { stepId: null, time: 0 } : { stepId: scope.stepId, time: scope.time ?? 0 };
}

export const subjectKey = ({ slideId, objectIds, at }: AgentSubject): string =>
  JSON.stringify([slideId, objectIds, at?.stepId]);

const NO_CHIPS: ReadonlySet<SubjectChip> = new Set();

/** What was left out of another subject isn't left out of this one. */
export const removedChips = ({ removed }: ComposerState, subject: AgentSubject): ReadonlySet<SubjectChip> =>
  removed.of === subjectKey(subject) ? removed.chips : NO_CHIPS;
