import { BigNumber } from 'bignumber.js'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { sumByToken } from './sumByToken'

type Params = { transfers: DecodedTxTransferInfo[]; direction: EDecodedTxDirection }

/** What one side of a transfer changes, as a text with signs, and its value while all prices are known. */
export function buildTransferChangeInfo({ transfers, direction }: Params): {
  change: string
  fiatValue?: string
} {
  const sign = direction === EDecodedTxDirection.OUT ? '-' : ''
  const sums = sumByToken(transfers)
  const change = sums.map(({ amount, symbol, name }) =>
    numberFormat(`${sign}${amount}`, {
      formatter: 'balance',
      formatterOptions: { tokenSymbol: symbol || name, showPlusMinusSigns: true },
    }),
  )
  const value = BigNumber.sum(
    0,
    ...sums.map(({ amount, price }) => toDecimal(amount).times(toDecimal(price))),
  )
  return { change: change.join(', '), fiatValue: value.gt(0) ? value.toFixed() : undefined }
}
