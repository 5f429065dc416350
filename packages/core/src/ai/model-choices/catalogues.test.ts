/*
 * Feeds small handmade answers of each provider to its catalogue function and compares the models
 * that come out. The lists must agree in length and order, so an entry that should be dropped is
 * proved gone by its absence from the expected list. Within a model only the fields named here are
 * compared.
 */
import { expect, test } from 'vitest';
import { anthropicCatalogue } from './anthropic-catalogue.ts';
import { googleCatalogue } from './google-catalogue.ts';
import { openAiCatalogue } from './openai-catalogue.ts';

/**
 * Fixed, so that the result doesn't depend on the day of the run. It lies between the two shutdown
 * dates of the OpenAI test, so one model is gone and the other is only retiring.
 */
const NOW = Date.parse('2026-12-31');

test('Anthropic’s models are told by their lines; retired and unknown ones aren’t offered', () => {
  const able = { supported: true };
  // Only two effort levels are marked, and exactly these must come out as levels.
  const capabilities = { image_input: able, thinking: { types: { adaptive: able } }, effort: { low: able, max: able } };
  const model = (id: string, name: string, line: string, lifecycle = 'active') => ({
    id,
    display_name: name,
    line,
    lifecycle,
    created_at: '2026-01-01T00:00:00Z',
  });
  // Two pages, so models must be gathered across them. The last four entries each fail for another
  // reason: retired, an unknown line, no version in label or id, and no record at all.
  const { text } = anthropicCatalogue([
    { data: [{ ...model('claude-opus-5-1', 'Claude Opus 5.1', 'opus'), capabilities }] },
    {
      data: [
        model('claude-haiku-4-5-20251001', 'Claude Haiku', 'haiku', 'deprecated'),
        model('claude-sonnet-3', 'Claude Sonnet 3', 'sonnet', 'retired'),
        model('claude-poet-1', 'Claude Poet 1', 'poet'),
        model('claude-opus', 'Claude Opus', 'opus'),
        null,
      ],
    },
  ]);
  // Haiku came without capabilities, which leaves it no levels and makes it no agent, but it is
  // still offered.
  expect(text).toMatchObject([
    {
      label: 'Claude Opus 5.1',
      line: 'Claude Opus',
      tier: 'strong',
      version: [5, 1],
      levels: ['low', 'max'],
      agent: true,
    },
    { line: 'Claude Haiku', tier: 'fast', version: [4, 5], levels: [], agent: false, retiring: true },
  ]);
});

test('OpenAI’s models are told by their names, until they are withdrawn', () => {
  // Only the first two fit. The word “constructor” is a name that every plain object inherits, so
  // it must not pass for a line; “luna” is a line of text models but not of image models.
  const ids = ['gpt-6-terra', 'gpt-image-2.5-flare', 'gpt-6-constructor', 'gpt-6', 'whisper-1', 'gpt-image-3-luna'];
  const data = [
    ...ids.map((id) => ({ id, created: 1_788_000_000 })),
    { id: 'gpt-5-sol', shutdown_date: '2026-12-30' },
    { id: 'gpt-5.5-sol', shutdown_date: '2027-01-02' },
  ];
  const { text, image } = openAiCatalogue([{ data }], NOW);
  // The creation time arrives in seconds and is kept in milliseconds.
  expect(text).toMatchObject([
    { label: 'GPT-6 Terra', line: 'GPT Terra', tier: 'balanced', version: [6], released: 1_788_000_000_000 },
    { label: 'GPT-5.5 Sol', retiring: true },
  ]);
  expect(image).toMatchObject([{ label: 'GPT Image 2.5 Flare', line: 'GPT Image Flare', version: [2, 5] }]);
});

test('Google’s models are told by their ids, whatever their names have become', () => {
  const model = (id: string, displayName: string, more = {}) => ({
    name: `models/${id}`,
    displayName,
    supportedGenerationMethods: ['generateContent'],
    ...more,
  });
  // The name “3.0” has nothing left once its version is removed, so that line must be built from
  // the id.
  const models = [
    model('gemini-3.5-pro', 'Gemini 3.5 Pro'),
    model('gemini-2.5-flash-lite-preview-09-2025', 'Gemini 2.5 Flash-Lite Preview 09-2025'),
    model('gemini-3-flash', '3.0', { thinking: false }),
    model('gemini-3-pro-image', 'Nano Banana Pro'),
    model('nano-banana-3', 'Nano Banana 3'),
    model('gemini-embedding-1', 'Embedding', { supportedGenerationMethods: ['embedContent'] }),
  ];
  const { text, image } = googleCatalogue([{ models }, {}]);
  // Flash-Lite 2.5 is below version 3 and so has no levels and no tools; Flash 3 has no levels
  // because its entry says it doesn't think.
  expect(text).toMatchObject([
    { line: 'Gemini Pro', tier: 'best', version: [3, 5], preview: false, levels: ['low', 'high'], agent: true },
    { line: 'Gemini Flash-Lite', tier: 'fast', version: [2, 5], preview: true, levels: [], agent: false },
    { line: 'Gemini Flash', version: [3], levels: [] },
  ]);
  // The leading 0 or 1 ranks the newer naming above the older one, whatever number follows.
  expect(image).toMatchObject([
    { model: 'gemini-3-pro-image', line: 'Nano Banana Pro', tier: 'best', version: [0, 3] },
    { model: 'nano-banana-3', line: 'Nano Banana', tier: 'balanced', version: [1, 3] },
  ]);
});
