import { BigNumber } from 'bignumber.js'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import { KelvraLocalError } from '@shared/errors'
import { IMPL_EVM } from '@shared/networks/chainImpls'
import type { QRCodeHandler } from '../QRCodeHandler'

const request = /^ethereum:(?:pay-)?([^@/?]+)(?:@(\d+))?(?:\/([^?]*))?(?:\?(.*))?$/is
const largest = new BigNumber(2).pow(256)

/** A whole number, which may be written as "2.014e18". */
function readNumber(text?: string): string | undefined {
  if (!text) return undefined
  const number = /^\d+(\.\d+)?(e\d{1,2})?$/i.test(text) ? new BigNumber(text) : undefined
  if (!number?.isInteger() || number.gte(largest)) throw new KelvraLocalError('Invalid amount')
  return number.toFixed()
}

/** A payment by EIP-681, of the chain's own coin or of a token. */
export const ethereum: QRCodeHandler = async (text, { backgroundApi }) => {
  const [, target, id = '1', call, query] = request.exec(text) ?? []
  if (!target) return null
  const { address, value, uint256, amount, ...others } = Object.fromEntries(new URLSearchParams(query))
  const isToken = call === 'transfer'
  // Some shops name a token in words of their own. As many of the chain's coin may be worth far more.
  if (!isToken && Object.keys(others).some((name) => /^(token|contract|asset)/i.test(name))) return null
  // Paid as if it were a plain payment, any other call would leave the coins with the contract.
  if (call && !isToken) return null
  const recipient = isToken ? address : target
  // So would tokens that are sent to their own contract.
  if (!recipient || (isToken && recipient.toLowerCase() === target.toLowerCase())) return null

  const { networks } = await backgroundApi.serviceNetwork.getNetworksByImpls({ impls: [IMPL_EVM] })
  return {
    type: EQRCodeHandlerType.ETHEREUM,
    data: {
      address: recipient,
      id,
      network: networks.find(({ chainId }) => chainId === id),
      tokenAddress: target,
      value: isToken ? undefined : readNumber(value),
      uint256: isToken ? readNumber(uint256) : undefined,
      amount,
    },
  }
}
