import { parseUnits } from 'ethers'
import { ServerError } from '../../../services/ServerError'

/** In the smallest unit. What can't be read is refused, and nothing is rounded. */
export const parseTokenAmount = ({ text, decimals }: { text: string; decimals: number }): bigint => {
  const [, fraction = ''] = /^\d+(?:\.(\d+))?$/.exec(text) ?? []
  if (!/^\d+(\.\d+)?$/.test(text) || fraction.length > decimals) {
    throw new ServerError({ code: 400, message: `"${text}" is no amount with up to ${decimals} decimals` })
  }
  return parseUnits(text, decimals)
}
