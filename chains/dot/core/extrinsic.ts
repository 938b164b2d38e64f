import { Blake2256, compact, u32 } from '@polkadot-api/substrate-bindings'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { Extension, Runtime } from '../runtime/readRuntime'
import { readAddress } from '../addresses/dotAddress'
import type { DotEncodedTx } from '../transactions/encodedTx'

// Extrinsics by the Polkadot Protocol Specification, in SCALE.

const { hexToBytes } = bytesHelpers

/** Longer ones are signed by their hash. */
const LONGEST_PAYLOAD = 256
/** Version 4, with a signature. */
const SIGNED = 0x84
const nothing = new Uint8Array()

export const joinBytes = (parts: Uint8Array[]): Uint8Array =>
  Uint8Array.from(parts.flatMap((part) => [...part]))

/**
 * Nobody sends so many transactions. A node that lies about their form could have the network read this number, which
 * comes from a server as well, as the tip: so it stays worth nothing.
 */
const HIGHEST_NONCE = 10_000_000

function writeNonce(nonce: string): Uint8Array {
  if (Number(nonce) <= HIGHEST_NONCE) return compact.enc(BigInt(nonce))
  throw new KelvraLocalError(`An account can’t have sent ${Number(nonce)} transactions`)
}

/** What is written into a transaction, and what only its signature covers. */
type Parts = { written: Uint8Array; covered: Uint8Array }

const writers: Record<string, (tx: DotEncodedTx) => Partial<Parts>> = {
  CheckSpecVersion: ({ specVersion }) => ({ covered: u32.enc(Number(specVersion)) }),
  CheckTxVersion: ({ transactionVersion }) => ({ covered: u32.enc(Number(transactionVersion)) }),
  CheckGenesis: ({ genesisHash }) => ({ covered: hexToBytes(genesisHash) }),
  CheckMortality: ({ era, blockHash }) => ({ written: hexToBytes(era), covered: hexToBytes(blockHash) }),
  CheckNonce: ({ nonce }) => ({ written: writeNonce(nonce) }),
  ChargeTransactionPayment: ({ tip }) => ({ written: compact.enc(BigInt(tip)) }),
  // Behind the tip: the fee isn't paid in a token.
  ChargeAssetTxPayment: ({ tip }) => ({ written: joinBytes([compact.enc(BigInt(tip)), Uint8Array.of(0)]) }),
  CheckMetadataHash: ({ mode, metadataHash }) =>
    mode && metadataHash
      ? { written: Uint8Array.of(1), covered: joinBytes([Uint8Array.of(1), hexToBytes(metadataHash)]) }
      : { written: Uint8Array.of(0), covered: Uint8Array.of(0) },
}

/** An optional part is left out. */
function writeDefault(identifier: string, { type }: Extension['value']): Uint8Array {
  if (type === 'void') return nothing
  if (type === 'option') return Uint8Array.of(0)
  throw new KelvraLocalError(`Transactions of this network need "${identifier}", which isn’t supported`)
}

function writeExtensions({ runtime, tx }: { runtime: Runtime; tx: DotEncodedTx }): Parts {
  const parts = runtime.extensions.map(({ identifier, value, signed }): Parts => {
    const { written, covered } = writers[identifier]?.(tx) ?? {}
    return {
      written: written ?? writeDefault(identifier, value),
      covered: covered ?? writeDefault(identifier, signed),
    }
  })
  return {
    written: joinBytes(parts.map(({ written }) => written)),
    covered: joinBytes(parts.map(({ covered }) => covered)),
  }
}

/** What is signed in fact. */
export const hashPayload = (rawTx: Uint8Array): Uint8Array =>
  rawTx.length > LONGEST_PAYLOAD ? Blake2256(rawTx) : rawTx

/** The bytes that the signature is for. */
export function writePayload(params: { runtime: Runtime; tx: DotEncodedTx }): {
  rawTx: Uint8Array
  hash: Uint8Array
} {
  const { written, covered } = writeExtensions(params)
  const rawTx = joinBytes([hexToBytes(params.tx.method), written, covered])
  return { rawTx, hash: hashPayload(rawTx) }
}

/** As it goes out. The signature begins with the number of its scheme. */
export function writeSignedTx({
  signature,
  ...params
}: {
  runtime: Runtime
  tx: DotEncodedTx
  signature: Uint8Array
}): Uint8Array {
  const { runtime, tx } = params
  const publicKey = hexToBytes(readAddress(tx.address)?.publicKey ?? '')
  const signer = runtime.address.isTagged ? [Uint8Array.of(0), publicKey] : [publicKey]
  const { written } = writeExtensions(params)
  const body = joinBytes([Uint8Array.of(SIGNED), ...signer, signature, written, hexToBytes(tx.method)])
  return joinBytes([compact.enc(body.length), body])
}

/** The id by which explorers know it. */
export const hashTx = (bytes: Uint8Array): string => `0x${bytesHelpers.bytesToHex(Blake2256(bytes))}`
