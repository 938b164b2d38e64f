import { networkHelpers } from '@shared/networks/networkHelpers'

const base58 = '[1-9A-HJ-NP-Za-km-z]'

/** Litecoin, Dogecoin and Nexa have beginnings of their own. */
const namedKey = /^(?:[a-z]{0,8}(?:prv|priv)|[lm]tpv|dgpv|f6rxz|nsec1|ed25519)[\w:-]{40,}$/i
/** Of Bitcoin and its relatives. Some wallets write its address, or the kind of it, in front. */
const bitcoinKey = new RegExp(`^(?:[\\w-]+:)?[25-9K-Za-e]${base58}{49,51}$`)
/** So is the id of a payment. Filecoin's long addresses have no capitals. */
const solanaKey = new RegExp(`^(?=.*[A-Z].*[a-z])${base58}{84,88}$`)
/** So is the id of a payment, and on some chains an address or a token. Cardano's tokens begin with 56 digits. */
const hexKey = /^(?:0x)?[\da-f]{57,}$/i

/** Nothing else is written so. */
const isSurelyKey = (text: string): boolean => namedKey.test(text) || bitcoinKey.test(text)
const isWholeKey = (text: string): boolean => isSurelyKey(text) || solanaKey.test(text) || hexKey.test(text)

/** In the app's languages. */
const keyWord = '(?:key|schlüssel|clave|clé|chiave|chave|ключ|kunci|khóa|鍵|钥|鑰|키|কী|कुंजी|คีย์)'
const privateWord =
  '(?:priv|secr[eè]t|segret|geheim|приват|секрет|закр[ыи]т|pribadi|rahasia|riêng|私|秘密|개인|비밀|প্রাইভেট|निजी|ส่วนตัว)'
const shortName = '(?<![\\p{L}\\d])(?:pk|priv)\\d?(?![\\p{L}\\d])'
/** "PRIVATE_KEY=". A part of a link isn't one. */
const label = new RegExp(`(?<![?&#/][^\\s:=：]*)(?:${keyWord}|${shortName})[^:=：./?]*[:=：]`, 'iu')
/** Says enough without ":", too. */
const privateKey = new RegExp(
  `${privateWord}\\p{L}{0,5}[\\s_-]*${keyWord}|${keyWord}\\s*${privateWord}|${shortName}`,
  'iu',
)
const quotes = /^[^\p{L}\d]+|[^\p{L}\d]+$/gu

/** More than any key has, with what stands around it. */
const mostLetters = 500

const isWordOrNumber = (text: string): boolean => /^(?:[A-Z]?[a-z]+|[A-Z]+|\d+)$/.test(text)
/** Some lists have ":" or "=" between an address and its key. Behind a short word, these belong to a name. */
const gap = /[^\p{L}\d]*(?:[\s,;|]|(?<=[a-z\d]{25})[:=](?=[a-z\d]{25}))[^\p{L}\d]*/iu
/** One of Solana's, behind which somebody may have typed an amount. */
const isAddress = (text: string): boolean => new RegExp(`^${base58}{43,44}$`).test(text)

const split = (text: string): string[] => text.replaceAll(quotes, '').split(gap)

/** Others look up the id of a payment together with a word, but not with an address. */
function hasKey(text: string): boolean {
  const parts = split(text)
  // In a field, the line's end that copying leaves within a key is a blank.
  const isPart = (part: string) => !isWordOrNumber(part) && !isAddress(part) && !isWholeKey(part)
  const isBesideAddress = parts.length === 1 || parts.filter((part) => /^[\w:]{25,}$/.test(part)).length > 1
  return (
    parts.some(isSurelyKey) ||
    (parts.some(isWholeKey) && isBesideAddress) ||
    (parts.length === 2 && parts.every(isPart) && isWholeKey(parts.join(''))) ||
    // In the files that Solana's own programs keep, a key is a list of its bytes.
    (parts.length > 31 && parts.every((part) => /^\d{1,3}$/.test(part)))
  )
}

function hasNamedKey(text: string): boolean {
  if (!privateKey.test(text)) return false
  // Some languages leave no blank between a word and what follows it.
  const parts = split(text.replaceAll(/[^!-~]+/g, ' ')).filter((part) => /\d/.test(part))
  return parts.some(isWholeKey) || hasKey(parts.join(' '))
}

/** A whole key, alone or right behind its name. With a network, what may be the id of a token there is none. */
export function looksLikePrivateKey(text: string, { networkId = '' } = {}): boolean {
  if (text.length > mostLetters) return false
  const hasShortTokenIds =
    !networkId || networkHelpers.isAllNetwork({ networkId }) || networkHelpers.isEvmNetwork({ networkId })
  if (!hasShortTokenIds && /^(?:0x)?[\da-f]*$/i.test(text.trim())) return false
  if (hasNamedKey(text)) return true
  return text
    .split(label)
    .some((value, index) => hasKey(value) || (index > 0 && isWholeKey(/\w[\w:-]*/.exec(value)?.[0] ?? '')))
}
