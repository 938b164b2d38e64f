import { bech32 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** Addresses are longer than the texts for which bech32 was made. */
const maxLength = 2000

const name = String.raw`[^<>()[\]\\.,;:\s@"]+`
const lightningAddress = new RegExp(String.raw`^(?:${name}(?:\.${name})*|".+")@(?:[\w-]+\.)+[a-z]{2,}$`, 'i')

/** Recipients often come as links: "lightning:…". */
export const omitLightningScheme = (text: string): string => text.trim().replace(/^lightning:/i, '')

/** It has the form of an e-mail address. */
export const isLightningAddress = (text: string): boolean => lightningAddress.test(text)

export function bech32Decode(text: string, encoding: 'utf-8' | 'hex' = 'utf-8'): string {
  const { words } = bech32.decode(text as `${string}1${string}`, maxLength)
  return bytesHelpers.bytesToText(bech32.fromWords(words), encoding)
}

/** The LNURL in a text (LUD-01, LUD-17), and the address that it stands for. What only looks like one is none. */
function readLnurl(text: string): { lnurl: string; url: string } | undefined {
  const [, ofScheme] = /lnurl[pwc]:(\S+)/i.exec(text) ?? []
  const [ofBech32 = ''] = /lnurl[a-z\d]+/i.exec(text) ?? []
  const lnurl = ofScheme ?? ofBech32
  if (!lnurl) return undefined
  try {
    const url = ofScheme ? `https://${ofScheme.replace(/^\/*/, '')}` : bech32Decode(lnurl)
    return new URL(url).protocol === 'https:' ? { lnurl, url } : undefined
  } catch {
    return undefined
  }
}

export const findLnurl = (text: string): string | null => readLnurl(text.trim())?.lnurl ?? null

/** Where to ask what an LNURL or a Lightning address (LUD-16) is about. Nothing for other texts. */
export function getLnurlServiceUrl(text: string): string | undefined {
  const trimmed = omitLightningScheme(text)
  const found = readLnurl(trimmed)
  if (found) return found.url
  if (!isLightningAddress(trimmed)) return undefined
  const at = trimmed.lastIndexOf('@')
  const [user, host] = [trimmed.slice(0, at), trimmed.slice(at + 1)].map((part) => part.toLowerCase())
  return `https://${host}/.well-known/lnurlp/${encodeURIComponent(user)}`
}
