/** One finding: which object it is, where it stands and what is wrong with it. A press leads there. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { AccessibilityFinding } from '@velmora/core/scene/advice/accessibility-findings';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { useEffect, useRef } from 'react';
import { ObjectKindIcon } from '../../controls/object-kind-icon.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { showPlace } from '../../state/selection.ts';
import { EditableOnly } from '../frame/editable-only.tsx';
import { Lockable } from '../frame/lockable.tsx';
import { AltTextEditor } from './alt-text-editor.tsx';
import { ContrastRepair } from './contrast-repair.tsx';

interface FindingEntryProps {
  readonly finding: AccessibilityFinding;
  /** Its object is selected. */
  readonly open: boolean;
  /**
   * Called before the object is selected, so that the right one of its findings opens once it is.
   */
  readonly onReveal: () => void;
}

export function FindingEntry({ finding, open, onReveal }: FindingEntryProps) {
  const { kind, slideId, objectId } = finding;
  // The finding comes from a check and may name a slide or object that the document doesn't have.
  // Then the entry shows the bare objectId without an icon.
  const slide = useRuntime(({ snapshot }) => snapshot?.document.presentation.slides.find(({ id }) => id === slideId));
  const object = slide?.objects.find(({ id }) => id === objectId);
  const description = useRef<HTMLTextAreaElement>(null);
  // Remembers that a press on the name should end in the description field, which doesn't exist
  // until the entry is open. The effect below runs after each render and focuses the field as soon
  // as it's there. That takes the focus from the button, whose blur clears the mark, so later
  // renders leave the focus alone. Findings of other kinds have no such field, and nothing happens
  // for them.
  const leadsToDescription = useRef(false);
  useEffect(() => {
    if (leadsToDescription.current) description.current?.focus(); // it opens when the object is selected
  });
  const reveal = () => {
    onReveal();
    // Must come before the focus call: when the field is already there, focusing it blurs the
    // button at once and clears the mark. Set afterwards, the mark would stay and each later
    // render would pull the focus back into the field.
    leadsToDescription.current = true;
    description.current?.focus();
    void showPlace(slideId, object?.id);
  };
  const { label } = text.accessibility.kinds[kind];
  // An object without a provenance entry counts as the slide's own. Any other level adds the words
  // about the layout to the facts.
  const isOfTheme = slide !== undefined && (ownEntry(slide.provenance.objects, objectId)?.level ?? 'slide') !== 'slide';
  return (
    <div className={open ? 'scene-finding is-open' : 'scene-finding'}>
      <button
        type="button"
        className="scene-finding-name"
        aria-current={open || undefined}
        data-info-title={label}
        data-info={text.accessibility.reveal}
        data-keeps-keys={kind === 'missing-alt' ? '' : undefined}
        onClick={reveal}
        onBlur={() => (leadsToDescription.current = false)}
      >
        {object && <ObjectKindIcon object={object} />}
        <b className="author-words">{object ? objectDisplayName(object) : objectId}</b>
        <span>{factsOf(finding, isOfTheme).join(' · ')}</span>
      </button>
      {open && kind !== 'image-enlarged' && (
        <EditableOnly label={label}>
          <Lockable>
            <div className="scene-inspector-stack">
              {kind === 'missing-alt' ? (
                <AltTextEditor {...finding} field={(element) => void (description.current = element)} />
              ) : (
                <ContrastRepair />
              )}
            </div>
          </Lockable>
        </EditableOnly>
      )}
    </div>
  );
}

/**
 * Slide number first, then only what applies: a finding without contrast or scale leaves that part
 * out. A scale of 1.254 is shown as 125.
 */
function factsOf({ slideNumber, contrast, scale }: AccessibilityFinding, isOfTheme: boolean): readonly string[] {
  const { slide, layout, contrast: ratio, enlarged } = text.accessibility;
  return [
    slide(slideNumber),
    ...(isOfTheme ? [layout] : []),
    ...(contrast ? [ratio(contrast.ratio, contrast.required)] : []),
    ...(scale === undefined ? [] : [enlarged(Math.round(scale * 100))]),
  ];
}
