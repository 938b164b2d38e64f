import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { EErc20TxDescriptionName, raisesAllowance } from '../decoder/txDescriptionNames'
import { encodeApproval } from './encodeApproval'

/** Gives an approval another allowance. Nothing when the transaction is no approval. */
export async function rewriteApproval({
  encodedTx,
  tokenApproveInfo: { allowance, isUnlimited },
  getDecimals,
}: {
  encodedTx: EvmEncodedTx
  tokenApproveInfo: TokenApproveInfo
  /** Of the token. Who can't tell must throw: the old allowance would be signed and the new one shown. */
  getDecimals: () => Promise<number>
}): Promise<EvmEncodedTx | undefined> {
  const call = new EVMContractDecoder().parseERC20({ data: encodedTx.data, value: 0n })
  if (!call || (call.name !== EErc20TxDescriptionName.Approve && !raisesAllowance(call.name)))
    return undefined
  const data = encodeApproval({
    spender: String(call.args[0]),
    amount: allowance,
    decimals: await getDecimals(),
    isUnlimited,
  })
  return { ...encodedTx, data }
}
