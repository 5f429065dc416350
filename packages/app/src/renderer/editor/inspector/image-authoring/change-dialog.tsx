/** Describes a change of a picture. Each starts from the original, so that changes don't pile up. */
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { InstructionDialog, InstructionField } from './instruction-dialog.tsx';

export interface ImageChangeDialogProps {
  readonly failureWords: (error: unknown) => string;
  readonly onApply: (change: string, transparent: boolean) => Promise<boolean>;
  readonly onClose: () => void;
}

/**
 * Typed words and the checkbox live in this component, which is mounted just while its dialog is
 * open, so each opening starts empty and unticked.
 */
export function ImageChangeDialog({ failureWords, onApply, onClose }: ImageChangeDialogProps) {
  const words = text.imageAuthoring.edit.dialog;
  const [typed, setTyped] = useState('');
  const [transparent, setTransparent] = useState(false);
  return (
    <InstructionDialog
      title={words.title}
      description={words.description}
      confirmInfo={words.applyInfo}
      cancelInfo={words.cancelInfo}
      missing={typed.trim() === '' ? words.fieldInfo : undefined}
      failureWords={failureWords}
      onGenerate={() => onApply(typed, transparent)}
      onClose={onClose}
    >
      <InstructionField
        label={words.field}
        info={words.fieldInfo}
        lines={5}
        autoFocus
        placeholder={words.placeholder}
        value={typed}
        onChange={setTyped}
      />
      <CheckboxRow
        label={words.transparent}
        info={words.transparentInfo}
        checked={transparent}
        onChange={setTransparent}
      />
    </InstructionDialog>
  );
}
