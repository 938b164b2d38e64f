import { calculateNativeAmountInActions } from '@chains/display'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { TxClaims } from '../../base/types'
import { readFee } from '../transactions/computeBudget'
import { listInstructions, readMessage } from '../transactions/message'
import { CREATE_TOKEN_ACCOUNT_RENT, opensTokenAccount } from '../transactions/tokenTransfers'

/** Any number of payments can get into blocks side by side: they only share the balance. */
export function describeClaims({
  decodedTx: { owner, actions, encodedTx },
  decimals,
}: {
  decodedTx: DecodedTx
  decimals: number
}): TxClaims {
  const spends: Record<string, string> = {}
  const add = (token: string, amount: string) => {
    spends[token] = toDecimal(spends[token] ?? 0)
      .plus(amount)
      .toFixed()
  }
  for (const { isNative, isNFT, tokenIdOnNetwork, amount, from } of actions.flatMap(
    ({ assetTransfer }) => assetTransfer?.sends ?? [],
  )) {
    if (!isNative && !isNFT && from === owner) add(tokenIdOnNetwork, amount)
  }
  add('', calculateNativeAmountInActions(actions).nativeAmount)
  if (encodedTx !== undefined) {
    const message = readMessage(encodedTx)
    add('', writeAmount({ units: readFee(message), decimals }))
    for (const _account of listInstructions(message).filter(opensTokenAccount)) {
      add('', CREATE_TOKEN_ACCOUNT_RENT)
    }
  }
  return { exclusive: [], spends }
}
