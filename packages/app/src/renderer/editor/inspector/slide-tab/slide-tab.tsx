/** The settings of the selected slides, while none of their objects is selected. */
import { joinOperations } from '@velmora/core/edits/operations';
import type { SlidePropertyChange } from '@velmora/core/edits/property-changes';
import { text } from '@velmora/core/interface/text/current-text';
import { masterSchemeNames } from '@velmora/core/themes/names';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { InspectorTitle } from '../../../kit/controls/section.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { isRuntimeReadOnly, isThemeAwaited } from '../../../session/runtime-state.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { differsFromLayout } from '../../plans/slide-resets.ts';
import { useRuntime, useRuntimeData } from '../../state/editor-page.ts';
import { editTheme } from '../../commands/theme-editing.ts';
import { EditableOnly } from '../frame/editable-only.tsx';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { SceneSection } from '../space/scene-section.tsx';
import { BackgroundSection } from './background-section.tsx';
import { SchemeChooser } from './scheme-chooser.tsx';
import { editSlides, shared, useChosenSlides } from './slide-edits.ts';

/**
 * The sections below take no props: each one finds the selected slides by itself. The ids are read
 * here to tell an empty selection, to decide on the scene section, which needs exactly one slide,
 * and to build the key. With slides a and b selected the key is "a b"; once b is deselected it is
 * "a", so React throws the old rows away and mounts new ones with empty state.
 */
export function SlideTab() {
  const ids = useChosenSlides(({ id }) => id);
  if (ids.length === 0) return <NoSlide />;
  return (
    // Half a typed value never lands on the next slide.
    <EditableOnly key={ids.join(' ')} label={text.inspector.slide.settings}>
      <RowGroup>
        <LayoutRow />
        <SchemeRow />
        <SkipRow />
        <ResetButton />
      </RowGroup>
      <BackgroundSection />
      {ids.length === 1 && <SceneSection />}
    </EditableOnly>
  );
}

/**
 * Stands in when chosenSlides finds nothing, which happens without a snapshot as well as when no
 * selected id belongs to a slide.
 */
function NoSlide() {
  const isReadOnly = useRuntime(isRuntimeReadOnly);
  // A missing snapshot gives undefined and an empty presentation gives 0, and Boolean turns both
  // into false.
  const hasSlides = useRuntime(({ snapshot }) => Boolean(snapshot?.document.presentation.slides.length));
  return <p className="muted">{text.inspector.heading.noSelection(!isReadOnly, !hasSlides)}</p>;
}

/**
 * Names the layout that the slides share and leads to changing it or to editing the layout itself.
 * Editing needs one definite layout, so that button is left out when the slides differ, when the
 * window doesn't offer the command or when the layout isn't in the list.
 */
function LayoutRow() {
  const { changeLayout, editLayout } = text.inspector.slide;
  const { label: title, detail } = text.commands['change-layout'];
  // Calling shared needs at least one value, which holds because SlideTab shows its rows only when
  // a slide is selected.
  const layout = shared(useChosenSlides((slide) => slide.layout));
  const layouts = useRuntimeData(({ snapshot }) => snapshot?.layouts ?? []);
  // Stays undefined when no listed layout has this key. The title then falls back to the key
  // itself.
  const entry = layouts.find(({ key }) => key === layout.value);
  const canEdit = useCommandEnabled('edit-theme');
  const isAwaited = useRuntime(isThemeAwaited);
  // For what the slides have from their layout and can't change themselves.
  const edited = layout.mixed || !offersCommand('edit-theme') ? undefined : entry?.key;
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // every render.
  if (isAwaited) return null; // there are no layouts yet
  return (
    <>
      <InspectorTitle name={layout.mixed ? text.propertyControls.mixed : (entry?.name ?? layout.value)}>
        {text.theme.rail.layout.title}
      </InspectorTitle>
      <div className={edited === undefined ? 'scene-inspector-stack' : 'scene-pair'}>
        <TextButton
          label={changeLayout}
          title={title}
          info={detail}
          onPress={() => void dispatchCommand('change-layout')}
        />
        {edited !== undefined && (
          <TextButton
            {...editLayout}
            reason={entry?.error}
            disabled={!canEdit}
            onPress={() => editorSessions.prepareForChange() && void editTheme({ kind: 'layout', key: edited })}
          />
        )}
      </div>
    </>
  );
}

/**
 * Without a master the list of schemes is empty and the whole row disappears. Where the slides
 * differ, the chooser gets the scheme of the first one together with the mixed flag.
 */
function SchemeRow() {
  const { scheme, schemeInfo } = text.inspector.slide;
  const schemes = useRuntimeData(({ snapshot }) => {
    const master = snapshot?.master?.document;
    return master ? masterSchemeNames(master) : [];
  });
  const shown = shared(useChosenSlides((slide) => slide.scheme));
  if (schemes.length === 0) return null;
  return (
    <SchemeChooser
      label={scheme}
      info={schemeInfo}
      schemes={schemes}
      shown={shown}
      onChoose={(value) => change({ property: 'scheme', value })}
    />
  );
}

/**
 * The box is checked only when all of the slides are skipped. For true and false, every gives
 * false and shared reports mixed, so the box shows neither state as common to them; a change then
 * writes the same value to both.
 */
function SkipRow() {
  const { label, title, info } = text.inspector.slide.skip;
  const skipped = useChosenSlides((slide) => slide.skipped);
  return (
    <CheckboxRow
      label={label}
      infoTitle={title}
      info={info}
      checked={skipped.every(Boolean)}
      mixed={shared(skipped).mixed}
      onChange={(value) => change({ property: 'skipped', value })}
    />
  );
}

/**
 * One slide that differs from its layout is enough: false and true together leave the reason
 * undefined. The text for it is given only when none of them differs.
 */
function ResetButton() {
  const { label, detail } = text.commands['reset-slide-to-layout'];
  const canReset = useChosenSlides(differsFromLayout).includes(true);
  return (
    <TextButton
      label={label}
      info={detail}
      reason={canReset ? undefined : text.inspector.slide.resetToLayoutUnavailable}
      onPress={() => void dispatchCommand('reset-slide-to-layout')}
    />
  );
}

/**
 * Writes the same changes to all selected slides as one edit: three slides give three operations
 * that are joined into one record. The slides are chosen when this is called, but the plan gets
 * them as they are at the edit's turn, and editSlides drops the edit if one has gone by then.
 */
function change(...changes: readonly SlidePropertyChange[]): void {
  void editSlides((slides) =>
    joinOperations(slides.map(({ id }) => ({ type: 'updateSlideProperties', slideId: id, changes }))),
  );
}
