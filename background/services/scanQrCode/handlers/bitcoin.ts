import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraLocalError } from '@shared/errors'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { parseAmount } from '@shared/numbers/parseAmount'
import type { QRCodeHandler } from '../QRCodeHandler'

/** As a number, which has to say the same: it would be another amount otherwise. */
function readAmount({ text, decimals }: { text: string; decimals: number }): number {
  try {
    const units = parseAmount({ amount: text, decimals })
    const amount = Number(text)
    if (units === parseAmount({ amount: amount.toFixed(decimals), decimals })) return amount
  } catch {
    // Said below.
  }
  throw new KelvraLocalError('Invalid amount')
}

/** A payment by BIP21. */
export const bitcoin: QRCodeHandler = async (text, { backgroundApi, bitcoinUrlScheme = 'bitcoin' }) => {
  const start = `${bitcoinUrlScheme}:`
  if (text.slice(0, start.length).toLowerCase() !== start) return null
  const [address] = text.slice(start.length).split('?')
  if (address.startsWith('//')) return null
  const query = text.slice(start.length + address.length + 1)
  const { amount, label, message, ...paramList } = Object.fromEntries(new URLSearchParams(query))
  // Who doesn't know what is required would pay something else than was asked for. Nothing is known here.
  if (Object.keys(paramList).some((name) => /^req-/i.test(name))) return null
  const network = await backgroundApi.serviceNetwork.getNetwork({ networkId: getNetworkIdsMap().btc })
  return {
    type: EQRCodeHandlerType.BITCOIN,
    data: {
      address,
      amount: amount ? readAmount({ text: amount, decimals: network.decimals }) : undefined,
      label,
      message,
      paramList,
      network,
    },
  }
}
