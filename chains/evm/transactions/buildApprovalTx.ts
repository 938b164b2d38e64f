/*
 * Turns the details of an approval into a call to the token's contract, which moves no coins.
 */
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import type { ApproveInfo } from '@shared/types/approveInfo'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { encodeApproval } from './encodeApproval'

export function buildApprovalTx({ owner, spender, amount, isMax, tokenInfo }: ApproveInfo): EvmEncodedTx {
  const { address, decimals } = checkIsDefined(
    tokenInfo,
    'buildEncodedTx ERROR: transferInfo.tokenInfo is missing',
  )
  // The spender stands only in the data; `to` is the token.
  return {
    from: owner,
    to: address,
    value: '0x0',
    data: encodeApproval({ spender, amount, decimals, isUnlimited: isMax }),
  }
}
