import { RotateCcw } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon } from '../controls/icon.tsx';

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
  return (
    <button
      type="button"
      className="scene-reset"
      aria-label={title}
      data-info-title={title}
      data-info={info}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onReset}
    >
      <Icon of={RotateCcw} />
    </button>
  );
}
