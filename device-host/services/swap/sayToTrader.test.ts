/*
 * Checks that the languages agree on texts and gaps, and that sayToTrader picks the right language
 * and number format.
 */
import { expect, it } from 'vitest'
import { sayToTrader } from './sayToTrader'
import traderTexts from './traderTexts.json'

it.each(Object.entries(traderTexts))('has every text, with its gaps, in %s', (_, texts) => {
  const listGaps = (all: Record<string, string>) =>
    Object.entries(all).map(([key, text]) => [key, text.match(/\{\w+\}/g)?.toSorted() ?? []])
  // Gaps are sorted because word order differs between languages; the keys aren't, so they must
  // stand in the same order as in en-US.
  expect(listGaps(texts)).toEqual(listGaps(traderTexts['en-US']))
})

it('speaks the user’s language, and English to whom it knows no other of', () => {
  const say = (locale?: string, figureLocale?: string) =>
    sayToTrader({ text: 'bridgeLeast', amount: '0.001', to: 'SOL', locale, figureLocale })
  expect([say('de'), say('de', 'de-CH'), say('xx'), say()]).toEqual([
    'Diese Bridge gibt mindestens 0,001 SOL',
    'Diese Bridge gibt mindestens 0.001 SOL',
    'This bridge gives 0.001 SOL or more',
    'This bridge gives 0.001 SOL or more',
  ])
})
