/** The name of a layout, the colours that its slides begin with, and its background. */
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { masterSchemeNames } from '@velmora/core/themes/names';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { useRuntimeData } from '../../state/editor-page.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SchemeChooser } from '../slide-tab/scheme-chooser.tsx';
import { SceneSection } from '../space/scene-section.tsx';
import { ThemeBackgroundRows } from './background-rows.tsx';
import { editTheme } from './theme-facts.ts';

/**
 * The key serves to read the layout and its background. The edits for name and scheme do not carry
 * it and go to the page that editTheme works on, so this pane belongs to the layout being shown.
 * An empty or unchanged name is answered with true and makes no edit, which keeps a layout from
 * losing its name.
 */
export function LayoutPane({ layout: key }: { readonly layout: string }) {
  const { name: words, scheme } = text.layouts.pane;
  // The name comes from the list of layouts and the scheme from the master, and either may be
  // absent. The pane then still draws, with a blank name, light as the scheme and no schemes to
  // choose from.
  const { name, shown, schemes } = useRuntimeData(({ snapshot }) => ({
    name: snapshot?.layouts.find((layout) => layout.key === key)?.name ?? '',
    shown: snapshot?.master?.layouts.get(key)?.scheme ?? 'light',
    schemes: snapshot?.master ? masterSchemeNames(snapshot.master.document) : [],
  }));
  return (
    <>
      <RowGroup>
        <TextRow
          label={words.label}
          info={words.info}
          value={name}
          clean={oneLineName}
          onCommit={(next) => (next === '' || next === name ? true : editTheme({ type: 'setName', name: next }))}
        />
        <SchemeChooser
          label={scheme.label}
          info={scheme.info}
          schemes={schemes}
          shown={{ value: shown, mixed: false }}
          onChoose={(next) => void editTheme({ type: 'setScheme', scheme: next })}
        />
      </RowGroup>
      <ThemeBackgroundRows layout={key} />
      <SceneSection ofLayout />
    </>
  );
}
