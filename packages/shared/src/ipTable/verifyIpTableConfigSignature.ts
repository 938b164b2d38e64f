import { CDN_SIGNER_ADDRESS } from '@shared/constants/buildSettings'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { IpTableConfig } from './IpTableConfig'
import { recoverMessageSigner } from './recoverMessageSigner'

/** Whether our own signer vouches for every field of the table. Never throws. */
export function verifyIpTableConfigSignature(table: IpTableConfig, signer = CDN_SIGNER_ADDRESS): boolean {
  try {
    const { signature, ...content } = table
    if (!signature) return false
    const address = recoverMessageSigner({ message: stableStringify(content), signature })
    return address === signer.toLowerCase()
  } catch {
    return false
  }
}
