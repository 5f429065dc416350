/** How generated pictures look, in words. */
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { useEditorSettings } from '../../state/editor-settings.ts';
import { useInspector } from '../frame/context.ts';
import { changeSetting, useSetting } from './setting-edits.ts';

export function ImageStylesSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, backgroundStyle, imageStyle } = text.presentationSettings.images;
  const isOffered = useEditorSettings(({ showAiTools }) => showAiTools);
  const styles = { backgroundImageStyle: useSetting('backgroundImageStyle'), imageStyle: useSetting('imageStyle') };
  if (!isOffered) return null;
  const row = (name: keyof typeof styles, words: { readonly label: string; readonly info: string }) => (
    <TextRow
      {...words}
      lines
      value={styles[name] ?? ''}
      clean={(typed) => typed.trim()}
      onCommit={(typed) => changeSetting(name, () => typed || null)}
    />
  );
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      {row('backgroundImageStyle', backgroundStyle)}
      {row('imageStyle', imageStyle)}
    </InspectorSection>
  );
}
