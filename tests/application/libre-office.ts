/** Another program that opens PowerPoint files. Set-up doesn't install it: tests that ask it do without where it is missing. */
import { execFile } from 'node:child_process';
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { promisify } from 'node:util';
import { onPath } from '../../packages/shell/src/find-programs.mjs';

/**
 * No shell stands between, so the brackets and commas of a macro address reach the program as one
 * argument. A failed or overlong run rejects the promise.
 */
const run = promisify(execFile);

/**
 * Looked up once, when the module is loaded.
 */
export const hasLibreOffice = onPath('soffice') !== undefined;

/** Opens the file, changes words on its slides and saves it under another name. A file that needs repair isn't opened. */
export async function changeWords(file: string, saved: string, before: string, after: string): Promise<void> {
  // The commas part the four arguments of the macro, in the order of its parameters, so neither
  // the words nor the paths may contain a comma themselves.
  const words = [pathToFileURL(file), pathToFileURL(saved), before, after].join();
  await runOffice(`macro:///Standard.Module1.Change(${words})`);
}

/** The first slide of a file, as PNG. */
export async function firstSlide(file: string): Promise<Uint8Array> {
  await runOffice('--convert-to', 'png', '--outdir', dirname(file), file);
  // The program names the picture after its source: "talk.pptx" becomes "talk.png" in the same
  // folder.
  return readFile(file.replace(/\.\w+$/, '.png'));
}

/**
 * Each run gets a profile of its own, since a program already running with the same profile would
 * take the request over.
 */
async function runOffice(...words: readonly string[]): Promise<void> {
  const profile = await mkdtemp(join(tmpdir(), 'velmora-office-'));
  try {
    for (const [name, content] of Object.entries(PROFILE)) {
      // Names such as "basic/Standard/script.xlb" contain folders, which have to exist before the
      // file is written.
      const path = join(profile, 'user', name);
      await mkdir(dirname(path), { recursive: true });
      await writeFile(path, `<?xml version="1.0" encoding="UTF-8"?>\n${content}`);
    }
    const place = `-env:UserInstallation=${pathToFileURL(profile)}`;
    await run('soffice', [place, '--headless', ...words], { timeout: 90_000 });
  } finally {
    // Also after a failure or timeout. The retries help while the ending program still holds files
    // in there.
    await rm(profile, { recursive: true, maxRetries: 5 });
  }
}

/**
 * This goes into the XML of the module as it is, so it must do without "<" and "&". A loop in
 * Basic includes its upper bound, hence "Count - 1".
 */
const MACRO = `
Sub Change(file, saved, before, after)
  deck = StarDesktop.loadComponentFromURL(file, "_blank", 0, Array())
  For number = 0 To deck.DrawPages.Count - 1
    slide = deck.DrawPages.getByIndex(number)
    words = slide.createReplaceDescriptor()
    words.SearchString = before
    words.ReplaceString = after
    slide.replaceAll(words)
  Next
  Dim kind(0) As New com.sun.star.beans.PropertyValue
  kind(0).Name = "FilterName"
  kind(0).Value = "Impress MS PowerPoint 2007 XML"
  deck.storeToURL(saved, kind())
  deck.close(True)
End Sub`;

/**
 * "Standard" and "Module1" are also in the address that `changeWords` calls, so they have to
 * change together.
 */
const NAMED = `xmlns:library="http://openoffice.org/2000/library" library:name="Standard"`;

/** A finished set-up, or the program would begin with one that has no macros. */
const PROFILE = {
  'registrymodifications.xcu': `<oor:items xmlns:oor="http://openoffice.org/2001/registry">
<item oor:path="/org.openoffice.Setup/Office"><prop oor:name="ooSetupInstCompleted" oor:op="fuse"><value>true</value></prop></item>
</oor:items>`,
  'basic/script.xlc': `<!DOCTYPE library:libraries PUBLIC "-//OpenOffice.org//DTD OfficeDocument 1.0//EN" "libraries.dtd">
<library:libraries xmlns:library="http://openoffice.org/2000/library"><library:library ${NAMED} library:link="false"/></library:libraries>`,
  'basic/Standard/script.xlb': `<!DOCTYPE library:library PUBLIC "-//OpenOffice.org//DTD OfficeDocument 1.0//EN" "library.dtd">
<library:library ${NAMED} library:readonly="false" library:passwordprotected="false"><library:element library:name="Module1"/></library:library>`,
  'basic/Standard/Module1.xba': `<!DOCTYPE script:module PUBLIC "-//OpenOffice.org//DTD OfficeDocument 1.0//EN" "module.dtd">
<script:module xmlns:script="http://openoffice.org/2000/script" script:name="Module1" script:language="StarBasic">${MACRO}
</script:module>`,
};
