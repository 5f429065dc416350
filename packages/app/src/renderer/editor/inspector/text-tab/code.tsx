/** The code blocks of a text, all together. */
import { text } from '@velmora/core/interface/text/current-text';
import { codeLanguage } from '@velmora/core/markup/text/code';
import { SelectRow, SwitchRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { textFacts, themeWordsReason } from '../../plans/text-facts.ts';
import { useInspector } from '../frame/context.ts';
import { useWordsFact } from '../moment/row-facts.ts';
import { useWordFormatting } from './word-formatting.ts';

/** For one text; there may be no code in it. */
export function CodeRows() {
  const { rows, codeLanguages } = text.inspector.style;
  const { onPreparePanelChange } = useInspector();
  const { formatTexts } = useWordFormatting();
  // Only the first selected object is read. Without a slide or an object the list of fences is
  // empty, and the section then draws nothing.
  const { fences, reason } = useWordsFact(({ objects: [object], style, slide }) => ({
    fences: slide && object ? textFacts(object, style).code : [],
    reason: slide && object ? themeWordsReason(object, slide, 'text') : undefined,
  }));
  const [first] = fences;
  // Stands below the hooks, since React needs them called in the same order on each drawing, with
  // code or without.
  if (!first) return null;
  const languages = fences.map(({ language }) => codeLanguage(language));
  // The first language that has no label gets an option under its raw name. If the first block's
  // language is such a one, it is also the one found here, so the value of the select has an
  // option either way.
  const strange = languages.find((language) => !Object.hasOwn(codeLanguages, language));
  // One entry is taken out to stand at the top of the menu. The others follow sorted by label, not
  // by key.
  const { '': plain, ...known } = codeLanguages;
  const options = [
    { value: '', label: plain },
    ...(strange === undefined ? [] : [{ value: strange, label: strange }]),
    ...Object.entries(known)
      .map(([value, label]) => ({ value, label }))
      .toSorted((a, b) => a.label.localeCompare(b.label)),
  ];
  // With 1 of 3 blocks numbered the switch is off and mixed, with 3 of 3 it is on, with 0 it is
  // plainly off. There is at least one block here, so 0 of 0 can't count as on.
  const numbered = fences.filter(({ lineNumbers }) => lineNumbers).length;
  return (
    <InspectorSection title={text.inspector.sections.code} onPrepare={onPreparePanelChange}>
      <SelectRow<string>
        {...rows.codeLanguage}
        reason={reason}
        mixed={languages.some((language) => language !== languages[0])}
        value={languages[0]!}
        options={options}
        onChange={(language) => void formatTexts({ kind: 'code', fence: { language } })}
      />
      <SwitchRow
        {...rows.lineNumbers}
        reason={reason}
        checked={numbered === fences.length}
        mixed={numbered > 0 && numbered < fences.length}
        onChange={(lineNumbers) => void formatTexts({ kind: 'code', fence: { lineNumbers } })}
      />
    </InspectorSection>
  );
}
