/** The turns of the open chat. It follows its end as long as its author stays there. */
import { text } from '@velmora/core/interface/text/current-text';
import { useLayoutEffect, useRef } from 'react';
import type { AgentChatState } from '../../../../shared/contracts/agent-chat.ts';
import { isRuntimeReadOnly } from '../../../session/runtime-state.ts';
import { AgentNotice } from '../../controls/agent/notice.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { AgentTurnView } from './turn.tsx';

/**
 * Draws the turns of a chat in a scrolling box and keeps the box at its end. A ref remembers
 * whether the end was near at the last scroll. Each render and each resize of the box then scrolls
 * down only if it was, and a new revealRequest scrolls down in any case.
 */
export interface AgentThreadProps {
  readonly chat: AgentChatState | null;
  readonly revealRequest: number;
}

/** So near to its end it is followed, in pixels. */
const NEAR = 48;

export function AgentThread({ chat, revealRequest }: AgentThreadProps) {
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  const thread = useRef<HTMLDivElement>(null);
  const isAtEnd = useRef(true);
  // Starts as the current request, so only a later change of the number counts as a new one.
  const revealed = useRef(revealRequest);
  const { notice = null, turns = [], running = false, unkeptTurnId = null } = chat ?? {};
  // Without a dependency list this runs after every render, before the browser paints, so a
  // growing turn is followed without a visible jump.
  useLayoutEffect(() => {
    if (revealed.current !== revealRequest) isAtEnd.current = true;
    revealed.current = revealRequest;
    const { current } = thread;
    if (current && isAtEnd.current) current.scrollTop = current.scrollHeight;
  });
  useLayoutEffect(() => {
    const { current } = thread;
    if (!current) return undefined;
    // The box can change its height without a render here, which would leave its end out of view.
    const resized = new ResizeObserver(() => isAtEnd.current && (current.scrollTop = current.scrollHeight));
    resized.observe(current);
    return () => resized.disconnect();
  }, []);
  return (
    <div
      ref={thread}
      className={`agent-scroll ${turns.length > 0 ? 'agent-thread' : 'agent-empty'}`}
      role="log"
      aria-live="polite"
      onScroll={({ currentTarget: { scrollHeight, scrollTop, clientHeight } }) => {
        // With a height of 1000 and 400 of it visible, a scrollTop of 560 leaves 40 and is
        // followed, while 540 leaves 60 and is not.
        isAtEnd.current = scrollHeight - scrollTop - clientHeight < NEAR;
      }}
    >
      {turns.length === 0 && isReadOnly && text.agent.view.readOnly}
      {turns.map((turn, index) => (
        <AgentTurnView
          key={turn.id}
          turn={turn}
          isLast={index === turns.length - 1}
          isRunning={running}
          isReadOnly={isReadOnly}
          isUnkept={turn.id === unkeptTurnId}
        />
      ))}
      {notice !== null && !isReadOnly && <AgentNotice message={notice} />}
    </div>
  );
}
