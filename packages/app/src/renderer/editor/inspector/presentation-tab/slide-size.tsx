/** How large the slides are: one of the usual sizes, or any other. */
import { text } from '@velmora/core/interface/text/current-text';
import { MAX_CAPTURE_SIDE } from '@velmora/core/base/limits';
import type { SlideSize } from '@velmora/core/themes/records';
import { SLIDE_SIZES } from '@velmora/core/themes/slide-sizes';
import { useState } from 'react';
import { flushSync } from 'react-dom';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { useInspector } from '../frame/context.ts';
import { useThemeHeld } from './theme-held.ts';

/**
 * Shows the size that slideSizeOf reads from the runtime and sends a new one as the command
 * 'change-slide-size'. Where that command isn't offered there is no section at all; where
 * useThemeHeld gives a reason, the row stays but can't change anything.
 */
export function SlideSizeSection() {
  const { onPreparePanelChange } = useInspector();
  const size = useRuntimeData(slideSizeOf);
  const held = useThemeHeld();
  if (!offersCommand('change-slide-size')) return null;
  return (
    <InspectorSection title={text.presentationSettings.slideSize.title} onPrepare={onPreparePanelChange}>
      <SlideSizeRow
        size={size}
        reason={held}
        onChange={(words) => dispatchCommand('change-slide-size', { words: { ...words } })}
      />
    </InspectorSection>
  );
}

/**
 * The order has to match SLIDE_SIZES, since a name and its size are paired by place alone:
 * 'standard' stands at 1 and so means SLIDE_SIZES[1]. Moving a name without its size would give it
 * the sides of another.
 */
const PRESETS = ['widescreen', 'standard', 'portrait'] as const;

export interface SlideSizeRowProps {
  readonly size: SlideSize;
  /**
   * Any defined text, even an empty one, keeps the row from changing the size.
   */
  readonly reason?: string | undefined;
  /** Settles when the slides have their new size, or keep the old one. */
  readonly onChange: (size: SlideSize) => Promise<unknown>;
}

/**
 * A usual size is changed as soon as it is picked, while 'custom' first opens a dialog. Both ways
 * end in change, which lets one change run at a time and disables the select until onChange has
 * settled.
 */
export function SlideSizeRow({ size, reason, onChange }: SlideSizeRowProps) {
  const { size: row, presets, current, custom } = text.presentationSettings.slideSize;
  const [isBusy, setBusy] = useState(false);
  const [isAsking, setAsking] = useState(false);
  // Undefined when the size is none of the usual ones. The select then gets one more option,
  // 'current', labelled with the sides, so that it has something to show as chosen.
  const preset = PRESETS.find((_, place) => isSame(SLIDE_SIZES[place]!, size));
  // A call while another change is under way, or with a reason against it, is dropped and not
  // queued. The finally frees the row again even when onChange rejects.
  const change = async (next: SlideSize) => {
    if (isBusy || reason !== undefined) return;
    setBusy(true);
    await onChange(next).finally(() => setBusy(false));
  };
  return (
    <>
      <SelectRow
        {...row}
        ariaLabel={text.commands['change-slide-size'].label}
        reason={reason}
        disabled={isBusy}
        value={preset ?? 'current'}
        options={[
          ...PRESETS.map((value) => ({ value, label: presets[value] })),
          ...(preset ? [] : [{ value: 'current', label: current(size.width, size.height) }]),
          { value: 'custom', label: custom, separated: true },
        ]}
        onChange={(value) => {
          // 'custom' and 'current' are no presets, so findIndex gives -1 and chosen is undefined.
          // 'custom' opens the dialog, and 'current' changes nothing.
          const chosen = SLIDE_SIZES[PRESETS.findIndex((each) => each === value)];
          if (value === 'custom') setAsking(true);
          else if (chosen) void change(chosen);
        }}
      />
      <ModalDialog open={isAsking} onClose={() => setAsking(false)}>
        <SizeForm
          size={size}
          onConfirm={(next) => {
            // React would otherwise put off the closing until this handler is done, and change
            // calls onChange before that.
            flushSync(() => setAsking(false)); // no command runs while a dialog stands
            void change(next);
          }}
          onClose={() => setAsking(false)}
        />
      </ModalDialog>
    </>
  );
}

const isSame = (a: SlideSize, b: SlideSize): boolean => a.width === b.width && a.height === b.height;

interface SizeFormProps {
  readonly size: SlideSize;
  /**
   * Called only with two sides that sideOf has accepted.
   */
  readonly onConfirm: (size: SlideSize) => void;
  readonly onClose: () => void;
}

/**
 * Keeps what is typed as text, so that an unfinished or impossible entry can stand in its field
 * while it is corrected. The numbers are worked out from the texts on each render and are never
 * stored.
 */
function SizeForm({ size, onConfirm, onClose }: SizeFormProps) {
  const { title, description, width: widthWords, height: heightWords, pixels, cancel, change } = text.slideSize;
  const [typed, setTyped] = useState({ width: String(size.width), height: String(size.height) });
  const [width, height] = [sideOf(typed.width), sideOf(typed.height)];
  const row = (
    side: keyof SlideSize,
    words: { readonly label: string; readonly title: string; readonly info: string },
  ) => (
    <label className="scene-property-row" data-info-title={words.title} data-info={words.info}>
      <span>{words.label}</span>
      <span className="scene-number-with-unit">
        <input
          type="text"
          inputMode="numeric"
          autoFocus={side === 'width'}
          value={typed[side]}
          onChange={(event) => setTyped({ ...typed, [side]: event.currentTarget.value })}
        />
        <span className="unit">{pixels}</span>
      </span>
    </label>
  );
  // The form counts as incomplete while either side is null. The checks in onConfirm repeat this
  // because TypeScript needs them to see both sides as numbers.
  return (
    <DialogForm
      title={title}
      description={description(MAX_CAPTURE_SIDE)}
      confirm={change}
      cancelInfo={cancel.info}
      incomplete={width === null || height === null}
      onConfirm={() => width !== null && height !== null && onConfirm({ width, height })}
      onClose={onClose}
    >
      <div className="dialog-body scene-inspector-stack">
        {row('width', widthWords)}
        {row('height', heightWords)}
      </div>
    </DialogForm>
  );
}

/** Null for what no slide can have. */
function sideOf(typed: string): number | null {
  // Whatever isn't plain digits becomes 0 and falls to the lower limit below: '12.5' and '' both
  // end as null, while ' 600 ' passes, since Number ignores the spaces around it.
  const side = /^\s*\d+\s*$/.test(typed) ? Number(typed) : 0;
  return side >= 1 && side <= MAX_CAPTURE_SIDE ? side : null;
}
