import { networkHelpers } from '@shared/networks/networkHelpers'

const base58 = '[1-9A-HJ-NP-Za-km-z]'

/** Litecoin, Dogecoin and Nexa have beginnings of their own. */
const namedKey = /^(?:[a-z]{0,8}(?:prv|priv)|[lm]tpv|dgpv|f6rxz|nsec1|ed25519)[\w:-]{40,}$/i
/** Of Bitcoin and its relatives, and of Solana. */
const base58Key = new RegExp(`^(?:${base58}{50,52}|${base58}{84,88})$`)
/**
 * So is the id of a payment, and on some chains an address or a token. Cardano's tokens begin with 56 digits. Fewer are
 * what is still being typed of a key, and most of it is as good as all.
 */
const hexKey = /^(?:0x[\da-f]{43,}|[\da-f]{43,55}|[\da-f]{57,})$/i

/** Of the key that was seen last. So little doesn't help anybody to find the rest. */
let beginning = ''
const beginningLength = 12

/**
 * Also while a key is taken back letter by letter: whoever reads that it is one does so, and most of it would go out.
 * With a network, what may be the id of a token there is none.
 */
export function looksLikePrivateKey(text: string, { networkId = '' } = {}): boolean {
  const typed = text.trim()
  const hasShortTokenIds =
    !networkId || networkHelpers.isAllNetwork({ networkId }) || networkHelpers.isEvmNetwork({ networkId })
  const mayBeToken = !hasShortTokenIds && /^(?:0x)?[\da-f]*$/i.test(typed)
  const isKey = namedKey.test(typed) || base58Key.test(typed) || (!mayBeToken && hexKey.test(typed))
  const isRest = !mayBeToken && beginning !== '' && typed.startsWith(beginning)
  beginning = isKey || isRest ? typed.slice(0, beginningLength) : ''
  return isKey || isRest
}
