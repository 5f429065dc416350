/** How generated pictures look, in words. */
import { text } from '@velmora/core/interface/text/current-text';
import { useEffect, useRef } from 'react';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { useEditorSettings } from '../../state/editor-settings.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { useInspector } from '../frame/context.ts';
import { changeSetting, useSetting } from './setting-edits.ts';

/**
 * Edits two free texts, the styles of backgroundImageStyle and imageStyle, and gives the focus to
 * the one that awaitedStyle names. The section renders nothing when showAiTools is off; that check
 * comes after the hooks, which React needs in the same order on each render.
 */
export function ImageStylesSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, backgroundStyle, imageStyle } = text.presentationSettings.images;
  const isOffered = useEditorSettings(({ showAiTools }) => showAiTools);
  const styles = { backgroundImageStyle: useSetting('backgroundImageStyle'), imageStyle: useSetting('imageStyle') };
  const awaited = useEditorUi((ui) => ui.awaitedStyle);
  const fields = useRef<{ [Name in keyof typeof styles]?: HTMLElement | null }>({});
  useEffect(() => {
    if (!awaited) return;
    // The request is cleared inside the timer, not before it: clearing changes awaited, and the
    // effect's cleanup would then cancel the timer before the field got its focus.
    const opened = setTimeout(() => {
      setEditorUi({ awaitedStyle: null });
      fields.current[awaited]?.focus(); // a folded section had to open first
    });
    return () => clearTimeout(opened);
  }, [awaited]);
  if (!isOffered) return null;
  // Builds the row of one setting and keeps its element under the setting's name, where the effect
  // looks it up. An emptied text is committed as null, so the setting is taken away and no '' is
  // stored.
  const row = (name: keyof typeof styles, words: { readonly label: string; readonly info: string }) => (
    <TextRow
      {...words}
      ref={(field) => void (fields.current[name] = field)}
      lines
      value={styles[name] ?? ''}
      clean={(typed) => typed.trim()}
      onCommit={(typed) => changeSetting(name, () => typed || null)}
    />
  );
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange} reveal={awaited}>
      {row('backgroundImageStyle', backgroundStyle)}
      {row('imageStyle', imageStyle)}
    </InspectorSection>
  );
}
