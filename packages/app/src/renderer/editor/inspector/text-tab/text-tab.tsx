/** How words look, for one text, shape or table as well as for several. With a text open, some rows act on its selected words. */
import { text } from '@velmora/core/interface/text/current-text';
import { SectionMore } from '../../../kit/controls/section.tsx';
import { useInspector } from '../frame/context.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SelectionSwitchRow } from '../rows/selection-rows.tsx';
import { BoxRows } from './box.tsx';
import { CodeRows } from './code.tsx';
import { TextColorRow } from './color.tsx';
import { FontFamilyRow } from './font-family.tsx';
import { ListRows } from './lists.tsx';
import { FormatMarksRow } from './marks.tsx';
import { AlignRow, DirectionRow, ParagraphSpacingRows } from './paragraph.tsx';
import { useTextKinds } from './text-kinds.ts';
import { StaleModelSection } from './text-model.tsx';
import { TextPathRows } from './text-path.tsx';
import { TextStrokeRows } from './text-stroke.tsx';
import { CaseRow, FontWeightRow, TextTopRows } from './type.tsx';

/**
 * Decides which rows a selection gets, while the rows find their own values. Tables keep the type,
 * colour, alignment and direction rows but lose stroke, lists, paragraph spacing, box and code.
 * Text on a path loses paragraph spacing too. The code rows need a single object that is no table,
 * and the stale model notice and the path rows a single box.
 */
export function TextTab() {
  const { isOne, hasTables, areBoxes, isOnPath } = useTextKinds();
  return (
    <>
      {isOne && areBoxes && <StaleModelSection />}
      <RowGroup>
        <TextTopRows />
        <FormatMarksRow />
        <MoreTypeRows hasTables={hasTables} />
      </RowGroup>
      <RowGroup>
        <TextColorRow />
        {!hasTables && <TextStrokeRows />}
      </RowGroup>
      <RowGroup>
        <AlignRow />
        <DirectionRow />
        {!hasTables && <ListRows />}
        {!hasTables && !isOnPath && <ParagraphSpacingRows />}
      </RowGroup>
      {!hasTables && (
        <RowGroup>
          <BoxRows />
        </RowGroup>
      )}
      {isOne && areBoxes && <TextPathRows />}
      {isOne && !hasTables && <CodeRows />}
    </>
  );
}

/**
 * The less common letter settings, folded away. Tables get the font and the weight alone.
 */
function MoreTypeRows({ hasTables }: { readonly hasTables: boolean }) {
  const { onPreparePanelChange } = useInspector();
  const { rows, textMoreInfo } = text.inspector.style;
  const { font, weight, case: letterCase, numberSpacing, kerning } = rows;
  // These labels are put into the help of the folded section, so the list has to match the rows
  // drawn below: two for tables, five otherwise. A row that is added in one place must be added in
  // the other, or the help names the wrong settings.
  const shown = hasTables ? [font, weight] : [font, weight, letterCase, numberSpacing, kerning];
  return (
    <SectionMore
      title={text.inspector.sections.text}
      info={textMoreInfo(shown.map(({ label }) => label))}
      onPrepare={onPreparePanelChange}
    >
      <FontFamilyRow />
      <FontWeightRow />
      {!hasTables && (
        <>
          <CaseRow />
          <div className="scene-pair">
            <SelectionSwitchRow property="numberSpacing" words={numberSpacing} values={['tabular', undefined]} box />
            <SelectionSwitchRow property="kerning" words={kerning} values={[undefined, 'none']} box />
          </div>
        </>
      )}
    </SectionMore>
  );
}
