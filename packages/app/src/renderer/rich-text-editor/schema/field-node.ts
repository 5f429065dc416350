/** A field among words: it shows its value at this moment, which can change without the words. */
import { Node } from '@tiptap/core';
import { Plugin } from '@tiptap/pm/state';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { matchPresentationField, presentationFieldText } from '@velmora/core/words/markdown/field-syntax';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { inner } from './nodes.ts';

const FIELD = 'data-vq-field';

/** In the meta of a transaction: the values of fields are others now. */
export const FIELDS_CHANGED = 'presentationFields';

export const fieldNode = (fields: () => FieldTexts) => {
  // Shared by the node views and the plugin: each view puts its draw function in and takes it out
  // when destroyed, and the plugin calls those that are there.
  const shown = new Set<() => void>();
  return Node.create({
    name: 'field',
    group: 'inline',
    inline: true,
    atom: true,
    addAttributes: () => ({ name: inner('') }),
    parseHTML: () => [{ tag: `span[${FIELD}]`, getAttrs: (element) => readField(element.getAttribute(FIELD)) }],
    renderHTML: ({ node }) => {
      const value = presentationFieldText(node.attrs.name, fields());
      return ['span', fieldAttributes(node.attrs.name, value), value];
    },
    renderText: ({ node }) => presentationFieldText(node.attrs.name, fields()),
    addNodeView:
      () =>
      ({ node }) => {
        const dom = document.createElement('span');
        // Not constant, since update may hand this element to a field of another name.
        let { name } = node.attrs;
        const draw = () => {
          const value = presentationFieldText(name, fields());
          dom.textContent = value;
          for (const [attribute, written] of Object.entries(fieldAttributes(name, value))) {
            dom.setAttribute(attribute, written);
          }
        };
        draw();
        shown.add(draw);
        return {
          dom,
          // Drawing changes the element behind the editor's back; ProseMirror would otherwise read
          // that as an edit.
          ignoreMutation: () => true,
          destroy: () => void shown.delete(draw),
          update: (next) => {
            // False makes ProseMirror build a new view. True keeps this element, redrawn here only
            // for another name; new values come through the plugin.
            if (next.type !== node.type) return false;
            if (next.attrs.name !== name) {
              ({ name } = next.attrs);
              draw();
            }
            return true;
          },
        };
      },
    addProseMirrorPlugins: () => [redrawnFields(shown)],
  });
};

function readField(name: string | null) {
  // The match must cover the whole source: if only "{{x}}" matched in a longer text, raw would
  // differ and the span would be no field.
  const source = `{{${name}}}`;
  return matchPresentationField(source)?.raw === source && { name };
}

function fieldAttributes(name: string, value: string): Record<string, string> {
  const { names, info } = text.fields;
  // The class is written even when blank, because draw reuses its element and must clear an
  // earlier "is-empty".
  return {
    [FIELD]: name,
    class: value ? '' : 'is-empty',
    'data-info-title': ownEntry<string>(names, name) ?? name,
    'data-info': info,
  };
}

function redrawnFields(shown: ReadonlySet<() => void>): Plugin<number> {
  const plugin: Plugin<number> = new Plugin<number>({
    state: {
      init: () => 0,
      // A count instead of a flag: if ordinary typing follows before the view updates, 0, 1, 1
      // still differs from 0, where a flag would be back at false.
      apply: (transaction, changes) => (transaction.getMeta(FIELDS_CHANGED) ? changes + 1 : changes),
    },
    view: () => ({
      update(view, before) {
        if (plugin.getState(view.state) !== plugin.getState(before)) for (const draw of shown) draw();
      },
    }),
  });
  return plugin;
}
