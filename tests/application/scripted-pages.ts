/** The pages as they are built, but for the editor's script: a test has its own hands inside. */
import { cp, readFile, writeFile } from 'node:fs/promises';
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
  // In the order in which the page has them: what it begins with, then what its script fetches later.
  const starts = await readFile(join(PAGES, /src="([^"]*)"/.exec(built)![1]!), 'utf8');
  const styles = new Set([...`${built}${starts}`.matchAll(/[\w-]+\.css/g)].map(([name]) => name));
  const html = built
    .replace(/<script type="module"[^>]*>/, '<script type="module" src="./test/editor.js">')
    .replaceAll(/<link rel="(?:modulepreload|stylesheet)"[^>]*>/g, '')
    .replace(
      '</head>',
      `${Array.from(styles, (name) => `<link rel="stylesheet" href="./assets/${name}">`).join('')}</head>`,
    );
  await writeFile(join(pages, 'editor.html'), html);
  return pages;
}
