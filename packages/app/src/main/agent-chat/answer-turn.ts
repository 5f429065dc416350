/** Has the model answer a turn: it hears of the earlier ones, sees what the author sees, and works until it is done. */
import { slideClicks } from '@velmora/core/animation/show-animation';
import type { ContentPart, PictureData } from '@velmora/core/ai/chat-records';
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import type { AgentPlayhead, AgentTurn, AgentTurnRequest } from '../../shared/contracts/agent-chat.ts';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import { type ProviderAccess, startConversation } from '../ai/chats/start-conversation.ts';
import type { AgentModel } from '../ai/model-choice-service.ts';
import { asJpeg } from './attachments.ts';
import { chatTools } from './chat-tools.ts';
import type { OpenChat } from './open-chat.ts';
import { requestText, SYSTEM_TEXT } from './request-text.ts';
import { SlideNames } from './slide-names.ts';
import { runToolLoop } from './tool-loop.ts';
import type { TurnRun, TurnServices } from './turn-run.ts';
import { chatTurnText } from './turn-text.ts';

/**
 * What answerTurn needs beyond the turn itself. seenSlide uses runtime, serve and hiddenPages to
 * draw the slide, and policy decides whether the tools that send work outside are offered.
 */
export interface AnswerServices extends Pick<TurnServices, 'runtime' | 'serve'> {
  readonly providers: ProviderAccess;
  readonly policy: Pick<OrganizationPolicy, 'cloudAi'>;
  readonly hiddenPages: HiddenPages;
}

/**
 * One turn to answer. The chat must already hold it as its last turn, because the turns before it
 * are replayed as history and its own blocks are read back from the chat at the end.
 */
export interface AskedTurn {
  readonly chat: OpenChat;
  /** The chat's last one. */
  readonly turn: AgentTurn;
  readonly model: AgentModel;
  /** As the model gets them. */
  readonly pictures: readonly ContentPart[];
  readonly run: TurnRun;
  readonly signal: AbortSignal;
}

/** Of the slide that comes with a request, in pixels. */
const SEEN_EDGE = 1024;

/**
 * The conversation is filled oldest first, then the tool loop runs, and only after that does the
 * turn become done. An error or an abort leaves this function as a rejection with the status
 * untouched, so the caller has to settle the turn then.
 */
export async function answerTurn(
  { chat, turn, model: { selection, key, reasoning }, pictures, run, signal }: AskedTurn,
  services: AnswerServices,
): Promise<void> {
  const { providers, policy, runtime } = services;
  const conversation = startConversation(providers, selection, key);
  // Earlier turns are replayed as text alone, without their pictures. The slice drops the current
  // turn, which is added below with its own: of three turns, the first two are replayed.
  for (const earlier of chat.turns.slice(0, -1)) {
    conversation.addUser([{ type: 'text', text: earlier.request.text }]);
    conversation.addAssistantText(chatTurnText(earlier));
  }
  const asked = requestText(turn.request, new SlideNames(runtime.session.presentation));
  const seen = await seenSlide(turn.request, signal, services);
  conversation.addUser([{ type: 'text', text: asked }, ...pictures, ...seen]);
  await runToolLoop({
    conversation,
    system: SYSTEM_TEXT,
    tools: chatTools(policy),
    ...(reasoning !== undefined && { reasoning }),
    signal,
    onText: run.say,
    run: run.run,
  });
  // Read from the chat again, since the turn passed in is from before the loop. A turn that has
  // left the chat counts as empty and ends in the same error.
  const { blocks = [], steps = [] } = chat.turn(turn.id) ?? {};
  if (blocks.length === 0 && steps.length === 0) throw new AuthorError(text.agent.failed); // nothing came
  chat.change(turn.id, withSuggestion);
}

/** What the author looks at goes with the request. Without it the model looks by itself. */
async function seenSlide(
  { context }: AgentTurnRequest,
  signal: AbortSignal,
  { runtime, serve, hiddenPages }: AnswerServices,
): Promise<readonly ContentPart[]> {
  if (context.slideId === null) return [];
  // The slide may be gone from the presentation by now. Then no moment is added, and the render is
  // still tried with the id alone.
  const slide = runtime.session.presentation.slides.find(({ id }) => id === context.slideId);
  const params = { slideId: context.slideId, longestEdge: SEEN_EDGE, ...(slide && shownMoment(slide, context.at)) };
  // A failed render must not fail the turn, as the picture is only a help.
  const answer = await serve({ method: 'slides.render', params, signal }).catch(() => undefined);
  // The catch above swallows an abort as well, so the signal is asked again. Without this a
  // stopped turn would go on to the model.
  signal.throwIfAborted();
  if (!isPlainRecord(answer) || !isPlainRecord(answer.image)) return [];
  const picture = await asJpeg(hiddenPages, answer.image as unknown as PictureData);
  return [
    { type: 'text', text: 'The slide as it is now:' },
    { type: 'image', ...picture },
  ];
}

/** Where the playhead stands, as shows count: by clicks, and the seconds since the last one. */
function shownMoment(slide: ResolvedSlide, at: AgentPlayhead | undefined): { click?: number; time?: number } {
  if (!at) return {};
  // Before the first click nothing has been counted yet, so this is click 0 and needs no time.
  if (at.stepId === null) return { click: 0 };
  const clicks = slideClicks(slide);
  // A step that no longer exists gives -1. Then there is no member either, and the result names no
  // moment.
  const click = clicks.findIndex(({ members }) => members.some(({ step }) => step.id === at.stepId));
  const member = clicks[click]?.members.find(({ step }) => step.id === at.stepId);
  // Clicks count from 1, and the time runs from the click rather than from the step. A step in the
  // second click that starts at 0.5, with the playhead 0.25 into it, gives click 2 and time 0.75.
  return member ? { click: click + 1, time: member.start + at.time } : {};
}

/** The answer's last line may be a reply that the author is likely to send next. */
function withSuggestion({ blocks }: AgentTurn): Partial<AgentTurn> {
  const last = blocks.at(-1);
  // Without the m flag, $ matches just the end of the text, so a "Reply:" line further up stays in
  // the answer. "Done.\nReply: Make it blue" gives "\nReply: Make it blue" as the line and "Make
  // it blue" as the suggestion.
  const [line, suggestion] =
    (last?.kind === 'text' && /(?:^|\n)[*_]*Reply:[*_]*[ \t]*(\S[^\n]*)\s*$/.exec(last.text)) || [];
  if (last?.kind !== 'text' || line === undefined || suggestion === undefined) return { status: 'done' };
  const said = last.text.slice(0, -line.length).trimEnd();
  // An answer that was nothing but the reply line loses its block, so that no empty text is shown.
  const rest = said === '' ? blocks.slice(0, -1) : blocks.with(blocks.length - 1, { kind: 'text', text: said });
  return { status: 'done', blocks: rest, suggestion: suggestion.replace(/^[“"](.*)[”"]$/, '$1') };
}
