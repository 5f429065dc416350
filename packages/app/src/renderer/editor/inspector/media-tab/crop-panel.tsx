/** The crop that is open on the canvas, by its numbers. */
import { text } from '@velmora/core/interface/text/current-text';
import { useState } from 'react';
import { RadioRow } from '../../../kit/controls/rows.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import type { CropControls } from '../../state/editor-ui-store.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';

/**
 * The panel keeps no crop of its own. Each control calls the controller that the canvas works
 * with, and the values shown are read back from it, apart from the zoom during a drag.
 */
export function CropPanel({ crop, kind }: { readonly crop: CropControls; readonly kind: 'image' | 'video' }) {
  const { fit, crop: words, cropHint, cropActions } = text.inspector.media;
  const { zoom } = text.crop;
  const { reset, cancel, done } = cropActions;
  // The zoom as the controller has it now, which includes a value that is still being tried out.
  const { scale } = crop.crop;
  // The field shows what was settled, while the crop already has what is tried out.
  const [settled, setSettled] = useState<number | null>(null);
  // Called with each value of a drag, and with null when the trial is given up. Dragging from 1 to
  // 1.5 and then 2 first stores settled = 1 and sets the scale to 1.5; the second call keeps
  // settled at 1, although scale is 1.5 by then. Taking scale again would make the field forget
  // where the drag began.
  const tryOut = (tried: number | null) => {
    setSettled(tried === null ? null : (settled ?? scale));
    // Giving up has to undo the trial in the controller too, since setScale has already changed
    // the crop there.
    if (tried === null) crop.revert();
    else crop.setScale(tried);
  };
  return (
    <div role="group" aria-label={words.label}>
      <RowGroup>
        <RadioRow
          label={fit.label}
          info={fit.info[kind]}
          value={crop.scaleMode}
          options={[
            { value: 'fill', label: fit.fill },
            { value: 'fit', label: fit.fit },
          ]}
          onChange={(mode) => crop.setScaleMode(mode)}
        />
        <NumberField
          label={zoom.label}
          info={zoom.info}
          infoKeys={zoom.rows}
          unit="×"
          digits={2}
          step={0.01}
          min={0.01}
          max={100}
          span={{ min: 1, max: 4 }}
          dragRange={{ min: 0.01, max: 10 }}
          slider
          spoken={zoom.valueText}
          value={settled ?? scale}
          defaultValue={1}
          authored={scale !== 1}
          resetInfo={zoom.resetInfo}
          // The crop is the edit that is open; the field only serves it.
          onEditorSessionChange={() => true}
          onPreview={tryOut}
          onCommit={(typed) => {
            // An emptied field means the default zoom of 1.
            crop.setScale(typed ?? 1);
            // Settling comes after the scale is set, so that it covers the typed value. The crop
            // itself stays open: it ends with commit or cancel below.
            crop.settle();
            return true;
          }}
        />
        <p className="muted">{cropHint[kind]}</p>
      </RowGroup>
      <RowGroup>
        <TextButton
          label={reset.label}
          info={reset.info}
          reason={crop.canReset ? undefined : reset.unavailable}
          onPress={crop.reset}
        />
        <div className="scene-pair">
          <TextButton label={text.dialog.cancel} info={cancel.info} onPress={crop.cancel} />
          <button
            type="button"
            className="button primary"
            data-info-title={text.dialog.done}
            data-info={done.info}
            onClick={() => crop.commit()}
          >
            {text.dialog.done}
          </button>
        </div>
      </RowGroup>
    </div>
  );
}
