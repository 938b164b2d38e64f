/*
 * Builds the call that wraps or unwraps native coins, sent to the wrapping contract.
 */
import { EWrappedType } from '@shared/enums/swap'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { WrappedInfo } from '@shared/types/wrappedInfo'
import { EWrapperTokenMethodSelectors } from '../decoder/methodSelectors'
import { encodeCall } from './encodeCall'

/** Native coins into their wrapped token, or back. */
export function buildWrapTx({
  wrappedInfo: { from, type, contract, amount },
  decimals,
}: {
  wrappedInfo: WrappedInfo
  /** Of the native coin. */
  decimals: number
}): EvmEncodedTx {
  const units = parseAmount({ amount, decimals })
  // Any type other than DEPOSIT is a withdrawal.
  const isDeposit = type === EWrappedType.DEPOSIT
  const { deposit, withdraw } = EWrapperTokenMethodSelectors
  // A deposit pays the coins in as `value`. A withdrawal sends none and names the amount only in
  // its data.
  return {
    from,
    to: contract,
    value: isDeposit ? hexHelpers.hexlify(units) : '0x0',
    data: encodeCall({ selector: isDeposit ? deposit : withdraw, types: ['uint256'], values: [units] }),
  }
}
