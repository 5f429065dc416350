import { CircleAlert } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon } from '../../kit/controls/icon.tsx';
import { MessageText } from '../../kit/controls/message-text.tsx';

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
      <p className="welcome-error refusal quotes-author-words" role="alert">
        <Icon of={CircleAlert} />
        <MessageText message={message} />
      </p>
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
