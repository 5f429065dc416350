/** What an object in space moves with: a model as a whole, one of its nodes, or a light. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { hasSpaceParent, isSpaceParentType, spaceParentLink } from '@velmora/core/objects/parents';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { NONE_OPTION } from '../../../kit/fields/select-field.tsx';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { useInspector } from '../frame/context.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useModelNodes } from './model-nodes.ts';

/** For one object. */
export function RelationsSection() {
  const { onEdit, onPreparePanelChange } = useInspector();
  const { relations, parent: words, parentNode } = text.inspector.space;
  const { id, parent, node, candidates } = useRowFact(({ objects: [object], slide }) => {
    // Both are needed: the object to be hung, and the slide whose other objects are tried as
    // parents.
    if (!object || !slide) return NOT_SHOWN;
    // Built once for each reading of the facts and shared by the checks of all candidates.
    const hierarchy = slideHierarchy(slide);
    // Tries the other object out as a parent: a copy of this object gets its id as parent, and
    // spaceParentLink judges the result. The slide itself stays untouched. The object itself and
    // types that can't be a parent drop out first; after that, no link or a refused one keeps the
    // candidate off the list.
    const holds = (other: (typeof slide.objects)[number]): boolean => {
      if (other.id === object.id || !isSpaceParentType(other.type)) return false;
      const link = spaceParentLink({ ...object, parent: other.id }, (each) => hierarchy.get(each));
      return link !== undefined && !('refused' in link);
    };
    // A parent counts only if hasSpaceParent agrees, otherwise it is null. The node is asked for
    // with "in", because not every type of object has that field.
    return {
      id: object.id,
      parent: hasSpaceParent(object) ? object.parent : null,
      node: 'parentNode' in object ? (object.parentNode as string | undefined) : undefined,
      candidates: slide.objects.filter(holds).map((other) => ({ value: other.id, label: objectDisplayName(other) })),
    };
  });
  // A hook has to run on every render, so it is called without a parent too. It gives an empty
  // list then, as it does for a parent that is no model or whose file is still being read, and the
  // node row stays away.
  const nodes = useModelNodes(parent ?? undefined);
  // Both selects end here, and each call states the whole link. Choosing another parent passes no
  // node, so the object hangs on that parent as a whole and keeps no node name of the former one.
  // Null as the parent lets it stand free, and an undefined node is left out of the operation.
  const hang = (on: string | null, onNode?: string) =>
    onEdit(({ id: slideId }) => ({
      type: 'reparentObjects',
      slideId,
      objectIds: [id],
      parent: on,
      ...(onNode !== undefined && { parentNode: onNode }),
    }));
  return (
    <InspectorSection title={relations} onPrepare={onPreparePanelChange}>
      <SelectRow<string>
        label={words.label}
        info={words.info}
        value={parent ?? NONE_OPTION}
        options={[
          { value: NONE_OPTION, label: words.none },
          ...candidates.map((candidate) => ({ ...candidate, authored: true })),
        ]}
        onChange={(chosen) => void hang(chosen === NONE_OPTION ? null : chosen)}
      />
      {parent !== null && nodes.length > 0 && (
        <NodeRow words={parentNode} nodes={nodes} node={node} onChoose={(chosen) => void hang(parent, chosen)} />
      )}
    </InspectorSection>
  );
}

interface NodeRowProps {
  readonly words: { readonly label: string; readonly info: string; readonly wholeModel: string };
  readonly nodes: readonly string[];
  /**
   * Undefined means the model as a whole, here and in what onChoose is given.
   */
  readonly node: string | undefined;
  readonly onChoose: (node: string | undefined) => void;
}

/** A node of a model, or the model as a whole. */
export function NodeRow({ words, nodes, node, onChoose }: NodeRowProps) {
  // A node the file doesn't list is still put first, so that the select has an option for its
  // current value. With the node "Wheel" and the nodes "Body" and "Door", the list becomes
  // "Wheel", "Body", "Door". The separator goes above whichever name comes first.
  const known = node === undefined || nodes.includes(node) ? nodes : [node, ...nodes];
  return (
    <SelectRow<string>
      label={words.label}
      info={words.info}
      value={node ?? NONE_OPTION}
      options={[
        { value: NONE_OPTION, label: words.wholeModel },
        ...known.map((name) => ({ value: name, label: name, authored: true, separated: name === known[0] })),
      ]}
      onChange={(chosen) => onChoose(chosen === NONE_OPTION ? undefined : chosen)}
    />
  );
}
