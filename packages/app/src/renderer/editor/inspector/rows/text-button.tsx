export interface TextButtonProps {
  readonly label: string;
  /** Names it in its help, where that isn't the label. */
  readonly title?: string | undefined;
  /** Says more than the label, where several buttons have the same. */
  readonly ariaLabel?: string | undefined;
  readonly info: string;
  /** Why it can't be pressed. */
  readonly reason?: string | undefined;
  readonly disabled?: boolean;
  readonly onPress: () => void;
}

/** A button between rows. */
export function TextButton({
  label,
  title = label,
  ariaLabel,
  info,
  reason,
  disabled = false,
  onPress,
}: TextButtonProps) {
  return (
    <button
      type="button"
      className="button"
      aria-label={ariaLabel}
      disabled={disabled || reason !== undefined}
      data-info-title={title}
      data-info={info}
      data-info-reason={reason}
      onClick={onPress}
    >
      {label}
    </button>
  );
}
