/*
 * Turns what a site passes to the signing methods into the type and text to be signed. The readers
 * work inside readOrRefuse, so what they throw on bad input passes through it. Where the kind of
 * typed data isn't said, its shape decides after parsing: a plain object goes to
 * readSiteTypedData, anything else is read as the legacy list.
 */
import { keepSignedFields } from '@chains/base/typedData/keepSignedFields'
import { readLegacyTypedData, readTypedData } from '@chains/base/typedData/readTypedData'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readOrRefuse } from '../readOrRefuse'

export type SiteMessage = {
  type: EMessageTypesEth
  message: string
}

const parse = (data: unknown): unknown => {
  if (typeof data !== 'string') return data
  try {
    // Text that isn't JSON is handed on unchanged, for the reader to judge.
    return JSON.parse(data)
  } catch {
    return data
  }
}

/**
 * An undefined message becomes the text 'null', since JSON.stringify(undefined) gives no text.
 */
const write = (message: unknown): string =>
  typeof message === 'string' ? message : JSON.stringify(message ?? null)

/** `eth_sign` signs it as it is. */
export const readSiteHash = (hash: unknown): SiteMessage =>
  readOrRefuse(() => {
    // 64 hex digits make 32 bytes.
    if (typeof hash !== 'string' || !/^(0x)?[0-9a-f]{64}$/i.test(hash)) {
      throw new Error('eth_sign takes a hash of 32 bytes')
    }
    return { type: EMessageTypesEth.ETH_SIGN, message: hash }
  })

/** Sites give EIP-712's object, or its JSON text. */
export const readSiteTypedData = (data: unknown, type = EMessageTypesEth.TYPED_DATA_V4): SiteMessage =>
  readOrRefuse(() => ({ type, message: write(keepSignedFields(readTypedData(data))) }))

/** By `eth_signTypedData` some mean the list of fields from before EIP-712, others its object. */
export function readUnversionedTypedData(data: unknown): SiteMessage {
  const read = parse(data)
  if (isPlainObject(read)) return readSiteTypedData(read)
  return readOrRefuse(() => {
    const signed = readLegacyTypedData(read).map(({ name, type, value }) => ({ name, type, value }))
    return { type: EMessageTypesEth.TYPED_DATA_V1, message: write(signed) }
  })
}
