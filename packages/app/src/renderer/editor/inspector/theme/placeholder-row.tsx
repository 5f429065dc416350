/** Whether slides fill the selected object of a layout with something of their own. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { isPlaceholderType } from '@velmora/core/objects/object-types';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { mayLosePlaceholders } from '../../commands/theme-editing.ts';
import { useRuntimeData } from '../../state/editor-page.ts';
import { activeSlideOf, selectedObjectsOf } from '../../state/shown-objects.ts';
import { shownLayoutOf } from '../../state/theme-editing.ts';
import { EditableOnly } from '../frame/editable-only.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { editTheme } from './theme-facts.ts';

/**
 * Turning the placeholder off first waits for mayLosePlaceholders, and a falsy answer ends here
 * with the theme unchanged. Turning it on goes straight to the edit.
 */
async function change(objectId: string, placeholder: boolean): Promise<void> {
  if (!placeholder && !(await mayLosePlaceholders([objectId], 'stop'))) return;
  await editTheme({ type: 'setPlaceholder', objectId, placeholder });
}

export function PlaceholderRow() {
  const { label, info } = text.inspector.placeholder.use;
  // Gives the checkbox its facts, or null, on which the row renders nothing.
  const object = useRuntimeData((state) => {
    const slide = shownLayoutOf(state) === null ? null : activeSlideOf(state);
    // Taking two entries is enough to tell a single selected object from several. The assertion on
    // slide in the next line is reached only with an object in hand, so it relies on a null slide
    // yielding no objects.
    const [only, another] = selectedObjectsOf(slide, state.snapshot?.document.selection.objectIds ?? []);
    const origin = only && ownEntry(slide!.provenance.objects, only.id);
    // The row needs exactly one object, recorded at the level 'slide' and of a type that can be a
    // placeholder.
    if (!only || another || origin?.level !== 'slide' || !isPlaceholderType(only.type)) return null;
    return { id: only.id, isPlaceholder: origin.placeholder === true };
  });
  if (!object) return null;
  return (
    <EditableOnly label={label}>
      <RowGroup>
        <CheckboxRow
          label={label}
          info={info}
          checked={object.isPlaceholder}
          onChange={(placeholder) => void change(object.id, placeholder)}
        />
      </RowGroup>
    </EditableOnly>
  );
}
