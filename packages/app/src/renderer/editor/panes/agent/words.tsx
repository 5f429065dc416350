/** What the agent says, with the little Markdown that models can't leave. */
import { text } from '@velmora/core/interface/text/current-text';
import { Fragment, type ReactNode } from 'react';
import { useMenus } from '../../../kit/controls/menu-service.ts';

/**
 * Draws the agent's text with a small part of Markdown: lists, a heading, bold, emphasis and code.
 * The text is cut into paragraphs at blank lines, Paragraph decides on the shape from its lines,
 * and agentInlineMarks handles the marks within a line. What fits no pattern stays as it was
 * written. The line patterns have no g flag, so test() keeps no position from one line to the
 * next.
 */
const BULLET = /^\s*[-*•]\s+/;
/**
 * The space after the dot is required, so a line starting with "3.5 million" is no list item.
 */
const NUMBER = /^\s*\d+[.)]\s+/;
const HEADING = /^#{1,6}\s+(?=\S)/;
/**
 * Bold is tried before the single star, or its stars would be misread. An underscore within a word
 * is no mark, which leaves snake_case_name whole. matchAll needs the g flag.
 */
const MARKS =
  /\*\*(?<bold>[^*]+)\*\*|`(?<code>[^`]+)`|\*(?<starred>[^*\s][^*]*)\*|(?<!\w)_(?<lined>[^_\s][^_]*)_(?!\w)/g;

export function AgentWords({ text: said }: { readonly text: string }) {
  const menus = useMenus();
  return (
    <div
      className="agent-words author-words"
      onContextMenu={(event) => {
        event.preventDefault();
        const place = { x: event.clientX, y: event.clientY };
        // A null means that nothing was chosen. The copy is the text as the agent wrote it, marks
        // included.
        const copy = (id: string | null) => id !== null && void navigator.clipboard.writeText(said.trim());
        void menus.menu([{ id: 'copy', label: text.agent.view.copy }], place, copy);
      }}
    >
      {said
        .trim()
        .split(/\n{2,}/)
        .map((paragraph, index) => (
          <Paragraph key={index} lines={paragraph.split('\n')} />
        ))}
    </div>
  );
}

function Paragraph({ lines }: { readonly lines: readonly string[] }) {
  const items = (marker: RegExp) =>
    lines.map((line, index) => <li key={index}>{agentInlineMarks(line.replace(marker, ''))}</li>);
  // One line without a marker is enough to make the whole paragraph plain lines with breaks
  // between them.
  if (lines.every((line) => BULLET.test(line))) return <ul>{items(BULLET)}</ul>;
  // The first line also gives the number to start from: a list cut off before "3. Costs" goes on
  // at 3, not at 1.
  const [first = ''] = lines;
  // Blank lines between the items make a list of each.
  if (lines.every((line) => NUMBER.test(line))) return <ol start={Number.parseInt(first, 10)}>{items(NUMBER)}</ol>;
  // A heading with lines right below it isn't recognised and keeps its signs.
  if (lines.length === 1 && HEADING.test(first)) {
    return (
      <p>
        <b>{first.replace(HEADING, '')}</b>
      </p>
    );
  }
  return (
    <p>
      {lines.map((line, index) => (
        <Fragment key={index}>
          {index > 0 && <br />}
          {agentInlineMarks(line)}
        </Fragment>
      ))}
    </p>
  );
}

/**
 * Takes the plain text before each match, then the match as an element, and the rest at the end.
 * "a **b** c" gives "a ", a bold "b" and " c".
 */
function agentInlineMarks(line: string): readonly ReactNode[] {
  const parts: ReactNode[] = [];
  let end = 0;
  for (const match of line.matchAll(MARKS)) {
    const { bold, code, starred, lined } = match.groups!;
    parts.push(line.slice(end, match.index));
    // Each match ends further on than the one before, so this position also serves as a unique
    // key.
    end = match.index + match[0].length;
    if (bold !== undefined) parts.push(<b key={end}>{bold}</b>);
    else if (code !== undefined) parts.push(<code key={end}>{code}</code>);
    else parts.push(<em key={end}>{starred ?? lined}</em>);
  }
  // A mark at the start or end of the line, or two side by side, leave empty strings, which are
  // dropped here.
  return [...parts, line.slice(end)].filter((part) => part !== '');
}
