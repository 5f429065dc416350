import { CircleAlert } from 'lucide';
import type { RefusalProps } from '../control-props.ts';
import { Icon } from './icon.tsx';
import { MessageText } from './message-text.tsx';

/** What went wrong: a sign stands before the sentence, for those who don't see that it is crimson. */
export function Refusal({ message, className, role = 'alert', id }: RefusalProps) {
  return (
    <p id={id} className={className ? `refusal ${className}` : 'refusal'} role={role}>
      <Icon of={CircleAlert} />
      <MessageText message={message} />
    </p>
  );
}
