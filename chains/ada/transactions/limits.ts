import { writeCbor } from '@shared/cbor/cbor'
import type { AdaOutput } from './encodedTx'
import { writeOutput } from './writeTx'

// By the network's parameters. If it ever raises them, it refuses what is signed here, and nothing is lost.

const FIXED_FEE = 155_381n
const FEE_PER_BYTE = 44n
export const MAX_TX_BYTES = 16_384

/** An output pays for the room that it takes, and for what nodes keep beside it. */
const AMOUNT_PER_BYTE = 4310n
const BYTES_BESIDE = 160n
/** As long as any least amount. */
const ANY_AMOUNT = '1000000'

export const getLeastFee = (txBytes: number): bigint => FIXED_FEE + FEE_PER_BYTE * BigInt(txBytes)

/** What has to lie in an output at least: more with tokens in it. */
export const getLeastAmount = (output: Omit<AdaOutput, 'amount'>): bigint =>
  AMOUNT_PER_BYTE * (BYTES_BESIDE + BigInt(writeCbor(writeOutput({ ...output, amount: ANY_AMOUNT })).length))
