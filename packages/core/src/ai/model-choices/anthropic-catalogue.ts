/** Anthropic's models, from its own list of them. */
import { isRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { ANTHROPIC_LINES } from './model-lines.ts';
import type { ModelCatalogue, TextModel } from './models.ts';
import { EFFORT_LEVELS } from './role-choices.ts';
import { versionAt } from './versions.ts';

/** @param pages the list as the provider answers with it */
export function anthropicCatalogue(pages: readonly PlainRecord[]): ModelCatalogue {
  // A page whose data isn't a list adds nothing, and an entry that can't be offered becomes an
  // empty list, which flatMap drops.
  return { text: pages.flatMap(({ data }) => (Array.isArray(data) ? data.flatMap(textModel) : [])), image: [] };
}

function textModel(entry: unknown): readonly TextModel[] {
  if (!isRecord(entry)) return [];
  const { id, display_name: label, line, lifecycle, created_at: created } = entry;
  const tier = typeof line === 'string' ? ownEntry(ANTHROPIC_LINES, line) : undefined;
  if (typeof id !== 'string' || typeof label !== 'string' || !tier || lifecycle === 'retired') return [];
  const words = label.split(' ');
  // The label's last word is tried first, then the id without its prefix. “Claude Haiku” ends in
  // no version, so claude-haiku-4-5-20251001 is cut to 4-5-20251001, which gives [4, 5]. Only a
  // version found in the label is later cut off to make the line.
  const named = versionAt(words.at(-1)!);
  const version = named ?? versionAt(id.replace(/^claude-[a-z]+-/, ''));
  if (!version) return [];
  // An unreadable date becomes NaN and is then left out, since newestFirst subtracts these numbers
  // and could not sort with NaN.
  const released = typeof created === 'string' ? Date.parse(created) : Number.NaN;
  const can = capabilitiesOf(entry.capabilities);
  return [
    {
      provider: 'anthropic',
      model: id,
      label,
      line: named ? words.slice(0, -1).join(' ') : label,
      tier,
      version,
      preview: false,
      ...(!Number.isNaN(released) && { released }),
      ...(lifecycle === 'deprecated' && { retiring: true }),
      levels: EFFORT_LEVELS.filter((level) => can('effort', level)),
      agent: can('image_input') && can('thinking', 'types', 'adaptive'),
    },
  ];
}

/** Whether something is marked as supported, at any depth. */
const capabilitiesOf =
  (capabilities: unknown) =>
  (...path: readonly string[]): boolean => {
    let found = capabilities;
    // A missing step turns the value into undefined and it stays so, so an unknown capability
    // counts as unsupported instead of throwing.
    for (const key of path) found = isRecord(found) ? ownEntry(found, key) : undefined;
    return isRecord(found) && found.supported === true;
  };
