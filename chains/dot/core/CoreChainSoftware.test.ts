import { Metadata, TypeRegistry } from '@polkadot/types'
import assetHubKusama from '@polkadot/types-support/metadata/v15/asset-hub-kusama-hex'
import assetHubPolkadot from '@polkadot/types-support/metadata/v15/asset-hub-polkadot-hex'
import kusama from '@polkadot/types-support/metadata/v15/kusama-hex'
import polkadot from '@polkadot/types-support/metadata/v15/polkadot-hex'
import { ed25519 } from '@noble/curves/ed25519.js'
import { expect, it } from 'vitest'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readRuntime } from '../runtime/readRuntime'
import { encodeTransfer, readTransfer } from '../transactions/transfers'
import { readSignedTx } from '../transactions/readSignedTx'
import { writeAddress } from '../addresses/dotAddress'
import { attachSignature } from './attachSignature'
import { readLastBlock, writeEra } from './era'
import { writePayload } from './extrinsic'

const { bytesToHex } = bytesHelpers
/**
 * A fixed private key with the bytes 1 to 32. Ed25519 signatures are deterministic, so signing the
 * same bytes twice below gives the same signature.
 */
const key = Uint8Array.from({ length: 32 }, (_, index) => index + 1)
const friendKey = '22'.repeat(32)

it.each([
  ['Polkadot', polkadot, 0, false],
  ['Kusama', kusama, 2, false],
  ['Polkadot Asset Hub', assetHubPolkadot, 0, true],
  ['Kusama Asset Hub', assetHubKusama, 2, true],
])('writes transactions of %s as its own library does', (_name, answer, prefix, hasAssets) => {
  // Behind the length.
  const metadata = `0x${answer.slice(answer.indexOf('6d657461'))}` as const
  const registry = new TypeRegistry()
  const description = new Metadata(registry, metadata)
  registry.setMetadata(description)
  const runtime = readRuntime(metadata)
  const address = writeAddress({ publicKey: bytesToHex(ed25519.getPublicKey(key)), prefix })
  const to = writeAddress({ publicKey: friendKey, prefix })
  const transfers = [
    { to, units: 12_345_678_901n },
    { to, units: 1n, keepAlive: true },
    ...(hasAssets ? [{ to, units: 5_000_000n, assetId: '1984' }] : []),
  ]
  // 300 bytes make the payload longer than 256 bytes, the length from which a digest is signed in
  // its place. The transfers stay below it.
  const remark = registry.createType('Call', { callIndex: [0, 0], args: [`0x${'ab'.repeat(300)}`] }).toHex()
  const methods = transfers.map((transfer) => encodeTransfer({ runtime, transfer }))

  for (const method of [...methods, remark]) {
    // The numbers are hex, as the payload type takes them: 0x0165ec15 is block 23456789, and 0x0a
    // is the nonce 10 that is read back below.
    const tx = {
      address,
      blockHash: `0x${'11'.repeat(32)}`,
      blockNumber: '0x0165ec15',
      era: writeEra(0x0165ec15),
      genesisHash: `0x${'33'.repeat(32)}`,
      method,
      nonce: '0x0a',
      specVersion: '0x0f4240',
      transactionVersion: '0x1a',
      tip: '0x05f5e100',
      signedExtensions: registry.signedExtensions,
      version: 4,
      metadataRpc: metadata,
    }
    const { rawTx, hash } = writePayload({ runtime, tx })
    const payload = registry.createType('ExtrinsicPayload', tx, { version: 4 })
    // The option leaves out the length before the method, which isn't part of what gets signed.
    expect(bytesToHex(rawTx)).toBe(bytesToHex(payload.toU8a({ method: true })))
    // For short payloads the field called hash holds the payload itself; only the remark gives a
    // digest of 32 bytes.
    expect(hash.length).toBe(method === remark ? 32 : rawTx.length)

    const signed = attachSignature({ tx, signature: ed25519.sign(hash, key) })
    const extrinsic = registry.createType(
      'Extrinsic',
      { method: registry.createType('Call', method) },
      { version: 4 },
    )
    // The leading 00 byte marks the signature as ed25519.
    extrinsic.addSignature(address, `0x00${bytesToHex(ed25519.sign(hash, key))}`, payload.toHex())
    expect(signed).toMatchObject({ rawTx: extrinsic.toHex(), txid: extrinsic.hash.toHex() })
    expect(readSignedTx({ runtime, tx: signed.rawTx })).toEqual({ signer: address, nonce: 10, method })
  }
  // Reading gives back what was written, with keepAlive and the asset's id where they were set.
  expect(methods.map((method) => readTransfer({ runtime, method }))).toEqual(transfers)
  expect(readTransfer({ runtime, method: remark })).toBeUndefined()
})

it('tells the last block of a transaction as the network does', () => {
  const registry = new TypeRegistry()
  // The pairs cover the shortest period, 4, a long one, and the 64 that writeEra uses.
  for (const [current, period] of [
    [23_456_789, 64],
    [23_456_789, 4],
    [100, 8192],
    [0x0165ec15, 64],
  ]) {
    const era = registry.createType('ExtrinsicEra', { current, period })
    const hex = era.toHex()
    const blockNumber = `0x${Number(current).toString(16)}`
    // The library's death is the first block in which the transaction no longer counts, so the
    // last good one is one before it. For block 23456789 and period 64, death is 23456853 and the
    // last block 23456852.
    expect(readLastBlock({ era: hex, blockNumber })).toBe(era.asMortalEra.death(Number(current)) - 1)
    // writeEra takes no period, so it can be compared only where the period is 64.
    if (period === 64) expect(writeEra(Number(current))).toBe(hex)
  }
  // The era 0x00 stands for a transaction that doesn't run out, so it has no last block.
  expect(readLastBlock({ era: '0x00', blockNumber: '0x64' })).toBeUndefined()
})
