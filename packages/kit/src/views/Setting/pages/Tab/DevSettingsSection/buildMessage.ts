/*
 * Turns a plain text into the unsigned message that suits a network. The network's implementation
 * decides the type, and each result is marked as not coming from a dApp.
 */
import {
  EMessageTypesAptos,
  EMessageTypesBtc,
  EMessageTypesCommon,
  EMessageTypesEth,
  EMessageTypesSolana,
  EMessageTypesTron,
} from '@shared/enums/messageTypes'
import {
  IMPL_APTOS,
  IMPL_BCH,
  IMPL_BTC,
  IMPL_CFX,
  IMPL_DOGE,
  IMPL_EVM,
  IMPL_LTC,
  IMPL_NEURAI,
  IMPL_SOL,
  IMPL_TBTC,
  IMPL_TRON,
} from '@shared/networks/chainImpls'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'

/**
 * An implementation that is neither here nor in `likeBitcoin` falls back to SIMPLE_SIGN.
 */
const types = new Map<string, string>([
  [IMPL_EVM, EMessageTypesEth.PERSONAL_SIGN],
  [IMPL_CFX, EMessageTypesEth.PERSONAL_SIGN],
  [IMPL_SOL, EMessageTypesSolana.SIGN_MESSAGE],
  [IMPL_APTOS, EMessageTypesAptos.SIGN_MESSAGE],
  [IMPL_TRON, EMessageTypesTron.SIGN_MESSAGE_V2],
])
/**
 * Checked before the map, because these messages also carry `sigOptions`. IMPL_DOGE thus gets
 * ECDSA with `noScriptType`, while IMPL_CFX gets PERSONAL_SIGN from the map.
 */
const likeBitcoin: readonly string[] = [IMPL_BTC, IMPL_TBTC, IMPL_LTC, IMPL_DOGE, IMPL_BCH, IMPL_NEURAI]

/** Each chain signs its own kinds of messages only. */
export function buildMessage({
  networkId,
  message,
}: {
  networkId: string
  message: string
}): UnsignedMessage {
  const impl = networkHelpers.getNetworkImpl({ networkId })
  const payload = { isFromDApp: false }
  return likeBitcoin.includes(impl)
    ? { type: EMessageTypesBtc.ECDSA, message, sigOptions: { noScriptType: true }, payload }
    : { type: types.get(impl) ?? EMessageTypesCommon.SIMPLE_SIGN, message, payload }
}
