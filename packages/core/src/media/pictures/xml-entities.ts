/**
 * XML may give names to pieces of text and write `&name;` for them. Drawing programs do so for addresses, old ones for
 * styles too.
 */
const DECLARATION = /<!ENTITY\s+([^\s"'%]+)\s+(?:"([^"]*)"|'([^']*)')/g;
/** Such a text brings elements along, or stands for more names: that can grow without end. */
const SPEAKING = /[<&%]/;
/** In characters. */
const MOST_ADDED = 2 ** 24;

/** The text with all such names replaced. Fails where they stand for more than plain words. */
export function withEntities(xml: string): string {
  const declared = xml.split('<!ENTITY').length - 1;
  if (declared === 0) return xml;
  const texts = new Map<string, string>();
  for (const [, name = '', double, single = ''] of xml.matchAll(DECLARATION)) {
    const text = double ?? single;
    if (SPEAKING.test(text)) throw new Error(`The entity ${name} stands for more than words`);
    texts.set(name, text.replaceAll('"', '&quot;').replaceAll("'", '&apos;'));
  }
  if (texts.size !== declared) throw new Error('Nobody can tell what the entities stand for');

  let room = MOST_ADDED;
  return xml.replace(/&([^\s&;#]+);/g, (reference, name: string) => {
    const text = texts.get(name);
    room -= text?.length ?? 0;
    if (room < 0) throw new Error('The entities stand for too much text');
    return text ?? reference;
  });
}
