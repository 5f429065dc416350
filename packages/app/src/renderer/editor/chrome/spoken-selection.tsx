/**
 * What a screen reader says about the canvas: the object that Tab has come to, and how a tool that waits there is used by
 * key. Words that are being typed aren't said again at each letter, but once when their author leaves them.
 */
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { useState } from 'react';
import { rowsSentence } from '../../kit/help/key-caps.ts';
import { placementHelp } from '../canvas/pointer/hover-help.ts';
import { inspectorHead, shownFieldTexts } from '../inspector/frame/head.ts';
import { inspectorTargetLabel } from '../inspector/frame/target-label.ts';
import { useRowFact } from '../inspector/moment/row-facts.ts';
import { useRuntime } from '../state/editor-page.ts';
import { useEditorUi } from '../state/editor-ui-store.ts';

export function SpokenSelection() {
  const sectionId = useEditorUi((ui) => ui.selectedSectionId);
  const tool = useEditorUi((ui) => ui.placementTool);
  const writing = useEditorUi((ui) => ui.canvasOpen?.kind === 'text');
  const target = useRuntime((state) => inspectorTargetLabel(state, sectionId));
  const fields = useRuntime(shownFieldTexts);
  const { ids, count, objectName, hasWords } = useRowFact((facts) => ({
    ids: facts.selection.map(({ id }) => id).join(' '),
    count: facts.selection.length,
    objectName: inspectorHead(facts, fields).objectName,
    hasWords: facts.selection.some((object) => Boolean(object.text)),
  }));
  const name = objectName ?? target ?? '';
  const help = tool && placementHelp(tool, count === 2);
  const [said, say] = useState({ ids, name, written: writing });
  const isNew = said.ids !== ids;
  // The last letters come a moment after the editor has closed.
  const written = writing || (said.written && !isNew);
  const isSaid = isNew || !hasWords || (written && !writing);
  const next = isSaid ? name : said.name;
  if (isNew || next !== said.name || written !== said.written) say({ ids, name: next, written });
  return (
    <div className="scene-spoken" role="status">
      {/* Another element for another object: of two with the same name, both are heard. */}
      {!help && <p key={said.ids}>{readableLines(said.name)}</p>}
      {help && <p>{help.title}</p>}
      {/* The last row is the one for keys alone. */}
      {help && <p>{rowsSentence(help.rows.slice(-1))}</p>}
    </div>
  );
}
