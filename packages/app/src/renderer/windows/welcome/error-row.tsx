/*
 * Shows the message about a presentation that didn't open and, if the caller passes onReveal, a
 * button beside it that calls it. Without onReveal the message stands alone. The button joins the
 * Tab order under full keyboard access and can be clicked either way.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { Refusal } from '../../kit/controls/refusal.tsx';

export interface WelcomeErrorRowProps {
  readonly message: string;
  readonly fullKeyboardAccess: boolean;
  /** Shows the presentation that didn't open. */
  readonly onReveal?: (() => void) | undefined;
}

export function WelcomeErrorRow({ message, fullKeyboardAccess, onReveal }: WelcomeErrorRowProps) {
  const { label, info } = text.welcome.revealFailed;
  return (
    <div className="welcome-error-row">
      <Refusal className="welcome-error quotes-author-words" message={message} />
      {onReveal && (
        <button
          type="button"
          className="button welcome-reveal-failed"
          tabIndex={fullKeyboardAccess ? 0 : -1}
          data-info-title={label}
          data-info={info}
          onClick={onReveal}
        >
          {label}
        </button>
      )}
    </div>
  );
}
