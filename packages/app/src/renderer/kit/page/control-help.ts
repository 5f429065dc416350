/**
 * Gives assistive technology the help that the info view shows: each control gets a description made of its help
 * attributes. A description that the page set itself stays.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { FOCUSABLE } from '../focus/elements.ts';
import { controlReason } from '../help/info-record.ts';
import { infoRows } from '../help/info-rows.ts';
import { rowsSentence } from '../help/key-caps.ts';
import { afterPaint } from './after-paint.ts';

const HOLDER = '[data-info]';

/** Buttons that stand beside the first control of a row and are reached without it. */
const BESIDE = '.scene-segmented > button, .scene-stepper > button';

const OF_THE_HOLDER = ['data-info', 'data-info-keys'];

const OF_THE_CONTROL = [
  'disabled',
  'aria-disabled',
  'aria-invalid',
  'data-info-reason',
  'data-info-refusal',
  'data-info-more-keys',
];

export function installControlHelp(root: Element): () => void {
  for (const holder of holdersAt(root)) describe(holder);
  let changes: MutationRecord[] = [];
  let callOff: (() => void) | undefined;
  const lookAgain = (): void => {
    callOff = undefined;
    // Only what lies around a change is looked at: the page may hold thousands of controls.
    const holders = new Set(changes.flatMap(concerned));
    changes = [];
    for (const holder of holders) if (holder.isConnected) describe(holder);
  };
  // What is seen comes first. It also changes in several turns before it is painted.
  const observer = new MutationObserver((more) => {
    changes.push(...more);
    callOff ??= afterPaint(lookAgain);
  });
  const attributeFilter = [...OF_THE_HOLDER, ...OF_THE_CONTROL];
  observer.observe(root, { subtree: true, childList: true, attributes: true, attributeFilter });
  return () => {
    observer.disconnect();
    callOff?.();
  };
}

function concerned({ type, target, attributeName, addedNodes }: MutationRecord): readonly Element[] {
  if (!(target instanceof Element)) return [];
  if (type === 'childList') {
    const added = [...addedNodes].filter((node) => node instanceof Element);
    return [target.closest(HOLDER), ...added.flatMap(holdersAt)].filter((holder) => holder !== null);
  }
  if (OF_THE_HOLDER.includes(attributeName ?? '')) return [target];
  const above = target.parentElement?.closest(HOLDER);
  return above ? [above, ...holdersAt(target)] : holdersAt(target);
}

function holdersAt(element: Element): readonly Element[] {
  const below = [...element.querySelectorAll(HOLDER)];
  return element.matches(HOLDER) ? [element, ...below] : below;
}

function describe(holder: Element): void {
  const first = holder.matches(FOCUSABLE) ? holder : holder.querySelector(FOCUSABLE);
  if (!first) return;
  const others = first === holder ? [] : holder.querySelectorAll(BESIDE);
  for (const control of new Set([first, ...others])) {
    if (!(control instanceof HTMLElement)) continue;
    const nearest = control.closest(HOLDER);
    if (nearest === holder || !nearest || nearest.contains(holder)) {
      write(control, description(holder, control, control === first ? holder : control));
    }
  }
}

function description(holder: Element, control: Element, reasonFrom: Element): string {
  const help = holder.getAttribute('data-info')?.trim();
  if (!help) return '';
  const reason = controlReason(reasonFrom);
  const rows = reason ? '' : rowsSentence(infoRows(holder, control));
  const said = [reason ?? '', help, rows].filter((sentence) => sentence !== '');
  return text.notices.sentences(said);
}

function write(control: HTMLElement, described: string): void {
  const now = control.ariaDescription;
  const isOurs = now !== null && now === control.dataset['controlHelpDescription'];
  if (described === '') {
    if (isOurs) control.ariaDescription = null;
    delete control.dataset['controlHelpDescription'];
  } else if (now === null || isOurs) {
    control.ariaDescription = described;
    control.dataset['controlHelpDescription'] = described;
  }
}
