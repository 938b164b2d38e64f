import { readFields } from '@shared/helpers/readFields'

/** How often the price of now may be paid. Tips that hardly count keep it far above that of an idle network. */
const toleratedNow = 20n
/** Prices rise by as much between quiet and wild days. */
const toleratedEver = 100n

/** Nothing where there is none, or it can't be read. */
function readGasPrice(tx: unknown): bigint {
  const { gasPrice, maxFeePerGas = gasPrice } = readFields(tx)
  return typeof maxFeePerGas === 'string' && /^0x[\da-f]{1,64}$/i.test(maxFeePerGas)
    ? BigInt(maxFeePerGas)
    : 0n
}

/** Whether a transaction pays far more for gas than the network takes, or than its sender has ever signed. */
export function checkIsHighPrice({
  encodedTx,
  networkPrice,
  signedTxs,
}: {
  encodedTx: unknown
  /** As its node has answered, if it has. */
  networkPrice: unknown
  signedTxs: unknown[]
}): boolean {
  const price = readGasPrice(encodedTx)
  const now = readGasPrice({ gasPrice: networkPrice })
  const highest = signedTxs.map(readGasPrice).reduce((one, other) => (one > other ? one : other), 0n)
  return (now > 0n && price > now * toleratedNow) || (highest > 0n && price > highest * toleratedEver)
}
