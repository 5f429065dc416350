/**
 * Leads to the row of a property that somebody asks for in the timeline or on the canvas: to the tab that has it, with
 * all sections around it open.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react';
import { setEditorUi } from '../../state/editor-ui-store.ts';
import { finishReveal, type RevealedParameter, useRevealedParameter } from '../../state/inspector-navigation.ts';

/** Tabs are looked through before anything is painted, the one that is shown first. */
export function useRevealedRow(
  body: RefObject<HTMLElement | null>,
  tabs: readonly string[],
  shown: string | undefined,
): void {
  const asked = useRevealedParameter();
  const search = useRef<{ readonly asked: RevealedParameter; readonly seen: readonly string[] }>(undefined);
  useLayoutEffect(() => {
    if (!asked || shown === undefined) return;
    const before = search.current?.asked === asked ? search.current.seen : [];
    const row = rowOf(body.current, asked.parameter);
    if (row) {
      finishReveal();
      openAround(row);
      return;
    }
    const seen = [...before, shown];
    search.current = { asked, seen };
    const next = tabs.find((tab) => !seen.includes(tab));
    if (next === undefined) finishReveal();
    const nearest = WORDS.test(asked.parameter) && tabs.includes('text') ? 'text' : seen[0]!;
    setEditorUi({ inspectorTab: next ?? nearest });
  }, [asked, shown, tabs, body]);
}

/** Some looks of words have buttons in the place of a row. */
const WORDS = /^(font|text|vertical|line(Height|Indent)|paragraph|tracking|case)/;

/** A row of its own, else the one of the record that it belongs to. */
function rowOf(body: HTMLElement | null, parameter: string): HTMLElement | undefined {
  const rows = [...(body?.querySelectorAll<HTMLElement>('[data-property]') ?? [])];
  const isLine = rows.some(({ dataset }) => dataset['property'] === 'start.x');
  const wanted = parameter.replace(/^translation\b/, isLine ? 'start' : 'frame'); // a move shows in the object's place
  const [head] = wanted.split('.', 1);
  const named = (test: (property: string) => boolean) => rows.find(({ dataset }) => test(dataset['property']!));
  return (
    named((property) => property === wanted) ??
    named((property) => property === head) ??
    named((property) => property.startsWith(`${head}.`))
  );
}

/** As the author would open them, from the outside in. Then the row has its place. */
function openAround(row: HTMLElement): void {
  const closed: HTMLElement[] = [];
  for (let around = row.parentElement; around; around = around.parentElement) {
    if (around instanceof HTMLDetailsElement && !around.open) closed.unshift(around.querySelector('summary')!);
    if (around.hidden) closed.unshift(around.previousElementSibling!.querySelector('button')!);
  }
  requestAnimationFrame(() => {
    for (const opener of closed) opener.click();
    requestAnimationFrame(() => row.scrollIntoView({ block: 'nearest' }));
  });
}
