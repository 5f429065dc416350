/** What is selected, and everything about it that can be changed. */
import './inspector.css';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { panelOf, tabOf, Tabs } from '../../../kit/controls/tabs.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { FIELD_SCOPE } from '../../../kit/fields/field-order.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { InspectorContextProvider } from './context-provider.tsx';
import { TAB_BODIES } from './tab-bodies.tsx';
import { TabBoundary } from './tab-boundary.tsx';
import { chooseInspectorTabs, type TabId } from './tab-choice.ts';

const TABS = 'inspector-properties';

export function Inspector() {
  const preferredTab = useEditorUi((ui) => ui.inspectorTab);
  const { title, key, availableTabs, activeTab } = useRowFact(({ selection, slide, key }) => {
    const [first, another] = selection;
    const title = another
      ? text.inspector.heading.objects(selection.length)
      : first
        ? objectDisplayName(first)
        : slide
          ? text.inspector.heading.slide
          : text.app.inspectorTarget.noSlide;
    return { title, key, ...chooseInspectorTabs({ selection, motion: slide !== null, preferredTab }) };
  });
  const tabs = availableTabs.filter((tab) => TAB_BODIES[tab]);
  const shown = tabs.find((tab) => tab === activeTab) ?? tabs[0];
  const body = shown && TAB_BODIES[shown];
  const choose = (tab: TabId) => {
    if (editorSessions.prepareForChange()) setEditorUi({ inspectorTab: tab });
  };
  return (
    <div className="scene-inspector">
      <header className="scene-inspector-head">
        <h2 className="author-words">{title}</h2>
      </header>
      {shown && (
        <Tabs
          id={TABS}
          label={text.inspector.heading.properties(title)}
          tabs={tabs.map((id) => ({ id, ...text.inspector.tabs[id] }))}
          shown={shown}
          onShow={choose}
        />
      )}
      {body && (
        <div
          id={panelOf(TABS)}
          className="scene-inspector-body"
          role="tabpanel"
          aria-labelledby={tabOf(TABS, shown)}
          {...{ [FIELD_SCOPE]: '' }}
        >
          <InspectorContextProvider>
            <TabBoundary key={`${shown} ${key}`}>{body}</TabBoundary>
          </InspectorContextProvider>
        </div>
      )}
    </div>
  );
}
