/*
 * Checks that phrases survive the way into a card's text and back, and that odd texts and unknown
 * words give a defined result. Both methods are called through the API proxy of a test background.
 * The patterns tell the two forms apart: a decimal number before ffff01, or the entropy in hex
 * before ffff02.
 */
import { generateMnemonic } from '@scure/bip39'
import { wordlist } from '@scure/bip39/wordlists/english.js'
import { expect, test } from 'vitest'
import { createTestBackground } from '../../testing/createTestBackground'

const { serviceLyskaCardMnemonic } = createTestBackground().backgroundApiProxy
const { encodeMnemonic, decodeMnemonic } = serviceLyskaCardMnemonic
const repeat = (word: string, count: number) => Array.from({ length: count }, () => word).join(' ')
const hexOf = (text: string) => Buffer.from(text).toString('hex')

/**
 * Fifteen words, of which the last four have index 0. As the highest digits of the number they
 * vanish, and the eleven words left would be filled up to 12.
 */
const zeroEnding = `relief grocery maze regret pizza coffee harvest ensure fog spot notable ${repeat('abandon', 4)}`

test.each([
  ['legal winner thank year wave sausage worth useful legal winner thank yellow', /^\d{1,40}ffff0100$/],
  [repeat('zoo', 24), /^\d{80}ffff0100$/],
  [`${wordlist[5]} ${repeat('abandon', 11)}`, /^5ffff0100$/],
  // As a number it would come back with 12 words.
  [zeroEnding, /^[0-9a-f]{40}ffff0200$/],
])('%s comes back from a card', async (phrase, form) => {
  // Encoding splits at spaces and drops the empty parts, so the extra ones must be gone from the
  // result.
  const payload = await encodeMnemonic(`  ${phrase.replace(' ', '   ')} `)
  expect(payload).toMatch(form)
  expect(await decodeMnemonic(payload)).toBe(phrase)
})

test('so do phrases of each length, and those that end in the first word of the list', async () => {
  const phrases = [128, 160, 192, 224, 256].flatMap((bits) =>
    Array.from({ length: 50 }, () => generateMnemonic(wordlist, bits)),
  )
  const found = await Promise.all(phrases.map(async (phrase) => decodeMnemonic(await encodeMnemonic(phrase))))
  expect(found).toEqual(phrases)
})

// The version is read as a decimal, so 0a becomes 0 and finds no reader, just like 03. A tag in
// capitals isn't recognised: the entire text is then read as hex, and whatever the tag's bytes
// decode to follows the phrase.
test.each([
  ['', ''],
  ['0ffff0100', repeat('abandon', 12)],
  ['5ffff0a00', ''],
  ['5ffff0300', ''],
  ['five ffff0100', ''],
  ['7fffffff0200', ''],
  [
    `${'7f'.repeat(16)}ffff0200`,
    'legal winner thank year wave sausage worth useful legal winner thank yellow',
  ],
  [hexOf('  legal winner \n'), 'legal winner'],
  [`${hexOf('legal winner')}FFFF0100`, expect.stringMatching(/^legal winner/)],
  [`${hexOf('legal')}zz77`, 'legal'],
])('the text %j of a card is %j', async (payload, phrase) => {
  expect(await decodeMnemonic(payload)).toEqual(phrase)
})

test('words of another list are refused, not replaced', async () => {
  await expect(encodeMnemonic('legal winner kelvra')).rejects.toThrow('InvalidMnemonic')
  await expect(encodeMnemonic('Legal winner')).rejects.toThrow('InvalidMnemonic')
})
