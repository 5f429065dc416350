/** Which icon an object shows. */
import { Popover } from '@base-ui/react/popover';
import { iconLabel } from '@velmora/core/interface/icons/labels';
import { text } from '@velmora/core/interface/text/current-text';
import { ChevronDown } from 'lucide';
import { useState } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { PrimitiveLibraryPicker } from '../../controls/primitive-library/primitive-library-picker.tsx';
import { useInspector } from '../frame/context.ts';
import { useBaseReason } from '../moment/base-only.tsx';
import { useProperty } from './row-edits.ts';

/**
 * Shows the shared icon of the selection and opens the library to choose another. The button's
 * text is settled in order: the word for mixed values first, then the icon's label, then the word
 * for none.
 */
export function IconRow() {
  const words = text.inspector.kind.icon;
  const reading = useProperty<string>('icon');
  const { onUpdate } = useInspector();
  // A text here means that the icon can't be treated as a plain base value. It takes the place of
  // the usual help, and it also decides below whether the alt text is cleared with the icon.
  const keyed = useBaseReason(words.keyedInfo);
  const [open, setOpen] = useState(false);
  // Reports the open popover to the dialog stack for as long as it is open.
  useSurface(open);
  const name = reading.value === undefined ? undefined : iconLabel(reading.value);
  return (
    <AnimatedPropertyRow property="icon" label={words.label}>
      <div className="scene-property-row" data-info-title={words.label} data-info={keyed ?? words.info}>
        <span>{words.label}</span>
        <Popover.Root open={open} onOpenChange={setOpen}>
          <Popover.Trigger
            className="scene-popup-button"
            aria-label={name === undefined ? words.label : words.named(name)}
          >
            <span>{reading.mixed ? text.propertyControls.mixed : (name ?? text.inspector.words.none)}</span>
            <Icon of={ChevronDown} className="scene-popup-chevron" />
          </Popover.Trigger>
          <Popover.Portal>
            <Popover.Positioner className="popover-layer" side="bottom" align="end" sideOffset={8}>
              <Popover.Popup className="popover" data-floating="" aria-label={text.objectLibrary.icon.title}>
                <PrimitiveLibraryPicker
                  noun="icon"
                  onChoose={({ id }) => {
                    // Closing comes before the comparison, so that choosing the icon already shown
                    // still dismisses the picker.
                    setOpen(false);
                    // Without this return, picking the same icon again would clear an alt text
                    // that still fits it.
                    if (id === reading.value) return;
                    // The words for the icon before say nothing of this one. In a step the slide keeps them.
                    const described = keyed === undefined ? [{ property: 'alt', clear: true } as const] : [];
                    // The new icon and the cleared description travel in one update under one step
                    // name, so neither is written without the other being asked for. The ids are
                    // fetched at this moment, not taken from the render.
                    void onUpdate(reading.ids(), [{ property: 'icon', value: id }, ...described], { stepName: 'icon' });
                  }}
                />
              </Popover.Popup>
            </Popover.Positioner>
          </Popover.Portal>
        </Popover.Root>
      </div>
    </AnimatedPropertyRow>
  );
}
