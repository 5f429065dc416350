/*
 * Puts small pieces of HTML into the page and checks which element describes a place, what its
 * record says and why a control can't be used. The markup has to be in the document, since active
 * options are looked up there by id.
 */
import { inputRow } from '@velmora/core/interface/text/entry-shapes';
import { afterEach, expect, test } from 'vitest';
import { controlReason, infoElementAt, infoFor, sameInfo } from './info-record.ts';
import { encodeInfoRows } from './info-rows.ts';

const page = document.body;
afterEach(() => page.replaceChildren());

/**
 * Replaces the whole body, so an element from an earlier call is detached afterwards. The markup
 * must contain the id "it", or the result is null in spite of its type.
 */
const at = (html: string) => {
  page.innerHTML = html;
  return page.querySelector('#it')!;
};

// Only the listed fields are compared. In the first two cases the button has no data-info, so the
// text comes from the row even where the title is the button's own.
test.each([
  [
    'a button whose label is its title leaves the heading to its row',
    '<div data-info="Row." data-info-title="Row"><button id="it" data-info-title="Solid">Solid</button></div>',
    { title: 'Row', text: 'Row.' },
  ],
  [
    'an icon keeps its own title',
    '<div data-info="Row." data-info-title="Row"><button id="it" data-info-title="Left"></button></div>',
    { title: 'Left', text: 'Row.' },
  ],
  [
    'an author’s name is marked as such',
    '<button id="it" data-info="Opens it." data-info-title="Ana" data-info-authored></button>',
    { title: 'Ana', authored: true },
  ],
])('%s', (_, html, expected) => expect(infoFor(at(html))).toMatchObject(expected));

test('help for the focus shows only with the focus', () => {
  // The list has no data-info of its own: with the focus it is its own holder, without it the div
  // around it is.
  const element = at('<div data-info="List."><ul id="it" tabindex="0" data-info-focus="Move with arrows."></ul></div>');
  expect(infoFor(element, true)?.text).toBe('Move with arrows.');
  expect(infoFor(element)?.text).toBe('List.');
});

test('the active option describes its list, and nothing does behind a dialog', () => {
  const list = at('<ul id="it" aria-activedescendant="one"><li id="one" data-info="First.">1</li></ul>');
  expect(infoElementAt(list, true)?.id).toBe('one');
  expect(infoElementAt(list)).toBe(null);
  expect(infoElementAt(at('<div inert><button id="it" data-info="Hidden."></button></div>'))).toBe(null);
});

test('what stands in a shadow root is described around it', () => {
  const host = at('<div id="canvas" data-info="Drag to move."><div id="it"></div></div>');
  const object = host.attachShadow({ mode: 'open' }).appendChild(document.createElement('p'));
  // A search with closest ends at the shadow root, so it starts again from the host and finds the
  // canvas around that.
  expect(infoElementAt(object)?.id).toBe('canvas');
});

// In order: a usable button has no reason, a disabled fieldset also disables what is inside, a
// refusal goes before a reason, an invalid field skips the refusal, and one disabled option is
// enough for a select to give its reason.
test.each([
  ['<button id="it" data-info-reason="Why."></button>', null],
  ['<fieldset disabled data-info-reason="Why."><button id="it"></button></fieldset>', 'Why.'],
  ['<button id="it" disabled data-info-reason="Why." data-info-refusal="Refused."></button>', 'Refused.'],
  ['<input id="it" aria-invalid="true" data-info-reason="Why." data-info-refusal="Refused.">', 'Why.'],
  ['<select id="it" data-info-reason="Why."><option disabled>A</option></select>', 'Why.'],
])('the reason of %s is %s', (html, expected) => expect(controlReason(at(html))).toBe(expected));

test('the same help is the same, down to its rows', () => {
  const keys = encodeInfoRows([inputRow('Drag', 'Move')], undefined, [inputRow(['shift', 'drag'], 'Turn')])!;
  const element = at('<button id="it" data-info="Help."></button>');
  element.setAttribute('data-info-keys', keys);
  const info = infoFor(element);
  expect(info?.rows.map(({ effect }) => effect)).toEqual(['Move', 'Turn']);
  // The two records are separate objects, and their rows are compared by identity. They match
  // because the same attribute text gives the same parsed rows from the cache.
  expect(sameInfo(info, infoFor(element))).toBe(true);
  expect(sameInfo(info, null)).toBe(false);
});
