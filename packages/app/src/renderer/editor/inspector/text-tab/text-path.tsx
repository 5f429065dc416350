/** Words along a path. */
import { text } from '@velmora/core/interface/text/current-text';
import { TEXT_PATH_PRESETS, type TextPathPreset, textPathPreset } from '@velmora/core/objects/catalogue/path-presets';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { windowSession } from '../../state/editor-page.ts';
import { editOnCanvas } from '../frame/edit-on-canvas.ts';
import { useRowWarning } from '../frame/issues.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { type RowObjects, useProperty, useRowEdits } from '../rows/row-edits.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SelectionNumberRow } from '../rows/selection-rows.tsx';

/** For one text. */
export function TextPathRows() {
  const { path: words, pathOffset } = text.inspector.style.rows;
  const reading = useProperty<string>('textPath');
  const edits = useRowEdits('textPath', reading.ids);
  const { value: path, fallback } = reading;
  // Words built as an extrusion keep the row visible but blocked, with the reason beside it.
  const isBuilt = useRowFact(({ objects: [object] }) => object?.type === 'text' && object.model?.type === 'extrusion');
  // Typed over all presets, so one that is added without a name here fails the type check. The
  // order of the keys is also that of the menu.
  const names: Readonly<Record<TextPathPreset, string>> = {
    arch: words.arch,
    'arch-down': words.archDown,
    circle: words.circle,
    wave: words.wave,
  };
  const presets = Object.keys(names) as readonly TextPathPreset[];
  // The property holds the path itself, not the name of a preset, so the name has to be found
  // again from the path. A path that matches no preset gives undefined, and the select then shows
  // the word for a custom one.
  const preset = path ? textPathPreset(path) : undefined;
  const choose = (chosen: string) => {
    if (chosen !== NONE_OPTION) {
      // The open editor is closed before the path is set. If it can't be closed, nothing is
      // written and the text stays as it was.
      return closeTypedWords() ? edits.set(TEXT_PATH_PRESETS[chosen as TextPathPreset]) : undefined;
    }
    // With a fallback, a reset would bring the inherited path back, so the path is cleared
    // explicitly. Without one, dropping the object's own value is enough to have none.
    return fallback === undefined ? edits.reset() : edits.clear();
  };
  // The offset and the button for the points appear only once there is a path, as they have
  // nothing to act on before.
  return (
    <RowGroup>
      <AnimatedPropertyRow property="textPath" label={words.label}>
        <SelectRow<string>
          label={words.label}
          info={words.info}
          infoKeys={words.rows}
          warning={useRowWarning('textPath')}
          reason={isBuilt ? words.extrudedReason : undefined}
          value={preset ?? NONE_OPTION}
          unnamed={path && !preset ? words.custom : undefined}
          options={[
            { value: NONE_OPTION, label: words.none },
            ...presets.map((value) => ({ value, label: names[value] })),
          ]}
          onChange={(chosen) => void choose(chosen)}
        />
      </AnimatedPropertyRow>
      {path && (
        <>
          <SelectionNumberRow property="pathOffset" words={pathOffset} />
          <EditPathButton ids={reading.ids} />
        </>
      )}
    </RowGroup>
  );
}

/** Words have no path while they are typed. An empty text stays open: it would go with its editor. */
function closeTypedWords(): boolean {
  const place = editorSessions.session?.words;
  // True means that the caller may go on. That holds at once when no words are open, or when the
  // open text is empty and its editor is left alone. Otherwise prepareForChange runs and its
  // answer decides, so a refusal stops both the choice of a preset and the editing of points.
  return !place || !windowSession().runtime.mirror.markdownFor(place) || editorSessions.prepareForChange();
}

function EditPathButton({ ids }: { readonly ids: RowObjects }) {
  const { editPath: words } = text.inspector.style.rows;
  // Read while drawing just to enable the button. The click asks for the slot again, inside the
  // callback, because closing the words and turning to the canvas come in between. The object's id
  // is also asked for only then.
  const points = canvasSlot('pathPoints');
  return (
    <button
      type="button"
      className="button"
      disabled={!points}
      data-info-title={words.label}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      data-info-reason={points ? undefined : text.inspector.noCanvas}
      onClick={() => closeTypedWords() && editOnCanvas(() => canvasSlot('pathPoints')?.open(ids()[0]!))}
    >
      {words.label}
    </button>
  );
}
