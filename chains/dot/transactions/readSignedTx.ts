import { SizedBytes, Tuple, Variant, compactNumber, u8 } from '@polkadot-api/substrate-bindings'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { Runtime } from '../runtime/readRuntime'

// Extrinsics by the Polkadot Protocol Specification, in SCALE.

const signature = Variant({ Ed25519: SizedBytes(64), Sr25519: SizedBytes(64), Ecdsa: SizedBytes(65) })

/** Whose transaction it is, and what it does. Nothing for those that a block's author puts in. */
export function readSignedTx({
  runtime,
  tx,
}: {
  runtime: Runtime
  /** As blocks have it; hex. */
  tx: string
}): { signer: string; nonce: number; method: string } | undefined {
  const { address, extensions, getCodec, call } = runtime
  const codec = Tuple(
    compactNumber,
    u8,
    address.codec,
    signature,
    ...extensions.map(({ value }) => getCodec(value)),
    call,
  )
  try {
    const [, version, from, , ...rest] = codec.dec(bytesHelpers.hexToBytes(tx))
    const nonce = rest[extensions.findIndex(({ identifier }) => identifier === 'CheckNonce')]
    const signer = isPlainObject(from) ? from.value : from
    if (version < 128 || typeof signer !== 'string' || typeof nonce !== 'number') return undefined
    return { signer, nonce, method: hexHelpers.hexlify(call.enc(rest.at(-1))) }
  } catch {
    return undefined
  }
}
