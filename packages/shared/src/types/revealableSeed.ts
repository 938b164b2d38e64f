/**
 * The secret of an HD wallet, as hex texts.
 * For a TON phrase, which has neither entropy nor seed, both are the phrase's own text.
 */
export type RevealableSeed = {
  /** Word list, length, entropy and filler: always 34 bytes. */
  entropyWithLangPrefixed: string
  seed: string
}
