import { networkHelpers } from '@shared/networks/networkHelpers'

const base58 = '[1-9A-HJ-NP-Za-km-z]'

/** Litecoin, Dogecoin and Nexa have beginnings of their own. */
const namedKey = /^(?:[a-z]{0,8}(?:prv|priv)|[lm]tpv|dgpv|f6rxz|nsec1|ed25519)[\w:-]{40,}$/i
/** Of Bitcoin and its relatives, where some wallets name the kind of its addresses first, and of Solana. */
const base58Key = new RegExp(`^(?:p2[\\w-]+:)?(?:${base58}{50,52}|${base58}{84,88})$`)
/** So is the id of a payment, and on some chains an address or a token. Cardano's tokens begin with 56 digits. */
const hexKey = /^(?:0x)?[\da-f]{57,}$/i
/** In the files that Solana's own programs keep, a key is a list of its bytes. */
const byteList = /^(?:\d{1,3},){31,}\d{1,3}$/

const isWholeKey = (text: string): boolean =>
  [namedKey, base58Key, hexKey, byteList].some((pattern) => pattern.test(text))

/** "PRIVATE_KEY=", in the app's languages. A part of a link isn't one. */
const label =
  /(?<![?&#/][^\s:=：]*)(?:key|schlüssel|clave|clé|chiave|chave|ключ|kunci|khóa|鍵|钥|鑰|키|কী|कुंजी|คีย์)[^:=：./?]*[:=：]/i
const quotes = /^[^\p{L}\d]+|[^\p{L}\d]+$/gu

/** More than any key has, with what stands around it. */
const mostLetters = 500

const isWordOrNumber = (text: string): boolean => /^(?:[A-Z]?[a-z]+|[A-Z]+|\d+)$/.test(text)
/** One of Solana's, behind which somebody may have typed an amount. */
const isAddress = (text: string): boolean => new RegExp(`^${base58}{43,44}$`).test(text)

/** With nothing beside it but quotes. Others look up the id of a payment together with a word. */
function isKeyAlone(text: string): boolean {
  const parts = text.replaceAll(quotes, '').replaceAll(/,\s+/g, ',').split(/\s+/)
  // In a field, the line's end that copying leaves within a key is a blank.
  const isPart = (part: string) => !isWordOrNumber(part) && !isAddress(part) && !isWholeKey(part)
  const mayBeBroken = parts.length === 2 && parts.every(isPart)
  return (
    parts.every(isWholeKey) ||
    parts.some((part) => namedKey.test(part)) ||
    (mayBeBroken && isWholeKey(parts.join('')))
  )
}

/** A whole key, alone or right behind its name. With a network, what may be the id of a token there is none. */
export function looksLikePrivateKey(text: string, { networkId = '' } = {}): boolean {
  if (text.length > mostLetters) return false
  const hasShortTokenIds =
    !networkId || networkHelpers.isAllNetwork({ networkId }) || networkHelpers.isEvmNetwork({ networkId })
  if (!hasShortTokenIds && /^(?:0x)?[\da-f]*$/i.test(text.trim())) return false
  const [unnamed = '', ...named] = text.split(label)
  if (named.length === 0) return isKeyAlone(unnamed)
  return named.some((value) => isKeyAlone(value) || isWholeKey(/\w[\w:-]*/.exec(value)?.[0] ?? ''))
}
