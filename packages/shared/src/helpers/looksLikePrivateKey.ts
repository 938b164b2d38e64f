import { networkHelpers } from '@shared/networks/networkHelpers'

/**
 * Links hold ids of payments, those of WalletConnect a key for one site, and some tokens are named by 64 digits, as
 * explorers name TON's addresses. Behind an address may stand an amount, or an NFT's number.
 */
const noKeys = /\bwc:\S*|[/?][^\s"']*|\b\w+::\S*|(?<!\S)(?:0|-1):\S*|\b0x[\da-f]{40}\s+\w{1,12}(?!\S)/gi

/** A key is copied together with what stands around it. What a dot joins is the name of a token or a site. */
const findAlone = (pattern: string, flags?: string): RegExp =>
  new RegExp(`(?<![A-Za-z\\d.])(?:${pattern})(?!\\.?[A-Za-z\\d])`, flags)

/** Litecoin, Dogecoin and Nexa have beginnings of their own. */
const namedKey = findAlone(
  '(?:[a-z]{0,8}(?:prv|priv)|[lm]tpv|dgpv|f6rxz|nsec1|ed25519)[\\w:-]{40,}(?![\\w:-])',
  'i',
)

const base58 = '[1-9A-HJ-NP-Za-km-z]'
/** Of Bitcoin and its relatives, and of Solana. On paper a key stands in groups, and copying may leave a line's end in it. */
const base58Key = findAlone(`(?:${base58}\\s*){50,52}|(?:${base58}\\s*){84,88}`, 'g')

/**
 * So is the id of a payment, and on some chains an address or a token. Cardano's tokens begin with 56 digits. Fewer are
 * what is still being typed of a key, and most of it is as good as all.
 */
const hexDigit = '(?:[\\da-f]\\s*)'
const hexKey = findAlone(`0x${hexDigit}{43,}|${hexDigit}{43,55}|${hexDigit}{57,}`, 'i')

/** In the files that Solana's own programs keep, a key is a list of its bytes. */
const byteList = /(?:\d{1,3}\s*,\s*){31}\d/

/** Sentences have as many letters, too. */
function isMostlyWords(text: string): boolean {
  const groups = text.trim().split(/\s+/)
  return groups.filter((group) => /^(?:[A-Z]?[a-z]+|[A-Z]+|\d+)$/.test(group)).length * 2 >= groups.length
}

/** Of the key that was seen last. So little doesn't help anybody to find the rest. */
let beginning = ''
const beginningLength = 12

/** On a network where tokens are named by as many digits. */
function mayBeToken(typed: string, networkId: string): boolean {
  const hasShortTokenIds =
    !networkId || networkHelpers.isAllNetwork({ networkId }) || networkHelpers.isEvmNetwork({ networkId })
  return !hasShortTokenIds && /^(?:0x)?[\da-f]*$/i.test(typed)
}

/**
 * Also while a key is taken back letter by letter: whoever reads that it is one does so, and most of it would go out.
 * With a network, what may be the id of a token there is none.
 */
export function looksLikePrivateKey(text: string, { networkId = '' } = {}): boolean {
  const typed = text.trim()
  const isToken = mayBeToken(typed, networkId)
  const rest = typed.replaceAll(noKeys, ' ')
  const isKey =
    namedKey.test(rest) ||
    byteList.test(rest) ||
    rest.match(base58Key)?.some((found) => !isMostlyWords(found)) ||
    (!isToken && hexKey.test(rest))
  const isRest = !isToken && beginning !== '' && typed.startsWith(beginning)
  beginning = isKey || isRest ? typed.slice(0, beginningLength) : ''
  return isKey || isRest
}

/**
 * For what is looked up while it is typed: a key would go out group by group. Nobody is warned, since most of these become
 * an address, which has 40 digits or more and no blanks.
 */
export function mayBecomePrivateKey(text: string, { networkId = '' } = {}): boolean {
  const typed = text.trim()
  const groups = typed.split(/\s+/)
  const digits = groups.join('').replace(/^0x/i, '')
  if (digits.length < beginningLength || mayBeToken(typed, networkId)) return false
  if (/^[\da-f]+$/i.test(digits)) return digits.length < 40 || groups.length > 1
  return groups.length > 2 && new RegExp(`^${base58}+$`).test(digits) && !isMostlyWords(typed)
}
