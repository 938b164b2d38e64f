import { KeyType, PublicKey } from '@near-js/crypto'
import { base58 } from '@scure/base'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

/** From the hex that accounts have. */
export const readPublicKey = (pub: string): PublicKey =>
  new PublicKey({ keyType: KeyType.ED25519, data: bytesHelpers.hexToBytes(pub) })

/** As nodes write it. Keys of other curves aren't ours. */
export const writePublicKey = ({ ed25519Key }: Pick<PublicKey, 'ed25519Key'>): string =>
  `ed25519:${base58.encode(Uint8Array.from(ed25519Key?.data ?? []))}`
