/** Says that the model of a text shows other words than it has, and leads to who can build a new one. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { renderEntryOf } from '../../../session/render-state.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { hasStaleModel } from '../../plans/stale-text-models.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useCommandEnabled } from '../rows/command-buttons.tsx';

/** For one object. */
export function StaleModelSection() {
  const { onPreparePanelChange } = useInspector();
  const { textModel: words, propertyNames } = text.inspector;
  // Takes the first selected object and leaves out the rest. Both values are undefined when there
  // is nothing to read.
  const { slideId, object } = useRowFact(({ slide, objects: [only] }) => ({ slideId: slide?.id, object: only }));
  // The scene comes from the rendered slide, not from the document. While the slide has no render
  // entry it is undefined, and the section stays hidden instead of judging a model without its
  // scene.
  const scene = useRuntime((state) => slideId && renderEntryOf(state, slideId)?.section.animationScene);
  // Asked before the early return below, because a hook has to run on each drawing.
  const mayAsk = useCommandEnabled('ask-agent');
  // Without a scene or an object nothing can be compared, so nothing is claimed about the model.
  if (!scene || !object || !hasStaleModel(object, scene)) return null;
  // The message doesn't depend on the command: where the agent can't be asked, the note about the
  // stale model still appears and only the button is left out.
  return (
    <InspectorSection title={propertyNames.textModel} onPrepare={onPreparePanelChange}>
      <div className="muted" role="status">
        {words.stale}
      </div>
      {mayAsk && (
        <button
          type="button"
          className="button primary"
          data-info-title={text.commands['ask-agent'].label}
          data-info={words.askAgentInfo}
          onClick={() => void dispatchCommand('ask-agent', { surface: 'objects' })}
        >
          {text.commands['ask-agent'].label}
        </button>
      )}
    </InspectorSection>
  );
}
