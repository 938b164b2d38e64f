import { EMessageTypesBtc, EMessageTypesEth } from '@shared/enums/messageTypes'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { buildBindingMessage } from './buildBindingMessage'

/** What is given to `serviceSend.signMessage`. */
export const buildBindingRequest = (
  binding: Parameters<typeof buildBindingMessage>[0],
): UnsignedMessage & { type: EMessageTypesBtc | EMessageTypesEth } => ({
  type: binding.networkId.startsWith('btc--') ? EMessageTypesBtc.BIP322 : EMessageTypesEth.PERSONAL_SIGN,
  message: buildBindingMessage(binding),
})
