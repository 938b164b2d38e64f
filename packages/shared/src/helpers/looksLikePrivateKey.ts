import { networkHelpers } from '@shared/networks/networkHelpers'

const base58 = '[1-9A-HJ-NP-Za-km-z]'

/** Litecoin, Dogecoin and Nexa have beginnings of their own. */
const namedKey = /^(?:[a-z]{0,8}(?:prv|priv)|[lm]tpv|dgpv|f6rxz|nsec1|ed25519)[\w:-]{40,}$/i
/** Of Bitcoin and its relatives, and of Solana. */
const base58Key = new RegExp(`^(?:${base58}{50,52}|${base58}{84,88})$`)
/** So is the id of a payment, and on some chains an address or a token. Cardano's tokens begin with 56 digits. */
const hexKey = /^(?:0x)?[\da-f]{57,}$/i

/**
 * Also without its last characters: the delete key, held down, takes one away and waits. With a network, what may be the
 * id of a token there is none.
 */
export function looksLikePrivateKey(text: string, { networkId = '' } = {}): boolean {
  const typed = text.trim()
  if (namedKey.test(typed) || base58Key.test(typed)) return true
  const hasShortTokenIds =
    !networkId || networkHelpers.isAllNetwork({ networkId }) || networkHelpers.isEvmNetwork({ networkId })
  return hasShortTokenIds && hexKey.test(typed)
}
