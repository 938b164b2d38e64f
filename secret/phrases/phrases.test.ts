/*
 * Checks phrases from both ends: known vectors fix the exact entropy, seeds and keys, and round
 * trips through encrypted credentials show that the same words come back. BIP39 and TON phrases
 * are tested apart, since they differ in validation, key stretching and in what is stored.
 */
import { describe, expect, it } from 'vitest'
import { InvalidMnemonic } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { generateMnemonic, mnemonicToSeedAsync, validateMnemonic } from './bip39'
import {
  mnemonicFromEntropy,
  revealableSeedFromMnemonic,
  revealableSeedFromTonMnemonic,
  tonMnemonicFromEntropy,
} from './phraseCredentials'
import { mnemonicToRevealableSeed, revealEntropyToMnemonic } from './revealableSeed'
import { tonMnemonicToKeyPair, tonValidateMnemonic } from './tonMnemonic'

const password = 'correct horse'

describe('BIP39', () => {
  // The published vectors, whose passphrase is "TREZOR".
  it.each([
    [
      'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about',
      '00'.repeat(16),
      'c55257c360c07c72029aebc1b53c05ed0362ada38ead3e3e9efa3708e53495531f09a6987599d18264c1e1c92f2cf141630c7a3c4ab7c81b2f001698e7463b04',
    ],
    [
      'legal winner thank year wave sausage worth useful legal winner thank yellow',
      '7f'.repeat(16),
      '2e8905819b8723fe2c1d161860e5ee1830318dbf49a83bd451cfb8440c28bd6fa457fe1296106559a3c80937a1c1069be3a3a5bd381ee6260e8d9739fce1f607',
    ],
    [
      'zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo zoo vote',
      'ff'.repeat(32),
      'dd48c104698c30cfe2b6142103248622fb7bb0ff692eebb00089b32d22484e1613912f0a5b694407be899ffd31ed3992c456cdf60f5d4564b8ba3f05a69890ad',
    ],
  ])('turns "%s" into its entropy and seed, and back', async (mnemonic, entropy, seed) => {
    const rs = mnemonicToRevealableSeed(mnemonic, 'TREZOR')
    expect(rs.seed).toBe(seed)
    // The asynchronous way must give the same seed as the synchronous one above.
    expect(bytesHelpers.bytesToHex(await mnemonicToSeedAsync({ mnemonic, passphrase: 'TREZOR' }))).toBe(seed)
    // The length byte in hex: 32 digits of entropy are 16 bytes, written "10", and 64 digits are
    // 32 bytes, written "20".
    const length = (entropy.length / 2).toString(16)
    // 34 bytes for both lengths of phrase: word list, entropy length, and 32 bytes of entropy with
    // filler.
    expect(rs.entropyWithLangPrefixed).toHaveLength(68)
    // What follows the entropy is random, so only the start can be compared: 36 of the 68 digits
    // for 12 words, all of them for 24.
    expect(rs.entropyWithLangPrefixed.slice(0, 4 + entropy.length)).toBe(`01${length}${entropy}`)
    expect(revealEntropyToMnemonic(rs.entropyWithLangPrefixed)).toBe(mnemonic)
  })

  it('refuses phrases and entropies that are none', async () => {
    // Twelve known words whose checksum is wrong.
    const mnemonic = 'zoo '.repeat(12).trim()
    expect(() => mnemonicToRevealableSeed(mnemonic)).toThrow(InvalidMnemonic)
    await expect(mnemonicToSeedAsync({ mnemonic })).rejects.toThrow(InvalidMnemonic)
    // In turn: a word list other than 1, a length of 17 bytes that no phrase has, and a length of
    // 32 with only 16 bytes following.
    for (const start of ['0210', '0111', '0120']) {
      expect(() => revealEntropyToMnemonic(start + '00'.repeat(16))).toThrow('invalid entropy')
    }
  })

  // These are all the strengths BIP39 has, from 12 to 24 words, so the filler runs from 16 bytes
  // down to none.
  it.each([128, 160, 192, 224, 256])(
    'reveals a new phrase of %i bits from its credential',
    async (strength) => {
      const mnemonic = generateMnemonic(strength)
      expect(validateMnemonic(mnemonic)).toBe(true)
      expect(await mnemonicFromEntropy(await revealableSeedFromMnemonic(mnemonic, password), password)).toBe(
        mnemonic,
      )
    },
  )
})

describe('TON phrases', () => {
  const mnemonic =
    'hospital stove relief fringe tongue always charge angry urge sentence again match ' +
    'nerve inquiry senior coconut label tumble carry category beauty bean road solution'

  it('gives the published key pair', async () => {
    const words = mnemonic.split(' ')
    expect(await tonValidateMnemonic(words)).toBe(true)
    const { publicKey, secretKey } = await tonMnemonicToKeyPair(words)
    expect(bytesHelpers.bytesToHex(secretKey)).toBe(
      '9d659a6c2234db7f6e4f977e6e8653b9f5946d557163f31034011375d8f3f97d' +
        'f6c450a16bb1c514e22f1977e390a3025599aa1e7b00068a6aacf2119484c1bd',
    )
    expect(secretKey.slice(32)).toEqual(publicKey)
  })

  it('refuses words in another order and words that are none', async () => {
    // Swapping two words leaves all of them known, so only the check value can refuse the phrase.
    // "hospitals" isn't in the list and fails before any stretching.
    const [first = '', second = '', ...rest] = mnemonic.split(' ')
    expect(await tonValidateMnemonic([second, first, ...rest])).toBe(false)
    expect(await tonValidateMnemonic(['hospitals', second, ...rest])).toBe(false)
  })

  it('keeps the phrase to the letter', async () => {
    const credential = await revealableSeedFromTonMnemonic(mnemonic, password)
    expect(await tonMnemonicFromEntropy(credential, password)).toBe(mnemonic)
  })
})
