/** Asks the agent about what is selected, right beside it. What is typed stays when the box closes without sending. */
import './agent-ask.css';
import { Popover } from '@base-ui/react/popover';
import { text } from '@velmora/core/interface/text/current-text';
import { useRef } from 'react';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { focusAtOnce } from '../../../kit/focus/initial-focus.ts';
import { placePopover } from '../../../kit/popover/placement.ts';
import { closeAsk } from '../../commands/agent.ts';
import { AgentComposer } from '../../controls/agent/composer.tsx';
import { AgentNotice } from '../../controls/agent/notice.tsx';
import type { AgentSubject } from '../../plans/agent-subject.ts';
import { useAgent } from '../../state/agent-chat.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';

/**
 * Opens a box with a composer beside the selection as long as the agent's state holds a subject to
 * ask about. The box has no open state of its own: Escape and the popover's wish to close both go
 * to closeAsk, and it leaves when the subject is gone. Its place is worked out here and not by the
 * popover library.
 */
export function AgentAsk() {
  const subject = useAgent((state) => state.ask);
  return subject && <AskBox subject={subject} />;
}

function AskBox({ subject }: { readonly subject: AgentSubject }) {
  const popup = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLTextAreaElement>(null);
  const notice = useAgent(({ chat }) => chat?.notice ?? null);
  useSurface();
  // Measures when the positioner asks, so selection, canvas and box are taken as they are then.
  const place = () => {
    const viewport = canvasSlot('viewport');
    // Without a viewport or a selection the box is placed against an empty rectangle at the
    // window's corner, rather than failing.
    const { left: start, top: above, right, bottom } = viewport?.selection() ?? new DOMRect();
    const anchor = { left: start, top: above, right, bottom, within: viewport?.bounds()?.visible };
    // Before the popup is in the document its size counts as zero.
    const size = { width: popup.current?.offsetWidth ?? 0, height: popup.current?.offsetHeight ?? 0 };
    const { left, top } = placePopover(anchor, size, { width: innerWidth, height: innerHeight });
    // The result is already the final corner, so the library gets a point without size, and its
    // own collision avoidance is off. Otherwise it would shift the box a second time.
    return new DOMRect(left, top, 0, 0);
  };
  // It is open for as long as this component is mounted. onOpenChange is the way out, as nothing
  // here sets open to false.
  return (
    <Popover.Root open modal onOpenChange={closeAsk}>
      <Popover.Portal>
        <Popover.Positioner
          key={notice} // it is higher with a notice, and may need another place
          className="popover-layer"
          align="start"
          collisionAvoidance={{ side: 'none', align: 'none' }}
          anchor={() => ({ getBoundingClientRect: place })}
        >
          <Popover.Popup
            ref={popup}
            className="agent-ask"
            data-floating=""
            aria-label={text.agent.canvas.label}
            initialFocus={() => focusAtOnce(popup.current, field.current)}
            finalFocus={false}
          >
            {notice !== null && <AgentNotice message={notice} />}
            <AgentComposer place="canvas" subject={subject} field={field} onEscape={closeAsk} />
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
