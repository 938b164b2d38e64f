/** Most letters of a token's symbol that are shown. */
const longestSymbol = 24
const longestName = 60
const longestQuote = 120

/** They take no room or turn the reading direction, so that one name can pass for another. */
const unseenMarks = /[\p{Default_Ignorable_Code_Point}\p{Cf}\p{Co}\p{Cs}\u2800]/gu
export const dropUnseenMarks = (text: string): string => text.replaceAll(unseenMarks, '')

const gaps = /[\p{Cc}\s]+/gu
/** Accents on accents, which would reach over the lines above and below. */
const piles = /(?<=\p{M}{2})\p{M}+/gu

function clean(text: string, longest: number): string {
  // Of a name of any length, only its beginning is looked at.
  const letters = [...dropUnseenMarks(text.slice(0, 1000).replaceAll(gaps, ' ')).replaceAll(piles, '').trim()]
  return letters.length > longest ? `${letters.slice(0, longest - 1).join('')}…` : letters.join('')
}

/** Anybody can name a token, so its texts are shown through these. */
export const cleanTokenSymbol = (symbol: string): string => clean(symbol, longestSymbol)
export const cleanTokenName = (name: string): string => clean(name, longestName)

/** For what others say, between quotation marks that it can't end. */
export const cleanQuote = (text: string): string => clean(text.replaceAll(/[“”„«»「」]/g, '"'), longestQuote)
