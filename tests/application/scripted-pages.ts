/** The pages as they are built, but for the editor's script: a test has its own hands inside. */
import { cp, readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { rolldown } from 'rolldown';

/** Tests run in the repository's folder. */
const PAGES = resolve('.build/pages');

/**
 * @param script one that starts the editor's page, beside this file
 * @returns the folder of the pages
 */
export async function writeScriptedPages(home: string, script: string): Promise<string> {
  const pages = join(home, 'pages');
  await cp(PAGES, pages, { recursive: true });
  await cp(join(PAGES, '../dialog-page.js'), join(home, 'dialog-page.js'));
  const bundle = await rolldown({
    input: resolve('tests/application', script),
    platform: 'browser',
    moduleTypes: { '.css': 'empty' },
    logLevel: 'silent',
  });
  await bundle.write({ file: join(pages, 'test/editor.js'), format: 'es', codeSplitting: false });
  const built = await readFile(join(PAGES, 'editor.html'), 'utf8');
  const others = (await readdir(PAGES)).filter((name) => name.endsWith('.html') && name !== 'editor.html');
  const ofOthers = (await Promise.all(others.map((name) => readFile(join(PAGES, name), 'utf8')))).join('');
  const all = (await readdir(join(PAGES, 'assets'))).filter((name) => name.endsWith('.css'));
  // What the page has from the beginning stands before what comes later, and gives way to it.
  const later = all.filter((name) => !built.includes(name) && !ofOthers.includes(name));
  const styles = [...all.filter((name) => built.includes(name)), ...later];
  const html = built
    .replace(/<script type="module"[^>]*>/, '<script type="module" src="./test/editor.js">')
    .replaceAll(/<link rel="(?:modulepreload|stylesheet)"[^>]*>/g, '')
    .replace('</head>', `${styles.map((name) => `<link rel="stylesheet" href="./assets/${name}">`).join('')}</head>`);
  await writeFile(join(pages, 'editor.html'), html);
  return pages;
}
