/** The settings of the master or the layout that is edited, while none of its objects is selected. */
import { text } from '@velmora/core/interface/text/current-text';
import { FIELD_SCOPE } from '../../../kit/fields/field-order.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { shownLayoutOf } from '../../state/theme-editing.ts';
import { InspectorContextProvider } from '../frame/context-provider.tsx';
import { EditableOnly } from '../frame/editable-only.tsx';
import { LayoutPane } from './layout-pane.tsx';
import { MasterPane } from './master-pane.tsx';

export function ThemeInspector() {
  const key = useRuntime(shownLayoutOf);
  const name = useRuntime(({ snapshot }) =>
    key === null ? snapshot?.editedTheme?.master.name : snapshot?.layouts.find((layout) => layout.key === key)?.name,
  );
  const kind = key === null ? text.master.title : text.layouts.pane.title;
  return (
    <div className="scene-inspector scene-master-inspector">
      <header className="scene-inspector-head">
        <h2>
          {kind} <span className="muted author-words">{name}</span>
        </h2>
      </header>
      <div className="scene-inspector-body" {...{ [FIELD_SCOPE]: '' }}>
        <InspectorContextProvider>
          {/* Half a typed value never lands on the next page. */}
          <EditableOnly key={key ?? ''} label={kind}>
            {key === null ? <MasterPane /> : <LayoutPane layout={key} />}
          </EditableOnly>
        </InspectorContextProvider>
      </div>
    </div>
  );
}
