import { isPlainObject } from '@shared/helpers/isPlainObject'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTx } from '@shared/types/decodedTx'

/**
 * In coins: what the accounts that the transactions open for their recipients have to keep, what is put down for
 * storage, and what goes along with tokens for a while.
 */
export const sumAccountRents = (decodedTxs: Pick<DecodedTx, 'extraInfo'>[]): string =>
  decodedTxs
    .reduce((sum, { extraInfo }) => {
      const { createTokenAccountFee, storageDeposit, attachedCoins } = isPlainObject(extraInfo)
        ? extraInfo
        : {}
      const rent = createTokenAccountFee ?? storageDeposit ?? attachedCoins
      return isPlainObject(rent) ? sum.plus(String(rent.amount)) : sum
    }, toDecimal(0))
    .toFixed()
