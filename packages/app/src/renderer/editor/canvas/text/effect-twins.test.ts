/*
 * Changes the open words as an editor would and checks the inert copy that TextEffectTwins keeps
 * in front of their object in the tree. The object is looked up anew with each change, so a
 * replaced element is followed too. Changes reach the copy through a mutation observer, so each
 * look at it first waits for a microtask.
 */
import { expect, onTestFinished, test } from 'vitest';
import { TextEffectTwins } from './effect-twins.ts';

const OBJECT = `<div data-vq-object="a"><div class="vq-scene-text-content" data-vq-edited-words style="filter:blur(2px)">
  <div contenteditable="true"><p>One</p><p>Two</p><p>Three</p></div>
</div></div>`;

/** Words that are open, and what is painted beneath them. */
function opened() {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'open' });
  root.innerHTML = `<section><p>before</p>${OBJECT}</section>`;
  document.body.append(host);
  const object = root.querySelector<HTMLElement>('[data-vq-object]')!;
  // The copy comes first in the tree, so this finds the object only as long as the copy lacks its
  // attribute.
  const twins = new TextEffectTwins(root, () => root.querySelector<HTMLElement>('[data-vq-object]') ?? undefined);
  onTestFinished(() => {
    twins.end();
    host.remove();
  });
  const twin = async () => {
    await Promise.resolve();
    return root.querySelector<HTMLElement>('[inert]');
  };
  return { root, object, twins, twin, editor: object.querySelector<HTMLElement>('[contenteditable]')! };
}

test('a copy follows what is typed, and leaves alone what stays', async () => {
  const { object, editor, twin } = opened();
  const [first, second, third] = [...editor.children] as [HTMLElement, HTMLElement, HTMLElement];
  const copies = [...(await twin())!.querySelectorAll('p')];
  first.firstChild!.nodeValue = 'Once';
  second.remove();
  // The order is now Three, One, Two, and all these changes arrive in one batch.
  third.after(first, second); // an editor puts paragraphs in another order, and takes up one that it had dropped
  second.innerHTML = '<em>2</em>';
  third.className = 'note';
  editor.contentEditable = 'false';
  const copy = (await twin())!;
  const inner = copy.querySelector('.vq-scene-text-content>div')!;
  expect(inner.innerHTML.trim()).toBe('<p class="note">Three</p><p>Once</p><p><em>2</em></p>');
  expect(inner.hasAttribute('contenteditable')).toBe(false);
  // The very same nodes, moved rather than made anew.
  expect([...inner.children].slice(0, 2)).toEqual([copies[2], copies[0]]);
  expect(copy.nextSibling).toBe(object);
});

test('there is a copy only as long as a filter paints the words, in whatever element they stand by then', async () => {
  const { root, object, editor, twin, twins } = opened();
  const words = editor.parentElement!;
  const filterNow = () => getComputedStyle(words).filter;
  // While the copy stands, an important rule turns the filter off on the original. The decision
  // reads the inline style, which still says blur.
  expect([(await twin()) !== null, filterNow()]).toEqual([true, 'none']);
  words.style.filter = '';
  expect(await twin()).toBeNull();

  const layer = document.createElement('div');
  layer.style.filter = 'drop-shadow(0 0 2px #000)';
  // A shallow clone keeps the attribute by which the object is found, but not its children.
  const next = object.cloneNode() as HTMLElement;
  object.replaceWith(next);
  next.append(layer);
  // The filter is now on an element between the words and their object, so it is found on the way
  // up.
  layer.append(words);
  expect((await twin())!.textContent).toBe(next.textContent);
  // This lands between copy and object, which only the observed parent can tell.
  root.querySelector('section')!.insertBefore(document.createElement('hr'), next);
  expect((await twin())!.nextSibling).toBe(next);
  // With the style sheet gone too, the layer's own filter shows again.
  twins.end();
  expect([await twin(), getComputedStyle(layer).filter]).toEqual([null, 'drop-shadow(rgb(0, 0, 0) 0px 0px 2px)']);
});
