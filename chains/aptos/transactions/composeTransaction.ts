import { AccountAddress, ChainId, RawTransaction, SimpleTransaction } from '@aptos-labs/ts-sdk'
import type { TransactionPayload } from '@aptos-labs/ts-sdk'

/** For a call that names no limit. */
export const DEFAULT_MAX_GAS = 200_000n

/** A transaction of a single signer, who pays the fee himself. */
export const composeTransaction = ({
  sender,
  sequenceNumber,
  payload,
  maxGasAmount = DEFAULT_MAX_GAS,
  gasUnitPrice,
  expiration,
  chainId,
}: {
  sender: string
  sequenceNumber: bigint
  payload: TransactionPayload
  maxGasAmount?: bigint
  gasUnitPrice: bigint
  expiration: bigint
  /** Of the network that the user has chosen, whatever its node says. */
  chainId: number
}): SimpleTransaction =>
  new SimpleTransaction(
    new RawTransaction(
      AccountAddress.from(sender),
      sequenceNumber,
      payload,
      maxGasAmount,
      gasUnitPrice,
      expiration,
      new ChainId(chainId),
    ),
  )
