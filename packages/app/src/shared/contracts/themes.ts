/** The themes of an open presentation: which it has, another one for its slides, and what is done with each. */
import type { SlideSize } from '@velmora/core/themes/records';
import { event, invoke } from './contract.ts';
import type { LayoutGallery, LayoutPreview } from './layouts.ts';
import type { SessionRequest } from './runtime.ts';

/** A theme in the presentation's own folder. */
export interface PresentationTheme {
  readonly themeKey: string;
  /** Stays the same in every copy of the theme. */
  readonly themeId: string;
  readonly name: string;
  readonly canvas: SlideSize;
  /** The keys of its layouts. */
  readonly layouts: readonly string[];
  /** Those that can't be read. No layout can be copied over one of these. */
  readonly brokenLayouts: readonly string[];
  /** Why no slide can use it. */
  readonly refusal?: string;
  /** The address of its picture, or of a rough one for a theme that has none. */
  readonly preview: string;
  readonly hasPicture: boolean;
}

/** What a theme looks like: its first layout, with the words that tell what belongs where. */
export interface ThemeSample extends Pick<LayoutGallery, 'fonts' | 'isWhole'> {
  readonly preview: LayoutPreview;
}

export type RescalePolicy = 'fit' | 'fill';

/** A theme of the presentation, or one of those for new presentations. */
export type ThemeChoice = { readonly themeKey: string } | { readonly catalogKey: string };

export type ThemeOperationRequest = SessionRequest &
  (
    | { readonly operation: 'create'; readonly name: string }
    | { readonly operation: 'rename'; readonly themeKey: string; readonly name: string }
    | { readonly operation: 'delete' | 'export'; readonly themeKey: string }
    /** The author chooses the file. */
    | { readonly operation: 'install' }
    | { readonly operation: 'move' | 'duplicate'; readonly layoutId: string; readonly targetThemeKey: string }
    | { readonly operation: 'change'; readonly theme: ThemeChoice; readonly rescale?: RescalePolicy }
    | {
        readonly operation: 'slideSize';
        readonly themeKey: string;
        /** The size that the author saw when choosing. */
        readonly from: SlideSize;
        readonly to: SlideSize;
        readonly policy: RescalePolicy;
      }
    /** One that the theme follows. "stale": this theme doesn't, and nothing has changed. */
    | { readonly operation: 'language'; readonly locale: string }
  );

export interface ThemeOperationAnswer {
  /** "canceled": the author chose no file. */
  readonly status: 'applied' | 'stale' | 'canceled';
  /** The publication that shows the outcome. */
  readonly sequence: number;
  /** The theme that was made, changed or chosen. */
  readonly themeKey?: string;
  /** What to tell the author, when nothing on the slides shows it. */
  readonly notice?: string;
}

export interface ThemeRescaleRequest {
  readonly subject: { readonly kind: 'theme'; readonly themeName: string } | { readonly kind: 'size' };
  readonly from: SlideSize;
  readonly to: SlideSize;
}

/** What is to happen to placeholders of a layout that slides may fill. */
export interface PlaceholderLoss extends SessionRequest {
  readonly layout: string;
  /** `stop`: they stay as ordinary objects. */
  readonly loss: 'delete' | 'stop';
  readonly placeholders: readonly { readonly id: string; readonly name: string }[];
}

export const themesContract = {
  presentationThemes: invoke<(request: SessionRequest) => readonly PresentationTheme[]>('presentation-themes'),
  /** For a theme without a picture. Null when it can't be drawn. */
  themeSample: invoke<(request: SessionRequest, themeKey: string) => ThemeSample | null>('theme-sample'),
  /** Each is one step of the history. A refusal fails with its sentence. */
  themeOperation: invoke<(request: ThemeOperationRequest) => ThemeOperationAnswer>('theme-operation'),
  /** Asks how the slides are to fit another size. Null when they shall stay as they are. */
  chooseThemeRescale: invoke<(request: ThemeRescaleRequest) => RescalePolicy | null>('choose-theme-rescale'),
  /** Asks when slides fill any of them. False: the author thought better of it. */
  confirmThemeEdit: invoke<(request: PlaceholderLoss) => boolean>('confirm-theme-edit'),
  /** The presentation got a theme that was opened outside of its window. */
  onThemeInstalled: event<{ readonly notice: string }>('theme-installed'),
};
