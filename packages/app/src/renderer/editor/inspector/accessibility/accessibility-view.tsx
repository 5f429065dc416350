/**
 * The accessibility check, in place of the inspector's tabs: what some people can't read or see, one entry for each
 * object. The entry of the selected object is open and holds what mends it.
 */
import './accessibility.css';
import { text } from '@velmora/core/interface/text/current-text';
import {
  ACCESSIBILITY_KINDS,
  type AccessibilityFinding,
  accessibilityFindings,
} from '@velmora/core/scene/advice/accessibility-findings';
import { X } from 'lucide';
import { type KeyboardEvent, useEffect, useMemo, useRef, useState } from 'react';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { FIELD_SCOPE } from '../../../kit/fields/field-order.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { InspectorContextProvider } from '../frame/context-provider.tsx';
import { FindingEntry } from './finding-entry.tsx';

export function AccessibilityView() {
  // The open finding is picked out of this same array, and the entries compare it by identity, so
  // both must come from one call of useFindings.
  const findings = useFindings();
  // No findings can also mean that no render has reported its issues yet, so the message that
  // nothing is wrong waits for surfaceRender.
  const isChecked = useRuntime(({ surfaceRender }) => surfaceRender !== null);
  const { open, choose } = useOpenFinding(findings);
  const list = useRef<HTMLDivElement>(null);
  useKeptFocus(list);
  useAwaitedKeys(list);
  const { title, close, empty, kinds } = text.accessibility;
  return (
    <section className="scene-inspector" aria-label={title}>
      <header className="scene-inspector-head">
        <h2>{title}</h2>
        <IconButton
          icon={X}
          label={close.label}
          info={close.info}
          onClick={() => {
            canvasSlot('viewport')?.takeKeys(); // this button goes
            setEditorUi({ inspectorMode: 'selection' });
          }}
        />
      </header>
      <div
        ref={list}
        tabIndex={-1}
        className="scene-inspector-body scene-findings"
        {...{ [FIELD_SCOPE]: '' }}
        onKeyDown={moveAmongFindings}
      >
        {isChecked && findings.length === 0 && <p className="scene-findings-empty">{empty}</p>}
        <InspectorContextProvider>
          {ACCESSIBILITY_KINDS.map((kind) => {
            // Sections follow the order of ACCESSIBILITY_KINDS, and a kind without findings gets
            // no heading.
            const found = findings.filter((each) => each.kind === kind);
            if (found.length === 0) return null;
            const { label, info } = kinds[kind];
            return (
              <section key={kind} aria-label={label}>
                <h3 data-info-title={label} data-info={info}>
                  {label}
                </h3>
                {found.map((finding) => (
                  <FindingEntry
                    key={keyOf(finding)}
                    finding={finding}
                    open={finding === open}
                    onReveal={() => choose(keyOf(finding))}
                  />
                ))}
              </section>
            );
          })}
        </InspectorContextProvider>
      </div>
    </section>
  );
}

/** A finding stays the same one while its contrast changes. */
const keyOf = ({ kind, slideId, objectId }: AccessibilityFinding): string => `${kind}:${slideId}:${objectId}`;

function useFindings(): readonly AccessibilityFinding[] {
  const issues = useRuntime(({ surfaceRender }) => surfaceRender?.projection.issues);
  const slides = useRuntime(({ snapshot }) => snapshot?.document.presentation.slides);
  return useMemo(() => accessibilityFindings(issues ?? [], slides ?? []), [issues, slides]);
}

/** An object can have several findings: of these the one that was chosen is open, or else the first. */
function useOpenFinding(findings: readonly AccessibilityFinding[]) {
  const selection = useRuntime(({ snapshot }) => snapshot?.document.selection);
  const [chosen, choose] = useState<string | null>(null);
  // Two names are enough to tell one selected object from several: with two or more, another is
  // set and no entry opens. With nothing selected, selected is undefined and matches no finding.
  const [selected, another] = selection?.objectIds ?? [];
  const ofSelected = findings.filter(({ slideId, objectId }) => {
    return another === undefined && objectId === selected && slideId === selection?.activeSlideId;
  });
  // The chosen key outlives a change of selection. It then matches none of the new object's
  // findings, and the first of them opens instead.
  return { open: ofSelected.find((each) => keyOf(each) === chosen) ?? ofSelected[0], choose };
}

const ENTRIES = '.scene-finding-name';

interface FindingList {
  readonly current: HTMLElement | null;
}

/**
 * Moves the keyboard into the check once after checkAwaitsKeys was set. The flag is taken back at
 * once, so that later renders don't pull the focus here again. Without entries the list itself
 * gets it, which its tabIndex of -1 allows.
 */
function useAwaitedKeys(list: FindingList): void {
  const isAwaited = useEditorUi((ui) => ui.checkAwaitsKeys);
  useEffect(() => {
    if (!isAwaited) return;
    setEditorUi({ checkAwaitsKeys: false });
    (list.current?.querySelector<HTMLElement>(ENTRIES) ?? list.current)?.focus();
  }, [list, isAwaited]);
}

/** When the entry that has the keyboard is mended and gone, the next one gets it. */
function useKeptFocus(list: FindingList): void {
  // The position of the entry that holds the focus, or -1. It's a ref because it changes with each
  // move of the focus and nothing drawn depends on it.
  const place = useRef(-1);
  useEffect(() => {
    const { current } = list;
    const follow = () => {
      // Looks for the enclosing entry, so that a field inside an open entry counts as that entry
      // too.
      const entry = document.activeElement?.closest('.scene-finding')?.querySelector(ENTRIES);
      place.current = entry ? [...current!.querySelectorAll(ENTRIES)].indexOf(entry) : -1;
    };
    // The removal of a focused element raises no focusin in the list, so place still tells the old
    // position after the entry is gone.
    current?.addEventListener('focusin', follow);
    return () => current?.removeEventListener('focusin', follow);
  }, [list]);
  // Runs after every render, since any of them may have removed the entry. The browser makes the
  // body active when the focused element disappears; if something else is active, the focus is
  // left alone. Of three entries, when the last goes, place is 2 and the smaller of 2 and 1 picks
  // the new last one. When none is left, the index is -1, nothing is found and the list gets the
  // focus.
  useEffect(() => {
    if (place.current < 0 || document.activeElement !== document.body) return;
    const entries = list.current?.querySelectorAll<HTMLElement>(ENTRIES) ?? [];
    (entries[Math.min(place.current, entries.length - 1)] ?? list.current)?.focus();
  });
}

function moveAmongFindings(event: KeyboardEvent<HTMLElement>): void {
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  // Arrow keys inside the fields of an open entry keep their own meaning: only the list itself and
  // the entries' buttons move the focus.
  const isAtEntry = event.target === event.currentTarget || (event.target as Element).matches(ENTRIES);
  if (step === undefined || !isAtEntry) return;
  const entries = [...event.currentTarget.querySelectorAll<HTMLElement>(ENTRIES)];
  // From the list itself indexOf gives -1, so ArrowDown leads to entry 0 and ArrowUp to -2, which
  // is none. There is no wrapping at either end, but the key is still taken there, so that the
  // list doesn't scroll instead.
  entries[entries.indexOf(event.target as HTMLElement) + step]?.focus();
  takeKey(event);
  event.preventDefault();
}
