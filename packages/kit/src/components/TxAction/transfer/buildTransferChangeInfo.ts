import { BigNumber } from 'bignumber.js'
import { EDecodedTxDirection } from '@shared/enums/decodedTx'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { isNamesake } from '@shared/tokens/knownTokens'
import { nameToken } from '@shared/tokens/nameToken'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { identifyTransfer } from './identifyTransfer'
import { sumByToken } from './sumByToken'

type Params = {
  transfers: DecodedTxTransferInfo[]
  /** Missing where it doesn't move. */
  direction?: EDecodedTxDirection
  /** Of the transaction. */
  networkId: string
  /** Of the network's own coin. */
  coinSymbol?: string
  /** The row has room for the token's contract elsewhere. */
  isAlone: boolean
}

/** What has no price comes with 0 for one, and would count as worthless in a sum. */
const findWorth = ({ amount, price, isUncounted }: DecodedTxTransferInfo): BigNumber =>
  isUncounted || !toDecimal(price).gt(0) ? toDecimal(Number.NaN) : toDecimal(amount).times(toDecimal(price))

/** What one side of a transfer changes, as a text with signs, and its value while all prices are known. */
export function buildTransferChangeInfo({ transfers, direction, networkId, coinSymbol, isAlone }: Params): {
  change: string
  fiatValue?: string
} {
  const sign = direction === EDecodedTxDirection.OUT ? '-' : ''
  const sums = sumByToken(transfers)
  const tokens = sums.map((sum) => ({ sum, token: { ...identifyTransfer(sum, networkId), coinSymbol } }))
  // A row cuts off its end, and with it the contract that tells a copy from the real thing.
  const copiesFirst = tokens.toSorted((a, b) => Number(isNamesake(b.token)) - Number(isNamesake(a.token)))
  const change = copiesFirst.map(({ sum, token }) => {
    const name = isAlone ? cleanTokenSymbol(token.symbol ?? '') : nameToken(token)
    if (sum.isUncounted) return name
    const amount = numberFormat(`${sign}${sum.amount}`, {
      formatter: 'balance',
      formatterOptions: { showPlusMinusSigns: direction !== undefined },
    })
    return `${amount} ${name}`.trimEnd()
  })
  const value = BigNumber.sum(0, ...sums.map(findWorth))
  return { change: change.filter(Boolean).join(', '), fiatValue: value.gt(0) ? value.toFixed() : undefined }
}
