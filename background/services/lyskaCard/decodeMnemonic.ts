import { entropyToMnemonic } from '@secret/phrasesAndKeys'
import { LyskaFlag } from '@shared/constants/lyskaCard'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readPhraseNumber } from './phraseNumber'

const ending = new RegExp(`^(.+)${LyskaFlag.TAG}([0-9a-f]{2})[0-9a-f]{2}$`, 's')

/** What earlier apps wrote: the phrase itself, in hex. */
function readText(payload: string): string {
  const [hex] = /^([0-9a-f]{2})*/i.exec(payload) ?? ['']
  return new TextDecoder().decode(bytesHelpers.hexToBytes(hex))
}

const readers: Partial<Record<number, (body: string) => string>> = {
  1: (body) => (/^\d+$/.test(body) ? readPhraseNumber(BigInt(body)).join(' ') : ''),
  2: (body) => entropyToMnemonic(bytesHelpers.hexToBytes(body)),
}

function read(payload: string): string {
  const [, body, version] = ending.exec(payload) ?? []
  if (body === undefined) return readText(payload)
  return readers[parseInt(version, 10)]?.(body) ?? ''
}

/** The phrase of a backup card's text; empty when there is none in it. */
export async function decodeMnemonic(payload: string): Promise<string> {
  try {
    return read(payload).trim()
  } catch {
    return ''
  }
}
