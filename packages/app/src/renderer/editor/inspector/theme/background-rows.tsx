/** What lies behind the objects of the master, or of one layout that has a background of its own. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Background } from '@velmora/core/objects/records/backgrounds';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { FillProperty } from '../../../kit/color/fill-rows.tsx';
import { editorBridge, mediaBridge, runtimeNow, useRuntimeData } from '../../state/editor-page.ts';
import { shownTheme } from '../../state/theme-editing.ts';
import { sameData } from '@velmora/core/base/data/plain-data';
import { takeBackImports } from '../../commands/media-files.ts';
import { bringingIn } from '../../commands/place-media.ts';
import { useInspector } from '../frame/context.ts';
import { useColors } from '../rows/paint.tsx';
import { fillInColors } from '../../plans/slide-fill.ts';
import { SchemeArtworkRows, schemeArtwork } from '../media-tab/scheme-artwork.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { ImageLookRows } from '../slide-tab/background-section.tsx';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { editTheme } from './theme-facts.ts';

/**
 * Serves the master, with null as the layout, and a single layout. The edits below carry no layout
 * key: they go to the page that editTheme works on, so the key given here has to be that of the
 * shown page.
 */
export function ThemeBackgroundRows({ layout }: { readonly layout: string | null }) {
  const { onPreparePanelChange } = useInspector();
  const colors = useColors();
  // A layout without a background of its own leaves this undefined, which also makes its reset
  // button unavailable. For the master it is undefined by definition, and the shared background is
  // the one to edit.
  const { own, shared } = useRuntimeData(({ snapshot }) => ({
    own: layout === null ? undefined : snapshot?.master?.layouts.get(layout)?.background,
    shared: snapshot?.editedTheme?.master.background ?? undefined,
  }));
  // The layout's background replaces the shared one as a whole, not part by part: a layout that
  // has just a fill does not show the master's image. Since edits spread what is shown, the first
  // change to an inheriting layout writes the shared background with that change into it as its
  // own.
  const shown: Background = own ?? shared ?? {};
  const artwork = useRuntimeData(({ snapshot }) => {
    const file = shown.image?.file;
    return snapshot?.master && file !== undefined ? schemeArtwork(snapshot.master.document, file) : [];
  });
  const words = text.inspector.slide.background;
  const { resetBackground } = text.layouts.pane;
  // Null takes the whole background away; a layout then shows the shared one again.
  const set = (background: Background | null) => editTheme({ type: 'setBackground', background });
  // For removing the image while the fill and whatever else the background holds stay as they are.
  const { image: _image, ...withoutImage } = shown;
  return (
    <InspectorSection title={text.inspector.sections.background} onPrepare={onPreparePanelChange}>
      <FillProperty
        {...colors}
        fill={shown.fill ?? null}
        defaultColor="background"
        allowNone
        onPrepare={onPreparePanelChange}
        onPreview={(value) => previewSlide('fill', value && fillInColors(value, colors.colorValues))}
        onCommit={(change) => {
          // The change is worked out from the fill that is shown, null if there is none. A change
          // that yields nothing is not written.
          const fill = change?.(shown.fill ?? null);
          if (fill) void set({ ...shown, fill });
        }}
      />
      <div className="scene-property-row">
        <span>{words.image}</span>
        <TextButton
          {...(shown.image
            ? words.chooseImage.replace
            : { label: words.chooseImage.choose, title: words.chooseImage.title })}
          info={words.chooseImage.info}
          onPress={() => void chooseThemeBackgroundImage(null)}
        />
      </div>
      {shown.image && (
        <>
          <ImageLookRows
            images={[shown.image]}
            onChange={(change) => set({ ...shown, image: { ...shown.image, ...change(shown.image) } })}
          />
          <SchemeArtworkRows artwork={artwork} onChoose={(scheme) => void chooseThemeBackgroundImage(scheme)} />
          <TextButton
            label={text.imageAuthoring.removeImage.label}
            info={words.removeThemeImage}
            onPress={() => void set(withoutImage)}
          />
        </>
      )}
      {layout !== null && (
        <TextButton
          label={words.resetBackground.label}
          info={resetBackground.info}
          reason={own ? undefined : resetBackground.unavailable}
          onPress={() => void set(null)}
        />
      )}
    </InspectorSection>
  );
}

/** Asks for a picture. It comes to the page for which the author was asked, if that is still shown. */
async function chooseThemeBackgroundImage(scheme: string | null): Promise<void> {
  const { snapshot } = runtimeNow();
  if (!snapshot) return;
  // Session and page are noted before the picker opens, because the author can go to another page
  // or presentation while it waits.
  const { sessionId } = snapshot;
  const target = shownTheme();
  await bringingIn(async () => {
    const image = await mediaBridge().pickMediaFile({ sessionId, mediaType: 'image' });
    // Nothing was chosen, so there is no import to deal with either.
    if (!image) return;
    // The page is compared by its contents, as shownTheme may give a new object for the same page.
    // If the session or the page is another one by now, no edit is made.
    if (runtimeNow().snapshot?.sessionId === sessionId && sameData(target, shownTheme())) {
      const { backgroundImageOpacity: opacity } = (await editorBridge().settingsSnapshot()).appSettings;
      const { file } = image;
      // The opacity is read after the picture was chosen, so it is the setting of that moment. If
      // it is undefined the key is left out altogether instead of being sent without a value.
      const setting = { type: 'setBackgroundFile', scheme, file, ...(opacity !== undefined && { opacity }) } as const;
      // The noted page is passed along because reading the settings takes time too, in which the
      // shown page can change after the comparison above.
      await editTheme(setting, undefined, { target });
    }
    // Reached with or without an edit. It waits for the edit first, so that the theme has dealt
    // with the file before the import is taken back.
    await takeBackImports([image], sessionId);
  });
}
