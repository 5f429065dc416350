/**
 * Writes values to call the sentences of the interface with, for the checks of translations:
 * `node packages/core/scripts/make-sample-values.mjs`, after functions of the English catalogue have come or changed.
 *
 * What a function takes, and the words that it tells apart ("skipped", "gone"), are read off the English source.
 */
import { readFileSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseSync } from 'rolldown/utils';

/** @typedef {any} Node */
/** @typedef {{ path: string, program: Node, source: string }} Module */

const interfaceText = fileURLToPath(new URL('../src/interface/text', import.meta.url));

/** @type {Map<string, Module>} */
const modules = new Map();

/** @param {string} path */
function readModule(path) {
  let module = modules.get(path);
  if (!module) {
    const source = readFileSync(path, 'utf8');
    modules.set(path, (module = { path, source, program: parseSync(path, source).program }));
  }
  return module;
}

const english = join(interfaceText, 'en');
const files = readdirSync(english, { recursive: true })
  .map((file) => join(english, String(file)))
  .filter(
    (file) => file.endsWith('.ts') && !/(phrases|casing|platform-words|interface-messages)\.ts$|\.test\.ts$/.test(file),
  )
  .sort();

/** @type {Map<string, string>} */
const samples = new Map();
for (const file of files) {
  const module = readModule(file);
  const section = module.program.body
    .map((/** @type {Node} */ node) => node.declaration)
    .find((/** @type {Node} */ node) => node?.type === 'FunctionDeclaration' && node.id.name.endsWith('Text'));
  const inInspector = /inspector\/(?!merge)/.test(file);
  readEntries(section.body.body.at(-1).argument, inInspector ? ['inspector'] : [], module, section.body.body);
}
// Those of the standard menu words have their types elsewhere.
for (const path of ['keys.standard.undoNamed', 'keys.standard.redoNamed', 'menus.undoNamed', 'menus.redoNamed']) {
  samples.set(path, "[['‹step›']]");
}

/**
 * @param {Node} node @param {string[]} path @param {Module} module
 * @param {Node[]} around the statements of the section, where some functions have names
 */
function readEntries(node, path, module, around) {
  if (node?.type === 'ObjectExpression') {
    for (const property of node.properties) {
      if (property.type === 'Property') {
        readEntries(property.value, [...path, property.key.name ?? property.key.value], module, around);
      }
    }
    return;
  }
  const made =
    node?.type === 'Identifier' ? (declared(node.name, around) ?? resolveName(node.name, module)) : { node, module };
  if (!made || !/Function/.test(made.node?.type)) return;
  const parameters = made.node.params.map((/** @type {Node} */ parameter) =>
    parameterSamples(parameter, made.node, made.module ?? module),
  );
  samples.set(
    path.join('.'),
    `[${parameters.map((/** @type {string[]} */ values) => `[${values.join(', ')}]`).join(', ')}]`,
  );
}

/** @param {string} name @param {Node[]} statements @returns {{ node: Node, module?: Module } | undefined} */
function declared(name, statements) {
  for (const statement of statements) {
    const declaration = statement.declaration ?? statement;
    if (declaration.id?.name === name) return { node: declaration };
    for (const each of declaration.declarations ?? []) if (each.id.name === name) return { node: unwrapped(each.init) };
  }
  return undefined;
}

/** @param {Node} node @returns {Node} */
function unwrapped(node) {
  return node?.type.startsWith('TS') ? unwrapped(node.expression) : node;
}

/** Where a name of a module is declared, there or in what it imports. @param {string} name @param {Module} module @returns {{ node: Node, module: Module } | undefined} */
function resolveName(name, module) {
  const here = declared(name, module.program.body);
  if (here) return { node: here.node, module };
  for (const statement of module.program.body) {
    if (statement.type !== 'ImportDeclaration' || !statement.source.value.startsWith('.')) continue;
    const imported = statement.specifiers.find((/** @type {Node} */ each) => each.local.name === name);
    if (imported)
      return resolveName(imported.imported.name, readModule(resolve(dirname(module.path), statement.source.value)));
  }
  return undefined;
}

/** @param {Node} parameter @param {Node} called @param {Module} module @returns {string[]} */
function parameterSamples(parameter, called, module) {
  const pattern = parameter.type === 'AssignmentPattern' ? parameter.left : parameter;
  const isOptional = pattern.optional || parameter.type === 'AssignmentPattern';
  const type = pattern.typeAnnotation?.typeAnnotation;
  const values = type
    ? typeSamples(type, pattern.name ?? 'value', module, called)
    : typeof parameter.right?.value === 'boolean'
      ? ['false', 'true']
      : [text(`‹${pattern.name}›`)];
  return isOptional ? [...values, 'undefined'] : values;
}

/** @param {Node} type @param {string} name @param {Module} module @param {Node} [called] @returns {string[]} */
function typeSamples(type, name, module, called) {
  switch (type.type) {
    case 'TSStringKeyword':
      return [text(`‹${name}›`), ...(called ? [...comparedWords(name, called, module)].map(text) : [])];
    case 'TSNumberKeyword':
      return ['0', '1', '2', '1234'];
    case 'TSBooleanKeyword':
      return ['false', 'true'];
    case 'TSNullKeyword':
      return ['null'];
    case 'TSUndefinedKeyword':
      return ['undefined'];
    case 'TSLiteralType':
      return [typeof type.literal.value === 'string' ? text(type.literal.value) : String(type.literal.value)];
    case 'TSParenthesizedType':
    case 'TSTypeOperator':
      return type.operator === 'keyof'
        ? keysOf(type.typeAnnotation, module).map(text)
        : typeSamples(type.typeAnnotation, name, module, called);
    case 'TSUnionType': {
      const kinds = type.types.map((/** @type {Node} */ each) => each.type);
      // What is a number or a text already written is best told by the number.
      const told = kinds.includes('TSNumberKeyword')
        ? type.types.filter((/** @type {Node} */ each) => each.type !== 'TSStringKeyword')
        : type.types;
      return [...new Set(told.flatMap((/** @type {Node} */ each) => typeSamples(each, name, module, called)))].map(
        String,
      );
    }
    case 'TSArrayType': {
      const element = type.elementType;
      if (
        /Number/.test(module.source.slice(element.start, element.end)) ||
        /number/.test(module.source.slice(element.start, element.end))
      )
        return ['[3]', '[3, 4]'];
      const one = typeSamples(element, name, module);
      const other = one[1] ?? one[0].replaceAll('›', ' 2›');
      return [`[${one[0]}]`, `[${one[0]}, ${other}]`];
    }
    case 'TSTypeLiteral':
      return recordSamples(type.members, module);
    case 'TSTypeReference': {
      if (type.typeName.name === 'Readonly') return typeSamples(type.typeArguments.params[0], name, module, called);
      const found = resolveName(type.typeName.name, module);
      if (found?.node.type === 'TSInterfaceDeclaration') return recordSamples(found.node.body.body, found.module);
      if (found?.node.type === 'TSTypeAliasDeclaration')
        return typeSamples(found.node.typeAnnotation, name, found.module, called);
    }
  }
  throw new Error(`${module.path}: no samples for ${module.source.slice(type.start, type.end)}`);
}

/** Each record differs from the first in one value. @param {Node[]} members @param {Module} module @returns {string[]} */
function recordSamples(members, module) {
  const fields = members.map((member) => {
    const values = typeSamples(member.typeAnnotation.typeAnnotation, member.key.name, module);
    return { name: member.key.name, values: values[0] === '0' ? ['2', '1', '1234'] : values };
  });
  const record = (/** @type {string} */ changed, /** @type {string} */ value) =>
    `{ ${fields.map(({ name, values }) => `${name}: ${name === changed ? value : values[0]}`).join(', ')} }`;
  return [...new Set(fields.flatMap(({ name, values }) => values.map((value) => record(name, value))))];
}

/** @param {Node} type @param {Module} module @returns {string[]} */
function keysOf(type, module) {
  const found = resolveName(type.exprName?.name, module);
  return found ? recordKeys(found.node) : [];
}

/** @param {Node} node @returns {string[]} */
function recordKeys(node) {
  const record = unwrapped(node);
  if (record?.type !== 'ObjectExpression') return [];
  return record.properties.flatMap((/** @type {Node} */ each) =>
    each.key ? [each.key.name ?? String(each.key.value)] : [],
  );
}

/** The words that a function compares a value with or looks up by it, itself or in what it hands the value to. @param {string} name @param {Node} called @param {Module} module @param {number} depth @returns {Set<string>} */
function comparedWords(name, called, module, depth = 0) {
  /** @type {Set<string>} */
  const words = new Set();
  const isValue = (/** @type {Node} */ node) => node?.type === 'Identifier' && node.name === name;
  const recordOf = (/** @type {Node} */ node) =>
    node?.type === 'Identifier' ? resolveName(node.name, module)?.node : node;
  const visit = (/** @type {Node} */ node) => {
    if (!node || typeof node !== 'object') return;
    if (Array.isArray(node)) return node.forEach(visit);
    if (
      node.type === 'BinaryExpression' &&
      /^[!=]==$/.test(node.operator) &&
      isValue(node.left) &&
      typeof node.right.value === 'string'
    )
      words.add(node.right.value);
    if (node.type === 'SwitchStatement' && isValue(node.discriminant))
      for (const each of node.cases) if (each.test) words.add(each.test.value);
    if (node.type === 'MemberExpression' && node.computed && isValue(node.property))
      for (const key of recordKeys(recordOf(node.object))) words.add(key);
    if (node.type === 'CallExpression') {
      const position = node.arguments.findIndex(isValue);
      if (node.callee.name === 'ownEntry' && position === 1)
        for (const key of recordKeys(recordOf(node.arguments[0]))) words.add(key);
      else if (position >= 0 && depth < 3 && node.callee.name) {
        const helper = resolveName(node.callee.name, module);
        const taken = helper && /Function/.test(helper.node.type) ? helper.node.params[position] : undefined;
        if (taken?.name)
          for (const word of comparedWords(taken.name, helper?.node, /** @type {Module} */ (helper?.module), depth + 1))
            words.add(word);
      }
    }
    for (const [key, value] of Object.entries(node)) if (key !== 'typeAnnotation') visit(value);
  };
  visit(called.body);
  return words;
}

/** @param {string} value */
function text(value) {
  return `'${value.replaceAll("'", "\\'")}'`;
}

const target = join(interfaceText, 'generated/sample-values.ts');
const lines = [...samples].sort(([a], [b]) => (a < b ? -1 : 1)).map(([path, values]) => `  '${path}': ${values},`);
writeFileSync(
  target,
  `// Made by packages/core/scripts/make-sample-values.mjs: don't edit.

/** For each function of the English catalogue, the values to try for each thing that it takes. */
export const SAMPLE_VALUES: Readonly<Record<string, readonly (readonly unknown[])[]>> = {
${lines.join('\n')}
};
`,
);
process.stdout.write(`${lines.length} functions: ${target}\n`);
