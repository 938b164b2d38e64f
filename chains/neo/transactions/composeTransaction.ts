import { base64 } from '@scure/base'
import type { NeoSigner, NeoTransaction } from './NeoTransaction'

/** In blocks: some minutes. */
const lifetime = 100

/** Equal payments differ by it: the network takes the same bytes once. */
const pickNonce = (): number => crypto.getRandomValues(new Uint32Array(1))[0] ?? 0

export const getLastBlock = (blockCount: number): number => blockCount + lifetime

export const composeTransaction = ({
  signers,
  script,
  blockCount,
  systemFee = '0',
  networkFee = '0',
}: {
  signers: NeoSigner[]
  script: Uint8Array
  blockCount: number
  systemFee?: string
  networkFee?: string
}): NeoTransaction => ({
  version: 0,
  nonce: pickNonce(),
  sysfee: systemFee,
  netfee: networkFee,
  validuntilblock: getLastBlock(blockCount),
  signers,
  attributes: [],
  script: base64.encode(script),
  witnesses: [],
})
