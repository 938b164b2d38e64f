/*
 * Checks the translations and the way loadWords picks them. The first test holds each words file
 * against the English one, the others load words for some locales and compare finished sentences
 * and figures.
 */
import BigNumber from 'bignumber.js'
import { expect, it } from 'vitest'
import { formatTokens } from './format'
import { loadWords } from './loadWords'
import english from './words/en-US.json'

/**
 * Eager, because it.each needs the texts while the tests are being declared.
 */
const languages = import.meta.glob<Record<string, string>>('./words/*.json', {
  eager: true,
  import: 'default',
})

it.each(Object.entries(languages))('has every text, with its gaps, in %s', (_, texts) => {
  // The gaps of a text are sorted, so a translation may place them in another order. The keys
  // aren't, so they have to stand in the same order as in English.
  const listGaps = (all: Record<string, string>) =>
    Object.entries(all).map(([key, text]) => [key, text.match(/\{\w+\}/g)?.toSorted() ?? []])
  expect(listGaps(texts)).toEqual(listGaps(english))
})

it('speaks the language of the request, and English to whom it knows no other of', async () => {
  const sayWait = async (locale?: string) => {
    const { say, sayTime } = await loadWords({ locale })
    return say('afterAsking', { time: sayTime(80) })
  }
  expect(await sayWait('de')).toBe('1 Minute 20 Sekunden nach der Anfrage')
  expect(await sayWait('xx')).toBe('1 minute 20 seconds after you ask for it')
})

it('writes figures as the app does in that language and country', async () => {
  const write = async (locale: string, figureLocale?: string) =>
    formatTokens(new BigNumber('4003.72'), await loadWords({ locale, figureLocale }))
  // In the last pair figureLocale wins over locale: the words are Spanish, the figures Mexican.
  expect([await write('en-US'), await write('de'), await write('fr-FR'), await write('es', 'es-MX')]).toEqual(
    ['4,003.72', '4.003,72', '4\u00A0003,72', '4,003.72'],
  )
})
