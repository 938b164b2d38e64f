import { BigNumber } from 'bignumber.js'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { chainValueHelpers } from '@shared/numbers/chainValueHelpers'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { isAskedFor, readPayment } from './readPayment'

type Token = Pick<TokenInfo, 'decimals'> & Partial<TokenInfo>

/** A plain decimal number, or nothing for what the token can't be divided into. */
const writePlain = (amount: unknown, { decimals = Infinity }: Partial<Token> = {}): string => {
  const text = typeof amount === 'number' ? new BigNumber(amount).toFixed() : amount
  if (typeof text !== 'string' || !/^\d+(\.\d+)?$/.test(text)) return ''
  const number = new BigNumber(text)
  return (number.decimalPlaces() ?? 0) > decimals ? '' : number.toFixed()
}

/** How much a payment code asks for, in units of the token. Empty when it leaves that open or names another token. */
export async function parseOnChainAmount(result: QRCodeResult, token?: Token): Promise<string> {
  const payment = readPayment(result)
  if (payment && token && !isAskedFor(payment, token)) return ''
  const { type, data } = result
  if (type === EQRCodeHandlerType.ETHEREUM && payment && token) {
    const value = data.value ?? (data.amount ? undefined : data.uint256)
    if (value) return chainValueHelpers.convertTokenChainValueToAmount({ value, token })
  }
  return typeof data === 'object' && 'amount' in data ? writePlain(data.amount, token) : ''
}
