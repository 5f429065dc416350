/**
 * Drawings that were copied out of a web page. HTML needs no namespaces and browsers leave them out there, but a file
 * without them is no drawing: it shows nothing.
 */
import { xmlPieces } from './xml-pieces.ts';

const KNOWN = new Map([
  ['', 'http://www.w3.org/2000/svg'],
  ['xlink', 'http://www.w3.org/1999/xlink'],
]);

/** Nothing for a drawing that lacks none, and for what is no XML. */
export function withSvgNamespaces(bytes: Uint8Array): Uint8Array | undefined {
  // The one name for a character that pages write and XML doesn't know.
  const given = new TextDecoder().decode(bytes);
  const text = given.includes('<!ENTITY') ? given : given.replaceAll('&nbsp;', '&#160;');
  const [used, declared] = [new Set<string>(), new Set(['xml', 'xmlns'])];
  let nameEnd = 0;
  try {
    for (const piece of xmlPieces(text)) {
      if (piece.kind !== 'start') continue;
      nameEnd ||= piece.start + 1 + piece.name.length;
      used.add(prefixOf(piece.name));
      for (const { name } of piece.attributes) {
        if (name === 'xmlns') declared.add('');
        else if (name.startsWith('xmlns:')) declared.add(name.slice('xmlns:'.length));
        else if (name.includes(':')) used.add(prefixOf(name));
      }
    }
  } catch {
    return undefined;
  }
  const missing = [...used].filter((prefix) => !declared.has(prefix));
  if (missing.length === 0 && text === given) return undefined;
  const declarations = missing.map((prefix) => {
    // What other programs note in their own words isn't drawn, whatever its namespace is.
    return ` xmlns${prefix && `:${prefix}`}="${KNOWN.get(prefix) ?? `urn:${prefix}`}"`;
  });
  return new TextEncoder().encode(text.slice(0, nameEnd) + declarations.join('') + text.slice(nameEnd));
}

const prefixOf = (name: string): string => (name.includes(':') ? name.slice(0, name.indexOf(':')) : '');
