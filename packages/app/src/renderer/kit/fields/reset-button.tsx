import { RotateCcw } from 'lucide';
import type { MouseEvent } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon } from '../controls/icon.tsx';
import { madeByKeys } from '../focus/press-handling.ts';

/** Gives a value back to where it comes from. It shows when the field is pointed at or has the keyboard. */
export function ResetButton({
  label,
  info,
  onReset,
}: {
  label: string;
  info?: string | undefined;
  onReset: () => void;
}) {
  const title = text.propertyControls.reset(label);
  const press = (event: MouseEvent<HTMLElement>) => {
    onReset();
    // The button goes. The next key must not reach what is selected on the slide.
    if (madeByKeys(event)) event.currentTarget.closest('label')?.control?.focus();
  };
  return (
    <button
      type="button"
      className="scene-reset"
      aria-label={title}
      data-info-title={title}
      data-info={info}
      onMouseDown={(event) => event.preventDefault()}
      onClick={press}
    >
      <Icon of={RotateCcw} />
    </button>
  );
}
