/** What is selected, and everything about it that can be changed. */
import './inspector.css';
import { text } from '@velmora/core/interface/text/current-text';
import { useRef, useState } from 'react';
import { panelOf, tabOf, Tabs } from '../../../kit/controls/tabs.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { FIELD_SCOPE } from '../../../kit/fields/field-order.ts';
import { FailureBoundary } from '../../../kit/page/failure-boundary.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { AccessibilityView } from '../accessibility/accessibility-view.tsx';
import { carriesTextMotion } from '../animate-tab/text-motion/motion-settings.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { PlaceholderRow } from '../theme/placeholder-row.tsx';
import { ThemeInspector } from '../theme/theme-inspector.tsx';
import { InspectorContextProvider } from './context-provider.tsx';
import { inspectorHead, shownFieldTexts, tabHelp } from './head.ts';
import { InspectorHeader } from './header.tsx';
import { IssueList } from './issue-list.tsx';
import { LASTING_TABS, TAB_BODIES } from './tab-bodies.tsx';
import { chooseInspectorTabs, type TabId } from './tab-choice.ts';
import { useRevealedRow } from './revealed-row.ts';
import { inspectorTargetLabel } from './target-label.ts';

/**
 * Shared by the tabs, the panel's id and its `aria-labelledby`. They must agree, or the panel
 * loses its name for assistive technology.
 */
const TABS = 'inspector-properties';

type ShownTab = TabId | 'presentation';

/**
 * A theme page without selected objects comes first, even in accessibility mode. Once an object on
 * it is selected, the mode decides again.
 */
export function Inspector() {
  const isChecking = useEditorUi((ui) => ui.inspectorMode === 'accessibility');
  // The selection is read only after `isThemeShown` holds, and the assertion on the snapshot
  // relies on that order.
  const isPageShown = useRuntime(
    (state) => isThemeShown(state) && !state.snapshot!.document.selection.objectIds.length,
  );
  if (isPageShown) return <ThemeInspector />;
  return isChecking ? <AccessibilityView /> : <PropertiesView />;
}

function PropertiesView() {
  const preferredTab = useEditorUi((ui) => ui.inspectorTab);
  const showsPresentation = useEditorUi((ui) => ui.inspectorMode === 'presentation');
  const sectionId = useEditorUi((ui) => ui.selectedSectionId);
  const fields = useRuntime(shownFieldTexts);
  const isTheme = useRuntime(isThemeShown);
  // Heading, tabs and key come from one reading of the facts, so they can't describe different
  // selections.
  const { head, key, isSlide, availableTabs, activeTab } = useRowFact((facts) => {
    const { selection, objects, slide, key } = facts;
    const isSlide = selection.length === 0;
    // The slides of a theme have no steps.
    const motion = slide !== null && (!isTheme || isSlide || objects.some(carriesTextMotion));
    const choice = chooseInspectorTabs({ selection, motion, preferredTab });
    return { head: inspectorHead(facts, fields), key, isSlide, ...choice };
  });
  // A tab is offered only if it has a body. The presentation's tab stands last, and shows while
  // nothing is selected or while its mode is on.
  const tabs: readonly ShownTab[] = [
    ...availableTabs.filter((tab) => TAB_BODIES[tab]),
    ...(isSlide || showsPresentation ? (['presentation'] as const) : []),
  ];
  // If the active tab was dropped for want of a body, the first one left is shown. With no tabs at
  // all this is undefined, and neither the tab bar nor the panel is rendered.
  const shown = showsPresentation ? 'presentation' : (tabs.find((tab) => tab === activeTab) ?? tabs[0]);
  const body = shown && TAB_BODIES[shown];
  // Once a row has failed, each selection gets rows of its own.
  const [hasFailed, setFailed] = useState(false);
  // A lasting tab keeps its rows mounted from one selection to the next, because its boundary is
  // keyed by the tab alone. After a failure the selection's key is added, so that selecting
  // something else mounts a new boundary. `hasFailed` is never set back while this view stays
  // mounted.
  const isLasting = shown !== undefined && LASTING_TABS.has(shown) && !hasFailed;
  const presentation = useRuntime(({ snapshot }) => snapshot?.document.name);
  const target = useRuntime((state) => inspectorTargetLabel(state, sectionId));
  const { slide, slideProperties, properties } = text.inspector.heading;
  // Falls through when a name is missing: with nothing selected on another tab, `objectName` is
  // null, so the target's label is used, and the plain word for a slide if there is none.
  const heading = (shown === 'presentation' ? presentation : head.objectName) ?? target ?? slide;
  const help = (tab: ShownTab) => tabHelp(tab, head.tabKind);
  const rows = useRef<HTMLDivElement>(null);
  // The presentation's tab is not among `availableTabs`, so undefined is passed while it is shown.
  useRevealedRow(rows, availableTabs, showsPresentation ? undefined : shown);
  const choose = (tab: ShownTab) => {
    // Asked before any state is set. If an open edit can't end, false goes back and both mode and
    // tab stay as they were.
    if (!editorSessions.prepareForPanelChange()) return false;
    // Sets the mode alone, so `inspectorTab` still holds the tab that was chosen before.
    if (tab === 'presentation') setEditorUi({ inspectorMode: 'presentation' });
    else setEditorUi({ inspectorMode: 'selection', inspectorTab: tab });
    return true;
  };
  return (
    <InspectorContextProvider>
      <div className="scene-inspector">
        <InspectorHeader heading={heading} {...head} />
        {shown && (
          <Tabs
            id={TABS}
            label={head.objectName === null ? slideProperties : properties(head.objectName)}
            tabs={tabs.map((id) => ({ id, label: text.inspector.tabs[id].label, info: help(id) }))}
            shown={shown}
            onShow={choose}
          />
        )}
        {body && (
          <div
            key={shown} // each tab begins at its top
            ref={rows}
            id={panelOf(TABS)}
            className="scene-inspector-body"
            role="tabpanel"
            aria-labelledby={tabOf(TABS, shown)}
            {...{ [FIELD_SCOPE]: '' }}
          >
            <IssueList />
            <PlaceholderRow />
            {/* One row that fails must not take the page down: its tab stays empty until something else is selected. */}
            <FailureBoundary
              key={isLasting ? shown : `${shown} ${key}`}
              fallback={null}
              onFailure={() => setFailed(true)}
            >
              {body}
            </FailureBoundary>
          </div>
        )}
      </div>
    </InspectorContextProvider>
  );
}
