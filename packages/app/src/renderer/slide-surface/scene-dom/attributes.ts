/**
 * Brings the attributes of a live element from what markup said before to what it says now. Declarations and classes
 * change one by one: what other code set on the element stays, as long as the markup never speaks of it.
 */
import type { PlacedChange } from '@velmora/core/markup/types';
import { allowedDeclaration } from '../sanitize/clean.ts';
import { styleDeclarations } from '../sanitize/scan.ts';
import { forgetPicture, setDecodedPicture } from './decoded-pictures.ts';

/** @param before @param next elements from cleaned markup */
export function changeAttributes(live: Element, before: Element, next: Element): void {
  for (const name of before.getAttributeNames()) {
    if (!next.hasAttribute(name)) changeAttribute(live, name, before.getAttribute(name), null);
  }
  for (const name of next.getAttributeNames()) {
    const [was, is] = [before.getAttribute(name), next.getAttribute(name)];
    if (was !== is) changeAttribute(live, name, was, is);
  }
}

/**
 * The same for start tags that were only read, not parsed. False when something differs in them that has to be cleaned
 * first: then nothing was changed.
 */
export function changeOpening(
  live: Element,
  before: ReadonlyMap<string, string>,
  next: ReadonlyMap<string, string>,
): boolean {
  const names = [...new Set([...before.keys(), ...next.keys()])].filter((name) => before.get(name) !== next.get(name));
  if (!names.every((name) => name === 'style' || /^data-[a-z\d-]+$/.test(name))) return false;
  for (const name of names) {
    const is = next.get(name);
    if (name !== 'style') changeAttribute(live, name, null, is ?? null);
    else changeStyle(live, before.get(name) ?? '', is ?? '', allowedDeclaration);
  }
  return true;
}

function changeAttribute(live: Element, name: string, before: string | null, next: string | null): void {
  if (name === 'style') changeStyle(live, before ?? '', next ?? '');
  else if (name === 'class') changeClasses(live, before ?? '', next ?? '');
  else if (next === null) {
    if (isPicture(live, name)) forgetPicture(live);
    live.removeAttribute(name);
  } else if (isPicture(live, name)) setDecodedPicture(live, name, next);
  else live.setAttribute(name, next);
}

function isPicture({ localName }: Element, name: string): name is 'src' | 'href' {
  return localName === 'img' ? name === 'src' : localName === 'feImage' && name === 'href';
}

function changeClasses(live: Element, before: string, next: string): void {
  const [was, is] = [before, next].map((list) => new Set(list.split(/\s+/).filter(Boolean)));
  live.classList.remove(...[...was!].filter((name) => !is!.has(name)));
  live.classList.add(...[...is!].filter((name) => !was!.has(name)));
}

function changeStyle(
  live: Element,
  before: string,
  next: string,
  allows: typeof allowedDeclaration = () => true,
): void {
  const was = new Map(styleDeclarations(before));
  const is = new Map(styleDeclarations(next));
  const { style } = live as HTMLElement | SVGElement;
  for (const name of was.keys()) if (!is.has(name)) style.removeProperty(name);
  for (const [name, value] of is) {
    if (was.get(name) !== value && allows(name, value)) style.setProperty(name, value);
  }
  if (is.size === 0 && style.length === 0) live.removeAttribute('style');
}

/** An object only moved: what changed comes along, as numbers that this page has written itself. */
export function placeElement(live: Element, { attributes, declarations }: PlacedChange): void {
  for (const [name, value] of attributes) {
    if (value === undefined) live.removeAttribute(name);
    else live.setAttribute(name, value);
  }
  const { style } = live as HTMLElement;
  for (const [name, value] of declarations) {
    if (value === undefined) style.removeProperty(name);
    else style.setProperty(name, value);
  }
}
