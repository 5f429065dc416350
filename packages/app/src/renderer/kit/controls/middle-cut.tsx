/**
 * A name that keeps its start and its end where it doesn't fit. Many of them are fitted together: first all widths are
 * read, then all texts written, so that a list of any length costs as many layouts as one name.
 */
import { useLayoutEffect, useRef } from 'react';
import type { MiddleCutNameProps } from '../control-props.ts';
import { ELLIPSIS, middleCutCuts, type MiddleCut, type MiddleCuts } from './middle-cuts.ts';

export function MiddleCutName({ name, className }: MiddleCutNameProps) {
  const box = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => {
    const [drawn, whole, ellipsis] = [...box.current!.children] as [HTMLElement, HTMLElement, HTMLElement];
    return keepFitted({ box: box.current!, drawn, whole, ellipsis, cuts: middleCutCuts(name) });
  }, [name]);
  const classes = 'scene-middle-cut author-words';
  return (
    <span ref={box} className={className ? `${classes} ${className}` : classes}>
      <span className="scene-middle-cut-drawn" aria-hidden="true" />
      <span className="scene-middle-cut-whole">{name}</span>
      <span className="scene-middle-cut-ellipsis" aria-hidden="true">
        {ELLIPSIS}
      </span>
    </span>
  );
}

interface FittedName {
  readonly box: HTMLElement;
  readonly drawn: HTMLElement;
  readonly whole: HTMLElement;
  readonly ellipsis: HTMLElement;
  readonly cuts: MiddleCuts;
}

/** One name on its way to the cut that fits. What is drawn can be wider than the sum of its parts. */
interface Fitting {
  readonly name: FittedName;
  readonly room: number;
  readonly width: (cut: MiddleCut) => number;
  cut: MiddleCut;
  /** A cut that keeps as many is too wide. */
  cap: number;
  floor: MiddleCut | null;
}

/** Words that run both ways are laid out in several pieces, and each is rounded to a part of a pixel. */
const ROUNDED = 0.5;

const names = new Map<Element, FittedName>();
const waiting = new Set<FittedName>();

let observer: ResizeObserver | undefined;

function keepFitted(name: FittedName): () => void {
  if (names.size === 0) document.fonts.addEventListener('loadingdone', fitAll);
  names.set(name.box, name);
  observer ??= new ResizeObserver((entries) => fit(entries.flatMap(({ target }) => names.get(target) ?? [])));
  observer.observe(name.box);
  if (waiting.size === 0) queueMicrotask(fitWaiting);
  waiting.add(name);
  return () => {
    waiting.delete(name);
    observer?.unobserve(name.box);
    if (names.get(name.box) === name) names.delete(name.box);
    if (names.size === 0) document.fonts.removeEventListener('loadingdone', fitAll);
  };
}

function fitWaiting(): void {
  const all = [...waiting];
  waiting.clear();
  fit(all);
}

const fitAll = () => fit([...names.values()]);

function fit(all: readonly FittedName[]): void {
  let open = all.map(firstFitting);
  while (open.length > 0) {
    for (const { name, cut } of open) name.drawn.textContent = cut.shown;
    const widths = open.map(({ name }) => name.drawn.getBoundingClientRect().width);
    open = open.filter((fitting, index) => corrects(fitting, widths[index]!));
  }
}

function firstFitting(name: FittedName): Fitting {
  const room = name.box.getBoundingClientRect().width + ROUNDED;
  const width = cutWidth(name);
  return { name, room, width, cut: name.cuts.longest((cut) => width(cut) <= room), cap: Infinity, floor: null };
}

/** Takes a better cut if there is one; false when the one that is drawn stays. */
function corrects(fitting: Fitting, drawn: number): boolean {
  const { cut, room, width, name, cap } = fitting;
  if (drawn > room) {
    if (cut.kept === 0) return false;
    fitting.cap = cut.kept;
    if (fitting.floor && fitting.floor.kept >= cut.kept) fitting.floor = null;
    fitting.cut = fitting.floor ?? name.cuts.longest((each) => width(each) <= room, cut.kept);
    return true;
  }
  fitting.floor = cut;
  if (!cut.parts) return false;
  const next = name.cuts.longer(cut);
  if (!next.parts || next.kept >= cap || width(next) + drawn - width(cut) > room) return false;
  fitting.cut = next;
  return true;
}

/** The width of a cut, from the name as it is laid out whole. */
function cutWidth({ whole, ellipsis }: FittedName): (cut: MiddleCut) => number {
  const text = whole.firstChild;
  const range = document.createRange();
  const measured = (from: number, to: number) => {
    if (!text || from === to) return 0;
    range.setStart(text, from);
    range.setEnd(text, to);
    // What follows in reading may stand apart: "(Q4)" left of Arabic words.
    return Array.from(range.getClientRects()).reduce((sum, piece) => sum + piece.width, 0);
  };
  const ellipsisWidth = ellipsis.getBoundingClientRect().width;
  return ({ parts }) => {
    const length = text?.textContent?.length ?? 0;
    if (!parts) return measured(0, length);
    return measured(0, parts.start.length) + ellipsisWidth + measured(length - parts.end.length, length);
  };
}
