/**
 * The lines in which providers bring out their models, and how able each one is. A model of an unknown line isn't
 * offered: nobody could say for which work it is good.
 */
import type { ImageModel } from './models.ts';
import type { AiTier, EffortLevel } from './role-choices.ts';

export const ANTHROPIC_LINES: Readonly<Record<string, AiTier>> = {
  mythos: 'best',
  fable: 'best',
  opus: 'strong',
  sonnet: 'balanced',
  haiku: 'fast',
};

interface TextLine {
  readonly tier: AiTier;
  readonly levels: readonly EffortLevel[];
}

const GPT_LEVELS = ['none', 'low', 'medium', 'high', 'xhigh', 'max'] as const;

export const GPT_LINES: Readonly<Record<string, TextLine>> = {
  astra: { tier: 'best', levels: GPT_LEVELS },
  sol: { tier: 'strong', levels: GPT_LEVELS },
  terra: { tier: 'balanced', levels: GPT_LEVELS },
  luna: { tier: 'fast', levels: GPT_LEVELS },
};

export const GEMINI_LINES: Readonly<Record<string, TextLine>> = {
  pro: { tier: 'best', levels: ['low', 'high'] },
  flash: { tier: 'balanced', levels: ['minimal', 'low', 'medium', 'high'] },
  'flash-lite': { tier: 'fast', levels: ['minimal', 'low', 'medium', 'high'] },
};

export const GPT_IMAGE_LINES: Readonly<Record<string, AiTier>> = { sunburst: 'best', flare: 'balanced' };

export const GEMINI_IMAGE_LINES: Readonly<Record<string, AiTier>> = {
  pro: 'best',
  flash: 'balanced',
  banana: 'balanced',
  'flash-lite': 'fast',
};

type ImageFamily = Pick<ImageModel, 'provider' | 'sizes' | 'inPixels' | 'qualities'>;

/** The longest edge in pixels. The first size fills a slide. */
export const GPT_IMAGE: ImageFamily = {
  provider: 'openai',
  sizes: ['2048', '1024', '1536', '3840'],
  inPixels: true,
  qualities: ['auto', 'low', 'medium', 'high'],
};

export const GEMINI_IMAGE: ImageFamily = {
  provider: 'google',
  sizes: ['2K', '1K', '4K'],
  inPixels: false,
  qualities: [],
};
