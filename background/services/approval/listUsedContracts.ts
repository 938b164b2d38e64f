import { readFields } from '@shared/helpers/readFields'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'

/** Tokens are contracts, too: to pay with one, or to approve it, isn't to use an exchange. */
const isOfToken = ({ isOfToken: isCall, tokenApprove, assetTransfer }: DecodedTxAction): boolean => {
  if (!assetTransfer || assetTransfer.isInternalSwap || assetTransfer.isInternalStaking) {
    return Boolean(isCall ?? tokenApprove)
  }
  const { sends, receives } = assetTransfer
  return receives.length === 0 && sends.some(({ isNative }) => !isNative)
}

/** The contract that a transaction calls, and those that it lets take something. */
export function listUsedContracts({ to = '', actions, encodedTx }: DecodedTx): string[] {
  const given = actions.flatMap(({ tokenApprove }) => tokenApprove ?? [])
  const spenders = given.filter(({ amount }) => Number(amount) !== 0).map(({ spender }) => spender)
  const { data } = readFields(encodedTx)
  const isCall = typeof data === 'string' && data.length > '0x'.length
  return isCall && !actions.some(isOfToken) ? [...spenders, to] : spenders
}
