import { MaxUint256 } from 'ethers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { parseAmount } from '@shared/numbers/parseAmount'
import { EErc20MethodSelectors } from '../decoder/methodSelectors'
import { encodeCall } from './encodeCall'

/** The data of a call that lets a spender move a token, up to an amount in token units. */
export function encodeApproval({
  spender,
  amount,
  decimals,
  isUnlimited,
}: {
  spender: string
  amount: string
  decimals: number
  isUnlimited?: boolean
}): string {
  return encodeCall({
    selector: EErc20MethodSelectors.tokenApprove,
    types: ['address', 'uint256'],
    // What can't be read as an amount must not become leave for everything.
    values: [spender, isUnlimited ? MaxUint256 : parseAmount({ amount, decimals: checkIsDefined(decimals) })],
  })
}
